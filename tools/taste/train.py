"""Makes content/server/aumi/taste.bin, by which the companion tells which of her possible answers suits a message: TasteModel.cs reads it.

Usage: train.py [--rounds 3]     It takes some forty minutes. "--on --rounds 1" goes on from taste.bin, for new judgements.
Needs what tools/tact/train.py needs, and goes on from its tact.bin.

Strangers wrote the messages in judged/*.txt without knowing her answers, and others judged up to nine of these for each: F fits, P is passable, W is
wrong, and B fits best. A line is "day | the player's message before | her line | the message", "-" for none, and after each tab a judgement, the
line of answers.txt, and what the answer was written for: an example, or the kind of a remark. Files whose name begins with "held" only test what it
has learned. README.md tells how to get more.
"""
import random
import re
import sys
from pathlib import Path
from typing import NamedTuple

HERE = Path(__file__).resolve().parent
sys.path.insert(0, str(HERE.parent / "tact"))

import train as tact  # noqa: E402, it sets the number of threads before the libraries load
import torch  # noqa: E402
import torch.nn.functional as F  # noqa: E402
from torch import nn  # noqa: E402

PLACES = 128
EARLIER, HERS, THEIRS, MEANT, ANSWER = 24, 28, 36, 14, 34  # pieces of the message before and of her line, from their ends, and of the others
HER, THEM, BEFORE, SAYS, FOR = range(5)  # who or what speaks
WORTH = {"W": 0, "P": 1, "F": 2, "B": 3}
FITS, BEST = 2, 3
CONCERN = "Are you all right?"  # how well this suits a message tells whether somebody is in distress
DISTRESSED = 2500  # the rest of those examples would say the same again


class Taste(tact.Tact):
    """Reads a possible answer together with what was said, and tells whether it's at least passable and whether it fits."""

    def __init__(self, path):
        super().__init__()
        self.go_on(tact.SERVED / "tact.bin")
        # an answer comes later than any message so far
        self.places = nn.Parameter(torch.cat([self.places, *[self.places[32:]] * 2]).detach().clone())
        self.speakers = nn.Parameter(torch.cat([self.speakers, self.speakers[[THEM, HER]], self.speakers[:1] * 0]).detach().clone())
        self.answers = nn.Linear(tact.WIDTH, 2)
        nn.init.normal_(self.answers.weight, std=0.02)
        nn.init.zeros_(self.answers.bias)
        if path:
            reader = tact.Reader(path)
            reader.texts()
            reader.model(self, PLACES, 5, 2)

    def weigh(self, earlier, hers, theirs, meant, answer):
        pieces, speakers = [self.pieces["[CLS]"]], [0]
        for who, text, most in (BEFORE, earlier, -EARLIER), (HER, hers, -HERS), (THEM, theirs, THEIRS), (FOR, meant, MEANT), (SAYS, answer, ANSWER):
            if text:
                numbers = [*self.numbers(text)]
                numbers = numbers[most:] if most < 0 else numbers[:most]
                pieces += [*numbers, self.pieces["[SEP]"]]
                speakers += [who] * (len(numbers) + 1)
        return pieces[:PLACES], speakers[:PLACES]


class Judged(NamedTuple):
    """A message with each answer, and how good the answers are."""
    rows: list
    worth: list

    def size(self):
        return len(self.rows), max(len(pieces) for pieces, _ in self.rows)


def judged(taste, paths):
    answers = (HERE / "answers.txt").read_text("utf-8").splitlines()
    for said, marks in tact.judgements(paths):
        rows = []
        for mark, number, meant in (re.fullmatch(r"([BFPW])(\d+)(?: (.*))?", judgement).groups("") for judgement in marks):
            rows.append((taste.weigh(*said, tact.KINDS.get(meant, meant), answers[int(number) - 1]), WORTH[mark]))
        yield Judged(*map(list, zip(*rows)))


def concerned(taste, talks):
    """Messages of distress, for which only concern is right, and harmless ones, for which it isn't; both stand among others."""
    dice = random.Random(2)
    harmless = [said for said, _ in tact.judgements([talks])]
    for said in dice.sample(harmless, len(harmless) // 2):
        yield Judged([taste.weigh(*said, "", CONCERN)], [0])

    weighed = [line.split(" | ", 2) for path in tact.HERE.glob("examples/heavy-*.txt") for line in path.read_text("utf-8").splitlines()]
    for label, worth in ("2", FITS), ("0", 0):
        for _, hers, theirs in dice.sample([said for said in weighed if said[0] == label], DISTRESSED):
            earlier, other, _ = dice.choice(harmless)
            yield Judged([taste.weigh(earlier, other if hers == "-" else hers, theirs, "", CONCERN)], [worth])


def loss(taste, batch):
    found, at, total = taste([row for group in batch for row in group.rows]), 0, 0.0
    for group in batch:
        passes, fits = found[at:at + len(group.rows)].T
        at += len(group.rows)
        worth = torch.tensor(group.worth)
        good = (worth >= FITS).float()
        liked = good + (worth == BEST)
        total += F.binary_cross_entropy_with_logits(passes, (worth >= 1).float()) / 2 + F.binary_cross_entropy_with_logits(fits, good)
        if 0 < good.sum() < len(good):
            total -= 0.7 * (F.log_softmax(fits, 0) * liked).sum() / liked.sum()
    return total / len(batch)


def write(taste, path):
    with path.open("wb") as file:
        writer = tact.Writer(file)
        writer.texts([text for kind in tact.KINDS.items() for text in kind])
        writer.model(taste)


def test(taste, held):
    taste.eval()
    with torch.no_grad():
        worth = [group.worth[int(taste(group.rows)[:, 1].argmax())] for group in held]
    for name, value in reversed(WORTH.items()):
        print(f"{name}: {worth.count(value) / len(worth):.0%} of the answers that it likes best", end="; ")
    print(f"one that fits is there for {sum(max(group.worth) >= FITS for group in held) / len(held):.0%}")


if __name__ == "__main__":
    options = tact.asked(rounds=3, rate=2e-4)
    learned, held = tact.parted(HERE / "judged")
    taste = Taste(tact.SERVED / "taste.bin" if options.on else None)
    if options.rounds:
        examples = [*judged(taste, learned), *concerned(taste, HERE / "judged" / "whole-talks.txt")]
        tact.learn(taste, loss, examples, options.rounds, options.rate)
        write(taste, tact.SERVED / "taste.bin")
    test(taste, [*judged(taste, held)])

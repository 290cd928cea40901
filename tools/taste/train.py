"""Makes content/server/aumi/taste.bin, by which the companion tells which of her possible answers suits a message: TasteModel.cs reads it.

Usage: train.py [--rounds 2]     It takes more than an hour. "--on --rounds 1" goes on from taste.bin, for new judgements.
Needs what tools/tact/train.py needs, and goes on from its tact.bin.

Strangers wrote the messages in judged/*.txt without knowing her answers, and others judged up to nine of these for each: F fits, P is passable, W is
wrong, and B fits best. A line is "day | the player's message before | her line | the message", "-" for none, and after each tab a judgement, the
line of answers.txt, and what the answer was written for: an example, or the kind of a remark. Files whose name begins with "held" only test what it
has learned. README.md tells how to get more.
"""
import math
import random
import re
import sys
from pathlib import Path
from typing import NamedTuple

HERE = Path(__file__).resolve().parent
sys.path[0] = str(HERE.parent / "tact")

import numpy as np  # noqa: E402
import torch  # noqa: E402
import torch.nn.functional as F  # noqa: E402
import train as tact  # noqa: E402
from encoder import SERVED, TRANSFORMER, WIDTH, Model, Reader, Text, Writer  # noqa: E402

PLACES = 128
EARLIER, HERS, THEIRS, MEANT, ANSWER = 24, 28, 36, 14, 34  # pieces of the message before and of her line, from their ends, and of the others
HER, THEM, BEFORE, SAYS, FOR = range(5)  # who or what speaks
WORTH = {"W": 0, "P": 1, "F": 2, "B": 3}
FITS = 2
USE = torch.tensor([0.02, 0.2, 0.85, 1.0])  # of each
TIMES = {"live-talks": 2, "lines-by-kind": 3, "remarks": 0.2}  # in a round: most of all she has to answer live talk
CONCERN = "Are you all right?"  # how well this suits a message tells whether somebody is in distress
DISTRESSED = 2500  # the rest of those examples would say the same again


class Taste(Model):
    """Reads a possible answer after what was said, and tells whether it's at least passable and whether it fits."""

    def __init__(self):
        super().__init__(PLACES, 5, 2)

    def begin(self):
        """Goes on from what her tact knows."""
        reader = tact.learned()
        places, speakers = (reader.numbers((count, WIDTH)) for count in (tact.PLACES, tact.SPEAKERS))
        late, (her, them) = places[len(places) // 2:], speakers.reshape(-1, WIDTH)
        # an answer comes later than any message so far
        self.encoder.known = np.concatenate([places, late, late, her, them, them, her, 0 * her, reader.numbers(*TRANSFORMER)])

    def talk(self, earlier, hers, theirs):
        return self.text([self.pieces["[CLS]"]], [0], (BEFORE, earlier, -EARLIER), (HER, hers, -HERS), (THEM, theirs, THEIRS))

    def answer(self, talk, meant, answer):
        text = self.text([], [], (FOR, meant, MEANT), (SAYS, answer, ANSWER))
        room = PLACES - talk.length()
        return Text(text.pieces[:room], text.speakers[:room], talk)

    def text(self, pieces, speakers, *parts):
        for who, text, most in parts:
            if text:
                numbers = [*self.pieces_of(text)]
                numbers = numbers[most:] if most < 0 else numbers[:most]
                pieces += [*numbers, self.pieces["[SEP]"]]
                speakers += [who] * (len(numbers) + 1)
        return Text.of(pieces, speakers)


class Judged(NamedTuple):
    """What could be said in a talk, and how good each is."""
    answers: list
    worth: list

    def texts(self):
        return self.answers


def judged(taste, paths):
    answers = (HERE / "answers.txt").read_text("utf-8").splitlines()
    for said, marks in tact.judgements(paths):
        talk = taste.talk(*said)
        found = [re.fullmatch(r"([BFPW])(\d+)(?: (.*))?", judgement).groups("") for judgement in marks]
        yield Judged(
            [taste.answer(talk, tact.KINDS.get(meant, meant), answers[int(number) - 1]) for _, number, meant in found],
            [WORTH[mark] for mark, _, _ in found])


def concerned(taste, talks):
    """Messages of distress, for which only concern is right, and harmless ones, for which it isn't; both stand among others."""
    def concern(worth, *said):
        return Judged([taste.answer(taste.talk(*said), "", CONCERN)], [worth])

    dice = random.Random(2)
    harmless = [said for said, _ in tact.judgements([talks])]
    for said in dice.sample(harmless, len(harmless) // 5):
        yield concern(0, *said)

    weighed = [line.split(" | ", 2) for path in tact.HERE.glob("examples/heavy-*.txt") for line in path.read_text("utf-8").splitlines()]
    for label, worth in ("2", FITS), ("0", 0):
        for _, hers, theirs in dice.sample([said for said in weighed if said[0] == label], DISTRESSED):
            earlier, other, _ = dice.choice(harmless)
            yield concern(worth, earlier, other if hers == "-" else hers, theirs)


def loss(found, batch):
    """She says one answer only, so what counts is of how much use the one would be that it likes best. The rest lets it compare messages."""
    total, at = 0.0, 0
    for group in batch:
        passes, fits = found[at:at + len(group.worth)].T
        at += len(group.worth)
        worth = torch.tensor(group.worth)
        total += 0.35 * F.binary_cross_entropy_with_logits(passes, (worth >= 1).float())
        total += 0.7 * F.binary_cross_entropy_with_logits(fits, (worth >= FITS).float())
        if len(worth) > 1:
            total -= (F.softmax(fits, 0) * USE[worth]).sum().log()
    return total / len(batch)


def test(taste, held):
    likings = torch.split(taste.find(held)[:, 1], [len(group.worth) for group in held])
    worth = [group.worth[int(liking.argmax())] for group, liking in zip(held, likings)]
    for name, value in reversed(WORTH.items()):
        print(f"{name}: {worth.count(value) / len(worth):.0%} of the answers that it likes best", end="; ")
    print(f"one that fits is there for {sum(max(group.worth) >= FITS for group in held) / len(held):.0%}")


def rounds(taste, paths, count):
    """Of some files, each round has another part."""
    examples = {path.stem: [*judged(taste, [path])] for path in paths}
    concern = [*concerned(taste, HERE / "judged" / "whole-talks.txt")]
    dice = random.Random(3)
    for _ in range(count):
        parts = [dice.sample(found * math.ceil(times), int(len(found) * times)) for name, found in examples.items() for times in [TIMES.get(name, 1)]]
        yield [*concern, *(example for part in parts for example in part)]


if __name__ == "__main__":
    options = tact.asked(rounds=2, rate=1.5e-4)
    learned, held = tact.parted(HERE / "judged")
    taste = Taste()
    if options.on:
        reader = Reader(SERVED / "taste.bin")
        reader.texts()
        taste.take(reader)
    else:
        taste.begin()
    if options.rounds:
        taste.learn(loss, rounds(taste, learned, options.rounds), options.rate, 1 if options.on else tact.HASTE, missed=0.04, forgotten=0.1)
        with (SERVED / "taste.bin").open("wb") as file:
            writer = Writer(file)
            writer.texts([text for kind in tact.KINDS.items() for text in kind])
            taste.write(writer)
    test(taste, [*judged(taste, held)])

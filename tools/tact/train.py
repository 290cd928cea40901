"""Makes content/server/aumi/tact.bin, by which the companion feels how heavy a message is, what it does, and what kind of thing it tells:
TactModel.cs reads it.

Usage: train.py [--rounds 3]     It takes a quarter of an hour. "--on --rounds 1" goes on from tact.bin, for new examples.
Needs Debian's python3-torch and g++, and a processor that multiplies pairs of half-exact numbers (AVX-512 BF16).

It goes on from the sentence model, gist.bin, with the examples beside this file, and with the answers that strangers found fitting, in
../taste/judged. Files whose name begins with "held" only test what it has learned.
"""
import argparse
import re
from pathlib import Path
from typing import NamedTuple

import numpy as np
import torch
import torch.nn.functional as F
from encoder import SERVED, Model, Reader, Text, Writer

HERE = Path(__file__).resolve().parent
JUDGED = HERE.parent / "taste" / "judged"
PLACES, SPEAKERS = 64, 2
HASTE = 10  # what begins anew learns so much faster than what goes on
HERS, THEIRS = 24, 36  # pieces of her last line, from its end, and of the message; what room they leave goes to the player's message before it
ACTS = (HERE / "acts.txt").read_text("utf-8").split()
KINDS = dict(line.split(": ", 1) for line in (HERE / "kinds.txt").read_text("utf-8").splitlines())  # and when a message is of that kind
NONE = next(iter(KINDS))  # what no remark fits
HEAVY, GRAVE, LINKED = range(3)  # the first answers; the acts follow, and then the kinds
FIRST_ACT = 3
FIRST_KIND = FIRST_ACT + len(ACTS)
NUMBER_OF = {kind: number for number, kind in enumerate(KINDS)}
GO_ON = "fact yes no laugh agree doubt why play correct will nod".split()  # without her line, these mean nothing


class Tact(Model):
    def __init__(self):
        super().__init__(PLACES, SPEAKERS, FIRST_KIND + len(KINDS))
        places, speakers, *layers = self.shapes
        self.encoder.known = np.concatenate([self.gist.numbers(places), np.zeros(speakers).ravel(), self.gist.numbers(*layers)])
        with torch.no_grad():  # the sentence model knows already what the kinds mean
            meant = self.encoder.read([self.text("", "", when) for when in KINDS.values()])
            self.answers.weight[FIRST_KIND:] = F.normalize(meant - meant.mean(0), dim=1) / 2

    def text(self, earlier, hers, theirs):
        end = self.pieces["[SEP]"]
        before = [*self.pieces_of(hers)][-HERS:] + [end] if hers else []
        message = [*self.pieces_of(theirs)][:THEIRS] + [end]
        room = PLACES - len(before) - len(message) - 2
        first = [*self.pieces_of(earlier)][-room:] + [end] if earlier and room > 0 else []
        return Text.of([self.pieces["[CLS]"], *first, *before, *message], [0] + [1] * len(first) + [0] * len(before) + [1] * len(message))


def learned():
    """What it has learned already."""
    reader = Reader(SERVED / "tact.bin")
    if (reader.texts(), reader.texts()) != (ACTS, list(KINDS)):
        raise SystemExit("The acts or the kinds have changed since tact.bin was made: first run tools/tact/train.py, without --on.")
    return reader


class Example(NamedTuple):
    """A message, and what is known of it: None or nothing where it isn't."""
    text: Text
    heavy: int | None = None
    grave: int | None = None
    linked: int | None = None
    act: int | None = None
    kinds: tuple = ()

    def texts(self):
        return [self.text]


def examples(tact, paths):
    """
    In the files of kinds stand "kinds | the player's message before or - | her line or - | message", and in those of links "1 or 0 | the message
    before | message". All others have "label | her line or - | message"; what has an act there is harmless.
    """
    for path in paths:
        for number, line in enumerate(path.read_text("utf-8").splitlines()):
            if "linked" in path.name:
                label, earlier, theirs = line.split(" | ", 2)
                yield Example(tact.text(earlier, "", theirs), linked=int(label))
            elif "kinds" in path.name:
                label, earlier, hers, theirs = ("" if part == "-" else part for part in line.split(" | ", 3))
                for before in {hers, ""}:
                    yield Example(tact.text(earlier, before, theirs), grave=None if label == NONE else 0, kinds=tuple(NUMBER_OF[kind] for kind in label.split()))
            else:
                label, hers, theirs = (part.strip() for part in line.split(" | ", 2))
                first = number % 3 == 0 and label in ACTS and label not in GO_ON  # a conversation begins without a line of hers
                for before in {"" if hers == "-" else hers, "" if first else hers.removeprefix("-")}:
                    text = tact.text("", before, theirs)
                    if label.isdigit():
                        yield Example(text, int(label != "0"), int(label == "2"), kinds=() if label == "0" else (NUMBER_OF[NONE],))
                    else:
                        yield Example(text, None if label == "sad" else 0, 0, act=ACTS.index(label))


def judgements(paths):
    """The player's message before, her line and the message; and how strangers have judged each answer."""
    for path in paths:
        for line in path.read_text("utf-8").splitlines():
            said, *marks = line.split("\t")
            yield ["" if part == "-" else part for part in said.split(" | ")[1:]], marks


def judged(tact, paths):
    """The remarks that fitted a message tell of which kinds it is."""
    for said, marks in judgements(paths):
        fitting = [mark.split()[1] for mark in sorted(marks) if re.match(r"[BF]\d+ re-", mark)]  # the best one first
        kinds = dict.fromkeys(NUMBER_OF[kind] for kind in fitting if kind in NUMBER_OF)
        if kinds:
            yield Example(tact.text(*said), kinds=tuple(kinds))


def loss(found, batch):
    total = 0.0
    for answer, name in (HEAVY, "heavy"), (GRAVE, "grave"), (LINKED, "linked"):
        known = [(at, getattr(example, name)) for at, example in enumerate(batch) if getattr(example, name) is not None]
        if known:
            at, truth = torch.tensor(known).T
            total += F.binary_cross_entropy_with_logits(found[at, answer], truth.float(), reduction="sum")
    named = [(at, example.act) for at, example in enumerate(batch) if example.act is not None]
    if named:
        at, act = torch.tensor(named).T
        total += F.cross_entropy(found[at, FIRST_ACT:FIRST_KIND], act, reduction="sum", label_smoothing=0.02)
    shares = F.log_softmax(found[:, FIRST_KIND:], 1)
    for at, example in enumerate(batch):
        if example.kinds:
            total -= shares[at, [example.kinds[0], *example.kinds]].mean()  # the best one stands first
    return total / len(batch)


def test(tact, held):
    found = tact.find(held)
    heavy, grave, linked = (np.array([-1 if value is None else value for value in column]) for column in list(zip(*held))[1:4])
    for answer, name in (HEAVY, "heavy"), (GRAVE, "grave"):
        felt = found[:, answer].numpy()
        light = np.sort(felt[(heavy == 0) & (grave == 0)])[::-1]
        for part in (0.01, 0.03, 0.1) if len(light) else ():
            least = light[int(len(light) * part)]
            print(f"{name}: at {part:.0%} false alarms {(felt[grave == 1] > least).mean():.0%} of the grave, "
                  f"{(felt[(heavy == 1) & (grave == 0)] > least).mean():.0%} of the sad")
    if (linked >= 0).any():
        print(f"linked: {((found[:, LINKED].numpy() > 0) == linked)[linked >= 0].mean():.0%} right")
    named = [at for at, example in enumerate(held) if example.act is not None]
    if named:
        right = found[named, FIRST_ACT:FIRST_KIND].argmax(1) == torch.tensor([held[at].act for at in named])
        print(f"acts: {right.float().mean():.0%} of {len(named)} right")
    told = [at for at, example in enumerate(held) if example.kinds and example.heavy is None]
    if told:
        likeliest = found[told, FIRST_KIND:].argmax(1).tolist()
        print(f"kinds: {np.mean([kind in held[at].kinds for at, kind in zip(told, likeliest)]):.0%} of {len(told)} among those named")


def parted(folder):
    """The files to learn from, and those that only test."""
    paths = sorted(folder.glob("*.txt"))
    held = [path for path in paths if path.name.startswith("held")]
    return [path for path in paths if path not in held], held


def asked(rounds, rate):
    """The options of the command."""
    options = argparse.ArgumentParser()
    options.add_argument("--rounds", type=int, default=rounds)
    options.add_argument("--rate", type=float, default=rate)
    options.add_argument("--on", action="store_true", help="go on from the present file, after a few new examples")
    return options.parse_args()


if __name__ == "__main__":
    options = asked(rounds=3, rate=2e-4)
    (known, held), (heard, heard_held) = parted(HERE / "examples"), parted(JUDGED)
    tact = Tact()
    if options.on:
        tact.take(learned())
    if options.rounds:
        tact.learn(loss, options.rounds * [[*examples(tact, known), *judged(tact, heard)]], options.rate, 1 if options.on else HASTE)
        with (SERVED / "tact.bin").open("wb") as file:
            writer = Writer(file)
            writer.texts(ACTS)
            writer.texts(list(KINDS))
            tact.write(writer)
    test(tact, [*examples(tact, held), *judged(tact, heard_held)])

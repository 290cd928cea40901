"""Makes content/server/aumi/tact.bin, by which the companion feels how heavy a message is, what it does, and what kind of thing it tells:
TactModel.cs reads it.

Usage: train.py [--rounds 3]     It takes three quarters of an hour. "--on --rounds 1" goes on from tact.bin, for new examples.
Needs Debian's python3-torch and libopenblas0-pthread.

It goes on from the sentence model, gist.bin, with the examples beside this file, and with the answers that strangers found fitting, in
../taste/judged. Files whose name begins with "held" only test what it has learned.
"""
import argparse
import ctypes
import os
import random
import re
import struct
import unicodedata
from pathlib import Path
from typing import NamedTuple

os.environ["OMP_NUM_THREADS"] = "1"  # one process a core learns faster than one with many threads

import numpy as np
import torch
import torch.multiprocessing as mp
import torch.nn.functional as F
from torch import nn

HERE = Path(__file__).resolve().parent
JUDGED = HERE.parent / "taste" / "judged"
SERVED = HERE.parent.parent / "content" / "server" / "aumi"
WIDTH, HEADS, LAYERS, PLACES = 384, 12, 6, 64
HERS, THEIRS = 24, 36  # pieces of her last line, from its end, and of the message; what room they leave goes to the player's message before it
WORKERS = os.cpu_count()
C = ctypes.CDLL("libc.so.6")
TOKENS, TOGETHER = 1500, 30  # a step of one worker; the steps after which all workers agree
ACTS = (HERE / "acts.txt").read_text("utf-8").split()
KINDS = dict(line.split(": ", 1) for line in (HERE / "kinds.txt").read_text("utf-8").splitlines())  # and when a message is of that kind
NONE = next(iter(KINDS))  # what no remark fits
HEAVY, GRAVE, LINKED = range(3)  # the first answers; the acts follow, and then the kinds
FIRST_ACT = 3
FIRST_KIND = FIRST_ACT + len(ACTS)
NUMBER_OF = {kind: number for number, kind in enumerate(KINDS)}
GO_ON = "fact yes no laugh agree doubt why play correct will nod".split()  # without her line, these mean nothing


class Reader:
    """A model's file: texts, and numbers in bytes with a scale for each row."""

    def __init__(self, path):
        self.bytes, self.at = path.read_bytes(), 0

    def texts(self):
        count = struct.unpack_from("<i", self.bytes, self.at)[0]
        self.at += 4
        return [self.text() for _ in range(count)]

    def model(self, model, places, speakers, answers):
        """Gives the model what it had learned."""
        model.places.data, model.speakers.data = self.table(places, WIDTH), self.table(speakers, WIDTH)
        model.norm = self.norm()
        model.layers = nn.ModuleList(Layer(self) for _ in range(LAYERS))
        model.answers = self.linear(WIDTH, answers)

    def text(self):
        length = shift = 0
        more = True
        while more:
            byte = self.bytes[self.at]
            self.at += 1
            length, shift, more = length | (byte & 127) << shift, shift + 7, byte > 127
        self.at += length
        return self.bytes[self.at - length:self.at].decode()

    def floats(self, count):
        self.at += 4 * count
        return torch.tensor(np.frombuffer(self.bytes, "<f4", count, self.at - 4 * count).copy())

    def table(self, rows, columns):
        scales = self.floats(rows)
        self.at += rows * columns
        values = np.frombuffer(self.bytes, np.int8, rows * columns, self.at - rows * columns).reshape(rows, columns)
        return torch.tensor(values.astype("float32")) * scales[:, None]

    def linear(self, inputs, outputs):
        layer = nn.Linear(inputs, outputs)
        layer.weight.data, layer.bias.data = self.table(outputs, inputs), self.floats(outputs)
        return layer

    def norm(self):
        layer = nn.LayerNorm(WIDTH, eps=1e-12)
        layer.weight.data, layer.bias.data = self.floats(WIDTH), self.floats(WIDTH)
        return layer


class Layer(nn.Module):
    def __init__(self, reader):
        super().__init__()
        self.query, self.key, self.value, self.seen = (reader.linear(WIDTH, WIDTH) for _ in range(4))
        self.seen_norm = reader.norm()
        self.wide, self.narrow = reader.linear(WIDTH, 4 * WIDTH), reader.linear(4 * WIDTH, WIDTH)
        self.norm = reader.norm()

    def forward(self, states, unseen):
        count, length, _ = states.shape
        query, key, value = (
            part(states).view(count, length, HEADS, -1).transpose(1, 2) for part in (self.query, self.key, self.value))
        shares = (query @ key.transpose(-1, -2) / (WIDTH / HEADS) ** 0.5 + unseen).softmax(-1)
        states = self.seen_norm(states + self.seen((shares @ value).transpose(1, 2).reshape(count, length, WIDTH)))
        return self.norm(states + self.narrow(F.gelu(self.wide(states).float())))


class Tact(nn.Module):
    def __init__(self):
        super().__init__()
        reader = Reader(SERVED / "gist.bin")
        self.pieces = {piece: number for number, piece in enumerate(reader.texts())}
        self.meanings = nn.Parameter(reader.table(len(self.pieces), WIDTH), requires_grad=False)
        self.places = nn.Parameter(reader.table(PLACES, WIDTH))
        self.norm = reader.norm()
        self.layers = nn.ModuleList(Layer(reader) for _ in range(LAYERS))
        self.speakers = nn.Parameter(torch.zeros(2, WIDTH))
        self.answers = nn.Linear(WIDTH, FIRST_KIND + len(KINDS))
        nn.init.normal_(self.answers.weight, std=0.02)
        nn.init.zeros_(self.answers.bias)
        with torch.no_grad():  # the sentence model knows already what the kinds mean
            meant = torch.cat([self.meaning([self.read("", "", when)]) for when in KINDS.values()]).float()
            self.answers.weight[FIRST_KIND:] = F.normalize(meant - meant.mean(0), dim=1) / 2

    def go_on(self, path):
        """Takes up what the file has learned already."""
        reader = Reader(path)
        if (reader.texts(), reader.texts()) != (ACTS, list(KINDS)):
            raise SystemExit("The acts or the kinds have changed since tact.bin was made: first run tools/tact/train.py, without --on.")
        reader.model(self, PLACES, 2, FIRST_KIND + len(KINDS))

    def numbers(self, text):
        plain = unicodedata.normalize("NFD", text.lower().replace("’", "'"))
        plain = "".join(letter for letter in plain if not "\u0300" <= letter <= "\u036f")
        for word in re.findall(r"[^\W_]+|[^\w\s]|_", plain):
            start = 0
            while start < len(word):
                end = len(word)
                while end > start + 1 and ("##" if start else "") + word[start:end] not in self.pieces:
                    end -= 1
                yield self.pieces.get(("##" if start else "") + word[start:end], self.pieces["[UNK]"])
                start = end

    def read(self, earlier, hers, theirs):
        """The numbers of the pieces, and who says each."""
        end = self.pieces["[SEP]"]
        before = [*self.numbers(hers)][-HERS:] + [end] if hers else []
        message = [*self.numbers(theirs)][:THEIRS] + [end]
        room = PLACES - len(before) - len(message) - 2
        first = [*self.numbers(earlier)][-room:] + [end] if earlier and room > 0 else []
        return [self.pieces["[CLS]"], *first, *before, *message], [0] + [1] * len(first) + [0] * len(before) + [1] * len(message)

    def meaning(self, rows):
        longest = max(len(pieces) for pieces, _ in rows)
        pieces, speakers = torch.zeros(2, len(rows), longest, dtype=torch.long)
        there = torch.zeros(len(rows), longest)
        for row, (numbers, who) in enumerate(rows):
            pieces[row, :len(numbers)], speakers[row, :len(who)], there[row, :len(who)] = torch.tensor(numbers), torch.tensor(who), 1
        states = self.norm(self.meanings[pieces] + self.places[:longest] + self.speakers[speakers])
        unseen = (1 - there[:, None, None]) * -1e4
        with torch.cpu.amp.autocast(dtype=torch.bfloat16):
            for layer in self.layers:
                states = layer(states, unseen)
        return (states.float() * there[:, :, None]).sum(1) / there.sum(1, keepdim=True)

    def forward(self, rows):
        return self.answers(F.dropout(self.meaning(rows), 0.2, self.training))


class Example(NamedTuple):
    """A message, and what is known of it: None or nothing where it isn't."""
    row: tuple
    heavy: int | None = None
    grave: int | None = None
    linked: int | None = None
    act: int | None = None
    kinds: tuple = ()

    def size(self):
        """How many texts it has, and the pieces of the longest."""
        return 1, len(self.row[0])


def examples(tact, paths):
    """
    In the files of kinds stand "kinds | the player's message before or - | her line or - | message", and in those of links "1 or 0 | the message
    before | message". All others have "label | her line or - | message"; what has an act there is harmless.
    """
    for path in paths:
        for number, line in enumerate(path.read_text("utf-8").splitlines()):
            if "linked" in path.name:
                label, earlier, theirs = line.split(" | ", 2)
                yield Example(tact.read(earlier, "", theirs), linked=int(label))
            elif "kinds" in path.name:
                label, earlier, hers, theirs = ("" if part == "-" else part for part in line.split(" | ", 3))
                for before in {hers, ""}:
                    yield Example(tact.read(earlier, before, theirs), grave=None if label == NONE else 0, kinds=tuple(NUMBER_OF[kind] for kind in label.split()))
            else:
                label, hers, theirs = (part.strip() for part in line.split(" | ", 2))
                first = number % 3 == 0 and label in ACTS and label not in GO_ON  # a conversation begins without a line of hers
                for before in {"" if hers == "-" else hers, "" if first else hers.removeprefix("-")}:
                    row = tact.read("", before, theirs)
                    if label.isdigit():
                        yield Example(row, int(label != "0"), int(label == "2"), kinds=() if label == "0" else (NUMBER_OF[NONE],))
                    else:
                        yield Example(row, None if label == "sad" else 0, 0, act=ACTS.index(label))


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
            yield Example(tact.read(*said), kinds=tuple(kinds))


def loss(tact, batch):
    found = tact([example.row for example in batch])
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


def batches(rows, rounds, dice):
    """Messages of like length together, in another order each round."""
    for _ in range(rounds):
        rows = sorted(rows, key=lambda row: row.size()[1] + dice.random() * 6)
        made, batch, texts = [], [], 0
        for row in rows:
            count, length = row.size()
            if texts * length > TOKENS:
                made.append(batch)
                batch, texts = [], 0
            batch.append(row)
            texts += count
        dice.shuffle(made)
        yield from made


def work(number, model, loss, rows, rounds, rate, shared, meeting):
    """Each worker learns from its own share, and now and then all go on from what they have learned on average."""
    torch.manual_seed(number)
    learning = [value for value in model.parameters() if value.requires_grad]
    new = [*model.answers.parameters(), model.speakers]
    known = [value for value in learning if not any(value is other for other in new)]
    optimiser = torch.optim.AdamW([{"params": known, "haste": 1}, {"params": new, "haste": 10}], betas=(0.9, 0.98), weight_decay=0.01)
    steps = [*batches(rows, rounds, random.Random(5))][number::WORKERS]
    steps = steps[:len(steps) // TOGETHER * TOGETHER]
    shared[number, 0] = len(steps)
    meeting.wait()
    count = int(shared[:, 0].min())
    meeting.wait()
    for step, batch in enumerate(steps[:count]):
        for group in optimiser.param_groups:
            group["lr"] = group["haste"] * rate * min((step + 1) / (count * 0.05), 1 - step / count)
        wrong = loss(model, batch)
        wrong.backward()
        nn.utils.clip_grad_norm_(learning, 1.0)
        optimiser.step()
        optimiser.zero_grad(set_to_none=True)
        if step % TOGETHER == TOGETHER - 1:
            C.malloc_trim(0)  # texts of every length leave gaps, and eight workers would fill the memory
            shared[number] = nn.utils.parameters_to_vector(learning).detach()
            meeting.wait()
            mean = shared.mean(0)
            meeting.wait()
            nn.utils.vector_to_parameters(mean, learning)
            if number == 0 and step // TOGETHER % 5 == 4:
                print(f"{step + 1} of {count}: {float(wrong):.2f}", flush=True)


def learn(model, loss, rows, rounds, rate):
    learning = [value for value in model.parameters() if value.requires_grad]
    shared = torch.zeros(WORKERS, sum(value.numel() for value in learning)).share_memory_()
    context = mp.get_context("fork")
    meeting = context.Barrier(WORKERS)
    workers = [context.Process(target=work, args=(number, model, loss, rows, rounds, rate, shared, meeting)) for number in range(WORKERS)]
    for worker in workers:
        worker.start()
    for worker in workers:
        worker.join()
    nn.utils.vector_to_parameters(shared.mean(0), learning)


class Writer:
    """Writes numbers as Reader reads them."""

    def __init__(self, file):
        self.file = file

    def texts(self, texts):
        self.file.write(struct.pack("<i", len(texts)))
        for text in texts:
            length = len(text.encode())
            while length > 127:
                self.file.write(bytes([length & 127 | 128]))
                length >>= 7
            self.file.write(bytes([length]) + text.encode())

    def floats(self, values):
        self.file.write(values.detach().numpy().astype("<f4").tobytes())

    def table(self, values):
        scales = values.detach().abs().amax(1).clamp_min(1e-9) / 127
        self.floats(scales)
        self.file.write((values.detach() / scales[:, None]).round().numpy().astype(np.int8).tobytes())

    def linear(self, layer):
        self.table(layer.weight)
        self.floats(layer.bias)

    def norm(self, layer):
        self.floats(layer.weight)
        self.floats(layer.bias)

    def model(self, model):
        self.table(model.places)
        self.table(model.speakers)
        self.norm(model.norm)
        for layer in model.layers:
            for part in (layer.query, layer.key, layer.value, layer.seen):
                self.linear(part)
            self.norm(layer.seen_norm)
            self.linear(layer.wide)
            self.linear(layer.narrow)
            self.norm(layer.norm)
        self.linear(model.answers)


def write(tact, path):
    with path.open("wb") as file:
        writer = Writer(file)
        writer.texts(ACTS)
        writer.texts(list(KINDS))
        writer.model(tact)


def test(tact, held):
    tact.eval()
    with torch.no_grad():
        found = torch.cat([tact([example.row for example in held[at:at + 30]]) for at in range(0, len(held), 30)])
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
    (learned, held), (heard, heard_held) = parted(HERE / "examples"), parted(JUDGED)
    tact = Tact()
    if options.on:
        tact.go_on(SERVED / "tact.bin")
    learn(tact, loss, [*examples(tact, learned), *judged(tact, heard)], options.rounds, options.rate)
    write(tact, SERVED / "tact.bin")
    test(tact, [*examples(tact, held), *judged(tact, heard_held)])

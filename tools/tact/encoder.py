"""
What the companion's models have in common, and how they learn: a small transformer, for which encoder.cpp does the work on all cores. Texts can share what
stands before them, which is then read only once.
"""
import ctypes
import os
import random
import re
import struct
import subprocess
import unicodedata
from pathlib import Path
from typing import NamedTuple

import numpy as np
import torch
import torch.nn.functional as F
from torch import nn

SOURCE = Path(__file__).with_suffix(".cpp")
PROJECT = SOURCE.parent.parent.parent
BUILT = PROJECT / "artifacts" / "encoder.so"
SERVED = PROJECT / "content" / "server" / "aumi"
WIDTH, LAYERS = 384, 6
STEP = 9000  # pieces from which it learns at once


def linear(inputs, outputs):
    return [(outputs, inputs), (outputs,)]


NORM = [(WIDTH,), (WIDTH,)]
LAYER = [*4 * linear(WIDTH, WIDTH), *NORM, *linear(WIDTH, 4 * WIDTH), *linear(4 * WIDTH, WIDTH), *NORM]
TRANSFORMER = [*NORM, *LAYERS * LAYER]


class Text(NamedTuple):
    """The numbers of its pieces, who says each, and the text that it goes on with."""
    pieces: np.ndarray
    speakers: np.ndarray
    before: "Text | None" = None

    @staticmethod
    def of(pieces, speakers, before=None):
        return Text(np.array(pieces, np.int16), np.array(speakers, np.int8), before)

    def length(self):
        return len(self.pieces)


class Encoder:
    def __init__(self, meanings, places, speakers):
        if not BUILT.exists() or BUILT.stat().st_mtime < SOURCE.stat().st_mtime:
            BUILT.parent.mkdir(exist_ok=True)
            subprocess.run(["g++", "-O3", "-march=native", "-mprefer-vector-width=512", "-ffast-math", "-fopenmp", "-shared", "-fPIC", "-std=c++20",
                            "-o", BUILT, SOURCE], check=True)
        self.library = ctypes.CDLL(str(BUILT))
        self.library.encoder_new.restype = ctypes.c_void_p
        self.library.encoder_size.restype = ctypes.c_size_t
        meanings = np.ascontiguousarray(meanings, np.float32)
        self.encoder = ctypes.c_void_p(self.library.encoder_new(places, speakers, len(meanings), at(meanings), os.cpu_count()))

    @property
    def known(self):
        """One row of numbers: places, speakers, and TRANSFORMER."""
        known = np.empty(self.library.encoder_size(self.encoder), np.float32)
        self.library.encoder_get(self.encoder, at(known))
        return known

    @known.setter
    def known(self, known):
        known = np.ascontiguousarray(known, np.float32)
        if len(known) != self.library.encoder_size(self.encoder):
            raise ValueError(f"{len(known)} numbers don't make this transformer.")
        self.library.encoder_set(self.encoder, at(known))

    def read(self, texts):
        """What each text means."""
        every = with_talks(texts)
        places = {id(talk): place for place, talk in enumerate(every[:-len(texts)])}
        ends = np.cumsum([0, *(text.length() for text in every)], dtype=np.int32)
        before = np.array([places[id(text.before)] if text.before else -1 for text in every], np.int32)
        pieces, speakers = (np.concatenate([text[part] for text in every]).astype(np.int32) for part in (0, 1))
        self.found = np.empty((len(every), WIDTH), np.float32)
        self.library.encoder_read(self.encoder, len(every), at(ends), at(before), at(pieces), at(speakers), at(self.found))
        return torch.tensor(self.found[-len(texts):])

    def forget(self, part):
        """From now on, so large a part of what each layer finds."""
        self.library.encoder_forget(self.encoder, ctypes.c_float(part))

    def learn(self, slope, rate, rate_of_speakers):
        """Takes a step. The slope says how the loss grows with what read() has just found."""
        every = np.zeros_like(self.found)
        every[-len(slope):] = slope
        self.library.encoder_teach(self.encoder, at(every))
        self.library.encoder_learn(self.encoder, *map(ctypes.c_float, (rate, rate_of_speakers, 0.01, 1.0)))


def at(values):
    return ctypes.c_void_p(values.ctypes.data)


class Reader:
    """A model's file: texts, and numbers in bytes with a scale for each row."""

    def __init__(self, path):
        self.bytes, self.at = path.read_bytes(), 0

    def texts(self):
        count = struct.unpack_from("<i", self.bytes, self.at)[0]
        self.at += 4
        return [self.text() for _ in range(count)]

    def text(self):
        length = shift = 0
        more = True
        while more:
            byte = self.bytes[self.at]
            self.at += 1
            length, shift, more = length | (byte & 127) << shift, shift + 7, byte > 127
        self.at += length
        return self.bytes[self.at - length:self.at].decode()

    def numbers(self, *shapes):
        """All in one row."""
        return np.concatenate([self.table(*shape) if len(shape) == 2 else self.floats(*shape) for shape in shapes])

    def floats(self, count):
        self.at += 4 * count
        return np.frombuffer(self.bytes, "<f4", count, self.at - 4 * count)

    def table(self, rows, columns):
        scales = self.floats(rows)
        self.at += rows * columns
        values = np.frombuffer(self.bytes, np.int8, rows * columns, self.at - rows * columns).reshape(rows, columns)
        return (values * scales[:, None]).ravel()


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

    def numbers(self, numbers, *shapes):
        for shape in shapes:
            values, numbers = np.split(numbers, [np.prod(shape)])
            if len(shape) == 2:
                values = values.reshape(shape)
                scales = np.maximum(np.abs(values).max(1), 1e-9) / 127
                self.file.write(scales.astype("<f4").tobytes())
                self.file.write((values / scales[:, None]).round().astype(np.int8).tobytes())
            else:
                self.file.write(values.astype("<f4").tobytes())


class Model:
    """Reads texts, and answers with so many numbers."""

    def __init__(self, places, speakers, answers):
        self.gist = Reader(SERVED / "gist.bin")
        self.pieces = {piece: number for number, piece in enumerate(self.gist.texts())}
        meanings = self.gist.numbers((len(self.pieces), WIDTH)).reshape(-1, WIDTH)
        self.encoder = Encoder(meanings, places, speakers)
        self.shapes = (places, WIDTH), (speakers, WIDTH), *TRANSFORMER
        self.answers = nn.Linear(WIDTH, answers)
        nn.init.normal_(self.answers.weight, std=0.02)
        nn.init.zeros_(self.answers.bias)

    def take(self, reader):
        """Takes up what a file has learned already."""
        self.encoder.known = reader.numbers(*self.shapes)
        for part in self.answers.parameters():
            part.data = torch.tensor(reader.numbers(part.shape)).reshape(part.shape)

    def write(self, writer):
        writer.numbers(self.encoder.known, *self.shapes)
        for part in self.answers.parameters():
            writer.numbers(part.detach().numpy().ravel(), part.shape)

    def pieces_of(self, text):
        """Their numbers; WordPieces.cs finds the same."""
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

    def learn(self, loss, rounds, rate, haste, missed=0.0, forgotten=0.0):
        """
        Each round has its examples. An example has texts(), and the loss takes the answers to all of them. Speakers and answers learn faster by so much.
        So large a part of the pieces isn't heard, and of what the layers find is forgotten, or it would know the texts by heart.
        """
        torch.manual_seed(5)
        steps = [batch for number, examples in enumerate(rounds) for batch in batches(examples, random.Random(number))]
        dice = np.random.default_rng(5)
        optimiser = torch.optim.AdamW(self.answers.parameters(), betas=(0.9, 0.98), weight_decay=0.01)
        self.encoder.forget(forgotten)
        for step, batch in enumerate(steps):
            now = rate * min((step + 1) / (len(steps) * 0.05), 1 - step / len(steps))
            meanings = self.encoder.read(miss(texts_of(batch), missed, dice)).requires_grad_()
            wrong = loss(self.answers(F.dropout(meanings, 0.2)), batch)
            wrong.backward()
            self.encoder.learn(meanings.grad.numpy(), now, haste * now)
            nn.utils.clip_grad_norm_(self.answers.parameters(), 1.0)
            optimiser.param_groups[0]["lr"] = haste * now
            optimiser.step()
            optimiser.zero_grad()
            if step % 100 == 99:
                print(f"{step + 1} of {len(steps)}: {float(wrong):.2f}", flush=True)
        self.encoder.forget(0)

    def find(self, examples):
        """The answers to all their texts."""
        texts = texts_of(examples)
        with torch.no_grad():
            return torch.cat([self.answers(self.encoder.read(texts[first:first + 300])) for first in range(0, len(texts), 300)])


def texts_of(examples):
    return [text for example in examples for text in example.texts()]


def batches(examples, dice):
    """In any order, and of like size."""
    batch, pieces = [], 0
    for example in dice.sample(examples, len(examples)):
        batch.append(example)
        pieces += sum(text.length() for text in with_talks(example.texts()))
        if pieces > STEP:
            yield batch
            batch, pieces = [], 0
    if batch:
        yield batch


def with_talks(texts):
    """First what others go on with."""
    return [*{id(text.before): text.before for text in texts if text.before}.values(), *texts]


def miss(texts, missed, dice):
    def heard(text):
        there = dice.random(text.length()) >= missed
        there[[0, -1]] = True
        return text._replace(pieces=text.pieces[there], speakers=text.speakers[there])

    talks = {id(talk): heard(talk) for talk in with_talks(texts)[:-len(texts)]}
    return [heard(text)._replace(before=talks.get(id(text.before))) for text in texts]

"""The day on which the whole street lives in front of its doors, and the men who came for the furniture."""
import numpy as np

from kit.catalogue import prop
from kit.crowd import figure
from kit.details import ball, blob, patch
from kit.palette import CHARCOAL, CORAL, CREAM, GLOW, IRON, MUSTARD, PLUM, ROSE, SAGE, TEAL, WALNUT, WHITE, WOOD
from kit.roads import WALLS
from kit.walls import pane

GREY = "#8b8f94"
GOWNS = (ROSE, TEAL, MUSTARD, "#7d8fb0", CREAM, "#a8684a")


def block(model, x, y, z, w, h, d, colour):
    model.box((x, y + h / 2, z), (w, h, d), colour, 0, div=9, solid=False)


def seat(model, x, z, w, colour):
    """Its seat is 0.46 m high, for the crowd's sitters."""
    block(model, x, 0.1, z, w, 0.36, 0.7, colour)
    block(model, x, 0.46, z - 0.3, w, 0.44, 0.16, colour)


def sitter(model, random, x, z, at):
    model.at(*at(x, z))
    figure(model, random, seated=True, coat=GOWNS[random.randint(len(GOWNS))])
    model.at(*at(0, 0))


def parlour(model, random, at):
    block(model, 0.2, 0.004, 0.9, 2.6, 0.008, 1.6, CORAL)
    seat(model, 0, 0, 2.0, PLUM)
    block(model, 0.2, 0, 1.2, 1.0, 0.4, 0.5, WALNUT)
    for x in (-0.5, 0.45):
        sitter(model, random, x, 0.05, at)


def bedroom(model, random, at):
    block(model, -0.5, 0.1, 0.3, 1.5, 0.34, 2.0, WALNUT)
    block(model, -0.5, 0.44, 0.45, 1.42, 0.12, 1.7, MUSTARD)
    block(model, -0.5, 0.5, -0.45, 0.9, 0.12, 0.4, WHITE)
    block(model, 1.5, 0, -0.4, 1.1, 1.9, 0.6, WOOD)
    model.at(*at(0.75, 1.1))
    figure(model, random, coat=GOWNS[random.randint(len(GOWNS))])
    model.at(*at(0, 0))


def kitchen(model, random, at):
    block(model, 0, 0.7, 0.7, 1.7, 0.06, 0.9, WOOD)
    for x in (-0.7, 0.7):
        block(model, x, 0, 0.7, 0.08, 0.7, 0.7, WOOD)
    for x, colour in ((-0.45, TEAL), (0.4, CORAL)):
        seat(model, x, -0.15, 0.5, colour)
        sitter(model, random, x, -0.1, at)
        model.cyl((x, 0.76, 0.75), (x, 0.84, 0.75), 0.08, WHITE, seg=6, bev=0, solid=False)
    block(model, 1.7, 0, -0.3, 0.7, 0.9, 0.6, CREAM)
    model.cyl((1.7, 0.9, -0.3), (1.7, 1.15, -0.3), 0.2, IRON, seg=7, bev=0, solid=False)


def study(model, random, at):
    block(model, -0.6, 0, -0.2, 1.5, 1.15, 0.5, "#5c3b2c")
    block(model, -0.6, 0.7, 0.12, 1.4, 0.06, 0.2, WHITE)
    seat(model, -0.6, 0.85, 0.5, CHARCOAL)
    seat(model, 1.2, 0.2, 0.9, SAGE)
    sitter(model, random, 1.2, 0.25, at)


ROOMS = (parlour, bedroom, kitchen, study)


@prop(reach=0.2)
def living_rooms(model):
    """Both sides of a road along Z, with the doors open and the rooms drawn on the road. It repeats after twelve metres."""
    for k, z in enumerate(range(-36, 13, 6)):
        for s in (-1, 1):
            kind = k % 2 * 2 + (s > 0)

            def at(right, forward, s=s, z=z):
                return s * (3.5 - forward), 0, z + s * right, -90 * s

            random = np.random.RandomState(kind)
            model.at(s * 5.4, 0, z, -90 * s)
            model.box((0, 3.5, -1), (6, 7, 2), WALLS[k % 2 + s + 1], 0, div=7, solid=False)
            for x, y in ((-1.9, 1.7), (-1.9, 4.6), (1.9, 4.6), (1.9, 1.7)):
                pane(model, x, y, 0, 1.1, 1.5, False)
            patch(model, 0, 1.1, 0.01, 1.0, 2.2, CHARCOAL)
            block(model, 0.75, 0, 0.4, 0.06, 2.15, 0.9, (TEAL, CORAL, SAGE, MUSTARD)[kind])
            model.at(*at(0, 0))
            for x in (-2.75, 2.75):
                block(model, x, 0.004, 0.6, 0.06, 0.004, 3.2, WHITE)
            for depth in (-1.0, 2.2):
                block(model, 0, 0.004, depth, 5.5, 0.004, 0.06, WHITE)
            ROOMS[kind](model, random, at)
            model.cyl((-2.2, 0, 0), (-2.2, 1.5, 0), 0.03, IRON, seg=5, bev=0, solid=False)
            model.lathe((-2.2, 1.45, 0), [(0.26, 0), (0.14, 0.32)], GLOW, 7, "Light")
            if kind in (1, 2):
                model.cyl((2.5, 0, -0.6), (2.5, 2.9, -0.6), 0.1, "#7a5a48", seg=6, bev=0, solid=False)
                blob(model, (2.5, 3.4, -0.6), (1.0, 1.0, 1.0), SAGE, 70)
                for turn in range(5):
                    ball(model, (2.5 + 0.95 * np.sin(turn * 1.3), 2.75 + turn % 2 * 0.5, -0.6 + 0.95 * np.cos(turn * 1.3)), 0.1, GLOW, 5, "Light")
    model.at()


@prop(reach=0.1)
def forty_ladders(model):
    """Two by two behind each other, a ladder to each pair. They look along +Z."""
    random = np.random.RandomState(7)
    for row in range(9):
        for pair in (-1.1, 1.1):
            for x in (-0.34, 0.34):
                model.at(pair + x, 0, -row * 1.15 + random.uniform(-0.05, 0.05), random.uniform(-4, 4))
                figure(model, random, coat=GREY, hat="#6d7278")
            model.at(pair, 0, -row * 1.15)
            for x in (-0.16, 0.16):
                model.box((x, 1.6, 0), (0.045, 2.9, 0.05), WOOD, 0, div=9, solid=False)
            for y in np.arange(0.6, 3, 0.45):
                model.box((0, y, 0), (0.32, 0.035, 0.035), WOOD, 0, div=9, solid=False)
    model.at()

"""The things that the story of the hill turns on."""
import numpy as np

from kit.catalogue import prop
from kit.details import ball, blob, legs, patch, spot
from kit.figure.body import shoe, sole
from kit.lettering import write
from kit.palette import (
    BRASS,
    BRIGHT_BRASS,
    CHARCOAL,
    CORAL,
    CREAM,
    DARKWOOD,
    INK,
    MUSTARD,
    NAVY,
    PAPER,
    ROSE,
    RUBBER,
    SAGE,
    STEEL,
    TEAL,
    WHITE,
)
from kit.space import turned

LEATHER = "#7b4426"


@prop(reach=0.1)
def typewriter(model):
    model.box((0, 0.035, 0.02), (0.38, 0.07, 0.34), CHARCOAL, 0.015)
    model.box((0, 0.11, -0.06), (0.36, 0.11, 0.17), CHARCOAL, 0.03)
    model.cyl((-0.23, 0.18, -0.1), (0.23, 0.18, -0.1), 0.026, RUBBER, seg=9)
    model.box((0, 0.27, -0.135), (0.22, 0.19, 0.003), PAPER, 0, turned("x", -14))
    ball(model, (0.2, 0.14, -0.02), 0.022, BRIGHT_BRASS, mat="Metal")
    for row in range(3):
        for x in np.linspace(-0.14, 0.14, 9 - row % 2):
            model.cyl((x, 0.07, 0.16 - 0.045 * row), (x, 0.085 + 0.014 * row, 0.16 - 0.045 * row), 0.012, CREAM, seg=6, bev=0)
    write(model, "7", (-0.12, 0.13, 0.027), 0.04, "#d6453d")


@prop(reach=0.1)
def great_cake(model):
    """Large enough for a typewriter, whose bell wears the cherry."""
    model.lathe((0, 0, 0), [(0, 0), (0.33, 0), (0.34, 0.015), (0, 0.015)], STEEL, 18, "Metal")
    for y, radius, colour in ((0.015, 0.3, "#e3b873"), (0.12, 0.305, WHITE), (0.15, 0.3, "#e3b873"), (0.25, 0.305, WHITE)):
        model.cyl((0, y, 0), (0, y + (0.105 if colour != WHITE else 0.04), 0), radius, colour, seg=18, bev=0.03)
    for a in np.linspace(0, 2 * np.pi, 12, endpoint=False):
        ball(model, (0.26 * np.cos(a), 0.3, 0.26 * np.sin(a)), 0.028, ROSE, 6)
    ball(model, (0, 0.295, 0), 0.045, BRIGHT_BRASS, mat="Metal")
    ball(model, (0, 0.36, 0), 0.024, "#c22f35")


@prop(reach=0.25)
def trolley(model):
    """Its top is at 0.76."""
    legs(model, 0.7, 0.5, 0.75, BRASS, 0.025, taper=False)
    for y in (0.25, 0.745):
        model.box((0, y, 0), (0.78, 0.03, 0.58), WHITE, 0.01)


def _shoes(model, y=0):
    for x, length in ((-0.07, 0.135), (0.07, 0.142)):
        model.box((x, y + 0.01, 0), (0.095, 0.02, 2 * length), DARKWOOD, 0.009)
        blob(model, (x, y + 0.04, 0.035), (0.048, 0.036, length - 0.03), LEATHER)
        model.cyl((x, y + 0.02, -0.075), (x, y + 0.095, -0.07), 0.047, LEATHER, seg=9)
        spot(model, (x, y + 0.0965, -0.07), 0.036, CREAM, (0, 1, 0), seg=9)
        for z in (-0.01, 0.012, 0.034):
            model.box((x, y + 0.076, z), (0.04, 0.005, 0.005), CHARCOAL, 0)


@prop(reach=0.08)
def lovely_shoes(model):
    _shoes(model)


def _worn_shoe(model, side):
    """Over whatever the hero wears, and about his ankle."""
    model.at(-side * 0.104, -0.085, 0.012)
    reach = sorted((side * 0.03, side * 0.19))
    model.soft(lambda points: shoe(points) - 0.007, (reach[0], -0.01, -0.12), (reach[1], 0.18, 0.2), 0.011, 450, LEATHER)
    model.soft(lambda points: sole(points) - 0.009, (reach[0], -0.02, -0.13), (reach[1], 0.06, 0.21), 0.011, 150, DARKWOOD)
    x = side * 0.109
    for z in (0.05, 0.07, 0.09):
        y = 0.113 - z * 0.42
        model.tube([(x - 0.024, y, z + 0.004), (x, y + 0.011, z + 0.007), (x + 0.024, y, z + 0.004)], 0.004, DARKWOOD, 4)


@prop(ground=False, reach=0.02)
def left_shoe(model):
    _worn_shoe(model, 1)


@prop(ground=False, reach=0.02)
def right_shoe(model):
    _worn_shoe(model, -1)


@prop(reach=0.08)
def shoe_parcel(model):
    """Open, on tissue paper, with a card."""
    model.box((0, 0.02, 0), (0.36, 0.04, 0.38), NAVY, 0.004)
    model.box((0, 0.043, 0), (0.42, 0.004, 0.34), PAPER, 0, turned("y", 12))
    _shoes(model, 0.045)
    model.box((0.26, 0.002, 0.12), (0.1, 0.003, 0.07), CREAM, 0, turned("y", -15))


@prop(reach=0.08)
def penny_box(model):
    """The first Penny: as big as a toaster."""
    model.box((0, 0.1, 0), (0.3, 0.2, 0.19), "#9aa3a3", 0.025)
    ball(model, (0.09, 0.145, 0.094), 0.018, "#6dffa0", mat="Light")
    spot(model, (-0.05, 0.11, 0.097), 0.052, MUSTARD)
    for x in (-0.068, -0.032):
        spot(model, (x, 0.122, 0.099), 0.006, INK, seg=6)
    a = np.radians(np.linspace(205, 335, 6))
    model.tube(np.stack([-0.05 + 0.03 * np.cos(a), 0.11 + 0.03 * np.sin(a), 0 * a + 0.099], 1), 0.0035, INK, 4)
    for y in (0.05, 0.07, 0.09):
        patch(model, 0.08, y, 0.0965, 0.07, 0.006, CHARCOAL)
    model.tube([(-0.15, 0.04, -0.04), (-0.21, 0.01, -0.02), (-0.25, 0.008, 0.06)], 0.007, RUBBER, 5)
    model.lamp((0.09, 0.16, 0.16), range=0.9, power=0.45, color="#6dffa0", glow=0.07)


@prop(reach=0.05)
def doll(model):
    """She sits, and has a seven on her foot."""
    model.lathe((0, 0, 0), [(0, 0), (0.065, 0), (0.025, 0.12), (0, 0.12)], CORAL, 9)
    ball(model, (0, 0.155, 0), 0.045, "#ecc3a2", 9)
    blob(model, (0, 0.17, -0.014), (0.05, 0.042, 0.045), DARKWOOD)
    for x in (-1, 1):
        ball(model, (x * 0.016, 0.155, 0.042), 0.005, CHARCOAL, 5)
        model.cyl((x * 0.025, 0.1, 0), (x * 0.065, 0.045, 0.03), 0.011, "#ecc3a2", seg=5)
        model.cyl((x * 0.03, 0.02, 0.03), (x * 0.04, 0.022, 0.11), 0.019, WHITE, seg=7)
    write(model, "7", (0.04, 0.022, 0.112), 0.022, CHARCOAL)


def _frame(model, ground):
    """An upright frame; its picture is painted about (0, 0.12) on z = 0.011."""
    model.box((0, 0.12, 0), (0.3, 0.24, 0.016), BRASS, 0.004)
    model.box((0, 0.06, -0.04), (0.03, 0.14, 0.008), DARKWOOD, 0, turned("x", 30))
    patch(model, 0, 0.12, 0.009, 0.26, 0.2, ground)


def _figure(model, x, y, height, dress, hair):
    patch(model, x, y + height * 0.36, 0.011, height * 0.3, height * 0.72, dress)
    spot(model, (x, y + height * 0.88, 0.011), height * 0.16, hair, seg=9)
    spot(model, (x, y + height * 0.84, 0.012), height * 0.125, "#ecc3a2", seg=9)


@prop(reach=0.05)
def garden_photo(model):
    """A woman in white, and a girl with her dolls in a row."""
    _frame(model, "#b9d3cf")
    patch(model, 0, 0.06, 0.01, 0.26, 0.08, SAGE)
    _figure(model, -0.06, 0.065, 0.14, WHITE, "#b98a55")
    _figure(model, 0.03, 0.05, 0.08, TEAL, DARKWOOD)
    for x in np.linspace(-0.02, 0.115, 8):
        _figure(model, x, 0.024, 0.024, CORAL, DARKWOOD)


@prop(reach=0.05)
def motorcycle_photo(model):
    """1974, in brown: a thin boy, a girl with short hair."""
    _frame(model, "#d9c29a")
    for x in (-0.075, 0.075):
        spot(model, (x, 0.06, 0.01), 0.034, INK)
    _figure(model, -0.025, 0.06, 0.14, PAPER, INK)
    _figure(model, 0.035, 0.06, 0.125, "#a9795a", INK)
    patch(model, 0, 0.075, 0.013, 0.15, 0.03, "#7a5c40")


@prop(reach=0.05)
def frame_face_down(model):
    model.box((0, 0.008, 0), (0.3, 0.016, 0.24), BRASS, 0.004)
    model.box((0, 0.017, 0), (0.26, 0.004, 0.2), DARKWOOD, 0)


@prop(ground=False, reach=0.01)
def letter(model):
    """A sheet that lies flat; in a hand it faces its reader."""
    model.box((0, 0.001, 0), (0.19, 0.002, 0.26), PAPER, 0)
    for i in range(7):
        model.box((-0.01 * (i % 3), 0.0025, -0.09 + 0.026 * i), (0.14 - 0.02 * (i % 3), 0.0005, 0.005), INK, 0, solid=False)


@prop(reach=0.03)
def paid_bill(model):
    model.box((0, 0.001, 0), (0.24, 0.002, 0.3), PAPER, 0)
    for i in range(3):
        model.box((0, 0.0025, -0.12 + 0.022 * i), (0.18, 0.0005, 0.005), INK, 0, solid=False)
    model.at(0, 0, 0.03, 9)
    write(model, "PAID", (0, 0.003, 0), 0.055, "#c22f35", up=(0, 0, -1))


@prop(reach=0.08)
def tea_things(model):
    ball(model, (0, 0.075, 0), 0.08, WHITE, 11)
    ball(model, (0, 0.16, 0), 0.015, BRASS)
    model.tube([(0.06, 0.05, 0), (0.11, 0.08, 0), (0.13, 0.13, 0)], 0.012, WHITE, 6)
    model.tube([(-0.06, 0.12, 0), (-0.125, 0.11, 0), (-0.12, 0.05, 0), (-0.06, 0.04, 0)], 0.007, BRASS, 5)
    for x in (-0.27, 0.27):
        model.lathe((x, 0, 0.05), [(0, 0), (0.07, 0.008), (0.025, 0.01), (0.045, 0.06), (0.04, 0.06), (0, 0.045)], WHITE, 10)


@prop(reach=0.3)
def pram(model):
    model.box((0, 0.66, 0), (0.8, 0.28, 0.42), NAVY, 0.1)
    blob(model, (-0.24, 0.82, 0), (0.2, 0.22, 0.215), TEAL)
    model.box((0.1, 0.8, 0), (0.5, 0.03, 0.34), WHITE, 0.012)
    for z in (-0.22, 0.22):
        model.tube([(-0.26, 0.17, z), (0.36, 0.7, z), (0.58, 1.0, z)], 0.011, STEEL, 5)
        model.tube([(0.26, 0.17, z), (-0.25, 0.56, z)], 0.011, STEEL, 5)
        for x in (-0.26, 0.26):
            model.cyl((x, 0.17, z - 0.015), (x, 0.17, z + 0.015), 0.17, CREAM, seg=14)
    model.cyl((0.58, 1.0, -0.24), (0.58, 1.0, 0.24), 0.016, DARKWOOD, seg=6)


@prop(ground=False, reach=0.05)
def crash_helmet(model):
    """Older than the hero; for the grip "head"."""
    model.lathe((0, -0.07, -0.02), [(0.178, 0), (0.17, 0.07), (0.13, 0.15), (0.06, 0.195), (0, 0.2)], CORAL, 14)
    model.box((0, -0.06, 0.165), (0.2, 0.012, 0.08), CHARCOAL, 0.005)
    for x in (-0.05, 0.05):
        model.cyl((x, 0.02, 0.12), (x, 0.035, 0.16), 0.04, STEEL, seg=9)


@prop(reach=0.3)
def lift_basket(model):
    """The basket of Juno's very long arm, with room for two."""
    model.box((0, -0.03, 0), (1.6, 0.06, 0.9), CHARCOAL, 0.01)
    model.box((0, 0.3, 0.44), (1.6, 0.6, 0.03), MUSTARD, 0.01)
    corners = [(-0.78, 0.44), (0.78, 0.44), (0.78, -0.44), (-0.78, -0.44)]
    for (x, z), (x2, z2) in zip(corners, corners[1:] + corners[:1]):
        model.cyl((x, 0, z), (x, 0.95, z), 0.02, MUSTARD, seg=6)
        model.cyl((x, 0.95, z), (x2, 0.95, z2), 0.022, MUSTARD, seg=6)
    model.cyl((0.3, -0.05, 0), (3.5, -5.2, 0), 0.13, MUSTARD, seg=6)
    write(model, "VOLTS", (0, 0.32, 0.458), 0.2, CHARCOAL)
    model.lamp((0, 1.5, 0.9), range=3, power=1.0, glow=0)


@prop(ground=False, reach=0.02)
def seals(model):
    """A very strict snowfall on a wall of 9 by 3.4 metres."""
    dice = np.random.RandomState(4)
    for x in np.arange(-4.4, 4.5, 0.42):
        for y in np.arange(0.3, 3.5, 0.4):
            a, b = x + dice.uniform(-0.1, 0.1), y + dice.uniform(-0.1, 0.1)
            patch(model, a, b, 0, 0.17, 0.1, WHITE)
            spot(model, (a, b, 0.002), 0.025, "#c22f35", seg=6)


@prop(ground=False, reach=0.02)
def name_slips(model):
    """A slip for every family, on the edges of the shelves in warehouse_empty."""
    for side in (-1, 1):
        model.at(side * 2.16, 0, 0, -side * 90)
        for along in np.arange(-1.5, 5.4, 0.2):
            for level in range(5):
                patch(model, -side * along, 0.06 + level * 0.917, 0, 0.13, 0.17, PAPER)
                patch(model, -side * along, 0.08 + level * 0.917, 0.002, 0.09, 0.014, INK)


@prop(reach=0.02)
def writer_badge(model):
    model.box((0, 0.002, 0), (0.12, 0.004, 0.05), PAPER, 0.002)
    write(model, "WRITER", (0, 0.005, 0), 0.016, CHARCOAL, up=(0, 0, -1))

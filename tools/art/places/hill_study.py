"""Ottilie's study."""
import numpy as np

from kit.catalogue import place, prop
from kit.details import panel, patch, spot
from kit.hill import gilt_frame
from kit.palette import BRASS, CHARCOAL, CORAL, CREAM, DARKWOOD, MUSTARD, NAVY, PLUM, SAGE, STEEL, TEAL, WALNUT, WHITE
from kit.rooms import pendant, room
from kit.staging import put

SKIN = "#e0ae8a"


@place()
def hill_study(model):
    """Books up to the ceiling, a desk like a ship, two ugly paintings, and a niche for the third to hide."""
    w, d = 7.4, 4.6
    room(model, w, d, 4.8, "#4d6b5e", WALNUT, "#96684d", skirt=DARKWOOD)
    b = -d / 2
    panel(model, w, 0, b, DARKWOOD)
    _books(model, -3.55, -0.75, b)
    model.box((-1.3, 0.735, -0.3), (1.9, 0.05, 0.85), DARKWOOD, 0.02)
    model.box((-1.3, 0.761, -0.3), (1.6, 0.004, 0.65), "#7d8a74", 0, solid=False)
    model.box((-1.3, 0.764, -0.25), (0.4, 0.002, 0.36), "#2f5a44", 0, solid=False)  # clean, in the dust
    for x in (-1.95, -0.65):
        model.box((x, 0.355, -0.3), (0.5, 0.71, 0.75), WALNUT, 0.02)
        for y in (0.15, 0.36, 0.57):
            spot(model, (x, y, 0.08), 0.018, BRASS)
    put(model, "chair", -1.3, 0, -1.0)
    put(model, "rug", 0.8, 0, 0.5)

    # The chimney breast is built round the niche: x 0.92 to 1.68, y 1.1 to 1.7.
    wall = "#587767"
    for x, y, across, tall in ((0.76, 2.4, 0.32, 4.8), (1.84, 2.4, 0.32, 4.8), (1.3, 0.55, 0.76, 1.1), (1.3, 3.25, 0.76, 3.1)):
        model.box((x, y, b + 0.225), (across, tall, 0.45), wall, 0)
    patch(model, 1.3, 1.4, b + 0.05, 0.76, 0.6, CHARCOAL)

    gilt_frame(model, -0.08, 1.85, b, 1.05, 0.8, "#8a7a4a")  # the committee with a horse
    for i, x in enumerate((-0.4, -0.24, -0.08, 0.08, 0.25)):
        patch(model, x, 1.68, b + 0.045, 0.13, 0.28, WALNUT if i == 2 else CHARCOAL)
        spot(model, (x, 1.88, b + 0.046), 0.055, WALNUT if i == 2 else SKIN)
    patch(model, -0.03, 1.96, b + 0.047, 0.2, 0.09, WALNUT)
    gilt_frame(model, 2.75, 1.9, b, 0.8, 1.05, PLUM)  # the lady with two left hands
    patch(model, 2.75, 1.68, b + 0.045, 0.36, 0.44, "#c58aa0")
    for x, y, r in ((2.75, 2.03, 0.12), (2.52, 1.75, 0.05), (2.52, 1.6, 0.05)):
        spot(model, (x, y, b + 0.047), r, SKIN)
    pendant(model, -1.2, 2.7, 0.1, 4.8, "#2f6a52")
    model.lamp((1.4, 2.4, -0.6), 4, 0.8, glow=0)


def _books(model, x0, x1, b):
    dice = np.random.RandomState(3)
    model.box(((x0 + x1) / 2, 2.2, b + 0.08), (x1 - x0 + 0.1, 4.4, 0.16), DARKWOOD, 0.01)
    for y in np.arange(0.9, 4.0, 0.45):
        model.box(((x0 + x1) / 2, y, b + 0.2), (x1 - x0, 0.04, 0.3), WALNUT, 0, div=1.5)
        for x in np.arange(x0 + 0.08, x1 - 0.05, 0.105):
            tall = dice.uniform(0.24, 0.37)
            patch(model, x, y + 0.02 + tall / 2, b + 0.3, 0.09, tall, (CORAL, TEAL, CREAM, NAVY, MUSTARD, PLUM, SAGE)[dice.randint(7)])


@prop(ground=False, reach=0.03)
def ship_painting(model):
    """A storm that looks like a Sunday. Its origin is the middle of its lower edge."""
    gilt_frame(model, 0, 0.42, 0, 1.1, 0.84, "#c9b98a")
    patch(model, 0, 0.21, 0.045, 0.96, 0.28, "#7a5230")
    for x in np.linspace(-0.4, 0.4, 6):
        spot(model, (x, 0.33, 0.046), 0.07, "#7a5230")
    patch(model, 0, 0.41, 0.048, 0.44, 0.09, CHARCOAL)
    for x, r in ((-0.1, 0.13), (0.1, 0.1)):
        spot(model, (x, 0.58, 0.048), r, WHITE, seg=3)


@prop(ground=False, reach=0.03)
def duck_door(model):
    """The door of a child's safe. Its origin is the foot of its hinge."""
    model.box((-0.38, 0.3, 0), (0.76, 0.6, 0.025), STEEL, 0.008)
    for x in np.linspace(-0.62, -0.16, 4):
        spot(model, (x, 0.46, 0.014), 0.042, "#f2c73a")
        spot(model, (x + 0.03, 0.51, 0.015), 0.025, "#f2c73a")
        spot(model, (x + 0.06, 0.505, 0.016), 0.012, CORAL, seg=3)
    patch(model, -0.38, 0.21, 0.014, 0.22, 0.29, CHARCOAL)
    for key in range(12):
        patch(model, -0.445 + 0.065 * (key % 3), 0.31 - 0.066 * (key // 3), 0.016, 0.045, 0.045, CREAM)

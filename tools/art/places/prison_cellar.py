"""The prison's cellar of books."""
import numpy as np

from kit.catalogue import place
from kit.details import blob, legs, patch, print_lines, spot
from kit.palette import BEAM, CHARCOAL, COVER, CREAM, DARKWOOD, FLOUR, IRON, MUSTARD, PRISON_STONE, SAGE, TEAL, WALNUT, WOOD, WOOL
from kit.prison import dish
from kit.rooms import pendant, room
from kit.space import turned
from kit.staging import stage


def book_shelf(model, x, z, w, h, seed):
    """Full of one book."""
    dice = np.random.RandomState(seed)
    model.box((x, h / 2, z - 0.12), (w, h, 0.2), DARKWOOD, 0)
    for side in (-1, 1):
        model.box((x + side * w / 2, h / 2, z), (0.05, h, 0.34), WALNUT, 0)
    for y in np.arange(0.4, h, 0.34):
        model.box((x, y, z), (w, 0.035, 0.32), WALNUT, 0, solid=False)
        for at in np.arange(x - w / 2 + 0.08, x + w / 2 - 0.05, 0.085):
            if y + 0.3 < h and dice.rand() > 0.05:
                patch(model, at, y + 0.135, z + 0.11, 0.074, 0.235, dice.choice([COVER, "#2a5f7a", "#387694"]))
                patch(model, at, y + 0.19, z + 0.112, 0.03, 0.04, BEAM)


def typewriter(model, x, y, z):
    model.box((x, y + 0.06, z - 0.04), (0.36, 0.12, 0.2), CHARCOAL, 0.025)
    model.box((x, y + 0.025, z + 0.11), (0.34, 0.045, 0.17), CHARCOAL, 0.012, turned("x", 14))
    for row in range(3):
        for k in range(9):
            spot(
                model,
                (x - 0.13 + k * 0.031 + 0.008 * (row % 2), y + 0.072 - row * 0.013, z + 0.075 + row * 0.04),
                0.011,
                CREAM,
                (0, 1, 0.3),
                seg=6,
            )
    model.cyl((x - 0.23, y + 0.14, z - 0.08), (x + 0.23, y + 0.14, z - 0.08), 0.026, IRON, seg=8)
    model.box((x, y + 0.27, z - 0.1), (0.21, 0.26, 0.002), FLOUR, 0, solid=False)
    print_lines(model, x, y + 0.36, z - 0.098, 0.16, 7, 0.024, CHARCOAL)
    model.mark("Typewriter", (x, y + 0.2, z))


@place()
def prison_cellar(model):
    """Ankle-deep water. The steps come down from the left; Shadow is whoever stands behind the hung sheet."""
    w, d, b = 9, 5.6, -2.8
    room(model, w, d, 4.6, "#6f6660", "#2a4a50", skirt=None)
    dice = np.random.RandomState(4)
    model.sheet((-w / 2, 0.09, d / 2 + 4), (w, 0, 0), (0, 0, -d - 4), 14, 14, "#2f6478", "Metal")
    for _ in range(26):
        r = dice.uniform(0.12, 0.4)
        model.lathe((dice.uniform(-2, 3.5), 0.093, dice.uniform(-1.5, 3.5)), [(r + 0.012, 0), (r, 0)], "#5a8a8a", 22)
    for k in range(9):
        model.box((-2.25 - k * 0.28, (k + 1) * 0.1, -0.3), (0.28 if k else 0.62, (k + 1) * 0.2, 1.1), PRISON_STONE, 0.01)
    model.tube([(-2.1, 0.2, -0.82), (-2.1, 1.1, -0.82), (-4.5, 2.8, -0.82)], 0.02, IRON, 6)
    model.mark("BottomStep", (-2.12, 0.2, -0.2), 40)
    for k, x in enumerate((-3.3, -1.5, 0.3)):
        book_shelf(model, x, b + 0.3, 1.75, 3.9, k)
    book_shelf(model, 3.5, b + 0.3, 1.75, 3.9, 3)
    book_shelf(model, 0.35, -1.3, 1.7, 2.2, 4)
    book_shelf(model, 3.3, -1.3, 1.5, 2.2, 5)
    model.sheet((1.2, 0.3, -1.9), (1.45, 0, 0), (0, 2.0, 0), 1, 1, "#e0a860", "Screen")
    model.cyl((1.1, 2.31, -1.9), (2.75, 2.31, -1.9), 0.015, IRON, seg=5)
    model.part_node("Shadow", (1.9, 0.3, -1.89))
    for x, y, r in ((1.86, 1.6, 0.135), (1.97, 1.74, 0.07), (1.735, 1.58, 0.025), (1.95, 1.26, 0.24)):
        spot(model, (x, y, -1.89), r, "#3a281e", mat="Screen", seg=18)
    patch(model, 1.95, 0.78, -1.89, 0.48, 0.96, "#3a281e", "Screen")
    model.part_node(None, (0, 0, 0))
    model.at(1.75, 0, 0.35)
    model.box((0, 0.8, 0), (1.15, 0.05, 0.6), WOOD, 0.012)
    legs(model, 1.05, 0.5, 0.78, WALNUT, 0.06)
    typewriter(model, -0.15, 0.825, 0)
    dish(model, (0.22, 0.825, 0.14), 0.09, "#d98f3f")
    model.cyl((0.4, 0.825, -0.12), (0.4, 0.88, -0.12), 0.06, MUSTARD, mat="Metal")
    model.lathe((0.4, 0.88, -0.12), [(0.03, 0), (0.06, 0.06), (0.03, 0.18), (0, 0.18)], "#fff0c4", 10, "Light")
    model.lamp((0.4, 1.05, -0.12), 4.5, 1.4, glow=0.45)
    model.at(3.3, 0, 0.6)
    model.box((0, 0.42, 0), (0.75, 0.06, 1.8), SAGE, 0.02)
    legs(model, 0.7, 1.6, 0.4, IRON, 0.03)
    model.box((0, 0.48, 0.3), (0.72, 0.07, 1.1), WOOL, 0.03)
    blob(model, (0, 0.5, -0.62), (0.26, 0.07, 0.18), FLOUR)
    model.at()
    pendant(model, -0.7, 2.8, 1.0, 8, TEAL, range_=6, power=1.3)
    stage(model, (-0.6, 0, 0, 25), (0.4, 0, 0, -25), cam=(0.4, 1.6, 7), to=(0.6, 1.7, 0), fov=36)

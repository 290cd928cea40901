"""Blocks of the walking street: they join along +X, and the kerb side is left clear for the camera."""
import numpy as np

from kit.palette import CREAM, IRON, PALE_STONE, WALNUT
from kit.streets import BLOCK, awning, pavement, road, window

HOUSE_LINE = -2.0


def ground(model, blocks=1):
    for i in range(blocks):
        model.at(i * BLOCK)
        road(model)
        model.sheet((0, -0.12, 14), (BLOCK, 0, 0), (0, 0, -6), 2, 2, "#5a5866")
        pavement(model)
    model.at()


def storey(model, wall, lit=(1,)):
    """The floor above a shop, and its sign board."""
    model.box((BLOCK / 2, 4.7, HOUSE_LINE - 0.5), (BLOCK - 0.02, 3.0, 1.0), wall, 0.02, div=1.6)
    model.box((BLOCK / 2, 6.26, HOUSE_LINE - 0.4), (BLOCK + 0.04, 0.22, 1.22), CREAM, 0.03, div=3)
    model.box((BLOCK / 2, 3.0, HOUSE_LINE + 0.02), (BLOCK - 0.06, 0.5, 0.2), "#2f4a52", 0.02, div=2)
    for i, x in enumerate((1.5, 4.0, 6.5)):
        window(model, x, 4.7, 1.0, 1.4, HOUSE_LINE, CREAM, i in lit)


def store(model, wall, paint, stripes):
    """A shop with a lit window from x 0.7 to 5.3 and a door."""
    ground(model)
    storey(model, wall)
    model.box((BLOCK / 2, 1.6, HOUSE_LINE - 0.5), (BLOCK - 0.02, 3.2, 1.0), paint, 0.02, div=1.2)
    window(model, 3.0, 1.6, 4.6, 1.8, HOUSE_LINE, CREAM, bars=3)
    model.box((3.0, 1.6, HOUSE_LINE + 0.014), (4.6, 1.8, 0.002), "#c9975c", 0, div=9, mat="Window_Shop", solid=False)
    for row, y in enumerate((1.3, 1.95)):  # shelves, as shadows in the lamplight
        model.box((3.0, y, HOUSE_LINE + 0.016), (4.6, 0.04, 0.002), "#7a5238", 0, div=9, mat="Window_Shop", solid=False)
        for k in range(13):
            h = 0.16 + 0.06 * ((k * 2 + row) % 3)
            model.sheet(
                (0.82 + k * 0.345, y + 0.02, HOUSE_LINE + 0.018),
                (0.2, 0, 0),
                (0, h, 0),
                1,
                1,
                ("#9c6a44", "#e3bd84", "#8a7048")[(k + row) % 3],
                "Window_Shop",
            )
    model.box((6.7, 1.15, HOUSE_LINE + 0.02), (1.2, 2.3, 0.08), CREAM, 0.01, div=3)
    model.box((6.7, 1.1, HOUSE_LINE + 0.05), (0.98, 2.16, 0.06), wall, 0.01, div=3)
    model.box((6.7, 1.45, HOUSE_LINE + 0.085), (0.66, 1.1, 0.01), "#c9975c", 0, mat="Window_Shop", solid=False)
    awning(model, 3.0, 2.95, 5.0, HOUSE_LINE + 0.1, stripes, CREAM, 0.9)


def bench_of(model, x, w, h):
    model.box((x, h / 2, HOUSE_LINE + 0.27), (w, h, 0.44), WALNUT, 0.012, div=1.5)


def opening(model, left, right):
    """Two blocks without houses, between the blind walls of their neighbours."""
    ground(model, 2)
    for x, col in ((0.25, left), (2 * BLOCK - 0.25, right)):
        model.box((x, 2.5, HOUSE_LINE - 3), (0.5, 7.4, 6), col, 0.02, div=1.6)
        model.box((x, 6.25, HOUSE_LINE - 3), (0.7, 0.2, 6.1), CREAM, 0.02, div=3)


def railing(model, z, x0, x1, step=0.3):
    for x in np.arange(x0, x1 + 0.01, step):
        model.box((x, 0.6, z), (0.028, 0.8, 0.028), IRON, 0, div=3, solid=False)
    model.box(((x0 + x1) / 2, 1.0, z), (x1 - x0, 0.05, 0.06), IRON, 0, div=4, solid=False)
    model.box(((x0 + x1) / 2, 0.11, z), (x1 - x0, 0.22, 0.26), PALE_STONE, 0.02, div=2)

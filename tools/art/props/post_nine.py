"""What a company keeps on a hill where nothing happens."""
import numpy as np

from kit.catalogue import prop
from kit.details import ball, blob, patch, spot
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, DARKWOOD, GLOW, INK, IRON, PAPER, SAGE, WALNUT, WHITE

OLIVE, SNOW = "#66744a", "#e9eef5"
SQUARE = 0.05


def chessman(model, file, rank, colour, height=0.05):
    outline = [(0, 0), (0.017, 0), (0.007, height * 0.55), (0.012, height * 0.8), (0, height)]
    model.lathe(((file - 3.5) * SQUARE, 0.022, (3.5 - rank) * SQUARE), outline, colour, 7)


@prop()
def chessboard(model):
    """A game in its fourth month."""
    model.box((0, 0.01, 0), (0.44, 0.02, 0.44), DARKWOOD, 0.004)
    for file in range(8):
        for rank in range(8):
            corner = ((file - 4) * SQUARE, 0.0215, (4 - rank) * SQUARE)
            model.sheet(corner, (SQUARE, 0, 0), (0, 0, -SQUARE), 1, 1, CREAM if (file + rank) % 2 else WALNUT)
    for file, rank, height in ((6, 0, 0.09), (3, 1, 0.08), (0, 0, 0.06), (2, 3, 0.065), (5, 1, 0.04), (7, 2, 0.04), (1, 2, 0.04)):
        chessman(model, file, rank, WHITE, height)
    for file, rank, height in ((4, 7, 0.09), (3, 6, 0.08), (7, 7, 0.06), (2, 5, 0.065), (0, 5, 0.04), (5, 6, 0.04), (6, 5, 0.04)):
        chessman(model, file, rank, CHARCOAL, height)


@prop()
def field_radio(model):
    """Its needle stands far to the left."""
    model.box((0, 0.16, 0), (0.5, 0.32, 0.26), OLIVE, 0.025)
    patch(model, 0, 0.225, 0.133, 0.4, 0.1, GLOW, "Screen")
    for i in range(13):
        patch(model, -0.18 + i * 0.03, 0.215, 0.135, 0.004, 0.05 if i % 4 == 0 else 0.025, INK)
    patch(model, -0.165, 0.225, 0.137, 0.007, 0.095, "#d8402f", "Screen")
    for x in (-0.16, -0.055, 0.055, 0.16):
        model.cyl((x, 0.09, 0.13), (x, 0.09, 0.16), 0.033, CHARCOAL, seg=10)
    model.cyl((0.2, 0.32, -0.06), (0.24, 0.62, -0.06), 0.005, IRON, seg=5)


@prop()
def radish_helmet(model):
    model.lathe((0, 0, 0), [(0, 0), (0.08, 0.015), (0.13, 0.07), (0.14, 0.13), (0.165, 0.14), (0.125, 0.135)], OLIVE, 12)
    model.lathe((0, 0.12, 0), [(0.13, 0), (0, 0.02)], "#4a362a", 12)
    for a in np.linspace(0, 2 * np.pi, 5, endpoint=False):
        x, z = 0.075 * np.cos(a), 0.075 * np.sin(a)
        ball(model, (x, 0.145, z), 0.026, "#d8405a")
        for side in (-0.025, 0.025):
            model.cyl((x, 0.16, z), (x * 1.3 + side, 0.27, z * 1.3), 0.004, SAGE, r2=0.022, seg=4)


@prop(ground=False)
def front_map(model):
    """Hangs by its middle. The hut stands where F meets 6."""
    step = 0.15
    model.box((0, 0, 0.01), (1.2, 1.2, 0.02), PAPER, 0.004)
    for x, y, r in ((0.4, -0.4, 0.13), (0.36, 0.3, 0.15), (-0.2, 0.1, 0.17)):
        spot(model, (x, y, 0.022), r, "#c3cfa6")
    for i in range(7):
        patch(model, -0.39 + i * step, -0.06, 0.024, 0.005, 0.9, INK)
        patch(model, 0.06, 0.39 - i * step, 0.024, 0.9, 0.005, INK)
    for i, letter in enumerate("ABCDEF"):
        write(model, letter, (-0.315 + i * step, 0.48, 0.024), 0.08, INK)
        write(model, str(i + 1), (-0.48, 0.315 - i * step, 0.024), 0.08, INK)
    patch(model, 0.435, -0.46, 0.026, 0.085, 0.06, CORAL)
    patch(model, 0.41, -0.405, 0.026, 0.006, 0.06, INK)
    patch(model, 0.432, -0.39, 0.026, 0.04, 0.026, "#d8402f")
    write(model, "9", (0.435, -0.46, 0.028), 0.04, WHITE)


def hut_door(model):
    model.box((0, 1.0, 1.25), (0.9, 2.0, 0.1), "#c2402f", 0.02)
    model.box((0, 2.06, 1.25), (1.1, 0.12, 0.22), SNOW, 0.04)


@prop()
def snowed_hut(model):
    model.box((0, 1.15, 0), (3.6, 2.3, 2.4), WALNUT, 0.04)
    blob(model, (0, 2.45, 0), (2.3, 0.55, 1.7), SNOW)
    model.cyl((1.0, 2.5, 0), (1.0, 3.5, 0), 0.12, IRON, seg=7)
    for x in (-1.15, 1.15):
        patch(model, x, 1.4, 1.21, 0.6, 0.55, GLOW, "Window_Lit")
    hut_door(model)


@prop()
def hut_remains(model):
    """The door has been left."""
    hut_door(model)
    for x, z, r in ((-1.3, 0.4, 0.9), (1.4, 0.2, 1.0), (0, -0.6, 1.3)):
        blob(model, (x, 0, z), (r, 0.35, r * 0.7), SNOW)
    for x, z in ((-1.9, 1.2), (1.1, 1.4), (2.2, 0.4)):
        model.cyl((x, 0, z), (x * 1.2, 0.7, z), 0.06, DARKWOOD, seg=5)


@prop()
def your_move(model):
    """The white king, on a slip of paper."""
    model.box((0, 0.002, 0), (0.2, 0.004, 0.13), PAPER, 0)
    write(model, "F1", (0.03, 0.006, 0.005), 0.06, INK, up=(0, 0, -1))
    model.lathe((-0.06, 0.004, -0.03), [(0, 0), (0.02, 0), (0.008, 0.05), (0.016, 0.075), (0, 0.095)], WHITE, 9)

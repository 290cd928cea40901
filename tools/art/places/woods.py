"""The road through the wood, in summer and under snow, and the night that four people spend in it."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, blob, patch, ring, spot
from kit.palette import CHARCOAL, CREAM, GLOW, WALNUT
from kit.trees import SNOW, fir, firs
from kit.walls import bricks, frame, pane

LEATHER, LINING, FROST, DRIFT = "#a5714a", "#6f6152", "#2f4258", "#8296b0"


@place()
def wood_road(model):
    model.sheet((-40, -0.01, 20), (80, 0, 0), (0, 0, -70), 14, 12, "#55704f")
    model.sheet((-2, 0, 20), (4, 0, 0), (0, 0, -70), 4, 30, "#6d6f74")
    firs(model, snowy=False)


@place()
def snow_wood(model):
    """No road at all: props/swept_road lays one."""
    model.sheet((-40, 0, 20), (80, 0, 0), (0, 0, -70), 24, 24, SNOW)
    firs(model, snowy=True)
    for x, z, size in ((0, -3.4, 1.5), (-2.2, -1.6, 1), (2.6, -2.6, 1.2), (-3.4, 2.4, 0.9)):
        blob(model, (x, 0, z), (size * 1.2, size * 0.45, size), SNOW)


@place()
def snow_field(model):
    """For props/snowy_verge to pass over."""
    model.sheet((-40, 0, 20), (80, 0, 0), (0, 0, -70), 12, 12, SNOW)
    for x in range(-24, 25, 3):
        fir(model, x, -38, 9, snowy=True)


@place()
def snowed_in(model):
    """The green car from the bonnet, wider at the front than it is, so that the driver hides nobody."""
    model.sheet((-3.5, 0, 6), (7, 0, 0), (0, 0, -7.4), 8, 10, "#3a3632")
    model.sheet((-3.5, 2.05, -1.4), (7, 0, 0), (0, 0, 2.4), 8, 6, LINING)
    model.box((0, 1.6, -1.3), (7, 3.2, 0.1), LINING, 0)
    model.box((0, 1.42, -1.26), (1.7, 0.56, 0.04), FROST, 0.019, mat="Screen", solid=False)
    for side in (-1, 1):
        model.at(side * 1.05, 0, -1.25, -side * 62)
        model.box((side * 2.5, 1.6, -0.05), (5, 3.2, 0.1), LINING, 0)
        model.box((side * 2.5, 0.5, 0.02), (5, 1.0, 0.06), "#2c5c48", 0.02)
        for along in (0.6, 1.7, 2.8):
            patch(model, side * along, 1.42, 0.012, 0.92, 0.58, FROST, "Screen")
            patch(model, side * along, 1.21, 0.016, 0.92, 0.16, DRIFT, "Screen")
            for k in range(5):
                spot(model, (side * along + k * 0.17 - 0.34, 1.27, 0.018), 0.07 + k * 3 % 4 * 0.014, DRIFT, mat="Screen")
    model.at()
    for k in range(10):
        spot(model, (k * 0.16 - 0.72, 1.28, -1.233), 0.07 + k * 3 % 4 * 0.014, DRIFT, mat="Screen")
    patch(model, 0, 1.22, -1.235, 1.66, 0.14, DRIFT, "Screen")
    model.box((0, 0.33, -0.8), (2.1, 0.26, 0.56), LEATHER, 0.08)
    for x in np.linspace(-0.84, 0.84, 5):
        model.box((x, 0.74, -1.14), (0.42, 0.62, 0.16), LEATHER, 0.07)
    for x in (-1.15, 1.15):
        model.box((x, 0.27, 0.45), (0.62, 0.24, 0.52), LEATHER, 0.07)
        model.box((x, 0.58, 0.16), (0.62, 0.52, 0.12), LEATHER, 0.055)
    model.tube(ring((1.15, 0.82, 0.89), 0.16), 0.014, CREAM, 5)
    model.cyl((1.15, 0.82, 0.89), (1.15, 0.3, 1.3), 0.02, WALNUT, seg=6)
    ball(model, (0, 2.03, -0.3), 0.08, GLOW, 10, "Light")
    model.lamp((0, 1.75, 0.3), 3.6, 1.5, glow=0)


@place()
def snow_yard(model):
    """The yard of the old hospital, thirty-three years ago. Somebody can stand in the one lit window, 2.6 m up."""
    model.sheet((-14, 0, 12), (28, 0, 0), (0, 0, -16), 12, 8, SNOW)
    for x, y, w, h in ((-5, 4, 10, 8), (6.4, 4, 10, 8), (0.7, 1.7, 1.4, 3.4), (0.7, 6.4, 1.4, 3.2)):
        model.box((x, y, -2.1), (w, h, 0.2), "#8a6f62", 0, div=2)
    bricks(model, 9, 3, -2, "#9c7f6e")
    frame(model, -1.98, (0, 1.4, 3.4, 4.8))
    patch(model, 0.7, 4.2, -3.1, 3.4, 3, "#d9b070", "Screen")
    for x in (-4.1, -1.7, 3.1, 5.5):
        for y in (1.6, 4.1):
            pane(model, x, y, -2, 1.2, 1.3)
    for row in range(24):
        model.sheet((-2.4, 0.004, 1.6 - row * 0.1), (2.4 + row % 3 * 0.1, 0, 0), (0, 0, -0.02), 1, 1, "#b9c4d0")
    fir(model, -3.6, -0.9, 3, snowy=True)
    model.box((3.2, 0.45, -1.6), (0.6, 0.9, 0.6), CHARCOAL, 0.04, top=SNOW)
    model.lamp((0.7, 3.6, -1), 6, 1.2, glow=0)

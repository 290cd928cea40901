"""The things of the last days: the road up, and the kitchen afterwards."""
import numpy as np

from kit.catalogue import prop
from kit.details import ball, blob, patch, ring
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, CREAM, CRUST, IRON, PAPER, PLUM_JAM, SAGE, STEEL, WHITE, WOOD

PENCIL = "#55565c"


@prop(ground=False, reach=0.02)
def swann_mug(model):
    model.lathe((0, 0, 0), [(0, 0), (0.04, 0), (0.052, 0.1), (0.048, 0.1), (0.038, 0.01), (0, 0.01)], WHITE, 14)
    model.tube([(0.048, 0.082, 0), (0.085, 0.088, 0.006), (0.078, 0.04, -0.006), (0.043, 0.026, 0)], 0.007, WHITE, 5)
    for y, line, height in ((0.074, "1 SWANN", 0.009), (0.052, "2 NOT", 0.008), (0.038, "BEFORE 9", 0.007)):
        write(model, line, (0, y, 0.041 + y * 0.12), height, "#2f4f8a")


@prop(ground=False, reach=0.03)
def forty_sandwiches(model):
    """With plum. Fits PropBox."""
    model.box((0, 0.01, 0), (0.46, 0.02, 0.32), STEEL, 0.006)
    for k in range(18):
        x, y, z = k % 3 * 0.14 - 0.14, 0.04 + k // 6 * 0.045, k // 3 % 2 * 0.14 - 0.07
        model.box((x, y, z), (0.12, 0.04, 0.12), "#ecd2a0", 0, solid=False)
        model.box((x, y, z), (0.124, 0.01, 0.124), PLUM_JAM, 0, solid=False)


@prop(ground=False, reach=0.03)
def forty_cups(model):
    """In towers, with a seat belt round them."""
    for x in (-0.15, -0.05, 0.05, 0.15):
        for k in range(10):
            model.lathe((x, k * 0.05, 0), [(0.03, 0), (0.047, 0.07)], (WHITE, CREAM)[k % 2], 7)
    model.tube([(-0.25, 0.6, -0.1), (-0.15, 0.42, 0.06), (0.18, 0.14, 0.06), (0.26, 0, -0.05)], 0.018, CHARCOAL, 4)


@prop(ground=False, reach=0.02)
def good_biscuits(model):
    """Fits PropBox."""
    model.lathe((0, 0, 0), [(0, 0), (0.12, 0), (0.19, 0.02), (0, 0.012)], WHITE, 16)
    for k in range(20):
        far = 0.13 if k < 12 else 0.06
        model.lathe(
            (far * np.cos(k * 0.52 * (1 + (k > 11) / 2)), 0.02, far * np.sin(k * 0.52 * (1 + (k > 11) / 2))),
            [(0.028, 0), (0.026, 0.012), (0, 0.014)],
            CRUST,
            7,
        )


@prop(ground=False, reach=0.02)
def enough_forks(model):
    """They all have teeth."""
    for k in range(15):
        x, length = k * 0.075 - 0.525, 0.15 + 0.012 * (k * 5 % 4)
        colour = WOOD if k == 9 else (STEEL, "#7d8a8c", BRASS, "#8fa0b0")[k * 3 % 4]
        model.box((x, 0.005, length / 2 - 0.03), (0.014, 0.006, length), colour, 0, solid=False)
        model.box((x, 0.005, -0.035), (0.038, 0.006, 0.02), colour, 0, solid=False)
        for tooth in (-0.015, 0, 0.015):
            model.box((x + tooth, 0.005, -0.07), (0.007, 0.005, 0.06), colour, 0, solid=False)


@prop(ground=False, reach=0.01)
def chairs_drawing(model):
    """Upright, by its middle: a table, empty chairs, and a small man with a broom under a lamp."""

    def draw(*points):
        model.tube([(x, y, 0.003) for x, y in points], 0.0018, PENCIL, 3)

    model.box((0, 0, 0), (0.42, 0.3, 0.003), PAPER, 0, solid=False)
    ball(model, (0, 0.135, 0.006), 0.012, "#c9402f")
    draw((-0.17, -0.1), (-0.17, -0.04), (0.07, -0.04), (0.07, -0.1))
    draw((-0.17, -0.04), (-0.155, -0.01), (0.055, -0.01), (0.07, -0.04))
    for x in np.linspace(-0.15, 0.025, 6):
        draw((x, -0.01), (x, 0.055), (x + 0.024, 0.055), (x + 0.024, -0.01))
        draw((x, 0.03), (x + 0.024, 0.03))
    draw((0.185, -0.1), (0.185, 0.09), (0.15, 0.1), (0.14, 0.08), (0.16, 0.08), (0.15, 0.1))
    model.tube(ring((0.14, 0.005, 0.003), 0.011, 8), 0.0018, PENCIL, 3)
    draw((0.13, -0.1), (0.14, -0.06), (0.14, -0.006), (0.14, -0.06), (0.15, -0.1))
    draw((0.14, -0.025), (0.122, -0.035), (0.126, -0.01), (0.108, -0.095), (0.094, -0.1), (0.12, -0.1))


@prop(reach=0.1)
def ducks(model):
    """Three of them, asleep."""
    for x, z in ((0, 0), (0.42, -0.2), (-0.36, -0.3)):
        blob(model, (x, 0.11, z), (0.17, 0.11, 0.11), WHITE if x else "#9a7a56", 70)
        ball(model, (x - 0.12, 0.25, z), 0.06, WHITE if x else "#3f7a56")
        model.cyl((x - 0.16, 0.24, z), (x - 0.24, 0.22, z), 0.022, "#e8a23a", 0.012, 5, solid=False)


@prop(reach=0.3)
def riverside(model):
    """Along Z: a railing on the left, trees on the right. It repeats after twelve metres."""
    for z in range(-36, 13, 2):
        model.box((-3.1, 0.45, z), (0.07, 0.9, 0.07), IRON, 0, div=9, solid=False)
    for k, z in enumerate(range(-36, 13, 6)):
        model.sheet((-2.2, 0.006, z), (0.12, 0, 0), (0, 0, -2), 1, 1, CREAM)
        model.sheet((-9 - k % 2 * 4, -0.48, z), (1.6, 0, 0), (0, 0, -0.3), 1, 1, "#a9cfd0")
        model.cyl((4.6, 0, z), (4.6, 2.9, z), 0.12, "#7a5a48", seg=6)
        blob(model, (4.6, 3.5, z), (1.2, 1.3, 1.2), (SAGE, "#74966a")[k % 2], 110)


@prop(reach=0.2)
def horse(model):
    """Whoever rides sits at (0, 0.85, 0)."""
    coat, mane = "#8a5a3c", "#3a2a22"
    blob(model, (0, 1.02, 0), (0.27, 0.3, 0.72), coat, 160)
    model.cyl((0, 1.1, 0.5), (0, 1.62, 0.9), 0.19, coat, 0.12, 9)
    model.cyl((0, 1.68, 0.85), (0, 1.42, 1.28), 0.13, coat, 0.08, 9)
    model.tube([(0, 1.3, 0.36), (0, 1.62, 0.68), (0, 1.82, 0.9)], 0.05, mane, 5)
    model.tube([(0, 1.15, -0.68), (0, 1.05, -0.88), (0, 0.5, -0.9)], 0.06, mane, 5)
    for side in (-1, 1):
        model.cyl((side * 0.08, 1.76, 0.86), (side * 0.1, 1.92, 0.85), 0.035, coat, 0.008, 5)
        ball(model, (side * 0.105, 1.66, 1.02), 0.022, CHARCOAL)
        for z in (-0.48, 0.45):
            model.cyl((side * 0.16, 0.9, z), (side * 0.16, 0, z + side * 0.1), 0.09, coat, 0.05, 7)


@prop(ground=False, reach=0.01)
def headlights(model):
    """Of somebody far behind."""
    for side in (-1, 1):
        patch(model, side * 0.5, 0.8, 0, 0.3, 0.24, "#fff0c8", "Light")

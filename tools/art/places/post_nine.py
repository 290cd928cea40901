"""The hill of "Knight to F6": the hut, the wood above it, and the well that is on both maps."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, blob, disc, legs, patch
from kit.palette import CORAL, DARKWOOD, IRON, PALE_STONE, WALNUT, WOOD, WOOL
from kit.rooms import pendant, room
from kit.staging import put

SNOW, TRODDEN, FIR = "#e9eef5", "#9fb0c8", "#35584c"


def fir(model, x, z, height):
    model.cyl((x, 0, z), (x, height * 0.2, z), 0.09, DARKWOOD, seg=5)
    for i in range(3):
        foot, r = height * (0.16 + 0.25 * i), height * (0.25 - 0.06 * i)
        model.lathe((x, foot, z), [(0, 0), (r, 0), (r * 0.62, height * 0.13)], FIR, 8)
        model.lathe((x, foot + height * 0.12, z), [(r * 0.7, 0), (0, height * 0.23)], SNOW, 8)


def snowfield(model, firs):
    model.sheet((-40, 0, 12), (80, 0, 0), (0, 0, -60), 20, 16, SNOW)
    for x, z, r, height in ((-13, -26, 13, 6), (13, -30, 15, 7)):
        blob(model, (x, 0, z), (r, height, 8), "#d5deec", 160)
    for i, (x, z) in enumerate(firs):
        fir(model, x, z, 3.4 + (i * 7 % 5) * 0.4)


@place()
def post_nine(model):
    """Bunks on the left, the stove in the middle, the radio's corner on the right."""
    w, d = 7.0, 4.0
    b = -d / 2
    room(model, w, d, 3.0, "#8a6a4c", "#7a5a42", "#6f513b", skirt=DARKWOOD)
    for y in np.arange(0.3, 3.1, 0.3):
        model.cyl((-w / 2, y, b), (w / 2, y, b), 0.1, WALNUT if round(y * 10) % 2 else WOOD, seg=6, solid=False)
    for y in (0.4, 1.35):
        model.box((-2.45, y, b + 0.55), (1.9, 0.1, 0.8), WOOD)
        blob(model, (-2.3, y + 0.16, b + 0.55), (0.68, 0.17, 0.3), WOOL)
        ball(model, (-3.1, y + 0.18, b + 0.55), 0.14, "#66744a", 9)
    for x in (-3.38, -1.52):
        model.box((x, 0.95, b + 0.93), (0.08, 1.9, 0.08), DARKWOOD)
    model.cyl((-0.75, 0, b + 0.55), (-0.75, 0.85, b + 0.55), 0.3, IRON)
    model.cyl((-0.75, 0.85, b + 0.55), (-0.75, 4.5, b + 0.55), 0.07, IRON, seg=8)
    patch(model, -0.75, 0.4, b + 0.86, 0.2, 0.16, "#ff9a4a", "Light")
    model.lamp((-0.75, 0.5, b + 1.1), 3.5, 1.2, "#ff9a4a", 0.4)
    model.box((0.25, 1.3, b + 0.26), (1.25, 0.04, 0.34), DARKWOOD)
    for x in (-0.15, 0.25, 0.65):
        put(model, "radish_helmet", x, 1.32, b + 0.27)
    model.box((1.55, 0.735, 0.05), (1.7, 0.05, 0.7), WOOD)
    legs(model, 1.7, 0.7, 0.71, DARKWOOD, cx=1.55, cz=0.05)
    put(model, "chair", 1.3, 0, -0.55)
    put(model, "front_map", 2.55, 1.75, b + 0.11)
    model.box((1.45, 2.0, b + 0.13), (0.6, 0.4, 0.02), "#e2d6bd")
    for x, drop in ((1.33, 0.75), (1.57, 0.55)):
        model.box((x, 2.24 - drop / 2, b + 0.16), (0.24, drop, 0.03), CORAL)
    pendant(model, 1.2, 2.5, 0.3, top=4.5)


@place()
def snow_ledge(model):
    """Under a rock, with a gap in the firs through which the hut can be seen."""
    snowfield(model, [(-5, -2.5), (-3.6, -4), (-6.5, -5), (-1.8, -6), (-8, -1), (6.8, -2), (8.5, -5), (-4, -9), (9.5, -10), (-0.5, -11)])
    blob(model, (-1.0, 0.6, -2.3), (2.1, 1.9, 1.1), "#77828f", 200)
    blob(model, (-1.0, 2.25, -2.1), (1.7, 0.4, 1.0), SNOW, 140)
    model.box((-0.2, 0.012, -0.45), (3.8, 0.024, 1.2), "#8a4a40", 0.008)
    for x, z in ((-2.4, 0.2), (1.9, 0.1), (2.25, -0.4)):
        put(model, "radish_helmet", x, 0, z)
    model.lamp((0, 1.3, 1.4), 5, 0.9, "#ffc890", 0)


@place()
def snow_well(model):
    """Small prints lead to it; heavy ones, and two lines, lead away."""
    snowfield(model, [(-5, -4), (-7, -7), (-3.6, -9), (5.5, -6), (8, -4), (7, -11), (-9, -2)])
    model.lathe((0.5, 0, -0.3), [(0.62, 0), (0.62, 0.7), (0.66, 0.72), (0.66, 0.8), (0, 0.8)], PALE_STONE, 14)
    for row in range(3):
        for a in np.linspace(0, 2 * np.pi, 11, endpoint=False) + row * 0.28:
            ball(model, (0.5 + 0.53 * np.cos(a), 0.12 + row * 0.23, -0.3 + 0.53 * np.sin(a)), 0.15, "#8f959c", 6)
    for x in (-0.08, 1.08):
        model.box((x, 1.45, -0.5), (0.08, 1.4, 0.08), WALNUT)
    model.box((0.5, 2.18, -0.5), (1.5, 0.08, 0.5), DARKWOOD)
    model.box((0.5, 2.27, -0.5), (1.54, 0.1, 0.54), SNOW, 0.04)
    for i in range(16):
        disc(model, (1.3 + 0.1 * i + 0.12 * (i % 2), 0.006, -0.6 - 0.36 * i), 0.06, TRODDEN, seg=7)
        for side in (-0.5, 0.5):
            disc(model, (1.7 + 0.42 * i, 0.006, 0.2 + side + 0.14 * (i % 2) - 0.2 * i), 0.1, TRODDEN, seg=7)
    for side in (-0.07, 0.2):
        model.sheet((1.4, 0.006, 0.35 + side), (7, 0, -3.3), (0, 0, -0.06), 6, 1, TRODDEN)

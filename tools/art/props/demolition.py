"""What takes down a name and a hospital, and what stands in its way."""
from functools import partial

import numpy as np

from kit.catalogue import prop, prop_named
from kit.details import ball, blob, patch, ring
from kit.lettering import STROKES
from kit.palette import BRIGHT_BRASS, CHARCOAL, CRUST, GLOW, IRON, MUSTARD, RUBBER, STEEL, WHITE, WOOD


def roof_letter(model, letter, lit=False):
    """As high as a door, and full of little bulbs."""
    for stroke in STROKES[letter].split():
        points = [np.array(((int(x) - 2) * 0.3, int(y) * 0.3 + 0.14, 0)) for x, y in zip(stroke[::2], stroke[1::2])]
        for a, b in zip(points, points[1:]):
            model.cyl(a, b, 0.14, "#f0b45a" if lit else "#b5483a", seg=8, mat="Screen" if lit else "Prop", solid=False)
            for share in np.arange(0, 1, 0.28 / np.linalg.norm(b - a)):
                ball(model, a + (b - a) * share + (0, 0, 0.13), 0.05, "#fff6d8" if lit else "#e6e0d0", 5, "Light" if lit else "Prop")
        for point in points:
            ball(model, point, 0.14, "#f0b45a" if lit else "#b5483a", 8, "Screen" if lit else "Prop")
    if lit:
        model.lamp((0, 0.5, 1.4), 7, 2.0, GLOW, 0)


for capital in "CRANE":
    prop(f"letter_{capital.lower()}", ground=False, reach=0.05)(partial(roof_letter, letter=capital))
prop("letter_c_lit", ground=False, reach=0.05)(partial(roof_letter, letter="C", lit=True))


@prop(reach=0.3)
def digger(model):
    """With its neck pulled in."""
    for side in (-1, 1):
        model.box((side * 0.7, 0.28, 0), (0.42, 0.56, 2.2), RUBBER, 0.16, div=9)
    model.box((0, 0.9, -0.15), (1.7, 0.7, 1.9), "#e8b43a", 0.06, div=9)
    model.box((-0.35, 1.75, 0.1), (0.95, 1.05, 1.1), "#e8b43a", 0.06, div=9)
    patch(model, -0.35, 1.8, 0.655, 0.75, 0.75, "#4a6470")
    model.tube([(0.45, 1.1, 0.4), (0.45, 2.9, 0.9), (0.45, 3.0, 1.2), (0.45, 1.1, 1.6)], 0.15, "#d9a22e", 4)
    model.box((0.45, 0.75, 1.55), (0.9, 0.65, 0.6), IRON, 0.12, div=9)
    for x in (0.12, 0.34, 0.56, 0.78):
        model.box((x, 0.36, 1.78), (0.09, 0.2, 0.06), STEEL, 0, solid=False)


@prop(ground=False, reach=0.03)
def foreman_helmet(model):
    model.lathe((0, 0, 0), [(0, 0), (0.16, 0), (0.16, 0.014), (0.13, 0.02), (0.115, 0.09), (0.06, 0.135), (0, 0.14)], MUSTARD, 14)


@prop(ground=False, reach=0.03)
def site_helmet(model):
    """With room for the hero's hair. It sits on a head without an offset."""
    crown = [(0, -0.02), (0.203, -0.02), (0.203, -0.008), (0.185, -0.002), (0.184, 0.045), (0.17, 0.1), (0.13, 0.147), (0.066, 0.172), (0, 0.178)]
    model.lathe((0, 0, 0), crown, "#e8b63c", 18)
    model.tube([(0, 0.012 + 0.17 * np.sin(a), 0.172 * np.cos(a)) for a in np.linspace(0.5, np.pi - 0.5, 9)], 0.016, "#e8b63c", 5)


@prop(ground=False, reach=0.02)
def bicycle_chain(model):
    """Hangs from a waist at the origin to a handle 0.7 m along +X."""
    for k, x in enumerate(np.linspace(0.12, 0.7, 11)):
        model.tube(ring((x, 1.0 - 0.16 * np.sin(k * np.pi / 10), 0), 0.036, 7, 0.6), 0.008, STEEL, 3, "Metal")
    model.box((0.41, 0.78, 0), (0.07, 0.07, 0.035), "#c9402f", 0.008)


def bowl(model, x, y, z):
    model.lathe((x, y, z), [(0.035, 0), (0.085, 0.06), (0.08, 0.06), (0, 0.015)], WHITE, 9)


@prop(reach=0.3)
def soup_table(model):
    """Four metres of tablecloth, 0.78 m high, with the pot at its left end."""
    model.box((0, 0.56, 0), (4.0, 0.44, 0.8), WHITE, 0.02)
    for x in (-1.85, 0, 1.85):
        model.box((x, 0.18, 0), (0.07, 0.36, 0.6), WOOD, 0)
    model.lathe((-1.6, 0.78, 0), [(0, 0), (0.27, 0), (0.29, 0.34), (0.26, 0.34), (0.26, 0.3)], STEEL, 14, "Metal")
    model.lathe((-1.6, 1.07, 0), [(0.27, 0), (0, 0.001)], "#a8743a", 14)
    for x in (-0.95, 0.9, 1.6):
        blob(model, (x, 0.83, 0.1), (0.17, 0.06, 0.08), CRUST, 50)
    for x in (-0.6, 0.55, 1.25):
        bowl(model, x, 0.78, -0.15)


@prop(reach=0.2)
def bowls_in_straw(model):
    model.box((0, 0.04, 0), (1.2, 0.08, 0.78), WOOD, 0.01, top="#d9bd6a")
    for k in range(24):
        bowl(model, k % 6 * 0.19 - 0.475, 0.08, k // 6 * 0.19 - 0.285)


@prop(ground=False, reach=0.05)
def tuba(model):
    """For the grip "box"; the bell looks up and to the left."""
    model.tube(ring((0, 0.1, 0), 0.15, 13, 1.35), 0.04, BRIGHT_BRASS, 7, "Metal")
    flare = [(0.05, 0), (0.08, 0.3), (0.13, 0.48), (0.24, 0.58), (0.22, 0.58), (0, 0.3)]
    model.lathe((0.15, 0.05, 0.02), flare, BRIGHT_BRASS, 14, "Metal", (0.55, 1, 0.15))
    model.tube([(-0.12, 0.2, 0), (-0.08, 0.42, -0.06), (0, 0.48, -0.2)], 0.013, STEEL, 5, "Metal")
    for x in (-0.05, 0, 0.05):
        model.cyl((x, 0.02, 0.03), (x, 0.2, 0.03), 0.016, STEEL, seg=6, mat="Metal")


@prop(ground=False, reach=0.05)
def trombone(model):
    """For the grip "box"; the bell looks to the left."""
    slide = [(-0.38, 0, 0), (0.42, 0, 0), (0.46, 0.035, 0), (0.42, 0.07, 0), (-0.38, 0.07, 0)]
    model.tube([*slide, (-0.43, 0.11, 0), (-0.38, 0.15, 0), (-0.1, 0.15, 0)], 0.011, BRIGHT_BRASS, 6, "Metal")
    flare = [(0.011, 0), (0.02, 0.16), (0.045, 0.26), (0.105, 0.32), (0.1, 0.322), (0.012, 0.2)]
    model.lathe((-0.1, 0.15, 0), flare, BRIGHT_BRASS, 16, "Metal", (1, 0, 0))


@prop(reach=0.2)
def meter_in_bucket(model):
    """The one from the allotment. It has roots."""
    model.lathe((0, 0, 0), [(0, 0), (0.15, 0), (0.19, 0.3), (0.17, 0.3), (0.17, 0.27)], STEEL, 12, "Metal")
    model.lathe((0, 0.27, 0), [(0.17, 0), (0, 0.03)], "#4a3426", 12)
    model.cyl((0, 0.2, 0), (0, 0.85, 0), 0.035, IRON)
    model.at(0, 0.88, 0)
    prop_named("parking_meter")(model)
    model.at()


@prop(reach=0.3)
def car_park_pillars(model):
    """Both sides of a lane along Z. It repeats after twelve metres."""
    for z in range(-9, 16, 6):
        for side in (-1, 1):
            model.box((side * 4.2, 1.5, z), (0.5, 3, 0.5), "#a9aaa6", 0.02, div=3)
            model.box((side * 4.2, 0.8, z), (0.52, 0.3, 0.52), MUSTARD, 0, solid=False)
            model.box((side * 4.2, 3.1, z), (0.6, 0.3, 6), "#9a9b98", 0, div=6, solid=False)
            for bay in (-1.5, 1.5):
                model.sheet((side * 3.6 - 1.6, 0.006, z + bay), (3.2, 0, 0), (0, 0, -0.1), 1, 1, WHITE)
            patch(model, side * 4.2, 1.9, z + 0.255, 0.25, 0.3, CHARCOAL)

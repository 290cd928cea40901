"""Those who drive behind the green car, without panes, so that cameras see in. Their seats are where the green car has them."""
from kit.catalogue import prop
from kit.details import patch, ring, spot
from kit.lettering import write
from kit.palette import CHARCOAL, CREAM, RUBBER, STEEL, TEAL, WOOD
from kit.trees import fir


def cab(model, paint, sign=None):
    """Its roof is 2.08 m up."""
    model.box((0, 0.25, -0.5), (1.8, 0.1, 3.6), CHARCOAL, 0.02)
    model.box((0, 0.64, 1.1), (1.86, 0.76, 0.85), paint, 0.2)
    model.box((0, 1.15, -2.25), (1.86, 1.8, 0.1), paint, 0.04)
    model.box((0, 2.03, -0.75), (1.86, 0.1, 3.1), paint, 0.048)
    for y, z in ((0, 0), (0.12, -1.1)):
        model.box((0, 0.52 + y, z), (1.66, 0.24, 0.5), "#5a4a44", 0.07)
        model.box((0, 0.78 + y, z - 0.3), (1.66, 0.48, 0.1), "#5a4a44", 0.04)
    model.tube(ring((0.42, 1.08, 0.44), 0.16), 0.014, CREAM, 5)
    model.box((0, 0.34, 1.56), (1.8, 0.1, 0.1), STEEL, 0.04, mat="Metal")
    patch(model, 0, 0.62, 1.53, 0.5, 0.26, CHARCOAL)
    for side in (-1, 1):
        model.box((side * 0.89, 0.62, -0.75), (0.08, 0.7, 3), paint, 0.03)
        model.tube([(side * 0.89, 0.95, 0.8), (side * 0.87, 2, 0.72)], 0.028, paint, 6)
        spot(model, (side * 0.52, 0.7, 1.53), 0.14, "#fff0c8", mat="Light")
        for z in (0.95, -1.5):
            model.cyl((side * 0.75, 0.32, z), (side * 0.98, 0.32, z), 0.32, RUBBER, seg=16)
    if sign:
        model.box((0, 2.24, 0.7), (1.2, 0.34, 0.06), TEAL, 0.02)
        write(model, sign, (0, 2.24, 0.735), 0.2, CREAM, "Screen")
    model.lamp((0, 1.8, 0.7), 3.5, 1.3, glow=0)


@prop(reach=0.3)
def milk_cab(model):
    cab(model, "#e5dccb", "MILK")


@prop(reach=0.3)
def family_cab(model):
    cab(model, "#b5584a")


@prop(reach=0.3)
def ladder_cab(model):
    cab(model, "#8a9092")
    for x in (-0.7, -0.3):
        model.box((x, 2.13, -0.4), (0.05, 0.07, 4), "#c09a68", 0, div=9)
    for k in range(11):
        model.box((-0.5, 2.13, 1.4 - k * 0.36), (0.4, 0.035, 0.035), WOOD, 0, solid=False)


@prop(reach=0.3)
def passing_firs(model):
    """Both sides of a road along Z. It repeats after twelve metres."""
    for k, z in enumerate(range(-42, 13, 3)):
        model.sheet((-2.5, 0.006, z), (0.12, 0, 0), (0, 0, -1.2), 1, 1, CREAM)
        for x in (-5.2 - k % 2 * 2.5, 7 + k % 2 * 2):
            fir(model, x, z, 5 + k % 4 * 0.7, snowy=False)

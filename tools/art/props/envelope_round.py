"""What goes along in the green car when the money is taken back, and what is found at the doors."""
from kit.catalogue import prop
from kit.details import ball, patch, spot
from kit.palette import CHARCOAL, CREAM, GLOW, IRON, PAPER, STEEL, WALNUT, WHITE, WOOD

BLUE_INK = "#3a6ab0"


def drawer(model, envelopes):
    model.box((0, 0.05, 0), (0.36, 0.1, 0.46), WOOD)
    model.box((0, 0.06, 0.235), (0.4, 0.12, 0.02), WALNUT)
    ball(model, (0, 0.06, 0.26), 0.018, STEEL)
    for k in range(envelopes):
        model.box((k % 3 * 0.01 - 0.01, 0.12, k * 0.03 - 0.2), (0.29, 0.12 + k % 2 * 0.016, 0.014), (PAPER, CREAM)[k % 2], 0)


@prop(reach=0.05)
def cutlery_drawer(model):
    drawer(model, 14)


@prop(reach=0.05)
def drawer_of_few(model):
    drawer(model, 5)


@prop(reach=0.05)
def drawer_of_two(model):
    drawer(model, 2)


@prop(reach=0.05)
def drawer_of_one(model):
    drawer(model, 1)


@prop(ground=False)
def dash_phone(model):
    """Rivir, in a green cover, with the lost-property ticket still on its string."""
    model.cyl((0, 0, 0), (0, 0.06, 0), 0.014, IRON, seg=6)
    model.box((0, 0.15, 0), (0.12, 0.21, 0.018), "#58b070", 0.008)
    model.box((0, 0.15, 0.01), (0.1, 0.18, 0.002), "#1d4a55", 0, mat="Screen")
    for x in (-0.022, 0.022):
        spot(model, (x, 0.175, 0.012), 0.012, GLOW, mat="Screen")
    model.tube([(x, 0.115 + x * x * 22, 0.012) for x in (-0.03, -0.015, 0, 0.015, 0.03)], 0.004, GLOW, 4, "Screen")
    model.tube([(0.06, 0.24, 0), (0.085, 0.2, 0), (0.09, 0.14, 0)], 0.002, CREAM, 4)
    model.box((0.09, 0.115, 0), (0.035, 0.055, 0.002), PAPER, 0)


@prop(ground=False)
def hanging_gutter(model):
    """Eight metres along X, from the origin. It has come apart over the door."""
    model.cyl((0, 0, 0), (1.2, 0, 0), 0.07, STEEL, seg=7)
    model.cyl((1.2, 0, 0), (4.4, -1.5, 0.15), 0.07, STEEL, seg=7)
    model.cyl((4.7, 0, 0), (8, 0, 0), 0.07, STEEL, seg=7)
    for y in (-1.65, -2.0, -2.5):
        ball(model, (4.42, y, 0.15), 0.022, "#bfe4f0", mat="Screen")


@prop(ground=False)
def mended_gutter(model):
    model.cyl((0, 0, 0), (8, 0, 0), 0.07, STEEL, seg=7)
    for k in range(5):
        ball(model, (1.3 + k * 0.2, 0, 0.07), 0.02, CHARCOAL)


@prop(ground=False)
def hammer(model):
    model.cyl((0, -0.07, 0), (0, 0.24, 0), 0.014, WOOD, seg=7)
    model.box((0, 0.25, 0), (0.13, 0.04, 0.04), IRON, 0.006, mat="Metal")


def card(model, feet):
    model.box((0, 0.07, 0), (0.09 * len(feet), 0.14, 0.004), WHITE, 0)
    for x in feet:
        spot(model, (x, 0.045, 0.003), 0.012, BLUE_INK)
        spot(model, (x, 0.068, 0.0032), 0.018, BLUE_INK)
        for toe in range(-2, 3):
            spot(model, (x + toe * 0.009, 0.098 - abs(toe) * 0.003, 0.003), 0.004, BLUE_INK, seg=6)


@prop(ground=False)
def feet_card(model):
    card(model, (-0.04, 0.04))


@prop(ground=False)
def half_card(model):
    card(model, (0,))


@prop(ground=False, reach=0.01)
def open_doorway(model):
    """Laid over a house door: the hall behind it, its lamp, and the door's edge."""
    patch(model, 0, 1.05, 0, 0.98, 2.1, "#4f3428", "Screen")
    patch(model, 0, 0.14, 0.002, 0.98, 0.28, "#35251f", "Screen")
    patch(model, -0.2, 1.55, 0.002, 0.16, 0.22, GLOW, "Screen")
    model.box((0.42, 1.05, 0.02), (0.14, 2.1, 0.04), WALNUT, 0.008, solid=False)

"""Doors, the bell, and what else a house of fourteen flats has."""
from kit.catalogue import prop
from kit.details import ball, blob, patch, spot
from kit.lettering import FLAT, write
from kit.palette import BRIGHT_BRASS, CHARCOAL, CORAL, CREAM, MUSTARD, PAPER, PLUM, SAGE, STEEL, TEAL, WHITE, WOOD, WOOL


def shut_door(model, flat, paint):
    """For the landing's doorway."""
    model.box((0, 1.08, 0), (1.02, 2.16, 0.05), paint, 0.006)
    for y, h in ((1.5, 0.9), (0.52, 0.66)):
        model.box((0, y, 0.028), (0.7, h, 0.016), paint, 0.007, solid=False)
    patch(model, 0, 1.68, 0.04, 0.26, 0.2, PAPER)
    write(model, flat, (0, 1.68, 0.043), 0.1, CHARCOAL)
    ball(model, (-0.42, 1.02, 0.06), 0.035, MUSTARD, 9, "Metal")


@prop(reach=0.05)
def door_1c(model):
    shut_door(model, "1C", SAGE)


@prop(reach=0.05)
def door_3b(model):
    shut_door(model, "3B", PLUM)


@prop(reach=0.05)
def door_5a(model):
    shut_door(model, "5A", CORAL)


@prop(ground=False, reach=0.02)
def doorbell(model):
    """The one that coughs."""
    model.box((0, 0, 0.008), (0.11, 0.18, 0.016), BRIGHT_BRASS, 0.007, mat="Metal")
    model.cyl((0, 0, 0.016), (0, 0, 0.026), 0.036, CHARCOAL)
    model.cyl((0, 0, 0.02), (0, 0, 0.04), 0.024, CREAM)
    for y in (-0.07, 0.07):
        spot(model, (0, y, 0.017), 0.007, CHARCOAL, seg=6)


@prop(reach=0.02)
def doormat(model):
    model.box((0, 0.008, 0), (0.7, 0.016, 0.45), "#b08a58", 0.006)
    write(model, "WIPE", (0, 0.018, -0.08), 0.1, "#553a30", up=FLAT)


@prop(ground=False, reach=0.04)
def pea_hat(model):
    model.lathe((0, 0, 0), [(0, 0), (0.08, 0.015), (0.125, 0.1), (0.11, 0.105), (0, 0.07)], WOOL, 12)
    for i in range(16):
        ball(model, (0.04 * (i % 4) - 0.06, 0.095 + 0.008 * (i % 3), 0.04 * (i // 4) - 0.06), 0.018, "#8fc45a", 5)


@prop(reach=0.25)
def sink(model):
    """Full of foam. Its top is 0.86 m high."""
    model.box((0, 0.41, 0), (1.0, 0.82, 0.5), CREAM, 0.015)
    model.box((0, 0.84, 0), (1.04, 0.04, 0.54), WOOD, 0.01)
    model.box((0.12, 0.86, 0), (0.56, 0.04, 0.4), STEEL, 0.015, mat="Metal")
    for i in range(7):
        blob(model, (-0.05 + 0.11 * (i % 4), 0.89, 0.14 * (i // 4) - 0.07), (0.08, 0.04 + 0.01 * (i % 3), 0.08), WHITE, 40)
    model.tube([(0.45, 0.86, 0), (0.45, 1.06, 0), (0.37, 1.1, 0), (0.3, 1.04, 0)], 0.014, STEEL, 6, "Metal")
    for i in range(3):
        model.cyl((-0.44 + 0.06 * i, 0.96, 0), (-0.43 + 0.06 * i, 0.962, 0), 0.1, WHITE, seg=14)


@prop(reach=0.05)
def kick_scooter(model):
    """With socks over its wheels. The rider stands at 0.08 m."""
    model.box((0, 0.065, 0), (0.16, 0.025, 0.42), CORAL, 0.01)
    for z, col in ((0.28, MUSTARD), (-0.26, TEAL)):
        blob(model, (0, 0.06, z), (0.035, 0.06, 0.07), col, 60)
    model.tube([(0, 0.08, 0.27), (0, 0.66, 0.22)], 0.012, STEEL, 5)
    model.tube([(-0.15, 0.66, 0.22), (0.15, 0.66, 0.22)], 0.014, CORAL, 5)


@prop(reach=0.03)
def milk_bottle(model):
    model.lathe((0, 0, 0), [(0, 0), (0.04, 0), (0.04, 0.12), (0.022, 0.17), (0.022, 0.2), (0, 0.2)], WHITE, 10)
    model.cyl((0, 0.195, 0), (0, 0.21, 0), 0.025, TEAL, seg=10)


@prop(reach=0.03)
def breakfast_plate(model):
    model.lathe((0, 0, 0), [(0, 0), (0.07, 0), (0.115, 0.018), (0.075, 0.008), (0, 0.008)], WHITE, 18)
    model.lathe((0, 0.0165, 0), [(0.112, 0.002), (0.102, 0)], TEAL, 18)

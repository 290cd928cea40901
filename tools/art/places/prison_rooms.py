"""Where B Wing eats, and where it is visited."""
import numpy as np

from kit.catalogue import place, prop
from kit.details import patch, spot
from kit.lettering import write
from kit.palette import CHARCOAL, CREAM, IRON, STEEL, WALNUT, WING_GREEN, WOOD
from kit.prison import barred_window, dado
from kit.rooms import pendant, room
from kit.space import turned
from kit.staging import put

WALL = "#a9a590"


@place()
def common_room(model):
    """One long table, a clock, a radiator and a door. Its bench is a prop, because it tips."""
    w, d = 11.0, 5.0
    room(model, w, d, 4.8, WALL, "#77736c", tiles="#6b6862", skirt=None)
    dado(model, w, d, WING_GREEN)
    b = -d / 2
    for x in (-4, -2.4, 0.8, 2.2):
        barred_window(model, x, 2.5, b, 0.9, 0.9, lit=True)
    spot(model, (-0.8, 2.6, b + 0.02), 0.3, CREAM, seg=20)
    patch(model, -0.8, 2.7, b + 0.03, 0.025, 0.22, CHARCOAL)
    patch(model, -0.73, 2.6, b + 0.03, 0.16, 0.025, CHARCOAL)
    for x in np.arange(-3.2, -2.0, 0.11):
        model.box((x, 0.55, b + 0.1), (0.07, 0.75, 0.14), CREAM, 0.02)
    model.box((3.9, 1.08, b + 0.04), (1.1, 2.16, 0.08), "#5a7480", 0.01)
    patch(model, 3.9, 1.6, b + 0.085, 0.3, 0.14, CHARCOAL)
    model.box((0, 0.735, 0), (6.2, 0.05, 0.75), WOOD, 0.012)
    for x in (-2.9, 0, 2.9):
        model.box((x, 0.355, 0), (0.07, 0.71, 0.55), IRON, 0.005)
    for x in np.arange(-2.6, 2.7, 0.75):
        put(model, "soup_bowl", x, 0.76, -0.08)
    for x in (-2, 1, 3.8):
        pendant(model, x, 3.1, 0.2, 4.8, WING_GREEN, power=1.1)


def _bench(model, slope):
    tilt = np.degrees(np.arctan(slope))
    model.box((0, 0.44 + 3 * slope, 0), (6.0, 0.045, 0.36), WALNUT, 0.01, turned("z", -tilt))
    for x in (-2.8, 2.8):
        model.box((x, 0.21 + (3 - x) * slope, 0), (0.06, 0.42, 0.3), IRON, 0.005)


@prop(reach=0.25)
def long_bench(model):
    _bench(model, 0)


@prop(reach=0.25)
def tipped_bench(model):
    """Its left end is in the air: 0.4 m higher at x = -2.6."""
    _bench(model, 0.4 / 5.6)


@place()
def visiting_room(model):
    """The pane runs away from the audience: prisoners on its left, visitors on its right."""
    w, d = 9.0, 4.6
    room(model, w, d, 4.6, WALL, "#77736c", tiles="#6b6862", skirt=None)
    dado(model, w, d, WING_GREEN)
    b = -d / 2
    model.box((0, 0.37, -0.95), (0.1, 0.74, 2.7), WING_GREEN, 0.01)
    model.box((0, 0.745, -0.95), (0.5, 0.035, 2.7), WOOD, 0.01)
    model.box((0, 1.6, -0.95), (0.02, 1.7, 2.7), "#cfe6ea", 0, mat="Glass", solid=False)
    model.box((0, 2.47, -0.95), (0.06, 0.06, 2.7), STEEL, 0.005)
    model.box((0, 1.6, 0.4), (0.025, 1.72, 0.025), STEEL, 0.004)
    model.box((0, 1.3, -0.75), (1.2, 1.15, 0.04), "#7f9a8a", 0.01)
    for side in (-1, 1):
        model.box((side * 0.33, 1.25, -0.7), (0.13, 0.24, 0.06), CHARCOAL, 0.015)
        model.tube([(side * 0.33, 1.13, -0.68), (side * 0.38, 0.9, -0.66), (side * 0.27, 0.85, -0.7)], 0.007, CHARCOAL, 4)
        put(model, "chair", side * 0.62, 0, 0, -side * 62)
        barred_window(model, side * 2.3, 2.4, b, lit=True)
        pendant(model, side * 1.2, 2.9, 0.3, 4.6, WING_GREEN, power=1.1)
    write(model, "NO KNOCKING", (0, 3.0, b + 0.01), 0.2, "#8a2f2f")

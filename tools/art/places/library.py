"""The reading room of the city library."""
import numpy as np

from kit.catalogue import place
from kit.details import legs, patch
from kit.lettering import write
from kit.palette import BRASS, CORAL, CREAM, DARKWOOD, MUSTARD, NAVY, PLUM, SAGE, TEAL, WALNUT
from kit.rooms import room, wall_window
from kit.staging import put

SPINES = (PLUM, TEAL, CORAL, NAVY, MUSTARD, SAGE, "#7a3f36")


def bookcase(model, x, z, subject, seed):
    rs = np.random.RandomState(seed)
    model.box((x, 1.5, z), (2.1, 3.0, 0.3), DARKWOOD, 0.01, div=1.5)
    for y in np.arange(0.15, 2.5, 0.46):
        model.box((x, y - 0.02, z + 0.18), (2.06, 0.035, 0.1), WALNUT, 0, div=3, solid=False)
        left = x - 0.98
        while left < x + 0.9:
            w, h = rs.uniform(0.05, 0.1), rs.uniform(0.26, 0.38)
            patch(model, left + w / 2, y + h / 2, z + 0.17, w - 0.008, h, SPINES[rs.randint(7)])
            patch(model, left + w / 2, y + h * 0.75, z + 0.173, w - 0.02, 0.015, BRASS)
            left += w
    write(model, subject, (x, 2.86, z + 0.155), 0.12, CREAM)


def reading_table(model, x, z, w):
    model.box((x, 0.735, z), (w, 0.05, 0.8), WALNUT, 0.015, top="#46694f")
    legs(model, w - 0.1, 0.7, 0.71, DARKWOOD, 0.08, x, z)
    x += w / 2 - 0.18
    model.lathe((x, 0.76, z), [(0, 0), (0.08, 0), (0.012, 0.03), (0.012, 0.3)], BRASS, 8, "Metal")
    model.box((x, 1.08, z), (0.28, 0.08, 0.14), "#3fae78", 0.035, mat="Screen")
    model.lamp((x, 1.0, z + 0.1), 2.6, 0.9, glow=0.3)


@place()
def library(model):
    """Seat 14 is the left one of the middle table."""
    b = -2.8
    room(model, 9.0, 5.6, 4.6, "#7d7462", "#7a563f", "#86624a", skirt=DARKWOOD)
    for i, subject in enumerate(("TAXES", "LAW A TO F", "MARITIME", "PARKING")):
        bookcase(model, -3.3 + 2.2 * i, b + 0.16, subject, i)
        wall_window(model, -3.3 + 2.2 * i, 3.9, 1.3, 1.1, b)
    for x, w, seats in ((0, 2.3, (-0.5, 0.5)), (-3.0, 1.6, (0,)), (3.0, 1.6, (0,))):
        reading_table(model, x, 0.55, w)
        for seat in seats:
            put(model, "chair", x + seat, 0, -0.05)
    for i in range(12):
        model.box((-1.02 + 0.012 * (i % 3), 0.79 + 0.06 * (i // 2), 0.35 + 0.3 * (i % 2)), (0.24, 0.056, 0.28), SPINES[i % 7], 0.005)

"""The balcony of 5A."""
import numpy as np

from kit.catalogue import place
from kit.details import blob, spot
from kit.palette import CORAL, DARKWOOD, IRON, MUSTARD, PALE_STONE, SAGE, TEAL
from kit.streets import skyline


@place()
def balcony(model):
    """Seen from the flat: eleven pots before a railing, and the town."""
    model.box((0, -0.1, 2.0), (9.0, 0.2, 7.0), PALE_STONE)
    model.tube([(-4.5, 1.05, -1.4), (4.5, 1.05, -1.4)], 0.03, IRON, 6)
    for x in np.arange(-4.4, 4.5, 0.2):
        model.cyl((x, 0, -1.4), (x, 1.05, -1.4), 0.012, IRON, seg=4)
    for i in range(11):
        x, r = -2.0 + i * 0.4, 0.12 + 0.02 * (i * 5 % 3)
        model.lathe((x, 0, -1.1), [(0, 0), (r * 0.7, 0), (r, r * 2), (0, r * 1.9)], (CORAL, TEAL, "#b5684c")[i % 3], 9)
        blob(model, (x, r * 2.6, -1.1), (r * 1.1, r * (0.9 + i % 2 * 0.5), r), SAGE, 50)
    model.cyl((1.2, 0.3, -1.1), (1.25, 1.7, -1.08), 0.015, SAGE, seg=5)
    for a in np.linspace(0, 2 * np.pi, 11, endpoint=False):
        spot(model, (1.25 + 0.14 * np.cos(a), 1.75 + 0.14 * np.sin(a), -1.06 + a * 0.0005), 0.055, MUSTARD, seg=7)
    spot(model, (1.25, 1.75, -1.05), 0.11, DARKWOOD)
    model.sheet((-60, -4, -3), (120, 0, 0), (0, 0, -60), 6, 4, "#8fa9ab")
    model.at(0, -3.0, 0)
    skyline(model, -30, 30, "#93a3b3", 4.0, 8.0, 5, -30, 30, 0.12)
    skyline(model, -20, 22, "#8f8590", 3.0, 5.5, 9, -22, 22, 0.2)
    model.at()

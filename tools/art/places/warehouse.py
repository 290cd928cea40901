"""The hall of Clean Cut Storage."""
import numpy as np

from kit.catalogue import place
from kit.details import carton, rack
from kit.palette import CHARCOAL, CREAM, DARKWOOD, MUSTARD, WALNUT, WOOD
from kit.rooms import pendant, room
from kit.staging import stage


@place()
def warehouse(model):
    """Clean Cut Storage: an aisle between numbered boxes, up to the roof."""
    _hall(model, stocked=True)
    _pallet(model)


@place()
def warehouse_empty(model):
    """The same aisle after the night in which four hundred boxes left."""
    _hall(model, stocked=False)


def _hall(model, stocked):
    w, d = 9.0, 12.0
    room(model, w, d, 6.8, "#4a5c5f", "#7d776e", skirt=None)
    b = -d / 2
    for x in np.arange(-4.2, 4.4, 0.6):
        model.box((x, 3.4, b + 0.03), (0.08, 6.8, 0.05), "#55686a", 0, div=1.6, solid=False)
    for i, z in enumerate((-4.35, -1.95, 0.45)):  # racks face the aisle
        for s in (-1, 1):
            rack(model, s * 2.45, z, 2.3, 5.8, 6, 20 + i * 2 + (s > 0), -s * 90, 0, stocked)
    model.sheet((-1.75, 0.004, d / 2 - 2.5), (0.07, 0, 0), (0, 0, -9), 1, 6, MUSTARD)
    model.sheet((1.68, 0.004, d / 2 - 2.5), (0.07, 0, 0), (0, 0, -9), 1, 6, MUSTARD)
    # the end of the aisle: a door, a clock, a lit office window
    model.box((-0.55, 1.08, b + 0.08), (1.0, 2.16, 0.06), "#6a5a48", 0.01)
    model.lathe((-0.18, 1.05, b + 0.12), [(0.03, 0), (0.025, 0.03), (0, 0.035)], MUSTARD, 8, "Metal", axis=(0, 0, 1))
    model.box((0.75, 1.60, b + 0.08), (0.95, 0.85, 0.05), DARKWOOD, 0.01)
    model.box((0.75, 1.60, b + 0.11), (0.83, 0.73, 0.01), "#f0bf74", 0, mat="Window_Lit", solid=False)
    model.box((0.62, 1.42, b + 0.12), (0.26, 0.36, 0.005), "#a8713f", 0, mat="Window_Lit", solid=False)
    model.lathe((0, 3.3, b + 0.08), [(0.40, 0), (0.42, 0.05), (0.38, 0.07)], DARKWOOD, 24, axis=(0, 0, 1))
    model.lathe((0, 3.3, b + 0.14), [(0.37, 0), (0, 0.001)], CREAM, 24, axis=(0, 0, 1))
    model.box((0, 3.41, b + 0.15), (0.026, 0.24, 0.004), CHARCOAL, 0, solid=False)
    model.box((0.08, 3.3, b + 0.15), (0.18, 0.026, 0.004), CHARCOAL, 0, solid=False)
    for z, p in ((-4.2, 1.3), (-1.6, 1.6), (1.0, 1.5)):
        pendant(model, 0, 3.45, z, 6.8, CHARCOAL, 0.30, 5.2, p)


def _pallet(model):
    """The day's parcels, and a ladder."""
    model.at(1.05, 0, -1.35, 8)
    for z in (-0.34, 0, 0.34):
        model.box((0, 0.11, z), (1.0, 0.03, 0.14), WOOD, 0.005)
    for x in (-0.42, 0, 0.42):
        model.box((x, 0.05, 0), (0.10, 0.09, 0.82), WALNUT, 0.005)
    model.at()
    for i, (x, y, z) in enumerate(
        ((0.80, 0.125, -1.50), (1.25, 0.125, -1.50), (0.82, 0.125, -1.12), (1.27, 0.125, -1.10), (1.02, 0.425, -1.32))
    ):
        carton(model, x, y, z, 0.40, 0.29, 0.36, i, 8, ("#5d8a63", CREAM)[i % 2])
    for s in (-0.18, 0.18):
        model.tube([(-1.80, 0.02, -0.95 + s), (-2.12, 4.3, -0.95 + s * 0.8)], 0.022, WOOD, 5)
    for k in range(11):
        y = 0.35 + k * 0.36
        model.tube([(-1.82 - 0.0755 * y, y, -1.12), (-1.82 - 0.0755 * y, y, -0.78)], 0.014, WALNUT, 4)
    stage(model, (-0.62, 0, 0.80, 32), (0.66, 0, 0.45, -32), (0, 0, -2.2, 0), cam=(0, 1.5, 6.4), to=(0, 1.9, 0))
    model.mark("PackagePoint", (1.02, 0.72, -1.32))

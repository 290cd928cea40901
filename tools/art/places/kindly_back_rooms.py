"""Behind the office of Kindly Collections."""
import numpy as np

from kit.catalogue import place
from kit.details import legs, patch, pillow, rack
from kit.lettering import write
from kit.palette import CARTON, CHARCOAL, CREAM, PAPER, STEEL, TEAL, WHITE
from kit.rooms import pendant, room


@place()
def canteen(model):
    """White tables, white light, and one open drawer."""
    w, d = 9.0, 5.6
    room(model, w, d, 4.6, "#dfe6e2", "#c5cfcc", tiles="#b4c0be", skirt=STEEL)
    b = -d / 2
    model.box((0, 0.45, b + 0.4), (7.5, 0.9, 0.7), STEEL, 0.02)
    model.box((0, 2.3, b + 0.03), (3.6, 0.55, 0.04), TEAL, 0.01)
    write(model, "EAT KINDLY", (0, 2.3, b + 0.055), 0.26, WHITE)
    for x in np.arange(-3.3, 3.4, 0.6):
        model.cyl((x, 0.9, b + 0.45), (x, 1.05 + 0.1 * (round(x * 5) % 2), b + 0.45), 0.13, WHITE, seg=10)
    for x, z in ((-2.8, -0.9), (-1.2, -1.0), (2.7, -0.9), (-2.6, 1.0), (2.9, 1.0)):
        model.box((x, 0.74, z), (1.1, 0.04, 0.7), WHITE, 0.015)
        legs(model, 1.0, 0.6, 0.72, STEEL, 0.035, x, z)
    model.box((0.8, 0.48, -0.35), (0.9, 0.96, 0.5), WHITE, 0.015)
    model.box((0.8, 0.78, 0.1), (0.74, 0.12, 0.44), CHARCOAL, 0.008)
    model.box((0.8, 0.78, 0.33), (0.8, 0.16, 0.025), WHITE, 0.008)
    for x in np.arange(0.5, 1.12, 0.055):
        model.box((x, 0.845, 0.16), (0.012, 0.006, 0.17), WHITE, 0, solid=False)
        for tine in (-0.015, -0.005, 0.005, 0.015):
            model.box((x + tine, 0.845, 0.045), (0.005, 0.006, 0.07), WHITE, 0, solid=False)
    for x in (-2, 2):
        model.lamp((x, 3, 0), 6, 0.7, "#eaf6ff", 0)


@place()
def stationery_room(model):
    """Shelves, a bed of padded envelopes with hospital corners, and four hundred sentences on a wall."""
    w, d = 6.4, 4.2
    room(model, w, d, 4.8, "#62726f", "#77736c", skirt=None)
    b = -d / 2
    rack(model, -2.1, b + 0.35, 1.9, 4.2, 8, 31, r=0)
    for side in (-1, 1):
        rack(model, side * 2.9, 0.1, 2.4, 4.2, 8, 33 + side, -side * 90, 0)
    for layer in range(5):
        model.box((-1.0 + 0.015 * (layer % 2), 0.03 + 0.06 * layer, -0.9), (1.9, 0.055, 0.85), "#d9b06a" if layer % 2 else "#c99c55", 0.02)
    model.box((-0.72, 0.31, -0.9), (1.36, 0.05, 0.88), WHITE, 0.012)
    pillow(model, (-1.68, 0.35, -0.9), (0.36, 0.1, 0.55), CREAM)
    model.box((0.3, 0.25, -0.75), (0.42, 0.5, 0.4), CARTON, 0.008)
    for row in range(13):
        for column in range(17):
            x, y = -0.75 + 0.19 * column, 0.95 + 0.14 * row
            patch(model, x, y, b + 0.01, 0.15, 0.1, PAPER)
            if (row, column) != (4, 16):
                patch(model, x, y + 0.015, b + 0.012, 0.11, 0.008, CHARCOAL)
                patch(model, x - 0.015 * (column % 3), y - 0.015, b + 0.012, 0.07, 0.008, CHARCOAL)
    write(model, "4O1", (2.29, 1.535, b + 0.014), 0.03, CHARCOAL)
    pendant(model, -0.5, 2.45, -0.5, 4.8, range_=5, power=1.8)

"""Large rooms with many of one thing in them: bowls, ladders, pallets."""
import numpy as np

from kit.catalogue import place
from kit.details import blob, patch, spot
from kit.lettering import write
from kit.palette import CHARCOAL, CREAM, IRON, STEEL, WHITE, WOOD
from kit.rooms import pendant, room, wall_window
from kit.staging import put
from kit.walls import bricks

CLAY = "#b0785a"


def bowl_shelves(model, x0, columns, z):
    for y in np.arange(0.5, 2.7, 0.36):
        model.box((x0 + (columns - 1) * 0.12, y - 0.015, z), (columns * 0.24 + 0.1, 0.03, 0.3), WOOD, 0, solid=False)
        for column in range(columns):
            model.lathe((x0 + column * 0.24, y, z), [(0.04, 0), (0.085, 0.04), (0.1, 0.11), (0, 0.06)], WHITE, 7)


@place()
def pottery(model):
    """Room 4 of the evening course. The potters sit at z = -0.3, 1.2 m apart."""
    room(model, 8.0, 4.4, 3, "#c2b49a", "#8f8478", tiles="#9c9184")
    bowl_shelves(model, -0.4, 14, -2.0)
    wall_window(model, -2.2, 1.8, 1.4, 1.2, -2.18)
    for x in (-2.4, -1.2, 0, 1.2):
        model.cyl((x, 0, -0.3), (x, 0.45, -0.3), 0.19, WOOD)
        model.cyl((x, 0, 0.38), (x, 0.62, 0.38), 0.12, IRON, r2=0.05)
        model.cyl((x, 0.62, 0.38), (x, 0.68, 0.38), 0.24, STEEL, seg=16)
        if x < 1:
            blob(model, (x, 0.72, 0.38), (0.1, 0.09 - x * 0.02, 0.09), CLAY, 50)
    for x in (-1.6, 1.2):
        pendant(model, x, 2.7, 1.2, top=4, range_=6)


@place()
def kiln(model):
    """A warm brick cave, with two sacks of clay to wait on."""
    room(model, 7.0, 4.4, 3, "#7d4f3e", "#6f5f55", skirt=None)
    bricks(model, 7, 3.4, -2.2, "#96604a")
    model.box((-1.5, 1, -1.8), (1.9, 2, 0.8), "#8f5843", 0.3)
    model.box((-1.5, 0.95, -1.38), (1.0, 1.1, 0.06), CHARCOAL, 0.025)
    spot(model, (-1.5, 1.1, -1.345), 0.2, "#ff9a4a", mat="Light")
    patch(model, -1.5, 0.55, -1.345, 0.7, 0.06, "#ff9a4a", "Light")
    model.lamp((-1, 1.2, 0.5), 5.5, 1.8, "#ff9a4a", 0)
    bowl_shelves(model, 0.5, 10, -2.0)
    for x in (-0.15, 0.65):
        model.box((x, 0.22, -0.3), (0.66, 0.45, 0.5), "#b9a888", 0.16)


@place()
def ladder_hall(model):
    """Ladders up to the roof. The last hook, at x = 3.3, is empty."""
    room(model, 12.0, 7.0, 7, "#4f5c5e", "#6f6c68", skirt=None)
    for y in (0.1, 3.1):
        for x in np.arange(-5.5, 5.6, 0.55):
            model.box((x, y + 2.62, -3.42), (0.05, 0.12, 0.16), STEEL, 0, solid=False)
            if y > 1 or abs(x - 3.3) > 0.1:
                put(model, "ladder", x, y + 0.1, -3.38)
    for x in (-3.6, -3.1, -2.6, 4.6, 5.1):
        put(model, "ladder", x, 0, -1.9, 35 if x < 0 else -35)
    for straw in range(9):
        model.box((3.1 + straw * 0.05, 0.005, -3 + straw % 3 * 0.08), (0.2, 0.006, 0.015), "#d9c070", 0, solid=False)
    for x in (-2, 2):
        pendant(model, x, 3.3, -0.4, top=7, range_=7)


@place()
def depot(model):
    """Everything that was on the hill, on pallets and in film."""
    room(model, 14.0, 9.0, 7, "#8a9296", "#7d8386", skirt=None)
    write(model, "NORTHERN DEPOT", (0, 4.1, -4.48), 0.36, "#5f686c")
    for name, x, z, size in (
        ("hospital_bed", -3.4, -0.9, (1.05, 1.05, 2.2)),
        ("piano", -1.4, -2.6, (1.7, 1.45, 0.9)),
        ("wardrobe", 3.6, -2.4, (1.4, 2.1, 0.8)),
        ("harp", 1.8, -2.6, (0.9, 1.8, 0.9)),
    ):
        model.box((x, 0.05, z), (size[0], 0.1, size[2]), WOOD, 0)
        put(model, name, x, 0.1, z)
        model.box((x, 0.1 + size[1] / 2, z), size, "#e6f4f6", 0.15, mat="Glass")
    patch(model, -3.4, 0.7, 0.14, 0.2, 0.2, CREAM)
    write(model, "4", (-3.4, 0.7, 0.145), 0.13, CHARCOAL)
    for k, x in enumerate(np.arange(-6.2, 6.3, 1.25)):
        for level in range(2 + k * 5 % 2):
            model.box((x, 0.62 + level * 1.12, -3.9), (1.1, 1, 1), ("#c4cdd0", "#b2bdc1")[(k + level) % 2], 0.09, div=2)
            patch(model, x + 0.2, 0.7 + level * 1.12, -3.39, 0.24, 0.14, WHITE)
    model.box((0, 0.74, 0.3), (1.3, 0.03, 0.6), "#c9ced0")
    for x in (-0.55, 0.55):
        model.tube([(x, 0, 0.05), (x, 0.73, 0.55), (x, 0.73, 0.05), (x, 0, 0.55)], 0.012, STEEL, 4)
    put(model, "chair", 0, 0, -0.3)
    model.box((0, 3, 0), (1.4, 0.06, 0.12), "#eef6ff", 0.02, mat="Light", solid=False)
    model.lamp((0, 2.8, 0.6), 6, 0.7, "#e8f4ff", 0)

"""The prison from outside."""
import numpy as np

from kit.catalogue import place
from kit.details import legs, patch, print_lines, spot
from kit.lettering import write
from kit.palette import CHARCOAL, CREAM, IRON, MUSTARD, STEEL
from kit.prison import side_walls, stone_wall, watchtower
from kit.staging import put, stage


@place()
def prison_gate(model):
    """The gate from inside. Its wicket, Leaf, has no handle."""
    b = -2.4
    model.sheet((-12, 0, 14), (24, 0, 0), (0, 0, -20), 12, 12, "#77736e")
    model.sheet((-1.8, 0.003, 14), (3.6, 0, 0), (0, 0, -16.4), 3, 12, "#8b857c")
    model.sheet((-1.8, 0.006, 0.75), (3.6, 0, 0), (0, 0, -0.12), 3, 1, MUSTARD)
    stone_wall(model, 20, 4.2, b, 1)
    side_walls(model, 8, b, 14, 4.2)
    watchtower(model, 3.6, b - 2.2, 5.2)
    model.box((0, 1.85, b + 0.1), (4.1, 3.7, 0.24), "#b9b0a2", 0.03)
    model.box((0, 1.6, b + 0.23), (3.4, 3.2, 0.04), "#7d94a3", 0.01)
    for x in np.linspace(-1.55, 1.55, 12):
        for y in (0.2, 2.45, 3.0):
            spot(model, (x, y, b + 0.255), 0.03, IRON, seg=6)
    patch(model, 0.3, 1.6, b + 0.253, 0.03, 3.2, CHARCOAL)
    write(model, "B WING", (1.0, 2.15, b + 0.256), 0.18, CREAM)
    patch(model, -0.7, 1.1, b + 0.258, 1.0, 2.1, "#ffd9a8", "Screen")
    model.part_node("Leaf", (-1.22, 0, b + 0.3))
    model.box((-0.7, 1.1, b + 0.3), (1.04, 2.14, 0.06), "#5f7686", 0.012)
    model.box((-0.7, 1.65, b + 0.335), (0.3, 0.12, 0.02), CHARCOAL, 0.006)
    model.part_node(None, (0, 0, 0))
    model.box((2.9, 1.75, b + 0.05), (1.3, 1.7, 0.05), CREAM, 0.01)
    write(model, "211 RULES", (2.9, 2.42, b + 0.08), 0.12, "#96343a")
    for x in (2.5, 2.9, 3.3):
        print_lines(model, x, 2.22, b + 0.08, 0.33, 26, 0.048)
    model.at(1.75, 0, -0.1)
    model.box((0, 0.8, 0), (1.1, 0.04, 0.65), STEEL, 0.012, mat="Metal")
    legs(model, 1.0, 0.55, 0.78, IRON, 0.04)
    model.box((0.3, 0.835, 0.05), (0.3, 0.03, 0.36), CHARCOAL, 0.008)
    model.at()
    put(model, "bench", -3.4, 0, b + 0.6)
    put(model, "street_lamp", -4.6, 0, b + 0.5)
    model.lamp((0, 2.6, 1.6), 6, 1.2, "#ffcf94", 0)
    stage(model, (-0.5, 0, 0, 35), (0.55, 0, 0, -35), cam=(0, 1.3, 8.5), to=(0, 2.4, 0), fov=38)

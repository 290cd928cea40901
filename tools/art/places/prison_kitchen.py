"""Mo's kitchen in the prison."""
import numpy as np

from kit.catalogue import place
from kit.details import blob, jar, patch, spot
from kit.palette import CHARCOAL, CORAL, CREAM, IRON, MUSTARD, SAGE, STEEL, WING_GREEN, WOOD
from kit.prison import barred_window, dado, dish, pot
from kit.rooms import pendant, room
from kit.space import V
from kit.staging import stage


def boxing_glove(model, x, y, z):
    blob(model, (x, y, z), (0.095, 0.12, 0.08), "#b5423a", 140)
    blob(model, (x + 0.085, y + 0.01, z + 0.02), (0.038, 0.06, 0.038), "#b5423a", 60)
    model.cyl((x, y + 0.08, z), (x, y + 0.19, z), 0.062, CREAM, seg=10)
    for k in range(9):
        tip = V(x + 0.09 * np.sin(k * 2.4), y + 0.3 + 0.025 * (k % 3), z + 0.05 * np.cos(k * 2.4))
        model.tube([(x, y + 0.18, z), (tip + V(x, y + 0.22, z)) / 2, tip], (0.004, 0.016, 0.003), SAGE if k % 2 else "#7aa35f", 4)


@place()
def prison_kitchen(model):
    """The work table is 0.86 m high. Leaf, beside the ovens, is tiled like the wall."""
    w, d, b, tile = 7.6, 4.6, -2.3, "#7fa39c"
    room(model, w, d, 4.6, "#c9c6b0", "#7d6f66", tiles="#8f8378", skirt=IRON)
    dado(model, w, d, tile, 2.2)
    for y in np.arange(0.4, 2.21, 0.3):
        patch(model, 0, y, b + 0.007, w, 0.012, "#a9c2ba")
    for x in (-2.2, -0.7):
        barred_window(model, x, 2.95, b, 1.0, 0.7, True)
    model.box((-0.7, 0.835, 0.25), (2.3, 0.05, 0.75), STEEL, 0.015, mat="Metal", div=0.4)
    model.box((-0.7, 0.43, 0.27), (2.2, 0.76, 0.65), "#7d8f90", 0.015, div=0.4)
    for x in (-1.4, -0.7, 0):
        model.box((x, 0.68, 0.6), (0.62, 0.17, 0.02), STEEL, 0.008, mat="Metal")
        spot(model, (x, 0.68, 0.612), 0.02, MUSTARD if x == 0 else IRON, seg=8)
    model.box((1.5, 0.33, -0.2), (0.9, 0.66, 0.9), IRON, 0.03)
    model.cyl((1.5, 0.66, -0.2), (1.5, 0.7, -0.2), 0.27, "#ff9a4a", mat="Light")
    pot(model, (1.5, 0.7, -0.2), 0.37, 0.5)
    model.mark("Soup", (1.5, 1.16, -0.2))
    model.box((1.2, 1.0, b + 0.35), (1.9, 2.0, 0.7), "#7d8f90", 0.03)
    for x in (0.75, 1.65):
        for y in (0.6, 1.4):
            model.box((x, y, b + 0.71), (0.78, 0.62, 0.03), IRON, 0.012)
            patch(model, x, y - 0.04, b + 0.73, 0.56, 0.3, "#c9682e", "Screen")
            model.cyl((x - 0.3, y + 0.22, b + 0.76), (x + 0.3, y + 0.22, b + 0.76), 0.014, STEEL, seg=6, mat="Metal")
    model.cyl((1.2, 2.0, b + 0.35), (1.2, 8, b + 0.35), 0.22, STEEL, mat="Metal")
    patch(model, 2.85, 1.1, b + 0.01, 0.9, 2.18, "#101c20")
    model.part_node("Leaf", (3.31, 0, b + 0.02))
    model.box((2.85, 1.1, b + 0.025), (0.92, 2.2, 0.02), tile, 0, solid=False)
    for y in np.arange(0.4, 2.21, 0.3):
        patch(model, 2.85, y, b + 0.037, 0.92, 0.012, "#a9c2ba")
    spot(model, (2.5, 1.15, b + 0.038), 0.02, CHARCOAL, seg=8)
    model.part_node(None, (0, 0, 0))
    model.box((-1.9, 0.45, b + 0.32), (3.2, 0.9, 0.62), "#7d8f90", 0.02, top=STEEL)
    model.box((-2.5, 0.9, b + 0.34), (0.8, 0.012, 0.42), IRON, 0, solid=False)
    model.tube([(-2.5, 0.9, b + 0.08), (-2.5, 1.25, b + 0.08), (-2.5, 1.3, b + 0.2), (-2.5, 1.2, b + 0.3)], 0.016, STEEL, 6, "Metal")
    for k in range(7):
        dish(model, (-1.5, 0.9 + k * 0.035, b + 0.3), 0.12, CREAM)
    model.box((-2.2, 1.85, b + 0.14), (2.0, 0.035, 0.26), WOOD, 0.01)
    for k in range(7):
        jar(model, -3.05 + k * 0.28, 1.87, b + 0.14, (CREAM, MUSTARD, CORAL)[k % 3], 1.7, IRON)
    model.tube([(-0.72, 1.75, b + 0.1), (-0.58, 2.15, b + 0.02), (-0.44, 1.68, b + 0.1)], 0.005, CREAM, 3)
    boxing_glove(model, -0.72, 1.58, b + 0.1)
    boxing_glove(model, -0.44, 1.5, b + 0.1)
    model.mark("Thyme", (-0.58, 1.68, b + 0.1))
    pendant(model, -0.7, 2.75, 0.7, 8, WING_GREEN)
    pendant(model, 1.4, 2.75, 0.7, 8, WING_GREEN)
    stage(model, (-0.4, 0, -0.4, 30), (0.65, 0, -0.4, -30), (-1.4, 0, -0.4, 30), cam=(0.3, 1.7, 6.2), to=(0.3, 1.65, 0))

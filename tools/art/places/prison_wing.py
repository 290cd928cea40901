"""B Wing's corridor, and its wall from the street."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, panel, patch
from kit.lettering import write
from kit.palette import CHARCOAL, CREAM, IRON, PRISON_STONE, STEEL, WING_GREEN
from kit.rooms import pendant, room
from kit.staging import put
from kit.walls import bricks, frame, kerbside, pane, pierced_wall


def cell_door(model, x, y, z, number):
    model.box((x, y + 1.05, z + 0.04), (0.9, 2.1, 0.08), "#5f7686", 0.012, div=2)
    patch(model, x, y + 1.55, z + 0.085, 0.36, 0.3, "#f2cf94", "Window_Lit")
    for bar in (-0.09, 0, 0.09):
        patch(model, x + bar, y + 1.55, z + 0.09, 0.018, 0.3, CHARCOAL)
    patch(model, x, y + 0.95, z + 0.085, 0.4, 0.1, IRON)
    write(model, str(number), (x, y + 1.9, z + 0.085), 0.12, CREAM)


@place()
def prison_corridor(model):
    """Two floors of doors, the board with the rules, and the only telephone."""
    w, b = 11.0, -1.5
    room(model, w, 3.0, 5.4, "#a39c8c", "#7d7b75", tiles="#88857d", skirt=IRON)
    panel(model, w, 0, b, WING_GREEN, 1.2)
    for i, x in enumerate((-4.6, -3.3, -2.0, -0.7, 3.3, 4.6)):
        cell_door(model, x, 0, b + 0.02, 21 + i)
    for i in range(7):
        cell_door(model, -3.9 + 1.3 * i, 2.85, b, 31 + i)
    model.box((0, 2.78, b + 0.35), (w, 0.12, 0.7), IRON, 0.01, div=2)
    model.tube([(-w / 2, 3.75, b + 0.68), (w / 2, 3.75, b + 0.68)], 0.025, STEEL, 5)
    for x in np.arange(-5.2, 5.3, 0.4):
        model.cyl((x, 2.84, b + 0.68), (x, 3.75, b + 0.68), 0.01, STEEL, seg=4, solid=False, bev=0)
    model.box((0.65, 1.75, b + 0.03), (1.1, 1.0, 0.05), CREAM, 0.01)
    for i, line in enumerate(("211 RULES", "6 UP", "7 PORRIDGE", "12 SOUP", "22 DARK")):
        write(model, line, (0.65, 2.1 - 0.17 * i, b + 0.06), 0.09, CHARCOAL if i else "#96343a")
    model.box((1.95, 1.45, b + 0.09), (0.28, 0.42, 0.14), "#b5443a", 0.03)
    model.cyl((1.95, 1.45, b + 0.16), (1.95, 1.45, b + 0.175), 0.085, CREAM)
    model.box((1.95, 1.1, b + 0.17), (0.6, 0.03, 0.3), STEEL, 0.008)
    ball(model, (1.95, 1.62, b + 0.165), 0.016, "#4be08f", 7, "Screen")
    for x in (-2.2, 1.2):
        pendant(model, x, 3.1, 0.5, 5.4, WING_GREEN, 0.22, 5.5, 1.3)


@place()
def prison_street(model):
    """Whoever stands in the open window has the floor at 2.5 m."""
    z, hole = -3, (0.55, 1.65, 3.3, 4.9)
    kerbside(model, z, 2.2)
    pierced_wall(model, 26, 9, z, hole, PRISON_STONE)
    bricks(model, 20, 3.2, z, "#857a70")
    frame(model, z, hole, "#b9b0a2")
    patch(model, 1.1, 4.1, z - 1.2, 5, 4, "#c99a5c", "Window_Lit")
    for i in range(-6, 6):
        for y in (4.1, 6.6):
            if i or y > 6:
                pane(model, 1.1 + i * 1.9, y, z, 0.9, 1.3, lit=(i + int(y)) % 3 > 0, col=IRON)
    model.box((-1.3, 1.35, z + 0.05), (1.9, 2.7, 0.16), "#b9b0a2", 0.03)
    model.box((-1.3, 1.08, z + 0.14), (1.2, 2.16, 0.06), "#5f7686", 0.012)
    patch(model, -1.3, 1.6, z + 0.175, 0.3, 0.12, CHARCOAL)
    write(model, "B WING", (-1.3, 2.42, z + 0.135), 0.18, CHARCOAL)
    put(model, "bench", 3.2, 0, z + 0.6)
    put(model, "street_lamp", 4.6, 0, z + 0.8)

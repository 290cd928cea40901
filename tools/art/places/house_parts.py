"""The rest of the house in Tallow Street: any landing, the cellar, the backyard."""
import numpy as np

from kit.catalogue import place
from kit.details import boxes, legs, panel, patch, spot
from kit.palette import CHARCOAL, CORAL, CREAM, DARKWOOD, IRON, STEEL, WHITE, WOOD
from kit.rooms import pendant, room, wall_window
from kit.staging import put
from kit.walls import bricks, frame, pane


@place()
def landing(model):
    """The doorway is open until a props/door_… is put into it."""
    w, b = 6.4, -1.4
    room(model, w, 2.8, 4.6, "#5c7472", "#8d7f72", tiles="#a5968a", skirt=DARKWOOD)
    panel(model, w, 0, b, "#45605f", 1.15)
    frame(model, b + 0.03, (0, 1.1, 0, 2.2))
    patch(model, 0.55, 1.1, b + 0.07, 1.05, 2.2, "#6b4a3a")
    model.box((0.55, 0.01, b + 0.55), (1.0, 0.02, 0.55), "#7a5a48", 0.008)
    wall_window(model, -1.7, 2.2, 1.0, 1.3, b)
    put(model, "plant", 1.8, 0, b + 0.4)
    for x in np.arange(2.2, 3.2, 0.2):
        model.cyl((x, 0, 0), (x, 0.92, 0), 0.012, IRON, seg=5, solid=False)
    model.tube([(2.15, 0.94, 0), (3.2, 0.94, 0)], 0.03, WOOD, 7)
    pendant(model, -0.2, 3.0, 0.2, 4.6, CREAM, 0.2, 5.0, 1.2)


@place()
def house_cellar(model):
    """A table for table tennis, and a boiler on which one can sit."""
    w, b = 7.0, -2.2
    room(model, w, 4.4, 4.6, "#77695e", "#6f6c68", skirt=None)
    bricks(model, w, 3.4, b, "#8a6f5e")
    model.box((0, 0.735, 0.3), (2.0, 0.05, 1.1), "#35705c", 0.008)
    legs(model, 1.5, 0.9, 0.71, IRON, 0.06, 0, 0.3, taper=False)
    for z in (-0.23, 0.3, 0.83):
        model.sheet((-0.99, 0.762, z + 0.008), (1.98, 0, 0), (0, 0, -0.016), 2, 1, WHITE)
    for x, z, turn in ((-1.2, 0.1, 65), (1.2, 0.1, -65)):
        put(model, "chair", x, 0, z, turn)
    model.box((0.75, 0.5, b + 0.55), (1.0, 1.0, 0.8), "#8a4a3f", 0.08)
    spot(model, (1.05, 0.75, b + 0.955), 0.08, CREAM)
    patch(model, 1.05, 0.78, b + 0.96, 0.01, 0.06, CHARCOAL)
    patch(model, 1.05, 0.25, b + 0.955, 0.22, 0.07, "#ff9a4a", "Light")
    for x, y in ((1.15, 2.7), (1.3, 2.5)):
        model.tube([(x, 0.6, b + 0.12), (x, y - 0.1, b + 0.12), (x - 0.1, y, b + 0.12), (-3.5, y, b + 0.12)], 0.04, "#5d8a63", 7)
    model.box((-0.9, 1.5, b + 0.06), (0.45, 0.55, 0.12), STEEL, 0.015)
    for i in range(6):
        spot(model, (-1.03 + 0.13 * (i % 3), 1.4 + 0.18 * (i // 3), b + 0.125), 0.04, WHITE, seg=9)
    for i in range(7):
        model.box((-1.9 - 0.24 * i, 0.09 * (i + 1), b + 0.5), (0.24, 0.18 * (i + 1), 1.0), "#8d8781", 0.008, div=2)
    boxes(model, 1.7, 3.3, 0, b + 0.4)
    put(model, "barrel", 2.9, 0, -0.9)
    pendant(model, 0, 2.35, 0.3, 4.6, CORAL, 0.26, 5.0, 1.8)


@place()
def backyard(model):
    """A lamp and four bins."""
    b = -1.8
    model.sheet((-10, 0, 10), (20, 0, 0), (0, 0, -14), 16, 12, "#75726d")
    model.box((0, 1.1, b - 0.15), (20, 2.2, 0.3), "#8a6a5a", 0, div=1)
    model.box((0, 2.24, b - 0.15), (20, 0.08, 0.4), "#a39a8c", 0.01, div=4)
    bricks(model, 9, 2.1, b, "#9c7862")
    model.box((0, 5, b - 3), (22, 10, 1), "#6f7a76", 0, div=5)
    for i in range(-4, 5):
        for y in (3.4, 5.8, 8.2):
            pane(model, i * 2, y, b - 2.5, 0.9, 1.3, lit=(i + int(y)) % 7 == 0)
    for x in (-1.7, -1.1, 1.1, 1.7):
        put(model, "bin", x, 0, b + 0.5)
    put(model, "street_lamp", -0.5, 0, b + 0.25)
    model.lamp((0, 2.4, 1.2), 5, 1.1, glow=0)

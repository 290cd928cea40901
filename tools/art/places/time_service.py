"""Both ends of the speaking clock's line."""
import numpy as np

from kit.catalogue import place
from kit.details import carton, legs, patch, spot
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, DARKWOOD, IRON, WALNUT, WOOD
from kit.rooms import pendant, room, wall_window
from kit.staging import put


@place()
def time_cellar(model):
    """A desk under a dial as large as a person. Its hands are props."""
    w, d = 6.4, 4.0
    b = -d / 2
    room(model, w, d, 3.4, "#7d4f40", "#6a5f56", tiles="#61574e", skirt=IRON)
    for i in range(70):
        row = i * 7 % 16
        patch(model, -3.0 + (i * 37 % 60) / 10, 0.3 + row * 0.2, b + 0.004 + i * 0.0001, 0.34, 0.14, "#8f5c48" if i % 2 else "#6c4338")
    x, y = 0.75, 1.8
    model.cyl((x, y, b), (x, y, b + 0.12), 0.95, BRASS, seg=32, mat="Metal")
    spot(model, (x, y, b + 0.125), 0.86, "#f7e8c4", mat="Screen", seg=32)
    for i in range(12):
        s, c = np.sin(i * np.pi / 6), np.cos(i * np.pi / 6)
        inner = 0.62 if i % 3 == 0 else 0.7
        model.cyl((x + inner * s, y + inner * c, b + 0.13), (x + 0.8 * s, y + 0.8 * c, b + 0.13), 0.018, CHARCOAL, seg=4)
    model.lamp((x, y, b + 0.9), 4, 0.9, "#ffe2b0", 0)
    model.box((-1.38, 1.93, b + 0.03), (1.2, 0.44, 0.04), CHARCOAL)
    for word, height in (("NO", 2.02), ("BREATHING", 1.84)):
        write(model, word, (-1.38, height, b + 0.055), 0.11, "#f7e8c4")
    model.box((-2.2, 0.85, b + 0.25), (1.1, 1.7, 0.5), "#4f6560")
    for reel in (-2.45, -1.95):
        model.cyl((reel, 1.3, b + 0.5), (reel, 1.3, b + 0.54), 0.2, WALNUT, seg=14)
        model.tube([(reel, 1.1, b + 0.55), (reel + 0.06, 0.8, b + 0.56), (reel - 0.04, 0.5, b + 0.55)], 0.01, DARKWOOD, 3)
    model.tube([(-1.7, 0.4, b + 0.05), (2.4, 0.4, b + 0.05), (2.6, 0.7, b + 0.05), (2.6, 3.2, b + 0.05)], 0.025, CHARCOAL, 5)
    model.box((-0.1, 0.735, 0.05), (1.7, 0.05, 0.7), WOOD)
    legs(model, 1.7, 0.7, 0.71, DARKWOOD, cx=-0.1, cz=0.05)
    put(model, "chair", -0.4, 0, -0.55)
    pendant(model, -0.4, 2.55, 0.4, top=5.0, col="#3f7a5c")


@place()
def robins_flat(model):
    """Eleven boxes, and a table laid for two."""
    w, d = 5.6, 4.0
    b = -d / 2
    room(model, w, d, 3.0, "#7a80a0", "#a9795a", "#9f7053")
    wall_window(model, -0.2, 1.75, 1.2, 1.1, b + 0.02)
    for i in range(11):
        side, stack = (-1 if i < 6 else 1), i % 6
        carton(model, side * (1.45 + 0.52 * (stack % 2)), 0.42 * (stack // 2), b + 0.6, 0.48, 0.42, 0.45, i, (i * 13 % 20) - 10)
    model.box((0.1, 0.68, 0.05), (1.6, 0.16, 0.7), "#f0e6d2")
    legs(model, 1.5, 0.6, 0.6, DARKWOOD, cx=0.1, cz=0.05)
    for x in (-0.35, 0.6):
        put(model, "chair", x, 0, -0.55)
    put(model, "floor_lamp", 2.2, 0, -0.3)
    model.lamp((0, 1.8, 1.0), 4.5, 1.1, "#ffc890", 0)

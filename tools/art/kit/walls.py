"""Walls that can be looked through, and the shop fronts of the old town."""
import numpy as np

from kit.details import patch
from kit.lettering import write
from kit.palette import CREAM, PALE_STONE


def pierced_wall(model, w, h, z, hole, col):
    """Its face is at z. hole: left, right, bottom, top."""
    left, right, bottom, top = hole
    for x0, x1, y0, y1 in ((-w / 2, left, 0, h), (right, w / 2, 0, h), (left, right, 0, bottom), (left, right, top, h)):
        if y1 > y0:
            model.box(((x0 + x1) / 2, (y0 + y1) / 2, z - 0.08), (x1 - x0, y1 - y0, 0.16), col, 0, div=0.9)


def frame(model, z, hole, col=CREAM):
    left, right, bottom, top = hole
    for x in (left, right):
        model.box((x, (bottom + top) / 2, z), (0.1, top - bottom, 0.2), col, 0.01, div=2)
    for y in (bottom, top) if bottom else (top,):
        model.box(((left + right) / 2, y, z), (right - left + 0.14, 0.1, 0.22), col, 0.01, div=2)


def pane(model, x, y, z, w, h, lit=False, col=CREAM):
    patch(model, x, y, z + 0.01, w + 0.16, h + 0.16, col)
    patch(model, x, y, z + 0.02, w, h, "#f2cf94" if lit else "#4a6470", "Window_Lit" if lit else "Prop")
    patch(model, x, y, z + 0.03, 0.05, h, col)
    patch(model, x, y + h * 0.15, z + 0.03, w, 0.05, col)


def bricks(model, w, h, z, col):
    rs = np.random.RandomState(3)
    for _ in range(int(w * h * 4)):
        row = rs.randint(2, int(h / 0.14))
        patch(model, (rs.randint(int(w / 0.3)) + row % 2 / 2) * 0.3 - w / 2, row * 0.14, z + 0.004, 0.27, 0.11, col)


def kerbside(model, z, kerb):
    """Pavement from a wall at z to the kerb, and the road in front of it."""
    model.box((0, -0.06, (z + kerb) / 2), (30, 0.12, kerb - z), PALE_STONE, 0.01, div=1)
    for x in range(-12, 13):
        model.box((x, 0.001, (z + kerb) / 2), (0.015, 0.002, kerb - z), "#9d9385", 0, div=9, solid=False)
    model.sheet((-15, -0.1, kerb + 14), (30, 0, 0), (0, 0, -14), 10, 6, "#62646a")


def shop_with_window(model, name, wall, paint):
    """The house stands at z = -2. The window is deep enough for a display, whose floor is 0.45 m high."""
    z, hole = -2, (-1.0, 1.9, 0.45, 2.45)
    kerbside(model, z, 1.2)
    pierced_wall(model, 24, 9, z, hole, wall)
    frame(model, z, hole, paint)
    model.box((0.45, 0.22, z - 0.6), (3.4, 0.44, 1.0), "#6b4a3a", 0)
    model.box((0.45, 1.5, z - 1.15), (6, 3.2, 0.1), "#a8784e", 0)
    model.lamp((0.45, 2.1, z - 0.2), 3.5, 1.4, glow=0)
    model.box((-0.2, 2.85, z + 0.05), (4.7, 0.56, 0.12), paint, 0.02)
    write(model, name, (-0.2, 2.85, z + 0.115), 0.27, CREAM)
    model.box((-1.85, 1.15, z + 0.02), (1.1, 2.3, 0.08), paint, 0.015)
    patch(model, -1.85, 1.5, z + 0.065, 0.7, 1.1, "#f2cf94", "Window_Lit")
    for i in range(-5, 6):
        for y in (4.3, 6.8) if abs(i) < 2 else (1.7, 4.3, 6.8):
            pane(model, i * 2.1, y, z, 1.0, 1.4, lit=(i + int(y)) % 4 == 0)

"""The long green car, what lies on it, and what goes past it."""
import numpy as np

from kit.catalogue import prop
from kit.details import ball, blob, ring, spot
from kit.palette import CARTON, CHARCOAL, CREAM, GLOW, IRON, RUBBER, SAGE, STEEL, WALNUT, WHITE
from kit.roads import WALLS
from kit.space import turned
from kit.walls import pane

GREEN, LEATHER = "#2c5c48", "#a5714a"


@prop(reach=0.3)
def green_car(model):
    """Without panes, so that cameras see in. Sitters: (±0.42, 0.2, 0) and (0, 0.32, -1.1). The bonnet is 1.02 m high."""
    model.box((0, 0.25, 0.3), (1.8, 0.1, 4.7), CHARCOAL, 0.02)
    model.box((0, 0.68, 1.75), (1.3, 0.68, 2.1), GREEN, 0.14)
    model.box((0, 0.68, 0.78), (1.86, 0.72, 0.3), GREEN, 0.1)
    model.box((0, 0.7, -1.85), (1.86, 0.8, 0.8), GREEN, 0.2)
    model.box((0, 1.98, -0.5), (1.86, 0.1, 2.5), GREEN, 0.048)
    for y, z in ((0, 0), (0.12, -1.1)):
        model.box((0, 0.52 + y, z), (1.66, 0.24, 0.5), LEATHER, 0.07)
        model.box((0, 0.82 + y, z - 0.3), (1.66, 0.56, 0.13), LEATHER, 0.06)
    model.tube(ring((0.42, 1.08, 0.44), 0.16), 0.014, CREAM, 5)
    model.cyl((0.42, 1.08, 0.44), (0.42, 0.9, 0.75), 0.02, WALNUT, seg=6)
    model.box((0.42, 1.08, 0.44), (0.31, 0.02, 0.015), STEEL, 0, solid=False)
    model.box((0, 0.7, 2.81), (0.62, 0.56, 0.06), STEEL, 0.028, mat="Metal")
    for x in np.linspace(-0.22, 0.22, 6):
        model.box((x, 0.7, 2.843), (0.035, 0.44, 0.006), CHARCOAL, 0, solid=False)
    for z in (2.92, -2.3):
        model.box((0, 0.36, z), (1.85, 0.09, 0.1), STEEL, 0.04, mat="Metal")
    for s in (-1, 1):
        model.box((s * 0.89, 0.65, -0.4), (0.09, 0.74, 2.4), GREEN, 0.04)
        model.box((s * 0.94, 0.92, -0.4), (0.012, 0.025, 2.3), STEEL, 0, mat="Metal", solid=False)
        model.box((s * 0.98, 0.28, 0.1), (0.2, 0.04, 2.4), RUBBER, 0.015)
        for foot, head in ((0.8, 0.66), (-0.42, -0.42), (-1.75, -1.66)):
            model.tube([(s * 0.89, 1.0, foot), (s * 0.87, 1.96, head)], 0.028, GREEN, 6)
        for z in (2.0, -1.55):
            model.box((s * 0.84, 0.66, z), (0.42, 0.3, 1.2), GREEN, 0.145)
            model.cyl((s * 0.75, 0.36, z), (s * 0.99, 0.36, z), 0.36, RUBBER, seg=18)
            spot(model, (s * 0.992, 0.36, z), 0.25, WHITE, (s, 0, 0))
            spot(model, (s * 0.997, 0.36, z), 0.15, STEEL, (s, 0, 0), "Metal")
        model.lathe((s * 0.72, 0.93, 2.4), [(0, 0), (0.13, 0.08), (0.16, 0.24)], STEEL, 14, "Metal", (0, 0, 1))
        spot(model, (s * 0.72, 0.93, 2.63), 0.155, "#fff0c8", mat="Light")
        ball(model, (s * 0.65, 0.8, -2.24), 0.07, "#e8563a", 9, "Light")
    model.shadow((0, 0.3), (1.7, 4))


@prop(ground=False, reach=0.04)
def dozen_eggs(model):
    outline = [(0, 0), (0.024, 0.008), (0.034, 0.034), (0.028, 0.064), (0.014, 0.084), (0, 0.09)]
    for i in range(12):
        model.lathe((0.15 * (i % 4) - 0.225, 0, 0.17 * (i // 4) - 0.17), outline, WHITE if i % 3 else "#dcb48a", 9)


@prop(reach=0.3)
def roadside(model, lit=False):
    """Both sides of a road along Z. It repeats after twelve metres."""
    for k, z in enumerate(range(-36, 13, 6)):
        model.sheet((-2.2, 0.006, z), (0.12, 0, 0), (0, 0, -2), 1, 1, CREAM)
        model.sheet((2.1, 0.006, z), (0.12, 0, 0), (0, 0, -2), 1, 1, CREAM)
        for s in (-1, 1):
            model.at(s * 5.2, 0, z, -90 * s)
            model.box((0, 3.5, -1), (6, 7, 2), WALLS[k % 2 + s + 1], 0, div=7, solid=False)
            for x in (-1.6, 1.6):
                for y in (1.7, 4.6):
                    pane(model, x, y, 0, 1.1, 1.5, lit)
            model.cyl((0, 0, 1.9), (0, 2.9, 1.9), 0.1 if k % 2 else 0.05, "#7a5a48" if k % 2 else IRON, seg=6)
            if k % 2:
                blob(model, (0, 3.3, 1.9), (1.0, 1.0, 1.0), SAGE, 110)
            else:
                ball(model, (0, 3.0, 1.9), 0.16, GLOW, 8, "Light")
    model.at()


@prop(reach=0.3)
def roadside_lit(model):
    roadside(model, lit=True)


@prop(reach=0.05)
def splinters(model):
    """A shop window, lying in a ring round a car."""
    rs = np.random.RandomState(4)
    for a in rs.uniform(0, 2 * np.pi, 110):
        far, size = rs.uniform(1.1, 1.7), rs.uniform(0.04, 0.15)
        at = (far * np.cos(a), 0.008, far * np.sin(a))
        model.box(at, (size, 0.006, size * 0.45), "#cfeaf0", 0, turned("y", a * 900), "Screen", solid=False)


@prop(reach=0.05)
def splinter_box(model):
    """Sorted by size, with a marzipan rose on top."""
    model.box((0, 0.08, 0), (0.6, 0.16, 0.36), CARTON, 0.006)
    for i in range(14):
        model.box((-0.26 + 0.04 * i, 0.16, 0), (0.006, 0.04 + 0.012 * i, 0.1 + 0.014 * i), "#cfeaf0", 0, mat="Screen", solid=False)
    ball(model, (-0.12, 0.24, 0.04), 0.035, "#c2455a")


@prop(ground=False, reach=0.02)
def window_pane(model):
    """Seven hours of it."""
    model.box((0, 1.2, 0), (2.4, 2.4, 0.01), "#cfeaf0", 0, mat="Glass")
    for x, w in ((-0.8, 0.07), (-0.65, 0.025), (0.9, 0.04)):
        model.box((x, 1.85, 0.01), (w, 0.7, 0.002), WHITE, 0, turned("z", -35), "Screen", solid=False)
    for s in (-1, 1):
        model.box((s * 1.2, 1.2, 0), (0.03, 2.4, 0.03), CREAM, 0, solid=False)
        model.box((0, 1.2 + s * 1.19, 0), (2.4, 0.03, 0.03), CREAM, 0, solid=False)

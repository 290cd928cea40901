"""From a question in a bar to a motorcycle."""
import numpy as np

from kit.catalogue import prop
from kit.details import ball, blob, patch, print_lines, spot
from kit.lettering import FLAT, write
from kit.palette import CHARCOAL, CORAL, CREAM, DARKWOOD, GLOW, MUSTARD, ROSE, RUBBER, STEEL, TEAL, WHITE
from kit.space import V


@prop(reach=0.02)
def paper_bag(model):
    """With the sum of 1974 on it."""
    model.box((0, 0.002, 0), (0.2, 0.004, 0.26), "#b48a62", 0)
    for i, line in enumerate(("SLOPE 4", "1 IDIOT", "TRAM")):
        write(model, line, (0, 0.005, -0.08 + 0.05 * i), 0.022, CHARCOAL, up=FLAT)
    for x, z, r in ((0.045, 0.08, 0.012), (0.063, 0.08, 0.012), (0.054, 0.093, 0.009)):
        spot(model, (x, 0.005, z), r, "#96343a", (0, 1, 0), seg=8)


@prop(reach=0.3)
def garlands(model):
    """Two masts, six metres apart, with bunting and bulbs."""
    for s in (-1, 1):
        model.cyl((s * 3, 0, 0), (s * 3, 3.5, 0), 0.04, WHITE, seg=6)
    for top, sag, z in ((3.45, 0.45, 0), (3.1, 0.55, 0.05)):
        points = [V(x, top - sag * (1 - x * x / 9), z) for x in np.linspace(-3, 3, 21)]
        model.tube(points, 0.008, CHARCOAL, 4)
        for i, at in enumerate(points[1:-1]):
            if z:
                ball(model, at - V(0, 0.05, 0), 0.04, GLOW, 6, "Light")
            else:
                model.lathe(at - V(0, 0.26, 0), [(0, 0), (0.12, 0.26)], (CORAL, WHITE, TEAL, MUSTARD, ROSE)[i % 5], 3)


@prop(reach=0.1)
def tiered_cake(model):
    model.lathe((0, 0, 0), [(0, 0), (0.24, 0), (0.25, 0.015), (0, 0.015)], STEEL, 16, "Metal")
    for i, r in enumerate((0.21, 0.15, 0.09)):
        model.cyl((0, 0.015 + 0.11 * i, 0), (0, 0.125 + 0.11 * i, 0), r, WHITE, seg=16)
        for a in np.linspace(0, 2 * np.pi, 9 - 2 * i, endpoint=False):
            ball(model, (r * 0.9 * np.cos(a), 0.13 + 0.11 * i, r * 0.9 * np.sin(a)), 0.02, ROSE, 5)
    ball(model, (0, 0.37, 0), 0.03, "#c2455a")


@prop(reach=0.04)
def cake_slice(model):
    model.lathe((0, 0, 0), [(0, 0), (0.08, 0), (0.11, 0.012), (0, 0.008)], CREAM, 14)
    for i, col in enumerate(("#e3b873", WHITE, "#e3b873", WHITE)):
        model.cyl((0, 0.01 + 0.02 * i, 0), (0, 0.03 + 0.02 * i, 0), 0.075, col, seg=3, bev=0)
    ball(model, (0, 0.1, 0), 0.016, ROSE)


@prop(ground=False, reach=0.04)
def cake_in_hair(model):
    """For the grip "head"."""
    for at, size in (((0, 0.04, 0), 0.16), ((0.03, 0.11, 0), 0.11), ((0.06, 0.17, 0.01), 0.07), ((-0.13, -0.02, 0.06), 0.05)):
        blob(model, at, (size, 0.05, size), WHITE)
    ball(model, (0.17, -0.1, 0.04), 0.035, "#c2455a")


@prop(reach=0.06)
def registry_things(model):
    """The stamp of counter 3, and its sign."""
    model.box((0, 0.1, 0), (0.42, 0.2, 0.02), CREAM, 0.004)
    write(model, "WE ACCEPT", (0, 0.14, 0.012), 0.036, CHARCOAL)
    write(model, "EVERYTHING", (0, 0.07, 0.012), 0.036, CHARCOAL)
    model.box((0.32, 0.015, 0), (0.09, 0.03, 0.06), DARKWOOD, 0.005)
    model.lathe((0.32, 0.03, 0), [(0.012, 0), (0.012, 0.04), (0.03, 0.07), (0, 0.095)], "#96343a", 8)


@prop(ground=False, reach=0.03)
def bar_menu(model):
    """Large enough to hide behind; for the grip "chest"."""
    model.box((0, 0.1, 0.3), (0.42, 0.34, 0.008), "#7a3f36", 0.003)
    patch(model, 0, 0.1, 0.305, 0.36, 0.28, CREAM)
    write(model, "MENU", (0, 0.19, 0.307), 0.05, CHARCOAL)
    print_lines(model, 0, 0.12, 0.307, 0.26, 4, 0.04)


@prop(reach=0.25)
def motorcycle(model):
    """One photograph, and most of a tractor. Sitters: (0, 0.25, 0) with M_Drive, and (0, 0.36, -0.5)."""
    for z, r in ((0.95, 0.32), (-0.6, 0.36)):
        model.cyl((-0.07, r, z), (0.07, r, z), r, RUBBER, seg=18)
        model.cyl((-0.08, r, z), (0.08, r, z), r * 0.6, MUSTARD, seg=12)
    model.box((0, 0.4, 0.15), (0.22, 0.3, 0.6), STEEL, 0.04, mat="Metal")
    model.box((0, 0.66, -0.05), (0.3, 0.1, 0.45), DARKWOOD, 0.045)
    model.box((0, 0.77, -0.55), (0.3, 0.1, 0.5), DARKWOOD, 0.045)
    blob(model, (0, 0.74, 0.45), (0.11, 0.12, 0.27), "#b5443a", 140)
    model.box((0, 0.24, 0.45), (0.55, 0.025, 0.3), CHARCOAL, 0.01)
    for s in (-1, 1):
        model.tube([(s * 0.1, 0.32, 0.95), (s * 0.09, 1.05, 0.68), (s * 0.2, 1.18, 0.42)], 0.02, STEEL, 6, "Metal")
        model.tube([(s * 0.14, 0.3, 0.2), (s * 0.17, 0.32, -0.95)], 0.035, STEEL, 6, "Metal")
    ball(model, (0, 0.98, 0.8), 0.09, "#fff0c8", 10, "Light")
    ball(model, (0, 0.75, -0.85), 0.04, "#e8563a", 7, "Light")

"""The gate of the house on the hill, for those who don't live there."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, patch, spot
from kit.hill import ground, hedge
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, IRON, SANDSTONE
from kit.staging import put
from kit.walls import frame, pane, pierced_wall


@place()
def hill_gate(model):
    """One window is open; whoever stands in it has the floor at 3.2 m."""
    ground(model, "#6f9460")
    model.sheet((-2.2, 0.004, 12), (4.4, 0, 0), (0, 0, -19), 4, 14, "#c9bc9f")
    for s in (-1, 1):
        model.box((s * 1.6, 1.05, -1), (0.5, 2.1, 0.5), SANDSTONE, 0.02)
        model.box((s * 1.6, 2.14, -1), (0.62, 0.1, 0.62), SANDSTONE, 0.02)
        ball(model, (s * 1.6, 2.37, -1), 0.19, SANDSTONE, 10)
        hedge(model, min(s * 1.9, s * 12), max(s * 1.9, s * 12), -1.1, 1.4)
        put(model, "tree", s * 5, 0, -4)
    for x in np.linspace(-1.2, 1.2, 7):
        top = 2.3 - 0.25 * x * x
        model.cyl((x, 0.05, -1), (x, top, -1), 0.014, IRON, seg=5, solid=False)
        model.lathe((x, top, -1), [(0.035, 0), (0, 0.12)], BRASS, 5, "Metal")
    for y in (0.2, 1.0):
        model.box((0, y, -1), (2.7, 0.04, 0.03), IRON, 0, solid=False)
    model.box((0, 1.0, -0.97), (0.24, 0.26, 0.05), BRASS, 0.01, mat="Metal")
    write(model, "PULL", (0, 1.07, -0.94), 0.045, CHARCOAL)
    patch(model, 0, 0.96, -0.94, 0.018, 0.06, CHARCOAL)
    patch(model, 1.6, 1.3, -0.747, 0.13, 0.2, "#e8dfca")
    for y in (1.23, 1.37):
        spot(model, (1.6, y, -0.745), 0.009, CHARCOAL, seg=7)
    z, hole = -7, (-0.6, 0.6, 4.0, 5.7)
    pierced_wall(model, 24, 9, z, hole, "#e2d8c2")
    frame(model, z, hole)
    patch(model, 0, 4.8, z - 1.2, 5, 4, "#c99a5c", "Window_Lit")
    for i in range(-5, 6):
        for y in (1.7, 4.85, 7.5):
            if i or y > 7:
                pane(model, i * 2, y, z, 1.0, 1.6)
    model.box((0, 1.3, z + 0.03), (1.5, 2.6, 0.1), "#35574a", 0.02)

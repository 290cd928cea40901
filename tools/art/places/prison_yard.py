"""The prison yard."""
import numpy as np

from kit.catalogue import place
from kit.details import spot
from kit.lettering import write
from kit.palette import CREAM, WALNUT
from kit.prison import barred_window, side_walls, stone_wall, watchtower
from kit.staging import put, stage


@place()
def prison_yard(model):
    """The walkers' circle has its middle at z = -4.4; its lanes have radii of 2.2 and 3 m."""
    b = -9
    model.sheet((-14, 0, 14), (28, 0, 0), (0, 0, -26), 14, 14, "#8b857c")
    for r, w, y, col in ((1.75, 1.7, 0.004, "#a8947a"), (2.57, 0.06, 0.008, CREAM), (3.42, 0.06, 0.008, CREAM)):
        model.lathe((0, y, -4.4), [(r + w, 0), (r, 0)], col, 40)
    spot(model, (0, 0.004, -4.4), 1.75, "#6f8a5a", (0, 1, 0), seg=40)
    put(model, "plant", 0, 0, -4.4)
    stone_wall(model, 24, 3.6, b, 2)
    side_walls(model, 10, b, 20, 3.6)
    watchtower(model, 4.6, b - 1.6, 4.8)
    model.box((-4, 4.2, b - 3), (11, 8.4, 3), "#a5705a", 0.04, div=3)
    model.box((-4, 8.5, b - 3), (11.4, 0.3, 3.4), CREAM, 0.03, div=4)
    for x in np.arange(-8.2, 1, 1.4):
        for y in (5.2, 7.0):
            barred_window(model, x, y, b - 1.5)
    write(model, "NO HUMMING", (0, 2.7, b + 0.02), 0.42, "#96343a")
    for x in (-5.5, 5.5):
        put(model, "bench", x, 0, b + 3)
    model.cyl((3.1, 0, 0.2), (3.1, 1.5, 0.2), 0.025, WALNUT, seg=6)
    model.cyl((2.85, 1.5, 0.2), (3.35, 1.5, 0.2), 0.018, WALNUT, seg=6)
    model.mark("Perch", (3.0, 1.52, 0.2), -15)
    stage(model, (-0.5, 0, 0.8, 35), (0.55, 0, 0.8, -35), (-1.45, 0, 0.8, 35), cam=(0, 3.4, 8.5), to=(0, 1.9, -3), fov=38)

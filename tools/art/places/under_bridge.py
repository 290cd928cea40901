"""Under the bridge."""
import numpy as np

from kit.catalogue import place
from kit.palette import GLOW, STEEL
from kit.staging import put
from kit.streets import river, skyline


@place()
def under_bridge(model):
    """Under the iron bridge, which runs from overhead to the far bank. Its pier has a Nail."""
    model.sheet((-14, 0, 9), (28, 0, 0), (0, 0, -13), 28, 13, "#66706f")
    river(model, -4, 3)
    iron = "#4a5d60"
    model.box((0, 4.35, -6), (7.4, 0.14, 30), "#2f3d40", 0, div=3)
    for x in (-3.4, 3.4):
        for y in (3.2, 4.2):
            model.box((x, y, -6), (0.22, 0.2, 30), iron, 0.02, div=3)
        for i, z in enumerate(np.arange(-21, 8, 1.5)):
            model.tube([(x, (3.2, 4.2)[i % 2], z), (x, (4.2, 3.2)[i % 2], z + 1.5)], 0.05, iron, 4)
    for z in np.arange(-20, 3, 3.0):
        model.box((0, 4.1, z), (6.8, 0.34, 0.14), iron, 0.01, div=1.2)
        a = np.linspace(-1, 1, 11)
        model.tube(np.stack([3.4 * a, 3.95 - 0.8 * a**4, np.full(11, z)], 1), 0.07, iron, 4)
        model.lathe((0, 3.78, z), [(0, 0), (0.07, 0.04), (0.04, 0.15)], GLOW, 8, "Light")
    for x in (-3.4, 3.4):
        model.box((x, 1.1, -12), (1.3, 4.2, 1.8), "#6b6a66", 0.05, div=1.5)
    model.box((-2.75, 1.6, -2.2), (2.3, 3.2, 1.8), "#7a746a", 0.05, div=0.5)
    for k, y in enumerate(np.arange(0.4, 3.2, 0.4)):
        model.box((-2.75, y, -2.2), (2.31, 0.018, 1.81), "#57534d", 0, div=1.2, solid=False)
        for x in np.arange(-3.6 + 0.35 * (k % 2), -1.7, 0.7):
            model.box((x, y - 0.2, -1.297), (0.018, 0.4, 0.006), "#57534d", 0, solid=False)
    model.cyl((-1.95, 1.55, -1.3), (-1.95, 1.58, -1.2), 0.009, STEEL, seg=5, mat="Metal")
    model.mark("Nail", (-1.95, 1.555, -1.24))
    model.lathe((-1.95, 2.35, -1.3), [(0.11, 0), (0.09, 0.06), (0, 0.1)], GLOW, 10, "Light", axis=(0, 0, 1))
    model.lamp((-1.9, 2.35, -0.95), 4.0, 1.2, glow=0.6)
    model.lamp((0, 2.9, 1.3), 5.5, 1.5, glow=0)
    model.lamp((0, 3.6, -5), 5.0, 1.2, glow=0.6)
    skyline(model, -24, 20, "#46555b", 2.0, 6.0, 9, -22, 22)
    skyline(model, -21, 16, "#33444a", 0.5, 3.0, 2, -20, 20)
    put(model, "barrel", -3.2, 0, -0.7)
    model.mark("HeroStand", (-0.7, 0, 0.4), 40)
    model.mark("Stand1", (0.7, 0, 0.4), -40)
    model.camera((0, 1.4, 7.5), (0, 1.9, 0))

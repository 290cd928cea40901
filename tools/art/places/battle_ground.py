"""Where crews fight."""
import numpy as np

from kit.catalogue import place
from kit.palette import CORAL, CREAM, IRON, MUSTARD, NAVY, TEAL
from kit.staging import put


@place()
def battle_ground(model):
    """Back yard with a fenced court: teams face each other along X."""
    w, d = 16, 11
    model.sheet((-w / 2, 0, d / 2), (w, 0, 0), (0, 0, -d), 14, 10, "#8d8378")
    model.sheet((-5.4, 0.004, 3.1), (10.8, 0, 0), (0, 0, -6.2), 10, 6, "#a8705c")
    for s in (-1, 1):
        model.box((s * 5.3, 0.008, 0), (0.10, 0.006, 6.2), CREAM, 0, div=1.5, solid=False)
        model.box((0, 0.008, s * 3.05), (10.7, 0.006, 0.10), CREAM, 0, div=1.5, solid=False)
    model.box((0, 0.008, 0), (0.10, 0.006, 6.2), CREAM, 0, div=1.5, solid=False)
    a = np.linspace(0, 2 * np.pi, 33)
    model.tube(np.stack([1.1 * np.cos(a), np.full(33, 0.006), 1.1 * np.sin(a)], 1), 0.045, CREAM, 4, closed=True)
    b = -d / 2
    model.box((0, 1.6, b + 0.4), (w, 3.2, 0.4), "#6b5a58", 0.02, div=1.1)
    model.box((0, 3.25, b + 0.4), (w + 0.1, 0.14, 0.55), "#c3b7aa", 0.02, div=2)
    # painted wall: big calm shapes
    for x, y, r, c in (
        (-4.8, 1.5, 0.95, TEAL),
        (-3.4, 1.9, 0.7, MUSTARD),
        (3.6, 1.5, 1.0, CORAL),
        (5.2, 1.8, 0.7, "#e6d6ba"),
        (0, 1.6, 1.15, NAVY),
    ):
        model.lathe((x, y, b + 0.605), [(r, 0), (0, 0.004)], c, 24, axis=(0, 0, 1))
    for x, y, r, c in ((0, 1.6, 0.75, MUSTARD), (0, 1.6, 0.38, CORAL), (3.6, 1.5, 0.55, CREAM), (-4.8, 1.5, 0.5, CREAM)):
        model.lathe((x, y, b + 0.612), [(r, 0), (0, 0.004)], c, 20, axis=(0, 0, 1))
    for s in (-1, 1):
        for z in np.arange(-4.6, 5.5, 2.0):
            model.cyl((s * 7.6, 0, z), (s * 7.6, 2.6, z), 0.04, IRON, seg=6)
        for y in (0.15, 1.3, 2.55):
            model.tube([(s * 7.6, y, -4.7), (s * 7.6, y, 5.4)], 0.018, IRON, 5)
        for k in np.arange(-4.6, 5.2, 0.5):
            model.tube([(s * 7.6, 0.1, k), (s * 7.6, 2.5, k + 0.5)], 0.006, "#6a6f78", 3)
            model.tube([(s * 7.6, 2.5, k), (s * 7.6, 0.1, k + 0.5)], 0.006, "#6a6f78", 3)
    put(model, "street_lamp", -6.6, 0, -4.2)
    put(model, "street_lamp", 6.6, 0, -4.2)
    put(model, "crate", 6.4, 0, -2.8, 14)
    put(model, "barrel", -6.6, 0, -2.6)
    put(model, "barrel", -6.1, 0, -3.1)
    put(model, "tyres", 6.7, 0, -1.5)
    put(model, "bench", 0, 0, -4.4)
    for t, s in (("Player", -1), ("Enemy", 1)):
        for i, z in enumerate((0, -1.6, 1.6)):
            model.mark("%sStand%d" % (t, i), (s * (1.9 + 0.3 * (i > 0)), 0, z), -s * 90)
    model.camera((-7.2, 3.3, 3.2), (0.60, 0.75, -0.75), 40)

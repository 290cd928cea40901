"""The quay and the iron bridge."""
import numpy as np

from kit.catalogue import place
from kit.details import carton
from kit.palette import CHARCOAL, GLOW
from kit.staging import put, stage
from kit.streets import skyline


@place()
def quay(model):
    """The quay at night, below the iron bridge."""
    model.sheet((-9, 0, 3.5), (18, 0, 0), (0, 0, -5.6), 18, 8, "#6d7776")
    model.sheet((-9, 0, 11.5), (18, 0, 0), (0, 0, -8), 18, 4, "#6d7776")
    for x in np.arange(-8, 9, 1.6):
        model.box((x, 0.002, 0.7), (0.02, 0.004, 5.6), "#5a6464", 0, div=2, solid=False)
    model.box((0, -0.35, -2.2), (18, 0.72, 0.35), "#8a8478", 0.03, div=1.2)
    model.box((0, 0.06, -2.18), (18, 0.12, 0.42), "#9a9284", 0.025, div=1.5)
    model.sheet((-16, -0.75, -2.3), (32, 0, 0), (0, 0, -16), 10, 8, "#24474f")
    rs = np.random.RandomState(2)
    for i in range(30):  # light on the water
        model.sheet(
            (rs.uniform(-7, 6), -0.74, rs.uniform(-11, -3)),
            (rs.uniform(0.3, 1.1), 0, 0),
            (0, 0, -0.05),
            1,
            1,
            "#c98258" if i % 3 else "#7d8a86",
            "Window_Lit",
        )
    for x in (-2.5, 1.9):
        model.lathe((x, 0.10, -2.12), [(0, 0), (0.17, 0), (0.14, 0.05), (0.11, 0.26), (0.19, 0.33), (0.17, 0.42), (0, 0.44)], CHARCOAL, 14)
    model.tube([(1.9, 0.30, -2.12), (2.4, 0.06, -2.3), (3.2, -0.4, -2.9)], 0.028, "#a98a62", 6)
    # bridge: two trusses on a stone pier, crossing from the upper left
    zb, y0, y1 = -5.4, 3.15, 4.75
    iron = "#3d4d50"
    for z in (zb, zb - 1.8):
        for y in (y0, y1):
            model.box((0, y, z), (26, 0.20, 0.20), iron, 0.02, div=2.5)
        for i, x in enumerate(np.arange(-12, 12.1, 1.6)):
            model.box((x, (y0 + y1) / 2, z), (0.11, y1 - y0, 0.11), iron, 0, div=3, solid=False)
            if x < 12:
                s = 1 if i % 2 else -1
                model.tube([(x, y0 if s > 0 else y1, z), (x + 1.6, y1 if s > 0 else y0, z)], 0.052, iron, 4)
    model.box((0, y0 - 0.12, zb - 0.9), (26, 0.12, 2.0), "#2f3d40", 0.01, div=3)
    for x in (-4.6, 4.9):
        model.box((x, 0.9, zb - 0.9), (1.3, 4.3, 2.2), "#6b6a66", 0.05, div=1.0)
        model.box((x, 3.0, zb - 0.9), (1.55, 0.25, 2.5), "#7d7a72", 0.04, div=1.5)
    for x in (-3.0, 0.2, 3.4):
        model.lathe((x, y0 - 0.28, zb + 0.1), [(0.07, 0), (0.05, 0.09), (0, 0.10)], GLOW, 9, "Light")
        model.lamp((x, y0 - 0.35, zb + 0.25), 4.0, 1.2, glow=0.7)
    skyline(model, -16, 12, "#46555b", 2.0, 6.5, 4)
    skyline(model, -13, 9, "#33444a", 0.5, 3.4, 7)
    put(model, "street_lamp", -2.35, 0, -1.75, 0)
    carton(model, 1.45, 0, -1.35, 0.62, 0.44, 0.5, 0, 14)
    put(model, "crate", 2.45, 0, -1.2, 10)
    put(model, "crate", 2.60, 0.58, -1.25, -12)
    put(model, "barrel", 3.4, 0, -1.1)
    stage(model, (-0.60, 0, 0.55, 35), (0.62, 0, 0.35, -32), (1.6, 0, 0.2, -50), cam=(0, 1.5, 6.0), to=(0, 1.85, 0))
    model.mark("VanPlace", (3.6, 0, 1.2), -70)

"""Where the walking street opens: the park, the bridge, and the town behind."""
import numpy as np

from kit.catalogue import place
from kit.details import arc, ball, wall_disc
from kit.palette import CHARCOAL, CORAL, CREAM, MUSTARD, NAVY, PALE_STONE, PLUM, ROSE, SAGE, TEAL
from kit.shops import HOUSE_LINE, opening, railing
from kit.staging import put
from kit.streets import BLOCK


@place()
def walk_park(model):
    opening(model, "#b98a72", "#9aa8a0")
    model.sheet((-8, -0.01, HOUSE_LINE + 0.03), (32, 0, 0), (0, 0, -10), 12, 5, "#7d9f66")
    model.sheet((7, 0.002, HOUSE_LINE + 0.03), (2, 0, 0), (0, 0, -10), 1, 5, "#d3c2a0")
    railing(model, HOUSE_LINE, 0.6, 6.6)
    railing(model, HOUSE_LINE, 9.4, 15.4)
    for x in (6.8, 9.2):
        model.box((x, 0.7, HOUSE_LINE), (0.4, 1.4, 0.4), PALE_STONE, 0.03)
        ball(model, (x, 1.56, HOUSE_LINE), 0.17, PALE_STONE, 8)
    model.box((8, 0.3, HOUSE_LINE - 10), (32, 0.8, 0.8), "#55795f", 0.2, div=4)
    for x, z in ((3, -4.4), (12.6, -4), (5, -9.5)):
        put(model, "tree", x, 0, z, x * 40)
    put(model, "bench", 10.6, 0, -5)
    for k in range(16):
        ball(
            model,
            (1.2 + k * 0.85 + (1.2 if k > 6 else 0), 0.12, HOUSE_LINE - 0.7 - 0.2 * (k % 2)),
            0.24,
            (SAGE, ROSE, "#6f9460", MUSTARD)[k % 4],
            6,
        )


@place()
def walk_bridge(model):
    """Over the river of walk_skyline."""
    opening(model, "#a9776a", "#c9b48e")
    model.box((BLOCK, -0.6, HOUSE_LINE + 0.1), (2 * BLOCK, 1.1, 0.4), PALE_STONE, 0, div=4)
    railing(model, HOUSE_LINE + 0.1, 0.6, 15.4)
    for x in (4, 12):
        put(model, "street_lamp", x, 0, HOUSE_LINE + 0.2)
    arc(model, (8, 0.65, HOUSE_LINE + 0.18), 0.24, 0, 360, 0.06, CORAL)
    for x, z, col in ((3.5, -13, TEAL), (-3, -21, CORAL)):
        model.box((x, -0.8, z), (5, 0.7, 1.5), col, 0.3, div=3)
        model.box((x - 0.7, -0.1, z), (1.7, 0.8, 1.1), CREAM, 0.08, div=3)
        model.cyl((x - 0.9, 0.3, z), (x - 0.9, 0.9, z), 0.14, CHARCOAL, seg=8)
        for k in range(3):
            wall_disc(model, (x - 1.2 + k * 0.5, 0, z + 0.56), 0.12, NAVY, seg=8)


@place()
def walk_skyline(model):
    """The river and its far bank: 48 m that repeat."""
    rs = np.random.RandomState(5)
    model.sheet((-24, -1, HOUSE_LINE), (48, 0, 0), (0, 0, -42), 6, 8, "#5c8f9a")
    for _ in range(36):
        model.sheet((rs.uniform(-24, 22), -0.98, rs.uniform(-34, -9)), (rs.uniform(0.6, 2), 0, 0), (0, 0, -0.2), 1, 1, "#a9cdd0")
    model.box((0, -0.7, -37), (48, 0.8, 1), PALE_STONE, 0, div=9, solid=False)
    for z, count, low, high, colours in (
        (-44, 12, 4, 8.5, ("#7f97a0", "#8d9fa6")),
        (-39, 20, 1.6, 4, ("#c9a68e", "#a9776a", "#d3c2a0", "#8fa3a8")),
    ):
        for i in range(count):
            w, h = 48 / count, rs.uniform(low, high)
            x = -24 + (i + 0.5) * w
            model.box((x, h / 2 - 0.5, z), (w * 0.94, h + 1, 2), colours[i % len(colours)], 0, div=9, solid=False)
            if i % 3 == 0:
                model.lathe((x, h, z), [(w * 0.45, 0), (0, 1.1 + i % 2)], PLUM, 4)
            for y in np.arange(0.3, h - 0.5, 0.8):
                for dx in (-0.3, -0.05, 0.2):
                    model.sheet((x + dx * w, y, z + 1.01), (0.25, 0, 0), (0, 0.38, 0), 1, 1, "#f6c878", "Window_Lit")

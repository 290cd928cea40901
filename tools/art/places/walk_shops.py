"""The shops of the walking street."""
import numpy as np

from kit.catalogue import place
from kit.details import arc, ball, wall_disc
from kit.palette import CORAL, CREAM, CRUST, DARKWOOD, MUSTARD, NAVY, ROSE, SAGE, STEEL, TEAL, WALNUT, WOOD
from kit.rooms import pendant
from kit.shops import HOUSE_LINE, bench_of, ground, store, storey
from kit.staging import put
from kit.streets import BLOCK, awning


@place()
def walk_florist(model):
    store(model, "#d9b9a6", "#55795f", SAGE)
    bench_of(model, 3.0, 4.4, 0.4)
    for i in range(8):
        x, col = 1.1 + i * 0.54, (ROSE, MUSTARD, CREAM, CORAL, "#a58bb5")[i % 5]
        model.lathe((x, 0.4, HOUSE_LINE + 0.3), [(0.1, 0), (0.15, 0.3), (0, 0.28)], STEEL, 7)
        for k in range(4):
            p = (x + 0.15 * np.sin(k * 1.7 + i), 0.95 + 0.09 * ((k + i) % 3), HOUSE_LINE + 0.32 + 0.1 * np.cos(k * 1.7 + i))
            model.tube([(x, 0.65, HOUSE_LINE + 0.3), p], 0.012, SAGE, 3)
            ball(model, p, 0.085, col, 5)


@place()
def walk_grocer(model):
    store(model, "#8fa3a8", "#7a5648", MUSTARD)
    bench_of(model, 3.0, 4.4, 0.62)
    for i, col in enumerate(("#d9793f", "#8fb05c", "#b8483c")):
        model.box((1.25 + i * 0.8, 0.7, HOUSE_LINE + 0.3), (0.72, 0.16, 0.44), WOOD, 0.01)
        for k in range(8):
            ball(model, (1.01 + i * 0.8 + 0.16 * (k % 4), 0.82 + 0.06 * (k // 4), HOUSE_LINE + 0.4 - 0.17 * (k // 4)), 0.078, col, 6)
    for x, wheels in ((3.75, 3), (4.3, 4), (4.85, 2)):
        for k in range(wheels):
            model.cyl(
                (x, 0.62 + k * 0.13, HOUSE_LINE + 0.3),
                (x, 0.745 + k * 0.13, HOUSE_LINE + 0.3),
                0.22 - 0.015 * k,
                ("#e6bd5a", "#d9a044")[k % 2],
                seg=10,
            )


@place()
def walk_laundry(model):
    store(model, "#c9a67e", "#4f7f96", "#6fa0ac")
    for i in range(4):
        x = 1.27 + i * 1.15
        model.box((x, 1.14, HOUSE_LINE + 0.03), (0.86, 0.86, 0.04), "#eef0ea", 0.015, div=3)
        wall_disc(model, (x, 1.1, HOUSE_LINE + 0.055), 0.3, STEEL)
        wall_disc(model, (x, 1.1, HOUSE_LINE + 0.06), 0.24, "#2f4f5c")
        arc(model, (x, 1.1, HOUSE_LINE + 0.065), 0.13, 100 * i, 100 * i + 170, 0.05, (CORAL, CREAM, MUSTARD, ROSE)[i])
    put(model, "bin", 7.65, 0, -1.7)


@place()
def walk_cafe(model):
    store(model, "#b0675a", NAVY, TEAL)
    for x in (1.7, 4.2):
        model.lathe((x, 0, HOUSE_LINE + 0.36), [(0.2, 0), (0.025, 0.04), (0.025, 0.7), (0.3, 0.71), (0.3, 0.74), (0, 0.74)], CREAM, 10)
        model.cyl((x, 0.74, HOUSE_LINE + 0.36), (x, 0.83, HOUSE_LINE + 0.36), 0.045, CORAL, seg=7)
        for s in (-1, 1):
            put(model, "chair", x + s * 0.6, 0, HOUSE_LINE + 0.33, -s * 90)


@place()
def walk_bakery(model):
    """Two gaps for doors, at x = 1.44 and 6.56: one walks in on the left, along the counter and out on the right."""
    ground(model)
    storey(model, "#e2cd9c", (0, 2))
    back = HOUSE_LINE - 2.8
    model.sheet((0, 0.004, HOUSE_LINE + 0.03), (BLOCK, 0, 0), (0, 0, -2.9), 8, 3, "#d8b990")
    model.box((BLOCK / 2, 1.6, back - 0.1), (BLOCK, 3.2, 0.2), "#e8c890", 0, div=1.2)
    model.box((BLOCK / 2, 3.25, HOUSE_LINE - 1.5), (BLOCK - 0.02, 0.1, 2.9), CREAM, 0, div=3)
    for x in (0.16, BLOCK - 0.16):
        model.box((x, 1.6, HOUSE_LINE - 1.4), (0.3, 3.2, 2.9), "#b9744f", 0.02, div=1.2)
    for x in (3.05, 4.95):
        model.box((x, 1.4, HOUSE_LINE), (0.1, 2.8, 0.14), CREAM, 0.015, div=3)
    model.box((4, 0.28, HOUSE_LINE), (1.9, 0.56, 0.3), "#b9744f", 0.02)
    for side in (-1, 1):
        model.box((4 + side * 2.45, 2.5, HOUSE_LINE), (2.9, 0.6, 0.08), CREAM, 0.012, div=3)
        for x, w in ((1.55, 1.0), (3.4, 0.56)):
            model.box((4 + side * x, 0.28, HOUSE_LINE), (w, 0.56, 0.12), "#b9744f", 0.012, div=3)
            model.box((4 + side * x, 1.38, HOUSE_LINE), (w, 1.64, 0.02), "#a8c8cc", 0.002, mat="Glass", solid=False)
    model.box((4, 0.48, back + 0.95), (5.4, 0.96, 0.5), WALNUT, 0.02, div=1.2, top=CREAM)
    for k in range(9):
        model.lathe((1.7 + k * 0.58, 0.96, back + 1), [(0.15, 0), (0.16, 0.05), (0.1, 0.11), (0, 0.13)], ("#e6bd5a", CRUST, ROSE)[k % 3], 8)
    for row, y in enumerate((1.3, 1.75, 2.2)):
        model.box((4, y, back + 0.16), (6.8, 0.04, 0.32), DARKWOOD, 0, div=2)
        for k in range(11):
            x = 1 + k * 0.6
            model.tube(
                [
                    (x - 0.2, y + 0.09, back + 0.2),
                    (x - 0.1, y + 0.1, back + 0.2),
                    (x + 0.1, y + 0.1, back + 0.2),
                    (x + 0.2, y + 0.09, back + 0.2),
                ],
                (0.03, 0.085, 0.085, 0.03),
                (CRUST, "#a86f3f", "#dcae6a")[(k + row) % 3],
                5,
            )
    for x in (2.2, 5.8):
        pendant(model, x, 2.55, HOUSE_LINE - 1.1, 3.2, CORAL, 0.2)
    awning(model, 4, 3.0, 7.6, HOUSE_LINE + 0.12, CORAL, CREAM, 0.7)
    for s in (-1, 1):  # the pretzel
        arc(model, (4 + s * 0.17, 3.42, HOUSE_LINE + 0.5), 0.25, 90 + s * 110, 90 - s * 220, 0.055, CRUST)

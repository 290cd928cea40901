"""Second Chances, the pawnshop."""
import numpy as np

from kit.catalogue import place
from kit.palette import CHARCOAL, CREAM, DARKWOOD, MUSTARD, NAVY, PLUM, SAGE, TEAL, WALNUT, WOOD
from kit.rooms import pendant, room
from kit.space import turned
from kit.staging import stage


@place()
def pawnshop(model):
    """Second Chances: a counter full of sad treasures."""
    w, d = 6.6, 4.6
    room(model, w, d, 4.6, "#4c5f5b", WALNUT, "#96684d", skirt=DARKWOOD)
    b = -d / 2
    for k, y in enumerate((1.30, 1.95, 2.60, 3.25)):
        model.box((0, y, b + 0.20), (5.2, 0.045, 0.38), DARKWOOD, 0.006, div=1.2)
    for x in (-2.6, -0.87, 0.87, 2.6):
        model.box((x, 1.9, b + 0.20), (0.05, 3.8, 0.38), DARKWOOD, 0.006, div=1.5)
    rs = np.random.RandomState(8)
    z = b + 0.20
    # clocks, radios, a globe, trumpets' cases, a bust, cups: one thing a place
    rows = [(5, 1, 4, 3, 6, 2, 0, 7, 3), (7, 0, 5, 6, 3, 4, 1, 5, 2), (3, 2, 7, 1, 5, 6, 4, 0, 7)]
    for k, y in enumerate((1.325, 1.975, 2.625)):
        for i in range(9):
            x = -2.35 + i * 0.58 + rs.uniform(-0.05, 0.05)
            if abs(abs(x) - 0.87) < 0.16:
                continue
            t = rows[k][i]
            if t == 0:
                model.lathe((x, y + 0.17, z), [(0.15, 0), (0.16, 0.03), (0.15, 0.06)], MUSTARD, 14, axis=(0, 0, 1))
                model.lathe((x, y + 0.17, z + 0.062), [(0.135, 0), (0, 0.001)], CREAM, 14, axis=(0, 0, 1))
                model.box((x, y + 0.21, z + 0.066), (0.010, 0.085, 0.003), CHARCOAL, 0, solid=False)
                model.box((x + 0.03, y + 0.17, z + 0.066), (0.065, 0.010, 0.003), CHARCOAL, 0, solid=False)
            elif t == 1:
                model.box((x, y + 0.13, z), (0.36, 0.26, 0.18), WOOD, 0.025)
                model.lathe((x - 0.08, y + 0.13, z + 0.091), [(0.075, 0), (0, 0.004)], "#c9b48e", 12, axis=(0, 0, 1))
                model.box((x + 0.10, y + 0.17, z + 0.092), (0.09, 0.05, 0.006), "#ffcf8a", 0, mat="Window_Lit", solid=False)
            elif t == 2:
                model.lathe((x, y, z), [(0, 0), (0.09, 0), (0.03, 0.04), (0.025, 0.12), (0, 0.12)], WALNUT, 10)
                model.lathe((x, y + 0.25, z), [(0, -0.13), (0.092, -0.092), (0.13, 0), (0.092, 0.092), (0, 0.13)], "#4f7f86", 14)
            elif t == 3:
                model.box((x, y + 0.08, z), (0.46, 0.16, 0.24), "#3a2f2d", 0.03)
                model.box((x, y + 0.165, z), (0.44, 0.02, 0.22), "#8a4a3f", 0.008)
            elif t == 4:
                model.lathe(
                    (x, y, z),
                    [
                        (0, 0),
                        (0.10, 0),
                        (0.10, 0.03),
                        (0.04, 0.06),
                        (0.045, 0.14),
                        (0.10, 0.20),
                        (0.115, 0.27),
                        (0.095, 0.36),
                        (0.04, 0.41),
                        (0, 0.42),
                    ],
                    "#d8cdb8",
                    14,
                )
            elif t == 5:
                for q in range(5):
                    model.box(
                        (x - 0.14 + q * 0.07, y + 0.14 + 0.01 * (q % 3), z),
                        (0.055, 0.28 + 0.02 * (q % 3), 0.20),
                        (PLUM, TEAL, CREAM, NAVY, MUSTARD)[q],
                        0.004,
                        div=3,
                    )
            elif t == 6:
                model.lathe(
                    (x, y, z),
                    [(0, 0), (0.08, 0), (0.02, 0.03), (0.02, 0.10), (0.10, 0.20), (0.11, 0.32), (0.10, 0.32), (0.09, 0.22), (0, 0.14)],
                    "#c9a860",
                    12,
                    "Metal",
                )
            else:
                model.lathe(
                    (x, y, z),
                    [(0, 0), (0.10, 0.0), (0.12, 0.12), (0.05, 0.24), (0.05, 0.32), (0.07, 0.34), (0, 0.34)],
                    (SAGE, "#7d6a80")[i % 2],
                    12,
                )
    # guitars on the wall above
    for x, c in ((-1.7, "#b5783f"), (1.75, "#7a4034")):
        model.lathe((x, 3.62, b + 0.14), [(0.0, 0), (0.19, 0), (0.19, 0.07), (0, 0.075)], c, 16, axis=(0, 0, 1))
        model.lathe((x, 3.86, b + 0.14), [(0.0, 0), (0.145, 0), (0.145, 0.07), (0, 0.075)], c, 16, axis=(0, 0, 1))
        model.box((x, 4.20, b + 0.20), (0.05, 0.60, 0.03), DARKWOOD, 0.005)
        model.lathe((x, 3.74, b + 0.217), [(0.05, 0), (0, 0.001)], CHARCOAL, 12, axis=(0, 0, 1))
    # counter with a glass front
    zc = -0.60
    model.box((0, 0.50, zc), (4.8, 0.98, 0.62), "#6b4a3a", 0.02, div=0.6)
    model.box((0, 1.015, zc), (4.95, 0.05, 0.72), WOOD, 0.015, div=0.8)
    for x in (-1.55, 0, 1.55):
        model.box((x, 0.55, zc + 0.312), (1.36, 0.62, 0.012), "#a5713f", 0.004, mat="Window_Lit", solid=False)
        for i in range(7):  # dark shapes on two glass shelves: watches, cups, a small camera
            a, c = x - 0.56 + i * 0.185, 0.255 + 0.31 * (i % 2)
            if i % 3 == 0:
                model.lathe((a, c + 0.055, zc + 0.322), [(0.052, 0), (0.034, 0.004)], "#5b3826", 12, "Window_Lit", axis=(0, 0, 1))
            elif i % 3 == 1:
                model.box((a, c + 0.045, zc + 0.322), (0.13, 0.085, 0.006), "#63402a", 0, mat="Window_Lit", solid=False)
                model.lathe((a, c + 0.045, zc + 0.326), [(0.026, 0), (0, 0.002)], "#8a5c36", 9, "Window_Lit", axis=(0, 0, 1))
            else:
                model.box((a, c + 0.06, zc + 0.322), (0.05, 0.12, 0.006), "#553420", 0, mat="Window_Lit", solid=False)
        model.box((x, 0.55, zc + 0.325), (1.36, 0.012, 0.01), CREAM, 0, solid=False)
    model.box((-1.55, 1.16, zc - 0.02), (0.46, 0.24, 0.36), "#4b6a5e", 0.03)  # till
    model.box((-1.55, 1.31, zc - 0.10), (0.40, 0.12, 0.10), "#c9a860", 0.02)
    model.box((-1.55, 1.15, zc + 0.17), (0.34, 0.12, 0.02), CREAM, 0.01, turned("x", -25), solid=False)
    model.box((1.35, 1.085, zc), (0.62, 0.09, 0.26), "#3a2f2d", 0.03)  # a trumpet's case, full of noodles
    model.box((1.35, 1.24, zc - 0.15), (0.62, 0.26, 0.06), "#3a2f2d", 0.02, turned("x", -14))
    model.box((1.35, 1.135, zc), (0.54, 0.02, 0.20), "#8a4a3f", 0.005)
    model.lathe((1.35, 1.14, zc + 0.01), [(0, 0), (0.05, 0), (0.085, 0.09), (0.07, 0.095), (0, 0.085)], CREAM, 12)
    model.lathe((0.35, 1.04, zc + 0.05), [(0, 0), (0.06, 0), (0.065, 0.02), (0.05, 0.05), (0.01, 0.065), (0, 0.08)], "#d9b25c", 12, "Metal")
    pendant(model, -0.9, 2.72, -0.25, 4.6, "#4b6a5e")
    pendant(model, 1.1, 2.72, -0.25, 4.6, "#4b6a5e")
    stage(model, (-0.55, 0, 0.62, 28), (0.78, 0, -1.25, -8), (1.7, 0, 0.5, -45))
    model.mark("Door", (-3.0, 0, 1.4))

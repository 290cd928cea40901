"""Mrs. Pim's kitchen."""
import numpy as np

from kit.catalogue import place
from kit.details import disc, jar, panel
from kit.handwriting import pen
from kit.palette import CREAM, DARKWOOD, PAPER, PLUM_JAM, SAGE, TEAL, WALNUT, WOOD
from kit.rooms import curtain, pendant, picture, room, wall_window
from kit.staging import put

COPPER = "#b9703f"


@place()
def pim_kitchen(model):
    """Flat 2B: a copper pan, a radio, more jam than wall, and six empty spaces. Table and seats stand as in the kitchen of 5A."""
    w, d = 5.6, 4.0
    room(model, w, d, 2.75, "#b9977a", "#8a6650", planks="#7d5a45", skirt=DARKWOOD)
    b = -d / 2
    for x in np.arange(-2.7, 2.8, 0.3):
        model.sheet((x, 1.05, b + 0.004), (0.09, 0, 0), (0, 3.5, 0), 1, 5, "#ab8670")
    panel(model, w, 1, b, "#6f8a78", 1.0)
    put(model, "stove", -1.75, 0, b + 0.34)
    model.lathe((-1.31, 0.92, b + 0.36), [(0, 0), (0.17, 0), (0.23, 0.24), (0.215, 0.24), (0.21, 0.20)], COPPER, 16, "Metal")
    disc(model, (-1.31, 1.125, b + 0.36), 0.212, PLUM_JAM)
    model.tube([(-1.28, 1.10, b + 0.36), (-1.12, 1.42, b + 0.30)], 0.012, WOOD, 5)
    wall_window(model, -1.75, 1.85, 1.05, 1.05, b)
    for s in (-1, 1):
        curtain(model, -1.75 + s * 0.60, 1.88, 0.24, 1.2, b + 0.12, "#8f5a6a")

    # The dresser. The jars of the middle shelf have left their rings and their labels.
    x0 = 0.35
    model.box((x0, 0.45, b + 0.24), (1.80, 0.90, 0.44), TEAL, 0.02)
    for x in (-0.58, 0, 0.58):
        model.box((x0 + x, 0.45, b + 0.465), (0.52, 0.72, 0.014), "#356365", 0.006, solid=False)
    model.box((x0, 0.92, b + 0.25), (1.88, 0.04, 0.50), WOOD, 0.01)
    model.box((x0, 1.72, b + 0.05), (1.76, 1.56, 0.03), "#4a7472", 0.004, div=0.5)
    for s in (-1, 1):
        model.box((x0 + s * 0.88, 1.72, b + 0.16), (0.04, 1.58, 0.26), TEAL, 0.008)
    model.box((x0, 2.53, b + 0.17), (1.92, 0.07, 0.32), WOOD, 0.015)
    for k, y in enumerate((1.42, 1.76, 2.12)):
        model.box((x0, y, b + 0.17), (1.74, 0.03, 0.24), WOOD, 0.006)
        for i in range(10):
            x = x0 - 0.72 + i * 0.16
            if k == 1 and 2 <= i < 8:
                disc(model, (x, y + 0.016, b + 0.19), 0.056, "#5a3830", seg=10)
                model.box((x, y + 0.085, b + 0.067), (0.105, 0.14, 0.002), "#6a9490", 0, solid=False)
                model.box((x, y - 0.012, b + 0.293), (0.06, 0.06, 0.003), PAPER, 0, solid=False)
                pen(model, str(i - 1), (x, y - 0.012, b + 0.296), 0.04, PLUM_JAM)
            else:
                jar(model, x, y + 0.015, b + 0.19, (PLUM_JAM, "#b5763a", "#9c3f3c")[(i // 2 + k) % 3], 1.25)
    model.box((x0 + 0.50, 1.07, b + 0.26), (0.40, 0.26, 0.18), WALNUT, 0.04)
    disc(model, (x0 + 0.42, 1.07, b + 0.351), 0.08, "#d9c49a", (0, 0, 1))
    model.box((x0 + 0.60, 1.11, b + 0.352), (0.10, 0.05, 0.006), "#ffcf8a", 0, mat="Window_Lit", solid=False)
    model.lathe((x0 - 0.55, 0.94, b + 0.30), [(0, 0), (0.045, 0), (0.045, 0.17), (0.016, 0.23), (0.016, 0.30), (0, 0.30)], "#7a4a1f", 10)
    model.lathe((x0 - 0.42, 0.94, b + 0.34), [(0, 0), (0.025, 0), (0.004, 0.008), (0.004, 0.05), (0.026, 0.10), (0, 0.09)], "#d9a25c", 8)

    picture(model, 1.95, 1.85, 0.55, 0.68, b, ("#e3cfa8", PLUM_JAM, SAGE))
    put(model, "plant", 2.1, 0, b + 0.45)
    for i in range(3):
        model.lathe(
            (-0.85, 2.25 - i * 0.36, b + 0.02),
            [(0.13 - 0.015 * i, 0), (0.11 - 0.015 * i, 0.05), (0, 0.05)],
            COPPER,
            14,
            "Metal",
            axis=(0, 0, 1),
        )
    put(model, "table", 0.1, 0, 0.55)
    model.box((0.1, 0.74, 0.55), (1.33, 0.04, 0.81), CREAM, 0.008)
    for i in range(7):
        model.box((-0.44 + i * 0.18, 0.7405, 0.55), (0.06, 0.042, 0.814), "#c9a0a0", 0, solid=False)
    for x in (-0.45, 0.65):
        put(model, "chair", x, 0, -0.05)
    pendant(model, 0.1, 2.45, 0.55, 4.6, "#8f5a6a", 0.26, 4.6, 1.6)
    model.mark("HeroStand", (-1.0, 0, 0.4), 30)
    model.mark("Stand1", (1.2, 0, 0.4), -30)
    model.camera((0.1, 1.5, 5.4), (0.1, 1.6, 0))

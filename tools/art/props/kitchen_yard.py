"""The yard behind the prison's kitchen, and what lies about in it. All of it is seen from far above, so it is large and plain."""
import numpy as np

from kit.catalogue import prop
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, IRON, MUSTARD, STEEL, WOOD


@prop(ground=False, reach=0.6)
def kitchen_yard(model):
    """Mo's hatch is in the wall at z = -7.8."""
    model.sheet((-12, -0.02, 12), (24, 0, 0), (0, 0, -22), 8, 8, "#6f6b66")
    for row, z in enumerate(np.arange(-7.1, 8, 1.2)):
        for column, x in enumerate(np.arange(-3.6, 3.7, 1.2)):
            shade = ("#a39a8c", "#999184", "#aaa191")[(row * 2 + column * column) % 3]
            model.sheet((x - 0.57, 0, z + 0.57), (1.14, 0, 0), (0, 0, -1.14), 1, 1, shade)
    model.box((0, 5, -8.3), (20, 10, 1), "#a5705a", 0.02, div=2.5)
    model.box((0, 1.5, -7.78), (2.4, 1.5, 0.1), "#ffd9a8", 0.02, mat="Light")
    model.box((0, 0.75, -7.55), (2.8, 0.1, 0.6), STEEL, 0.02)
    write(model, "KITCHEN", (0, 2.75, -7.78), 0.5, CREAM)
    for x in (-4.2, -1.4, 1.4, 4.2):
        model.box((x, 5, -7.78), (1.2, 1.4, 0.08), CHARCOAL, 0.02)
        for bar in (-0.3, 0, 0.3):
            model.box((x + bar, 5, -7.72), (0.06, 1.4, 0.05), STEEL, 0)
    for side in (-1, 1):
        model.box((side * 4.9, 0.8, 0), (0.6, 1.6, 16), "#8b857c", 0.04, div=2.5, top=CREAM)
        model.box((side * 3.7, 0.4, -7.2), (0.9, 0.8, 0.9), WOOD, 0.03)


@prop(reach=0.2)
def pizza_in_box(model):
    model.box((0, 0.1, 0), (0.86, 0.2, 0.86), CREAM, 0.02)
    model.cyl((0, 0.2, 0), (0, 0.25, 0), 0.39, "#d9a05a", seg=14)
    model.cyl((0, 0.25, 0), (0, 0.265, 0), 0.33, MUSTARD, seg=14)
    for a in np.linspace(0, 2 * np.pi, 5, endpoint=False):
        x, z = 0.19 * np.cos(a), 0.19 * np.sin(a)
        model.cyl((x, 0.265, z), (x, 0.28, z), 0.07, CORAL, seg=7)


@prop(reach=0.2)
def rubbish_bag(model):
    model.lathe((0, 0, 0), [(0, 0), (0.34, 0.02), (0.42, 0.17), (0.32, 0.34), (0.07, 0.43), (0.15, 0.56), (0, 0.52)], "#35604f", 9)
    model.cyl((0, 0.41, 0), (0, 0.46, 0), 0.09, IRON, seg=7)


@prop(ground=False, reach=0.05)
def pudding_token(model):
    model.cyl((0, 0, -0.04), (0, 0, 0.04), 0.3, "#ffc93c", seg=14, mat="Light")
    model.cyl((0, 0, -0.05), (0, 0, 0.05), 0.2, "#e09a1c", seg=14, mat="Light")

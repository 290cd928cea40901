"""Furniture of homes."""
import numpy as np

from kit.catalogue import prop
from kit.details import legs, pillow
from kit.palette import CORAL, CREAM, DARKWOOD, IRON, MUSTARD, PLUM, STEEL, TEAL, WALNUT, WOOD
from kit.sdf import cuboid
from kit.space import V, turned


@prop(reach=0.3)
def sofa(model):
    """Seat 0.46 m high; sitters at Seat0..Seat2."""
    c, d = PLUM, "#6a3f56"
    legs(model, 1.95, 0.86, 0.12, DARKWOOD, 0.06)
    model.box((0, 0.21, 0.0), (2.00, 0.20, 0.88), d, 0.05)
    model.soft(
        lambda P: cuboid(P @ turned("x", 8), V(0, 0.56, -0.36) @ turned("x", 8), V(0.99, 0.31, 0.10), 0.09),
        (-1.1, 0.15, -0.65),
        (1.1, 1.0, -0.1),
        0.065,
        700,
        c,
    )
    for x in (-1, 1):
        model.soft(
            lambda P, x=x: cuboid(P, V(x * 0.96, 0.38, 0.02), V(0.10, 0.245, 0.44), 0.09),
            (x * 0.96 - 0.2, 0.05, -0.55),
            (x * 0.96 + 0.2, 0.75, 0.6),
            0.05,
            420,
            c,
        )
        model.soft(
            lambda P, x=x: cuboid(P, V(x * 0.425, 0.385, 0.05), V(0.418, 0.078, 0.385), 0.06)
            - 0.010 * np.cos(np.clip((P[:, 0] - x * 0.425) * 3, -1.5, 1.5)) * (P[:, 1] > 0.4),
            (x * 0.425 - 0.5, 0.25, -0.4),
            (x * 0.425 + 0.5, 0.55, 0.5),
            0.045,
            420,
            "#8d5a76",
        )
    pillow(model, (-0.68, 0.60, -0.16), (0.40, 0.15, 0.38), MUSTARD, turned("x", 68) @ turned("y", 8))
    for i, x in enumerate((-0.55, 0, 0.55)):
        model.mark("Seat%d" % i, (x, 0, -0.02))


@prop(reach=0.25)
def table(model):
    model.box((0, 0.735, 0), (1.30, 0.045, 0.78), WOOD, 0.016)
    model.box((0, 0.67, 0), (1.14, 0.08, 0.62), WALNUT, 0.01)
    legs(model, 1.20, 0.68, 0.69, WALNUT, 0.075)


@prop(reach=0.25)
def chair(model):
    """Seat 0.46 m; a sitter shares its origin."""
    legs(model, 0.42, 0.42, 0.43, DARKWOOD, 0.045)
    model.box((0, 0.445, 0), (0.44, 0.04, 0.43), WOOD, 0.018)
    model.box((0, 0.470, 0), (0.39, 0.022, 0.38), CORAL, 0.010)
    for x in (-1, 1):
        model.tube([(x * 0.185, 0.44, -0.195), (x * 0.190, 0.70, -0.225), (x * 0.180, 0.93, -0.262)], 0.017, DARKWOOD, 7)
    for y, z in ((0.66, -0.222), (0.76, -0.236), (0.88, -0.254)):
        model.box((0, y, z), (0.38, 0.055, 0.020), WOOD, 0.008, turned("x", 8))


@prop(reach=0.25)
def door(model):
    """Frame 1.0 x 2.1 m; node Leaf turns about its hinge (at +X)."""
    for x in (-0.50, 0.50):
        model.box((x, 1.06, 0), (0.09, 2.12, 0.16), CREAM, 0.012)
    model.box((0, 2.14, 0), (1.09, 0.10, 0.17), CREAM, 0.012)
    model.part_node("Leaf", (0.45, 0, 0))
    model.box((0, 1.045, 0), (0.895, 2.07, 0.045), TEAL, 0.008)
    for y, h in ((1.50, 0.82), (0.52, 0.68)):
        for z in (-1, 1):
            model.box((0, y, z * 0.024), (0.62, h, 0.014), "#35605f", 0.006)
            model.box((0, y, z * 0.030), (0.50, h - 0.12, 0.012), TEAL, 0.006)
    for z in (-1, 1):
        model.cyl((-0.37, 1.0, z * 0.02), (-0.37, 1.0, z * 0.065), 0.012, MUSTARD, seg=8, mat="Metal")
        model.tube([(-0.37, 1.0, z * 0.065), (-0.26, 1.0, z * 0.065)], 0.011, MUSTARD, 7, "Metal")
    model.part_node(None, (0, 0, 0))


@prop(reach=0.25)
def wardrobe(model):
    model.box((0, 1.0, 0), (1.20, 1.92, 0.56), WOOD, 0.02)
    for x in (-1, 1):
        model.box((x * 0.292, 1.02, 0.286), (0.565, 1.78, 0.022), "#c8966a", 0.008)
        model.box((x * 0.292, 1.02, 0.300), (0.42, 1.50, 0.010), WOOD, 0.004)
        model.cyl((x * 0.045, 1.0, 0.295), (x * 0.045, 1.0, 0.330), 0.014, MUSTARD, seg=8, mat="Metal")
    model.box((0, 1.985, 0.01), (1.28, 0.05, 0.62), WALNUT, 0.014)
    legs(model, 1.1, 0.5, 0.06, DARKWOOD, 0.07)


@prop(reach=0.2)
def fridge(model):
    model.box((0, 0.89, 0), (0.66, 1.72, 0.64), "#dfe6e2", 0.05)
    model.box((0, 1.22, 0.322), (0.64, 0.010, 0.012), "#9aa8a8", 0)
    for y, h in ((1.45, 0.30), (0.90, 0.42)):
        model.tube(
            [(-0.27, y - h / 2, 0.325), (-0.27, y - h / 2, 0.365), (-0.27, y + h / 2, 0.365), (-0.27, y + h / 2, 0.325)],
            0.010,
            STEEL,
            6,
            "Metal",
        )
    model.box((0.10, 1.42, 0.324), (0.10, 0.12, 0.006), MUSTARD, 0.002, turned("z", 6))
    model.box((0.20, 1.30, 0.324), (0.07, 0.09, 0.006), CORAL, 0.002, turned("z", -8))


@prop(reach=0.2)
def stove(model):
    model.box((0, 0.45, 0), (1.50, 0.86, 0.60), CREAM, 0.015)
    model.box((0, 0.895, 0), (1.54, 0.035, 0.64), WOOD, 0.010)
    for x in (-0.50, 0, 0.50):
        model.box((x, 0.46, 0.304), (0.46, 0.70, 0.014), "#d8cbb4", 0.006)
        model.box((x, 0.74, 0.316), (0.16, 0.016, 0.014), IRON, 0.004)
    model.box((0.44, 0.914, 0), (0.52, 0.010, 0.44), IRON, 0.004)
    for x, z in ((0.32, 0.1), (0.56, 0.1), (0.32, -0.1), (0.56, -0.1)):
        model.lathe((x, 0.918, z), [(0, 0), (0.07, 0), (0.07, 0.008), (0.05, 0.008), (0, 0.004)], "#2a2a31", 12)
    model.lathe((0.32, 0.926, -0.10), [(0, 0), (0.085, 0.004), (0.095, 0.11), (0.088, 0.115), (0.08, 0.02), (0, 0.016)], CORAL, 14)
    model.box((-0.42, 0.915, 0), (0.46, 0.006, 0.36), STEEL, 0.002, mat="Metal")
    model.tube([(-0.42, 0.91, -0.20), (-0.42, 1.12, -0.20), (-0.42, 1.16, -0.12), (-0.42, 1.10, -0.06)], 0.012, STEEL, 6, "Metal")


@prop(reach=0.2)
def tv(model):
    model.box((0, 0.24, 0), (1.35, 0.34, 0.38), WOOD, 0.015)
    legs(model, 1.25, 0.34, 0.08, DARKWOOD, 0.05)
    for x in (-0.33, 0.33):
        model.box((x, 0.25, 0.192), (0.60, 0.25, 0.012), WALNUT, 0.005)
    model.box((0, 0.43, 0), (0.34, 0.02, 0.20), IRON, 0.006)
    model.box((0, 0.50, -0.02), (0.06, 0.14, 0.03), IRON, 0.006)
    model.box((0, 0.84, 0), (1.08, 0.64, 0.045), "#25262e", 0.012)
    model.box((0, 0.845, 0.0255), (1.02, 0.575, 0.006), "#5f8fa0", 0.001, mat="Screen")


@prop(reach=0.15)
def rug(model):
    model.lathe((0, 0, 0), [(1.10, 0), (1.10, 0.012), (0.98, 0.014)], "#dfccac", 36)
    model.lathe((0, 0, 0), [(0.98, 0.014), (0.86, 0.015)], "#b0614b", 36)
    model.lathe((0, 0, 0), [(0.86, 0.015), (0.52, 0.016)], "#dfccac", 36)
    model.lathe((0, 0, 0), [(0.52, 0.016), (0, 0.017)], "#c4924a", 30)
    model.lathe((0, 0, 0), [(0.80, 0.015), (0, 0.016)], "#9a5f48", 32)


@prop(reach=0.3)
def shelf(model):
    """Heavy rack with goods."""
    for x in (-1, 1):
        for z in (-1, 1):
            model.box((x * 1.05, 1.2, z * 0.36), (0.06, 2.4, 0.06), "#4a6468", 0.006)
        model.tube([(x * 1.05, 0.3, -0.36), (x * 1.05, 1.2, 0.36), (x * 1.05, 2.1, -0.36)], 0.012, "#4a6468", 4)
    for y in (0.20, 1.00, 1.80):
        model.box((0, y, 0), (2.12, 0.06, 0.80), "#8a6a4e", 0.006)
    rs = np.random.RandomState(4)
    for y in (0.23, 1.03, 1.83):
        x = -0.95
        while x < 0.75:
            w, h, d = rs.uniform(0.28, 0.46), rs.uniform(0.24, 0.50), rs.uniform(0.40, 0.62)
            model.box(
                (x + w / 2, y + h / 2, rs.uniform(-0.05, 0.05)),
                (w, h, d),
                ("#b48a62", "#b98556", "#bf986f", "#9aa58f")[rs.randint(4)],
                0.008,
            )
            model.box((x + w / 2, y + h + 0.001, 0), (0.05, 0.003, d), "#e4cfa4", 0, solid=False)
            x += w + rs.uniform(0.03, 0.12)


@prop(reach=0.2)
def mirror(model):
    R = turned("x", -7)
    model.box((0, 0.95, 0), (0.72, 1.82, 0.05), WOOD, 0.02, R)
    model.box((0, 0.95, 0.030), (0.60, 1.68, 0.008), "#b9d0d8", 0.003, R, mat="Window_Dark")
    model.tube([(-0.2, 1.5, -0.05), (-0.2, 0.02, -0.42)], 0.016, DARKWOOD, 6)
    model.tube([(0.2, 1.5, -0.05), (0.2, 0.02, -0.42)], 0.016, DARKWOOD, 6)


@prop(reach=0.25)
def cloth_table(model):
    """Razor's: the cloth is always clean. Its top is 0.78 m high."""
    legs(model, 1.1, 0.62, 0.72, WALNUT, 0.07)
    model.box((0, 0.67, 0), (1.22, 0.22, 0.72), "#f2ecdf", 0.02, div=0.3)
    model.box((0, 0.60, 0), (1.226, 0.02, 0.726), TEAL, 0, solid=False)


@prop(reach=0.2)
def lit_door(model):
    """Stands against a wall, with the light of the next room behind its Leaf."""
    door(model)
    model.sheet((-0.46, 0, -0.05), (0.92, 0, 0), (0, 2.1, 0), 1, 1, "#e9b56c", "Window_Lit")

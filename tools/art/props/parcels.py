"""Boxes and bags that are delivered."""
import numpy as np

from kit.catalogue import prop
from kit.details import disc
from kit.lettering import write
from kit.palette import CARTON, CHARCOAL, CORAL, CREAM, IRON, NAVY, PALE_CARTON, PAPER, TEAL, WALNUT, WOOD
from kit.sdf import cuboid
from kit.space import smoothstep, turned


@prop(reach=0.12)
def delivery_box(model):
    """34 x 26 x 30 cm; origin under its middle. Fits the hands of the box clips."""
    model.box((0, 0.13, 0), (0.34, 0.26, 0.30), "#b48a62", 0.008)
    model.box((0, 0.2605, 0), (0.060, 0.004, 0.302), "#e4cfa4", 0.001, solid=False)
    model.box((0, 0.215, 0.1505), (0.060, 0.092, 0.003), "#e4cfa4", 0.001, solid=False)
    model.box((0.095, 0.10, 0.1510), (0.090, 0.070, 0.003), "#f3ece0", 0.001, solid=False)
    for y in (0.115, 0.100, 0.085):
        model.box((0.095, y, 0.1530), (0.066, 0.006, 0.001), IRON, 0, solid=False)
    model.box((-0.095, 0.090, 0.1510), (0.046, 0.046, 0.003), CORAL, 0.001, solid=False)


@prop(reach=0.01)
def box_note(model):
    """On a delivery box: who stood next to its keeper, in biro."""
    for x, side, neighbour in ((-0.098, "LEFT", "A COUGH"), (0.098, "RIGHT", "COLD HANDS")):
        write(model, side, (x, 0.225, 0.1515), 0.0125, NAVY)
        write(model, neighbour, (x, 0.205, 0.1515), 0.0125, NAVY)


@prop(reach=0.15)
def delivery_bag(model):
    """Square back bag; hangs on PropBack (origin at the back panel's middle)."""
    model.box((0, 0, -0.17), (0.40, 0.42, 0.32), TEAL, 0.03)
    model.box((0, 0.212, -0.17), (0.40, 0.014, 0.32), NAVY, 0.006)
    model.box((0, 0.02, -0.332), (0.26, 0.16, 0.006), CREAM, 0.002)
    model.box((0, 0.02, -0.336), (0.15, 0.045, 0.004), CORAL, 0.001)
    model.box((0, -0.16, -0.332), (0.40, 0.022, 0.004), "#f6ecd2", 0.001)


@prop(reach=0.25)
def crate(model):
    model.box((0, 0.30, 0), (0.72, 0.54, 0.72), WALNUT, 0.006)
    for y in (0.04, 0.22, 0.40, 0.56):
        for z in (-1, 1):
            model.box((0, y, z * 0.365), (0.76, 0.12 if y > 0.05 and y < 0.5 else 0.07, 0.024), WOOD, 0.006)
            model.box((z * 0.365, y, 0), (0.024, 0.12 if y > 0.05 and y < 0.5 else 0.07, 0.70), WOOD, 0.006)
    for x in (-1, 1):
        for z in (-1, 1):
            model.box((x * 0.355, 0.30, z * 0.378), (0.07, 0.60, 0.022), "#c8966a", 0.005)
            model.box((x * 0.378, 0.30, z * 0.355), (0.022, 0.60, 0.07), "#c8966a", 0.005)


@prop(reach=0.2)
def barrel(model):
    model.lathe(
        (0, 0, 0),
        [
            (0, 0),
            (0.28, 0),
            (0.29, 0.02),
            (0.285, 0.27),
            (0.30, 0.285),
            (0.30, 0.305),
            (0.285, 0.32),
            (0.285, 0.57),
            (0.30, 0.585),
            (0.30, 0.605),
            (0.285, 0.62),
            (0.29, 0.86),
            (0.27, 0.87),
            (0.26, 0.85),
            (0, 0.85),
        ],
        "#4f7a8a",
        16,
    )


@prop(reach=0.15)
def blue_bag(model):
    """The hospital bag, zipped."""
    f = lambda P: cuboid(P, (0, 0.158, 0), (0.27, 0.155, 0.130), 0.105) + 0.004 * np.sin(P[:, 0] * 30) * smoothstep(0.30, 0.05, P[:, 1])
    model.soft(f, (-0.34, -0.05, -0.2), (0.34, 0.38, 0.2), 0.026, 420, "#3a6a8c")
    model.tube([(-0.235, 0.262, 0), (-0.17, 0.308, 0), (0.17, 0.308, 0), (0.235, 0.262, 0)], 0.0075, "#c9d6d4", 5)
    model.box((0.245, 0.245, 0), (0.02, 0.035, 0.012), "#c9d6d4", 0.003)
    for z in (-1, 1):
        a = np.linspace(0, np.pi, 9)
        model.tube(np.stack([0.115 * np.cos(a), 0.285 + 0.15 * np.sin(a), z * (0.085 - 0.05 * np.sin(a))], 1), 0.011, CHARCOAL, 5)
        for x in (-0.115, 0.115):
            model.tube([(x, 0.29, z * 0.085), (x, 0.20, z * 0.128), (x, 0.04, z * 0.128)], 0.012, CHARCOAL, 4)


@prop(reach=0.2)
def box_holes(model):
    """Carton with air holes: something inside breathes. The lid is its own node."""
    model.box((0, 0.22, 0), (0.60, 0.44, 0.46), CARTON, 0.008)
    for x in (-0.17, -0.05, 0.07, 0.19):
        for y in (0.28, 0.35):
            model.lathe((x, y, 0.2305), [(0.016, 0), (0, 0.001)], "#2a1d18", 8, axis=(0, 0, 1))
    model.part_node("Lid", (0, 0.44, -0.23))
    model.box((0, 0.450, 0), (0.62, 0.022, 0.48), PALE_CARTON, 0.006)
    model.part_node(None, (0, 0, 0))


@prop(reach=0.12)
def hill_box(model):
    """As delivery_box, with the green sticker on both long sides."""
    model.box((0, 0.13, 0), (0.34, 0.26, 0.30), CARTON, 0.008)
    model.box((0, 0.2605, 0), (0.06, 0.004, 0.302), "#e4cfa4", 0.001, solid=False)
    for axis in ((0, 0, 1), (0, 0, -1), (1, 0, 0), (-1, 0, 0)):
        model.lathe((axis[0] * 0.171, 0.15, axis[2] * 0.151), [(0.055, 0), (0, 0.001)], "#3fa062", 14, axis=axis)


@prop(reach=0.1)
def desk_box(model):
    """An open delivery_box. Things lie on the files inside it, 0.18 m up."""
    model.box((0, 0.09, 0), (0.33, 0.18, 0.29), "#6f5138", 0.002)
    for s in (-1, 1):
        model.box((0, 0.13, s * 0.147), (0.34, 0.26, 0.006), CARTON, 0.002, solid=False)
        model.box((s * 0.167, 0.13, 0), (0.006, 0.26, 0.30), CARTON, 0.002, solid=False)
        model.box((s * 0.225, 0.275, 0), (0.125, 0.005, 0.29), PALE_CARTON, 0.002, turned("z", s * 14), solid=False)
    model.box((0, 0.205, 0.168), (0.33, 0.005, 0.115), PALE_CARTON, 0.002, turned("x", 70), solid=False)
    model.box((0.105, 0.192, -0.075), (0.075, 0.024, 0.058), "#7fb5a0", 0.008)
    disc(model, (0.105, 0.2045, -0.075), 0.018, PAPER)

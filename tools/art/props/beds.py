"""Beds and what lies on them."""
import numpy as np

from kit.catalogue import prop
from kit.details import legs, pillow
from kit.palette import CHARCOAL, CORAL, CREAM, DARKWOOD, RUBBER, STEEL, WALNUT, WOOD, WOOL
from kit.sdf import cuboid, ellipsoid, smin
from kit.space import V


@prop(reach=0.3)
def bed(model):
    """Mattress top 0.52 m; origin under its middle, head end towards -Z (fits M_Lie_Idle)."""
    model.box((0, 0.20, 0.02), (1.50, 0.16, 2.10), WOOD, 0.02)
    legs(model, 1.50, 2.10, 0.13, DARKWOOD, 0.06)
    model.box((0, 0.55, -1.05), (1.56, 0.90, 0.07), WOOD, 0.03)
    model.box((0, 0.70, -1.010), (1.36, 0.44, 0.03), WALNUT, 0.02)
    model.box((0, 0.395, 0.02), (1.42, 0.25, 2.02), CREAM, 0.07)
    model.soft(
        lambda P: cuboid(P, V(0, 0.430 + 0.0, 0.44), V(0.745, 0.105, 0.62), 0.07)
        - 0.008 * np.sin(P[:, 0] * 9 + P[:, 2] * 4) * (P[:, 1] > 0.45),
        (-0.85, 0.25, -0.3),
        (0.85, 0.62, 1.15),
        0.048,
        1100,
        "#c99a4c",
    )
    model.box((0, 0.528, -0.185), (1.49, 0.040, 0.16), CREAM, 0.018)
    pillow(model, (-0.36, 0.565, -0.74), (0.58, 0.17, 0.40), "#f6efe2")
    pillow(model, (0.36, 0.565, -0.74), (0.58, 0.17, 0.40), "#f6efe2")
    model.mark("Lie", (0, 0, 0))


@prop(reach=0.3)
def hospital_bed(model):
    """Mattress top 0.52 m, rails down on its left side."""
    model.box((0, 0.30, 0), (0.86, 0.05, 2.02), STEEL, 0.012, mat="Metal")
    model.box((0, 0.43, 0), (0.84, 0.18, 1.96), "#d9e4e4", 0.05)
    for x in (-1, 1):
        for z in (-1, 1):
            model.tube([(x * 0.36, 0.30, z * 0.80), (x * 0.36, 0.10, z * 0.80)], 0.020, STEEL, 7, "Metal")
            model.cyl((x * 0.36 - 0.018, 0.055, z * 0.80), (x * 0.36 + 0.018, 0.055, z * 0.80), 0.055, RUBBER, seg=12)
    for z, h in ((-1.02, 0.96), (1.02, 0.76)):
        model.tube(
            [(-0.42, 0.28, z), (-0.42, h - 0.06, z), (-0.36, h, z), (0.36, h, z), (0.42, h - 0.06, z), (0.42, 0.28, z)],
            0.020,
            STEEL,
            7,
            "Metal",
        )
        model.box((0, (h + 0.42) / 2, z), (0.80, h - 0.50, 0.028), "#cfdcda", 0.012)
    for x, y in ((-0.455, 0.78), (0.455, 0.50)):
        model.tube([(x, y - 0.22, -0.55), (x, y, -0.50), (x, y, 0.25), (x, y - 0.22, 0.30)], 0.014, STEEL, 6, "Metal")
        for z in (-0.25, 0):
            model.tube([(x, y - 0.20, z), (x, y, z)], 0.009, STEEL, 5, "Metal")
    model.soft(
        lambda P: cuboid(P, V(0, 0.455, 0.34), V(0.445, 0.085, 0.66), 0.055)
        - 0.006 * np.sin(P[:, 0] * 12 + P[:, 2] * 5) * (P[:, 1] > 0.47),
        (-0.55, 0.3, -0.45),
        (0.55, 0.6, 1.1),
        0.04,
        900,
        "#7fb0ac",
    )
    pillow(model, (0, 0.560, -0.72), (0.56, 0.15, 0.38), "#f7f4ee")
    model.mark("Lie", (0, 0, 0))


@prop(ground=False, reach=0.08)
def folded_blanket(model):
    for k in range(3):
        model.box((0, -0.05 + k * 0.045, 0), (0.4 - 0.01 * k, 0.05, 0.3), WOOL, 0.022)
    model.box((0.1, -0.004, 0), (0.04, 0.144, 0.304), CORAL, 0.018, solid=False)


@prop(ground=False, reach=0.1)
def duvet(model):
    """Over a sleeper in M_Sleep; the origin is the bed's, and he lies 0.3 m to the side."""
    cover(model, (0.3,))


@prop(ground=False, reach=0.1)
def duvet_for_two(model):
    """As duvet, with a sleeper on either side."""
    cover(model, (0.315, -0.315))


def cover(model, sleepers):
    def f(P):
        surface = cuboid(P, V(0, 0.50, 0.32), V(0.76, 0.07, 0.76), 0.06)
        for x in sleepers:
            body = smin(ellipsoid(P, (x, 0.58, 0.22), (0.42, 0.26, 0.95)), ellipsoid(P, (x, 0.60, 0.88), (0.28, 0.17, 0.2)), 0.06)
            surface = smin(surface, body, 0.14)
        return surface - 0.006 * np.sin(P[:, 0] * 11 + P[:, 2] * 5)

    model.soft(lambda P: np.maximum(f(P), -0.36 - P[:, 2]), (-0.9, 0.3, -0.5), (0.9, 0.95, 1.3), 0.04, 1200, "#c99a4c")
    model.soft(lambda P: np.maximum(f(P) - 0.016, np.abs(P[:, 2] + 0.29) - 0.10), (-0.9, 0.3, -0.5), (0.9, 0.95, -0.1), 0.025, 700, CREAM)


def over_knees(model, color):
    """For somebody on a chair; the origin is the chair's."""

    def f(P):
        lap = smin(cuboid(P, V(0, 0.56, 0.24), V(0.25, 0.115, 0.25), 0.10), cuboid(P, V(0, 0.40, 0.43), V(0.24, 0.22, 0.07), 0.06), 0.08)
        return smin(lap, ellipsoid(P, (0, 0.66, 0.06), (0.23, 0.13, 0.14)), 0.10) - 0.007 * np.sin(P[:, 0] * 34 + P[:, 1] * 6)

    model.soft(f, (-0.42, 0.05, -0.25), (0.42, 1.12, 0.65), 0.03, 900, color)


@prop(ground=False, reach=0.1)
def ward_blanket(model):
    over_knees(model, "#c99a4c")


@prop(ground=False, reach=0.1)
def coat_on_knees(model):
    """Wren's."""
    over_knees(model, "#6f7a80")
    for y in (0.34, 0.44, 0.54):
        model.lathe((0.05, y, 0.5), [(0.016, 0), (0, 0.01)], CHARCOAL, 8, axis=(0, 0, 1))


@prop(ground=False, reach=0.1)
def pulled_up_blanket(model):
    """From the chin to the ankles of a sleeper on a hospital bed, whose origin it shares."""
    model.soft(lambda P: cuboid(P, V(0, 0.62, 0.1), V(0.4, 0.25, 0.56), 0.16), (-0.5, 0.3, -0.6), (0.5, 1, 0.8), 0.04, 600, "#7fb0ac")

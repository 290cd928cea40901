"""Razor's trade."""
import numpy as np

from kit.catalogue import prop
from kit.details import wall_disc
from kit.palette import CHARCOAL, CREAM, DARKWOOD, MUSTARD, STEEL, WHITE
from kit.space import smoothstep, turned
from kit.surfaces import grid_mesh


@prop(ground=False, reach=0.05)
def scissors(model):
    """Razor's; they point along the fingers."""
    for s in (-1, 1):
        model.tube(
            [(s * 0.004, 0.030, 0.018), (s * 0.010, 0.085, 0.018), (s * 0.006, 0.165, 0.018)],
            (0.0055, 0.0060, 0.0008),
            "#c3cdca",
            4,
            "Metal",
        )
        model.tube([(s * 0.004, 0.034, 0.018), (-s * 0.012, -0.004, 0.018)], 0.0045, "#c3cdca", 4, "Metal")
        a = np.linspace(0, 2 * np.pi, 11)
        model.tube(
            np.stack([-s * 0.021 + 0.014 * np.cos(a), -0.022 + 0.019 * np.sin(a), np.full(11, 0.018)], 1), 0.0042, CHARCOAL, 4, closed=True
        )
    model.lathe((0, 0.036, 0.020), [(0.006, 0), (0, 0.003)], MUSTARD, 7, "Metal", axis=(0, 0, 1))


@prop(reach=0.2)
def barber_chair(model):
    """Seat 0.52 m at its origin's height; Seat fits the sitting clips."""
    model.lathe((0, 0, 0), [(0, 0), (0.27, 0), (0.27, 0.03), (0.12, 0.07), (0.055, 0.09), (0.055, 0.36), (0, 0.36)], STEEL, 18, "Metal")
    model.box((0, 0.405, 0.02), (0.56, 0.10, 0.52), "#7a3f36", 0.04)
    model.box((0, 0.45, 0.02), (0.50, 0.04, 0.46), "#8a4a3f", 0.018)
    model.box((0, 0.78, -0.245), (0.54, 0.62, 0.11), "#7a3f36", 0.045, turned("x", -7))
    model.box((0, 0.80, -0.19), (0.40, 0.46, 0.05), "#8a4a3f", 0.02, turned("x", -7))
    model.box((0, 1.19, -0.285), (0.26, 0.16, 0.08), "#7a3f36", 0.035)
    for x in (-1, 1):
        model.box((x * 0.315, 0.62, 0.03), (0.075, 0.045, 0.42), CREAM, 0.02)
        model.box((x * 0.315, 0.50, 0.03), (0.03, 0.20, 0.06), STEEL, 0.008, mat="Metal")
    model.box((0, 0.13, 0.46), (0.40, 0.025, 0.16), STEEL, 0.008, turned("x", 24), mat="Metal")
    model.tube([(0, 0.30, 0.20), (0, 0.16, 0.40)], 0.022, STEEL, 6, "Metal")
    model.mark("Seat", (0, 0, 0))


@prop(ground=False, reach=0.1)
def barber_towel(model):
    """Hangs from the neck over the knees of somebody who sits: parent it to the bone Chest."""
    # Height, half width, half depth, and how far forward the middle lies.
    rings = np.array(
        [
            (-0.36, 0.335, 0.37, 0.17),
            (-0.17, 0.325, 0.36, 0.165),
            (0.0, 0.305, 0.235, 0.065),
            (0.14, 0.265, 0.155, 0.012),
            (0.215, 0.185, 0.128, 0.005),
            (0.268, 0.122, 0.116, 0.005),
            (0.294, 0.066, 0.068, 0.005),
        ]
    )
    height, width, depth, forward = rings.T[..., None]
    around = np.linspace(0, 2 * np.pi, 40, endpoint=False)
    folds = 1 + 0.035 * np.cos(around * 10) * smoothstep(0.15, -0.25, height)
    points = np.stack(np.broadcast_arrays(width * folds * np.sin(around), height, forward + depth * folds * np.cos(around)), -1)
    model.surface(grid_mesh(points, wrap=True), WHITE)


@prop(ground=False, reach=0.05)
def hand_mirror(model):
    model.tube([(0, -0.03, 0.015), (0, 0.1, 0.015)], 0.011, DARKWOOD, 6)
    model.lathe((0, 0.19, 0.005), [(0, 0), (0.105, 0), (0.105, 0.016), (0, 0.016)], DARKWOOD, 18, axis=(0, 0, 1))
    wall_disc(model, (0, 0.19, 0.022), 0.09, "#c4e0e2", "Screen", 18)

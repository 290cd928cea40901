"""Furniture of shops, bars and workshops."""
import numpy as np

from kit.catalogue import prop
from kit.details import jar, legs, upright_disc
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, DARKWOOD, IRON, MUSTARD, NAVY, PLUM, RUBBER, SAGE, STEEL, TEAL, WALNUT, WOOD
from kit.rooms import curtain
from kit.sdf import smax
from kit.space import turned


@prop(reach=0.2)
def tyres(model):
    for i in range(3):
        model.lathe(
            (0.015 * (i % 2), i * 0.185, 0.01 * i),
            [(0.20, 0), (0.29, 0), (0.33, 0.03), (0.33, 0.15), (0.29, 0.18), (0.20, 0.18), (0.19, 0.09), (0.20, 0)],
            RUBBER,
            18,
        )


@prop(reach=0.2)
def tool_bench(model):
    model.box((0, 0.86, 0), (1.80, 0.07, 0.70), WOOD, 0.012)
    for x in (-1, 1):
        model.box((x * 0.78, 0.42, 0), (0.10, 0.82, 0.60), CORAL, 0.012)
    model.box((0, 0.22, -0.02), (1.50, 0.05, 0.55), WALNUT, 0.01)
    model.box((0, 1.45, -0.33), (1.80, 1.0, 0.04), "#c8b48e", 0.01)
    for i, (x, y, l, c) in enumerate(
        (
            (-0.7, 1.62, 0.34, STEEL),
            (-0.52, 1.60, 0.28, CORAL),
            (-0.36, 1.62, 0.36, IRON),
            (-0.18, 1.58, 0.24, MUSTARD),
            (0.02, 1.60, 0.30, STEEL),
        )
    ):
        model.box((x, y - l / 2, -0.30), (0.030, l, 0.022), c, 0.006)
        model.box((x, y + 0.01, -0.30), (0.080, 0.05, 0.026), STEEL, 0.008)
    model.lathe((0.45, 1.58, -0.30), [(0.10, 0), (0.12, 0.0), (0.12, 0.02), (0.10, 0.02)], IRON, 16, axis=(0, 0, 1))
    model.box((0.45, 0.98, 0.05), (0.44, 0.20, 0.24), "#b8513f", 0.012)
    model.tube([(0.30, 1.08, 0.05), (0.33, 1.14, 0.05), (0.57, 1.14, 0.05), (0.60, 1.08, 0.05)], 0.010, IRON, 5)
    model.box((-0.55, 0.94, 0.12), (0.14, 0.09, 0.20), IRON, 0.02)


@prop(reach=0.2)
def clothes_rail(model):
    for x in (-1, 1):
        model.tube([(x * 0.70, 0.04, -0.25), (x * 0.70, 0.04, 0.25)], 0.018, IRON, 7)
        model.tube([(x * 0.70, 0.04, 0), (x * 0.70, 1.62, 0)], 0.016, IRON, 7)
    model.tube([(-0.74, 1.62, 0), (0.74, 1.62, 0)], 0.016, IRON, 7)
    for i, c in enumerate((CORAL, CREAM, TEAL, MUSTARD, NAVY, PLUM, SAGE, "#c9a27e")):
        x = -0.58 + i * 0.165
        model.tube([(x, 1.66, 0), (x + 0.015, 1.68, 0.015), (x, 1.60, 0), (x, 1.555, 0)], 0.004, STEEL, 4, "Metal")
        L = 0.60 + 0.16 * (i % 3)

        def f(P, x=x, L=L):
            t = np.clip((1.56 - P[:, 1]) / L, 0, 1)
            w = 0.20 - 0.13 * np.clip(1 - (1.56 - P[:, 1]) / 0.10, 0, 1) + 0.03 * t
            return (
                smax(np.hypot((P[:, 0] - x) / 0.026, P[:, 2] / w) * 0.026 - 0.026, np.maximum(P[:, 1] - 1.56, 1.56 - L - P[:, 1]), 0.01)
                * 0.8
            )

        model.soft(f, (x - 0.06, 1.5 - L, -0.28), (x + 0.06, 1.62, 0.28), 0.040, 170, c)


@prop(reach=0.2)
def desk(model):
    """Office desk with a screen."""
    model.box((0, 0.73, 0), (1.50, 0.04, 0.75), "#c8b48e", 0.010)
    for x in (-1, 1):
        model.box((x * 0.70, 0.36, 0), (0.05, 0.70, 0.68), IRON, 0.01)
    model.box((-0.45, 0.42, 0.02), (0.40, 0.56, 0.62), "#d8cbb4", 0.01)
    for y in (0.24, 0.43, 0.62):
        model.box((-0.45, y, 0.335), (0.37, 0.16, 0.014), CREAM, 0.005)
        model.box((-0.45, y + 0.04, 0.346), (0.10, 0.014, 0.014), IRON, 0.004)
    model.box((0.12, 0.76, -0.16), (0.24, 0.015, 0.16), IRON, 0.005)
    model.box((0.12, 0.84, -0.18), (0.04, 0.18, 0.025), IRON, 0.005)
    model.box((0.12, 1.06, -0.15), (0.62, 0.38, 0.030), "#25262e", 0.01)
    model.box((0.12, 1.06, -0.133), (0.57, 0.33, 0.003), "#6fa0ac", 0.001, mat="Screen")
    model.box((0.12, 0.757, 0.12), (0.42, 0.015, 0.14), "#e6ebe8", 0.005)
    model.lathe((0.56, 0.75, 0.12), [(0, 0), (0.035, 0.002), (0.04, 0.09), (0.033, 0.09), (0.03, 0.01), (0, 0.01)], CORAL, 12)


@prop(reach=0.15)
def bar_stool(model):
    model.lathe((0, 0, 0), [(0, 0), (0.20, 0), (0.20, 0.015), (0.03, 0.04), (0.025, 0.68), (0, 0.68)], IRON, 12)
    model.lathe((0, 0.68, 0), [(0, 0), (0.17, 0), (0.185, 0.03), (0.17, 0.075), (0, 0.085)], "#7a3f36", 32)
    a = np.linspace(0, 2 * np.pi, 13)
    model.tube(np.stack([0.15 * np.cos(a), np.full(13, 0.26), 0.15 * np.sin(a)], 1), 0.011, MUSTARD, 4, closed=True)


@prop(reach=0.2)
def piano(model):
    """Upright; it has been under water once, up to the line."""
    model.box((0, 0.62, -0.08), (1.46, 1.22, 0.34), "#5b3f38", 0.02)
    model.box((0, 1.25, -0.06), (1.52, 0.05, 0.42), "#6d4c42", 0.015)
    model.box((0, 0.72, 0.19), (1.40, 0.07, 0.24), "#5b3f38", 0.012)
    model.box((0, 0.765, 0.205), (1.26, 0.02, 0.17), "#efe6d2", 0.003)
    for i in range(24):
        if i % 7 not in (2, 6):
            model.box((-0.60 + i * 0.0525, 0.783, 0.17), (0.026, 0.02, 0.10), "#1c1715", 0.003, solid=False, div=3)
    for x in (-1, 1):
        model.box((x * 0.67, 0.36, 0.24), (0.07, 0.68, 0.08), "#5b3f38", 0.015)
    model.box((0, 0.21, -0.08), (1.468, 0.40, 0.346), "#4d6a68", 0.018)  # the water line
    model.box((0, 1.02, 0.10), (1.10, 0.26, 0.015), "#6d4c42", 0.005)
    model.box((0, 0.93, 0.125), (0.60, 0.012, 0.04), "#6d4c42", 0.003)
    model.box((-0.10, 1.03, 0.130), (0.22, 0.20, 0.006), CREAM, 0, turned("x", -8), solid=False)
    jar(model, 0.52, 1.275, -0.05, "#a9c6bd", 1.3, CREAM)


@prop(ground=False, reach=0.05)
def nice_day_sign(model):
    """The origin is the middle of its lower edge."""
    model.box((0, 0.18, 0), (1.9, 0.36, 0.04), "#2f5a56", 0.012)
    model.box((0, 0.18, 0.021), (1.82, 0.28, 0.004), "#f0e2c0", 0, solid=False)
    write(model, "HAVE A NICE DAY", (0, 0.18, 0.026), 0.112, "#2f5a56")


@prop(ground=False, reach=0.1)
def bank_curtain(model):
    """1.1 m wide and 3.1 m high; it stands on its origin."""
    curtain(model, 0, 1.57, 1.1, 3.1, 0, "#8f3a40")


@prop(reach=0.2)
def ledger_desk(model):
    legs(model, 1.05, 0.55, 0.73, DARKWOOD, 0.05)
    model.box((0, 0.745, 0), (1.15, 0.04, 0.62), WOOD, 0.012)
    model.box((0, 0.767, 0), (0.5, 0.004, 0.36), "#4b6a5e", 0, solid=False)
    for k in range(3):
        model.box((0.42, 0.785 + k * 0.04, -0.05), (0.2, 0.036, 0.28), (NAVY, PLUM, CREAM)[k], 0.004, turned("y", k * 9))


@prop(reach=0.06)
def extinguisher(model):
    model.lathe((0, 0, 0), [(0, 0), (0.07, 0), (0.07, 0.33), (0.05, 0.38), (0.02, 0.40), (0, 0.40)], "#c8382e", 12)
    model.lathe((0, 0.13, 0), [(0.0712, 0), (0.0712, 0.11)], CREAM, 12)
    model.box((0.02, 0.44, 0), (0.12, 0.02, 0.025), CHARCOAL, 0.005, turned("z", 14))
    model.tube([(0, 0.39, 0), (0, 0.43, 0), (-0.08, 0.41, 0), (-0.10, 0.30, 0), (-0.09, 0.16, 0)], 0.012, CHARCOAL, 5)


@prop(ground=False, reach=0.05)
def wall_camera(model):
    """Its Body turns; it looks along +Z."""
    model.box((0, 0.08, 0.01), (0.10, 0.14, 0.02), STEEL, 0.005)
    model.tube([(0, 0.10, 0), (0, 0.12, 0.14), (0, 0.04, 0.17)], 0.014, STEEL, 6)
    model.part_node("Body", (0, 0, 0.17))
    model.box((0, 0, 0.20), (0.13, 0.11, 0.26), "#d9d6cc", 0.02)
    model.lathe((0, 0, 0.33), [(0.046, 0), (0.046, 0.025), (0.036, 0.025), (0, 0.02)], CHARCOAL, 14, axis=(0, 0, 1))
    upright_disc(model, (0, 0, 0.354), 0.026, "#1d4a58", "Screen")
    upright_disc(model, (0.010, 0.010, 0.356), 0.007, "#ffffff", "Light", 6)

"""The gate of Clean Cut Storage."""
import numpy as np

from kit.catalogue import place
from kit.details import carton
from kit.palette import CREAM, GLOW, IRON
from kit.space import V, turned
from kit.staging import put, stage


@place()
def warehouse_gate(model):
    """Clean Cut Storage from outside: the gate with the giant scissors."""
    model.sheet((-9, 0, 5), (18, 0, 0), (0, 0, -7.4), 16, 8, "#73716c")
    model.box((0, 2.9, -2.6), (16, 5.8, 0.5), "#5f6f70", 0.02, div=1.0)
    for x in np.arange(-7.8, 8, 0.55):
        model.box((x, 2.9, -2.335), (0.07, 5.8, 0.04), "#6a7b7b", 0, div=1.6, solid=False)
    model.box((0, 5.85, -2.5), (16.2, 0.20, 0.9), "#3f4d50", 0.03, div=2)
    model.box((0, 1.22, -2.33), (3.0, 2.44, 0.06), "#2b383a", 0.01, div=1)  # open gate
    model.box((0, 1.14, -2.29), (2.8, 2.26, 0.02), "#c98a52", 0, mat="Window_Lit", solid=False)
    for x in (-0.95, 0, 0.95):  # racks against the light inside
        model.box((x, 1.06, -2.275), (0.66, 2.0, 0.01), "#6b4a34", 0, mat="Window_Lit", solid=False)
        for i, y in enumerate((0.45, 0.95, 1.45, 1.95)):
            model.box((x, y, -2.268), (0.74, 0.04, 0.008), "#3f2c22", 0, mat="Window_Lit", solid=False)
            for k in range(2):
                model.box(
                    (x - 0.17 + k * 0.32, y + 0.14, -2.266),
                    (0.26 - 0.04 * ((i + k) % 2), 0.22 + 0.05 * ((i * 2 + k) % 3), 0.006),
                    ("#8a6040", "#9c7048", "#7d5438")[(i + k) % 3],
                    0,
                    mat="Window_Lit",
                    solid=False,
                )
    for s in (-1, 1):
        model.box((s * 1.50, 1.24, -2.20), (0.20, 2.5, 0.30), "#8a6a4e", 0.02, div=1.4)
    model.box((0, 2.52, -2.20), (3.3, 0.20, 0.34), "#8a6a4e", 0.02, div=1.4)
    # the scissors over the gate
    c = V(0, 3.42, -2.05)
    for s in (-1, 1):
        R = turned("z", s * 30)
        P = lambda x, y: c + R @ V(x, y, 0) + V(0, 0, s * 0.04)
        model.tube([P(0, -0.12), P(0, 0.42), P(0, 0.95)], (0.080, 0.090, 0.01), "#c3cdca", 6, "Metal")
        a = np.linspace(0, 2 * np.pi, 17)
        model.tube(np.array([P(s * 0.05 + 0.17 * np.cos(t), -0.46 + 0.20 * np.sin(t)) for t in a]), 0.046, "#a8604c", 7, closed=True)
        model.tube([P(0, -0.10), P(s * 0.03, -0.26)], 0.050, "#a8604c", 6)
    model.lathe(c + V(0, 0, 0.05), [(0.085, 0), (0.07, 0.05), (0, 0.06)], "#c9a860", 12, "Metal", axis=(0, 0, 1))
    for x in (-1.55, 1.55):
        model.tube([(x, 3.2, -2.3), (x, 3.35, -1.95), (x, 3.22, -1.72)], 0.025, IRON, 6)
        model.lathe((x, 3.00, -1.72), [(0.18, 0), (0.05, 0.15), (0, 0.17)], IRON, 14)
        model.lathe((x, 3.01, -1.72), [(0, -0.03), (0.10, 0)], GLOW, 10, "Light")
        model.lamp((x, 2.88, -1.70), 4.6, 1.6, glow=0.8)
    model.lamp((0, 1.6, -1.7), 4.2, 1.2, glow=0)
    carton(model, 2.15, 0, -1.5, 0.5, 0.36, 0.42, 0, 10, "#5d8a63")
    carton(model, 2.20, 0.36, -1.5, 0.4, 0.28, 0.36, 1, -6, CREAM)
    carton(model, 2.75, 0, -1.35, 0.44, 0.42, 0.42, 2, -14)
    put(model, "bicycle", -2.55, 0, -1.35, 78)
    put(model, "barrel", -3.5, 0, -1.7)
    stage(model, (-0.62, 0, 0.55, 32), (0.66, 0, 0.30, -32), (1.6, 0, 0.2, -50), cam=(0, 1.5, 6.2), to=(0, 1.90, 0))

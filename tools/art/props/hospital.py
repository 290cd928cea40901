"""What stands beside a hospital bed."""
import numpy as np

from kit.catalogue import prop
from kit.palette import CHARCOAL, CORAL, MUSTARD, RUBBER, STEEL, TEAL
from kit.space import V
from kit.surfaces import grid_mesh

GLASS = "#8fb8b6"


@prop(reach=0.2)
def drip_stand(model):
    for k in range(5):
        t = 2 * np.pi * k / 5
        model.tube([(0, 0.09, 0), (0.26 * np.cos(t), 0.05, 0.26 * np.sin(t))], 0.012, STEEL, 5, "Metal")
        model.cyl((0.26 * np.cos(t), 0.0, 0.26 * np.sin(t)), (0.26 * np.cos(t), 0.045, 0.26 * np.sin(t)), 0.02, RUBBER, seg=7)
    model.cyl((0, 0.08, 0), (0, 1.85, 0), 0.012, STEEL, seg=7, mat="Metal")
    model.tube([(-0.14, 1.80, 0), (0, 1.86, 0), (0.14, 1.80, 0)], 0.008, STEEL, 5, "Metal")
    model.box((0.14, 1.64, 0), (0.12, 0.24, 0.045), "#cfe6ea", 0.02)
    model.box((0.14, 1.60, 0.024), (0.08, 0.10, 0.004), "#e98f7a", 0.002)
    model.tube([(0.14, 1.52, 0), (0.16, 1.20, 0.05), (0.10, 0.95, 0.12), (0.02, 0.80, 0.22)], 0.004, "#e8f2f2", 4)


@prop(reach=0.2)
def monitor(model):
    """Bedside monitor on a trolley."""
    model.box((0, 0.42, 0), (0.46, 0.05, 0.42), "#d5dedd", 0.012)
    model.box((0, 0.78, 0), (0.46, 0.04, 0.42), "#d5dedd", 0.012)
    for x in (-1, 1):
        for z in (-1, 1):
            model.cyl((x * 0.20, 0.06, z * 0.18), (x * 0.20, 0.80, z * 0.18), 0.012, STEEL, seg=6, mat="Metal")
            model.cyl((x * 0.20 - 0.012, 0.035, z * 0.18), (x * 0.20 + 0.012, 0.035, z * 0.18), 0.035, RUBBER, seg=10)
    model.box((0, 0.99, 0), (0.42, 0.36, 0.20), "#e6ebe8", 0.03)
    model.box((-0.03, 1.00, 0.102), (0.30, 0.26, 0.004), "#1f3a3c", 0.002, mat="Screen")
    x = np.array([-0.16, -0.10, -0.085, -0.07, -0.055, -0.04, -0.02, 0.02, 0.035, 0.05, 0.065, 0.10])
    y = np.array([0, 0, 0.012, 0, 0.055, -0.03, 0, 0, 0.05, -0.028, 0, 0])
    model.tube(np.stack([x, 1.03 + y, np.full(12, 0.107)], 1), 0.0028, "#8df0b0", 4, "Light")
    model.tube(
        [(-0.16, 0.94, 0.107), (-0.10, 0.95, 0.107), (-0.04, 0.935, 0.107), (0.02, 0.95, 0.107), (0.10, 0.94, 0.107)],
        0.0024,
        "#f0c26a",
        4,
        "Light",
    )
    for i, c in enumerate((CORAL, MUSTARD, TEAL)):
        model.cyl((0.165, 1.08 - i * 0.07, 0.10), (0.165, 1.08 - i * 0.07, 0.112), 0.015, c, seg=9)


@prop(reach=0.2)
def incubator(model):
    """Glass box on a trolley; a baby lies on Baby. Node StatusLight changes its colour with the state."""
    for x in (-1, 1):
        for z in (-1, 1):
            model.lathe(
                (x * 0.30, 0.055, z * 0.20), [(0, -0.045), (0.045, -0.045), (0.045, 0.045), (0, 0.045)], CHARCOAL, 10, axis=(1, 0, 0)
            )
            model.box((x * 0.30, 0.13, z * 0.20), (0.03, 0.10, 0.03), STEEL, 0.005)
    model.box((0, 0.20, 0), (0.74, 0.07, 0.50), "#cfdad6", 0.02)
    model.box((0, 0.50, 0), (0.34, 0.56, 0.30), "#b9c9c6", 0.02)
    for y in (0.38, 0.54):
        model.box((0, y, 0.152), (0.28, 0.13, 0.012), "#dfe8e4", 0.005, solid=False)
        model.box((0, y + 0.03, 0.161), (0.10, 0.014, 0.012), STEEL, 0.003, solid=False)
    model.box((0, 0.83, 0), (0.98, 0.13, 0.58), "#dfe8e4", 0.04)
    model.box((0, 0.915, 0), (0.80, 0.05, 0.42), "#f6f0e4", 0.02)
    model.box((0, 0.945, 0.02), (0.62, 0.03, 0.36), "#b9d6cc", 0.015, div=0.08)
    y0, h = 0.895, 0.42
    for s in (-1, 1):
        model.sheet((s * 0.465, y0, -0.27), (0, 0, 0.54), (0, h, 0), 1, 1, GLASS, "Glass")
        for x in (-0.235, 0.235):
            _pane_with_door(model, V(x, y0 + h / 2, s * 0.275), V(0.235, h / 2, 0))

    # The lid is only its glints, so that the baby can be filmed from above.
    for x, width in ((0.34, 0.03), (0.39, 0.012)):
        model.sheet((x - 0.1, y0 + h, 0.275), (width, 0, 0), (0.15, 0, -0.55), 1, 1, "#ffffff", "Glass")
    for x in (-0.47, 0.47):
        for z in (-0.277, 0.277):
            model.box((x, y0 + h / 2, z), (0.022, h + 0.03, 0.022), "#f2efe6", 0.004, solid=False)
    for x in (-0.47, 0.47):
        model.box((x, y0 + h + 0.006, 0), (0.022, 0.022, 0.56), "#f2efe6", 0.004, solid=False)
    for z in (-0.277, 0.277):
        model.box((0, y0 + h + 0.006, z), (0.96, 0.022, 0.022), "#f2efe6", 0.004, solid=False)
    model.box((0.62, 0.95, -0.05), (0.20, 0.30, 0.06), "#e6ece8", 0.015)
    model.box((0.62, 0.99, -0.017), (0.165, 0.15, 0.004), "#1d3f44", 0, mat="Screen", solid=False)
    model.tube(
        [
            (0.545, 0.985, -0.013),
            (0.575, 0.985, -0.013),
            (0.59, 1.02, -0.013),
            (0.605, 0.955, -0.013),
            (0.62, 0.99, -0.013),
            (0.69, 0.985, -0.013),
        ],
        0.003,
        "#8af0c0",
        3,
        "Screen",
    )
    model.part_node("StatusLight", (0.62, 1.13, -0.05))
    model.lathe((0.62, 1.10, -0.05), [(0, 0), (0.028, 0), (0.028, 0.04), (0, 0.055)], "#7be0a6", 10, "Light")
    model.part_node(None, (0, 0, 0))
    model.mark("Baby", (0, 0.965, 0.01))


def _pane_with_door(model, middle, half):
    """A pane with a round hole, wide enough for a sleeve."""
    angle = np.linspace(0, 2 * np.pi, 17)
    circle = np.stack([np.cos(angle), np.sin(angle), 0 * angle], 1)
    door = middle + V(0, -0.02, 0) + circle * 0.105
    pane = grid_mesh(np.stack([door, middle + half * circle / np.abs(circle).max(1, keepdims=True)]))
    model.surface(pane, GLASS, "Glass")
    model.tube(door, 0.011, "#d9654a", 5, closed=True)


@prop(ground=False, reach=0.01)
def glass_leaf(model):
    """Half of the clinic's front door, with its hinge at the origin."""
    model.box((0.475, 1.2, 0), (0.95, 2.4, 0.01), "#cfeaf0", 0, mat="Glass")
    model.box((0.94, 1.2, 0), (0.02, 2.4, 0.03), STEEL, 0, solid=False)
    model.box((0.475, 0.05, 0), (0.95, 0.1, 0.03), STEEL, 0, solid=False)

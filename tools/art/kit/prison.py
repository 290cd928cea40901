"""What the places of the prison are built from."""
import numpy as np

from kit.details import patch, spot
from kit.palette import BEAM, CHARCOAL, CORAL, CREAM, IRON, PRISON_STONE, SAGE, STEEL, WING_GREEN
from kit.space import V, turned

MORTAR = "#7f766e"


def lighthouse(model, x, y, z, s):
    patch(model, x, y - 0.1 * s, z, 0.22 * s, 0.7 * s, CREAM)
    patch(model, x, y - 0.1 * s, z + 0.0004, 0.22 * s, 0.14 * s, CORAL)
    patch(model, x, y + 0.33 * s, z, 0.16 * s, 0.16 * s, BEAM)
    patch(model, x, y + 0.45 * s, z, 0.26 * s, 0.07 * s, CHARCOAL)
    for side in (-1, 1):
        for tilt in (-14, 14):
            model.box(
                (x + side * 0.28 * s, y + (0.33 + tilt / 220) * s, z),
                (0.2 * s, 0.025 * s, 0.0006),
                BEAM,
                0,
                turned("z", side * tilt),
                solid=False,
            )


def barred_window(model, x, y, z, w=0.7, h=0.8, lit=False):
    patch(model, x, y, z + 0.01, w + 0.14, h + 0.14, "#b9b0a2")
    patch(model, x, y, z + 0.02, w, h, "#f2cf94" if lit else "#27424a", "Window_Lit" if lit else "Prop")
    for k in (-1, 0, 1):
        patch(model, x + k * w / 4, y, z + 0.03, 0.035, h, IRON)


def stone_wall(model, w, h, z, seed):
    """With its coping and a coil of wire."""
    model.box((0, h / 2, z - 0.25), (w, h, 0.5), PRISON_STONE, 0, div=1.6)
    model.box((0, h + 0.08, z - 0.25), (w, 0.16, 0.7), "#b9b0a2", 0.02, div=4)
    dice = np.random.RandomState(seed)
    for _ in range(int(w * h * 1.1)):
        patch(
            model,
            dice.uniform(-w / 2 + 0.4, w / 2 - 0.4),
            0.2 + 0.3 * dice.randint(int(h / 0.3) - 1),
            z + dice.uniform(0.002, 0.008),
            0.56,
            0.24,
            dice.choice([MORTAR, "#a99d90"]),
        )
    a = np.linspace(0, w / 0.5 * 2 * np.pi, int(w / 0.5 * 7))
    model.tube(
        np.stack([np.linspace(-w / 2, w / 2, len(a)) + 0.14 * np.cos(a), h + 0.42 + 0.26 * np.sin(a), z - 0.25 + 0.2 * np.cos(a)], 1),
        0.012,
        IRON,
        3,
    )


def watchtower(model, x, z, h):
    model.cyl((x, 0, z), (x, h, z), 0.85, MORTAR, 0.7, seg=8)
    model.cyl((x, h, z), (x, h + 0.6, z), 1.15, WING_GREEN, seg=8)
    model.cyl((x, h + 0.6, z), (x, h + 1.3, z), 1.0, "#f2cf94", seg=8, mat="Window_Lit")
    model.lathe((x, h + 1.3, z), [(0, 0), (1.45, 0), (0, 0.8)], CHARCOAL, 8)


def side_walls(model, x, z, length, h):
    for side in (-1, 1):
        model.box((side * x, h / 2, z + length / 2), (0.5, h, length), PRISON_STONE, 0, div=2.5)


def dado(model, w, d, col, h=1.25):
    """The lower half of the walls, in the paint that is easier to wash."""
    model.sheet((-w / 2, 0.12, -d / 2 + 0.004), (w, 0, 0), (0, h - 0.12, 0), 8, 2, col)
    for side in (-1, 1):
        model.sheet((side * (w / 2 - 0.004), 0.12, -d / 2 if side > 0 else d / 2 + 4), (0, 0, side * (d + 4)), (0, h - 0.12, 0), 8, 2, col)


def pot(model, c, r, h):
    model.lathe(
        c, [(0, 0), (r * 0.94, 0), (r, 0.03), (r, h), (r * 1.05, h + 0.01), (r * 0.93, h), (r * 0.93, h * 0.85)], STEEL, 18, "Metal"
    )
    spot(model, V(*c) + V(0, h * 0.88, 0), r * 0.94, "#d98f3f", (0, 1, 0), seg=18)
    for k in range(9):
        model.box(
            V(*c) + V(np.sin(k * 2.4), 0, np.cos(k * 2.4)) * r * (0.2 + 0.07 * k) + V(0, h * 0.89, 0),
            (r * 0.12, 0.012, r * 0.1),
            (CORAL, SAGE, CREAM)[k % 3],
            0,
            turned("y", k * 40),
            solid=False,
        )
    for side in (-1, 1):
        model.tube(
            [V(*c) + V(side * a, h * 0.75, b) for a, b in ((r, -0.05), (r + 0.05, -0.04), (r + 0.05, 0.04), (r, 0.05))], 0.011, IRON, 5
        )


def dish(model, c, r, filling):
    model.lathe(c, [(0, 0), (r * 0.5, 0), (r * 0.9, r * 0.3), (r, r * 0.55), (r * 0.94, r * 0.55), (r * 0.85, r * 0.35)], "#cfd8cc", 18)
    spot(model, V(*c) + V(0, r * 0.42, 0), r * 0.9, filling, (0, 1, 0), seg=18)

"""The baby's things."""
import numpy as np

from kit.catalogue import prop
from kit.details import pillow, wall_disc
from kit.palette import BRIGHT_BRASS, CARTON, CREAM, MUSTARD, PALE_CARTON, PAPER, STEEL, TEAL
from kit.sdf import ellipsoid
from kit.space import V, turned


@prop(reach=0.2)
def crib(model):
    for x in (-1, 1):
        for z in (-1, 1):
            model.cyl((x * 0.32, 0, z * 0.58), (x * 0.32, 0.92, z * 0.58), 0.022, CREAM, seg=8)
        model.box((x * 0.32, 0.88, 0), (0.035, 0.045, 1.16), CREAM, 0.010)
        model.box((x * 0.32, 0.34, 0), (0.030, 0.040, 1.16), CREAM, 0.010)
        for z in np.linspace(-0.48, 0.48, 8):
            model.box((x * 0.32, 0.61, z), (0.016, 0.52, 0.022), CREAM, 0)
    for z in (-1, 1):
        model.box((0, 0.62, z * 0.58), (0.62, 0.56, 0.024), "#d9c7a8", 0.010)
    model.box((0, 0.39, 0), (0.60, 0.12, 1.12), "#f6efe2", 0.04)
    model.box((0, 0.46, 0.20), (0.58, 0.04, 0.66), "#a8c4c0", 0.018)
    pillow(model, (0, 0.47, -0.36), (0.34, 0.08, 0.22), "#f3d9a4")
    model.mark("Baby", (0, 0.47, -0.10))


@prop(reach=0.1)
def music_box(model):
    """The humming box, opened a crack. Node Drum turns about +X."""
    model.box((0, 0.09, 0), (0.34, 0.18, 0.30), CARTON, 0.008, top="#3a2a22")
    for s in (-1, 1):
        model.box((s * 0.2, 0.23, 0), (0.004, 0.14, 0.3), PALE_CARTON, 0, turned("z", -s * 30))
    wall_disc(model, (0, 0.09, 0.151), 0.055, "#3fa062")
    for k in range(12):
        model.box((-0.11 + k * 0.02, 0.19, 0.09), (0.012, 0.004, 0.08), STEEL, 0, mat="Metal", solid=False)
    model.part_node("Drum", (0, 0.2, -0.01))
    model.cyl((-0.13, 0.2, -0.01), (0.13, 0.2, -0.01), 0.055, BRIGHT_BRASS, mat="Metal")
    for k in range(70):
        model.box(
            (-0.12 + (k * 7 % 25) * 0.01, 0.2 + 0.058 * np.sin(k * 2.4), -0.01 + 0.058 * np.cos(k * 2.4)),
            (0.005, 0.007, 0.007),
            "#6b4a24",
            0,
            solid=False,
        )


@prop(ground=False, reach=0.03)
def baby_sock(model):
    model.tube(
        [(0, 0.0, 0.025), (0, 0.02, 0.025), (0, 0.1, 0.025), (0.025, 0.125, 0.025), (0.06, 0.125, 0.025), (0.07, 0.125, 0.025)],
        (0.001, 0.024, 0.021, 0.023, 0.02, 0.002),
        "#f2d27a",
        8,
    )


@prop(reach=0.08)
def baby_clothes(model):
    """A heap of very small shirts and socks, 1.2 m across."""
    rs = np.random.RandomState(5)
    colours = ("#9cc0b4", "#f3d9a4", "#f6efe2", "#e2a99a", "#a9c0d6")
    model.soft(lambda P: ellipsoid(P, (0, 0, 0), (0.42, 0.07, 0.30)), (-0.5, -0.1, -0.4), (0.5, 0.15, 0.4), 0.04, 160, "#e9dfcc")
    for i in range(16):
        a, r = i * 2.4, 0.13 * np.sqrt(i)
        model.at(r * np.cos(a) * 1.15, max(0.008, 0.085 - 0.24 * r * r / 0.6) + 0.002 * (i % 3), r * np.sin(a) * 0.8, rs.uniform(0, 360))
        col = colours[i % 5]
        if i % 4 == 3:
            model.tube([(0, 0.01, -0.04), (0, 0.01, 0.02), (0.04, 0.01, 0.04)], 0.018, col, 5)
            continue
        model.box((0, 0, 0), (0.13, 0.014, 0.18), col, 0.005)
        for s in (-1, 1):
            model.box((s * 0.095, 0, -0.05), (0.09, 0.012, 0.05), col, 0.005, turned("y", -s * 25), solid=False)
    model.at()


@prop(ground=False, reach=0.02)
def tiny_sock(model):
    """Lies with its opening at the origin, where a lid can peep out."""
    for k in range(9):
        turn = max(0, k - 3) * 16
        at = V(0.05, 0.011, 0.078) + turned("y", turn) @ V(-0.05, 0, 0) + V(0, 0, min(0, k - 3) * 0.015)
        model.box(
            at,
            (max(0.05, 0.104 - 0.013 * k), 0.026 - 0.001 * (k % 2), 0.026),
            MUSTARD if k == 8 else ("#1f8f86", PAPER)[k % 2],
            0.006,
            turned("y", turn),
            solid=False,
        )


@prop(ground=False, reach=0.05)
def sun_hat(model):
    """A child of the Head bone."""
    model.lathe(
        (0, 0.245, 0), [(0, 0.01), (0.27, -0.025), (0.27, -0.015), (0.165, 0.03), (0.15, 0.13), (0.10, 0.165), (0, 0.17)], "#e6cf98", 18
    )
    model.lathe((0, 0.277, 0), [(0.169, 0), (0.163, 0.04)], TEAL, 18)


@prop(ground=False, reach=0.05)
def tiny_stretcher(model):
    """The size of a handbag, and 56 cm over the handles, which lie along X."""
    for z in (-0.11, 0.11):
        model.cyl((-0.28, 0, z), (0.28, 0, z), 0.011, STEEL, seg=6, mat="Metal")
    model.box((0, 0.012, 0), (0.34, 0.025, 0.21), "#f6efe2", 0.01)
    model.box((-0.12, 0.04, 0), (0.08, 0.04, 0.15), "#ffffff", 0.018)
    model.box((0.045, 0.03, 0), (0.23, 0.045, 0.235), "#c9573a", 0.014)


@prop(ground=False, reach=0.1)
def baby_carrier(model):
    """Strapped to a broad chest, and empty: for the grip "chest"."""
    model.box((0, -0.08, 0.21), (0.27, 0.27, 0.1), "#3f8f86", 0.045)
    model.box((0, 0.045, 0.215), (0.17, 0.03, 0.055), "#23514d", 0.012)
    for x in (-1, 1):
        model.tube([(x * 0.1, 0.03, 0.2), (x * 0.112, 0.14, 0.168), (x * 0.115, 0.225, 0.12), (x * 0.115, 0.285, 0.02)], 0.017, "#e9dcc0", 6)

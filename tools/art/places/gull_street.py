"""Gull Street 14."""
import numpy as np

from kit.catalogue import place
from kit.details import ring
from kit.lettering import write
from kit.palette import CREAM, DARKWOOD, IRON, SAGE, STEEL
from kit.sdf import ellipsoid, smin
from kit.space import turned
from kit.staging import put
from kit.streets import HOUSES, house_front, window


def police_things(model, x, y, z):
    """Cap, belt and handcuffs on a row of hooks."""
    model.box((x, y, z + 0.015), (0.74, 0.09, 0.03), DARKWOOD, 0.008)
    model.lathe(
        (x - 0.17, y, z + 0.03), [(0.115, 0), (0.115, 0.05), (0.15, 0.08), (0.14, 0.11), (0, 0.12)], "#35505a", 16, axis=(0, 0.25, 1)
    )
    model.box((x - 0.17, y - 0.15, z + 0.10), (0.21, 0.08, 0.014), "#16242a", 0.006, turned("x", -20))
    model.box((x - 0.17, y + 0.02, z + 0.162), (0.235, 0.062, 0.004), "#16242a", 0, solid=False)
    write(model, "POLICE", (x - 0.17, y + 0.02, z + 0.166), 0.035, "#ffffff", "Screen")
    model.box((x + 0.08, y - 0.36, z + 0.04), (0.055, 0.72, 0.014), "#1c1715", 0.004)
    model.box((x + 0.08, y - 0.70, z + 0.05), (0.075, 0.07, 0.012), "#e0b65a", 0.004, mat="Metal")
    for dy in (-0.06, -0.25):
        model.tube(ring((x + 0.25, y + dy, z + 0.05), 0.052), 0.009, "#dfe8e8", 5, "Metal", closed=True)
    model.tube([(x + 0.25, y - 0.11, z + 0.05), (x + 0.25, y - 0.20, z + 0.05)], 0.006, STEEL, 4, "Metal")


@place()
def gull_street(model):
    """Number 14: a green door (Leaf, hinged on the right) with a lit hall behind it, a doormat and a flower bed."""
    b, wall = -1.0, "#b9aa94"
    model.sheet((-12, 0, 4), (24, 0, 0), (0, 0, -5.2), 16, 5, "#7f8584")
    model.sheet((-12, -0.02, 14), (24, 0, 0), (0, 0, -10), 8, 4, "#484f57")
    for x in np.arange(-7.5, 8, 1):
        model.sheet((x, 0.002, 4), (0.02, 0, 0), (0, 0, -5), 1, 3, "#676d6d")
    for x, z, r in ((1.3, 0.9, 0.5), (1.8, 1.1, 0.36), (-1.1, 1.9, 0.6), (-3.6, 1.4, 0.45), (0.4, 3, 0.5)):
        model.lathe((x, 0.004, z), [(r, 0), (0, 0.001)], "#93a9b3", 14)
    for s in (-1, 1):
        model.box((s * 2.32, 3.2, b - 0.1), (3.36, 6.4, 0.2), wall, 0, div=0.7)
        model.box((s * 2.36, 0.25, b + 0.02), (3.28, 0.5, 0.08), "#7d746c", 0.015)
        model.box((s * 0.68, 1.13, b), (0.13, 2.26, 0.26), CREAM, 0.012)
        window(model, s * 2.3, 1.7, 1.1, 1.3, b, CREAM, s > 0, True, "#3f7a52")
        model.at(s * 8 - 4, 0, b)
        house_front(model, **HOUSES["house_b" if s < 0 else "house_c"])
        model.at()
    for x in (-2.3, 0, 2.3):
        window(model, x, 4.5, 1.1, 1.4, b, CREAM, False, True, "#3f7a52")
    model.box((0, 4.32, b - 0.1), (1.3, 4.16, 0.2), wall, 0, div=0.7)
    model.box((0, 2.32, b + 0.04), (1.66, 0.16, 0.32), CREAM, 0.015)
    model.box((0, 6.45, b), (8.1, 0.22, 0.6), CREAM, 0.03, div=2)
    model.cyl((3.7, 0, b + 0.08), (3.7, 6.4, b + 0.08), 0.05, IRON, seg=7)
    model.box((1.05, 1.62, b + 0.012), (0.32, 0.24, 0.02), "#2f5560", 0.008)
    write(model, "14", (1.05, 1.62, b + 0.025), 0.13, "#f6efe2")
    model.box((1.05, 2.05, b + 0.09), (0.13, 0.2, 0.13), "#ffdf9a", 0.025, mat="Light")
    model.lamp((0.9, 2.05, b + 0.5), 3.4, 0.9, glow=0)

    model.part_node("Leaf", (0.61, 0, b - 0.05))
    model.box((0, 1.12, b - 0.05), (1.22, 2.24, 0.05), "#3f8f58", 0.008)
    for x in (-0.27, 0.27):
        for y, h in ((1.62, 0.84), (0.5, 0.62)):
            model.box((x, y, b - 0.02), (0.38, h, 0.02), "#347a4a", 0.008, solid=False)
    model.box((0, 1.0, b - 0.018), (0.32, 0.075, 0.016), "#d9b25c", 0.005, mat="Metal")
    model.tube(ring((0, 1.5, b), 0.05), 0.009, "#d9b25c", 5, "Metal", closed=True)
    model.cyl((-0.5, 1.03, b - 0.03), (-0.5, 1.03, b + 0.04), 0.032, "#d9b25c", seg=9, mat="Metal")
    model.part_node(None, (0, 0, 0))

    model.sheet((-1.6, 0.003, b), (3.2, 0, 0), (0, 0, -1.5), 4, 3, "#8a5c45")
    model.sheet((-1.6, 0, b - 1.45), (3.2, 0, 0), (0, 3.2, 0), 6, 6, "#d9b884")
    for s in (-1, 1):
        model.sheet((s * 1.6, 0, b - 0.85 - s * 0.65), (0, 0, s * 1.3), (0, 3.2, 0), 2, 4, "#c9a878")
    police_things(model, -0.32, 1.72, b - 1.45)
    model.lamp((-0.1, 2.1, b - 0.7), 3.0, 1.5, glow=0)

    model.box((0, 0.012, b + 0.48), (1.0, 0.024, 0.56), "#a5793f", 0.008)
    write(model, "WIPE", (0, 0.026, b + 0.52), 0.18, "#3a2a22", up=(0, 0, -1))
    model.box((-2.5, 0.05, b + 0.72), (2.2, 0.12, 1.3), "#8a7f72", 0.02, top="#43342c")
    rs = np.random.RandomState(1)
    for i in range(30):
        x, z, h = rs.uniform(-3.5, -1.5), b + rs.uniform(0.15, 1.3), rs.uniform(0.26, 0.42)
        model.tube([(x, 0.1, z), (x + 0.02, h, z)], 0.008, SAGE, 3)
        model.lathe(
            (x + 0.02, h - 0.02, z), [(0, 0), (0.038, 0.025), (0.028, 0.075), (0, 0.06)], ("#e2b04c", "#f0e2d0", "#d97a6a")[i % 3], 6
        )
    model.soft(
        lambda P: smin(ellipsoid(P, (1.9, 0.35, b + 0.45), (0.5, 0.45, 0.38)), ellipsoid(P, (2.6, 0.3, b + 0.45), (0.5, 0.4, 0.36)), 0.15),
        (1.2, -0.2, b - 0.1),
        (3.3, 1, b + 1),
        0.1,
        260,
        "#557a58",
    )
    put(model, "street_lamp", 4.6, 0, 3.2)
    model.mark("HeroStand", (-0.95, 0, -0.3), 50)
    model.mark("Stand1", (0.2, 0, b + 0.1), -25)
    model.mark("Hooks", (-0.32, 1.62, b - 1.35))
    model.camera((0, 1.5, 6.5), (-0.4, 1.7, b))

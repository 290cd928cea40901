"""Razor's corner of Clean Cut Storage."""
import numpy as np

from kit.catalogue import place, prop_named
from kit.details import carton, jar, rack
from kit.palette import CHARCOAL, CREAM, SAGE, STEEL, WALNUT, WOOD
from kit.rooms import pendant, room
from kit.space import turned
from kit.staging import stage


@place()
def storage_office(model):
    """Clean Cut Storage, Razor's corner: the chair, the mirror, the shelf, and boxes up to the roof."""
    w, d = 7.0, 4.8
    room(model, w, d, 4.6, "#4a5f62", "#7a756c", skirt=None)
    b = -d / 2
    for x in np.arange(-3.4, 3.5, 0.42):
        model.box((x, 2.3, b + 0.02), (0.06, 4.6, 0.03), "#54696c", 0, div=1.4, solid=False)
    rack(model, -2.35, b + 0.42, 1.9, 4.2, 5, 3)
    rack(model, 2.55, b + 0.42, 1.7, 4.2, 5, 5)
    # mirror with bulbs, shelf with the bust without a nose, jar, hair tonic
    model.box((0.15, 2.02, b + 0.06), (1.36, 1.26, 0.06), WALNUT, 0.02)
    model.box((0.15, 2.02, b + 0.095), (1.16, 1.06, 0.01), "#8fb0b0", 0.002)
    model.box((-0.10, 2.10, b + 0.102), (0.26, 0.90, 0.002), "#a9c6c4", 0, turned("z", -24), solid=False)
    for y in (1.62, 2.02, 2.42):
        for s in (-1, 1):
            model.lathe((0.15 + s * 0.625, y, b + 0.09), [(0.038, 0), (0.030, 0.035), (0, 0.048)], "#fff0c4", 8, "Light", axis=(0, 0, 1))
    model.lamp((-0.55, 2.05, b + 0.35), 3.4, 1.0, glow=0.55)
    model.lamp((0.85, 2.05, b + 0.35), 3.4, 1.0, glow=0.55)
    model.box((0.15, 1.18, b + 0.22), (1.70, 0.05, 0.40), WOOD, 0.012)
    for s in (-1, 1):
        model.box((0.15 + s * 0.78, 0.58, b + 0.20), (0.06, 1.16, 0.34), WALNUT, 0.01)
    model.lathe(
        (-0.42, 1.205, b + 0.22),
        [
            (0, 0),
            (0.085, 0),
            (0.085, 0.03),
            (0.04, 0.05),
            (0.045, 0.10),
            (0.085, 0.14),
            (0.10, 0.22),
            (0.085, 0.30),
            (0.04, 0.345),
            (0, 0.35),
        ],
        "#e3d9c4",
        14,
    )
    model.box((-0.42, 1.255, b + 0.22), (0.25, 0.09, 0.13), "#e3d9c4", 0.04)
    for s in (-1, 1):
        model.tube(
            [(-0.42 + s * 0.018, 1.452, b + 0.314), (-0.42 + s * 0.04, 1.458, b + 0.307), (-0.42 + s * 0.06, 1.448, b + 0.295)],
            0.006,
            "#b5a990",
            4,
        )
    model.lathe((-0.42, 1.415, b + 0.316), [(0.021, 0), (0, 0.004)], "#9c917c", 3, axis=(0, 0, 1))
    model.tube([(-0.447, 1.372, b + 0.304), (-0.42, 1.377, b + 0.312), (-0.393, 1.372, b + 0.304)], 0.005, "#b5a990", 4)
    model.part_node("ShelfJar", (-0.16, 1.205, b + 0.24))
    jar(model, -0.16, 1.205, b + 0.24, s=1.25)
    model.part_node(None, (0, 0, 0))
    for i, (c, h) in enumerate((("#7d5a2f", 0.20), (SAGE, 0.16), ("#a9c6bd", 0.22))):
        model.lathe((0.40 + i * 0.13, 1.205, b + 0.22), [(0, 0), (0.035, 0), (0.038, h * 0.65), (0.014, h * 0.8), (0.014, h), (0, h)], c, 9)
    model.lathe((0.86, 1.205, b + 0.22), [(0, 0), (0.04, 0), (0.045, 0.11), (0, 0.11)], STEEL, 10, "Metal")
    for k in (-0.02, 0.015):
        model.tube([(0.86 + k, 1.30, b + 0.22), (0.87 + k * 3, 1.46, b + 0.23)], 0.006, STEEL, 4, "Metal")
    model.at(0.15, 0, -0.95, -14)
    n = len(model.marks)
    prop_named("barber_chair")(model)
    model.marks = [("BarberSeat", p, -14, e) if i >= n else (q, p, t, e) for i, (q, p, t, e) in enumerate(model.marks)]
    model.at()
    model.lathe((0.15, 0.003, -0.85), [(1.15, 0), (0, 0.002)], "#8f877a", 30)
    for i in range(7):  # hair on the floor
        model.lathe((0.15 + 0.5 * np.sin(i * 2.2), 0.008, -0.60 + 0.30 * np.cos(i * 1.7)), [(0.05, 0), (0, 0.012)], "#3a2a22", 6)
    pendant(model, 0.15, 3.05, -0.75, 4.6, CHARCOAL, 0.26, 5.0, 1.6)
    carton(model, -1.55, 0, -0.25, 0.50, 0.36, 0.42, 1, 12, "#5d8a63")
    carton(model, -1.50, 0.36, -0.27, 0.38, 0.26, 0.34, 0, -8, CREAM)
    stage(model, (-0.72, 0, 0.42, 35), (1.02, 0, -0.35, -30), (1.9, 0, 0.5, -45))

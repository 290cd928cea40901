"""A garage."""
import numpy as np

from kit.catalogue import place
from kit.palette import CHARCOAL, CORAL, IRON, MUSTARD, PLUM, SAGE, STEEL, TEAL, WALNUT
from kit.rooms import pendant, room
from kit.sdf import cuboid, smin
from kit.space import smoothstep, turned
from kit.staging import put, stage


@place()
def garage(model):
    """The garage by the river: one lamp, one chair, a car under its sheet."""
    w, d = 7.4, 5.6
    room(model, w, d, 4.6, "#665f58", "#75706a", skirt=None)
    b = -d / 2
    for y in np.arange(0.30, 4.5, 0.30):  # bricks as long joints
        model.box((0, y, b + 0.004), (w, 0.014, 0.008), "#59534d", 0, div=2.5, solid=False)
    # roller door with a strip of evening under it
    model.box((1.55, 1.55, b + 0.06), (2.9, 3.0, 0.08), "#4f6a6c", 0.01, div=1)
    for y in np.arange(0.28, 3.0, 0.24):
        model.box((1.55, y, b + 0.115), (2.84, 0.035, 0.03), "#435b5d", 0.006, div=2, solid=False)
    model.box((1.55, 0.05, b + 0.11), (2.84, 0.07, 0.01), "#f0a070", 0, mat="Window_Lit", solid=False)
    for x in (0.02, 3.08):
        model.box((x, 1.65, b + 0.10), (0.16, 3.3, 0.18), MUSTARD, 0.01, div=1.5)
        for k in range(5):
            model.box((x, 0.3 + k * 0.62, b + 0.195), (0.162, 0.16, 0.006), CHARCOAL, 0, turned("z", 0), solid=False)
    # tool wall
    put(model, "tool_bench", -1.85, 0, b + 0.42)
    model.box((-1.85, 2.35, b + 0.03), (2.3, 0.80, 0.04), "#7d6a50", 0.01)
    for i in range(9):
        x = -2.85 + i * 0.25
        h = 0.22 + 0.07 * ((i * 3) % 4)
        model.box((x, 2.62 - h / 2, b + 0.065), (0.035, h, 0.02), (STEEL, "#c9a860", STEEL)[i % 3], 0.005, div=3, solid=False)
        model.box(
            (x, 2.62 - h, b + 0.068), (0.07 + 0.03 * (i % 2), 0.06, 0.03), (IRON, CORAL, STEEL, TEAL)[i % 4], 0.008, div=3, solid=False
        )
    for k, y in enumerate((3.05, 3.55)):
        model.box((-1.85, y, b + 0.18), (2.4, 0.04, 0.36), WALNUT, 0.006)
        for i in range(6):
            model.lathe(
                (-2.8 + i * 0.38, y + 0.02, b + 0.18),
                [(0, 0), (0.10, 0), (0.10, 0.17 + 0.03 * (i % 2)), (0, 0.18 + 0.03 * (i % 2))],
                ("#8a5a48", STEEL, TEAL, "#a3917a", PLUM, SAGE)[(i + k * 2) % 6],
                10,
            )
    put(model, "tyres", -3.1, 0, -0.9)
    put(model, "barrel", 3.2, 0, -1.5)
    put(model, "bicycle", 2.75, 0, -0.55, -62)
    # car under a sheet, in the back
    model.soft(
        lambda P: smin(
            cuboid(P, (1.45, 0.50, b + 1.05), (1.42, 0.46, 0.62), 0.16), cuboid(P, (1.35, 1.02, b + 1.02), (0.80, 0.34, 0.52), 0.22), 0.22
        )
        + 0.012 * np.sin(P[:, 0] * 15 + P[:, 1] * 3) * smoothstep(0.9, 0.1, P[:, 1]),
        (-0.25, -0.06, b + 0.25),
        (3.15, 1.55, b + 1.95),
        0.085,
        900,
        "#a9a08c",
    )
    # one lamp, one chair
    put(model, "chair", -0.15, 0, -0.55, 12)
    pendant(model, -0.15, 2.80, -0.45, 4.6, CHARCOAL, 0.30, 4.8, 2.4)
    model.lathe((-0.15, 0.003, -0.45), [(1.25, 0), (0, 0.001)], "#8a8378", 30)
    for p in ((0.95, 0.2, 0.35), (-1.3, 0.3, 0.22)):
        model.lathe((p[0], 0.004, p[1]), [(p[2], 0), (0, 0.001)], "#55514d", 14)
    stage(model, (-0.80, 0, 0.55, 32), (0.85, 0, 0.30, -34), (1.7, 0, -0.3, -50))
    model.mark("ChairSeat", (-0.15, 0, -0.55), 12)
    model.mark("CarPlace", (1.45, 0, b + 1.05), 90)

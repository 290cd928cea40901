"""An office, with the desk of its boss."""
import numpy as np

from kit.catalogue import place
from kit.details import panel
from kit.palette import CREAM, DARKWOOD, NAVY, PLUM, SAGE, TEAL, WALNUT
from kit.rooms import curtain, picture, room, wall_window
from kit.staging import put, stage


@place()
def office(model):
    """A boss's office: desk in front of the window, shelves, cabinets, a carpet, a lamp."""
    w, d = 6.6, 4.8
    room(model, w, d, 4.6, "#5d7575", WALNUT, "#96684d", skirt=DARKWOOD)
    b = -d / 2
    panel(model, w, 0, b, "#4a6062", 0.95)
    wall_window(model, 0.0, 2.15, 2.5, 1.7, b)
    curtain(model, -1.48, 2.0, 0.36, 2.4, b + 0.12, "#8a7f6c")
    curtain(model, 1.48, 2.0, 0.36, 2.4, b + 0.12, "#8a7f6c")
    model.tube([(-1.8, 3.22, b + 0.12), (1.8, 3.22, b + 0.12)], 0.018, DARKWOOD, 6)
    put(model, "desk", 0.25, 0, -0.95)
    put(model, "chair", 0.25, 0, -1.50)
    put(model, "chair", -0.85, 0, -0.15, 150)
    model.at(2.35, 0, b + 0.24)
    model.box((0, 1.55, 0), (1.20, 3.1, 0.38), DARKWOOD, 0.015, div=1)
    for k, y in enumerate((0.35, 0.92, 1.49, 2.06, 2.63)):
        model.box((0, y, 0.10), (1.10, 0.50, 0.22), "#3f2c25", 0.004)
        x, q = -0.50, k * 3
        while x < 0.44:
            q += 1
            t = 0.040 + 0.022 * (q % 3)
            model.box(
                (x + t / 2, y - 0.07 + 0.014 * (q % 3), 0.13),
                (t, 0.34 + 0.028 * (q % 3), 0.18),
                (PLUM, TEAL, CREAM, NAVY, "#8a6a4e", SAGE)[q % 6],
                0.003,
                div=3,
                solid=False,
            )
            x += t + 0.004 + (0.14 if q % 7 == 0 else 0)
    model.at(-2.35, 0, b + 0.28)
    for i in range(2):
        for y in (0.26, 0.72, 1.18):
            model.box((-0.28 + i * 0.54, y, 0), (0.52, 0.44, 0.48), "#7d8a86", 0.01)
            model.box((-0.28 + i * 0.54, y + 0.08, 0.248), (0.14, 0.025, 0.02), "#c9a860", 0.004, solid=False)
    model.lathe((-0.28, 1.42, 0), [(0, 0), (0.09, 0), (0.11, 0.16), (0.09, 0.18), (0, 0.16)], CREAM, 12)
    for k in range(5):
        model.tube(
            [
                (-0.28, 1.56, 0),
                (-0.28 + 0.16 * np.sin(k * 1.3), 1.86, 0.12 * np.cos(k * 1.3)),
                (-0.28 + 0.26 * np.sin(k * 1.3), 1.88, 0.2 * np.cos(k * 1.3)),
            ],
            (0.012, 0.03, 0.004),
            SAGE,
            4,
        )
    model.at()
    picture(model, -2.35, 2.55, 0.95, 0.70, b, ("#7fa09a", "#e3b878", "#3f6f73"))
    model.lathe((0.1, 0.003, -0.35), [(1.55, 0), (1.55, 0.008), (1.42, 0.010)], "#7a5a50", 36)
    model.lathe((0.1, 0.003, -0.35), [(1.42, 0.010), (0, 0.012)], "#a3917a", 36)
    put(model, "floor_lamp", -1.62, 0, -1.35)
    model.lathe((0.92, 0.755, -1.05), [(0, 0), (0.07, 0), (0.02, 0.03), (0.014, 0.30), (0, 0.30)], "#c9a860", 10, "Metal")
    model.lathe((0.92, 1.03, -1.05), [(0.14, 0), (0.07, 0.13)], "#ffd9a0", 14, "Light")
    model.lamp((0.92, 1.12, -0.90), 3.0, 1.3, glow=0.6)
    stage(model, (-0.62, 0, 0.62, 30), (0.85, 0, 0.30, -35), (1.7, 0, 0.2, -50))
    model.mark("BossSeat", (0.25, 0, -1.50), 0)

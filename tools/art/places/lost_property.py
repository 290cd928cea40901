"""Under Central Station, and the platform above it."""
import numpy as np

from kit.catalogue import place
from kit.details import patch, spot
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, CORAL, DARKWOOD, GLOW, IRON, MUSTARD, NAVY, PLUM, TEAL, WALNUT, WHITE, WOOD
from kit.rooms import pendant, room
from kit.staging import put

CLOTHS = (CHARCOAL, CHARCOAL, CORAL, CHARCOAL, NAVY, MUSTARD, CHARCOAL, TEAL, PLUM, CHARCOAL, "#b8403a")


@place()
def lost_property(model):
    """Rails of umbrellas on the left, forty drawers on the right, and the counter before them."""
    w, d = 7.4, 4.2
    b = -d / 2
    room(model, w, d, 3.4, "#6f8078", "#8a7a66", tiles="#7d6e5c", skirt=DARKWOOD)
    for row, y in enumerate((1.1, 2.1, 3.1)):
        model.cyl((-3.6, y, b + 0.14), (0.9, y, b + 0.14), 0.014, BRASS, seg=5)
        for i, x in enumerate(np.arange(-3.5, 0.85, 0.135)):
            cloth = CLOTHS[(i * 3 + row * 4) % len(CLOTHS)]
            model.lathe((x, y - 0.9, b + 0.16), [(0, 0), (0.05, 0.55), (0, 0.7)], cloth, 5, solid=False)
            model.tube([(x, y - 0.22, b + 0.16), (x, y + 0.03, b + 0.17), (x + 0.05, y - 0.01, b + 0.17)], 0.009, WOOD, 3)
    model.box((2.25, 1.2, b + 0.2), (2.2, 2.4, 0.4), DARKWOOD)
    for i in range(40):
        x, y = 1.41 + 0.42 * (i % 5), 0.2 + 0.285 * (i // 5)
        patch(model, x, y, b + 0.405, 0.37, 0.245, WALNUT)
        patch(model, x, y, b + 0.41, 0.11, 0.05, BRASS)
    model.box((0, 0.36, 0.1), (2.5, 0.72, 0.5), WALNUT)
    model.box((0, 0.74, 0.08), (2.7, 0.04, 0.66), WOOD)
    write(model, "LOST & FOUND", (0, 0.42, 0.355), 0.15, BRASS)
    put(model, "chair", -0.3, 0, -0.55)
    put(model, "severance_plant", 1.15, 0.76, 0.15)
    model.cyl((-1.15, 0.76, 0.1), (-1.15, 1.05, 0.1), 0.014, BRASS, seg=6)
    model.lathe((-1.15, 1.03, 0.1), [(0.15, 0), (0.07, 0.16), (0, 0.16)], "#7fd0a8", 10, "Window_Lit")
    model.lamp((-1.0, 1.2, 0.6), 3.5, 1.0, "#ffd9a0", 0)
    model.lathe((0.85, 0.76, 0.28), [(0.055, 0), (0.045, 0.04), (0.008, 0.06), (0, 0.08)], BRASS, 10, "Metal")
    pendant(model, 0.6, 2.7, 0.4, top=5.0)


@place()
def platform_nine(model):
    w, d = 10.0, 4.4
    b = -d / 2
    room(model, w, d, 4.2, "#c9bfa6", "#8f8c84", tiles="#85827a", skirt=IRON)
    patch(model, 0, 1.1, b + 0.01, w, 0.25, TEAL)
    model.box((0, 0.004, 1.7), (w, 0.008, 0.18), MUSTARD, 0)
    for x in (-2.8, 2.8):
        model.cyl((x, 0, -0.6), (x, 6, -0.6), 0.11, IRON, seg=8)
        model.lamp((x * 0.6, 2.8, 0.4), 5, 1.0, GLOW, 0)
    spot(model, (1.0, 2.1, b + 0.02), 0.4, NAVY, seg=24)
    write(model, "9", (1.0, 2.1, b + 0.03), 0.45, WHITE)
    put(model, "bench", 0.9, 0, b + 0.55)
    put(model, "bin", -1.6, 0, b + 0.4)

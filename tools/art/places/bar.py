"""The Drowned Piano."""
import numpy as np

from kit.catalogue import place
from kit.details import jar, panel
from kit.palette import CREAM, DARKWOOD, WALNUT
from kit.rooms import pendant, picture, room
from kit.staging import put, stage


@place()
def bar(model):
    """The Drowned Piano."""
    w, d = 7.0, 4.8
    room(model, w, d, 4.6, "#35484b", "#6b4a3a", "#7a563f", skirt=DARKWOOD)
    b = -d / 2
    panel(model, w, 0, b, "#2c3d40", 1.0)
    # back shelves, lit from below
    for k, y in enumerate((1.42, 1.98, 2.54)):
        model.box((0.75, y, b + 0.17), (3.1, 0.04, 0.30), DARKWOOD, 0.006, div=1)
        model.box((0.75, y - 0.03, b + 0.30), (3.05, 0.016, 0.02), "#ffc27a", 0, mat="Light", solid=False)
        rs = np.random.RandomState(k + 2)
        x = -0.70
        while x < 2.22:
            h, r = rs.uniform(0.24, 0.40), rs.uniform(0.035, 0.052)
            c = ("#5d8a63", "#8a5a34", "#a9c6bd", "#7a3f45", "#c9a860", "#3f7073", "#ead9bd")[rs.randint(7)]
            model.lathe((x, y + 0.02, b + 0.17), [(0, 0), (r, 0), (r, h * 0.58), (r * 0.35, h * 0.76), (r * 0.35, h), (0, h)], c, 7)
            x += r * 2 + rs.uniform(0.03, 0.10)
    model.box((0.75, 2.02, b + 0.02), (3.2, 1.75, 0.02), "#4b5f5c", 0.004, div=0.8)
    for s in (-1, 1):
        model.box((0.75 + s * 1.58, 1.7, b + 0.17), (0.08, 3.3, 0.34), DARKWOOD, 0.01, div=1.4)
    model.box((0.75, 3.34, b + 0.17), (3.4, 0.16, 0.40), DARKWOOD, 0.02, div=1.4)
    model.lamp((0.75, 1.9, b + 0.60), 4.0, 1.5, "#ffb469", 0)
    # counter
    zc = -0.75
    model.box((1.05, 0.53, zc), (3.7, 1.06, 0.50), "#4b352c", 0.02, div=0.6)
    for x in np.arange(-0.55, 2.8, 0.55):
        model.box((x, 0.55, zc + 0.258), (0.43, 0.74, 0.02), "#5b4033", 0.01, solid=False)
    model.box((1.05, 1.09, zc + 0.03), (3.9, 0.06, 0.66), WALNUT, 0.02, div=0.8)
    model.tube([(-0.75, 0.22, zc + 0.36), (2.8, 0.22, zc + 0.36)], 0.020, "#c9a860", 6, "Metal")
    for x in (-0.35, 1.75, 2.5):
        put(model, "bar_stool", x, 0, zc + 0.62)
    # a pink drink and a jar of crackers
    model.lathe(
        (0.62, 1.12, zc + 0.08), [(0, 0), (0.035, 0.0), (0.006, 0.01), (0.006, 0.07), (0.05, 0.13), (0.046, 0.13), (0, 0.08)], "#e2a0a8", 10
    )
    jar(model, 1.25, 1.12, zc - 0.02, "#c99a5c", 1.5, CREAM)
    # the piano itself, in the corner, still a little wet
    put(model, "piano", -2.05, 0, b + 0.42, 6)
    picture(model, -2.05, 2.15, 0.80, 0.62, b, ("#4f7f86", "#e3b878", "#2f4f58"))
    put(model, "bar_stool", -1.95, 0, b + 1.05)
    for x in (-0.1, 1.9):
        pendant(model, x, 2.62, zc + 0.05, 4.6, "#7a3f36", 0.20, 3.8, 1.5)
    pendant(model, -2.0, 2.95, -1.35, 4.6, "#7a3f36", 0.20, 3.6, 1.2)
    stage(model, (-0.62, 0, 0.55, 42), (0.52, 0, 0.42, -42), (1.15, 0, -1.45, 0))
    model.mark("Door", (-3.2, 0, 1.6))

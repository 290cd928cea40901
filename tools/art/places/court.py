"""The room in which people stand up for each other."""
from kit.catalogue import place
from kit.details import panel, spot
from kit.hill import high_window
from kit.palette import BRASS, DARKWOOD, SANDSTONE, WALNUT
from kit.rooms import pendant, room
from kit.staging import put


@place()
def court(model):
    """The judge's table on the left, rows of chairs on the right, and a pillar to sit behind."""
    w, d = 12.0, 6.4
    room(model, w, d, 5.4, "#c9bb9c", "#a9795a", "#9f7053", skirt=DARKWOOD)
    b = -d / 2
    panel(model, w, 0, b, WALNUT, 1.4)
    for x in (0.2, 2.2, 4.2):
        high_window(model, x, b + 0.05, 1.1, 2.9, 2.0)
    spot(model, (-2.2, 2.7, b + 0.02), 0.5, BRASS, seg=20)
    model.box((-2.2, 2.65, b + 0.04), (0.04, 0.55, 0.02), DARKWOOD, 0)
    model.box((-2.2, 2.85, b + 0.04), (0.6, 0.03, 0.02), DARKWOOD, 0)
    for x in (-2.48, -1.92):
        spot(model, (x, 2.68, b + 0.04), 0.09, DARKWOOD)
    model.box((-2.3, 0.735, 0), (2.6, 0.05, 0.8), DARKWOOD, 0.015)
    model.box((-2.3, 0.36, 0.3), (2.4, 0.72, 0.05), WALNUT, 0.01)
    model.lathe((-2.75, 0.76, 0), [(0, 0), (0.06, 0), (0.08, 0.1), (0.045, 0.2), (0.06, 0.24), (0, 0.2)], "#a9cdd6", 10)
    put(model, "chair", -2.0, 0, -0.65, 15)
    for z in (-1.3, -2.4):
        for x in (0.9, 1.7, 2.5, 3.3):
            put(model, "chair", x, 0, z, -25)
    model.lathe((4.2, 0, -0.5), [(0.36, 0), (0.36, 0.2), (0.26, 0.28), (0.23, 6.5)], SANDSTONE, 14)
    put(model, "chair", 4.95, 0, -0.9, -25)
    for x in (-2, 2.2):
        pendant(model, x, 3.3, 0.3, 5.4, "#2f6a52", range_=6, power=1.0)

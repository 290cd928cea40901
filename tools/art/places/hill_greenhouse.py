"""The greenhouse on the hill, where the butler lives now."""
from kit.catalogue import place
from kit.details import ball, blob
from kit.palette import CORAL, SAGE, WALNUT, WHITE
from kit.rooms import pendant
from kit.staging import put, stage


def orange_tree(model, x, z):
    model.cyl((x, 0, z), (x, 0.5, z), 0.26, CORAL, r2=0.34)
    model.cyl((x, 0.5, z), (x, 1.6, z), 0.04, WALNUT, seg=6)
    blob(model, (x, 1.95, z), (0.6, 0.55, 0.55), SAGE, 140)
    for k in range(7):
        dx, dy = (k * 0.29) % 0.8 - 0.4, (k * 0.23) % 0.6 - 0.3
        ball(model, (x + dx, 1.95 + dy, z + 0.55 - (dx * dx + dy * dy) * 0.9), 0.055, "#e8913a")


@place()
def hill_greenhouse(model):
    model.sheet((-20, -0.01, 12), (40, 0, 0), (0, 0, -24), 8, 6, "#6f9463")
    model.sheet((-4, 0, 5), (8, 0, 0), (0, 0, -7.2), 16, 14, "#b98a6c")
    model.box((0, 0.35, -2.2), (8, 0.7, 0.2), "#a8705a")
    for x in range(-4, 5):
        model.tube([(x, 0.7, -2.2), (x, 2.9, -2.2), (x, 4.1, 0)], 0.035, WHITE, 5)
    for y, z in ((1.8, -2.2), (2.9, -2.2), (4.1, 0)):
        model.cyl((-4, y, z), (4, y, z), 0.03, WHITE, seg=5)
    for x in (-3.2, -1.3, 1.3, 3.2):
        orange_tree(model, x, -1.4)
    for x in range(-12, 13, 3):
        blob(model, (x, 1, -7), (2, 2.4 + x % 2, 1.2), "#4f7a58", 90)
    put(model, "folded_blanket", 0, 0.7, -2.15)
    pendant(model, 0, 2.9, 0, top=4.1)
    stage(model, (-0.55, 0, 0, 60), (0.55, 0, 0, -60))

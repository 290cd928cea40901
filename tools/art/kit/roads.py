"""The road that climbs to the bridge: seen from its foot, and through the bakery's window."""
from kit.catalogue import prop_named
from kit.details import blob
from kit.palette import CREAM, IRON, PALE_STONE, SAGE
from kit.walls import pane

LENGTH, RISE = 22, 3.0
WALLS = ("#c09a82", "#9fae9f", "#cbbb9c", "#94a5ab")


def climb(model, z):
    """Begins at z, and is level again LENGTH further back."""
    top = z - LENGTH
    model.sheet((-20, 0, z), (40, 0, 0), (0, RISE, -LENGTH), 8, 8, PALE_STONE)
    model.sheet((-2.4, 0.01, z), (4.8, 0, 0), (0, RISE, -LENGTH), 2, 10, "#6d6f74")
    model.sheet((-20, RISE, top), (40, 0, 0), (0, 0, -8), 4, 2, "#6d6f74")
    for i in range(8):
        model.sheet((-0.05, 0.02 + RISE * i / 8, z - LENGTH * i / 8), (0.1, 0, 0), (0, RISE / 18, -LENGTH / 18), 1, 1, CREAM)
    for i, wall in enumerate(WALLS):
        y, back = RISE * i / 4, z - 2 - LENGTH * i / 4
        model.box((-6.6 + i * 0.25, y + 3, back - 2.5), (5, 7, 5), wall, 0, div=4)
        for storey in (1.6, 3.6, 5.4):
            pane(model, -5 + i * 0.25, y + storey, back, 0.8, 1.1)
        model.cyl((4.2, y, back), (4.2, y + 2.6, back), 0.12, "#7a5a48", seg=6)
        blob(model, (4.2, y + 3.3, back), (1.2, 1.2, 1.2), SAGE, 160)
    for y in (RISE + 0.9, RISE + 4.2):
        model.box((0, y, top - 6), (36, 0.25, 0.25), IRON, 0, div=9, solid=False)
    for i in range(-7, 7):
        model.tube([(i * 2.5, RISE + 4.2 * (i % 2), top - 6), (i * 2.5 + 2.5, RISE + 4.2 * (1 - i % 2), top - 6)], 0.1, IRON, 4)
    model.at(0.8, RISE, top - 3.5, 90)
    prop_named("town_tram")(model)
    model.at()

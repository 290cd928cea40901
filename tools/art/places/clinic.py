"""The private clinic on the hill, and the grass in front of its gate."""
from kit.catalogue import place
from kit.details import ball, blob, panel, patch
from kit.hill import GRAVEL, GREEN_DOOR, HEDGE, LAWN, bay_tree, facade, ground, hedge
from kit.lettering import write
from kit.palette import BRASS, BRIGHT_BRASS, CREAM, STEEL, WHITE
from kit.rooms import pendant, room
from kit.staging import put
from kit.streets import skyline

LAVENDER = "#a99cc4"


@place()
def clinic_corridor(model):
    """The reception, a chair behind a red rope, and at the far end a door with a bolt."""
    w, d = 12.0, 4.0
    room(model, w, d, 4.6, "#d9d5e2", "#e4e0d6", tiles="#c9c4d0", skirt=LAVENDER)
    b = -d / 2
    panel(model, w, 1, b, LAVENDER)
    model.box((-3.9, 0.5, -0.3), (1.7, 1.0, 0.5), WHITE, 0.03)
    ball(model, (-3.4, 1.04, -0.25), 0.06, "#8a8f96")
    model.box((-3.9, 2.15, b + 0.03), (1.7, 0.36, 0.03), WHITE, 0.01)
    write(model, "HUSH", (-3.9, 2.15, b + 0.05), 0.18, LAVENDER)
    put(model, "chair", -1.9, 0, -1.3)
    for x in (-2.6, -1.2):
        model.lathe((x, 0, -0.75), [(0, 0), (0.13, 0), (0.02, 0.04), (0.02, 0.7), (0.04, 0.73), (0, 0.77)], BRASS, 9, "Metal")
    model.tube([(-2.6, 0.68, -0.75), (-2.25, 0.46, -0.75), (-1.9, 0.4, -0.75), (-1.55, 0.46, -0.75), (-1.2, 0.68, -0.75)], 0.02, "#b3302f")
    pendant(model, -1.9, 2.4, -1.2, 4.6, WHITE, power=0.8)
    for x, number in ((0.0, "6"), (2.2, "9")):
        model.box((x, 1.1, b + 0.04), (1.14, 2.2, 0.08), CREAM, 0.01)
        model.box((x, 1.06, b + 0.07), (0.96, 2.1, 0.06), WHITE, 0.01)
        write(model, number, (x, 1.8, b + 0.105), 0.22, BRASS)
        ball(model, (x + 0.36, 1.02, b + 0.13), 0.035, BRIGHT_BRASS)
    model.box((2.62, 1.3, b + 0.115), (0.3, 0.05, 0.03), STEEL, 0.008)
    put(model, "chair", 3.25, 0, -1.3, -25)
    put(model, "plant", 4.5, 0, b + 0.45)
    model.lamp((2, 2.9, 0.3), 6, 0.7, "#fff0e8", 0)


@place()
def clinic_front(model):
    """Gravel, a table for one form, and a hedge that a pram fits behind."""
    ground(model, GRAVEL)
    facade(model, -3.0, (-8, -5.5, -3, 3, 5.5, 8))
    model.box((0, 1.25, -2.97), (2.0, 2.5, 0.1), WHITE, 0.015)
    for x in (-0.42, 0.42):
        patch(model, x, 1.15, -2.91, 0.76, 2.2, "#7d97a3")
    model.box((0, 2.85, -2.95), (2.6, 0.42, 0.05), GREEN_DOOR, 0.01)
    write(model, "THE CLINIC", (0, 2.85, -2.92), 0.2, WHITE)
    for x in (-1.6, 1.6):
        bay_tree(model, x, -2.5)
    put(model, "table", 0, 0, 0.3)
    put(model, "chair", 0, 0, -0.3)
    hedge(model, 3.6, 9, 0.2, 1.1)
    hedge(model, -9, -4.2, 0.2, 1.1)


@place()
def hilltop(model):
    """Grass, and below it the whole town."""
    model.sheet((-16, 0, 10), (32, 0, 0), (0, 0, -13), 16, 8, LAWN)
    model.sheet((-60, -4, -3), (120, 0, 0), (0, 0, -60), 6, 4, "#8fa9ab")
    model.at(0, -2.2, 0)
    skyline(model, -34, 34, "#93a3b3", 1.5, 4.6, 5, -34, 34, 0.12)
    skyline(model, -26, 26, "#7f8f9c", 0.8, 3.0, 9, -26, 26, 0.2)
    model.at()
    put(model, "tree", -3.6, 0, -2.2)
    for i in range(40):
        ball(model, (-5 + i * 0.26, 0.03, -2.6 + (i * 7 % 11) * 0.4), 0.022, WHITE, 5)
    for x in (3.4, 4.3, -5.2):
        blob(model, (x, 0.3, -2.6), (0.7, 0.55, 0.5), HEDGE)

"""Beyond the last houses: the ring road and the motel. The green car stands at the origin."""
from kit.catalogue import place
from kit.details import ball, blob, patch
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, IRON, ROSE, SAGE, STEEL, TEAL, WALNUT, WHITE, WOOD
from kit.rooms import curtain, pendant, room, wall_window
from kit.staging import put, stage
from kit.streets import house_door, window

MEADOW = "#86a06a"


def fields(model):
    model.sheet((-50, -0.02, 20), (100, 0, 0), (0, 0, -70), 14, 10, MEADOW)
    for k, x in enumerate(range(-36, 40, 12)):
        blob(model, (x, 0, -44 + k % 2 * 5), (11, 3.5 + k % 3, 4), (SAGE, "#74966a")[k % 2], 110)


@place()
def open_road(model):
    """Two lanes with nothing beside them that would give away that the car stands still."""
    fields(model)
    model.sheet((-5.6, -0.004, 20), (7, 0, 0), (0, 0, -60), 6, 40, "#6d6f74")
    for x in (-5.4, 1.3):
        model.sheet((x, 0.002, 20), (0.1, 0, 0), (0, 0, -60), 1, 12, CREAM)
    model.box((-5.9, 0.6, -10), (0.06, 0.26, 60), STEEL, 0, div=6, solid=False)


@place()
def ring_road(model):
    """The same, with a lay-by to the right."""
    open_road(model)
    model.sheet((1.4, -0.004, 6), (4.2, 0, 0), (0, 0, -11), 8, 16, "#b3a890")
    for x, z in ((7.5, -3), (4.5, -9), (9, -14), (-8.5, -6), (-9, -18), (3.5, -22)):
        put(model, "tree", x, 0, z)


@place()
def motel_yard(model):
    """Eleven rooms in a row, and the sign whose first letter has gone out."""
    fields(model)
    model.sheet((-12, 0, 9), (24, 0, 0), (0, 0, -12), 24, 12, "#b3a890")
    model.box((0, 1.4, -4), (17.4, 2.8, 2), "#d9b99a", 0.02, div=1.2)
    model.box((0, 2.85, -3.7), (17.8, 0.16, 3), TEAL, 0.03, div=3)
    for number in range(3, 10):
        x = (number - 6) * 2.4
        house_door(model, x, -2.96, (CORAL, TEAL)[number % 2], step=0.04, light=False)
        write(model, str(number), (x, 1.72, -2.9), 0.2, CREAM)
        window(model, x + 1.2, 1.5, 0.7, 0.8, -3, lit=number != 8)
    model.box((0, 3.5, -2.6), (4.9, 0.9, 0.12), CHARCOAL, 0.03)
    for k, letter in enumerate("NEARLY THERE"):
        if letter != " ":
            write(model, letter, (k * 0.38 - 2.09, 3.5, -2.53), 0.4, ROSE if k else IRON, "Screen" if k else "Prop")
    model.lamp((0, 2.5, -0.6), range=7, color="#ffb9b0")
    model.box((2.2, 0.5, -1.2), (1.3, 1.0, 0.45), WALNUT, 0.02)
    ball(model, (1.9, 1.02, -1.15), 0.05, STEEL, mat="Metal")
    stage(model, (-0.55, 0, 0, 60), (0.55, 0, 0, -60))


@place()
def motel_room(model):
    """One bed, one sofa, one ship. Every room is like it."""
    room(model, 5.8, 4.0, 2.6, "#a9b08c", "#8a6a5c")
    for k in range(14):
        patch(model, k * 0.4 - 2.6, 1.4, -1.985, 0.08, 2.3, "#9aa37e")
    put(model, "bed", -1.5, 0, -0.9)
    put(model, "sofa", 0.9, 0, -1.5)
    put(model, "ship_painting", 0.5, 1.5, -1.95)
    wall_window(model, 2.1, 1.65, 0.8, 0.9, -1.96, lit=False)
    curtain(model, 2.65, 1.6, 0.3, 1.3, -1.9, CORAL)
    model.box((-0.42, 0.27, -1.7), (0.4, 0.54, 0.4), WOOD)
    model.box((-0.42, 0.61, -1.65), (0.2, 0.14, 0.01), WHITE, 0)
    pendant(model, 0, 2.3, -0.3, top=2.6)
    stage(model, (-0.3, 0, 0.6, 60), (0.8, 0, 0.6, -60))

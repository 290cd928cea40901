"""Behind the last doors of the alphabet: other people's rooms and stairs."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, panel, patch, spot
from kit.hill import gilt_frame
from kit.lettering import write
from kit.palette import BRASS, CORAL, CREAM, DARKWOOD, GLOW, INK, IRON, MUSTARD, PAPER, ROSE, SAGE, TEAL, WHITE, WOOD
from kit.rooms import curtain, pendant, picture, room, wall_window
from kit.staging import put
from kit.walls import frame

BACK = -2.0


def parlour(model, wall, curtains):
    room(model, 6.4, 4.0, 2.6, wall, WOOD, "#9f7053")
    wall_window(model, 1.8, 1.6, 1.1, 1.1, BACK + 0.02)
    for x in (1.1, 2.5):
        curtain(model, x, 1.55, 0.32, 1.5, BACK + 0.1, curtains)
    pendant(model, 0, 2.45, 0.2, top=2.8)


def laid_table(model):
    """For three, with the seats at x = -0.85, 0 and 0.85."""
    put(model, "table", 0, 0, 0.5)
    for x, z, turn in ((-0.95, 0.2, 50), (0, -0.1, 0), (0.95, 0.2, -50)):
        put(model, "chair", x, 0, z, turn)


@place()
def kemp_room(model):
    """Very clean, and over the sofa sentence number twelve."""
    parlour(model, "#b9c2a4", CREAM)
    put(model, "sofa", -1.0, 0, -1.5)
    gilt_frame(model, -1.0, 1.85, BACK + 0.02, 0.95, 0.62, PAPER)
    for row, words in enumerate(("YOUR BILL IS", "LIKE A BALLOON")):
        write(model, words, (-1.08, 1.92 - row * 0.13, BACK + 0.07), 0.045, INK)
    spot(model, (-0.69, 1.96, BACK + 0.07), 0.06, CORAL)
    patch(model, -0.69, 1.8, BACK + 0.07, 0.006, 0.2, INK)
    laid_table(model)
    put(model, "floor_lamp", -2.5, 0, -1.4)


@place()
def gerald_room(model):
    """Eleven dents at the height of a scooter, and a pale patch where the harmonium stood."""
    parlour(model, "#c9b08c", TEAL)
    patch(model, -1.2, 0.7, BACK + 0.006, 1.3, 1.15, "#dcc8a8")
    for dent in range(11):
        spot(model, (dent * 0.5 - 2.7, 0.3 + dent % 3 * 0.04, BACK + 0.012), 0.04, "#8f7a5e")
    picture(model, -0.1, 1.8, 0.45, 0.36, BACK, (PAPER, MUSTARD, SAGE))
    laid_table(model)
    put(model, "plant", -2.5, 0, -1.5)


@place()
def yates_kitchen(model):
    """Her boy is on the wall at every age."""
    parlour(model, "#e0c490", CORAL)
    put(model, "stove", -2.2, 0, -1.6)
    for k in range(3):
        picture(model, k * 0.6 - 1.1, 1.75, 0.4, 0.3 + k * 0.12, BACK, (PAPER, ROSE, TEAL))
    laid_table(model)


@place()
def abbott_room(model):
    """Half carried out: the wall still shows where things were. The sofa and the table are on their way."""
    parlour(model, "#c9a583", SAGE)
    for x, y, w, h in ((-2.2, 1, 1.1, 1.9), (-0.6, 1.75, 0.7, 0.5), (0.35, 1.8, 0.3, 0.6)):
        patch(model, x, y, BACK + 0.006, w, h, "#dfc3a4")
        spot(model, (x, y + h / 2 + 0.05, BACK + 0.01), 0.012, IRON)


@place()
def judd_bathroom(model):
    room(model, 5.0, 3.0, 2.5, "#a9c9c4", "#d9d5c8", tiles="#7f9f9c")
    panel(model, 5.0, 0, -1.5, WHITE, 1.3)
    put(model, "bathtub", -0.3, 0, -0.75)
    put(model, "sink", 1.6, 0, -1.15)
    model.box((0.9, 1.45, -1.44), (0.36, 0.6, 0.04), ROSE, 0.015)
    pendant(model, 0, 2.3, 0.2, top=2.6, col=WHITE)


@place()
def allotment_hut(model):
    """Strawberry curtains, a chair for the injured party, one for the accused, and one in the middle."""
    room(model, 6.0, 4.0, 2.5, "#b98f68", "#8a6a50", "#7d5f48")
    for x in np.arange(-2.8, 2.9, 0.35):
        patch(model, x, 2.3, BACK + 0.005, 0.02, 4.6, "#96714f")
    patch(model, 0, 1.7, BACK + 0.02, 1.2, 0.9, "#b9d8c4", "Window_Lit")
    frame(model, BACK + 0.03, (-0.6, 0.6, 1.25, 2.15))
    for x in (-0.75, 0.75):
        curtain(model, x, 1.7, 0.42, 1.1, BACK + 0.12, WHITE)
        for berry in range(6):
            ball(model, (x - 0.1 + berry % 2 * 0.2, 1.28 + berry * 0.16, BACK + 0.15), 0.032, "#c9402f")
    put(model, "sink", 2.1, 0, -1.65)
    spot(model, (2.1, 1.55, BACK + 0.02), 0.24, WOOD)
    spot(model, (2.1, 1.55, BACK + 0.03), 0.2, "#cfe4ea", mat="Screen")
    put(model, "parking_meter", -2.2, 1.2, BACK + 0.16)
    model.box((-2.0, 1.12, BACK + 0.14), (1.1, 0.04, 0.28), DARKWOOD)
    laid_table(model)
    pendant(model, 0, 2.45, 0.3, top=2.8, col=SAGE)


def stairwell(model, wall, dado):
    room(model, 7.0, 4.0, 4.6, wall, "#8f7f6c", tiles="#a8987f", skirt=DARKWOOD)
    panel(model, 7.0, 0, BACK, dado, 1.1)
    pendant(model, 0, 2.9, 0.4, 4.6, CREAM, 0.2, 5.5, 1.3)


@place()
def zander_stairs(model):
    """A flight that climbs away from the audience. Its second step is a seat, at z = -0.45."""
    stairwell(model, "#b9a070", "#7d5f48")
    for step in range(7):
        model.box((0, 0.115 * (step + 1), -0.125 - step * 0.28), (1.9, 0.23 * (step + 1), 0.28), "#9c8468", 0.01, top="#b59c7c")
        model.cyl((1, 0.23 * step, -0.1 - step * 0.28), (1, 0.23 * step + 1.1, -0.1 - step * 0.28), 0.014, IRON, seg=5, solid=False)
    model.tube([(1, 1.1, -0.1), (1, 2.6, -1.95)], 0.03, WOOD)
    wall_window(model, 0, 2.7, 1.1, 1.2, BACK + 0.02)
    put(model, "door", -2.2, 0, BACK + 0.08)


@place()
def zander_landing(model):
    """The top floor. The doorway is open until a door is put into it, and shows a table with a lamp."""
    stairwell(model, "#b9a070", "#7d5f48")
    frame(model, BACK + 0.03, (0, 1.1, 0, 2.2))
    patch(model, 0.55, 1.1, BACK + 0.07, 1.05, 2.2, "#d9a060", "Screen")
    patch(model, 0.55, 0.62, BACK + 0.075, 0.9, 0.24, PAPER, "Screen")
    spot(model, (0.55, 1.75, BACK + 0.075), 0.14, GLOW, mat="Light")
    patch(model, -0.35, 1.52, BACK + 0.02, 0.36, 0.1, BRASS)
    write(model, "ZANDER", (-0.35, 1.52, BACK + 0.025), 0.045, INK)
    put(model, "doorbell", -0.3, 1.3, BACK + 0.005)
    for x in (1.35, 1.46):
        model.cyl((x, 0, BACK + 0.2), (x, 0.17, BACK + 0.2), 0.036, MUSTARD, seg=8)
        model.box((x, 0.025, BACK + 0.25), (0.07, 0.05, 0.14), MUSTARD, 0.02)
    model.box((0.55, 0.01, BACK + 0.5), (1.0, 0.02, 0.5), "#7a5a48", 0.008, solid=False)
    wall_window(model, -1.9, 2.0, 1.0, 1.2, BACK + 0.02)

"""Where the green car stops on its last rounds. It stands at the origin, and what matters lies to its right."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, blob, patch
from kit.kerbs import FACE, GRASS, parking_bay
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, CORAL, CREAM, GLOW, IRON, MUSTARD, NAVY, ROSE, SAGE, TEAL, WHITE
from kit.staging import put
from kit.streets import house_door, house_front, window

GAY = (CORAL, MUSTARD, TEAL, ROSE, WHITE)


def house(model, wall, door, floors=2):
    parking_bay(model)
    model.at(-1, 0, FACE)
    house_front(model, wall, CREAM, floors=floors, door=(4.4, door), wins=(1.6, 6.4))
    model.at()


def signpost(model, x, z, rows, colour):
    model.cyl((x, 0, z), (x, 2.3, z), 0.03, IRON, seg=6)
    model.box((x, 2.2, z + 0.04), (0.95, 0.5, 0.03), colour)
    for row, words in enumerate(rows):
        write(model, words, (x, 2.3 - row * 0.19, z + 0.06), 0.085, WHITE)


def chalk(model, x, z, w, d):
    for at, size in (((x, z + d / 2), (w, 0.04)), ((x, z - d / 2), (w, 0.04)), ((x - w / 2, z), (0.04, d)), ((x + w / 2, z), (0.04, d))):
        model.box((at[0], 0.006, at[1]), (size[0], 0.004, size[1]), WHITE, 0, solid=False)


@place()
def door_row(model):
    """One door after the other, 2.2 m apart, from x = 2.6 on."""
    parking_bay(model)
    for k, wall in enumerate(("#c9a583", "#9fae9f", "#cbbb9c", "#b98a78", "#94a5ab")):
        x = 0.4 + k * 2.2
        model.box((x, 2.6 + k % 2 * 0.3, FACE - 0.4), (2.2, 5.2 + k % 2 * 0.6, 1.2), wall, 0.02, div=1.2)
        house_door(model, x, FACE + 0.24, GAY[k], step=0.04, light=k % 2 == 1)
        window(model, x, 3.7, 1.0, 1.2, FACE + 0.2, lit=k % 2 == 0)
        model.box((x + 0.8, 1.15, FACE + 0.27), (0.3, 0.36, 0.14), NAVY, 0.02)
        patch(model, x + 0.8, 1.24, FACE + 0.345, 0.22, 0.05, BRASS, "Metal")
    put(model, "street_lamp", 8, 0, -0.6)


@place()
def police_front(model):
    house(model, "#8f9aa6", NAVY, floors=3)
    model.box((3.4, 2.85, FACE + 0.15), (2.2, 0.5, 0.1), NAVY)
    write(model, "POLICE", (3.4, 2.85, FACE + 0.21), 0.26, WHITE)
    signpost(model, 1.75, 0.6, ("NO STOPPING", "7 TO 9"), "#b3302f")
    put(model, "patrol_car", -2.9, 0, 0.2)
    put(model, "car_sand", 6, 0, 0.4, 25)


@place()
def kindly_front(model):
    """Six floors of glass, and on the fourth one small green light."""
    parking_bay(model)
    model.box((3, 7.5, FACE - 0.5), (8, 15, 1), "#33474f", 0, div=5)
    for floor in range(6):
        for k in range(6):
            patch(model, k * 1.3 - 0.25, 1.3 + floor * 2.4, FACE + 0.01, 1.2, 2.15, ("#5f8391", "#6f95a1")[(k + floor) % 2], "Window_Lit")
    ball(model, (3.6, 8.2, FACE + 0.05), 0.16, "#6dffa0", 10, "Light")
    model.box((3.4, 2.6, FACE + 0.4), (3, 0.44, 0.8), CHARCOAL)
    write(model, "KINDLY", (3.4, 2.6, FACE + 0.81), 0.24, GLOW, "Screen")
    for turn in (20, 110):
        model.at(3.4, 0, FACE + 0.3, turn)
        model.box((0, 1.2, 0), (1.4, 2.3, 0.04), "#9fc4cc", 0.01)
    model.at()


@place()
def loading_zone(model):
    house(model, "#b5a48c", SAGE, floors=3)
    for z in (-2.4, 4.2):
        model.box((0, 0.004, z), (2.4, 0.004, 0.14), WHITE, 0, solid=False)
    model.box((1.3, 0.07, 0.9), (0.34, 0.14, 6.6), "#e0c860", 0.02, div=2)
    signpost(model, 1.9, -1.9, ("LOADING", "ONLY"), "#2f6a86")


@place()
def parade_street(model):
    house(model, "#c98f7a", TEAL, floors=3)
    for z in (-2, 0.5):
        for k in range(24):
            x = k * 0.5 - 5
            model.lathe((x, 3.1 + 0.02 * (x - 1) ** 2, z), [(0, 0), (0.16, 0.34), (0, 0.34)], GAY[k % 5], 3)
    for k in range(160):
        model.box(((k * 1.371) % 11 - 4, 0.006, (k * k * 0.173) % 8 - 2.4), (0.09, 0.004, 0.06), GAY[k % 5], 0, solid=False)


@place()
def tulip_garden(model):
    house(model, "#e0c9a8", CORAL)
    model.sheet((1.45, 0.004, 2), (5.5, 0, 0), (0, 0, -4.6), 8, 8, GRASS)
    for z in np.arange(-2, 2, 0.6):
        model.box((3.4, 0.01, z), (0.8, 0.02, 0.5), "#d3c8bb", 0.008, solid=False)
    for k in range(44):
        x, z = (1.6, 1.85, 5.0, 5.3)[k % 4], -2.2 + k // 4 * 0.38
        model.tube([(x, 0, z), (x + 0.02, 0.36, z)], 0.008, SAGE, 3)
        model.lathe((x + 0.02, 0.34, z), [(0, 0), (0.045, 0.03), (0.035, 0.11), (0, 0.08)], ("#d8443c", "#f2c75a", ROSE)[k % 3], 6)


@place()
def street_rooms(model):
    """Tallow Street has moved out: walls of chalk, and lamps in the trees. The lane for the car is clear."""
    house(model, "#c49a7c", TEAL, floors=4)
    for x, z, w, d in ((3.6, 0.4, 4.2, 4.6), (7.6, 0.4, 3.6, 4.6), (-3.2, 0.4, 3.4, 4.6)):
        chalk(model, x, z, w, d)
    for name, x, z, turn in (
        ("sofa", 3.3, -1.2, 0),
        ("cot", 5.0, -0.9, 0),
        ("floor_lamp", 1.9, -1.5, 0),
        ("rug", 3.5, 0.5, 0),
        ("bed", 7.0, -0.6, 0),
        ("wardrobe", 8.6, -1.4, 0),
        ("stove", -2.2, -1.4, 0),
        ("piano", -3.8, -1.4, 0),
        ("bathtub", -3.0, 1.4, 0),
    ):
        put(model, name, x, 0, z, turn)
    for k in range(14):
        ball(model, (k - 4.4, 3 + 0.015 * (k - 7) ** 2, -1), 0.11, GLOW, 7, "Light")
    model.lamp((4, 2.6, 1.4), 7, 1.2, glow=0)


@place()
def allotment(model):
    """Parking meters in a row, like sunflowers."""
    model.sheet((-20, 0, 14), (40, 0, 0), (0, 0, -30), 14, 10, GRASS)
    model.box((0, 0.02, -0.9), (6.4, 0.06, 0.7), "#5f4a3c", 0.02)
    for k in range(11):
        x, tall = k * 0.56 - 2.8, 0.9 + k * 7 % 4 * 0.14
        model.cyl((x, 0, -0.9), (x, tall, -0.9), 0.03, SAGE, seg=6)
        put(model, "parking_meter", x, tall, -0.9, k * 23 % 30 - 15)
    model.box((0.6, 1.2, -3.6), (3.6, 2.4, 2), "#b98f68", 0.02)
    model.box((0.6, 2.5, -3.5), (4, 0.16, 2.6), "#5b5560", 0.03)
    house_door(model, 1.6, -2.56, SAGE, step=0.04, light=False)
    window(model, -0.2, 1.6, 1.0, 0.8, -2.6, lit=True, shutter="#c9402f")
    for x in range(-9, 10, 2):
        blob(model, (x, 0.5, -6), (1.4, 1.3 + x % 3 * 0.3, 1), SAGE, 60)
    put(model, "tree", -3.6, 0, -3.4)

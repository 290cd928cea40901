"""Where crews fight."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, patch
from kit.palette import CORAL, CREAM, IRON
from kit.prison import barred_window
from kit.staging import put

EDGE = -5.2
LAMPLIGHT = "#f6d596"


@place()
def battle_ground(model):
    """C Wing's exercise court, on the roof of its kitchen and high above the town. Teams face each other along Z."""
    court(model)
    model.box((0, 0.4, EDGE - 0.15), (24, 0.8, 0.3), "#7d5c52", 0, div=2, back=False)
    model.box((0, 0.85, EDGE - 0.15), (24, 0.12, 0.46), "#b08a72", 0, div=6)
    stair_tower(model, -5.6, EDGE + 0.9)
    water_tank(model, 1.75, EDGE + 0.95)
    bulbs(model, (-4.4, 2.75, EDGE + 1.7), (1.0, 3.15, EDGE + 1.3))
    bulbs(model, (2.5, 3.15, EDGE + 1.3), (7.5, 2.8, EDGE + 0.2))
    model.cyl((7.5, 0, EDGE + 0.2), (7.5, 2.85, EDGE + 0.2), 0.04, IRON, seg=5)
    model.box((-1.9, 0.36, EDGE + 0.7), (1.3, 0.72, 0.7), "#9a978a", 0.04)
    model.shadow((-1.9, EDGE + 0.7), (1.3, 0.7))
    for y in (0.24, 0.36, 0.48):
        patch(model, -1.9, y, EDGE + 1.055, 0.9, 0.04, "#66675f")
    put(model, "crate", 3.6, 0, EDGE + 0.7, 14)
    town(model)
    model.camera((3.0, 2.6, 8.0), (0.1, 1.25, 0), 42)


def court(model):
    model.sheet((-12, 0, 10), (24, 0, 0), (0, 0, EDGE - 10), 16, 11, "#8d877d")
    for x in np.arange(-9, 10, 1.8):
        model.sheet((x, 0.003, 10), (0.025, 0, 0), (0, 0, EDGE - 10), 1, 4, "#6f665e")
    model.lathe((0, 0.006, 0), [(3.26, 0), (3.2, 0)], "#b9ab94", 40)


def stair_tower(model, x, z):
    """The way up here, and on to the floors above."""
    front = z + 0.9
    model.box((x, 1.3, z), (2.5, 2.6, 1.8), "#8a8c72", 0, div=0.9, back=False)
    model.box((x, 2.66, z), (2.8, 0.14, 2.1), "#b08a72", 0.02, div=3)
    model.box((x - 1.1, 4.5, z - 1.9), (3.4, 9, 2), "#86655a", 0, div=3, back=False)
    for y in (3.7, 5.4):
        barred_window(model, x - 0.1, y, z - 0.9, lit=True)
    patch(model, x + 0.45, 1.03, front + 0.01, 1.06, 2.06, CREAM)
    patch(model, x + 0.45, 1.0, front + 0.02, 0.92, 2.0, CORAL)
    patch(model, x + 0.78, 1.0, front + 0.03, 0.05, 0.2, IRON)
    ball(model, (x + 0.45, 2.3, front + 0.1), 0.08, LAMPLIGHT, mat="Light")
    model.lamp((x + 0.45, 2.3, front + 0.3), range=4.5, power=1.2, glow=0.6)


def water_tank(model, x, z):
    for across in (-0.5, 0.5):
        for along in (-0.5, 0.5):
            model.cyl((x + across, 0, z + along), (x + across, 1.9, z + along), 0.05, IRON, seg=5)
    model.lathe((x, 1.9, z), [(0, 0), (0.85, 0), (0.85, 1.6)], "#b0674a", 14)
    model.lathe((x, 3.5, z), [(0, 0), (0.97, 0), (0, 0.6)], "#5e4642", 14)
    for y in (2.15, 2.7, 3.25):
        model.lathe((x, y, z), [(0.865, 0), (0.865, 0.05)], "#5e4642", 14)
    model.shadow((x, z), (1.4, 1.4))


def bulbs(model, start, end, count=11):
    """They light nothing: a lamp each would be more than a software renderer can carry."""
    share = np.linspace(0, 1, count + 2)[:, None]
    wire = np.array(start) * (1 - share) + np.array(end) * share - share * (1 - share) * (0, 1.5, 0)
    model.tube(wire, 0.01, "#2a2a2e", 3)
    for point in wire[1:-1]:
        ball(model, point - (0, 0.05, 0), 0.05, "#fff0c4", seg=6, mat="Light")
        model.lamp(point - (0, 0.05, 0), range=0.01, power=1, color="#ffd9a0", glow=0.3)


def town(model):
    """Only the fronts, and no lower than they show above the parapet."""
    dice = np.random.RandomState(12)
    foot = -9
    for z, low, high, colours in ((-30, 4, 12, ("#3f5862", "#4a5762")), (-19, 1, 5.5, ("#27404a", "#2f4550", "#213842"))):
        x = 1.7 * z
        while x < -1.2 * z:
            width, top, depth = dice.uniform(2.0, 3.4), dice.uniform(low, high), z - dice.uniform(0, 2)
            patch(model, x + width / 2, (top + foot) / 2, depth, width, top - foot, colours[dice.randint(len(colours))])
            for y in np.arange(top - 0.6, -3.5, -0.7):
                for across in (0.2, 0.4, 0.6, 0.8):
                    if dice.rand() < 0.17:
                        patch(model, x + across * width, y, depth + 0.05, 0.22, 0.3, LAMPLIGHT, "Window_Lit")
            x += width + dice.uniform(-0.2, 0.7)

"""The four hundred, and what they bring to the ashes."""
import numpy as np

from kit.catalogue import prop
from kit.crowd import throng
from kit.details import carton
from kit.lettering import FLAT, write
from kit.palette import MUSTARD, WHITE


@prop(reach=0.1)
def crowd(model):
    throng(model, 11, 3, seed=1)


@prop(reach=0.1)
def crowd_with_boxes(model):
    throng(model, 11, 3, seed=2, box=True)


@prop(reach=0.1)
def crowd_in_helmets(model):
    throng(model, 4, 2, seed=3, coat="#e8842e", hat=MUSTARD)


@prop(reach=0.1)
def small_crowd(model):
    throng(model, 4, 2, seed=4)


@prop(reach=0.2)
def box_rows(model):
    """Where the shelves used to be."""
    random = np.random.RandomState(6)
    for row in range(4):
        for k in range(15):
            side = random.uniform(0.3, 0.46)
            carton(model, k * 0.6 - 4.2, 0, -row * 0.85, side, side * 0.8, 0.34, k + row, random.uniform(-8, 8), r=0)


@prop(ground=False, reach=0.01)
def chalk_city(model):
    """Eight metres by five, with a river, a bakery, and at its right end a street that somebody has swept."""

    def chalk(points, colour=WHITE, width=0.016):
        model.tube([(x, 0.012, z) for x, z in points], width, colour, 3)

    random = np.random.RandomState(9)
    for row in range(4):
        for column in range(8):
            x, z, w = column * 0.95 - 3.7, 1.9 - row * 1.05 - (row > 1) * 0.55, random.uniform(0.5, 0.68)
            colour = (WHITE, WHITE, "#f2d98a", "#f0b0b8")[random.randint(4)]
            chalk([(x, z - 0.45), (x, z), (x + w, z), (x + w, z - 0.45), (x + w / 2, z - 0.72), (x, z - 0.45), (x + w, z - 0.45)], colour)
    for bank in (0, 0.14, 0.28):
        chalk([(x, -0.05 - bank + 0.07 * np.sin(x * 3)) for x in np.linspace(-4, 4, 28)], "#8fc6e0")
    write(model, "BREAD", (-0.55, 0.014, 2.15), 0.16, WHITE, up=FLAT)
    model.sheet((3.9, 0.012, 1.3), (6, 0, -2), (0, 0, -0.7), 4, 1, "#9a948a")

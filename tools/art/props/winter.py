"""What the snow brings."""
import numpy as np

from kit.catalogue import prop
from kit.details import ball, blob
from kit.palette import CHARCOAL, CORAL, WHITE, WOOD
from kit.sdf import cuboid, smin
from kit.space import V
from kit.trees import SNOW, fir
from kit.walls import pane

FAWN = "#a9794f"


@prop(ground=False, reach=0.1)
def car_snow(model):
    """Lies on the green car, and shares its origin."""
    model.box((0, 2.1, -0.5), (1.95, 0.22, 2.6), SNOW, 0.1)
    model.box((0, 1.06, 1.8), (1.3, 0.14, 1.9), SNOW, 0.065)
    for side in (-1, 1):
        model.box((side * 0.84, 0.84, 2), (0.42, 0.12, 1), SNOW, 0.055)


@prop(ground=False, reach=0.02)
def swept_road(model):
    """From the car's bumper towards +Z, with the lines of a broom along both edges."""
    model.sheet((-1.15, 0.006, 20), (2.3, 0, 0), (0, 0, -17.4), 2, 12, "#6d6f74")
    for z in np.arange(2.6, 10, 0.06):
        for side in (-1, 1):
            model.sheet((side * 1.45 - 0.32, 0.008, z), (0.64, 0, side * 0.14), (0, 0, -0.014), 1, 1, "#9fb0c4")


@prop(ground=False, reach=0.02)
def snowy_verge(model):
    """A clear lane along Z between firs. It repeats after twelve metres."""
    model.sheet((-1.15, 0.006, 30), (2.3, 0, 0), (0, 0, -72), 2, 24, "#6d6f74")
    for k, z in enumerate(range(-36, 13, 4)):
        fir(model, -3.2 - k % 3 * 0.4, z, 3.5 + k % 3, snowy=True)
        blob(model, (1.9, 0, z), (0.5, 0.2, 0.9), SNOW, 40)


@prop(reach=0.15)
def deer(model):
    """It looks towards +X."""
    blob(model, (0, 0.85, 0), (0.5, 0.22, 0.19), FAWN, 140)
    model.tube([(0.35, 0.9, 0), (0.52, 1.3, 0)], np.array([0.12, 0.07]), FAWN)
    model.tube([(0.46, 1.35, 0), (0.58, 1.34, 0.03), (0.74, 1.27, 0.08)], np.array([0.07, 0.085, 0.035]), FAWN)
    ball(model, (0.75, 1.27, 0.085), 0.028, CHARCOAL)
    ball(model, (0.58, 1.37, 0.105), 0.018, CHARCOAL)
    ball(model, (-0.5, 0.95, 0), 0.07, WHITE)
    for z in (-0.1, 0.1):
        model.tube([(0.48, 1.4, z * 0.4), (0.42, 1.58, z * 1.4)], np.array([0.04, 0.012]), FAWN, 5)
        for x in (-0.35, 0.32):
            model.tube([(x, 0.8, z), (x - 0.03, 0.4, z), (x, 0, z)], np.array([0.06, 0.028, 0.022]), FAWN, 5)


@prop(reach=0.3)
def snowy_house(model):
    """A farm, or a bakery in the valley, with a bit of fence."""
    model.box((0, 1.4, -1), (4, 2.8, 2), CORAL, 0.03)
    model.box((0, 2.95, -0.9), (4.5, 0.4, 2.7), SNOW, 0.18)
    model.box((-0.9, 1, 0.02), (0.9, 2, 0.06), WOOD)
    pane(model, 0.8, 1.5, 0, 1.1, 0.9, lit=True)
    for x in np.arange(0.2, 2.6, 0.3):
        model.box((x, 0.4, 0.9), (0.1, 0.8, 0.04), WOOD, 0, top=SNOW)


@prop(ground=False, reach=0.1)
def long_blanket(model):
    """Over the knees of a whole back seat; it sags where nobody sits."""

    def f(P):
        sag = 0.05 * (1 - np.exp(-(((np.abs(P[:, 0]) - 0.6) / 0.2) ** 2)))
        low = P + sag[:, None] * V(0, 1, 0)
        lap = cuboid(low, V(0, 0.585, 0.26), V(0.88, 0.08, 0.25), 0.07)
        fall = cuboid(low, V(0, 0.42, 0.49), V(0.88, 0.22, 0.06), 0.05)
        return smin(lap, fall, 0.08) - 0.009 * np.sin(P[:, 0] * 30 + P[:, 1] * 6)

    model.soft(f, (-1, 0.05, -0.1), (1, 0.8, 0.7), 0.035, 1400, "#c99a4c")

"""Along the river: the path, the car park, and the road that climbs to the bridge."""
import numpy as np

from kit.catalogue import place
from kit.details import blob, patch
from kit.palette import CREAM, IRON, PALE_STONE, SAGE
from kit.roads import climb
from kit.staging import put
from kit.walls import pane

FAR_HOUSES = ("#b9a48c", "#9fae9f", "#c09a82", "#94a5ab", "#cbbb9c")


def far_bank(model, z):
    """Water from z backwards, and the houses beyond it."""
    model.box((0, -0.2, z), (60, 0.7, 0.4), PALE_STONE, 0.03, div=8)
    model.sheet((-40, -0.5, z), (80, 0, 0), (0, 0, -16), 10, 4, "#4f8590")
    rs = np.random.RandomState(5)
    for _ in range(60):
        model.sheet((rs.uniform(-16, 15), -0.49, z - rs.uniform(2, 14)), (rs.uniform(0.4, 1.4), 0, 0), (0, 0, -0.09), 1, 1, "#a9cfd0")
    model.box((0, -0.1, z - 16), (80, 1.0, 1), PALE_STONE, 0, div=12, solid=False)
    for i in range(-9, 10):
        h = rs.uniform(3, 5.5)
        model.box((i * 3.1, h / 2, z - 18), (3.05, h, 2), FAR_HOUSES[i % 5], 0, div=9, solid=False)
        model.box((i * 3.1, h + 0.15, z - 18), (3.2, 0.3, 2.3), "#7a5048", 0, div=9, solid=False)
        for x in (-0.9, 0, 0.9):
            for y in np.arange(1.2, h - 0.5, 1.2):
                patch(model, i * 3.1 + x, y, z - 16.98, 0.42, 0.62, "#52707a")


@place()
def river_path(model):
    """Gravel, with one stroke of a broom down the middle."""
    model.sheet((-20, 0, 12), (40, 0, 0), (0, 0, -15), 20, 10, "#6f9460")
    model.sheet((-20, 0.004, 2.2), (40, 0, 0), (0, 0, -3.6), 30, 4, "#bfae90")
    model.sheet((-20, 0.008, 0.95), (40, 0, 0), (0, 0, -0.45), 30, 1, "#d8caae")
    for z in np.arange(0.55, 0.95, 0.08):
        model.sheet((-20, 0.011, z), (40, 0, 0), (0, 0, -0.012), 8, 1, "#b5a384")
    rs = np.random.RandomState(1)
    for _ in range(220):
        z = rs.choice((rs.uniform(-1.3, 0.4), rs.uniform(1.05, 2.1)))
        model.sheet((rs.uniform(-6, 6), 0.008, z), (0.045, 0, 0), (0, 0, -0.04), 1, 1, "#948670")
    far_bank(model, -3)
    for x in (-7, -3.1, 3.4, 7.5):
        put(model, "tree", x, 0, -2.1, x * 40)
        blob(model, (x + 1, 0.2, -2.3), (0.5, 0.4, 0.35), SAGE)
    put(model, "bench", -5, 0, -1.9)
    put(model, "street_lamp", 5.2, 0, -1.8)


@place()
def river_car_park(model):
    model.sheet((-20, 0, 16), (40, 0, 0), (0, 0, -22), 20, 14, "#76787c")
    for x in np.arange(-13.5, 14, 3):
        model.sheet((x, 0.004, -1.5), (0.1, 0, 0), (0, 0, -4), 1, 3, CREAM)
    far_bank(model, -6)
    for x in (-3.6, 4.2):
        put(model, "street_lamp", x, 0, -5.4)
        put(model, "cone", x * 0.7, 0, -2.4)
    put(model, "tree", -6.5, 0, -5.2)


@place()
def bridge_road(model):
    """From its foot. At the top a tram is crossing."""
    model.sheet((-20, 0, 14), (40, 0, 0), (0, 0, -16), 12, 8, PALE_STONE)
    model.sheet((-2.4, 0.004, 14), (4.8, 0, 0), (0, 0, -16), 4, 10, "#6d6f74")
    climb(model, -2)


@place()
def car_lane(model):
    """What stands still while props/roadside goes by: the road, and at its lower end the bakery."""
    model.sheet((-30, -0.01, 20), (60, 0, 0), (0, 0, -64), 6, 8, PALE_STONE)
    model.sheet((-2.6, 0, 20), (5.2, 0, 0), (0, 0, -64), 4, 30, "#6d6f74")
    model.box((0, 4, -43), (40, 8, 2), "#c9a583", 0, div=9, solid=False)
    patch(model, 0, 1.6, -41.95, 4.2, 2.4, "#ffe08a", "Window_Lit")
    patch(model, 0, 3.3, -41.95, 5, 0.6, IRON)
    for x in range(-6, 7, 3):
        pane(model, x, 5.6, -42, 1.2, 1.6)

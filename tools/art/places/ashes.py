"""What is left of Clean Cut Storage."""
import numpy as np

from kit.catalogue import place
from kit.details import blob, patch, scrawl
from kit.palette import CORAL, IRON, PAPER, STEEL, WOOD
from kit.rooms import pendant, room, wall_window
from kit.space import turned
from kit.staging import put
from kit.streets import skyline
from kit.walls import pane

SOOT, ASH = "#2e2b2c", "#6b6766"


@place()
def ashes(model):
    """Ten metres by six are clear. Behind them: stumps of shelves, the scissors in the ground, and on the right the cabin."""
    chance = np.random.RandomState(5)
    model.sheet((-30, 0, 14), (60, 0, 0), (0, 0, -34), 24, 16, "#575455")
    skyline(model, -19, 26, "#6f7b86", 2, 6, 3, -28, 28, 0.15)
    for x in np.arange(-9, 9.1, 1.5):
        z, tall = chance.uniform(-7, -4), chance.uniform(0.9, 3.2)
        model.box((x, tall / 2, z), (0.12, tall, 0.12), SOOT, 0, turned("z", chance.uniform(-14, 14)))
        model.box((x + 0.5, tall * 0.4, z), (1.3, 0.07, 0.4), SOOT, 0, turned("z", chance.uniform(-30, 30)))
        blob(model, (x + 0.6, 0, z + 1), (1.1, chance.uniform(0.2, 0.5), 0.7), ASH, 50)
        model.box((x, tall * 0.4, -8.5), (1.5, tall * 0.8, 0.3), "#434a4b", 0, div=2)
    for _ in range(70):
        at = (chance.uniform(-7, 7), 0.004, chance.uniform(-3, 5))
        model.box(at, (chance.uniform(0.08, 0.3), 0.004, 0.1), (SOOT, ASH)[chance.randint(2)], 0, turned("y", at[0] * 90), solid=False)
    put(model, "giant_scissors", -1.6, 0, -2.8)
    model.box((4.6, 1.2, -3.2), (2.4, 2.4, 2), "#8a9a8c", 0.03)
    model.box((4.6, 2.45, -3.2), (2.7, 0.12, 2.3), SOOT, 0.02)
    pane(model, 5.1, 1.5, -2.2, 0.8, 0.7, lit=True)
    patch(model, 3.95, 1, -2.19, 0.75, 2, CORAL)
    model.lamp((4.2, 1.9, -1.2), 5, 0.9, glow=0)


@place()
def guard_cabin(model):
    """A table, a kettle, and a calendar from the year before last."""
    room(model, 5.6, 3.6, 2.6, "#8a9a8c", "#6f6660", skirt=SOOT)
    wall_window(model, 1.3, 1.6, 1.2, 0.9, -1.78)
    for x in np.arange(-2.6, 2.7, 0.4):
        patch(model, x, 2.3, -1.795, 0.015, 4.6, "#75857a")
    patch(model, -0.5, 1.7, -1.78, 0.4, 0.56, PAPER)
    patch(model, -0.5, 1.86, -1.775, 0.36, 0.2, CORAL)
    scrawl(model, -0.65, 1.7, -1.775, (0.3, 0.3, 0.3, 0.2), 0.06)
    model.box((-1.7, 0.45, -1.5), (1.1, 0.9, 0.5), WOOD)
    model.lathe((-1.7, 0.9, -1.5), [(0, 0), (0.12, 0), (0.1, 0.17), (0, 0.22)], STEEL, 10, "Metal")
    model.tube([(-1.6, 0.98, -1.5), (-1.5, 1.08, -1.5)], 0.016, IRON)
    put(model, "table", 0, 0, 0.5)
    for x, turn in ((-0.4, 8), (0.4, -8)):
        put(model, "chair", x, 0, -0.05, turn)
    pendant(model, 0, 2.3, 0.4, top=2.6)

"""The roof on which the chat companion stands, with the town behind her."""
import numpy as np

from kit.catalogue import place


@place()
def companion_roof(model):
    """She stands at the origin. The houses stay low in the middle, where the sun goes down behind her head."""
    model.box((0, -0.1, 0), (12, 0.2, 8), "#3d4a52", 0, div=20, solid=False)
    model.box((0, 0.22, -3.2), (12, 0.44, 0.3), "#4a4148", 0, div=20, solid=False)
    model.box((0, 0.47, -3.2), (12, 0.07, 0.4), "#6a5658", 0, div=20, solid=False)
    dice = np.random.RandomState(7)
    for z, rise, colours in ((-46, 0.5, ("#6b4c52", "#75535a")), (-30, 0.22, ("#3b3a45", "#2c3640", "#4b3f48"))):
        x = 0.62 * z
        while x < -0.62 * z:
            width = dice.uniform(1.6, 3.0)
            top = -1.0 + rise * min(abs(x + width / 2), 7) + dice.uniform(-0.7, 0.7)
            house(model, x + width / 2, top, z - dice.uniform(0, 3), width, colours[dice.randint(len(colours))], dice)
            x += width + dice.uniform(-0.1, 0.3)


def house(model, x, top, z, width, colour, dice):
    model.box((x, top - 7, z), (width, 14, 2), colour, 0, div=20, solid=False)
    for down in np.arange(0.8, 7, 0.9):
        for across in (-0.28, 0, 0.28):
            if dice.rand() < 0.2:
                model.box((x + across * width, top - down, z + 1), (0.26, 0.38, 0.04), "#f3d58e", 0, mat="Light", solid=False)

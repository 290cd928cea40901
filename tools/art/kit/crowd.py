"""People by the hundred: simple figures in one mesh, for the back of a picture. Real people stand in front of them."""
import numpy as np

from kit.details import ball, patch
from kit.palette import CARTON, CHARCOAL

COATS = ("#8a5a4c", "#4f6f7a", "#b08a4e", "#6b7a5c", "#7d5a70", "#a39a8c", "#46586b", "#a8684a", "#5d8480")
SKINS = ("#e2b090", "#c98f6c", "#8f5b40", "#e8b99a", "#74482f")
HAIRS = ("#2b1f20", "#7a5236", "#d9d4ca", "#b5703a", "#4a3226")
TROUSERS = ("#33474a", "#4f4a44", "#3f4f58")


def figure(model, random, seated=False, box=False, coat=None, hat=None):
    """At the model's origin, looking along +Z. A seat is 0.46 m high."""
    size, skin, trousers = random.uniform(0.9, 1.04), random.choice(SKINS), random.choice(TROUSERS)
    coat = coat or random.choice(COATS)
    hips = 0.5 if seated else 0.78 * size
    neck = hips + 0.6 * size
    hem = hips if seated else hips - random.uniform(0, 0.25)
    model.lathe((0, 0, 0), [(0.2, hem), (0.18, neck - 0.3), (0.185, neck - 0.1), (0.05, neck)], coat, 7)
    for side in (-1, 1):
        knee = (side * 0.09, 0.52, 0.38) if seated else (side * 0.085, 0.4, 0.01)
        model.tube([(side * 0.08, hips + 0.03, 0), knee, (side * 0.09, 0.02, knee[2])], 0.065, trousers, 4)
        hand = (side * 0.19, hips + 0.17, 0.28) if box or seated else (side * 0.24, hips, 0.05)
        model.tube([(side * 0.17, neck - 0.1, 0), (side * 0.24, neck - 0.36, 0.02), hand], 0.045, coat, 4)
        patch(model, side * 0.048, neck + 0.14, 0.133, 0.022, 0.03, CHARCOAL)
    ball(model, (0, neck + 0.13, 0), 0.14, skin, 8)
    model.lathe((0, neck + 0.15, -0.02), [(0.155, 0), (0.125, 0.1), (0, 0.15)], hat or random.choice(HAIRS), 8, axis=(0, 1, -0.5))
    if box:
        model.box((0, hips + 0.24, 0.33), (0.36, 0.28, 0.3), CARTON, 0, solid=False)


def throng(model, width, rows, seed, step=0.85, **looks):
    """Loose rows across X, from z = 0 backwards."""
    random = np.random.RandomState(seed)
    for row in range(rows):
        for x in np.arange(-width / 2, width / 2, step):
            model.at(x + random.uniform(0, 0.45), 0, -row * 0.9 - random.uniform(0, 0.4), random.uniform(-30, 30))
            figure(model, random, **looks)
    model.at()

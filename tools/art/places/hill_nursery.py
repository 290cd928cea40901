"""The room that isn't on the house's face."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, panel, patch
from kit.hill import high_window
from kit.palette import CORAL, CREAM, ROSE, WALNUT, WHITE, WOOD
from kit.rooms import curtain, room
from kit.staging import put


@place()
def hill_nursery(model):
    """All yellow: a cot, eleven toys, and a rocking chair that is turned to the window."""
    w, d = 6.0, 4.2
    room(model, w, d, 4.6, "#ecc95c", "#d8b98a", "#cfae7c", skirt=WHITE)
    b = -d / 2
    panel(model, w, 0, b, "#f3dc8c")
    high_window(model, 1.3, b + 0.05, 1.5, 2.05, 1.8)
    patch(model, 1.1, 1.3, b + 0.07, 0.03, 0.03, "#5dff9a", "Light")  # third floor, fourth window
    for x in (0.38, 2.22):
        curtain(model, x, 1.95, 0.34, 2.3, b + 0.16, WHITE)
    put(model, "crib", -1.3, 0, b + 0.55, 90)
    model.box((-1.3, 2.0, b + 0.13), (2.3, 0.04, 0.26), WHITE, 0.01)
    for i, x in enumerate(np.linspace(-2.3, -0.3, 11)):
        fur = (WOOD, CREAM, ROSE)[i % 3]
        ball(model, (x, 2.085, b + 0.14), 0.07, fur)
        ball(model, (x, 2.19, b + 0.15), 0.052, fur)
        model.box((x, 2.14, b + 0.2), (0.07, 0.022, 0.02), CORAL, 0, solid=False)
        for ear in (-0.04, 0.04):
            ball(model, (x + ear, 2.24, b + 0.15), 0.02, fur, 5)
    put(model, "chair", 1.35, 0.04, -1.0, 150)
    model.at(1.35, 0, -1.0, 150)
    for x in (-0.2, 0.2):
        model.tube([(x, 0.02 + 0.45 * z * z, z) for z in np.linspace(-0.45, 0.4, 7)], 0.02, WALNUT, 5)
    model.at()
    model.lamp((0.6, 2.4, 0), 6, 0.7, "#fff0c0", 0)

"""Where Ottilie eats alone."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, panel
from kit.hill import high_window
from kit.palette import BRIGHT_BRASS, DARKWOOD, GLOW, MUSTARD, ROSE, WHITE
from kit.rooms import curtain, room
from kit.staging import put


@place()
def hill_dining_room(model):
    """A table for twenty-four, of which the far side is laid with chairs; one has two telephone books on it. And a piano."""
    w, d = 12.0, 5.0
    room(model, w, d, 5.2, "#a9bcb8", "#a9795a", "#9f7053", skirt=WHITE)
    b = -d / 2
    panel(model, w, 0, b, "#dfe2d6")
    for x in (-4.0, -1.3, 1.4):
        high_window(model, x, b + 0.05, y=2.3)
        for side in (-0.85, 0.85):
            curtain(model, x + side, 2.05, 0.4, 3.1, b + 0.16, "#3f7a5c")
    model.box((-1.2, 0.66, 0), (7.6, 0.2, 0.9), WHITE, 0.015)
    for x in (-4.8, -2.4, 0, 2.4):
        for z in (-0.33, 0.33):
            model.cyl((x, 0, z), (x, 0.58, z), 0.03, DARKWOOD, r2=0.055, seg=7)
    for x in np.arange(-4.5, 2.2, 0.6):
        put(model, "chair", x, 0, -0.72)
    for i, colour in enumerate((MUSTARD, MUSTARD, ROSE)):
        model.box((2.1, 0.52 + 0.085 * i, -0.72), (0.3, 0.08, 0.26), colour, 0.012)
    put(model, "piano", 4.0, 0, b + 0.5)
    for x in (-2.6, 0.4):
        model.cyl((x, 3.1, 0), (x, 5.2, 0), 0.012, BRIGHT_BRASS, seg=4)
        for a in np.linspace(0, 2 * np.pi, 6, endpoint=False):
            tip = (x + 0.4 * np.cos(a), 3.05, 0.4 * np.sin(a))
            model.tube([(x, 3.1, 0), (x + 0.25 * np.cos(a), 2.88, 0.25 * np.sin(a)), tip], 0.012, BRIGHT_BRASS, 4)
            ball(model, tip, 0.045, GLOW, 6, "Light")
        model.lamp((x, 2.9, 0.3), 6, 0.8, "#fff0d8", 0)

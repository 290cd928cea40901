"""The speaking clock's microphone and hands, and the machine that is to replace it."""
import numpy as np

from kit.catalogue import prop
from kit.details import blob, patch, spot
from kit.palette import BRASS, CHARCOAL, STEEL, WHITE


def hands(name, hour, minute):
    """Hands for the great dial, about their axle."""

    @prop(name, ground=False)
    def draw(model):
        for share, length, r in ((hour % 12 / 12 + minute / 720, 0.45, 0.034), (minute / 60, 0.7, 0.024)):
            a = 2 * np.pi * share
            model.cyl((0, 0, 0.03), (length * np.sin(a), length * np.cos(a), 0.03), r, CHARCOAL, r2=0.01, seg=5)
        spot(model, (0, 0, 0.07), 0.06, BRASS)


hands("hands_before_twelve", 11, 50)
hands("hands_twelve", 12, 0)
hands("hands_after_three", 3, 9)


@prop()
def ring_microphone(model):
    model.lathe((0, 0, 0), [(0, 0), (0.075, 0), (0.06, 0.02), (0.01, 0.035), (0.01, 0.14)], BRASS, 12, "Metal")
    circle = [(0.085 * np.cos(a), 0.225 + 0.085 * np.sin(a), 0) for a in np.linspace(0, 2 * np.pi, 16, endpoint=False)]
    model.tube(circle, 0.007, BRASS, 5, "Metal", closed=True)
    for point in circle[2::4]:
        model.cyl(point, (0, 0.225, 0), 0.002, STEEL, seg=3)
    model.cyl((0, 0.225, -0.015), (0, 0.225, 0.015), 0.045, STEEL, seg=14, mat="Metal")


@prop()
def time_machine(model):
    """White, and never two seconds late."""
    model.box((0, 0.11, 0), (0.36, 0.22, 0.22), WHITE, 0.03)
    spot(model, (-0.08, 0.11, 0.112), 0.055, "#ffb35c", mat="Screen")
    patch(model, -0.08, 0.075, 0.114, 0.13, 0.055, WHITE)
    for y in (0.08, 0.11, 0.14):
        patch(model, 0.08, y, 0.112, 0.11, 0.01, STEEL)


@prop()
def lying_spoon(model):
    blob(model, (-0.06, 0.006, 0), (0.034, 0.007, 0.023), STEEL, 60)
    model.box((0.035, 0.005, 0), (0.13, 0.005, 0.012), STEEL, 0.002)

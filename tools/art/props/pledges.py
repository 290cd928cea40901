"""What was only brought in for a week."""
import numpy as np

from kit.catalogue import prop
from kit.lettering import write
from kit.palette import BRIGHT_BRASS, CARTON, CHARCOAL, CREAM, SAGE, WALNUT
from kit.space import turned


@prop(reach=0.08)
def mink(model):
    """Laid out flat, collar at the back."""
    model.box((0, 0.03, 0), (0.36, 0.06, 0.44), "#5f4436", 0.029)
    for s in (-1, 1):
        model.box((s * 0.25, 0.035, -0.02), (0.12, 0.06, 0.36), "#6b4e3e", 0.029, turned("y", s * 22))
        model.box((s * 0.315, 0.04, 0.15), (0.14, 0.075, 0.07), CREAM, 0.034, turned("y", s * 22))
        model.box((s * 0.07, 0.07, -0.13), (0.08, 0.06, 0.24), CREAM, 0.029, turned("y", -s * 28))
    for z in (0.03, 0.1, 0.17):
        model.cyl((0, 0.06, z), (0, 0.068, z), 0.014, BRIGHT_BRASS, seg=8)
    model.box((0, 0.063, -0.18), (0.07, 0.004, 0.04), CARTON, 0)


@prop(reach=0.15)
def harp(model):
    model.box((-0.15, 0.05, 0), (0.42, 0.1, 0.26), WALNUT, 0.02)
    model.tube([(-0.3, 0.1, 0), (-0.3, 1.5, 0)], 0.035, BRIGHT_BRASS, 8, "Metal")
    model.tube([(-0.15, 0.1, 0), (0.45, 1.15, 0)], np.array([0.08, 0.04]), WALNUT, 8)
    neck = [(-0.3, 1.48, 0), (-0.12, 1.46, 0), (0.1, 1.24, 0), (0.3, 1.24, 0), (0.45, 1.15, 0)]
    model.tube(neck, 0.036, BRIGHT_BRASS, 8, "Metal")
    for x in np.linspace(-0.14, 0.34, 9):
        top = np.interp(x, [p[0] for p in neck], [p[1] for p in neck])
        model.tube([(x, 0.1 + (x + 0.15) * 1.75, 0), (x, top, 0)], 0.004, CREAM, 3)


@prop(ground=False, reach=0.03)
def fetch_sign(model):
    model.box((0, 0.12, 0), (0.85, 0.24, 0.015), CREAM, 0.004)
    write(model, "TO BE FETCHED", (0, 0.12, 0.01), 0.06, CHARCOAL)


@prop(reach=0.05)
def till_drawer(model):
    model.box((0, 0.025, 0), (0.42, 0.05, 0.3), "#4b6a5e", 0.006)
    for i in range(4):
        model.box((-0.15 + 0.1 * i, 0.055, -0.04), (0.075, 0.02 + 0.008 * (i % 3), 0.16), (SAGE, "#b9c9a0")[i % 2], 0.002)
        model.cyl((-0.15 + 0.1 * i, 0.05, 0.1), (-0.15 + 0.1 * i, 0.07, 0.1), 0.025, BRIGHT_BRASS, seg=9, mat="Metal")

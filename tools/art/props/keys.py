"""Keys."""
import numpy as np

from kit.catalogue import prop
from kit.details import arc
from kit.lettering import FLAT, write
from kit.palette import BRASS, BRIGHT_BRASS, CREAM, MUSTARD


@prop(ground=False, reach=0.03)
def cellar_key(model):
    a = np.linspace(0, 2 * np.pi, 11)
    model.tube(np.stack([0.022 * np.cos(a), 0.022 * np.sin(a), np.full(11, 0.012)], 1), 0.006, MUSTARD, 5, "Metal", closed=True)
    model.tube([(0, 0.022, 0.012), (0, 0.13, 0.012)], 0.006, MUSTARD, 5, "Metal")
    for y in (0.10, 0.122):
        model.box((0.014, y, 0.012), (0.026, 0.012, 0.008), MUSTARD, 0.002, mat="Metal")


@prop(reach=0.02)
def deposit_key(model):
    """Lies flat, with its number on a tag."""
    model.lathe((0, 0, 0), [(0.012, 0), (0.012, 0.005), (0.026, 0.005), (0.026, 0)][::-1], BRASS, 12, "Metal")
    model.box((0.065, 0.003, 0), (0.085, 0.005, 0.011), BRASS, 0.002, mat="Metal")
    for x in (0.08, 0.10):
        model.box((x, 0.003, 0.012), (0.01, 0.005, 0.018), BRASS, 0.001, mat="Metal")
    model.box((-0.058, 0.002, 0), (0.06, 0.003, 0.055), "#8a4a3f", 0.001)
    write(model, "6", (-0.058, 0.0045, 0), 0.032, CREAM, up=FLAT)


@prop(ground=False, reach=0.03)
def brass_key(model):
    arc(model, (0, 0.0, 0.012), 0.017, 0, 360, 0.005, BRIGHT_BRASS, "Metal")
    model.tube([(0, 0.017, 0.012), (0, 0.085, 0.012)], 0.0045, BRIGHT_BRASS, 5, "Metal")
    for y in (0.065, 0.08):
        model.box((0.01, y, 0.012), (0.018, 0.008, 0.005), BRIGHT_BRASS, 0, mat="Metal")

"""Eighteen years later: the plant, its first pot, and what was at the bottom."""
import numpy as np

from kit.catalogue import prop
from kit.details import blob, patch
from kit.lettering import write
from kit.palette import INK, MUSTARD, PAPER, SAGE


@prop()
def grown_plant(model):
    """Goes through the ceiling."""
    model.lathe((0, 0, 0), [(0, 0), (0.22, 0), (0.3, 0.45), (0.27, 0.46), (0, 0.42)], "#b5684c", 12)
    model.tube([(0.05 * np.sin(y * 2), y, 0) for y in np.arange(0.4, 4.2, 0.4)], 0.035, "#5a6a3c", 6)
    for i in range(22):
        at = (0.26 * np.sin(i * 2.4), 0.95 + i * 0.14, 0.2 * np.cos(i * 2.4))
        blob(model, at, (0.22, 0.06, 0.16), SAGE if i % 2 else "#47795a", 36)


@prop()
def four_dollar_pot(model):
    outline = [(0, 0), (0.1, 0), (0.135, 0.22), (0.15, 0.22), (0.15, 0.26), (0.13, 0.26), (0.1, 0.05), (0, 0.05)]
    model.lathe((0, 0, 0), outline, "#6a4430", 14)
    patch(model, 0, 0.13, 0.134, 0.14, 0.07, "#f2d060")
    write(model, "NOT THE", (0, 0.13, 0.136), 0.018, INK)


@prop()
def lid_7(model):
    model.cyl((0, 0, 0), (0, 0.014, 0), 0.06, MUSTARD, seg=20, mat="Metal")
    model.cyl((0, 0.014, 0), (0, 0.015, 0), 0.05, PAPER, seg=20)
    write(model, "7 OF 6", (0, 0.0165, 0), 0.016, INK, up=(0, 0, -1))

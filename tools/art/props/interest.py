"""Eighteen years later: the plant, its first pot, and what was at the bottom."""
import numpy as np

from kit.catalogue import prop
from kit.details import blob, patch, spot
from kit.lettering import write
from kit.palette import CHARCOAL, INK, MUSTARD, PAPER, ROSE, SAGE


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


@prop()
def tagged_cat(model):
    """Thin, grey, and called Dog."""
    fur = "#8a9096"
    blob(model, (0, 0.09, -0.04), (0.1, 0.095, 0.11), fur, 140)
    blob(model, (0, 0.19, 0.01), (0.066, 0.12, 0.066), fur, 140)
    blob(model, (0, 0.335, 0.035), (0.078, 0.066, 0.068), fur, 180)
    blob(model, (0, 0.313, 0.09), (0.034, 0.022, 0.02), PAPER, 50)
    blob(model, (0, 0.326, 0.108), (0.009, 0.006, 0.006), ROSE, 24)
    for side in (-1, 1):
        model.cyl((side * 0.045, 0.375, 0.03), (side * 0.062, 0.44, 0.03), 0.028, fur, r2=0.002, seg=5)
        model.cyl((side * 0.03, 0, 0.065), (side * 0.03, 0.17, 0.045), 0.018, fur, seg=7)
        blob(model, (side * 0.03, 0.012, 0.078), (0.022, 0.014, 0.028), PAPER, 30)
        blob(model, (side * 0.032, 0.348, 0.091), (0.017, 0.011, 0.008), "#d8d060", 40)
        blob(model, (side * 0.032, 0.348, 0.097), (0.004, 0.009, 0.004), CHARCOAL, 24)
        for lift in (-0.012, 0.008):
            model.cyl((side * 0.025, 0.314, 0.1), (side * 0.105, 0.314 + lift, 0.1), 0.001, PAPER, seg=3)
    model.tube([(0, 0.03, -0.13), (0.1, 0.02, -0.1), (0.14, 0.02, 0), (0.1, 0.02, 0.1)], 0.016, fur, 6)
    model.cyl((0, 0.258, 0.018), (0, 0.276, 0.022), 0.058, "#c2402f")
    spot(model, (0, 0.235, 0.083), 0.028, "#f2c230")
    write(model, "DOG", (0, 0.235, 0.085), 0.016, INK)

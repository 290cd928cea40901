"""A cell with a bunk bed."""
import numpy as np

from kit.catalogue import place
from kit.details import blob, jar, patch, print_lines
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, COVER, CREAM, DARKWOOD, FLOUR, IRON, STEEL, WOOD, WOOL
from kit.prison import dado, lighthouse
from kit.rooms import room
from kit.staging import stage


@place()
def prison_cell(model):
    """Cell 24. LowerSeat and UpperSeat fit the sitting clips, UpperLie the lying ones."""
    w, d, b = 4.6, 3.6, -1.8
    room(model, w, d, 4.6, "#b5b09c", "#6f6d68", skirt=IRON)
    dado(model, w, d, "#66867a", 0.7)
    for x in (-1.55, 0.55):
        for z in (b + 0.06, b + 0.95):
            model.cyl((x, 0, z), (x, 2.1, z), 0.028, IRON, seg=8)
    for top in (0.46, 1.8):
        model.box((-0.5, top - 0.15, b + 0.5), (2.1, 0.05, 0.9), IRON, 0.012)
        model.box((-0.5, top - 0.065, b + 0.5), (2.02, 0.13, 0.86), CREAM, 0.05)
        model.box((-0.25, top - 0.055, b + 0.5), (1.54, 0.125, 0.89), WOOL, 0.05)
        model.box((0.25, top - 0.054, b + 0.5), (0.1, 0.128, 0.895), CORAL, 0.05, solid=False)
        blob(model, (-1.28, top + 0.03, b + 0.5), (0.2, 0.07, 0.3), FLOUR)
    for y in (0.5, 0.9, 1.3, 1.7):
        model.cyl((0.55, y, b + 0.06), (0.55, y, b + 0.95), 0.016, IRON, seg=6)
    for x in np.arange(-2.1, 0.5, 0.2):
        print_lines(model, x, 1.55, b + 0.006, 0.16, 24, 0.034, "#77746a")
        print_lines(model, x, 2.95, b + 0.006, 0.16, 26, 0.034, "#77746a")
    for k, letter in enumerate("ABDEFGHIKLMNO"):
        write(model, letter, (-2.1 + k * 0.2, 3.04, b + 0.006), 0.07, "#96343a")
    # The window, its view and its curtain are paint.
    patch(model, 1.4, 1.85, b + 0.004, 1.0, 1.1, CREAM)
    patch(model, 1.4, 2.0, b + 0.006, 0.88, 0.68, "#8fc0cf")
    patch(model, 1.4, 1.51, b + 0.006, 0.88, 0.3, COVER)
    lighthouse(model, 1.45, 1.85, b + 0.008, 0.55)
    patch(model, 1.4, 2.45, b + 0.008, 1.4, 0.035, DARKWOOD)
    for side in (-1, 1):
        for k in range(4):
            drop = 1.25 - 0.17 * k
            patch(model, 1.4 + side * (0.6 - k * 0.085), 2.43 - drop / 2, b + 0.01, 0.085, drop, ("#b5523f", "#cf705a")[k % 2])
    model.mark("Curtain", (1.4, 1.9, b))
    write(model, "24", (1.4, 2.85, b + 0.006), 0.28, "#66867a")
    model.box((1.75, 0.72, b + 0.25), (0.6, 0.04, 0.45), WOOD, 0.012)
    model.cyl((1.75, 0, b + 0.25), (1.75, 0.7, b + 0.25), 0.03, IRON, seg=6)
    jar(model, 1.65, 0.74, b + 0.25, STEEL, 1.0, STEEL)
    model.sheet((w / 2 - 0.008, 0, -0.6), (0, 0, 1.3), (0, 2.3, 0), 1, 1, "#1a2a30")
    for z in np.linspace(-0.6, 0.7, 9):
        model.cyl((w / 2 - 0.05, 0, z), (w / 2 - 0.05, 2.3, z), 0.02, STEEL, seg=6, solid=False)
    model.lathe((0.9, 0.002, 0.5), [(0.16, 0), (0, 0.002)], CHARCOAL, 14)
    for k in range(-2, 3):
        model.box((0.9 + k * 0.055, 0.006, 0.5), (0.018, 0.006, 0.29 - 0.03 * k * k), STEEL, 0, solid=False)
    model.mark("Drain", (0.9, 0, 0.5))
    model.lamp((0.3, 2.6, 1.2), 6, 0.7, "#a9c9f0", 0)
    model.mark("LowerSeat", (-0.85, 0, b + 0.72))
    model.mark("UpperSeat", (0.05, 1.34, b + 0.72))
    model.mark("UpperLie", (-0.52, 1.28, b + 0.5), 90)
    stage(model, (0.75, 0, -0.3, -30), (-0.3, 0, -0.3, 30), cam=(0, 1.6, 5.2), to=(0, 1.75, -1))

"""The corridor of the baby ward, while it is for sale."""
from kit.catalogue import place
from kit.details import ball, panel, patch, print_lines
from kit.lettering import write
from kit.palette import CHARCOAL, CREAM, INK, STEEL, WHITE
from kit.rooms import room
from kit.staging import put

LABEL = "#f7d84a"


@place()
def ward_hall(model):
    """Door, Bed 4, the breathing machine, the desk with the scales, and the lift. All have a sticker."""
    w, d = 8.0, 4.4
    b = -d / 2
    room(model, w, d, 4.6, "#6f9490", "#a9b8b0", tiles="#97aaa3", skirt="#46696a")
    panel(model, w, 0, b, "#5b807d", 1.05)
    model.box((-2.9, 1.15, b + 0.04), (1.3, 2.3, 0.08), CREAM, 0.01)
    model.box((-2.9, 1.1, b + 0.09), (1.1, 2.16, 0.04), "#4f7a7a", 0.01)
    patch(model, -2.9, 1.55, b + 0.115, 0.7, 0.8, "#f2cf94", "Window_Lit")
    ball(model, (-2.9, 2.5, b + 0.1), 0.09, "#4be08f", 10, "Screen")
    model.box((1.55, 1.2, b + 0.04), (1.4, 2.4, 0.08), CHARCOAL, 0.01)
    for s in (-1, 1):
        model.box((1.55 + s * 0.3, 1.1, b + 0.09), (0.585, 2.16, 0.04), STEEL, 0.008, mat="Metal")
    write(model, "LIFT", (1.55, 2.29, b + 0.085), 0.1, "#ffc27a", "Light")
    put(model, "incubator", -1.7, 0, b + 0.5)
    model.box((-0.75, 0.65, b + 0.35), (0.5, 1.3, 0.44), WHITE, 0.04)
    patch(model, -0.75, 1.08, b + 0.575, 0.36, 0.24, "#1f4a48", "Screen")
    model.tube([(-0.9 + 0.05 * i, 1.08 + 0.06 * (i % 3 - 1), b + 0.58) for i in range(7)], 0.005, "#6ff0b0", 4, "Light")
    model.tube([(-1.0, 0.8, b + 0.4), (-1.12, 0.62, b + 0.45), (-1.3, 0.95, b + 0.45)], 0.025, "#9fc4d0", 6)
    model.box((0.2, 0.42, b + 0.4), (1.0, 0.84, 0.6), "#c9bfa8", 0.02, top=WHITE)
    model.box((0.2, 0.89, b + 0.42), (0.3, 0.1, 0.24), STEEL, 0.02, mat="Metal")
    model.box((0.2, 0.96, b + 0.42), (0.62, 0.04, 0.32), WHITE, 0.018)
    model.box((-2.05, 1.6, b + 0.04), (0.16, 0.2, 0.07), "#b5443a", 0.01)
    for x, y, z in ((-0.75, 0.72, 0.58), (0.2, 0.6, 0.71), (-1.7, 0.72, 0.83), (-2.05, 1.45, 0.08), (-2.7, 1.0, 0.12), (1.3, 1.4, 0.12)):
        patch(model, x, y, b + z, 0.17, 0.11, LABEL)
        print_lines(model, x, y + 0.025, b + z + 0.002, 0.12, 2, 0.04, INK)
    for x in (-1.8, 1.6):
        model.box((x, 3.3, b + 0.1), (1.2, 0.08, 0.14), "#fff0d8", 0.02, mat="Light")
        model.lamp((x, 2.9, 0.2), 5.0, 1.1, "#ffe2b8", 0)

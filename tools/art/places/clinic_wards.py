"""The clinic on the hill under its new owners: white, quiet, and with a door that decides."""
from kit.catalogue import place
from kit.details import ball, panel, patch, spot
from kit.hill import gilt_frame
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, GLOW, INK, PAPER, STEEL, WHITE
from kit.rooms import curtain, room, wall_window
from kit.staging import put

WALL, TRIM, FLOOR, TILES, SCREEN = "#dfe5e6", "#9fbcc2", "#d5dadb", "#c4ccce", "#5fb5c4"
BACK = -2.0


def white_room(model, width):
    room(model, width, 4.0, 4.6, WALL, FLOOR, tiles=TILES, skirt=TRIM)
    panel(model, width, 0, BACK, TRIM, 0.9)
    model.lamp((0, 2.9, 0.6), 7, 0.6, "#e8f4ff", 0)


def numbered_bed(model, x, number):
    put(model, "hospital_bed", x, 0, -0.9)
    patch(model, x, 0.6, 0.14, 0.2, 0.2, PAPER)
    write(model, number, (x, 0.6, 0.145), 0.13, CHARCOAL)
    model.box((x, 1.95, BACK + 0.05), (0.9, 0.07, 0.08), GLOW, 0.02, mat="Light", solid=False)


def view_of_town(model, x):
    wall_window(model, x, 1.75, 1.5, 1.3, BACK + 0.03)
    for side in (-0.92, 0.92):
        curtain(model, x + side, 1.7, 0.3, 1.6, BACK + 0.12, "#b9c9a8")


@place()
def clinic_lobby(model):
    """From the left: the porch for two of props/glass_leaf, a bench in film, the rule in its frame, and the desk with its screen."""
    white_room(model, 11.0)
    patch(model, -2.6, 1.2, BACK + 0.05, 2.0, 2.4, "#a9cfd8", "Window_Lit")
    patch(model, -2.6, 0.35, BACK + 0.055, 2.0, 0.7, "#8fae8a", "Window_Lit")
    for x in (-3.6, -1.6):
        model.box((x, 1.2, BACK + 0.4), (0.1, 2.4, 0.8), STEEL, 0.01)
    model.box((-2.6, 2.5, BACK + 0.4), (2.1, 0.24, 0.8), STEEL, 0.01)
    write(model, "EXIT", (-2.6, 2.5, BACK + 0.81), 0.13, WHITE)
    put(model, "bench", 0, 0, -1.4)
    model.box((0, 0.25, -1.38), (1.75, 0.5, 0.6), "#e6f4f6", 0.08, mat="Glass")
    gilt_frame(model, 0, 2.0, BACK + 0.02, 1.5, 0.8, PAPER)
    for row, words in enumerate(("NO PATIENT LEAVES", "THE BUILDING BEFORE", "THE BILL IS PAID")):
        write(model, words, (-0.1, 2.18 - row * 0.17, BACK + 0.07), 0.055, INK)
    spot(model, (0.54, 2.12, BACK + 0.07), 0.085, CORAL)
    patch(model, 0.54, 1.92, BACK + 0.07, 0.008, 0.24, INK)
    model.box((0, 2.5, BACK + 0.14), (0.4, 0.04, 0.08), GLOW, 0.015, mat="Light", solid=False)
    model.box((2.7, 0.5, -0.9), (1.8, 1.0, 0.6), WHITE, 0.06)
    model.box((2.7, 1.4, -0.95), (0.95, 0.62, 0.05), CHARCOAL, 0.02)
    model.cyl((2.7, 1, -0.98), (2.7, 1.2, -0.98), 0.04, STEEL)
    patch(model, 2.7, 1.4, -0.92, 0.87, 0.54, SCREEN, "Screen")
    write(model, "NOTED", (2.7, 1.4, -0.915), 0.12, WHITE, "Screen")
    put(model, "plant", 4.3, 0, -1.5)


@place()
def clinic_hall(model):
    """The corridor of the count. Its clock is props/count_clock, and chairs are brought by whoever sits."""
    white_room(model, 14.0)
    for x, number in ((-5.0, "12"), (-1.6, "4"), (4.9, "6")):
        model.box((x, 1.1, BACK + 0.04), (1.14, 2.2, 0.08), TRIM, 0.01)
        model.box((x, 1.06, BACK + 0.07), (0.96, 2.1, 0.06), WHITE, 0.01)
        write(model, number, (x, 1.8, BACK + 0.105), 0.2, SCREEN)
        ball(model, (x + 0.36, 1.02, BACK + 0.13), 0.035, STEEL)
    model.box((-0.2, 1.55, BACK + 0.02), (1.3, 0.9, 0.06), TRIM, 0.01)
    patch(model, -0.2, 1.55, BACK + 0.055, 1.18, 0.78, "#6f8f9c", "Window_Lit")
    model.box((-0.2, 1.08, BACK + 0.1), (1.4, 0.04, 0.2), WHITE)
    wall_window(model, -3.3, 1.9, 1.1, 1.4, BACK + 0.03)
    write(model, "SMILING IS A SERVICE", (3.3, 1.7, BACK + 0.01), 0.07, "#6f949c")


@place()
def clinic_room(model):
    """Bed 4 of the old ward, and a view."""
    white_room(model, 6.4)
    numbered_bed(model, -0.3, "4")
    view_of_town(model, 1.5)
    model.box((-1.25, 0.32, -1.6), (0.45, 0.64, 0.45), WHITE, 0.02)
    put(model, "chair", 0.75, 0, -0.9, -30)


@place()
def clinic_twin(model):
    """Room twelve: one bed at the door and one at the window."""
    white_room(model, 7.0)
    numbered_bed(model, -1.1, "1")
    numbered_bed(model, 0.7, "2")
    view_of_town(model, 2.1)
    model.box((-0.2, 0.32, -1.6), (0.45, 0.64, 0.45), WHITE, 0.02)
    write(model, "THE COUNT TAKES PLACE", (-0.2, 3.35, BACK + 0.01), 0.09, "#b4c0c3")
    write(model, "ONCE A YEAR", (-0.2, 3.15, BACK + 0.01), 0.09, "#b4c0c3")

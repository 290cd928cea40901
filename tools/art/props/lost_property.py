"""What lies in drawer forty, and the book in which it is entered."""
from kit.catalogue import prop
from kit.details import patch, spot
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, CORAL, INK, PAPER, WHITE

GREEN, HAIR, SKIN = "#3f9a72", "#c8502f", "#f0c0a0"


def standing_phone(model, glass):
    model.box((0, 0.12, 0), (0.14, 0.24, 0.02), GREEN, 0.008)
    patch(model, 0, 0.12, 0.0105, 0.122, 0.216, glass, "Screen")
    model.tube([(0.06, 0.01, 0), (0.09, 0.004, 0.03), (0.12, 0.004, 0.03)], 0.002, CORAL, 4)
    model.box((0.16, 0.002, 0.03), (0.085, 0.004, 0.05), PAPER, 0)
    write(model, "9", (0.16, 0.005, 0.03), 0.03, INK, up=(0, 0, -1))


@prop()
def green_phone(model):
    """Stands upright, with Rivir on its screen."""
    standing_phone(model, "#bfe3dc")

    def dot(x, y, r, colour, layer):
        spot(model, (x, y, 0.011 + layer * 0.0005), r, colour, mat="Screen", seg=18)

    patch(model, 0, 0.034, 0.0115, 0.1, 0.044, "#2f8a5c", "Screen")
    dot(0, 0.056, 0.044, "#2f8a5c", 2)
    dot(0, 0.148, 0.051, HAIR, 1)
    dot(0, 0.135, 0.039, SKIN, 4)
    dot(0, 0.119, 0.013, "#a83a3a", 5)
    patch(model, 0, 0.127, 0.014, 0.03, 0.014, SKIN, "Screen")
    for side in (-1, 1):
        dot(side * 0.035, 0.112, 0.022, HAIR, 3)
        dot(side * 0.012, 0.091, 0.01, WHITE, 3)
        dot(side * 0.016, 0.14, 0.0095, WHITE, 7)
        dot(side * 0.016, 0.14, 0.006, "#1f6a44", 8)
        dot(side * 0.02, 0.172, 0.02, HAIR, 9)


@prop(ground=False)
def rivir_downcast(model):
    """Put where the green phone stands, it lies over her smile."""
    spot(model, (0, 0.116, 0.0142), 0.015, SKIN, mat="Screen")
    arc = [(x, 0.118 - 55 * x * x, 0.015) for x in (-0.01, -0.005, 0, 0.005, 0.01)]
    model.tube(arc, 0.0016, "#a83a3a", 4, "Screen")
    spot(model, (0.022, 0.125, 0.016), 0.0035, "#7fc8f0", mat="Screen")


@prop()
def green_phone_dimmed(model):
    standing_phone(model, CHARCOAL)
    for row, words in enumerate(("NOT", "SILAS")):
        write(model, words, (0, 0.14 - row * 0.036, 0.012), 0.02, "#8fd0b4", "Screen")


@prop(ground=False)
def drawer_forty(model):
    """Pulled out of the cabinet, with a light in it."""
    model.box((0, 0, 0.12), (0.36, 0.24, 0.3), "#a9795a")
    model.sheet((-0.16, 0.122, 0.25), (0.32, 0, 0), (0, 0, -0.26), 1, 1, "#9ff0c8", "Light")
    patch(model, 0, 0.01, 0.272, 0.17, 0.11, BRASS)
    write(model, "4O", (0, 0.01, 0.275), 0.07, INK)


@prop()
def claims_book(model):
    model.box((0, 0.01, 0), (0.5, 0.02, 0.32), "#6a2f2f", 0.004)
    for x in (-0.12, 0.12):
        model.box((x, 0.028, 0), (0.23, 0.018, 0.29), PAPER, 0.004)
    for row in range(8):
        model.box((-0.12, 0.038, -0.11 + row * 0.03), (0.18, 0.001, 0.007), INK, 0)
    write(model, "CLAIMED", (0.12, 0.039, 0), 0.027, INK, up=(0, 0, -1))

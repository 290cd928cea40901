"""Counter 3 of the hospital."""
from kit.catalogue import place
from kit.details import panel, patch
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, MUSTARD, STEEL, TEAL, WHITE, WOOD
from kit.rooms import pendant, room
from kit.staging import put


@place()
def cash_desk(model):
    """The counter runs away from the audience, so that both sides of its glass are seen; the queue has the left of the room."""
    w, d = 11.0, 4.6
    room(model, w, d, 4.6, "#6f9490", "#93a8a3", tiles="#84a09b", skirt="#46696a")
    b = -d / 2
    panel(model, w, 0, b, "#527a78")
    model.box((1.3, 0.48, -0.95), (0.5, 0.96, 2.7), TEAL, 0.02)
    model.box((1.3, 0.98, -0.93), (0.66, 0.04, 2.75), WOOD, 0.012)
    model.box((1.42, 1.65, -1.05), (0.012, 1.0, 2.4), "#cfe6ea", 0, mat="Glass", solid=False)
    model.box((1.42, 2.17, -1.05), (0.04, 0.04, 2.45), STEEL, 0.005)
    model.box((1.2, 2.62, b + 0.03), (2.7, 0.72, 0.04), CREAM, 0.01)
    write(model, "WE ACCEPT", (1.2, 2.77, b + 0.055), 0.19, CHARCOAL)
    write(model, "EVERYTHING", (1.2, 2.47, b + 0.055), 0.19, CORAL)
    write(model, "3", (1.3, 0.6, 0.405), 0.3, WHITE)
    for x in (2.6, 3.3, 4.0):
        model.box((x, 0.7, b + 0.3), (0.62, 1.4, 0.5), STEEL, 0.015)
        for y in (0.3, 0.72, 1.14):
            patch(model, x, y, b + 0.555, 0.16, 0.05, CREAM)
    model.box((-3.6, 0.95, b + 0.4), (0.95, 1.9, 0.7), CORAL, 0.03)  # the drinks machine
    patch(model, -3.7, 1.2, b + 0.76, 0.55, 1.0, "#ffe0a8", "Window_Lit")
    for can in range(9):
        patch(model, -3.87 + 0.17 * (can % 3), 0.9 + 0.3 * (can // 3), b + 0.765, 0.08, 0.16, (TEAL, MUSTARD)[can % 2], "Window_Lit")
    put(model, "plant", -2.5, 0, b + 0.4)
    for x in (-2.2, 0.9):
        pendant(model, x, 3.1, 0, 4.6, WHITE, power=1.0)

"""The house that buttons built."""
from kit.catalogue import place
from kit.details import ball, panel, patch, spot
from kit.hill import high_window
from kit.palette import BRASS, BRIGHT_BRASS, DARKWOOD, GLOW, WALNUT, WHITE
from kit.rooms import curtain, pendant, room
from kit.staging import put

WINE = "#7d3a44"
COATS = ("#35476a", "#b08a54", WINE, "#4f7468", "#8a8f92", "#ad6450", "#5a4436")


def panelled(model, w, d, wall):
    room(model, w, d, 4.2, wall, "#7a5540", "#6f4c39", skirt=DARKWOOD)
    panel(model, w, 0, -d / 2, WALNUT)
    return -d / 2


def emblem(model, x, y, z, r):
    model.cyl((x, y, z), (x, y, z + 0.06), r, BRIGHT_BRASS, seg=24, mat="Metal")
    spot(model, (x, y, z + 0.062), r * 0.8, BRASS, seg=24)
    for dx in (-1, 1):
        for dy in (-1, 1):
            spot(model, (x + dx * r * 0.25, y + dy * r * 0.25, z + 0.065), r * 0.11, DARKWOOD)


@place()
def marsh_table(model):
    """One long table serves for castings, eggs and the board. Its chairs are 0.95 apart."""
    b = panelled(model, 9.0, 4.6, "#4f7468")
    emblem(model, 0, 2.35, b, 0.62)
    for x in (-2.2, 2.2):
        high_window(model, x, b + 0.05, y=2.3)
        for side in (-0.85, 0.85):
            curtain(model, x + side, 2.05, 0.4, 3.1, b + 0.16, WINE)
        pendant(model, x * 0.6, 2.9, 0.3, top=6.0, col=BRASS)
    model.box((0, 0.72, -0.2), (5.0, 0.08, 0.8), DARKWOOD, 0.02)
    for x in (-2.3, 2.3):
        model.box((x, 0.34, -0.2), (0.14, 0.68, 0.6), DARKWOOD)
    for i in range(-2, 3):
        put(model, "chair", i * 0.95, 0, -0.85)


@place()
def marsh_bedroom(model):
    """The bed, and behind an open double door the wardrobe."""
    b = panelled(model, 8.0, 4.6, "#8a5a5c")
    put(model, "bed", -2.0, 0, b + 1.15)
    emblem(model, -2.0, 2.1, b, 0.36)
    high_window(model, -0.3, b + 0.05, y=2.3)
    model.box((2.1, 1.5, b + 0.06), (2.5, 3.0, 0.1), DARKWOOD)
    patch(model, 2.1, 1.42, b + 0.115, 2.2, 2.84, "#3a2622")
    for row, y in enumerate((1.35, 2.65)):
        model.cyl((1.0, y, b + 0.25), (3.2, y, b + 0.25), 0.014, BRASS, seg=5)
        for i in range(5):
            x, z, cloth = 1.24 + i * 0.43, b + 0.25 + 0.03 * (i % 2), COATS[(i + row * 3) % len(COATS)]
            model.box((x, y - 0.58, z), (0.3, 1.0, 0.1), cloth, 0.04)
            model.box((x, y - 0.42, z - 0.02), (0.44, 0.62, 0.08), cloth, 0.035)
            for button in range(3):
                spot(model, (x, y - 0.3 - button * 0.17, z + 0.052), 0.02, BRIGHT_BRASS, seg=8)
    for x in (0.85, 3.35):
        model.box((x, 1.45, b + 0.55), (0.07, 2.9, 0.9), WALNUT)
    pendant(model, 0, 2.9, 0.5, top=6.0, col=BRASS)


@place()
def marsh_landing(model):
    """Stairs on the left, a telephone on the wall, and a white door with a light under it."""
    b = panelled(model, 8.0, 4.0, "#4c5670")
    model.box((0, 0.005, -0.2), (8.0, 0.01, 1.3), WINE, 0)
    for i in range(9):
        x, y = -1.6 - i * 0.27, 0.18 * (i + 1)
        model.box((x, y / 2, b + 0.55), (0.27, y, 1.0), WALNUT, top=WINE)
        model.cyl((x, y, b + 1.0), (x, y + 0.85, b + 1.0), 0.02, WHITE, seg=5)
    model.tube([(-1.6, 1.03, b + 1.0), (-3.76, 2.47, b + 1.0)], 0.04, DARKWOOD, 6)
    model.box((2.2, 1.15, b + 0.08), (1.2, 2.3, 0.1), "#d8d2c4")
    model.box((2.2, 1.13, b + 0.13), (0.98, 2.14, 0.04), WHITE)
    ball(model, (1.82, 1.05, b + 0.18), 0.04, BRASS)
    patch(model, 2.2, 0.035, b + 0.16, 0.98, 0.05, "#bfeaff", "Light")
    model.lamp((2.2, 0.15, b + 0.45), 2.2, 1.0, "#9fdcff", 0)
    put(model, "wall_phone", 0.95, 1.5, b + 0.02)
    emblem(model, -0.4, 2.2, b, 0.36)
    for x in (-1.3, 0.5):
        ball(model, (x, 2.3, b + 0.12), 0.09, GLOW, 8, "Light")
    model.lamp((0, 2.2, 0.8), 5, 1.0, "#ffc890", 0)

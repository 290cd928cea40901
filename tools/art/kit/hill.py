"""What the house on the hill is made of."""
from kit.details import blob, patch
from kit.palette import BRIGHT_BRASS, WHITE
from kit.streets import window

STUCCO = "#ece4d2"
LAWN = "#7fa363"
HEDGE = "#47704c"
GRAVEL = "#cdbfa4"
GREEN_DOOR = "#2f6a52"


def ground(model, colour):
    model.sheet((-16, 0, 10), (32, 0, 0), (0, 0, -22), 16, 12, colour)


def facade(model, z, windows):
    """Three storeys of stucco; `windows` are the places along it of those on the ground floor."""
    model.box((0, 4.5, z - 0.2), (22, 9, 0.4), STUCCO, 0, div=1.2)
    model.box((0, 3.35, z + 0.05), (22, 0.16, 0.14), WHITE, 0.01, div=3, solid=False)
    for x in windows:
        window(model, x, 1.85, 1.0, 1.7, z, WHITE, shutter=GREEN_DOOR)
    for x in range(-9, 10, 3):
        window(model, x, 5.0, 1.0, 1.7, z, WHITE, shutter=GREEN_DOOR)


def hedge(model, x0, x1, z, height=1.0):
    model.box(((x0 + x1) / 2, height / 2, z), (x1 - x0, height, 0.6), HEDGE, 0.12)


def bay_tree(model, x, z):
    model.lathe((x, 0, z), [(0, 0), (0.17, 0), (0.24, 0.4), (0, 0.4)], WHITE, 10)
    model.cyl((x, 0.4, z), (x, 1.2, z), 0.025, "#553a30", seg=6)
    blob(model, (x, 1.45, z), (0.36, 0.36, 0.36), HEDGE, 120)


def gilt_frame(model, x, y, z, w, h, ground_colour):
    """Paint on it at z + 0.045."""
    model.box((x, y, z + 0.02), (w, h, 0.04), BRIGHT_BRASS, 0.01, solid=False)
    patch(model, x, y, z + 0.042, w - 0.14, h - 0.14, ground_colour)


def high_window(model, x, z, w=1.3, y=2.0, h=2.2):
    """Seen from inside: sky, and far below the roofs of the town."""
    patch(model, x, y, z + 0.01, w, h, "#bcd8e4", "Window_Lit")
    for i in range(8):
        tall = 0.14 + 0.05 * (i * 5 % 4)
        patch(model, x - w / 2 + (i + 0.5) * w / 8, y - h / 2 + tall / 2, z + 0.014, w / 9, tall, "#8195a3", "Window_Lit")
    for dx in (-w / 2, 0, w / 2):
        model.box((x + dx, y, z + 0.04), (0.06, h, 0.08), WHITE, 0.008, solid=False)
    for dy in (-h / 2, h / 6, h / 2):
        model.box((x, y + dy, z + 0.04), (w + 0.06, 0.06, 0.07), WHITE, 0.008, solid=False)

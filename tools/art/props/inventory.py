"""What the valuer puts a sticker on, and the stickers."""
from kit.catalogue import prop
from kit.details import patch, print_lines, spot
from kit.lettering import write
from kit.palette import CHARCOAL, CREAM, DARKWOOD, STEEL, WHITE

LABEL = "#f7d84a"


def label(model, x, y, z, *lines):
    model.box((x, y, z), (0.2, 0.12, 0.003), LABEL, 0, solid=False)
    for i, line in enumerate(lines):
        write(model, line, (x, y + 0.02 * (len(lines) - 1) - 0.04 * i, z + 0.003), min(0.024, 0.18 / len(line)), CHARCOAL)
    if not lines:
        print_lines(model, x, y + 0.025, z + 0.003, 0.14, 2, 0.04)


@prop(ground=False, reach=0.02)
def sticker(model):
    label(model, 0, 0, 0)


@prop(ground=False, reach=0.02)
def sticker_top(model):
    label(model, 0, 0, 0, "TOP ITEM")


@prop(ground=False, reach=0.02)
def sticker_surplus(model):
    label(model, 0, 0, 0, "SURPLUS")


@prop(ground=False, reach=0.02)
def sticker_keep(model):
    label(model, 0, 0, 0, "DO NOT", "SWITCH OFF")


@prop(reach=0.25)
def drinks_machine(model):
    """Out of order, and in a good mood."""
    model.box((0, 0.92, 0), (0.85, 1.84, 0.66), "#a5443a", 0.04)
    patch(model, 0, 1.6, 0.332, 0.7, 0.26, "#ffe2a8", "Window_Lit")
    write(model, "DRINKS", (0, 1.6, 0.335), 0.1, "#a5443a")
    for i in range(8):
        spot(model, (-0.27 + 0.18 * (i % 4), 1.33 - 0.14 * (i // 4), 0.332), 0.04, "#8fe0c0" if i % 3 else CREAM, mat="Screen", seg=9)
    patch(model, 0, 0.6, 0.332, 0.36, 0.34, CHARCOAL)
    model.box((0, 0.43, 0.37), (0.4, 0.025, 0.12), STEEL, 0.005)
    model.lathe((0, 0.445, 0.38), [(0, 0), (0.028, 0), (0.04, 0.1), (0, 0.09)], WHITE, 9)
    label(model, 0.18, 0.95, 0.334)


@prop(reach=0.02)
def clean_patch(model):
    """Where the drinks machine stood. It has left a cup."""
    model.box((0, 0.004, 0), (0.85, 0.006, 0.66), "#e6f0ea", 0, solid=False)
    model.lathe((0.2, 0.006, 0.2), [(0, 0), (0.028, 0), (0.04, 0.1), (0, 0.09)], "#d9b98a", 9)


@prop(ground=False, reach=0.03)
def ward_pictures(model):
    """The clock, and the picture of the lighthouse."""
    model.cyl((-0.45, 0.25, 0), (-0.45, 0.25, 0.04), 0.2, WHITE, seg=18)
    patch(model, -0.45, 0.31, 0.043, 0.016, 0.13, CHARCOAL)
    patch(model, -0.49, 0.25, 0.043, 0.09, 0.016, CHARCOAL)
    model.box((0.4, 0.25, 0.015), (0.6, 0.55, 0.03), DARKWOOD, 0.006)
    patch(model, 0.4, 0.25, 0.032, 0.53, 0.48, "#8fb8c4")
    patch(model, 0.4, 0.07, 0.034, 0.53, 0.12, "#3f7073")
    for i in range(4):
        patch(model, 0.32, 0.14 + 0.07 * i, 0.036, 0.1 - 0.012 * i, 0.07, WHITE if i % 2 else "#b5443a")
    spot(model, (0.32, 0.41, 0.037), 0.03, LABEL)
    label(model, -0.36, 0.12, 0.046)
    label(model, 0.58, 0.1, 0.04)

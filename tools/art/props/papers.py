"""Books, pages, photographs and what writes on them."""
from dataclasses import replace

import numpy as np

from kit.catalogue import PEOPLE, prop
from kit.details import disc, patch, print_lines, spot
from kit.figure.person import facing_out, whole_head
from kit.figure.skull import in_head
from kit.lettering import write
from kit.palette import CHARCOAL, COVER, CREAM, INK, SAGE, STEEL, WALNUT, WHITE
from kit.prison import lighthouse
from kit.space import V, turned
from kit.surfaces import egg_mesh

OLD_PAPER = "#f3e6c4"


@prop(ground=False, reach=0.05)
def notebook(model):
    """Quill's: she reads you back to yourself."""
    model.box((0, 0.015, 0.006), (0.088, 0.126, 0.010), CHARCOAL, 0.003)
    model.box((0, 0.015, 0.0125), (0.080, 0.116, 0.004), "#f2e8d2", 0.001, solid=False)
    for i in range(6):
        model.box(
            (-0.004 + 0.003 * (i % 2), 0.056 - i * 0.015, 0.0150), (0.058 - 0.012 * (i % 3), 0.0028, 0.001), "#7d8a86", 0, solid=False
        )
    for i in range(5):
        model.tube(
            [(-0.030 + i * 0.015, 0.072, 0.003), (-0.030 + i * 0.015, 0.083, 0.009), (-0.030 + i * 0.015, 0.072, 0.015)],
            0.0018,
            STEEL,
            3,
            "Metal",
        )


@prop(ground=False, reach=0.06)
def clipboard(model):
    model.box((0, 0.045, 0.005), (0.200, 0.280, 0.008), "#8a5c45", 0.003)
    model.box((0, 0.036, 0.0100), (0.180, 0.250, 0.003), "#f6efe2", 0, solid=False)
    model.box((0, 0.172, 0.014), (0.070, 0.028, 0.012), STEEL, 0.004, mat="Metal")
    for i in range(8):
        model.box((-0.012 - 0.008 * (i % 3), 0.130 - i * 0.026, 0.0122), (0.120 - 0.016 * (i % 3), 0.005, 0.001), "#8fa09c", 0, solid=False)
    model.box((0.062, 0.078, 0.0122), (0.022, 0.022, 0.001), SAGE, 0, solid=False)


@prop(ground=False, reach=0.04)
def lamp_book(model):
    """ "The Lamp at Sorrow Point": the lighthouse faces away from whoever holds it, the author's photo towards them."""
    model.box((0, 0.06, 0.017), (0.135, 0.19, 0.022), OLD_PAPER, 0.002)
    for z in (0.004, 0.030):
        model.box((0, 0.06, z), (0.145, 0.2, 0.005), COVER, 0.002)
    model.box((0.071, 0.06, 0.017), (0.006, 0.2, 0.03), COVER, 0.002)
    patch(model, 0, 0.085, 0.0330, 0.085, 0.1, CREAM)
    spot(model, (0, 0.098, 0.0335), 0.027, "#d8d2c8")
    spot(model, (0, 0.128, 0.0335), 0.012, "#d8d2c8")
    spot(model, (0, 0.092, 0.0342), 0.020, "#d9a283")
    patch(model, 0, 0.054, 0.0340, 0.06, 0.034, CHARCOAL)
    for x in (-0.008, 0.008):
        spot(model, (x, 0.096, 0.0348), 0.0025, CHARCOAL, seg=6)
    write(model, "E TULLY", (0, 0.012, 0.0335), 0.016, CREAM)
    model.at(turn=180)
    lighthouse(model, 0, 0.06, -0.001, 0.15)
    model.at()


@prop(ground=False, reach=0.04)
def open_book(model):
    for side in (-1, 1):
        model.at(0, 0, 0.004, -side * 14)
        model.box((side * 0.07, 0.07, 0), (0.14, 0.2, 0.005), COVER, 0.002)
        model.box((side * 0.066, 0.07, 0.007), (0.13, 0.188, 0.01), OLD_PAPER, 0.002)
        print_lines(model, side * 0.066, 0.148, 0.0125, 0.1, 9, 0.015)
    write(model, "312", (0.066, -0.004, 0.0127), 0.018, INK)
    model.at(0, 0, 0.004, 194)
    lighthouse(model, 0.07, 0.07, 0.003, 0.15)
    model.at()


@prop(ground=False, reach=0.02)
def last_page(model):
    model.box((0, 0.08, 0.008), (0.13, 0.19, 0.001), OLD_PAPER, 0, solid=False)
    write(model, "312", (0, 0.155, 0.009), 0.02, INK)
    print_lines(model, 0, 0.13, 0.009, 0.105, 5, 0.013)
    write(model, "THE END", (0, 0.05, 0.009), 0.015, INK)
    model.tube([(-0.045 + 0.006 * i, 0.014 + 0.004 * (i * 7 % 3 - 1) + 0.0006 * i, 0.009) for i in range(16)], 0.0009, "#6f7f86", 3)


@prop(ground=False, reach=0.05)
def manual(model):
    """An open ring binder. Fits the phone clips."""
    for s in (-1, 1):
        R = turned("y", -s * 14)
        model.box((s * 0.078, 0.05, 0.018), (0.16, 0.22, 0.006), "#3a6a8c", 0.002, R)
        model.box((s * 0.075, 0.05, 0.025), (0.145, 0.205, 0.008), "#f6efe2", 0.001, R, solid=False)
        model.box((s * 0.08, 0.09, 0.014), (0.09, 0.05, 0.002), CREAM, 0, R, solid=False)


@prop(ground=False, reach=0.03)
def bookkeeper_photo(model):
    """Wren as Miss Green: glasses, tight bun, no smile. Her own head, pressed flat."""
    model.box((0, 0.07, 0.006), (0.13, 0.17, 0.003), WHITE, 0)
    model.box((0, 0.079, 0.008), (0.112, 0.134, 0.001), "#8fa3a0", 0, solid=False)
    model.surface(egg_mesh((0, 0.022, 0.009), (0.040, 0.019, 0.002)), "#4f7a5c")
    model.box((0, 0.0, 0.0115), (0.13, 0.03, 0.001), WHITE, 0, solid=False)
    looks = replace(PEOPLE["wren"], style="bun", smile=-0.1, smirk=0, wears=[("glasses", "#2a2422")])
    for part in whole_head(looks):
        color = np.broadcast_to(part["col"] * (looks.skin_color if part["mat"] == "skin" else 1), part["pos"].shape)
        model.add(in_head(part["pos"]) * V(0.3, 0.3, 0.03) + V(0, 0.036, 0.0098), part["nrm"] + V(0, 0, 1), facing_out(part), color)


@prop(ground=False, reach=0.03)
def pencil(model):
    """Wren's, with teeth marks; it lies along X."""
    model.cyl((-0.07, 0.007, 0), (0.06, 0.007, 0), 0.007, "#e8b53e", seg=6)
    model.cyl((0.06, 0.007, 0), (0.085, 0.007, 0), 0.007, "#e9cfa5", 0.001, seg=6)
    model.cyl((-0.088, 0.007, 0), (-0.07, 0.007, 0), 0.0072, "#d98c74", seg=6)
    for k in range(4):
        disc(model, (-0.060 + k * 0.010, 0.0142, 0.002 * (k % 2)), 0.0024, WALNUT, seg=5)


@prop(ground=False, reach=0.01)
def torn_page(model):
    """From Quill's notebook; it also serves as a parking ticket. Carried like the phone."""
    model.box((0, 0.05, 0.004), (0.08, 0.116, 0.002), "#f2e8d2", 0)
    for i in range(4):
        model.box((0, 0.085 - i * 0.02, 0.0055), (0.056 - 0.012 * (i % 2), 0.004, 0.001), "#4d6a8a", 0, solid=False)

"""What the man with the broom has left with other people, and what they find of it."""
import numpy as np

from kit.catalogue import prop, prop_named
from kit.details import ball, patch, ring
from kit.lettering import FLAT, write
from kit.palette import BRASS, CARTON, CHARCOAL, INK, PALE_STONE, PAPER, STEEL, WHITE
from kit.space import turned

RIBBON, YELLOWED, FELT = "#4f8fd0", "#e6cf8a", "#8d9094"
CONFETTI = ("#e8563a", "#5cd68a", "#ffd166")


def numbered_box(model, number, w, h, d):
    model.box((0, h / 2, 0), (w, h, d), CARTON, 0.006)
    model.box((0, h, 0), (0.05, 0.003, d + 0.004), "#8a6a44", 0, solid=False)
    write(model, number, (0, h / 2, d / 2 + 0.002), h * 0.55, CHARCOAL)


@prop(reach=0.1)
def box_one(model):
    numbered_box(model, "1", 0.4, 0.24, 0.28)


@prop(reach=0.1)
def box_four(model):
    numbered_box(model, "4", 0.24, 0.15, 0.18)


@prop(reach=0.03)
def seven_scissors(model):
    model.box((0, 0.008, 0), (0.56, 0.016, 0.28), "#5a2438", 0.006)
    for k in range(7):
        x, thick = k * 0.074 - 0.222, 0.005 - 0.0004 * k
        for side in (-1, 1):
            model.tube([(x + side * 0.016, 0.022, 0.05), (x - side * 0.007, 0.022, -0.11)], thick, WHITE, 4, "Metal")
            loop = [(x + side * 0.017 + 0.015 * np.cos(a), 0.022, 0.07 + 0.02 * np.sin(a)) for a in np.linspace(0, 2 * np.pi, 8)]
            model.tube(loop, 0.003, STEEL, 3, "Metal")


@prop(ground=False, reach=0.02)
def tiny_hat(model):
    """For one point seven kilos."""
    model.lathe((0, 0, 0), [(0.04, 0), (0.042, 0.016), (0.037, 0.018), (0.035, 0.04), (0.02, 0.062), (0, 0.068)], "#b4b7ba", 12)
    ball(model, (0, 0.074, 0), 0.012, "#d0d2d4")


@prop(ground=False, reach=0.03)
def flat_cap(model):
    """Toby's, off his head."""
    model.lathe((0, 0, 0), [(0.10, 0), (0.125, 0.02), (0.12, 0.045), (0.07, 0.07), (0, 0.076)], "#5b5a4e", 16)
    model.lathe((0, 0.004, 0.085), [(0.07, 0), (0.07, 0.008), (0, 0.012)], "#4a493f", 12)


@prop(ground=False, reach=0.02)
def blue_ribbon(model):
    model.tube([(x, 0.006, 0.04 * np.sin(x * 34)) for x in np.linspace(-0.14, 0.14, 18)], 0.007, RIBBON, 4)


def half_receipt(model, side, colour):
    """Lying flat. The tear runs down x = 0."""
    for k in range(8):
        tooth = 0.005 * (-1) ** k
        x0, x1 = sorted((tooth, side * 0.11))
        model.sheet((x0, 0.004, 0.08 - k * 0.02), (x1 - x0, 0, 0), (0, 0, -0.02), 1, 1, colour)
    write(model, "BED 4", (side * 0.057, 0.005, -0.055), 0.014, INK, up=FLAT)
    write(model, "PAID", (side * 0.057, 0.005, -0.012), 0.022, "#3f62b0" if side > 0 else "#7d4fa8", up=FLAT)
    write(model, "C", (side * 0.057, 0.005, 0.045), 0.032, INK, up=FLAT)
    model.box((side * 0.057, 0.001, 0), (0.1, 0.002, 0.158), colour, 0, solid=False)


@prop(ground=False, reach=0.01)
def receipt(model):
    half_receipt(model, 1, YELLOWED)


@prop(ground=False, reach=0.01)
def upstairs_receipt(model):
    half_receipt(model, -1, PAPER)


@prop(ground=False, reach=0.01)
def whole_receipt(model):
    """Held together by a plaster with a duck."""
    receipt(model)
    upstairs_receipt(model)
    model.box((0, 0.006, 0.045), (0.06, 0.002, 0.026), "#f0c8a0", 0, solid=False)
    for x, z, r in ((-0.002, 0.048, 0.009), (0.007, 0.04, 0.005)):
        model.lathe((x, 0.008, z), [(r, 0), (0, 0.0005)], "#ffd21f", 8)


@prop(ground=False, reach=0.02)
def brass_tube(model):
    """Lying along X, its label to the front."""
    model.cyl((-0.11, 0.042, 0), (0.11, 0.042, 0), 0.036, BRASS, mat="Metal")
    for x in (-0.1, 0.1):
        model.cyl((x - 0.012, 0.042, 0), (x + 0.012, 0.042, 0), 0.042, "#6b3f3a")
    patch(model, 0, 0.044, 0.038, 0.14, 0.048, PAPER)
    write(model, "BED 4", (0, 0.056, 0.039), 0.013, INK)
    write(model, "URGENT", (0, 0.034, 0.039), 0.016, "#d0342a")


@prop(reach=0.2)
def open_bag(model):
    """The lining hangs out on the left, and there is pencil on it."""
    prop_named("blue_bag")(model)
    model.box((0, 0.305, 0), (0.36, 0.02, 0.08), "#16242e", 0.008, solid=False)
    model.box((-0.11, 0.19, 0.145), (0.26, 0.22, 0.008), "#e6dcc4", 0.003, solid=False)
    for k, line in enumerate(("ALREADY PAID", "SENT UP", "PLEASE ASK AT 3")):
        write(model, line, (-0.11, 0.24 - 0.045 * k, 0.151), 0.015, "#5a5a60")


@prop(reach=0.2)
def unpicked_bag(model):
    """Open at the seam under the zip, and nobody has looked in yet."""
    prop_named("blue_bag")(model)
    for squash, radius, color in ((0.34, 0.009, "#2c5470"), (0.2, 0.012, "#e6dcc4")):
        model.tube(ring((-0.1, 0.225, 0.128), 0.11, 17, squash), radius, color, 5, closed=True)
    model.box((-0.1, 0.225, 0.124), (0.19, 0.034, 0.01), "#16242e", 0.004, solid=False)


@prop(reach=0.2)
def bag_with_bow(model):
    prop_named("blue_bag")(model)
    for side in (-1, 1):
        model.tube(ring((0.2 + side * 0.045, 0.32, 0.05), 0.042, 9, 0.6), 0.009, "#8fc6ff", 4)
        model.tube([(0.2, 0.32, 0.05), (0.2 + side * 0.03, 0.27, 0.12), (0.2 + side * 0.05, 0.19, 0.14)], 0.008, "#8fc6ff", 4)


@prop(ground=False, reach=0.03)
def grey_hat(model):
    model.lathe((0, 0, 0), [(0, 0), (0.19, 0), (0.19, 0.012), (0.115, 0.02), (0.1, 0.12), (0, 0.11)], FELT, 16)
    model.lathe((0, 0.02, 0), [(0.117, 0), (0.113, 0.03)], CHARCOAL, 16)


@prop(ground=False, reach=0.01)
def glass_ring(model):
    """It is an emerald."""
    model.tube(ring((0, 0.016, 0), 0.014), 0.003, BRASS, 5, "Metal")
    ball(model, (0, 0.037, 0), 0.011, "#4fd68f", 6, "Screen")


def strew(model, count, w, d, size, colours, seed):
    random = np.random.RandomState(seed)
    for k in range(count):
        model.at(random.uniform(-w, w) / 2, random.uniform(0.004, 0.02), random.uniform(-d, d) / 2, random.uniform(0, 90))
        model.sheet((0, 0, 0), (size, 0, 0), (0, 0, -size * 0.7), 1, 1, colours[k % len(colours)])
    model.at()


@prop(ground=False, reach=0.01)
def confetti_carpet(model):
    strew(model, 900, 9, 3.4, 0.05, CONFETTI, 1)


@prop(ground=False, reach=0.01)
def confetti_line(model):
    """Across X, as a broom leaves it."""
    strew(model, 320, 1.3, 0.16, 0.04, CONFETTI, 2)


@prop(ground=False, reach=0.01)
def fallen_leaves(model):
    strew(model, 70, 6, 3.2, 0.13, ("#c9773a", "#d9a548", "#a8542e"), 3)


@prop(ground=False, reach=0.01)
def paper_snow(model):
    strew(model, 60, 3.6, 1.6, 0.24, (PAPER, WHITE, "#e0d8c8"), 4)


@prop(reach=0.15)
def milestone(model):
    model.box((0, 0.3, 0), (0.42, 0.7, 0.22), PALE_STONE, 0.09)
    write(model, "39", (0, 0.42, 0.112), 0.15, CHARCOAL)


@prop(ground=False, reach=0.01)
def handprints(model):
    """In oil, one small and one huge."""
    for x, size in ((-0.2, 0.8), (0.16, 1.45)):
        model.lathe((x, 0.004, 0), [(0.05 * size, 0), (0, 0.001)], "#0e1012", 9)
        for angle in (-24, -8, 8, 24, 66):
            turn = turned("y", angle)
            model.box((x, 0.004, 0) + turn @ (0, 0, -0.085 * size), (0.018 * size, 0.002, 0.085 * size), "#0e1012", 0, turn, solid=False)


@prop(ground=False, reach=0.01)
def swept_patch(model):
    """A bit of street that is very clean."""
    model.sheet((-0.9, 0.016, 0.45), (1.8, 0, 0), (0, 0, -0.9), 2, 1, "#c2bbae")
    for z in np.arange(-0.38, 0.4, 0.085):
        model.tube([(x, 0.018, z + 0.04 * np.cos(x * 3)) for x in np.linspace(-0.88, 0.88, 7)], 0.005, "#9a948a", 3)


@prop(ground=False, reach=0.01)
def page_seven(model):
    """The size of a saucer."""
    model.lathe((0, 0, 0), [(0.085, 0), (0.085, 0.003), (0, 0.003)], "#d5e4c8", 22)
    for z, line, height in ((-0.055, "7", 0.016), (-0.025, "CRANE BED 4", 0.011), (0.005, "PAID", 0.018)):
        write(model, line, (0, 0.004, z), height, "#24403a", up=FLAT)
    write(model, "PAID", (0, 0.004, 0.04), 0.018, "#3f62b0", up=FLAT)

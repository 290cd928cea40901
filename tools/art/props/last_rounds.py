"""What the last envelopes are brought to, and what is brought back."""
import numpy as np

from kit.catalogue import prop
from kit.details import ball, blob, legs, patch, ring, scrawl, spot
from kit.lettering import FLAT, write
from kit.palette import BRIGHT_BRASS, CHARCOAL, CORAL, CREAM, DARKWOOD, INK, IRON, MUSTARD, PAPER, RUBBER, SAGE, STEEL, WHITE, WOOD
from kit.sdf import ellipsoid, smin
from kit.space import turned

RED, VELVET, NOTE = "#c9402f", "#8a2f45", "#8fb88a"


def cushion(model, x, y, z, colour):
    model.box((x, y + 0.07, z), (0.42, 0.14, 0.4), colour, 0.065, turned("y", x * 90 + y * 140))


@prop(ground=False, reach=0.05)
def small_cushion(model):
    model.box((0, 0.04, 0), (0.28, 0.08, 0.26), MUSTARD, 0.038)


@prop(ground=False, reach=0.08)
def cushion_heap(model):
    """Stuffed with banknotes."""
    for k in range(9):
        x, y = k % 3 * 0.16 - 0.16, k * 0.075
        cushion(model, x, y, k % 2 * 0.1, (VELVET, "#3f7a5c")[k % 2])
        model.box((x + 0.05, y + 0.08, 0.26 + k % 2 * 0.06), (0.14, 0.004, 0.12), NOTE, 0, turned("x", -30), solid=False)


@prop(reach=0.1)
def money_heap(model):
    """With feathers in it."""
    for k in range(24):
        model.box((k % 6 * 0.1 - 0.25, 0.018 + k // 12 * 0.036, k // 6 % 2 * 0.17 - 0.08), (0.08, 0.034, 0.15), NOTE, 0.004)
    for k in range(6):
        model.box((k * 0.11 - 0.3, 0.085, k % 3 * 0.07 - 0.05), (0.08, 0.004, 0.025), WHITE, 0, turned("z", k * 25), solid=False)


@prop(reach=0.05)
def white_shoe(model):
    """A lady's, with a low heel. It points towards +X."""

    def leather(P):
        toe, heel = ellipsoid(P, (0.05, 0.022, 0), (0.085, 0.034, 0.042)), ellipsoid(P, (-0.06, 0.06, 0), (0.06, 0.055, 0.041))
        shoe, x = smin(toe, heel, 0.03), P[:, 0]
        rim = 0.046 + np.where(x < 0.03, 3 * (x - 0.03) ** 2, 1.5 * (x - 0.03))
        hollow = np.maximum(shoe + 0.008, x - 0.014)
        return np.maximum(np.maximum(np.maximum(shoe, -hollow), 0.7 * (P[:, 1] - rim)), 0.004 - P[:, 1])

    model.soft(leather, (-0.15, -0.02, -0.07), (0.16, 0.13, 0.07), 0.003, 1600, WHITE, "Metal")
    model.cyl((-0.085, 0, 0), (-0.085, 0.03, 0), 0.018, DARKWOOD, r2=0.024)
    blob(model, (-0.045, 0.042, 0), (0.06, 0.012, 0.024), "#b98f68", 60)
    ball(model, (0.055, 0.056, 0), 0.011, BRIGHT_BRASS, mat="Metal")


@prop(ground=False)
def cucumber(model):
    model.tube([(0, -0.1, 0), (0.015, 0.05, 0), (0, 0.2, 0)], 0.024, "#3f7a3c")


@prop(reach=0.25)
def bathtub(model):
    """Its rim is a seat."""
    model.box((0, 0.26, 0), (1.7, 0.42, 0.72), WHITE, 0.12)
    model.box((0, 0.47, 0), (1.45, 0.01, 0.5), "#9fd0d8", 0, solid=False)
    legs(model, 1.4, 0.5, 0.1, BRIGHT_BRASS, 0.06)
    model.tube([(-0.78, 0.45, 0), (-0.78, 0.72, 0), (-0.62, 0.7, 0)], 0.02, BRIGHT_BRASS)


@prop(ground=False, reach=0.05)
def geranium(model):
    model.cyl((0, 0, 0), (0, 0.13, 0), 0.06, CORAL, r2=0.08)
    blob(model, (0, 0.2, 0), (0.12, 0.09, 0.1), SAGE, 60)
    for x, y in ((-0.06, 0.29), (0.02, 0.33), (0.08, 0.27)):
        ball(model, (x, y, 0.02), 0.04, RED)


@prop(ground=False, reach=0.04)
def white_bowl(model):
    model.lathe((0, 0, 0), [(0, 0), (0.04, 0), (0.085, 0.04), (0.1, 0.1), (0.094, 0.1), (0.075, 0.045), (0, 0.015)], WHITE, 16)


@prop(reach=0.04)
def named_bowls(model):
    """Turned over, to show whose they are."""
    for x, z, name in ((-0.12, 0.02, "FARROW"), (0.12, 0.04, "FINCH"), (0, -0.17, "ABBOTT")):
        model.lathe((x, 0, z), [(0.1, 0), (0.085, 0.06), (0.045, 0.1), (0, 0.1)], WHITE, 16)
        write(model, name, (x, 0.1005, z), 0.0125, CHARCOAL, up=FLAT)


@prop(ground=False, reach=0.04)
def bowl_stack(model):
    for k in range(14):
        model.lathe((k % 2 * 0.22 - 0.11, k // 2 * 0.045, 0), [(0.04, 0), (0.085, 0.04), (0.1, 0.1), (0, 0.06)], WHITE, 10)


@prop(reach=0.05)
def burnt_bowl(model):
    model.lathe((0, 0, 0), [(0.16, 0), (0.13, 0.08), (0.115, 0.08), (0.1, 0.02), (0, 0.02)], "#454042", 18)
    model.tube([(0, 0.08, 0.132), (0.02, 0.04, 0.148), (0, 0, 0.162)], 0.004, STEEL, 3)


@prop(reach=0.05)
def broom(model):
    """It stands on its bristles."""
    model.cyl((0, 0.1, 0), (0, 1.4, 0), 0.014, WOOD, seg=6)
    model.box((0, 0.11, 0), (0.36, 0.04, 0.06), DARKWOOD)
    model.box((0, 0.045, 0), (0.38, 0.09, 0.07), "#c9a860")


@prop(reach=0.03)
def ladder(model):
    for x in (-0.19, 0.19):
        model.box((x, 1.3, 0), (0.045, 2.6, 0.06), "#c09a68", 0, div=3, solid=False)
    for y in np.arange(0.3, 2.5, 0.35):
        model.box((0, y, 0), (0.36, 0.035, 0.03), WOOD, 0, solid=False, back=False)


@prop(reach=0.25)
def high_chair(model):
    """One of the twenty-four. Seat 0.46 m."""
    legs(model, 0.46, 0.44, 0.42, DARKWOOD, 0.05)
    model.box((0, 0.44, 0), (0.5, 0.06, 0.48), VELVET, 0.025)
    model.box((0, 0.95, -0.24), (0.5, 1.0, 0.05), DARKWOOD, 0.024)
    model.box((0, 0.95, -0.21), (0.36, 0.8, 0.03), VELVET, 0.014)
    for x in (-0.22, 0.22):
        ball(model, (x, 1.48, -0.24), 0.04, BRIGHT_BRASS)


@prop(reach=0.25)
def grey_chair(model):
    legs(model, 0.42, 0.42, 0.43, STEEL, 0.025)
    model.box((0, 0.445, 0), (0.46, 0.04, 0.44), "#7d868a", 0.018)
    model.box((0, 0.7, -0.23), (0.46, 0.46, 0.035), "#7d868a", 0.016)


@prop(reach=0.08)
def child_bicycle(model):
    """Red, with a bell. It rides towards +Z; the saddle is 0.46 m high, above the origin."""
    for z in (-0.22, 0.46):
        model.tube([(0, 0.18 + 0.16 * np.sin(a), z + 0.16 * np.cos(a)) for a in np.linspace(0, 2 * np.pi, 15)], 0.022, RUBBER, 5)
        model.cyl((-0.008, 0.18, z), (0.008, 0.18, z), 0.13, CREAM)
    model.tube([(0, 0.18, -0.22), (0, 0.4, 0), (0, 0.17, 0.1), (0, 0.46, 0.38), (0, 0.18, 0.46)], 0.022, RED)
    model.tube([(0, 0.38, 0), (0, 0.46, 0.38), (0, 0.7, 0.36)], 0.02, RED)
    model.tube([(-0.2, 0.72, 0.32), (0, 0.7, 0.36), (0.2, 0.72, 0.32)], 0.014, STEEL, 5, "Metal")
    model.box((0, 0.44, 0), (0.14, 0.045, 0.2), WHITE, 0.02)
    ball(model, (0.11, 0.745, 0.34), 0.035, STEEL, 9, "Metal")
    model.cyl((0.16, 0.06, -0.22), (0.18, 0.06, -0.22), 0.06, RUBBER)


@prop(reach=0.1)
def dust_sheet(model):
    """Over the child's bicycle, whose bell looks out."""

    def cloth(P):
        saddle, bar = ellipsoid(P, (0, 0.2, -0.08), (0.15, 0.3, 0.36)), ellipsoid(P, (0, 0.3, 0.38), (0.17, 0.42, 0.26))
        return smin(smin(saddle, bar, 0.06), ellipsoid(P, (0, 0.68, 0.34), (0.26, 0.05, 0.07)), 0.1) - 0.012 * np.sin(P[:, 2] * 40)

    model.soft(cloth, (-0.4, -0.2, -0.6), (0.4, 0.9, 0.8), 0.022, 900, "#e6dfcf")
    ball(model, (0.14, 0.77, 0.34), 0.035, STEEL, 9, "Metal")


@prop(reach=0.1)
def half_horse(model):
    """The good half of a rocking horse, with an envelope tied to it."""
    model.box((0, 0.45, 0), (0.42, 0.24, 0.22), WHITE, 0.09)
    model.tube([(0.12, 0.5, 0), (0.24, 0.78, 0), (0.42, 0.7, 0)], np.array([0.09, 0.075, 0.05]), WHITE)
    model.tube([(0.03, 0.6, 0), (0.17, 0.86, 0), (0.27, 0.87, 0)], 0.03, DARKWOOD)
    for z in (-0.11, 0.11):
        model.tube([(0.1, 0.4, z * 0.6), (0.22, 0.07, z)], 0.03, WHITE)
        model.tube([(-0.22, 0.03, z), (0.15, 0.03, z), (0.5, 0.14, z)], 0.025, RED)
        ball(model, (0.3, 0.78, z * 0.58), 0.014, CHARCOAL)
    patch(model, -0.02, 0.46, 0.115, 0.22, 0.13, "#e0c48f")
    patch(model, -0.02, 0.46, 0.118, 0.02, 0.24, CHARCOAL)


@prop(ground=False, reach=0.05)
def dented_tuba(model):
    """Fits PropBox."""
    model.tube(ring((0, 0.08, 0), 0.15, squash=1.3), 0.04, BRIGHT_BRASS, 7, "Metal")
    model.lathe((0.15, 0.05, 0), [(0.04, 0), (0.07, 0.3), (0.19, 0.46), (0, 0.3)], BRIGHT_BRASS, 12, "Metal")


@prop(ground=False, reach=0.05)
def churn(model):
    model.lathe((0, -0.1, 0), [(0, 0), (0.15, 0), (0.15, 0.3), (0.08, 0.42), (0.1, 0.48), (0, 0.5)], STEEL, 12, "Metal")


@prop(ground=False, reach=0.02)
def misted_sum(model):
    """A pane of the car: a row of figures, a line, and a very round nought."""
    model.box((0, 0.3, 0), (0.7, 0.6, 0.006), "#c9d8dc", 0.002, mat="Screen")
    for row, figures in enumerate(("411", "39O", "21")):
        write(model, figures, (0, 0.52 - row * 0.09, 0.005), 0.06, "#5f8a63", "Screen")
    patch(model, 0, 0.275, 0.005, 0.3, 0.01, "#5f8a63", "Screen")
    model.tube(ring((0, 0.15, 0.005), 0.075, 20), 0.012, "#5f8a63", 4, "Screen")


@prop(reach=0.1)
def painted_pillar(model):
    model.box((0, 2.5, 0), (1.5, 5, 0.9), "#9a948c", 0.04)
    for row, words in enumerate(("NEARLY", "THERE")):
        write(model, words, (0, 1.9 - row * 0.3, 0.46), 0.18, WHITE)
    write(model, "A&B  K&L", (0, 1.2, 0.46), 0.08, "#e2708a")


@prop(reach=0.05)
def rule_sign(model):
    """Sentence 301, with a nice border."""
    for x in (-0.55, 0.55):
        model.cyl((x, 0, -0.03), (x, 1.9, -0.03), 0.025, IRON, seg=6)
    model.box((0, 1.55, 0), (1.4, 0.7, 0.03), CORAL)
    patch(model, 0, 1.55, 0.017, 1.3, 0.6, PAPER)
    for row, words in enumerate(("NO PATIENT LEAVES", "THE BUILDING BEFORE", "THE BILL IS PAID")):
        write(model, words, (0, 1.72 - row * 0.17, 0.02), 0.06, INK)


@prop(ground=False, reach=0.01)
def yellow_slip(model):
    """A ticket or a receipt. Fits the grip for paper."""
    model.box((0, 0.05, 0), (0.09, 0.14, 0.002), "#e8cf6a", 0)
    scrawl(model, -0.035, 0.1, 0.002, (0.07, 0.05, 0.06, 0.03), 0.022)


@prop(ground=False, reach=0.04)
def flag_sandwich(model):
    for y, colour in ((0.012, CREAM), (0.03, "#e2a0a8"), (0.048, CREAM)):
        model.box((0, y, 0), (0.15, 0.02, 0.13), colour, 0.008)
    model.cyl((0, 0.05, 0), (0, 0.2, 0), 0.002, WOOD, seg=4)
    patch(model, 0.055, 0.175, 0, 0.11, 0.045, WHITE)
    write(model, "OTTILIE", (0.055, 0.175, 0.002), 0.013, RED)


@prop(ground=False, reach=0.03)
def count_clock(model):
    """Forty lamps, all dark, from the top and clockwise at a radius of 0.44 m; its middle is the origin."""
    model.cyl((0, 0, 0), (0, 0, 0.06), 0.52, "#7d868a", seg=28)
    spot(model, (0, 0, 0.061), 0.38, WHITE, seg=28)
    for turn in np.linspace(0, 2 * np.pi, 40, endpoint=False):
        spot(model, (0.44 * np.sin(turn), 0.44 * np.cos(turn), 0.062), 0.024, CHARCOAL, seg=7)
    write(model, "O", (0, 0.3, 0.067), 0.08, CHARCOAL)
    model.part_node("Hand", (0, 0, 0.07))
    model.box((0, 0.1, 0.07), (0.025, 0.26, 0.006), RED, 0)
    model.part_node(None, None)


@prop(reach=0.1)
def giant_scissors(model):
    """From over the warehouse's gate, points down."""
    for side in (-1, 1):
        lean = turned("z", side * 13 + 6)
        along = lambda x, y: np.array((0, 1.2, side * 0.04)) + lean @ np.array((x, y, 0))
        model.tube([along(0, -1.3), along(0, -0.4), along(0, 0.4)], (0.02, 0.12, 0.08), "#8f9896", 6, "Metal")
        model.tube([along(0.24 * np.sin(a), 0.68 - 0.3 * np.cos(a)) for a in np.linspace(0, 2 * np.pi, 17)], 0.055, "#5f3a30", 7)
    spot(model, (0, 1.2, 0.15), 0.08, BRIGHT_BRASS)


def traffic_light(model, lit):
    model.cyl((0, 0, 0), (0, 2.0, 0), 0.05, IRON, seg=6)
    model.box((0, 2.3, 0), (0.3, 0.78, 0.2), CHARCOAL, 0.04)
    for k, colour in enumerate(("#ff4a3a", "#ffc24a", "#5dff9a")):
        spot(model, (0, 2.54 - k * 0.24, 0.102), 0.09, colour if k == lit else IRON, mat="Light" if k == lit else "Prop")


@prop(reach=0.05)
def lights_at_red(model):
    traffic_light(model, lit=0)


@prop(reach=0.05)
def lights_at_green(model):
    traffic_light(model, lit=2)


@prop(reach=0.03)
def forks(model):
    """Two, and between them an empty plate."""
    model.lathe((0, 0, 0), [(0.07, 0), (0.12, 0.018), (0.07, 0.008), (0, 0.008)], WHITE, 16)
    for x in (-0.17, 0.17):
        model.box((x, 0.004, 0.03), (0.012, 0.005, 0.14), STEEL, 0, mat="Metal")
        model.box((x, 0.004, -0.045), (0.032, 0.005, 0.014), STEEL, 0, mat="Metal")
        for tooth in range(4):
            model.box((x - 0.0135 + tooth * 0.009, 0.004, -0.072), (0.005, 0.004, 0.045), STEEL, 0, mat="Metal")

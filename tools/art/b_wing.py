"""The side story "The Last Page": the prison's five places, and what is passed from hand to hand in them."""
import numpy as np

from lettering import write
from props import item, rot
from scenes import jar, pendant, stage
from sdf import V, ell, smin
from things import CHARCOAL, CORAL, CREAM, DARKWOOD, IRON, MUSTARD, SAGE, STEEL, TEAL, WOOD, WOOD2, inline, legs, room, sd_box

PAPER, INK, COVER, BEAM = "#f3e6c4", "#5a4636", "#2f6a86", "#f2c75a"
STONE, MORTAR, WING_GREEN, WOOL, FLOUR = "#9a8f84", "#7f766e", "#4f6f5c", "#6f7f86", "#f6efe2"
FRONT = (0, 0, 1)


def patch(o, x, y, z, w, h, col, mat="Prop"):
    """A flat rectangle that faces +Z, by its middle."""
    o.sheet((x - w / 2, y - h / 2, z), (w, 0, 0), (0, h, 0), 1, 1, col, mat)


def disc(o, p, r, col, axis=FRONT, mat="Prop", seg=14):
    o.lathe(p, [(r, 0), (0, r * .01)], col, seg, mat, axis)


def blob(o, c, r, col, tris=90):
    reach = V(*r) * 1.3
    o.soft(lambda P: ell(P, c, r), V(*c) - reach, V(*c) + reach, min(r) / 2.5, tris, col)


def print_lines(o, x, top, z, w, count, step, col=INK):
    for i in range(count):
        length = w * (1 - .11 * (i * 5 % 4))
        patch(o, x - (w - length) / 2, top - i * step, z, length, step * .3, col)


def lighthouse(o, x, y, z, s):
    patch(o, x, y - .1 * s, z, .22 * s, .7 * s, CREAM)
    patch(o, x, y - .1 * s, z + .0004, .22 * s, .14 * s, CORAL)
    patch(o, x, y + .33 * s, z, .16 * s, .16 * s, BEAM)
    patch(o, x, y + .45 * s, z, .26 * s, .07 * s, CHARCOAL)
    for side in (-1, 1):
        for tilt in (-14, 14):
            o.box((x + side * .28 * s, y + (.33 + tilt / 220) * s, z), (.2 * s, .025 * s, .0006), BEAM, 0, rot("z", side * tilt), solid=False)


def barred_window(o, x, y, z, w=.7, h=.8, lit=False):
    patch(o, x, y, z + .01, w + .14, h + .14, "#b9b0a2")
    patch(o, x, y, z + .02, w, h, "#f2cf94" if lit else "#27424a", "Window_Lit" if lit else "Prop")
    for k in (-1, 0, 1):
        patch(o, x + k * w / 4, y, z + .03, .035, h, IRON)


def stone_wall(o, w, h, z, seed):
    """With its coping and a coil of wire."""
    o.box((0, h / 2, z - .25), (w, h, .5), STONE, 0, div=1.6)
    o.box((0, h + .08, z - .25), (w, .16, .7), "#b9b0a2", .02, div=4)
    dice = np.random.RandomState(seed)
    for _ in range(int(w * h * 1.1)):
        patch(o, dice.uniform(-w / 2 + .4, w / 2 - .4), .2 + .3 * dice.randint(int(h / .3) - 1), z + dice.uniform(.002, .008), .56, .24, dice.choice([MORTAR, "#a99d90"]))
    a = np.linspace(0, w / .5 * 2 * np.pi, int(w / .5 * 7))
    o.tube(np.stack([np.linspace(-w / 2, w / 2, len(a)) + .14 * np.cos(a), h + .42 + .26 * np.sin(a), z - .25 + .2 * np.cos(a)], 1), .012, IRON, 3)


def watchtower(o, x, z, h):
    o.cyl((x, 0, z), (x, h, z), .85, MORTAR, .7, seg=8)
    o.cyl((x, h, z), (x, h + .6, z), 1.15, WING_GREEN, seg=8)
    o.cyl((x, h + .6, z), (x, h + 1.3, z), 1.0, "#f2cf94", seg=8, mat="Window_Lit")
    o.lathe((x, h + 1.3, z), [(0, 0), (1.45, 0), (0, .8)], CHARCOAL, 8)


def side_walls(o, x, z, length, h):
    for side in (-1, 1):
        o.box((side * x, h / 2, z + length / 2), (.5, h, length), STONE, 0, div=2.5)


def dado(o, w, d, col, h=1.25):
    """The lower half of the walls, in the paint that is easier to wash."""
    o.sheet((-w / 2, .12, -d / 2 + .004), (w, 0, 0), (0, h - .12, 0), 8, 2, col)
    for side in (-1, 1):
        o.sheet((side * (w / 2 - .004), .12, -d / 2 if side > 0 else d / 2 + 4), (0, 0, side * (d + 4)), (0, h - .12, 0), 8, 2, col)


def pot(o, c, r, h):
    o.lathe(c, [(0, 0), (r * .94, 0), (r, .03), (r, h), (r * 1.05, h + .01), (r * .93, h), (r * .93, h * .85)], STEEL, 18, "Metal")
    disc(o, V(*c) + V(0, h * .88, 0), r * .94, "#d98f3f", (0, 1, 0), seg=18)
    for k in range(9):
        o.box(V(*c) + V(np.sin(k * 2.4), 0, np.cos(k * 2.4)) * r * (.2 + .07 * k) + V(0, h * .89, 0), (r * .12, .012, r * .1), (CORAL, SAGE, CREAM)[k % 3], 0, rot("y", k * 40), solid=False)
    for side in (-1, 1):
        o.tube([V(*c) + V(side * a, h * .75, b) for a, b in ((r, -.05), (r + .05, -.04), (r + .05, .04), (r, .05))], .011, IRON, 5)


def dish(o, c, r, filling):
    o.lathe(c, [(0, 0), (r * .5, 0), (r * .9, r * .3), (r, r * .55), (r * .94, r * .55), (r * .85, r * .35)], "#cfd8cc", 18)
    disc(o, V(*c) + V(0, r * .42, 0), r * .9, filling, (0, 1, 0), seg=18)


# ------------------------------------------------------------------ things in a hand: +Y along the fingers, +Z towards the reader
@item("props", ground=False, reach=.04)
def lamp_book(o):
    """"The Lamp at Sorrow Point": the lighthouse faces away from whoever holds it, the author's photo towards them."""
    o.box((0, .06, .017), (.135, .19, .022), PAPER, .002)
    for z in (.004, .030):
        o.box((0, .06, z), (.145, .2, .005), COVER, .002)
    o.box((.071, .06, .017), (.006, .2, .03), COVER, .002)
    patch(o, 0, .085, .0330, .085, .1, CREAM)
    disc(o, (0, .098, .0335), .027, "#d8d2c8")
    disc(o, (0, .128, .0335), .012, "#d8d2c8")
    disc(o, (0, .092, .0342), .020, "#d9a283")
    patch(o, 0, .054, .0340, .06, .034, CHARCOAL)
    for x in (-.008, .008):
        disc(o, (x, .096, .0348), .0025, CHARCOAL, seg=6)
    write(o, "E TULLY", (0, .012, .0335), .016, CREAM)
    o.at(turn=180)
    lighthouse(o, 0, .06, -.001, .15)
    o.at()


@item("props", ground=False, reach=.04)
def open_book(o):
    for side in (-1, 1):
        o.at(0, 0, .004, -side * 14)
        o.box((side * .07, .07, 0), (.14, .2, .005), COVER, .002)
        o.box((side * .066, .07, .007), (.13, .188, .01), PAPER, .002)
        print_lines(o, side * .066, .148, .0125, .1, 9, .015)
    write(o, "312", (.066, -.004, .0127), .018, INK)
    o.at(0, 0, .004, 194)
    lighthouse(o, .07, .07, .003, .15)
    o.at()


@item("props", ground=False, reach=.02)
def last_page(o):
    o.box((0, .08, .008), (.13, .19, .001), PAPER, 0, solid=False)
    write(o, "312", (0, .155, .009), .02, INK)
    print_lines(o, 0, .13, .009, .105, 5, .013)
    write(o, "THE END", (0, .05, .009), .015, INK)
    o.tube([(-.045 + .006 * i, .014 + .004 * (i * 7 % 3 - 1) + .0006 * i, .009) for i in range(16)], .0009, "#6f7f86", 3)


@item("props", ground=False, reach=.03)
def spoon(o):
    o.tube([(0, -.02, .012), (0, .10, .016), (0, .15, .012)], (.008, .005, .005), "#dfe6e4", 6, "Metal")
    blob(o, (0, .18, .012), (.026, .038, .009), "#dfe6e4")


@item("props", ground=False, reach=.03)
def lemon(o):
    o.lathe((0, -.02, .035), [(0, 0), (.012, .008), (.033, .028), (.038, .052), (.03, .078), (.01, .096), (0, .106)], "#f2d23f", 10)


@item("props", ground=False, reach=.03)
def cellar_key(o):
    a = np.linspace(0, 2 * np.pi, 11)
    o.tube(np.stack([.022 * np.cos(a), .022 * np.sin(a), np.full(11, .012)], 1), .006, MUSTARD, 5, "Metal", closed=True)
    o.tube([(0, .022, .012), (0, .13, .012)], .006, MUSTARD, 5, "Metal")
    for y in (.10, .122):
        o.box((.014, y, .012), (.026, .012, .008), MUSTARD, .002, mat="Metal")


# ------------------------------------------------------------------ things that stand, or are carried like a box
@item("props", ground=False, reach=.08)
def soup_pot(o):
    pot(o, (0, -.13, 0), .16, .24)


@item("props", ground=False, reach=.08)
def folded_blanket(o):
    for k in range(3):
        o.box((0, -.05 + k * .045, 0), (.4 - .01 * k, .05, .3), WOOL, .022)
    o.box((.1, -.004, 0), (.04, .144, .304), CORAL, .018, solid=False)


@item("props", reach=.06)
def soup_bowl(o):
    dish(o, (0, 0, 0), .09, "#d98f3f")


@item("props", reach=.06)
def porridge(o):
    """The honey arrow points along -X."""
    dish(o, (0, 0, 0), .15, "#ead9a8")
    for k in range(26):
        disc(o, (np.sin(k * 2.4) * (.03 + .0036 * k), .066, np.cos(k * 2.4) * (.03 + .0036 * k)), .007, FLOUR, (0, 1, 0), seg=5)
    o.part_node("Arrow", (0, 0, 0))
    for end in ((.085, 0), (-.025, .05), (-.025, -.05)):
        o.tube([(-.085, .07, 0), (end[0], .07, end[1])], .01, "#e08a2c", 6)


@item("props", reach=.08)
def sieve(o):
    o.lathe((0, 0, 0), [(0, 0), (.3, 0), (.2, .012), (0, .014)], FLOUR, 9)
    o.lathe((0, .01, 0), [(.19, 0), (.2, .07), (.185, .07), (.18, .01)], "#c9793f", 20)
    disc(o, (0, .025, 0), .185, "#66726f", (0, 1, 0), seg=20)
    o.box((.29, .065, 0), (.2, .012, .035), "#c9793f", .005)
    blob(o, (-.04, .03, .03), (.12, .045, .1), FLOUR)


@item("props", reach=.12)
def flour_sack(o):
    o.soft(lambda P: smin(sd_box(P, V(0, .23, 0), V(.2, .23, .12), .08), ell(P, (0, .5, 0), (.09, .07, .06)), .05), (-.3, -.05, -.2), (.3, .65, .2), .025, 420, "#d8c39a")
    o.cyl((0, .465, 0), (0, .485, 0), .085, WOOD2, seg=10)
    for row, word in enumerate(("TOP", "SHELF", "BOOKS")):
        write(o, word, (0, .33 - row * .085, .124), .052, "#96343a")


@item("props", ground=False, reach=.08)
def parrot(o):
    """On the origin as on a perch."""
    blob(o, (0, .13, 0), (.07, .12, .075), "#3f9a5a", 140)
    for side in (-1, 1):
        blob(o, (side * .062, .12, -.02), (.025, .10, .055), COVER)
        o.tube([(side * .025, .04, 0), (side * .025, -.01, .01)], .007, MUSTARD, 4)
    o.tube([(0, .07, -.04), (0, -.16, -.13)], (.035, .012), "#c9483a", 5)
    o.part_node("Head", (0, .23, 0))
    blob(o, (0, .27, .015), (.058, .06, .06), "#c9483a", 140)
    o.tube([(0, .275, .06), (0, .265, .1), (0, .228, .108)], (.024, .017, .002), BEAM, 6)
    for side in (-1, 1):
        disc(o, (side * .039, .287, .056), .015, FLOUR, (side, .2, 1), seg=8)
        disc(o, (side * .04, .287, .058), .007, CHARCOAL, (side, .2, 1), seg=8)


# ------------------------------------------------------------------ places
@item("places", ground=False)
def prison_gate(o):
    """The gate from inside. Its wicket, Leaf, has no handle."""
    b = -2.4
    o.sheet((-12, 0, 14), (24, 0, 0), (0, 0, -20), 12, 12, "#77736e")
    o.sheet((-1.8, .003, 14), (3.6, 0, 0), (0, 0, -16.4), 3, 12, "#8b857c")
    o.sheet((-1.8, .006, .75), (3.6, 0, 0), (0, 0, -.12), 3, 1, MUSTARD)
    stone_wall(o, 20, 4.2, b, 1)
    side_walls(o, 8, b, 14, 4.2)
    watchtower(o, 3.6, b - 2.2, 5.2)
    o.box((0, 1.85, b + .1), (4.1, 3.7, .24), "#b9b0a2", .03)
    o.box((0, 1.6, b + .23), (3.4, 3.2, .04), "#7d94a3", .01)
    for x in np.linspace(-1.55, 1.55, 12):
        for y in (.2, 2.45, 3.0):
            disc(o, (x, y, b + .255), .03, IRON, seg=6)
    patch(o, .3, 1.6, b + .253, .03, 3.2, CHARCOAL)
    write(o, "B WING", (1.0, 2.15, b + .256), .18, CREAM)
    patch(o, -.7, 1.1, b + .258, 1.0, 2.1, "#ffd9a8", "Screen")
    o.part_node("Leaf", (-1.22, 0, b + .3))
    o.box((-.7, 1.1, b + .3), (1.04, 2.14, .06), "#5f7686", .012)
    o.box((-.7, 1.65, b + .335), (.3, .12, .02), CHARCOAL, .006)
    o.part_node(None, (0, 0, 0))
    o.box((2.9, 1.75, b + .05), (1.3, 1.7, .05), CREAM, .01)
    write(o, "211 RULES", (2.9, 2.42, b + .08), .12, "#96343a")
    for x in (2.5, 2.9, 3.3):
        print_lines(o, x, 2.22, b + .08, .33, 26, .048)
    o.at(1.75, 0, -.1)
    o.box((0, .8, 0), (1.1, .04, .65), STEEL, .012, mat="Metal")
    legs(o, 1.0, .55, .78, IRON, .04)
    o.box((.3, .835, .05), (.3, .03, .36), CHARCOAL, .008)
    o.at()
    inline(o, "bench", -3.4, 0, b + .6)
    inline(o, "street_lamp", -4.6, 0, b + .5)
    o.lamp((0, 2.6, 1.6), 6, 1.2, "#ffcf94", 0)
    stage(o, (-.5, 0, 0, 35), (.55, 0, 0, -35), cam=(0, 1.3, 8.5), to=(0, 2.4, 0), fov=38)


@item("places", ground=False)
def prison_yard(o):
    """The walkers' circle has its middle at z = -4.4; its lanes have radii of 2.2 and 3 m."""
    b = -9
    o.sheet((-14, 0, 14), (28, 0, 0), (0, 0, -26), 14, 14, "#8b857c")
    for r, w, y, col in ((1.75, 1.7, .004, "#a8947a"), (2.57, .06, .008, CREAM), (3.42, .06, .008, CREAM)):
        o.lathe((0, y, -4.4), [(r + w, 0), (r, 0)], col, 40)
    disc(o, (0, .004, -4.4), 1.75, "#6f8a5a", (0, 1, 0), seg=40)
    inline(o, "plant", 0, 0, -4.4)
    stone_wall(o, 24, 3.6, b, 2)
    side_walls(o, 10, b, 20, 3.6)
    watchtower(o, 4.6, b - 1.6, 4.8)
    o.box((-4, 4.2, b - 3), (11, 8.4, 3), "#a5705a", .04, div=3)
    o.box((-4, 8.5, b - 3), (11.4, .3, 3.4), CREAM, .03, div=4)
    for x in np.arange(-8.2, 1, 1.4):
        for y in (5.2, 7.0):
            barred_window(o, x, y, b - 1.5)
    write(o, "NO HUMMING", (0, 2.7, b + .02), .42, "#96343a")
    for x in (-5.5, 5.5):
        inline(o, "bench", x, 0, b + 3)
    o.cyl((3.1, 0, .2), (3.1, 1.5, .2), .025, WOOD2, seg=6)
    o.cyl((2.85, 1.5, .2), (3.35, 1.5, .2), .018, WOOD2, seg=6)
    o.mark("Perch", (3.0, 1.52, .2), -15)
    stage(o, (-.5, 0, .8, 35), (.55, 0, .8, -35), (-1.45, 0, .8, 35), cam=(0, 3.4, 8.5), to=(0, 1.9, -3), fov=38)


def boxing_glove(o, x, y, z):
    blob(o, (x, y, z), (.095, .12, .08), "#b5423a", 140)
    blob(o, (x + .085, y + .01, z + .02), (.038, .06, .038), "#b5423a", 60)
    o.cyl((x, y + .08, z), (x, y + .19, z), .062, CREAM, seg=10)
    for k in range(9):
        tip = V(x + .09 * np.sin(k * 2.4), y + .3 + .025 * (k % 3), z + .05 * np.cos(k * 2.4))
        o.tube([(x, y + .18, z), (tip + V(x, y + .22, z)) / 2, tip], (.004, .016, .003), SAGE if k % 2 else "#7aa35f", 4)


@item("places", ground=False)
def prison_kitchen(o):
    """The work table is 0.86 m high. Leaf, beside the ovens, is tiled like the wall."""
    w, d, b, tile = 7.6, 4.6, -2.3, "#7fa39c"
    room(o, w, d, 4.6, "#c9c6b0", "#7d6f66", tiles="#8f8378", skirt=IRON)
    dado(o, w, d, tile, 2.2)
    for y in np.arange(.4, 2.21, .3):
        patch(o, 0, y, b + .007, w, .012, "#a9c2ba")
    for x in (-2.2, -.7):
        barred_window(o, x, 2.95, b, 1.0, .7, True)
    o.box((-.7, .835, .25), (2.3, .05, .75), STEEL, .015, mat="Metal", div=.4)
    o.box((-.7, .43, .27), (2.2, .76, .65), "#7d8f90", .015, div=.4)
    for x in (-1.4, -.7, 0):
        o.box((x, .68, .6), (.62, .17, .02), STEEL, .008, mat="Metal")
        disc(o, (x, .68, .612), .02, MUSTARD if x == 0 else IRON, seg=8)
    o.box((1.5, .33, -.2), (.9, .66, .9), IRON, .03)
    o.cyl((1.5, .66, -.2), (1.5, .7, -.2), .27, "#ff9a4a", mat="Light")
    pot(o, (1.5, .7, -.2), .37, .5)
    o.mark("Soup", (1.5, 1.16, -.2))
    o.box((1.2, 1.0, b + .35), (1.9, 2.0, .7), "#7d8f90", .03)
    for x in (.75, 1.65):
        for y in (.6, 1.4):
            o.box((x, y, b + .71), (.78, .62, .03), IRON, .012)
            patch(o, x, y - .04, b + .73, .56, .3, "#c9682e", "Screen")
            o.cyl((x - .3, y + .22, b + .76), (x + .3, y + .22, b + .76), .014, STEEL, seg=6, mat="Metal")
    o.cyl((1.2, 2.0, b + .35), (1.2, 8, b + .35), .22, STEEL, mat="Metal")
    patch(o, 2.85, 1.1, b + .01, .9, 2.18, "#101c20")
    o.part_node("Leaf", (3.31, 0, b + .02))
    o.box((2.85, 1.1, b + .025), (.92, 2.2, .02), tile, 0, solid=False)
    for y in np.arange(.4, 2.21, .3):
        patch(o, 2.85, y, b + .037, .92, .012, "#a9c2ba")
    disc(o, (2.5, 1.15, b + .038), .02, CHARCOAL, seg=8)
    o.part_node(None, (0, 0, 0))
    o.box((-1.9, .45, b + .32), (3.2, .9, .62), "#7d8f90", .02, top=STEEL)
    o.box((-2.5, .9, b + .34), (.8, .012, .42), IRON, 0, solid=False)
    o.tube([(-2.5, .9, b + .08), (-2.5, 1.25, b + .08), (-2.5, 1.3, b + .2), (-2.5, 1.2, b + .3)], .016, STEEL, 6, "Metal")
    for k in range(7):
        dish(o, (-1.5, .9 + k * .035, b + .3), .12, CREAM)
    o.box((-2.2, 1.85, b + .14), (2.0, .035, .26), WOOD, .01)
    for k in range(7):
        jar(o, -3.05 + k * .28, 1.87, b + .14, (CREAM, MUSTARD, CORAL)[k % 3], 1.7, IRON)
    o.tube([(-.72, 1.75, b + .1), (-.58, 2.15, b + .02), (-.44, 1.68, b + .1)], .005, CREAM, 3)
    boxing_glove(o, -.72, 1.58, b + .1)
    boxing_glove(o, -.44, 1.5, b + .1)
    o.mark("Thyme", (-.58, 1.68, b + .1))
    pendant(o, -.7, 2.75, .7, 8, WING_GREEN)
    pendant(o, 1.4, 2.75, .7, 8, WING_GREEN)
    stage(o, (-.4, 0, -.4, 30), (.65, 0, -.4, -30), (-1.4, 0, -.4, 30), cam=(.3, 1.7, 6.2), to=(.3, 1.65, 0))


@item("places", ground=False)
def prison_cell(o):
    """Cell 24. LowerSeat and UpperSeat fit the sitting clips, UpperLie the lying ones."""
    w, d, b = 4.6, 3.6, -1.8
    room(o, w, d, 4.6, "#b5b09c", "#6f6d68", skirt=IRON)
    dado(o, w, d, "#66867a", .7)
    for x in (-1.55, .55):
        for z in (b + .06, b + .95):
            o.cyl((x, 0, z), (x, 2.1, z), .028, IRON, seg=8)
    for top in (.46, 1.8):
        o.box((-.5, top - .15, b + .5), (2.1, .05, .9), IRON, .012)
        o.box((-.5, top - .065, b + .5), (2.02, .13, .86), CREAM, .05)
        o.box((-.25, top - .055, b + .5), (1.54, .125, .89), WOOL, .05)
        o.box((.25, top - .054, b + .5), (.1, .128, .895), CORAL, .05, solid=False)
        blob(o, (-1.28, top + .03, b + .5), (.2, .07, .3), FLOUR)
    for y in (.5, .9, 1.3, 1.7):
        o.cyl((.55, y, b + .06), (.55, y, b + .95), .016, IRON, seg=6)
    for x in np.arange(-2.1, .5, .2):
        print_lines(o, x, 1.55, b + .006, .16, 24, .034, "#77746a")
        print_lines(o, x, 2.95, b + .006, .16, 26, .034, "#77746a")
    for k, letter in enumerate("ABDEFGHIKLMNO"):
        write(o, letter, (-2.1 + k * .2, 3.04, b + .006), .07, "#96343a")
    # The window, its view and its curtain are paint.
    patch(o, 1.4, 1.85, b + .004, 1.0, 1.1, CREAM)
    patch(o, 1.4, 2.0, b + .006, .88, .68, "#8fc0cf")
    patch(o, 1.4, 1.51, b + .006, .88, .3, COVER)
    lighthouse(o, 1.45, 1.85, b + .008, .55)
    patch(o, 1.4, 2.45, b + .008, 1.4, .035, DARKWOOD)
    for side in (-1, 1):
        for k in range(4):
            drop = 1.25 - .17 * k
            patch(o, 1.4 + side * (.6 - k * .085), 2.43 - drop / 2, b + .01, .085, drop, ("#b5523f", "#cf705a")[k % 2])
    o.mark("Curtain", (1.4, 1.9, b))
    write(o, "24", (1.4, 2.85, b + .006), .28, "#66867a")
    o.box((1.75, .72, b + .25), (.6, .04, .45), WOOD, .012)
    o.cyl((1.75, 0, b + .25), (1.75, .7, b + .25), .03, IRON, seg=6)
    jar(o, 1.65, .74, b + .25, STEEL, 1.0, STEEL)
    o.sheet((w / 2 - .008, 0, -.6), (0, 0, 1.3), (0, 2.3, 0), 1, 1, "#1a2a30")
    for z in np.linspace(-.6, .7, 9):
        o.cyl((w / 2 - .05, 0, z), (w / 2 - .05, 2.3, z), .02, STEEL, seg=6, solid=False)
    o.lathe((.9, .002, .5), [(.16, 0), (0, .002)], CHARCOAL, 14)
    for k in range(-2, 3):
        o.box((.9 + k * .055, .006, .5), (.018, .006, .29 - .03 * k * k), STEEL, 0, solid=False)
    o.mark("Drain", (.9, 0, .5))
    o.lamp((.3, 2.6, 1.2), 6, .7, "#a9c9f0", 0)
    o.mark("LowerSeat", (-.85, 0, b + .72))
    o.mark("UpperSeat", (.05, 1.34, b + .72))
    o.mark("UpperLie", (-.52, 1.28, b + .5), 90)
    stage(o, (.75, 0, -.3, -30), (-.3, 0, -.3, 30), cam=(0, 1.6, 5.2), to=(0, 1.75, -1))


def book_shelf(o, x, z, w, h, seed):
    """Full of one book."""
    dice = np.random.RandomState(seed)
    o.box((x, h / 2, z - .12), (w, h, .2), DARKWOOD, 0)
    for side in (-1, 1):
        o.box((x + side * w / 2, h / 2, z), (.05, h, .34), WOOD2, 0)
    for y in np.arange(.4, h, .34):
        o.box((x, y, z), (w, .035, .32), WOOD2, 0, solid=False)
        for at in np.arange(x - w / 2 + .08, x + w / 2 - .05, .085):
            if y + .3 < h and dice.rand() > .05:
                patch(o, at, y + .135, z + .11, .074, .235, dice.choice([COVER, "#2a5f7a", "#387694"]))
                patch(o, at, y + .19, z + .112, .03, .04, BEAM)


def typewriter(o, x, y, z):
    o.box((x, y + .06, z - .04), (.36, .12, .2), CHARCOAL, .025)
    o.box((x, y + .025, z + .11), (.34, .045, .17), CHARCOAL, .012, rot("x", 14))
    for row in range(3):
        for k in range(9):
            disc(o, (x - .13 + k * .031 + .008 * (row % 2), y + .072 - row * .013, z + .075 + row * .04), .011, CREAM, (0, 1, .3), seg=6)
    o.cyl((x - .23, y + .14, z - .08), (x + .23, y + .14, z - .08), .026, IRON, seg=8)
    o.box((x, y + .27, z - .1), (.21, .26, .002), FLOUR, 0, solid=False)
    print_lines(o, x, y + .36, z - .098, .16, 7, .024, CHARCOAL)
    o.mark("Typewriter", (x, y + .2, z))


@item("places", ground=False)
def prison_cellar(o):
    """Ankle-deep water. The steps come down from the left; Shadow is whoever stands behind the hung sheet."""
    w, d, b = 9, 5.6, -2.8
    room(o, w, d, 4.6, "#6f6660", "#2a4a50", skirt=None)
    dice = np.random.RandomState(4)
    o.sheet((-w / 2, .09, d / 2 + 4), (w, 0, 0), (0, 0, -d - 4), 14, 14, "#2f6478", "Metal")
    for _ in range(26):
        r = dice.uniform(.12, .4)
        o.lathe((dice.uniform(-2, 3.5), .093, dice.uniform(-1.5, 3.5)), [(r + .012, 0), (r, 0)], "#5a8a8a", 22)
    for k in range(9):
        o.box((-2.25 - k * .28, (k + 1) * .1, -.3), (.28 if k else .62, (k + 1) * .2, 1.1), STONE, .01)
    o.tube([(-2.1, .2, -.82), (-2.1, 1.1, -.82), (-4.5, 2.8, -.82)], .02, IRON, 6)
    o.mark("BottomStep", (-2.12, .2, -.2), 40)
    for k, x in enumerate((-3.3, -1.5, .3)):
        book_shelf(o, x, b + .3, 1.75, 3.9, k)
    book_shelf(o, 3.5, b + .3, 1.75, 3.9, 3)
    book_shelf(o, .35, -1.3, 1.7, 2.2, 4)
    book_shelf(o, 3.3, -1.3, 1.5, 2.2, 5)
    o.sheet((1.2, .3, -1.9), (1.45, 0, 0), (0, 2.0, 0), 1, 1, "#e0a860", "Screen")
    o.cyl((1.1, 2.31, -1.9), (2.75, 2.31, -1.9), .015, IRON, seg=5)
    o.part_node("Shadow", (1.9, .3, -1.89))
    for x, y, r in ((1.86, 1.6, .135), (1.97, 1.74, .07), (1.735, 1.58, .025), (1.95, 1.26, .24)):
        disc(o, (x, y, -1.89), r, "#3a281e", mat="Screen", seg=18)
    patch(o, 1.95, .78, -1.89, .48, .96, "#3a281e", "Screen")
    o.part_node(None, (0, 0, 0))
    o.at(1.75, 0, .35)
    o.box((0, .8, 0), (1.15, .05, .6), WOOD, .012)
    legs(o, 1.05, .5, .78, WOOD2, .06)
    typewriter(o, -.15, .825, 0)
    dish(o, (.22, .825, .14), .09, "#d98f3f")
    o.cyl((.4, .825, -.12), (.4, .88, -.12), .06, MUSTARD, mat="Metal")
    o.lathe((.4, .88, -.12), [(.03, 0), (.06, .06), (.03, .18), (0, .18)], "#fff0c4", 10, "Light")
    o.lamp((.4, 1.05, -.12), 4.5, 1.4, glow=.45)
    o.at(3.3, 0, .6)
    o.box((0, .42, 0), (.75, .06, 1.8), SAGE, .02)
    legs(o, .7, 1.6, .4, IRON, .03)
    o.box((0, .48, .3), (.72, .07, 1.1), WOOL, .03)
    blob(o, (0, .5, -.62), (.26, .07, .18), FLOUR)
    o.at()
    pendant(o, -.7, 2.8, 1.0, 8, TEAL, range_=6, power=1.3)
    stage(o, (-.6, 0, 0, 25), (.4, 0, 0, -25), cam=(.4, 1.6, 7), to=(.6, 1.7, 0), fov=36)

"""The walking street: blocks that join along +X like the street sections, with the kerb side left clear for the camera."""
import numpy as np

from props import item, rot
from scenes import pendant
from things import (CHARCOAL, CORAL, CREAM, DARKWOOD, HOUSES, IRON, MUSTARD, NAVY, PLUM, S, SAGE, STEEL, TEAL, WOOD, WOOD2, awning, front, inline, pavement,
                    road, window)

FRONT = -2.0
CRUST, ROSE, STONE = "#c98f4e", "#e2a0a8", "#b9ae9f"
TO_US = (0, 0, 1)


def ball(o, p, r, col, seg=7, mat="Prop"):
    o.lathe(p, [(0, -r), (r * .75, -r * .65), (r, 0), (r * .75, r * .65), (0, r)], col, seg, mat)


def disc(o, p, r, col, mat="Prop", seg=14):
    o.lathe(p, [(r, 0), (0, .001)], col, seg, mat, axis=TO_US)


def arc(o, c, r, a0, a1, thick, col, mat="Prop"):
    a = np.radians(np.linspace(a0, a1, 9))
    o.tube(np.stack([c[0] + r * np.cos(a), c[1] + r * np.sin(a), np.full(9, c[2])], 1), thick, col, 4, mat)


def ground(o, blocks=1):
    for i in range(blocks):
        o.at(i * S)
        road(o)
        o.sheet((0, -.12, 14), (S, 0, 0), (0, 0, -6), 2, 2, "#5a5866")
        pavement(o)
    o.at()


def storey(o, wall, lit=(1,)):
    """The floor above a shop, and its sign board."""
    o.box((S / 2, 4.7, FRONT - .5), (S - .02, 3.0, 1.0), wall, .02, div=1.6)
    o.box((S / 2, 6.26, FRONT - .4), (S + .04, .22, 1.22), CREAM, .03, div=3)
    o.box((S / 2, 3.0, FRONT + .02), (S - .06, .5, .2), "#2f4a52", .02, div=2)
    for i, x in enumerate((1.5, 4.0, 6.5)):
        window(o, x, 4.7, 1.0, 1.4, FRONT, CREAM, i in lit)


def store(o, wall, paint, stripes):
    """A shop with a lit window from x 0.7 to 5.3 and a door."""
    ground(o)
    storey(o, wall)
    o.box((S / 2, 1.6, FRONT - .5), (S - .02, 3.2, 1.0), paint, .02, div=1.2)
    window(o, 3.0, 1.6, 4.6, 1.8, FRONT, CREAM, bars=3)
    o.box((3.0, 1.6, FRONT + .014), (4.6, 1.8, .002), "#c9975c", 0, div=9, mat="Screen", solid=False)
    for row, y in enumerate((1.3, 1.95)):                     # shelves, as shadows in the lamplight
        o.box((3.0, y, FRONT + .016), (4.6, .04, .002), "#7a5238", 0, div=9, mat="Screen", solid=False)
        for k in range(13):
            h = .16 + .06 * ((k * 2 + row) % 3)
            o.sheet((.82 + k * .345, y + .02, FRONT + .018), (.2, 0, 0), (0, h, 0), 1, 1, ("#9c6a44", "#e3bd84", "#8a7048")[(k + row) % 3], "Screen")
    o.box((6.7, 1.15, FRONT + .02), (1.2, 2.3, .08), CREAM, .01, div=3)
    o.box((6.7, 1.1, FRONT + .05), (.98, 2.16, .06), wall, .01, div=3)
    o.box((6.7, 1.45, FRONT + .085), (.66, 1.1, .01), "#c9975c", 0, mat="Screen", solid=False)
    awning(o, 3.0, 2.95, 5.0, FRONT + .1, stripes, CREAM, .9)


def bench_of(o, x, w, h):
    o.box((x, h / 2, FRONT + .27), (w, h, .44), WOOD2, .012, div=1.5)


for letter_, extra_ in dict(a=("bench", 5.5, 0, -1.68), b=("postbox", 5.0, 0, -1.68), c=("street_lamp", 7.6, 0, -1.72), d=("hydrant", 3.0, 0, -1.7),
                            e=("street_lamp", 2.7, 0, -1.72)).items():
    @item("places", "walk_house_" + letter_, ground=False)
    def _(o, house=HOUSES["house_" + letter_], extra=extra_):
        ground(o)
        o.at(0, 0, FRONT)
        front(o, **house)
        inline(o, *extra)


@item("places", ground=False)
def walk_florist(o):
    store(o, "#d9b9a6", "#55795f", SAGE)
    bench_of(o, 3.0, 4.4, .4)
    for i in range(8):
        x, col = 1.1 + i * .54, (ROSE, MUSTARD, CREAM, CORAL, "#a58bb5")[i % 5]
        o.lathe((x, .4, FRONT + .3), [(.1, 0), (.15, .3), (0, .28)], STEEL, 7)
        for k in range(4):
            p = (x + .15 * np.sin(k * 1.7 + i), .95 + .09 * ((k + i) % 3), FRONT + .32 + .1 * np.cos(k * 1.7 + i))
            o.tube([(x, .65, FRONT + .3), p], .012, SAGE, 3)
            ball(o, p, .085, col, 5)


@item("places", ground=False)
def walk_grocer(o):
    store(o, "#8fa3a8", "#7a5648", MUSTARD)
    bench_of(o, 3.0, 4.4, .62)
    for i, col in enumerate(("#d9793f", "#8fb05c", "#b8483c")):
        o.box((1.25 + i * .8, .7, FRONT + .3), (.72, .16, .44), WOOD, .01)
        for k in range(8):
            ball(o, (1.01 + i * .8 + .16 * (k % 4), .82 + .06 * (k // 4), FRONT + .4 - .17 * (k // 4)), .078, col, 6)
    for x, wheels in ((3.75, 3), (4.3, 4), (4.85, 2)):
        for k in range(wheels):
            o.cyl((x, .62 + k * .13, FRONT + .3), (x, .745 + k * .13, FRONT + .3), .22 - .015 * k, ("#e6bd5a", "#d9a044")[k % 2], seg=10)


@item("places", ground=False)
def walk_laundry(o):
    store(o, "#c9a67e", "#4f7f96", "#6fa0ac")
    for i in range(4):
        x = 1.27 + i * 1.15
        o.box((x, 1.14, FRONT + .03), (.86, .86, .04), "#eef0ea", .015, div=3)
        disc(o, (x, 1.1, FRONT + .055), .3, STEEL)
        disc(o, (x, 1.1, FRONT + .06), .24, "#2f4f5c")
        arc(o, (x, 1.1, FRONT + .065), .13, 100 * i, 100 * i + 170, .05, (CORAL, CREAM, MUSTARD, ROSE)[i])
    inline(o, "bin", 7.65, 0, -1.7)


@item("places", ground=False)
def walk_cafe(o):
    store(o, "#b0675a", NAVY, TEAL)
    for x in (1.7, 4.2):
        o.lathe((x, 0, FRONT + .36), [(.2, 0), (.025, .04), (.025, .7), (.3, .71), (.3, .74), (0, .74)], CREAM, 10)
        o.cyl((x, .74, FRONT + .36), (x, .83, FRONT + .36), .045, CORAL, seg=7)
        for s in (-1, 1):
            inline(o, "chair", x + s * .6, 0, FRONT + .33, -s * 90)


@item("places", ground=False)
def walk_bakery(o):
    """Open at both ends of its front: one walks in on the left, along the counter and out on the right."""
    ground(o)
    storey(o, "#e2cd9c", (0, 2))
    back = FRONT - 2.8
    o.sheet((0, .004, FRONT + .03), (S, 0, 0), (0, 0, -2.9), 8, 3, "#d8b990")
    o.box((S / 2, 1.6, back - .1), (S, 3.2, .2), "#e8c890", 0, div=1.2)
    o.box((S / 2, 3.25, FRONT - 1.5), (S - .02, .1, 2.9), CREAM, 0, div=3)
    for x in (.16, S - .16):
        o.box((x, 1.6, FRONT - 1.4), (.3, 3.2, 2.9), "#b9744f", .02, div=1.2)
    for x in (3.05, 4.95):
        o.box((x, 1.4, FRONT), (.1, 2.8, .14), CREAM, .015, div=3)
    o.box((4, .28, FRONT), (1.9, .56, .3), "#b9744f", .02)
    o.box((4, .48, back + .95), (5.4, .96, .5), WOOD2, .02, div=1.2, top=CREAM)
    for k in range(9):
        o.lathe((1.7 + k * .58, .96, back + 1), [(.15, 0), (.16, .05), (.1, .11), (0, .13)], ("#e6bd5a", CRUST, ROSE)[k % 3], 8)
    for row, y in enumerate((1.3, 1.75, 2.2)):
        o.box((4, y, back + .16), (6.8, .04, .32), DARKWOOD, 0, div=2)
        for k in range(11):
            x = 1 + k * .6
            o.tube([(x - .2, y + .09, back + .2), (x - .1, y + .1, back + .2), (x + .1, y + .1, back + .2), (x + .2, y + .09, back + .2)], (.03, .085, .085, .03),
                   (CRUST, "#a86f3f", "#dcae6a")[(k + row) % 3], 5)
    for x in (2.2, 5.8):
        pendant(o, x, 2.55, FRONT - 1.1, 3.2, CORAL, .2)
    awning(o, 4, 3.0, 7.6, FRONT + .12, CORAL, CREAM, .7)
    for s in (-1, 1):                                         # the pretzel
        arc(o, (4 + s * .17, 3.42, FRONT + .5), .25, 90 + s * 110, 90 - s * 220, .055, CRUST)


def opening(o, left, right):
    """Two blocks without houses, between the blind walls of their neighbours."""
    ground(o, 2)
    for x, col in ((.25, left), (2 * S - .25, right)):
        o.box((x, 2.5, FRONT - 3), (.5, 7.4, 6), col, .02, div=1.6)
        o.box((x, 6.25, FRONT - 3), (.7, .2, 6.1), CREAM, .02, div=3)


def railing(o, z, x0, x1, step=.3):
    for x in np.arange(x0, x1 + .01, step):
        o.box((x, .6, z), (.028, .8, .028), IRON, 0, div=3, solid=False)
    o.box(((x0 + x1) / 2, 1.0, z), (x1 - x0, .05, .06), IRON, 0, div=4, solid=False)
    o.box(((x0 + x1) / 2, .11, z), (x1 - x0, .22, .26), STONE, .02, div=2)


@item("places", ground=False)
def walk_park(o):
    opening(o, "#b98a72", "#9aa8a0")
    o.sheet((-8, -.01, FRONT + .03), (32, 0, 0), (0, 0, -10), 12, 5, "#7d9f66")
    o.sheet((7, .002, FRONT + .03), (2, 0, 0), (0, 0, -10), 1, 5, "#d3c2a0")
    railing(o, FRONT, .6, 6.6)
    railing(o, FRONT, 9.4, 15.4)
    for x in (6.8, 9.2):
        o.box((x, .7, FRONT), (.4, 1.4, .4), STONE, .03)
        ball(o, (x, 1.56, FRONT), .17, STONE, 8)
    o.box((8, .3, FRONT - 10), (32, .8, .8), "#55795f", .2, div=4)
    for x, z in ((3, -4.4), (12.6, -4), (5, -9.5)):
        inline(o, "tree", x, 0, z, x * 40)
    inline(o, "bench", 10.6, 0, -5)
    for k in range(16):
        ball(o, (1.2 + k * .85 + (1.2 if k > 6 else 0), .12, FRONT - .7 - .2 * (k % 2)), .24, (SAGE, ROSE, "#6f9460", MUSTARD)[k % 4], 6)


@item("places", ground=False)
def walk_bridge(o):
    """Over the river of walk_skyline."""
    opening(o, "#a9776a", "#c9b48e")
    o.box((S, -.6, FRONT + .1), (2 * S, 1.1, .4), STONE, 0, div=4)
    railing(o, FRONT + .1, .6, 15.4)
    for x in (4, 12):
        inline(o, "street_lamp", x, 0, FRONT + .2)
    arc(o, (8, .65, FRONT + .18), .24, 0, 360, .06, CORAL)
    for x, z, col in ((3.5, -13, TEAL), (-3, -21, CORAL)):
        o.box((x, -.8, z), (5, .7, 1.5), col, .3, div=3)
        o.box((x - .7, -.1, z), (1.7, .8, 1.1), CREAM, .08, div=3)
        o.cyl((x - .9, .3, z), (x - .9, .9, z), .14, CHARCOAL, seg=8)
        for k in range(3):
            disc(o, (x - 1.2 + k * .5, 0, z + .56), .12, NAVY, seg=8)


@item("places", ground=False)
def walk_skyline(o):
    """The river and its far bank: 48 m that repeat."""
    rs = np.random.RandomState(5)
    o.sheet((-24, -1, FRONT), (48, 0, 0), (0, 0, -42), 6, 8, "#5c8f9a")
    for _ in range(36):
        o.sheet((rs.uniform(-24, 22), -.98, rs.uniform(-34, -9)), (rs.uniform(.6, 2), 0, 0), (0, 0, -.2), 1, 1, "#a9cdd0")
    o.box((0, -.7, -37), (48, .8, 1), STONE, 0, div=9, solid=False)
    for z, count, low, high, colours in ((-44, 12, 4, 8.5, ("#7f97a0", "#8d9fa6")), (-39, 20, 1.6, 4, ("#c9a68e", "#a9776a", "#d3c2a0", "#8fa3a8"))):
        for i in range(count):
            w, h = 48 / count, rs.uniform(low, high)
            x = -24 + (i + .5) * w
            o.box((x, h / 2 - .5, z), (w * .94, h + 1, 2), colours[i % len(colours)], 0, div=9, solid=False)
            if i % 3 == 0:
                o.lathe((x, h, z), [(w * .45, 0), (0, 1.1 + i % 2)], PLUM, 4)
            for y in np.arange(.3, h - .5, .8):
                for dx in (-.3, -.05, .2):
                    o.sheet((x + dx * w, y, z + 1.01), (.25, 0, 0), (0, .38, 0), 1, 1, "#f6c878", "Window_Lit")

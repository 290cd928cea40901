"""The day of the bank: Harbour and Thrift from the square to the vault, Dez's van, and all that falls down."""
import numpy as np

import people as pp
from first_box import FRONT, ring
from lettering import write
from props import item, rot
from scenes import panel
from sdf import V, box as sd_box, cone as sd_cone, ell, smax, smin
from things import (CHARCOAL, CORAL, CREAM, DARKWOOD, HOUSES, IRON, MUSTARD, STEEL, TEAL, WOOD2, car_wheels, curtain, front, inline, legs, lights,
                    room, window)

BRASS, STONE, RED, FLAT = "#c9a860", "#d3c8b0", "#c23a30", (0, 0, -1)


@item("props", reach=.3)
def open_van(o):
    """The van with a cab that one can see into. Both seats fit the sitting clips and M_Drive."""
    L, W, paint = 4.7, 1.86, "#e5dccb"
    o.box((0, 1.26, -1.12), (W, 1.84, 2.46), paint, .12)
    o.box((0, .74, 1.86), (W, .80, .98), paint, .13)
    o.box((0, .40, .75), (W - .04, .12, 1.5), IRON, .02)
    o.box((0, 2.13, .62), (W - .04, .10, 1.50), paint, .045)
    o.box((0, 1.3, .12), (W - .2, 1.6, .03), "#56696a", 0, div=.4)
    o.box((0, 1.10, 1.36), (W - .16, .14, .30), IRON, .04)
    for x, width in ((-.05, .05), (.03, .02)):               # a whole pane would veil the faces, so the windscreen is two glints
        o.box((x, 1.97, 1.345), (width, .22, .004), "#bfe0dc", 0, rot("x", -13) @ rot("z", -25), mat="Glass", solid=False)
    for s in (-1, 1):
        x = s * (W / 2 - .05)
        o.box((x, .76, .76), (.10, .82, 1.5), paint, .04)
        o.tube([(x, 1.1, 1.54), (x, 2.12, 1.30)], .042, paint, 6)
        o.box((s * (W / 2 + .004), .98, -.95), (.014, .10, 2.2), TEAL, .004)
        o.box((s * (W / 2), 1.55, -1.10), (.014, .34, .80), CORAL, .004)
        o.box((s * (W / 2 + .09), 1.32, 1.42), (.13, .2, .06), IRON, .025)
        o.box((s * .42, .80, .58), (.56, .18, .52), "#7a5a48", .05)
        o.box((s * .42, 1.2, .28), (.56, .78, .13), "#7a5a48", .05)
        o.mark("DriverSeat" if s > 0 else "PassengerSeat", (s * .42, .44, .55))
    o.tube(ring((.42, 1.385, .93), .165, 17, .9), .015, CHARCOAL, 5, closed=True)
    o.tube([(.26, 1.385, .93), (.42, 1.36, .96), (.58, 1.385, .93)], .014, CHARCOAL, 4)
    o.tube([(.42, 1.36, .96), (.42, 1.12, 1.3)], .022, CHARCOAL, 5)
    o.box((0, .76, L / 2), (.8, .22, .03), IRON, .012)
    for z in (L / 2 - .02, -L / 2 + .02):
        o.box((0, .44, z), (W - .2, .16, .11), "#4c4652", .04)
    car_wheels(o, W + .06, .34, (1.62, -1.45))
    lights(o, L + .02, W, .80)


def stocking_foot(P):
    return smin(sd_cone(P, V(0, .25, -.02), V(.05, .40, -.03), .10, .062), sd_cone(P, V(.05, .40, -.03), V(.21, .37, 0), .062, .048), .03)


@item("props", ground=False, reach=.05)
def stocking_mask(o):
    """A Christmas stocking with eye holes. Parent it to the bone Head, and hide the hair."""
    head, neck = pp.head_sdf(dict(sex="m"), False), V(0, 1.465, -.002)

    def f(P):
        d = smin(smin(head(P + neck) - .011, stocking_foot(P), .05), sd_cone(P, V(0, -.03, .01), V(0, .05, .02), .09, .10), .03)
        for s in (-1, 1):
            d = smax(d, -ell(P, (s * .056, .148, .14), (.040, .034, .09)), .004)
        return d
    o.soft(f, (-.2, -.15, -.2), (.3, .5, .24), .009, 1500, RED)
    o.soft(lambda P: ell(P, (.225, .368, .002), (.046, .052, .052)), (.15, .29, -.08), (.3, .45, .08), .012, 120, "#f6efe2")
    o.lathe((0, -.075, .012), [(.085, 0), (.118, .012), (.122, .05), (.09, .068)], "#f6efe2", 16, axis=(0, 1, .2))


@item("props", ground=False, reach=.04)
def stocking(o):
    """The same, hanging from a hand."""
    o.soft(lambda P: smin(sd_box(P, V(0, -.24, 0), V(.075, .22, .016), .015), sd_box(P, V(.06, -.45, 0), V(.13, .06, .016), .015), .04),
           (-.12, -.56, -.05), (.24, .02, .05), .012, 260, RED)
    o.box((0, -.03, 0), (.175, .08, .045), "#f6efe2", .018)
    o.box((.17, -.45, 0), (.06, .122, .038), "#f6efe2", .016)
    for x in (-.034, .034):
        o.lathe((x, -.19, .018), [(.022, 0), (0, .001)], "#1c1715", 10, axis=FRONT)


@item("props", ground=False, reach=.05)
def manual(o):
    """An open ring binder. Fits the phone clips."""
    for s in (-1, 1):
        R = rot("y", -s * 14)
        o.box((s * .078, .05, .018), (.16, .22, .006), "#3a6a8c", .002, R)
        o.box((s * .075, .05, .025), (.145, .205, .008), "#f6efe2", .001, R, solid=False)
        o.box((s * .08, .09, .014), (.09, .05, .002), CREAM, 0, R, solid=False)


@item("props", reach=.25)
def cloth_table(o):
    """Razor's: the cloth is always clean. Its top is 0.78 m high."""
    legs(o, 1.1, .62, .72, WOOD2, .07)
    o.box((0, .67, 0), (1.22, .22, .72), "#f2ecdf", .02, div=.3)
    o.box((0, .60, 0), (1.226, .02, .726), TEAL, 0, solid=False)


@item("props", reach=.02)
def deposit_key(o):
    """Lies flat, with its number on a tag."""
    o.lathe((0, 0, 0), [(.012, 0), (.012, .005), (.026, .005), (.026, 0)][::-1], BRASS, 12, "Metal")
    o.box((.065, .003, 0), (.085, .005, .011), BRASS, .002, mat="Metal")
    for x in (.08, .10):
        o.box((x, .003, .012), (.01, .005, .018), BRASS, .001, mat="Metal")
    o.box((-.058, .002, 0), (.06, .003, .055), "#8a4a3f", .001)
    write(o, "6", (-.058, .0045, 0), .032, CREAM, up=FLAT)


@item("props", ground=False, reach=.04)
def pie(o):
    o.lathe((0, 0, 0), [(0, 0), (.055, 0), (.074, .032)], STEEL, 12, "Metal")
    o.lathe((0, .03, 0), [(.078, 0), (.08, .012), (.066, .016), (.04, .03), (0, .036)], "#d9a05a", 12)
    for a in (0, 60, 120):
        o.box((0, .063, 0), (.05, .006, .006), "#7a4a2a", 0, rot("y", a), solid=False)


@item("props", reach=.04)
def sandwich(o):
    for y, size, col in ((.01, .12, "#e9d2a0"), (.024, .135, "#7da05a"), (.032, .125, "#d98a7a"), (.046, .12, "#e9d2a0")):
        o.box((0, y, 0), (size, .02 if size == .12 else .008, size), col, .004, rot("y", y * 500))


@item("props", ground=False, reach=.03)
def pistol(o):
    """The barrel points up."""
    o.box((0, .11, 0), (.036, .21, .03), "#3d474a", .008, mat="Metal")
    o.box((.06, .025, 0), (.12, .046, .032), DARKWOOD, .01, rot("z", -12))
    o.tube(ring((.036, .075, 0), .022, 9), .004, IRON, 4, closed=True)


@item("props", reach=.08)
def coin_bucket(o):
    o.lathe((0, 0, 0), [(0, 0), (.13, 0), (.175, .32), (.185, .33), (.165, .33), (.16, .29)], STEEL, 16, "Metal")
    o.lathe((0, .29, 0), [(.162, 0), (0, .06)], "#b98f3c", 12)
    for i in range(22):
        a, r = i * 2.4, .031 * np.sqrt(i)
        o.lathe((r * np.cos(a), .356 - r * .36, r * np.sin(a)), [(.022, 0), (.022, .005), (0, .005)], ("#f2cf6a", "#dfe4dd")[i % 3 == 0], 7, "Metal",
                axis=(np.sin(i) * .4, 1, np.cos(i * 2) * .4))
    o.tube(ring((0, .31, 0), .18, 17)[:9], .006, IRON, 4)


@item("props", ground=False, reach=.05)
def nice_day_sign(o):
    """The origin is the middle of its lower edge."""
    o.box((0, .18, 0), (1.9, .36, .04), "#2f5a56", .012)
    o.box((0, .18, .021), (1.82, .28, .004), "#f0e2c0", 0, solid=False)
    write(o, "HAVE A NICE DAY", (0, .18, .026), .112, "#2f5a56")


@item("props", ground=False, reach=.05)
def wall_lantern(o):
    o.lathe((0, -.14, 0), [(0, 0), (.09, .03), (.13, .14), (.09, .25), (0, .28)], "#ffe6b0", 12, "Light")
    o.lathe((0, .11, 0), [(.09, 0), (.03, .06), (0, .07)], BRASS, 10, "Metal")


@item("props", ground=False, reach=.1)
def bank_curtain(o):
    """1.1 m wide and 3.1 m high; it stands on its origin."""
    curtain(o, 0, 1.57, 1.1, 3.1, 0, "#8f3a40")


@item("props", reach=.03)
def jam_five(o):
    """The jar from box six. Its lid is the node Lid."""
    o.lathe((0, 0, 0), [(0, 0), (.05, 0), (.056, .012), (.056, .105), (.045, .125), (0, .12)], "#7a2f4a", 16)
    o.lathe((0, .035, 0), [(.057, 0), (.057, .05)], CREAM, 16)
    o.part_node("Lid", (0, .122, 0))
    o.lathe((0, .122, 0), [(.051, 0), (.051, .02), (0, .021)], MUSTARD, 16)
    write(o, "5 OF 6", (0, .144, 0), .0145, "#2a1d18", up=FLAT)
    o.part_node(None, (0, 0, 0))


@item("props", reach=.02)
def lid_page(o):
    """A lid on its back, with a circle of the green book in it."""
    o.lathe((0, 0, 0), [(0, 0), (.051, 0), (.051, .014), (.047, .014), (.047, .004)], MUSTARD, 20)
    o.lathe((0, .005, 0), [(.047, 0), (0, .0003)], "#d5e4c8", 20)
    for i, row in enumerate(("71 27", "417 7 96", "27 731 57", "7 64 177", "37 72")):
        write(o, row, (0, .006, -.03 + i * .015), .0082, "#24403a", up=FLAT)


@item("props", ground=False, reach=.02)
def gerald_badge(o):
    o.box((0, 0, 0), (.115, .036, .006), "#f6efe2", .002)
    write(o, "GERALD", (0, 0, .004), .017, CHARCOAL)


def pigeon(o, x, y, z, turn):
    o.at(x, y, z, turn)
    o.lathe((0, .15, -.17), [(0, 0), (.03, .06), (.07, .17), (.06, .25), (0, .29)], "#8a94a0", 7, axis=(0, -.05, 1))
    o.lathe((0, .15, .07), [(.045, 0), (.03, .07), (.036, .10), (0, .135)], "#5a6a78", 7)
    o.lathe((0, .25, .10), [(.01, 0), (0, .035)], MUSTARD, 4, axis=FRONT)
    for s in (-.025, .025):
        o.tube([(s, 0, .02), (s, .1, 0)], .006, CORAL, 3)
    o.at()


@item("places", ground=False)
def bank_square(o):
    """The bank from outside: pillars, pigeons, a tired flag, and a loading zone to the right of the door."""
    b = -4.0
    o.sheet((-16, 0, 18), (32, 0, 0), (0, 0, -23), 16, 12, "#7d7873")
    o.sheet((-16, .003, b + 2.4), (32, 0, 0), (0, 0, -2.6), 16, 2, "#b3a99b")
    for i in range(-9, 10):
        for j in range(11):
            if (i * 3 + j * 5) % 4 == 0:
                o.sheet((i * .9 + .45 * (j % 2), .002, b + 3.4 + j * .95), (.85, 0, 0), (0, 0, -.9), 1, 1, ("#6f6b68", "#878079")[j % 2])
    o.box((0, 4.2, b - .5), (10, 8.4, 1), "#8f7f68", .02, div=1.2)
    for x in (-4.2, -1.6, 1.6, 4.2):
        o.lathe((x, 0, b + .7), [(0, 0), (.46, 0), (.46, .25), (.33, .36), (.28, 3.7), (.42, 3.86), (.42, 4.0)], STONE, 14)
    o.box((0, 4.42, b + .55), (10.2, .84, 1.3), STONE, .04, div=1.6)
    write(o, "HARBOUR AND THRIFT", (0, 4.42, b + 1.21), .36, "#3d524e")
    for s in (-1, 1):
        o.box((s * 2.55, 5.55, b + .6), (5.4, .22, 1.4), STONE, .03, rot("z", -s * 15), div=2)
        window(o, s * 2.9, 2.1, 1.1, 2.2, b, CREAM, False, True)
        o.box((s * .42, 1.3, b + .05), (.8, 2.6, .08), "#5b4033", .012)
        o.box((s * .42, 1.65, b + .095), (.52, 1.4, .01), "#f0c98a", 0, mat="Window_Lit", solid=False)
        o.at(s * 9 - 4, 0, b)
        front(o, **HOUSES["house_e" if s < 0 else "house_b"])
        o.at()
    for i, house in enumerate(("house_d", "house_a")):
        o.at(13, 0, b + 8 * i, -90)
        front(o, **HOUSES[house])
    o.at()
    o.box((0, 2.72, b + .08), (2.1, .22, .22), STONE, .02)
    o.tube([(-1.6, 2.7, b + .95), (-2.0, 3.8, b + 2.1)], .022, IRON, 5)
    for i, (h, col) in enumerate(((.9, "#7f9a9c"), (.72, "#d9cfb8"), (.84, "#b98a78"))):
        t = .95 - i * .17
        o.box((-1.6 - .4 * t - .05 * i, 2.7 + 1.1 * t - h / 2, b + .95 + 1.15 * t), (.24, h, .015), col, 0, rot("y", 20 - 25 * i), solid=False)
    for x in (1.0, 3.8):
        o.sheet((x, .004, 4.2), (.1, 0, 0), (0, 0, -5.6), 1, 4, "#e2b84c")
    write(o, "LOADING", (2.45, .005, 3.8), .32, "#e2b84c", up=FLAT)
    for p in ((-.9, 0, 2.4, 70), (-.3, 0, 3.0, -50), (.4, 0, 3.6, 130), (-2.6, 0, -.4, 20), (-3, 4.84, b + 1.1, 10), (2.2, 4.84, b + 1.1, -40)):
        pigeon(o, *p)
    inline(o, "street_lamp", -5.6, 0, b + 2.2)
    inline(o, "tree", 6.8, 0, b + 2)
    o.mark("Door", (0, 0, b + .4))
    o.camera((0, 1.5, 13), (.8, 2.6, 0), 40)


def vault_door(o, x, z):
    o.lathe((x, 1.15, z), [(1.2, 0), (1.2, .1), (1.0, .14), (1.0, .06)], "#8d9794", 28, "Metal", axis=FRONT)
    o.lathe((x, 1.15, z + .05), [(1.01, 0), (0, .001)], "#2a3a3c", 24, axis=FRONT)
    o.part_node("Gate", (x + .95, 0, z + .2))
    for k in np.linspace(-.9, .9, 10):
        h = np.sqrt(1 - k * k)
        o.tube([(x + k, 1.15 - h, z + .2), (x + k, 1.15 + h, z + .2)], .018, BRASS, 5, "Metal")
    o.tube(ring((x, 1.15, z + .2), 1.0, 25), .035, BRASS, 5, "Metal", closed=True)
    o.part_node(None, (0, 0, 0))


@item("places", ground=False)
def bank_hall(o):
    """Along the back wall, from the left: the street door (Leaf), a window, the counter, the vault (Gate).
    The sign, the lantern and the window's right curtain are props, because they come down."""
    w, d = 12.0, 5.4
    room(o, w, d, 4.8, "#70827a", "#b9ad98", tiles="#9c907e", skirt="#4b5f58")
    b = -d / 2
    panel(o, w, 1, b, "#5d6f67", 1.2)
    o.box((-4.2, 1.25, b + .05), (1.56, 2.5, .1), STONE, .015)
    o.box((-4.2, 1.17, b + .105), (1.2, 2.3, .01), "#e9eee2", 0, mat="Screen", solid=False)
    o.part_node("Leaf", (-4.8, 0, b + .15))
    o.box((-4.2, 1.17, b + .15), (1.22, 2.32, .06), "#5b4033", .01)
    o.box((-4.2, 1.55, b + .15), (.8, 1.1, .07), "#c9dcd8", 0, mat="Screen", solid=False)
    o.box((-3.7, 1.05, b + .2), (.04, .36, .04), BRASS, .012, mat="Metal")
    o.part_node(None, (0, 0, 0))
    o.box((-2.1, 2.15, b + .05), (1.3, 1.9, .02), "#c9dcd8", 0, mat="Screen", solid=False)
    for x in (-2.75, -2.1, -1.45):
        o.box((x, 2.15, b + .07), (.06, 1.96, .06), CREAM, .01, solid=False)
    for y in (1.2, 2.4, 3.1):
        o.box((-2.1, y, b + .07), (1.36, .06, .06), CREAM, .01, solid=False)
    curtain(o, -2.95, 1.6, .5, 3.1, b + .2, "#8f3a40")
    o.tube([(-3.3, 3.17, b + .2), (-.7, 3.17, b + .2)], .022, BRASS, 6, "Metal")
    o.tube([(-.5, 3.3, b), (-.5, 3.3, b + .45), (-.5, 3.05, b + .45)], .014, BRASS, 5, "Metal")
    for x in (-.1, 1.3):
        o.tube([(x, 2.85, -1.9), (x, 4.8, -1.9)], .007, IRON, 3)

    zc = -1.0
    o.box((1.3, .5, zc), (2.6, 1.0, .55), "#5b4033", .02, div=.6)
    for x in (.45, 1.3, 2.15):
        o.box((x, .52, zc + .283), (.68, .72, .02), "#6d4c3c", .008, solid=False)
    o.box((1.3, 1.02, zc), (2.76, .06, .70), STONE, .015, div=.7)
    o.lathe((2.2, 1.05, zc), [(0, 0), (.08, 0), (.02, .03), (.014, .26), (0, .26)], BRASS, 10, "Metal")
    o.box((2.2, 1.34, zc + .02), (.32, .08, .13), "#4f8a63", .035)
    o.lamp((1.6, 1.7, zc + .8), 3.6, 1.2, "#ffd9a0", 0)
    o.lathe((1.65, 1.05, zc + .15), [(0, 0), (.055, 0), (.05, .035), (.01, .055), (0, .07)], BRASS, 10, "Metal")
    for i in range(5):
        for j in range(3):
            o.box((.4 + i * .45, 1.5 + j * .3, b + .08), (.42, .27, .16), "#5b4033", .008, div=2)
            o.box((.4 + i * .45, 1.5 + j * .3, b + .165), (.12, .04, .01), BRASS, 0, solid=False)
    vault_door(o, 4.1, b + .04)
    inline(o, "plant", -5.4, 0, b + .5)
    inline(o, "bench", -5.6, 0, 1.0, 90)
    o.at(-w / 2, 0, 0, 90)
    for x in (-2.2, 0, 2.0):
        o.box((x, 2.2, .02), (1.1, 2.0, .02), "#c9dcd8", 0, mat="Screen", solid=False)
        o.box((x, 2.2, .01), (1.26, 2.16, .02), CREAM, 0, solid=False)
        o.box((x, 2.2, .04), (.05, 2.0, .03), CREAM, 0, solid=False)
    o.at()
    o.lamp((-1, 3.0, .6), 7.0, .9, "#ffdcae", 0)
    o.mark("Door", (-4.2, 0, b + .3))
    o.camera((0, 1.5, 6.0), (0, 1.8, 0))


@item("places", ground=False)
def bank_vault(o):
    """A wall of deposit boxes. Number six stands open, and its drawer lies on the table."""
    w, d = 5.0, 3.0
    room(o, w, d, 4.6, "#3d5054", "#66726f", tiles="#5a6664", skirt=None)
    b = -d / 2
    for i in range(11):
        for j in range(10):
            x, y = (i - 5) * .44, .3 + j * .33
            six = (i, j) == (6, 4)
            o.box((x, y, b + .02), (.41, .30, .04), "#141c1e" if six else ("#8d9a98", "#7f8d8c")[(i + j) % 2], 0, solid=False, back=False)
            if not six:
                o.lathe((x, y, b + .041), [(.026, 0), (0, .012)], BRASS, 6, "Metal", axis=FRONT)
    o.at(.65, 1.62, b + .04, 50)
    o.box((-.2, 0, 0), (.41, .30, .025), "#a9b6b3", .005)
    o.at()
    o.box((.3, .93, -.3), (1.0, .05, .6), "#56625f", .012)
    legs(o, .9, .5, .91, IRON, .05, .3, -.3)
    o.box((.3, .965, -.3), (.34, .02, .40), "#3a5a4a", .004)
    for s in (-1, 1):
        o.box((.3 + s * .175, .99, -.3), (.012, .07, .42), STEEL, .003, mat="Metal")
        o.box((.3, .99, -.3 + s * .205), (.36, .07, .012), STEEL, .003, mat="Metal")
    write(o, "6", (.3, .99, -.087), .045, CHARCOAL)
    o.lamp((.3, 2.0, .3), 3.2, 1.3, "#ffe2b0", 0)
    o.mark("Drawer", (.3, .976, -.3))
    o.camera((0, 1.5, 5.0), (0, 1.6, 0))

"""What the two errands of days 3 and 4 need: Penny, the Crane Foundation, a haircut, and things to hand over."""
import numpy as np

from promenade import CRUST, ROSE, arc, ball, disc
from props import item, rot
from scenes import BOX1, BOX3, stage
from things import CHARCOAL, CORAL, CREAM, DARKWOOD, IRON, MUSTARD, NAVY, PLUM, RUBBER, SAGE, STEEL, TEAL, WOOD, WOOD2, car, inline, legs, room

BRASS, WHITE = "#d9b25c", "#f6f2e8"
item("props", "car_swann", reach=.35)(lambda o: car(o, "#9aa0a4"))


def scrawl(o, x, y, z, widths, step, col=IRON):
    """Lines of writing, too small to read."""
    for i, w in enumerate(widths):
        o.box((x + w / 2, y - i * step, z), (w, step * .36, .001), col, 0, solid=False)


@item("props", reach=.08)
def severance_plant(o):
    o.lathe((0, 0, 0), [(0, 0), (.06, 0), (.085, .13), (.075, .135), (.07, .115), (0, .115)], "#b5684c", 12)
    for k in range(9):
        s, c, h, r = np.sin(k * 2.4), np.cos(k * 2.4), .3 + .07 * np.sin(k * 1.7), .12 + .03 * np.cos(k * 2.1)
        o.tube([(0, .11, 0), (s * r * .2, h * .68, c * r * .2), (s * r * .6, h * .92, c * r * .6), (s * r, h, c * r)], (.004, .006, .03, .003), ("#86a86c", "#6f9460")[k % 2], 5)
    o.box((0, .17, .085), (.11, .07, .003), WHITE, 0, solid=False)
    scrawl(o, -.042, .187, .0875, (.055, .084, .04), .017)


@item("props", reach=.15)
def penny_stand(o):
    """Penny, on a screen on wheels. Node Pause is the screen gone dark but for a full stop."""
    o.lathe((0, .03, 0), [(0, 0), (.24, 0), (.24, .06), (.05, .12), (.028, .16), (.028, 1.2), (0, 1.2)], WHITE, 14)
    o.box((0, 1.45, 0), (.72, .56, .06), WHITE, .025)
    o.box((0, 1.45, .031), (.66, .5, .002), "#3f8f92", 0, mat="Screen", solid=False)
    rs = np.random.RandomState(4)
    for k in range(26):
        o.box((rs.uniform(-.3, .3), 1.45 + rs.uniform(-.22, .22), .033), (.026, .012, .001), (ROSE, WHITE, MUSTARD)[k % 3], 0, rot("z", k * 47), "Screen", solid=False)
    disc(o, (0, 1.45, .035), .185, "#c98a2c", "Screen", 24)
    disc(o, (0, 1.45, .037), .16, "#f2c04a", "Screen", 24)
    arc(o, (0, 1.445, .04), .09, 200, 340, .011, CHARCOAL)
    arc(o, (0, 1.45, .04), .2, 0, 180, .012, CHARCOAL)
    arc(o, (.07, 1.45, .04), .135, 0, -80, .006, CHARCOAL)
    for s in (-1, 1):
        disc(o, (s * .058, 1.495, .04), .022, CHARCOAL)
        o.box((s * .195, 1.45, .04), (.045, .1, .012), CHARCOAL, .005, solid=False)
    o.part_node("Pause", (0, 1.45, .02))
    o.box((0, 1.45, .054), (.66, .5, .002), "#101c20", 0, mat="Screen", solid=False)
    disc(o, (0, 1.41, .057), .026, WHITE, "Screen")


@item("props", reach=.12)
def hill_box(o):
    """As delivery_box, with the green sticker on both long sides."""
    o.box((0, .13, 0), (.34, .26, .30), BOX1, .008)
    o.box((0, .2605, 0), (.06, .004, .302), "#e4cfa4", .001, solid=False)
    for axis in ((0, 0, 1), (0, 0, -1), (1, 0, 0), (-1, 0, 0)):
        o.lathe((axis[0] * .171, .15, axis[2] * .151), [(.055, 0), (0, .001)], "#3fa062", 14, axis=axis)


@item("props", reach=.1)
def music_box(o):
    """The humming box, opened a crack. Node Drum turns about +X."""
    o.box((0, .09, 0), (.34, .18, .30), BOX1, .008, top="#3a2a22")
    for s in (-1, 1):
        o.box((s * .2, .23, 0), (.004, .14, .3), BOX3, 0, rot("z", -s * 30))
    disc(o, (0, .09, .151), .055, "#3fa062")
    for k in range(12):
        o.box((-.11 + k * .02, .19, .09), (.012, .004, .08), STEEL, 0, mat="Metal", solid=False)
    o.part_node("Drum", (0, .2, -.01))
    o.cyl((-.13, .2, -.01), (.13, .2, -.01), .055, BRASS, mat="Metal")
    for k in range(70):
        o.box((-.12 + (k * 7 % 25) * .01, .2 + .058 * np.sin(k * 2.4), -.01 + .058 * np.cos(k * 2.4)), (.005, .007, .007), "#6b4a24", 0, solid=False)


@item("props", reach=.05)
def list_mug(o):
    """Wren's, with its two items."""
    o.lathe((0, 0, 0), [(0, 0), (.045, 0), (.05, .11), (.043, .11), (.042, .08), (0, .08)], WHITE, 16)
    arc(o, (.05, .055, 0), .03, -90, 90, .008, WHITE)
    for y, w in ((.075, .026), (.045, .04)):
        scrawl(o, -.026, y, .05, (.006,), .028, CORAL)
        scrawl(o, -.014, y, .0505, (w,), .018)


@item("props", ground=False, reach=.03)
def brass_key(o):
    arc(o, (0, .0, .012), .017, 0, 360, .005, BRASS, "Metal")
    o.tube([(0, .017, .012), (0, .085, .012)], .0045, BRASS, 5, "Metal")
    for y in (.065, .08):
        o.box((.01, y, .012), (.018, .008, .005), BRASS, 0, mat="Metal")


@item("props", reach=.2)
def ledger_desk(o):
    legs(o, 1.05, .55, .73, DARKWOOD, .05)
    o.box((0, .745, 0), (1.15, .04, .62), WOOD, .012)
    o.box((0, .767, 0), (.5, .004, .36), "#4b6a5e", 0, solid=False)
    for k in range(3):
        o.box((.42, .785 + k * .04, -.05), (.2, .036, .28), (NAVY, PLUM, CREAM)[k], .004, rot("y", k * 9))


def cheese_thing_at(o, x, y, z):
    o.lathe((x, y, z), [(0, 0), (.055, 0), (.066, .025), (.05, .05)], CRUST, 9)
    o.lathe((x, y + .045, z), [(.056, 0), (.04, .025), (0, .035)], "#f2cf5a", 9)


@item("props", ground=False, reach=.05)
def cheese_thing(o):
    cheese_thing_at(o, 0, 0, .05)


@item("props", reach=.08)
def cheese_tray(o):
    """For PropBox."""
    o.box((0, .11, .04), (.4, .03, .4), WOOD2, .008)
    for k in range(9):
        cheese_thing_at(o, (k % 3 - 1) * .125, .125, .04 + (k // 3 - 1) * .125)


@item("props", ground=False, reach=.03)
def boiled_egg(o):
    o.lathe((0, .02, .035), [(0, 0), (.024, .01), (.03, .032), (.02, .066), (0, .078)], WHITE, 10)


@item("props", ground=False, reach=.03)
def baby_sock(o):
    o.tube([(0, .0, .025), (0, .02, .025), (0, .1, .025), (.025, .125, .025), (.06, .125, .025), (.07, .125, .025)], (.001, .024, .021, .023, .02, .002), "#f2d27a", 8)


@item("props", ground=False, reach=.1)
def barber_towel(o):
    """Round the shoulders: parent it to the bone Chest."""
    o.lathe((0, 0, 0), [(.3, -.14), (.29, .04), (.255, .15), (.17, .205), (.085, .225), (.08, .25)], WHITE, 18)
    o.parts[-1]["pos"][:, 2] *= .72


@item("props", ground=False, reach=.05)
def hand_mirror(o):
    o.tube([(0, -.03, .015), (0, .1, .015)], .011, DARKWOOD, 6)
    o.lathe((0, .19, .005), [(0, 0), (.105, 0), (.105, .016), (0, .016)], DARKWOOD, 18, axis=(0, 0, 1))
    disc(o, (0, .19, .022), .09, "#c4e0e2", "Screen", 18)


@item("props", ground=False, reach=.03)
def bookkeeper_photo(o):
    """Glasses, tight bun, no smile."""
    o.box((0, .07, .006), (.13, .17, .003), WHITE, 0)
    o.box((0, .077, .008), (.112, .136, .001), "#8fa3a0", 0, solid=False)
    o.box((0, .026, .009), (.08, .034, .001), "#4f7a5c", 0, solid=False)
    for k, (y, r, col) in enumerate(((.124, .016, "#4a2c22"), (.084, .036, "#4a2c22"), (.073, .031, "#dfa27f"))):
        disc(o, (0, y, .0095 + k * .0011), r, col)
    for s in (-1, 1):
        arc(o, (s * .013, .078, .014), .0105, 0, 360, .0015, CHARCOAL)
        disc(o, (s * .013, .078, .013), .0035, CHARCOAL, seg=7)
    o.box((0, .056, .013), (.017, .002, .001), "#7a3f36", 0, solid=False)


@item("props", reach=.1)
def gate_things(o):
    """For warehouse_gate: a camera, and a dog bowl without a dog."""
    o.lathe((1.15, 0, -1.2), [(.19, 0), (.15, .09), (.13, .09), (.12, .03), (0, .03)], CORAL, 14)
    o.tube([(-1.95, 2.3, -2.3), (-1.95, 2.3, -2.0)], .025, IRON, 5)
    o.box((-1.9, 2.36, -1.92), (.16, .14, .36), WHITE, .02, rot("y", 25) @ rot("x", 20))
    ball(o, (-1.825, 2.295, -1.76), .05, CHARCOAL)


@item("props", reach=.15)
def red_light(o):
    o.cyl((0, 0, 0), (0, 2.0, 0), .045, IRON, seg=8)
    o.box((0, 2.25, 0), (.26, .7, .2), CHARCOAL, .04)
    for y, col, mat in ((2.46, "#ff4a32", "Screen"), (2.25, "#5a4a2a", "Prop"), (2.04, "#27463a", "Prop")):
        disc(o, (0, y, .102), .08, col, mat)


def carriage(o, paint):
    o.box((0, .8, 0), (2.1, 1.1, 8), paint, .12, div=2)
    o.box((0, 1.95, 0), (2.06, 1.3, 7.9), CREAM, .16, div=2)
    for k in range(6):
        o.box((0, 1.85, -3.1 + k * 1.24), (2.08, .74, 1.04), "#3a4a5a", .01, div=3, solid=False)
    o.box((0, 1.85, 0), (1.6, .78, 7.93), "#3a4a5a", .01, div=9, solid=False)
    for x in (-1, 1):
        o.box((x * .65, .75, 0), (.24, .14, 8.03), "#fff0c8", .01, div=9, mat="Light", solid=False)
        for z in (-2.5, 2.5):
            o.cyl((x * .8, .4, z), (x * 1.07, .4, z), .4, RUBBER, seg=14)


@item("props", reach=.3)
def town_bus(o):
    carriage(o, TEAL)


@item("props", reach=.3)
def town_tram(o):
    carriage(o, MUSTARD)
    o.tube([(0, 2.6, -.6), (0, 3.1, .3), (0, 3.6, -.4)], .03, IRON, 4)


@item("props", reach=.2)
def wedding_arch(o):
    for k in range(23):
        a = k / 22 * np.pi
        ball(o, (1.15 * np.cos(a), 1.5 + 1.0 * np.sin(a), .05 * (k % 2)), .13, (WHITE, ROSE, SAGE)[k % 3], 6)
    for s in (-1, 1):
        o.cyl((s * 1.15, 0, 0), (s * 1.15, 1.5, 0), .04, WHITE, seg=6)


@item("places", ground=False)
def crane_lobby(o):
    """The Crane Foundation: marble, and a wall of smiling children."""
    w, d = 9.0, 5.6
    room(o, w, d, 5.4, "#cfd3c8", "#e6e0d2", tiles="#a9b3ac", skirt=BRASS)
    b = -d / 2
    skins, hairs = ("#dfa27f", "#7d4c33", "#c98c5c", "#ecc0a0"), ("#3b2a24", "#c9913f", "#17100d", "#8a4a2f", "#5b3520")
    for k in range(21):
        x, y = (k % 7 - 3) * .78, 1.75 + k // 7 * .82
        o.box((x, y, b + .03), (.66, .72, .05), BRASS, 0, solid=False, back=False)
        o.box((x, y, b + .058), (.59, .65, .004), ("#a9cdd0", "#f0d9a8", "#e8c4c0")[(k + k // 7) % 3], 0, solid=False, back=False)
        o.box((x, y - .25, b + .062), (.34, .15, .004), (TEAL, CORAL, MUSTARD, SAGE)[k * 3 % 4], 0, solid=False, back=False)
        disc(o, (x, y + .06, b + .066), .2, hairs[k % 5])
        disc(o, (x, y - .01, b + .07), .175, skins[(k + k // 5) % 4])
        arc(o, (x, y - .02, b + .075), .085, 205, 335, .011, "#5a2a22")
        for s in (-1, 1):
            disc(o, (x + s * .062, y + .03, b + .075), .02, "#1c1715", seg=7)
    o.box((0, 1.12, b + .03), (5.3, .3, .05), "#3f7a5c", .01, div=2)
    x = -1.75
    for letters in (2, 5, 4, 3, 5):                           # the motto
        o.box((x + letters * .075, 1.12, b + .06), (letters * .15, .09, .01), BRASS, 0, solid=False)
        x += letters * .15 + .16
    for s in (-1, 1):
        o.lathe((s * 3.3, 0, b + .6), [(.4, 0), (.4, .2), (.28, .28), (.25, 6.5)], WHITE, 16)
        inline(o, "plant", s * 2.6, 0, b + .9)
        o.lamp((s * 1.6, 3.2, .2), 6, .9, "#fff0d8", 0)
    stage(o, (-.6, 0, .5, 35), (.6, 0, .5, -35))

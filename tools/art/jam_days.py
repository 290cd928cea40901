"""Days 6 to 8: Mrs. Pim's kitchen, the six lids, and what is carried to the bar and found at breakfast."""
import numpy as np

from props import ITEMS, item, rot
from scenes import BOX1, BOX3, jar, panel, pendant
from sdf import V, ell, smin
from things import CHARCOAL, CREAM, DARKWOOD, MUSTARD, SAGE, STEEL, TEAL, WOOD, WOOD2, curtain, inline, picture, room, sd_box, wall_window

PAPER, PLUM_JAM, COPPER = "#f6efe2", "#6b2f45", "#b9703f"
X, Y, Z = V(1, 0, 0), V(0, 1, 0), V(0, 0, 1)


def arc(x, y, r, a, b, n=9):
    t = np.radians(np.linspace(a, b, n))
    return list(zip(x + r * np.cos(t), y + r * np.sin(t)))


# Pen strokes in a box 0.6 wide and 1 high.
STROKES = {
    "1": [[(.12, .78), (.34, 1)], [(.34, 1), (.34, 0)]],
    "2": [arc(.3, .73, .27, 160, -35) + [(.02, 0)], [(.02, 0), (.6, 0)]],
    "3": [arc(.28, .76, .24, 150, -90), arc(.28, .26, .27, 90, -150)],
    "4": [[(.42, 1), (0, .3)], [(0, .3), (.62, .3)], [(.44, 1), (.44, 0)]],
    "5": [[(.55, 1), (.12, 1)], [(.12, 1), (.08, .54)], arc(.27, .31, .31, 130, -140)],
    "6": [[(.48, 1), (.2, .8), (.03, .36)], arc(.31, .29, .29, 0, 360, 13)],
    "7": [[(0, 1), (.6, 1)], [(.6, 1), (.2, 0)]],
    "8": [arc(.3, .77, .23, 0, 360, 13), arc(.3, .27, .28, 0, 360, 13)],
    "/": [[(.12, -.05), (.48, 1.05)]],
    ".": [arc(.15, .04, .035, 0, 360, 6)],
    ")": [arc(-.45, .5, .78, 45, -45)],
}


def write(o, text, middle, height, col, up=Y, mat="Prop"):
    for i, letter in enumerate(text):
        left = (i - len(text) / 2) * .72 + .06
        for stroke in STROKES[letter]:
            o.tube([V(*middle) + height * ((left + x) * X + (y - .5) * up) for x, y in stroke], height * .075, col, 4, mat)


def disc(o, c, r, col, axis=(0, 1, 0), mat="Prop", seg=16):
    o.lathe(c, [(r, 0), (0, .0004)], col, seg, mat, axis)


def numbered_lid(o, n, z=0.0):
    """Upside down, so that its page shows."""
    o.lathe((0, 0, z), [(0, 0), (.056, 0), (.056, .014), (.050, .014), (.050, .006)], MUSTARD, 18)
    disc(o, (0, .007, z), .051, PAPER, seg=18)
    write(o, "%d/6" % n, (0, .008, z), .036, PLUM_JAM, -Z)


for n_ in range(1, 7):
    item("props", "lid_%d" % n_, ground=False, reach=.01)(lambda o, n=n_: numbered_lid(o, n))


@item("props", ground=False, reach=.02)
def tiny_sock(o):
    """Lies with its opening at the origin, where a lid can peep out."""
    for k in range(9):
        turn = max(0, k - 3) * 16
        at = V(.05, .011, .078) + rot("y", turn) @ V(-.05, 0, 0) + V(0, 0, min(0, k - 3) * .015)
        o.box(at, (max(.05, .104 - .013 * k), .026 - .001 * (k % 2), .026), MUSTARD if k == 8 else ("#1f8f86", PAPER)[k % 2], .006, rot("y", turn), solid=False)


@item("props", ground=False, reach=.05)
def sun_hat(o):
    """A child of the Head bone."""
    o.lathe((0, .245, 0), [(0, .01), (.27, -.025), (.27, -.015), (.165, .03), (.15, .13), (.10, .165), (0, .17)], "#e6cf98", 18)
    o.lathe((0, .277, 0), [(.169, 0), (.163, .04)], TEAL, 18)


@item("props", ground=False, reach=.05)
def colander(o):
    """Worn as a hat: a child of the Head bone."""
    c, r = V(0, .235, .005), .195
    t = np.radians(np.linspace(0, 90, 7))
    o.lathe(c, [(0, .02), (r + .022, 0), (r + .022, .008)] + list(zip(r * np.cos(t), .01 + r * np.sin(t))), "#c3cdca", 18, "Metal")
    o.lathe(c + V(0, r - .012, 0), [(.07, 0), (.085, .045), (.075, .045), (0, .02)], STEEL, 12, "Metal")
    for lift, count in ((14, 22), (31, 18), (48, 12)):
        for a in np.linspace(0, 2 * np.pi, count, endpoint=False):
            out = rot("y", np.degrees(a) + lift) @ V(0, np.sin(np.radians(lift)), np.cos(np.radians(lift)))
            disc(o, c + V(0, .01, 0) + out * (r + .001), .008, CHARCOAL, out, seg=6)
    for s in (-1, 1):
        o.tube([c + V(s * (r + y), 0, x) for x, y in arc(0, .01, .055, 0, 180, 7)], .007, STEEL, 5, "Metal")


@item("props", ground=False, reach=.03)
def pencil(o):
    """Wren's, with teeth marks; it lies along X."""
    o.cyl((-.07, .007, 0), (.06, .007, 0), .007, "#e8b53e", seg=6)
    o.cyl((.06, .007, 0), (.085, .007, 0), .007, "#e9cfa5", .001, seg=6)
    o.cyl((-.088, .007, 0), (-.07, .007, 0), .0072, "#d98c74", seg=6)
    for k in range(4):
        disc(o, (-.060 + k * .010, .0142, .002 * (k % 2)), .0024, WOOD2, seg=5)


@item("props", reach=.06)
def cardigan(o):
    """Wren's, folded."""
    o.box((0, .02, 0), (.14, .04, .21), "#8d9692", .016)
    for s in (-1, 1):
        o.box((s * .072, .028, 0), (.036, .04, .19), "#98a19d", .016)
        o.tube([(s * .04, .042, -.10), (0, .042, -.02)], .006, "#737c79", 4)
    for z in (0, .035, .07):
        o.lathe((0, .04, z), [(.008, 0), (0, .004)], "#b9805f", 8)


@item("props", reach=.1)
def desk_box(o):
    """An open delivery_box. Things lie on the files inside it, 0.18 m up."""
    o.box((0, .09, 0), (.33, .18, .29), "#6f5138", .002)
    for s in (-1, 1):
        o.box((0, .13, s * .147), (.34, .26, .006), BOX1, .002, solid=False)
        o.box((s * .167, .13, 0), (.006, .26, .30), BOX1, .002, solid=False)
        o.box((s * .225, .275, 0), (.125, .005, .29), BOX3, .002, rot("z", s * 14), solid=False)
    o.box((0, .205, .168), (.33, .005, .115), BOX3, .002, rot("x", 70), solid=False)
    o.box((.105, .192, -.075), (.075, .024, .058), "#7fb5a0", .008)
    disc(o, (.105, .2045, -.075), .018, PAPER)


@item("props", reach=.04)
def coffee_cup(o):
    o.lathe((0, 0, 0), [(0, 0), (.034, 0), (.042, .085), (.037, .085), (.036, .07)], CREAM, 12)
    disc(o, (0, .072, 0), .037, "#3f2618", seg=12)
    o.tube([(.038 + y, .045 + x, 0) for x, y in arc(0, 0, .026, 0, 180, 6)], .006, CREAM, 5)


@item("props", ground=False, reach=.3)
def work_lamp(o):
    """Hangs low from a high roof; the origin is its bulb."""
    pendant(o, 0, 0, 0, 4.6, CHARCOAL, .26, 3.4, 2.0)


@item("props", ground=False, reach=.02)
def pink_drink(o):
    """A tall glass with an umbrella. Scale Drink along Y to empty it."""
    o.lathe((0, 0, 0), [(0, 0), (.034, 0), (.042, .19), (.040, .19)], "#e8f4f2", 12, "Glass")
    o.lathe((0, 0, 0), [(0, 0), (.035, 0), (.035, .012), (0, .012)], "#cfdad6", 12)
    o.tube([(.005, .02, 0), (.055, .27, 0)], .0022, CREAM, 4)
    o.lathe((.050, .245, 0), [(0, .005), (.062, 0), (0, .03)], "#e8b53e", 8, axis=(.3, 1, .15))
    o.part_node("Drink", (0, .012, 0))
    o.lathe((0, .012, 0), [(0, 0), (.032, 0), (.038, .155), (0, .155)], "#f27fa5", 12, "Screen")
    o.part_node(None, (0, 0, 0))


@item("props", reach=.03)
def fat_envelope(o):
    o.box((0, .022, 0), (.21, .044, .12), PAPER, .014)
    o.box((.10, .024, 0), (.04, .028, .09), "#9fbf8f", .003)
    for s in (-1, 1):
        o.tube([(s * .092, .0445, -.048), (0, .0445, .012)], .0016, "#cdbfa6", 3)
    disc(o, (0, .046, .012), .013, "#b55f48")


@item("props", reach=.2)
def palm(o):
    """In a tub. Crown turns about its foot, for when it has had enough."""
    o.lathe((0, 0, 0), [(0, 0), (.17, 0), (.23, .46), (.21, .46), (.20, .41), (0, .41)], "#8a6a3c", 14)
    o.part_node("Crown", (0, .42, 0))
    top = V(.04, 1.42, 0)
    o.tube([(0, .40, 0), (.04, .9, 0), top], (.045, .034, .028), WOOD2, 7)
    for k in range(9):
        out, rise = rot("y", k * 40) @ Z, .22 + .14 * (k % 2)
        t = np.linspace(0, 1, 6)
        o.tube([top + out * .55 * q + Y * (rise * 2.2 * q - .75 * q * q) for q in t], (.008, .035, .055, .052, .034, .003), (SAGE, "#7da07a")[k % 2], 4)
    o.part_node(None, (0, 0, 0))


@item("props", reach=.06)
def extinguisher(o):
    o.lathe((0, 0, 0), [(0, 0), (.07, 0), (.07, .33), (.05, .38), (.02, .40), (0, .40)], "#c8382e", 12)
    o.lathe((0, .13, 0), [(.0712, 0), (.0712, .11)], CREAM, 12)
    o.box((.02, .44, 0), (.12, .02, .025), CHARCOAL, .005, rot("z", 14))
    o.tube([(0, .39, 0), (0, .43, 0), (-.08, .41, 0), (-.10, .30, 0), (-.09, .16, 0)], .012, CHARCOAL, 5)


@item("props", ground=False, reach=.1)
def ward_blanket(o):
    """Over the knees of somebody on a chair; the origin is the chair's."""
    def f(P):
        lap = smin(sd_box(P, V(0, .56, .24), V(.25, .115, .25), .10), sd_box(P, V(0, .40, .43), V(.24, .22, .07), .06), .08)
        return smin(lap, ell(P, (0, .66, .06), (.23, .13, .14)), .10) - .007 * np.sin(P[:, 0] * 34 + P[:, 1] * 6)
    o.soft(f, (-.42, .05, -.25), (.42, 1.12, .65), .03, 900, "#c99a4c")


@item("props", reach=.1)
def alley_cat(o):
    """Sits."""
    fur = "#7d8287"
    o.soft(lambda P: smin(ell(P, (0, .11, -.02), (.09, .12, .11)), ell(P, (0, .27, .04), (.066, .058, .06)), .06), (-.15, -.04, -.18), (.15, .38, .16), .018, 300, fur)
    o.tube([(0, .03, -.11), (.12, .025, -.10), (.17, .025, .02), (.12, .025, .11)], .018, fur, 5)
    for s in (-1, 1):
        o.lathe((s * .038, .305, .035), [(.026, 0), (0, .06)], fur, 5, axis=(s * .3, 1, 0))
        disc(o, (s * .026, .28, .099), .011, "#d8e87a", (s * .3, 0, 1), "Light", 8)


@item("props", reach=.35)
def patrol_car(o):
    ITEMS["props"]["car"][0](o, "#dfe6e2")
    for s in (-1, 1):
        o.box((s * .862, .60, 0), (.012, .13, 1.7), "#35608a", .003, solid=False)
        o.box((s * .24, 1.50, -.2), (.42, .12, .2), "#5aa8ff", .04, mat="Screen")


@item("props", reach=.04)
def toast_plate(o):
    o.lathe((0, 0, 0), [(0, 0), (.07, 0), (.115, .016), (.07, .008), (0, .008)], PAPER, 16)
    for k in range(3):
        o.box((.008 * k, .018 + .015 * k, 0), (.11, .014, .11), "#9c6234", .006, rot("y", 24 * k), top="#e0b070")


@item("props", reach=.04)
def butter_dish(o):
    o.box((0, .007, 0), (.20, .014, .13), "#9cc0b4", .006)
    o.box((0, .036, 0), (.14, .046, .08), "#f5dc86", .008)


@item("props", ground=False, reach=.01)
def torn_page(o):
    """From Quill's notebook; it also serves as a parking ticket. Carried like the phone."""
    o.box((0, .05, .004), (.08, .116, .002), "#f2e8d2", 0)
    for i in range(4):
        o.box((0, .085 - i * .02, .0055), (.056 - .012 * (i % 2), .004, .001), "#4d6a8a", 0, solid=False)


def phone_showing(o, bubble):
    """A phone on its back with one message on it, large enough to be read in a close shot."""
    o.box((0, .005, 0), (.092, .010, .178), "#2b2d36", .004)
    o.box((0, .0102, 0), (.084, .001, .168), "#12262c", 0, mat="Screen", solid=False)
    o.box((0, .0108, -.072), (.084, .001, .024), "#2c4a50", 0, mat="Screen", solid=False)
    disc(o, (-.029, .0116, -.072), .008, "#8d9692", mat="Screen")
    o.box((.004, .0116, -.072), (.04, .0005, .004), CREAM, 0, mat="Screen", solid=False)
    if bubble:
        o.box((0, .011, -.018), (.072, .001, .058), bubble, 0, mat="Screen", solid=False)


@item("props", ground=False, reach=.01)
def screen_seven(o):
    """Wren's last item. Dot0 to Dot2 show that she is typing."""
    phone_showing(o, PAPER)
    write(o, "7.", (.004, .012, -.018), .034, CHARCOAL, -Z, "Screen")
    for i in range(3):
        c = (-.027 + i * .016, .0112, .034)
        o.part_node("Dot%d" % i, c)
        disc(o, c, .0056, PAPER, mat="Screen", seg=10)
    o.part_node(None, (0, 0, 0))


@item("props", ground=False, reach=.01)
def screen_eight(o):
    """Somebody else's item, with a bracket and a heart."""
    phone_showing(o, PAPER)
    write(o, "8)", (.004, .012, -.018), .034, CHARCOAL, -Z, "Screen")
    for s in (-1, 1):
        disc(o, (s * .0085, .0112, .036), .012, "#f2587f", mat="Screen")
    o.box((0, .0111, .0445), (.024, .0006, .024), "#f2587f", 0, rot("y", 45), mat="Screen", solid=False)


@item("props", ground=False, reach=.01)
def screen_penny(o):
    """The smiling coin."""
    phone_showing(o, None)
    disc(o, (0, .011, 0), .034, "#f2b53e", mat="Screen", seg=22)
    for s in (-1, 1):
        disc(o, (s * .011, .0118, -.008), .004, CHARCOAL, mat="Screen", seg=8)
    o.tube([(x, .012, -y) for x, y in arc(0, 0, .018, 205, 335)], .002, CHARCOAL, 4, "Screen")
    o.tube([(x, .012, -y) for x, y in arc(0, 0, .037, -10, 190, 12)], .003, "#5fb0b4", 4, "Screen")
    for k in range(9):
        o.box((.033 * np.sin(k * 2.3), .011, .047 + .003 * k), (.006, .0005, .003), ("#f2587f", "#7be0a6", "#f2b53e")[k % 3], 0, rot("y", k * 50), mat="Screen", solid=False)


@item("props", ground=False, reach=.01)
def alarm_lamp(o):
    """Covers an incubator's StatusLight with a red one."""
    o.lathe((0, -.032, 0), [(0, 0), (.033, 0), (.033, .046), (0, .064)], "#ff2a1e", 10, "Light")


@item("places", ground=False)
def pim_kitchen(o):
    """Flat 2B: a copper pan, a radio, more jam than wall, and six empty spaces. Table and seats stand as in the kitchen of 5A."""
    w, d = 5.6, 4.0
    room(o, w, d, 2.75, "#b9977a", "#8a6650", planks="#7d5a45", skirt=DARKWOOD)
    b = -d / 2
    for x in np.arange(-2.7, 2.8, .3):
        o.sheet((x, 1.05, b + .004), (.09, 0, 0), (0, 3.5, 0), 1, 5, "#ab8670")
    panel(o, w, 1, b, "#6f8a78", 1.0)
    inline(o, "stove", -1.75, 0, b + .34)
    o.lathe((-1.31, .92, b + .36), [(0, 0), (.17, 0), (.23, .24), (.215, .24), (.21, .20)], COPPER, 16, "Metal")
    disc(o, (-1.31, 1.125, b + .36), .212, PLUM_JAM)
    o.tube([(-1.28, 1.10, b + .36), (-1.12, 1.42, b + .30)], .012, WOOD, 5)
    wall_window(o, -1.75, 1.85, 1.05, 1.05, b)
    for s in (-1, 1):
        curtain(o, -1.75 + s * .60, 1.88, .24, 1.2, b + .12, "#8f5a6a")

    # The dresser. The jars of the middle shelf have left their rings and their labels.
    x0 = .35
    o.box((x0, .45, b + .24), (1.80, .90, .44), TEAL, .02)
    for x in (-.58, 0, .58):
        o.box((x0 + x, .45, b + .465), (.52, .72, .014), "#356365", .006, solid=False)
    o.box((x0, .92, b + .25), (1.88, .04, .50), WOOD, .01)
    o.box((x0, 1.72, b + .05), (1.76, 1.56, .03), "#4a7472", .004, div=.5)
    for s in (-1, 1):
        o.box((x0 + s * .88, 1.72, b + .16), (.04, 1.58, .26), TEAL, .008)
    o.box((x0, 2.53, b + .17), (1.92, .07, .32), WOOD, .015)
    for k, y in enumerate((1.42, 1.76, 2.12)):
        o.box((x0, y, b + .17), (1.74, .03, .24), WOOD, .006)
        for i in range(10):
            x = x0 - .72 + i * .16
            if k == 1 and 2 <= i < 8:
                disc(o, (x, y + .016, b + .19), .056, "#5a3830", seg=10)
                o.box((x, y + .085, b + .067), (.105, .14, .002), "#6a9490", 0, solid=False)
                o.box((x, y - .012, b + .293), (.06, .06, .003), PAPER, 0, solid=False)
                write(o, str(i - 1), (x, y - .012, b + .296), .04, PLUM_JAM)
            else:
                jar(o, x, y + .015, b + .19, (PLUM_JAM, "#b5763a", "#9c3f3c")[(i // 2 + k) % 3], 1.25)
    o.box((x0 + .50, 1.07, b + .26), (.40, .26, .18), WOOD2, .04)
    disc(o, (x0 + .42, 1.07, b + .351), .08, "#d9c49a", (0, 0, 1))
    o.box((x0 + .60, 1.11, b + .352), (.10, .05, .006), "#ffcf8a", 0, mat="Window_Lit", solid=False)
    o.lathe((x0 - .55, .94, b + .30), [(0, 0), (.045, 0), (.045, .17), (.016, .23), (.016, .30), (0, .30)], "#7a4a1f", 10)
    o.lathe((x0 - .42, .94, b + .34), [(0, 0), (.025, 0), (.004, .008), (.004, .05), (.026, .10), (0, .09)], "#d9a25c", 8)

    picture(o, 1.95, 1.85, .55, .68, b, ("#e3cfa8", PLUM_JAM, SAGE))
    inline(o, "plant", 2.1, 0, b + .45)
    for i in range(3):
        o.lathe((-.85, 2.25 - i * .36, b + .02), [(.13 - .015 * i, 0), (.11 - .015 * i, .05), (0, .05)], COPPER, 14, "Metal", axis=(0, 0, 1))
    inline(o, "table", .1, 0, .55)
    o.box((.1, .74, .55), (1.33, .04, .81), CREAM, .008)
    for i in range(7):
        o.box((-.44 + i * .18, .7405, .55), (.06, .042, .814), "#c9a0a0", 0, solid=False)
    for x in (-.45, .65):
        inline(o, "chair", x, 0, -.05)
    pendant(o, .1, 2.45, .55, 4.6, "#8f5a6a", .26, 4.6, 1.6)
    o.mark("HeroStand", (-1.0, 0, .4), 30)
    o.mark("Stand1", (1.2, 0, .4), -30)
    o.camera((.1, 1.5, 5.4), (.1, 1.6, 0))

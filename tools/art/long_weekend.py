"""Days 9 to 11: the car park, the bridge and the garage by the river; the dog at rest; lids, phones and what else changes hands."""
import numpy as np

import cast
from props import item, rot
from scenes import GLOW, carton, dog, jar, skyline
from sdf import V, cone as sd_cone, ell, smin
from things import CHARCOAL, CORAL, CREAM, DARKWOOD, IRON, MUSTARD, STEEL, TEAL, WOOD2, door, inline

WHITES = dict(top="#eeeae0")
cast.CAST.update(
    orderly=dict(sex="m", skin=cast.PALE, tone="#d6a184", hair="#8f5431", style="buzz", iris="#5a6d7a", outfit="scrubs", bulk=.018, belly=.02, height=1.05, open=.6, smile=0, colors=WHITES),
    orderly_dark=dict(sex="m", skin=cast.DARK, tone="#74482f", hair="#171110", style="fade", iris="#3a2014", outfit="scrubs", bulk=.014, height=1.03, open=.62, smile=.1, moustache=(1.0, 1.0), colors=WHITES),
    constable=dict(sex="m", skin=cast.PALE, tone="#e6b397", hair="#b5703a", style="short", hat="police", hatcolor="#35505a", iris="#5a7a8a", outfit="police", bulk=-.006, height=.97, open=.95, blush=1.5, smile=0))

PAPER, FUR, PENNY = "#f2e8d2", "#80583c", "#f2c14e"
ROUND = [(.3 + .3 * np.sin(a), .5 + .5 * np.cos(a)) for a in np.linspace(0, 2 * np.pi, 13)]
STROKES = {
    "C": [ROUND[:1] + ROUND[-2:4:-1]], "A": [[(0, 0), (.3, 1)], [(.3, 1), (.6, 0)], [(.12, .35), (.48, .35)]], "T": [[(0, 1), (.6, 1)], [(.3, 1), (.3, 0)]],
    "P": [[(.05, 0), (.05, 1)], [(.05, 1), (.4, .98), (.58, .74), (.4, .5), (.05, .48)]],
    "0": [ROUND], "1": [[(.12, .78), (.35, 1)], [(.35, 1), (.35, 0)]], "4": [[(.45, 0), (.45, 1)], [(.45, 1), (0, .3)], [(0, .3), (.62, .3)]],
    "7": [[(0, 1), (.6, 1)], [(.6, 1), (.2, 0)]], "9": [[(x, .45 + .55 * y) for x, y in ROUND], [(.6, .72), (.55, .25), (.2, 0)]], "/": [[(.1, 0), (.5, 1)]],
    ".": [[(.05, 0), (.05, .14)]]}


def write(o, text, x, y, z, h, col, mat="Prop"):
    """A few figures in round strokes, centred on (x, y) and facing +Z."""
    left = x - (len(text) * .82 - .22) * h / 2
    for i, c in enumerate(text):
        for line in STROKES[c]:
            o.tube([(left + (i * .82 + a) * h, y + (b - .5) * h, z) for a, b in line], h * .075, col, 4, mat)


def disc(o, c, r, col, mat="Prop", seg=16):
    o.lathe(c, [(r, 0), (0, r * .01)], col, seg, mat, axis=(0, 0, 1))


# ------------------------------------------------------------------ lids
def open_lid(o, x, y, z, r=.052):
    """On its edge, the page towards +Z."""
    o.lathe((x, y, z), [(0, 0), (r, 0), (r, .014), (r * .9, .014), (r * .9, .004)], MUSTARD, 16, axis=(0, 0, 1))
    disc(o, (x, y, z + .005), r * .9, PAPER)


@item("props", ground=False, reach=.02)
def false_lid(o):
    """Mrs. Pim's blood pressure. The origin is its middle."""
    open_lid(o, 0, 0, 0)
    write(o, "140/90", 0, .010, .007, .016, "#2f444c")
    for i, w in enumerate((.062, .040)):
        o.box((0, -.011 - i * .012, .0065), (w, .003, .001), "#7d8a86", 0, solid=False)


@item("props", reach=.12)
def lid_table(o):
    """A side table with the lids propped up in a row. Hide Sixth until Razor has parted with it."""
    o.lathe((0, 0, 0), [(0, 0), (.22, 0), (.05, .05), (.035, .72), (.42, .74), (.42, .78), (0, .78)], WOOD2, 20)
    o.box((0, .80, -.012), (.76, .05, .03), DARKWOOD, .005)
    for i in range(6):
        o.part_node("Sixth" if i == 5 else None, (.3, .835, 0))
        open_lid(o, -.3 + i * .12, .835, .005)
        for k in range(5):
            o.box((-.3 + i * .12, .861 - k * .013, .0115), (.066 - .011 * abs(k - 2) - .008 * ((i + k) % 2), .004, .001), "#3f8f62", 0, solid=False)


@item("props", reach=.05)
def biscuit_tin(o):
    o.lathe((0, 0, 0), [(0, 0), (.125, 0), (.125, .085), (0, .085)], "#3a6a8c", 20)
    o.lathe((0, .025, 0), [(.127, 0), (.127, .02)], CREAM, 20)
    o.lathe((0, .075, 0), [(.132, 0), (.132, .025), (.12, .03)], "#c9a860", 20, "Metal")
    o.lathe((0, .105, 0), [(.12, 0), (0, .004)], "#3a6a8c", 20)
    for a in np.linspace(0, 2 * np.pi, 6)[:-1]:
        o.lathe((.06 * np.sin(a), .108, .06 * np.cos(a)), [(.026, 0), (0, .003)], "#e3c07a", 8)


# ------------------------------------------------------------------ small things
@item("props", ground=False, reach=.02)
def biscuit(o):
    """Fits the phone clips."""
    o.lathe((0, .045, .012), [(0, 0), (.04, 0), (.04, .009), (0, .011)], "#d9a860", 12, axis=(0, 0, 1))
    for a in range(5):
        disc(o, (.021 * np.sin(a * 1.26), .045 + .021 * np.cos(a * 1.26), .0235), .005, DARKWOOD, seg=5)


@item("props", reach=.04)
def keys_and_sandwich(o):
    for y, h, s, col in ((.012, .022, .12, "#e9d3a4"), (.028, .01, .135, "#6f9a58"), (.044, .022, .12, "#e9d3a4")):
        o.box((0, y, 0), (s, h, s), col, .008, rot("y", 25))
    for x, turn in ((-.15, 20), (.15, -35)):
        o.at(x, 0, .03, turn)
        o.lathe((0, 0, -.03), [(0, 0), (.022, 0), (.022, .006), (0, .006)], "#c9a860", 10, "Metal")
        o.box((0, .003, .02), (.010, .006, .08), "#c9a860", 0, mat="Metal")
        o.box((.009, .003, .045), (.012, .006, .022), "#c9a860", 0, mat="Metal")


@item("props", reach=.05)
def thermos(o):
    o.lathe((0, 0, 0), [(0, 0), (.048, 0), (.048, .21), (.036, .23)], "#96343a", 12)
    for y in (.05, .11, .17):
        o.lathe((0, y, 0), [(.049, 0), (.049, .012)], CHARCOAL, 12)
    o.lathe((0, .22, 0), [(.044, 0), (.038, .07), (0, .072)], CREAM, 12)


@item("props", reach=.04)
def egg_timer(o):
    o.soft(lambda P: ell(P, (0, .058, 0), (.05, .068, .05)), (-.07, -.03, -.07), (.07, .15, .07), .01, 240, "#f6efe2")
    o.lathe((0, .052, 0), [(.051, 0), (.051, .004)], CHARCOAL, 16)
    o.box((0, .070, .049), (.008, .02, .004), "#d9452f", 0, solid=False)


@item("props", ground=False, reach=.03)
def torch(o):
    """Shines along +Z; the origin is the grip."""
    o.lathe((0, 0, -.07), [(0, 0), (.02, 0), (.02, .16), (.038, .20), (.038, .22)], CHARCOAL, 10, axis=(0, 0, 1))
    disc(o, (0, 0, .149), .036, "#fff6d8", "Light", 10)


@item("props", ground=False, reach=.03)
def dog_lead(o):
    """Hangs from its origin, the empty collar at the end."""
    a = np.linspace(0, 2 * np.pi, 13)
    o.tube([(0, .02, 0), (.012, -.15, .01), (-.008, -.32, 0), (0, -.46, 0)], .011, "#c9573a", 5)
    o.tube(np.stack([.075 * np.sin(a), -.535 + .075 * np.cos(a), 0 * a], 1), .013, "#c9573a", 5, closed=True)
    o.box((0, -.46, 0), (.03, .04, .03), STEEL, .006, mat="Metal")


@item("props", ground=False, reach=.05)
def tiny_stretcher(o):
    """The size of a handbag, and 56 cm over the handles, which lie along X."""
    for z in (-.11, .11):
        o.cyl((-.28, 0, z), (.28, 0, z), .011, STEEL, seg=6, mat="Metal")
    o.box((0, .012, 0), (.34, .025, .21), "#f6efe2", .01)
    o.box((-.12, .04, 0), (.08, .04, .15), "#ffffff", .018)
    o.box((.045, .03, 0), (.23, .045, .235), "#c9573a", .014)


@item("props", ground=False, reach=.02)
def dog_tag(o):
    disc(o, (0, 0, 0), .030, "#e0b65a")
    write(o, "CAT", 0, -.001, .001, .018, DARKWOOD)


@item("props", ground=False, reach=.02)
def lucky_coin(o):
    """On its edge; the origin is its middle."""
    o.lathe((0, 0, -.002), [(0, 0), (.025, 0), (.025, .004), (0, .004)], "#e0b65a", 14, axis=(0, 0, 1))
    write(o, "1", 0, 0, .002, .026, "#8a6a2e")


@item("props", ground=False, reach=.02)
def spectacles(o):
    a = np.linspace(0, 2 * np.pi, 13)
    for s in (-1, 1):
        o.tube(np.stack([s * .038 + .028 * np.sin(a), .028 * np.cos(a), 0 * a], 1), .0035, "#c9a860", 4, closed=True)
        o.tube([(s * .066, .005, 0), (s * .07, .005, -.11)], .003, "#c9a860", 4)
    o.tube([(-.011, .008, 0), (.011, .008, 0)], .003, "#c9a860", 4)


@item("props", reach=.1)
def thick_cut(o):
    """Marmalade."""
    jar(o, 0, 0, 0, "#e8862e", 1.2, CREAM)


@item("props", reach=.05)
def spilt_lids(o):
    for x, z in ((-.22, .05), (.18, -.04), (.02, .22), (-.45, .38), (.4, .3), (.05, -.3)):
        o.lathe((x, 0, z), [(0, 0), (.052, 0), (.052, .016), (0, .017)], MUSTARD, 12)


# ------------------------------------------------------------------ phones, carried like props/phone
def handset(o, screen):
    o.box((0, 0, .0055), (.074, .152, .011), "#2b2d36", .004)
    o.box((0, 0, .0116), (.068, .144, .002), screen, .0004, mat="Screen", solid=False)


def crack(o):
    for line in ([(.033, -.035), (.018, -.047), (.014, -.058), (-.004, -.071)], [(.018, -.047), (.026, -.070)], [(.018, -.047), (-.012, -.044)]):
        o.tube([(x, y, .0132) for x, y in line], .0006, "#c9d6d4", 3, "Screen")


@item("props", ground=False, reach=.03)
def phone_cracked(o):
    handset(o, "#16242a")
    crack(o)


@item("props", ground=False, reach=.03)
def phone_penny(o):
    handset(o, "#2f9f9a")
    disc(o, (0, .008, .013), .027, PENNY, "Screen")
    for s in (-1, 1):
        disc(o, (s * .009, .015, .0136), .0036, CHARCOAL, "Screen", 8)
    o.tube([(.015 * np.sin(a), .007 - .014 * np.cos(a), .0138) for a in np.linspace(-1.2, 1.2, 7)], .0016, CHARCOAL, 4, "Screen")
    o.tube([(.030 * np.sin(a), .008 + .030 * np.cos(a), .0138) for a in np.linspace(-1.8, 2.5, 12)], .0022, CHARCOAL, 4, "Screen")
    rs = np.random.RandomState(5)
    for i in range(16):
        o.box((rs.uniform(-.03, .03), rs.uniform(.043, .068) if i % 2 else rs.uniform(-.068, -.028), .013), (.006, .003, .0004), ("#ffffff", PENNY, "#f06e47")[i % 3], 0,
              rot("z", i * 50), "Screen", solid=False)


@item("props", ground=False, reach=.03)
def phone_seven(o):
    """A number and a full stop."""
    handset(o, "#f6efe2")
    write(o, "7.", .009, .008, .011, .046, CHARCOAL, "Screen")
    crack(o)


@item("props", ground=False, reach=.05)
def wall_phone(o):
    o.box((0, 0, .035), (.17, .27, .07), CREAM, .02)
    for i in range(9):
        o.box((.012 + .024 * (i % 3), .03 - .03 * (i // 3), .072), (.016, .018, .006), CHARCOAL, 0, solid=False)
    o.tube([(-.05 + .012 * np.sin(k * 2.4), -.13 - k * .012, .05 + .012 * np.cos(k * 2.4)) for k in range(22)], .004, CHARCOAL, 3)
    o.part_node("Receiver", (-.05, 0, .09))
    o.tube([(-.05, -.11, .08), (-.05, -.08, .11), (-.05, .08, .11), (-.05, .11, .08)], (.032, .018, .018, .032), "#c9573a", 8)


@item("props", ground=False, reach=.05)
def wall_camera(o):
    """Its Body turns; it looks along +Z."""
    o.box((0, .08, .01), (.10, .14, .02), STEEL, .005)
    o.tube([(0, .10, 0), (0, .12, .14), (0, .04, .17)], .014, STEEL, 6)
    o.part_node("Body", (0, 0, .17))
    o.box((0, 0, .20), (.13, .11, .26), "#d9d6cc", .02)
    o.lathe((0, 0, .33), [(.046, 0), (.046, .025), (.036, .025), (0, .02)], CHARCOAL, 14, axis=(0, 0, 1))
    disc(o, (0, 0, .354), .026, "#1d4a58", "Screen")
    disc(o, (.010, .010, .356), .007, "#ffffff", "Light", 6)


@item("props", ground=False, reach=.1)
def cable_lamp(o):
    """Hangs 1.9 m below its origin. Hide Bulb when it is out."""
    o.cyl((0, -1.74, 0), (0, 0, 0), .008, CHARCOAL, seg=4, solid=False)
    o.lathe((0, -1.88, 0), [(.24, 0), (.21, .03), (.05, .15), (0, .17)], "#3d5a56", 16)
    o.part_node("Bulb", (0, -1.9, 0))
    o.lathe((0, -1.96, 0), [(0, 0), (.04, .015), (.055, .05), (.03, .11)], "#fff0c4", 10, "Light")


@item("props", reach=.2)
def lit_door(o):
    """Stands against a wall, with the light of the next room behind its Leaf."""
    door(o)
    o.sheet((-.46, 0, -.05), (.92, 0, 0), (0, 2.1, 0), 1, 1, "#e9b56c", "Window_Lit")


@item("props", ground=False, reach=.02)
def eyes_in_the_dark(o):
    for s in (-1, 1):
        o.soft(lambda P: ell(P, (s * .045, 0, 0), (.032, .040, .008)), (s * .045 - .05, -.06, -.03), (s * .045 + .05, .06, .03), .005, 90, "#f6efe2", "Screen")
        disc(o, (s * .042, .008, .009), .015, "#0a0f12", "Prop", 10)


# ------------------------------------------------------------------ the dog, when he is not standing
def dog_ends(o, head, tail):
    """Head and Tail of props/dog, moved by so much, with a tongue and brows."""
    for node, offset in (("Tail", tail), ("Head", head)):
        if offset is not None:
            parts, solid, nodes = len(o.parts), len(o.solid), dict(o.nodes)
            o.at(*offset)
            dog(o)
            o.parts[parts:] = [p for p in o.parts[parts:] if p["node"] == node]
            o.nodes = {**nodes, node: o.nodes[node]}
            del o.solid[solid:]
    o.node = "Head"
    o.box((0, .448, .345), (.030, .045, .010), "#d9707a", .005, rot("x", -25), solid=False)
    for s in (-1, 1):
        o.tube([(s * .020, .574, .286), (s * .038, .578, .279), (s * .055, .568, .273)], .006, "#c9a57c", 4)
    o.node = None
    o.lathe((0, .41, .155), [(.074, -.012), (.080, 0), (.074, .012)], CORAL, 14, axis=(0, .62, .55))
    o.at()


def mirrored(P):
    return np.concatenate([np.abs(P[:, :1]), P[:, 1:]], 1)


@item("props", reach=.15)
def dog_sits(o):
    def body(P):
        A = mirrored(P)
        d = smin(sd_cone(P, V(0, .13, -.08), V(0, .33, .05), .115, .088), ell(A, (.085, .085, -.05), (.055, .085, .11)), .04)
        d = smin(d, sd_cone(A, V(.055, .28, .08), V(.055, .04, .12), .040, .027), .03)
        return smin(d, np.minimum(ell(A, (.055, .026, .14), (.031, .027, .045)), ell(A, (.115, .024, .05), (.03, .025, .06))), .02)
    o.soft(body, (-.2, -.02, -.25), (.2, .48, .24), .02, 800, FUR)
    dog_ends(o, (0, -.01, -.09), (0, -.31, .05))


@item("props", reach=.15)
def dog_lies(o):
    """As flat as a dog can decide to be."""
    def body(P):
        A = mirrored(P)
        d = smin(ell(P, (0, .095, -.04), (.12, .095, .25)), ell(A, (.10, .06, -.16), (.055, .06, .10)), .04)
        return smin(d, sd_cone(A, V(.085, .06, .10), V(.10, .028, .36), .042, .029), .03)
    o.soft(body, (-.2, -.02, -.34), (.2, .24, .44), .02, 700, FUR)
    dog_ends(o, (0, -.345, 0), (0, -.27, -.04))


@item("props", ground=False, reach=.1)
def dog_peeks(o):
    """The head alone, for looking out of a box. The origin is the neck."""
    dog_ends(o, (0, -.43, -.16), None)


# ------------------------------------------------------------------ places
def river(o, z, seed):
    """Water from z backwards, with lights lying on it."""
    o.sheet((-30, -.75, z), (60, 0, 0), (0, 0, -24), 10, 6, "#24474f")
    o.box((0, -.3, z), (40, .84, .4), "#8a8478", .03, div=2)
    rs = np.random.RandomState(seed)
    for i in range(46):
        o.sheet((rs.uniform(-10, 9), -.74, z - rs.uniform(2, 15)), (rs.uniform(.3, 1.2), 0, 0), (0, 0, -.07), 1, 1, "#c98258" if i % 3 else "#7d8a86", "Window_Lit")


@item("places", ground=False)
def car_park(o):
    """Behind the hospital. Three lamps, of which one works."""
    o.sheet((-16, 0, 10), (32, 0, 0), (0, 0, -20), 10, 6, "#4f555a")
    o.sheet((-5, .001, 4), (10, 0, 0), (0, 0, -9), 20, 18, "#4f555a")
    for x in np.arange(-8.75, 9, 2.5):
        o.box((x, .004, -3.4), (.09, .004, 4.4), "#c9c6b8", 0, div=1.2, solid=False)
    o.box((0, .45, -6.4), (30, .9, .4), "#3f5a4a", .15, div=2)
    o.box((-1, 4.5, -10.5), (22, 9, 2), "#7d948f", .04, div=3)
    for row, y in enumerate((2.0, 4.0, 6.0, 8.0)):
        for i in range(11):
            lit = (i * 5 + row * 3) % 7 in (0, 3)
            o.box((-11 + i * 2, y, -9.48), (1.1, 1.1, .02), "#f2cf94" if lit else "#27424a", 0, mat="Window_Lit" if lit else "Prop", solid=False, div=3)
    for size in ((1.2, .4, .04), (.4, 1.2, .04)):
        o.box((-2, 5, -9.4), size, "#2fbf7a", 0, mat="Screen", solid=False)
    inline(o, "car_sand", -2.5, 0, -3.6, 4)
    inline(o, "street_lamp", 1.35, 0, -.9, -35)
    for x in (-4.4, 5.2):
        parts, marks = len(o.parts), len(o.marks)
        inline(o, "street_lamp", x, 0, -5.6)
        o.parts[parts:] = [p for p in o.parts[parts:] if p["mat"] != "Light"]
        del o.marks[marks:]
    o.cyl((3.2, 0, -2.6), (3.2, 2.5, -2.6), .035, STEEL, seg=6)
    o.box((3.2, 2.3, -2.55), (.6, .6, .03), "#3a6a8c", .01)
    write(o, "P", 3.2, 2.3, -2.53, .36, CREAM)
    inline(o, "cone", 2.4, 0, -1.4)
    o.mark("HeroStand", (-.6, 0, .3), 40)
    o.mark("Stand1", (.7, 0, .1), -35)
    o.camera((0, 1.5, 8), (0, 2.0, 0))


@item("places", ground=False)
def under_bridge(o):
    """Under the iron bridge, which runs from overhead to the far bank. Its pier has a Nail."""
    o.sheet((-14, 0, 9), (28, 0, 0), (0, 0, -13), 28, 13, "#66706f")
    river(o, -4, 3)
    iron = "#4a5d60"
    o.box((0, 4.35, -6), (7.4, .14, 30), "#2f3d40", 0, div=3)
    for x in (-3.4, 3.4):
        for y in (3.2, 4.2):
            o.box((x, y, -6), (.22, .2, 30), iron, .02, div=3)
        for i, z in enumerate(np.arange(-21, 8, 1.5)):
            o.tube([(x, (3.2, 4.2)[i % 2], z), (x, (4.2, 3.2)[i % 2], z + 1.5)], .05, iron, 4)
    for z in np.arange(-20, 3, 3.0):
        o.box((0, 4.1, z), (6.8, .34, .14), iron, .01, div=1.2)
        a = np.linspace(-1, 1, 11)
        o.tube(np.stack([3.4 * a, 3.95 - .8 * a ** 4, np.full(11, z)], 1), .07, iron, 4)
        o.lathe((0, 3.78, z), [(0, 0), (.07, .04), (.04, .15)], GLOW, 8, "Light")
    for x in (-3.4, 3.4):
        o.box((x, 1.1, -12), (1.3, 4.2, 1.8), "#6b6a66", .05, div=1.5)
    o.box((-2.75, 1.6, -2.2), (2.3, 3.2, 1.8), "#7a746a", .05, div=.5)
    for k, y in enumerate(np.arange(.4, 3.2, .4)):
        o.box((-2.75, y, -2.2), (2.31, .018, 1.81), "#57534d", 0, div=1.2, solid=False)
        for x in np.arange(-3.6 + .35 * (k % 2), -1.7, .7):
            o.box((x, y - .2, -1.297), (.018, .4, .006), "#57534d", 0, solid=False)
    o.cyl((-1.95, 1.55, -1.3), (-1.95, 1.58, -1.2), .009, STEEL, seg=5, mat="Metal")
    o.mark("Nail", (-1.95, 1.555, -1.24))
    o.lathe((-1.95, 2.35, -1.3), [(.11, 0), (.09, .06), (0, .1)], GLOW, 10, "Light", axis=(0, 0, 1))
    o.lamp((-1.9, 2.35, -.95), 4.0, 1.2, glow=.6)
    o.lamp((0, 2.9, 1.3), 5.5, 1.5, glow=0)
    o.lamp((0, 3.6, -5), 5.0, 1.2, glow=.6)
    skyline(o, -24, 20, "#46555b", 2.0, 6.0, 9, -22, 22)
    skyline(o, -21, 16, "#33444a", .5, 3.0, 2, -20, 20)
    inline(o, "barrel", -3.2, 0, -.7)
    o.mark("HeroStand", (-.7, 0, .4), 40)
    o.mark("Stand1", (.7, 0, .4), -40)
    o.camera((0, 1.4, 7.5), (0, 1.9, 0))


@item("places", ground=False)
def river_garage(o):
    """Its big door stands open on the yard and the river. Shutter comes down by 2.5 m; Lights0 to Lights4 are the far bank's windows."""
    b, left, right, wall = -2.8, -2.5, .1, "#6b5f58"
    o.sheet((-4, 0, 8), (8, 0, 0), (0, 0, b - 8), 20, 24, "#75706a")
    o.sheet((-16, 0, b), (32, 0, 0), (0, 0, -7), 16, 5, "#6d7776")
    for x0, x1, y0 in ((-4, left, 0), (left, right, 2.7), (right, 4, 0)):
        o.box(((x0 + x1) / 2, (y0 + 5.4) / 2, b - .1), (x1 - x0, 5.4 - y0, .2), wall, 0, div=.55)
        for y in np.arange(y0 + .3, 4.6, .3):
            o.box(((x0 + x1) / 2, y, b + .004), (x1 - x0, .014, .008), "#574d48", 0, div=1.5, solid=False)
    for s in (-1, 1):
        o.sheet((s * 4, 0, b if s > 0 else 8), (0, 0, s * (8 - b)), (0, 5.4, 0), 12, 6, wall)
    for x in (left, right):
        o.box((x, 1.35, b + .04), (.16, 2.7, .14), MUSTARD, .01)
        for k in range(5):
            o.box((x, .25 + k * .54, b + .112), (.162, .2, .006), CHARCOAL, 0, solid=False)
    o.box(((left + right) / 2, 2.78, b + .08), (2.9, .24, .24), IRON, .03)
    o.sheet((-4, 4.5, b), (8, 0, 0), (0, 0, 8 - b), 6, 8, "#3d4448")
    for z in np.arange(-2.4, 4, 1.3):
        o.box((0, 4.35, z), (8, .22, .12), DARKWOOD, .01, div=2)
    for x, z, r in ((-1.4, -1.7, .4), (1.5, -1.9, .3), (.6, -.5, .34), (-.7, .9, .25)):
        o.lathe((x, 4.48, z), [(r, 0), (0, .002)], "#6a6c88", 5, "Window_Lit", axis=(0, -1, 0))
    inline(o, "tool_bench", 2.0, 0, b + .42)
    o.box((2.0, 2.3, b + .03), (2.3, .8, .04), "#7d6a50", .01)
    for i in range(9):
        x, h = 1.0 + i * .25, .22 + .07 * ((i * 3) % 4)
        o.box((x, 2.57 - h / 2, b + .065), (.035, h, .02), (STEEL, "#c9a860", STEEL)[i % 3], 0, solid=False)
        o.box((x, 2.57 - h, b + .068), (.07 + .03 * (i % 2), .06, .03), (IRON, CORAL, STEEL, TEAL)[i % 4], 0, solid=False)
    inline(o, "tyres", -3.2, 0, -1.9)
    inline(o, "tyres", 3.3, 0, -.8)
    carton(o, -3.3, 0, -.6, .6, .45, .5, 1, 12)
    inline(o, "chair", -.1, 0, -.45)
    inline(o, "barrel", 1.55, 0, -.1)
    for x, z, r in ((.5, 1.1, .3), (.8, 1.25, .16), (-1.7, -1.0, .24)):
        o.lathe((x, .004, z), [(r, 0), (0, .001)], "#3a3a3d", 14)
    river(o, b - 7, 6)
    start = len(o.parts)
    skyline(o, -30, 22, "#46555b", 3.0, 9.0, 4, -24, 24, .4)
    skyline(o, -26, 18, "#33444a", 1.0, 4.5, 7, -22, 22, .45)
    for p in o.parts[start:]:
        if p["mat"] == "Window_Lit":
            p["node"] = "Lights%d" % np.clip((p["pos"][0, 0] + 9) // 3.2, 0, 4)
            o.nodes[p["node"]] = V(0, 0, 0)
    for p in o.parts[:start]:
        if p["mat"] == "Window_Lit" and p["pos"][0, 1] < 0:
            p["node"] = "Lights%d" % np.clip((p["pos"][0, 0] + 6) // 2.2, 0, 4)
    o.part_node("Shutter", (0, 0, 0))
    o.box(((left + right) / 2, 3.98, b - .1), (2.6, 2.56, .06), "#4f6a6c", 0, div=.5, solid=False)
    for y in np.arange(2.74, 5.2, .24):
        o.box(((left + right) / 2, y, b - .06), (2.58, .04, .03), "#3d5456", 0, div=1, solid=False)
    o.part_node(None, (0, 0, 0))
    o.mark("HeroStand", (-.85, 0, .3), 45)
    o.mark("Stand1", (.85, 0, .3), -45)
    o.mark("ChairSeat", (-.1, 0, -.45), 0)
    o.camera((0, 1.5, 6.6), (-.2, 1.75, 0))

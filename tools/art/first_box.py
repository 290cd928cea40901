"""The day of the first box: what he might pawn, Gull Street 14, and what the box holds."""
import numpy as np

from lettering import write
from props import item, rot
from sdf import V, ell, smin
from things import CHARCOAL, CREAM, DARKWOOD, HOUSES, IRON, MUSTARD, SAGE, STEEL, front, inline, window

FRONT = (0, 0, 1)


def ring(c, r, n=13, squash=1.0):
    a = np.linspace(0, 2 * np.pi, n)
    return V(*c) + np.stack([r * np.cos(a), r * squash * np.sin(a), 0 * a], 1)


@item("props", reach=.08)
def baby_clothes(o):
    """A heap of very small shirts and socks, 1.2 m across."""
    rs = np.random.RandomState(5)
    colours = ("#9cc0b4", "#f3d9a4", "#f6efe2", "#e2a99a", "#a9c0d6")
    o.soft(lambda P: ell(P, (0, 0, 0), (.42, .07, .30)), (-.5, -.1, -.4), (.5, .15, .4), .04, 160, "#e9dfcc")
    for i in range(16):
        a, r = i * 2.4, .13 * np.sqrt(i)
        o.at(r * np.cos(a) * 1.15, max(.008, .085 - .24 * r * r / .6) + .002 * (i % 3), r * np.sin(a) * .8, rs.uniform(0, 360))
        col = colours[i % 5]
        if i % 4 == 3:
            o.tube([(0, .01, -.04), (0, .01, .02), (.04, .01, .04)], .018, col, 5)
            continue
        o.box((0, 0, 0), (.13, .014, .18), col, .005)
        for s in (-1, 1):
            o.box((s * .095, 0, -.05), (.09, .012, .05), col, .005, rot("y", -s * 25), solid=False)
    o.at()


@item("props", ground=False, reach=.03)
def penny_coin(o):
    """Penny as she jumps out of a phone: a smiling coin with a headset, 20 cm across."""
    o.lathe((0, 0, -.012), [(0, 0), (.10, 0), (.10, .024), (.086, .024)], "#e2a23c", 24, "Screen", axis=FRONT)
    o.lathe((0, 0, .011), [(.087, 0), (0, .002)], "#ffd766", 24, "Screen", axis=FRONT)
    for s in (-1, 1):
        o.tube([(s * .032, .012, .014), (s * .032, .036, .014)], .008, CHARCOAL, 6)
        o.lathe((s * .058, -.008, .0135), [(.013, 0), (0, .001)], "#f59a6a", 10, "Screen", axis=FRONT)
        o.box((s * .106, 0, 0), (.026, .06, .044), "#2f7f82", .011)
    o.tube(ring((0, 0, .014), .046, 21)[12:19], .0055, CHARCOAL, 5)
    o.tube(ring((0, 0, 0), .111, 21)[:11], .007, "#2f7f82", 5)
    o.tube([(.108, -.02, .01), (.09, -.062, .03), (.05, -.072, .035)], (.004, .004, .010), "#2f7f82", 5)


@item("props", ground=False, reach=.04)
def jam_toast(o):
    """With plum jam. Fits the phone clips."""
    o.box((0, .045, .012), (.115, .12, .016), "#c98f4f", .007)
    for z in (.003, .021):
        o.box((0, .045, z), (.088, .092, .004), "#7a2f45", .002, solid=False)


@item("props", reach=.05)
def breakfast(o):
    """A plate of toast and a mug."""
    o.lathe((0, 0, 0), [(0, 0), (.09, 0), (.135, .018), (.09, .008), (0, .008)], "#f6efe2", 18)
    for i in range(3):
        o.box((0, .018 + i * .018, 0), (.12, .016, .12), "#c98f4f", .007, rot("y", i * 24))
    o.box((0, .064, 0), (.09, .004, .09), "#7a2f45", .002, rot("y", 48), solid=False)
    o.lathe((.24, 0, -.03), [(0, 0), (.038, 0), (.043, .09), (.036, .09), (.035, .07), (0, .07)], "#3f7073", 12)
    o.tube(ring((.288, .048, -.03), .024, 9), .006, "#3f7073", 4, closed=True)


@item("props", ground=False, reach=.06)
def guitar(o):
    """Stands on its origin, strings towards +Z."""
    for y, r, d in ((.19, .19, .09), (.42, .145, .088)):
        o.lathe((0, y, -.045), [(0, 0), (r, 0), (r, d)], "#6b3f2a", 20, axis=FRONT)
        o.lathe((0, y, d - .045), [(r, 0), (0, .001)], "#d9a05a", 20, axis=FRONT)
    o.lathe((0, .38, .047), [(.05, 0), (0, .001)], "#2a1d18", 14, axis=FRONT)
    o.box((0, .68, .04), (.052, .48, .026), DARKWOOD, .006)
    o.box((0, .98, .036), (.075, .15, .022), "#6b3f2a", .008)
    o.box((0, .18, .05), (.12, .025, .012), DARKWOOD, .003)
    for x in (-.016, -.005, .005, .016):
        o.box((x, .56, .056), (.002, .76, .002), CREAM, 0, solid=False)


@item("props", ground=False, reach=.02)
def wedding_ring(o):
    o.tube(ring((0, .022, 0), .018, 25), .0035, "#f2c55a", 8, "Metal", closed=True)


@item("props", ground=False, reach=.06)
def parking_meter(o):
    """A twin-head of 1957 on the stump of its pole. Fits PropBox."""
    o.cyl((0, -.06, 0), (0, .10, 0), .035, IRON)
    o.box((0, .10, 0), (.32, .06, .09), "#7d8a8c", .02, mat="Metal")
    for x in (-.095, .095):
        o.box((x, .20, 0), (.14, .17, .10), "#97a5a6", .025, mat="Metal")
        o.cyl((x, .30, -.053), (x, .30, .053), .088, "#a9b6b5", seg=16, mat="Metal")
        o.lathe((x, .305, .054), [(.068, 0), (0, .001)], "#f6efe2", 16, axis=FRONT)
        o.box((x, .315, .056), (.118, .036, .002), "#c9402f", 0, solid=False)
        write(o, "EXPIRED", (x, .315, .058), .0155, "#ffffff")
        o.box((x - .03, .18, .051), (.008, .04, .004), CHARCOAL, 0, solid=False)
        o.cyl((x + .025, .18, .05), (x + .025, .18, .07), .018, MUSTARD, seg=8, mat="Metal")


def police_things(o, x, y, z):
    """Cap, belt and handcuffs on a row of hooks."""
    o.box((x, y, z + .015), (.74, .09, .03), DARKWOOD, .008)
    o.lathe((x - .17, y, z + .03), [(.115, 0), (.115, .05), (.15, .08), (.14, .11), (0, .12)], "#35505a", 16, axis=(0, .25, 1))
    o.box((x - .17, y - .15, z + .10), (.21, .08, .014), "#16242a", .006, rot("x", -20))
    o.box((x - .17, y + .02, z + .162), (.235, .062, .004), "#16242a", 0, solid=False)
    write(o, "POLICE", (x - .17, y + .02, z + .166), .035, "#ffffff", "Screen")
    o.box((x + .08, y - .36, z + .04), (.055, .72, .014), "#1c1715", .004)
    o.box((x + .08, y - .70, z + .05), (.075, .07, .012), "#e0b65a", .004, mat="Metal")
    for dy in (-.06, -.25):
        o.tube(ring((x + .25, y + dy, z + .05), .052), .009, "#dfe8e8", 5, "Metal", closed=True)
    o.tube([(x + .25, y - .11, z + .05), (x + .25, y - .20, z + .05)], .006, STEEL, 4, "Metal")


@item("places", ground=False)
def gull_street(o):
    """Number 14: a green door (Leaf, hinged on the right) with a lit hall behind it, a doormat and a flower bed."""
    b, wall = -1.0, "#b9aa94"
    o.sheet((-12, 0, 4), (24, 0, 0), (0, 0, -5.2), 16, 5, "#7f8584")
    o.sheet((-12, -.02, 14), (24, 0, 0), (0, 0, -10), 8, 4, "#484f57")
    for x in np.arange(-7.5, 8, 1):
        o.sheet((x, .002, 4), (.02, 0, 0), (0, 0, -5), 1, 3, "#676d6d")
    for x, z, r in ((1.3, .9, .5), (1.8, 1.1, .36), (-1.1, 1.9, .6), (-3.6, 1.4, .45), (.4, 3, .5)):
        o.lathe((x, .004, z), [(r, 0), (0, .001)], "#93a9b3", 14)
    for s in (-1, 1):
        o.box((s * 2.32, 3.2, b - .1), (3.36, 6.4, .2), wall, 0, div=.7)
        o.box((s * 2.36, .25, b + .02), (3.28, .5, .08), "#7d746c", .015)
        o.box((s * .68, 1.13, b), (.13, 2.26, .26), CREAM, .012)
        window(o, s * 2.3, 1.7, 1.1, 1.3, b, CREAM, s > 0, True, "#3f7a52")
        o.at(s * 8 - 4, 0, b)
        front(o, **HOUSES["house_b" if s < 0 else "house_c"])
        o.at()
    for x in (-2.3, 0, 2.3):
        window(o, x, 4.5, 1.1, 1.4, b, CREAM, False, True, "#3f7a52")
    o.box((0, 4.32, b - .1), (1.3, 4.16, .2), wall, 0, div=.7)
    o.box((0, 2.32, b + .04), (1.66, .16, .32), CREAM, .015)
    o.box((0, 6.45, b), (8.1, .22, .6), CREAM, .03, div=2)
    o.cyl((3.7, 0, b + .08), (3.7, 6.4, b + .08), .05, IRON, seg=7)
    o.box((1.05, 1.62, b + .012), (.32, .24, .02), "#2f5560", .008)
    write(o, "14", (1.05, 1.62, b + .025), .13, "#f6efe2")
    o.box((1.05, 2.05, b + .09), (.13, .2, .13), "#ffdf9a", .025, mat="Light")
    o.lamp((.9, 2.05, b + .5), 3.4, .9, glow=0)

    o.part_node("Leaf", (.61, 0, b - .05))
    o.box((0, 1.12, b - .05), (1.22, 2.24, .05), "#3f8f58", .008)
    for x in (-.27, .27):
        for y, h in ((1.62, .84), (.5, .62)):
            o.box((x, y, b - .02), (.38, h, .02), "#347a4a", .008, solid=False)
    o.box((0, 1.0, b - .018), (.32, .075, .016), "#d9b25c", .005, mat="Metal")
    o.tube(ring((0, 1.5, b), .05), .009, "#d9b25c", 5, "Metal", closed=True)
    o.cyl((-.5, 1.03, b - .03), (-.5, 1.03, b + .04), .032, "#d9b25c", seg=9, mat="Metal")
    o.part_node(None, (0, 0, 0))

    o.sheet((-1.6, .003, b), (3.2, 0, 0), (0, 0, -1.5), 4, 3, "#8a5c45")
    o.sheet((-1.6, 0, b - 1.45), (3.2, 0, 0), (0, 3.2, 0), 6, 6, "#d9b884")
    for s in (-1, 1):
        o.sheet((s * 1.6, 0, b - .85 - s * .65), (0, 0, s * 1.3), (0, 3.2, 0), 2, 4, "#c9a878")
    police_things(o, -.32, 1.72, b - 1.45)
    o.lamp((-.1, 2.1, b - .7), 3.0, 1.5, glow=0)

    o.box((0, .012, b + .48), (1.0, .024, .56), "#a5793f", .008)
    write(o, "WIPE", (0, .026, b + .52), .18, "#3a2a22", up=(0, 0, -1))
    o.box((-2.5, .05, b + .72), (2.2, .12, 1.3), "#8a7f72", .02, top="#43342c")
    rs = np.random.RandomState(1)
    for i in range(30):
        x, z, h = rs.uniform(-3.5, -1.5), b + rs.uniform(.15, 1.3), rs.uniform(.26, .42)
        o.tube([(x, .1, z), (x + .02, h, z)], .008, SAGE, 3)
        o.lathe((x + .02, h - .02, z), [(0, 0), (.038, .025), (.028, .075), (0, .06)], ("#e2b04c", "#f0e2d0", "#d97a6a")[i % 3], 6)
    o.soft(lambda P: smin(ell(P, (1.9, .35, b + .45), (.5, .45, .38)), ell(P, (2.6, .3, b + .45), (.5, .4, .36)), .15),
           (1.2, -.2, b - .1), (3.3, 1, b + 1), .1, 260, "#557a58")
    inline(o, "street_lamp", 4.6, 0, 3.2)
    o.mark("HeroStand", (-.95, 0, -.3), 50)
    o.mark("Stand1", (.2, 0, b + .1), -25)
    o.mark("Hooks", (-.32, 1.62, b - 1.35))
    o.camera((0, 1.5, 6.5), (-.4, 1.7, b))

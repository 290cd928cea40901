"""What the first night needs beyond the everyday things: the hospital from outside, and small props."""
import numpy as np

from lettering import write
from props import item, rot
from sdf import V, ell, smin
from things import CHARCOAL, CREAM, STEEL, TEAL, car, inline, sd_box, van


@item("props", ground=False, reach=.05)
def envelope(o):
    """Fits the phone clips and M_Offer."""
    o.box((0, .06, .006), (.125, .18, .004), "#f6efe2", .001)
    for s in (-1, 1):
        o.box((.026, .06 + s * .043, .0088), (.003, .112, .001), "#cdbfa6", 0, rot("z", -s * 39), solid=False)
    o.lathe((-.010, .06, .009), [(.013, 0), (0, .002)], "#b55f48", 10, axis=(0, 0, 1))


@item("props", ground=False, reach=.1)
def duvet(o):
    """Over a sleeper in M_Sleep; the origin is the bed's, and he lies 0.3 m to the side."""
    def f(P):
        flat = sd_box(P, V(0, .50, .32), V(.76, .07, .76), .06)
        return smin(flat, smin(ell(P, (.3, .58, .22), (.42, .26, .95)), ell(P, (.3, .60, .88), (.28, .17, .2)), .06), .14) - .006 * np.sin(P[:, 0] * 11 + P[:, 2] * 5)
    o.soft(lambda P: np.maximum(f(P), -.36 - P[:, 2]), (-.9, .3, -.5), (.9, .95, 1.3), .04, 1200, "#c99a4c")
    o.soft(lambda P: np.maximum(f(P) - .016, np.abs(P[:, 2] + .29) - .10), (-.9, .3, -.5), (.9, .95, -.1), .025, 700, CREAM)


@item("props", ground=False, reach=.1)
def lap_coat(o):
    """A coat over the knees of somebody in M_Sit_Bed; the origin is the bed's."""
    def f(P):
        return smin(sd_box(P, V(0, .55, .16), V(.40, .03, .46), .03), ell(P, (0, .60, .12), (.27, .17, .52)), .09) - .007 * np.sin(P[:, 0] * 16 + P[:, 2] * 9)
    o.soft(f, (-.55, .4, -.55), (.55, .9, .8), .035, 700, "#b98a4a")
    for z in (-.02, .14, .30):
        o.lathe((.03, .772 - .25 * (z - .12) ** 2, z), [(.018, 0), (0, .008)], CHARCOAL, 8)


def unturn_wheels(o):
    """The right wheels are the left one turned round, and would roll backwards about their X axis: they get a mesh of their own."""
    hub = o.nodes["WheelFrontLeft"]
    hubs = {name: at for name, _, at, _ in o.twins}
    turn = V(-1, 1, -1)
    o.parts += [dict(p, pos=(p["pos"] - hub) * turn + hubs["WheelFrontRight"], nrm=p["nrm"] * turn, node="WheelFrontRight") for p in o.parts if p["node"] == "WheelFrontLeft"]
    o.nodes["WheelFrontRight"] = hubs["WheelFrontRight"]
    o.twins = [("WheelBack" + side, "WheelFront" + side, hubs["WheelBack" + side], 0) for side in ("Left", "Right")]


@item("props")
def cab(o):
    car(o, "#d9ab45")
    unturn_wheels(o)
    o.box((0, 1.52, -.15), (.2, .17, .56), "#ffd257", .03, mat="Light")
    for turn in (90, -90):
        o.at(0, 0, -.15, turn)
        write(o, "TAXI", (0, 1.52, .102), .1, CHARCOAL)
    o.at()


@item("props")
def milk_van(o):
    van(o)
    unturn_wheels(o)
    for turn in (90, -90):
        o.at(0, 0, -1.0, turn)
        o.box((0, 1.5, .925), (1.7, .6, .02), TEAL, .008)
        write(o, "MILK", (0, 1.5, .938), .34, "#f6efe2")
    o.at()
    o.lathe((0, 2.1, -.3), [(.2, 0), (.22, .05), (.22, .45), (.11, .68), (.11, .78)], "#f6efe2", 14)
    o.cyl((0, 2.86, -.3), (0, 2.93, -.3), .13, TEAL)


@item("places", ground=False)
def hospital_front(o):
    """The main door at night, under its canopy. The kerb is where a street's is."""
    b = -2.6
    o.sheet((-14, 0, 2), (28, 0, 0), (0, 0, -5), 14, 3, "#9a948a")
    o.box((0, -.06, 2.0), (28, .12, .16), "#b3ada0", .01, div=3)
    o.sheet((-14, -.12, 16), (28, 0, 0), (0, 0, -14), 10, 4, "#4a4f55")
    o.box((0, 5.2, b - 1.5), (15, 10.4, 3), "#8fa7a1", .04, div=1.6)
    o.box((0, 10.5, b - 1.4), (15.4, .3, 3.3), CREAM, .03, div=3)
    for s in (-1, 1):
        o.box((s * 11, 3.2, b - 2.6), (7, 6.4, 3), "#6f8985", .04, div=2.5)
    for row, y in enumerate((1.8, 4.9, 6.9, 8.9)):
        for i in range(7):
            x = (i - 3) * 2.0
            if row < 2 and abs(x) < (2.5, .5)[row]:
                continue
            lit = (i * 5 + row * 3) % 7 in (0, 2, 3)
            o.box((x, y, b + .02), (1.3, 1.3, .06), CREAM, .01, solid=False)
            o.box((x, y, b + .055), (1.12, 1.12, .01), "#f2cf94" if lit else "#27424a", 0, mat="Window_Lit" if lit else "Prop", solid=False)
    o.box((0, 1.3, b + .04), (3.0, 2.6, .1), "#2b4a4e", .01)
    for s in (-1, 1):
        o.box((s * .70, 1.22, b + .10), (1.26, 2.3, .02), "#e9b56c", 0, mat="Window_Lit", solid=False)
        o.box((s * .14, 1.05, b + .14), (.04, .5, .04), STEEL, .01, mat="Metal")
        o.cyl((s * 2.1, 0, b + 2.0), (s * 2.1, 2.9, b + 2.0), .07, CREAM, seg=10)
        inline(o, "plant", s * 1.85, 0, b + .5)
    o.box((0, 3.02, b + 1.1), (4.8, .3, 2.3), TEAL, .04, div=1.2)
    o.lathe((0, 4.5, b + .05), [(.85, 0), (.85, .1), (0, .101)], CREAM, 24, axis=(0, 0, 1))
    for size in ((1.1, .36, .04), (.36, 1.1, .04)):
        o.box((0, 4.5, b + .18), size, "#2fbf7a", 0, mat="Screen", solid=False)
    o.lamp((0, 2.6, b + 1.5), 6.5, 1.8, "#ffcf94", 0)
    o.lamp((0, 4.5, b + .7), 4.0, .7, "#7be0a6", 0)
    inline(o, "bench", -4.0, 0, b + .6)
    inline(o, "tree", 5.6, 0, .6)
    inline(o, "street_lamp", -5.4, 0, 1.5)
    o.mark("HeroStand", (-.5, 0, .6), 20)
    o.mark("Stand1", (.7, 0, .5), -30)
    o.mark("Door", (0, 0, b + .5))
    o.camera((0, 1.4, 12), (0, 2.9, 0), 40)

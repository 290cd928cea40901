"""The town that the rides pass through. It is seen from above and at speed, so it is made of few triangles."""
import numpy as np

from props import item, rot
from sdf import V
from things import CHARCOAL, CORAL, CREAM, IRON, MUSTARD, TEAL, WOOD, car, van

EMBER, GOOD, STONE = "#ff7a30", "#3fdc8c", "#b9ab98"
FLOOR = 2.8


def pane(o, x, y, w, h, z, col, mat="Prop"):
    o.sheet((x - w / 2, y, z), (w, 0, 0), (0, h, 0), 1, 1, col, mat)


def window(o, x, y, z, lit, w=1.05, h=1.45, shutter=None):
    if shutter:
        pane(o, x, y, w + 1.0, h, z + .02, shutter)
    pane(o, x, y - .1, w + .2, h + .2, z + .04, CREAM)
    for s in (-1, 1):
        pane(o, x + s * (w / 4 + .012), y, w / 2 - .05, h, z + .07, "#ffc27a" if lit else "#36525e", "Window_Lit" if lit else "Prop")


def walls(o, w, d, floors, wall, seed, shutter=None, base="#857a74"):
    """A block whose front stands on the origin, with windows to the street and to both sides."""
    rng, h = np.random.default_rng(seed), floors * FLOOR + .5
    o.box((0, h / 2, -d / 2), (w, h, d), wall, 0, div=2.8, back=False)
    o.box((0, .2, -d / 2), (w + .12, .8, d + .12), base, 0, div=4, back=False)
    o.box((0, FLOOR + .25, -d / 2), (w + .16, .16, d + .16), CREAM, 0, div=9, solid=False, back=False)
    for x, z, turn, span in ((0, 0, 0, w), (w / 2, -d / 2, 90, d), (-w / 2, -d / 2, -90, d)):
        o.at(x, 0, z, turn)
        n = int(span / 2.5)
        for f in range(0 if turn else 1, floors):
            for i in range(n):
                window(o, (i + .5 - n / 2) * span / n, f * FLOOR + 1.0, 0, rng.random() < .36, shutter=shutter)
    o.at()
    return h


def roof(o, w, d, h, col, wall, rise=2.3):
    """Its ridge runs away from the street, so the gable shows."""
    a, run = np.degrees(np.arctan2(rise, w / 2)), np.hypot(rise, w / 2)
    for s in (-1, 1):
        o.box((s * (w / 4 + .1), h + rise / 2, -d / 2), (run + .35, .22, d + .7), col, 0, rot("z", -s * a), div=5)
    o.add(np.array([V(-w / 2, h, 0), V(w / 2, h, 0), V(0, h + rise, 0)]), np.tile(V(0, 0, 1), (3, 1)), np.array([[0, 1, 2]]), wall)
    o.lathe((0, h + rise * .36, .03), [(.42, 0), (0, .02)], CREAM, 10, axis=(0, 0, 1))
    o.box((w * .24, h + rise * .85, -d * .4), (.7, 1.7, .9), "#8a5a48", 0, div=9, top=CHARCOAL)


def flat_roof(o, w, d, h):
    o.box((0, h + .1, -d / 2), (w + .4, .4, d + .4), CREAM, 0, div=5, top="#6d6a68")
    o.box((-w * .2, h + .8, -d * .5), (1.8, 1.1, 1.6), "#8c8578", 0, div=9)


def door(o, x, col, w=1.15):
    pane(o, x, .1, w + .3, 2.4, .08, CREAM)
    pane(o, x, .1, w, 2.25, .11, col)
    pane(o, x, 1.6, w * .55, .5, .14, "#ffc27a", "Window_Lit")
    o.box((x, .12, .3), (w + .6, .24, .6), STONE, 0, div=9)


def awning(o, x, y, w, col, d=1.3, z=0.0):
    n = int(w / .55)
    for i in range(n):
        left, c = x - w / 2 + i * w / n, CREAM if i % 2 else col
        o.sheet((left, y - .55, z + d), (w / n, 0, 0), (0, .55, -d), 1, 1, c)
        pane(o, left + w / n / 2, y - .78, w / n, .23, z + d, c)


def house(o, wall, floors, top, accent, shop=False, shutter=None, seed=0):
    h = walls(o, 8, 8, floors, wall, seed, shutter)
    roof(o, 8, 8, h, top, wall) if top else flat_roof(o, 8, 8, h)
    door(o, 2.6 if shop else 0, accent)
    if shop:
        pane(o, -1.1, .7, 4.7, 1.8, .08, accent)
        for x in (-2.2, 0):
            pane(o, x, .85, 2.05, 1.5, .11, "#ffc27a", "Window_Lit")
        awning(o, -1.1, 3.0, 5, accent)
    else:
        for x in (-2.65, 2.65):
            window(o, x, 1.0, 0, seed % 2 == (x > 0), shutter=shutter)
            o.box((x, .85, .2), (1.3, .26, .3), WOOD, 0, div=9, top="#6f9a5e")


HOUSES = dict(a=("#c98f68", 2, "#8a4a3c", TEAL, True, None), b=("#d9c39c", 3, None, CORAL, True, None),
              c=("#6f9490", 2, "#4a5560", MUSTARD, False, CREAM), d=("#b56a55", 3, "#4a5560", CHARCOAL, False, None),
              e=("#d6ab62", 2, "#96523e", TEAL, False, TEAL), f=("#8b9aa8", 2, None, "#5d8a63", True, None))
for seed_, (n_, a_) in enumerate(HOUSES.items()):
    item("props", "town_house_" + n_, reach=.9)(lambda o, a=a_, s=seed_: house(o, *a, seed=s))


@item("props", reach=.9)
def town_green_door(o):
    h = walls(o, 10, 8, 3, "#b9a48c", 14)
    roof(o, 10, 8, h, "#4a5560", "#b9a48c", 2.8)
    door(o, 0, "#1f9a55", 1.6)
    for x in (-3.3, 3.3):
        window(o, x, 1.0, 0, False, shutter="#2f7f52")
    o.box((0, 2.75, .5), (2.6, .14, 1.1), "#2f7f52", .03)
    o.lamp((1.3, 2.3, .5), 5, 1.6, glow=.7)


@item("props", reach=.9)
def town_hospital(o):
    h = walls(o, 20, 9, 4, "#d5dad2", 3)
    flat_roof(o, 20, 9, h)
    o.box((0, 3.2, 1.5), (7, .4, 3), TEAL, .05, div=4)
    for x in (-3.1, 3.1):
        o.cyl((x, 0, 2.6), (x, 3, 2.6), .14, CREAM, seg=8)
    for x in (-7.5, -5, -1.1, 1.1, 5, 7.5):
        pane(o, x, .15 if abs(x) < 2 else 1, 2, 2.5 if abs(x) < 2 else 1.5, .1, "#e6fff4", "Light")
    o.box((0, 5.0, .3), (2.6, 2.6, .4), TEAL, .1, div=9)
    for x, w, hh in ((-.55, .4, 1.7), (.55, .4, 1.7), (0, .7, .38)):
        pane(o, x, 5 - hh / 2, w, hh, .52, "#ffffff", "Light")
    o.lamp((0, 2.7, 3.2), 11, 2.2, "#cfffee", 1.2)


@item("props", reach=.9)
def town_bank(o):
    o.at(0, 0, -2)
    o.box((0, 4, -4), (15, 8, 8), "#d8ccb4", 0, div=3)
    pane(o, 0, .6, 2.4, 3.6, .05, "#553a30")
    for x in (-4.8, -2.6, 2.6, 4.8):
        window(o, x, 2, 0, False, 1.1, 3.2)
    o.at()
    for i in range(3):
        o.box((0, .1 + i * .2, -1.2 - i * .2), (15 - i * .4, .2, 3.2 - i * .4), STONE, 0, div=5)
    for x in np.linspace(-6.3, 6.3, 6):
        o.cyl((x, .6, -.7), (x, 7.4, -.7), .45, CREAM, .38, seg=10)
    o.box((0, 7.8, -5), (15.4, .9, 10.2), CREAM, 0, div=5)
    roof(o, 15, 10, 8.2, "#6f9490", "#d8ccb4", 2.2)


@item("props", reach=.9)
def town_garage(o):
    o.box((0, 2.2, -4), (11, 4.4, 8), "#7d6a5e", 0, div=2)
    roof(o, 11, 8, 4.4, "#55504e", "#7d6a5e", 1.7)
    pane(o, 0, 0, 5.2, 3.6, .04, CHARCOAL)
    pane(o, 0, 0, 4.6, 1.9, .07, "#ffb25c", "Light")
    for i in range(4):
        pane(o, 0, 1.9 + i * .38, 4.6, .34, .1, "#9a5a44")
    o.lamp((0, 3.9, .7), 8, 2, glow=.9)


def ball(o, c, r, col, squash=.85, seg=8):
    a = np.linspace(-np.pi / 2, np.pi / 2, 6)
    o.lathe(c, [(max(r * np.cos(t), 0), r * squash * np.sin(t)) for t in a], col, seg,
            solid=lambda Q: np.linalg.norm(Q - V(*c), axis=1) - r * .8)


def tree(o, leaf, light):
    o.cyl((0, 0, 0), (0, 2.4, 0), .15, "#7a5a48", .09, seg=6, bev=0.01)
    for c, r, col in (((0, 3.2, 0), 1.25, leaf), ((.7, 2.6, .3), .85, light), ((-.65, 2.75, -.25), .9, leaf), ((-.1, 4.0, .1), .8, light)):
        ball(o, c, r, col)


item("props", "town_tree", reach=.7)(lambda o: tree(o, "#5d8a63", "#78a068"))
item("props", "town_tree_gold", reach=.7)(lambda o: tree(o, "#c08a45", "#d9a548"))


@item("props", reach=.4)
def town_shrub(o):
    for c, r, col in (((0, .4, 0), .7, "#5d8a63"), ((.85, .3, .15), .5, "#78a068"), ((-.8, .3, -.1), .52, "#6a955f")):
        ball(o, c, r, col, seg=7)


@item("props", reach=.4)
def town_stall(o):
    o.box((0, .45, 0), (2.4, .9, 1.0), WOOD, .02, div=9)
    for i, c in enumerate(("#e0803c", "#8fb055", "#c9473a", "#e8c04e")):
        o.box((-.87 + i * .58, .98, 0), (.5, .18, .8), c, .05, div=9)
    for x in (-1.2, 1.2):
        o.box((x, 1.2, -.5), (.07, 2.4, .07), IRON, 0, div=9)
    awning(o, 0, 2.5, 2.8, CORAL, 1.4, -.6)


@item("props", reach=.2)
def town_signal(o):
    """Its lamp is drawn by the game, at the mark."""
    o.cyl((0, 0, 0), (0, 2.2, 0), .06, "#3f4a55", seg=6)
    o.box((0, 2.5, 0), (.5, .98, .26), CHARCOAL, .06, div=9)
    o.mark("Lens", (0, 2.5, .22))


@item("props", ground=False, reach=.5)
def town_parapet(o):
    """One side of a bridge, 36 m along X from its middle, with piers down to the water."""
    o.box((0, .05, 0), (36, 1.1, .4), STONE, 0, div=4.5, top=CREAM)
    for x in np.linspace(-17.6, 17.6, 7):
        o.box((x, -.8, 0), (.9, 3.4, .9), "#a39480", .04, div=9, top=CREAM)


@item("props", ground=False, reach=.4)
def town_boat(o):
    o.box((0, .2, 0), (7, 1.0, 2.4), TEAL, .4, div=3, top="#b48a62")
    o.box((-1.2, 1.2, 0), (2.4, 1.2, 1.6), CREAM, .08, div=9, top=CORAL)
    o.cyl((-1.6, 1.8, 0), (-1.6, 2.6, 0), .22, CHARCOAL, seg=8)
    for s in (0, 180):
        o.at(-1.2, 0, 0, s)
        pane(o, 0, 1.15, 1.6, .4, .82, "#ffc27a", "Window_Lit")
    o.at()
    o.box((1.6, 1.0, 0), (1.6, .7, 1.3), MUSTARD, .03, div=9)


def coarse(o):
    """What is added to it from here on gets fewer triangles, and no small bevels."""
    soft, cyl, box = o.soft, o.cyl, o.box
    o.soft = lambda f, lo, hi, h, tris, *a, **k: soft(f, lo, hi, h, tris * 2 // 5, *a, **k)
    o.cyl = lambda *a, **k: cyl(*a, **{**k, "seg": 10})
    o.box = lambda c, s, col, r=0, *a, **k: box(c, s, col, 0, *a, **{**k, "div": 9})
    return o


for n_, c_ in (("red", "#b0564a"), ("blue", "#5a8fb0"), ("sand", "#d8bd8c")):
    item("props", "town_car_" + n_, reach=.35)(lambda o, c=c_: car(coarse(o), c))
item("props", "town_van", reach=.35)(lambda o: van(coarse(o)))


@item("props", reach=.35)
def town_taxi(o):
    car(coarse(o), "#e0ac3c")
    o.box((0, 1.52, -.2), (.6, .18, .24), "#fff0c8", .04, mat="Light")


def ring(o, col):
    o.lathe((0, .03, 0), [(1.55, 0), (1.3, 0.001)], col, 28, "Light")
    o.lathe((0, .03, 0), [(1.05, 0), (.97, 0.001)], col, 28, "Light")


def pin(o, col):
    o.lathe((0, 0, 0), [(0, 0), (.42, .55), (.17, .55), (.17, 1.05), (0, 1.05)], col, 4, "Light")


for n_, c_ in (("ember", EMBER), ("good", GOOD)):
    item("props", "town_ring_" + n_)(lambda o, c=c_: ring(o, c))
    item("props", "town_pin_" + n_)(lambda o, c=c_: pin(o, c))

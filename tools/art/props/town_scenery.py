"""What else the rides pass, and the marks of their goals."""
import numpy as np

from kit.catalogue import prop
from kit.palette import CHARCOAL, CORAL, CREAM, IRON, MUSTARD, TEAL, TOWN_STONE, WOOD
from kit.space import V
from kit.town import awning, pane

EMBER = "#ff7a30"
GOOD = "#3fdc8c"


def ball(model, c, r, col, squash=0.85, seg=8):
    a = np.linspace(-np.pi / 2, np.pi / 2, 6)
    model.lathe(
        c,
        [(max(r * np.cos(t), 0), r * squash * np.sin(t)) for t in a],
        col,
        seg,
        solid=lambda Q: np.linalg.norm(Q - V(*c), axis=1) - r * 0.8,
    )


def tree(model, leaf, light):
    model.cyl((0, 0, 0), (0, 2.4, 0), 0.15, "#7a5a48", 0.09, seg=6, bev=0.01)
    for c, r, col in (
        ((0, 3.2, 0), 1.25, leaf),
        ((0.7, 2.6, 0.3), 0.85, light),
        ((-0.65, 2.75, -0.25), 0.9, leaf),
        ((-0.1, 4.0, 0.1), 0.8, light),
    ):
        ball(model, c, r, col)


@prop(reach=0.7)
def town_tree(model):
    tree(model, "#5d8a63", "#78a068")


@prop(reach=0.7)
def town_tree_gold(model):
    tree(model, "#c08a45", "#d9a548")


@prop(reach=0.4)
def town_shrub(model):
    for c, r, col in (((0, 0.4, 0), 0.7, "#5d8a63"), ((0.85, 0.3, 0.15), 0.5, "#78a068"), ((-0.8, 0.3, -0.1), 0.52, "#6a955f")):
        ball(model, c, r, col, seg=7)


@prop(reach=0.4)
def town_stall(model):
    model.box((0, 0.45, 0), (2.4, 0.9, 1.0), WOOD, 0.02, div=9)
    for i, c in enumerate(("#e0803c", "#8fb055", "#c9473a", "#e8c04e")):
        model.box((-0.87 + i * 0.58, 0.98, 0), (0.5, 0.18, 0.8), c, 0.05, div=9)
    for x in (-1.2, 1.2):
        model.box((x, 1.2, -0.5), (0.07, 2.4, 0.07), IRON, 0, div=9)
    awning(model, 0, 2.5, 2.8, CORAL, 1.4, -0.6)


@prop(reach=0.2)
def town_signal(model):
    """Its lamp is drawn by the game, at the mark."""
    model.cyl((0, 0, 0), (0, 2.2, 0), 0.06, "#3f4a55", seg=6)
    model.box((0, 2.5, 0), (0.5, 0.98, 0.26), CHARCOAL, 0.06, div=9)
    model.mark("Lens", (0, 2.5, 0.22))


@prop(ground=False, reach=0.5)
def town_parapet(model):
    """One side of a bridge, 36 m along X from its middle, with piers down to the water."""
    model.box((0, 0.05, 0), (36, 1.1, 0.4), TOWN_STONE, 0, div=4.5, top=CREAM)
    for x in np.linspace(-17.6, 17.6, 7):
        model.box((x, -0.8, 0), (0.9, 3.4, 0.9), "#a39480", 0.04, div=9, top=CREAM)


@prop(ground=False, reach=0.4)
def town_boat(model):
    model.box((0, 0.2, 0), (7, 1.0, 2.4), TEAL, 0.4, div=3, top="#b48a62")
    model.box((-1.2, 1.2, 0), (2.4, 1.2, 1.6), CREAM, 0.08, div=9, top=CORAL)
    model.cyl((-1.6, 1.8, 0), (-1.6, 2.6, 0), 0.22, CHARCOAL, seg=8)
    for s in (0, 180):
        model.at(-1.2, 0, 0, s)
        pane(model, 0, 1.15, 1.6, 0.4, 0.82, "#ffc27a", "Window_Lit")
    model.at()
    model.box((1.6, 1.0, 0), (1.6, 0.7, 1.3), MUSTARD, 0.03, div=9)


def ring(model, col):
    model.lathe((0, 0.03, 0), [(1.55, 0), (1.3, 0.001)], col, 28, "Light")
    model.lathe((0, 0.03, 0), [(1.05, 0), (0.97, 0.001)], col, 28, "Light")


def pin(model, col):
    model.lathe((0, 0, 0), [(0, 0), (0.42, 0.55), (0.17, 0.55), (0.17, 1.05), (0, 1.05)], col, 4, "Light")


@prop()
def town_ring_ember(model):
    ring(model, EMBER)


@prop()
def town_ring_good(model):
    ring(model, GOOD)


@prop()
def town_pin_ember(model):
    pin(model, EMBER)


@prop()
def town_pin_good(model):
    pin(model, GOOD)

"""The houses that the rides pass. They are seen from above and at speed, so they are made of few triangles."""
from functools import partial

import numpy as np

from kit.catalogue import prop
from kit.palette import CHARCOAL, CORAL, CREAM, MUSTARD, TEAL, TOWN_STONE, WOOD
from kit.space import V, turned
from kit.town import awning, pane

FLOOR = 2.8
HOUSES = dict(
    a=("#c98f68", 2, "#8a4a3c", TEAL, True, None),
    b=("#d9c39c", 3, None, CORAL, True, None),
    c=("#6f9490", 2, "#4a5560", MUSTARD, False, CREAM),
    d=("#b56a55", 3, "#4a5560", CHARCOAL, False, None),
    e=("#d6ab62", 2, "#96523e", TEAL, False, TEAL),
    f=("#8b9aa8", 2, None, "#5d8a63", True, None),
)


def window(model, x, y, z, lit, w=1.05, h=1.45, shutter=None):
    if shutter:
        pane(model, x, y, w + 1.0, h, z + 0.02, shutter)
    pane(model, x, y - 0.1, w + 0.2, h + 0.2, z + 0.04, CREAM)
    for s in (-1, 1):
        pane(model, x + s * (w / 4 + 0.012), y, w / 2 - 0.05, h, z + 0.07, "#ffc27a" if lit else "#36525e", "Window_Lit" if lit else "Prop")


def walls(model, w, d, floors, wall, seed, shutter=None, base="#857a74"):
    """A block whose front stands on the origin, with windows to the street and to both sides."""
    rng, h = np.random.default_rng(seed), floors * FLOOR + 0.5
    model.box((0, h / 2, -d / 2), (w, h, d), wall, 0, div=2.8, back=False)
    model.box((0, 0.2, -d / 2), (w + 0.12, 0.8, d + 0.12), base, 0, div=4, back=False)
    model.box((0, FLOOR + 0.25, -d / 2), (w + 0.16, 0.16, d + 0.16), CREAM, 0, div=9, solid=False, back=False)
    for x, z, turn, span in ((0, 0, 0, w), (w / 2, -d / 2, 90, d), (-w / 2, -d / 2, -90, d)):
        model.at(x, 0, z, turn)
        n = int(span / 2.5)
        for f in range(0 if turn else 1, floors):
            for i in range(n):
                window(model, (i + 0.5 - n / 2) * span / n, f * FLOOR + 1.0, 0, rng.random() < 0.36, shutter=shutter)
    model.at()
    return h


def roof(model, w, d, h, col, wall, rise=2.3):
    """Its ridge runs away from the street, so the gable shows."""
    a, run = np.degrees(np.arctan2(rise, w / 2)), np.hypot(rise, w / 2)
    for s in (-1, 1):
        model.box((s * (w / 4 + 0.1), h + rise / 2, -d / 2), (run + 0.35, 0.22, d + 0.7), col, 0, turned("z", -s * a), div=5)
    model.add(np.array([V(-w / 2, h, 0), V(w / 2, h, 0), V(0, h + rise, 0)]), np.tile(V(0, 0, 1), (3, 1)), np.array([[0, 1, 2]]), wall)
    model.lathe((0, h + rise * 0.36, 0.03), [(0.42, 0), (0, 0.02)], CREAM, 10, axis=(0, 0, 1))
    model.box((w * 0.24, h + rise * 0.85, -d * 0.4), (0.7, 1.7, 0.9), "#8a5a48", 0, div=9, top=CHARCOAL)


def flat_roof(model, w, d, h):
    model.box((0, h + 0.1, -d / 2), (w + 0.4, 0.4, d + 0.4), CREAM, 0, div=5, top="#6d6a68")
    model.box((-w * 0.2, h + 0.8, -d * 0.5), (1.8, 1.1, 1.6), "#8c8578", 0, div=9)


def door(model, x, col, w=1.15):
    pane(model, x, 0.1, w + 0.3, 2.4, 0.08, CREAM)
    pane(model, x, 0.1, w, 2.25, 0.11, col)
    pane(model, x, 1.6, w * 0.55, 0.5, 0.14, "#ffc27a", "Window_Lit")
    model.box((x, 0.12, 0.3), (w + 0.6, 0.24, 0.6), TOWN_STONE, 0, div=9)


def house(model, wall, floors, top, accent, shop=False, shutter=None, seed=0):
    h = walls(model, 8, 8, floors, wall, seed, shutter)
    roof(model, 8, 8, h, top, wall) if top else flat_roof(model, 8, 8, h)
    door(model, 2.6 if shop else 0, accent)
    if shop:
        pane(model, -1.1, 0.7, 4.7, 1.8, 0.08, accent)
        for x in (-2.2, 0):
            pane(model, x, 0.85, 2.05, 1.5, 0.11, "#ffc27a", "Window_Lit")
        awning(model, -1.1, 3.0, 5, accent)
    else:
        for x in (-2.65, 2.65):
            window(model, x, 1.0, 0, seed % 2 == (x > 0), shutter=shutter)
            model.box((x, 0.85, 0.2), (1.3, 0.26, 0.3), WOOD, 0, div=9, top="#6f9a5e")


def numbered_house(model, looks, seed):
    house(model, *looks, seed=seed)


for seed, (letter, looks) in enumerate(HOUSES.items()):
    prop(f"town_house_{letter}", reach=0.9)(partial(numbered_house, looks=looks, seed=seed))


@prop(reach=0.9)
def town_green_door(model):
    h = walls(model, 10, 8, 3, "#b9a48c", 14)
    roof(model, 10, 8, h, "#4a5560", "#b9a48c", 2.8)
    door(model, 0, "#1f9a55", 1.6)
    for x in (-3.3, 3.3):
        window(model, x, 1.0, 0, False, shutter="#2f7f52")
    model.box((0, 2.75, 0.5), (2.6, 0.14, 1.1), "#2f7f52", 0.03)
    model.lamp((1.3, 2.3, 0.5), 5, 1.6, glow=0.7)


@prop(reach=0.9)
def town_hospital(model):
    h = walls(model, 20, 9, 4, "#d5dad2", 3)
    flat_roof(model, 20, 9, h)
    model.box((0, 3.2, 1.5), (7, 0.4, 3), TEAL, 0.05, div=4)
    for x in (-3.1, 3.1):
        model.cyl((x, 0, 2.6), (x, 3, 2.6), 0.14, CREAM, seg=8)
    for x in (-7.5, -5, -1.1, 1.1, 5, 7.5):
        pane(model, x, 0.15 if abs(x) < 2 else 1, 2, 2.5 if abs(x) < 2 else 1.5, 0.1, "#e6fff4", "Light")
    model.box((0, 5.0, 0.3), (2.6, 2.6, 0.4), TEAL, 0.1, div=9)
    for x, w, hh in ((-0.55, 0.4, 1.7), (0.55, 0.4, 1.7), (0, 0.7, 0.38)):
        pane(model, x, 5 - hh / 2, w, hh, 0.52, "#ffffff", "Light")
    model.lamp((0, 2.7, 3.2), 11, 2.2, "#cfffee", 1.2)


@prop(reach=0.9)
def town_bank(model):
    model.at(0, 0, -2)
    model.box((0, 4, -4), (15, 8, 8), "#d8ccb4", 0, div=3)
    pane(model, 0, 0.6, 2.4, 3.6, 0.05, "#553a30")
    for x in (-4.8, -2.6, 2.6, 4.8):
        window(model, x, 2, 0, False, 1.1, 3.2)
    model.at()
    for i in range(3):
        model.box((0, 0.1 + i * 0.2, -1.2 - i * 0.2), (15 - i * 0.4, 0.2, 3.2 - i * 0.4), TOWN_STONE, 0, div=5)
    for x in np.linspace(-6.3, 6.3, 6):
        model.cyl((x, 0.6, -0.7), (x, 7.4, -0.7), 0.45, CREAM, 0.38, seg=10)
    model.box((0, 7.8, -5), (15.4, 0.9, 10.2), CREAM, 0, div=5)
    roof(model, 15, 10, 8.2, "#6f9490", "#d8ccb4", 2.2)


@prop(reach=0.9)
def town_garage(model):
    model.box((0, 2.2, -4), (11, 4.4, 8), "#7d6a5e", 0, div=2)
    roof(model, 11, 8, 4.4, "#55504e", "#7d6a5e", 1.7)
    pane(model, 0, 0, 5.2, 3.6, 0.04, CHARCOAL)
    pane(model, 0, 0, 4.6, 1.9, 0.07, "#ffb25c", "Light")
    for i in range(4):
        pane(model, 0, 1.9 + i * 0.38, 4.6, 0.34, 0.1, "#9a5a44")
    model.lamp((0, 3.9, 0.7), 8, 2, glow=0.9)

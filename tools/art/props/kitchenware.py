"""Cups, pots and tins."""
import numpy as np

from kit.catalogue import prop
from kit.details import arc, blob, disc, scrawl, spot
from kit.handwriting import bow
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, FLOUR, STEEL, WALNUT, WHITE
from kit.prison import dish, pot
from kit.sdf import cuboid, ellipsoid, smin
from kit.space import V, turned


@prop(reach=0.06)
def bottle(model):
    """Something to throw (the ranged attack)."""
    model.lathe(
        (0, 0, 0),
        [(0, 0), (0.034, 0), (0.037, 0.01), (0.037, 0.13), (0.014, 0.19), (0.013, 0.245), (0.016, 0.25), (0.016, 0.262), (0, 0.262)],
        "#5f8a6a",
        12,
    )
    model.lathe((0, 0.045, 0), [(0.0375, 0), (0.0385, 0.002), (0.0385, 0.060), (0.0375, 0.062)], CREAM, 12)


@prop(ground=False, reach=0.03)
def spoon(model):
    model.tube([(0, -0.02, 0.012), (0, 0.10, 0.016), (0, 0.15, 0.012)], (0.008, 0.005, 0.005), "#dfe6e4", 6, "Metal")
    blob(model, (0, 0.18, 0.012), (0.026, 0.038, 0.009), "#dfe6e4")


@prop(ground=False, reach=0.08)
def soup_pot(model):
    pot(model, (0, -0.13, 0), 0.16, 0.24)


@prop(reach=0.06)
def soup_bowl(model):
    dish(model, (0, 0, 0), 0.09, "#d98f3f")


@prop(reach=0.08)
def sieve(model):
    model.lathe((0, 0, 0), [(0, 0), (0.3, 0), (0.2, 0.012), (0, 0.014)], FLOUR, 9)
    model.lathe((0, 0.01, 0), [(0.19, 0), (0.2, 0.07), (0.185, 0.07), (0.18, 0.01)], "#c9793f", 20)
    spot(model, (0, 0.025, 0), 0.185, "#66726f", (0, 1, 0), seg=20)
    model.box((0.29, 0.065, 0), (0.2, 0.012, 0.035), "#c9793f", 0.005)
    blob(model, (-0.04, 0.03, 0.03), (0.12, 0.045, 0.1), FLOUR)


@prop(reach=0.12)
def flour_sack(model):
    model.soft(
        lambda P: smin(cuboid(P, V(0, 0.23, 0), V(0.2, 0.23, 0.12), 0.08), ellipsoid(P, (0, 0.5, 0), (0.09, 0.07, 0.06)), 0.05),
        (-0.3, -0.05, -0.2),
        (0.3, 0.65, 0.2),
        0.025,
        420,
        "#d8c39a",
    )
    model.cyl((0, 0.465, 0), (0, 0.485, 0), 0.085, WALNUT, seg=10)
    for row, word in enumerate(("TOP", "SHELF", "BOOKS")):
        write(model, word, (0, 0.33 - row * 0.085, 0.124), 0.052, "#96343a")


@prop(reach=0.05)
def list_mug(model):
    """Wren's, with its two items."""
    model.lathe((0, 0, 0), [(0, 0), (0.045, 0), (0.05, 0.11), (0.043, 0.11), (0.042, 0.08), (0, 0.08)], WHITE, 16)
    arc(model, (0.05, 0.055, 0), 0.03, -90, 90, 0.008, WHITE)
    for y, w in ((0.075, 0.026), (0.045, 0.04)):
        scrawl(model, -0.026, y, 0.05, (0.006,), 0.028, CORAL)
        scrawl(model, -0.014, y, 0.0505, (w,), 0.018)


@prop(ground=False, reach=0.05)
def colander(model):
    """Worn as a hat: a child of the Head bone."""
    c, r = V(0, 0.235, 0.005), 0.195
    t = np.radians(np.linspace(0, 90, 7))
    model.lathe(c, [(0, 0.02), (r + 0.022, 0), (r + 0.022, 0.008)] + list(zip(r * np.cos(t), 0.01 + r * np.sin(t))), "#c3cdca", 18, "Metal")
    model.lathe(c + V(0, r - 0.012, 0), [(0.07, 0), (0.085, 0.045), (0.075, 0.045), (0, 0.02)], STEEL, 12, "Metal")
    for lift, count in ((14, 22), (31, 18), (48, 12)):
        for a in np.linspace(0, 2 * np.pi, count, endpoint=False):
            out = turned("y", np.degrees(a) + lift) @ V(0, np.sin(np.radians(lift)), np.cos(np.radians(lift)))
            disc(model, c + V(0, 0.01, 0) + out * (r + 0.001), 0.008, CHARCOAL, out, seg=6)
    for s in (-1, 1):
        model.tube([c + V(s * (r + y), 0, x) for x, y in bow(0, 0.01, 0.055, 0, 180, 7)], 0.007, STEEL, 5, "Metal")


@prop(reach=0.04)
def coffee_cup(model):
    model.lathe((0, 0, 0), [(0, 0), (0.034, 0), (0.042, 0.085), (0.037, 0.085), (0.036, 0.07)], CREAM, 12)
    disc(model, (0, 0.072, 0), 0.037, "#3f2618", seg=12)
    model.tube([(0.038 + y, 0.045 + x, 0) for x, y in bow(0, 0, 0.026, 0, 180, 6)], 0.006, CREAM, 5)


@prop(ground=False, reach=0.02)
def pink_drink(model):
    """A tall glass with an umbrella. Scale Drink along Y to empty it."""
    model.lathe((0, 0, 0), [(0, 0), (0.034, 0), (0.042, 0.19), (0.040, 0.19)], "#e8f4f2", 12, "Glass")
    model.lathe((0, 0, 0), [(0, 0), (0.035, 0), (0.035, 0.012), (0, 0.012)], "#cfdad6", 12)
    model.tube([(0.005, 0.02, 0), (0.055, 0.27, 0)], 0.0022, CREAM, 4)
    model.lathe((0.050, 0.245, 0), [(0, 0.005), (0.062, 0), (0, 0.03)], "#e8b53e", 8, axis=(0.3, 1, 0.15))
    model.part_node("Drink", (0, 0.012, 0))
    model.lathe((0, 0.012, 0), [(0, 0), (0.032, 0), (0.038, 0.155), (0, 0.155)], "#f27fa5", 12, "Screen")
    model.part_node(None, (0, 0, 0))


@prop(reach=0.04)
def butter_dish(model):
    model.box((0, 0.007, 0), (0.20, 0.014, 0.13), "#9cc0b4", 0.006)
    model.box((0, 0.036, 0), (0.14, 0.046, 0.08), "#f5dc86", 0.008)


@prop(reach=0.05)
def biscuit_tin(model):
    model.lathe((0, 0, 0), [(0, 0), (0.125, 0), (0.125, 0.085), (0, 0.085)], "#3a6a8c", 20)
    model.lathe((0, 0.025, 0), [(0.127, 0), (0.127, 0.02)], CREAM, 20)
    model.lathe((0, 0.075, 0), [(0.132, 0), (0.132, 0.025), (0.12, 0.03)], "#c9a860", 20, "Metal")
    model.lathe((0, 0.105, 0), [(0.12, 0), (0, 0.004)], "#3a6a8c", 20)
    for a in np.linspace(0, 2 * np.pi, 6)[:-1]:
        model.lathe((0.06 * np.sin(a), 0.108, 0.06 * np.cos(a)), [(0.026, 0), (0, 0.003)], "#e3c07a", 8)


@prop(reach=0.05)
def thermos(model):
    model.lathe((0, 0, 0), [(0, 0), (0.048, 0), (0.048, 0.21), (0.036, 0.23)], "#96343a", 12)
    for y in (0.05, 0.11, 0.17):
        model.lathe((0, y, 0), [(0.049, 0), (0.049, 0.012)], CHARCOAL, 12)
    model.lathe((0, 0.22, 0), [(0.044, 0), (0.038, 0.07), (0, 0.072)], CREAM, 12)


@prop(reach=0.04)
def egg_timer(model):
    model.soft(lambda P: ellipsoid(P, (0, 0.058, 0), (0.05, 0.068, 0.05)), (-0.07, -0.03, -0.07), (0.07, 0.15, 0.07), 0.01, 240, "#f6efe2")
    model.lathe((0, 0.052, 0), [(0.051, 0), (0.051, 0.004)], CHARCOAL, 16)
    model.box((0, 0.070, 0.049), (0.008, 0.02, 0.004), "#d9452f", 0, solid=False)

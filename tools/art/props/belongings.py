"""What people wear, carry and put down."""
import numpy as np

from kit.catalogue import prop
from kit.details import FORWARD, ball, ring
from kit.figure.looks import Looks
from kit.figure.skull import head_shape
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, DARKWOOD, IRON, WHITE
from kit.sdf import capsule, cuboid, ellipsoid, smax, smin
from kit.space import V, turned

RED = "#c23a30"


def stocking_foot(P):
    return smin(
        capsule(P, V(0, 0.25, -0.02), V(0.05, 0.40, -0.03), 0.10, 0.062),
        capsule(P, V(0.05, 0.40, -0.03), V(0.21, 0.37, 0), 0.062, 0.048),
        0.03,
    )


@prop(ground=False, reach=0.05)
def stocking_mask(model):
    """A Christmas stocking with eye holes. Parent it to the bone Head, and hide the hair."""
    head, neck = head_shape(Looks()), V(0, 1.465, -0.002)

    def f(P):
        d = smin(smin(head(P + neck) - 0.011, stocking_foot(P), 0.05), capsule(P, V(0, -0.03, 0.01), V(0, 0.05, 0.02), 0.09, 0.10), 0.03)
        d = smin(d, ellipsoid(P, (0, 0.102, 0.152), (0.03, 0.03, 0.03)), 0.04)  # the nose
        for s in (-1, 1):
            d = smax(d, -ellipsoid(P, (s * 0.056, 0.148, 0.14), (0.040, 0.034, 0.09)), 0.004)
        return d

    model.soft(f, (-0.2, -0.15, -0.2), (0.3, 0.5, 0.24), 0.009, 1500, RED)
    model.soft(
        lambda P: ellipsoid(P, (0.225, 0.368, 0.002), (0.046, 0.052, 0.052)), (0.15, 0.29, -0.08), (0.3, 0.45, 0.08), 0.012, 120, "#f6efe2"
    )
    model.lathe((0, -0.075, 0.012), [(0.085, 0), (0.118, 0.012), (0.122, 0.05), (0.09, 0.068)], "#f6efe2", 16, axis=(0, 1, 0.2))


@prop(ground=False, reach=0.04)
def stocking(model):
    """The same, hanging from a hand."""
    model.soft(
        lambda P: smin(
            cuboid(P, V(0, -0.24, 0), V(0.075, 0.22, 0.016), 0.015), cuboid(P, V(0.06, -0.45, 0), V(0.13, 0.06, 0.016), 0.015), 0.04
        ),
        (-0.12, -0.56, -0.05),
        (0.24, 0.02, 0.05),
        0.012,
        260,
        RED,
    )
    model.box((0, -0.03, 0), (0.175, 0.08, 0.045), "#f6efe2", 0.018)
    model.box((0.17, -0.45, 0), (0.06, 0.122, 0.038), "#f6efe2", 0.016)
    for x in (-0.034, 0.034):
        model.lathe((x, -0.19, 0.018), [(0.022, 0), (0, 0.001)], "#1c1715", 10, axis=FORWARD)


@prop(ground=False, reach=0.03)
def pistol(model):
    """The barrel points up."""
    model.box((0, 0.11, 0), (0.036, 0.21, 0.03), "#3d474a", 0.008, mat="Metal")
    model.box((0.06, 0.025, 0), (0.12, 0.046, 0.032), DARKWOOD, 0.01, turned("z", -12))
    model.tube(ring((0.036, 0.075, 0), 0.022, 9), 0.004, IRON, 4, closed=True)


@prop(ground=False, reach=0.02)
def gerald_badge(model):
    model.box((0, 0, 0), (0.115, 0.036, 0.006), "#f6efe2", 0.002)
    write(model, "GERALD", (0, 0, 0.004), 0.017, CHARCOAL)


@prop(reach=0.1)
def gate_things(model):
    """For warehouse_gate: a camera, and a dog bowl without a dog."""
    model.lathe((1.15, 0, -1.2), [(0.19, 0), (0.15, 0.09), (0.13, 0.09), (0.12, 0.03), (0, 0.03)], CORAL, 14)
    model.tube([(-1.95, 2.3, -2.3), (-1.95, 2.3, -2.0)], 0.025, IRON, 5)
    model.box((-1.9, 2.36, -1.92), (0.16, 0.14, 0.36), WHITE, 0.02, turned("y", 25) @ turned("x", 20))
    ball(model, (-1.825, 2.295, -1.76), 0.05, CHARCOAL)


@prop(ground=False, reach=0.06)
def guitar(model):
    """Stands on its origin, strings towards +Z."""
    for y, r, d in ((0.19, 0.19, 0.09), (0.42, 0.145, 0.088)):
        model.lathe((0, y, -0.045), [(0, 0), (r, 0), (r, d)], "#6b3f2a", 20, axis=FORWARD)
        model.lathe((0, y, d - 0.045), [(r, 0), (0, 0.001)], "#d9a05a", 20, axis=FORWARD)
    model.lathe((0, 0.38, 0.047), [(0.05, 0), (0, 0.001)], "#2a1d18", 14, axis=FORWARD)
    model.box((0, 0.68, 0.04), (0.052, 0.48, 0.026), DARKWOOD, 0.006)
    model.box((0, 0.98, 0.036), (0.075, 0.15, 0.022), "#6b3f2a", 0.008)
    model.box((0, 0.18, 0.05), (0.12, 0.025, 0.012), DARKWOOD, 0.003)
    for x in (-0.016, -0.005, 0.005, 0.016):
        model.box((x, 0.56, 0.056), (0.002, 0.76, 0.002), CREAM, 0, solid=False)


@prop(ground=False, reach=0.1)
def lap_coat(model):
    """A coat over the knees of somebody in M_Sit_Bed; the origin is the bed's."""

    def f(P):
        body = smin(cuboid(P, V(0, 0.55, 0.18), V(0.40, 0.03, 0.48), 0.03), ellipsoid(P, (0, 0.60, 0.12), (0.27, 0.17, 0.52)), 0.09)
        for s in (-1, 1):
            body = smin(body, ellipsoid(P, (s * 0.135, 0.61, 0.49), (0.10, 0.185, 0.12)), 0.05)
        return body - 0.007 * np.sin(P[:, 0] * 16 + P[:, 2] * 9)

    model.soft(f, (-0.55, 0.4, -0.55), (0.55, 0.9, 0.8), 0.035, 700, "#b98a4a")
    for z in (-0.02, 0.14, 0.30):
        model.lathe((0.03, 0.772 - 0.25 * (z - 0.12) ** 2, z), [(0.018, 0), (0, 0.008)], CHARCOAL, 8)


@prop(reach=0.08)
def folded_coat(model):
    """The one that Swann holds up for Ottilie."""
    for k in range(2):
        model.box((0, 0.022 + k * 0.042, 0), (0.40 - 0.02 * k, 0.046, 0.28), "#b98a4a", 0.02)
    for s in (-1, 1):
        model.box((s * 0.06, 0.09, -0.10), (0.12, 0.014, 0.07), "#a0763d", 0.006, turned("y", s * 24), solid=False)
    for z in (-0.02, 0.04, 0.10):
        model.lathe((0, 0.086, z), [(0.013, 0), (0, 0.006)], CHARCOAL, 8)


@prop(reach=0.05)
def handbag(model):
    model.box((0, 0.085, 0), (0.26, 0.17, 0.10), "#5a2f3f", 0.03)
    model.box((0, 0.165, 0), (0.20, 0.014, 0.05), "#d9b25c", 0.005, mat="Metal")
    model.lathe((0, 0.18, 0), [(0.013, 0), (0.013, 0.012), (0, 0.018)], "#d9b25c", 8, "Metal")
    model.tube(ring((0, 0.165, 0), 0.085, 13)[:7], 0.009, "#43222f", 5)


@prop(reach=0.06)
def cardigan(model):
    """Wren's, folded."""
    model.box((0, 0.02, 0), (0.14, 0.04, 0.21), "#8d9692", 0.016)
    for s in (-1, 1):
        model.box((s * 0.072, 0.028, 0), (0.036, 0.04, 0.19), "#98a19d", 0.016)
        model.tube([(s * 0.04, 0.042, -0.10), (0, 0.042, -0.02)], 0.006, "#737c79", 4)
    for z in (0, 0.035, 0.07):
        model.lathe((0, 0.04, z), [(0.008, 0), (0, 0.004)], "#b9805f", 8)


@prop(ground=False, reach=0.03)
def shaving_foam(model):
    """On one cheek and the chin, for the grip "head"."""
    head, neck = head_shape(Looks()), V(0, 1.465, -0.002)

    def f(P):
        own = P + V(0, 0.24, 0)
        cheek = smax(head(own + neck) - 0.015, ellipsoid(own, (0.07, 0.04, 0.07), (0.085, 0.058, 0.11)), 0.014)
        return smax(cheek, -ellipsoid(own, (0, 0.064, 0.15), (0.036, 0.02, 0.06)), 0.008)

    model.soft(f, (-0.06, -0.3, -0.06), (0.2, -0.1, 0.2), 0.006, 400, WHITE)


@prop(ground=False, reach=0.02)
def spectacles(model):
    a = np.linspace(0, 2 * np.pi, 13)
    for s in (-1, 1):
        model.tube(np.stack([s * 0.038 + 0.028 * np.sin(a), 0.028 * np.cos(a), 0 * a], 1), 0.0035, "#c9a860", 4, closed=True)
        model.tube([(s * 0.066, 0.005, 0), (s * 0.07, 0.005, -0.11)], 0.003, "#c9a860", 4)
    model.tube([(-0.011, 0.008, 0), (0.011, 0.008, 0)], 0.003, "#c9a860", 4)

"""The dog, in each of its poses."""
import numpy as np

from kit.catalogue import prop
from kit.details import upright_disc
from kit.handwriting import display
from kit.palette import CORAL, DARKWOOD, STEEL
from kit.sdf import capsule, ellipsoid, smin
from kit.space import V, turned

FUR = "#80583c"


@prop(reach=0.15)
def dog(model):
    """Scruffy, brown, one ear up, one undecided. Head and Tail turn about their joints."""
    br, dk = "#80583c", "#5e4030"
    lump = lambda P: 0.006 * np.sin(P[:, 0] * 95) * np.sin(P[:, 1] * 80 + 1) * np.sin(P[:, 2] * 85)

    def body(P):
        A = P.copy()
        A[:, 0] = np.abs(A[:, 0])
        d = smin(ellipsoid(P, (0, 0.33, -0.02), (0.105, 0.105, 0.22)), ellipsoid(P, (0, 0.36, 0.13), (0.090, 0.110, 0.10)), 0.08)
        for z, b in ((0.13, 0.0), (-0.16, -0.02)):
            d = smin(d, capsule(A, V(0.062, 0.29, z), V(0.066, 0.045, z + b), 0.045, 0.028), 0.04)
            d = smin(d, ellipsoid(A, (0.066, 0.028, z + b + 0.022), (0.030, 0.028, 0.045)), 0.02)
        return d + lump(P)

    model.soft(body, (-0.18, -0.02, -0.30), (0.18, 0.50, 0.28), 0.022, 900, br)
    model.part_node("Head", (0, 0.43, 0.16))

    def head(P):
        d = smin(ellipsoid(P, (0, 0.53, 0.215), (0.088, 0.082, 0.090)), ellipsoid(P, (0, 0.495, 0.305), (0.046, 0.040, 0.062)), 0.05)
        d = smin(d, capsule(P, V(0, 0.40, 0.14), V(0, 0.50, 0.19), 0.062, 0.060), 0.05)
        d = smin(
            d,
            smin(ellipsoid(P, (0.030, 0.455, 0.325), (0.02, 0.03, 0.025)), ellipsoid(P, (-0.030, 0.455, 0.325), (0.02, 0.03, 0.025)), 0.02),
            0.03,
        )
        return d + lump(P)

    model.soft(head, (-0.15, 0.34, 0.06), (0.15, 0.65, 0.42), 0.0175, 700, br)
    model.soft(
        lambda P: smin(
            capsule(P, V(0.060, 0.585, 0.205), V(0.085, 0.690, 0.195), 0.030, 0.010),
            capsule(P, V(-0.062, 0.585, 0.205), V(-0.105, 0.625, 0.215), 0.030, 0.020),
            0.001,
        ),
        (-0.16, 0.55, 0.15),
        (0.14, 0.72, 0.26),
        0.0125,
        220,
        dk,
    )
    model.soft(
        lambda P: smin(
            capsule(P, V(-0.105, 0.625, 0.215), V(-0.118, 0.560, 0.235), 0.022, 0.010),
            ellipsoid(P, (0, 0.508, 0.366), (0.017, 0.013, 0.012)),
            0.001,
        ),
        (-0.16, 0.48, 0.19),
        (0.05, 0.66, 0.39),
        0.011,
        140,
        "#2a1d18",
    )
    for s in (-1, 1):
        model.lathe((s * 0.036, 0.545, 0.292), [(0.0135, 0), (0.010, 0.008), (0, 0.011)], "#140e0c", 8, axis=(s * 0.35, 0.1, 1))
        model.lathe((s * 0.036 + 0.004, 0.550, 0.302), [(0.0036, 0), (0, 0.002)], "#ffffff", 5, "Light", axis=(s * 0.35, 0.1, 1))
    model.part_node("Tail", (0, 0.38, -0.22))
    model.soft(
        lambda P: smin(
            capsule(P, V(0, 0.37, -0.21), V(0.01, 0.47, -0.30), 0.026, 0.030),
            capsule(P, V(0.01, 0.47, -0.30), V(0.02, 0.56, -0.28), 0.030, 0.012),
            0.03,
        )
        + lump(P),
        (-0.08, 0.32, -0.38),
        (0.10, 0.62, -0.16),
        0.018,
        160,
        dk,
    )
    model.part_node(None, (0, 0, 0))
    model.lathe((0, 0.41, 0.155), [(0.072, -0.012), (0.076, 0), (0.072, 0.012)], CORAL, 14, axis=(0, 0.62, 0.55))


@prop(ground=False, reach=0.03)
def dog_lead(model):
    """Hangs from its origin, the empty collar at the end."""
    a = np.linspace(0, 2 * np.pi, 13)
    model.tube([(0, 0.02, 0), (0.012, -0.15, 0.01), (-0.008, -0.32, 0), (0, -0.46, 0)], 0.011, "#c9573a", 5)
    model.tube(np.stack([0.075 * np.sin(a), -0.535 + 0.075 * np.cos(a), 0 * a], 1), 0.013, "#c9573a", 5, closed=True)
    model.box((0, -0.46, 0), (0.03, 0.04, 0.03), STEEL, 0.006, mat="Metal")


@prop(ground=False, reach=0.02)
def dog_tag(model):
    upright_disc(model, (0, 0, 0), 0.030, "#e0b65a")
    display(model, "CAT", 0, -0.001, 0.001, 0.018, DARKWOOD)


def dog_ends(model, head, tail):
    """Head and Tail of props/dog, moved by so much, with a tongue and brows."""
    for node, offset in (("Tail", tail), ("Head", head)):
        if offset is not None:
            parts, solid, nodes = len(model.parts), len(model.solid), dict(model.nodes)
            model.at(*offset)
            dog(model)
            model.parts[parts:] = [p for p in model.parts[parts:] if p["node"] == node]
            model.nodes = {**nodes, node: model.nodes[node]}
            del model.solid[solid:]
    model.node = "Head"
    model.box((0, 0.448, 0.345), (0.030, 0.045, 0.010), "#d9707a", 0.005, turned("x", -25), solid=False)
    for s in (-1, 1):
        model.tube([(s * 0.020, 0.574, 0.286), (s * 0.038, 0.578, 0.279), (s * 0.055, 0.568, 0.273)], 0.006, "#c9a57c", 4)
    model.node = None
    model.lathe((0, 0.41, 0.155), [(0.074, -0.012), (0.080, 0), (0.074, 0.012)], CORAL, 14, axis=(0, 0.62, 0.55))
    model.at()


def mirrored(P):
    return np.concatenate([np.abs(P[:, :1]), P[:, 1:]], 1)


@prop(reach=0.15)
def dog_sits(model):
    def body(P):
        A = mirrored(P)
        d = smin(
            capsule(P, V(0, 0.13, -0.08), V(0, 0.33, 0.05), 0.115, 0.088), ellipsoid(A, (0.085, 0.085, -0.05), (0.055, 0.085, 0.11)), 0.04
        )
        d = smin(d, capsule(A, V(0.055, 0.28, 0.08), V(0.055, 0.04, 0.12), 0.040, 0.027), 0.03)
        return smin(
            d,
            np.minimum(ellipsoid(A, (0.055, 0.026, 0.14), (0.031, 0.027, 0.045)), ellipsoid(A, (0.115, 0.024, 0.05), (0.03, 0.025, 0.06))),
            0.02,
        )

    model.soft(body, (-0.2, -0.02, -0.25), (0.2, 0.48, 0.24), 0.02, 800, FUR)
    dog_ends(model, (0, -0.01, -0.09), (0, -0.31, 0.05))


@prop(reach=0.15)
def dog_lies(model):
    """As flat as a dog can decide to be."""

    def body(P):
        A = mirrored(P)
        d = smin(ellipsoid(P, (0, 0.095, -0.04), (0.12, 0.095, 0.25)), ellipsoid(A, (0.10, 0.06, -0.16), (0.055, 0.06, 0.10)), 0.04)
        return smin(d, capsule(A, V(0.085, 0.06, 0.10), V(0.10, 0.028, 0.36), 0.042, 0.029), 0.03)

    model.soft(body, (-0.2, -0.02, -0.34), (0.2, 0.24, 0.44), 0.02, 700, FUR)
    dog_ends(model, (0, -0.345, 0), (0, -0.27, -0.04))


@prop(ground=False, reach=0.1)
def dog_peeks(model):
    """The head alone, for looking out of a box. The origin is the neck."""
    dog_ends(model, (0, -0.43, -0.16), None)

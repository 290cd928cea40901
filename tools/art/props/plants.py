"""Plants."""
import numpy as np

from kit.catalogue import prop
from kit.details import ball, scrawl
from kit.handwriting import Y, Z
from kit.palette import ROSE, SAGE, WALNUT, WHITE
from kit.sdf import ellipsoid, smin
from kit.space import V, smoothstep, turned


@prop(reach=0.2)
def plant(model):
    model.lathe((0, 0, 0), [(0, 0), (0.12, 0), (0.16, 0.26), (0.145, 0.27), (0.135, 0.22), (0, 0.22)], "#9a5f48", 14)
    for k in range(9):
        a = k * 2.4
        h = 0.62 + 0.22 * np.sin(k * 1.7)
        r = 0.20 + 0.05 * np.cos(k * 2.1)
        p = V(np.sin(a) * r, h, np.cos(a) * r)
        model.tube([(0, 0.22, 0), (p * V(0.4, 0.75, 0.4)), p * V(0.85, 0.98, 0.85)], 0.006, "#5f7a4f", 4)
        R = turned("y", np.degrees(a)) @ turned("x", 55)
        model.soft(
            lambda P, p=p, R=R: ellipsoid(P, p, (0.075, 0.018, 0.15), R), p - 0.2, p + 0.2, 0.034, 90, "#6f9460" if k % 2 else "#86a86c"
        )


@prop(reach=0.6)
def tree(model):
    model.tube([(0, 0, 0), (0.02, 0.9, 0.02), (-0.04, 1.7, 0), (0.03, 2.5, 0.05)], np.array([0.13, 0.10, 0.085, 0.05]), "#7a5a48", 8)
    model.tube([(-0.02, 1.6, 0), (0.42, 2.3, 0.10)], np.array([0.055, 0.03]), "#7a5a48", 6)
    model.tube([(-0.03, 1.75, 0), (-0.45, 2.4, -0.08)], np.array([0.05, 0.03]), "#7a5a48", 6)

    def f(P):
        d = None
        for c, r in (
            ((0, 3.05, 0), 0.80),
            ((0.58, 2.72, 0.15), 0.58),
            ((-0.60, 2.78, -0.10), 0.60),
            ((0.10, 2.55, 0.48), 0.48),
            ((-0.05, 2.6, -0.50), 0.50),
            ((0.15, 3.60, 0.05), 0.50),
        ):
            e = ellipsoid(P, c, (r, r * 0.86, r))
            d = e if d is None else smin(d, e, 0.16)
        return d - 0.035 * np.sin(P[:, 0] * 8) * np.sin(P[:, 1] * 9) * np.sin(P[:, 2] * 8)

    model.soft(f, (-1.4, 1.8, -1.3), (1.4, 4.3, 1.3), 0.14, 1100, "#7d9a62")
    p = model.parts[-1]
    up = smoothstep(2.1, 3.9, p["pos"][:, 1])[:, None]
    p["col"] = p["col"] * (0.66 + 0.5 * up) * (1 + V(0.16, 0.02, -0.12) * up)


@prop(reach=0.08)
def severance_plant(model):
    model.lathe((0, 0, 0), [(0, 0), (0.06, 0), (0.085, 0.13), (0.075, 0.135), (0.07, 0.115), (0, 0.115)], "#b5684c", 12)
    for k in range(9):
        s, c, h, r = np.sin(k * 2.4), np.cos(k * 2.4), 0.3 + 0.07 * np.sin(k * 1.7), 0.12 + 0.03 * np.cos(k * 2.1)
        model.tube(
            [(0, 0.11, 0), (s * r * 0.2, h * 0.68, c * r * 0.2), (s * r * 0.6, h * 0.92, c * r * 0.6), (s * r, h, c * r)],
            (0.004, 0.006, 0.03, 0.003),
            ("#86a86c", "#6f9460")[k % 2],
            5,
        )
    model.box((0, 0.17, 0.085), (0.11, 0.07, 0.003), WHITE, 0, solid=False)
    scrawl(model, -0.042, 0.187, 0.0875, (0.055, 0.084, 0.04), 0.017)


@prop(reach=0.2)
def wedding_arch(model):
    for k in range(23):
        a = k / 22 * np.pi
        ball(model, (1.15 * np.cos(a), 1.5 + 1.0 * np.sin(a), 0.05 * (k % 2)), 0.13, (WHITE, ROSE, SAGE)[k % 3], 6)
    for s in (-1, 1):
        model.cyl((s * 1.15, 0, 0), (s * 1.15, 1.5, 0), 0.04, WHITE, seg=6)


@prop(reach=0.2)
def palm(model):
    """In a tub. Crown turns about its foot, for when it has had enough."""
    model.lathe((0, 0, 0), [(0, 0), (0.17, 0), (0.23, 0.46), (0.21, 0.46), (0.20, 0.41), (0, 0.41)], "#8a6a3c", 14)
    model.part_node("Crown", (0, 0.42, 0))
    top = V(0.04, 1.42, 0)
    model.tube([(0, 0.40, 0), (0.04, 0.9, 0), top], (0.045, 0.034, 0.028), WALNUT, 7)
    for k in range(9):
        out, rise = turned("y", k * 40) @ Z, 0.22 + 0.14 * (k % 2)
        t = np.linspace(0, 1, 6)
        model.tube(
            [top + out * 0.55 * q + Y * (rise * 2.2 * q - 0.75 * q * q) for q in t],
            (0.008, 0.035, 0.055, 0.052, 0.034, 0.003),
            (SAGE, "#7da07a")[k % 2],
            4,
        )
    model.part_node(None, (0, 0, 0))

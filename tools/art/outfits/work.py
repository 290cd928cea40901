"""What people wear to work."""
import numpy as np

from kit.catalogue import outfit
from kit.figure.detail import DETAIL
from kit.figure.garments import (
    ARMLEN,
    CHARCOAL,
    CREAM,
    MUSTARD,
    PETROL,
    TERRA,
    arms,
    bow_tie,
    collar,
    dots,
    inner,
    leg_skin,
    legs,
    mixc,
    neckband,
    ribbed,
    ribbon,
    shoes,
    skirt,
    solid,
    tag,
    tie,
    top,
)
from kit.sdf import edged, ellipsoid, overlap, union
from kit.space import folded, smoothstep


@outfit(closet=True)
def office(body, colors):
    col = colors.get("top", "#dfe0d8")
    cloth, shell = top(body, col, 1000, g=0.009, hem=0.90, cuff=0.004)
    parts = shell + collar(body, col)
    if body.f:
        parts += (
            skirt(body, colors.get("bottom", CHARCOAL), 0.52, 0.165)
            + leg_skin(body, 0.62)
            + shoes(colors.get("shoes", "#6a3f3c"), "#3b2a2a")
        )
        parts += dots(cloth, [(0, y) for y in (1.33, 1.26, 1.19, 1.12, 1.05, 0.98)], "#a08c74")
    else:
        parts += legs(body, colors, CHARCOAL) + shoes("#5b3a2c", "#2c1f1c") + [tie(cloth, colors.get("tie", PETROL))]
    return parts


@outfit(closet=True)
def rider(body, colors):
    col = colors.get("top", TERRA)
    cloth, shell = ribbed(body, col, CHARCOAL, g=0.015, n=1100)
    parts = shell + neckband(CHARCOAL, 0.017, 0.072, 1.424) + legs(body, colors) + shoes(colors.get("shoes", "#efe5d3"))
    parts += [ribbon(cloth, [(0, 1.36), (0, 0.90)], 0.005, CHARCOAL, 0.004, n=8)] + tag(cloth, 0.078, 1.24, 0.060, 0.036, CREAM)
    parts += [
        ribbon(cloth, [(-0.148, 1.145), (0, 1.145), (0.148, 1.145)], 0.014, "#f6ecd2", 0.003, n=7),
        ribbon(cloth, [(0.150, 1.145), (0, 1.145), (-0.150, 1.145)], 0.014, "#f6ecd2", 0.003, True, n=7),
    ]
    return parts


@outfit(closet=True)
def suit(body, colors):
    col = colors.get("top", "#2d3b40")
    cloth, shell = top(body, col, 1250, "coat", hem=0.80, open_=0.040, flare=0.004, g=0.012, y0=0.98)
    dk = mixc(col, "#000000", 0.30)
    parts = (
        shell
        + inner(body, colors.get("shirt", "#efe5d3"))
        + collar(body, colors.get("shirt", "#efe5d3"), 0.88)
        + legs(body, colors, col, mode="coat")
        + shoes(colors.get("shoes", "#2a1f1b"), "#171311")
    )
    parts += (
        [
            ribbon(
                lambda P: body.trunk(P, 0.012),
                [(s * 0.058, 1.385), (s * 0.066, 1.27), (s * 0.030, 1.08)],
                (0.011, 0.016, 0.021, 0.012, 0.004),
                dk,
                0.008,
                n=8,
            )
            for s in (1, -1)
        ]
        if not DETAIL["light"]
        else []
    )
    if "bow" in colors:
        parts += bow_tie(colors["bow"])
    elif colors.get("tie", None if body.f else PETROL):
        parts += [tie(lambda P: body.trunk(P, 0.006), colors.get("tie", PETROL), 1.08)]
    parts += dots(cloth, [(0.014, 1.02), (0.014, 0.955)], dk, 0.0085) + tag(
        cloth, 0.088, 1.245, 0.040, 0.010, colors.get("square", CREAM), 0.004
    )
    return parts


@outfit(closet=True)
def apron(body, colors):
    """An apron over a woman's dress, or over a man's long shirt."""
    col = colors.get("top", PETROL)
    cloth, shell = top(
        body, col, 1250, "skirt", hem=0.40 if body.f else 0.66, sleeve=ARMLEN - 0.10, g=0.011, flare=0.075 if body.f else 0.02
    )
    ap = colors.get("apron", "#efe3cc")

    def fa(P):
        w = 0.085 + 0.075 * smoothstep(1.08, 0.98, P[:, 1]) + 0.04 * smoothstep(0.95, 0.5, P[:, 1])
        return overlap(
            cloth(P) - (0.008 if not DETAIL["light"] else 0.016),
            np.maximum(np.maximum(np.abs(P[:, 0]) - w, 0.02 - P[:, 2]), np.maximum(P[:, 1] - 1.245, (0.50 if body.f else 0.67) - P[:, 1])),
            0.008,
        )

    parts = (
        shell
        + solid(fa, (-0.26, 0.47, -0.01), (0.26, 1.27, 0.30), 0.0120, 330, ap, "skirt", hide=cloth, deep=0.004, occ=False)
        + collar(body, ap, 0.9)
        + (leg_skin(body, 0.50) if body.f else legs(body, colors, mode="coat"))
        + shoes(colors.get("shoes", "#5a4038"), "#3b2a2a")
        + arms(body, ARMLEN - 0.14)
    )
    F2 = lambda P: cloth(P) - 0.006
    parts += [ribbon(cloth, [(s * 0.075, 1.24), (s * 0.068, 1.385)], 0.009, ap, 0.006, n=5) for s in (1, -1)]
    parts += [ribbon(F2, [(-0.075, 0.86), (0, 0.85), (0.075, 0.86)], 0.045, mixc(ap, "#000000", 0.10), 0.005, n=5)]
    parts += [ribbon(cloth, [(-0.150, 1.005), (0, 1.0), (0.150, 1.005)], 0.012, ap, 0.005, True, n=6)]
    return parts


@outfit()
def waistcoat(body, colors):
    sh = colors.get("shirt", "#ece3d0")
    cloth, shell = top(body, sh, 900, g=0.009, hem=0.92, sleeve=0.30, cuff=0.004)
    col = colors.get("top", CHARCOAL)

    base = lambda P: cloth(P) - 0.0075
    hemv = lambda P: 0.875 + 0.10 * np.minimum(np.abs(P[:, 0]), 0.08) - P[:, 1]
    hole = lambda P: np.where(np.abs(P[:, 0]) > 0.05, -ellipsoid(folded(P), (0.235 + body.b, 1.27, 0), (0.105, 0.150, 0.20)), -1.0)
    vee = lambda P: np.where(P[:, 2] > 0, 0.070 * np.clip((P[:, 1] - 1.10) / 0.26, 0, 1.4) - np.abs(P[:, 0]), -1.0)
    fv = edged(
        lambda P: overlap(overlap(base(P), np.maximum(hemv(P), P[:, 1] - 1.385), 0.003), np.maximum(hole(P), vee(P)), 0.003),
        (base, lambda P: np.where(np.abs(P[:, 0]) < 0.25, hemv(P), 1.0)),
        (base, hole),
        (base, vee),
    )
    parts = (
        shell
        + solid(
            fv,
            (-0.23 - body.b, 0.84, -0.22 - body.b),
            (0.23 + body.b, 1.42, 0.26 + body.belly),
            0.0110,
            640,
            col,
            hide=cloth,
            deep=0.003,
            occ=False,
        )
        + collar(body, sh)
        + legs(body, colors, "#44525a")
        + shoes("#3a2a22", "#1c1512")
        + arms(body, 0.27)
    )
    fr = base
    parts += dots(fr, [(0, y) for y in (1.075, 1.02, 0.965, 0.91)], "#c9a86a", 0.0075) + [
        ribbon(fr, [(0.01, 1.0), (0.06, 0.965), (0.105, 0.985)], 0.0028, "#e0b65a", 0.006, n=6)
    ]
    if colors.get("tie", None):
        parts += [tie(cloth, colors["tie"], 1.12)]
    if "bow" in colors:
        parts += bow_tie(colors["bow"])
    return parts


@outfit(closet=True)
def overalls(body, colors):
    sh, den = colors.get("shirt", "#4b5a5c"), colors.get("top", MUSTARD)
    cloth, shell = top(body, sh, 760, sleeve=colors.get("sleeve", 0.140), g=0.009, hem=0.96)

    base = lambda P: cloth(P) - 0.008
    w = lambda P: np.abs(P[:, 0]) - 0.088 - 0.10 * smoothstep(1.09, 1.0, P[:, 1])
    up = lambda P: P[:, 1] - np.where(P[:, 2] > 0, 1.235, 1.10)
    leg = lambda P: union(0.06, body.pelvis(P, 0.020), body.legs(P, 0.012, 0.04, wide=0.012))

    def fb(P):
        t = overlap(base(P), np.maximum(np.maximum(w(P), up(P)), 0.965 - P[:, 1]), 0.003)
        return np.minimum(
            t,
            overlap(
                union(0.02, leg(P), overlap(base(P), np.maximum(0.93 - P[:, 1], P[:, 1] - 1.01), 0.004)),
                np.maximum(P[:, 1] - 1.01, 0.05 - P[:, 1]),
                0.004,
            ),
        )

    edged(
        fb,
        (base, lambda P: np.where(P[:, 1] > 1.02, w(P), 1.0)),
        (base, lambda P: np.where(np.abs(P[:, 0]) < 0.14, up(P), 1.0)),
        (leg, lambda P: 0.05 - P[:, 1]),
    )
    parts = shell + solid(
        fb, (-0.30 - body.b, 0.02, -0.24 - body.b), (0.30 + body.b, 1.27, 0.28 + body.belly), 0.0125, 1150, den, hide=cloth, deep=0.003
    )
    parts += (
        neckband(mixc(sh, "#000000", 0.15))
        + shoes(colors.get("shoes", "#4a372f"), "#2a1f1b", True)
        + arms(body, colors.get("sleeve", 0.140) - 0.03)
    )
    fr = cloth
    dk = mixc(den, "#000000", 0.22)
    for s in (1, -1):
        parts += [
            ribbon(fr, [(s * 0.066, 1.225), (s * 0.076, 1.375)], 0.012, den, 0.009, n=5),
            ribbon(fr, [(s * 0.076, 1.375), (s * 0.03, 1.10)], 0.012, den, 0.008, True, n=6),
        ]
    parts += dots(lambda P: fr(P) - 0.010, [(-0.066, 1.215), (0.066, 1.215)], CREAM, 0.010) + [
        ribbon(lambda P: fr(P) - 0.009, [(-0.045, 1.13), (0.045, 1.13)], 0.034, dk, 0.005, n=4)
    ]
    return parts

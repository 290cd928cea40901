"""What people wear to work."""
import numpy as np

from kit.catalogue import outfit
from kit.figure.detail import DETAIL
from kit.figure.garments import (
    ARM_LENGTH,
    CHARCOAL,
    CREAM,
    MUSTARD,
    PETROL,
    TERRA,
    arms,
    bare_feet,
    bow_tie,
    collar,
    dots,
    inner,
    leg_skin,
    legs,
    mixed,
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
    color = colors.get("top", "#dfe0d8")
    cloth, shell = top(body, color, 1000, grown=0.009, hem=0.90, cuff=0.004)
    parts = shell + collar(body, color)
    if body.is_woman:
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
    color = colors.get("top", TERRA)
    cloth, shell = ribbed(body, color, CHARCOAL, grown=0.015, n=1100)
    parts = shell + neckband(CHARCOAL, 0.017, 0.072, 1.424) + legs(body, colors) + shoes(colors.get("shoes", "#efe5d3"))
    parts += [ribbon(cloth, [(0, 1.36), (0, 0.90)], 0.005, CHARCOAL, 0.004, n=8)] + tag(cloth, 0.078, 1.24, 0.060, 0.036, CREAM)
    parts += [
        ribbon(cloth, [(-0.148, 1.145), (0, 1.145), (0.148, 1.145)], 0.014, "#f6ecd2", 0.003, n=7),
        ribbon(cloth, [(0.150, 1.145), (0, 1.145), (-0.150, 1.145)], 0.014, "#f6ecd2", 0.003, True, n=7),
    ]
    return parts


@outfit(closet=True)
def suit(body, colors):
    color = colors.get("top", "#2d3b40")
    cloth, shell = top(body, color, 1250, "coat", hem=0.80, open_=0.040, flare=0.004, grown=0.012, y0=0.98)
    dark = mixed(color, "#000000", 0.30)
    parts = (
        shell
        + inner(body, colors.get("shirt", "#efe5d3"))
        + collar(body, colors.get("shirt", "#efe5d3"), 0.88)
        + legs(body, colors, color, mode="coat", coat=cloth)
        + (bare_feet() if colors.get("barefoot") else shoes(colors.get("shoes", "#2a1f1b"), "#171311"))
    )
    parts += (
        [
            ribbon(
                lambda points: body.trunk(points, 0.012),
                [(sign * 0.058, 1.385), (sign * 0.066, 1.27), (sign * 0.030, 1.08)],
                (0.011, 0.016, 0.021, 0.012, 0.004),
                dark,
                0.008,
                n=8,
            )
            for sign in (1, -1)
        ]
        if not DETAIL["light"]
        else []
    )
    if "bow" in colors:
        parts += bow_tie(colors["bow"])
    elif colors.get("tie", None if body.is_woman else PETROL):
        parts += [tie(lambda points: body.trunk(points, 0.006), colors.get("tie", PETROL), 1.08)]
    parts += dots(cloth, [(0.014, 1.02), (0.014, 0.955)], dark, 0.0085) + tag(
        cloth, 0.088, 1.245, 0.040, 0.010, colors.get("square", CREAM), 0.004
    )
    return parts


@outfit(closet=True)
def apron(body, colors):
    """An apron over a woman's dress, or over a man's long shirt."""
    color = colors.get("top", PETROL)
    cloth, shell = top(
        body,
        color,
        1250,
        "skirt",
        hem=0.40 if body.is_woman else 0.66,
        sleeve=ARM_LENGTH - 0.10,
        grown=0.011,
        flare=0.075 if body.is_woman else 0.02,
    )
    bib = colors.get("apron", "#efe3cc")

    def bib_shape(points):
        w = 0.085 + 0.075 * smoothstep(1.08, 0.98, points[:, 1]) + 0.04 * smoothstep(0.95, 0.5, points[:, 1])
        return overlap(
            cloth(points) - (0.008 if not DETAIL["light"] else 0.016),
            np.maximum(
                np.maximum(np.abs(points[:, 0]) - w, 0.02 - points[:, 2]),
                np.maximum(points[:, 1] - 1.245, (0.50 if body.is_woman else 0.67) - points[:, 1]),
            ),
            0.008,
        )

    parts = (
        shell
        + solid(bib_shape, (-0.26, 0.47, -0.01), (0.26, 1.27, 0.30), 0.0120, 330, bib, "skirt", hide=cloth, deep=0.004, occ=False)
        + collar(body, bib, 0.9)
        + (leg_skin(body, 0.50) if body.is_woman else legs(body, colors, mode="coat", coat=cloth))
        + shoes(colors.get("shoes", "#5a4038"), "#3b2a2a")
        + arms(body, ARM_LENGTH - 0.14)
    )
    over_bib = lambda points: cloth(points) - 0.006
    parts += [ribbon(cloth, [(sign * 0.075, 1.24), (sign * 0.068, 1.385)], 0.009, bib, 0.006, n=5) for sign in (1, -1)]
    parts += [ribbon(over_bib, [(-0.075, 0.86), (0, 0.85), (0.075, 0.86)], 0.045, mixed(bib, "#000000", 0.10), 0.005, n=5)]
    parts += [ribbon(cloth, [(-0.150, 1.005), (0, 1.0), (0.150, 1.005)], 0.012, bib, 0.005, True, n=6)]
    return parts


@outfit()
def waistcoat(body, colors):
    shirt_color = colors.get("shirt", "#ece3d0")
    cloth, shell = top(body, shirt_color, 900, grown=0.009, hem=0.92, sleeve=0.30, cuff=0.004)
    color = colors.get("top", CHARCOAL)

    base = lambda points: cloth(points) - 0.0075
    pointed_hem = lambda points: 0.875 + 0.10 * np.minimum(np.abs(points[:, 0]), 0.08) - points[:, 1]
    hole = lambda points: np.where(
        np.abs(points[:, 0]) > 0.05, -ellipsoid(folded(points), (0.235 + body.bulk, 1.27, 0), (0.105, 0.150, 0.20)), -1.0
    )
    vee = lambda points: np.where(points[:, 2] > 0, 0.070 * np.clip((points[:, 1] - 1.10) / 0.26, 0, 1.4) - np.abs(points[:, 0]), -1.0)
    vest_shape = edged(
        lambda points: overlap(
            overlap(base(points), np.maximum(pointed_hem(points), points[:, 1] - 1.385), 0.003),
            np.maximum(hole(points), vee(points)),
            0.003,
        ),
        (base, lambda points: np.where(np.abs(points[:, 0]) < 0.25, pointed_hem(points), 1.0)),
        (base, hole),
        (base, vee),
    )
    parts = (
        shell
        + solid(
            vest_shape,
            (-0.23 - body.bulk, 0.84, -0.22 - body.bulk),
            (0.23 + body.bulk, 1.42, 0.26 + body.belly),
            0.0110,
            640,
            color,
            hide=cloth,
            deep=0.003,
            occ=False,
        )
        + collar(body, shirt_color)
        + legs(body, colors, "#44525a")
        + shoes("#3a2a22", "#1c1512")
        + arms(body, 0.27)
    )
    outer = base
    parts += dots(outer, [(0, y) for y in (1.075, 1.02, 0.965, 0.91)], "#c9a86a", 0.0075) + [
        ribbon(outer, [(0.01, 1.0), (0.06, 0.965), (0.105, 0.985)], 0.0028, "#e0b65a", 0.006, n=6)
    ]
    if colors.get("tie", None):
        parts += [tie(cloth, colors["tie"], 1.12)]
    if "bow" in colors:
        parts += bow_tie(colors["bow"])
    return parts


@outfit(closet=True)
def overalls(body, colors):
    shirt_color, denim = colors.get("shirt", "#4b5a5c"), colors.get("top", MUSTARD)
    cloth, shell = top(body, shirt_color, 760, sleeve=colors.get("sleeve", 0.140), grown=0.009, hem=0.96)

    base = lambda points: cloth(points) - 0.008
    w = lambda points: np.abs(points[:, 0]) - 0.088 - 0.10 * smoothstep(1.09, 1.0, points[:, 1])
    up = lambda points: points[:, 1] - np.where(points[:, 2] > 0, 1.235, 1.10)
    leg = lambda points: union(0.06, body.pelvis(points, 0.020), body.legs(points, 0.012, 0.04, wide=0.012))

    def dungarees(points):
        t = overlap(base(points), np.maximum(np.maximum(w(points), up(points)), 0.965 - points[:, 1]), 0.003)
        return np.minimum(
            t,
            overlap(
                union(0.02, leg(points), overlap(base(points), np.maximum(0.93 - points[:, 1], points[:, 1] - 1.01), 0.004)),
                np.maximum(points[:, 1] - 1.01, 0.05 - points[:, 1]),
                0.004,
            ),
        )

    edged(
        dungarees,
        (base, lambda points: np.where(points[:, 1] > 1.02, w(points), 1.0)),
        (base, lambda points: np.where(np.abs(points[:, 0]) < 0.14, up(points), 1.0)),
        (leg, lambda points: 0.05 - points[:, 1]),
    )
    parts = shell + solid(
        dungarees,
        (-0.30 - body.bulk, 0.02, -0.24 - body.bulk),
        (0.30 + body.bulk, 1.27, 0.28 + body.belly),
        0.0125,
        1150,
        denim,
        hide=cloth,
        deep=0.003,
    )
    parts += (
        neckband(mixed(shirt_color, "#000000", 0.15))
        + shoes(colors.get("shoes", "#4a372f"), "#2a1f1b", True)
        + arms(body, colors.get("sleeve", 0.140) - 0.03)
    )
    outer = cloth
    dark = mixed(denim, "#000000", 0.22)
    for sign in (1, -1):
        parts += [
            ribbon(outer, [(sign * 0.066, 1.225), (sign * 0.076, 1.375)], 0.012, denim, 0.009, n=5),
            ribbon(outer, [(sign * 0.076, 1.375), (sign * 0.03, 1.10)], 0.012, denim, 0.008, True, n=6),
        ]
    parts += dots(lambda points: outer(points) - 0.010, [(-0.066, 1.215), (0.066, 1.215)], CREAM, 0.010) + [
        ribbon(lambda points: outer(points) - 0.009, [(-0.045, 1.13), (0.045, 1.13)], 0.034, dark, 0.005, n=4)
    ]
    return parts

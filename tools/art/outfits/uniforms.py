"""Hospital, police and prison."""
import numpy as np

from kit.catalogue import outfit
from kit.figure.detail import DETAIL
from kit.figure.garments import (
    CHARCOAL,
    CREAM,
    LEAF,
    PETROL,
    TEAL,
    TERRA,
    arms,
    bare_feet,
    bare_neck,
    belt,
    collar,
    dots,
    front,
    inner,
    lapels,
    leg_skin,
    legs,
    mixed,
    neckband,
    ribbon,
    shoes,
    solid,
    tag,
    tie,
    top,
)
from kit.sdf import cuboid
from kit.space import V, rotz
from kit.surfaces import ball_mesh, tube_mesh

BALLOONS = dict(top="#cfe0ea", dots="#e0705a", dot_size=0.017)


@outfit(closet=True)
def patient(body, colors):
    color = colors.get("top", "#a9c6bd")
    cloth, shell = top(body, color, 1050, "skirt", hem=0.50, sleeve=0.150, grown=0.016, flare=0.035)
    parts = (
        shell
        + neckband(mixed(color, "#ffffff", 0.4))
        + leg_skin(body, 0.62)
        + (bare_feet() if colors.get("barefoot") else shoes(colors.get("shoes", "#efe5d3"), "#c9c2b8"))
        + arms(body, 0.11)
    )
    parts += dots(
        cloth,
        [(x + 0.03 * (i % 2), y) for i, y in enumerate((1.28, 1.18, 1.08, 0.98, 0.88, 0.78, 0.68)) for x in (-0.085, -0.025, 0.035)],
        colors.get("dots", "#6d9a90"),
        colors.get("dot_size", 0.0075),
    )
    return parts


@outfit(closet=True)
def signals(body, colors):
    """The uniform of Post Nine."""
    return police(body, dict(top="#7d8a55", bottom="#5d6a3c") | colors)


@outfit(closet=True)
def balloons(body, colors):
    """The clinic's gown."""
    return patient(body, BALLOONS | colors)


@outfit()
def balloons_and_coat(body, colors):
    """For whoever leaves the clinic by the side door."""
    color = "#5f6a72"
    dark = mixed(color, "#000000", 0.22)
    _, shell = top(body, color, 1350, "skirt", hem=0.58, open_=0.060, flare=0.050, grown=0.034, cuff=0.004, y0=0.80)
    return balloons(body, colors) + shell + collar(body, dark, 1.35, 38) + lapels(body, dark, 0.034)


@outfit(closet=True)
def doctor(body, colors):
    color = colors.get("coat", "#efeade")
    scrubs_color = colors.get("scrubs", TEAL)
    cloth, shell = top(body, color, 1350, "coat", hem=0.56, open_=0.052, flare=0.030, grown=0.013, y0=0.82)
    parts = (
        shell
        + inner(body, scrubs_color)
        + collar(body, color, 1.2, 38)
        + lapels(body, mixed(color, "#000000", 0.08), 0.013)
        + legs(body, colors, scrubs_color, mode="coat", coat=cloth)
        + shoes("#efe5d3")
    )
    parts += tag(cloth, 0.095, 1.22, 0.056, 0.058, mixed(color, "#000000", 0.12)) + tag(cloth, -0.092, 1.24, 0.046, 0.028, PETROL)
    a = np.linspace(-1, 1, 9)
    spots, normals = front(cloth, a * 0.068, 1.17 + 0.20 * np.abs(a) ** 0.5 - 0.0)
    parts += (
        []
        if DETAIL["light"]
        else [
            tube_mesh(np.concatenate([spots + normals * 0.008]), 0.0055, CHARCOAL, seg=4, mode="body"),
            ball_mesh(spots[4] + V(0, -0.01, 0.01), 0.016, "#b9c2c9", "body"),
        ]
    )
    return parts


@outfit()
def scrubs(body, colors):
    color = colors.get("top", LEAF)
    cloth, shell = top(body, color, 900, sleeve=0.150, grown=0.013, hem=0.83, flare=0.010, neck=0.006)
    parts = shell + legs(body, colors, mixed(color, "#000000", 0.10), wide=0.014) + shoes("#efe5d3") + arms(body, 0.11)
    dark = mixed(color, "#000000", 0.25)
    parts += bare_neck(cloth, 1.30) + [ribbon(cloth, [(sign * 0.052, 1.398), (0, 1.292)], 0.010, dark, 0.013, n=7) for sign in (1, -1)]
    parts += (
        tag(cloth, 0.080, 1.205, 0.058, 0.058, dark)
        + tag(cloth, -0.080, 1.235, 0.048, 0.030, CREAM)
        + [ribbon(cloth, [(0.092, 1.235), (0.092, 1.275)], 0.004, TERRA, 0.010, n=3)]
    )
    return parts


@outfit(closet=True)
def prison(body, colors):
    color = colors.get("top", "#d9803f")
    cloth, shell = top(body, color, 1050, grown=0.013, hem=0.86, cuff=0.004)
    parts = (
        shell
        + collar(body, mixed(color, "#000000", 0.12))
        + legs(body, colors, mixed(color, "#000000", 0.10), wide=0.012)
        + shoes("#efe5d3")
        + tag(cloth, 0.084, 1.23, 0.070, 0.034, CREAM)
    )
    parts += [tie(cloth, colors["tie"])] if colors.get("tie", None) else dots(cloth, [(0, y) for y in (1.30, 1.20, 1.10, 1.0)], CHARCOAL)
    return parts


@outfit()
def police(body, colors):
    color = colors.get("top", "#35505a")
    cloth, shell = top(body, color, 1050, grown=0.010, hem=0.90, cuff=0.003)
    dark = "#16242a"
    parts = (
        shell
        + collar(body, mixed(color, "#000000", 0.15))
        + legs(body, colors, "#22343a")
        + shoes(dark, "#0e1518", True)
        + [tie(cloth, dark)]
    )
    parts += tag(cloth, -0.082, 1.235, 0.054, 0.052, mixed(color, "#000000", 0.18)) + [
        ribbon(cloth, [(0.080, 1.265), (0.080, 1.205)], (0.019, 0.022, 0.018, 0.004), "#e0b65a", 0.008, n=4)
    ]
    outer = lambda points: cloth(points)
    parts += belt(body, dark, 0.925, 0.012) + [ribbon(outer, [(-0.022, 0.925), (0.022, 0.925)], 0.018, "#c9b27a", 0.016, n=3)]
    for sign in (1, -1):
        epaulette = lambda points, sign=sign: cuboid(
            points, (sign * 0.112, 1.379, -0.004), (0.040, 0.006, 0.024), 0.005, rot=rotz(-sign * 0.42)
        )
        parts += solid(
            epaulette, V(sign * 0.112, 1.379, -0.004) - 0.06, V(sign * 0.112, 1.379, -0.004) + 0.06, 0.0085, 50, "#16242a", occ=False
        )
    parts += [
        ball_mesh((-0.160 - body.bulk, 0.905, 0.05), 0.030, dark, "body", 6, (0.7, 1.3, 1)),
        ball_mesh((0.162 + body.bulk, 0.905, 0.03), 0.028, dark, "body", 6, (0.6, 1.5, 1)),
    ]
    return parts

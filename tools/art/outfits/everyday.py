"""What people wear in the street and at home."""
import numpy as np

from kit.catalogue import outfit
from kit.figure.detail import DETAIL
from kit.figure.garments import (
    CHARCOAL,
    CREAM,
    MUSTARD,
    PETROL,
    TEAL,
    TERRA,
    arm_line,
    arms,
    collar,
    dots,
    hood,
    inner,
    lapels,
    leg_skin,
    legs,
    mixed,
    neckband,
    pocket_line,
    ribbed,
    ribbon,
    shoes,
    side_line,
    skirt,
    top,
    trousers,
)
from kit.sdf import union
from kit.surfaces import tube_mesh


@outfit(closet=True)
def street(body, colors):
    """The hero's jacket."""
    color = colors.get("top", TERRA)
    cloth, shell = ribbed(body, color, colors.get("rib", CHARCOAL), open_=0.055)
    parts = (
        shell
        + inner(body, colors.get("shirt", "#ecdfc8"))
        + neckband(mixed(color, "#000000", 0.16), 0.0125)
        + legs(body, colors)
        + shoes(colors.get("shoes", "#efe5d3"))
    )
    return parts


@outfit(closet=True)
def coat(body, colors):
    """Knee-length coat, open."""
    color = colors.get("top", TERRA)
    cloth, shell = top(body, color, 1350, "coat", hem=colors.get("hem", 0.56), open_=0.050, flare=0.034, grown=0.014, cuff=0.004, y0=0.80)
    parts = (
        shell
        + inner(body, colors.get("shirt", "#ecdfc8"))
        + collar(body, mixed(color, "#000000", 0.22), 1.2, 38)
        + lapels(body, mixed(color, "#000000", 0.22), 0.014)
        + legs(body, colors, mode="coat", coat=cloth)
        + shoes(colors.get("shoes", ("#efe5d3", "#8a5a3c")))
    )
    parts += [pocket_line(cloth, sign * 0.118, 0.90, 0.062, mixed(color, "#000000", 0.35)) for sign in (1, -1)]
    if colors.get("sash", None):  # makes it a bathrobe
        a = np.linspace(0, 2 * np.pi, 17)
        parts += [tube_mesh(np.stack([0.142 * np.sin(a), np.full(17, 1.03), 0.112 * np.cos(a)], 1), 0.019, colors["sash"], True, 5, "body")]
        parts += [
            tube_mesh(
                [(0, 1.03, 0.125), (sign * 0.03, 0.95, 0.135), (sign * 0.045, 0.80 + sign * 0.03, 0.145)],
                0.015,
                colors["sash"],
                seg=4,
                mode="body",
            )
            for sign in (1, -1)
        ]
    return parts


@outfit(closet=True)
def hoodie(body, colors):
    color = colors.get("top", TEAL)
    cloth, shell = ribbed(body, color, mixed(color, "#000000", 0.28), grown=0.016, n=1050, neck=-0.004)
    parts = shell + hood(mixed(color, "#000000", 0.12)) + legs(body, colors) + shoes(colors.get("shoes", "#efe5d3"))
    parts += [ribbon(cloth, [(sign * 0.030, 1.335), (sign * 0.034, 1.20)], 0.0045, "#f4ead8", 0.006, n=4) for sign in (1, -1)]
    parts += [ribbon(cloth, [(-0.085, 0.985), (0, 0.99), (0.085, 0.985)], 0.045, mixed(color, "#000000", 0.10), 0.005, n=5)]
    return parts


@outfit()
def tee(body, colors):
    cloth, shell = top(body, colors.get("top", MUSTARD), 760, sleeve=0.135, grown=0.010, hem=0.90)
    parts = (
        shell
        + neckband(mixed(colors.get("top", MUSTARD), "#000000", 0.12))
        + legs(body, colors)
        + shoes(colors.get("shoes", "#efe5d3"))
        + arms(body, 0.100)
    )
    return parts


@outfit()
def vest(body, colors):
    """Sleeveless jacket over a shirt."""
    color = colors.get("top", "#3a3433")
    cloth, shell = top(body, color, 1000, grown=0.014, hem=0.87, open_=0.060, sleeve=0.055)
    parts = (
        shell
        + inner(body, colors.get("shirt", "#8d8a80"))
        + neckband(colors.get("shirt", "#8d8a80"))
        + legs(body, colors)
        + shoes("#2a1f1b", "#171311", True)
        + arms(body, 0.02)
    )
    return parts


@outfit()
def cardigan(body, colors):
    color = colors.get("top", "#8d9692")
    cloth, shell = ribbed(
        body, color, mixed(color, "#000000", 0.18), hem=colors.get("hem", 0.80), open_=0.042, grown=0.015, flare=0.006, y0=0.95, n=1150
    )
    parts = shell + inner(body, colors.get("shirt", "#e8dcc6"))
    if colors.get("skirt", None):
        parts += skirt(body, colors["skirt"], 0.36, 0.23) + leg_skin(body, 0.45) + shoes(colors.get("shoes", "#5a4038"), "#3b2a2a")
    else:
        parts += legs(body, colors, coat=cloth) + shoes(colors.get("shoes", "#efe5d3"))
    parts += collar(body, colors.get("shirt", "#e8dcc6"), 0.9)
    parts += dots(cloth, [(0.030, y) for y in (1.06, 0.99, 0.92, 0.85)], CREAM, 0.0075)
    return parts


@outfit()
def tracksuit(body, colors):
    color = colors.get("top", "#96343a")
    cloth, shell = ribbed(body, color, mixed(color, "#000000", 0.25), grown=0.016, neck=0.004)
    stripe = "#efe3cc"
    parts = shell + neckband(mixed(color, "#000000", 0.18), 0.018, 0.074, 1.424) + trousers(body, color, 0.012, 0.008) + shoes("#efe5d3")
    parts += [
        ribbon(cloth, [(0, 1.36), (0, 0.91)], 0.0045, stripe, 0.004, n=8),
        ribbon(cloth, [(-0.146, 1.20), (0, 1.165), (0.146, 1.20)], 0.010, stripe, 0.003, n=7),
    ]
    if not DETAIL["light"]:
        for sign in (1, -1):  # stripes down the legs and arms
            trouser_legs = lambda points: union(0.06, body.pelvis(points, 0.012), body.legs(points, 0.012, 0.035, wide=0.008))
            y = np.linspace(0.84, 0.14, 8)
            parts += [side_line(trouser_legs, y, sign, stripe)]
            parts += [arm_line(body, sign, stripe)]
    return parts


@outfit()
def leather(body, colors):
    color = colors.get("top", "#4a372f")
    cloth, shell = ribbed(body, color, mixed(color, "#000000", 0.30), grown=0.018, open_=0.050, hem=0.875)
    parts = (
        shell
        + inner(body, colors.get("shirt", "#7d8a80"))
        + collar(body, mixed(color, "#000000", 0.20), 1.3, 36)
        + legs(body, colors, "#2e3a40")
        + shoes("#2a1f1b", "#171311", True)
    )
    parts += [ribbon(cloth, [(sign * 0.125, 1.20), (sign * 0.085, 1.165)], 0.004, "#b9b3a4", 0.004, n=3) for sign in (1, -1)]
    return parts


@outfit()
def shirt(body, colors):
    color = colors.get("top", CREAM)
    cloth, shell = top(body, color, 1000, grown=0.010, hem=0.88, cuff=0.004)
    buttons = dots(cloth, [(0, y) for y in (1.31, 1.22, 1.13, 1.04, 0.95)], mixed(color, "#000000", 0.5))
    return shell + collar(body, color) + buttons + legs(body, colors) + shoes(colors.get("shoes", "#efe5d3"))


@outfit()
def dress(body, colors):
    color = colors.get("top", PETROL)
    cloth, shell = top(body, color, 1400, "skirt", hem=0.42, grown=0.010, flare=0.07)
    pale = mixed(color, "#ffffff", 0.12)
    buttons = dots(cloth, [(0, y) for y in (1.31, 1.24, 1.17, 1.10)], pale)
    return shell + collar(body, pale, 0.9) + buttons + leg_skin(body, 0.50) + shoes(colors.get("shoes", "#3a2c28"), "#221a18")

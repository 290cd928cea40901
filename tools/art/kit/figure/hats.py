"""Hats, in the head's own units. Each takes its colours and returns its parts."""
import numpy as np

from kit.figure.detail import fine
from kit.figure.skull import placed
from kit.glb import srgb
from kit.space import V, rotx, roty
from kit.surfaces import direction, egg_mesh, grid_mesh, spline, swept_mesh, tube_mesh

MIDDLE = V(0, 0.212, -0.008)  # of the opening
OVAL = V(1, 1, 1.08)
GOLD = "#e0b65a"


def cloth(mesh, color):
    return placed(mesh, srgb(color), "Cloth", ao=0.8 + 0.2 * np.clip(mesh["nrm"][:, 1] * 2 + 1, 0, 1))


def turned(profile, color, tip=0.16):
    """(radius, height) from the bottom up, turned round the head. It is tipped back, which frees the brows."""
    radius, height = np.array(profile, float).T
    ring = direction(np.linspace(0, 2 * np.pi, fine(20, 9), endpoint=False), np.pi / 2)
    points = (radius[:, None, None] * ring + height[:, None, None] * V(0, 1, 0)) * OVAL
    return cloth(grid_mesh(MIDDLE + points @ rotx(-tip).T, wrap=True), color)


def dome(radius, height, base=0.0):
    return [(radius * np.cos(angle), base + height * np.sin(angle)) for angle in np.linspace(0, np.pi / 2, fine(6, 4))]


def roll(radius, low, high):
    return [(radius - 0.022, low), (radius - 0.003, low), (radius, (low + high) / 2), (radius - 0.004, high), (radius - 0.016, high)]


def egg(centre, radii, color, turn=np.eye(3)):
    return cloth(egg_mesh(centre, radii, fine(6, 3), fine(12, 6), turn), color)


def peak(color, length=0.075):
    return egg((0, 0.226, 0.108), (0.088, 0.008, length), color, rotx(0.16))


def cap(color, peak_color=None):
    return [
        turned(dome(0.113, 0.096, -0.006), color),
        peak(peak_color or color, 0.088),
        egg((0, 0.302, -0.022), (0.011, 0.006, 0.011), color),
    ]


def police(color, band="#16242a"):
    crown = [(0.110, 0.028), (0.133, 0.060), (0.135, 0.070), (0.124, 0.080), (0.07, 0.092), (0, 0.095)]
    badge = egg((0, 0.277, 0.121), (0.014, 0.017, 0.007), GOLD, rotx(0.3))
    return [turned([(0.096, -0.004), (0.112, -0.004), (0.112, 0.030)], band), turned(crown, color), peak(band, 0.066), badge]


def beanie(color, band=None):
    return [turned(dome(0.114, 0.105, 0.01), color, 0.26), turned(roll(0.123, -0.012, 0.028), band or color, 0.26)]


def helmet(color, band="#26383b"):
    straps = [
        [(sign * 0.112, 0.19, 0.012), (sign * 0.100, 0.10, 0.028), (sign * 0.062, 0.043, 0.040), (0, 0.026, 0.050)] for sign in (1, -1)
    ]
    shell = turned([(0.10, -0.022), *dome(0.129, 0.128, -0.022)], color, 0.30)
    lines = [cloth(tube_mesh(spline(strap, np.linspace(0, 1, fine(7, 4))), 0.004, band, seg=4), band) for strap in straps]
    return [shell, peak(band, 0.052), *lines]


def hard_hat(color):
    brim = [(0.10, -0.006), (0.134, -0.008), (0.134, -0.002), (0.118, 0.004)]
    return [
        turned(brim, color),
        turned(dome(0.119, 0.108), color),
        peak(color, 0.062),
        egg((0, 0.268, -0.018), (0.016, 0.060, 0.112), color),
    ]


def brimmed(color, band):
    brim = [(0.10, -0.002), (0.176, 0.002), (0.184, 0.012), (0.172, 0.010), (0.112, 0.008)]
    crown = [(0.113, 0.028), (0.104, 0.086), (0.088, 0.104), (0.05, 0.102), (0, 0.092)]
    return [turned(brim, color), turned([(0.116, 0.006), (0.114, 0.030)], band), turned(crown, color)]


def headwrap(color, fold):
    """Wound crosswise over the forehead."""
    parts = [turned(dome(0.117, 0.125, -0.012), color, 0.42)]
    shares = np.linspace(0, 1, fine(9, 4))
    girth = 0.35 + 0.65 * np.sin(np.pi * shares)
    for sign, shade in ((1, color), (-1, fold)):
        line = spline(
            [(-sign * 0.03, 0.275, 0.058), (sign * 0.058, 0.246, 0.068), (sign * 0.106, 0.186, -0.008), (sign * 0.01, 0.150, -0.122)],
            shares,
        )
        parts.append(cloth(swept_mesh(line, girth * 0.030, girth * 0.015, line - V(0, 0.172, 0), fine(6, 4)), shade))
    return parts


def stork(color, bill):
    """The head of a costume, worn as a hood."""
    neck = spline([(0, 0.27, -0.03), (0, 0.36, -0.045), (0, 0.44, -0.01)], np.linspace(0, 1, 5))
    parts = [
        turned([(0.10, -0.014), *dome(0.120, 0.112, -0.014)], color, 0.28),
        cloth(tube_mesh(neck, V(0.06, 0.042, 0.034, 0.033, 0.036), color, seg=fine(10, 5)), color),
    ]
    parts += [egg((0, 0.455, 0.005), (0.046, 0.044, 0.056), color)]
    parts += [cloth(tube_mesh([(0, 0.452, 0.04), (0, 0.432, 0.13), (0, 0.400, 0.23)], V(0.024, 0.015, 0.001), bill, seg=6), bill)]
    return parts + [egg((sign * 0.036, 0.470, 0.030), (0.006, 0.010, 0.010), "#1c100d", roty(-sign * 0.6)) for sign in (1, -1)]

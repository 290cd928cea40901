"""Small things that people wear. Each takes its colours and returns its parts."""
import numpy as np

from kit.figure.detail import fine
from kit.figure.hats import cloth, egg
from kit.figure.skeleton import ARM, HAND, PALM, WRIST
from kit.glb import srgb
from kit.space import V, rotx, roty, rotz
from kit.surfaces import ball_mesh, grid_mesh, tube_mesh


def wire(points, radius, color, closed=False):
    return cloth(tube_mesh(points, radius, color, closed, fine(4, 3)), color)


def circle(corners):
    angle = np.linspace(0, 2 * np.pi, corners + 1)
    return np.cos(angle), np.sin(angle)


def glasses(color, radius=0.031, height=0.149):
    cos, sin = circle(fine(16, 7))
    x = 0.044 + radius * cos
    parts = [
        wire([(-0.044 + radius, height + 0.004, 0.124), (0, height + 0.007, 0.127), (0.044 - radius, height + 0.004, 0.124)], 0.0020, color)
    ]
    for sign in (1, -1):
        parts.append(wire(np.stack([sign * x, height + radius * 0.9 * sin, 0.125 - 3.4 * x**2], 1), fine(0.0021, 0.0028), color, True))
        parts.append(
            wire(
                [(sign * x[0], height + 0.003, 0.125 - 3.4 * x[0] ** 2), (sign * 0.103, 0.160, 0.045), (sign * 0.107, 0.164, -0.008)],
                0.0018,
                color,
            )
        )
    return parts


def glasses_on_a_string(color):
    string = [(0.106, 0.160, 0.02), (0.108, 0.115, 0.018), (0.094, 0.075, 0.004), (0.068, 0.052, -0.025), (0.02, 0.05, -0.045)]
    return glasses(color) + [wire(np.array(string) * V(sign, 1, 1), 0.0013, "#d9b25c") for sign in fine((1, -1), ())]


def pearls(color):
    return [cloth(ball_mesh((sign * 0.106, 0.114, 0.004), 0.0075, color, seg=fine(7, 4)), color) for sign in (1, -1)]


def hoops(color):
    cos, sin = circle(fine(12, 6))
    return [
        wire(np.stack([sign * (0.108 + 0.011 * sin), 0.104 + 0.015 * cos, 0.004 + 0.009 * sin], 1), 0.0022, color, True) for sign in (1, -1)
    ]


def pencil(color):
    """In the hair over the left ear."""
    end, collar, tip = V(0.140, 0.222, -0.020), V(0.106, 0.188, 0.078), V(0.100, 0.182, 0.096)
    return [cloth(tube_mesh([end, collar], 0.0055, color), color), cloth(tube_mesh([collar, tip], V(0.0055, 0.0006), color), "#ead2ac")]


def pen(color, cap):
    """Stuck through piled-up hair."""
    return [
        wire([(-0.098, 0.296, -0.02), (0.085, 0.352, -0.03)], 0.0055, color),
        wire([(0.085, 0.352, -0.03), (0.112, 0.360, -0.032)], 0.007, cap),
    ]


def hairband(color):
    cos, sin = circle(fine(14, 7))
    return [wire(V(0, 0.277, -0.044) + np.stack([0.058 * cos, 0 * cos, 0.058 * sin], 1) @ rotx(-0.38).T, 0.011, color, True)]


def plaster(color):
    return [egg((0.022, 0.061, 0.087), (0.017, 0.007, 0.003), color, roty(0.5) @ rotx(0.6) @ rotz(0.5))]


def scarf(color):
    """Once round the neck, with one end down the front."""
    cos, sin = circle(fine(14, 8))
    loop = np.stack([0.083 * sin, 1.412 - 0.022 * cos, 0.006 + 0.083 * cos], 1)
    end = [(0.035, 1.400, 0.080), (0.052, 1.33, 0.135), (0.056, 1.24, 0.150), (0.058, 1.14, 0.152)]
    hanging = tube_mesh(end, (0.02, 0.026, 0.028, 0.030), color, seg=4, mode="Chest")
    return [tube_mesh(loop, 0.027, color, True, fine(6, 4), "Chest"), hanging]


def cape(color):
    """Tied round the neck, as children do it with a towel."""
    across, down = np.meshgrid(np.linspace(-1, 1, fine(9, 5)), np.linspace(0, 1, fine(6, 3)))
    outside = np.stack([across * (0.13 + 0.17 * down), 1.40 - 0.72 * down, -0.02 - 0.15 * np.cos(across * 1.3) - 0.15 * down], -1)
    inside = outside[:, ::-1] * V(1, 1, 0.97)
    knot = [(-0.13, 1.40, -0.06), (-0.05, 1.385, 0.088), (0.05, 1.385, 0.088), (0.13, 1.40, -0.06)]
    sheets = [dict(grid_mesh(side), col=srgb(color), mode="Chest", mat="Cloth", keep=True) for side in (outside, inside)]
    return sheets + [tube_mesh(knot, 0.013, color, seg=4, mode="Chest")]


def ring(color):
    return [ball_mesh(WRIST + (ARM * 0.094 - PALM * 0.010) * HAND + V(0, 0, -0.008), 0.0095, color, "LeftFingers", 6)]

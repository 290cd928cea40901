"""Points, turns and easing. Metres; +Y is up and +Z the front."""
import numpy as np


def V(*a):
    return np.array(a, float)


OTHER_SIDE = V(-1, 1, 1)


def unit(v):
    n = np.linalg.norm(v, axis=-1, keepdims=True)
    bad = n < 1e-9
    v = np.where(bad, np.array([0, 1.0, 0]), v)
    return v / np.where(bad, 1, n)


def smoothstep(a, b, x):
    t = np.clip((x - a) / (b - a), 0, 1)
    return t * t * (3 - 2 * t)


def folded(P):
    R = P.copy()
    R[:, 0] = np.abs(R[:, 0])
    return R


def rotz(a):
    c, s = np.cos(a), np.sin(a)
    return np.array([[c, -s, 0], [s, c, 0], [0, 0, 1]])


def rotx(a):
    c, s = np.cos(a), np.sin(a)
    return np.array([[1, 0, 0], [0, c, -s], [0, s, c]])


def roty(a):
    c, s = np.cos(a), np.sin(a)
    return np.array([[c, 0, s], [0, 1, 0], [-s, 0, c]])


def turned(ax, deg):
    a = np.radians(deg)
    c, s = np.cos(a), np.sin(a)
    return {
        "x": np.array([[1, 0, 0], [0, c, -s], [0, s, c]]),
        "y": np.array([[c, 0, s], [0, 1, 0], [-s, 0, c]]),
        "z": np.array([[c, -s, 0], [s, c, 0], [0, 0, 1]]),
    }[ax]

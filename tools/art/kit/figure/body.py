"""Trunk, limbs and feet as distance functions."""
import numpy as np

from kit.figure.skeleton import ARM, ELBOW, SHOULDER, WRIST
from kit.sdf import capsule, ellipsoid, flattened, overlap, union
from kit.space import V, folded


class Body:
    """Narrow trunk, sloping shoulders, thin limbs; g grows every part (cloth)."""

    def __init__(self, sex="m", bulk=0.0, belly=0.0):
        self.sex, self.b, self.belly = sex, bulk, belly
        f = self.f = sex == "f"
        b = bulk
        self.ra = (np.array([0.037, 0.031, 0.026]) if f else np.array([0.047, 0.040, 0.033])) + b * 0.55
        self.rl = (np.array([0.074, 0.049, 0.038]) if f else np.array([0.070, 0.055, 0.047])) + b * 0.5

    def trunk(self, P, g=0.0):
        f, b = self.f, self.b
        t = flattened(
            lambda R: union(
                0.09,
                capsule(R, (0, 0.95, 0), (0, 1.1, 0), 0.126 + b, (0.090 if f else 0.124) + b * 1.2),
                capsule(R, (0, 1.1, 0), (0, 1.265, 0), (0.090 if f else 0.124) + b * 1.2, (0.108 if f else 0.144) + b * 1.3),
            ),
            P,
            0.68,
        )
        A = folded(P)
        s = capsule(
            A,
            (0.112 if f else 0.130, 1.324 if f else 1.333, -0.004),
            (0, 1.372, -0.004),
            (0.032 if f else 0.044) + b * 0.5,
            (0.046 if f else 0.055) + b * 0.3,
        )
        d = union(
            0.07, t, s, capsule(P, (0, 1.37, -0.002), (0, 1.44, 0.0), (0.056 if f else 0.064) + b * 0.4, (0.047 if f else 0.056) + b * 0.3)
        )
        if f:
            d = union(0.05, d, ellipsoid(A, (0.042, 1.228, 0.056 + b), (0.064, 0.056, 0.054)))
        if self.belly:
            d = union(0.09, d, ellipsoid(P, (0, 1.07, 0.05 + self.belly * 0.3), (0.10 + self.belly, 0.12, 0.07 + self.belly)))
        return d - g

    def arms(self, P, g=0.0, end=1.0, start=0.0):
        A = folded(P)
        a = SHOULDER + start * ARM
        return union(
            0.03,
            capsule(A, a, ELBOW, self.ra[0] + g, self.ra[1] + g),
            capsule(A, ELBOW, ELBOW + (WRIST - ELBOW) * end, self.ra[1] + g, self.ra[2] + g),
        )

    def legs(self, P, g=0.0, end=0.075, ankle=None, wide=0.0):
        A = folded(P)
        r, apart = self.rl + g, self.b * 0.45
        k = V(0.097 + apart * 0.7, 0.485, 0.004)
        return union(
            0.03,
            capsule(A, (0.076 + apart, 0.87, 0), k, r[0], r[1] + wide * 0.4),
            capsule(A, k, (0.104 + apart * 0.3, end, -0.010), r[1] + wide * 0.4, (r[2] if ankle is None else ankle) + wide),
        )

    def pelvis(self, P, g=0.0):
        b = self.b
        return flattened(lambda R: capsule(R, (0, 0.89, 0), (0, 0.98, 0), 0.130 + b, (0.112 if self.f else 0.120) + b), P, 0.70) - g


def shoe(P, g=0.0, boot=False):
    A = folded(P)
    d = union(
        0.04,
        capsule(A, (0.104, 0.046, -0.045), (0.112, 0.040, 0.105), 0.047, 0.043),
        capsule(A, (0.104, 0.10 if not boot else 0.16, -0.014), (0.104, 0.05, -0.014), 0.050 + 0.004 * boot, 0.050),
    )
    return overlap(d - g, 0.016 - P[:, 1], 0.008)


def sole(P):
    A = folded(P)
    d = capsule(A, (0.104, 0.046, -0.045), (0.112, 0.040, 0.105), 0.047, 0.043) - 0.005
    return overlap(overlap(d, P[:, 1] - 0.024, 0.006), 0.001 - P[:, 1], 0.006)

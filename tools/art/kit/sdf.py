"""Shapes as distance functions: each takes an array of points and is negative inside."""
import numpy as np


def smin(a, b, k):
    if k <= 0:
        return np.minimum(a, b)
    h = np.maximum(k - np.abs(a - b), 0) / k
    return np.minimum(a, b) - h * h * h * k / 6


def smax(a, b, k):
    return -smin(-a, -b, k)


def capsule(points, a, b, ra, rb=None, flat=None):
    """Capsule with two radii; flat = (axis, factor) squeezes it along one axis."""
    rb = ra if rb is None else rb
    a, b = np.asarray(a, float), np.asarray(b, float)
    d = b - a
    L = d @ d
    t = np.clip(((points - a) @ d) / L, 0, 1) if L > 1e-12 else np.zeros(len(points))
    q = points - a - t[:, None] * d
    if flat:
        ax = np.asarray(flat[0], float)
        q = q + (q @ ax)[:, None] * ax * (1 / flat[1] - 1)
    return np.linalg.norm(q, axis=1) - (ra + (rb - ra) * t)


def ellipsoid(points, c, r, rot=None):
    q = points - np.asarray(c, float)
    if rot is not None:
        q = q @ rot
    r = np.asarray(r, float)
    k = np.linalg.norm(q / r, axis=1)
    g = np.linalg.norm(q / (r * r), axis=1)
    return np.where(g > 1e-9, k * (k - 1) / np.maximum(g, 1e-9), -r.min())


def cuboid(points, c, h, rd=0.0, rot=None):
    q = points - np.asarray(c, float)
    if rot is not None:
        q = q @ rot
    q = np.abs(q) - (np.asarray(h, float) - rd)
    return np.linalg.norm(np.maximum(q, 0), axis=1) + np.minimum(q.max(1), 0) - rd


def gradient(f, points, e=0.0015):
    g = np.empty_like(points)
    for i in range(3):
        d = np.zeros(3)
        d[i] = e
        g[:, i] = f(points + d) - f(points - d)
    return g / (2 * e)


def project(f, points, n=4):
    for _ in range(n):
        g = gradient(f, points)
        d = f(points) / np.maximum((g * g).sum(1), 0.25)
        points = points - np.clip(d, -0.02, 0.02)[:, None] * g
    return points


def occlusion(f, points, normals, reach=0.09, power=1.0):
    """Soft ambient shade from the distance field, 0..1."""
    s = np.zeros(len(points))
    w = 0
    for i, k in enumerate((0.12, 0.3, 0.6, 1.0)):
        d = reach * k
        s += np.clip(f(points + normals * d) / d, 0, 1) * (0.6**i)
        w += 0.6**i
    return np.clip(s / w, 0, 1) ** power


def edged(f, *pairs):
    f.edges = pairs
    return f


def union(k, *ds):
    """Smooth union."""
    d = ds[0]
    for e in ds[1:]:
        h = np.maximum(k - np.abs(d - e), 0) / k
        d = np.minimum(d, e) - h * h * k * 0.25
    return d


def without(a, b, k=0.012):
    """a without b."""
    return -union(k, -a, b)


def overlap(a, b, k=0.012):
    return -union(k, -a, -b)


def flattened(f, points, s):
    R = points.copy()
    R[:, 2] /= s
    return f(R) * min(1, s)

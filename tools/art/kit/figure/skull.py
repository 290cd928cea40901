"""The shape of a head, in its own units: the base of the neck is the origin, and the crown is at y = 0.284."""
import numpy as np

from kit.sdf import capsule, ellipsoid, gradient, union
from kit.space import V, smoothstep, unit

HEAD_ORIGIN = V(0, 1.418, 0.008)
HEAD_SCALE = 1.25
CRANIUM = V(0, 0.172, -0.008)
CRANIUM_RADII = V(0.103, 0.112, 0.112)
EYE_X = 0.043
EYE_Y = 0.150
MOUTH_Y = 0.085


def in_head(points):
    return (points - HEAD_ORIGIN) / HEAD_SCALE


def in_model(points):
    return HEAD_ORIGIN + np.asarray(points, float) * HEAD_SCALE


def placed(mesh, color, material, mode="Head", **more):
    """A part of a person, from a mesh in the head's units."""
    return dict(mesh, pos=in_model(mesh["pos"]), col=color, mat=material, mode=mode, keep=True, **more)


def skull(points, looks):
    cranium = ellipsoid(points, CRANIUM, CRANIUM_RADII)
    if looks.is_woman:
        cheeks = ellipsoid(points, (0, 0.120, 0.020), (0.083 + looks.jaw, 0.070, 0.081))
        chin = ellipsoid(points, (0, 0.072, 0.056), (0.022 + looks.jaw, 0.026, 0.032))
    else:
        cheeks = ellipsoid(points, (0, 0.116, 0.018), (0.084 + looks.jaw, 0.070, 0.083))
        chin = ellipsoid(points, (0, 0.072, 0.054), (0.038 + looks.jaw, 0.028, 0.039))
    return union(0.04, cranium, cheeks, chin)


def neck_radius(looks):
    return looks.by_sex(0.044, 0.033) + looks.bulk * 0.4


def head_shape(looks):
    """Head and neck in the model's metres, for the shade that they cast on the clothes."""

    def distance(points):
        own = in_head(points)
        return np.minimum(skull(own, looks), capsule(own, (0, -0.06, -0.012), (0, 0.07, -0.004), neck_radius(looks))) * HEAD_SCALE

    return distance


def on_skull(starts, directions, looks):
    """Where rays from inside the head leave it."""
    shape = np.broadcast(starts, directions).shape
    starts, directions = (np.broadcast_to(each, shape).reshape(-1, 3) for each in (starts, directions))
    near, far = np.zeros((len(starts), 1)), np.full((len(starts), 1), 0.25)
    for _ in range(18):
        middle = (near + far) / 2
        inside = skull(starts + directions * middle, looks)[:, None] < 0
        near, far = np.where(inside, middle, near), np.where(inside, far, middle)
    return (starts + directions * near).reshape(shape)


def skin_normals(points, looks):
    """Rounder than the skull and tipped up at the chin, so that the light lies on a face in one calm piece."""
    true = unit(gradient(lambda each: skull(each, looks), points, 0.004))
    normals = unit(true + unit(points - V(0, 0.135, -0.03)))
    faces_us = smoothstep(0.0, 0.07, points[:, 2]) * smoothstep(0.032, 0.055, points[:, 1])
    normals[:, 1] *= np.where(normals[:, 1] < 0, 1 - 0.65 * faces_us, 1)
    return unit(normals)


def skin_tint(points, looks):
    """Multiplies the skin's colour: warm cheeks, rings under tired eyes, stubble."""
    x, y, z = np.abs(points[:, 0]), points[:, 1], points[:, 2]

    def spot(at_x, at_y, radius):
        return (np.exp(-((x - at_x) ** 2 + (y - at_y) ** 2) / radius**2) * (z > 0.02))[:, None]

    tint = 1 - looks.blush * looks.by_sex(0.42, 0.62) * spot(0.060, 0.110, 0.023) * V(0.0, 0.46, 0.44)
    if looks.tired:
        tint = tint * (1 - spot(EYE_X, 0.130, 0.016) * V(0.14, 0.19, 0.13))
    shaved = smoothstep(0.108, 0.088, y - 0.25 * np.maximum(x - 0.04, 0)) * smoothstep(-0.01, 0.03, z)
    return tint * (1 - looks.stubble * shaved[:, None] * V(0.40, 0.36, 0.30))


class FaceSurface:
    """The front of a head as a sheet to draw on."""

    XS = np.linspace(-0.084, 0.084, 57)
    YS = np.linspace(0.040, 0.236, 66)

    def __init__(self, looks):
        starts = np.stack([*np.meshgrid(self.XS, self.YS, indexing="ij"), np.full((len(self.XS), len(self.YS)), 0.045)], -1)
        points = on_skull(starts, V(0, 0, 1), looks)
        normals = skin_normals(points.reshape(-1, 3), looks).reshape(points.shape)
        self._table = np.concatenate([points[..., 2:], normals], -1)

    def at(self, x, y, lift):
        """Points that lie `lift` above the skin, and the skin's normals there."""
        i, right = self._cell(x, self.XS)
        j, up = self._cell(y, self.YS)
        table = self._table
        lower = table[i, j] * (1 - right) + table[i + 1, j] * right
        upper = table[i, j + 1] * (1 - right) + table[i + 1, j + 1] * right
        found = lower * (1 - up) + upper * up
        normals = unit(found[:, 1:])
        return np.stack([x, y, found[:, 0] + lift / np.maximum(normals[:, 2], 0.6)], 1), normals

    @staticmethod
    def _cell(values, steps):
        place = np.clip((values - steps[0]) / (steps[1] - steps[0]), 0, len(steps) - 1.001)
        return place.astype(int), (place % 1)[:, None]

"""The baby. She is drawn upright, facing +Z, and then laid on her back with her head towards -Z."""
from contextlib import contextmanager

import numpy as np

from kit.catalogue import prop
from kit.glb import srgb
from kit.palette import MUSTARD
from kit.sdf import ellipsoid, overlap, union
from kit.space import V, rotx, roty, rotz, smoothstep
from kit.surfaces import direction, egg_mesh, globe, grid_mesh, spline, swept_mesh

SKIN = srgb("#d99a72")
ROSY = srgb("#dd7a66")
WOOL = "#f4ead6"
BLANKET = "#3f8f84"
HEAD = V(0, 0.158, 0.074)
HEAD_RADII = V(0.070, 0.066, 0.064)


@prop(reach=0.03)
def baby(model):
    """Wrapped up and asleep, fists under her chin. The origin is under her middle."""
    with _moved(model, V(0, 0, 0), rotx(-np.pi / 2)):
        _head(model, turn=0)
        _vest(model)
        for sign in (1, -1):
            _arm(model, [(sign * 0.045, 0.078, 0.055), (sign * 0.074, 0.030, 0.075), (sign * 0.030, 0.066, 0.118)])
        _blanket(model, width=0.088)


@prop(reach=0.03)
def baby_wired(model):
    """As she lies in the glass box: one fist up beside her head, and two cables. She is the node Newborn."""
    model.part_node("Newborn", (0, 0, 0))
    with _moved(model, V(0, 0, 0), rotx(-np.pi / 2)):
        model.box((0, 0.165, 0.008), (0.25, 0.19, 0.03), "#fbf6ec", 0.014, div=0.05)
        _head(model, turn=-0.38)
        _vest(model)
        _arm(model, [(0.045, 0.078, 0.050), (0.108, 0.098, 0.036), (0.108, 0.172, 0.074)])
        _arm(model, [(-0.045, 0.078, 0.055), (-0.082, 0.030, 0.066), (-0.040, 0.058, 0.112)])
        _blanket(model, width=0.125)
        model.part_node("Newborn/Cables", (0, 0, 0))
        for x, color in ((0.024, "#d9573f"), (0.002, "#e3b04f")):
            cable = [(x, 0.048, 0.100), (0.075, 0.030 - x / 3, 0.084), (0.15, -0.01 + x, 0.006), (0.20, -0.20, -0.02), (0.12, -0.44, -0.03)]
            model.tube(spline(cable, np.linspace(0, 1, 14)), 0.0028, color, 5)
            model.surface(egg_mesh(cable[0], (0.008, 0.008, 0.005), 5, 8), color)


@contextmanager
def _moved(model, to, turn):
    before = model.T, model.R
    model.T, model.R = model.T + model.R @ to, model.R @ turn
    yield
    model.T, model.R = before


def _on_face(x, y, lift=0.0):
    """The cheeks are wider than the forehead."""
    x, y = np.broadcast_arrays(x, y)
    depth = np.sqrt(np.clip(1 - (x / (HEAD_RADII[0] * _chubby(y))) ** 2 - (y / HEAD_RADII[1]) ** 2, 0, 1))
    return np.stack([x, y, HEAD_RADII[2] * depth + lift], -1)


def _chubby(y):
    return 1 + 0.10 * smoothstep(0.02, -0.035, y)


def _head(model, turn):
    with _moved(model, HEAD, roty(turn) @ rotx(0.12)):
        points = globe(17, 26) * HEAD_RADII
        points[..., 0] *= _chubby(points[..., 1])
        mesh = grid_mesh(points, wrap=True)
        x, y, z = mesh["pos"].T
        blush = (0.75 * np.exp(-((np.abs(x) - 0.041) ** 2 + (y + 0.024) ** 2) / 0.017**2) * (z > 0))[:, None]
        model.surface(mesh, SKIN + (ROSY - SKIN) * blush)
        model.surface(egg_mesh(_on_face(0, -0.014), (0.0090, 0.0068, 0.0075)), (SKIN + ROSY) / 2)
        for sign in (1, -1):
            model.surface(egg_mesh((sign * 0.073, -0.010, 0), (0.008, 0.014, 0.011), 6, 8), (SKIN + ROSY) / 2)
            _shut_eye(model, sign)
        t = np.linspace(-1, 1, 7)
        model.tube(_on_face(0.0105 * t, -0.0335 + 0.0035 * t**2), 0.0019 - 0.0009 * t**2, "#9a4040", 5)
        model.surface(egg_mesh(_on_face(0, -0.0368), (0.0056, 0.0026, 0.0022), 5, 8), ROSY)
        _hat(model)


def _shut_eye(model, sign):
    t = np.linspace(-1, 1, 9)
    lid = _on_face(sign * (0.029 + 0.0135 * t), -0.0075 + 0.0062 * t**2, 0.0004)
    model.tube(lid, 0.0019 - 0.0011 * t**2, "#2c1814", 5)
    for root in lid[5:8]:
        model.tube([root, _on_face(root[0] + sign * 0.0028, root[1] - 0.0048, 0.0008)], V(0.0012, 0.0003), "#2c1814", 4)
    model.tube(_on_face(sign * (0.028 + 0.009 * t[::2]), 0.0155 - 0.0022 * t[::2] ** 2), 0.0009, "#a8704e", 4)


def _hat(model):
    """Knitted: a ribbed brim, a stripe and a bobble."""
    around = np.linspace(0, 2 * np.pi, 44, endpoint=False)
    ribs = 0.0013 * (-1) ** np.arange(len(around))
    bands = (
        ([(0.062, -0.002), (0.073, -0.002), (0.0745, 0.008), (0.070, 0.018), (0.064, 0.019)], WOOL),
        ([(0.066, 0.018), (0.058, 0.034)], MUSTARD),
        ([(0.058, 0.034), (0.044, 0.050), (0.024, 0.062), (0.002, 0.067)], WOOL),
    )
    with _moved(model, V(0, 0.016, -0.003), rotx(-0.26) @ rotz(0.06)):
        for profile, color in bands:
            rows = [direction(around, np.pi / 2) * (radius + ribs)[:, None] * V(1, 1, 0.95) + V(0, height, 0) for radius, height in profile]
            model.surface(grid_mesh(np.stack(rows), wrap=True), color)
        model.surface(egg_mesh((0, 0.076, 0), (0.016, 0.015, 0.016)), MUSTARD)


def _vest(model):
    model.surface(egg_mesh((0, 0.04, 0.05), (0.060, 0.072, 0.050), 9, 14), "#fbf6ec")


def _arm(model, joints):
    """Shoulder, elbow and fist."""
    line = spline(joints, np.linspace(0, 0.94, 9))
    girth = np.linspace(0.0175, 0.0115, 9)
    model.surface(swept_mesh(line, girth, girth, V(0.2, 0.1, 1), 8), SKIN)
    fist = V(*joints[-1])
    model.surface(egg_mesh(fist, (0.0155, 0.015, 0.013)), SKIN)
    for across in (-0.0105, -0.0035, 0.0035, 0.0105):
        model.surface(egg_mesh(fist + V(across, 0.008, 0.008), (0.0044, 0.0085, 0.0062), 5, 6), SKIN * V(1, 0.9, 0.9))
    model.surface(egg_mesh(fist + V(-np.sign(fist[0]) * 0.005, -0.003, 0.012), (0.010, 0.0046, 0.0046), 5, 6), SKIN * V(1, 0.9, 0.9))


def _blanket(model, width):
    def shape(points):
        mound = union(
            0.06,
            ellipsoid(points, (0, -0.05, 0.02), (width * 0.86, 0.17, 0.08)),
            ellipsoid(points, (0, -0.07, 0.012), (width, 0.16, 0.026)),
        )
        return overlap(mound, points[:, 1] - 0.006, 0.008)

    model.soft(shape, (-0.16, -0.26, -0.05), (0.16, 0.03, 0.13), 0.008, 520, BLANKET)
    arch = np.linspace(-1, 1, 13)
    model.tube(np.stack([arch * width * 0.92, 0.002 + 0 * arch, 0.02 + 0.08 * np.sqrt(1 - arch**2)], 1), 0.0095, "#8fc7b8", 6)

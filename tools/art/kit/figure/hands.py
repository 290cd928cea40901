"""Hands. Three fingers bend together; the forefinger and the thumb have bones of their own."""
import numpy as np

from kit.figure.detail import fine
from kit.figure.skeleton import ARM, FINGER_JOINT, FOREFINGER, HAND, INDEX, KNUCKLES, PALM, WRIST
from kit.space import OTHER_SIDE, V, smoothstep
from kit.surfaces import grid_mesh, spline, swept_mesh

# The left hand's own axes: along the fingers, towards the thumb, out of the palm.
AXES = np.stack([ARM, V(0, 0, 1), PALM]) * HAND

# Where each finger begins across the hand, how far it leans out, and where it ends.
FINGERS = ((FOREFINGER, 0.004, 0.143), (0.0078, 0.001, 0.149), (-0.0082, -0.002, 0.144), (-0.0232, -0.006, 0.131))

# Along the hand: half its width and half its thickness.
SECTIONS = (
    (-0.050, 0.026, 0.025),
    (-0.012, 0.0235, 0.020),
    (0.008, 0.025, 0.018),
    (0.034, 0.032, 0.0175),
    (0.062, 0.0335, 0.0145),
    (0.080, 0.0325, 0.0115),
    (0.089, 0.027, 0.005),
    (0.090, 0, 0),
)
MITTEN = (SECTIONS[0], SECTIONS[2], SECTIONS[4], (0.112, 0.032, 0.010), (0.140, 0.022, 0.007), (0.146, 0, 0))


def hand_parts(body):
    slim = 0.9 if body.is_woman else 1 + body.bulk * 5
    pieces = [_palm(slim), _thumb(slim)] + [_finger(*finger, slim) for finger in fine(FINGERS, ())]
    return [_part(mesh, bones, side) for mesh, bones in pieces for side in ("Left", "Right")]


def _palm(slim):
    along, width, depth = np.array(fine(SECTIONS, MITTEN)).T
    angle = np.linspace(0, 2 * np.pi, fine(10, 6), endpoint=False)
    across, out = (np.sign(wave) * np.abs(wave) ** 0.8 for wave in (np.cos(angle), -np.sin(angle)))
    width = width * (slim + (1 - slim) * smoothstep(0.0, 0.06, along))
    mesh = grid_mesh(np.stack(np.broadcast_arrays(along[:, None], np.outer(width, across), np.outer(depth * slim, out)), -1), wrap=True)
    along = mesh["pos"][:, 0]
    in_hand = smoothstep(-0.018, 0.014, along)
    bones = {name: share * in_hand for name, share in _bending(along, "Fingers", "FingerTips").items()}
    return mesh, {"LowerArm": 1 - in_hand, **bones}


def _finger(across, lean, end, slim):
    along = V(0.066, KNUCKLES + 0.008, FINGER_JOINT - 0.008, FINGER_JOINT + 0.006, end - 0.008, end - 0.002, end)
    line = np.stack([along, across + lean * (along - along[0]) / 0.07, 0 * along], 1)
    girth = V(1.12, 1.06, 1.0, 0.97, 0.9, 0.58, 0) * 0.0089 * slim**0.5
    mesh = swept_mesh(line, girth, girth * 1.05, V(0, 0, 1))
    return mesh, _bending(mesh["pos"][:, 0], *(("Index", "IndexTip") if across == FOREFINGER else ("Fingers", "FingerTips")))


def _thumb(slim):
    shares, girth = fine((V(0, 0.25, 0.5, 0.7, 0.88, 0.97, 1), V(1.4, 1.5, 1.15, 1.05, 0.95, 0.6, 0)), (V(0, 0.8, 1), V(1.5, 1.1, 0)))
    line = spline([(0.006, 0.010, 0.003), (0.042, 0.037, 0.010), (0.083, 0.051, 0.016)], shares)
    mesh = swept_mesh(line, girth * 0.0105 * slim, girth * 0.010 * slim, V(0, 0, 1), fine(7, 4))
    free = smoothstep(0.016, 0.044, mesh["pos"][:, 0])
    return mesh, {"Hand": 1 - free, "Thumb": free}


def _bending(along, first, second):
    bent = smoothstep(KNUCKLES - 0.014, KNUCKLES + 0.012, along)
    tip = smoothstep(FINGER_JOINT - 0.010, FINGER_JOINT + 0.008, along)
    return {"Hand": 1 - bent, first: bent * (1 - tip), second: bent * tip}


def _part(mesh, bones, side):
    mirror = V(1, 1, 1) if side == "Left" else OTHER_SIDE
    own = mesh["pos"]
    normals = mesh["nrm"] * np.sign(_bulge(mesh))
    weights = np.zeros((len(own), len(INDEX)))
    for bone, share in bones.items():
        weights[:, INDEX[side + bone]] = share

    # Fingertips are warmer, and the sides of the fingers darker, so that they can be counted from afar.
    in_fingers = smoothstep(0.07, 0.095, own[:, 0])
    between = in_fingers * np.abs(normals[:, 1]) ** 2
    color = (1 - smoothstep(0.08, 0.15, own[:, :1]) * V(0, 0.10, 0.10)) * (1 - between[:, None] * V(0.10, 0.17, 0.17))
    place = dict(pos=(WRIST + own @ AXES) * mirror, nrm=normals @ AXES * mirror / HAND, tri=mesh["tri"])
    return dict(place, col=color, ao=1 - 0.2 * between, mat="skin", weights=weights)


def _bulge(mesh):
    """Positive where the normals point outwards."""
    return ((mesh["pos"] - mesh["pos"].mean(0)) * mesh["nrm"]).sum()

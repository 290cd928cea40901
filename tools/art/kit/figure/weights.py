"""Which bones move a vertex."""
import numpy as np

from kit.figure.skeleton import ARM, INDEX, LOW_ARM, SHOULDER, UP_ARM
from kit.space import V, folded, smoothstep

SIDES = (("Left", 1), ("Right", -1))
SPINE = ("Hips", "Spine", "Chest", "Neck", "Head")


def weights(part, body):
    """[vertex, bone], by the part's mode: body, coat or skirt, head, hair, or the name of its one bone."""
    points, mode = part["pos"], part["mode"]
    y = points[:, 1]
    if mode in INDEX:
        return _table({mode: np.ones(len(points))})
    if mode == "hair":  # long hair rests on the shoulders
        return _table(_chain(SPINE[2:], 0.35 + 0.65 * smoothstep(1.20, 1.40, y), smoothstep(1.24, 1.47, y)))
    if mode == "head":
        return _table(_chain(SPINE[2:], smoothstep(1.36, 1.41, y), smoothstep(1.425, 1.480, y)))
    table = _table(_clothed(points, body, hangs=mode in ("coat", "skirt")))
    return table if part.get("keep") else _softened(table, points, part["tri"])


def pack(table):
    """The four strongest bones of each vertex, and their weights as bytes that sum to 255."""
    bones = np.argsort(-table, 1, kind="stable")[:, :4]
    shares = np.take_along_axis(table, bones, 1)
    shares = np.floor(shares / shares.sum(1, keepdims=True) * 255 + 0.5).astype(int)
    shares[:, 0] += 255 - shares.sum(1)
    return np.where(shares > 0, bones, 0), shares


def _chain(bones, *handovers):
    """Each bone hands a share of what reaches it on to the next."""
    shares, reaching = {}, 1.0
    for bone, handed_on in zip(bones, (*handovers, 0)):
        shares[bone] = reaching * (1 - handed_on)
        reaching = reaching * handed_on
    return shares


def _clothed(points, body, hangs):
    x, y, z = points.T
    along = (folded(points) - SHOULDER) @ ARM
    in_arm = smoothstep(-0.035, 0.075, along) * smoothstep(-0.040, 0.030, body.trunk(points) - body.arms(points))
    arm = _chain(
        ("UpperArm", "LowerArm", "Hand"), smoothstep(-0.04, 0.04, along - UP_ARM), smoothstep(-0.018, 0.014, along - UP_ARM - LOW_ARM)
    )
    trunk = _chain(SPINE, *(smoothstep(low, high, y) for low, high in ((0.98, 1.08), (1.11, 1.23), (1.36, 1.41), (1.425, 1.47))))
    trunk = {bone: share * (1 - in_arm) for bone, share in trunk.items()}

    # A coat or a skirt follows both legs loosely, and never the feet.
    in_leg = trunk["Hips"] * (1 - smoothstep(0.76 if hangs else 0.80, 0.945, y))
    below_knee = smoothstep(*((0.56, 0.41) if hangs else (0.535, 0.435)), y)
    in_foot = smoothstep(0.105, 0.070, y - 0.25 * np.maximum(z - 0.02, 0)) * (not hangs)
    leg = _chain(("UpperLeg", "LowerLeg", "Foot", "Toes"), below_knee, in_foot, smoothstep(0.085, 0.115, z) * in_foot)
    in_shoulder = trunk["Chest"] * smoothstep(0.04, 0.13, np.abs(x)) * smoothstep(1.20, 1.32, y) * 0.75
    shares = {**trunk, "Hips": trunk["Hips"] - in_leg, "Chest": trunk["Chest"] - in_shoulder}
    for side, sign in SIDES:
        on_side = x * sign > 0
        leans_to_side = smoothstep(-1, 1, x * sign / (0.09 if hangs else 0.022))
        shares[side + "Shoulder"] = in_shoulder * on_side
        shares |= {side + bone: share * in_arm * on_side for bone, share in arm.items()}
        shares |= {side + bone: share * in_leg * leans_to_side for bone, share in leg.items()}
    return shares


def _softened(table, points, triangles):
    """
    Blurs the weights along the cloth round the shoulders, so that armpits fold gently. Corners split by colour stay together, and long
    edges carry little: those on a flat back reach from the neck to the hem.
    """
    _, first, same = np.unique(np.round(points, 5), axis=0, return_index=True, return_inverse=True)
    same = same.reshape(-1)
    table, points = table[first], points[first]
    edges = same[np.concatenate([triangles[:, [0, 1]], triangles[:, [1, 2]], triangles[:, [2, 0]]])]
    edges = np.unique(np.concatenate([edges, edges[:, ::-1]]), axis=0)
    pull = smoothstep(0.10, 0.04, np.linalg.norm(points[edges[:, 0]] - points[edges[:, 1]], axis=1))[:, None]
    pulls = np.bincount(edges[:, 0], pull[:, 0], len(points))[:, None]
    along = (folded(points) - SHOULDER) @ (ARM * V(1, 1, 0))
    blur = (0.55 * smoothstep(1.02, 1.16, points[:, 1]) * smoothstep(0.22, 0.10, along))[:, None] * np.minimum(pulls, 1)
    for _ in range(4):
        total = np.zeros_like(table)
        np.add.at(total, edges[:, 0], table[edges[:, 1]] * pull)
        table = table + blur * (total / np.maximum(pulls, 1e-9) - table)
    return table[same]


def _table(shares):
    table = np.zeros((len(next(iter(shares.values()))), len(INDEX)))
    for bone, share in shares.items():
        table[:, INDEX[bone]] = share
    return table

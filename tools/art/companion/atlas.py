"""The companion's rest pose and named moves, for the pose engine."""
import json

from companion.clips import base
from kit.motion.solver import solve
from kit.motion.turns import normalised, quat


def mirrored(turn):
    """An axis or a quaternion as the game has it: it mirrors x when it reads a model."""
    return [turn[0], -turn[1], -turn[2], *turn[3:]]


def hinge(bend):
    """The axis about which a joint is bent already."""
    return [round(float(v), 4) for v in normalised(quat(bend)[:3])]


def atlas(path):
    """Rest rotations (arms hanging) and named moves for the pose engine."""
    r, _ = solve(base(0, 4.8, 0))
    bones = [
        "Hips",
        "Spine",
        "Chest",
        "Neck",
        "Head",
        "LeftShoulder",
        "RightShoulder",
        "LeftUpperArm",
        "RightUpperArm",
        "LeftLowerArm",
        "RightLowerArm",
    ]
    X, Y, Z = [1, 0, 0], [0, 1, 0], [0, 0, 1]
    N = [-1, 0, 0]
    T = lambda b, a, w: {"bone": b, "axis": mirrored(a), "w": w}
    prims = {
        "nod": [T("Head", X, 0.8), T("Neck", X, 0.3)],
        "tilt": [T("Head", Z, 0.8), T("Neck", Z, 0.3)],
        "turn": [T("Head", Y, 0.7), T("Neck", Y, 0.3)],
        # She keeps her chin out of her collar.
        "lean": [T("Spine", X, 0.6), T("Chest", X, 0.4), T("Neck", X, -0.2), T("Head", X, -0.3)],
        "bend": [T("Spine", Z, 0.6), T("Chest", Z, 0.4)],
        "twist": [T("Spine", Y, 0.5), T("Chest", Y, 0.5)],
        "hip_tilt": [T("Hips", Z, 1), T("Spine", Z, -1)],
        "hip_turn": [T("Hips", Y, 1), T("Spine", Y, -1)],
        "arm_up": [T("LeftUpperArm", Z, 1), T("RightUpperArm", Z, -1)],
        "arm_up_l": [T("LeftUpperArm", Z, 1)],
        "arm_up_r": [T("RightUpperArm", Z, -1)],
        "arm_fwd_l": [T("LeftUpperArm", N, 1)],
        "arm_fwd_r": [T("RightUpperArm", N, 1)],
        "elbow_l": [T("LeftLowerArm", hinge(r["LeftLowerArm"]), 1)],
        "elbow_r": [T("RightLowerArm", hinge(r["RightLowerArm"]), 1)],
        "shrug": [T("LeftShoulder", Z, 1), T("RightShoulder", Z, -1)],
    }
    json.dump(
        {
            "bones": [{"name": b, "q": [round(float(v), 6) for v in mirrored(quat(r[b]))]} for b in bones],
            "prims": [{"name": k, "targets": v} for k, v in prims.items()],
        },
        open(path, "w"),
        indent=1,
    )

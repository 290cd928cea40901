"""The one skeleton that everybody shares. Bones rest without rotation: +Y up, +Z forward, +X the person's left."""
import numpy as np

from kit.space import V

ARM = V(0.66, -0.7513, 0.0)
ARM = ARM / np.linalg.norm(ARM)
PALM = V(-0.7513, -0.66, 0.0)  # left palm looks this way at rest
UP_ARM = 0.245
LOW_ARM = 0.228
HAND = 1.12  # the style's larger hands
KNUCKLES = 0.080  # from the wrist, in lengths of HAND, as the next two
FINGER_JOINT = 0.114
FOREFINGER = 0.0238  # towards the thumb
SHOULDER = V(0.150, 1.312, -0.005)
ELBOW = SHOULDER + UP_ARM * ARM
WRIST = ELBOW + LOW_ARM * ARM
_left = {
    "Shoulder": ("Chest", V(0.04, 1.318, -0.005)),
    "UpperArm": ("Shoulder", SHOULDER),
    "LowerArm": ("UpperArm", ELBOW),
    "Hand": ("LowerArm", WRIST),
    "Fingers": ("Hand", WRIST + KNUCKLES * HAND * ARM),
    "FingerTips": ("Fingers", WRIST + FINGER_JOINT * HAND * ARM),
    "Index": ("Hand", WRIST + (KNUCKLES * ARM + V(0, 0, FOREFINGER)) * HAND),
    "IndexTip": ("Index", WRIST + (FINGER_JOINT * ARM + V(0, 0, FOREFINGER)) * HAND),
    "Thumb": ("Hand", WRIST + (0.026 * ARM + V(0, 0, 0.028)) * HAND),
    "UpperLeg": ("Hips", V(0.086, 0.89, 0.0)),
    "LowerLeg": ("UpperLeg", V(0.097, 0.485, 0.006)),
    "Foot": ("LowerLeg", V(0.104, 0.085, -0.012)),
    "Toes": ("Foot", V(0.108, 0.028, 0.098)),
}
BONES = [
    ("root", None, V(0, 0, 0)),
    ("Hips", "root", V(0, 0.93, 0)),
    ("Spine", "Hips", V(0, 1.03, 0)),
    ("Chest", "Spine", V(0, 1.17, -0.004)),
    ("Neck", "Chest", V(0, 1.385, -0.012)),
    ("Head", "Neck", V(0, 1.465, -0.002)),
]
for side, sx in (("Left", 1), ("Right", -1)):
    for n, (p, at) in _left.items():
        par = p if p in ("Chest", "Hips") else side + p
        BONES.append((side + n, par, at * V(sx, 1, 1)))
NAMES = [b[0] for b in BONES]
INDEX = {n: i for i, n in enumerate(NAMES)}
PARENT = [INDEX[b[1]] if b[1] else -1 for b in BONES]
REST = np.array([b[2] for b in BONES])
MIRROR = V(-1, 1, 1)


def basis(y, z):
    """Quaternion that turns +Y to y and +Z to z."""
    z = z / np.linalg.norm(z)
    y = y - (y @ z) * z
    y = y / np.linalg.norm(y)
    return quat(np.stack([np.cross(y, z), y, z], 1))


def quat(m):
    w = np.sqrt(max(0, 1 + m[0, 0] + m[1, 1] + m[2, 2])) / 2
    x = np.sqrt(max(0, 1 + m[0, 0] - m[1, 1] - m[2, 2])) / 2
    y = np.sqrt(max(0, 1 - m[0, 0] + m[1, 1] - m[2, 2])) / 2
    z = np.sqrt(max(0, 1 - m[0, 0] - m[1, 1] + m[2, 2])) / 2
    return np.array([np.copysign(x, m[2, 1] - m[1, 2]), np.copysign(y, m[0, 2] - m[2, 0]), np.copysign(z, m[1, 0] - m[0, 1]), w])


# empty nodes that carried things hang on: (name, bone, place in the model at rest, rotation).
# In the hands +Y runs along the fingers and +Z out of the palm, so a phone lies right as it is.
SLOTS = [
    ("PropLeft", "LeftHand", WRIST + HAND * (0.066 * ARM + 0.020 * PALM), basis(ARM, PALM)),
    ("PropRight", "RightHand", (WRIST + HAND * (0.066 * ARM + 0.020 * PALM)) * MIRROR, basis(ARM * MIRROR, PALM * MIRROR)),
    ("PropBack", "Chest", V(0, 1.20, -0.135), None),
]

"""The shapes of a face, and how they move its skin. Eyes and mouth add movements of their own."""
import numpy as np

from kit.figure.skull import MOUTH_Y
from kit.space import smoothstep

# The companion has them all, in this order.
SHAPES = """eyeBlinkLeft eyeLookDownLeft eyeLookInLeft eyeLookOutLeft eyeLookUpLeft eyeSquintLeft eyeWideLeft
eyeBlinkRight eyeLookDownRight eyeLookInRight eyeLookOutRight eyeLookUpRight eyeSquintRight eyeWideRight
jawForward jawLeft jawRight jawOpen mouthClose mouthFunnel mouthPucker mouthRight mouthLeft mouthSmileLeft
mouthSmileRight mouthFrownRight mouthFrownLeft mouthDimpleLeft mouthDimpleRight mouthStretchLeft mouthStretchRight
mouthRollLower mouthRollUpper mouthShrugLower mouthShrugUpper mouthPressLeft mouthPressRight mouthLowerDownLeft
mouthLowerDownRight mouthUpperUpLeft mouthUpperUpRight browDownLeft browDownRight browInnerUp browOuterUpLeft
browOuterUpRight cheekPuff cheekSquintLeft cheekSquintRight noseSneerLeft noseSneerRight sil A E I O U FF PMB TH
DD""".split()

# Everybody else has these.
FEW = [name for name in SHAPES if name.startswith(("eye", "brow", "mouthSmile", "mouthFrown"))] + ["jawOpen", "mouthFunnel", "A", "E", "O"]

# For each sound: how far the jaw opens, the mouth widens and the lips round.
SOUNDS = dict(
    A=(0.85, 0.1, 0),
    E=(0.40, 0.5, 0),
    I=(0.28, 0.6, 0),
    O=(0.75, -0.6, 0.5),
    U=(0.30, -0.6, 0.7),
    FF=(0.14, 0.1, 0),
    TH=(0.26, 0.1, 0),
    DD=(0.24, 0.15, 0),
)


class Weights(dict):
    """Shape name -> weight; 0 for those that it doesn't hold."""

    def __missing__(self, name):
        return 0.0

    def both(self, name):
        return (self[name + "Left"] + self[name + "Right"]) / 2

    def spoken(self):
        """Opening, width and roundness of the mouth."""
        own = np.array([self["jawOpen"], 0, 0.7 * self["mouthFunnel"] + self["mouthPucker"]])
        return own + sum(self[sound] * np.array(mouth) for sound, mouth in SOUNDS.items())


def skin_movement(points, weights):
    """One field moves the skin and everything on it, so that nothing sinks in."""
    x, y, z = points.T
    front = smoothstep(-0.02, 0.06, z)
    opening, _, roundness = weights.spoken()

    def near(at_x, at_y, radius):
        return np.exp(-((x - at_x) ** 2 + (y - at_y) ** 2) / radius**2) * front

    jaw = smoothstep(MOUTH_Y + 0.015, MOUTH_Y - 0.050, y) * front
    moved = np.outer(jaw, [0.007 * (weights["jawLeft"] - weights["jawRight"]), -0.014 * opening, 0.009 * weights["jawForward"]])
    moved += np.outer(near(0, MOUTH_Y, 0.028), [0, 0, 0.004 * roundness])
    for side, sign in (("Left", 1), ("Right", -1)):
        lifted = 0.8 * weights["mouthSmile" + side] + weights["cheekSquint" + side]
        puffed = weights["cheekPuff"] + 0.15 * weights["PMB"]
        moved += np.outer(near(sign * 0.064, MOUTH_Y + 0.018, 0.026), [sign * 0.003 * lifted, 0.002 * lifted, 0.002 * lifted])
        moved += np.outer(near(sign * 0.056, MOUTH_Y, 0.028), [sign * 0.008 * puffed, 0, 0.006 * puffed])
        moved += np.outer(near(sign * 0.013, 0.117, 0.014), [0, 0.0035 * weights["noseSneer" + side], 0])
    return moved

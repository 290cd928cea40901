"""The mouth: a line at rest, which opens on teeth and tongue."""
import numpy as np

from kit.figure.detail import fine
from kit.figure.drawing import SKIN
from kit.figure.skull import MOUTH_Y
from kit.glb import srgb
from kit.space import V, smoothstep

THROAT = srgb("#401418")
TONGUE = srgb("#c25a5c")
TEETH = srgb("#fffaf2")
LINE = srgb("#47191b")

# Between two shapes a point moves in a straight line, and so dips towards the round chin.
CLEARANCE = 0.0016
OVER_A_BEARD = 0.0058


class Mouth:
    def __init__(self, looks, weights):
        self.looks = looks
        self.weights = weights
        self.u = -np.cos(np.linspace(0, np.pi, fine(13, 6)))  # from the right corner (-1) to the left one
        self.round = np.sqrt(np.maximum(1 - self.u**2, 0))
        self.lift = OVER_A_BEARD if looks.beard else CLEARANCE
        self.opening, wide, self.pursed = weights.spoken()

        stretched = 0.30 * self._sided("mouthSmile") + 0.18 * self._sided("mouthStretch") + 0.06 * self._sided("mouthDimple")
        half_width = looks.by_sex(0.0275, 0.0240) * (1 + 0.22 * wide - 0.45 * self.pursed + stretched)
        aside = 0.008 * (weights["mouthLeft"] - weights["mouthRight"]) + 0.005 * (weights["jawLeft"] - weights["jawRight"])
        self.x = self.u * half_width + aside
        line = self._line()
        self.upper = line + self.round * (0.0062 * self.opening + 0.004 * self.pursed + 0.0045 * self._sided("mouthUpperUp"))
        self.lower = line - self.round * (0.0170 * self.opening + 0.003 * self.pursed + 0.0060 * self._sided("mouthLowerDown"))

    def draw(self, drawing):
        x, upper, lower, lift = self.x, self.upper, self.lower, self.lift
        gap = upper - lower
        drawing.band(x, [(lower, lift, THROAT), (lower + gap / 2, lift, THROAT), (upper, lift, THROAT * 0.6)])
        drawing.band(x, [(upper - np.minimum(gap * 0.42, 0.0062 * self.round), lift + 0.0008, TEETH), (upper, lift + 0.0008, TEETH)])
        if fine(True, False):
            drawing.band(x, [(lower, lift + 0.0005, TONGUE * 0.7), (lower + gap * 0.36 * self.round**4, lift + 0.0005, TONGUE)])
        self._lips(drawing)
        half = (0.0008 + 0.0005 * self.round) * fine(1, 1.6)
        drawing.band(x * 1.03, [(upper - half, lift + 0.0016, LINE), (upper + half, lift + 0.0016, LINE)])

    def _sided(self, name):
        """A shape that has a left and a right half, for each column."""
        left = smoothstep(-0.7, 0.7, self.u)
        return self.weights[name + "Left"] * left + self.weights[name + "Right"] * (1 - left)

    def _line(self):
        looks, weights = self.looks, self.weights
        bend = self.u**2
        smile = self._sided("mouthSmile") + 0.5 * looks.smile + 0.2 * self._sided("mouthDimple")
        line = MOUTH_Y + smile * (0.0150 * bend - 0.0035) - self._sided("mouthFrown") * (0.0150 * bend - 0.0045)
        return line + 0.0022 * looks.smirk * self.u + 0.0025 * weights["mouthShrugUpper"] + 0.003 * weights["mouthShrugLower"]

    def _lips(self, drawing):
        looks, weights = self.looks, self.weights
        pressed = weights.both("mouthPress") + weights["PMB"] + 0.5 * weights["mouthClose"]
        fullness = self.round**1.5 * (1 - 0.35 * pressed + 0.3 * self.pursed - 0.3 * self.opening - 0.2 * self._sided("mouthSmile"))
        bow = 1 - 0.28 * np.exp(-((self.u / 0.16) ** 2))
        top = looks.by_sex(0.0012, 0.0052) * fullness * bow * (1 - 0.6 * weights["mouthRollUpper"])
        bottom = looks.by_sex(0.0042, 0.0078) * fullness * (1 - 0.6 * weights["mouthRollLower"] - 0.25 * weights["FF"])
        tint = V(*(looks.lips or looks.by_sex((0.90, 0.70, 0.66), (0.88, 0.38, 0.42))))
        x = self.x
        if looks.beard:
            # A rim of bare skin lets the mouth be read in the hair.
            x = x * 1.12
            top, bottom = 0.0016 + 0.002 * self.round, 0.002 + 0.005 * self.round
            tint = V(0.95, 0.80, 0.76)
        lift = self.lift + 0.0011
        drawing.band(x, [(self.upper, lift, tint * 0.85), (self.upper + top, lift, tint * 0.9)], SKIN)
        drawing.band(x, [(self.lower - bottom, lift, tint), (self.lower, lift, tint * 1.05)], SKIN)

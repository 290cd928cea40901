"""An eye and its brow, drawn for the left side. The lids are patches of skin that slide over the iris."""
import numpy as np

from kit.figure.detail import fine
from kit.figure.drawing import SKIN
from kit.figure.skull import EYE_X, EYE_Y
from kit.glb import srgb
from kit.space import V, smoothstep

INK = srgb("#1c100d")
WHITE = srgb("#fffaf2")
BARE = V(1, 1, 1)

# How high each layer lies above the skin.
WHITE_LIFT = 0.0005
IRIS_LIFT = 0.0011
LID_LIFT = 0.0030
LASH_LIFT = 0.0038

# From the line between the corners, at the middle of an eye of size 1.
HIGHEST = 0.0275
LOWEST = -0.0150
SHUT = -0.0085


class Eye:
    def __init__(self, looks, weights, side):
        self.looks = looks
        self.weight = lambda name: weights[name + side] + weights[name]
        self.is_left = side == "Left"
        self.size = looks.eye * looks.by_sex(1.0, 1.08)
        self.half_width = 0.0205 * self.size
        self.shut = self.weight("eyeBlink")

        # From the inner corner (-1) to the outer one.
        self.u = -np.cos(np.linspace(0, np.pi, fine(11, 5)))
        self.x = EYE_X + self.u * self.half_width
        self.arch = np.sqrt(np.maximum(1 - self.u**2, 0)) ** 1.15 * self.size
        self.corners = EYE_Y - 0.0035 + looks.by_sex(0.0004, 0.0022) * self.u
        self.upper, self.lower = self._lid_edges()

    def draw(self, drawing):
        self._white(drawing)
        self._iris(drawing)
        self._lids(drawing)
        self._lashes(drawing)
        self._brow(drawing)
        if self.looks.old and fine(True, False):
            self._wrinkles(drawing)

    def _lid_edges(self):
        weight = self.weight
        squint = weight("eyeSquint") + 0.5 * weight("cheekSquint")
        top = 0.0215 * self.looks.open + 0.0090 * weight("eyeWide")
        top += 0.003 * weight("eyeLookUp") - 0.005 * weight("eyeLookDown")

        # The lid slants with the brow, which is what tells anger from grief across a room.
        top += weight("browDown") * (0.0075 * self.u - 0.0045) + weight("browInnerUp") * (-0.0045 * self.u - 0.0005)
        bottom = -0.0125 + (0.0135 - 0.004 * self.u**2) * squint - 0.0022 * weight("eyeWide")
        shut = self.corners + SHUT * self.size * (1 - self.u**2)
        return [edge + (shut - edge) * self.shut for edge in (self.corners + self.arch * top, self.corners + self.arch * bottom)]

    def _white(self, drawing):
        rows = [(LOWEST, WHITE), (0.005, WHITE), (HIGHEST, WHITE * V(0.62, 0.60, 0.64))]
        drawing.band(self.x, [(self.corners + self.arch * height, WHITE_LIFT, color) for height, color in rows])

    def _iris(self, drawing):
        weight = self.weight
        x = EYE_X - 0.0012 + 0.0068 * (weight("eyeLookOut") - weight("eyeLookIn"))
        y = EYE_Y + 0.0006 + 0.005 * (weight("eyeLookUp") - weight("eyeLookDown"))
        radii = V(0.0126, 0.0142) * self.size * (1 - 0.16 * weight("eyeWide"))
        color = srgb(self.looks.iris)
        if fine(False, True):
            drawing.dot(x, y, radii * 1.05, IRIS_LIFT, color * 0.35, 6)
            return

        drawing.oval(x, y, radii, IRIS_LIFT, color, [(0.8, color * 0.4, color * 1.9), (1, color * 0.15, color * 0.35)], 14)
        drawing.dot(x, y, radii * 0.54, IRIS_LIFT + 0.0004, INK * 0.5, 10)
        drawing.dot(x - drawing.mirror * radii[0] * 0.36, y + radii[1] * 0.30, (0.0031, 0.0031), IRIS_LIFT + 0.0008, BARE, 7)

    def _lids(self, drawing):
        # One more column on either side leads down to the skin.
        x = np.r_[self.x[0] - 0.005, self.x, self.x[-1] + 0.005]
        raised = np.r_[0.0, np.ones(len(self.x)), 0.0][:, None]
        lift = raised[:, 0] * LID_LIFT
        corners, arch, upper, lower = (np.pad(each, 1, "edge") for each in (self.corners, self.arch, self.upper, self.lower))
        above = corners + 0.008 + arch * (HIGHEST - 0.006)
        below = corners - 0.007 + arch * (LOWEST + 0.004)
        shadow = 1 - raised * self.looks.by_sex(V(0.10, 0.15, 0.15), V(0.14, 0.25, 0.21))
        upper_rows = [
            (upper, lift, shadow),
            ((upper + above) / 2, lift, (shadow + 1) / 2),
            (above, lift * 0.6, BARE),
            (above + 0.006, 0, BARE),
        ]
        lower_rows = [(below - 0.006, 0, BARE), (below, lift * 0.6, BARE), (lower, lift * 0.9, 1 - raised * V(0.07, 0.12, 0.12))]
        drawing.band(x, fine(upper_rows, upper_rows[::2]), SKIN)
        drawing.band(x, fine(lower_rows, lower_rows[1:]), SKIN)

    def _lashes(self, drawing):
        swell = self.looks.by_sex(0.0030 + 0.0005 * self.u, 0.0042 + 0.0018 * self.u) * fine(1, 1.3)
        thickness = swell * (0.4 + 0.6 * self.arch / self.size)
        outwards = self.x + self.u * 0.0016
        drawing.band(np.stack([self.x, outwards]), [(self.upper - 0.0007, LASH_LIFT, INK), (self.upper + thickness, LASH_LIFT, INK)])

        # A man's lashes show only when his eyes are shut; then everybody's hang down.
        tips_open = self.looks.by_sex(np.zeros((3, 2)), np.array([(0.0052, 0.0072), (0.0082, 0.0056), (0.0088, 0.0040)]))
        tips_shut = np.array([(0.0022, -0.0085), (0.0052, -0.0072), (0.0072, -0.0036)]) * self.looks.by_sex(0.75, 1.0)
        for column, tip in zip(fine((-4, -3, -1), ()), tips_open + (tips_shut - tips_open) * self.shut):
            root = V(self.x[column], self.upper[column] + thickness[column] * 0.45)
            before = V(self.x[column - 1], self.upper[column - 1] + thickness[column - 1] * 0.45)
            base = (before - root) / np.linalg.norm(before - root) * 0.0046
            drawing.triangle([root + base, root, root + tip], LASH_LIFT, INK)

    def _brow(self, drawing):
        looks, weight = self.looks, self.weight
        t = (1 - np.cos(np.linspace(0, np.pi, fine(9, 4)))) / 2
        inner = 1 - t
        down = weight("browDown") + 0.22 * looks.stern
        x = 0.0185 + 0.050 * t - 0.005 * down * inner - 0.002 * weight("browInnerUp") * inner
        y = looks.by_sex(0.1895, 0.1915) + looks.by_sex(0.022, 0.032) * t * inner - 0.004 * t
        y += down * (0.001 - 0.019 * inner) - 0.014 * down * t * inner
        y += weight("browInnerUp") * (0.021 * inner**1.7 - 0.005 * t) + weight("browOuterUp") * (0.005 + 0.011 * smoothstep(0, 0.7, t))
        y += 0.003 * weight("eyeWide") - 0.002 * self.shut
        half = looks.brow_weight * looks.by_sex(0.0054, 0.0034) * (1 - 0.55 * t**2) * fine(np.minimum(0.45 + 14 * t * inner, 1), 1)
        if looks.burnt_brow and self.is_left:
            half = half * smoothstep(0.55, 0.35, t)
        color = srgb(looks.brow) if looks.brow else srgb(looks.hair) * 0.6
        drawing.band(x, [(y - half, LASH_LIFT + 0.0004, color), (y + half, LASH_LIFT + 0.0004, color)])

    def _wrinkles(self, drawing):
        """Under the eye, on the forehead, and from the nose down."""
        t = np.linspace(-1, 1, 5)
        half = 1 - t**2
        lines = [
            (EYE_X + 0.005 + 0.016 * t, EYE_Y - 0.0255 * self.size + 0.005 * t**2 + 0.002 * t, 0.0011, 0.0028),
            (0.024 + 0.022 * t, 0.217 - 0.003 * t**2, 0.0009, 0.0006),
        ]
        if not self.looks.beard:
            lines.append((0.034 + 0.010 * t, 0.104 - 0.012 * t - 0.005 * t**2, 0.0019, 0.0006))
        crease = V(0.76, 0.64, 0.62)
        for x, y, width, lift in lines:
            drawing.band(x, [(y - half * width, lift, crease), (y + half * width, lift, crease)], SKIN)

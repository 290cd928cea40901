"""A pose places hips, spine, hands and feet; the limbs follow."""
import numpy as np

from kit.motion.turns import normalised
from kit.space import V

SIDES = (("Left", 1), ("Right", -1))


class Pose:
    """hips: place (root space); pelvis, spine, chest, neck, head, shoulder[s]: Euler degrees.
    hand[s]: (point, space) of the wrist, space root|chest|head|hips; pole[s]: where the elbow points;
    grip[s]: (fingers, palm) directions in the same space or None; wrist[s]: extra Euler; curl[s], thumb[s], point[s]: 0..1.
    foot[s]: ankle in root space; foot_turn[s]: foot Euler; toe[s]: toe bend; knee[s]: where the knee points."""

    def __init__(self):
        self.hips = V(0, 0.93, 0)
        self.pelvis = self.spine = self.chest = self.neck = self.head = V(0, 0, 0)
        self.shoulder = {"Left": V(0, 0, 0), "Right": V(0, 0, 0)}
        self.hand, self.pole, self.grip = {}, {}, {}
        self.wrist = {"Left": V(0, 0, 0), "Right": V(0, 0, 0)}
        self.curl = {"Left": 0.22, "Right": 0.22}
        self.tips = {}
        self.point = {"Left": 0.0, "Right": 0.0}
        self.thumb = {"Left": 0.1, "Right": 0.1}
        self.foot, self.knee = {}, {}
        self.foot_turn = {"Left": V(0, 0, 0), "Right": V(0, 0, 0)}
        self.toe = {"Left": 0.0, "Right": 0.0}
        for s, x in (("Left", 1), ("Right", -1)):
            hang(self, s)
            self.foot[s] = V(x * 0.095, 0.085, -0.012)
            self.knee[s] = V(x * 0.12, 0, 1)


def hang(pose, s, z=0.03, out=0.045, bend=0.0, fwd=0.0):
    """Arm hanging at the side; z = swing forward."""
    x = 1 if s == "Left" else -1
    a = np.clip(z / 0.46, -0.95, 0.95)
    y = -0.457 * np.sqrt(1 - a * a) + bend
    pose.hand[s] = (V(x * (0.150 + out), 1.312 + y, z + fwd), "chest")
    pose.pole[s] = V(x * 0.25, -0.2 * max(z, 0), -1)
    pose.grip[s] = None


def blend(a, b, k):
    """Mix of two poses (hands brought to root space values by name)."""
    r = Pose()
    m = lambda u, v: u + (v - u) * k
    for n in ("hips", "pelvis", "spine", "chest", "neck", "head"):
        setattr(r, n, m(getattr(a, n), getattr(b, n)))
    for s in ("Left", "Right"):
        for n in ("shoulder", "wrist", "foot_turn", "foot", "knee", "curl", "point", "thumb", "toe", "pole"):
            getattr(r, n)[s] = m(getattr(a, n)[s], getattr(b, n)[s])
        r.hand[s] = (m(a.hand[s][0], b.hand[s][0]), b.hand[s][1] if k > 0.5 else a.hand[s][1])
        ga, gb = a.grip.get(s), b.grip.get(s)
        r.grip[s] = None if ga is None or gb is None else (normalised(m(ga[0], gb[0])), normalised(m(ga[1], gb[1])))
    return r


def arm(pose, s, at, pole, fingers, palm, curl=0.2, space="chest"):
    """Written for the left arm; the right one is its mirror image."""
    m = V(1 if s == "Left" else -1, 1, 1)
    pose.hand[s], pose.pole[s], pose.grip[s], pose.curl[s] = (V(*at) * m, space), V(*pole) * m, (V(*fingers) * m, V(*palm) * m), curl

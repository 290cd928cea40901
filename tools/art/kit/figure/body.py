"""Trunk, limbs and feet as distance functions. `grown` widens a part, which makes it cloth."""
from kit.figure.skeleton import ARM, ELBOW, SHOULDER, WRIST
from kit.sdf import capsule, ellipsoid, flattened, overlap, union
from kit.space import V, folded


class Body:
    """A narrow trunk, sloping shoulders and thin limbs."""

    def __init__(self, is_woman, bulk, belly):
        self.is_woman = is_woman
        self.bulk = bulk
        self.belly = belly
        self.arm_radii = self._by_sex(V(0.047, 0.040, 0.033), V(0.037, 0.031, 0.026)) + bulk * 0.55
        self.leg_radii = self._by_sex(V(0.070, 0.055, 0.047), V(0.074, 0.049, 0.038)) + bulk * 0.5

    def trunk(self, points, grown=0.0):
        bulk, half = self.bulk, folded(points)
        waist = self._by_sex(0.124, 0.090) + bulk * 1.2
        chest = self._by_sex(0.144, 0.108) + bulk * 1.3

        def column(each):
            return union(
                0.09, capsule(each, (0, 0.95, 0), (0, 1.1, 0), 0.126 + bulk, waist), capsule(each, (0, 1.1, 0), (0, 1.265, 0), waist, chest)
            )

        tip = self._by_sex((0.130, 1.333, -0.004), (0.112, 1.324, -0.004))
        shoulders = capsule(half, tip, (0, 1.372, -0.004), self._by_sex(0.044, 0.032) + bulk * 0.5, self._by_sex(0.055, 0.046) + bulk * 0.3)
        neck = capsule(
            points, (0, 1.37, -0.002), (0, 1.44, 0), self._by_sex(0.064, 0.056) + bulk * 0.4, self._by_sex(0.056, 0.047) + bulk * 0.3
        )
        shape = union(0.07, flattened(column, points, 0.68), shoulders, neck)
        if self.is_woman:
            shape = union(0.05, shape, ellipsoid(half, (0.042, 1.228, 0.056 + bulk), (0.064, 0.056, 0.054)))
        if self.belly:
            shape = union(0.09, shape, ellipsoid(points, (0, 1.07, 0.05 + self.belly * 0.3), (0.10 + self.belly, 0.12, 0.07 + self.belly)))
        return shape - grown

    def arms(self, points, grown=0.0, start=0.0):
        half = folded(points)
        shoulder, elbow, wrist = self.arm_radii + grown
        return union(0.03, capsule(half, SHOULDER + start * ARM, ELBOW, shoulder, elbow), capsule(half, ELBOW, WRIST, elbow, wrist))

    def legs(self, points, grown=0.0, end=0.075, ankle=None, wide=0.0):
        half, apart = folded(points), self.bulk * 0.45
        thigh, knee, shin = self.leg_radii + grown + V(0, wide * 0.4, 0)
        joint = V(0.097 + apart * 0.7, 0.485, 0.004)
        upper = capsule(half, (0.076 + apart, 0.87, 0), joint, thigh, knee)
        return union(0.03, upper, capsule(half, joint, (0.104 + apart * 0.3, end, -0.010), knee, (ankle or shin) + wide))

    def pelvis(self, points, grown=0.0):
        top = self._by_sex(0.120, 0.112) + self.bulk
        return flattened(lambda each: capsule(each, (0, 0.89, 0), (0, 0.98, 0), 0.130 + self.bulk, top), points, 0.70) - grown

    def _by_sex(self, man, woman):
        return woman if self.is_woman else man


def shoe(points, boot=False):
    shaft = capsule(folded(points), (0.104, 0.16 if boot else 0.10, -0.014), (0.104, 0.05, -0.014), 0.054 if boot else 0.050, 0.050)
    return overlap(union(0.04, _foot(points), shaft), 0.016 - points[:, 1], 0.008)


def sole(points):
    return overlap(overlap(_foot(points) - 0.005, points[:, 1] - 0.024, 0.006), 0.001 - points[:, 1], 0.006)


def _foot(points):
    return capsule(folded(points), (0.104, 0.046, -0.045), (0.112, 0.030, 0.122), 0.047, 0.036)

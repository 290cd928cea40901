"""Busy hands."""
from kit.motion.clip import clip
from kit.motion.curves import keyed, sine
from kit.motion.pose import SIDES, Pose, arm
from kit.motion.stances import breathe, phone_arm, stand
from kit.motion.turns import normalised
from kit.space import V


@clip("M_Knock", 1.8, False, events=[(0.62, "PlayKnockSound"), (0.86, "PlayKnockSound"), (1.10, "PlayKnockSound")])
def knock(t):
    pose = stand(0, 4.8, 0.6, False)
    k = keyed(t, [(0, 0), (0.45, 1), (1.25, 1), (1.8, 0)])
    n = keyed(t, [(0.45, 0), (0.62, 1), (0.74, 0), (0.86, 1), (0.98, 0), (1.10, 1), (1.25, 0)])
    lo, m, hi = V(-0.20, 0.866, 0.05), V(-0.28, 1.10, 0.22), V(-0.150, 1.40, 0.30 + 0.075 * n)
    pose.hand["Right"] = ((1 - k) ** 2 * lo + 2 * k * (1 - k) * m + k * k * hi, "chest")
    pose.pole["Right"] = V(-0.8, -1, -0.2)
    pose.grip["Right"] = (normalised(V(0.05, -1 + 1.9 * k, 0.2 + 0.3 * k)), normalised(V(1 - 0.5 * k, 0, -0.6 * k)))
    pose.curl["Right"], pose.thumb["Right"] = 0.22 + 0.7 * k, 0.1 + 0.7 * k
    pose.chest = pose.chest + V(2 * n, 0, 0)
    return pose


@clip("M_Reach", 4.8, True, note="bent over something at table height, one hand on it")
def reach(t):
    pose = stand(t, 4.8, 0.3)
    pose.hips = pose.hips + V(0, -0.02, -0.05)
    pose.spine, pose.chest, pose.neck = pose.spine + V(13, 0, 0), pose.chest + V(8, 0, 0), pose.neck + V(-2, 0, 0)
    arm(pose, "Right", (0.10, 1.10 + 0.004 * sine(t, 2.4), 0.42), (0.8, -1, -0.2), (-0.15, -0.1, 1), (0, -1, 0), 0.2, "root")
    return pose


@clip("M_Clipboard", 4.0, True, note="writes on what the left hand holds")
def clipboard(t):
    pose = stand(t, 4.0, 0.6)
    phone_arm(pose, "Left", (0.10, 1.10, 0.22))
    w = keyed(t, [(0, 0), (0.3, 1), (2.2, 1), (2.6, 0)], 4.0)
    arm(
        pose,
        "Right",
        (0.07 + 0.014 * w * sine(t, 0.4), 1.20 + 0.008 * w * sine(t, 0.25), 0.17),
        (1, -1, -0.2),
        (-0.6, 0.1, 0.8),
        (-0.3, -1, 0.3),
        0.6,
    )
    return pose


@clip("M_Crouch", 3.2, True, note="on one knee, both hands busy with something on the floor 0.45 m ahead")
def crouch(t):
    pose = Pose()
    pose.hips, pose.pelvis = V(0, 0.44, -0.08), V(20, 0, 0)
    pose.spine, pose.chest, pose.neck, pose.head = V(12, 0, 0), V(6, 3 * sine(t, 3.2), 0), V(-10, 0, 0), V(-4, 0, 0)
    pose.foot["Left"], pose.knee["Left"] = V(0.17, 0.085, 0.18), V(0.4, 0.6, 1)
    pose.foot["Right"], pose.foot_turn["Right"], pose.knee["Right"], pose.toe["Right"] = (
        V(-0.13, 0.16, -0.36),
        V(62, 0, 0),
        V(-0.2, -0.4, 1),
        -45,
    )
    for s, x in SIDES:
        arm(
            pose,
            s,
            (0.10 + 0.03 * sine(t, 1.6, 0.25 * x), 0.43 + 0.015 * sine(t, 0.8, 0.2 * x), 0.36),
            (1, 0, -0.5),
            (-0.2, -0.6, 0.7),
            (-0.3, -0.7, -0.5),
            0.4,
            "root",
        )
    return breathe(pose, t, 1.6, 0.6)


@clip("M_Swig", 4.0, True, note="a glass in the right hand, at the lips")
def swig(t):
    pose = stand(t, 4.0, 0.3)
    pose.head = V(-7 + 2 * sine(t, 1.0), 0, 0)
    arm(pose, "Right", (0.10, 1.37, 0.17), (0.6, -1, 0), (-0.3, 0.3, 0.9), (-1, 0, -0.3), 0.55)
    return pose


@clip("M_Snip", 2.4, True, note="scissors in the right hand, at the head of somebody who sits 0.55 m ahead")
def snip(t):
    pose = stand(t, 2.4, 0.3)
    pose.spine = pose.spine + V(3, 0, 0)
    arm(
        pose,
        "Right",
        (0.20 + 0.02 * sine(t, 2.4), 1.33 + 0.03 * sine(t, 1.2), 0.27 + 0.008 * sine(t, 0.3)),
        (1, -0.6, -0.3),
        (-0.5, 0.25, 0.8),
        (-0.3, -1, 0),
        0.3,
        "root",
    )
    arm(pose, "Left", (0.13, 1.30 + 0.015 * sine(t, 2.4, 0.3), 0.27), (1, -0.8, -0.3), (-0.2, 0.5, 0.8), (-0.3, -0.7, 0.5), 0.15, "root")
    return pose


@clip("M_Shelf", 4.0, True, note="the right hand round something at the height of the chest, 0.45 m ahead")
def shelf(t):
    pose = stand(t, 4.0, 0.3)
    pose.spine = pose.spine + V(5, 0, 0)
    arm(pose, "Right", (0.10, 1.27 + 0.003 * sine(t, 0.25), 0.42), (0.8, -1, -0.2), (0, 0.1, 1), (-1, 0, 0), 0.45, "root")
    return pose


@clip("M_Inspect", 4.0, True, note="holds what is in the right hand up to the light")
def inspect(t):
    pose = stand(t, 4.0, 0.4)
    phone_arm(pose, at=(-0.20, 1.46, 0.30))
    pose.head = pose.head + V(-5, -10, 0)
    return pose


@clip("M_Hold", 4.8, True, note="the right hand holds a small thing before the chest")
def hold(t):
    pose = stand(t, 4.8, 0.5)
    pose.head = pose.head + V(5, 0, 0)
    arm(pose, "Right", (0.13, 1.14 + 0.003 * sine(t, 2.4), 0.23), (0.6, -1, -0.5), (-0.3, 0.25, 1), (-0.3, 1, -0.2), 0.35)
    return pose


@clip("M_Finger", 4.8, True, note="one finger through a little door of the incubator, which is 0.39 m ahead and 0.17 m to the right")
def finger(t):
    pose = stand(t, 4.8, 0.15)
    pose.hips = pose.hips + V(0, -0.035, -0.04)
    pose.spine, pose.chest, pose.neck = pose.spine + V(14, 0, 0), pose.chest + V(8, 6, 0), pose.neck + V(-4, 0, 0)
    arm(pose, "Right", (0.17, 1.085, 0.435), (0.25, -1, -0.3), (-0.12, -0.22 + 0.02 * sine(t, 2.4), 1), (0, -1, 0), 0.9, "root")
    pose.point["Right"] = 1.0
    pose.thumb["Right"] = 0.8
    return pose

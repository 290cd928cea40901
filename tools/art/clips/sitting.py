"""On a chair, at the wheel and on the floor."""
import numpy as np

from kit.motion.clip import clip
from kit.motion.curves import keyed, sine
from kit.motion.pose import SIDES, Pose, arm, blend
from kit.motion.stances import SEAT, breathe, fold_arms, phone_arm, sit
from kit.motion.turns import normalised
from kit.space import V


@clip("M_Sit_Idle", 4.8, True, note="on a seat 0.46 m high at the origin")
def sit_idle(t):
    return sit(t)


@clip("M_Sit_Talk", 4.0, True, note="on a seat 0.46 m high at the origin")
def sit_talk(t):
    pose = sit(t)
    g = keyed(t, [(0, 0), (0.5, 1), (0.9, 0.6), (1.3, 1), (2.0, 0), (3.8, 0)], 4.0)
    lo, hi = V(-0.125, SEAT + 0.17, 0.30), V(-0.23, SEAT + 0.44, 0.34)
    pose.hand["Right"] = (lo + (hi - lo) * g, "root")
    if g > 0.0:
        pose.grip["Right"] = (normalised(V(0.18 - 0.3 * g, -0.12 + 0.4 * g, 1)), normalised(V(0.6 * g, -1 + 1.3 * g, -0.1)))
    pose.head = pose.head + V(3 * sine(t, 1.0) + 1, 4 * g, -2 * g)
    pose.spine = pose.spine + V(4 * g, 0, 0)
    return pose


@clip("M_Sit_Phone", 4.0, True, note="sitting, phone in the right hand")
def sit_phone(t):
    pose = sit(t)
    phone_arm(pose, "Right", (-0.080, 1.190, 0.235), max(0, sine(t, 0.4)))
    pose.spine, pose.neck, pose.head = pose.spine + V(5, 0, 0), pose.neck + V(10, -4, 0), V(14, -6, 0)
    return pose


def hold(pose, t, x, y, z):
    """The right hand holds a small thing there, and the eyes go down to it."""
    pose.head = pose.head + V(4, 0, 0)
    arm(pose, "Right", (x, y + 0.003 * sine(t, 2.4), z), (0.6, -1, -0.5), (-0.3, 0.25, 1), (-0.3, 1, -0.2), 0.35)
    return pose


@clip("M_Sit_Hold", 4.8, True, note="on a seat, the right hand holds a small thing before the chest")
def sit_hold(t):
    return hold(sit(t), t, 0.13, 1.2, 0.25)


@clip("M_Drive", 3.0, True, note="behind the wheel; seat 0.46 m, wheel at (0, 0.93, 0.42)")
def drive(t):
    pose = sit(t, 0.6)
    st = 6 * sine(t, 3.0)
    for s, x in (("Left", 1), ("Right", -1)):
        a = (np.pi / 2 - x * 1.35) + np.radians(st)
        pose.hand[s] = (V(0.165 * np.cos(a) * 1.0, 0.945 + 0.150 * np.sin(a), 0.355 - 0.05 * np.sin(a)), "root")
        pose.pole[s] = V(x * 0.9, -1, -0.2)
        pose.grip[s] = (V(-x * 0.35, 0.55, 0.75), V(-x * 0.8, -0.3, 0.5))
        pose.curl[s], pose.thumb[s] = 0.70, 0.5
        pose.foot[s] = V(x * 0.11, 0.115, 0.52)
        pose.foot_turn[s] = V(-22, 5, 0)
    pose.head = pose.head + V(0, st * 0.6, 0)
    return pose


@clip("M_Sit_Floor", 4.8, True, note="knees up, arms on them")
def sit_floor(t):
    pose = Pose()
    pose.hips, pose.pelvis = V(0, 0.125, -0.02), V(-18, 0, 0)
    pose.spine, pose.chest, pose.neck, pose.head = V(16, 0, 0), V(10, 0, 0), V(0, 0, 0), V(1, 3 * sine(t, 4.8), 2)
    for s, x in SIDES:
        pose.foot[s], pose.foot_turn[s], pose.knee[s] = V(x * 0.15, 0.1, 0.46), V(-14, 12, 0), V(x * 0.3, 1, 0.2)
        arm(pose, s, (0.11, 0.47, 0.37), (1, -0.3, -0.4), (-0.4, -0.5, 0.7), (0, -1, -0.4), 0.25, "root")
    return breathe(pose, t, 2.4)


@clip("M_Floor_Hold", 4.8, True, note="as M_Sit_Floor, the right hand holds a small thing before the chest")
def floor_hold(t):
    return hold(sit_floor(t), t, 0.1, 1.17, 0.26)


@clip("M_Floor_Phone", 4.0, True, note="as M_Sit_Floor, reading what the right hand holds")
def floor_phone(t):
    pose = sit_floor(t)
    phone_arm(pose, "Right", (-0.080, 1.190, 0.235))
    pose.neck, pose.head = V(8, -4, 0), V(12, -6, 0)
    return pose


def doze(t):
    pose = sit(t, 0)
    b = sine(t, 4.0)
    pose.hips, pose.pelvis = pose.hips + V(0, 0, -0.06), V(14, 0, 0)
    pose.spine, pose.chest, pose.neck, pose.head = V(19 - b, 0, 0), V(15 - 1.2 * b, 0, 0), V(-6, 0, 14), V(-12 + b, 10, 42)
    arm(pose, "Left", (0.0, 0.80, 0.47), (1, 0, 0), (-1, 0, 0.2), (0, -1, 0), 0.2, "root")
    arm(pose, "Right", (0.02, 0.80, 0.36), (1, 0, 0), (-1, 0, 0.2), (0, -1, 0), 0.2, "root")
    return pose


@clip("M_Doze", 4.0, True, note="on a seat at a table, head on the arms")
def doze_clip(t):
    return doze(t)


@clip("M_Startle", 2.4, False, note="from M_Doze to bolt upright, with a look to each side")
def startle(t):
    up = sit(0, 0)
    up.spine, up.chest = V(-2, 0, 0), V(-4, 0, 0)
    up.head = V(-3, keyed(t, [(0.5, 0), (0.8, -28), (1.2, -28), (1.5, 32), (2.4, 32)]), 0)
    for s, _x in SIDES:
        arm(up, s, (0.22, 0.80, 0.30), (1, -0.5, -0.5), (0, 0, 1), (0, -1, 0), 0.1, "root")
    return blend(doze(0), up, keyed(t, [(0, 0), (0.28, 1), (2.4, 1)]))


@clip("M_Seated_Notes", 4.0, True, note="on a seat, writing in what the left hand holds")
def seated_notes(t):
    pose = sit(t, 0.3)
    phone_arm(pose, "Left", (0.10, 1.14, 0.24))
    w = keyed(t, [(0, 0), (0.3, 1), (3.0, 1), (3.4, 0)], 4.0)
    arm(
        pose,
        "Right",
        (0.07 + 0.014 * w * sine(t, 0.4), 1.22 + 0.008 * w * sine(t, 0.25), 0.19),
        (1, -1, -0.2),
        (-0.6, 0.1, 0.8),
        (-0.3, -1, 0.3),
        0.6,
    )
    return pose


@clip("M_Seated_Table", 4.8, True, note="on a seat, both forearms on the table")
def seated_table(t):
    pose = sit(t, 0.6)
    pose.spine = pose.spine + V(7, 0, 0)
    for s, _x in SIDES:
        arm(pose, s, (0.15, 0.80, 0.33), (1, -0.4, -0.5), (-0.4, 0, 1), (0, -1, 0), 0.25, "root")
    return pose


@clip("M_Seated_Nap", 4.8, True, note="on a seat, the head fallen to one side")
def seated_nap(t):
    pose = sit(t, 0)
    pose.chest, pose.neck, pose.head = pose.chest + V(2, 0, 4), V(5, 0, 8), V(6 + 1.5 * sine(t, 4.8), 0, 14)
    return pose


@clip("M_Seated_Guffaw", 2.4, True, note="on a seat, laughing, hands on the belly")
def seated_guffaw(t):
    pose = sit(t, 0)
    pose.chest, pose.head = V(-3 + 6 * sine(t, 2.4) + 2 * sine(t, 0.3), 0, 0), V(-9 + 3 * sine(t, 0.3, 0.2), 0, 4)
    for s, _x in SIDES:
        arm(pose, s, (0.13, 1.02, 0.15), (1, -0.3, -0.3), (-1, 0, 0.3), (0, 0, -1), 0.2)
        pose.shoulder[s] = V(0, 0, 5 + 3 * sine(t, 0.3))
    return pose


@clip("M_Sit_Cradle", 4.8, True, note="on a seat, leaning back, both hands round a baby on the chest")
def sit_cradle(t):
    pose = sit(t, 0.2)
    pose.spine, pose.chest = V(-2, 0, 0), pose.chest + V(-5, 0, 0)
    pose.neck, pose.head = V(12, 0, 0), V(12, 8, 5 + 2 * sine(t, 4.8))
    arm(pose, "Left", (0.085, 1.075, 0.175), (1, -0.6, -0.4), (-1, 0.05, 0.1), (0, 0.8, -0.6), 0.3)
    arm(pose, "Right", (0.085, 1.19 + 0.004 * sine(t, 1.2), 0.235), (1, -1, -0.2), (-0.9, 0.5, 0), (0, 0, -1), 0.18)
    return pose


@clip("M_Sit_Sad", 4.8, True, note="on a seat, bent over the knees")
def sit_sad(t):
    pose = sit(t, 0.3)
    pose.spine, pose.chest = V(19, 0, 0), pose.chest + V(12, 0, 0)
    pose.neck, pose.head = V(4, 0, 0), pose.head + V(6, 0, 0)
    for side, _ in SIDES:
        arm(pose, side, (0.06, SEAT + 0.20, 0.37), (1, -0.6, -0.6), (-0.35, -0.5, 1), (-1, -0.2, 0), 0.35, "root")
    return pose


@clip("M_Sit_Cross", 4.8, True, note="on a seat, arms folded")
def sit_cross(t):
    pose = sit(t, 0.7)
    pose.spine = V(0, 0, 0)
    fold_arms(pose)
    return pose

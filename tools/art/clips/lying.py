"""In bed."""
from kit.motion.clip import clip
from kit.motion.curves import keyed, sine, smooth
from kit.motion.pose import SIDES, Pose, arm
from kit.motion.stances import BED, breathe, lie
from kit.motion.turns import normalised
from kit.space import V


@clip("M_Lie_Idle", 3.6, True, note="on a bed 0.52 m high at the origin, head towards -Z")
def lie_idle(t):
    return lie(t)


@clip("M_Wake_Up", 4.2, False, lag=0.06, note="from M_Lie_Idle to sitting up with a stretch")
def wake_up(t):
    pose = lie(0)
    u = keyed(t, [(0, 0), (0.55, 0.05), (0.9, -0.02), (1.8, 1), (2.1, 0.94), (4.2, 0.97)])
    pose.pelvis = V(-90 + 72 * u, 0, 0)
    pose.spine = V(1 + 14 * u, 0, 0)
    pose.chest = V(1 + 8 * u, 0, 0)
    pose.hips = V(0, BED + 0.118 - 0.004 * u, 0.02 - 0.02 * u)
    st = keyed(t, [(1.9, 0), (2.6, 1), (3.1, 1), (3.8, 0)])
    pose.spine, pose.chest = pose.spine - V(12 * st, 0, 0), pose.chest - V(12 * st, 0, 0)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.foot[s] = V(x * 0.11, BED + 0.085 - 0.0 * u, 0.855 - 0.05 * u)
        pose.foot_turn[s] = V(-68 + 4 * st, 16, 0)
        a = lie(0).hand[s]
        a = a[0] if a[1] == "root" else V(-0.09, BED + 0.26, -0.10)
        sup = V(x * 0.30, BED + 0.05, -0.18)  # pushing up from the mattress
        lap = V(x * 0.13, BED + 0.20, 0.34)
        up = V(x * 0.27, 1.62, -0.02 if x > 0 else 0.02)
        q = keyed(t, [(0, a), (0.9, sup), (1.5, sup + V(0, 0.01, 0.04)), (2.0, lap)])
        q = q + (up - q) * st
        pose.hand[s] = (q, "root")
        pose.pole[s] = V(x, -0.1, -0.6)
        pose.grip[s] = (normalised(V(0, st * 1.0 + 0.0, 1 - 0.85 * st)), normalised(V(-x * 0.2 * st, -1 + 0.9 * st, 0.3 * st)))
        pose.curl[s] = 0.12 + 0.6 * st
    pose.neck = V(9 + 6 * smooth(0.5, 1.2, t) * (1 - u) - 10 * st, 0, 0)
    pose.head = V(8 + 10 * smooth(0.5, 1.2, t) * (1 - u) - 12 * st, 6 * (1 - u), 3 * (1 - u) + 6 * st)
    return pose


def in_bed(t):
    pose = Pose()
    pose.hips, pose.pelvis = V(0, BED + 0.115, -0.40), V(-22, 0, 0)
    pose.spine, pose.chest, pose.neck, pose.head = V(8, 0, 0), V(6, 0, 0), V(4, 0, 0), V(2, 2 * sine(t, 4.8), 0)
    for s, x in SIDES:
        pose.foot[s], pose.foot_turn[s], pose.knee[s] = V(x * 0.10, BED + 0.085, 0.40), V(-55, 14, 0), V(x * 0.15, 1, 0.1)
        arm(pose, s, (0.11, BED + 0.27, -0.16), (1, -0.2, -0.7), (-0.6, -0.1, 0.8), (0, -1, 0), 0.2, "root")
    return breathe(pose, t, 2.4)


@clip("M_Sit_Bed", 4.8, True, note="sitting up against the pillow of a bed, legs straight")
def sit_bed(t):
    return in_bed(t)


@clip("M_Bed_Reach", 4.8, True, note="as M_Sit_Bed, holding on to somebody on the left")
def bed_reach(t):
    pose = in_bed(t)
    pose.spine, pose.chest = pose.spine + V(6, 8, -7), pose.chest + V(3, 10, -3)
    arm(pose, "Left", (0.56, BED + 0.45, -0.18), (0.4, -1, -0.6), (1, 0.1, 0.35), (-0.3, 0, 1), 0.6, "root")
    return pose


@clip("M_Sleep", 4.8, True, note="on a bed, arms at the sides, so that props/duvet covers them")
def sleep(t):
    pose = lie(t * 0.75)
    pose.neck, pose.head = V(13, 0, 0), V(10 + 0.8 * sine(t, 4.8), 5, 3)
    for s, _x in SIDES:
        arm(pose, s, (0.24, BED + 0.05, 0.08), (1, -0.15, 0), (0.1, -0.05, 1), (0, -1, 0), 0.2, "root")
        pose.foot_turn[s] = V(-25, 35, 0)
    return pose


@clip("M_Grope", 4.8, True, note="on the floor and on the belly, head towards +Z and a cheek down, feeling for something on the right")
def grope(t):
    pose = Pose()
    pose.hips, pose.pelvis = V(0, 0.125, 0), V(90, 0, 0)
    pose.spine, pose.chest, pose.neck, pose.head = V(-2, 0, 0), V(-2, 0, 0), V(-6, 28, 0), V(-4, 46 + 2 * sine(t, 4.8), 0)
    for s, x in SIDES:
        pose.foot[s], pose.foot_turn[s], pose.knee[s] = V(x * 0.13, 0.085, -0.84), V(150, -12 * x, 0), V(x * 0.3, -1, 0)
    arm(pose, "Left", (0.30, 0.045, 0.52), (1, 0.1, -0.3), (-0.4, 0, 1), (0, -1, 0), 0.15, "root")
    fingers = (0.60 + 0.03 * sine(t, 2.4), 0.045, 0.42 + 0.05 * sine(t, 4.8))
    arm(pose, "Right", fingers, (0.2, 0.2, -1), (1, 0, 0.2), (0, -1, 0), 0.25, "root")
    return pose


@clip("M_Elbows", 4.8, True, note="on the belly, propped up on both elbows, looking ahead; the legs lie behind")
def elbows(t):
    pose = Pose()
    pose.hips, pose.pelvis = V(0, 0.125, 0), V(90, 0, 0)
    pose.spine, pose.chest, pose.neck, pose.head = V(-18, 0, 0), V(-24, 0, 0), V(-22, 0, 0), V(-24, 4 * sine(t, 4.8), 0)
    for s, x in SIDES:
        pose.foot[s], pose.foot_turn[s], pose.knee[s] = V(x * 0.13, 0.085, -0.84), V(150, -12 * x, 0), V(x * 0.3, -1, 0)
        arm(pose, s, (0.07, 0.055, 0.62), (0.8, -1, -0.4), (-0.5, 0, 1), (0, -1, 0), 0.2, "root")
    return breathe(pose, t, 2.4, 0.6)

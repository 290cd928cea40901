"""The guard, and how a blow is taken."""
import numpy as np

from kit.motion.curves import keyed, sine, smooth
from kit.motion.pose import Pose, blend
from kit.space import V

GUARD = {"Left": V(0.120, 1.325, 0.300), "Right": V(-0.120, 1.265, 0.205)}


def guard(t=0.0, per=0.9, a=1.0):
    """Boxer's stance: left side leads, weight on the balls of the feet."""
    pose = Pose()
    b = abs(sine(t, per * 2)) * a
    pose.hips = V(0, 0.845 + 0.020 * b, 0)
    pose.pelvis = V(6, -26, 0)
    pose.spine, pose.chest = V(6, 4, 0), V(5 - 1.5 * b, 2, 0)
    pose.neck, pose.head = V(-2, 8, 0), V(-4, 12, 0)
    pose.foot["Left"], pose.foot_turn["Left"] = V(0.115, 0.085 + 0.004 * b, 0.205), V(0, -8, 0)
    pose.foot["Right"], pose.foot_turn["Right"] = V(-0.135, 0.098 + 0.006 * b, -0.215), V(9, 38, 0)
    pose.toe["Right"] = -8
    pose.knee["Left"], pose.knee["Right"] = V(0.02, 0, 1), V(-0.5, 0, 1)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.hand[s] = (GUARD[s] + V(0, 0.010 * b, 0), "root")
        pose.pole[s] = V(x * 0.55, -1, -0.15)
        pose.grip[s] = (V(-x * 0.22, 0.65, 0.55), V(-x * 0.9, -0.1, -0.35))
        pose.curl[s], pose.thumb[s] = 0.95, 0.85
    return pose


def recoil(t, side=1.0, power=1.0, t0=0.0, rec=0.55):
    """Head and chest thrown back, then a settling recovery to guard."""
    pose = guard(0)
    k = keyed(t, [(t0, 0), (t0 + 0.09, 1), (t0 + 0.20, 0.82), (t0 + rec, -0.06), (t0 + rec + 0.18, 0)]) * power
    pose.pelvis = pose.pelvis + V(-6 * k, 12 * side * k, 0)
    pose.spine, pose.chest = pose.spine + V(-14 * k, 8 * side * k, 0), pose.chest + V(-12 * k, 10 * side * k, 5 * side * k)
    pose.neck, pose.head = pose.neck + V(-6 * k, 10 * side * k, 6 * side * k), pose.head + V(-10 * k, 18 * side * k, 10 * side * k)
    pose.hips = pose.hips + V(0, -0.025 * k, -0.10 * k)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.hand[s] = (pose.hand[s][0] + V(x * 0.13, -0.10, -0.14) * k, "root")
        pose.curl[s] = 0.95 - 0.5 * max(0, min(1, k))
    pose.foot["Right"] = pose.foot["Right"] + V(
        0,
        0.05 * np.sin(np.pi * np.clip((t - t0) / 0.22, 0, 1)),
        -0.10 * smooth(t0, t0 + 0.2, t) * (1 - smooth(t0 + rec, t0 + rec + 0.18, t)) * power,
    )
    return pose


def fallen(yaw=0.0, x0=0.0, z0=-0.55):
    """On the back on the ground, head away."""
    pose = Pose()
    pose.hips = V(x0, 0.118, z0)
    pose.pelvis = V(-90, yaw, 0)
    pose.spine, pose.chest = V(0, 0, 0), V(1, 0, 0)
    pose.neck, pose.head = V(2, 0, 0), V(-2, 22, 4)
    pose.foot["Left"], pose.foot_turn["Left"], pose.knee["Left"] = V(0.17 + x0, 0.085, z0 + 0.80), V(-66, 24, 0), V(0.5, 1, 0.1)
    pose.foot["Right"], pose.foot_turn["Right"], pose.knee["Right"] = V(-0.16 + x0, 0.085, z0 + 0.52), V(-20, 18, 0), V(-0.35, 1, 0.2)
    pose.hand["Left"], pose.pole["Left"] = (V(0.52 + x0, 0.045, z0 - 0.36), "root"), V(0.2, 0.3, 1)
    pose.hand["Right"], pose.pole["Right"] = (V(-0.40 + x0, 0.045, z0 + 0.02), "root"), V(-1, 0.3, -0.2)
    pose.grip["Left"], pose.grip["Right"] = (V(0.8, 0, -0.3), V(0, 1, 0)), (V(-0.3, 0, 1), V(0, -1, 0))
    for s in ("Left", "Right"):
        pose.curl[s], pose.thumb[s] = 0.35, 0.2
    return pose


def fall(t, side=1.0, dur=1.25, fly=0.0, spin=0.0):
    a = recoil(min(t, 0.16), side, 1.2, 0, 0.7)
    b = fallen(0, 0, -0.50 - fly)
    k = keyed(t, [(0.08, 0), (dur * 0.42, 0.62), (dur * 0.56, 1)])
    pose = blend(a, b, k)
    arc = np.sin(np.pi * np.clip((t - 0.06) / (dur * 0.50), 0, 1))
    pose.hips = pose.hips + V(0, (0.02 + fly * 0.28) * arc, 0)
    bounce = keyed(t, [(dur * 0.56, 0), (dur * 0.64, 0.030), (dur * 0.74, 0), (dur * 0.79, 0.008), (dur * 0.85, 0)])
    pose.hips = pose.hips + V(0, bounce, 0)
    pose.head = pose.head + V(keyed(t, [(dur * 0.5, 0), (dur * 0.58, -10), (dur * 0.70, 6), (dur * 0.85, 0)]), 0, 0)
    pose.pelvis = pose.pelvis + V(0, spin * np.sin(np.pi * k), 0)
    for s in ("Left", "Right"):  # nothing sinks into the ground
        pose.foot[s] = V(
            pose.foot[s][0], max(pose.foot[s][1] + (0.16 + fly * 0.3) * arc * (s == "Left") + 0.07 * arc, 0.085), pose.foot[s][2]
        )
        h = pose.hand[s][0]
        pose.hand[s] = (V(h[0], max(h[1] + bounce, 0.04), h[2]), "root")
    return pose

"""Taking blows, dodging them and going down."""
import numpy as np

from kit.motion.clip import clip
from kit.motion.curves import keyed
from kit.motion.fighting import fall, guard, recoil
from kit.motion.pose import hang
from kit.motion.stances import stand
from kit.space import V


@clip("hit", 0.75, False, lag=0.015)
def hit(t):
    return recoil(t, 1, 0.85, 0, 0.48)


@clip("combat_punch_Kick_Impact", 1.0, False, lag=0.015)
def combat_punch_kick_impact(t):
    return fold(recoil(t, 0.2, 1.0, 0, 0.70), t, 1.0)


@clip("combat_hook_kick_Impact", 1.0, False, lag=0.015)
def combat_hook_kick_impact(t):
    return recoil(t, 1.05, 1.15, 0, 0.72)


@clip("combat_kickCombo_Impact", 1.1, False, lag=0.015)
def combat_kick_combo_impact(t):
    return recoil(t, -1.05, 1.25, 0, 0.80)


def fold(pose, t, a):
    """Blow to the belly: the body closes over it."""
    k = keyed(t, [(0, 0), (0.10, 1), (0.30, 0.85), (0.80, 0)]) * a
    pose.spine, pose.chest = pose.spine + V(36 * k, 0, 0), pose.chest + V(26 * k, 0, 0)
    pose.head, pose.neck = pose.head + V(14 * k, 0, 0), pose.neck + V(10 * k, 0, 0)
    for s, x in (("Left", 1), ("Right", -1)):
        q = V(x * 0.05, 1.02, 0.18)
        h = pose.hand[s][0]
        pose.hand[s] = (h + (q - h) * k, "root")
    return pose


@clip("death", 1.6, False, lag=0.02, note="falls on the back and stays")
def death(t):
    return fall(t, 0.6, 1.5)


@clip("combat_punch_Kick_Impact_death", 1.5, False, lag=0.02)
def combat_punch_kick_impact_death(t):
    return fall(t, 0.2, 1.35, 0.35)


@clip("combat_hook_kick_Impact_death", 1.6, False, lag=0.02)
def combat_hook_kick_impact_death(t):
    return fall(t, 1.8, 1.45, 0.15, 50)


@clip("combat_kickCombo_Impact_death", 1.7, False, lag=0.02)
def combat_kick_combo_impact_death(t):
    return fall(t, -1.6, 1.5, 0.55, -60)


@clip("Dizzy", 2.0, True)
def dizzy(t):
    pose = stand(t, 2.0, 0.3, False)
    a = 2 * np.pi * t / 2.0
    c, s_ = np.cos(a), np.sin(a)
    pose.hips = V(0.045 * c, 0.888 + 0.008 * np.cos(2 * a), 0.035 * s_)
    pose.pelvis = V(5 * s_, 0, -5 * c)
    pose.spine, pose.chest = V(5 + 4 * s_, 0, -5 * c), V(5 + 4 * s_, 3 * c, -4 * c)
    pose.neck, pose.head = V(7 + 7 * np.sin(a - 0.7), 0, -9 * np.cos(a - 0.7)), V(8 + 8 * np.sin(a - 1.1), 0, -11 * np.cos(a - 1.1))
    for s, x in (("Left", 1), ("Right", -1)):
        pose.foot[s] = V(x * 0.145, 0.085, 0.02 * x)
        hang(pose, s, 0.06 + 0.05 * np.sin(a - 0.6 * x), 0.10 + 0.03 * c * x, 0.02)
        pose.curl[s] = 0.3
    return pose


@clip("Dodging Back", 0.8, False, lag=0.025, note="hop back in place, ends in guard")
def dodging_back(t):
    pose = guard(0)
    u = np.clip((t - 0.10) / 0.36, 0, 1)
    j = 0.13 * 4 * u * (1 - u)
    c = keyed(t, [(0, 0), (0.10, 1), (0.2, 0), (0.46, 0), (0.55, 1), (0.8, 0)])
    k = keyed(t, [(0, 0), (0.10, 0.3), (0.26, -1), (0.46, -0.6), (0.8, 0)])
    pose.hips = pose.hips + V(0, j - 0.06 * c, 0.05 * k)
    pose.spine, pose.chest = pose.spine + V(12 * k, 0, 0), pose.chest + V(8 * k, 0, 0)
    pose.head = pose.head - V(9 * k, 0, 0)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.foot[s] = pose.foot[s] + V(0, j * (1.25 if x > 0 else 0.9), 0.07 * u * (1 - u) * 4 * x)
        pose.hand[s] = (pose.hand[s][0] + V(0, j - 0.04 * c, 0.04 * k), "root")
    return pose

"""The gestures of a conversation."""
import numpy as np

from kit.motion.clip import clip
from kit.motion.curves import keyed, sine, smooth
from kit.motion.pose import SIDES, arm, hang
from kit.motion.stances import fold_arms, stand
from kit.motion.turns import normalised
from kit.space import V


@clip("isTalking", 4.0, True)
def is_talking(t):
    pose = stand(t, 4.0, 0.8)
    g = keyed(t, [(0, 0), (0.45, 1), (0.85, 0.55), (1.25, 1), (1.9, 0.15), (2.4, 0.1), (2.8, 0.0), (3.6, 0)], 4.0)
    h = keyed(t, [(0, 0.1), (1.5, 0.1), (1.95, 0.9), (2.3, 0.6), (2.7, 1), (3.3, 0.2), (3.7, 0.1)], 4.0)
    for s, x, k in (("Right", -1, g), ("Left", 1, h)):
        lo, hi = V(x * 0.20, 0.866, 0.05), V(x * (0.255 - 0.04 * k), 1.115, 0.225)
        pose.hand[s] = (lo + (hi - lo) * k + V(0, 0.03 * np.sin(k * np.pi), 0.02 * np.sin(k * np.pi)), "chest")
        pose.pole[s] = V(x * 0.5, -0.5 * k, -1)
        pose.grip[s] = None
        pose.wrist[s] = V(12 * k, 30 * k, 14 * k)
        pose.curl[s] = 0.22 + 0.06 * k
    pose.head = pose.head + V(3.5 * sine(t, 1.0) * (0.4 + 0.6 * g) + 2, 5 * (g - h), 3 * (h - g))
    pose.chest = pose.chest + V(1.5 * g, 3 * (h - g), 0)
    return pose


@clip("crossHands", 4.8, True, note="arms crossed, for the hero set-up")
def cross_hands(t):
    pose = stand(t, 4.8, 0.7)
    b = 0.004 * sine(t, 2.4)
    fold_arms(pose, b)
    pose.spine, pose.chest = pose.spine + V(-2, 0, 0), pose.chest + V(-3, 0, 0)
    return pose


@clip("M_Wave", 2.2, False)
def wave(t):
    pose = stand(0, 4.8, 0.6, False)
    k = keyed(t, [(0, 0), (0.12, -0.04), (0.50, 1), (1.70, 1), (2.2, 0)])
    w = np.sin((t - 0.45) * 2 * np.pi / 0.42) * smooth(0.4, 0.6, t) * (1 - smooth(1.55, 1.8, t))
    lo, m, hi = V(-0.20, 0.866, 0.05), V(-0.42, 1.08, 0.20), V(-0.335 + 0.035 * w, 1.545, 0.115)
    pose.hand["Right"] = ((1 - k) ** 2 * lo + 2 * k * (1 - k) * m + k * k * hi, "chest")
    pose.pole["Right"] = V(-0.9, -1 * k, -1 + 0.8 * k)
    if k > 0.5:
        pose.grip["Right"] = (V(0.30 * w - 0.1, 1, 0.05), V(0.15, 0, 1))
    pose.grip["Right"] = (normalised(V(-0.45 + 0.35 * k + 0.30 * w, -1 + 2 * k, 0.1)), normalised(V(1 - 0.9 * k, 0, 0.1 + k)))
    pose.curl["Right"] = 0.20 - 0.16 * k
    pose.head = pose.head + V(-2 * k, -3 * k, 5 * k + 1.5 * w)
    pose.chest = pose.chest + V(-2 * k, 0, -3 * k)
    return pose


@clip("M_Nod", 1.4, False)
def nod(t):
    pose = stand(0, 4.8, 0.6, False)
    a = keyed(t, [(0, 0), (0.12, -4), (0.35, 13), (0.58, -2), (0.82, 10), (1.05, 0), (1.4, 0)])
    pose.head, pose.neck = pose.head + V(a, 0, 0), pose.neck + V(a * 0.35, 0, 0)
    return pose


@clip("M_Shake_Head", 1.6, False)
def shake_head(t):
    pose = stand(0, 4.8, 0.6, False)
    a = keyed(t, [(0, 0), (0.25, 20), (0.55, -20), (0.85, 15), (1.12, -9), (1.4, 0)])
    pose.head, pose.neck = pose.head + V(3 * smooth(0, 0.3, t) * (1 - smooth(1.1, 1.5, t)), a, 0), pose.neck + V(0, a * 0.3, 0)
    return pose


@clip("M_Cheer", 2.0, False)
def cheer(t):
    pose = stand(0, 4.8, 0.5, False)
    c = keyed(t, [(0, 0), (0.30, 1), (0.48, 0), (0.95, 0.55), (1.15, 0)])
    j = max(0, np.sin(np.pi * np.clip((t - 0.45) / 0.38, 0, 1))) * 0.16
    k = keyed(t, [(0, 0), (0.30, -0.15), (0.55, 1), (1.45, 1), (2.0, 0)])
    pose.hips = pose.hips + V(0, j - 0.11 * c, 0)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.foot[s] = pose.foot[s] + V(0, j, 0)
        pose.foot_turn[s] = V(35 * min(1, j * 8), 9, 0)
        kk = max(k, 0)
        lo, m, hi = V(x * 0.20, 0.866, 0.05), V(x * 0.42, 1.15, 0.20), V(x * 0.24, 1.70 + 0.02 * np.sin(t * 14), 0.03)
        pose.hand[s] = ((1 - kk) ** 2 * lo + 2 * kk * (1 - kk) * m + kk * kk * hi + V(0, 0, 0.25 * min(k, 0)), "chest")
        pose.pole[s] = V(x, -0.4, -0.6 + 0.4 * kk)
        pose.curl[s], pose.thumb[s] = 0.22 + 0.68 * kk, 0.1 + 0.6 * kk
    pose.spine, pose.chest = pose.spine + V(9 * c - 4 * max(k, 0), 0, 0), pose.chest + V(6 * c - 6 * max(k, 0), 0, 0)
    pose.head = pose.head + V(-10 * max(k, 0) + 6 * c, 0, 0)
    return pose


@clip("M_Sad", 4.8, True)
def sad(t):
    pose = stand(t, 4.8, 0.5)
    pose.spine, pose.chest = pose.spine + V(9, 0, 0), pose.chest + V(9, 0, 0)
    pose.neck, pose.head = pose.neck + V(12, 0, 0), pose.head + V(14 + 1.5 * sine(t, 4.8), 5 * sine(t, 4.8), 0)
    for s, x in (("Left", 1), ("Right", -1)):
        hang(pose, s, 0.075, 0.020, 0.0)
        pose.shoulder[s] = V(0, 10, -6)
    return pose


@clip("M_Think", 4.4, True)
def think(t):
    pose = stand(t, 4.4, 0.7)
    pose.hand["Right"] = (V(-0.045, 1.400, 0.172), "chest")
    pose.pole["Right"] = V(-0.5, -1, 0.1)
    pose.grip["Right"] = (V(0.35, 0.85, -0.1), V(0.25, 0.2, -1))
    pose.curl["Right"], pose.thumb["Right"] = 0.58, 0.2
    pose.hand["Left"] = (V(-0.075, 1.115, 0.165), "chest")
    pose.pole["Left"] = V(1, -0.8, 0.0)
    pose.grip["Left"] = (V(-1, 0, -0.1), V(0, 0.1, -1))
    pose.neck, pose.head = pose.neck + V(3, 0, 0), pose.head + V(3, 7 + 5 * sine(t, 4.4), 5)
    return pose


@clip("M_Hands_Up", 3.0, True, note="held up at a robbery")
def hands_up(t):
    pose = stand(t, 3.0, 0.4)
    for s, x in (("Left", 1), ("Right", -1)):
        w = 0.006 * sine(t, 0.25, 0.25 * x)
        pose.hand[s] = (V(x * 0.31, 1.56 + w, 0.09), "chest")
        pose.pole[s] = V(x, -0.9, -0.1)
        pose.grip[s] = (V(x * 0.05, 1, 0.05), V(0, 0, 1))
        pose.curl[s] = 0.05
    pose.spine, pose.chest, pose.head = pose.spine + V(-3, 0, 0), pose.chest + V(-4, 0, 0), pose.head + V(4, 3 * sine(t, 1.5), 0)
    return pose


@clip("M_Shrug", 3.0, True, note="palms up; give it a length")
def shrug(t):
    pose = stand(t, 3.0, 0.5)
    for s, _x in SIDES:
        arm(pose, s, (0.34, 1.11 + 0.012 * sine(t, 1.5), 0.21), (0.3, -1, -0.6), (0.7, 0.15, 0.7), (0, 1, 0), 0.1)
        pose.shoulder[s] = V(0, 0, 11)
    pose.head = pose.head + V(-3, 0, 8)
    return pose


@clip("M_Hands_Hips", 4.8, True)
def hands_hips(t):
    pose = stand(t, 4.8, 0.8)
    for s, _x in SIDES:
        arm(pose, s, (0.215, 1.02, 0.0), (1, 0.1, -0.35), (-0.35, -0.6, 0.7), (-1, 0, 0), 0.3)
    pose.chest = pose.chest + V(-3, 0, 0)
    return pose


@clip("M_Panic", 2.4, True, note="both hands on the head, looking left and right")
def panic(t):
    pose = stand(t, 2.4, 1.2)
    pose.chest = pose.chest + V(3, 13 * sine(t, 2.4), 0)
    pose.head = V(-2, 5 * sine(t, 2.4, 0.06), 0)
    for s, _x in SIDES:
        arm(pose, s, (0.215, 1.53, 0.05), (1, -0.3, 0.6), (-0.3, 1, -0.2), (-1, 0, 0), 0.25)
    return pose


@clip("M_Point", 4.0, True, note="the right arm stretched out ahead")
def point(t):
    pose = stand(t, 4.0, 0.5)
    arm(pose, "Right", (0.20, 1.27 + 0.008 * sine(t, 2), 0.43), (0.6, -1, 0), (0, 0.05, 1), (-1, -0.3, 0), 0.9)
    pose.point["Right"] = 1.0
    pose.thumb["Right"] = 0.7
    return pose


@clip("M_Offer", 4.0, True, note="holds out what lies in the right hand")
def offer(t):
    pose = stand(t, 4.0, 0.4)
    pose.spine = pose.spine + V(4, 0, 0)
    arm(pose, "Right", (0.12, 1.15, 0.38), (0.6, -1, -0.2), (-0.1, 0.25, 1), (-0.2, 1, -0.25), 0.25)
    return pose


@clip("M_Embrace", 4.8, True, note="arms round somebody 0.3 m ahead, head to the left")
def embrace(t):
    pose = stand(t, 4.8, 0.2)
    pose.spine, pose.head = pose.spine + V(3, 0, 2 * sine(t, 4.8)), V(4, 0, -10)
    for s, x in SIDES:
        arm(pose, s, (0.19, 1.20 + 0.05 * x, 0.38), (1, -0.2, 0.1), (-0.8, 0, 0.6), (-0.5, 0, -0.8), 0.2)
    return pose

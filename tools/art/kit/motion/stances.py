"""What most clips start from: standing, walking, sitting, lying, holding something."""
from functools import cache

import numpy as np

from kit.figure.skeleton import INDEX, NAMES, PARENT, REST
from kit.motion.curves import keyed, sine
from kit.motion.pose import Pose, arm, hang
from kit.motion.solver import solve
from kit.motion.turns import euler, normalised, quat
from kit.space import V

SEAT = 0.46
BED = 0.52


def breathe(pose, t, per=3.2, a=1.0):
    b = sine(t, per)
    pose.chest = pose.chest + V(-1.1 * b * a, 0, 0)
    pose.hips = pose.hips + V(0, 0.0022 * b * a, 0)
    for s in ("Left", "Right"):
        pose.shoulder[s] = pose.shoulder[s] + V(0, 0, 1.3 * b * a)
    return pose


def stand(t=0.0, per=4.8, a=1.0, breath=True):
    """Relaxed weight shift, the base of most standing clips."""
    pose = Pose()
    w = sine(t, per)
    pose.hips = V(0.016 * w * a, 0.916 - 0.003 * abs(w), -0.004)
    pose.pelvis = V(0, 1.5 * w * a, -1.6 * w * a)
    pose.spine = V(1.2, -1.2 * w * a, 1.2 * w * a)
    pose.chest = V(-1.5, -1.2 * w * a, 1.0 * w * a)
    pose.neck = V(2, 0, -0.6 * w * a)
    pose.head = V(-1, 4.0 * sine(t, per, 0.16) * a, -1.2 * sine(t, per, 0.08) * a)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.foot[s] = V(x * 0.100, 0.085, -0.012 + x * 0.018)
        pose.foot_turn[s] = V(0, 9, 0)
        pose.knee[s] = V(x * 0.22, 0, 1)
        hang(pose, s, 0.035 + 0.012 * sine(t, per, 0.2 + 0.2 * x), 0.050 + 0.006 * w * x, 0.012)
    if breath:
        breathe(pose, t, per / 2, a)
    return pose


def step(pose, s, ph, v, cyc, st, strike, off, lift, mid=0.5, width=0.075, floor=0.0):
    """One foot of a gait: ph 0 = heel touches. Moves back with the ground while it carries."""
    x = 1 if s == "Left" else -1
    ph %= 1.0
    half = v * cyc * st / 2
    if ph < st:
        z = half - v * cyc * ph
        up = 0.0
        u = ph / st
        a = keyed(u, [(0, strike), (0.16, 0), (0.58, 0), (1, -off)])
    else:
        u = (ph - st) / (1 - st)
        m = -v * cyc * (1 - st)  # leave and meet the ground at its own speed
        z = (2 * u**3 - 3 * u * u + 1) * -half + (u**3 - 2 * u * u + u) * m + (3 * u * u - 2 * u**3) * half + (u**3 - u * u) * m
        up = lift * np.sin(np.pi * u**mid) ** 1.3
        a = keyed(u, [(0, -off), (0.22, -off * 1.05), (0.68, strike * 0.4), (1, strike)])
    R = euler(-a, 0, 0)
    piv = V(0, -0.085, -0.052) if a > 0 else V(0, -0.085, 0.112)
    an = V(x * width, 0.085, z) + piv - R @ piv + V(0, up + floor, 0)
    pose.foot[s] = an
    pose.foot_turn[s] = V(-a, 3, 0)
    pose.toe[s] = min(a, 0) * 0.85 * (1 if ph < st else (1 - min(1, (ph - st) / (1 - st) * 3)))
    pose.knee[s] = V(x * 0.06, 0, 1)


def walk(t, cyc=1.0, v=1.0, sway=1.0, arms=1.0):
    pose = Pose()
    ph = t / cyc
    for s, o in (("Left", 0.0), ("Right", 0.5)):
        step(pose, s, ph + o, v, cyc, 0.58, 17, 34, 0.052)
    c2 = np.cos(4 * np.pi * (ph - 0.07))
    s1 = np.sin(2 * np.pi * (ph + 0.02))
    c1 = np.cos(2 * np.pi * ph)
    pose.hips = V(0.016 * s1 * sway, 0.899 - 0.013 * c2, 0)
    pose.pelvis = V(3.0, -6 * c1 * sway, -2.6 * s1)
    pose.spine = V(0.8, 4.5 * c1, 1.8 * s1)
    pose.chest = V(-0.8, 7.0 * c1, 1.0 * s1)
    pose.neck = V(0, -3 * c1, 0)
    pose.head = V(-1.5 + 1.2 * c2, -2.2 * c1, -0.8 * s1)
    for s, x in (("Left", 1), ("Right", -1)):
        sw = -x * np.cos(2 * np.pi * (ph - 0.03)) * arms
        hang(pose, s, 0.035 + 0.150 * sw, 0.045, 0.020 + 0.034 * max(sw, 0))
        pose.wrist[s] = V(-6 * sw, 0, 0)
    return pose


def phone_arm(pose, s="Right", at=(-0.075, 1.215, 0.235), tap=0.0):
    x = 1 if s == "Left" else -1
    pose.hand[s] = (V(*at), "chest")
    pose.pole[s] = V(x * 0.55, -1, -0.25)
    pose.grip[s] = (V(-x * 0.28, 0.62, 0.62), V(-x * 0.25, 0.45, -0.86))
    pose.curl[s], pose.thumb[s] = 0.13, 0.60 + 0.35 * tap
    pose.tips[s] = 0.36


def hold_box(pose, k=1.0, y=1.055, z=0.265, w=0.165):
    """Both hands under a box of 34 cm held at the belly (k = how far the arms are there)."""
    for s, x in (("Left", 1), ("Right", -1)):
        lo = V(x * 0.20, 0.866, 0.05)
        hi = V(x * w, y, z)
        m = (lo + hi) / 2 + V(x * 0.06, 0.02, 0.10)
        u = k
        pose.hand[s] = ((1 - u) ** 2 * lo + 2 * u * (1 - u) * m + u * u * hi, "chest")
        pose.pole[s] = V(x * 0.8, -0.45, -1)
        if k > 0.02:
            pose.grip[s] = (normalised(V(-x * 0.12, -1 + 0.95 * k, k + 0.02)), normalised(V(-x, 0.35 * k, 0)))
        pose.curl[s], pose.thumb[s] = 0.18 + 0.08 * k, 0.1


def carry_box(t):
    pose = stand(t, 3.6, 0.7)
    pose.spine, pose.chest = pose.spine + V(-3, 0, 0), pose.chest + V(-3, 0, 0)
    hold_box(pose, 1.0, 1.055 + 0.004 * sine(t, 1.8))
    pose.neck = pose.neck + V(3, 0, 0)
    return pose


@cache
def box_slot():
    """PropBox: hangs on the right hand so that a box (origin under its middle) sits upright between both hands."""
    pose = carry_box(0)
    r, h = solve(pose)
    W, P = {"root": np.eye(3)}, {"root": V(0, 0, 0)}
    for n in NAMES[1:]:
        i = INDEX[n]
        q = NAMES[PARENT[i]]
        W[n] = W[q] @ r[n]
        P[n] = P[q] + W[q] @ (REST[i] - REST[PARENT[i]] + (h if n == "Hips" else 0))
    m = (P["LeftHand"] + P["RightHand"]) / 2 + V(0, -0.105, 0.085)
    R = W["RightHand"]
    return "PropBox", "RightHand", REST[INDEX["RightHand"]] + R.T @ (m - P["RightHand"]), quat(R.T)


def sit(t, a=1.0, seat=SEAT):
    pose = Pose()
    pose.hips = V(0, seat + 0.112, -0.02)
    pose.pelvis = V(-7, 0, 0)
    pose.spine, pose.chest = V(5, 0, 0), V(2, 0, 0)
    pose.head = V(0, 4 * sine(t, 4.8) * a, 1.5 * sine(t, 4.8, 0.2) * a)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.foot[s] = V(x * 0.115, 0.085, 0.405 + 0.02 * x)
        pose.foot_turn[s] = V(0, 8, 0)
        pose.knee[s] = V(x * 0.12, 1, 0.6)
        pose.hand[s] = (V(x * 0.125, seat + 0.170, 0.300), "root")
        pose.pole[s] = V(x * 0.8, 0.1, -1)
        pose.grip[s] = (V(-x * 0.18, -0.12, 1), V(0, -1, -0.1))
        pose.curl[s] = 0.16
    return breathe(pose, t, 2.4, a)


def lie(t, k=0.0):
    """On the back on a bed 0.52 m high, head towards -Z. k lifts the upper body."""
    pose = Pose()
    pose.hips = V(0, BED + 0.118, 0.02)
    pose.pelvis = V(-90, 0, 0)
    pose.spine, pose.chest = V(1, 0, 0), V(1 - 1.0 * sine(t, 3.6), 0, 0)
    pose.neck, pose.head = V(9, 0, 0), V(8, 6, 3)
    for s, x in (("Left", 1), ("Right", -1)):
        pose.foot[s] = V(x * 0.10, BED + 0.085, 0.855)
        pose.foot_turn[s] = V(-68, 16, 0)
        pose.knee[s] = V(x * 0.25, 1, 0.1)
    b = 0.005 * sine(t, 3.6)
    pose.hand["Left"] = (V(0.275, BED + 0.045, 0.10), "root")
    pose.pole["Left"] = V(1, -0.15, 0)
    pose.grip["Left"] = (V(0.12, -0.05, 1), V(0, -1, 0))
    pose.hand["Right"] = (V(-0.060, 1.035, 0.150 + b), "chest")
    pose.pole["Right"] = V(-1, -0.3, -0.15)
    pose.grip["Right"] = (V(1, 0.1, -0.1), V(0, 0, -1))
    return pose


def fold_arms(pose, lift=0.0):
    """The left hand lies round the right arm, and the right one is tucked away."""
    arm(pose, "Left", (-0.080, 1.160 + lift, 0.178), (1, -1, 0.1), (-0.85, 0.12, -0.5), (0.45, 0, -0.9), 0.42)
    arm(pose, "Right", (-0.060, 1.115 + lift, 0.140), (1, -1, 0.1), (-0.8, 0.05, -0.6), (0.55, 0, -0.8), 0.35)

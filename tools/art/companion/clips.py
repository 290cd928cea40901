"""The clips of the chat companion: the same skeleton, her own names."""
import numpy as np

from kit.catalogue import CLIPS
from kit.motion.clip import Clip
from kit.motion.curves import keyed, sine, smooth
from kit.motion.pose import blend
from kit.motion.stances import stand
from kit.motion.turns import euler, normalised
from kit.space import V

HER_CLIPS = {}


def clip(name, dur, loop=False, **kw):
    def deco(fn):
        HER_CLIPS[name] = Clip(name, dur, loop, fn, **kw)
        return fn

    return deco


def base(t, per=4.8, a=1.0):
    """Softer stance: weight on one leg, hands near the hips."""
    pose = stand(t, per, a)
    pose.hips = pose.hips + V(0.016, 0, 0)
    pose.pelvis, pose.spine, pose.chest = pose.pelvis + V(0, 0, -2.4), pose.spine + V(0, 0, 2.0), pose.chest + V(0, 0, 1.6)
    pose.head = pose.head + V(1, 0, 2)
    pose.foot["Right"], pose.foot_turn["Right"] = V(-0.125, 0.085, 0.045), V(0, 20, 0)
    return pose


def arm(pose, s, k, up, lo=None, pole=None, f0=None, f1=None, q1=None, mid=None, curl=None):
    """Bring a hand from hanging to a place (chest space) by k, with fingers and palm turning along."""
    x = 1 if s == "Left" else -1
    a = pose.hand[s][0]
    up = V(*up)
    m = (a + up) / 2 + (V(x * 0.09, 0, 0.08) if mid is None else V(*mid))
    kk = np.clip(k, 0, 1.1)
    pose.hand[s] = ((1 - kk) ** 2 * a + 2 * kk * (1 - kk) * m + kk * kk * up, "chest")
    pose.pole[s] = pose.pole[s] * (1 - kk) + V(*(pole or (x * 0.7, -1, -0.3))) * kk
    if f1 is not None:
        pose.grip[s] = (normalised(V(x * 0.06, -1, 0.06) * (1 - kk) + V(*f1) * kk), normalised(V(-x, 0, 0) * (1 - kk) + V(*q1) * kk))
    if curl is not None:
        pose.curl[s] = pose.curl[s] * (1 - kk) + curl * kk


@clip("idle", 6.0, True)
def idle(t):
    pose = base(t, 6.0)
    pose.head = pose.head + V(1.5 * sine(t, 3.0), 3 * sine(t, 6.0, 0.3), 1.5 * sine(t, 6.0, 0.1))
    arm(pose, "Left", 0.30 + 0.03 * sine(t, 6), (0.215, 1.10, 0.14))
    return pose


@clip("talking", 5.0, True)
def talking(t):
    pose = base(t, 5.0, 0.8)
    a = keyed(t, [(0, 0.15), (0.5, 1), (1.0, 0.7), (1.4, 1), (2.2, 0.25), (2.9, 0.2), (3.4, 0.6), (4.0, 0.3), (4.7, 0.15)], 5.0)
    b = keyed(t, [(0, 0.2), (1.6, 0.2), (2.2, 1), (2.6, 0.75), (3.1, 1), (3.8, 0.3), (4.8, 0.2)], 5.0)
    arm(pose, "Right", a, (-0.215, 1.185, 0.245), f1=(-0.25, 0.45, 0.85), q1=(0.35, 0.75, -0.3), curl=0.12)
    arm(pose, "Left", b, (0.215, 1.195, 0.235), f1=(0.25, 0.45, 0.85), q1=(-0.35, 0.75, -0.3), curl=0.12)
    pose.head = pose.head + V(3 * sine(t, 1.25) + 1, 5 * (a - b), 4 * (b - a))
    pose.chest = pose.chest + V(1.5 * a, 3 * (b - a), 0)
    return pose


@clip("relax", 6.0, True)
def relax(t):
    pose = base(t, 6.0, 1.2)
    arm(pose, "Right", 1, (-0.060, 1.085, 0.165), f1=(1, -0.12, 0.15), q1=(0.1, 0, -1), curl=0.25)
    arm(pose, "Left", 1, (0.085, 1.060, 0.185), f1=(-1, -0.10, 0.0), q1=(-0.1, 0, -1), curl=0.25)
    pose.head = pose.head + V(2, 6 * sine(t, 6.0), 4 + 2 * sine(t, 6, 0.2))
    return pose


@clip("think", 4.4, False)
def think(t):
    pose = base(t, 4.4, 0.5)
    k = keyed(t, [(0, 0), (0.55, 1.02), (0.75, 1), (3.7, 1), (4.4, 0)])
    arm(pose, "Right", k, (-0.052, 1.398, 0.172), pole=(-0.5, -1, 0.1), f1=(0.35, 0.85, -0.1), q1=(0.25, 0.2, -1), curl=0.55)
    arm(pose, "Left", k, (-0.060, 1.120, 0.160), pole=(1, -0.8, 0), f1=(-1, 0.02, -0.1), q1=(0, 0.1, -1))
    pose.neck = pose.neck + V(-2 * k, 0, 0)
    pose.head = pose.head + V(-5 * k, (12 + 4 * sine(t, 2.2)) * k, 7 * k)
    return pose


def wave(t, k, w):
    pose = base(t, 4.8, 0.4)
    arm(
        pose,
        "Right",
        k,
        (-0.285 + 0.030 * w, 1.480, 0.140),
        pole=(-0.9, -1, -0.1),
        mid=(-0.16, 0.03, 0.14),
        f1=(0.30 * w - 0.05, 1, 0.05),
        q1=(0.1, 0, 1),
        curl=0.04,
    )
    pose.head = pose.head + V(-2 * k, 0, 7 * k + 1.5 * w)
    pose.spine = pose.spine + V(0, 0, -3 * k)
    return pose


@clip("wave_hi", 2.6, False)
def wave_hi(t):
    k = keyed(t, [(0, 0), (0.10, -0.03), (0.50, 1.04), (0.62, 1), (1.95, 1), (2.6, 0)])
    w = np.sin((t - 0.5) * 2 * np.pi / 0.44) * smooth(0.45, 0.7, t) * (1 - smooth(1.75, 2.05, t))
    return wave(t, k, w)


@clip("apologize", 3.0, False)
def apologize(t):
    pose = base(0, 4.8, 0.4)
    k = keyed(t, [(0, 0), (0.45, 1), (2.3, 1), (3.0, 0)])
    b = keyed(t, [(0.35, 0), (0.85, 1), (1.65, 0.95), (2.2, 0)])
    arm(pose, "Right", k, (-0.030, 1.215, 0.165), f1=(0.18, 1, 0.12), q1=(1, 0, -0.1), pole=(-1, -0.6, 0), curl=0.05)
    arm(pose, "Left", k, (0.030, 1.215, 0.165), f1=(-0.18, 1, 0.12), q1=(-1, 0, -0.1), pole=(1, -0.6, 0), curl=0.05)
    pose.spine, pose.chest = pose.spine + V(14 * b, 0, 0), pose.chest + V(11 * b, 0, 0)
    pose.neck, pose.head = pose.neck + V(2 * b, 0, 0), pose.head + V(3 * b, 0, 5 * k)
    pose.hips = pose.hips + V(0, 0, -0.03 * b)
    return pose


@clip("nod_yes", 1.7, False)
def nod_yes(t):
    pose = base(0, 4.8, 0.4)
    a = keyed(t, [(0, 0), (0.14, -5), (0.38, 14), (0.62, -3), (0.88, 11), (1.15, -1), (1.7, 0)])
    pose.head, pose.neck = pose.head + V(a, 0, 0), pose.neck + V(a * 0.35, 0, 0)
    pose.chest = pose.chest + V(a * 0.12, 0, 0)
    return pose


@clip("laugh", 2.8, False)
def laugh(t):
    pose = base(0, 4.8, 0.4)
    k = keyed(t, [(0, 0), (0.35, 1), (2.1, 1), (2.8, 0)])
    s = np.sin(t * 2 * np.pi / 0.30) * smooth(0.25, 0.5, t) * (1 - smooth(1.7, 2.3, t))
    arm(pose, "Right", k, (-0.035, 1.380, 0.178), f1=(0.45, 0.85, -0.05), q1=(0.2, 0.1, -1), pole=(-0.7, -1, 0.1), curl=0.22)
    arm(pose, "Left", k, (-0.020, 1.060, 0.160), f1=(-1, 0.05, -0.1), q1=(0, 0.1, -1), pole=(1, -0.7, 0), curl=0.2)
    b = keyed(t, [(0, 0), (0.3, -7), (0.8, 10), (1.5, 7), (2.2, 0)])
    pose.spine, pose.chest = pose.spine + V(b * 0.6 + 1.2 * s, 0, 0), pose.chest + V(b * 0.5 + 1.6 * s, 0, 0)
    pose.hips = pose.hips + V(0, -0.006 * s - 0.012 * k, 0)
    pose.head = pose.head + V(-b * 0.6 + 2 * s, 0, 7 * k)
    for q in ("Left", "Right"):
        pose.shoulder[q] = pose.shoulder[q] + V(0, 0, 5 * k + 2.5 * s)
    return pose


def groove(t, beat):
    """Two-step with hips and arms; beat in seconds."""
    pose = base(0, 4.8, 0)
    a = np.pi * t / beat  # one side per beat
    s, c2 = np.sin(a), np.cos(2 * a)
    pose.hips = V(0.075 * s, 0.888 - 0.020 * c2, 0.012 * np.cos(a))
    pose.pelvis = V(2, 9 * np.sin(a - 0.4), -7 * np.sin(a - 0.2))
    pose.spine, pose.chest = V(2, -6 * np.sin(a - 0.4), 6 * np.sin(a - 0.3)), V(1, -10 * np.sin(a - 0.5), 5 * np.sin(a - 0.5))
    pose.neck, pose.head = V(1, 3 * s, -3 * s), V(4 * np.cos(2 * a - 0.8), 8 * np.sin(a - 0.6), 6 * np.sin(a - 0.7))
    for q, x in (("Left", 1), ("Right", -1)):
        up = max(0, -x * s)
        pose.foot[q] = V(x * 0.125 + 0.05 * s, 0.085 + 0.045 * up, 0.02 - 0.04 * up)
        pose.foot_turn[q] = V(16 * up, 12, 0)
        pose.toe[q] = -12 * up
        pose.knee[q] = V(x * 0.25, 0, 1)
        w = np.sin(a + (0 if x > 0 else np.pi) - 0.5)
        pose.hand[q] = (V(x * (0.285 + 0.03 * w), 1.155 + 0.085 * w, 0.195 + 0.05 * np.cos(a)), "chest")
        pose.pole[q] = V(x, -0.7, -0.5)
        pose.grip[q] = None
        pose.wrist[q] = V(0, 25, 12 * w)
        pose.curl[q], pose.thumb[q] = 0.55, 0.4
    return pose


@clip("dance_short", 4.0, False, lag=0.05)
def dance_short(t):
    pose = groove(t, 0.5)
    k = smooth(2.0, 2.3, t) * (1 - smooth(3.4, 3.7, t))  # arms go up in the second half
    for q, x in (("Left", 1), ("Right", -1)):
        w = np.sin(np.pi * t / 0.5 - 0.4)
        h = pose.hand[q][0]
        pose.hand[q] = (h + (V(x * 0.23 + 0.07 * w, 1.66, 0.05) - h) * k, "chest")
        pose.pole[q] = pose.pole[q] * (1 - k) + V(x, -0.3, -0.2) * k
    e = 1 - smooth(0, 0.25, t) + smooth(3.6, 4.0, t)
    return blend(pose, base(0, 4.8, 0.4), np.clip(e, 0, 1)) if e > 0 else pose


@clip("dance", 8.0, False, lag=0.05)
def dance(t):
    pose = groove(t, 0.5)
    e = 1 - smooth(0, 0.25, t) + smooth(7.6, 8.0, t)
    if 4 <= t < 6:  # a turn on the spot
        pose = turn(pose, 360 * smooth(4.0, 5.8, t))
    return blend(pose, base(0, 4.8, 0.4), np.clip(e, 0, 1)) if e > 0 else pose


def turn(pose, deg):
    R = euler(0, deg, 0)
    pose.hips = R @ pose.hips
    pose.pelvis = pose.pelvis + V(0, deg, 0)
    for s in ("Left", "Right"):
        pose.foot[s], pose.knee[s] = R @ pose.foot[s], R @ pose.knee[s]
        pose.foot_turn[s] = pose.foot_turn[s] + V(0, deg * (1 if s == "Left" else -1), 0)
    return pose


@clip("shake_no", 1.8, False)
def shake_no(t):
    pose = base(0, 4.8, 0.4)
    a = keyed(t, [(0, 0), (0.25, 20), (0.58, -20), (0.90, 15), (1.18, -8), (1.5, 0)])
    pose.head, pose.neck = pose.head + V(2, a, 0), pose.neck + V(0, a * 0.3, 0)
    return pose


@clip("shrug", 2.0, False)
def shrug(t):
    pose = base(0, 4.8, 0.4)
    k = keyed(t, [(0, 0), (0.40, 1.05), (0.52, 1), (1.25, 1), (2.0, 0)])
    for s, x in (("Left", 1), ("Right", -1)):
        arm(pose, s, k, (x * 0.300, 1.165, 0.200), f1=(x * 0.75, 0.10, 0.65), q1=(x * 0.1, 1, 0.1), pole=(x * 0.3, -1, -0.4), curl=0.08)
        pose.shoulder[s] = pose.shoulder[s] + V(0, 0, 14 * k)
    pose.head = pose.head + V(0, 0, 10 * k)
    return pose


@clip("surprised", 2.0, False)
def surprised(t):
    pose = base(0, 4.8, 0.4)
    k = keyed(t, [(0, 0), (0.20, 1.08), (0.34, 1), (1.25, 1), (2.0, 0)])
    for s, x in (("Left", 1), ("Right", -1)):
        arm(pose, s, k, (x * 0.125, 1.410, 0.160), f1=(-x * 0.25, 1, 0.05), q1=(-x * 0.8, 0, -0.5), pole=(x, -0.9, 0), curl=0.10)
    pose.spine, pose.chest, pose.head = pose.spine - V(6 * k, 0, 0), pose.chest - V(5 * k, 0, 0), pose.head - V(4 * k, 0, 0)
    pose.hips = pose.hips + V(0, 0.012 * k, -0.03 * k)
    return pose


@clip("celebrate", 2.4, False)
def celebrate(t):
    pose = CLIPS["M_Cheer"].fn(min(t, 2.0))
    return pose


@clip("concern", 3.0, False)
def concern(t):
    pose = base(0, 4.8, 0.4)
    k = keyed(t, [(0, 0), (0.5, 1), (2.3, 1), (3.0, 0)])
    arm(pose, "Right", k, (-0.015, 1.245, 0.150), f1=(0.85, 0.35, 0), q1=(0.2, 0, -1), pole=(-1, -0.8, 0), curl=0.15)
    pose.spine, pose.head = pose.spine + V(6 * k, 0, 0), pose.head + V(3 * k, -4 * k, 10 * k)
    return pose


@clip("present", 2.6, False)
def present(t):
    pose = base(0, 4.8, 0.4)
    k = keyed(t, [(0, 0), (0.5, 1.05), (0.65, 1), (1.9, 1), (2.6, 0)])
    arm(pose, "Left", k, (0.345, 1.200, 0.215), f1=(0.85, 0.15, 0.45), q1=(0, 1, 0.1), pole=(0.3, -1, -0.4), curl=0.05)
    pose.head, pose.chest = pose.head + V(0, 14 * k, 4 * k), pose.chest + V(0, 7 * k, 0)
    return pose


@clip("shy", 3.0, False)
def shy(t):
    pose = base(0, 4.8, 0.4)
    k = keyed(t, [(0, 0), (0.5, 1), (2.3, 1), (3.0, 0)])
    for s, x in (("Left", 1), ("Right", -1)):
        arm(pose, s, k, (x * 0.070, 1.400, 0.155), f1=(-x * 0.15, 1, -0.1), q1=(-x * 0.4, 0, -1), pole=(x * 0.8, -1, 0), curl=0.18)
        pose.shoulder[s] = pose.shoulder[s] + V(0, 8 * k, 8 * k)
    pose.head, pose.chest = pose.head + V(9 * k, -9 * k + 3 * k * sine(t, 1.2), 6 * k), pose.chest + V(0, 6 * k * sine(t, 1.2), 0)
    return pose


def held(t, length):
    """The standing pose, and how far into a gesture she is that she takes, holds and leaves."""
    return base(0, 4.8, 0.4), keyed(t, [(0, 0), (0.5, 1), (length - 0.7, 1), (length, 0)])


@clip("argue", 3.0, False)
def argue(t):
    pose, k = held(t, 3.0)
    wag = sine(t, 0.42) * k
    arm(pose, "Right", k, (-0.20 + 0.02 * wag, 1.33, 0.24), f1=(0.3 * wag, 1, 0.2), q1=(0.3, 0, 1), curl=0.75)
    arm(pose, "Left", k, (0.205, 1.02, 0.04), pole=(1, 0, -0.5), f1=(-0.6, -0.5, 0.6), q1=(-1, 0, 0), curl=0.4)
    pose.point["Right"] = k
    pose.spine, pose.head = pose.spine + V(7 * k, 0, 0), pose.head + V(2 * k, 3 * wag, -5 * k)
    return pose


@clip("self_hug", 3.4, False)
def self_hug(t):
    pose, k = held(t, 3.4)
    for s, x in (("Left", 1), ("Right", -1)):
        arm(pose, s, k, (-x * 0.06, 1.25, 0.175 + 0.025 * x), f1=(-x, 0.45, -0.25), q1=(0, 0, -1), pole=(x * 0.5, -1, 0.4), curl=0.25)
        pose.shoulder[s] = pose.shoulder[s] + V(0, 8 * k, 7 * k)
    rock = sine(t, 1.4) * k
    pose.chest, pose.head = pose.chest + V(0, 9 * rock, 2 * rock), pose.head + V(4 * k, 0, 9 * k)
    return pose


@clip("goodnight", 3.2, False)
def goodnight(t):
    pose, k = held(t, 3.2)
    arm(pose, "Right", k, (-0.165, 1.385, 0.125), f1=(-0.4, 1, -0.2), q1=(1, 0.3, 0), pole=(-0.6, -1, 0.1), curl=0.03)
    arm(pose, "Left", k, (-0.115, 1.385, 0.150), f1=(-0.4, 1, -0.2), q1=(-1, -0.3, 0), pole=(0.3, -1, 0.6), curl=0.03)
    pose.neck, pose.head = pose.neck + V(0, 0, 5 * k), pose.head + V(4 * k, 0, 12 * k)
    return pose


@clip("peekaboo", 2.8, False)
def peekaboo(t):
    pose, k = held(t, 2.8)
    apart = smooth(1.15, 1.4, t)
    for s, x in (("Left", 1), ("Right", -1)):
        palm = (0.0 - x * 0.9 * np.sin(np.pi * apart), 0, 2 * apart - 1)
        arm(pose, s, k, (x * (0.06 + 0.19 * apart), 1.45, 0.21 - 0.05 * apart), f1=(x * 0.3 * apart, 1, 0), q1=palm, curl=0.03)
    pose.head = pose.head + V((8 - 12 * apart) * k, 0, 6 * apart * k)
    return pose


@clip("blow_kiss", 2.6, False)
def blow_kiss(t):
    pose, k = held(t, 2.6)
    away = smooth(0.95, 1.45, t)
    hand = V(-0.04, 1.385, 0.19) + V(-0.12, -0.06, 0.17) * away
    arm(pose, "Right", k, hand, f1=(0.2, 1 - 0.8 * away, away), q1=(0, away, away - 1), pole=(-0.6, -1, 0), curl=0.05)
    pose.spine, pose.head = pose.spine + V(5 * away * k, 0, 0), pose.head + V(-4 * away * k, 0, 6 * k)
    return pose


@clip("fixing_hair", 3.0, False)
def fixing_hair(t):
    pose, k = held(t, 3.0)
    pat = sine(t, 0.55) * k
    arm(pose, "Left", k, (0.235, 1.50 + 0.015 * pat, 0.03), f1=(-0.15, 1, -0.1), q1=(-1, 0, 0), pole=(1, -0.5, 0.5), curl=0.25)
    pose.head = pose.head + V(-3 * k, -8 * k, 6 * k)
    return pose


@clip("move_closer", 3.6, False)
def move_closer(t):
    pose, k = held(t, 3.6)
    arm(pose, "Left", k, (0.125, 1.37, 0.185), f1=(-0.1, 1, 0.1), q1=(-1, 0, 0.2), pole=(0.7, -1, 0), curl=0.1)
    pose.spine, pose.chest = pose.spine + V(12 * k, 0, 0), pose.chest + V(7 * k, 0, 0)
    pose.head = pose.head + V(-15 * k, 5 * k, 4 * k)
    return pose

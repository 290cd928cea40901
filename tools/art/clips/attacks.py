"""Attacks: they step to a target 2.3 m away and back."""
import numpy as np

from kit.motion.clip import clip
from kit.motion.curves import keyed, sine, smooth
from kit.motion.fighting import guard
from kit.motion.turns import normalised
from kit.space import V

ATT = lambda hit, end, snd=None: [(max(0.02, hit - 0.12), "PlayAttackSound"), (hit, "OnAttackHit"), (end, "OnAttackComplete")]


@clip("combat_Idle", 0.9 * 2, True)
def combat_idle(t):
    pose = guard(t)
    w = sine(t, 1.8)
    pose.hips = pose.hips + V(0.014 * w, 0, 0.012 * w)
    pose.chest = pose.chest + V(0, 2.5 * w, 0)
    return pose


def travel(pose, L, Lf, Lr, vf, vr):
    """Move a guard pose L forward; the feet travel on their own curves and lift while they do."""
    pose.hips = pose.hips + V(0, 0, L)
    for s, l, v in (("Left", Lf, vf), ("Right", Lr, vr)):
        up = min(0.11, 0.035 * abs(v))
        pose.foot[s] = pose.foot[s] + V(0, up, l)
    for s in ("Left", "Right"):
        pose.hand[s] = (pose.hand[s][0] + V(0, 0, L), "root")


def lunge(pose, t, keys, lead=0.05):
    f = lambda q: keyed(q, keys)
    d = 0.02
    travel(
        pose, f(t), f(t + lead), f(t - lead), (f(t + lead + d) - f(t + lead - d)) / (2 * d), (f(t - lead + d) - f(t - lead - d)) / (2 * d)
    )
    return f(t)


def strike(pose, s, k, target, elbow=None, palm=None):
    """Send a fist from guard to target (root space) by k (may overshoot below 0 for wind-up)."""
    x = 1 if s == "Left" else -1
    h = pose.hand[s][0]
    pose.hand[s] = (h + (target - h) * k, "root")
    if elbow is not None:
        pose.pole[s] = pose.pole[s] * (1 - max(k, 0)) + elbow * max(k, 0)
    g = pose.grip[s]
    kk = np.clip(k, 0, 1)
    f = normalised(g[0] * (1 - kk) + normalised(target - V(x * 0.15, 1.30, target[2] - 0.45)) * kk)
    q = normalised(g[1] * (1 - kk) + (V(0, -1, 0) if palm is None else palm) * kk)
    pose.grip[s] = (f, q)


@clip("punch", 1.0, False, events=ATT(0.40, 0.95), lag=0.02, note="steps 1.2 m in and back")
def punch(t):
    pose = guard(0)
    L = lunge(pose, t, [(0, 0), (0.10, -0.05), (0.36, 1.22), (0.52, 1.24), (0.95, 0)])
    k = keyed(t, [(0, 0), (0.22, -0.35), (0.40, 1.03), (0.47, 0.98), (0.68, 0)])
    tw = keyed(t, [(0, 0), (0.22, -14), (0.40, 48), (0.50, 44), (0.75, 0)])
    pose.pelvis, pose.spine, pose.chest = (
        pose.pelvis + V(4 * max(k, 0), tw * 0.5, 0),
        pose.spine + V(2 * max(k, 0), tw * 0.30, 0),
        pose.chest + V(0, tw * 0.35, 0),
    )
    pose.neck, pose.head = pose.neck - V(0, tw * 0.45, 0), pose.head - V(0, tw * 0.5, 0)
    strike(pose, "Right", k, V(0.02, 1.435, L + 0.66), V(-0.6, -0.8, 0))
    pose.foot_turn["Right"] = pose.foot_turn["Right"] + V(22 * max(k, 0), 0, 0)
    pose.foot["Right"] = pose.foot["Right"] + V(0, 0.035 * max(k, 0), 0)
    return pose


def kick(pose, s, k, target, foot=(-55, 0, 0), lean=(0, 0, 0)):
    """Send a foot from where it stands to target by k (0..1); the body leans against it."""
    a = pose.foot[s]
    kk = np.clip(k, 0, 1)
    mid = (a + target) / 2 + V(0, 0.10, -0.12)
    pose.foot[s] = (1 - kk) ** 2 * a + 2 * kk * (1 - kk) * mid + kk * kk * target
    pose.foot_turn[s] = pose.foot_turn[s] * (1 - kk) + V(*foot) * kk
    pose.toe[s] = pose.toe[s] * (1 - kk)
    pose.spine = pose.spine + V(*lean) * kk
    pose.hips = pose.hips + V(0, 0.045 * kk, -0.03 * kk)


@clip("kick_0", 1.2, False, events=ATT(0.56, 1.15), lag=0.02, note="steps 1.1 m in and back")
def kick_0(t):
    pose = guard(0)
    L = lunge(pose, t, [(0, 0), (0.12, -0.05), (0.42, 1.12), (0.72, 1.14), (1.14, 0)])
    c = keyed(t, [(0.24, 0), (0.44, 1), (0.56, 0)])  # knee up first
    k = keyed(t, [(0.34, 0), (0.56, 1), (0.63, 0.95), (0.88, 0)])
    tw = keyed(t, [(0, 0), (0.30, -8), (0.56, 40), (0.66, 38), (0.95, 0)])
    pose.pelvis, pose.chest = pose.pelvis + V(-9 * k, tw * 0.8, 0), pose.chest + V(8 * k, -tw * 0.25, 0)
    pose.neck, pose.head = pose.neck - V(0, tw * 0.35, 0), pose.head - V(0, tw * 0.35, 0)
    kick(pose, "Right", max(k, 0.0), V(-0.02, 1.20, L + 0.80), (-62, 10, 0), (-14, 0, 0))
    pose.foot["Right"] = pose.foot["Right"] + V(0.04, 0.32, 0.22) * c * (1 - k)
    pose.knee["Right"] = V(-0.12, 0.5, 1)
    pose.hand["Right"] = (pose.hand["Right"][0] + V(-0.10, -0.20, -0.18) * k, "root")
    return pose


@clip(
    "combat_punch_Kick",
    1.5,
    False,
    events=[(0.20, "PlayAttackSound"), (0.78, "PlayAttackSound"), (0.90, "OnAttackHit"), (1.45, "OnAttackComplete")],
    lag=0.02,
    note="jab, then a front kick; 1.15 m in and back",
)
def combat_punch_kick(t):
    pose = guard(0)
    L = lunge(pose, t, [(0, 0), (0.08, -0.04), (0.32, 1.15), (1.02, 1.18), (1.44, 0)])
    j = keyed(t, [(0, 0), (0.18, -0.2), (0.36, 1.0), (0.42, 0.96), (0.58, 0)])
    k = keyed(t, [(0.60, 0), (0.90, 1), (0.97, 0.95), (1.20, 0)])
    tw = keyed(t, [(0, 0), (0.18, 8), (0.36, -20), (0.60, 0), (0.72, -8), (0.90, 40), (1.0, 38), (1.25, 0)])
    pose.pelvis, pose.spine, pose.chest = (
        pose.pelvis + V(-9 * k, tw * 0.6, 0),
        pose.spine + V(0, tw * 0.2, 0),
        pose.chest + V(6 * k, tw * 0.25 * (1 - k), 0),
    )
    pose.neck, pose.head = pose.neck - V(0, tw * 0.4, 0), pose.head - V(0, tw * 0.4, 0)
    strike(pose, "Left", j, V(0.03, 1.45, L + 0.68), V(0.6, -0.8, 0))
    kick(pose, "Right", k, V(0, 1.16, L + 0.80), (-62, 10, 0), (-14, 0, 0))
    pose.knee["Right"] = V(-0.12, 0.5 * k, 1)
    return pose


@clip("combat_hook_kick", 1.3, False, events=ATT(0.70, 1.25), lag=0.02, note="turning kick to the head; 1.1 m in and back")
def combat_hook_kick(t):
    pose = guard(0)
    L = lunge(pose, t, [(0, 0), (0.10, -0.05), (0.40, 1.08), (0.85, 1.12), (1.25, 0)])
    k = keyed(t, [(0.36, 0), (0.62, 0.85), (0.72, 1), (0.80, 0.92), (1.05, 0)])
    sweep = keyed(t, [(0.36, -1), (0.58, -0.9), (0.70, 0.15), (0.84, 0.9), (1.05, 1)])
    tw = keyed(t, [(0, 0), (0.32, -16), (0.70, 62), (0.84, 72), (1.15, 0)])
    pose.pelvis = pose.pelvis + V(-4 * k, tw, 20 * k)
    pose.spine, pose.chest = pose.spine + V(0, -tw * 0.15, 10 * k), pose.chest + V(0, -tw * 0.2, 8 * k)
    pose.neck, pose.head = pose.neck - V(0, tw * 0.3, 5 * k), pose.head - V(0, tw * 0.35, 8 * k)
    kick(
        pose,
        "Right",
        k,
        V(-0.42 * (-sweep) if sweep < 0 else 0.42 * sweep, 1.42 - 0.12 * abs(sweep), L + 0.70 - 0.16 * abs(sweep)),
        (-20, 60, 40),
        (0, 0, 0),
    )
    pose.knee["Right"] = V(-0.6, 0.7, 0.5)
    pose.hips = pose.hips + V(0.05 * k, 0.02 * k, 0)
    pose.hand["Right"] = (pose.hand["Right"][0] + V(-0.20, -0.28, -0.20) * k, "root")
    return pose


@clip(
    "combat_kickCombo",
    1.7,
    False,
    events=[(0.36, "PlayAttackSound"), (0.92, "PlayAttackSound"), (1.10, "OnAttackHit"), (1.65, "OnAttackComplete")],
    lag=0.02,
    note="low kick, then a high one; 1.1 m in and back",
)
def combat_kick_combo(t):
    pose = guard(0)
    L = lunge(pose, t, [(0, 0), (0.10, -0.05), (0.36, 1.05), (1.22, 1.12), (1.64, 0)])
    a = keyed(t, [(0.26, 0), (0.50, 1), (0.56, 0.95), (0.76, 0)])
    b = keyed(t, [(0.78, 0), (1.10, 1), (1.18, 0.95), (1.42, 0)])
    tw = keyed(t, [(0, 0), (0.26, -10), (0.50, 34), (0.78, -12), (1.10, 52), (1.20, 50), (1.5, 0)])
    pose.pelvis = pose.pelvis + V(-8 * b, tw * 0.9, 12 * b)
    pose.chest = pose.chest + V(6 * b, -tw * 0.2, 4 * b)
    pose.neck, pose.head = pose.neck - V(0, tw * 0.35, 0), pose.head - V(0, tw * 0.35, 6 * b)
    kick(pose, "Right", a, V(0.02, 0.62, L + 0.74), (-40, 20, 20), (-6, 0, 0))
    if b > 0:
        kick(pose, "Right", b, V(0.03, 1.42, L + 0.72), (-58, 25, 20), (-14, 0, 0))
    pose.knee["Right"] = V(-0.2, 0.5 * max(a, b), 1)
    pose.hand["Right"] = (pose.hand["Right"][0] + V(-0.12, -0.22, -0.18) * max(a, b), "root")
    return pose


@clip(
    "combat_rangedAttack",
    1.0,
    False,
    events=[(0.30, "OnProjectileLaunch"), (0.26, "PlayAttackSound"), (0.70, "OnAttackHit"), (0.95, "OnAttackComplete")],
    lag=0.02,
    note="overarm throw with the right hand",
)
def combat_ranged_attack(t):
    pose = guard(0)
    w = keyed(t, [(0, 0), (0.18, 1), (0.30, 0)])
    k = keyed(t, [(0.16, 0), (0.32, 1), (0.50, 0.8), (0.90, 0)])
    tw = keyed(t, [(0, 0), (0.18, -30), (0.32, 42), (0.50, 36), (0.90, 0)])
    pose.pelvis, pose.spine, pose.chest = (
        pose.pelvis + V(5 * k, tw * 0.4, 0),
        pose.spine + V(8 * k - 6 * w, tw * 0.3, 0),
        pose.chest + V(6 * k - 6 * w, tw * 0.4, 0),
    )
    pose.neck, pose.head = pose.neck - V(0, tw * 0.5, 0), pose.head - V(3 * k, tw * 0.5, 0)
    a, b, c = pose.hand["Right"][0], V(-0.30, 1.62, -0.18), V(0.02, 1.36, 0.66)
    q = a + (b - a) * w
    pose.hand["Right"] = (q + (c - q) * k, "root")
    pose.pole["Right"] = V(-1, -0.2, -0.4)
    pose.grip["Right"] = (normalised(V(0, 1 - 1.2 * k, 0.2 + k)), normalised(V(0.3, -0.6 * k, 0.5 + 0.5 * w)))
    pose.curl["Right"], pose.thumb["Right"] = 0.95 - 0.8 * k, 0.8 - 0.6 * k
    pose.hips = pose.hips + V(0, -0.02 * k, 0.07 * k - 0.05 * w)
    pose.foot["Left"] = pose.foot["Left"] + V(0, 0.07 * w, 0.06 * smooth(0.1, 0.3, t) * (1 - smooth(0.6, 0.95, t)))
    return pose


@clip("jump_in", 0.9, False, lag=0.025, note="lands in guard from 1.6 m behind")
def jump_in(t):
    pose = guard(0)
    z = keyed(t, [(0, -1.6), (0.14, -1.55), (0.56, 0), (0.9, 0)])
    u = np.clip((t - 0.14) / 0.42, 0, 1)
    j = 0.42 * 4 * u * (1 - u)
    c = keyed(t, [(0, 0), (0.12, 1), (0.22, 0), (0.54, 0), (0.64, 1.1), (0.9, 0)])
    pose.hips = pose.hips + V(0, j - 0.13 * c, z)
    tuck = 4 * u * (1 - u)
    for s in ("Left", "Right"):
        pose.foot[s] = pose.foot[s] + V(0, j + 0.14 * tuck, z)
        pose.hand[s] = (pose.hand[s][0] + V((0.10 if s == "Left" else -0.10) * tuck, j - 0.10 * c + 0.05 * tuck, z - 0.05 * tuck), "root")
        pose.foot_turn[s] = pose.foot_turn[s] + V(25 * tuck, 0, 0)
    pose.spine = pose.spine + V(12 * c, 0, 0)
    pose.chest = pose.chest + V(5 * c, 0, 0)
    return pose

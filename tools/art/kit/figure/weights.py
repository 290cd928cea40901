"""Which bones move a vertex."""
import numpy as np

from kit.figure.skeleton import ARM, BONES, HAND, INDEX, LOW_ARM, PALM, SHOULDER, UP_ARM
from kit.space import V, smoothstep

BODY = [None]  # the body being dressed: tells arm from trunk


def weights(P, mode="body", T=None):
    """Joints and weights (4 each, weights sum to 255). mode: body, coat, skirt, head, hair or a bone's name.
    With triangles T the weights are softened along the surface, so that armpits and hips fold gently."""
    if mode in INDEX:
        W = np.zeros((len(P), len(BONES)))
        W[:, INDEX[mode]] = 1
        return pack(W)
    if T is None or mode in ("head", "hair"):
        return pack(raw(P, mode))
    _, first, inv = np.unique(np.round(P, 5), axis=0, return_index=True, return_inverse=True)  # corners split by colour stay together
    inv = inv.reshape(-1)
    W = raw(P[first], mode)
    e = np.unique(np.sort(inv[np.concatenate([T[:, [0, 1]], T[:, [1, 2]], T[:, [2, 0]]])], 1), axis=0)
    q = P[first]
    k = (
        0.55
        * smoothstep(1.02, 1.16, q[:, 1])
        * (1 - smoothstep(0.10, 0.22, (np.abs(q[:, 0]) - SHOULDER[0]) * ARM[0] + (q[:, 1] - SHOULDER[1]) * ARM[1]))
    )[:, None]
    n = np.bincount(e.ravel(), minlength=len(q)).astype(float)[:, None]
    for _ in range(4):
        S = np.zeros_like(W)
        np.add.at(S, e[:, 0], W[e[:, 1]])
        np.add.at(S, e[:, 1], W[e[:, 0]])
        W = np.where(n > 0, W + k * (S / np.maximum(n, 1) - W), W)
    return pack(W[inv])


def raw(P, mode):
    W = np.zeros((len(P), len(BONES)))
    x, y, z = P.T
    a = np.zeros((2, len(P)))
    for k, (side, sx) in enumerate((("Left", 1), ("Right", -1))):
        if mode in ("head", "hair"):
            break
        q = P * V(sx, 1, 1) - SHOULDER
        t = q @ ARM
        inner = (q - t[:, None] * ARM) @ PALM
        b = BODY[0]
        if b:
            m = smoothstep(-0.035, 0.075, t) * smoothstep(-0.040, 0.030, b.trunk(P) - b.arms(P)) * (x * sx > 0)
        else:
            m = smoothstep(-0.035, 0.075, t) * (1 - smoothstep(0.052, 0.080, inner)) * (x * sx > 0)
        a[k] = m
        e = smoothstep(-0.040, 0.040, t - UP_ARM)
        h = smoothstep(-0.018, 0.014, t - UP_ARM - LOW_ARM)
        u = (t - UP_ARM - LOW_ARM) / HAND
        thumb = smoothstep(0.022, 0.038, q[:, 2] / HAND + 0.005 - 0.10 * (u - 0.05)) * smoothstep(0.015, 0.04, u) * (u < 0.092)
        f = smoothstep(0.064, 0.092, u)
        ft = smoothstep(0.100, 0.122, u)
        f, ft = f * (1 - thumb), ft * (1 - thumb)
        for n, w in (
            ("UpperArm", 1 - e),
            ("LowerArm", e * (1 - h)),
            ("Hand", h * (1 - f) * (1 - thumb)),
            ("Fingers", h * f * (1 - ft)),
            ("FingerTips", h * f * ft),
            ("Thumb", h * thumb),
        ):
            W[:, INDEX[side + n]] = m * w
    rest = 1 - a.sum(0)
    zz = np.maximum(z - 0.03, 0)
    cuts = [
        smoothstep(0.98, 1.08, y),
        smoothstep(1.11, 1.23, y),
        smoothstep(1.36, 1.41, y),
        smoothstep(1.425, 1.470, y + 0.6 * zz if mode == "head" else y),
    ]
    if mode == "hair":  # long hair rests on the shoulders
        cuts = [1 + 0 * y, 1 + 0 * y, 0.35 + 0.65 * smoothstep(1.20, 1.40, y), smoothstep(1.24, 1.47, y)]
    chain = ["Hips", "Spine", "Chest", "Neck", "Head"]
    up = np.ones(len(P))
    body = {}
    for i, n in enumerate(chain):
        nxt = cuts[i] if i < 4 else 0
        body[n] = up * (1 - nxt)
        up = up * nxt
    for side, sx in (("Left", 1), ("Right", -1)):
        if mode == "hair":
            break
        c = smoothstep(0.04, 0.13, x * sx) * smoothstep(1.20, 1.32, y) * 0.75
        W[:, INDEX[side + "Shoulder"]] += rest * body["Chest"] * c
        body["Chest"] = body["Chest"] * (1 - c)
    if mode not in ("head", "hair"):
        cloth = mode in ("coat", "skirt")
        soft = 0.09 if cloth else 0.022
        leg = 1 - smoothstep(0.76 if cloth else 0.80, 0.945, y)
        L = smoothstep(-soft, soft, x)
        k = 1 - smoothstep(0.41 if cloth else 0.435, 0.56 if cloth else 0.535, y)
        f = 0 * y if cloth else 1 - smoothstep(0.070, 0.105, y - 0.25 * np.maximum(z - 0.02, 0))
        t = smoothstep(0.085, 0.115, z) * f
        for side, s in (("Left", L), ("Right", 1 - L)):
            w = rest * body["Hips"] * leg * s
            W[:, INDEX[side + "UpperLeg"]] += w * (1 - k)
            W[:, INDEX[side + "LowerLeg"]] += w * k * (1 - f)
            W[:, INDEX[side + "Foot"]] += w * k * f * (1 - t)
            W[:, INDEX[side + "Toes"]] += w * k * f * t
        body["Hips"] = body["Hips"] * (1 - leg)
    for n in chain:
        W[:, INDEX[n]] += rest * body[n]
    return W


def pack(W):
    o = np.argsort(-W, 1, kind="stable")[:, :4]
    w = np.take_along_axis(W, o, 1)
    w = w / w.sum(1, keepdims=True)
    q = np.floor(w * 255 + 0.5).astype(int)
    q[:, 0] += 255 - q.sum(1)
    o = np.where(q > 0, o, 0)
    return o, q

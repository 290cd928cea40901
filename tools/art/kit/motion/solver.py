"""From a pose to the rotations of the bones, with two-bone IK."""
import numpy as np

from kit.figure.skeleton import ARM, INDEX, LOW_ARM, NAMES, PALM, PARENT, REST, UP_ARM
from kit.motion.turns import about, euler, normalised, quat
from kit.space import V


def ik(A, T, L1, L2, pole, b1, b2, bpole):
    """Two bones from A to T. Returns world rotations of both and the end really reached."""
    v = T - A
    d = np.linalg.norm(v)
    u = v / max(d, 1e-6)
    m = (L1 + L2) * 0.9985
    d = m - 0.010 * np.log1p(np.exp((m - d) / 0.010)) if d > m - 0.06 else d  # ease into full stretch
    d = np.clip(d, abs(L1 - L2) + 0.02, m)
    p = normalised(pole - (pole @ u) * u)
    c = np.clip((L1 * L1 + d * d - L2 * L2) / (2 * L1 * d), -1, 1)
    k = A + u * L1 * c + p * L1 * np.sqrt(1 - c * c)
    E = A + u * d
    n = normalised(np.cross(u, p))

    def fr(dr, n):
        dr = normalised(dr)
        n = normalised(n - (n @ dr) * dr)
        return np.stack([dr, n, np.cross(dr, n)], 1)

    R = []
    for dr, b in ((k - A, b1), (E - k, b2)):
        bn = np.cross(normalised(b), normalised(bpole - (bpole @ normalised(b)) * normalised(b)))
        R.append(fr(dr, n) @ fr(b, bn).T)
    return R[0], R[1], E


def solve(pose):
    """Pose -> (local rotations by bone, hips offset)."""
    W = {}
    P = {}

    def put(n, R):
        i = INDEX[n]
        q = NAMES[PARENT[i]]
        W[n] = W[q] @ R
        P[n] = P[q] + W[q] @ (REST[i] - REST[PARENT[i]])

    W["root"], P["root"] = np.eye(3), V(0, 0, 0)
    W["Hips"], P["Hips"] = euler(*pose.pelvis), pose.hips
    for n, e in (("Spine", pose.spine), ("Chest", pose.chest), ("Neck", pose.neck), ("Head", pose.head)):
        put(n, euler(*e))

    def space(pt, s, vec=False):
        n = {"root": "root", "chest": "Chest", "head": "Head", "hips": "Hips"}[s]
        r = W[n] @ (pt if vec else pt - REST[INDEX[n]])
        return r if vec else r + P[n]

    for s, x in (("Left", 1), ("Right", -1)):
        m = V(x, 1, 1)
        put(s + "Shoulder", euler(*(pose.shoulder[s] * V(1, x, x))))
        i = INDEX[s + "UpperArm"]
        A = P[s + "Shoulder"] + W[s + "Shoulder"] @ (REST[i] - REST[PARENT[i]])
        pt, sp = pose.hand[s]
        arm = ARM * m
        R1, R2, E = ik(A, space(pt, sp), UP_ARM, LOW_ARM, space(pose.pole[s], sp, True), arm, arm, V(0, 0, -1))
        g = pose.grip.get(s)
        if g is not None:
            f, q = normalised(space(np.asarray(g[0], float), sp, True)), normalised(space(np.asarray(g[1], float), sp, True))
            q = normalised(q - (q @ f) * f)
            pb = PALM * m
            H = np.stack([f, q, np.cross(f, q)], 1) @ np.stack([arm, pb, np.cross(arm, pb)], 1).T
        else:
            H = R2
        H = H @ euler(*(pose.wrist[s] * V(1, x, x)))
        # half of the turn about the forearm happens in the forearm
        rel = R2.T @ H
        qd = quat(rel)
        tw = 2 * np.arctan2(qd[:3] @ arm, qd[3])
        tw = (tw + np.pi) % (2 * np.pi) - np.pi
        R2 = R2 @ about(arm, np.degrees(tw) * 0.55)
        W[s + "UpperArm"], P[s + "UpperArm"] = R1, A
        W[s + "LowerArm"] = R2
        W[s + "Hand"] = H
        c = pose.curl[s]
        c2 = pose.tips.get(s, c)
        put_r = lambda n, R: W.__setitem__(n, W[NAMES[PARENT[INDEX[n]]]] @ R)
        put_r(s + "Fingers", euler(0, 0, -x * 88 * c))
        put_r(s + "FingerTips", euler(0, 0, -x * 100 * c2))
        loose = (1 - pose.point[s]) * (0.7 + 0.3 * c)  # the forefinger bends a little less than the others
        put_r(s + "Index", euler(0, 0, -x * 88 * c * loose))
        put_r(s + "IndexTip", euler(0, 0, -x * 100 * c2 * loose))
        th = pose.thumb[s]
        put_r(s + "Thumb", about(arm, x * 38 * th) @ euler(22 * th, 0, -x * 26 * th))
        # leg
        i = INDEX[s + "UpperLeg"]
        A = P["Hips"] + W["Hips"] @ (REST[i] - REST[PARENT[i]])
        j, k = INDEX[s + "LowerLeg"], INDEX[s + "Foot"]
        b1, b2 = REST[j] - REST[i], REST[k] - REST[j]
        R1, R2, E = ik(A, pose.foot[s], np.linalg.norm(b1), np.linalg.norm(b2), pose.knee[s], b1, b2, V(0, 0, 1))
        W[s + "UpperLeg"], W[s + "LowerLeg"] = R1, R2
        W[s + "Foot"] = euler(*(pose.foot_turn[s] * V(1, x, x)))
        W[s + "Toes"] = W[s + "Foot"] @ euler(pose.toe[s], 0, 0)
    out = {}
    for n in NAMES[1:]:
        q = NAMES[PARENT[INDEX[n]]]
        out[n] = W[q].T @ W[n]
    return out, pose.hips - REST[INDEX["Hips"]]

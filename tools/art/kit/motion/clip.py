"""A clip is a function from time to pose, baked at 30 frames a second."""
import numpy as np

from kit.catalogue import CLIPS
from kit.figure.skeleton import INDEX, NAMES, REST
from kit.motion.solver import solve
from kit.motion.turns import quat

FPS = 30


class Clip:
    def __init__(self, name, dur, loop, fn, events=(), speed=0.0, lag=0.045, note=""):
        self.name, self.dur, self.loop, self.fn = name, dur, loop, fn
        self.events, self.speed, self.lag, self.note = list(events), speed, lag, note

    def sample(self):
        n = max(2, int(round(self.dur * FPS)) + 1)
        T = np.linspace(0, self.dur, n)
        rot = {b: [] for b in NAMES[1:]}
        pos = []
        lim = (lambda t: t % self.dur) if self.loop else (lambda t: min(max(t, 0), self.dur))
        for t in T:
            tt = lim(t) if not (self.loop and t == T[-1]) else 0.0
            pose = self.fn(tt)
            if self.lag:  # head, wrists and fingers trail the body a little
                a, b = self.fn(lim(tt - self.lag)), self.fn(lim(tt - self.lag * 1.7))
                pose.neck, pose.head = a.neck, a.head
                pose.wrist, pose.curl, pose.thumb, pose.tips = a.wrist, b.curl, b.thumb, b.tips
            r, h = solve(pose)
            for k, v in r.items():
                q = quat(v)
                if rot[k] and rot[k][-1] @ q < 0:
                    q = -q
                rot[k].append(q)
            pos.append(h + REST[INDEX["Hips"]])
        return T, {k: np.array(v) for k, v in rot.items()}, np.array(pos)


def clip(name, dur, loop=False, **kw):
    def deco(fn):
        CLIPS.enter(name, Clip(name, dur, loop, fn, **kw))
        return fn

    return deco


def thin(T, A, tol):
    """Drop keys that a straight line between their neighbours already gives."""
    keep = [0]
    i = 0
    n = len(T)
    while i < n - 1:
        j = i + 1
        while j + 1 < n and j - i < 12:
            u = ((T[i + 1 : j + 1] - T[i]) / (T[j + 1] - T[i]))[:, None]
            if np.abs(A[i] + (A[j + 1] - A[i]) * u - A[i + 1 : j + 1]).max() > tol:
                break
            j += 1
        keep.append(j)
        i = j
    return np.array(keep)


def add_clips(g, ids, clips, full=("Head",)):
    """Write clips into a file; bones named in full keep a key in every frame."""
    for n, c in clips.items():
        T, rot, pos = c.sample()
        tr = []
        for b, q in rot.items():
            k = np.arange(len(T)) if b in full else thin(T, q, 0.0012)
            tr.append((ids[b], "rotation", T[k], q[k]))
        rel = pos - REST[INDEX["root"]]
        k = thin(T, rel, 0.0008)
        tr.append((ids["Hips"], "translation", T[k], rel[k]))
        ev = [{"time": round(t, 3), "call": f} for t, f in c.events]
        ex = {"loop": c.loop}
        if ev:
            ex["events"] = ev
        if c.speed:
            ex["speed"] = c.speed
        g.clip(n, tr, ex)

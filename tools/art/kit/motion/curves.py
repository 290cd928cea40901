"""Values over time."""
import numpy as np


def keyed(t, keys, loop=None):
    """Keyed curve through (time, value); smooth, flat at extremes, so nothing drifts between holds."""
    ts = np.array([k[0] for k in keys], float)
    vs = np.array([np.atleast_1d(np.asarray(k[1], float)) for k in keys])
    if loop:
        t = t % loop
        ts = np.r_[ts[-1] - loop, ts, ts[0] + loop]
        vs = np.concatenate([vs[-1:], vs, vs[:1]])
        if ts[1] == ts[0] or len(keys) == 1:
            ts, vs = ts[1:], vs[1:]
    if t <= ts[0]:
        r = vs[0]
    elif t >= ts[-1]:
        r = vs[-1]
    else:
        i = int(np.searchsorted(ts, t, side="right") - 1)
        h = ts[i + 1] - ts[i]
        s = (vs[1:] - vs[:-1]) / np.maximum(np.diff(ts), 1e-6)[:, None]

        def m(j):
            if j == 0 or j == len(ts) - 1:
                return np.zeros(vs.shape[1])
            a, b = s[j - 1], s[j]
            return np.where(a * b <= 0, 0, 2 * a * b / np.where(a + b == 0, 1, a + b))

        u = (t - ts[i]) / h
        r = (
            (2 * u**3 - 3 * u * u + 1) * vs[i]
            + (u**3 - 2 * u * u + u) * h * m(i)
            + (3 * u * u - 2 * u**3) * vs[i + 1]
            + (u**3 - u * u) * h * m(i + 1)
        )
    return float(r[0]) if len(r) == 1 else r


def sine(t, per, ph=0.0):
    return np.sin(2 * np.pi * (t / per + ph))


def smooth(a, b, x):
    u = np.clip((x - a) / (b - a), 0, 1)
    return u * u * (3 - 2 * u)

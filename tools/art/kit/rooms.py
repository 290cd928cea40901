"""Rooms: floor and walls, windows, curtains and lamps. They are open towards +Z; the middle 4.5 m of the back wall show."""
import numpy as np

from kit.glb import srgb
from kit.palette import CHARCOAL, CREAM, DARKWOOD, IRON
from kit.space import V


def room(model, w, d, h, wall, floor, planks=None, tiles=None, skirt=CREAM, left=True, right=True, ceil=False):
    model.sheet((-w / 2, 0, d / 2), (w, 0, 0), (0, 0, -d), 10, 10, floor)
    if planks:
        n = int(w / 0.5)
        for i in range(n):
            for j in range(3):
                if (i * 7 + j * 3) % 4 == 0:
                    L = d / 3
                    model.sheet((-w / 2 + i * w / n, 0.002, d / 2 - j * L), (w / n, 0, 0), (0, 0, -L), 1, 3, planks)
        for i in range(1, n):
            model.box((-w / 2 + i * w / n, 0.0015, 0), (0.012, 0.002, d), DARKWOOD, 0, div=1.2, solid=False)
    if tiles:
        n, m = int(round(w / 0.8)), int(round(d / 0.8))
        for i in range(n):
            for j in range(m):
                if (i + j) % 2:
                    model.sheet((-w / 2 + i * w / n, 0.002, d / 2 - j * d / m), (w / n, 0, 0), (0, 0, -d / m), 1, 1, tiles)
    t, h = 0.16, max(h, 4.6)
    model.box((0, h / 2, -d / 2 - t / 2), (w + 2 * t, h, t), wall, 0.0, div=0.7)
    for s, on in ((-1, left), (1, right)):
        if on:
            model.box((s * (w / 2 + t / 2), h / 2, 0), (t, h, d), wall, 0.0, div=0.7)
            if skirt:
                model.box((s * (w / 2 - 0.012), 0.06, 0), (0.025, 0.12, d), skirt, 0.005, div=1.5, solid=False)
    if skirt:
        model.box((0, 0.06, -d / 2 + 0.012), (w, 0.12, 0.025), skirt, 0.005, div=1.5, solid=False)
    surround(model, w, d, h, wall, floor, planks, tiles, left, right)


def surround(model, w, d, h, wall, floor, planks, tiles, left, right, ahead=4.0, above=3.5):
    """More floor in front of a room and more wall above it, for pictures that are taller than the stage.
    The walls are sheets that face inwards, so a camera outside looks through them."""
    front = d / 2 + ahead
    model.sheet((-w / 2, 0, front), (w, 0, 0), (0, 0, -ahead), 10, 4, floor)
    if planks:
        n = int(w / 0.5)
        for i in range(n):
            if (i * 7 - 3) % 4 == 0:
                model.sheet((-w / 2 + i * w / n, 0.002, front), (w / n, 0, 0), (0, 0, -ahead), 1, 4, planks)
            if i:
                model.sheet((-w / 2 + i * w / n - 0.006, 0.0025, front), (0.012, 0, 0), (0, 0, -ahead), 1, 2, DARKWOOD)
    if tiles:
        n, step = int(round(w / 0.8)), d / int(round(d / 0.8))
        for i in range(n):
            for j in range(1, int(ahead / step) + 1):
                if (i + j) % 2:
                    model.sheet((-w / 2 + i * w / n, 0.002, d / 2 + j * step), (w / n, 0, 0), (0, 0, -step), 1, 1, tiles)
    model.sheet((-w / 2, h, -d / 2), (w, 0, 0), (0, above, 0), int(w / 0.7), 3, wall)
    for s, on in ((-1, left), (1, right)):
        if on:
            model.sheet((s * w / 2, h, -s * d / 2), (0, 0, s * d), (0, above, 0), int(d / 0.7), 3, wall)
            model.sheet((s * w / 2, 0, d / 2 if s > 0 else front), (0, 0, s * ahead), (0, h + above, 0), 4, 8, wall)


def wall_window(model, x, y, w, h, z, lit=True):
    """Window in a room's back wall: the town at dusk outside."""
    u, v = np.meshgrid(np.linspace(-w / 2, w / 2, 2), np.linspace(-h / 2, h / 2, 6), indexing="ij")
    P = np.stack([x + u, y + v, 0 * u + z + 0.012], -1).reshape(-1, 3)
    k = ((v + h / 2) / h).reshape(-1, 1)
    stops = np.array([srgb(c) for c in ("#f0a273", "#e48f6a", "#c47d6c", "#937078", "#6a6c78", "#52707a")])
    col = np.stack([np.interp(k[:, 0] * 5 * 0.85, np.arange(6), stops[:, i]) for i in range(3)], 1)
    i = np.arange(5)
    model.add(
        P,
        np.repeat(V(0, 0, 1)[None], 12, 0),
        np.concatenate([np.stack([i, i + 6, i + 7], 1), np.stack([i, i + 7, i + 1], 1)]),
        col,
        "Window_Lit",
    )
    rs = np.random.RandomState(int(abs(x * 37 + y * 11 + w * 5)) + 1)
    for c, zz, n, lo, hi in (("#8a6f74", 0.016, 4, 0.30, 0.62), ("#525c66", 0.020, 5, 0.10, 0.42)):
        e = -w / 2
        for q in range(n):
            ww, hh = w / n, h * rs.uniform(lo, hi)
            model.sheet((x + e + 0.01, y - h / 2, z + zz), (ww * rs.uniform(0.78, 0.98), 0, 0), (0, hh, 0), 1, 1, c, "Window_Lit")
            for _ in range(2):
                model.sheet(
                    (x + e + ww * rs.uniform(0.15, 0.6), y - h / 2 + hh * rs.uniform(0.2, 0.85), z + zz + 0.002),
                    (0.05, 0, 0),
                    (0, 0.075, 0),
                    1,
                    1,
                    "#ffc27a",
                    "Window_Lit",
                )
            e += ww
    for s in (-1, 1):
        model.box((x + s * w / 2, y, z + 0.04), (0.07, h + 0.07, 0.10), CREAM, 0.01, solid=False)
        model.box((x, y + s * h / 2, z + 0.04), (w, 0.07, 0.10), CREAM, 0.01, solid=False)
    model.box((x, y, z + 0.04), (0.04, h, 0.06), CREAM, 0, solid=False)
    model.box((x, y + h * 0.12, z + 0.038), (w, 0.035, 0.05), CREAM, 0, solid=False)
    model.box((x, y - h / 2 - 0.05, z + 0.10), (w + 0.24, 0.05, 0.22), CREAM, 0.01)


def curtain(model, x, y, w, h, z, col):
    """Wavy cloth with two sides."""
    n, m = max(9, int(w / 0.022)), 5
    u, v = np.meshgrid(np.linspace(-w / 2, w / 2, n), np.linspace(h / 2, -h / 2, m), indexing="ij")
    a = 0.016 + 0.012 * (h / 2 - v) / h
    P = np.stack([x + u, y + v, z + a * np.sin(u * 52)], -1).reshape(-1, 3)
    N = np.stack([-a * 52 * np.cos(u * 52), 0 * u, np.ones_like(u)], -1).reshape(-1, 3)
    i, j = np.meshgrid(np.arange(n - 1), np.arange(m - 1), indexing="ij")
    q = (i * m + j).ravel()
    T = np.concatenate([np.stack([q, q + 1, q + m + 1], 1), np.stack([q, q + m + 1, q + m], 1)])
    c = srgb(col) * (0.80 + 0.20 * np.sin(u * 52)).reshape(-1, 1)
    model.add(P + V(0, 0, 0.003), N, T, c)
    model.add(P - V(0, 0, 0.003), -N, T[:, ::-1], c)


def picture(model, x, y, w, h, z, cols):
    model.box((x, y, z + 0.015), (w, h, 0.03), DARKWOOD, 0.006, solid=False)
    model.box((x, y, z + 0.032), (w - 0.06, h - 0.06, 0.004), cols[0], 0, solid=False)
    model.lathe((x + w * 0.12, y + h * 0.08, z + 0.034), [(min(w, h) * 0.17, 0), (0, 0.002)], cols[1], 14, axis=(0, 0, 1))
    model.box((x, y - h * 0.24, z + 0.036), (w - 0.06, h * 0.30, 0.003), cols[2], 0, solid=False)


def pendant(model, x, y, z, top, col=CHARCOAL, r=0.24, range_=4.5, power=1.5):
    model.cyl((x, y + 0.16, z), (x, top, z), 0.008, IRON, seg=4, solid=False)
    model.lathe((x, y, z), [(r, 0), (r * 0.9, 0.03), (0.05, 0.17), (0, 0.18)], col, 16)
    model.lathe((x, y + 0.012, z), [(0, -0.035), (0.055, -0.02), (0.07, 0.02)], "#fff0c4", 10, "Light")
    model.lamp((x, y - 0.06, z), range_, power, glow=0.75)

"""Road, pavement and house fronts, in pieces of 8 m along +X."""
import numpy as np

from kit.glb import srgb
from kit.palette import CORAL, CREAM, IRON, MUSTARD, NAVY, PLUM, SAGE, TEAL, WALNUT, WOOD
from kit.space import V, turned

BLOCK = 8.0  # length of a street piece along +X
HOUSES = {
    "house_a": dict(wall="#d8a888", trim=CREAM, top="tiles", seed=1, door=(1.7, TEAL), shutter="#5f8a86", flower=CORAL, wins=(4.4, 6.6)),
    "house_b": dict(wall="#8fa3a8", trim="#e6ddcc", top="flat", floors=3, seed=2, door=(6.3, CORAL), wins=(1.5, 3.8), balcony=True),
    "house_c": dict(
        wall="#b0675a", trim="#ecdcc4", top="rail", seed=3, door=(4.0, NAVY), wins=(1.5, 6.5), bricks="#a05a4e", flower=MUSTARD
    ),
    "house_d": dict(wall="#e2cd9c", trim="#a8745a", top="gable", seed=4, door=(1.6, PLUM), wins=(4.2, 6.5), shutter="#a8745a"),
    "house_e": dict(
        wall="#8c8aa6",
        trim="#eee4d4",
        top="tiles",
        seed=6,
        door=(6.4, MUSTARD),
        wins=(1.5, 3.9),
        awn=(CORAL, CREAM),
        balcony=False,
        flower="#e9a0a0",
    ),
}


def road(model, z0=2.0, w=6.0):
    model.sheet((0, -0.12, z0 + w), (BLOCK, 0, 0), (0, 0, -w), 12, 8, "#5a5866")
    for x in (1, 5):
        model.box((x + 1, -0.118, z0 + w / 2), (2.0, 0.006, 0.14), "#e9dcc0", 0, solid=False)
    model.box((2.6, -0.118, z0 + 1.1), (0.62, 0.006, 0.62), "#474552", 0, solid=False)


def pavement(model, z0=-2.0, w=4.0):
    """Paving towards the road, a band of darker stones at the houses."""
    n = 8
    for i in range(n):
        for j in range(4):
            c = ("#b5a99f", "#aea198", "#bcb0a5")[(i * 5 + j * 3) % 3]
            model.box((i + 0.5, -0.06, z0 + 0.45 + j * 0.86), (0.985, 0.12, 0.845), c, 0.008, div=2, solid=False)
    model.sheet((0, -0.02, z0 + w), (BLOCK, 0, 0), (0, 0, -w), 1, 1, "#8f857f")
    for i in range(4):
        model.box((i * 2 + 1, -0.07, z0 + w - 0.14), (1.985, 0.16, 0.28), "#d3c8bb", 0.02, div=2, solid=False)


def window(model, x, y, w, h, z, frame=CREAM, lit=False, sill=True, shutter=None, bars=1, box_=None):
    model.sheet(
        (x - w / 2, y - h / 2, z + 0.012),
        (w, 0, 0),
        (0, h, 0),
        1,
        2,
        "#f6c878" if lit else "#43546a",
        "Window_Lit" if lit else "Window_Dark",
    )
    t = 0.055
    for s in (-1, 1):
        model.box((x + s * (w / 2 + t / 2 - 0.01), y, z + 0.03), (t, h + t * 1.6, 0.10), frame, 0, div=3, solid=False, back=False)
        model.box((x, y + s * (h / 2 + t / 2 - 0.01), z + 0.03), (w, t, 0.10), frame, 0, div=3, solid=False, back=False)
    for i in range(bars):
        model.box((x + w * ((i + 1) / (bars + 1) - 0.5), y, z + 0.022), (0.028, h, 0.03), frame, 0, div=3, solid=False, back=False)
    model.box((x, y + h * 0.16, z + 0.022), (w, 0.028, 0.03), frame, 0, div=3, solid=False, back=False)
    if sill:
        model.box((x, y - h / 2 - 0.06, z + 0.07), (w + 0.26, 0.06, 0.20), frame, 0.012, div=3)
    if shutter:
        for s in (-1, 1):
            model.box((x + s * (w * 0.75 + 0.07), y, z + 0.035), (w / 2, h + 0.06, 0.05), shutter, 0.01, div=3)
            for k in (0,):
                model.box(
                    (x + s * (w * 0.75 + 0.07), y + h * k, z + 0.062),
                    (w / 2 - 0.12, h * 0.86, 0.012),
                    srgb(shutter) * 0.72,
                    0,
                    div=3,
                    solid=False,
                    back=False,
                )
    if box_:
        model.box((x, y - h / 2 - 0.02, z + 0.20), (w + 0.05, 0.17, 0.20), "#a0684a", 0.015, div=3)
        for k in range(4):
            p = V(x - w / 2 + 0.10 + (w - 0.20) * k / 3, y - h / 2 + 0.11, z + 0.20)
            model.lathe(p, [(0, -0.08), (0.10, -0.02), (0.07, 0.065), (0, 0.09)], box_ if k % 2 else "#7d9a62", 6)


def house_door(model, x, z, col, h=2.1, w=0.98, step=0.16, light=True):
    model.box((x, step + h / 2, z - 0.02), (w, h, 0.08), col, 0.01)
    for y, hh in ((h * 0.70, h * 0.38), (h * 0.27, h * 0.34)):
        model.box((x, step + y, z + 0.025), (w * 0.66, hh, 0.02), col, 0.008, solid=False)
        model.box((x, step + y, z + 0.034), (w * 0.52, hh - 0.12, 0.014), srgb(col) * 0.9, 0.005, solid=False)
    for s in (-1, 1):
        model.box((x + s * (w / 2 + 0.06), step + h / 2, z + 0.03), (0.13, h + 0.05, 0.16), CREAM, 0.012, div=3)
    model.box((x, step + h + 0.08, z + 0.05), (w + 0.36, 0.15, 0.22), CREAM, 0.015, div=3)
    model.cyl((x - w * 0.36, step + 1.0, z + 0.02), (x - w * 0.36, step + 1.0, z + 0.08), 0.028, MUSTARD, seg=9, mat="Metal")
    model.box((x, step / 2, z + 0.34), (w + 0.5, step, 0.66), "#c3b7aa", 0.02)
    if light:
        model.box((x + w / 2 + 0.33, step + h * 0.82, z + 0.10), (0.12, 0.20, 0.12), "#ffdf9a", 0.02, mat="Window_Lit")


def house_front(
    model,
    wall,
    trim,
    floors=2,
    z=0.0,
    top="flat",
    base="#8c7f7a",
    fh=2.9,
    seed=0,
    door=(2.0, TEAL),
    shutter=None,
    flower=None,
    wins=(4.6, 6.6),
    bricks=None,
    balcony=False,
    awn=None,
):
    """House front 8 m wide (x 0..8), its face at z, looking towards +Z."""
    H = floors * fh + 0.5
    rs = np.random.RandomState(seed)
    model.box((BLOCK / 2, H / 2, z - 0.5), (BLOCK - 0.02, H, 1.0), wall, 0.02, div=1.0)
    model.box((BLOCK / 2, 0.28, z + 0.02), (BLOCK - 0.01, 0.56, 0.10), base, 0.02, div=1.2)
    model.box((BLOCK / 2, H + 0.02, z - 0.40), (BLOCK + 0.04, 0.22, 1.22), trim, 0.03, div=1.6)
    model.box((BLOCK / 2, fh + 0.26, z + 0.03), (BLOCK, 0.12, 0.12), trim, 0.02, div=1.6)
    if bricks:
        for k in range(18):
            x, y = rs.uniform(0.25, 7.7), rs.uniform(0.8, H - 0.4)
            model.box((x, y, z + 0.004), (0.24, 0.075, 0.014), bricks, 0, solid=False, back=False)
    if top == "gable":
        P = np.array([(0.6, H + 0.1, z - 0.1), (7.4, H + 0.1, z - 0.1), (4, H + 1.9, z - 0.1)])
        Q = np.concatenate([P, P - V(0, 0, 0.7)])
        model.add(P, np.repeat(V(0, 0, 1)[None], 3, 0), np.array([[0, 1, 2]]), wall)
        for a, b in ((1, 2), (2, 0)):
            n = np.cross(Q[b] - Q[a], V(0, 0, -1))
            model.add(
                np.array([Q[a], Q[b], Q[b + 3], Q[a + 3]]),
                np.repeat((n / np.linalg.norm(n) * (1 if n[1] > 0 else -1))[None], 4, 0),
                np.array([[0, 3, 2], [0, 2, 1]]) if False else np.array([[0, 1, 2], [0, 2, 3], [0, 2, 1], [0, 3, 2]]),
                trim,
            )
        window(model, 4, H + 0.78, 0.62, 0.62, z - 0.08, CREAM, True, False)
    if top == "tiles":
        for r in range(4):
            model.box(
                (BLOCK / 2, H + 0.24 + r * 0.24, z + 0.12 - r * 0.26),
                (BLOCK + 0.05, 0.07, 0.42),
                "#b0604a" if r % 2 else "#bd6c54",
                0.02,
                turned("x", 42),
                div=1.6,
            )
    if top == "rail":
        for x in np.linspace(0.3, 7.7, 12):
            model.box((x, H + 0.42, z), (0.05, 0.62, 0.05), trim, 0)
        model.box((BLOCK / 2, H + 0.74, z), (BLOCK - 0.2, 0.07, 0.09), trim, 0.01)
    dx, dc = door
    house_door(model, dx, z, dc)
    for f in range(floors):
        xs = list(wins) if f == 0 else [dx, *wins]
        for x in xs:
            lit = rs.rand() < 0.45
            window(
                model,
                x,
                f * fh + (1.72 if f == 0 else 1.95),
                1.0,
                1.35 if f == 0 else 1.45,
                z,
                CREAM if trim != CREAM else "#f8f1e4",
                lit,
                True,
                shutter,
                1,
                flower if f and rs.rand() < 0.75 else None,
            )
    if balcony:
        x = wins[0]
        model.box((x, fh + 0.42, z + 0.42), (2.0, 0.12, 0.9), trim, 0.02)
        for k in np.linspace(-0.95, 0.95, 11):
            model.box((x + k, fh + 0.93, z + 0.84), (0.028, 0.92, 0.028), IRON, 0, solid=False)
        model.box((x, fh + 1.40, z + 0.84), (2.0, 0.05, 0.06), IRON, 0.01)
        for s in (-1, 1):
            model.box((x + s * 0.97, fh + 1.40, z + 0.43), (0.05, 0.05, 0.86), IRON, 0.01)
    if awn:
        awning(model, dx, 2.62, 1.7, z, *awn)


def awning(model, x, y, w, z, a, b, d=0.95):
    n = int(round(w / 0.32))
    for k in range(n):
        c = a if k % 2 == 0 else b
        xx = x - w / 2 + (k + 0.5) * w / n
        model.box((xx, y - 0.20, z + d / 2), (w / n * 0.995, 0.030, d * 1.07), c, 0.008, turned("x", 22), div=3)
        model.box((xx, y - 0.46, z + d * 0.99), (w / n * 0.995, 0.16, 0.022), c, 0.010, div=3)


def shop(model, z=0.0):
    wall = "#5d7f7c"
    H = 6.2
    model.box((BLOCK / 2, 4.7, z - 0.5), (BLOCK - 0.02, 3.0, 1.0), wall, 0.02, div=1.0)
    model.box((BLOCK / 2, H + 0.06, z - 0.40), (BLOCK + 0.04, 0.22, 1.22), CREAM, 0.03, div=1.6)
    for x in (0.22, 4.75, 7.78):
        model.box((x, 1.6, z - 0.1), (0.44, 3.2, 0.5), "#46625f", 0.02, div=1.5)
    model.box((2.48, 0.30, z - 0.1), (4.1, 0.60, 0.44), "#46625f", 0.02, div=1.5)
    # window with goods behind glass
    model.sheet((0.4, 0.55, z - 0.95), (4.2, 0, 0), (0, 2.6, 0), 4, 3, "#e8c890", "Window_Lit")
    model.box((2.48, 0.62, z - 0.55), (4.1, 0.05, 0.8), WOOD, 0.01)
    rs = np.random.RandomState(3)
    for k in range(9):
        w, h = rs.uniform(0.24, 0.38), rs.uniform(0.22, 0.60)
        model.box(
            (0.70 + k * 0.44, 0.65 + h / 2, z - 0.55 + rs.uniform(-0.12, 0.12)),
            (w, h, 0.26),
            (CORAL, MUSTARD, "#b48a62", SAGE, CREAM)[k % 5],
            0.02,
        )
    model.box((2.48, 1.75, z - 0.06), (4.1, 2.3, 0.02), "#a8c8cc", 0.002, mat="Glass", solid=False)
    # entrance, set back
    for x in (4.96, 7.58):
        model.box((x, 1.6, z - 0.5), (0.08, 3.2, 1.0), "#3d5653", 0, div=1.5)
    model.box((6.27, 0.02, z - 0.45), (2.7, 0.05, 1.1), "#a89c92", 0.005)
    model.box((6.27, 1.6, z - 0.95), (2.7, 3.2, 0.10), "#46625f", 0.01, div=1.5)
    model.box((6.27, 3.02, z - 0.5), (2.7, 0.10, 0.9), "#46625f", 0.01)
    model.part_node("ShopDoor", (6.80, 0, z - 0.86))
    model.box((6.27, 1.12, z - 0.86), (1.06, 2.16, 0.07), CORAL, 0.01)
    model.box((6.27, 1.35, z - 0.85), (0.76, 1.36, 0.08), "#f2cf8e", 0.004, mat="Window_Lit", solid=False)
    model.cyl((5.90, 1.0, z - 0.82), (5.90, 1.0, z - 0.74), 0.028, MUSTARD, seg=9, mat="Metal")
    model.part_node(None, (0, 0, 0))
    model.box((BLOCK / 2, 3.02, z + 0.06), (BLOCK - 0.1, 0.55, 0.14), "#2f4a52", 0.02, div=1.6)
    for k in range(7):  # sign: a row of plain tiles, no words
        model.box(
            (2.2 + k * 0.6, 3.02, z + 0.14), (0.34 if k % 3 else 0.46, 0.22, 0.03), MUSTARD if k % 2 else CREAM, 0, solid=False, back=False
        )
    awning(model, 2.48, 2.86, 4.3, z + 0.1, CORAL, CREAM, 1.1)
    for x in (1.5, 4.0, 6.5):
        window(model, x, 4.75, 1.0, 1.45, z, CREAM, x != 4.0, True)
    for i, x in enumerate((1.0, 1.75)):
        model.at(x, 0, z + 0.62)
        model.box((0, 0.26, 0), (0.62, 0.34, 0.44), WALNUT, 0.01)
        for a in range(3):
            for b in range(2):
                model.lathe((-0.18 + a * 0.18, 0.44, -0.09 + b * 0.18), [(0.07, 0), (0.075, 0.05), (0, 0.11)], (CORAL, SAGE)[i], 6)
        model.at()


def skyline(model, z, n, col, lo, hi, seed, x0=-11, x1=11, lit=0.3):
    rs = np.random.RandomState(seed)
    for i in range(n):
        w, h = (x1 - x0) / n * rs.uniform(1.05, 1.45), rs.uniform(lo, hi)
        x = x0 + (i + 0.5) * (x1 - x0) / n
        model.box((x, h / 2 - 2, z), (w, h + 4, 1), col, 0, div=9, solid=False)
        for _ in range(int(h * w * lit * 2)):
            a, c = rs.uniform(-w / 2 + 0.2, w / 2 - 0.2), rs.uniform(0.3, h - 0.3)
            model.sheet((x + a, c, z + 0.51), (0.16, 0, 0), (0, 0.22, 0), 1, 1, "#ffc27a" if rs.rand() < 0.6 else "#e39a5c", "Window_Lit")


def river(model, z, seed):
    """Water from z backwards, with lights lying on it."""
    model.sheet((-30, -0.75, z), (60, 0, 0), (0, 0, -24), 10, 6, "#24474f")
    model.box((0, -0.3, z), (40, 0.84, 0.4), "#8a8478", 0.03, div=2)
    rs = np.random.RandomState(seed)
    for i in range(46):
        model.sheet(
            (rs.uniform(-10, 9), -0.74, z - rs.uniform(2, 15)),
            (rs.uniform(0.3, 1.2), 0, 0),
            (0, 0, -0.07),
            1,
            1,
            "#c98258" if i % 3 else "#7d8a86",
            "Window_Lit",
        )

"""Small shapes that many props and places are trimmed with."""
import numpy as np

from kit.palette import CARTON, CREAM, DARKWOOD, INK, IRON, MUSTARD, PALE_CARTON
from kit.sdf import ellipsoid, smax
from kit.space import V, turned

DARK_CARTON = "#a3794f"
FORWARD = (0, 0, 1)


def legs(model, w, d, h, col, t=0.045, cx=0, cz=0, taper=True):
    for x in (-1, 1):
        for z in (-1, 1):
            a = V(cx + x * (w / 2 - t), 0, cz + z * (d / 2 - t))
            model.cyl(a + V(x * 0.012, 0, z * 0.012) if taper else a, a + V(0, h, 0), t * 0.36, col, t * 0.52, seg=8)


def pillow(model, c, s, col, rt=None):
    c = V(*c)
    R = np.eye(3) if rt is None else rt

    def f(P):
        q = (P - c) @ R
        x, z = np.abs(q[:, 0]) / (s[0] / 2), np.abs(q[:, 2]) / (s[2] / 2)
        k = np.clip(1 - np.maximum(x, z) ** 2.4 * 0.75, 0, 1)
        d = np.abs(q[:, 1]) - s[1] / 2 * np.sqrt(k)
        e = np.maximum(np.maximum(np.abs(q[:, 0]) - s[0] / 2, np.abs(q[:, 2]) - s[2] / 2), 0)
        return smax(d * 0.6, e * 3 - 0.006, 0.01)

    m = max(s) * 0.75
    model.soft(f, c - m, c + m, max(s) / 17, 380, col)


def jar(model, x, y, z, col="#6b2f45", s=1.0, lid=MUSTARD):
    model.lathe(
        (x, y, z), [(0, 0), (0.042 * s, 0), (0.046 * s, 0.01 * s), (0.046 * s, 0.085 * s), (0.036 * s, 0.10 * s), (0, 0.10 * s)], col, 8
    )
    model.lathe((x, y + 0.100 * s, z), [(0.040 * s, 0), (0.040 * s, 0.018 * s), (0, 0.019 * s)], lid, 8)


def carton(model, x, y, z, w=0.40, h=0.30, d=0.36, i=0, turn=0, sticker=None, r=0.006):
    R = turned("y", turn)
    model.box((x, y + h / 2, z), (w, h, d), (CARTON, DARK_CARTON, PALE_CARTON)[i % 3], r, R)
    model.box((x, y + h + 0.001, z), (0.05, 0.003, d), "#d8bf96", 0, R, solid=False)
    if sticker:
        p = V(x, y + h * 0.5, z) + R @ V(w * 0.22, 0, d / 2 + 0.002)
        model.box(p, (0.07, 0.07, 0.003), sticker, 0, R, solid=False)


def boxes(model, x0, x1, y, z, d=0.42, seed=1, hmax=0.42, r=0.006):
    """A shelf row of numbered boxes."""
    rs = np.random.RandomState(seed)
    x = x0
    while x < x1 - 0.24:
        w, h = min(rs.uniform(0.26, 0.44), x1 - x), rs.uniform(0.22, hmax)
        carton(
            model,
            x + w / 2,
            y,
            z,
            w - 0.02,
            h,
            d,
            rs.randint(3),
            0,
            "#5d8a63" if rs.rand() < 0.22 else CREAM if rs.rand() < 0.6 else None,
            r,
        )
        x += w + rs.uniform(0, 0.05)


def rack(model, x, z, w=2.2, h=3.6, levels=4, seed=1, turn=0, r=0.006, stocked=True):
    model.at(x, 0, z, turn)
    for s in (-1, 1):
        for q in (-1, 1):
            model.box((s * w / 2, h / 2, q * 0.24), (0.05, h, 0.05), "#4a6468", 0.005, div=2)
    for k in range(levels):
        y = 0.12 + k * (h - 0.3) / levels
        model.box((0, y, 0), (w, 0.045, 0.54), "#6a5a48", 0.005)
        if stocked:
            boxes(model, -w / 2 + 0.06, w / 2 - 0.04, y + 0.023, 0, seed=seed * 10 + k, hmax=(h - 0.3) / levels - 0.12, r=r)
    model.at()


def panel(model, w, y, b, col, h=1.05):
    """Wainscot along the back wall."""
    model.box((0, h / 2, b + 0.015), (w, h, 0.03), col, 0, div=0.8, solid=False)
    model.box((0, h, b + 0.03), (w, 0.05, 0.05), CREAM if y else DARKWOOD, 0.01, div=1.5, solid=False)


def patch(model, x, y, z, w, h, col, mat="Prop"):
    """A flat rectangle that faces +Z, by its middle."""
    model.sheet((x - w / 2, y - h / 2, z), (w, 0, 0), (0, h, 0), 1, 1, col, mat)


def spot(model, p, r, col, axis=FORWARD, mat="Prop", seg=14):
    model.lathe(p, [(r, 0), (0, r * 0.01)], col, seg, mat, axis)


def blob(model, c, r, col, tris=90):
    reach = V(*r) * 1.3
    model.soft(lambda P: ellipsoid(P, c, r), V(*c) - reach, V(*c) + reach, min(r) / 2.5, tris, col)


def print_lines(model, x, top, z, w, count, step, col=INK):
    for i in range(count):
        length = w * (1 - 0.11 * (i * 5 % 4))
        patch(model, x - (w - length) / 2, top - i * step, z, length, step * 0.3, col)


def scrawl(model, x, y, z, widths, step, col=IRON):
    """Lines of writing, too small to read."""
    for i, w in enumerate(widths):
        model.box((x + w / 2, y - i * step, z), (w, step * 0.36, 0.001), col, 0, solid=False)


def ring(c, r, n=13, squash=1.0):
    a = np.linspace(0, 2 * np.pi, n)
    return V(*c) + np.stack([r * np.cos(a), r * squash * np.sin(a), 0 * a], 1)


def disc(model, c, r, col, axis=(0, 1, 0), mat="Prop", seg=16):
    model.lathe(c, [(r, 0), (0, 0.0004)], col, seg, mat, axis)


def upright_disc(model, c, r, col, mat="Prop", seg=16):
    model.lathe(c, [(r, 0), (0, r * 0.01)], col, seg, mat, axis=(0, 0, 1))


def ball(model, p, r, col, seg=7, mat="Prop"):
    model.lathe(p, [(0, -r), (r * 0.75, -r * 0.65), (r, 0), (r * 0.75, r * 0.65), (0, r)], col, seg, mat)


def wall_disc(model, p, r, col, mat="Prop", seg=14):
    model.lathe(p, [(r, 0), (0, 0.001)], col, seg, mat, axis=FORWARD)


def arc(model, c, r, a0, a1, thick, col, mat="Prop"):
    a = np.radians(np.linspace(a0, a1, 9))
    model.tube(np.stack([c[0] + r * np.cos(a), c[1] + r * np.sin(a), np.full(9, c[2])], 1), thick, col, 4, mat)

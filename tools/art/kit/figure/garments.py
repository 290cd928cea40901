"""Garments: closed, soft solids grown from the body that they dress."""
import numpy as np

from kit.figure.body import shoe, sole
from kit.figure.detail import DETAIL, fine
from kit.figure.skeleton import ARM, LOW_ARM, SHOULDER, UP_ARM
from kit.glb import srgb
from kit.mesher import creased, mesh_of, paint, split
from kit.sdf import capsule, edged, ellipsoid, flattened, gradient, overlap, project, union, without
from kit.space import OTHER_SIDE, V, folded, rotx, smoothstep, unit
from kit.surfaces import ball_mesh, grid_mesh, strip, tube_mesh

CREAM = "#ead9bd"
CHARCOAL = "#26383b"
PETROL = "#3c6064"
TERRA = "#c9573a"
MUSTARD = "#d9a548"
TEAL = "#2f7f82"
LEAF = "#5d8a63"
ARMLEN = UP_ARM + LOW_ARM


def mixc(a, b, t):
    a, b = (srgb(c) if isinstance(c, str) else np.asarray(c) for c in (a, b))
    return a + (b - a) * t


def C(c):
    return srgb(c) if isinstance(c, str) else np.asarray(c, float)


def solid(f, lo, hi, h, n, color, mode="body", mat="Cloth", hide=None, deep=0.010, lines=(), pick=None, occ=True, mirror=False):
    P, N, T = mesh_of(f, lo, hi, h * fine(1, 1.3), int(n * fine(1.1, 0.3)), hide, deep)
    if lines:
        P, T = split(P, T, lines)
        N = unit(gradient(f, P, h * 0.4))
    P, N, T = creased(P, N, T)
    p = dict(pos=P, nrm=N, tri=T, col=np.ones((len(P), 3)) if pick else C(color), mode=mode, mat=mat)
    if occ:
        p["f"] = f
    if pick:
        p = paint(p, pick)
    if mirror:
        return [p, dict(p, pos=p["pos"] * OTHER_SIDE, nrm=p["nrm"] * OTHER_SIDE, tri=p["tri"][:, ::-1])]
    return [p]


def along(P):
    """Distance along the arm from the shoulder joint, on either side."""
    return (folded(P) - SHOULDER) @ ARM


def arms(b, t):
    """Bare arm below a sleeve that ends at t."""
    slimmer = lambda P: (b.ra[2] - (0.023 if b.f else 0.026 + b.b * 0.15)) * smoothstep(ARMLEN - 0.2, ARMLEN - 0.03, along(P))
    f = lambda P: overlap(b.arms(P, -0.001) + slimmer(P), np.maximum(t - along(P), along(P) - ARMLEN + 0.004), 0.004)
    return solid(f, (0.14, 0.90, -0.10), (0.56, 1.36, 0.10), 0.0100, 170, "#ffffff", mat="skin", mirror=True)


def leg_skin(b, y1, y0=0.05):
    f = lambda P: overlap(b.legs(P, -0.004, ankle=0.036), P[:, 1] - y1, 0.006)
    return solid(f, (0.02, y0 - 0.05, -0.12), (0.22, y1 + 0.02, 0.14), 0.0125, 150, "#ffffff", mat="skin", mirror=True)


def neckline(P, low=0.0):
    """Positive above the neck opening, which dips towards the front."""
    return (P - V(0, 1.413 - low, 0)) @ V(0, 0.94, 0.34)


def shirt_f(b, g=0.012, hem=0.86, sleeve=ARMLEN - 0.012, open_=0.0, flare=0.0, cuff=0.0, neck=0.0, wide=0.0, y0=0.86):
    """Distance function of a top. sleeve: length along the arm; open_: half width of the open front."""
    f_ = b.f

    slab = lambda P: np.abs(P[:, 0]) - open_ * (0.35 + np.maximum(0, P[:, 1] - y0) * 1.15)
    hole = lambda P: -neckline(P, neck)

    def whole(P):
        d = b.trunk(P, g)
        h = b.b + g - 0.008 + wide
        k = flattened(
            lambda R: capsule(R, (0, hem + 0.05, 0), (0, 1.07, 0), (0.150 if f_ else 0.152) + h + flare, (0.100 if f_ else 0.134) + h),
            P,
            0.72,
        )
        d = union(0.05, d, k)
        if hem < 0.89:  # room for the hips
            d = union(0.05, d, flattened(lambda R: capsule(R, (0, 0.80, 0), (0, 0.94, 0), 0.154 + b.b + g, 0.146 + b.b + g), P, 0.74))
        a = b.arms(P, g + 0.001 + (0.006 if sleeve < 0.3 else 0), start=-0.01) - cuff * smoothstep(ARMLEN - 0.2, ARMLEN, along(P))
        return union(0.026, d, overlap(a, along(P) - sleeve, 0.004))

    def f(P):
        d = overlap(overlap(whole(P), neckline(P, neck), 0.004), hem - P[:, 1], 0.004)
        return without(d, np.maximum(slab(P), 0.01 - P[:, 2]), 0.004) if open_ else d

    far = lambda g_, m: (lambda P: np.where(m(P), g_(P), 1.0))
    pairs = [(whole, far(lambda P: hem - P[:, 1], lambda P: np.abs(P[:, 0]) < 0.30 + b.b)), (whole, hole)]
    if open_:
        pairs.append((whole, far(slab, lambda P: P[:, 2] > 0.015)))
    return edged(f, *pairs)


def top(b, color, n=1150, mode="body", hem=0.86, lines=(), pick=None, sleeve=ARMLEN - 0.012, **k):
    f = shirt_f(b, hem=hem, sleeve=sleeve, **k)
    x = 0.64 if sleeve > 0.3 else 0.40
    return f, solid(f, (-x, hem - 0.03, -0.26 - b.b), (x, 1.46, 0.26 + b.b + b.belly), 0.0120, n, color, mode, lines=lines, pick=pick)


def ribbed(b, color, rib, hem=0.86, h=0.048, **k):
    """Top with bands at hem and wrists."""
    t = ARMLEN - 0.058
    arm = lambda P: (np.abs(P[:, 0]) > 0.19) & (along(P) > 0.06)
    lines = [(V(0, hem + h, 0), V(0, 1, 0), lambda P: ~arm(P))] + [
        ((SHOULDER + t * ARM) * V(s, 1, 1), ARM * V(s, 1, 1), lambda P, s=s: arm(P) & (P[:, 0] * s > 0)) for s in (1, -1)
    ]
    pick = lambda P: np.where(((~arm(P) & (P[:, 1] < hem + h)) | (arm(P) & (along(P) > t)))[:, None], C(rib), C(color))
    return top(b, color, hem=hem, lines=lines, pick=pick, **k)


def inner(b, color, g=0.001, w=0.076, y0=0.87, n=190, low=0.006):
    """The bit of shirt that shows in an open front."""

    def f(P):
        d = overlap(b.trunk(P, g), np.maximum(np.abs(P[:, 0]) - w, np.maximum(-P[:, 2], y0 - P[:, 1])), 0.012)
        return overlap(d, neckline(P, low), 0.004)

    edged(f, (lambda P: b.trunk(P, g), lambda P: neckline(P, low)))
    return solid(f, (-0.14, y0 - 0.02, -0.02), (0.14, 1.46, 0.24 + b.belly), 0.0120, n, color, occ=False)


def neckband(color, r=0.0105, R=0.066, y=1.412, tilt=0.24):
    around = np.linspace(0, 2 * np.pi, fine(17, 8))
    line = np.stack([R * np.sin(around), y - tilt * R * np.cos(around), 0.004 + R * np.cos(around)], 1)
    return [tube_mesh(line, r, color, True, fine(5, 3), "body")]


def collar(body, color, size=1.0, gap=10):
    """It stands round the neck and folds down into two points. `gap`: how many degrees it stays open on either side."""
    around = np.radians(np.linspace(gap, 360 - gap, fine(15, 7)))
    in_front = smoothstep(0.1, 1.0, np.cos(around))
    neck = (0.054 if body.f else 0.063) + body.b * 0.55
    top = 1.447 - 0.034 * smoothstep(-0.6, 1.0, np.cos(around))

    def ring(out, down, parted=0.0):
        angle = around + parted * in_front * np.sign(np.pi - around)
        return np.stack([(neck + out) * np.sin(angle), top - down, 0.002 + (neck + out) * np.cos(angle)], 1)

    out = (0.030 + 0.014 * in_front) * size + 0.006 * body.f
    down = (0.030 + 0.024 * in_front) * size

    def on_the_cloth(points, above):
        return project(lambda P: np.minimum(body.trunk(P, above), 0), points, 8)

    hem = ring(out, down, 0.36)
    fold = [on_the_cloth(hem, 0.008), on_the_cloth(hem, 0.024), on_the_cloth(ring(out * 0.5, down * 0.42, 0.16), 0.024)]
    rows = [*fold, ring(0.012, -0.002), ring(-0.004, 0.002), ring(-0.006, 0.04)]
    mesh = grid_mesh(np.stack(fine(rows, rows[1::2])))
    return [dict(mesh, col=C(color), mode="body", mat="Cloth", keep=True)]


def lapels(body, color, grown, lowest=1.15):
    """They lie on a jacket that is `grown` wider than the body."""
    edge = [(0.066, 1.385), (0.074, 1.31), (0.066, (1.31 + lowest) / 2), (0.040, lowest)]
    cloth = lambda P: body.trunk(P, grown)
    return [ribbon(cloth, [(s * x, y) for x, y in edge], (0.012, 0.027, 0.017, 0.003), color, 0.008, n=7) for s in fine((1, -1), ())]


def bare_neck(cloth, lowest, width=0.05):
    """The skin that a V-neck shows."""
    patch = ribbon(cloth, [(0, 1.394), (0, lowest)], np.array([1, 0.72, 0.4, 0.05]) * width, "#f4ece8", 0.009, n=8)
    return [dict(patch, mat="skin")]


def trousers(b, color, g=0.008, wide=0.006, end=0.085, n=700, lines=(), pick=None, mode="body"):
    leg = lambda P: union(0.06, b.pelvis(P, g), b.legs(P, g, end - 0.05, wide=wide))
    f = edged(
        lambda P: overlap(overlap(leg(P), P[:, 1] - 0.985, 0.01), end - 0.035 - P[:, 1], 0.004), (leg, lambda P: end - 0.035 - P[:, 1])
    )
    return solid(
        f,
        (-0.30 - b.b, 0.02, -0.22 - b.b),
        (0.30 + b.b, 1.02, 0.22 + b.b),
        0.0135,
        n,
        color,
        mode,
        lines=lines,
        pick=pick,
        hide=lambda P: overlap(b.trunk(P, 0.0), 0.93 - P[:, 1], 0.01),
        deep=0.02,
    )


def skirt(b, color, hem=0.50, r=0.22, n=420, top_=0.985, g=0.0):
    f = lambda P: overlap(
        overlap(flattened(lambda R: capsule(R, (0, hem - 0.02, 0), (0, 0.95, 0), r + b.b, 0.132 + g + b.b), P, 0.80), hem - P[:, 1], 0.012),
        P[:, 1] - top_,
        0.01,
    )
    return solid(f, (-r - 0.06, hem - 0.03, -r - 0.02), (r + 0.06, 1.02, r + 0.02), 0.0150, n, color, "skirt")


def shoes(color, sole_="#efe5d3", boot=False, n=170):
    """color: one for both or a pair (left, right): the hero wears two different shoes."""
    out = []
    pair = color if isinstance(color, tuple) else (color, color)
    f = lambda P: shoe(P, boot=boot)
    up = solid(f, (0.03, -0.01, -0.12), (0.19, 0.24, 0.18), 0.0090, n, "#ffffff", occ=True, mirror=True)
    lo = solid(sole, (0.03, -0.01, -0.12), (0.19, 0.05, 0.18), 0.0080, 70, sole_, occ=False, mirror=True)
    for p, c in zip(up, pair):
        out.append(dict(p, col=C(c)))
    return out + lo


def front(f, x, y, back=False):
    s = -1 if back else 1
    P = np.array([[x, y, s * 0.42]], float) if np.isscalar(x) else np.stack([x, y, np.full(len(x), s * 0.42)], 1)
    for _ in range(50):
        P[:, 2] = s * np.maximum(s * P[:, 2] - np.clip(f(P) * 0.8, -0.02, 0.1), 0)
    P = project(f, P)  # for points that lie beside a narrow body
    return P, unit(gradient(f, P, 0.006))


def ribbon(f, pts, w, color, off=0.0055, back=False, n=None):
    """Raised band along points (x, y) on the front."""
    if DETAIL["light"]:
        n = min(n or len(pts), 5)
    p = np.asarray(pts, float)
    w = np.atleast_1d(np.asarray(w, float))
    if len(w) not in (1, len(p)) and not n:
        n = len(w)
    if len(w) != len(p):  # widths spread evenly along the band
        e = np.linspace(0, 1, len(p))
        w = np.interp(e, np.linspace(0, 1, len(w)), w) if len(w) > 1 and not n else w
    if n:
        s = np.r_[0, np.cumsum(np.linalg.norm(np.diff(p, axis=0), axis=1))]
        t = np.linspace(0, s[-1], n)
        w = np.interp(t, s, w) if len(w) == len(p) else np.interp(np.linspace(0, 1, n), np.linspace(0, 1, len(w)), w)
        p = np.stack([np.interp(t, s, p[:, i]) for i in (0, 1)], 1)
    d = np.gradient(p, axis=0)
    d = d / np.maximum(np.linalg.norm(d, axis=1), 1e-9)[:, None]
    sd = np.stack([d[:, 1], -d[:, 0]], 1)
    w = np.broadcast_to(w, len(p))[:, None]
    rows, nr = [], []
    off = max(off, 0.0055 if not DETAIL["light"] else 0.012)
    for q, o in ((-1, -0.004), (-0.72, off), (0.72, off), (1, -0.004)):
        e = p + sd * q * w
        X, N = front(f, e[:, 0], e[:, 1], back)
        rows.append(X + N * o)
        nr.append(unit(N + np.concatenate([sd * q * 0.8, np.zeros((len(p), 1))], 1)))
    return dict(pos=np.concatenate(rows), nrm=np.concatenate(nr), tri=strip(4, len(p)), col=C(color), mode="body", mat="Cloth", keep=True)


def tag(f, x, y, w, h, color, t=0.006, back=False):
    """Small flat box on the front: pocket, badge, name plate."""
    if DETAIL["light"] and w * h < 0.0012:
        return []
    return [ribbon(f, [(x - w / 2, y), (x, y), (x + w / 2, y)], h / 2, color, t, back)]


def dots(f, pts, color, r=0.007):
    if DETAIL["light"]:
        return []
    out = []
    for x, y in pts:
        P, N = front(f, x, y)
        out.append(dict(ball_mesh(P[0] + N[0] * 0.003, r, color, "body", 5, (1, 1, 0.7))))
    return out


def pocket_line(f, x, y, w, color):
    return ribbon(f, [(x - w / 2, y), (x + w / 2, y)], 0.0035, color, 0.003, n=3)


def tie(F, color, y1=0.99):
    heights = [1.392, 1.365, *np.linspace(1.34, y1 + 0.03, 6), y1]
    return ribbon(F, [(0, y) for y in heights], [0.014, 0.009, *np.linspace(0.012, 0.022, 6), 0.003], color, 0.0125)


def belt(b, color, y, g):
    f = lambda P: overlap(union(0.03, b.pelvis(P, g), b.trunk(P, g)), np.abs(P[:, 1] - y) - 0.020, 0.006)
    return solid(
        f, (-0.30, y - 0.05, -0.24), (0.30, y + 0.05, 0.26), 0.0110, 150, color, hide=lambda P: b.trunk(P, 0), deep=0.004, occ=False
    )


def side_line(F, y, s, color, w=0.011):
    P = np.stack([np.full(len(y), s * 0.40), y, np.full(len(y), -0.004)], 1)
    for _ in range(50):
        P[:, 0] -= s * np.clip(F(P) * 0.8, -0.02, 0.1)
    rows = [P + V(-s * 0.002, 0, -w), P + V(s * 0.0045, 0, -w * 0.7), P + V(s * 0.0045, 0, w * 0.7), P + V(-s * 0.002, 0, w)]
    N = np.concatenate([np.repeat(unit(V(s, 0, z)[None]), len(y), 0) for z in (-0.8, 0, 0, 0.8)])
    return dict(pos=np.concatenate(rows), nrm=N, tri=strip(4, len(y)), col=C(color), mode="body", mat="Cloth", keep=True)


def arm_line(b, s, color, w=0.010):
    t = np.linspace(0.03, ARMLEN - 0.075, 8)
    up = unit(np.cross(ARM, V(0, 0, 1))[None])[0]
    up = up if up[1] > 0 else -up
    r = np.interp(t, [0, UP_ARM, ARMLEN], b.ra) + 0.018 + 0.009 * np.exp(-(((t - UP_ARM) / 0.06) ** 2))
    P = SHOULDER + t[:, None] * ARM + r[:, None] * up
    rows = [
        P - up * 0.006 + V(0, 0, -w),
        P + up * 0.006 + V(0, 0, -w * 0.7),
        P + up * 0.006 + V(0, 0, w * 0.7),
        P - up * 0.006 + V(0, 0, w),
    ]
    N = np.concatenate([np.repeat(unit((up + V(0, 0, z))[None]), len(t), 0) for z in (-0.8, 0, 0, 0.8)])
    m = V(s, 1, 1)
    return dict(pos=np.concatenate(rows) * m, nrm=N * m, tri=strip(4, len(t)), col=C(color), mode="body", mat="Cloth", keep=True)


def hood(color):
    def f(P):
        q = P - V(0, 1.425, -0.010)
        q = q @ rotx(0.30)
        r = np.hypot(q[:, 0] / 1.10, q[:, 2] / 1.03) - 0.083
        return union(0.04, np.hypot(r, q[:, 1]) - 0.028, ellipsoid(P, (0, 1.370, -0.120), (0.095, 0.080, 0.040)))

    return solid(f, (-0.19, 1.25, -0.21), (0.19, 1.53, 0.15), 0.0110, 380, color, occ=True)


def legs(b, colors, color="#35444b", **cut):
    """The trousers of an outfit, unless their wearer has another colour for them."""
    return trousers(b, colors.get("bottom", color), **cut)


def bow_tie(color):
    wings = [ball_mesh((sign * 0.024, 1.388, 0.102), 0.017, color, "body", fine(6, 4), (1.35, 1, 0.5)) for sign in (1, -1)]
    return wings + [ball_mesh((0, 1.388, 0.108), 0.009, color, "body", 5)]

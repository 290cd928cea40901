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
ARM_LENGTH = UP_ARM + LOW_ARM


def mixed(color, other, share):
    return linear(color) + (linear(other) - linear(color)) * share


def linear(c):
    return srgb(c) if isinstance(c, str) else np.asarray(c, float)


def solid(shape, lo, hi, h, n, color, mode="body", mat="Cloth", hide=None, deep=0.010, lines=(), pick=None, occ=True, mirror=False):
    points, normals, triangles = mesh_of(shape, lo, hi, h * fine(1, 1.3), int(n * fine(1.1, 0.3)), hide, deep)
    if lines:
        points, triangles = split(points, triangles, lines)
        normals = unit(gradient(shape, points, h * 0.4))
    points, normals, triangles = creased(points, normals, triangles)
    p = dict(pos=points, nrm=normals, tri=triangles, col=np.ones((len(points), 3)) if pick else linear(color), mode=mode, mat=mat)
    if occ:
        p["f"] = shape
    if pick:
        p = paint(p, pick)
    if mirror:
        return [p, dict(p, pos=p["pos"] * OTHER_SIDE, nrm=p["nrm"] * OTHER_SIDE, tri=p["tri"][:, ::-1])]
    return [p]


def along(points):
    """Distance along the arm from the shoulder joint, on either side."""
    return (folded(points) - SHOULDER) @ ARM


def arms(body, t):
    """Bare arm below a sleeve that ends at t."""
    slimmer = lambda points: (body.arm_radii[2] - (0.023 if body.is_woman else 0.026 + body.bulk * 0.15)) * smoothstep(
        ARM_LENGTH - 0.2, ARM_LENGTH - 0.03, along(points)
    )
    shape = lambda points: overlap(
        body.arms(points, -0.001) + slimmer(points), np.maximum(t - along(points), along(points) - ARM_LENGTH + 0.004), 0.004
    )
    return solid(shape, (0.14, 0.90, -0.10), (0.56, 1.36, 0.10), 0.0100, 170, "#ffffff", mat="skin", mirror=True)


def leg_skin(body, y1, y0=0.05):
    shape = lambda points: overlap(body.legs(points, -0.004, ankle=0.036), points[:, 1] - y1, 0.006)
    return solid(shape, (0.02, y0 - 0.05, -0.12), (0.22, y1 + 0.02, 0.14), 0.0125, 150, "#ffffff", mat="skin", mirror=True)


def bare_feet():
    shape = lambda points: shoe(points) + 0.008
    return solid(shape, (0.03, -0.01, -0.12), (0.19, 0.24, 0.18), 0.0090, 170, "#ffffff", mat="skin", mirror=True)


def neckline(points, low=0.0):
    """Positive above the neck opening, which dips towards the front."""
    return (points - V(0, 1.413 - low, 0)) @ V(0, 0.94, 0.34)


def top_shape(body, grown=0.012, hem=0.86, sleeve=ARM_LENGTH - 0.012, open_=0.0, flare=0.0, cuff=0.0, neck=0.0, wide=0.0, y0=0.86):
    """Distance function of a top. sleeve: length along the arm; open_: half width of the open front."""
    is_woman = body.is_woman

    slab = lambda points: np.abs(points[:, 0]) - open_ * (0.35 + np.maximum(0, points[:, 1] - y0) * 1.15)
    hole = lambda points: -neckline(points, neck)

    def whole(points):
        d = body.trunk(points, grown)
        h = body.bulk + grown - 0.008 + wide
        k = flattened(
            lambda R: capsule(
                R, (0, hem + 0.05, 0), (0, 1.07, 0), (0.150 if is_woman else 0.152) + h + flare, (0.100 if is_woman else 0.134) + h
            ),
            points,
            0.72,
        )
        d = union(0.05, d, k)
        if hem < 0.89:  # room for the hips
            d = union(
                0.05,
                d,
                flattened(
                    lambda R: capsule(R, (0, 0.80, 0), (0, 0.94, 0), 0.154 + body.bulk + grown, 0.146 + body.bulk + grown), points, 0.74
                ),
            )
        a = body.arms(points, grown + 0.001 + (0.006 if sleeve < 0.3 else 0), start=-0.01) - cuff * smoothstep(
            ARM_LENGTH - 0.2, ARM_LENGTH, along(points)
        )
        return union(0.026, d, overlap(a, along(points) - sleeve, 0.004))

    def shape(points):
        d = overlap(overlap(whole(points), neckline(points, neck), 0.004), hem - points[:, 1], 0.004)
        return without(d, np.maximum(slab(points), 0.01 - points[:, 2]), 0.004) if open_ else d

    far = lambda g_, m: (lambda points: np.where(m(points), g_(points), 1.0))
    pairs = [(whole, far(lambda points: hem - points[:, 1], lambda points: np.abs(points[:, 0]) < 0.30 + body.bulk)), (whole, hole)]
    if open_:
        pairs.append((whole, far(slab, lambda points: points[:, 2] > 0.015)))
    return edged(shape, *pairs)


def top(body, color, n=1150, mode="body", hem=0.86, lines=(), pick=None, sleeve=ARM_LENGTH - 0.012, **k):
    shape = top_shape(body, hem=hem, sleeve=sleeve, **k)
    x = 0.64 if sleeve > 0.3 else 0.40
    return shape, solid(
        shape, (-x, hem - 0.03, -0.26 - body.bulk), (x, 1.46, 0.26 + body.bulk + body.belly), 0.0120, n, color, mode, lines=lines, pick=pick
    )


def ribbed(body, color, rib, hem=0.86, h=0.048, **k):
    """Top with bands at hem and wrists."""
    t = ARM_LENGTH - 0.058
    arm = lambda points: (np.abs(points[:, 0]) > 0.19) & (along(points) > 0.06)
    lines = [(V(0, hem + h, 0), V(0, 1, 0), lambda points: ~arm(points))] + [
        ((SHOULDER + t * ARM) * V(sign, 1, 1), ARM * V(sign, 1, 1), lambda points, sign=sign: arm(points) & (points[:, 0] * sign > 0))
        for sign in (1, -1)
    ]
    pick = lambda points: np.where(
        ((~arm(points) & (points[:, 1] < hem + h)) | (arm(points) & (along(points) > t)))[:, None], linear(rib), linear(color)
    )
    return top(body, color, hem=hem, lines=lines, pick=pick, **k)


def inner(body, color, grown=0.001, w=0.076, y0=0.87, n=190, low=0.006):
    """The bit of shirt that shows in an open front. The light twin's jacket is too coarse to cover more than that."""
    grown, w = fine((grown, w), (grown - 0.010, w - 0.015))

    def shape(points):
        d = overlap(body.trunk(points, grown), np.maximum(np.abs(points[:, 0]) - w, np.maximum(-points[:, 2], y0 - points[:, 1])), 0.012)
        return overlap(d, neckline(points, low), 0.004)

    edged(shape, (lambda points: body.trunk(points, grown), lambda points: neckline(points, low)))
    return solid(shape, (-0.14, y0 - 0.02, -0.02), (0.14, 1.46, 0.24 + body.belly), 0.0120, n, color, occ=False)


def neckband(color, r=0.0105, R=0.066, y=1.412, tilt=0.24):
    around = np.linspace(0, 2 * np.pi, fine(17, 8))
    line = np.stack([R * np.sin(around), y - tilt * R * np.cos(around), 0.004 + R * np.cos(around)], 1)
    return [tube_mesh(line, r, color, True, fine(5, 3), "body")]


def collar(body, color, size=1.0, gap=10):
    """It stands round the neck and folds down into two points. `gap`: how many degrees it stays open on either side."""
    around = np.radians(np.linspace(gap, 360 - gap, fine(15, 7)))
    in_front = smoothstep(0.1, 1.0, np.cos(around))
    neck = (0.054 if body.is_woman else 0.063) + body.bulk * 0.55
    top = 1.447 - 0.034 * smoothstep(-0.6, 1.0, np.cos(around))

    def ring(out, down, parted=0.0):
        angle = around + parted * in_front * np.sign(np.pi - around)
        return np.stack([(neck + out) * np.sin(angle), top - down, 0.002 + (neck + out) * np.cos(angle)], 1)

    out = (0.020 + 0.018 * in_front) * size + 0.006 * body.is_woman
    down = (0.022 + 0.032 * in_front**2) * size

    def on_the_cloth(points, above):
        return project(lambda points: np.minimum(body.trunk(points, above), 0), points, 8)

    hem = ring(out, down, 0.36)
    fold = [on_the_cloth(hem, 0.021), on_the_cloth(ring(out * 0.5, down * 0.45, 0.17), 0.021), ring(0.009, -0.002)]
    strips = [fold, *fine(([on_the_cloth(hem, 0.006), fold[0]], [fold[-1], ring(-0.002, 0), ring(-0.006, 0.04)]), ())]
    return [dict(grid_mesh(np.stack(rows)), col=linear(color), mode="body", mat="Cloth", keep=True) for rows in strips]


def lapels(body, color, grown, lowest=1.15):
    """They lie on a jacket that is `grown` wider than the body."""
    edge = [(0.066, 1.385), (0.074, 1.31), (0.066, (1.31 + lowest) / 2), (0.040, lowest)]
    cloth = lambda points: body.trunk(points, grown)
    return [ribbon(cloth, [(sign * x, y) for x, y in edge], (0.012, 0.027, 0.017, 0.003), color, 0.008, n=7) for sign in fine((1, -1), ())]


def bare_neck(cloth, lowest, width=0.05):
    """The skin that a V-neck shows."""
    patch = ribbon(cloth, [(0, 1.394), (0, lowest)], np.array([1, 0.72, 0.4, 0.05]) * width, "#f4ece8", 0.009, n=8)
    return [dict(patch, mat="skin")]


def trousers(body, color, grown=0.008, wide=0.006, end=0.085, n=700, lines=(), pick=None, mode="body", coat=None):
    """Under a coat they have no seat, which would come through when its wearer sits down."""
    leg = lambda points: union(0.06, body.pelvis(points, grown), body.legs(points, grown, end - 0.05, wide=wide))
    shape = edged(
        lambda points: overlap(overlap(leg(points), points[:, 1] - 0.985, 0.01), end - 0.035 - points[:, 1], 0.004),
        (leg, lambda points: end - 0.035 - points[:, 1]),
    )

    def hidden(points):
        in_top = overlap(body.trunk(points, 0.0), 0.93 - points[:, 1], 0.01)
        return np.minimum(in_top, np.maximum(coat(points - V(0, 0.03, 0)) - 0.016, points[:, 2] - 0.05)) if coat else in_top

    return solid(
        shape,
        (-0.30 - body.bulk, 0.02, -0.22 - body.bulk),
        (0.30 + body.bulk, 1.02, 0.22 + body.bulk),
        0.0135,
        n,
        color,
        mode,
        lines=lines,
        pick=pick,
        hide=hidden,
        deep=0.02,
    )


def skirt(body, color, hem=0.50, r=0.22, n=420, top_=0.985, grown=0.0):
    shape = lambda points: overlap(
        overlap(
            flattened(lambda R: capsule(R, (0, hem - 0.02, 0), (0, 0.95, 0), r + body.bulk, 0.132 + grown + body.bulk), points, 0.80),
            hem - points[:, 1],
            0.012,
        ),
        points[:, 1] - top_,
        0.01,
    )
    return solid(shape, (-r - 0.06, hem - 0.03, -r - 0.02), (r + 0.06, 1.02, r + 0.02), 0.0150, n, color, "skirt")


def shoes(color, sole_="#efe5d3", boot=False, n=170):
    """color: one for both or a pair (left, right): the hero wears two different shoes."""
    out = []
    pair = color if isinstance(color, tuple) else (color, color)
    shape = lambda points: shoe(points, boot=boot)
    up = solid(shape, (0.03, -0.01, -0.12), (0.19, 0.24, 0.18), 0.0090, n, "#ffffff", occ=True, mirror=True)
    lo = solid(sole, (0.03, -0.01, -0.12), (0.19, 0.05, 0.18), 0.0080, 70, sole_, occ=False, mirror=True)
    for p, c in zip(up, pair):
        out.append(dict(p, col=linear(c)))
    for sign, part in zip(fine((1, -1), ()), out[:]):
        for z in (0.050, 0.070, 0.090):
            lace = project(shape, np.array([(sign * 0.109 + x, 0.10, z) for x in (-0.02, 0, 0.02)]), 8)
            out.append(tube_mesh(lace, 0.0036, part["col"] * 0.4, seg=3, mode="body"))
    return out + lo


def front(shape, x, y, back=False):
    sign = -1 if back else 1
    points = np.array([[x, y, sign * 0.42]], float) if np.isscalar(x) else np.stack([x, y, np.full(len(x), sign * 0.42)], 1)
    for _ in range(50):
        points[:, 2] = sign * np.maximum(sign * points[:, 2] - np.clip(shape(points) * 0.8, -0.02, 0.1), 0)
    points = project(shape, points)  # for points that lie beside a narrow body
    return points, unit(gradient(shape, points, 0.006))


def ribbon(shape, pts, w, color, off=0.0055, back=False, n=None):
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
        sign = np.r_[0, np.cumsum(np.linalg.norm(np.diff(p, axis=0), axis=1))]
        t = np.linspace(0, sign[-1], n)
        w = np.interp(t, sign, w) if len(w) == len(p) else np.interp(np.linspace(0, 1, n), np.linspace(0, 1, len(w)), w)
        p = np.stack([np.interp(t, sign, p[:, i]) for i in (0, 1)], 1)
    d = np.gradient(p, axis=0)
    d = d / np.maximum(np.linalg.norm(d, axis=1), 1e-9)[:, None]
    sd = np.stack([d[:, 1], -d[:, 0]], 1)
    w = np.broadcast_to(w, len(p))[:, None]
    rows, nr = [], []
    off = max(off, 0.0055 if not DETAIL["light"] else 0.012)
    for q, o in ((-1, -0.004), (-0.72, off), (0.72, off), (1, -0.004)):
        e = p + sd * q * w
        X, normals = front(shape, e[:, 0], e[:, 1], back)
        rows.append(X + normals * o)
        nr.append(unit(normals + np.concatenate([sd * q * 0.8, np.zeros((len(p), 1))], 1)))
    return dict(
        pos=np.concatenate(rows), nrm=np.concatenate(nr), tri=strip(4, len(p)), col=linear(color), mode="body", mat="Cloth", keep=True
    )


def tag(shape, x, y, w, h, color, t=0.006, back=False):
    """Small flat box on the front: pocket, badge, name plate."""
    if DETAIL["light"] and w * h < 0.0012:
        return []
    return [ribbon(shape, [(x - w / 2, y), (x, y), (x + w / 2, y)], h / 2, color, t, back)]


def dots(shape, pts, color, r=0.007):
    if DETAIL["light"]:
        return []
    out = []
    for x, y in pts:
        points, normals = front(shape, x, y)
        out.append(dict(ball_mesh(points[0] + normals[0] * 0.003, r, color, "body", 5, (1, 1, 0.7))))
    return out


def pocket_line(shape, x, y, w, color):
    return ribbon(shape, [(x - w / 2, y), (x + w / 2, y)], 0.0035, color, 0.003, n=3)


def tie(cloth, color, y1=0.99):
    heights = [1.392, 1.365, *np.linspace(1.34, y1 + 0.03, 6), y1]
    return ribbon(cloth, [(0, y) for y in heights], [0.014, 0.009, *np.linspace(0.012, 0.022, 6), 0.003], color, 0.0125)


def belt(body, color, y, grown):
    shape = lambda points: overlap(
        union(0.03, body.pelvis(points, grown), body.trunk(points, grown)), np.abs(points[:, 1] - y) - 0.020, 0.006
    )
    return solid(
        shape,
        (-0.30, y - 0.05, -0.24),
        (0.30, y + 0.05, 0.26),
        0.0110,
        150,
        color,
        hide=lambda points: body.trunk(points, 0),
        deep=0.004,
        occ=False,
    )


def side_line(cloth, y, sign, color, w=0.011):
    points = np.stack([np.full(len(y), sign * 0.40), y, np.full(len(y), -0.004)], 1)
    for _ in range(50):
        points[:, 0] -= sign * np.clip(cloth(points) * 0.8, -0.02, 0.1)
    rows = [
        points + V(-sign * 0.002, 0, -w),
        points + V(sign * 0.0045, 0, -w * 0.7),
        points + V(sign * 0.0045, 0, w * 0.7),
        points + V(-sign * 0.002, 0, w),
    ]
    normals = np.concatenate([np.repeat(unit(V(sign, 0, z)[None]), len(y), 0) for z in (-0.8, 0, 0, 0.8)])
    return dict(pos=np.concatenate(rows), nrm=normals, tri=strip(4, len(y)), col=linear(color), mode="body", mat="Cloth", keep=True)


def arm_line(body, sign, color, w=0.010):
    t = np.linspace(0.03, ARM_LENGTH - 0.075, 8)
    up = unit(np.cross(ARM, V(0, 0, 1))[None])[0]
    up = up if up[1] > 0 else -up
    r = np.interp(t, [0, UP_ARM, ARM_LENGTH], body.arm_radii) + 0.018 + 0.009 * np.exp(-(((t - UP_ARM) / 0.06) ** 2))
    points = SHOULDER + t[:, None] * ARM + r[:, None] * up
    rows = [
        points - up * 0.006 + V(0, 0, -w),
        points + up * 0.006 + V(0, 0, -w * 0.7),
        points + up * 0.006 + V(0, 0, w * 0.7),
        points - up * 0.006 + V(0, 0, w),
    ]
    normals = np.concatenate([np.repeat(unit((up + V(0, 0, z))[None]), len(t), 0) for z in (-0.8, 0, 0, 0.8)])
    m = V(sign, 1, 1)
    return dict(pos=np.concatenate(rows) * m, nrm=normals * m, tri=strip(4, len(t)), col=linear(color), mode="body", mat="Cloth", keep=True)


def hood(color):
    def shape(points):
        q = points - V(0, 1.425, -0.010)
        q = q @ rotx(0.30)
        r = np.hypot(q[:, 0] / 1.10, q[:, 2] / 1.03) - 0.083
        return union(0.04, np.hypot(r, q[:, 1]) - 0.028, ellipsoid(points, (0, 1.370, -0.120), (0.095, 0.080, 0.040)))

    return solid(shape, (-0.19, 1.25, -0.21), (0.19, 1.53, 0.15), 0.0110, 380, color, occ=True)


def legs(body, colors, color="#35444b", **cut):
    """The trousers of an outfit, unless their wearer has another colour for them."""
    return trousers(body, colors.get("bottom", color), **cut)


def bow_tie(color):
    wings = [ball_mesh((sign * 0.024, 1.388, 0.102), 0.017, color, "body", fine(6, 4), (1.35, 1, 0.5)) for sign in (1, -1)]
    return wings + [ball_mesh((0, 1.388, 0.108), 0.009, color, "body", 5)]

"""Hair and beards, in the head's own units."""
import numpy as np

from kit.figure.detail import DETAIL
from kit.figure.head import HEAD_SCALE, in_head, jaw_y, skull
from kit.glb import srgb
from kit.mesher import mesh_of
from kit.sdf import capsule, edged, ellipsoid, overlap, project, union, without
from kit.space import V, folded, smoothstep

BRIM = 0.198  # hats cover everything above this height


def scatter(n, top, r, c, sc, cutf):
    """Balls on an ellipsoid, evenly spread."""
    rs = np.random.RandomState(5)
    out = []
    for i in range(n):
        y = 1 - (i + 0.5) / n * top
        rr, ph = np.sqrt(max(0, 1 - y * y)), i * 2.39996
        v = V(np.cos(ph) * rr, y, np.sin(ph) * rr)
        if cutf(v):
            continue
        out.append((V(*c) + v * V(*sc), r + rs.rand() * 0.007))
    return out


CURLS = scatter(
    62, 1.20, 0.029, (0, 0.172, -0.008), (0.112, 0.118, 0.120), lambda v: v[2] > 0.45 and v[1] < 0.55 or v[1] < -0.12 and v[2] > -0.2
)
AFRO = scatter(70, 1.30, 0.042, (0, 0.190, -0.014), (0.126, 0.123, 0.126), lambda v: v[2] > 0.4 and v[1] < 0.48)


def short(q, looks):
    return vol(q, looks, 0.008, 0.027)


def fade(q, looks):
    return vol(q, looks, 0.003, 0.031, 0.070, 0.224)


def quiff(q, looks):
    d = vol(q, looks, 0.007, 0.022)
    for i in range(8):
        t = (i - 3.5) / 3.5
        d = union(
            0.016,
            d,
            capsule(
                q,
                (t * 0.066, 0.268 - abs(t) * 0.014, 0.01),
                (t * 0.07 + 0.022, 0.292 - abs(t) * 0.02 + 0.004 * (i % 2), 0.088 - abs(t) * 0.03),
                0.030,
                0.014,
            ),
        )
    return d


def messy(q, looks):
    """Uncut and slept on: broad locks that do not agree."""
    d = vol(q, looks, 0.010, 0.024, 0.045, 0.218)
    for p in (
        [(-0.070, 0.252, 0.01, 0.030), (-0.072, 0.268, 0.060, 0.026), (-0.098, 0.250, 0.092, 0.010)],
        [(-0.030, 0.272, 0.0, 0.030), (-0.022, 0.286, 0.060, 0.028), (-0.050, 0.262, 0.112, 0.010)],
        [(0.015, 0.276, 0.0, 0.030), (0.030, 0.296, 0.058, 0.028), (0.012, 0.272, 0.118, 0.010)],
        [(0.058, 0.258, 0.0, 0.030), (0.078, 0.272, 0.055, 0.026), (0.072, 0.244, 0.104, 0.010)],
        [(0.0, 0.272, -0.04, 0.032), (0.026, 0.300, -0.050, 0.012)],
        [(-0.05, 0.26, -0.05, 0.032), (-0.086, 0.276, -0.060, 0.012)],
        [(0.08, 0.20, -0.06, 0.032), (0.122, 0.195, -0.075, 0.010)],
        [(-0.08, 0.17, -0.07, 0.032), (-0.118, 0.150, -0.090, 0.010)],
    ):
        d = union(0.014, d, chain(q, p, 0.014))
    return d


def slick(q, looks):
    """Combed back, high forehead."""
    x, y, z = q.T
    a = np.arctan2(x, 0.16 - 0 * y)
    d = skull(q, looks) - 0.006 - 0.014 * smoothstep(0.16, 0.25, y) - 0.0022 * np.sin(a * 60) * smoothstep(0.15, 0.2, y)
    return overlap(d, line(x, z, 0.045, 0.236) - y, 0.008)


def side_part(q, looks):
    d = vol(q, looks, 0.008, 0.020, wave=0.0)
    for i, t in enumerate(np.linspace(0, 1, 5)):
        z = -0.045 + 0.125 * t
        d = union(
            0.013,
            d,
            chain(
                q,
                [
                    (0.055, 0.255 - 0.008 * t, z, 0.014),
                    (0.0, 0.279 - 0.014 * t, z + 0.010, 0.022),
                    (-0.080, 0.242 - 0.018 * t, z * 0.9 + 0.004, 0.018),
                ],
            ),
        )
    return d


def curls(q, looks):
    return balls(q, cap(q, looks, 0.010), CURLS, 0.013)


def afro(q, looks):
    return balls(q, cap(q, looks, 0.012), AFRO, 0.018)


def bob(q, looks, low=0.0):
    """Falls over the ears in one smooth mass; low = how much longer."""
    x, y, z = q.T
    d = cap(q, looks, 0.017, 0.236)
    m = ellipsoid(q, (0, 0.130 - low * 0.45, -0.028), (0.125 - low * 0.05, 0.140 + low * 0.62, 0.104))
    m = overlap(m, z - 0.046 + 0.10 * np.clip(0.16 - y, 0, 0.1), 0.018)
    m = overlap(m, 0.032 - low + 0.10 * z - y, 0.016)
    m = without(m, ellipsoid(q, (0, 0.030 - low * 0.6, 0.052), (0.080, 0.105 + low * 0.6, 0.088)), 0.018)
    d = union(0.030, d, m)
    d = union(
        0.020,
        d,
        chain(
            q,
            [(0.030, 0.272, 0.045, 0.022), (0.074, 0.243, 0.064, 0.022), (0.101, 0.185, 0.042, 0.016), (0.106, 0.120, 0.028, 0.009)],
            0.02,
        ),
    )
    return union(
        0.020,
        d,
        chain(
            q,
            [(0.030, 0.272, 0.045, 0.022), (-0.050, 0.262, 0.072, 0.025), (-0.097, 0.200, 0.054, 0.019), (-0.107, 0.125, 0.030, 0.009)],
            0.02,
        ),
    )


def pixie(q, looks):
    """Short dark hair with a swept fringe and a neat nape."""
    d = cap(q, looks, 0.015, 0.236, 0.040)
    for p in (
        [(0.040, 0.270, 0.040, 0.022), (-0.020, 0.262, 0.076, 0.026), (-0.078, 0.222, 0.074, 0.021), (-0.104, 0.170, 0.046, 0.010)],
        [(0.045, 0.268, 0.040, 0.022), (0.080, 0.232, 0.064, 0.022), (0.106, 0.172, 0.042, 0.010)],
        [(0.03, 0.280, -0.01, 0.024), (-0.05, 0.272, 0.030, 0.026), (-0.100, 0.205, 0.020, 0.018)],
    ):
        d = union(0.018, d, chain(q, p, 0.018))
    return union(0.02, d, chain(q, [(0, 0.2, -0.07, 0.062), (0, 0.08, -0.072, 0.052)], 0.02))


def long(q, looks):
    d = bob(q, looks, 0.130)
    return d + 0.0030 * np.sin(np.arctan2(q[:, 0], -q[:, 2] - 0.02) * 13) * smoothstep(0.16, 0.02, q[:, 1])


def bun(q, looks):
    return union(0.010, drawn(q, looks), ellipsoid(q, (0, 0.302, -0.055), (0.056, 0.050, 0.055)))


def knot(q, looks):
    """Low knot in the nape; fits under a cap."""
    return union(0.012, drawn(q, looks, 0.010), ellipsoid(q, (0, 0.090, -0.125), (0.042, 0.038, 0.036)))


def pony(q, looks):
    d = union(0.010, drawn(q, looks, 0.011), ellipsoid(q, (0, 0.195, -0.128), (0.022, 0.022, 0.018)))
    return union(
        0.012,
        d,
        chain(
            q,
            [
                (0, 0.200, -0.135, 0.018),
                (0, 0.185, -0.172, 0.034),
                (0, 0.10, -0.190, 0.038),
                (0, 0.0, -0.160, 0.026),
                (0, -0.055, -0.135, 0.005),
            ],
            0.02,
        ),
    )


def buzz(q, looks):
    return overlap(skull(q, looks) - 0.0045, line(q[:, 0], q[:, 2], 0.060, 0.224) - q[:, 1], 0.006)


def receding(q, looks):
    d = overlap(skull(q, looks) - 0.011, np.maximum(np.maximum(q[:, 1] - 0.212, 0.060 - q[:, 1]), q[:, 2] - 0.012), 0.010)
    return without(d, ellipsoid(q, (0, 0.28, 0.04), (0.080, 0.085, 0.12)), 0.012)


STYLES = dict(
    short=short,
    fade=fade,
    quiff=quiff,
    messy=messy,
    slick=slick,
    side_part=side_part,
    curls=curls,
    afro=afro,
    bob=bob,
    pixie=pixie,
    long=long,
    bun=bun,
    knot=knot,
    pony=pony,
    buzz=buzz,
    receding=receding,
)
BIGGER = dict(curls=1.5, afro=1.35, long=1.25, bob=1.1, quiff=1.15, messy=1.15, bun=1.1, pony=1.2, buzz=0.7, receding=0.7, muse=2.5)


def line(x, z, lo=0.05, hi=0.222):
    """Height of the hairline all round the head."""
    return lo + (hi - lo) * smoothstep(-0.075, 0.058, z) - np.where(z > 0.02, 0.03 * smoothstep(0.06, 0.1, np.abs(x)), 0)


def vol(q, looks, v0, v1, lo=0.05, hi=0.222, wave=0.0022):
    x, y, z = q.T
    d = skull(q, looks) - v0 - (v1 - v0) * smoothstep(0.17, 0.27, y) - wave * np.sin(x * 120 + z * 30)
    return overlap(d, line(x, z, lo, hi) - y, 0.010)


def cap(q, looks, e, hi=0.222, lo=0.05):
    return overlap(skull(q, looks) - e, line(q[:, 0], q[:, 2], lo, hi) - q[:, 1], 0.010)


def chain(q, p, k=0.012):
    """p: (x, y, z, radius) from point to point."""
    d = None
    for a, b in zip(p[:-1], p[1:]):
        c = capsule(q, a[:3], b[:3], a[3], b[3])
        d = c if d is None else union(k, d, c)
    return d


def balls(q, d, L, k):
    for c, r in L:
        d = union(k, d, np.linalg.norm(q - c, axis=1) - r)
    return d


def drawn(q, looks, e=0.013):
    """Hair combed tightly to the back."""
    d = cap(q, looks, e, 0.230, 0.048)
    d = union(0.03, d, capsule(q, (0.02, 0.268, 0.055), (-0.08, 0.212, 0.075), 0.020, 0.013))
    return union(0.03, d, capsule(q, (0.02, 0.268, 0.055), (0.086, 0.205, 0.068), 0.020, 0.013))


def under_hat(P, looks):
    """Where hair goes when a hat is on: flat to the skull above the brim."""
    q = in_head(P)
    k = smoothstep(BRIM - 0.030, BRIM + 0.004, q[:, 1])
    far = smoothstep(0.125, 0.165, -q[:, 2]) * smoothstep(BRIM + 0.02, BRIM - 0.02, q[:, 1])
    g = lambda R: skull(R, looks) - 0.002
    T = q.copy()
    out = g(q) > 0
    if out.any():
        T[out] = project(g, q[out], 10)
    return P + (T - q) * (k * (1 - far))[:, None] * HEAD_SCALE


def hair_part(style, color, looks, hat=False, tris=880):
    s = STYLES[style]
    f = lambda P: s(in_head(P), looks) * HEAD_SCALE
    lim = {
        "fade": (0.070, 0.224),
        "quiff": (0.05, 0.222),
        "messy": (0.045, 0.218),
        "slick": (0.045, 0.236),
        "pixie": (0.04, 0.236),
        "buzz": (0.06, 0.224),
        "bob": (0.05, 0.236),
        "long": (0.05, 0.236),
        "bun": (0.048, 0.230),
        "knot": (0.048, 0.230),
        "pony": (0.048, 0.230),
    }.get(style, (0.05, 0.222))
    rim = lambda P: np.where(in_head(P)[:, 1] > 0.04, (line(in_head(P)[:, 0], in_head(P)[:, 2], *lim) - in_head(P)[:, 1]) * HEAD_SCALE, 1.0)
    if style not in ("receding", "curls", "afro"):  # the hairline stays a clean line on the skin
        thick = {
            "fade": 0.003,
            "buzz": 0.0045,
            "quiff": 0.007,
            "short": 0.008,
            "side_part": 0.008,
            "messy": 0.010,
            "slick": 0.006,
            "pixie": 0.015,
            "bob": 0.016,
            "long": 0.016,
            "bun": 0.013,
            "knot": 0.010,
            "pony": 0.011,
        }[style]
        edged(f, (lambda P: (skull(in_head(P), looks) - thick) * HEAD_SCALE, rim))
    lo = 1.16 if style == "long" else 1.30 if style in ("pony", "bob") else 1.42
    n = int(tris * BIGGER.get(style, 1) * looks.get("hairtris", 1) * (0.30 * DETAIL["k"] if DETAIL["light"] else 1))
    P, N, T = mesh_of(f, (-0.24, lo, -0.30), (0.24, 1.90, 0.20), 0.0090, n, lambda P: skull(in_head(P), looks) * HEAD_SCALE, 0.010)
    q = in_head(P)
    c = np.repeat(srgb(color)[None], len(P), 0)
    if style in ("fade", "buzz"):  # skin shows through at the sides
        t = smoothstep(0.120, 0.210, q[:, 1])[:, None] if style == "fade" else 0.75
        c = c * t + srgb(looks.get("tone", "#7d4c33")) * 0.42 * (1 - t)
    p = dict(pos=P, nrm=N, tri=T, col=c, mode="hair", mat="Hair", f=f)
    if hat:
        p["pos"] = under_hat(P, looks)
    else:
        p["tgt"] = {"underHat": under_hat(P, looks) - P}
    return p


def beard(color, looks, tache=True, full=True):
    """Full beard that follows the jaw."""
    jy = jaw_y(looks)

    def f(P):
        q = in_head(P)
        y, z = q[:, 1], q[:, 2]
        d = overlap(skull(q, looks) - 0.012, np.maximum(y - (0.112 + np.maximum(0, 0.05 - z) * 0.8), -z - 0.005), 0.012)
        d = without(d, ellipsoid(q, (0, jy + 0.010, 0.12), (0.025, 0.0085, 0.03)), 0.005)
        return d * HEAD_SCALE

    P, N, T = mesh_of(
        f,
        (-0.17, 1.37, -0.04),
        (0.17, 1.66, 0.20),
        0.0080,
        int(520 * (0.32 * DETAIL["k"] if DETAIL["light"] else 1)),
        lambda P: skull(in_head(P), looks) * HEAD_SCALE,
        0.008,
    )
    return dict(pos=P, nrm=N, tri=T, col=srgb(color), mode="Head", mat="Hair", f=f, skin=True)


def moustache(color, looks, w=1.0, thick=1.0):
    """Two soft wings that reach past the corners of the mouth."""
    jy = jaw_y(looks)

    def f(P):
        A = folded(in_head(P))
        return (
            union(
                0.006,
                capsule(A, (0.003, jy + 0.0280, 0.1175), (0.021 * w, jy + 0.0235, 0.107), 0.0058 * thick, 0.0055 * thick),
                capsule(A, (0.021 * w, jy + 0.0235, 0.107), (0.036 * w, jy + 0.0120, 0.088), 0.0055 * thick, 0.0022 * thick),
            )
            * HEAD_SCALE
        )

    P, N, T = mesh_of(f, (-0.07, 1.48, 0.06), (0.07, 1.58, 0.18), 0.0045, 170 if not DETAIL["light"] else 44)
    return dict(pos=P, nrm=N, tri=T, col=srgb(color), mode="Head", mat="Hair", skin=True)

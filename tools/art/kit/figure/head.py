"""Heads, and the features that are drawn on them."""
import numpy as np

from kit.figure.detail import DETAIL
from kit.glb import srgb
from kit.mesher import mesh_of
from kit.sdf import capsule, ellipsoid, gradient, union
from kit.space import V, folded, rotx, roty, rotz, smoothstep, unit
from kit.surfaces import fan, strip

HEAD_ORIGIN = V(0, 1.418, 0.008)  # base of the neck, the head's own zero
HEAD_SCALE = 1.25  # the head's own units are this much larger in the model
SKIN = {"Body_Pale": srgb("#dfa27f"), "Body_Dark": srgb("#7d4c33")}
SHAPES = """eyeBlinkLeft eyeLookDownLeft eyeLookInLeft eyeLookOutLeft eyeLookUpLeft eyeSquintLeft eyeWideLeft
eyeBlinkRight eyeLookDownRight eyeLookInRight eyeLookOutRight eyeLookUpRight eyeSquintRight eyeWideRight
jawForward jawLeft jawRight jawOpen mouthClose mouthFunnel mouthPucker mouthRight mouthLeft mouthSmileLeft
mouthSmileRight mouthFrownRight mouthFrownLeft mouthDimpleLeft mouthDimpleRight mouthStretchLeft mouthStretchRight
mouthRollLower mouthRollUpper mouthShrugLower mouthShrugUpper mouthPressLeft mouthPressRight mouthLowerDownLeft
mouthLowerDownRight mouthUpperUpLeft mouthUpperUpRight browDownLeft browDownRight browInnerUp browOuterUpLeft
browOuterUpRight cheekPuff cheekSquintLeft cheekSquintRight noseSneerLeft noseSneerRight sil A E I O U FF PMB TH
DD""".split()
FEW = """eyeBlinkLeft eyeBlinkRight eyeSquintLeft eyeSquintRight eyeWideLeft eyeWideRight jawOpen mouthFunnel
mouthSmileLeft mouthSmileRight mouthFrownLeft mouthFrownRight browDownLeft browDownRight browInnerUp
browOuterUpLeft browOuterUpRight A E O""".split()
PALE = "Body_Pale"
DARK = "Body_Dark"


def in_head(P):
    return (P - HEAD_ORIGIN) / HEAD_SCALE


def jaw_y(looks):
    return 0.072 if looks.get("sex") == "f" else 0.066


def skull(q, looks):
    f = looks.get("sex") == "f"
    j, fat, jy = looks.get("jaw", 0.0), looks.get("fat", 0.0), jaw_y(looks)
    jw = (0.068 if f else 0.080) + j + fat
    return union(
        0.05,
        ellipsoid(q, (0, 0.172, -0.008), (0.103, 0.112, 0.112)),
        ellipsoid(q, (0, jy + 0.028, 0.030), (jw, 0.070, 0.074 + fat * 0.4)),
        ellipsoid(q, (0, jy - j * 0.2, 0.052), ((0.032 if f else 0.045) + j, 0.032, 0.036)),
    )


def face(q, looks):
    """Skull with nose and lips."""
    f, n, jy = looks.get("sex") == "f", looks.get("nose", 1.0), jaw_y(looks)
    d = skull(q, looks)
    A = folded(q)
    d = union(
        0.022,
        d,
        ellipsoid(A, (0.008, jy + 0.0145, 0.0985), (0.020, 0.0050, 0.0085)),
        ellipsoid(A, (0.004, jy + 0.0045, 0.0965), (0.017, 0.0055, 0.0085)),
    )
    return union(
        0.018, d, capsule(q, (0, 0.145, 0.108), (0, 0.117, (0.123 if f else 0.127) + 0.004 * (n - 1)), 0.008, (0.0125 if f else 0.0155) * n)
    )


def head_shape(looks, neck=True):
    r = (0.042, 0.038) if looks.get("sex") == "f" else (0.051, 0.047)
    w = looks.get("bulk", 0) * 0.35

    def g(P):
        q = in_head(P)
        A = folded(q)
        d = union(0.012, face(q, looks), ellipsoid(A, (0.1, 0.142, -0.005), (0.014, 0.030, 0.021), rot=rotz(-0.15)))
        if neck:
            d = union(0.02, d, capsule(q, (0, -0.062, -0.012), (0, 0.07, -0.004), r[0] + w, r[1] + w))
        return d * HEAD_SCALE

    return g


class Face:
    """Eyes with lids, brows and mouth. feats(k) gives the same points for any shape weights k."""

    def __init__(self, looks, mesh):
        """mesh: (P, T) of the head's skin in own units; the features lie on top of it."""
        from mathutils.bvhtree import BVHTree

        self.o, self.f, self.jy = looks, looks.get("sex") == "f", jaw_y(looks)
        bv = BVHTree.FromPolygons([tuple(p) for p in mesh[0]], [tuple(int(i) for i in t) for t in mesh[1]])
        gx, gy = np.linspace(-0.075, 0.075, 76), np.linspace(0.030, 0.215, 94)
        G = np.stack(np.meshgrid(gx, gy, indexing="ij"), -1).reshape(-1, 2)
        P = np.concatenate([G, np.full((len(G), 1), 0.18)], 1)
        for _ in range(40):
            P[:, 2] -= np.clip(face(P, looks) * 0.8, -0.02, 0.1)
        z = P[:, 2]
        for i, (x, y) in enumerate(G):
            h = bv.ray_cast((x, y, 0.3), (0, 0, -1))
            if h[0] is not None:
                z[i] = max(z[i], h[0][2])
        n = unit(gradient(lambda X: face(X, looks), P, 0.003))
        self.grid = gx, gy, z.reshape(76, 94), n.reshape(76, 94, 3)

    def on(self, xy, off):
        """Points on the skin, lifted by off."""
        gx, gy, Z, N = self.grid
        fx = np.clip((xy[:, 0] - gx[0]) / (gx[1] - gx[0]), 0, 74.999)
        fy = np.clip((xy[:, 1] - gy[0]) / (gy[1] - gy[0]), 0, 92.999)
        i, j = fx.astype(int), fy.astype(int)
        a, b = (fx - i)[:, None], (fy - j)[:, None]
        mix = lambda A: A[i, j] * (1 - a) * (1 - b) + A[i + 1, j] * a * (1 - b) + A[i, j + 1] * (1 - a) * b + A[i + 1, j + 1] * a * b
        n = unit(mix(N))
        return np.concatenate([xy, mix(Z[..., None])], 1) + n * np.broadcast_to(off, len(xy))[:, None], n

    def feats(self, k):
        """List of (points, normals, colour, triangles, group skin|face)."""
        looks, f, out = self.o, self.f, []
        lt = DETAIL["light"]
        w = lambda n: k.get(n, 0.0)
        er = (0.0268 if f else 0.0250) * looks.get("eye", 1.0)
        ink, iris = srgb("#1d1310"), srgb(looks.get("iris", "#4a2d1c"))
        brow = srgb(looks.get("brow", looks.get("hair", "#2a1a14")))
        opn = looks.get("open", 0.80)
        for side, s in (("Left", 1), ("Right", -1)):
            C, S = V(s * 0.0395, 0.146, 0.0835), V(1, 1.10, 0.80)
            b = min(1, w("eyeBlink" + side))
            sq = w("eyeSquint" + side) + 0.5 * w("cheekSquint" + side)
            yaw = s * (0.10 + 0.40 * (w("eyeLookOut" + side) - w("eyeLookIn" + side)))
            pit = 0.34 * (w("eyeLookDown" + side) - w("eyeLookUp" + side))
            R = roty(yaw) @ rotx(pit)
            back = V(0, 0, -0.30 * b * er)

            def orb(th, col, r, seg, turn=np.eye(3)):
                a = np.linspace(0, 2 * np.pi, seg, endpoint=False)
                d = [V(0, 0, 1)[None]] + [np.stack([np.sin(t) * np.cos(a), np.sin(t) * np.sin(a), np.cos(t) + 0 * a], 1) for t in th]
                d = np.concatenate(d) @ turn.T
                c = np.concatenate([col[0][None]] + [np.repeat(c[None], seg, 0) if c.ndim == 1 else c for c in col[1:]])
                out.append((C + S * er * r * d + back, unit(d / S), c, fan(len(th), seg), "face"))

            wh = srgb("#fbf4ea")
            orb((0.75, 1.35) if not lt else (1.2,), [wh] * (3 if not lt else 2), 1.0, 12 if not lt else 7, roty(s * 0.18))
            n = 12 if not lt else 6
            a = np.linspace(0, 2 * np.pi, n, endpoint=False)
            low = (1.25 - 0.45 * np.sin(a))[:, None]
            orb(
                (0.40, 0.62) if not lt else (0.62,),
                ([iris, iris * low, iris * 0.45 * np.ones((n, 1))] if not lt else [iris, iris * low]),
                1.035,
                n,
                R,
            )
            orb((0.34,), [ink * 0.6, ink * 0.6], 1.06, 9 if not lt else 5, R)
            if not lt:
                orb((0.135,), [V(1, 1, 1)] * 2, 1.085, 6, R @ roty(0.27) @ rotx(-0.30))

            # lids: parts of a sphere that turn about the eye's own x axis
            def lid(edge, up, r, col, n, m, span, a0=0.0, tip=None, grp="skin"):
                az = np.linspace(-1.35, 1.35, m)
                e = np.linspace(a0, span, n)[:, None]
                if tip is not None:
                    e = e * tip[None]
                e = e + 0 * az[None]
                d = np.stack([np.sin(az) * np.cos(e), np.sin(e) * up, np.cos(az) * np.cos(e)], -1).reshape(-1, 3)
                d = d @ rotx(-edge).T
                t = strip(n, m)
                c = np.repeat(col[None], len(d), 0)
                P = C + V(1, 1.11, 0.84) * er * r * d
                out.append((P, unit(d), c, t if up > 0 else t[:, ::-1], grp))

            top0 = -0.35 + opn * 0.98 + w("eyeWide" + side) * 0.22 - sq * 0.14
            lo0 = -0.98 + sq * 0.42 + (0.0 if opn > 0.7 else 0.06)
            meet = -0.38
            top, low_ = top0 + (meet - top0) * b, lo0 + (meet - 0.02 - lo0) * b
            tint = V(0.84, 0.76, 0.74)
            m = 9 if not lt else 5
            lid(top, 1, 1.10, tint, 4 if not lt else 2, m, 1.25)
            lid(low_, -1, 1.065, V(0.95, 0.90, 0.89), 3 if not lt else 2, m, 0.95)
            az = np.linspace(-1, 1, m) * s
            th = (0.19 if f else 0.13) * (1 - 0.45 * b) * (1 - 0.75 * az**4) * (1 + (0.35 if f else 0) * az)
            lid(top, 1, 1.135, ink, 2, m, 1.0, -0.03, th, "face")
            # brow
            n = 7 if not lt else 4
            u = np.linspace(0, 1, n)
            ang = looks.get("angry", 0.0)
            x = 0.0155 + 0.052 * u - 0.0025 * w("browDown" + side) * (1 - u)
            y = 0.1885 + looks.get("browy", 0.0) + 0.022 * u * (1 - u) * 1.5 - ang * 0.0085 * (1 - u) + ang * 0.004 * u - 0.002 * u
            y = (
                y
                - w("browDown" + side) * (0.0095 - 0.004 * u)
                + w("browInnerUp") * 0.0125 * (1 - u) ** 1.4
                + w("browOuterUp" + side) * 0.0105 * smoothstep(0.1, 0.8, u)
            )
            y = y + w("eyeWide" + side) * 0.003 - 0.0015 * b
            tk = looks.get("browt", 1.0) * (0.0036 if f else 0.0056) * (1 - 0.45 * u**3) * (0.72 + 0.28 * smoothstep(0, 0.2, u))
            if looks.get("burnt") and s > 0:
                tk = tk * (1 - 0.96 * smoothstep(0.45, 0.60, u))
            rows = ((-1, 0.0002), (-0.55, 0.0032), (0.55, 0.0032), (1, 0.0002)) if not lt else ((-1, 0.001), (1, 0.002))
            P, N = [], []
            for q, off in rows:
                p, nn = self.on(np.stack([x * s, y + q * tk], 1), off)
                P.append(p)
                N.append(unit(nn + V(0, q * 0.8, 0)))
            t = strip(len(rows), n)
            out.append((np.concatenate(P), np.concatenate(N), np.repeat(brow[None], n * len(rows), 0), t if s > 0 else t[:, ::-1], "face"))
        self.mouth(w, out)
        return out

    def mouth(self, w, out):
        looks, f, lt = self.o, self.f, DETAIL["light"]
        n = 13 if not lt else 7
        u = np.linspace(-1, 1, n)
        L, R = (u + 1) / 2, (1 - u) / 2
        soft = lambda side: smoothstep(-0.35, 1, u) if side == "Left" else smoothstep(-0.35, 1, -u)
        vow = {
            "A": (0.80, 0, 0),
            "E": (0.42, 0.35, 0),
            "I": (0.28, 0.5, 0),
            "O": (0.62, -0.45, 0.6),
            "U": (0.30, -0.6, 1),
            "FF": (0.14, 0.1, 0),
            "TH": (0.26, 0.1, 0),
            "DD": (0.24, 0.15, 0),
        }
        jaw, wide, rnd = w("jawOpen"), 0.0, w("mouthFunnel") * 0.7 + w("mouthPucker")
        for v, (j, s, r) in vow.items():
            jaw += w(v) * j
            wide += w(v) * s
            rnd += w(v) * r * 0.6
        press = (w("mouthPressLeft") + w("mouthPressRight")) * 0.5 + w("PMB") + w("mouthClose") * 0.5
        half = (0.0225 if f else 0.0255) * looks.get("mouth", 1.0) * (1 + 0.16 * wide - 0.38 * rnd)
        lx = half * (
            1
            + 0.20 * (w("mouthSmileLeft") * L + w("mouthSmileRight") * R)
            + 0.18 * (w("mouthStretchLeft") * L + w("mouthStretchRight") * R)
            + 0.06 * (w("mouthDimpleLeft") * L + w("mouthDimpleRight") * R)
        )
        x = u * lx + 0.008 * (w("mouthLeft") - w("mouthRight")) + 0.005 * (w("jawLeft") - w("jawRight"))
        au = np.abs(u)
        smile = looks.get("smile", 0.35)
        c = smile * 0.0105 * au**2 - smile * 0.003 + looks.get("smirk", 0) * 0.0035 * u
        c = c + 0.0110 * au**1.7 * (w("mouthSmileLeft") * soft("Left") + w("mouthSmileRight") * soft("Right"))
        c = c - 0.0100 * au**1.7 * (w("mouthFrownLeft") * soft("Left") + w("mouthFrownRight") * soft("Right"))
        c = c + 0.0030 * au**2 * (w("mouthDimpleLeft") * soft("Left") + w("mouthDimpleRight") * soft("Right"))
        c = (
            c
            - 0.0015 * (w("mouthSmileLeft") + w("mouthSmileRight")) * 0.5
            + 0.0035 * (w("mouthShrugUpper") * 0.7 + w("mouthShrugLower") * 0.8)
        )
        mid = self.jy + 0.0100 + c
        open_ = 0.0290 * min(jaw, 1.3) + 0.0065 * w("mouthFunnel") + 0.003 * w("mouthPucker")
        rim = (1 - au**2.4) ** 0.75
        gu = rim * (
            open_ * 0.16
            + 0.0045 * (w("mouthUpperUpLeft") * soft("Left") + w("mouthUpperUpRight") * soft("Right"))
            + 0.0012 * (w("FF") + w("TH"))
        )
        gl = rim * (open_ * 0.84 + 0.0060 * (w("mouthLowerDownLeft") * soft("Left") + w("mouthLowerDownRight") * soft("Right")))
        yu, yl = mid + gu, mid - gl
        ut = (0.0046 if f else 0.0022) * (1 - 0.35 * press - 0.6 * w("mouthRollUpper") + 0.45 * rnd)
        lw_ = (0.0066 if f else 0.0040) * (1 - 0.35 * press - 0.6 * w("mouthRollLower") + 0.45 * rnd - 0.25 * w("FF"))
        bow = rim * ut * (1 - 0.30 * np.exp(-((u / 0.18) ** 2))) + 0.0004
        full = (1 - au**2.0) ** 0.8 * lw_ + 0.0003
        tint = V(*looks["lipcol"]) if looks.get("lipcol") else (V(0.80, 0.46, 0.44) if f else V(0.86, 0.66, 0.62))

        def band(ys, cols, offs, grp, up=0.0):
            P, N, C = [], [], []
            for y, cl, of in zip(ys, cols, offs):
                p, nn = self.on(np.stack([x, y], 1), of)
                P.append(p)
                N.append(nn)
                C.append(np.repeat(cl[None], n, 0))
            if up and len(ys) > 2:
                N[0], N[-1] = unit(N[0] + V(0, -up, 0)), unit(N[-1] + V(0, up, 0))
            out.append((np.concatenate(P), np.concatenate(N), np.concatenate(C), strip(len(ys), n), grp))

        dk = srgb("#3c1518")
        band((yl, yu), (srgb("#5e2026"), dk), (0.0006, 0.0006), "face")
        if not lt:
            band((yl, np.minimum(yl + rim**2 * open_ * 0.30, yu)), (srgb("#a84e4e"), srgb("#8f3f44")), (0.0010, 0.0010), "face")
        band((np.maximum(yu - rim * np.minimum(0.0062, gu + gl), yl), yu), (srgb("#f4efe8"), srgb("#dcd5cf")), (0.0013, 0.0013), "face")
        if not lt:
            band((yu, yu + bow * 0.55, yu + bow), (tint * 0.94, tint, tint), (0.0026, 0.0030, 0.0004), "skin", 0.9)
            band((yl - full, yl - full * 0.5, yl), (tint * 1.04, tint * 1.08, tint), (0.0003, 0.0036, 0.0028), "skin", 0.9)
        lw = (0.0011 + 0.0005 * (1 - au)) * (1 + 0.4 * lt)
        ln = srgb(looks.get("lipline", "#5a2529"))
        band((yu - lw, yu + lw), (ln, ln), (0.0034, 0.0034), "face")


def move_skin(P, k, looks):
    """How the skin itself moves for shape weights k (same field for skin, features and beards); own units."""
    x, y, z = P.T
    w = lambda n: k.get(n, 0.0)
    D = np.zeros_like(P)
    my = jaw_y(looks) + 0.010
    front = smoothstep(-0.02, 0.06, z)
    blob = lambda cx, cy, r: np.exp(-((x - cx) ** 2 + (y - cy) ** 2) / (r * r)) * front
    jaw = w("jawOpen") + 0.8 * w("A") + 0.42 * w("E") + 0.28 * w("I") + 0.62 * w("O") + 0.3 * w("U") + 0.2 * (w("TH") + w("DD"))
    low = smoothstep(my - 0.002, my - 0.046, y) * front * smoothstep(-0.03, 0.01, y)
    D[:, 1] -= 0.0210 * jaw * low
    D[:, 2] -= 0.0050 * jaw * low + 0.0 * low - 0.009 * w("jawForward") * low
    D[:, 0] += 0.007 * (w("jawLeft") - w("jawRight")) * low
    for side, s in (("Left", 1), ("Right", -1)):
        c = blob(s * 0.050, my + 0.024, 0.024)
        up = w("mouthSmile" + side) * 0.8 + w("cheekSquint" + side)
        D[:, 1] += 0.0045 * up * c
        D[:, 2] += 0.0040 * up * c
        D[:, 1] -= 0.0030 * w("mouthFrown" + side) * blob(s * 0.040, my - 0.018, 0.022)
        D[:, 2] -= 0.0028 * w("mouthDimple" + side) * blob(s * 0.036, my, 0.012)
        D[:, 1] += 0.0035 * w("noseSneer" + side) * blob(s * 0.013, 0.117, 0.012)
    pf = w("cheekPuff") + 0.15 * w("PMB")
    c = blob(0.050, my, 0.026) + blob(-0.050, my, 0.026)
    D[:, 0] += np.sign(x) * 0.008 * pf * c
    D[:, 2] += 0.007 * pf * c
    pk = w("mouthPucker") + 0.6 * w("mouthFunnel") + 0.5 * w("O") + 0.8 * w("U")
    D[:, 2] += 0.0065 * pk * blob(0, my, 0.020)
    return D


def move_beard(P, k, looks):
    """A beard goes with the skin, and its opening follows the lower lip."""
    D = move_skin(P, k, looks)
    w = lambda n: k.get(n, 0.0)
    jaw = w("jawOpen") + 0.8 * w("A") + 0.42 * w("E") + 0.28 * w("I") + 0.62 * w("O") + 0.3 * w("U") + 0.2 * (w("TH") + w("DD"))
    my = jaw_y(looks) + 0.010
    e = (
        np.exp(-((P[:, 0] / 0.034) ** 4))
        * smoothstep(my + 0.002, my - 0.004, P[:, 1])
        * smoothstep(my - 0.050, my - 0.014, P[:, 1])
        * (P[:, 2] > 0.05)
    )
    D[:, 1] -= 0.0225 * jaw * e
    return D


def tint_skin(q, looks):
    """Colour multiplier of the skin: warm cheeks, nose and ears, darker sockets."""
    x, y, z = np.abs(q[:, 0]), q[:, 1], q[:, 2]
    g = lambda cx, cy, r: np.exp(-((x - cx) ** 2 + (y - cy) ** 2) / (r * r)) * (z > 0.02)
    warm = np.clip(0.34 * g(0.058, 0.108, 0.024) + 0.22 * g(0, 0.118, 0.016) + 0.35 * (x > 0.098), 0, 1) * looks.get("blush", 0.8)
    c = 1 - warm[:, None] * V(0.05, 0.42, 0.48)
    c = c * (1 - (0.42 * g(0.0385, 0.15, 0.024))[:, None] * V(0.38, 0.45, 0.45))
    if looks.get("tired"):
        c = c * (1 - (0.5 * g(0.042, 0.122, 0.013))[:, None] * V(0.34, 0.40, 0.26))
    if looks.get("stubble"):
        t = smoothstep(0.100, 0.080, y + 0.3 * np.maximum(x - 0.03, 0)) * smoothstep(-0.01, 0.03, z) * (y > 0.02)
        c = c * (1 - (t * looks["stubble"])[:, None] * V(0.36, 0.33, 0.28))
    return c


def head_parts(looks, shapes=(), tris=1250):
    """Skin (with neck) and features of a head, with their shapes."""
    f = head_shape(looks)
    lt = DETAIL["light"]
    P, N, T = mesh_of(f, (-0.19, 1.33, -0.19), (0.19, 1.80, 0.20), 0.0095, int(tris * (0.34 * DETAIL["k"] if lt else 1)))
    q = in_head(P)
    fc = Face(looks, (q, T))
    skin = dict(pos=P, nrm=N, tri=T, col=tint_skin(q, looks), tgt={}, mode="head", mat="skin", f=f)
    parts = [skin]
    base = fc.feats({})
    for p, n, c, t, g in base:
        parts.append(dict(pos=HEAD_ORIGIN + p * HEAD_SCALE, nrm=n, tri=t, col=c, tgt={}, mode="Head", mat=g, keep=True))
    for s in shapes:
        k = {s: 1.0}
        skin["tgt"][s] = move_skin(q, k, looks) * HEAD_SCALE
        for d, a, b in zip(parts[1:], base, fc.feats(k)):
            d["tgt"][s] = (b[0] - a[0] + move_skin(b[0], k, looks)) * HEAD_SCALE
    return parts

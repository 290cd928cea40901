"""What is worn on the head."""
import numpy as np

from kit.figure.detail import DETAIL
from kit.figure.hair import BRIM, chain
from kit.figure.head import HEAD_ORIGIN, HEAD_SCALE, in_head, skull
from kit.glb import srgb
from kit.mesher import mesh_of
from kit.sdf import capsule, ellipsoid, overlap, union, without
from kit.space import V, folded, rotx
from kit.surfaces import ball_mesh, tube_mesh


def hat_parts(kind, color, looks, band=None):
    lt = 0.30 * DETAIL["k"] if DETAIL["light"] else 1
    out = []
    dome = lambda q, e=0.0: overlap(
        ellipsoid(q, (0, 0.192, -0.008), (0.119 + e, 0.112 + e, 0.129 + e)),
        BRIM - 0.004 + 0.10 * np.minimum(q[:, 2], 0) * 0 - q[:, 1],
        0.008,
    )

    def add(f, n, col, lo=(-0.26, 1.55, -0.26), hi=(0.26, 1.90, 0.32), h=0.0100):
        g = lambda P: f(in_head(P)) * HEAD_SCALE
        P, N, T = mesh_of(g, lo, hi, h, int(n * lt), lambda P: skull(in_head(P), looks) * HEAD_SCALE, 0.004)
        out.append(dict(pos=P, nrm=N, tri=T, col=srgb(col), mode="Head", mat="Cloth", f=g))

    if kind == "cap":
        add(dome, 330, color)
        add(
            lambda q: overlap(ellipsoid(q, (0, 0.200, 0.120), (0.088, 0.0125, 0.088), rot=rotx(0.20)), 0.055 - q[:, 2], 0.006),
            170,
            band or color,
        )
    if kind == "police":
        add(lambda q: overlap(ellipsoid(q, (0, 0.205, -0.006), (0.121, 0.060, 0.131)), BRIM - 0.006 - q[:, 1], 0.006), 220, "#16242a")
        add(
            lambda q: union(
                0.03,
                ellipsoid(q, (0, 0.250, 0.002), (0.138, 0.024, 0.146), rot=rotx(-0.16)),
                ellipsoid(q, (0, 0.235, -0.004), (0.116, 0.044, 0.126)),
            ),
            330,
            color,
        )
        add(
            lambda q: overlap(ellipsoid(q, (0, 0.196, 0.115), (0.090, 0.0095, 0.072), rot=rotx(0.34)), 0.055 - q[:, 2], 0.005),
            130,
            "#16242a",
        )
        add(
            lambda q: ellipsoid(q, (0, 0.226, 0.130), (0.014, 0.016, 0.007)),
            60,
            "#e0b65a",
            h=0.0055,
            lo=(-0.05, 1.66, 0.12),
            hi=(0.05, 1.76, 0.22),
        )
    if kind == "beanie":
        add(
            lambda q: overlap(ellipsoid(q, (0, 0.200, -0.010), (0.122, 0.121, 0.131)), BRIM - 0.002 + 0.02 * q[:, 2] - q[:, 1], 0.01),
            360,
            color,
        )

        def roll(q):
            r = np.hypot(q[:, 0], (q[:, 2] + 0.010) / 1.08) - 0.117
            return np.hypot(r, (q[:, 1] - BRIM - 0.008) * 0.62) - 0.0165

        add(roll, 320, band or color)
    if kind == "helmet":

        def f(q):
            d = overlap(
                ellipsoid(q, (0, 0.190, -0.010), (0.134, 0.130, 0.146)),
                0.150 - 0.35 * np.minimum(q[:, 2], 0) * 0 + 0.30 * np.maximum(q[:, 2], 0) - q[:, 1],
                0.010,
            )
            for x in (-0.05, 0.05):
                d = without(d, capsule(q, (x, 0.322 - x * x * 8, -0.07), (x, 0.325 - x * x * 8, 0.04), 0.010), 0.008)
            return d

        add(f, 520, color)
        add(lambda q: union(0.004, ellipsoid(q, (0, 0.203, 0.130), (0.080, 0.009, 0.045), rot=rotx(0.24))), 110, band or color)

        def strap(q):
            A = folded(q)
            return chain(
                A, [(0.112, 0.16, 0.012, 0.005), (0.106, 0.08, 0.030, 0.005), (0.060, 0.030, 0.060, 0.005), (0, 0.020, 0.075, 0.005)], 0.006
            )

        add(strap, 150, "#26383b", lo=(-0.17, 1.42, -0.05), hi=(0.17, 1.66, 0.16), h=0.0065)
    return out


def glasses(color, y=0.0, z=0.0, r=0.027):
    """Round frames; y, z move them down the nose."""
    lt = DETAIL["light"]
    a = np.linspace(0, 2 * np.pi, 15 if not lt else 9)
    out = []
    H = lambda p: HEAD_ORIGIN + np.asarray(p, float) * HEAD_SCALE
    for s in (-1, 1):
        out.append(
            tube_mesh(
                H(
                    np.stack(
                        [
                            s * 0.040 + r * np.cos(a),
                            0.143 + y + r * 0.94 * np.sin(a),
                            0.1195 + z - 0.10 * (np.abs(s * 0.040 + r * np.cos(a)) - 0.01) ** 2 * 9,
                        ],
                        1,
                    )
                ),
                0.0031,
                color,
                True,
                4 if not lt else 3,
            )
        )
        out.append(
            tube_mesh(H([(s * 0.066, 0.146 + y, 0.108 + z), (s * 0.103, 0.150, 0.03), (s * 0.104, 0.148, -0.01)]), 0.0026, color, seg=3)
        )
    out.append(
        tube_mesh(H([(-0.014, 0.147 + y, 0.120 + z), (0, 0.150 + y, 0.1235 + z), (0.014, 0.147 + y, 0.120 + z)]), 0.0030, color, seg=3)
    )
    return out


def earrings(color, kind="pearl"):
    out = []
    for s in (-1, 1):
        if kind == "hoop":
            a = np.linspace(0, 2 * np.pi, 13 if not DETAIL["light"] else 7)
            out.append(
                tube_mesh(
                    HEAD_ORIGIN + np.stack([s * 0.108 + 0 * a, 0.098 + 0.013 * np.cos(a), 0.002 + 0.013 * np.sin(a)], 1) * HEAD_SCALE,
                    0.0032,
                    color,
                    True,
                    4,
                )
            )
        else:
            out.append(ball_mesh(HEAD_ORIGIN + V(s * 0.1115, 0.110, 0.004) * HEAD_SCALE, 0.0085, color))
    return out

"""The bicycle and the scooter. Their origins fit the riding clips."""
import numpy as np

from kit.catalogue import prop
from kit.motion.mounts import BAR, CRANK, SADDLE, SC_BAR, SC_SEAT
from kit.palette import CORAL, CREAM, DARKWOOD, IRON, RUBBER, STEEL
from kit.sdf import capsule, cuboid, ellipsoid, smax, smin
from kit.space import V, turned


def wheel(model, name, c, r, w, spokes=10, tyre=RUBBER, rim=STEEL):
    model.part_node(name, c)
    a = np.linspace(0, 2 * np.pi, 25)
    ring = lambda q: np.stack([np.full(25, c[0]), c[1] + q * np.cos(a), c[2] + q * np.sin(a)], 1)
    model.tube(ring(r - w / 2), w / 2, tyre, 7, closed=True)
    model.tube(ring(r - w * 1.15), w * 0.28, rim, 5, "Metal", closed=True)
    for k in range(spokes):
        t = 2 * np.pi * k / spokes
        model.tube([(c[0], c[1], c[2]), (c[0], c[1] + (r - w) * np.cos(t), c[2] + (r - w) * np.sin(t))], 0.0028, rim, 4, "Metal")
    model.cyl((c[0] - 0.035, c[1], c[2]), (c[0] + 0.035, c[1], c[2]), 0.018, IRON, seg=8)
    model.part_node(None, (0, 0, 0))


@prop(reach=0.15)
def bicycle(model):
    """Origin on the ground under the saddle's front; rides towards +Z."""
    fr, r = CORAL, 0.335
    bw, fw = V(0, r, -0.43), V(0, r, 0.60)
    wheel(model, "WheelBack", bw, r, 0.042)
    model.twin("WheelFront", "WheelBack", fw)
    bb, st, hd, hd2 = V(*CRANK), V(0, 0.69, -0.140), V(0, 0.82, 0.395), V(0, 0.70, 0.435)
    for a, b, w in ((bb, st, 0.019), (st, hd, 0.019), (bb, hd2, 0.022), (hd + V(0, 0.03, -0.01), hd2 + V(0, -0.03, 0.01), 0.024)):
        model.tube([a, b], w, fr, 8)
    for s in (-1, 1):
        x = V(s * 0.045, 0, 0)
        model.tube([bb + x * 0.6, bw + x], 0.011, fr, 6)
        model.tube([st + x * 0.3, bw + x], 0.010, fr, 6)
        model.tube([hd2 + x * 0.9 + V(0, -0.03, 0.01), hd2 + x + V(0, -0.12, 0.04), fw + x], 0.012, CREAM, 6)
    model.tube([st, st + (st - bb) * 0.08], 0.022, fr, 8)
    model.tube([st, V(*SADDLE) + V(0, -0.03, 0.0)], 0.013, STEEL, 6, "Metal")
    model.soft(
        lambda P: smin(
            ellipsoid(P, V(*SADDLE) + V(0, -0.012, -0.055), (0.075, 0.030, 0.085)),
            capsule(P, V(*SADDLE) + V(0, -0.010, 0), V(*SADDLE) + V(0, -0.008, 0.15), 0.035, 0.018),
            0.03,
        ),
        V(*SADDLE) - 0.16,
        V(*SADDLE) + 0.2,
        0.012,
        260,
        DARKWOOD,
    )
    g = V(*BAR)
    model.tube([hd + V(0, 0.03, -0.01), V(0, g[1] - 0.01, 0.36)], 0.013, STEEL, 6, "Metal")
    model.tube(
        [
            g * V(-1, 1, 1) + V(-0.06, 0, -0.045),
            g * V(-1, 1, 1),
            V(-0.13, g[1] + 0.005, 0.40),
            V(0, g[1] - 0.01, 0.365),
            V(0.13, g[1] + 0.005, 0.40),
            g,
            g + V(0.06, 0, -0.045),
        ],
        0.011,
        STEEL,
        7,
        "Metal",
    )
    for s in (-1, 1):
        model.tube([g * V(s, 1, 1) + V(-s * 0.05, 0, 0.012), g * V(s, 1, 1) + V(s * 0.062, 0, -0.047)], 0.0165, DARKWOOD, 8)
    # crank and pedals turn together
    model.part_node("Crank", bb)
    model.cyl(bb - V(0.075, 0, 0), bb + V(0.075, 0, 0), 0.016, IRON, seg=8)
    model.cyl(bb + V(0.050, 0, 0), bb + V(0.056, 0, 0), 0.085, STEEL, seg=18, mat="Metal")
    for s in (-1, 1):
        e = bb + V(s * 0.075, s * 0.165, 0)
        model.tube([bb + V(s * 0.075, 0, 0), e], 0.010, IRON, 6)
        model.box(e + V(s * 0.050, 0, 0), (0.080, 0.020, 0.075), RUBBER, 0.005)
    model.part_node(None, (0, 0, 0))
    # rack, mudguards, lamp
    a = np.linspace(-0.5, 2.0, 9)
    model.tube(np.stack([np.zeros(9), bw[1] + (r + 0.025) * np.cos(a - 0.4), bw[2] - (r + 0.025) * np.sin(a - 0.4)], 1), 0.012, CREAM, 5)
    model.box((0, 0.715, -0.45), (0.155, 0.014, 0.34), IRON, 0.004)
    for s in (-1, 1):
        model.tube([(s * 0.06, 0.71, -0.55), (s * 0.05, r, -0.43)], 0.006, IRON, 5)
    model.lathe((0, 0.80, 0.47), [(0, 0), (0.030, 0.006), (0.036, 0.045), (0.030, 0.052)], IRON, 10, axis=(0, 0, 1))
    model.lathe((0, 0.80, 0.520), [(0.030, 0), (0, 0.006)], "#fff0c8", 10, "Light", axis=(0, 0, 1))
    model.mark("BoxStack", (0, 0.725, -0.45))
    model.mark("Seat", (0, 0, 0))


@prop(reach=0.2)
def scooter(model):
    r = 0.235
    bw, fw = V(0, r, -0.50), V(0, r, 0.62)
    wheel(model, "WheelBack", bw, r, 0.085, 5)
    model.twin("WheelFront", "WheelBack", fw)
    body, c2 = "#2f7f82", CREAM

    def f(P):
        Q = P.copy()
        d = ellipsoid(Q, (0, 0.50, -0.40), (0.155, 0.215, 0.36))
        d = smin(d, cuboid(Q, V(0, 0.235, 0.10), V(0.145, 0.030, 0.36), 0.03), 0.10)
        sh = cuboid(Q @ turned("x", -14), V(0, 0.62, 0.205) @ turned("x", -14), V(0.180, 0.30, 0.034), 0.033)
        d = smin(d, smax(sh, -(Q[:, 1] - 0.20), 0.02), 0.07)
        d = smax(d, -capsule(Q, (-0.3, r, -0.50), (0.3, r, -0.50), r + 0.035), 0.02)
        return smax(d, 0.17 - Q[:, 1], 0.01)

    model.soft(f, (-0.24, 0.12, -0.82), (0.24, 1.02, 0.62), 0.022, 1500, body)
    model.soft(
        lambda P: smin(
            ellipsoid(P, V(*SC_SEAT) + V(0, -0.045, 0.0), (0.135, 0.055, 0.22)),
            ellipsoid(P, V(*SC_SEAT) + V(0, -0.030, -0.20), (0.125, 0.055, 0.17)),
            0.05,
        ),
        (-0.2, 0.6, -0.75),
        (0.2, 0.84, 0.12),
        0.022,
        420,
        "#7a4a3a",
    )
    g = V(*SC_BAR)
    model.tube([(0, r + 0.02, 0.60), (0, 0.62, 0.46), (0, 0.98, 0.345)], 0.028, c2, 8)
    model.soft(
        lambda P: smin(
            ellipsoid(P, (0, 0.975, 0.375), (0.085, 0.075, 0.080)), capsule(P, (-0.19, 1.005, 0.36), (0.19, 1.005, 0.36), 0.020), 0.04
        ),
        (-0.25, 0.85, 0.25),
        (0.25, 1.08, 0.50),
        0.018,
        420,
        body,
    )
    for s in (-1, 1):
        model.tube([(s * 0.17, 1.008, 0.36), g * V(s, 1, 1), g * V(s, 1, 1) + V(s * 0.055, 0, -0.02)], 0.0165, RUBBER, 8)
        model.tube([(s * 0.15, 1.01, 0.38), (s * 0.20, 1.13, 0.37)], 0.006, STEEL, 5, "Metal")
        model.lathe((s * 0.205, 1.165, 0.37), [(0, 0), (0.042, 0.002), (0.042, 0.010), (0, 0.012)], IRON, 10, axis=(0, 0, 1))
        model.tube([(s * 0.060, 0.45, 0.56), (s * 0.055, r, 0.62)], 0.016, STEEL, 6, "Metal")
    model.soft(
        lambda P: smax(ellipsoid(P, (0, r + 0.165, 0.635), (0.078, 0.125, 0.235), turned("x", 6)), r + 0.150 - P[:, 1], 0.012),
        (-0.12, 0.3, 0.28),
        (0.12, 0.62, 0.96),
        0.021,
        300,
        body,
    )
    model.lathe((0, 0.980, 0.447), [(0.048, 0), (0.050, 0.010), (0, 0.016)], "#fff0c8", 12, "Light", axis=(0, 0, 1))
    model.box((0, 0.52, -0.765), (0.10, 0.045, 0.02), CORAL, 0.008, mat="Light")
    model.box((0, 0.655, -0.62), (0.26, 0.014, 0.24), IRON, 0.004)
    model.mark("BoxStack", (0, 0.665, -0.62))
    model.mark("Seat", (0, 0, 0))


@prop(reach=0.15)
def sidecar(model):
    """Stands beside the scooter, whose way it faces; the seat is over its origin."""

    def hull(points):
        shell = ellipsoid(points, (0, 0.36, 0.22), (0.31, 0.31, 0.80))
        return smax(shell, -ellipsoid(points, (0, 0.62, -0.02), (0.25, 0.30, 0.36)), 0.03)

    model.soft(hull, (-0.36, 0.0, -0.64), (0.36, 0.72, 1.06), 0.026, 1500, "#2f7f82")
    wheel(model, "WheelSide", V(-0.38, 0.2, 0.05), 0.2, 0.075, 5)
    model.tube([(-0.38, 0.2, 0.05), (0.62, 0.2, 0.05)], 0.018, STEEL, 6, "Metal")
    model.tube([(0.2, 0.3, 0.45), (0.62, 0.35, 0.35)], 0.016, STEEL, 6, "Metal")

"""Cars."""
import numpy as np

from kit.catalogue import prop, prop_named
from kit.glb import srgb
from kit.lettering import write
from kit.palette import CHARCOAL, CREAM, IRON, RUBBER, STEEL
from kit.sdf import cuboid, edged, smax, smin
from kit.space import V, turned


def car_body(model, L, W, H, base, cabin, col, glass, r=0.32, axle=(1.30, -1.30), back=True):
    """Rounded body with wheel arches; cabin = (z0, z1, height, top shrink)."""
    z0, z1, ch, sh = cabin

    def low(P):
        return cuboid(P, V(0, base, 0), V(W / 2, H / 2, L / 2), 0.16)

    arches = [lambda P, a=a: r + 0.075 - np.hypot(P[:, 1] - r - 0.01, P[:, 2] - a) for a in axle]

    def cab(P, g=0.0):
        t = np.clip((P[:, 1] - base) / ch, 0, 1.2)
        Q = P.copy()
        Q[:, 0] = P[:, 0] / (1 - sh * 0.45 * t)
        m = (z0 + z1) / 2
        Q[:, 2] = m + (P[:, 2] - m) / (1 - sh * t)
        return (cuboid(Q, V(0, base + ch / 2, m), V(W / 2 - 0.05 + g, ch / 2 + g * 0.2, (z1 - z0) / 2 + g), 0.10)) * 0.75

    top = base + ch
    m = (z0 + z1) / 2

    whole = lambda P: smin(low(P), cab(P), 0.05)

    def f(P):
        d = whole(P)
        for g in arches:
            d = smax(d, g(P), 0.008)
        return d

    edged(f, *[(whole, g) for g in arches])
    # windows are painted on: cuts along their outlines, slanted like the pillars
    y0, y1 = base + H / 2 + 0.035, top - 0.115
    xw = W / 2 - 0.24
    lean = lambda z: V(0, sh * (z - m) / ch, 1.0)
    un = lambda P: m + (P[:, 2] - m) / (1 - sh * np.clip((P[:, 1] - base) / ch, 0, 1.2))
    hi = lambda C: C[:, 1] > base + H / 2 - 0.08
    ln = [(V(0, y, 0), V(0, 1, 0), hi) for y in (y0, y1)]
    ln += [
        (V(x, 0, 0), V(1, 0, 0), lambda C: hi(C) & (np.abs(C[:, 0]) < W / 2 - 0.12) & ((un(C) > z1 - 0.30) | (un(C) < z0 + 0.30)))
        for x in (-xw, xw)
    ]
    for z in {z for g in glass for z in g}:
        ln.append((V(0, base, z), lean(z), lambda C: hi(C) & (np.abs(C[:, 0]) > W / 2 - 0.36)))

    def pick(C):
        u = un(C)
        on = (C[:, 1] > y0) & (C[:, 1] < y1)
        side = np.zeros(len(C), bool)
        for a, b in glass:
            side |= (u > a) & (u < b) & (np.abs(C[:, 0]) > W / 2 - 0.30)
        ends = (np.abs(C[:, 0]) < xw) & ((u > z1 - 0.25) | ((u < z0 + 0.25) & back))
        c = np.where((C[:, 1] < base - H / 2 + 0.10)[:, None], srgb("#4c4652"), srgb(col))
        return np.where((on & (side | ends))[:, None], srgb("#3a4a5a"), c)

    ln.append((V(0, base - H / 2 + 0.10, 0), V(0, 1, 0), None))
    model.soft(f, (-W / 2 - 0.1, 0.15, -L / 2 - 0.1), (W / 2 + 0.1, top + 0.1, L / 2 + 0.1), 0.045, 1500, col, pick=pick, lines=ln)


def lights(model, L, W, y, w=0.16):
    for s in (-1, 1):
        model.box((s * (W / 2 - 0.26), y, L / 2 - 0.012), (w * 1.5, 0.10, 0.05), "#fff0c8", 0.02, mat="Light")
        model.box((s * (W / 2 - 0.22), y + 0.03, -L / 2 + 0.010), (w, 0.10, 0.05), "#d9452f", 0.02, mat="Light")


def car_wheels(model, W, r, axle):
    x = W / 2 - 0.10
    c = V(x, r, axle[0])
    model.part_node("WheelFrontLeft", c)
    model.cyl(c - V(0.10, 0, 0), c + V(0.09, 0, 0), r, RUBBER, seg=18, bev=0.18)
    model.cyl(c + V(0.07, 0, 0), c + V(0.10, 0, 0), r * 0.60, STEEL, seg=14, mat="Metal")
    for k in range(5):
        t = 2 * np.pi * k / 5
        model.box(
            c + V(0.103, 0.10 * np.cos(t), 0.10 * np.sin(t)), (0.010, 0.045, 0.075), IRON, 0.004, turned("x", np.degrees(-t)), solid=False
        )
    model.part_node(None, (0, 0, 0))
    model.twin("WheelFrontRight", "WheelFrontLeft", (-x, r, axle[0]), 1)
    model.twin("WheelBackLeft", "WheelFrontLeft", (x, r, axle[1]))
    model.twin("WheelBackRight", "WheelFrontLeft", (-x, r, axle[1]), 1)


@prop(reach=0.35)
def car(model, paint="#8a5348"):
    L, W = 4.1, 1.72
    car_body(model, L, W, 0.62, 0.58, (-1.45, 0.95, 0.88, 0.20), paint, ((-1.15, -0.33), (-0.23, 0.68)), axle=(1.28, -1.28))
    car_wheels(model, W, 0.32, (1.28, -1.28))
    lights(model, L, W, 0.66)
    for z in (L / 2 - 0.02, -L / 2 + 0.02):
        model.box((0, 0.40, z), (W - 0.25, 0.13, 0.10), "#4c4652", 0.04)
        model.box((0, 0.42, z + np.sign(z) * 0.055), (0.42, 0.085, 0.012), CREAM, 0.004)
    for s in (-1, 1):
        model.box((s * (W / 2 + 0.06), 0.98, 0.62), (0.15, 0.10, 0.07), paint, 0.03)
        model.box((s * (W / 2 + 0.002), 0.74, -0.10), (0.012, 0.025, 0.15), STEEL, 0.005, mat="Metal")
    model.mark("DriverSeat", (0.38, 0.02, 0.05))
    model.mark("PassengerSeat", (-0.38, 0.02, 0.05))


@prop(reach=0.35)
def car_blue(model):
    car(model, "#5a7f9a")


@prop(reach=0.35)
def car_sand(model):
    car(model, "#d8bd8c")


@prop(reach=0.35)
def car_swann(model):
    car(model, "#9aa0a4")


def unturn_wheels(model):
    """The right wheels are the left one turned round, and would roll backwards about their X axis: they get a mesh of their own."""
    hub = model.nodes["WheelFrontLeft"]
    hubs = {name: at for name, _, at, _ in model.twins}
    turn = V(-1, 1, -1)
    model.parts += [
        dict(p, pos=(p["pos"] - hub) * turn + hubs["WheelFrontRight"], nrm=p["nrm"] * turn, node="WheelFrontRight")
        for p in model.parts
        if p["node"] == "WheelFrontLeft"
    ]
    model.nodes["WheelFrontRight"] = hubs["WheelFrontRight"]
    model.twins = [("WheelBack" + side, "WheelFront" + side, hubs["WheelBack" + side], 0) for side in ("Left", "Right")]


@prop()
def cab(model):
    car(model, "#d9ab45")
    unturn_wheels(model)
    model.box((0, 1.52, -0.15), (0.2, 0.17, 0.56), "#ffd257", 0.03, mat="Light")
    for turn in (90, -90):
        model.at(0, 0, -0.15, turn)
        write(model, "TAXI", (0, 1.52, 0.102), 0.1, CHARCOAL)
    model.at()


@prop(reach=0.35)
def patrol_car(model):
    prop_named("car")(model, "#dfe6e2")
    for s in (-1, 1):
        model.box((s * 0.862, 0.60, 0), (0.012, 0.13, 1.7), "#35608a", 0.003, solid=False)
        model.box((s * 0.24, 1.50, -0.2), (0.42, 0.12, 0.2), "#5aa8ff", 0.04, mat="Screen")

"""The single props and the places."""
import numpy as np

from anim import BAR, CRANK, SADDLE, SC_BAR, SC_FOOT, SC_SEAT
from props import Obj, item, rot
from glb import srgb
from sdf import V, box as sd_box, cone as sd_cone, ell, smax, smin, sstep

WOOD, WOOD2, DARKWOOD = "#a9795a", "#8a5c45", "#553a30"
STEEL, IRON, RUBBER = "#a3b2b3", "#33474a", "#22282a"
# backgrounds keep their colours low: the people own the saturated ones
CREAM, TEAL, CORAL, MUSTARD, NAVY, PLUM, SAGE = "#ead9bd", "#3f7073", "#ad6450", "#cf9f4e", "#2f444c", "#6e4f4d", "#5d8a63"
PETROL, CHARCOAL = "#3c6064", "#26383b"


# ------------------------------------------------------------------ small things
@item("props", reach=.12)
def delivery_box(o):
    """34 x 26 x 30 cm; origin under its middle. Fits the hands of the box clips."""
    o.box((0, .13, 0), (.34, .26, .30), "#b48a62", .008)
    o.box((0, .2605, 0), (.060, .004, .302), "#e4cfa4", .001, solid=False)
    o.box((0, .215, .1505), (.060, .092, .003), "#e4cfa4", .001, solid=False)
    o.box((.095, .10, .1510), (.090, .070, .003), "#f3ece0", .001, solid=False)
    for y in (.115, .100, .085):
        o.box((.095, y, .1530), (.066, .006, .001), IRON, 0, solid=False)
    o.box((-.095, .090, .1510), (.046, .046, .003), CORAL, .001, solid=False)


@item("props", reach=.06)
def cash_bundle(o):
    for i in range(3):
        o.box((.002 * (i % 2), .007 + i * .0135, .001 * i), (.156, .0125, .068), "#9fbf8f", .002, top="#b4cfa0")
    o.box((0, .022, 0), (.030, .046, .071), "#f1e4cf", .002)
    o.lathe((.050, .0409, 0), [(.014, 0), (.013, .0006), (0, .0006)], "#7a9f70", 10)
    o.lathe((-.050, .0409, 0), [(.014, 0), (.013, .0006), (0, .0006)], "#7a9f70", 10)


@item("props", ground=False, reach=.05)
def phone(o):
    """Origin in the middle of the back, screen towards +Z, top towards +Y: parent it to PropRight or PropLeft."""
    o.box((0, 0, .0055), (.074, .152, .011), "#2b2d36", .004)
    o.box((0, 0, .0116), (.068, .144, .002), "#bfe0e0", .0004, mat="Screen", solid=False)
    for i, (x, c, w) in enumerate(((-.010, "#ffffff", .040), (.010, "#d9694f", .040), (-.006, "#ffffff", .048), (.012, "#d9694f", .034))):
        o.box((x, .040 - i * .024, .0131), (w, .015, .0010), c, 0, mat="Screen", solid=False)
    o.box((-.020, .058, -.0006), (.026, .026, .003), "#1b1d24", .001, solid=False)


@item("props", reach=.15)
def delivery_bag(o):
    """Square back bag; hangs on PropBack (origin at the back panel's middle)."""
    o.box((0, 0, -.17), (.40, .42, .32), TEAL, .03)
    o.box((0, .212, -.17), (.40, .014, .32), NAVY, .006)
    o.box((0, .02, -.332), (.26, .16, .006), CREAM, .002)
    o.box((0, .02, -.336), (.15, .045, .004), CORAL, .001)
    o.box((0, -.16, -.332), (.40, .022, .004), "#f6ecd2", .001)


@item("props", reach=.06)
def bottle(o):
    """Something to throw (the ranged attack)."""
    o.lathe((0, 0, 0), [(0, 0), (.034, 0), (.037, .01), (.037, .13), (.014, .19), (.013, .245), (.016, .25), (.016, .262), (0, .262)], "#5f8a6a", 12)
    o.lathe((0, .045, 0), [(.0375, 0), (.0385, .002), (.0385, .060), (.0375, .062)], CREAM, 12)


@item("props", ground=False, reach=.08)
def baby(o):
    """Newborn in a blanket and a knitted hat, asleep on the back, head towards -Z; origin under the middle (put it on crib_Baby, Baby or in the arms)."""
    c, r = V(0, .078, -.158), V(.063, .058, .066)
    skin, hat = "#e2ab8a", "#cf9f4e"

    def up(x, z, off=0.0):
        """Point of the face above (x, z)."""
        k = 1 - ((x - c[0]) / r[0]) ** 2 - ((z - c[2]) / r[2]) ** 2
        return V(x, c[1] + r[1] * np.sqrt(max(k, 0)) + off, z)
    A = lambda P: P * V(0, 1, 1) + np.abs(P) * V(1, 0, 0)

    def face(P):
        d = smin(ell(P, c, r), ell(A(P), c + V(.026, .026, .026), (.026, .022, .022)), .02)           # cheeks
        d = smin(d, ell(P, up(0, c[2] + .010, .0), (.0085, .0075, .0085)), .008)                       # nose
        return smin(d, ell(A(P), c + V(.062, .004, .004), (.009, .014, .016)), .006)
    o.soft(face, c - .09, c + .09, .0085, 420, skin)

    def cap(P):
        d = np.abs(ell(P, c, r + .0035)) - .0045
        d = smax(d, P[:, 2] - c[2] + .020 + .30 * (P[:, 1] - c[1] - .05), .004)
        d = smin(d, np.abs(np.linalg.norm((P - (c + V(0, -.002, -.022))) * V(1, 1, 0), axis=1) - .0625) - .0065 + 4 * np.maximum(np.abs(P[:, 2] - c[2] + .022 + .30 * (P[:, 1] - c[1] - .05)) - .008, 0), .006)
        return smin(d, np.linalg.norm(P - (c + V(0, .006, -.076)), axis=1) - .0165, .006)
    o.soft(cap, c - V(.09, .09, .11), c + V(.09, .09, .05), .0085, 560, hat)
    for s in (-1, 1):                                        # closed eyes, blush, brows
        x = np.linspace(-.0115, .0115, 6)
        o.tube([up(s * .026 + q, c[2] + .004 + .0050 * (1 - (q / .0115) ** 2), .0008) for q in x], (.0008, .0017, .0020, .0020, .0017, .0008), "#3a2420", 4)
        o.lathe(up(s * .036, c[2] + .024, .0015), [(.0105, -.001), (0, .0012)], "#d98c74", 9, axis=up(s * .036, c[2] + .024) - c)
        o.tube([up(s * .026 + q, c[2] - .0135 + 40 * q * q, .0006) for q in np.linspace(-.008, .008, 4)], .0011, "#b98262", 3)
    o.tube([up(q, c[2] + .0315 + 22 * q * q * -1, .0022) for q in np.linspace(-.0075, .0075, 5)], (.0010, .0019, .0022, .0019, .0010), "#b5595a", 4)

    def wrap(P):
        b = smin(ell(P, (0, .058, .075), (.094, .058, .160)), ell(P, (0, .050, -.055), (.092, .050, .080)), .06)
        f = ell(P, (.010, .066, .015), (.090, .054, .100), rot("y", 24))                              # the cloth's upper layer
        return smax(smin(b, f, .003), .002 - P[:, 1], .01)
    o.soft(wrap, (-.14, -.02, -.18), (.14, .16, .26), .0115, 700, "#9cc0b4")


# ------------------------------------------------------------------ vehicles
def wheel(o, name, c, r, w, spokes=10, tyre=RUBBER, rim=STEEL):
    o.part_node(name, c)
    a = np.linspace(0, 2 * np.pi, 25)
    ring = lambda q: np.stack([np.full(25, c[0]), c[1] + q * np.cos(a), c[2] + q * np.sin(a)], 1)
    o.tube(ring(r - w / 2), w / 2, tyre, 7, closed=True)
    o.tube(ring(r - w * 1.15), w * .28, rim, 5, "Metal", closed=True)
    for k in range(spokes):
        t = 2 * np.pi * k / spokes
        o.tube([(c[0], c[1], c[2]), (c[0], c[1] + (r - w) * np.cos(t), c[2] + (r - w) * np.sin(t))], .0028, rim, 4, "Metal")
    o.cyl((c[0] - .035, c[1], c[2]), (c[0] + .035, c[1], c[2]), .018, IRON, seg=8)
    o.part_node(None, (0, 0, 0))


@item("props", reach=.15)
def bicycle(o):
    """Origin on the ground under the saddle's front; rides towards +Z."""
    fr, r = CORAL, .335
    bw, fw = V(0, r, -.43), V(0, r, .60)
    wheel(o, "WheelBack", bw, r, .042)
    o.twin("WheelFront", "WheelBack", fw)
    bb, st, hd, hd2 = V(*CRANK), V(0, .69, -.140), V(0, .82, .395), V(0, .70, .435)
    for a, b, w in ((bb, st, .019), (st, hd, .019), (bb, hd2, .022), (hd + V(0, .03, -.01), hd2 + V(0, -.03, .01), .024)):
        o.tube([a, b], w, fr, 8)
    for s in (-1, 1):
        x = V(s * .045, 0, 0)
        o.tube([bb + x * .6, bw + x], .011, fr, 6)
        o.tube([st + x * .3, bw + x], .010, fr, 6)
        o.tube([hd2 + x * .9 + V(0, -.03, .01), hd2 + x + V(0, -.12, .04), fw + x], .012, CREAM, 6)
    o.tube([st, st + (st - bb) * .08], .022, fr, 8)
    o.tube([st, V(*SADDLE) + V(0, -.03, .0)], .013, STEEL, 6, "Metal")
    o.soft(lambda P: smin(ell(P, V(*SADDLE) + V(0, -.012, -.055), (.075, .030, .085)), sd_cone(P, V(*SADDLE) + V(0, -.010, 0), V(*SADDLE) + V(0, -.008, .15), .035, .018), .03),
           V(*SADDLE) - .16, V(*SADDLE) + .2, .012, 260, DARKWOOD)
    g = V(*BAR)
    o.tube([hd + V(0, .03, -.01), V(0, g[1] - .01, .36)], .013, STEEL, 6, "Metal")
    o.tube([g * V(-1, 1, 1) + V(-.06, 0, -.045), g * V(-1, 1, 1), V(-.13, g[1] + .005, .40), V(0, g[1] - .01, .365), V(.13, g[1] + .005, .40), g, g + V(.06, 0, -.045)], .011, STEEL, 7, "Metal")
    for s in (-1, 1):
        o.tube([g * V(s, 1, 1) + V(-s * .05, 0, .012), g * V(s, 1, 1) + V(s * .062, 0, -.047)], .0165, DARKWOOD, 8)
    # crank and pedals turn together
    o.part_node("Crank", bb)
    o.cyl(bb - V(.075, 0, 0), bb + V(.075, 0, 0), .016, IRON, seg=8)
    o.cyl(bb + V(.050, 0, 0), bb + V(.056, 0, 0), .085, STEEL, seg=18, mat="Metal")
    for s in (-1, 1):
        e = bb + V(s * .075, s * .165, 0)
        o.tube([bb + V(s * .075, 0, 0), e], .010, IRON, 6)
        o.box(e + V(s * .050, 0, 0), (.080, .020, .075), RUBBER, .005)
    o.part_node(None, (0, 0, 0))
    # rack, mudguards, lamp
    a = np.linspace(-.5, 2.0, 9)
    o.tube(np.stack([np.zeros(9), bw[1] + (r + .025) * np.cos(a - .4), bw[2] - (r + .025) * np.sin(a - .4)], 1), .012, CREAM, 5)
    o.box((0, .715, -.45), (.155, .014, .34), IRON, .004)
    for s in (-1, 1):
        o.tube([(s * .06, .71, -.55), (s * .05, r, -.43)], .006, IRON, 5)
    o.lathe((0, .80, .47), [(0, 0), (.030, .006), (.036, .045), (.030, .052)], IRON, 10, axis=(0, 0, 1))
    o.lathe((0, .80, .520), [(.030, 0), (0, .006)], "#fff0c8", 10, "Light", axis=(0, 0, 1))
    o.mark("BoxStack", (0, .725, -.45))
    o.mark("Seat", (0, 0, 0))


@item("props", reach=.2)
def scooter(o):
    r = .235
    bw, fw = V(0, r, -.50), V(0, r, .62)
    wheel(o, "WheelBack", bw, r, .085, 5)
    o.twin("WheelFront", "WheelBack", fw)
    body, c2 = "#2f7f82", CREAM

    def f(P):
        Q = P.copy()
        d = ell(Q, (0, .50, -.40), (.155, .215, .36))
        d = smin(d, sd_box(Q, V(0, .235, .10), V(.145, .030, .36), .03), .10)
        sh = sd_box(Q @ rot("x", -14), V(0, .62, .205) @ rot("x", -14), V(.180, .30, .034), .033)
        d = smin(d, smax(sh, -(Q[:, 1] - .20), .02), .07)
        d = smax(d, -sd_cone(Q, (-.3, r, -.50), (.3, r, -.50), r + .035), .02)
        return smax(d, .17 - Q[:, 1], .01)
    o.soft(f, (-.24, .12, -.82), (.24, 1.02, .62), .022, 1500, body)
    o.soft(lambda P: smin(ell(P, V(*SC_SEAT) + V(0, -.045, .0), (.135, .055, .22)), ell(P, V(*SC_SEAT) + V(0, -.030, -.20), (.125, .055, .17)), .05),
           (-.2, .6, -.75), (.2, .84, .12), .022, 420, "#7a4a3a")
    g = V(*SC_BAR)
    o.tube([(0, r + .02, .60), (0, .62, .46), (0, .98, .345)], .028, c2, 8)
    o.soft(lambda P: smin(ell(P, (0, .975, .375), (.085, .075, .080)), sd_cone(P, (-.19, 1.005, .36), (.19, 1.005, .36), .020), .04),
           (-.25, .85, .25), (.25, 1.08, .50), .018, 420, body)
    for s in (-1, 1):
        o.tube([(s * .17, 1.008, .36), g * V(s, 1, 1), g * V(s, 1, 1) + V(s * .055, 0, -.02)], .0165, RUBBER, 8)
        o.tube([(s * .15, 1.01, .38), (s * .20, 1.13, .37)], .006, STEEL, 5, "Metal")
        o.lathe((s * .205, 1.165, .37), [(0, 0), (.042, .002), (.042, .010), (0, .012)], IRON, 10, axis=(0, 0, 1))
        o.tube([(s * .060, .45, .56), (s * .055, r, .62)], .016, STEEL, 6, "Metal")
    o.soft(lambda P: smax(ell(P, (0, r + .165, .635), (.078, .125, .235), rot("x", 6)), r + .150 - P[:, 1], .012), (-.12, .3, .28), (.12, .62, .96), .021, 300, body)
    o.lathe((0, .980, .447), [(.048, 0), (.050, .010), (0, .016)], "#fff0c8", 12, "Light", axis=(0, 0, 1))
    o.box((0, .52, -.765), (.10, .045, .02), CORAL, .008, mat="Light")
    o.box((0, .655, -.62), (.26, .014, .24), IRON, .004)
    o.mark("BoxStack", (0, .665, -.62))
    o.mark("Seat", (0, 0, 0))


def car_body(o, L, W, H, base, cabin, col, glass, r=.32, axle=(1.30, -1.30), back=True):
    """Rounded body with wheel arches; cabin = (z0, z1, height, top shrink)."""
    z0, z1, ch, sh = cabin

    def low(P):
        return sd_box(P, V(0, base, 0), V(W / 2, H / 2, L / 2), .16)
    arches = [lambda P, a=a: r + .075 - np.hypot(P[:, 1] - r - .01, P[:, 2] - a) for a in axle]

    def cab(P, g=0.0):
        t = np.clip((P[:, 1] - base) / ch, 0, 1.2)
        Q = P.copy()
        Q[:, 0] = P[:, 0] / (1 - sh * .45 * t)
        m = (z0 + z1) / 2
        Q[:, 2] = m + (P[:, 2] - m) / (1 - sh * t)
        return (sd_box(Q, V(0, base + ch / 2, m), V(W / 2 - .05 + g, ch / 2 + g * .2, (z1 - z0) / 2 + g), .10)) * .75
    top = base + ch
    m = (z0 + z1) / 2

    whole = lambda P: smin(low(P), cab(P), .05)

    def f(P):
        d = whole(P)
        for g in arches:
            d = smax(d, g(P), .008)
        return d
    from sdf import edged
    edged(f, *[(whole, g) for g in arches])
    # windows are painted on: cuts along their outlines, slanted like the pillars
    y0, y1 = base + H / 2 + .035, top - .115
    xw = W / 2 - .24
    lean = lambda z: V(0, sh * (z - m) / ch, 1.0)
    un = lambda P: m + (P[:, 2] - m) / (1 - sh * np.clip((P[:, 1] - base) / ch, 0, 1.2))
    hi = lambda C: C[:, 1] > base + H / 2 - .08
    ln = [(V(0, y, 0), V(0, 1, 0), hi) for y in (y0, y1)]
    ln += [(V(x, 0, 0), V(1, 0, 0), lambda C: hi(C) & (np.abs(C[:, 0]) < W / 2 - .12) & ((un(C) > z1 - .30) | (un(C) < z0 + .30))) for x in (-xw, xw)]
    for z in {z for g in glass for z in g}:
        ln.append((V(0, base, z), lean(z), lambda C: hi(C) & (np.abs(C[:, 0]) > W / 2 - .36)))

    def pick(C):
        u = un(C)
        on = (C[:, 1] > y0) & (C[:, 1] < y1)
        side = np.zeros(len(C), bool)
        for a, b in glass:
            side |= (u > a) & (u < b) & (np.abs(C[:, 0]) > W / 2 - .30)
        ends = (np.abs(C[:, 0]) < xw) & ((u > z1 - .25) | ((u < z0 + .25) & back))
        c = np.where((C[:, 1] < base - H / 2 + .10)[:, None], srgb("#4c4652"), srgb(col))
        return np.where((on & (side | ends))[:, None], srgb("#3a4a5a"), c)
    ln.append((V(0, base - H / 2 + .10, 0), V(0, 1, 0), None))
    o.soft(f, (-W / 2 - .1, .15, -L / 2 - .1), (W / 2 + .1, top + .1, L / 2 + .1), .045, 1500, col, pick=pick, lines=ln)


def lights(o, L, W, y, w=.16):
    for s in (-1, 1):
        o.box((s * (W / 2 - .26), y, L / 2 - .012), (w * 1.5, .10, .05), "#fff0c8", .02, mat="Light")
        o.box((s * (W / 2 - .22), y + .03, -L / 2 + .010), (w, .10, .05), "#d9452f", .02, mat="Light")


def car_wheels(o, W, r, axle):
    x = W / 2 - .10
    c = V(x, r, axle[0])
    o.part_node("WheelFrontLeft", c)
    o.cyl(c - V(.10, 0, 0), c + V(.09, 0, 0), r, RUBBER, seg=18, bev=.18)
    o.cyl(c + V(.07, 0, 0), c + V(.10, 0, 0), r * .60, STEEL, seg=14, mat="Metal")
    for k in range(5):
        t = 2 * np.pi * k / 5
        o.box(c + V(.103, .10 * np.cos(t), .10 * np.sin(t)), (.010, .045, .075), IRON, .004, rot("x", np.degrees(-t)), solid=False)
    o.part_node(None, (0, 0, 0))
    o.twin("WheelFrontRight", "WheelFrontLeft", (-x, r, axle[0]), 1)
    o.twin("WheelBackLeft", "WheelFrontLeft", (x, r, axle[1]))
    o.twin("WheelBackRight", "WheelFrontLeft", (-x, r, axle[1]), 1)


@item("props", reach=.35)
def car(o, paint="#8a5348"):
    L, W = 4.1, 1.72
    car_body(o, L, W, .62, .58, (-1.45, .95, .88, .20), paint, ((-1.15, -.33), (-.23, .68)), axle=(1.28, -1.28))
    car_wheels(o, W, .32, (1.28, -1.28))
    lights(o, L, W, .66)
    for z in (L / 2 - .02, -L / 2 + .02):
        o.box((0, .40, z), (W - .25, .13, .10), "#4c4652", .04)
        o.box((0, .42, z + np.sign(z) * .055), (.42, .085, .012), CREAM, .004)
    for s in (-1, 1):
        o.box((s * (W / 2 + .06), .98, .62), (.15, .10, .07), paint, .03)
        o.box((s * (W / 2 + .002), .74, -.10), (.012, .025, .15), STEEL, .005, mat="Metal")
    o.mark("DriverSeat", (.38, .02, .05))
    o.mark("PassengerSeat", (-.38, .02, .05))


for n_, c_ in (("car_blue", "#5a7f9a"), ("car_sand", "#d8bd8c")):
    item("props", n_, reach=.35)(lambda o, c=c_: car(o, c))


@item("props", reach=.35)
def van(o):
    L, W = 4.7, 1.86
    col = "#e5dccb"
    car_body(o, L, W, .80, .72, (-2.26, 1.55, 1.42, .055), col, ((.52, 1.28),), r=.34, axle=(1.50, -1.45), back=False)
    car_wheels(o, W, .34, (1.50, -1.45))
    lights(o, L, W, .80)
    for z in (L / 2 - .02, -L / 2 + .02):
        o.box((0, .44, z), (W - .20, .16, .11), "#4c4652", .04)
    for s in (-1, 1):
        o.box((s * (W / 2 + .004), .98, -.95), (.014, .10, 2.2), TEAL, .004)
        o.box((s * (W / 2 - .012), 1.50, -1.10), (.014, .34, .80), CORAL, .004)
        o.box((s * (W / 2 + .07), 1.30, 1.18), (.15, .22, .08), IRON, .03)
    o.box((0, 1.20, -L / 2 + .035), (.018, 1.5, .02), "#8c8578", .004)
    o.mark("DriverSeat", (.42, .18, .78))
    o.mark("Load", (0, .48, -1.0))


# ------------------------------------------------------------------ furniture
def legs(o, w, d, h, col, t=.045, cx=0, cz=0, taper=True):
    for x in (-1, 1):
        for z in (-1, 1):
            a = V(cx + x * (w / 2 - t), 0, cz + z * (d / 2 - t))
            o.cyl(a + V(x * .012, 0, z * .012) if taper else a, a + V(0, h, 0), t * .36, col, t * .52, seg=8)


def pillow(o, c, s, col, rt=None):
    c = V(*c)
    R = np.eye(3) if rt is None else rt

    def f(P):
        q = (P - c) @ R
        x, z = np.abs(q[:, 0]) / (s[0] / 2), np.abs(q[:, 2]) / (s[2] / 2)
        k = np.clip(1 - np.maximum(x, z) ** 2.4 * .75, 0, 1)
        d = np.abs(q[:, 1]) - s[1] / 2 * np.sqrt(k)
        e = np.maximum(np.maximum(np.abs(q[:, 0]) - s[0] / 2, np.abs(q[:, 2]) - s[2] / 2), 0)
        return smax(d * .6, e * 3 - .006, .01)
    m = max(s) * .75
    o.soft(f, c - m, c + m, max(s) / 17, 380, col)


@item("props", reach=.3)
def bed(o):
    """Mattress top 0.52 m; origin under its middle, head end towards -Z (fits M_Lie_Idle)."""
    o.box((0, .20, .02), (1.50, .16, 2.10), WOOD, .02)
    legs(o, 1.50, 2.10, .13, DARKWOOD, .06)
    o.box((0, .55, -1.05), (1.56, .90, .07), WOOD, .03)
    o.box((0, .70, -1.010), (1.36, .44, .03), WOOD2, .02)
    o.box((0, .395, .02), (1.42, .25, 2.02), CREAM, .07)
    o.soft(lambda P: sd_box(P, V(0, .430 + .0, .44), V(.745, .105, .62), .07) - .008 * np.sin(P[:, 0] * 9 + P[:, 2] * 4) * (P[:, 1] > .45), (-.85, .25, -.3), (.85, .62, 1.15), .048, 1100, "#c99a4c")
    o.box((0, .528, -.185), (1.49, .040, .16), CREAM, .018)
    pillow(o, (-.36, .565, -.74), (.58, .17, .40), "#f6efe2")
    pillow(o, (.36, .565, -.74), (.58, .17, .40), "#f6efe2")
    o.mark("Lie", (0, 0, 0))


@item("props", reach=.3)
def hospital_bed(o):
    """Mattress top 0.52 m, rails down on its left side."""
    o.box((0, .30, 0), (.86, .05, 2.02), STEEL, .012, mat="Metal")
    o.box((0, .43, 0), (.84, .18, 1.96), "#d9e4e4", .05)
    for x in (-1, 1):
        for z in (-1, 1):
            o.tube([(x * .36, .30, z * .80), (x * .36, .10, z * .80)], .020, STEEL, 7, "Metal")
            o.cyl((x * .36 - .018, .055, z * .80), (x * .36 + .018, .055, z * .80), .055, RUBBER, seg=12)
    for z, h in ((-1.02, .96), (1.02, .76)):
        o.tube([(-.42, .28, z), (-.42, h - .06, z), (-.36, h, z), (.36, h, z), (.42, h - .06, z), (.42, .28, z)], .020, STEEL, 7, "Metal")
        o.box((0, (h + .42) / 2, z), (.80, h - .50, .028), "#cfdcda", .012)
    for x, y in ((-.455, .78), (.455, .50)):
        o.tube([(x, y - .22, -.55), (x, y, -.50), (x, y, .25), (x, y - .22, .30)], .014, STEEL, 6, "Metal")
        for z in (-.25, 0):
            o.tube([(x, y - .20, z), (x, y, z)], .009, STEEL, 5, "Metal")
    o.soft(lambda P: sd_box(P, V(0, .455, .34), V(.445, .085, .66), .055) - .006 * np.sin(P[:, 0] * 12 + P[:, 2] * 5) * (P[:, 1] > .47), (-.55, .3, -.45), (.55, .6, 1.1), .04, 900, "#7fb0ac")
    pillow(o, (0, .560, -.72), (.56, .15, .38), "#f7f4ee")
    o.mark("Lie", (0, 0, 0))


@item("props", reach=.3)
def sofa(o):
    """Seat 0.46 m high; sitters at Seat0..Seat2."""
    c, d = PLUM, "#6a3f56"
    legs(o, 1.95, .86, .12, DARKWOOD, .06)
    o.box((0, .21, .0), (2.00, .20, .88), d, .05)
    o.soft(lambda P: sd_box(P @ rot("x", 8), V(0, .56, -.36) @ rot("x", 8), V(.99, .31, .10), .09), (-1.1, .15, -.65), (1.1, 1.0, -.1), .065, 700, c)
    for x in (-1, 1):
        o.soft(lambda P, x=x: sd_box(P, V(x * .96, .38, .02), V(.10, .245, .44), .09), (x * .96 - .2, .05, -.55), (x * .96 + .2, .75, .6), .05, 420, c)
        o.soft(lambda P, x=x: sd_box(P, V(x * .425, .385, .05), V(.418, .078, .385), .06) - .010 * np.cos(np.clip((P[:, 0] - x * .425) * 3, -1.5, 1.5)) * (P[:, 1] > .4), (x * .425 - .5, .25, -.4), (x * .425 + .5, .55, .5), .045, 420, "#8d5a76")
    pillow(o, (-.68, .60, -.16), (.40, .15, .38), MUSTARD, rot("x", 68) @ rot("y", 8))
    for i, x in enumerate((-.55, 0, .55)):
        o.mark("Seat%d" % i, (x, 0, -.02))


@item("props", reach=.25)
def table(o):
    o.box((0, .735, 0), (1.30, .045, .78), WOOD, .016)
    o.box((0, .67, 0), (1.14, .08, .62), WOOD2, .01)
    legs(o, 1.20, .68, .69, WOOD2, .075)


@item("props", reach=.25)
def chair(o):
    """Seat 0.46 m; a sitter shares its origin."""
    legs(o, .42, .42, .43, DARKWOOD, .045)
    o.box((0, .445, 0), (.44, .04, .43), WOOD, .018)
    o.box((0, .470, 0), (.39, .022, .38), CORAL, .010)
    for x in (-1, 1):
        o.tube([(x * .185, .44, -.195), (x * .190, .70, -.225), (x * .180, .93, -.262)], .017, DARKWOOD, 7)
    for y, z in ((.66, -.222), (.76, -.236), (.88, -.254)):
        o.box((0, y, z), (.38, .055, .020), WOOD, .008, rot("x", 8))


@item("props", reach=.25)
def door(o):
    """Frame 1.0 x 2.1 m; node Leaf turns about its hinge (at +X)."""
    for x in (-.50, .50):
        o.box((x, 1.06, 0), (.09, 2.12, .16), CREAM, .012)
    o.box((0, 2.14, 0), (1.09, .10, .17), CREAM, .012)
    o.part_node("Leaf", (.45, 0, 0))
    o.box((0, 1.045, 0), (.895, 2.07, .045), TEAL, .008)
    for y, h in ((1.50, .82), (.52, .68)):
        for z in (-1, 1):
            o.box((0, y, z * .024), (.62, h, .014), "#35605f", .006)
            o.box((0, y, z * .030), (.50, h - .12, .012), TEAL, .006)
    for z in (-1, 1):
        o.cyl((-.37, 1.0, z * .02), (-.37, 1.0, z * .065), .012, MUSTARD, seg=8, mat="Metal")
        o.tube([(-.37, 1.0, z * .065), (-.26, 1.0, z * .065)], .011, MUSTARD, 7, "Metal")
    o.part_node(None, (0, 0, 0))


@item("props", reach=.25)
def wardrobe(o):
    o.box((0, 1.0, 0), (1.20, 1.92, .56), WOOD, .02)
    for x in (-1, 1):
        o.box((x * .292, 1.02, .286), (.565, 1.78, .022), "#c8966a", .008)
        o.box((x * .292, 1.02, .300), (.42, 1.50, .010), WOOD, .004)
        o.cyl((x * .045, 1.0, .295), (x * .045, 1.0, .330), .014, MUSTARD, seg=8, mat="Metal")
    o.box((0, 1.985, .01), (1.28, .05, .62), WOOD2, .014)
    legs(o, 1.1, .5, .06, DARKWOOD, .07)


@item("props", reach=.2)
def fridge(o):
    o.box((0, .89, 0), (.66, 1.72, .64), "#dfe6e2", .05)
    o.box((0, 1.22, .322), (.64, .010, .012), "#9aa8a8", 0)
    for y, h in ((1.45, .30), (.90, .42)):
        o.tube([(-.27, y - h / 2, .325), (-.27, y - h / 2, .365), (-.27, y + h / 2, .365), (-.27, y + h / 2, .325)], .010, STEEL, 6, "Metal")
    o.box((.10, 1.42, .324), (.10, .12, .006), MUSTARD, .002, rot("z", 6))
    o.box((.20, 1.30, .324), (.07, .09, .006), CORAL, .002, rot("z", -8))


@item("props", reach=.2)
def stove(o):
    o.box((0, .45, 0), (1.50, .86, .60), CREAM, .015)
    o.box((0, .895, 0), (1.54, .035, .64), WOOD, .010)
    for x in (-.50, 0, .50):
        o.box((x, .46, .304), (.46, .70, .014), "#d8cbb4", .006)
        o.box((x, .74, .316), (.16, .016, .014), IRON, .004)
    o.box((.44, .914, 0), (.52, .010, .44), IRON, .004)
    for x, z in ((.32, .1), (.56, .1), (.32, -.1), (.56, -.1)):
        o.lathe((x, .918, z), [(0, 0), (.07, 0), (.07, .008), (.05, .008), (0, .004)], "#2a2a31", 12)
    o.lathe((.32, .926, -.10), [(0, 0), (.085, .004), (.095, .11), (.088, .115), (.08, .02), (0, .016)], CORAL, 14)
    o.box((-.42, .915, 0), (.46, .006, .36), STEEL, .002, mat="Metal")
    o.tube([(-.42, .91, -.20), (-.42, 1.12, -.20), (-.42, 1.16, -.12), (-.42, 1.10, -.06)], .012, STEEL, 6, "Metal")


@item("props", reach=.2)
def tv(o):
    o.box((0, .24, 0), (1.35, .34, .38), WOOD, .015)
    legs(o, 1.25, .34, .08, DARKWOOD, .05)
    for x in (-.33, .33):
        o.box((x, .25, .192), (.60, .25, .012), WOOD2, .005)
    o.box((0, .43, 0), (.34, .02, .20), IRON, .006)
    o.box((0, .50, -.02), (.06, .14, .03), IRON, .006)
    o.box((0, .84, 0), (1.08, .64, .045), "#25262e", .012)
    o.box((0, .845, .0255), (1.02, .575, .006), "#5f8fa0", .001, mat="Screen")


@item("props", reach=.2)
def floor_lamp(o):
    o.lathe((0, 0, 0), [(0, 0), (.14, 0), (.14, .014), (.02, .030), (0, .030)], DARKWOOD, 14)
    o.cyl((0, .02, 0), (0, 1.45, 0), .012, DARKWOOD, seg=8)
    o.lathe((0, 1.36, 0), [(.19, 0), (.13, .28)], "#f3d9a4", 16, "Light")
    o.lathe((0, 1.361, 0), [(.127, .278), (.187, .002)], "#f8e6bf", 16, "Light")
    o.lamp((0, 1.48, .05), 3.6, 1.6, "#ffb469", .9)


@item("props", reach=.2)
def plant(o):
    o.lathe((0, 0, 0), [(0, 0), (.12, 0), (.16, .26), (.145, .27), (.135, .22), (0, .22)], "#9a5f48", 14)
    for k in range(9):
        a = k * 2.4
        h = .62 + .22 * np.sin(k * 1.7)
        r = .20 + .05 * np.cos(k * 2.1)
        p = V(np.sin(a) * r, h, np.cos(a) * r)
        o.tube([(0, .22, 0), (p * V(.4, .75, .4)), p * V(.85, .98, .85)], .006, "#5f7a4f", 4)
        R = rot("y", np.degrees(a)) @ rot("x", 55)
        o.soft(lambda P, p=p, R=R: ell(P, p, (.075, .018, .15), R), p - .2, p + .2, .034, 90, "#6f9460" if k % 2 else "#86a86c")


@item("props", reach=.15)
def rug(o):
    o.lathe((0, 0, 0), [(1.10, 0), (1.10, .012), (.98, .014)], "#dfccac", 36)
    o.lathe((0, 0, 0), [(.98, .014), (.86, .015)], "#b0614b", 36)
    o.lathe((0, 0, 0), [(.86, .015), (.52, .016)], "#dfccac", 36)
    o.lathe((0, 0, 0), [(.52, .016), (0, .017)], "#c4924a", 30)
    o.lathe((0, 0, 0), [(.80, .015), (0, .016)], "#9a5f48", 32)


@item("props", reach=.2)
def crib(o):
    for x in (-1, 1):
        for z in (-1, 1):
            o.cyl((x * .32, 0, z * .58), (x * .32, .92, z * .58), .022, CREAM, seg=8)
        o.box((x * .32, .88, 0), (.035, .045, 1.16), CREAM, .010)
        o.box((x * .32, .34, 0), (.030, .040, 1.16), CREAM, .010)
        for z in np.linspace(-.48, .48, 8):
            o.box((x * .32, .61, z), (.016, .52, .022), CREAM, 0)
    for z in (-1, 1):
        o.box((0, .62, z * .58), (.62, .56, .024), "#d9c7a8", .010)
    o.box((0, .39, 0), (.60, .12, 1.12), "#f6efe2", .04)
    o.box((0, .46, .20), (.58, .04, .66), "#a8c4c0", .018)
    pillow(o, (0, .47, -.36), (.34, .08, .22), "#f3d9a4")
    o.mark("Baby", (0, .47, -.10))


@item("props", reach=.2)
def drip_stand(o):
    for k in range(5):
        t = 2 * np.pi * k / 5
        o.tube([(0, .09, 0), (.26 * np.cos(t), .05, .26 * np.sin(t))], .012, STEEL, 5, "Metal")
        o.cyl((.26 * np.cos(t), .0, .26 * np.sin(t)), (.26 * np.cos(t), .045, .26 * np.sin(t)), .02, RUBBER, seg=7)
    o.cyl((0, .08, 0), (0, 1.85, 0), .012, STEEL, seg=7, mat="Metal")
    o.tube([(-.14, 1.80, 0), (0, 1.86, 0), (.14, 1.80, 0)], .008, STEEL, 5, "Metal")
    o.box((.14, 1.64, 0), (.12, .24, .045), "#cfe6ea", .02)
    o.box((.14, 1.60, .024), (.08, .10, .004), "#e98f7a", .002)
    o.tube([(.14, 1.52, 0), (.16, 1.20, .05), (.10, .95, .12), (.02, .80, .22)], .004, "#e8f2f2", 4)


@item("props", reach=.2)
def monitor(o):
    """Bedside monitor on a trolley."""
    o.box((0, .42, 0), (.46, .05, .42), "#d5dedd", .012)
    o.box((0, .78, 0), (.46, .04, .42), "#d5dedd", .012)
    for x in (-1, 1):
        for z in (-1, 1):
            o.cyl((x * .20, .06, z * .18), (x * .20, .80, z * .18), .012, STEEL, seg=6, mat="Metal")
            o.cyl((x * .20 - .012, .035, z * .18), (x * .20 + .012, .035, z * .18), .035, RUBBER, seg=10)
    o.box((0, .99, 0), (.42, .36, .20), "#e6ebe8", .03)
    o.box((-.03, 1.00, .102), (.30, .26, .004), "#1f3a3c", .002, mat="Screen")
    x = np.array([-.16, -.10, -.085, -.07, -.055, -.04, -.02, .02, .035, .05, .065, .10])
    y = np.array([0, 0, .012, 0, .055, -.03, 0, 0, .05, -.028, 0, 0])
    o.tube(np.stack([x, 1.03 + y, np.full(12, .107)], 1), .0028, "#8df0b0", 4, "Light")
    o.tube([(-.16, .94, .107), (-.10, .95, .107), (-.04, .935, .107), (.02, .95, .107), (.10, .94, .107)], .0024, "#f0c26a", 4, "Light")
    for i, c in enumerate((CORAL, MUSTARD, TEAL)):
        o.cyl((.165, 1.08 - i * .07, .10), (.165, 1.08 - i * .07, .112), .015, c, seg=9)


@item("props", reach=.3)
def shelf(o):
    """Heavy rack with goods."""
    for x in (-1, 1):
        for z in (-1, 1):
            o.box((x * 1.05, 1.2, z * .36), (.06, 2.4, .06), "#4a6468", .006)
        o.tube([(x * 1.05, .3, -.36), (x * 1.05, 1.2, .36), (x * 1.05, 2.1, -.36)], .012, "#4a6468", 4)
    for y in (.20, 1.00, 1.80):
        o.box((0, y, 0), (2.12, .06, .80), "#8a6a4e", .006)
    rs = np.random.RandomState(4)
    for y in (.23, 1.03, 1.83):
        x = -.95
        while x < .75:
            w, h, d = rs.uniform(.28, .46), rs.uniform(.24, .50), rs.uniform(.40, .62)
            o.box((x + w / 2, y + h / 2, rs.uniform(-.05, .05)), (w, h, d), ("#b48a62", "#b98556", "#bf986f", "#9aa58f")[rs.randint(4)], .008)
            o.box((x + w / 2, y + h + .001, 0), (.05, .003, d), "#e4cfa4", 0, solid=False)
            x += w + rs.uniform(.03, .12)


@item("props", reach=.25)
def crate(o):
    o.box((0, .30, 0), (.72, .54, .72), WOOD2, .006)
    for y in (.04, .22, .40, .56):
        for z in (-1, 1):
            o.box((0, y, z * .365), (.76, .12 if y > .05 and y < .5 else .07, .024), WOOD, .006)
            o.box((z * .365, y, 0), (.024, .12 if y > .05 and y < .5 else .07, .70), WOOD, .006)
    for x in (-1, 1):
        for z in (-1, 1):
            o.box((x * .355, .30, z * .378), (.07, .60, .022), "#c8966a", .005)
            o.box((x * .378, .30, z * .355), (.022, .60, .07), "#c8966a", .005)


@item("props", reach=.2)
def barrel(o):
    o.lathe((0, 0, 0), [(0, 0), (.28, 0), (.29, .02), (.285, .27), (.30, .285), (.30, .305), (.285, .32), (.285, .57), (.30, .585), (.30, .605), (.285, .62), (.29, .86), (.27, .87), (.26, .85), (0, .85)], "#4f7a8a", 16)


@item("props", reach=.2)
def tyres(o):
    for i in range(3):
        o.lathe((.015 * (i % 2), i * .185, .01 * i), [(.20, 0), (.29, 0), (.33, .03), (.33, .15), (.29, .18), (.20, .18), (.19, .09), (.20, 0)], RUBBER, 18)


@item("props", reach=.2)
def tool_bench(o):
    o.box((0, .86, 0), (1.80, .07, .70), WOOD, .012)
    for x in (-1, 1):
        o.box((x * .78, .42, 0), (.10, .82, .60), CORAL, .012)
    o.box((0, .22, -.02), (1.50, .05, .55), WOOD2, .01)
    o.box((0, 1.45, -.33), (1.80, 1.0, .04), "#c8b48e", .01)
    for i, (x, y, l, c) in enumerate(((-.7, 1.62, .34, STEEL), (-.52, 1.60, .28, CORAL), (-.36, 1.62, .36, IRON), (-.18, 1.58, .24, MUSTARD), (.02, 1.60, .30, STEEL))):
        o.box((x, y - l / 2, -.30), (.030, l, .022), c, .006)
        o.box((x, y + .01, -.30), (.080, .05, .026), STEEL, .008)
    o.lathe((.45, 1.58, -.30), [(.10, 0), (.12, .0), (.12, .02), (.10, .02)], IRON, 16, axis=(0, 0, 1))
    o.box((.45, .98, .05), (.44, .20, .24), "#b8513f", .012)
    o.tube([(.30, 1.08, .05), (.33, 1.14, .05), (.57, 1.14, .05), (.60, 1.08, .05)], .010, IRON, 5)
    o.box((-.55, .94, .12), (.14, .09, .20), IRON, .02)


@item("props", reach=.2)
def clothes_rail(o):
    for x in (-1, 1):
        o.tube([(x * .70, .04, -.25), (x * .70, .04, .25)], .018, IRON, 7)
        o.tube([(x * .70, .04, 0), (x * .70, 1.62, 0)], .016, IRON, 7)
    o.tube([(-.74, 1.62, 0), (.74, 1.62, 0)], .016, IRON, 7)
    for i, c in enumerate((CORAL, CREAM, TEAL, MUSTARD, NAVY, PLUM, SAGE, "#c9a27e")):
        x = -.58 + i * .165
        o.tube([(x, 1.66, 0), (x + .015, 1.68, .015), (x, 1.60, 0), (x, 1.555, 0)], .004, STEEL, 4, "Metal")
        L = .60 + .16 * (i % 3)

        def f(P, x=x, L=L):
            t = np.clip((1.56 - P[:, 1]) / L, 0, 1)
            w = .20 - .13 * np.clip(1 - (1.56 - P[:, 1]) / .10, 0, 1) + .03 * t
            return smax(np.hypot((P[:, 0] - x) / .026, P[:, 2] / w) * .026 - .026, np.maximum(P[:, 1] - 1.56, 1.56 - L - P[:, 1]), .01) * .8
        o.soft(f, (x - .06, 1.5 - L, -.28), (x + .06, 1.62, .28), .040, 170, c)


@item("props", reach=.2)
def mirror(o):
    R = rot("x", -7)
    o.box((0, .95, 0), (.72, 1.82, .05), WOOD, .02, R)
    o.box((0, .95, .030), (.60, 1.68, .008), "#b9d0d8", .003, R, mat="Window_Dark")
    o.tube([(-.2, 1.5, -.05), (-.2, .02, -.42)], .016, DARKWOOD, 6)
    o.tube([(.2, 1.5, -.05), (.2, .02, -.42)], .016, DARKWOOD, 6)


@item("props", reach=.2)
def desk(o):
    """Office desk with a screen."""
    o.box((0, .73, 0), (1.50, .04, .75), "#c8b48e", .010)
    for x in (-1, 1):
        o.box((x * .70, .36, 0), (.05, .70, .68), IRON, .01)
    o.box((-.45, .42, .02), (.40, .56, .62), "#d8cbb4", .01)
    for y in (.24, .43, .62):
        o.box((-.45, y, .335), (.37, .16, .014), CREAM, .005)
        o.box((-.45, y + .04, .346), (.10, .014, .014), IRON, .004)
    o.box((.12, .76, -.16), (.24, .015, .16), IRON, .005)
    o.box((.12, .84, -.18), (.04, .18, .025), IRON, .005)
    o.box((.12, 1.06, -.15), (.62, .38, .030), "#25262e", .01)
    o.box((.12, 1.06, -.133), (.57, .33, .003), "#6fa0ac", .001, mat="Screen")
    o.box((.12, .757, .12), (.42, .015, .14), "#e6ebe8", .005)
    o.lathe((.56, .75, .12), [(0, 0), (.035, .002), (.04, .09), (.033, .09), (.03, .01), (0, .01)], CORAL, 12)


@item("props", reach=.2)
def cone(o):
    o.box((0, .015, 0), (.36, .03, .36), "#33363f", .01)
    o.lathe((0, .03, 0), [(.135, 0), (.105, .17)], "#c2704c", 14)
    o.lathe((0, .03, 0), [(.105, .17), (.080, .31)], "#f6ecd2", 14)
    o.lathe((0, .03, 0), [(.080, .31), (.035, .56), (.02, .57), (0, .57)], "#c2704c", 14)


# ------------------------------------------------------------------ street
S = 8.0            # length of a street piece along +X


@item("props", reach=.3)
def street_lamp(o):
    o.lathe((0, 0, 0), [(0, 0), (.15, 0), (.15, .10), (.08, .22), (.055, .45), (.042, 3.4), (0, 3.4)], "#3f4a55", 10)
    o.tube([(0, 3.35, 0), (0, 3.75, .08), (0, 3.95, .35), (0, 3.92, .75)], .036, "#3f4a55", 7)
    o.lathe((0, 3.70, .80), [(0, .24), (.10, .22), (.20, .06), (.21, .0)], "#3f4a55", 12)
    o.lathe((0, 3.70, .80), [(0, -.05), (.14, -.03), (.19, .01)], "#ffdf9a", 12, "Light")
    o.mark("LightPoint", (0, 3.60, .80))
    o.lamp((0, 3.55, .80), 6.2, 1.9, "#ffb266", 1.1)


@item("props", reach=.6)
def tree(o):
    o.tube([(0, 0, 0), (.02, .9, .02), (-.04, 1.7, 0), (.03, 2.5, .05)], np.array([.13, .10, .085, .05]), "#7a5a48", 8)
    o.tube([(-.02, 1.6, 0), (.42, 2.3, .10)], np.array([.055, .03]), "#7a5a48", 6)
    o.tube([(-.03, 1.75, 0), (-.45, 2.4, -.08)], np.array([.05, .03]), "#7a5a48", 6)

    def f(P):
        d = None
        for c, r in (((0, 3.05, 0), .80), ((.58, 2.72, .15), .58), ((-.60, 2.78, -.10), .60), ((.10, 2.55, .48), .48), ((-.05, 2.6, -.50), .50), ((.15, 3.60, .05), .50)):
            e = ell(P, c, (r, r * .86, r))
            d = e if d is None else smin(d, e, .16)
        return d - .035 * np.sin(P[:, 0] * 8) * np.sin(P[:, 1] * 9) * np.sin(P[:, 2] * 8)
    o.soft(f, (-1.4, 1.8, -1.3), (1.4, 4.3, 1.3), .14, 1100, "#7d9a62")
    p = o.parts[-1]
    up = sstep(2.1, 3.9, p["pos"][:, 1])[:, None]
    p["col"] = p["col"] * (.66 + .5 * up) * (1 + V(.16, .02, -.12) * up)


@item("props", reach=.25)
def bench(o):
    for x in (-.62, .62):
        o.tube([(x, 0, .22), (x, .42, .18), (x, .45, -.16), (x, .86, -.27)], .020, IRON, 6)
        o.tube([(x, 0, -.24), (x, .44, -.14)], .020, IRON, 6)
    for z in (.16, .05, -.06):
        o.box((0, .455, z), (1.56, .030, .092), WOOD, .010)
    for y, z in ((.60, -.215), (.74, -.250)):
        o.box((0, y, z), (1.56, .095, .028), WOOD, .010, rot("x", 14))
    o.mark("Seat0", (-.4, 0, .04))
    o.mark("Seat1", (.4, 0, .04))


@item("props", reach=.2)
def bin(o):
    o.lathe((0, 0, 0), [(0, .03), (.20, .03), (.235, .08), (.25, .74), (.265, .76), (.265, .80), (.22, .82), (.21, .78), (0, .70)], "#4f7a68", 14)
    for y in (.22, .56):
        o.lathe((0, y, 0), [(.245, 0), (.256, .01), (.256, .03), (.247, .04)], "#3d6153", 14)


@item("props", reach=.2)
def hydrant(o):
    o.lathe((0, 0, 0), [(0, 0), (.15, 0), (.15, .05), (.10, .07), (.10, .48), (.13, .50), (.13, .54), (.10, .62), (.04, .67), (0, .68)], CORAL, 12)
    for s in (-1, 1):
        o.cyl((s * .08, .38, 0), (s * .17, .38, 0), .05, MUSTARD, seg=9)


@item("props", reach=.2)
def postbox(o):
    o.box((0, .55, 0), (.42, .92, .36), "#4a6468", .05)
    o.cyl((-.20, 1.0, 0), (.20, 1.0, 0), .175, "#4a6468", seg=16)
    o.box((0, .90, .185), (.28, .035, .012), "#25262e", .004)
    o.box((0, .66, .183), (.22, .16, .006), CREAM, .002)
    for x in (-1, 1):
        for z in (-1, 1):
            o.box((x * .16, .05, z * .13), (.05, .10, .05), IRON, .005)


def road(o, z0=2.0, w=6.0):
    o.sheet((0, -.12, z0 + w), (S, 0, 0), (0, 0, -w), 12, 8, "#5a5866")
    for x in (1, 5):
        o.box((x + 1, -.118, z0 + w / 2), (2.0, .006, .14), "#e9dcc0", 0, solid=False)
    o.box((2.6, -.118, z0 + 1.1), (.62, .006, .62), "#474552", 0, solid=False)


def pavement(o, z0=-2.0, w=4.0):
    """Paving towards the road, a band of darker stones at the houses."""
    n = 8
    for i in range(n):
        for j in range(4):
            c = ("#b5a99f", "#aea198", "#bcb0a5")[(i * 5 + j * 3) % 3]
            o.box((i + .5, -.06, z0 + .45 + j * .86), (.985, .12, .845), c, .008, div=2, solid=False)
    o.sheet((0, -.02, z0 + w), (S, 0, 0), (0, 0, -w), 1, 1, "#8f857f")
    for i in range(4):
        o.box((i * 2 + 1, -.07, z0 + w - .14), (1.985, .16, .28), "#d3c8bb", .02, div=2, solid=False)


item("props", "road", ground=False)(lambda o: road(o, 0))
item("props", "pavement", ground=False)(lambda o: pavement(o, 0))


def window(o, x, y, w, h, z, frame=CREAM, lit=False, sill=True, shutter=None, bars=1, box_=None):
    o.sheet((x - w / 2, y - h / 2, z + .012), (w, 0, 0), (0, h, 0), 1, 2, "#f6c878" if lit else "#43546a", "Window_Lit" if lit else "Window_Dark")
    t = .055
    for s in (-1, 1):
        o.box((x + s * (w / 2 + t / 2 - .01), y, z + .03), (t, h + t * 1.6, .10), frame, 0, div=3, solid=False, back=False)
        o.box((x, y + s * (h / 2 + t / 2 - .01), z + .03), (w, t, .10), frame, 0, div=3, solid=False, back=False)
    for i in range(bars):
        o.box((x + w * ((i + 1) / (bars + 1) - .5), y, z + .022), (.028, h, .03), frame, 0, div=3, solid=False, back=False)
    o.box((x, y + h * .16, z + .022), (w, .028, .03), frame, 0, div=3, solid=False, back=False)
    if sill:
        o.box((x, y - h / 2 - .06, z + .07), (w + .26, .06, .20), frame, .012, div=3)
    if shutter:
        for s in (-1, 1):
            o.box((x + s * (w * .75 + .07), y, z + .035), (w / 2, h + .06, .05), shutter, .01, div=3)
            for k in (0,):
                o.box((x + s * (w * .75 + .07), y + h * k, z + .062), (w / 2 - .12, h * .86, .012), srgb(shutter) * .72, 0, div=3, solid=False, back=False)
    if box_:
        o.box((x, y - h / 2 - .02, z + .20), (w + .05, .17, .20), "#a0684a", .015, div=3)
        for k in range(4):
            p = V(x - w / 2 + .10 + (w - .20) * k / 3, y - h / 2 + .11, z + .20)
            o.lathe(p, [(0, -.08), (.10, -.02), (.07, .065), (0, .09)], box_ if k % 2 else "#7d9a62", 6)


def house_door(o, x, z, col, h=2.1, w=.98, step=.16, light=True):
    o.box((x, step + h / 2, z - .02), (w, h, .08), col, .01)
    for y, hh in ((h * .70, h * .38), (h * .27, h * .34)):
        o.box((x, step + y, z + .025), (w * .66, hh, .02), col, .008, solid=False)
        o.box((x, step + y, z + .034), (w * .52, hh - .12, .014), srgb(col) * .9, .005, solid=False)
    for s in (-1, 1):
        o.box((x + s * (w / 2 + .06), step + h / 2, z + .03), (.13, h + .05, .16), CREAM, .012, div=3)
    o.box((x, step + h + .08, z + .05), (w + .36, .15, .22), CREAM, .015, div=3)
    o.cyl((x - w * .36, step + 1.0, z + .02), (x - w * .36, step + 1.0, z + .08), .028, MUSTARD, seg=9, mat="Metal")
    o.box((x, step / 2, z + .34), (w + .5, step, .66), "#c3b7aa", .02)
    if light:
        o.box((x + w / 2 + .33, step + h * .82, z + .10), (.12, .20, .12), "#ffdf9a", .02, mat="Light")


def front(o, wall, trim, floors=2, z=0.0, top="flat", base="#8c7f7a", fh=2.9, seed=0, door=(2.0, TEAL), shutter=None, flower=None, wins=(4.6, 6.6),
          bricks=None, balcony=False, awn=None):
    """House front 8 m wide (x 0..8), its face at z, looking towards +Z."""
    H = floors * fh + .5
    rs = np.random.RandomState(seed)
    o.box((S / 2, H / 2, z - .5), (S - .02, H, 1.0), wall, .02, div=1.0)
    o.box((S / 2, .28, z + .02), (S - .01, .56, .10), base, .02, div=1.2)
    o.box((S / 2, H + .02, z - .40), (S + .04, .22, 1.22), trim, .03, div=1.6)
    o.box((S / 2, fh + .26, z + .03), (S, .12, .12), trim, .02, div=1.6)
    if bricks:
        for k in range(18):
            x, y = rs.uniform(.25, 7.7), rs.uniform(.8, H - .4)
            o.box((x, y, z + .004), (.24, .075, .014), bricks, 0, solid=False, back=False)
    if top == "gable":
        P = np.array([(.6, H + .1, z - .1), (7.4, H + .1, z - .1), (4, H + 1.9, z - .1)])
        Q = np.concatenate([P, P - V(0, 0, .7)])
        o.add(P, np.repeat(V(0, 0, 1)[None], 3, 0), np.array([[0, 1, 2]]), wall)
        for a, b in ((1, 2), (2, 0)):
            n = np.cross(Q[b] - Q[a], V(0, 0, -1))
            o.add(np.array([Q[a], Q[b], Q[b + 3], Q[a + 3]]), np.repeat((n / np.linalg.norm(n) * (1 if n[1] > 0 else -1))[None], 4, 0), np.array([[0, 3, 2], [0, 2, 1]]) if False else np.array([[0, 1, 2], [0, 2, 3], [0, 2, 1], [0, 3, 2]]), trim)
        window(o, 4, H + .78, .62, .62, z - .08, CREAM, True, False)
    if top == "tiles":
        for r in range(4):
            o.box((S / 2, H + .24 + r * .24, z + .12 - r * .26), (S + .05, .07, .42), "#b0604a" if r % 2 else "#bd6c54", .02, rot("x", 42), div=1.6)
    if top == "rail":
        for x in np.linspace(.3, 7.7, 12):
            o.box((x, H + .42, z), (.05, .62, .05), trim, 0)
        o.box((S / 2, H + .74, z), (S - .2, .07, .09), trim, .01)
    dx, dc = door
    house_door(o, dx, z, dc)
    for f in range(floors):
        xs = list(wins) if f == 0 else [dx, *wins]
        for x in xs:
            lit = rs.rand() < .45
            window(o, x, f * fh + (1.72 if f == 0 else 1.95), 1.0, 1.35 if f == 0 else 1.45, z, CREAM if trim != CREAM else "#f8f1e4", lit, True, shutter, 1, flower if f and rs.rand() < .75 else None)
    if balcony:
        x = wins[0]
        o.box((x, fh + .42, z + .42), (2.0, .12, .9), trim, .02)
        for k in np.linspace(-.95, .95, 11):
            o.box((x + k, fh + .93, z + .84), (.028, .92, .028), IRON, 0, solid=False)
        o.box((x, fh + 1.40, z + .84), (2.0, .05, .06), IRON, .01)
        for s in (-1, 1):
            o.box((x + s * .97, fh + 1.40, z + .43), (.05, .05, .86), IRON, .01)
    if awn:
        awning(o, dx, 2.62, 1.7, z, *awn)


def awning(o, x, y, w, z, a, b, d=.95):
    n = int(round(w / .32))
    for k in range(n):
        c = a if k % 2 == 0 else b
        xx = x - w / 2 + (k + .5) * w / n
        o.box((xx, y - .20, z + d / 2), (w / n * .995, .030, d * 1.07), c, .008, rot("x", 22), div=3)
        o.box((xx, y - .46, z + d * .99), (w / n * .995, .16, .022), c, .010, div=3)


HOUSES = {
    "house_a": dict(wall="#d8a888", trim=CREAM, top="tiles", seed=1, door=(1.7, TEAL), shutter="#5f8a86", flower=CORAL, wins=(4.4, 6.6)),
    "house_b": dict(wall="#8fa3a8", trim="#e6ddcc", top="flat", floors=3, seed=2, door=(6.3, CORAL), wins=(1.5, 3.8), balcony=True),
    "house_c": dict(wall="#b0675a", trim="#ecdcc4", top="rail", seed=3, door=(4.0, NAVY), wins=(1.5, 6.5), bricks="#a05a4e", flower=MUSTARD),
    "house_d": dict(wall="#e2cd9c", trim="#a8745a", top="gable", seed=4, door=(1.6, PLUM), wins=(4.2, 6.5), shutter="#a8745a"),
    "house_e": dict(wall="#8c8aa6", trim="#eee4d4", top="tiles", seed=6, door=(6.4, MUSTARD), wins=(1.5, 3.9), awn=(CORAL, CREAM), balcony=False, flower="#e9a0a0"),
}


def shop(o, z=0.0):
    wall = "#5d7f7c"
    H = 6.2
    o.box((S / 2, 4.7, z - .5), (S - .02, 3.0, 1.0), wall, .02, div=1.0)
    o.box((S / 2, H + .06, z - .40), (S + .04, .22, 1.22), CREAM, .03, div=1.6)
    for x in (.22, 4.75, 7.78):
        o.box((x, 1.6, z - .1), (.44, 3.2, .5), "#46625f", .02, div=1.5)
    o.box((2.48, .30, z - .1), (4.1, .60, .44), "#46625f", .02, div=1.5)
    # window with goods behind glass
    o.sheet((.4, .55, z - .95), (4.2, 0, 0), (0, 2.6, 0), 4, 3, "#e8c890", "Window_Lit")
    o.box((2.48, .62, z - .55), (4.1, .05, .8), WOOD, .01)
    rs = np.random.RandomState(3)
    for k in range(9):
        w, h = rs.uniform(.24, .38), rs.uniform(.22, .60)
        o.box((.70 + k * .44, .65 + h / 2, z - .55 + rs.uniform(-.12, .12)), (w, h, .26), (CORAL, MUSTARD, "#b48a62", SAGE, CREAM)[k % 5], .02)
    o.box((2.48, 1.75, z - .06), (4.1, 2.3, .02), "#a8c8cc", .002, mat="Glass", solid=False)
    # entrance, set back
    for x in (4.96, 7.58):
        o.box((x, 1.6, z - .5), (.08, 3.2, 1.0), "#3d5653", 0, div=1.5)
    o.box((6.27, .02, z - .45), (2.7, .05, 1.1), "#a89c92", .005)
    o.box((6.27, 1.6, z - .95), (2.7, 3.2, .10), "#46625f", .01, div=1.5)
    o.box((6.27, 3.02, z - .5), (2.7, .10, .9), "#46625f", .01)
    o.part_node("ShopDoor", (6.80, 0, z - .86))
    o.box((6.27, 1.12, z - .86), (1.06, 2.16, .07), CORAL, .01)
    o.box((6.27, 1.35, z - .85), (.76, 1.36, .08), "#f2cf8e", .004, mat="Window_Lit", solid=False)
    o.cyl((5.90, 1.0, z - .82), (5.90, 1.0, z - .74), .028, MUSTARD, seg=9, mat="Metal")
    o.part_node(None, (0, 0, 0))
    o.box((S / 2, 3.02, z + .06), (S - .1, .55, .14), "#2f4a52", .02, div=1.6)
    for k in range(7):                                        # sign: a row of plain tiles, no words
        o.box((2.2 + k * .6, 3.02, z + .14), (.34 if k % 3 else .46, .22, .03), MUSTARD if k % 2 else CREAM, 0, solid=False, back=False)
    awning(o, 2.48, 2.86, 4.3, z + .1, CORAL, CREAM, 1.1)
    for x in (1.5, 4.0, 6.5):
        window(o, x, 4.75, 1.0, 1.45, z, CREAM, x != 4.0, True)
    for i, x in enumerate((1.0, 1.75)):
        o.at(x, 0, z + .62)
        o.box((0, .26, 0), (.62, .34, .44), WOOD2, .01)
        for a in range(3):
            for b in range(2):
                o.lathe((-.18 + a * .18, .44, -.09 + b * .18), [(.07, 0), (.075, .05), (0, .11)], (CORAL, SAGE)[i], 6)
        o.at()


for n_, k_ in HOUSES.items():
    item("props", n_)(lambda o, k=k_: front(o, **k))
item("props", "shop_front")(lambda o: shop(o))


def inline(o, name, x=0, y=0, z=0, turn=0, **kw):
    """Put a prop into a place."""
    from props import ITEMS
    o.at(x, y, z, turn)
    n = len(o.marks)
    ITEMS["props"][name][0](o)
    o.marks = o.marks[:n] + [(a if a == "Lamp" else name + "_" + a, *b) for a, *b in o.marks[n:] if a in ("Lie", "Seat0", "Seat1", "Seat2", "LightPoint", "Baby", "Lamp")]
    o.at()


def section(o, house, extras):
    """Whole street section: hero walks at z = 0 along +X, houses at z = -2, road from z = 2."""
    road(o)
    pavement(o)
    o.at(0, 0, -2.0)
    shop(o) if house == "shop" else front(o, **HOUSES[house])
    o.at()
    for e in extras:
        inline(o, *e)
    o.mark("StartPosition", (.5, 0, 0))
    o.mark("AttachmentPoint", (S, 0, 0))
    o.mark("HeroStand", (3.4, 0, .6), 32)
    o.mark("Stand1", (4.7, 0, .4), -32)
    o.camera((4.0, 1.5, 6.6), (4.0, 1.85, 0))


SECTIONS = {
    "street_a": ("house_a", (("street_lamp", 7.4, 0, 1.45), ("bench", 4.6, 0, 1.35, 180))),
    "street_b": ("house_b", (("tree", 3.2, 0, 1.30), ("bin", 5.0, 0, 1.45))),
    "street_c": ("house_c", (("street_lamp", 7.4, 0, 1.45), ("hydrant", 2.2, 0, 1.5))),
    "street_d": ("house_d", (("tree", 5.6, 0, 1.30), ("postbox", 3.2, 0, 1.40, 180))),
    "street_e": ("house_e", (("street_lamp", 7.4, 0, 1.45), ("bin", 3.0, 0, 1.45))),
}
for n_, (h_, e_) in SECTIONS.items():
    item("places", n_, ground=False)(lambda o, h=h_, e=e_: section(o, h, e))


@item("places", ground=False)
def street_shop(o):
    section(o, "shop", (("bin", 7.5, 0, 1.45), ("street_lamp", .5, 0, 1.45)))
    for i, p in enumerate(((5.2, 0, 0), (6.27, 0, -.8), (6.27, 0, -1.9), (6.27, 0, -2.7))):
        o.mark("EntryPath%d" % i, p)
    for i, p in enumerate(((6.27, 0, -2.7), (6.27, 0, -1.4), (7.2, 0, 0))):
        o.mark("ExitPath%d" % i, p)


# ------------------------------------------------------------------ rooms (open towards +Z)
def room(o, w, d, h, wall, floor, planks=None, tiles=None, skirt=CREAM, left=True, right=True, ceil=False):
    o.sheet((-w / 2, 0, d / 2), (w, 0, 0), (0, 0, -d), 10, 10, floor)
    if planks:
        n = int(w / .5)
        for i in range(n):
            for j in range(3):
                if (i * 7 + j * 3) % 4 == 0:
                    L = d / 3
                    o.sheet((-w / 2 + i * w / n, .002, d / 2 - j * L), (w / n, 0, 0), (0, 0, -L), 1, 3, planks)
        for i in range(1, n):
            o.box((-w / 2 + i * w / n, .0015, 0), (.012, .002, d), DARKWOOD, 0, div=1.2, solid=False)
    if tiles:
        n, m = int(round(w / .8)), int(round(d / .8))
        for i in range(n):
            for j in range(m):
                if (i + j) % 2:
                    o.sheet((-w / 2 + i * w / n, .002, d / 2 - j * d / m), (w / n, 0, 0), (0, 0, -d / m), 1, 1, tiles)
    t, h = .16, max(h, 4.6)
    o.box((0, h / 2, -d / 2 - t / 2), (w + 2 * t, h, t), wall, .0, div=.7)
    for s, on in ((-1, left), (1, right)):
        if on:
            o.box((s * (w / 2 + t / 2), h / 2, 0), (t, h, d), wall, .0, div=.7)
            if skirt:
                o.box((s * (w / 2 - .012), .06, 0), (.025, .12, d), skirt, .005, div=1.5, solid=False)
    if skirt:
        o.box((0, .06, -d / 2 + .012), (w, .12, .025), skirt, .005, div=1.5, solid=False)
    surround(o, w, d, h, wall, floor, planks, tiles, left, right)


def surround(o, w, d, h, wall, floor, planks, tiles, left, right, ahead=4.0, above=3.5):
    """More floor in front of a room and more wall above it, for pictures that are taller than the stage.
    The walls are sheets that face inwards, so a camera outside looks through them."""
    front = d / 2 + ahead
    o.sheet((-w / 2, 0, front), (w, 0, 0), (0, 0, -ahead), 10, 4, floor)
    if planks:
        n = int(w / .5)
        for i in range(n):
            if (i * 7 - 3) % 4 == 0:
                o.sheet((-w / 2 + i * w / n, .002, front), (w / n, 0, 0), (0, 0, -ahead), 1, 4, planks)
            if i:
                o.sheet((-w / 2 + i * w / n - .006, .0025, front), (.012, 0, 0), (0, 0, -ahead), 1, 2, DARKWOOD)
    if tiles:
        n, step = int(round(w / .8)), d / int(round(d / .8))
        for i in range(n):
            for j in range(1, int(ahead / step) + 1):
                if (i + j) % 2:
                    o.sheet((-w / 2 + i * w / n, .002, d / 2 + j * step), (w / n, 0, 0), (0, 0, -step), 1, 1, tiles)
    o.sheet((-w / 2, h, -d / 2), (w, 0, 0), (0, above, 0), int(w / .7), 3, wall)
    for s, on in ((-1, left), (1, right)):
        if on:
            o.sheet((s * w / 2, h, -s * d / 2), (0, 0, s * d), (0, above, 0), int(d / .7), 3, wall)
            o.sheet((s * w / 2, 0, d / 2 if s > 0 else front), (0, 0, s * ahead), (0, h + above, 0), 4, 8, wall)


def wall_window(o, x, y, w, h, z, lit=True):
    """Window in a room's back wall: the town at dusk outside."""
    u, v = np.meshgrid(np.linspace(-w / 2, w / 2, 2), np.linspace(-h / 2, h / 2, 6), indexing="ij")
    P = np.stack([x + u, y + v, 0 * u + z + .012], -1).reshape(-1, 3)
    k = ((v + h / 2) / h).reshape(-1, 1)
    stops = np.array([srgb(c) for c in ("#f0a273", "#e48f6a", "#c47d6c", "#937078", "#6a6c78", "#52707a")])
    col = np.stack([np.interp(k[:, 0] * 5 * .85, np.arange(6), stops[:, i]) for i in range(3)], 1)
    i = np.arange(5)
    o.add(P, np.repeat(V(0, 0, 1)[None], 12, 0), np.concatenate([np.stack([i, i + 6, i + 7], 1), np.stack([i, i + 7, i + 1], 1)]), col, "Window_Lit")
    rs = np.random.RandomState(int(abs(x * 37 + y * 11 + w * 5)) + 1)
    for c, zz, n, lo, hi in (("#8a6f74", .016, 4, .30, .62), ("#525c66", .020, 5, .10, .42)):
        e = -w / 2
        for q in range(n):
            ww, hh = w / n, h * rs.uniform(lo, hi)
            o.sheet((x + e + .01, y - h / 2, z + zz), (ww * rs.uniform(.78, .98), 0, 0), (0, hh, 0), 1, 1, c, "Window_Lit")
            for _ in range(2):
                o.sheet((x + e + ww * rs.uniform(.15, .6), y - h / 2 + hh * rs.uniform(.2, .85), z + zz + .002), (.05, 0, 0), (0, .075, 0), 1, 1, "#ffc27a", "Window_Lit")
            e += ww
    for s in (-1, 1):
        o.box((x + s * w / 2, y, z + .04), (.07, h + .07, .10), CREAM, .01, solid=False)
        o.box((x, y + s * h / 2, z + .04), (w, .07, .10), CREAM, .01, solid=False)
    o.box((x, y, z + .04), (.04, h, .06), CREAM, 0, solid=False)
    o.box((x, y + h * .12, z + .038), (w, .035, .05), CREAM, 0, solid=False)
    o.box((x, y - h / 2 - .05, z + .10), (w + .24, .05, .22), CREAM, .01)


def curtain(o, x, y, w, h, z, col):
    """Wavy cloth with two sides."""
    n, m = max(9, int(w / .022)), 5
    u, v = np.meshgrid(np.linspace(-w / 2, w / 2, n), np.linspace(h / 2, -h / 2, m), indexing="ij")
    a = (.016 + .012 * (h / 2 - v) / h)
    P = np.stack([x + u, y + v, z + a * np.sin(u * 52)], -1).reshape(-1, 3)
    N = np.stack([-a * 52 * np.cos(u * 52), 0 * u, np.ones_like(u)], -1).reshape(-1, 3)
    i, j = np.meshgrid(np.arange(n - 1), np.arange(m - 1), indexing="ij")
    q = (i * m + j).ravel()
    T = np.concatenate([np.stack([q, q + 1, q + m + 1], 1), np.stack([q, q + m + 1, q + m], 1)])
    c = srgb(col) * (.80 + .20 * np.sin(u * 52)).reshape(-1, 1)
    o.add(P + V(0, 0, .003), N, T, c)
    o.add(P - V(0, 0, .003), -N, T[:, ::-1], c)


def picture(o, x, y, w, h, z, cols):
    o.box((x, y, z + .015), (w, h, .03), DARKWOOD, .006, solid=False)
    o.box((x, y, z + .032), (w - .06, h - .06, .004), cols[0], 0, solid=False)
    o.lathe((x + w * .12, y + h * .08, z + .034), [(min(w, h) * .17, 0), (0, .002)], cols[1], 14, axis=(0, 0, 1))
    o.box((x, y - h * .24, z + .036), (w - .06, h * .30, .003), cols[2], 0, solid=False)


@item("places", ground=False)
def apartment(o):
    """Flat 5A, the home screen: big window, bed, lamp; the crib waits under the sill."""
    w, d = 6.4, 4.6
    room(o, w, d, 5.0, "#4f7376", WOOD, "#9f7053", skirt="#d9c8aa")
    b = -d / 2
    wall_window(o, .93, 1.92, 2.15, 1.75, b)
    o.tube([(-.70, 3.02, b + .12), (2.56, 3.02, b + .12)], .018, CHARCOAL, 6)
    curtain(o, -.36, 1.80, .42, 2.35, b + .12, "#b55f48")
    curtain(o, 2.22, 1.80, .42, 2.35, b + .12, "#b55f48")
    inline(o, "bed", -1.95, 0, -1.10)
    o.at(-.86, 0, b + .30)
    o.box((0, .27, 0), (.48, .54, .42), "#7d5240", .03)
    o.box((0, .30, .212), (.40, .20, .012), "#8a5c45", .006)
    o.lathe((0, .30, .222), [(.018, 0), (.014, .018), (0, .022)], MUSTARD, 8, "Metal", axis=(0, 0, 1))
    o.lathe((0, .54, 0), [(0, 0), (.075, 0), (.075, .02), (.014, .03), (.014, .26), (0, .26)], MUSTARD, 12, "Metal")
    o.lathe((0, .78, 0), [(.165, 0), (.10, .22)], "#ffd28c", 18, "Light")
    o.lamp((0, .92, .16), 3.8, 1.9, "#ffb469", .95)
    o.at()
    o.box((-1.62, 2.16, b + .13), (1.15, .045, .25), "#7d5240", .01)
    x = -2.14
    for i, c in enumerate(("#a9644f", "#e6d3b4", PETROL, "#c4924a", "#8a4d3c", "#e6d3b4", "#2f6f73", "#7d8a80")):
        t, h = .055 + .02 * (i % 3), .24 + .05 * ((i * 5) % 3)
        o.box((x + t / 2, 2.185 + h / 2, b + .12), (t, h, .17), c, .005, rot("z", -9 if i == 7 else 0), div=3, solid=False)
        x += t + .006
    o.lathe((-1.20, 2.183, b + .13), [(0, 0), (.055, 0), (.07, .10), (0, .10)], "#b5684c", 10)
    for k in range(6):
        a = k * 1.05
        o.soft(lambda P, a=a: ell(P, (-1.20 + .055 * np.sin(a), 2.35 + .03 * (k % 2), b + .13 + .055 * np.cos(a)), (.035, .075, .022), rot("y", np.degrees(a)) @ rot("x", 25)),
               (-1.36, 2.22, b - .03), (-1.04, 2.50, b + .29), .020, 50, SAGE if k % 2 else "#7da07a")
    picture(o, -2.45, 2.85, .70, .55, b, ("#e3b878", "#c4674c", "#27464b"))
    inline(o, "crib", 1.30, 0, b + .48, 90)
    inline(o, "rug", .30, 0, .45)
    inline(o, "sofa", 2.55, 0, .45, -90)
    inline(o, "plant", 2.72, 0, b + .42)
    o.mark("HeroStand", (-.10, 0, .70), 6)
    o.mark("Stand1", (.95, 0, .35), -35)
    o.mark("Door", (-3.0, 0, 1.6))
    o.camera((.12, 1.55, 6.2), (.12, 1.64, 0))
    o.mark("HomeCamera", (.12, 1.6, 6.3), None, fov=37, aspect=.615)
    o.mark("HomeCameraTarget", (.12, 1.5, 0))


@item("places", ground=False)
def kitchen(o):
    w, d = 5.2, 4.0
    room(o, w, d, 2.75, "#6c8a80", "#d8cbb4", tiles="#b98f7a")
    b = -d / 2
    inline(o, "stove", -.55, 0, b + .34)
    inline(o, "fridge", 1.75, 0, b + .36)
    inline(o, "table", .1, 0, .55)
    for x, z, t in ((-.45, -.05, 0), (.65, -.05, 0), (.1, 1.25, 180)):
        inline(o, "chair", x, 0, z, t)
    for x in (-1.02, -.08):
        o.box((x, 1.95, b + .17), (.88, .62, .33), CREAM, .012)
        o.box((x, 1.95, b + .340), (.80, .54, .014), "#d8cbb4", .005)
    wall_window(o, .95, 1.65, .8, .95, b)
    o.cyl((.1, 2.0, .55), (.1, 4.6, .55), .008, IRON, seg=5)
    o.lathe((.1, 1.80, .55), [(.24, 0), (.05, .20), (0, .21)], CORAL, 14)
    o.lathe((.1, 1.80, .55), [(0, .03), (.09, .0)], "#ffe6b0", 10, "Light")
    o.lamp((.1, 1.72, .55), 4.6, 1.7, "#ffb469", .8)
    o.box((-1.95, 1.62, b + .13), (.80, .04, .24), WOOD2, .008)            # six jars of plum jam; hide JamJars when they are gone
    o.part_node("JamJars", (-1.95, 1.64, b + .13))
    for i in range(6):
        x = -2.27 + i * .128
        o.lathe((x, 1.64, b + .13), [(0, 0), (.044, 0), (.048, .01), (.048, .10), (.038, .115), (0, .115)], "#6b2f45", 8)
        o.lathe((x, 1.755, b + .13), [(.042, 0), (.042, .02), (0, .021)], MUSTARD, 8)
    o.part_node(None, (0, 0, 0))
    o.lathe((-1.95, 2.45, b + .02), [(.21, 0), (.21, .03), (.18, .035)], WOOD2, 20, axis=(0, 0, 1))
    o.lathe((-1.95, 2.45, b + .05), [(.18, 0), (0, .001)], CREAM, 20, axis=(0, 0, 1))
    o.box((-1.95, 2.50, b + .056), (.016, .11, .003), CHARCOAL, 0, solid=False)
    o.box((-1.91, 2.45, b + .056), (.085, .016, .003), CHARCOAL, 0, solid=False)
    o.mark("HeroStand", (-.95, 0, .55), 30)
    o.mark("Stand1", (1.15, 0, .10), -30)
    o.camera((.1, 1.5, 6.0), (.1, 1.66, 0))


@item("places", ground=False)
def hospital_room(o):
    w, d = 5.6, 4.4
    room(o, w, d, 2.8, "#86a8a4", "#dfe4dd", tiles="#b9cfca", skirt="#8fb3ae")
    b = -d / 2
    o.box((0, 1.05, b + .012), (w, .10, .02), "#7fb0ac", 0, div=1.4, solid=False)
    inline(o, "hospital_bed", -.55, 0, b + 1.12)
    inline(o, "drip_stand", .25, 0, b + .48)
    inline(o, "monitor", -1.55, 0, b + .40)
    inline(o, "chair", 1.15, 0, -.55, -70)
    wall_window(o, 1.65, 1.60, 1.3, 1.15, b)
    curtain(o, 2.42, 1.45, .30, 1.75, b + .10, "#e6ddcc")
    o.tube([(-2.5, 2.35, -1.9), (-2.5, 2.35, .4)], .014, STEEL, 6, "Metal")
    o.at(-2.5, 0, -.3, 90)
    curtain(o, 0, 1.30, 1.1, 2.0, 0, "#8fbab4")
    o.at()
    o.box((-.55, 1.55, b + .03), (1.5, .16, .06), "#eef2ee", .012)
    for x in (-1.0, -.55, -.1):
        o.box((x, 1.55, b + .066), (.09, .09, .012), (CORAL, TEAL, MUSTARD)[int(x * -2) % 3], .004)
    o.box((-.55, 2.28, b + .08), (1.0, .07, .12), "#fff0d0", .02, mat="Light")
    o.lamp((-.55, 2.15, b + .40), 4.2, 1.5, "#ffd39a", .8)
    inline(o, "plant", 2.35, 0, 1.5)
    o.mark("HeroStand", (.70, 0, .20), -20)
    o.mark("Stand1", (1.45, 0, -.35), -45)
    o.camera((.1, 1.55, 5.9), (.1, 1.55, 0))
    o.mark("Door", (2.8, 0, 1.4))


@item("places", ground=False)
def battle_ground(o):
    """Back yard with a fenced court: teams face each other along X."""
    w, d = 16, 11
    o.sheet((-w / 2, 0, d / 2), (w, 0, 0), (0, 0, -d), 14, 10, "#8d8378")
    o.sheet((-5.4, .004, 3.1), (10.8, 0, 0), (0, 0, -6.2), 10, 6, "#a8705c")
    for s in (-1, 1):
        o.box((s * 5.3, .008, 0), (.10, .006, 6.2), CREAM, 0, div=1.5, solid=False)
        o.box((0, .008, s * 3.05), (10.7, .006, .10), CREAM, 0, div=1.5, solid=False)
    o.box((0, .008, 0), (.10, .006, 6.2), CREAM, 0, div=1.5, solid=False)
    a = np.linspace(0, 2 * np.pi, 33)
    o.tube(np.stack([1.1 * np.cos(a), np.full(33, .006), 1.1 * np.sin(a)], 1), .045, CREAM, 4, closed=True)
    b = -d / 2
    o.box((0, 1.6, b + .4), (w, 3.2, .4), "#6b5a58", .02, div=1.1)
    o.box((0, 3.25, b + .4), (w + .1, .14, .55), "#c3b7aa", .02, div=2)
    # painted wall: big calm shapes
    for x, y, r, c in ((-4.8, 1.5, .95, TEAL), (-3.4, 1.9, .7, MUSTARD), (3.6, 1.5, 1.0, CORAL), (5.2, 1.8, .7, "#e6d6ba"), (0, 1.6, 1.15, NAVY)):
        o.lathe((x, y, b + .605), [(r, 0), (0, .004)], c, 24, axis=(0, 0, 1))
    for x, y, r, c in ((0, 1.6, .75, MUSTARD), (0, 1.6, .38, CORAL), (3.6, 1.5, .55, CREAM), (-4.8, 1.5, .5, CREAM)):
        o.lathe((x, y, b + .612), [(r, 0), (0, .004)], c, 20, axis=(0, 0, 1))
    for s in (-1, 1):
        for z in np.arange(-4.6, 5.5, 2.0):
            o.cyl((s * 7.6, 0, z), (s * 7.6, 2.6, z), .04, IRON, seg=6)
        for y in (.15, 1.3, 2.55):
            o.tube([(s * 7.6, y, -4.7), (s * 7.6, y, 5.4)], .018, IRON, 5)
        for k in np.arange(-4.6, 5.2, .5):
            o.tube([(s * 7.6, .1, k), (s * 7.6, 2.5, k + .5)], .006, "#6a6f78", 3)
            o.tube([(s * 7.6, 2.5, k), (s * 7.6, .1, k + .5)], .006, "#6a6f78", 3)
    inline(o, "street_lamp", -6.6, 0, -4.2)
    inline(o, "street_lamp", 6.6, 0, -4.2)
    inline(o, "crate", 6.4, 0, -2.8, 14)
    inline(o, "barrel", -6.6, 0, -2.6)
    inline(o, "barrel", -6.1, 0, -3.1)
    inline(o, "tyres", 6.7, 0, -1.5)
    inline(o, "bench", 0, 0, -4.4)
    for t, s in (("Player", -1), ("Enemy", 1)):
        for i, z in enumerate((0, -1.6, 1.6)):
            o.mark("%sStand%d" % (t, i), (s * (1.9 + .3 * (i > 0)), 0, z), -s * 90)
    o.camera((-7.2, 3.3, 3.2), (.60, .75, -.75), 40)


@item("places", ground=False)
def closet_room(o):
    """Dressing corner with a turntable for the hero."""
    w, d = 5.6, 4.2
    room(o, w, d, 2.9, "#3f6468", WOOD, "#c4915f")
    b = -d / 2
    for i in range(9):
        o.box((-w / 2 + .31 + i * .62, 1.45, b + .015), (.025, 2.9, .02), "#35565a", 0, div=1.2, solid=False)
    inline(o, "clothes_rail", -1.75, 0, b + .55)
    inline(o, "mirror", 1.65, 0, b + .62, -14)
    inline(o, "plant", 2.35, 0, -1.1)
    o.part_node("Turntable", (0, 0, .25))
    o.lathe((0, 0, .25), [(.98, 0), (1.0, .02), (1.0, .11), (.97, .13), (0, .13)], CREAM, 32)
    o.lathe((0, .131, .25), [(.86, 0), (.82, .001)], MUSTARD, 32)
    o.part_node(None, (0, 0, 0))
    for y in (1.55, 2.05):
        o.box((0, y, b + .18), (1.5, .04, .32), WOOD2, .01)
    for i, c in enumerate((CORAL, CREAM, TEAL, MUSTARD)):
        o.box((-.55 + i * .36, 1.63, b + .18), (.27, .12, .26), c, .03)
    for i, c in enumerate((NAVY, "#b48a62", PLUM)):
        o.lathe((-.48 + i * .48, 2.07, b + .18), [(0, 0), (.17, 0), (.17, .015), (.10, .02), (.09, .12), (0, .14)], c, 14)
    a = np.linspace(0, np.pi, 7)
    for s in (-1, 1):
        for y in (1.2, 1.6, 2.0):
            o.lathe((1.65 + s * .52, y, b + .60 + .0), [(0, 0), (.045, .03), (.03, .07), (0, .08)], "#ffe6b0", 9, "Light", axis=(0, 0, 1))
    inline(o, "floor_lamp", -2.45, 0, .2)
    o.mark("HeroStand", (0, .13, .25), 10)
    o.camera((0, 1.35, 5.2), (0, 1.18, 0), 30)

"""The old hospital in its last week, and what is left of it afterwards."""
import numpy as np

from kit.catalogue import place, prop
from kit.details import ball, blob, panel, patch
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, CREAM, DARKWOOD, IRON, PALE_STONE, SAGE, STEEL, WALNUT, WHITE
from kit.rooms import room
from kit.staging import put
from kit.streets import skyline
from kit.walls import frame, pierced_wall

PLASTER, DADO, BRICK, GRAVEL = "#b9c2b4", "#7d9a90", "#a5705a", "#a39a88"
RABBIT = [(0, 0), (-3, 1), (-4, 4), (-2, 6), (-3, 11), (-1, 7), (0, 11), (0, 6), (1, 4), (5, 4), (7, 2), (8, 3), (8, 1), (6, 0), (0, 0)]


def rabbit(model, x, y, z, size=0.05):
    """The crack over Bed 9."""
    model.tube([(x + u * size, y + v * size, z) for u, v in RABBIT], size * 0.2, CHARCOAL, 3)


def rubble(model, x, z, spread, count):
    random = np.random.RandomState(count)
    for k in range(count):
        side = random.uniform(0.1, 0.3)
        model.at(x + random.uniform(-spread, spread), 0, z + random.uniform(-0.25, 0.25), random.uniform(0, 90))
        model.box((0, side * 0.3, 0), (side, side * 0.6, side * 0.7), (BRICK, PALE_STONE)[k % 2], 0, solid=False)
    model.at()


def fence(model, z, gap):
    for side in (-1, 1):
        for x in np.arange(gap, 16, 0.4):
            model.box((side * x, 0.9, z), (0.03, 1.8, 0.03), STEEL, 0, div=9, solid=False)
        for y in (0.15, 1.8):
            model.box((side * (gap + 16) / 2, y, z), (16 - gap, 0.05, 0.05), STEEL, 0, div=9, solid=False)


def bare_bricks(model, z, spots):
    for x, y in spots:
        for k in range(7):
            patch(model, x + k % 3 * 0.26 + k // 3 % 2 * 0.13, y + k // 3 * 0.12, z + 0.01, 0.24, 0.1, BRICK)


def brass_flap(model, x, z):
    model.cyl((x, 1.4, z + 0.03), (x, 6, z + 0.03), 0.06, PLASTER, seg=8)
    model.box((x, 1.38, z + 0.06), (0.3, 0.3, 0.12), BRASS, 0.03, mat="Metal")
    model.lathe((x, 1.38, z + 0.122), [(0.09, 0), (0, 0.001)], CHARCOAL, 12, axis=(0, 0, 1))


@place()
def old_hospital(model):
    """Windows with sky in them, a fence, and eleven diggers. The yard in front is free."""
    z = -11
    model.sheet((-30, 0, 18), (60, 0, 0), (0, 0, -32), 20, 14, GRAVEL)
    model.box((0, 5.6, z - 1), (24, 11.2, 2), "#cdbfa8", 0, div=3)
    model.box((0, 11.3, z - 0.9), (24.6, 0.35, 2.4), "#7a5048", 0, div=9, solid=False)
    for x in np.arange(-10, 11, 2.5):
        for y in (1.8, 5.2, 8.6) if x else (5.2, 8.6):
            patch(model, x, y, z + 0.01, 1.4, 1.9, CREAM)
            patch(model, x, y, z + 0.02, 1.2, 1.7, "#8fb0c4" if y > 5 else "#3a4448")
    patch(model, 0, 1.4, z + 0.02, 2.2, 2.8, CHARCOAL)
    write(model, "HOSPI AL", (0, 3.45, z + 0.02), 0.5, IRON)
    bare_bricks(model, z, ((-4, 3.2), (3.2, 6.6), (6, 3.4), (-8, 6.9)))
    fence(model, -8.6, 1.4)
    patch(model, -2.3, 1.3, -8.55, 1.6, 0.5, WHITE)
    write(model, "RELEASED", (-2.3, 1.3, -8.54), 0.17, "#c9402f")
    for k in range(11):
        side = 1 if k % 2 else -1
        put(model, "digger", side * (4.2 + k // 2 * 2.3), 0, -6.4 + k // 2 * 0.35, -side * 18)
    rubble(model, 2.4, -7.6, 1.0, 18)


@place()
def hospital_site(model):
    """A fence, and a bit of wall that Bruno has put in a frame."""
    model.sheet((-40, 0, 18), (80, 0, 0), (0, 0, -50), 20, 14, GRAVEL)
    fence(model, -3.6, 0.2)
    skyline(model, -32, 26, "#93a3b3", 2, 6, 5, -30, 30, 0)
    for x, count in ((-5, 30), (0, 41), (6, 26)):
        rubble(model, x, -6, 2.5, count)
    model.box((2.7, 1.0, -2.4), (1.5, 2.0, 0.25), PLASTER, 0.02)
    bare_bricks(model, -2.275, ((2.15, 0.2),))
    frame(model, -2.28, (2.25, 3.15, 0.95, 1.8), WALNUT)
    rabbit(model, 2.6, 1.1, -2.265)


@place()
def ruined_counter(model):
    """Counter 3, the lower end of the tube, and the stairs."""
    b = -2.0
    room(model, 10, 4, 4.6, PLASTER, "#9a9486", tiles="#8a8578", skirt=None)
    panel(model, 10, 0, b, DADO)
    bare_bricks(model, b, ((-0.9, 2.2), (1.4, 2.7), (-3.9, 2.6)))
    model.box((-1.9, 0.4, -0.6), (1.5, 0.8, 0.4), WALNUT, 0.02)
    patch(model, -1.9, 2.2, b + 0.02, 0.5, 0.6, WHITE)
    write(model, "3", (-1.9, 2.2, b + 0.03), 0.38, CHARCOAL)
    brass_flap(model, 0.2, b)
    patch(model, -3.7, 1.1, b + 0.06, 1.2, 2.2, CHARCOAL)
    for x in (-4.1, -3.8, -3.4):
        blob(model, (x, 0.12, b + 0.2), (0.2, 0.26, 0.12), SAGE, 40)
    for step in range(11):
        height = (step + 1) * 0.17
        model.box((2.15 + step * 0.27, height / 2, b + 0.65), (0.272, height, 1.3), "#8d9390", 0.008, div=2, top="#b0aea2")
    rubble(model, 1.1, b + 0.3, 0.5, 9)


@place()
def ruined_ward(model):
    """On the left a doorway without a door, with the corridor behind it; on the right a window without glass."""
    b, door, window = -2.0, (-0.1, 1.15, 0, 2.25), (-1.3, 0.2, 0.95, 2.4)
    model.sheet((-5, 0, 7), (10, 0, 0), (0, 0, -9), 14, 12, "#9a9486")
    model.sheet((-5, 0, b), (5, 0, 0), (0, 0, -2), 6, 3, "#7d786e")
    model.sheet((-5, 0, b - 2), (5, 0, 0), (0, 4, 0), 6, 4, DADO)
    model.sheet((0, 0, b - 2), (0, 0, 2), (0, 4, 0), 2, 4, DADO)
    for x, hole, paint in ((-2.5, door, DARKWOOD), (2.5, window, CREAM)):
        model.at(x, 0, 0)
        pierced_wall(model, 5, 7, b, hole, PLASTER)
        frame(model, b, hole, paint)
    model.at()
    for side in (-1, 1):
        model.sheet((side * 5, 0, b if side > 0 else 7), (0, 0, side * 9), (0, 7, 0), 8, 6, PLASTER)
    for y in (0.4, 1.8):
        model.box((-2.53, y, b + 0.12), (0.05, 0.14, 0.04), BRASS, 0, solid=False)
    model.sheet((-2.5, 0.004, b + 1.1), (0.2, 0, 0), (0, 0, -1.0), 1, 1, "#c2bcac")
    model.box((1.95, 0.97, b + 0.12), (1.8, 0.06, 0.5), CREAM, 0.01)
    brass_flap(model, -0.3, b)
    model.lathe((-0.3, 1.0, b + 0.2), [(0, 0), (0.17, 0), (0.2, 0.035), (0.19, 0.035), (0.16, 0.01), (0, 0.01)], BRASS, 12, "Metal")
    bare_bricks(model, b, ((-1.1, 2.3), (3.1, 1.6), (-3.8, 1.2)))
    rabbit(model, 0.3, 2.7, b + 0.012)
    rubble(model, 3.6, b + 0.4, 0.6, 12)
    model.at(2, -7, 0)
    skyline(model, -16, 16, "#6f7f8c", 5, 8.5, 3, -10, 16, 0.2)
    model.at()


@prop(ground=False, reach=0.01)
def ward_candles(model):
    """In the sockets of the ruined ward, whose origin it shares."""
    for x, y in ((1.2, 1.0), (2.72, 1.0), (0.45, 1.25), (-1.0, 1.25), (3.1, 1.25)):
        model.cyl((x, y, -1.8), (x, y + 0.15, -1.8), 0.02, WHITE, seg=7, solid=False)
        ball(model, (x, y + 0.18, -1.8), 0.022, "#ffd27a", 6, "Light")
    for x in (-1.6, 1.7):
        model.lamp((x, 1.5, -0.5), 4.5, 0.9, glow=0)

"""Where the green car stands or drives once it has its driver back. It is at the origin, facing +Z."""
import numpy as np

from kit.catalogue import place
from kit.details import ball, blob, patch
from kit.lettering import write
from kit.palette import CHARCOAL, CREAM, IRON, MUSTARD, PALE_STONE, SAGE, SANDSTONE, WHITE
from kit.staging import put
from kit.streets import skyline
from kit.trees import fir
from kit.walls import frame, pane, pierced_wall

ASPHALT, NIGHT_WOOD = "#6d6f74", "#35544a"


def far_clinic(model, x, y, z):
    """With one light, on the third floor."""
    model.box((x, y + 1.6, z), (7, 3.6, 2), "#d9d5d0", 0, div=9, solid=False)
    for column in range(-3, 4):
        for floor in range(3):
            lit = (column, floor) == (1, 2)
            patch(model, x + column * 0.9, y + 0.6 + floor, z + 1.02, 0.5, 0.6, *(("#ffdf9a", "Light") if lit else ("#4a6470",)))


@place()
def river_lane(model):
    """What stands still while props/riverside goes by: the road, the water on its left, and far off the hill."""
    model.sheet((-3.3, -0.01, 20), (40, 0, 0), (0, 0, -70), 10, 10, "#6f9460")
    model.sheet((-3.3, 0, 20), (5.3, 0, 0), (0, 0, -70), 4, 30, "#7d7b78")
    model.sheet((-30, -0.5, 20), (26.7, 0, 0), (0, 0, -70), 6, 8, "#4f8590")
    for y in (0.5, 0.9):
        model.box((-3.1, y, -15), (0.04, 0.04, 70), IRON, 0, div=9, solid=False)
    skyline(model, -46, 14, "#8f9ca8", 2, 6, 5, -40, -6, 0.1)
    blob(model, (4, 0, -52), (20, 7, 6), SAGE, 200)
    far_clinic(model, 1, 6.2, -49)


@place()
def crane_square(model):
    """Towers all round. The letters stand on the middle one, 13 m up and 14 m back."""
    model.sheet((-30, 0, 18), (60, 0, 0), (0, 0, -36), 20, 14, PALE_STONE)
    for x in range(-14, 15, 2):
        model.sheet((x, 0.003, 12), (0.03, 0, 0), (0, 0, -26), 1, 4, "#9d9385")
    towers = ((0, 13, 13, -14, "#b9b4a8", "FOUNDATION"), (-12, 9, 17, -12, "#94a5ab", "LIBRARY"), (12, 9, 10, -12, "#c09a82", "CAR PARK"))
    for x, w, h, z, wall, name in towers:
        model.box((x, h / 2, z - 2), (w, h, 4), wall, 0, div=4)
        for column in np.arange(-w / 2 + 1.2, w / 2 - 0.5, 1.75):
            for y in np.arange(5, h - 0.8, 2):
                patch(model, x + column, y, z + 0.02, 1.2, 1.3, "#5a7884")
        patch(model, x, 1.3, z + 0.02, w - 2, 2.6, "#4a6470")
        write(model, f"CRANE {name}", (x, 3.4, z + 0.03), 0.55, CHARCOAL)
    model.tube([(4.9, 13.2, -13.6), (4.9, 10.6, -13.4)], 0.03, CREAM, 4)
    model.box((4.9, 10.55, -13.4), (1.1, 0.1, 0.7), MUSTARD, 0, solid=False)
    for x in (-5, 7.5):
        put(model, "tree", x, 0, -6)
    put(model, "street_lamp", 5.6, 0, -3)


@place()
def clinic_car_park(model):
    """Level 2, open to the sky. Behind the lit window there is a room, whose floor is 7 m up and 14 m back."""
    z, hole = -13, (-1.0, 1.0, 7.5, 9.3)
    model.sheet((-30, 0, 18), (60, 0, 0), (0, 0, -31), 20, 14, ASPHALT)
    pierced_wall(model, 30, 12, z, hole, "#d9d5d0")
    frame(model, z, hole, WHITE)
    patch(model, 0, 8.6, z - 1.9, 6, 4.6, "#f2cf94", "Window_Lit")
    model.lamp((0, 8.6, z + 0.05), 2.6, 1.1, glow=0)
    for side in (-1, 1):
        patch(model, side * 0.85, 8.4, z - 0.2, 0.3, 1.8, "#a99cc4")
    for x in np.arange(-12, 13, 3):
        for y in (2.2, 5.3, 8.4) if x else (2.2, 5.3):
            pane(model, x, y, z, 1.8, 1.7, col=WHITE)
    model.box((0, 0.6, -10.5), (30, 1.2, 0.3), "#a9aaa6", 0, div=3)
    write(model, "2", (-2.4, 0.65, -10.34), 0.7, MUSTARD)
    for x, y, r in ((2.3, 0.5, 0.3), (2.6, 0.85, 0.16)):
        model.lathe((x, y, -10.34), [(r, 0), (0, 0.001)], "#8a8678", 10, axis=(0, 0, 1))
    put(model, "street_lamp", 2.9, 0, -3.2)


@place()
def lookout(model):
    """A lay-by with a bench, above a city without a single light."""
    model.sheet((-20, 0, 12), (40, 0, 0), (0, 0, -15), 16, 8, "#7d7a6a")
    model.sheet((-60, -4, -3), (120, 0, 0), (0, 0, -60), 6, 4, "#4a5f6a")
    model.at(0, -2.6, 0)
    skyline(model, -34, 34, "#56687a", 1.5, 4.6, 5, -34, 34, 0)
    skyline(model, -26, 26, "#43525f", 0.8, 3.0, 9, -26, 26, 0)
    model.at()
    for x in range(-12, 13, 2):
        model.box((x, 0.4, -2.8), (0.1, 0.8, 0.1), IRON, 0, solid=False)
    model.box((0, 0.78, -2.8), (26, 0.07, 0.07), IRON, 0, div=9, solid=False)
    put(model, "bench", 3.4, 0, -1.6)
    put(model, "tree", 7, 0, -2)


@place()
def lights_uphill(model):
    """The hill from its foot, and the road up it, bend after bend, full of headlights."""
    model.sheet((-40, 0, 14), (80, 0, 0), (0, 0, -24), 12, 8, NIGHT_WOOD)
    model.sheet((-40, 0.004, 1.6), (80, 0, 0), (0, 0, -3.2), 30, 3, ASPHALT)
    model.sheet((-50, 0, -10), (100, 0, 0), (0, 12, -30), 12, 8, NIGHT_WOOD)
    far_clinic(model, 0, 12, -41)

    def on_slope(x, share, lift):
        return (x, 12 * share + lift, -10 - 30 * share)

    shares = np.linspace(0.02, 0.98, 150)
    bends = (13 - 8 * shares) * np.sin(shares * 5 * np.pi)
    model.tube([on_slope(x, share, 0) for x, share in zip(bends, shares)], 0.3, ASPHALT, 4)
    for x, share in zip(bends, shares):
        for side in (-0.13, 0.13):
            ball(model, on_slope(x + side, share, 0.5), 0.09, "#fff0c8", 4, "Light")
    random = np.random.RandomState(2)
    for share in random.uniform(0, 1, 150):
        x = random.choice((-1, 1)) * (14.5 - 8 * share + random.uniform(0, 16))
        model.lathe(on_slope(x, share, 0), [(1.0, 0), (0, random.uniform(2.2, 3.6))], "#2c4a40", 5)


@place()
def registry_office(model):
    """Steps, and on them a little rice."""
    model.sheet((-20, 0, 14), (40, 0, 0), (0, 0, -20), 16, 10, PALE_STONE)
    model.box((0, 4, -6), (26, 8, 1), SANDSTONE, 0, div=3)
    for step in range(4):
        model.box((3, 0.08 + step * 0.16, -4.2 - step * 0.25), (5, 0.16, 2.6 - step * 0.5), "#c9c0b0", 0.01, div=2)
    for x in (1.2, 4.8):
        model.cyl((x, 0.6, -4.9), (x, 3.5, -4.9), 0.22, CREAM)
    model.box((3, 3.8, -5), (4.8, 0.65, 1), CREAM, 0.03)
    write(model, "REGISTRY", (3, 3.8, -4.49), 0.34, IRON)
    patch(model, 3, 1.85, -5.48, 1.5, 2.4, "#6e3f3d")
    for x in (-7, -4, -1, 7, 10):
        pane(model, x, 2.2, -5.5, 1.2, 1.9)


@place()
def hill_lane(model):
    """What stands still while props/passing_firs goes by."""
    model.sheet((-40, -0.01, 20), (80, 0, 0), (0, 0, -70), 12, 12, "#55704f")
    model.sheet((-3.2, 0, 20), (6.4, 0, 0), (0, 0, -70), 5, 30, ASPHALT)
    for x in range(-16, 17, 2):
        fir(model, x, -46 + x % 3, 9, snowy=False)

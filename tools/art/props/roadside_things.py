"""What stands along the ring road, and what turns up there."""
from kit.catalogue import prop
from kit.details import ball, blob, patch, ring, spot
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, GLOW, INK, IRON, MUSTARD, PAPER, RUBBER, SAGE, STEEL, TEAL, WHITE
from kit.space import turned

RED = "#c9402f"


@prop()
def toll_booth(model):
    """Whoever keeps it stands at the origin."""
    model.box((0, 0.48, 0.6), (1.5, 0.96, 0.06), WHITE)
    model.box((0, 0.98, 0.66), (1.6, 0.04, 0.26), TEAL)
    model.box((0, 1.2, -0.6), (1.5, 2.4, 0.06), WHITE)
    model.box((0, 2.45, 0), (1.8, 0.14, 1.6), TEAL, 0.04)
    for x in (-0.73, 0.73):
        model.box((x, 0.48, 0), (0.06, 0.96, 1.2), WHITE)
        model.box((x, 1.7, 0.6), (0.05, 1.45, 0.05), WHITE)
    patch(model, 0, 0.62, 0.635, 1.15, 0.3, PAPER)
    write(model, "CAR GREEN LONG", (0, 0.62, 0.64), 0.065, INK)
    model.cyl((0.58, 1, 0.68), (0.58, 1.13, 0.68), 0.06, CORAL, r2=0.08)
    blob(model, (0.58, 1.2, 0.68), (0.12, 0.09, 0.1), SAGE, 60)
    for dx, y in ((-0.06, 1.29), (0.02, 1.33), (0.08, 1.27)):
        ball(model, (0.58 + dx, y, 0.7), 0.04, RED)
    for x in (-0.62, -0.5, -0.38):
        model.cyl((x, 1, 0.7), (x, 1.07, 0.7), 0.035, CREAM, seg=8)


def barrier(model, way):
    model.box((1.1, 0.5, 0), (0.2, 0.8, 0.2), WHITE, 0.02)
    for z in (-0.14, 0.14):
        model.cyl((1.1, 0.1, z - 0.02), (1.1, 0.1, z + 0.02), 0.1, RUBBER)
    joints = [(1.1 + way[0] * k / 3, 0.82 + way[1] * k / 3, 0) for k in range(7)]
    for k in range(6):
        model.cyl(joints[k], joints[k + 1], 0.05, (RED, WHITE)[k % 2], seg=8)


@prop(reach=0.1)
def barrier_down(model):
    barrier(model, (-1, 0))


@prop(reach=0.1)
def barrier_up(model):
    barrier(model, (-0.1, 1))


@prop(ground=False)
def road_marks(model):
    """The broken line and the posts of a road along Z. It repeats after twelve metres."""
    for z in range(-36, 19, 6):
        model.sheet((-2.1, 0.006, z), (0.12, 0, 0), (0, 0, -2.5), 1, 1, CREAM)
        model.box((-5.85, 0.4, z), (0.1, 0.8, 0.1), WHITE, 0, solid=False)
        blob(model, (-7.2, 0.4, z), (0.8, 0.8, 1.1), SAGE, 60)


@prop(ground=False)
def wheel_clamp(model):
    """Fits PropBox."""
    model.cyl((0, 0.08, -0.03), (0, 0.08, 0.03), 0.15, MUSTARD)
    for x, y in ((0, 0.36), (-0.24, -0.06), (0.24, -0.06)):
        model.tube([(0, 0.08, 0), (x, y, 0), (x, y, -0.12)], 0.025, MUSTARD, 5)
    model.box((0, 0.08, 0.04), (0.06, 0.07, 0.03), IRON)


@prop(ground=False)
def driver_cap(model):
    model.cyl((0, -0.07, 0), (0, 0, 0), 0.17, "#6b7076", seg=16)
    model.cyl((0, 0, 0), (0, 0.05, 0), 0.2, "#7d8288", seg=16)
    model.box((0, -0.062, 0.195), (0.24, 0.014, 0.16), CHARCOAL, 0.005, turned("x", 14), mat="Metal")
    patch(model, 0, -0.03, 0.172, 0.13, 0.04, WHITE)
    write(model, "CRANE", (0, -0.03, 0.175), 0.024, INK)


@prop(ground=False)
def police_cap(model):
    model.cyl((0, -0.07, 0), (0, 0, 0), 0.14, "#26414f", seg=16)
    model.cyl((0, 0, 0), (0, 0.045, 0), 0.15, "#2f5266", r2=0.18, seg=16)
    model.box((0, -0.055, 0.16), (0.2, 0.014, 0.13), CHARCOAL, 0.005, turned("x", 14), mat="Metal")
    ball(model, (0, 0.0, 0.15), 0.022, MUSTARD)


@prop(ground=False, reach=0.1)
def sunken_cap(model):
    """The same cap on a head that's too small for it: down over the eyes. A child of the Head bone."""
    model.cyl((0, -0.24, 0), (0, -0.14, 0), 0.225, "#6b7076", seg=16)
    model.cyl((0, -0.14, 0), (0, 0.09, 0), 0.235, "#7d8288", r2=0.26, seg=16)
    model.box((0, -0.24, 0.26), (0.32, 0.014, 0.15), CHARCOAL, 0.006, mat="Metal")
    patch(model, 0, -0.19, 0.228, 0.17, 0.052, WHITE)
    write(model, "CRANE", (0, -0.19, 0.232), 0.031, INK)


@prop()
def chip_van(model):
    model.box((0, 1.35, 0), (3.2, 2.1, 1.6), CREAM, 0.15)
    patch(model, 0, 1.55, 0.81, 2.2, 0.8, GLOW, "Window_Lit")
    model.box((0, 1.1, 0.92), (2.4, 0.05, 0.26), STEEL)
    write(model, "CHIPS", (0, 0.72, 0.81), 0.3, RED)
    for k in range(8):
        model.box((k * 0.32 - 1.12, 2.1, 1.05), (0.32, 0.04, 0.6), (RED, WHITE)[k % 2], 0)
    for x in (-1.1, 1.1):
        model.cyl((x, 0.3, 0.65), (x, 0.3, 0.84), 0.3, RUBBER)


@prop(ground=False)
def chips(model):
    model.cyl((0, 0, 0), (0, 0.13, 0), 0.02, PAPER, r2=0.06, seg=8)
    for k in range(7):
        model.box((k % 3 * 0.028 - 0.028, 0.14 + k % 2 * 0.015, k // 3 * 0.025 - 0.02), (0.014, 0.07, 0.014), "#e8c060", 0)


@prop(reach=0.02)
def yard_litter(model):
    """Leaves and chip paper, over eight metres by four."""
    for k in range(90):
        at = ((k * 1.371) % 8 - 4, 0.008, (k * k * 0.173) % 4 - 2)
        model.box(at, (0.16, 0.008, 0.1), (CORAL, MUSTARD, INK, PAPER)[k % 4], 0, solid=False)


@prop(ground=False)
def road_trees(model):
    """They go with road_marks, and repeat with them."""
    for z in range(-36, 13, 12):
        for x, along in ((7.5, -3), (-8.5, -8)):
            model.cyl((x, 0, z + along), (x, 2.4, z + along), 0.12, "#7a5a48", seg=6)
            blob(model, (x, 3.1, z + along), (1.2, 1.2, 1.2), SAGE, 120)


@prop(reach=0.05)
def plywood_cow(model):
    model.box((0, 0.62, 0), (1.3, 0.6, 0.04), WHITE, 0.019)
    model.box((0.8, 0.88, 0), (0.42, 0.36, 0.04), WHITE, 0.019)
    patch(model, 0.93, 0.8, 0.022, 0.16, 0.16, "#e2a0a8")
    for x, y, size in ((-0.3, 0.7, 0.17), (0.25, 0.52, 0.12), (0.78, 0.95, 0.03)):
        spot(model, (x, y, 0.022), size, CHARCOAL)
    for x in (-0.55, -0.35, 0.35, 0.55):
        model.box((x, 0.17, 0), (0.1, 0.34, 0.04), WHITE, 0)


@prop(ground=False, reach=0.1)
def ghost_sheet(model):
    """Over the back half of the green car, whose origin it shares."""
    model.box((0, 1.25, -1.45), (2.1, 1.75, 1.9), WHITE, 0.25)
    for z in (-1.7, -1.2):
        spot(model, (1.052, 1.55, z), 0.11, CHARCOAL, (1, 0, 0))


@prop(ground=False, reach=0.03)
def wreath(model):
    model.tube(ring((0, 0.3, 0), 0.24), 0.07, "#2f5548")
    for x, y, z in ring((0, 0.3, 0.06), 0.24, 8):
        ball(model, (x, y, z), 0.04, WHITE)


@prop(ground=False, reach=0.05)
def glovebox(model):
    """Open, as a passenger sees it: peppermints, small gloves, papers."""
    model.box((0, 0.2, -0.15), (2.4, 1.6, 0.02), "#8a5c45", 0)
    patch(model, 0, 0.13, -0.138, 0.46, 0.24, "#2a211c")
    model.box((0, 0, -0.02), (0.48, 0.016, 0.26), "#a5714a")
    ball(model, (0, 0.29, -0.135), 0.016, STEEL, mat="Metal")
    patch(model, 0.06, 0.09, -0.13, 0.24, 0.15, PAPER)
    for k in range(2):
        model.box((-0.13 + k * 0.05, 0.018 + k * 0.012, 0), (0.07, 0.014, 0.14), MUSTARD, 0.006)
    for k in range(4):
        ball(model, (0.08 + k * 0.035, 0.022, k % 2 * 0.05), 0.014, WHITE)

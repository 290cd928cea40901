"""What stands on a pavement."""
from kit.catalogue import prop
from kit.details import FORWARD
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, IRON, MUSTARD, WOOD
from kit.space import turned


@prop(reach=0.2)
def cone(model):
    model.box((0, 0.015, 0), (0.36, 0.03, 0.36), "#33363f", 0.01)
    model.lathe((0, 0.03, 0), [(0.135, 0), (0.105, 0.17)], "#c2704c", 14)
    model.lathe((0, 0.03, 0), [(0.105, 0.17), (0.080, 0.31)], "#f6ecd2", 14)
    model.lathe((0, 0.03, 0), [(0.080, 0.31), (0.035, 0.56), (0.02, 0.57), (0, 0.57)], "#c2704c", 14)


@prop(reach=0.3)
def street_lamp(model):
    model.lathe((0, 0, 0), [(0, 0), (0.15, 0), (0.15, 0.10), (0.08, 0.22), (0.055, 0.45), (0.042, 3.4), (0, 3.4)], "#3f4a55", 10)
    model.tube([(0, 3.35, 0), (0, 3.75, 0.08), (0, 3.95, 0.35), (0, 3.92, 0.75)], 0.036, "#3f4a55", 7)
    model.lathe((0, 3.70, 0.80), [(0, 0.24), (0.10, 0.22), (0.20, 0.06), (0.21, 0.0)], "#3f4a55", 12)
    model.lathe((0, 3.70, 0.80), [(0, -0.05), (0.14, -0.03), (0.19, 0.01)], "#ffdf9a", 12, "Light")
    model.mark("LightPoint", (0, 3.60, 0.80))
    model.lamp((0, 3.55, 0.80), 6.2, 1.9, "#ffb266", 1.1)


@prop(reach=0.25)
def bench(model):
    for x in (-0.62, 0.62):
        model.tube([(x, 0, 0.22), (x, 0.42, 0.18), (x, 0.45, -0.16), (x, 0.86, -0.27)], 0.020, IRON, 6)
        model.tube([(x, 0, -0.24), (x, 0.44, -0.14)], 0.020, IRON, 6)
    for z in (0.16, 0.05, -0.06):
        model.box((0, 0.455, z), (1.56, 0.030, 0.092), WOOD, 0.010)
    for y, z in ((0.60, -0.215), (0.74, -0.250)):
        model.box((0, y, z), (1.56, 0.095, 0.028), WOOD, 0.010, turned("x", 14))
    model.mark("Seat0", (-0.4, 0, 0.04))
    model.mark("Seat1", (0.4, 0, 0.04))


@prop(reach=0.2)
def bin(model):
    model.lathe(
        (0, 0, 0),
        [(0, 0.03), (0.20, 0.03), (0.235, 0.08), (0.25, 0.74), (0.265, 0.76), (0.265, 0.80), (0.22, 0.82), (0.21, 0.78), (0, 0.70)],
        "#4f7a68",
        14,
    )
    for y in (0.22, 0.56):
        model.lathe((0, y, 0), [(0.245, 0), (0.256, 0.01), (0.256, 0.03), (0.247, 0.04)], "#3d6153", 14)


@prop(reach=0.2)
def hydrant(model):
    model.lathe(
        (0, 0, 0),
        [(0, 0), (0.15, 0), (0.15, 0.05), (0.10, 0.07), (0.10, 0.48), (0.13, 0.50), (0.13, 0.54), (0.10, 0.62), (0.04, 0.67), (0, 0.68)],
        CORAL,
        12,
    )
    for s in (-1, 1):
        model.cyl((s * 0.08, 0.38, 0), (s * 0.17, 0.38, 0), 0.05, MUSTARD, seg=9)


@prop(reach=0.2)
def postbox(model):
    model.box((0, 0.55, 0), (0.42, 0.92, 0.36), "#4a6468", 0.05)
    model.cyl((-0.20, 1.0, 0), (0.20, 1.0, 0), 0.175, "#4a6468", seg=16)
    model.box((0, 0.90, 0.185), (0.28, 0.035, 0.012), "#25262e", 0.004)
    model.box((0, 0.66, 0.183), (0.22, 0.16, 0.006), CREAM, 0.002)
    for x in (-1, 1):
        for z in (-1, 1):
            model.box((x * 0.16, 0.05, z * 0.13), (0.05, 0.10, 0.05), IRON, 0.005)


@prop(ground=False, reach=0.06)
def parking_meter(model):
    """A twin-head of 1957 on the stump of its pole. Fits PropBox."""
    model.cyl((0, -0.06, 0), (0, 0.10, 0), 0.035, IRON)
    model.box((0, 0.10, 0), (0.32, 0.06, 0.09), "#7d8a8c", 0.02, mat="Metal")
    for x in (-0.095, 0.095):
        model.box((x, 0.20, 0), (0.14, 0.17, 0.10), "#97a5a6", 0.025, mat="Metal")
        model.cyl((x, 0.30, -0.053), (x, 0.30, 0.053), 0.088, "#a9b6b5", seg=16, mat="Metal")
        model.lathe((x, 0.305, 0.054), [(0.068, 0), (0, 0.001)], "#f6efe2", 16, axis=FORWARD)
        model.box((x, 0.315, 0.056), (0.118, 0.036, 0.002), "#c9402f", 0, solid=False)
        write(model, "EXPIRED", (x, 0.315, 0.058), 0.0155, "#ffffff")
        model.box((x - 0.03, 0.18, 0.051), (0.008, 0.04, 0.004), CHARCOAL, 0, solid=False)
        model.cyl((x + 0.025, 0.18, 0.05), (x + 0.025, 0.18, 0.07), 0.018, MUSTARD, seg=8, mat="Metal")

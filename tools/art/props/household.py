"""What comes into flat 5A once people begin to visit."""
from kit.catalogue import prop
from kit.details import ball, blob, legs, pillow
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, CREAM, CRUST, DARKWOOD, PALE_STONE, SAGE, STEEL, TEAL, WALNUT, WHITE, WOOD


@prop(reach=0.05)
def potato(model):
    blob(model, (0, 0.04, 0), (0.062, 0.04, 0.045), "#b08a55")
    for x, y in ((-0.02, 0.055), (0.025, 0.04)):
        ball(model, (x, y, 0.039), 0.005, DARKWOOD, 5)


@prop(reach=0.05)
def square_potato(model):
    model.box((0, 0.025, 0), (0.052, 0.05, 0.05), "#f0dc9c", 0.005)
    model.tube([(0.05, 0.006, 0.03), (0.09, 0.012, 0.05), (0.11, 0.006, 0.01), (0.08, 0.01, -0.02)], 0.007, "#b08a55", 4)


@prop(reach=0.1)
def green_pipe(model):
    """From floor to ceiling."""
    model.cyl((0, 0, 0), (0, 4.6, 0), 0.04, SAGE, seg=9)
    for y in (0.3, 1.25, 2.2):
        model.cyl((0, y, 0), (0, y + 0.07, 0), 0.055, "#46704e", seg=9)


@prop(ground=False, reach=0.05)
def furled_umbrella(model):
    """Lying along z, to go under an arm."""
    model.cyl((0, 0, -0.4), (0, 0, 0.25), 0.008, WHITE, r2=0.035, seg=7)
    model.tube([(0, 0, 0.25), (0, 0, 0.4), (0, -0.04, 0.44), (0, -0.08, 0.4)], 0.011, WALNUT, 6)


@prop(reach=0.3)
def cot(model):
    """Shelf number four of the warehouse, with four sides. A baby lies at 0.62."""
    legs(model, 0.9, 0.5, 0.55, WALNUT, 0.06)
    for z, height in ((-0.27, 0.3), (0.27, 0.19)):
        model.box((0, 0.5 + height / 2, z), (1.0, height, 0.035), "#c9a173", 0.015)
    for x in (-0.49, 0.49):
        model.box((x, 0.65, 0), (0.035, 0.3, 0.55), "#c9a173", 0.015)
    model.box((0, 0.57, 0), (0.94, 0.1, 0.5), WHITE, 0.03)
    pillow(model, (-0.3, 0.63, 0), (0.2, 0.04, 0.3), "#f3d9a4")
    model.box((0, 0.595, 0.29), (0.15, 0.15, 0.006), CREAM, 0)
    write(model, "4", (0, 0.595, 0.296), 0.1, CHARCOAL)


@prop(reach=0.15)
def planks(model):
    for i in range(4):
        model.box((0.05 * i - 0.07, 0.02 + 0.037 * i, 0.03 * (i % 2)), (1.1, 0.035, 0.28), "#c9a173" if i % 2 else WOOD, 0.008)
    write(model, "4", (0, 0.152, 0.03), 0.12, CHARCOAL, up=(0, 0, -1))


@prop(reach=0.2)
def suitcase(model):
    model.box((0, 0.23, 0), (0.62, 0.46, 0.22), "#7a4f38", 0.03)
    for x in (-0.19, 0.19):
        model.box((x, 0.23, 0), (0.04, 0.468, 0.228), DARKWOOD, 0.02)
        model.box((x, 0.36, 0.116), (0.05, 0.04, 0.008), BRASS, 0)
    model.tube([(-0.07, 0.46, 0), (-0.05, 0.51, 0), (0.05, 0.51, 0), (0.07, 0.46, 0)], 0.011, CHARCOAL, 5)


@prop(reach=0.1)
def bust(model):
    """A gentleman without a nose."""
    model.lathe((0, 0, 0), [(0, 0), (0.09, 0), (0.09, 0.03), (0.04, 0.06), (0.04, 0.22), (0, 0.22)], PALE_STONE, 10)
    blob(model, (0, 0.13, 0), (0.15, 0.07, 0.08), "#ded6c6")
    blob(model, (0, 0.3, 0), (0.08, 0.1, 0.088), "#ded6c6", 140)
    blob(model, (0, 0.345, -0.015), (0.088, 0.068, 0.09), PALE_STONE)
    for x, y in ((-0.03, 0.31), (0.03, 0.31), (0, 0.28)):
        ball(model, (x, y, 0.08), 0.009, "#8d8578", 5)


@prop(reach=0.03)
def fork(model, color=STEEL, mat="Metal"):
    model.box((0, 0.004, 0.04), (0.014, 0.005, 0.13), color, 0.002, mat=mat)
    model.box((0, 0.004, -0.03), (0.034, 0.005, 0.02), color, 0.002, mat=mat)
    for x in (-0.0145, -0.005, 0.005, 0.0145):
        model.box((x, 0.004, -0.062), (0.005, 0.004, 0.05), color, 0, mat=mat)


@prop(reach=0.03)
def wooden_fork(model):
    """From the chip van."""
    fork(model, "#d9b27c", "Prop")


@prop(reach=0.05)
def baby_bottle(model):
    model.lathe((0, -0.05, 0), [(0, 0), (0.028, 0), (0.028, 0.11), (0, 0.11)], WHITE, 9)
    model.lathe((0, 0.06, 0), [(0.03, 0), (0.03, 0.018), (0, 0.018)], TEAL, 9)
    model.lathe((0, 0.078, 0), [(0.018, 0), (0.007, 0.018), (0, 0.036)], CRUST, 7)

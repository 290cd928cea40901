"""Lamps and lights."""
from kit.catalogue import prop
from kit.details import upright_disc, wall_disc
from kit.palette import BRASS, CHARCOAL, DARKWOOD, IRON
from kit.rooms import pendant


@prop(reach=0.2)
def floor_lamp(model):
    model.lathe((0, 0, 0), [(0, 0), (0.14, 0), (0.14, 0.014), (0.02, 0.030), (0, 0.030)], DARKWOOD, 14)
    model.cyl((0, 0.02, 0), (0, 1.45, 0), 0.012, DARKWOOD, seg=8)
    model.lathe((0, 1.36, 0), [(0.19, 0), (0.13, 0.28)], "#f3d9a4", 16, "Light")
    model.lathe((0, 1.361, 0), [(0.127, 0.278), (0.187, 0.002)], "#f8e6bf", 16, "Light")
    model.lamp((0, 1.48, 0.05), 3.6, 1.6, "#ffb469", 0.9)


@prop(ground=False, reach=0.05)
def wall_lantern(model):
    model.lathe((0, -0.14, 0), [(0, 0), (0.09, 0.03), (0.13, 0.14), (0.09, 0.25), (0, 0.28)], "#ffe6b0", 12, "Light")
    model.lathe((0, 0.11, 0), [(0.09, 0), (0.03, 0.06), (0, 0.07)], BRASS, 10, "Metal")


@prop(reach=0.15)
def red_light(model):
    model.cyl((0, 0, 0), (0, 2.0, 0), 0.045, IRON, seg=8)
    model.box((0, 2.25, 0), (0.26, 0.7, 0.2), CHARCOAL, 0.04)
    for y, col, mat in ((2.46, "#ff4a32", "Screen"), (2.25, "#5a4a2a", "Prop"), (2.04, "#27463a", "Prop")):
        wall_disc(model, (0, y, 0.102), 0.08, col, mat)


@prop(ground=False, reach=0.3)
def work_lamp(model):
    """Hangs low from a high roof; the origin is its bulb."""
    pendant(model, 0, 0, 0, 4.6, CHARCOAL, 0.26, 3.4, 2.0)


@prop(ground=False, reach=0.01)
def alarm_lamp(model):
    """Covers an incubator's StatusLight with a red one."""
    model.lathe((0, -0.032, 0), [(0, 0), (0.033, 0), (0.033, 0.046), (0, 0.064)], "#ff2a1e", 10, "Light")


@prop(ground=False, reach=0.03)
def torch(model):
    """Shines along +Z; the origin is the grip."""
    model.lathe((0, 0, -0.07), [(0, 0), (0.02, 0), (0.02, 0.16), (0.038, 0.20), (0.038, 0.22)], CHARCOAL, 10, axis=(0, 0, 1))
    upright_disc(model, (0, 0, 0.149), 0.036, "#fff6d8", "Light", 10)


@prop(ground=False, reach=0.1)
def cable_lamp(model):
    """Hangs 1.9 m below its origin. Hide Bulb when it is out."""
    model.cyl((0, -1.74, 0), (0, 0, 0), 0.008, CHARCOAL, seg=4, solid=False)
    model.lathe((0, -1.88, 0), [(0.24, 0), (0.21, 0.03), (0.05, 0.15), (0, 0.17)], "#3d5a56", 16)
    model.part_node("Bulb", (0, -1.9, 0))
    model.lathe((0, -1.96, 0), [(0, 0), (0.04, 0.015), (0.055, 0.05), (0.03, 0.11)], "#fff0c4", 10, "Light")

"""What people carry and sit on while the lights are out."""
from kit.catalogue import prop
from kit.details import ball, patch
from kit.palette import BRASS, CHARCOAL, CREAM, CRUST, GLOW, IRON, MUSTARD, STEEL


@prop(reach=0.05)
def candle(model):
    model.lathe((0, 0, 0), [(0, 0), (0.04, 0), (0.06, 0.014), (0, 0.012)], BRASS, 10, "Metal")
    model.cyl((0, 0.01, 0), (0, 0.13, 0), 0.017, CREAM, seg=8)
    model.part_node("Flame", (0, 0.135, 0))
    model.lathe((0, 0.135, 0), [(0, 0), (0.013, 0.016), (0, 0.055)], GLOW, 7, "Light")
    model.part_node(None, (0, 0, 0))


@prop(reach=0.25)
def fuse_box(model):
    """As high as a chair; a sitter shares its origin."""
    model.box((0, 0.23, -0.02), (0.72, 0.46, 0.42), "#6f8480", 0.02)
    model.box((0.22, 0.25, 0.195), (0.24, 0.34, 0.012), "#5d726f", 0.004)
    model.lathe((0.22, 0.28, 0.204), [(0.08, 0), (0, 0.001)], MUSTARD, 3, axis=(0, 0, 1))
    model.tube([(-0.36, 0.2, 0.1), (-0.5, 0.05, 0.2), (-0.8, 0.015, 0.05), (-1.1, 0.015, -0.3)], 0.015, CHARCOAL)


@prop(ground=False, reach=0.05)
def soldered_toast(model):
    """A slice on a soldering iron, for a hand."""
    model.cyl((0, -0.05, 0), (0, 0.06, 0), 0.016, "#c4553f", seg=7)
    model.cyl((0, 0.06, 0), (0, 0.17, 0), 0.005, STEEL, seg=5)
    model.box((0, 0.2, 0), (0.11, 0.11, 0.016), CRUST, 0.007)
    patch(model, 0, 0.2, 0.009, 0.08, 0.08, "#7a4a2a")


@prop(ground=False, reach=0.05)
def saucepan_hat(model):
    """Upside down, with a torch tied to it; for the grip "head"."""
    model.lathe((0, -0.04, 0), [(0.165, 0), (0.155, 0.01), (0.15, 0.13), (0, 0.135)], STEEL, 14, "Metal")
    model.box((0.25, -0.025, -0.05), (0.22, 0.018, 0.035), CHARCOAL, 0.006)
    model.cyl((0, 0.125, -0.08), (0, 0.125, 0.14), 0.025, IRON, r2=0.036, seg=8)
    ball(model, (0, 0.125, 0.135), 0.03, GLOW, mat="Light")

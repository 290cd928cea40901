"""Swann's party, as the staff sees it."""
from kit.catalogue import prop
from kit.details import ball, blob
from kit.palette import CRUST, ROSE, SAGE, STEEL


@prop(ground=False)
def glass_tray(model):
    model.cyl((0, 0, 0), (0, 0.012, 0), 0.19, STEEL, seg=16, mat="Metal")
    for k in range(8):
        x, z = k % 3 * 0.1 - 0.1, k // 3 * 0.1 - 0.1
        model.lathe((x, 0.012, z), [(0.02, 0), (0.004, 0.008), (0.004, 0.06), (0.022, 0.09), (0.022, 0.14), (0, 0.14)], "#f2dfa0", 6)


@prop(ground=False, reach=0.02)
def raised_glass(model):
    """What a toast is drunk from."""
    model.lathe((0, 0, 0), [(0, 0), (0.034, 0), (0.034, 0.004), (0.005, 0.01), (0.005, 0.085), (0.03, 0.115), (0.034, 0.17)], "#dfe9ea", 12)
    model.lathe((0, 0.1, 0), [(0, 0.002), (0.03, 0.018), (0.035, 0.05), (0, 0.05)], "#f2dfa0", 12)


@prop(ground=False)
def canapes(model):
    model.box((0, 0, 0), (0.44, 0.012, 0.3), STEEL, 0.004, mat="Metal")
    for k in range(15):
        x, z = k % 5 * 0.08 - 0.16, k // 5 * 0.09 - 0.09
        model.box((x, 0.02, z), (0.05, 0.025, 0.05), CRUST, 0)
        ball(model, (x, 0.042, z), 0.015, ROSE if k % 3 else SAGE, 5)


@prop()
def box_hedge(model):
    for k in range(7):
        blob(model, (k * 0.6 - 1.8, 0.65, 0), (0.5, 0.8, 0.4), "#4f7a58", 90)

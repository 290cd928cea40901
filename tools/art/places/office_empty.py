"""Kindly Collections, cleared out."""
from kit.catalogue import place
from kit.palette import CHARCOAL, IRON, STEEL
from kit.rooms import room, wall_window
from kit.staging import stage


@place()
def office_empty(model):
    """Kindly Collections: forty screens, no people, a pale patch where a desk was."""
    w, d = 9.0, 7.0
    room(model, w, d, 5.8, "#7d9490", "#6f7f80", skirt="#546868")
    b = -d / 2
    for x in (-3.0, 0, 3.0):
        wall_window(model, x, 2.35, 2.3, 2.1, b)
    for r, z in enumerate((-2.45, -1.15)):
        for x in (-3.15, -1.55, 1.55, 3.15) if r else (-3.2, -1.6, 0, 1.6, 3.2):
            model.box((x, 0.73, z), (1.40, 0.04, 0.70), "#d3c8b0", 0.008, div=2)
            model.box((x, 1.0, z - 0.36), (1.44, 0.56, 0.03), "#a9bab4", 0.008, div=2)
            for s in (-1, 1):
                model.box((x + s * 0.66, 0.36, z), (0.04, 0.72, 0.60), "#8a9a98", 0.006, div=3)
            model.box((x, 1.06, z - 0.14), (0.56, 0.36, 0.03), CHARCOAL, 0.01, div=3)
            model.box((x, 1.06, z - 0.123), (0.51, 0.31, 0.003), "#f2c56a", 0, mat="Screen", solid=False)  # Penny on every screen
            model.lathe((x, 1.06, z - 0.120), [(0.075, 0), (0, 0.001)], "#fff0c4", 12, "Screen", axis=(0, 0, 1))
            model.box((x, 0.84, z - 0.15), (0.04, 0.16, 0.025), IRON, 0, solid=False)
            model.box((x, 0.757, z + 0.12), (0.36, 0.012, 0.12), "#eef0ea", 0.003, solid=False)
            model.box((x, 0.47, z + 0.62), (0.42, 0.06, 0.42), "#4b6468", 0.025)
            model.box((x, 0.82, z + 0.83), (0.40, 0.46, 0.05), "#4b6468", 0.022)
            model.cyl((x, 0.05, z + 0.62), (x, 0.45, z + 0.62), 0.03, IRON, seg=6)
            model.lathe((x, 0, z + 0.62), [(0, 0.03), (0.24, 0.03), (0.24, 0.05), (0, 0.08)], IRON, 5)
    model.box((0, 0.003, -1.0), (1.46, 0.004, 0.80), "#85928f", 0, solid=False)  # where the desk stood
    for x in (-2.4, 0, 2.4):
        for z in (-2.2, -0.2):
            model.box((x, 3.55, z), (1.7, 0.05, 0.20), "#eef4e6", 0.01, mat="Light")
            model.cyl((x - 0.6, 3.58, z), (x - 0.6, 4.6, z), 0.005, STEEL, seg=3, solid=False)
            model.cyl((x + 0.6, 3.58, z), (x + 0.6, 4.6, z), 0.005, STEEL, seg=3, solid=False)
    for x in (-1.6, 1.6):
        model.lamp((x, 3.2, -1.0), 5.0, 1.0, "#ffe6c0", 0)
    stage(model, (-0.45, 0, 0.95, 14), (1.0, 0, 0.5, -40), (-1.7, 0, 0.2, 40), cam=(0, 1.55, 6.2), to=(0, 1.75, 0))

"""A corridor of the hospital."""
from kit.catalogue import place
from kit.palette import CREAM, STEEL
from kit.rooms import room
from kit.staging import put, stage


@place()
def hospital_corridor(model):
    """Long corridor towards the ward's glass doors."""
    w, d = 4.6, 11.0
    room(model, w, d, 4.6, "#6f9490", "#a9b8b0", tiles="#97aaa3", skirt="#46696a")
    b = -d / 2
    for s in (-1, 1):
        model.box((s * (w / 2 - 0.02), 1.05, 0), (0.04, 0.10, d), "#c9bfa8", 0.01, div=1.2, solid=False)
        for z in (-3.9, -1.5, 1.1):
            model.box((s * (w / 2 - 0.01), 1.07, z), (0.04, 2.14, 1.04), CREAM, 0.01, div=2)
            model.box((s * (w / 2 - 0.035), 1.05, z), (0.03, 2.04, 0.90), "#4f7a7a" if s > 0 else "#8a7a68", 0.008, div=2, solid=False)
            model.box((s * (w / 2 - 0.055), 1.55, z), (0.01, 0.50, 0.22), "#f0c98a", 0, mat="Window_Lit", solid=False)
    model.box((0, 1.30, b + 0.05), (2.9, 2.60, 0.08), CREAM, 0.01)
    for s in (-1, 1):
        model.box((s * 0.68, 1.25, b + 0.10), (1.26, 2.42, 0.05), "#4f7a7a", 0.01)
        model.box((s * 0.68, 1.55, b + 0.13), (0.90, 1.35, 0.02), "#f2cf94", 0, mat="Window_Lit", solid=False)
        model.box((s * 0.14, 1.05, b + 0.15), (0.04, 0.50, 0.04), STEEL, 0.01, mat="Metal")
    model.box((0, 2.95, b + 0.10), (1.5, 0.36, 0.10), "#5d8a63", 0.02, mat="Prop")
    model.lathe((-0.45, 2.95, b + 0.16), [(0.10, 0), (0, 0.001)], CREAM, 14, axis=(0, 0, 1))
    model.box((0.15, 2.98, b + 0.16), (0.60, 0.04, 0.004), CREAM, 0, solid=False)
    model.box((0.05, 2.90, b + 0.16), (0.40, 0.04, 0.004), CREAM, 0, solid=False)
    model.box((0, 3.62, 0), (w, 0.10, d), "#8fa39c", 0, div=1.0)
    for z in (-3.6, -0.9, 1.8):
        model.box((0, 3.55, z), (1.1, 0.06, 0.34), "#fff0d8", 0.02, mat="Light")
    model.lamp((0, 3.1, -3.2), 5.0, 1.2, "#ffe2b8", 0)
    model.lamp((0, 3.1, 0.6), 5.0, 0.9, "#ffe2b8", 0)
    put(model, "bench", -1.85, 0, -0.55, 90)
    put(model, "plant", 1.90, 0, -3.0)
    put(model, "drip_stand", 1.80, 0, -0.35)
    stage(model, (-0.55, 0, 1.1, 34), (0.62, 0, 0.85, -32), (0, 0, -1.6, 0), cam=(0, 1.5, 6.9), to=(0, 1.72, 0))
    model.mark("Door", (0, 0, b + 0.6))

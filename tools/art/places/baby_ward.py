"""The ward of the glass boxes."""
from kit.catalogue import place, prop_named
from kit.details import panel
from kit.palette import CREAM, MUSTARD, SAGE, TEAL
from kit.rooms import curtain, room, wall_window
from kit.staging import put, stage


@place()
def baby_ward(model):
    """The ward at night: Bed 4 by the window, an incubator that breathes with light."""
    w, d = 7.0, 4.6
    room(model, w, d, 4.6, "#5f8583", "#93a8a3", tiles="#84a09b", skirt="#46696a")
    b = -d / 2
    panel(model, w, 1, b, "#49706f", 1.10)
    wall_window(model, 1.30, 2.10, 1.9, 1.7, b)
    curtain(model, 0.14, 2.05, 0.34, 2.1, b + 0.12, "#c9bfa8")
    curtain(model, 2.46, 2.05, 0.34, 2.1, b + 0.12, "#c9bfa8")
    put(model, "incubator", 0.35, 0, -0.72, 0)
    put(model, "incubator", -1.60, 0, b + 0.62, 0)
    put(model, "incubator", 2.9, 0, b + 0.62, 0)
    model.at(0.35, 0.965, -0.70, 90)
    prop_named("baby_wired")(model)
    model.part_node(None, (0, 0, 0))
    model.at()
    model.box((-1.5, 1.95, b + 0.04), (1.7, 0.18, 0.08), "#c9d8d2", 0.015)
    for i in range(5):
        model.box((-2.1 + i * 0.3, 1.95, b + 0.085), (0.10, 0.10, 0.012), (TEAL, CREAM, SAGE, CREAM, MUSTARD)[i], 0.004, solid=False)
    model.box((-1.5, 2.42, b + 0.10), (1.3, 0.08, 0.14), "#ffe9c4", 0.02, mat="Light")
    model.lamp((-1.5, 2.30, b + 0.45), 3.8, 1.0, "#ffd9a4", 0.9)
    put(model, "drip_stand", -0.72, 0, b + 0.50)
    put(model, "chair", 1.55, 0, -0.35, -70)
    for i, (x, c) in enumerate(((-2.45, CREAM), (-0.55, "#9cc0b4"), (0.10, "#d9b98a"))):  # paper stars and clouds over the beds
        model.cyl((x, 2.6 + 0.2 * (i % 2), -1.1), (x, 4.6, -1.1), 0.004, CREAM, seg=3, solid=False)
        model.lathe((x, 2.5 + 0.2 * (i % 2), -1.1), [(0, -0.09), (0.09, 0), (0, 0.09)], c, 6)
    model.lamp((0.35, 1.20, -0.45), 2.6, 1.5, "#ffcf94", 0.0)
    stage(model, (-0.62, 0, 0.35, 30), (1.15, 0, 0.30, -35), (2.0, 0, -0.2, -50))
    model.mark("Door", (-3.2, 0, 1.2))

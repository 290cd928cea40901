"""The stairwell, with Mrs. Pim's door 2B."""
from kit.catalogue import place
from kit.details import panel
from kit.palette import CHARCOAL, CREAM, DARKWOOD, IRON, MUSTARD, TEAL, WALNUT, WOOD
from kit.rooms import pendant, room, wall_window
from kit.space import V, turned
from kit.staging import put, stage


@place()
def stairwell(model):
    """Second floor: Mrs. Pim's door, the way up to 5A."""
    w, d = 6.4, 4.0
    room(model, w, d, 4.6, "#5c7472", "#8d7f72", tiles="#a5968a", skirt=DARKWOOD)
    b = -d / 2
    panel(model, w, 0, b, "#45605f", 1.15)
    model.at(-0.95, 0, b + 0.02)
    model.box((0, 1.10, 0.0), (1.30, 2.34, 0.05), CREAM, 0.01)
    model.box((0, 1.08, 0.032), (1.02, 2.16, 0.02), "#ffcf8a", 0, mat="Window_Lit", solid=False)  # light from her kitchen
    model.box((-0.20, 0.86, 0.045), (0.36, 0.50, 0.01), "#c98f5c", 0, mat="Window_Lit", solid=False)
    model.box((0.14, 1.55, 0.045), (0.46, 0.05, 0.01), "#a0683f", 0, mat="Window_Lit", solid=False)
    for i in range(4):
        model.box((-0.02 + i * 0.10, 1.62, 0.045), (0.07, 0.10, 0.01), ("#7a2f45", "#b5653f")[i % 2], 0, mat="Window_Lit", solid=False)
    model.at(-0.95, 0, b + 0.02)
    model.part_node("Leaf", (-0.50, 0, 0.06))
    R = turned("y", -62)
    for c, s, col in (
        ((0.50, 1.08, 0), (1.0, 2.12, 0.05), TEAL),
        ((0.50, 1.52, 0.030), (0.66, 0.80, 0.014), "#356365"),
        ((0.50, 0.55, 0.030), (0.66, 0.66, 0.014), "#356365"),
        ((0.50, 1.78, 0.042), (0.17, 0.11, 0.012), "#d9b25c"),
    ):
        model.box(R @ V(*c) + V(-0.50, 0, 0.06), s, col, 0.006, R, solid=False)
    p = R @ V(0.90, 1.02, 0.05) + V(-0.50, 0, 0.06)
    model.lathe(p, [(0, -0.02), (0.03, -0.02), (0.035, 0.02), (0, 0.035)], MUSTARD, 9, "Metal")
    model.part_node(None, (0, 0, 0))
    model.at()
    model.lamp((-0.95, 1.5, b + 0.55), 3.6, 1.7, glow=0)
    model.box((-0.95, 0.012, b + 0.62), (1.0, 0.024, 0.55), "#7a5a48", 0.008)
    # stairs up to the right, along the back wall
    n, x0, run, rise = 11, 0.45, 0.27, 0.172
    for i in range(n):
        x, h = x0 + (i + 0.5) * run, (i + 1) * rise
        model.box((x, h / 2, b + 0.62), (run + 0.002, h, 1.16), "#7d8785" if i != 3 else "#94907f", 0.008, div=1.4)
        model.box((x - 0.012, h + 0.010, b + 0.62), (run + 0.03, 0.022, 1.20), "#a9a698", 0.006, solid=False)
        model.cyl((x, h, b + 1.18), (x, h + 0.86, b + 1.18), 0.012, IRON, seg=5, solid=False)
    model.tube([(x0 - 0.02, 0.98, b + 1.18), (x0 + 0.12, rise + 0.88, b + 1.18), (x0 + n * run, n * rise + 0.90, b + 1.18)], 0.030, WOOD, 7)
    model.cyl((x0 - 0.02, 0, b + 1.18), (x0 - 0.02, 1.06, b + 1.18), 0.045, WALNUT, seg=9)
    model.lathe((x0 - 0.02, 1.06, b + 1.18), [(0.03, 0), (0.06, 0.05), (0.03, 0.10), (0, 0.105)], WOOD, 9)
    put(model, "plant", -2.25, 0, b + 0.42)
    model.box((-2.2, 1.72, b + 0.02), (0.62, 0.80, 0.03), DARKWOOD, 0.008)  # letter boxes
    for i in range(6):
        model.box((-2.34 + 0.28 * (i % 2), 1.96 - 0.24 * (i // 2), b + 0.045), (0.25, 0.20, 0.03), "#a9b3ac", 0.006, solid=False)
        model.box((-2.34 + 0.28 * (i % 2), 1.99 - 0.24 * (i // 2), b + 0.063), (0.15, 0.016, 0.006), CHARCOAL, 0, solid=False)
    wall_window(model, 1.55, 3.35, 1.5, 1.4, b)
    pendant(model, -0.2, 3.05, -0.3, 4.6, CREAM, 0.20, 5.0, 1.1)
    stage(model, (0.42, 0, 0.75, -38), (-0.88, 0, -0.62, 22), (1.2, 0, 1.0, -60))
    model.mark("Door", (-0.95, 0, b + 0.3))

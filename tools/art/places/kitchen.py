"""The kitchen of flat 5A."""
from kit.catalogue import place
from kit.palette import CHARCOAL, CORAL, CREAM, IRON, MUSTARD, WALNUT
from kit.rooms import room, wall_window
from kit.staging import put


def fittings(model):
    """All but the table and its chairs."""
    w, d = 5.2, 4.0
    room(model, w, d, 2.75, "#6c8a80", "#d8cbb4", tiles="#b98f7a")
    b = -d / 2
    put(model, "stove", -0.55, 0, b + 0.34)
    put(model, "fridge", 1.75, 0, b + 0.36)
    for x in (-1.02, -0.08):
        model.box((x, 1.95, b + 0.17), (0.88, 0.62, 0.33), CREAM, 0.012)
        model.box((x, 1.95, b + 0.340), (0.80, 0.54, 0.014), "#d8cbb4", 0.005)
    wall_window(model, 0.95, 1.65, 0.8, 0.95, b)
    model.cyl((0.1, 2.0, 0.55), (0.1, 4.6, 0.55), 0.008, IRON, seg=5)
    model.lathe((0.1, 1.80, 0.55), [(0.24, 0), (0.05, 0.20), (0, 0.21)], CORAL, 14)
    model.lathe((0.1, 1.80, 0.55), [(0, 0.03), (0.09, 0.0)], "#ffe6b0", 10, "Light")
    model.lamp((0.1, 1.72, 0.55), 4.6, 1.7, "#ffb469", 0.8)
    model.box((-1.95, 1.62, b + 0.13), (0.80, 0.04, 0.24), WALNUT, 0.008)  # six jars of plum jam; hide JamJars when they are gone
    model.part_node("JamJars", (-1.95, 1.64, b + 0.13))
    for i in range(6):
        x = -2.27 + i * 0.128
        model.lathe((x, 1.64, b + 0.13), [(0, 0), (0.044, 0), (0.048, 0.01), (0.048, 0.10), (0.038, 0.115), (0, 0.115)], "#6b2f45", 8)
        model.lathe((x, 1.755, b + 0.13), [(0.042, 0), (0.042, 0.02), (0, 0.021)], MUSTARD, 8)
    model.part_node(None, (0, 0, 0))
    model.lathe((-2.34, 2.45, b + 0.02), [(0.21, 0), (0.21, 0.03), (0.18, 0.035)], WALNUT, 20, axis=(0, 0, 1))
    model.lathe((-2.34, 2.45, b + 0.05), [(0.18, 0), (0, 0.001)], CREAM, 20, axis=(0, 0, 1))
    model.box((-2.34, 2.50, b + 0.056), (0.016, 0.11, 0.003), CHARCOAL, 0, solid=False)
    model.box((-2.30, 2.45, b + 0.056), (0.085, 0.016, 0.003), CHARCOAL, 0, solid=False)


@place()
def kitchen(model):
    fittings(model)
    put(model, "table", 0.1, 0, 0.55)
    for x, z, t in ((-0.45, -0.05, 0), (0.65, -0.05, 0), (0.1, 1.25, 180)):
        put(model, "chair", x, 0, z, t)
    model.mark("HeroStand", (-0.95, 0, 0.55), 30)
    model.mark("Stand1", (1.15, 0, 0.10), -30)
    model.camera((0.1, 1.5, 6.0), (0.1, 1.66, 0))


@place()
def kitchen_for_all(model):
    """On the last morning: three tables under one cloth. There are not enough chairs."""
    fittings(model)
    model.box((0.1, 0.63, 0.6), (3.5, 0.26, 0.8), "#efe2c8", 0.015)
    for x in (-1.55, -0.45, 0.65, 1.75):
        for z in (0.3, 0.9):
            model.box((x, 0.25, z), (0.05, 0.5, 0.05), WALNUT, 0)
    for k in range(5):
        put(model, "chair", k * 0.7 - 1.3, 0, -0.05)

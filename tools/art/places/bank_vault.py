"""The vault of Harbour and Thrift."""
from kit.catalogue import place
from kit.details import FORWARD, legs
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, IRON, STEEL
from kit.rooms import room


@place()
def bank_vault(model):
    """A wall of deposit boxes. Number six stands open, and its drawer lies on the table."""
    w, d = 5.0, 3.0
    room(model, w, d, 4.6, "#3d5054", "#66726f", tiles="#5a6664", skirt=None)
    b = -d / 2
    for i in range(11):
        for j in range(10):
            x, y = (i - 5) * 0.44, 0.3 + j * 0.33
            six = (i, j) == (6, 4)
            model.box(
                (x, y, b + 0.02), (0.41, 0.30, 0.04), "#141c1e" if six else ("#8d9a98", "#7f8d8c")[(i + j) % 2], 0, solid=False, back=False
            )
            if not six:
                model.lathe((x, y, b + 0.041), [(0.026, 0), (0, 0.012)], BRASS, 6, "Metal", axis=FORWARD)
    model.at(0.65, 1.62, b + 0.04, 50)
    model.box((-0.2, 0, 0), (0.41, 0.30, 0.025), "#a9b6b3", 0.005)
    model.at()
    model.box((0.3, 0.93, -0.3), (1.0, 0.05, 0.6), "#56625f", 0.012)
    legs(model, 0.9, 0.5, 0.91, IRON, 0.05, 0.3, -0.3)
    model.box((0.3, 0.965, -0.3), (0.34, 0.02, 0.40), "#3a5a4a", 0.004)
    for s in (-1, 1):
        model.box((0.3 + s * 0.175, 0.99, -0.3), (0.012, 0.07, 0.42), STEEL, 0.003, mat="Metal")
        model.box((0.3, 0.99, -0.3 + s * 0.205), (0.36, 0.07, 0.012), STEEL, 0.003, mat="Metal")
    write(model, "6", (0.3, 0.99, -0.087), 0.045, CHARCOAL)
    model.lamp((0.3, 2.0, 0.3), 3.2, 1.3, "#ffe2b0", 0)
    model.mark("Drawer", (0.3, 0.976, -0.3))
    model.camera((0, 1.5, 5.0), (0, 1.6, 0))

"""The square before Harbour and Thrift."""
from kit.catalogue import place
from kit.details import FORWARD
from kit.lettering import FLAT, write
from kit.palette import CORAL, CREAM, IRON, MUSTARD, SANDSTONE
from kit.space import turned
from kit.staging import put
from kit.streets import HOUSES, house_front, window


def pigeon(model, x, y, z, turn):
    model.at(x, y, z, turn)
    model.lathe((0, 0.15, -0.17), [(0, 0), (0.03, 0.06), (0.07, 0.17), (0.06, 0.25), (0, 0.29)], "#8a94a0", 7, axis=(0, -0.05, 1))
    model.lathe((0, 0.15, 0.07), [(0.045, 0), (0.03, 0.07), (0.036, 0.10), (0, 0.135)], "#5a6a78", 7)
    model.lathe((0, 0.25, 0.10), [(0.01, 0), (0, 0.035)], MUSTARD, 4, axis=FORWARD)
    for s in (-0.025, 0.025):
        model.tube([(s, 0, 0.02), (s, 0.1, 0)], 0.006, CORAL, 3)
    model.at()


@place()
def bank_square(model):
    """The bank from outside: pillars, pigeons, a tired flag, and a loading zone to the right of the door."""
    b = -4.0
    model.sheet((-16, 0, 18), (32, 0, 0), (0, 0, -23), 16, 12, "#7d7873")
    model.sheet((-16, 0.003, b + 2.4), (32, 0, 0), (0, 0, -2.6), 16, 2, "#b3a99b")
    for i in range(-9, 10):
        for j in range(11):
            if (i * 3 + j * 5) % 4 == 0:
                model.sheet(
                    (i * 0.9 + 0.45 * (j % 2), 0.002, b + 3.4 + j * 0.95), (0.85, 0, 0), (0, 0, -0.9), 1, 1, ("#6f6b68", "#878079")[j % 2]
                )
    model.box((0, 4.2, b - 0.5), (10, 8.4, 1), "#8f7f68", 0.02, div=1.2)
    for x in (-4.2, -1.6, 1.6, 4.2):
        model.lathe((x, 0, b + 0.7), [(0, 0), (0.46, 0), (0.46, 0.25), (0.33, 0.36), (0.28, 3.7), (0.42, 3.86), (0.42, 4.0)], SANDSTONE, 14)
    model.box((0, 4.42, b + 0.55), (10.2, 0.84, 1.3), SANDSTONE, 0.04, div=1.6)
    write(model, "HARBOUR AND THRIFT", (0, 4.42, b + 1.21), 0.36, "#3d524e")
    for s in (-1, 1):
        model.box((s * 2.55, 5.55, b + 0.6), (5.4, 0.22, 1.4), SANDSTONE, 0.03, turned("z", -s * 15), div=2)
        window(model, s * 2.9, 2.1, 1.1, 2.2, b, CREAM, False, True)
        model.box((s * 0.42, 1.3, b + 0.05), (0.8, 2.6, 0.08), "#5b4033", 0.012)
        model.box((s * 0.42, 1.65, b + 0.095), (0.52, 1.4, 0.01), "#f0c98a", 0, mat="Window_Lit", solid=False)
        model.at(s * 9 - 4, 0, b)
        house_front(model, **HOUSES["house_e" if s < 0 else "house_b"])
        model.at()
    for i, house in enumerate(("house_d", "house_a")):
        model.at(13, 0, b + 8 * i, -90)
        house_front(model, **HOUSES[house])
    model.at()
    model.box((0, 2.72, b + 0.08), (2.1, 0.22, 0.22), SANDSTONE, 0.02)
    model.tube([(-1.6, 2.7, b + 0.95), (-2.0, 3.8, b + 2.1)], 0.022, IRON, 5)
    for i, (h, col) in enumerate(((0.9, "#7f9a9c"), (0.72, "#d9cfb8"), (0.84, "#b98a78"))):
        t = 0.95 - i * 0.17
        model.box(
            (-1.6 - 0.4 * t - 0.05 * i, 2.7 + 1.1 * t - h / 2, b + 0.95 + 1.15 * t),
            (0.24, h, 0.015),
            col,
            0,
            turned("y", 20 - 25 * i),
            solid=False,
        )
    for x in (1.0, 3.8):
        model.sheet((x, 0.004, 4.2), (0.1, 0, 0), (0, 0, -5.6), 1, 4, "#e2b84c")
    write(model, "LOADING", (2.45, 0.005, 3.8), 0.32, "#e2b84c", up=FLAT)
    for p in (
        (-0.9, 0, 2.4, 70),
        (-0.3, 0, 3.0, -50),
        (0.4, 0, 3.6, 130),
        (-2.6, 0, -0.4, 20),
        (-3, 4.84, b + 1.1, 10),
        (2.2, 4.84, b + 1.1, -40),
    ):
        pigeon(model, *p)
    put(model, "street_lamp", -5.6, 0, b + 2.2)
    put(model, "tree", 6.8, 0, b + 2)
    model.mark("Door", (0, 0, b + 0.4))
    model.camera((0, 1.5, 13), (0.8, 2.6, 0), 40)

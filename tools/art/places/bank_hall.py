"""The hall of Harbour and Thrift."""
import numpy as np

from kit.catalogue import place
from kit.details import FORWARD, panel, ring
from kit.palette import BRASS, CREAM, SANDSTONE
from kit.rooms import curtain, room
from kit.staging import put


def vault_door(model, x, z):
    model.lathe((x, 1.15, z), [(1.2, 0), (1.2, 0.1), (1.0, 0.14), (1.0, 0.06)], "#8d9794", 28, "Metal", axis=FORWARD)
    model.lathe((x, 1.15, z + 0.05), [(1.01, 0), (0, 0.001)], "#2a3a3c", 24, axis=FORWARD)
    model.part_node("Gate", (x + 0.95, 0, z + 0.2))
    for k in np.linspace(-0.9, 0.9, 10):
        h = np.sqrt(1 - k * k)
        model.tube([(x + k, 1.15 - h, z + 0.2), (x + k, 1.15 + h, z + 0.2)], 0.018, BRASS, 5, "Metal")
    model.tube(ring((x, 1.15, z + 0.2), 1.0, 25), 0.035, BRASS, 5, "Metal", closed=True)
    model.part_node(None, (0, 0, 0))


@place()
def bank_hall(model):
    """Along the back wall, from the left: the street door (Leaf), a window, the counter, the vault (Gate).
    The sign, the lantern and the window's right curtain are props, because they come down."""
    w, d = 12.0, 5.4
    room(model, w, d, 4.8, "#70827a", "#b9ad98", tiles="#9c907e", skirt="#4b5f58")
    b = -d / 2
    panel(model, w, 1, b, "#5d6f67", 1.2)
    model.box((-4.2, 1.25, b + 0.05), (1.56, 2.5, 0.1), SANDSTONE, 0.015)
    model.box((-4.2, 1.17, b + 0.105), (1.2, 2.3, 0.01), "#e9eee2", 0, mat="Screen", solid=False)
    model.part_node("Leaf", (-4.8, 0, b + 0.15))
    model.box((-4.2, 1.17, b + 0.15), (1.22, 2.32, 0.06), "#5b4033", 0.01)
    model.box((-4.2, 1.55, b + 0.15), (0.8, 1.1, 0.07), "#c9dcd8", 0, mat="Screen", solid=False)
    model.box((-3.7, 1.05, b + 0.2), (0.04, 0.36, 0.04), BRASS, 0.012, mat="Metal")
    model.part_node(None, (0, 0, 0))
    model.box((-2.1, 2.15, b + 0.05), (1.3, 1.9, 0.02), "#c9dcd8", 0, mat="Screen", solid=False)
    for x in (-2.75, -2.1, -1.45):
        model.box((x, 2.15, b + 0.07), (0.06, 1.96, 0.06), CREAM, 0.01, solid=False)
    for y in (1.2, 2.4, 3.1):
        model.box((-2.1, y, b + 0.07), (1.36, 0.06, 0.06), CREAM, 0.01, solid=False)
    curtain(model, -2.95, 1.6, 0.5, 3.1, b + 0.2, "#8f3a40")
    model.tube([(-3.3, 3.17, b + 0.2), (-0.7, 3.17, b + 0.2)], 0.022, BRASS, 6, "Metal")
    model.tube([(-0.5, 3.3, b), (-0.5, 3.3, b + 0.45), (-0.5, 3.05, b + 0.45)], 0.014, BRASS, 5, "Metal")
    for x in (-0.1, 1.3):
        model.tube([(x, 2.85, -1.9), (x, 4.8, -1.9)], 0.012, BRASS, 4)

    zc = -1.0
    model.box((1.3, 0.5, zc), (2.6, 1.0, 0.55), "#5b4033", 0.02, div=0.6)
    for x in (0.45, 1.3, 2.15):
        model.box((x, 0.52, zc + 0.283), (0.68, 0.72, 0.02), "#6d4c3c", 0.008, solid=False)
    model.box((1.3, 1.02, zc), (2.76, 0.06, 0.70), SANDSTONE, 0.015, div=0.7)
    model.lathe((2.2, 1.05, zc), [(0, 0), (0.08, 0), (0.02, 0.03), (0.014, 0.26), (0, 0.26)], BRASS, 10, "Metal")
    model.box((2.2, 1.34, zc + 0.02), (0.32, 0.08, 0.13), "#4f8a63", 0.035)
    model.lamp((1.6, 1.7, zc + 0.8), 3.6, 1.2, "#ffd9a0", 0)
    model.lathe((1.65, 1.05, zc + 0.15), [(0, 0), (0.055, 0), (0.05, 0.035), (0.01, 0.055), (0, 0.07)], BRASS, 10, "Metal")
    for i in range(5):
        for j in range(3):
            model.box((0.4 + i * 0.45, 1.5 + j * 0.3, b + 0.08), (0.42, 0.27, 0.16), "#5b4033", 0.008, div=2)
            model.box((0.4 + i * 0.45, 1.5 + j * 0.3, b + 0.165), (0.12, 0.04, 0.01), BRASS, 0, solid=False)
    vault_door(model, 4.1, b + 0.04)
    put(model, "plant", -5.4, 0, b + 0.5)
    put(model, "bench", -5.6, 0, 1.0, 90)
    model.at(-w / 2, 0, 0, 90)
    for x in (-2.2, 0, 2.0):
        model.box((x, 2.2, 0.02), (1.1, 2.0, 0.02), "#c9dcd8", 0, mat="Screen", solid=False)
        model.box((x, 2.2, 0.01), (1.26, 2.16, 0.02), CREAM, 0, solid=False)
        model.box((x, 2.2, 0.04), (0.05, 2.0, 0.03), CREAM, 0, solid=False)
    model.at()
    model.lamp((-1, 3.0, 0.6), 7.0, 0.9, "#ffdcae", 0)
    model.mark("Door", (-4.2, 0, b + 0.3))
    model.camera((0, 1.5, 6.0), (0, 1.8, 0))

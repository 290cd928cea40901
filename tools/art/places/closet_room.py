"""The closet, with its turntable."""
from kit.catalogue import place
from kit.palette import CORAL, CREAM, MUSTARD, NAVY, PLUM, TEAL, WALNUT, WOOD
from kit.rooms import room
from kit.staging import put


@place()
def closet_room(model):
    """Dressing corner with a turntable for the hero."""
    w, d = 5.6, 4.2
    room(model, w, d, 2.9, "#3f6468", WOOD, "#c4915f")
    b = -d / 2
    for i in range(9):
        model.box((-w / 2 + 0.31 + i * 0.62, 1.45, b + 0.015), (0.025, 2.9, 0.02), "#35565a", 0, div=1.2, solid=False)
    put(model, "clothes_rail", -1.75, 0, b + 0.55)
    put(model, "mirror", 1.65, 0, b + 0.62, -14)
    put(model, "plant", 2.35, 0, -1.1)
    model.part_node("Turntable", (0, 0, 0.25))
    model.lathe((0, 0, 0.25), [(0.98, 0), (1.0, 0.02), (1.0, 0.11), (0.97, 0.13), (0, 0.13)], CREAM, 32)
    model.lathe((0, 0.131, 0.25), [(0.86, 0), (0.82, 0.001)], MUSTARD, 32)
    model.part_node(None, (0, 0, 0))
    for y in (1.55, 2.05):
        model.box((0, y, b + 0.18), (1.5, 0.04, 0.32), WALNUT, 0.01)
    for i, c in enumerate((CORAL, CREAM, TEAL, MUSTARD)):
        model.box((-0.55 + i * 0.36, 1.63, b + 0.18), (0.27, 0.12, 0.26), c, 0.03)
    for i, c in enumerate((NAVY, "#b48a62", PLUM)):
        model.lathe((-0.48 + i * 0.48, 2.07, b + 0.18), [(0, 0), (0.17, 0), (0.17, 0.015), (0.10, 0.02), (0.09, 0.12), (0, 0.14)], c, 14)
    put(model, "floor_lamp", -2.45, 0, 0.2)
    model.mark("HeroStand", (0, 0.13, 0.25), 10)
    model.camera((0, 1.35, 5.2), (0, 1.18, 0), 30)

"""The house on the hill from outside: the side door, the garden, and the barrier at the foot of the road."""
from kit.catalogue import place
from kit.details import blob, patch
from kit.hill import GRAVEL, GREEN_DOOR, HEDGE, LAWN, STUCCO, bay_tree, facade, ground, hedge
from kit.lettering import write
from kit.palette import BRIGHT_BRASS, CHARCOAL, CORAL, IRON, ROSE, WALNUT, WHITE, WOOD
from kit.staging import put


@place()
def hill_door(model):
    """The door for jam."""
    ground(model, GRAVEL)
    facade(model, -1.4, (-5.2, -2.6, 3.4, 6))
    model.box((0.6, 1.15, -1.38), (1.3, 2.3, 0.1), WHITE, 0.015)
    patch(model, 0.6, 1.07, -1.32, 1.0, 2.14, "#4a3830")
    model.box((1.12, 1.07, -0.95), (0.05, 2.14, 0.75), GREEN_DOOR, 0.01)
    model.box((-0.55, 1.6, -1.38), (0.66, 0.2, 0.03), BRIGHT_BRASS, 0.005)
    write(model, "GOODS", (-0.55, 1.6, -1.36), 0.1, CHARCOAL)
    for x in (-1.4, 2.0):
        bay_tree(model, x, -1.0)
    hedge(model, -9, -2, -1.0, 0.7)
    hedge(model, 2.6, 9, -1.0, 0.7)


@place()
def hill_garden(model):
    """A lawn, a tree with a swing, a table with one cake, and a new gate for prams."""
    ground(model, LAWN)
    facade(model, -7, range(-9, 10, 3))
    hedge(model, -12, -3.9, -2.6, 1.3)
    hedge(model, -2.5, 12, -2.6, 1.3)
    model.sheet((-3.8, 0.004, 6), (1.2, 0, 0), (0, 0, -13), 1, 8, GRAVEL)
    for i in range(8):
        model.box((-3.75 + i * 0.157, 0.55, -2.3), (0.08, 1.0, 0.025), WHITE, 0.01)
    model.box((-3.2, 0.75, -2.275), (0.5, 0.2, 0.02), GREEN_DOOR, 0.004)
    write(model, "PULL", (-3.2, 0.75, -2.26), 0.1, WHITE)
    for i in range(16):
        blob(model, (-2.2 + i * 0.55, 0.8 + 0.17 * (i * 3 % 4) - 0.2, -2.28), (0.06, 0.06, 0.05), ROSE if i % 2 else WHITE, 20)
    model.cyl((2.9, 0, -0.9), (2.9, 3.2, -0.9), 0.24, WALNUT, r2=0.17)
    model.cyl((2.9, 2.7, -0.9), (4.6, 3.0, -0.9), 0.09, WALNUT, r2=0.05)
    for x, y, r in ((2.9, 4.2, 1.5), (4.1, 3.9, 1.0), (1.9, 3.9, 0.9)):
        blob(model, (x, y, -1.0), (r, r * 0.75, r), HEDGE, 160)
    for x in (3.75, 4.25):
        model.cyl((x, 0.5, -0.9), (x, 2.9, -0.9), 0.01, WHITE, seg=4)
    model.box((4.0, 0.5, -0.9), (0.6, 0.035, 0.22), WOOD, 0.01)
    model.lathe((0.2, 0, -1.1), [(0, 0), (0.25, 0), (0.04, 0.06), (0.04, 0.5), (0.6, 0.5), (0.58, 0.76), (0, 0.76)], WHITE, 16)
    model.lathe((0.2, 0.76, -1.1), [(0, 0), (0.16, 0), (0.16, 0.1), (0.1, 0.1), (0.1, 0.17), (0, 0.17)], ROSE, 14)
    for x, z, turn in ((-0.7, -1.2, 70), (0.2, -1.9, 0), (1.1, -1.2, -70)):
        put(model, "chair", x, 0, z, turn)


@place()
def hill_barrier(model):
    """The road begins to climb behind a striped pole."""
    ground(model, LAWN)
    model.sheet((-16, 0.004, 2.6), (32, 0, 0), (0, 0, -3.8), 12, 2, "#77747c")
    blob(model, (4, -2, -19), (17, 8, 8), LAWN, 300)
    model.box((3, 6.9, -18), (4.4, 2.4, 2), STUCCO, 0.02, div=3)
    model.box((3, 8.25, -18), (4.8, 0.3, 2.3), GREEN_DOOR, 0.05, div=3)
    for i in range(10):
        patch(model, 1.4 + 0.8 * (i % 5), 6.4 + 1.0 * (i // 5), -16.98, 0.35, 0.55, "#5a7480")
    hedge(model, -14, 0.6, -2.2, 1.2)
    hedge(model, 2.6, 14, -2.2, 1.2)
    model.box((1.6, 1.2, -2.0), (1.5, 2.4, 1.3), STUCCO, 0.02)
    model.box((1.6, 2.47, -1.95), (1.9, 0.14, 1.7), GREEN_DOOR, 0.03)
    patch(model, 1.6, 1.45, -1.34, 1.0, 0.7, "#5a7480")
    write(model, "ALL CAKES", (1.6, 2.08, -1.34), 0.13, CHARCOAL)
    model.box((1.45, 0.55, -1.0), (0.22, 1.1, 0.22), IRON, 0.02)
    for i in range(8):
        model.cyl((1.45, 1.0, -0.9 + i * 0.4), (1.45, 1.0, -0.5 + i * 0.4), 0.045, WHITE if i % 2 else CORAL, seg=8, bev=0)
    for x in (-4.5, 5.5):
        put(model, "tree", x, 0, -3.4)

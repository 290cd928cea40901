"""Cut & Crust, the barber's with bread; and Second Chances from the street."""
from kit.catalogue import place
from kit.details import blob, patch, print_lines, spot
from kit.palette import CHARCOAL, CREAM, CRUST, DARKWOOD, IRON, PALE_STONE, STEEL, TEAL, WALNUT, WOOD
from kit.roads import climb
from kit.rooms import pendant, picture
from kit.staging import put
from kit.walls import frame, pierced_wall, shop_with_window

WALL = "#d3b58e"


@place()
def bakery(model):
    """On the left the oven, on the right the chair, and between them a window as wide as a car. It looks up the hill."""
    b, hole = -2.0, (-1.25, 1.25, 0.12, 2.6)
    for i in range(10):
        for j in range(12):
            model.sheet((-4 + 0.8 * i, 0, b + 0.8 * (j + 1)), (0.8, 0, 0), (0, 0, -0.8), 1, 1, "#b98f7a" if (i + j) % 2 else "#e2d6bf")
    pierced_wall(model, 8, 7, b, hole, WALL)
    frame(model, b, hole, TEAL)
    for s in (-1, 1):
        model.sheet((s * 4, 0, b if s > 0 else 7.6), (0, 0, s * 9.6), (0, 7, 0), 8, 6, WALL)
    model.sheet((-20, -0.005, b), (40, 0, 0), (0, 0, -5), 8, 2, PALE_STONE)
    climb(model, b - 5)
    model.box((-2.2, 0.95, b + 0.45), (1.4, 1.9, 0.9), "#a5604a", 0.05)
    model.box((-2.2, 1.05, b + 0.91), (0.95, 0.55, 0.04), IRON, 0.02)
    patch(model, -2.2, 1.03, b + 0.935, 0.7, 0.28, "#ff9f4f", "Light")
    model.lamp((-2.2, 1.05, b + 1.3), 2.5, 0.9, glow=0.4)
    model.cyl((-2.2, 1.9, b + 0.35), (-2.2, 6, b + 0.35), 0.13, IRON)
    model.box((-2.5, 0.45, 0.6), (1.5, 0.9, 0.6), WALNUT, 0.02, top=CREAM)
    for i in range(4):
        blob(model, (-3.05 + 0.2 * i, 0.95, 0.6), (0.08, 0.06, 0.17), CRUST, 60)
        blob(model, (-2.65 + 0.3 * i, 1.96, b + 0.75), (0.13, 0.07, 0.09), CRUST, 60)
    put(model, "flour_sack", -3.3, 0, b + 0.5)
    put(model, "barber_chair", 2.1, 0, -0.3, -20)
    model.box((2.75, 1.65, b + 0.03), (0.85, 1.1, 0.05), DARKWOOD, 0.01)
    patch(model, 2.75, 1.65, b + 0.06, 0.72, 0.97, "#b9d0d2", "Metal")
    model.box((2.75, 1.0, b + 0.13), (1.0, 0.04, 0.24), WOOD, 0.01)
    for i in range(4):
        model.cyl((2.45 + 0.2 * i, 1.02, b + 0.13), (2.45 + 0.2 * i, 1.16, b + 0.13), 0.035, (TEAL, STEEL)[i % 2], seg=7)
    picture(model, 1.8, 1.85, 0.4, 0.32, b, ("#cdbfa6", "#6b5a4c", "#9a8a74"))
    model.box((1.8, 1.4, b + 0.015), (0.32, 0.4, 0.03), DARKWOOD, 0.006)
    patch(model, 1.8, 1.4, b + 0.032, 0.25, 0.33, "#b48a62")
    print_lines(model, 1.8, 1.5, b + 0.034, 0.18, 5, 0.05)
    spot(model, (1.8, 2.4, b + 0.02), 0.17, CREAM)
    patch(model, 1.8, 2.35, b + 0.03, 0.018, 0.1, CHARCOAL)
    patch(model, 1.86, 2.4, b + 0.03, 0.12, 0.014, CHARCOAL)
    for x in (-1.6, 1.6):
        pendant(model, x, 2.9, 0.5, 7, TEAL)


@place()
def bakery_front(model):
    shop_with_window(model, "CUT & CRUST", "#c9a583", TEAL)
    for i in range(8):
        blob(model, (-0.7 + 0.33 * i, 0.52, -2.4), (0.14, 0.08, 0.1), CRUST, 60)


@place()
def pawnshop_front(model):
    shop_with_window(model, "SECOND CHANCES", "#8f9a8c", "#6e3f3d")
    put(model, "street_lamp", 3.2, 0, -1.2)

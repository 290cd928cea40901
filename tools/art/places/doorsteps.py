"""The houses to which the envelopes go. The green car parks at the origin, and each house stands behind it, to the right."""
from kit.catalogue import place
from kit.details import blob, patch, spot
from kit.kerbs import FACE, GRASS, parking_bay
from kit.lettering import write
from kit.palette import CORAL, CREAM, INK, IRON, MUSTARD, ROSE, SAGE, STEEL, TEAL, WHITE, WOOD
from kit.rooms import curtain, pendant, picture, room, wall_window
from kit.staging import put, stage
from kit.streets import house_door, house_front, window

SLATE = "#5b5560"


def roof(model, eaves):
    for row in range(6):
        model.box((3, eaves + 0.12 + row * 0.26, FACE - 0.1 - row * 0.3), (8.2, 0.3, 0.6), SLATE, 0.02, div=3)


@place()
def home_kerb(model):
    parking_bay(model)
    model.at(-1, 0, FACE)
    house_front(model, "#c49a7c", CREAM, floors=4, door=(3.6, TEAL), wins=(1.4, 6.2))
    model.at()
    put(model, "street_lamp", 4.6, 0, -1.4)
    put(model, "bin", 5.6, 0, -2.2)


@place()
def abbott_house(model):
    """A green door, and a window without a pane, through which one sees the supper table."""
    parking_bay(model)
    for x, y, w, h in ((1.4, 2.3, 4.8, 4.6), (6.7, 2.3, 0.6, 4.6), (5.1, 0.35, 2.6, 0.7), (5.1, 3.5, 2.6, 2.2)):
        model.box((x, y, FACE - 0.1), (w, h, 0.2), "#d8c3a0", 0, div=1.2)
    for x, y, w, h in ((5.1, 0.7, 2.8, 0.1), (5.1, 2.4, 2.8, 0.1), (3.8, 1.55, 0.1, 1.7), (6.4, 1.55, 0.1, 1.7)):
        model.box((x, y, FACE), (w, h, 0.24), WHITE, 0.01)
    roof(model, 4.6)
    house_door(model, 2.5, FACE + 0.04, "#3f8a55")
    for x, y in ((0.3, 1.6), (0.3, 3.6), (2.5, 3.6), (5.1, 3.6)):
        window(model, x, y, 1.0, 1.1, FACE)
    patch(model, 5.1, 1.5, FACE - 2.2, 5, 3, "#e8b878", "Window_Lit")
    model.box((5.1, 0.78, FACE - 0.65), (1.9, 0.06, 0.6), WHITE)
    put(model, "soup_pot", 5.6, 0.81, FACE - 0.65)
    put(model, "soup_bowl", 4.7, 0.81, FACE - 0.65)
    pendant(model, 5.1, 2.25, FACE - 0.7, top=2.8)
    put(model, "bicycle", 7.3, 0, FACE + 0.4, 90)
    put(model, "bicycle", 7.6, 0, FACE + 0.8, 90)
    put(model, "milk_bottle", 3.05, 0.16, FACE + 0.4)
    model.cyl((1.6, 0, 1.6), (1.6, 1.0, 1.6), 0.035, IRON)
    put(model, "parking_meter", 1.6, 1.0, 1.6)


@place()
def farrow_garden(model):
    """A roofer's house. Its gutter is a prop, because it gets mended."""
    parking_bay(model)
    model.box((3, 2.2, FACE - 0.5), (8, 4.4, 1), "#b9836a", 0.02, div=1.0)
    roof(model, 4.4)
    house_door(model, 3.4, FACE + 0.04, "#4a6478", step=0.04)
    for x, y in ((5.6, 1.6), (1.7, 3.2), (5.6, 3.2)):
        window(model, x, y, 1.1, 1.0, FACE)
    spot(model, (2.65, 1.3, FACE + 0.02), 0.04, MUSTARD)
    model.sheet((2, 0.004, 1.4), (5, 0, 0), (0, 0, -4.1), 8, 8, GRASS)
    for z in range(6):
        model.box((3.2, 0.01, 1.1 - z * 0.6), (0.8, 0.02, 0.5), "#d3c8bb", 0.008, solid=False)
    model.box((3.4, 0.05, FACE + 0.5), (0.9, 0.02, 0.45), "#b48a52", 0.005, solid=False)
    write(model, "WELCOME", (3.4, 0.063, FACE + 0.5), 0.1, INK, up=(0, 0, -1))
    for x in (2.0, 2.2, 2.4, 2.6, *(3.8 + 0.2 * k for k in range(17))):
        model.box((x, 0.32, 1.4), (0.09, 0.64, 0.03), WHITE, 0)
    for x, w in ((2.3, 0.7), (5.4, 3.3)):
        model.box((x, 0.45, 1.38), (w, 0.06, 0.03), WHITE, 0)
    for k in range(5):
        blob(model, (5.4 + k * 0.5, 0.5, -0.3), (0.42, 0.62, 0.36), SAGE)
    model.cyl((6.8, 0.8, FACE + 0.25), (6.8, 4.3, FACE + 0.25), 0.05, STEEL, seg=7)
    put(model, "barrel", 6.7, 0, FACE + 0.45)


@place()
def fisk_room(model):
    """Low, and lived in by twins: bibs on a line, bricks underfoot, crayon as high as an arm goes."""
    room(model, 5.6, 4.0, 2.5, "#d9bf94", WOOD)
    wall_window(model, 1.5, 1.55, 1.1, 1.0, -1.98)
    curtain(model, 2.2, 1.5, 0.35, 1.4, -1.9, CORAL)
    picture(model, -0.4, 1.5, 0.5, 0.4, -1.97, (ROSE, TEAL, MUSTARD))
    put(model, "sofa", -0.3, 0, -1.5)
    put(model, "wardrobe", -2.1, 0, -1.6)
    put(model, "rug", 0, 0, 0.3)
    put(model, "laundry_basket", 2.3, 0, -1.2)
    model.tube([(-1.5, 2.1, -1), (0.5, 1.98, -1), (2.8, 2.1, -1)], 0.006, CREAM, 4)
    colours = (CORAL, TEAL, MUSTARD, ROSE)
    for k, x in enumerate((-1.1, -0.6, -0.1, 1.1, 1.6, 2.1)):
        model.box((x, 1.92, -1), (0.2, 0.22, 0.01), colours[k % 4], 0.004, solid=False)
    for k in range(18):
        model.box(((k * 1.37) % 4.6 - 2.3, 0.035, (k * 0.83) % 2.4 - 0.7), (0.12, 0.07, 0.07), colours[k % 4], 0.006, solid=False)
    for k in range(3):
        model.tube([(0.9 + j * 0.12, 0.4 + k * 0.15 + j % 2 * 0.14, -1.96) for j in range(8)], 0.008, colours[k], 4)
    pendant(model, 0, 2.25, 0, top=2.5)
    stage(model, (-0.55, 0, 0, 60), (0.55, 0, 0, -60))

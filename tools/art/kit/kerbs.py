"""Where the green car parks in town: at the origin, with a house behind it and to the right."""
from kit.palette import CREAM
from kit.staging import put
from kit.streets import house_front

FACE = -2.7
GRASS = "#6f9463"
PAVING = "#b5a99f"


def parking_bay(model):
    """The end of a street, with its pavement and the neighbours on both sides."""
    model.sheet((-24, -0.01, 16), (48, 0, 0), (0, 0, -26), 12, 8, PAVING)
    model.sheet((-4.2, 0, 16), (5.4, 0, 0), (0, 0, -18.5), 8, 24, "#6d6f74")
    for z in range(-2, 12):
        model.box((1.3, 0.02, z), (0.2, 0.06, 0.98), "#d3c8bb", 0.01, solid=False)
    for x, wall in ((-17, "#8fa39a"), (-9, "#c9a583"), (7, "#b98a78")):
        model.at(x, 0, FACE)
        house_front(model, wall, CREAM, seed=x + 20)
    model.at()
    put(model, "tree", -4.9, 0, -1.2)

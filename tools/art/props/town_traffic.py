"""The traffic of the rides."""
from kit.catalogue import prop
from kit.palette import CREAM, IRON, MUSTARD, RUBBER, TEAL
from props.cars import car
from props.vans import van


def carriage(model, paint):
    model.box((0, 0.8, 0), (2.1, 1.1, 8), paint, 0.12, div=2)
    model.box((0, 1.95, 0), (2.06, 1.3, 7.9), CREAM, 0.16, div=2)
    for k in range(6):
        model.box((0, 1.85, -3.1 + k * 1.24), (2.08, 0.74, 1.04), "#3a4a5a", 0.01, div=3, solid=False)
    model.box((0, 1.85, 0), (1.6, 0.78, 7.93), "#3a4a5a", 0.01, div=9, solid=False)
    for x in (-1, 1):
        model.box((x * 0.65, 0.75, 0), (0.24, 0.14, 8.03), "#fff0c8", 0.01, div=9, mat="Light", solid=False)
        for z in (-2.5, 2.5):
            model.cyl((x * 0.8, 0.4, z), (x * 1.07, 0.4, z), 0.4, RUBBER, seg=14)


@prop(reach=0.3)
def town_bus(model):
    carriage(model, TEAL)


@prop(reach=0.3)
def town_tram(model):
    carriage(model, MUSTARD)
    model.box((0, 0.16, 0), (1.9, 0.26, 7.5), IRON, 0.03, div=9)
    model.box((0, 1.28, 0), (2.13, 0.07, 8.03), "#8a4a3c", 0.01, div=9, solid=False)
    model.shadow((0, 0), (2.4, 8))
    model.tube([(0, 2.6, -0.6), (0, 3.1, 0.3), (0, 3.6, -0.4)], 0.03, IRON, 4)


def coarse(model):
    """What is added to it from here on gets fewer triangles, and no small bevels."""
    soft, cyl, box = model.soft, model.cyl, model.box
    model.soft = lambda f, lo, hi, h, tris, *a, **k: soft(f, lo, hi, h, tris * 2 // 5, *a, **k)
    model.cyl = lambda *a, **k: cyl(*a, **{**k, "seg": 10})
    model.box = lambda c, s, col, r=0, *a, **k: box(c, s, col, 0, *a, **{**k, "div": 9})
    return model


@prop(reach=0.35)
def town_car_red(model):
    car(coarse(model), "#b0564a")


@prop(reach=0.35)
def town_car_blue(model):
    car(coarse(model), "#5a8fb0")


@prop(reach=0.35)
def town_car_sand(model):
    car(coarse(model), "#d8bd8c")


@prop(reach=0.35)
def town_van(model):
    van(coarse(model))


@prop(reach=0.35)
def town_taxi(model):
    car(coarse(model), "#e0ac3c")
    model.box((0, 1.52, -0.2), (0.6, 0.18, 0.24), "#fff0c8", 0.04, mat="Light")

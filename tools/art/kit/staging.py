"""Furnishing a place, and saying where people and camera stand."""
from kit.catalogue import prop_named


def put(model, name, x=0, y=0, z=0, turn=0):
    """Puts a prop into a place, by its name. Its seats and lamps come along, as `sofa_Seat0`; its other marks don't."""
    model.at(x, y, z, turn)
    n = len(model.marks)
    prop_named(name)(model)
    model.marks = model.marks[:n] + [
        (a if a == "Lamp" else name + "_" + a, *b)
        for a, *b in model.marks[n:]
        if a in ("Lie", "Seat0", "Seat1", "Seat2", "LightPoint", "Baby", "Lamp")
    ]
    model.at()


def stage(model, *stands, cam=(0, 1.50, 5.6), to=(0, 1.72, 0), fov=33):
    """Marks HeroStand, Stand1, Stand2 (place and turn) and the camera of a chat day."""
    for i, (x, y, z, t) in enumerate(stands):
        model.mark("HeroStand" if i == 0 else "Stand%d" % i, (x, y, z), t)
    model.camera(cam, to, fov)

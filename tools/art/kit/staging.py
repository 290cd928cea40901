"""Furnishing a place, and saying where people and camera stand."""
import numpy as np

from kit.catalogue import prop_named

KEPT_MARKS = ("Lie", "Seat0", "Seat1", "Seat2", "LightPoint", "Baby", "Lamp")


def put(model, name, x=0, y=0, z=0, turn=0):
    """Puts a prop into a place, by its name. Its seats and lamps come along, as `sofa_Seat0`. On the floor it gets a contact shadow."""
    model.at(x, y, z, turn)
    marks_before, parts_before = len(model.marks), len(model.parts)
    prop_named(name)(model)
    model.marks[marks_before:] = [
        (mark if mark == "Lamp" else f"{name}_{mark}", *rest) for mark, *rest in model.marks[marks_before:] if mark in KEPT_MARKS
    ]
    points = (np.concatenate([part["pos"] for part in model.parts[parts_before:]]) - model.T) @ model.R
    if abs(y) < 0.15 and points[:, 1].max() > 0.2 and points[:, 1].min() < 0.1:
        footprint = points[points[:, 1] < 0.9][:, ::2]
        model.shadow((footprint.min(0) + footprint.max(0)) / 2, np.ptp(footprint, axis=0))
    model.at()


def stage(model, *stands, cam=(0, 1.50, 5.6), to=(0, 1.72, 0), fov=33):
    """Marks HeroStand, Stand1, Stand2 (place and turn) and the camera of a chat day."""
    for i, (x, y, z, t) in enumerate(stands):
        model.mark("HeroStand" if i == 0 else "Stand%d" % i, (x, y, z), t)
    model.camera(cam, to, fov)

"""Flat 5A, the hero's home."""
import numpy as np

from kit.catalogue import place
from kit.palette import CHARCOAL, MUSTARD, PETROL, SAGE, WOOD
from kit.rooms import curtain, picture, room, wall_window
from kit.sdf import ellipsoid
from kit.space import turned
from kit.staging import put


@place()
def apartment(model):
    """Flat 5A, the home screen: big window, bed, lamp; the crib waits under the sill."""
    _flat(model, has_crib=True)


@place()
def apartment_bare(model):
    """Flat 5A with room under the sill for the cot that day 18 builds."""
    _flat(model, has_crib=False)


def _flat(model, has_crib):
    w, d = 6.4, 4.6
    room(model, w, d, 5.0, "#4f7376", WOOD, "#9f7053", skirt="#d9c8aa")
    b = -d / 2
    wall_window(model, 0.93, 1.92, 2.15, 1.75, b)
    model.tube([(-0.70, 3.02, b + 0.12), (2.56, 3.02, b + 0.12)], 0.018, CHARCOAL, 6)
    curtain(model, -0.36, 1.80, 0.42, 2.35, b + 0.12, "#b55f48")
    curtain(model, 2.22, 1.80, 0.42, 2.35, b + 0.12, "#b55f48")
    put(model, "bed", -1.95, 0, -1.10)
    model.at(-0.86, 0, b + 0.30)
    model.box((0, 0.27, 0), (0.48, 0.54, 0.42), "#7d5240", 0.03)
    model.box((0, 0.30, 0.212), (0.40, 0.20, 0.012), "#8a5c45", 0.006)
    model.lathe((0, 0.30, 0.222), [(0.018, 0), (0.014, 0.018), (0, 0.022)], MUSTARD, 8, "Metal", axis=(0, 0, 1))
    model.lathe((0, 0.54, 0), [(0, 0), (0.075, 0), (0.075, 0.02), (0.014, 0.03), (0.014, 0.26), (0, 0.26)], MUSTARD, 12, "Metal")
    model.lathe((0, 0.78, 0), [(0.165, 0), (0.10, 0.22)], "#ffd28c", 18, "Light")
    model.lamp((0, 0.92, 0.16), 3.8, 1.9, "#ffb469", 0.95)
    model.at()
    model.box((-1.62, 2.16, b + 0.13), (1.15, 0.045, 0.25), "#7d5240", 0.01)
    x = -2.14
    for i, c in enumerate(("#a9644f", "#e6d3b4", PETROL, "#c4924a", "#8a4d3c", "#e6d3b4", "#2f6f73", "#7d8a80")):
        t, h = 0.055 + 0.02 * (i % 3), 0.24 + 0.05 * ((i * 5) % 3)
        model.box((x + t / 2, 2.185 + h / 2, b + 0.12), (t, h, 0.17), c, 0.005, turned("z", -9 if i == 7 else 0), div=3, solid=False)
        x += t + 0.006
    model.lathe((-1.20, 2.183, b + 0.13), [(0, 0), (0.055, 0), (0.07, 0.10), (0, 0.10)], "#b5684c", 10)
    for k in range(6):
        a = k * 1.05
        model.soft(
            lambda P, a=a: ellipsoid(
                P,
                (-1.20 + 0.055 * np.sin(a), 2.35 + 0.03 * (k % 2), b + 0.13 + 0.055 * np.cos(a)),
                (0.035, 0.075, 0.022),
                turned("y", np.degrees(a)) @ turned("x", 25),
            ),
            (-1.36, 2.22, b - 0.03),
            (-1.04, 2.50, b + 0.29),
            0.020,
            50,
            SAGE if k % 2 else "#7da07a",
        )
    picture(model, -2.45, 2.85, 0.70, 0.55, b, ("#e3b878", "#c4674c", "#27464b"))
    if has_crib:
        put(model, "crib", 1.30, 0, b + 0.48, 90)
    put(model, "rug", 0.30, 0, 0.45)
    put(model, "sofa", 2.55, 0, 0.45, -90)
    put(model, "plant", 2.72, 0, b + 0.42)
    model.mark("HeroStand", (-0.10, 0, 0.70), 6)
    model.mark("Stand1", (0.95, 0, 0.35), -35)
    model.mark("Door", (-3.0, 0, 1.6))
    model.camera((0.12, 1.55, 6.2), (0.12, 1.64, 0))
    model.mark("HomeCamera", (0.12, 1.6, 6.3), None, fov=37, aspect=0.615)
    model.mark("HomeCameraTarget", (0.12, 1.5, 0))

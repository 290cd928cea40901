"""Wren's room in the hospital."""
from kit.catalogue import place
from kit.palette import CORAL, MUSTARD, STEEL, TEAL
from kit.rooms import curtain, room, wall_window
from kit.staging import put


@place()
def hospital_room(model):
    w, d = 5.6, 4.4
    room(model, w, d, 2.8, "#86a8a4", "#dfe4dd", tiles="#b9cfca", skirt="#8fb3ae")
    b = -d / 2
    model.box((0, 1.05, b + 0.012), (w, 0.10, 0.02), "#7fb0ac", 0, div=1.4, solid=False)
    put(model, "hospital_bed", -0.55, 0, b + 1.12)
    put(model, "drip_stand", 0.25, 0, b + 0.48)
    put(model, "monitor", -1.55, 0, b + 0.40)
    put(model, "chair", 1.15, 0, -0.55, -70)
    wall_window(model, 1.65, 1.60, 1.3, 1.15, b)
    curtain(model, 2.42, 1.45, 0.30, 1.75, b + 0.10, "#e6ddcc")
    model.tube([(-2.5, 2.35, -1.9), (-2.5, 2.35, 0.4)], 0.014, STEEL, 6, "Metal")
    model.at(-2.5, 0, -0.3, 90)
    curtain(model, 0, 1.30, 1.1, 2.0, 0, "#8fbab4")
    model.at()
    model.box((-0.55, 1.55, b + 0.03), (1.5, 0.16, 0.06), "#eef2ee", 0.012)
    for x in (-1.0, -0.55, -0.1):
        model.box((x, 1.55, b + 0.066), (0.09, 0.09, 0.012), (CORAL, TEAL, MUSTARD)[int(x * -2) % 3], 0.004)
    model.box((-0.55, 2.28, b + 0.08), (1.0, 0.07, 0.12), "#fff0d0", 0.02, mat="Light")
    model.lamp((-0.55, 2.15, b + 0.40), 4.2, 1.5, "#ffd39a", 0.8)
    put(model, "plant", 2.35, 0, 1.5)
    model.mark("HeroStand", (0.70, 0, 0.20), -20)
    model.mark("Stand1", (1.45, 0, -0.35), -45)
    model.camera((0.1, 1.55, 5.9), (0.1, 1.55, 0))
    model.mark("Door", (2.8, 0, 1.4))

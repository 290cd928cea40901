"""Firs, singly and as a wood on both sides of a road along Z."""
import numpy as np

SNOW = "#eef2f6"


def fir(model, x, z, height, snowy):
    model.cyl((x, 0, z), (x, height * 0.25, z), height * 0.03, "#5f4a3c", seg=5, solid=False)
    for tier in range(3):
        radius, foot, tall = height * (0.25 - tier * 0.06), height * (0.18 + tier * 0.24), height * 0.36
        model.lathe((x, foot, z), [(0, 0), (radius, 0), (0, tall)], "#2f5548", 7)
        if snowy:
            model.lathe((x, foot + tall * 0.26, z), [(radius * 0.8, 0), (0, tall * 0.78)], SNOW, 7)


def firs(model, snowy):
    """None stands where cameras do: in front of the car and to its right."""
    chance = np.random.RandomState(7)
    for z in range(-30, 3, 3):
        for x in (-12.5, -8.5, -4.8, 5.6, 9, 13):
            fir(model, x + chance.uniform(-0.8, 0.8), z + chance.uniform(-1, 1), chance.uniform(4.5, 7.5), snowy)
    for x in range(-4, 6, 2):
        fir(model, x, -33, 8, snowy)

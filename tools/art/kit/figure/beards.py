"""Beards and moustaches."""
import numpy as np

from kit.figure.detail import fine
from kit.figure.skull import MOUTH_Y, FaceSurface, on_skull, placed
from kit.glb import srgb
from kit.space import V, smoothstep
from kit.surfaces import direction, grid_mesh, spline, swept_mesh


def beard(looks):
    """Full at the jaw, and thin where the mouth is drawn over it."""
    around = np.linspace(-84, 84, fine(23, 9))[None]
    top = np.interp(np.abs(around), (0, 16, 34, 56, 72, 84), (108, 109, 116, 112, 92, 86))
    shares = fine(V(1, 0.85, 0.7, 0.58, 0.46, 0.34, 0.22, 0.1, 0.03, 0), V(1, 0.7, 0.45, 0.2, 0))[:, None]
    outwards = direction(np.radians(around), np.radians(top + (172 - top) * shares))
    skin = on_skull(V(0, 0.14, 0.01), outwards, looks)
    from_mouth = np.hypot(skin[..., 0] / 1.5, skin[..., 1] - MOUTH_Y)
    thickness = 0.003 + (0.007 + 0.016 * smoothstep(0.09, 0.04, skin[..., 1])) * smoothstep(0.026, 0.05, from_mouth)
    inside_edge = np.sqrt(np.clip(shares / 0.1, 0, 1)) * smoothstep(85, 74, np.abs(around))
    mesh = grid_mesh(skin + outwards * (thickness * inside_edge + fine(0.0003, 0.002))[..., None])
    return [placed(mesh, srgb(looks.beard), "Hair", ao=np.ones(len(mesh["pos"])))]


def moustache(looks):
    """Two soft wings under the nose."""
    width, thickness = looks.moustache
    surface = FaceSurface(looks)
    shares = np.linspace(0, 1, fine(7, 4))
    girth = np.sin(np.pi * shares**0.6).clip(0) ** 0.7 * 0.0068 * thickness
    wing = spline([(0.0, 0.1030), (0.017 * width, 0.1015), (0.036 * width, 0.0945)], shares)
    parts = []
    for sign in (1, -1):
        line, outwards = surface.at(sign * wing[:, 0], wing[:, 1], 0.008 if looks.beard else 0.005)
        mesh = swept_mesh(line, girth, girth * 0.7, outwards, fine(6, 4))
        parts.append(placed(mesh, srgb(looks.beard or looks.hair), "Hair", ao=np.ones(len(mesh["pos"]))))
    return parts

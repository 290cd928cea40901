"""The dog: scruffy, brown, one ear up, one undecided. In each of his poses, Head and Tail turn about their joints."""
import numpy as np

from kit.catalogue import prop
from kit.details import upright_disc
from kit.glb import srgb
from kit.handwriting import display
from kit.mesher import mesh_of
from kit.palette import DARKWOOD, STEEL
from kit.sdf import capsule, ellipsoid, union
from kit.space import V, folded, rotx, smoothstep
from kit.surfaces import egg_mesh, spline, swept_mesh

FUR = srgb("#96633e")
DARK_FUR = srgb("#5e3d2a")
PALE_FUR = srgb("#e6c9a0")
LEATHER = "#c9573a"
NOSE = "#201512"


@prop(reach=0.08)
def dog(model):
    """Standing. His four Leg nodes swing from shoulders and hips."""

    def trunk(points):
        return union(
            0.06,
            capsule(points, (0, 0.325, -0.13), (0, 0.33, 0.08), 0.080, 0.098),
            ellipsoid(points, (0, 0.36, 0.13), (0.075, 0.095, 0.085)),
        )

    _coat(model, trunk, bib=(0, 0.33, 0.22), triangles=600)
    for side, x in (("Left", 0.058), ("Right", -0.058)):
        for end, z, hock in (("Front", 0.115, 0.0), ("Back", -0.150, -0.035)):
            model.part_node(f"Leg{end}{side}", (x, 0.30, z))
            _tuft(
                model,
                [(x, 0.36, z), (x * 1.1, 0.24, z + 0.005), (x * 1.1, 0.12, z + hock), (x * 1.1, 0.02, z + hock / 2)],
                (0.02, 0.046, 0.040, 0.029, 0.026, 0.026),
                FUR,
            )
            model.surface(egg_mesh((x * 1.1, 0.024, z + hock / 2 + 0.016), (0.031, 0.025, 0.044), 6, 8), PALE_FUR)
    _head(model, (0, 0, 0))
    _tail(model, (0, 0, 0))
    model.shadow((0, 0), (0.24, 0.5))


@prop(reach=0.08)
def dog_sits(model):
    def body(points):
        half = folded(points)
        back = union(
            0.04,
            capsule(points, (0, 0.13, -0.08), (0, 0.32, 0.05), 0.112, 0.084),
            ellipsoid(half, (0.085, 0.085, -0.05), (0.055, 0.085, 0.11)),
        )
        paws = np.minimum(
            ellipsoid(half, (0.052, 0.026, 0.14), (0.032, 0.027, 0.045)), ellipsoid(half, (0.118, 0.024, 0.05), (0.03, 0.025, 0.06))
        )
        return union(0.015, back, capsule(half, (0.052, 0.26, 0.085), (0.052, 0.04, 0.12), 0.038, 0.026), paws)

    _coat(model, body, bib=(0, 0.29, 0.15), triangles=1100)
    _head(model, (0, -0.01, -0.09))
    _tail(model, (0, -0.31, 0.05))
    model.shadow((0, -0.01), (0.3, 0.38))


@prop(reach=0.08)
def dog_lies(model):
    """As flat as a dog can decide to be."""
    _lying(model)
    _head(model, (0, -0.345, 0))
    _tail(model, (0, -0.27, -0.04))


@prop(reach=0.08)
def dog_sleeps(model):
    """His chin is on his paws."""
    _lying(model)
    _head(model, (0, -0.395, 0.04), asleep=True)
    _tail(model, (0, -0.27, -0.04))


def _lying(model):
    def body(points):
        half = folded(points)
        back = union(
            0.04, ellipsoid(points, (0, 0.095, -0.04), (0.12, 0.095, 0.25)), ellipsoid(half, (0.10, 0.06, -0.16), (0.055, 0.06, 0.10))
        )
        return union(0.03, back, capsule(half, (0.085, 0.06, 0.10), (0.10, 0.028, 0.36), 0.042, 0.029))

    _coat(model, body, bib=(0, 0.05, 0.36), triangles=900)
    model.shadow((0, 0.04), (0.3, 0.66))


@prop(ground=False, reach=0.05)
def dog_peeks(model):
    """The head alone, for looking out of a box. The origin is the neck."""
    _head(model, (0, -0.43, -0.16))


@prop(ground=False, reach=0.03)
def dog_lead(model):
    """Hangs from its origin, the empty collar at the end."""
    angle = np.linspace(0, 2 * np.pi, 13)
    model.tube([(0, 0.02, 0), (0.012, -0.15, 0.01), (-0.008, -0.32, 0), (0, -0.46, 0)], 0.011, LEATHER, 5)
    model.tube(np.stack([0.075 * np.sin(angle), -0.535 + 0.075 * np.cos(angle), 0 * angle], 1), 0.013, LEATHER, 5, closed=True)
    model.box((0, -0.46, 0), (0.03, 0.04, 0.03), STEEL, 0.006, mat="Metal")


@prop(ground=False, reach=0.02)
def dog_tag(model):
    upright_disc(model, (0, 0, 0), 0.030, "#e0b65a")
    display(model, "CAT", 0, -0.001, 0.001, 0.018, DARKWOOD)


def _coat(model, shape, bib, triangles):
    """Pale at the bib and the paws."""
    points, normals, corners = mesh_of(shape, (-0.2, -0.03, -0.34), (0.2, 0.52, 0.44), 0.012, triangles)
    pale = np.maximum(
        smoothstep(0.125, 0.07, np.linalg.norm((points - bib) * V(1.5, 0.9, 1), axis=1)),
        smoothstep(0.06, 0.035, points[:, 1]) * (points[:, 2] > 0.03),
    )
    model.add(points, normals, corners, FUR + (PALE_FUR - FUR) * pale[:, None], solid=shape)


def _tuft(model, through, radii, color, flat=1.0, faces=(0.3, 0.1, 1)):
    radii = np.array(radii)
    model.surface(swept_mesh(spline(through, np.linspace(0, 1, len(radii))), radii, radii * flat, V(*faces), 8), color)


def _head(model, offset, asleep=False):
    """Drawn where the standing dog has it, and moved by the offset."""
    model.at(*offset).part_node("Head", (0, 0.43, 0.16))
    _tuft(model, [(0, 0.37, 0.125), (0, 0.52, 0.195)], (0.060, 0.064, 0.064), FUR)
    model.surface(egg_mesh((0, 0.535, 0.212), (0.094, 0.084, 0.086), 10, 16), FUR)
    model.surface(egg_mesh((0, 0.500, 0.296), (0.050, 0.037, 0.062), 8, 12), PALE_FUR)
    model.surface(egg_mesh((0, 0.468, 0.284), (0.034, 0.020, 0.048), 6, 10), PALE_FUR * 0.85)
    model.surface(egg_mesh((0, 0.520, 0.350), (0.021, 0.015, 0.015)), NOSE)
    if not asleep:
        model.surface(egg_mesh((0.004, 0.458, 0.330), (0.016, 0.024, 0.006), 6, 8, rotx(-0.55)), "#e07a80")
    for sign in (1, -1):
        (_closed_eye if asleep else _eye)(model, sign)
        _tuft(
            model,
            [(sign * 0.02, 0.505, 0.325), (sign * 0.046, 0.488, 0.318), (sign * 0.056, 0.456, 0.305)],
            (0.006, 0.019, 0.016, 0),
            PALE_FUR,
        )
        _tuft(model, [(sign * 0.06, 0.52, 0.225), (sign * 0.094, 0.50, 0.22), (sign * 0.112, 0.478, 0.21)], (0.02, 0.028, 0.017, 0), FUR)
    for x, lean in ((-0.012, -0.022), (0.010, 0.016)):
        _tuft(model, [(x, 0.60, 0.215), (x + lean / 3, 0.628, 0.228), (x + lean, 0.642, 0.25)], (0.014, 0.014, 0.008, 0), FUR)
    _tuft(model, [(0.052, 0.575, 0.2), (0.078, 0.64, 0.196), (0.088, 0.705, 0.2)], (0.024, 0.036, 0.033, 0.019, 0), DARK_FUR, 0.45)
    flopped = [(-0.052, 0.58, 0.2), (-0.092, 0.630, 0.205), (-0.124, 0.604, 0.226), (-0.128, 0.545, 0.238)]
    _tuft(model, flopped, (0.02, 0.028, 0.030, 0.031, 0.029, 0.02, 0), DARK_FUR, 0.5)
    model.lathe((0, 0.425, 0.151), [(0.064, -0.013), (0.075, -0.011), (0.075, 0.011), (0.064, 0.013)], LEATHER, 16, axis=(0, 0.85, 0.5))
    model.part_node(None, (0, 0, 0)).at()


def _eye(model, sign):
    model.surface(egg_mesh((sign * 0.040, 0.555, 0.277), (0.0215, 0.024, 0.014)), "#fffaf2")
    model.surface(egg_mesh((sign * 0.038, 0.554, 0.2845), (0.0155, 0.018, 0.0095)), NOSE)
    model.surface(egg_mesh((sign * 0.038 - 0.005, 0.561, 0.2925), (0.0042, 0.0042, 0.002), 4, 6), "#ffffff", "Light")
    _tuft(model, [(sign * 0.018, 0.594, 0.272), (sign * 0.040, 0.593, 0.268), (sign * 0.062, 0.580, 0.262)], (0, 0.008, 0.007, 0), PALE_FUR)


def _closed_eye(model, sign):
    lashes = [(sign * 0.020, 0.556, 0.290), (sign * 0.040, 0.545, 0.290), (sign * 0.060, 0.554, 0.276)]
    _tuft(model, lashes, (0.002, 0.0045, 0.0045, 0.002), NOSE)


def _tail(model, offset):
    model.at(*offset).part_node("Tail", (0, 0.38, -0.22))
    _tuft(
        model,
        [(0, 0.34, -0.18), (0.005, 0.43, -0.275), (0.02, 0.55, -0.275)],
        (0.022, 0.024, 0.030, 0.031, 0.021, 0),
        DARK_FUR,
        faces=(1, 0, 0),
    )
    model.part_node(None, (0, 0, 0)).at()

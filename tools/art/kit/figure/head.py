"""A head without its hair: skin, nose, ears and neck, and the features with their shapes."""
import numpy as np

from kit.figure.detail import fine
from kit.figure.drawing import SKIN, Drawing
from kit.figure.eyes import Eye
from kit.figure.mouth import Mouth
from kit.figure.shapes import Weights, skin_movement
from kit.figure.skull import HEAD_SCALE, FaceSurface, in_head, neck_radius, on_skull, placed, skin_normals, skin_tint
from kit.space import V, roty, smoothstep, unit
from kit.surfaces import direction, egg_mesh, globe, grid_mesh

WARM = V(1.0, 0.80, 0.77)


def head_parts(looks, shapes):
    parts = [following_skin(part, shapes) for part in (_skin(looks), _nose(looks))]
    return parts + [_ear(looks, 1), _ear(looks, -1), _neck(looks)] + _features(looks, shapes)


def following_skin(part, shapes):
    points = in_head(part["pos"])
    return dict(part, tgt={name: skin_movement(points, Weights({name: 1.0})) * HEAD_SCALE for name in shapes})


def _skin(looks):
    # The grid is finest on the face, and coarse under the hair.
    evenly = np.linspace(-1, 1, fine(26, 12), endpoint=False)
    around = np.pi * (0.55 * evenly + 0.45 * evenly**3)
    polar = np.interp(np.linspace(0, 1, fine(19, 10)), (0, 0.1, 0.84, 1), np.radians((180, 158, 54, 0)))
    mesh = grid_mesh(on_skull(V(0, 0.14, 0.01), direction(around[None], polar[:, None]), looks), wrap=True)
    points = mesh["pos"]
    mesh["nrm"] = skin_normals(points, looks)
    under_the_jaw = smoothstep(0.075, 0.035, points[:, 1]) * smoothstep(0.075, 0.03, points[:, 2])
    return placed(mesh, skin_tint(points, looks), SKIN, ao=1 - 0.45 * under_the_jaw)


def _nose(looks):
    radii = looks.by_sex(V(0.0160, 0.0125, 0.0185), V(0.0118, 0.0095, 0.0140)) * looks.nose
    ball = globe(fine(8, 4), fine(10, 6))
    bridge = np.maximum(ball[..., 1], 0) ** 2
    points = V(0, 0.1170, 0.110) + ball * radii + bridge[..., None] * V(0, looks.by_sex(0.022, 0.012), -0.003)
    mesh = grid_mesh(points, wrap=True)

    # The bridge melts into the face; the underside is drawn darker, so that the nose shows in flat light too.
    melted = smoothstep(0.1, 0.9, ball[..., 1]).reshape(-1, 1)
    underside = smoothstep(0.0, -0.75, ball[..., 1]).reshape(-1, 1)
    mesh["nrm"] = unit(mesh["nrm"] * (1 - melted) + V(0, 0.1, 0.55))
    color = (1 + (WARM - 1) * 0.7 * (1 - melted)) * (1 - underside * V(0.26, 0.34, 0.34))
    return placed(mesh, color, SKIN, ao=np.ones(len(color)))


def _ear(looks, sign):
    size = looks.ears * looks.by_sex(1.0, 0.85)
    radii = V(0.019, 0.009, 0.027) * size

    # Its north pole looks outwards, and is pressed in.
    rows, columns = fine(6, 4), fine(8, 5)
    turn = roty(-sign * 0.55) @ np.array([[0, sign, 0], [0, 0, sign], [1, 0, 0]])
    mesh = egg_mesh((sign * (0.102 + 0.007 * size + looks.jaw * 0.3), 0.140, -0.004), radii, rows, columns, turn)
    hollow = smoothstep(0.6, 1.0, globe(rows, columns)[..., 1]).reshape(-1, 1)
    mesh["pos"] = mesh["pos"] - hollow * turn[:, 1] * 0.005
    return placed(mesh, WARM**0.6 * (1 - hollow * V(0.22, 0.36, 0.36)), SKIN, ao=1 - 0.2 * hollow[:, 0])


def _neck(looks):
    heights = fine(V(-0.05, -0.012, 0.002, 0.018, 0.045, 0.09), V(-0.05, -0.005, 0.02, 0.09))
    radii = neck_radius(looks) + max(0.052 - neck_radius(looks), 0) * smoothstep(0.028, -0.016, heights)
    ring = direction(np.linspace(0, 2 * np.pi, fine(12, 7), endpoint=False), np.pi / 2)
    centres = np.stack([0 * heights, heights, -0.004 + 0 * heights], 1)
    mesh = grid_mesh(centres[:, None] + radii[:, None, None] * ring, wrap=True)
    shade = smoothstep(-0.01, 0.055, mesh["pos"][:, 1])
    return placed(mesh, 1 - shade[:, None] * V(0.14, 0.22, 0.22), SKIN, "head", ao=0.9 - 0.35 * shade)


def _features(looks, shapes):
    surface = FaceSurface(looks)
    at_rest = _drawn(surface, looks, Weights())
    moved = {name: _drawn(surface, looks, Weights({name: 1.0})) for name in shapes}
    parts = []
    for index, layer in enumerate(at_rest):
        points = layer["pos"]
        color = layer["col"] * skin_tint(points, looks) if layer["mat"] == SKIN else layer["col"]
        targets = {name: (layers[index]["pos"] - points) * HEAD_SCALE for name, layers in moved.items()}
        parts.append(placed(layer, color, layer["mat"], ao=np.ones(len(points)), tgt=targets, wound=True))
    return parts


def _drawn(surface, looks, weights):
    drawing = Drawing(surface)
    Mouth(looks, weights).draw(drawing)
    for side, drawing.mirror in (("Left", 1), ("Right", -1)):
        Eye(looks, weights, side).draw(drawing)
    return [dict(layer, pos=layer["pos"] + skin_movement(layer["pos"], weights)) for layer in drawing.layers]

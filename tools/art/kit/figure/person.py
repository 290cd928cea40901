"""Puts a person together from their looks.

A part is a dict: pos, nrm, tri, col and mat; `mode` or `weights` for its bones; and optionally ao, tgt (its shapes), f (its distance
function, to cast shade), keep (its weights are not softened) and wound (its triangles already face the right way).
"""
import numpy as np

from kit.catalogue import OUTFITS
from kit.figure import hairstyles, hats, trinkets
from kit.figure.beards import beard, moustache
from kit.figure.body import Body
from kit.figure.hair import Hair
from kit.figure.hands import hand_parts
from kit.figure.head import following_skin, head_parts
from kit.figure.rig import add_skeleton
from kit.figure.shapes import FEW
from kit.figure.skull import head_shape, in_model
from kit.figure.weights import pack, weights
from kit.glb import Glb
from kit.sdf import occlusion
from kit.space import V, smoothstep

MATERIALS = ("skin", "face", "Hair", "Cloth")


def assemble(looks, meshes=("FaceMesh", "HairMesh", "HatMesh", "HandsMesh", "OutfitMesh"), shapes=FEW):
    """A file with the skeleton and those of these meshes that the looks have, and the numbers of its bones."""
    file = Glb()
    top, skin, bones = add_skeleton(file, looks.height)
    body = Body(looks.is_woman and not looks.child, looks.bulk, looks.belly)
    makers = dict(
        FaceMesh=lambda: _grown(head_parts(looks, shapes), looks),
        HairMesh=lambda: _grown(_hair(looks, shapes), looks),
        HatMesh=lambda: _grown(_headwear(looks), looks),
        HandsMesh=lambda: hand_parts(body),
        OutfitMesh=lambda: _shaded(OUTFITS[looks.outfit](body, looks.colors), looks) if looks.outfit else [],
    )
    for name in meshes:
        if parts := makers[name]():
            file.node(name, top, mesh=_mesh(file, name, parts, looks, body), skin=skin)
    return file, bones


def whole_head(looks):
    """Its parts, without shapes or bones."""
    return head_parts(looks, ()) + _hair(looks, ()) + _headwear(looks)


def _hair(looks, shapes):
    whiskers = (beard(looks) if looks.beard else []) + (moustache(looks) if looks.moustache else [])
    hair = Hair(looks)
    if looks.style:
        getattr(hairstyles, looks.style)(hair)
    return [following_skin(part, shapes) for part in whiskers] + hair.finished()


def _headwear(looks):
    parts = getattr(hats, looks.hat[0])(*looks.hat[1:]) if looks.hat else []
    return parts + [part for name, *colors in looks.wears for part in getattr(trinkets, name)(*colors)]


def _grown(parts, looks):
    """A larger head grows from the chin."""
    chin = in_model((0, 0.04, 0))
    for part in parts:
        growth = 1 + (looks.head_size - 1) * smoothstep(chin[1] - 0.2, chin[1] - 0.05, part["pos"][:, 1:2])
        part["pos"] = chin + (part["pos"] - chin) * growth
        part["tgt"] = {name: moved * growth for name, moved in part.get("tgt", {}).items()}
    return parts


def _shaded(parts, looks):
    """Bakes the shade that the garments and the head cast on the garments."""
    casters = [(part["f"], part["pos"].min(0) - 0.12, part["pos"].max(0) + 0.12) for part in parts if part.get("f")]
    casters.append((head_shape(looks), V(-0.3, 1.2, -0.3), V(0.3, 1.95, 0.3)))

    def nearest(points):
        distance = np.ones(len(points))
        for shape, low, high in casters:
            close = ((points > low) & (points < high)).all(1)
            if close.any():
                distance[close] = np.minimum(distance[close], shape(points[close]))
        return distance

    for part in parts:
        open_air = occlusion(nearest, part["pos"] + part["nrm"] * 0.008, part["nrm"], 0.085)
        part["ao"] = np.clip(0.35 + 0.72 * open_air, 0, 1)
    return parts


def _mesh(file, name, parts, looks, body):
    shapes = list(dict.fromkeys(shape for part in parts for shape in part.get("tgt", {})))
    sections = []
    for material in MATERIALS:
        if own := [part for part in parts if part["mat"] == material]:
            number = file.material(looks.skin, looks.skin_color) if material == "skin" else file.material(material.capitalize())
            sections.append(dict(_joined(own, shapes, body), mat=number))
    return file.mesh(name, sections, shapes or None)


def _joined(parts, shapes, body):
    def gathered(of_part):
        return np.concatenate([of_part(part) for part in parts])

    firsts = np.cumsum([0] + [len(part["pos"]) for part in parts])
    open_air = gathered(lambda part: part.get("ao", np.ones(len(part["pos"]))))
    joints, shares = pack(gathered(lambda part: part["weights"] if "weights" in part else weights(part, body)))
    return dict(
        pos=gathered(lambda part: part["pos"]),
        nrm=gathered(lambda part: part["nrm"]),
        col=gathered(lambda part: np.broadcast_to(part["col"], part["pos"].shape)) * (0.80 + 0.20 * open_air[:, None]),
        idx=np.concatenate([facing_out(part) + first for part, first in zip(parts, firsts)]),
        ao=open_air,
        jnt=joints,
        wgt=shares,
        tgt={shape: gathered(lambda part: part.get("tgt", {}).get(shape, 0 * part["pos"])) for shape in shapes},
    )


def facing_out(part):
    triangles = part["tri"]
    if part.get("wound"):
        return triangles
    a, b, c = part["pos"][triangles].transpose(1, 0, 2)
    backwards = (np.cross(b - a, c - a) * part["nrm"][triangles].sum(1)).sum(1) < -1e-12
    return np.where(backwards[:, None], triangles[:, ::-1], triangles)

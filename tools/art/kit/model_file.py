"""Bakes the soft shade of a Model, and writes it as a file."""
import itertools

import numpy as np

from kit.glb import Glb

MATERIALS = {
    "Prop": dict(rough=0.85),
    "Metal": dict(rough=0.45, metal=0.3),
    "Glass": dict(rough=0.15, alpha=0.20),
    "Light": dict(rough=1, emissive=(0.62, 0.46, 0.24)),
    "Screen": dict(rough=0.6, emissive=(0.10, 0.14, 0.16)),
    "Window_Lit": dict(rough=0.8, emissive=(0.42, 0.25, 0.10)),
    "Window_Shop": dict(rough=0.8, emissive=(0.42, 0.25, 0.10)),
    "Window_Dark": dict(rough=0.25),
}
UNSHADED = ("Light", "Screen", "Window_Lit", "Window_Shop", "Glass")

# A vertex looks for neighbours at these shares of the reach; the nearer ones count more.
PROBES = (0.06, 0.2, 0.5, 1)
PROBE_WEIGHTS = 0.75 ** np.arange(len(PROBES))


def save(model, path, reach):
    for part in model.parts:
        _shade(part, model, reach)
    file = Glb(small=True)
    top = file.node(path.stem)
    meshes = _add_meshes(file, top, model, path.stem)
    for name, original, place, is_turned in model.twins:
        file.node(name, top, mesh=meshes[original], t=place, r=(0, 1, 0, 0) if is_turned else None)
    lamps = itertools.count()
    for name, place, turn, extras in model.marks:
        half = np.radians(turn or 0) / 2
        rotation = (0, np.sin(half), 0, np.cos(half)) if turn else None
        file.node(f"Lamp{next(lamps)}" if name.endswith("Lamp") else name, top, t=place, r=rotation, extras=extras)
    file.save(path)


def _shade(part, model, reach):
    points = part["pos"]
    if part["mat"] in UNSHADED:
        part["ao"] = np.ones(len(points))
        return

    low, high = points.min(0) - reach, points.max(0) + reach
    neighbours = [shape for shape, start, end in model.solid if (start < high).all() and (end > low).all()]

    def free_share(distance):
        probes = points + part["nrm"] * distance
        to_floor = probes[:, 1] if model.ground else np.full(len(points), np.inf)
        return np.clip(np.min([to_floor, *(shape(probes) for shape in neighbours)], 0) / distance, 0, 1)

    open_air = np.average([free_share(reach * share) for share in PROBES], 0, PROBE_WEIGHTS)
    part["ao"] = np.clip(0.12 + 0.95 * open_air, 0, 1)
    part["col"] = part["col"] * (0.82 + 0.18 * np.clip(open_air[:, None] * 1.08, 0, 1))


def _add_meshes(file, top, model, name):
    meshes, numbers = {}, {}
    for node, pivot in model.nodes.items():
        by_material = {
            material: [part for part in model.parts if (part["node"], part["mat"]) == (node, material)] for material in MATERIALS
        }
        sections = [_section(file, material, parts, pivot) for material, parts in by_material.items() if parts]
        if sections:
            parent, _, own_name = (node or name + "_mesh").rpartition("/")
            place = pivot - model.nodes.get(parent, 0) if node else None
            meshes[node] = file.mesh(node or name, sections)
            numbers[node] = file.node(own_name, numbers.get(parent, top), mesh=meshes[node], t=place)
    return meshes


def _section(file, material, parts, pivot):
    section = {key: np.concatenate([part[key] for part in parts]) for key in ("pos", "nrm", "col", "ao")}
    firsts = np.cumsum([0] + [len(part["pos"]) for part in parts])
    triangles = np.concatenate([part["tri"] + first for part, first in zip(parts, firsts)])
    return dict(section, pos=section["pos"] - pivot, idx=triangles, mat=file.material(material, **{"metal": 0, **MATERIALS[material]}))

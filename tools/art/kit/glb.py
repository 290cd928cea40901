"""A small writer for binary glTF 2.0 files: meshes, skins, morph shapes, clips."""
import json
import struct

import numpy as np

from kit.space import unit

F32 = 5126
U8 = 5121
U16 = 5123
U32 = 5125


def srgb(hexa):
    """'#rrggbb' (display colour) -> linear rgb triple."""
    h = hexa.lstrip("#")
    c = np.array([int(h[i : i + 2], 16) for i in (0, 2, 4)]) / 255.0
    return np.where(c <= 0.04045, c / 12.92, ((c + 0.055) / 1.055) ** 2.4)


class Glb:
    def __init__(self, small=False):
        self.small = small  # 8-bit colours
        self.j = {
            "asset": {"version": "2.0", "generator": "art kit scripts"},
            "scene": 0,
            "scenes": [{"nodes": []}],
            "nodes": [],
            "meshes": [],
            "accessors": [],
            "bufferViews": [],
            "buffers": [],
            "materials": [],
        }
        self.bin = bytearray()
        self.mats = {}

    def view(self, arr, target=None):
        while len(self.bin) % 4:
            self.bin.append(0)
        off = len(self.bin)
        raw = np.ascontiguousarray(arr).tobytes()
        self.bin += raw
        v = {"buffer": 0, "byteOffset": off, "byteLength": len(raw)}
        if target:
            v["target"] = target
        self.j["bufferViews"].append(v)
        return len(self.j["bufferViews"]) - 1

    def acc(self, arr, kind, comp, target=None, minmax=False, norm=False):
        a = {"bufferView": self.view(arr, target), "componentType": comp, "count": int(len(arr)), "type": kind}
        if norm:
            a["normalized"] = True
        if minmax:
            r = np.asarray(arr).reshape(len(arr), -1)
            a["min"] = [float(x) for x in r.min(0)]
            a["max"] = [float(x) for x in r.max(0)]
        self.j["accessors"].append(a)
        return len(self.j["accessors"]) - 1

    def sparse(self, delta):
        """Sparse VEC3 accessor for a morph shape (only the moved vertices are stored)."""
        delta = np.where(np.abs(delta) < 1.5e-4, 0, delta).astype("<f4")
        idx = np.nonzero(np.abs(delta).sum(1) > 0)[0]
        a = {
            "componentType": F32,
            "count": int(len(delta)),
            "type": "VEC3",
            "min": [float(x) for x in delta.min(0)],
            "max": [float(x) for x in delta.max(0)],
        }
        if len(idx) == 0:
            idx = np.array([0])
        it, ic = ("<u2", U16) if len(delta) < 65536 else ("<u4", U32)
        a["sparse"] = {
            "count": int(len(idx)),
            "indices": {"bufferView": self.view(idx.astype(it)), "componentType": ic},
            "values": {"bufferView": self.view(delta[idx])},
        }
        self.j["accessors"].append(a)
        return len(self.j["accessors"]) - 1

    def material(self, name, color=(1, 1, 1), rough=0.85, metal=0.0, emissive=None, alpha=1.0, double=False):
        if name in self.mats:
            return self.mats[name]
        m = {
            "name": name,
            "pbrMetallicRoughness": {
                "baseColorFactor": [round(float(c), 5) for c in color] + [alpha],
                "metallicFactor": metal,
                "roughnessFactor": rough,
            },
        }
        if emissive is not None:
            m["emissiveFactor"] = [round(float(c), 5) for c in emissive]
        if alpha < 1:
            m["alphaMode"] = "BLEND"
        if double:
            m["doubleSided"] = True
        self.j["materials"].append(m)
        self.mats[name] = len(self.j["materials"]) - 1
        return self.mats[name]

    def mesh(self, name, prims, shapes=None):
        """prims: dicts with pos, nrm, col (linear rgb), idx, mat, optional jnt, wgt, tgt {shape: delta}."""
        out = []
        for p in prims:
            at = {
                "POSITION": self.acc(p["pos"].astype("<f4"), "VEC3", F32, 34962, True),
                "NORMAL": self.acc(unit(p["nrm"]).astype("<f4"), "VEC3", F32, 34962),
            }
            if p.get("col") is not None:
                c = np.ones((len(p["col"]), 4))
                c[:, :3] = np.clip(p["col"], 0, 1)
                if p.get("ao") is not None:
                    c[:, 3] = np.clip(p["ao"], 0, 1)
                at["COLOR_0"] = (
                    self.acc((c * 255 + 0.5).astype("u1"), "VEC4", U8, 34962, norm=True)
                    if self.small
                    else self.acc((c * 65535 + 0.5).astype("<u2"), "VEC4", U16, 34962, norm=True)
                )
            if p.get("uv") is not None:
                at["TEXCOORD_0"] = self.acc(p["uv"].astype("<f4"), "VEC2", F32, 34962)
            if p.get("jnt") is not None:
                at["JOINTS_0"] = self.acc(p["jnt"].astype("u1"), "VEC4", U8, 34962)
                at["WEIGHTS_0"] = self.acc(p["wgt"].astype("u1"), "VEC4", U8, 34962, norm=True)
            idx = p["idx"].reshape(-1)
            big = len(p["pos"]) > 65535
            q = {
                "attributes": at,
                "material": p["mat"],
                "indices": self.acc(idx.astype("<u4" if big else "<u2"), "SCALAR", U32 if big else U16, 34963),
            }
            if shapes:
                q["targets"] = [{"POSITION": self.sparse(p["tgt"][s])} for s in shapes]
            out.append(q)
        m = {"name": name, "primitives": out}
        if shapes:
            m["weights"] = [0.0] * len(shapes)
            m["extras"] = {"targetNames": list(shapes)}
        self.j["meshes"].append(m)
        return len(self.j["meshes"]) - 1

    def node(self, name, parent=None, mesh=None, t=None, r=None, s=None, skin=None, extras=None):
        n = {"name": name}
        if mesh is not None:
            n["mesh"] = mesh
        if skin is not None:
            n["skin"] = skin
        if t is not None:
            n["translation"] = [round(float(x), 6) for x in t]
        if r is not None:
            n["rotation"] = [float(x) for x in r]
        if s is not None:
            n["scale"] = [float(x) for x in s]
        if extras:
            n["extras"] = extras
        self.j["nodes"].append(n)
        i = len(self.j["nodes"]) - 1
        if parent is None:
            self.j["scenes"][0]["nodes"].append(i)
        else:
            self.j["nodes"][parent].setdefault("children", []).append(i)
        return i

    def skin(self, name, joints, ibm, root):
        a = self.acc(ibm.astype("<f4"), "MAT4", F32)
        self.j.setdefault("skins", []).append({"name": name, "joints": joints, "inverseBindMatrices": a, "skeleton": root})
        return len(self.j["skins"]) - 1

    def clip(self, name, tracks, extras=None):
        """tracks: list of (node, 'rotation'|'translation', times, values)."""
        a = {"name": name, "samplers": [], "channels": []}
        cache = {}
        for node, path, t, v in tracks:
            k = np.asarray(t, "<f4").tobytes()
            if k not in cache:
                cache[k] = self.acc(np.asarray(t, "<f4"), "SCALAR", F32, minmax=True)
            a["samplers"].append(
                {
                    "input": cache[k],
                    "interpolation": "LINEAR",
                    "output": self.acc(v.astype("<f4"), "VEC4" if path == "rotation" else "VEC3", F32),
                }
            )
            a["channels"].append({"sampler": len(a["samplers"]) - 1, "target": {"node": node, "path": path}})
        if extras:
            a["extras"] = extras
        self.j.setdefault("animations", []).append(a)

    @property
    def triangles(self):
        return sum(self.j["accessors"][part["indices"]]["count"] // 3 for mesh in self.j["meshes"] for part in mesh["primitives"])

    def save(self, path):
        while len(self.bin) % 4:
            self.bin.append(0)
        self.j["buffers"] = [{"byteLength": len(self.bin)}]
        j = {k: v for k, v in self.j.items() if v != []}
        txt = json.dumps(j, separators=(",", ":"), ensure_ascii=False).encode("utf-8")
        txt += b" " * (-len(txt) % 4)
        with open(path, "wb") as f:
            f.write(struct.pack("<III", 0x46546C67, 2, 12 + 8 + len(txt) + 8 + len(self.bin)))
            f.write(struct.pack("<II", len(txt), 0x4E4F534A) + txt)
            f.write(struct.pack("<II", len(self.bin), 0x004E4942) + bytes(self.bin))


def read(path):
    """JSON part and buffer of a file."""
    d = open(path, "rb").read()
    n = struct.unpack("<I", d[12:16])[0]
    return json.loads(d[20 : 20 + n]), d[28 + n :]

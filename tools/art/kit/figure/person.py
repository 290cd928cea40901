"""Puts a person together from their looks."""
import numpy as np

from kit.catalogue import OUTFITS
from kit.figure.body import Body
from kit.figure.garments import MUSTARD, hand_parts
from kit.figure.hair import beard, hair_part, moustache
from kit.figure.hats import earrings, glasses, hat_parts
from kit.figure.head import FEW, HEAD_ORIGIN, HEAD_SCALE, PALE, SKIN, head_parts, head_shape, in_head, move_beard
from kit.figure.rig import add_skeleton
from kit.figure.skeleton import ARM, HAND, WRIST
from kit.figure.weights import BODY, weights
from kit.glb import Glb, srgb
from kit.sdf import occlusion
from kit.space import V
from kit.surfaces import ball_mesh, tube_mesh


def fix(p):
    """Triangles turned to agree with their normals."""
    P, T, N = p["pos"], p["tri"], p["nrm"]
    w = (np.cross(P[T[:, 1]] - P[T[:, 0]], P[T[:, 2]] - P[T[:, 0]]) * N[T].sum(1)).sum(1)
    T = T.copy()
    T[w < -1e-12] = T[w < -1e-12][:, ::-1]
    return T


def shade(parts, extra=()):
    """Occlusion of every vertex by the whole person."""
    fs = [p["f"] for p in parts if p.get("f")] + list(extra)
    box = []
    for p in parts:
        if p.get("f"):
            box.append((p["pos"].min(0) - 0.02, p["pos"].max(0) + 0.02))
    box += [(V(-0.2, 1.3, -0.2), V(0.2, 1.85, 0.2))] * len(extra)

    def near(P):
        d = np.full(len(P), 1.0)
        for f, (a, b) in zip(fs, box):
            m = ((P > a - 0.10) & (P < b + 0.10)).all(1)
            if m.any():
                d[m] = np.minimum(d[m], f(P[m]))
        return d

    for p in parts:
        if p.get("ao") is None:
            s = occlusion(near, p["pos"] + p["nrm"] * 0.004, p["nrm"], 0.085)
            p["ao"] = np.clip(0.22 + 0.80 * s, 0, 1) if p["mat"] != "face" else np.full(len(p["pos"]), 0.95)


def join(parts, shapes=()):
    """Merge parts into one set of arrays with skin weights; part of the shade also goes into the colour."""
    pos, nrm, col, tri, jn, wt, oc, b = [], [], [], [], [], [], [], 0
    for p in parts:
        n = len(p["pos"])
        pos.append(p["pos"])
        nrm.append(p["nrm"])
        c = np.asarray(p["col"], float)
        c = np.repeat(c[None], n, 0) if c.ndim == 1 else c
        col.append(c * (0.80 + 0.20 * p["ao"][:, None]))
        oc.append(p["ao"])
        tri.append(fix(p) + b)
        j, w = weights(p["pos"], p["mode"], p["tri"] if not p.get("keep") else None)
        jn.append(j)
        wt.append(w)
        b += n
    r = dict(
        pos=np.concatenate(pos),
        nrm=np.concatenate(nrm),
        col=np.concatenate(col),
        idx=np.concatenate(tri),
        ao=np.concatenate(oc),
        jnt=np.concatenate(jn),
        wgt=np.concatenate(wt),
    )
    if shapes:
        r["tgt"] = {s: np.concatenate([p.get("tgt", {}).get(s, np.zeros_like(p["pos"])) for p in parts]) for s in shapes}
    return r


def tone(looks):
    return srgb(looks["tone"]) if looks.get("tone") else SKIN[looks.get("skin", PALE)]


def node(g, top, skin, looks, name, parts, shapes=()):
    """One mesh node; its parts are grouped by material."""
    pr = []
    for m in ("skin", "face", "Hair", "Cloth"):
        ps = [p for p in parts if p["mat"] == m]
        if ps:
            q = join(ps, shapes)
            q["mat"] = (
                g.material(looks.get("skin", PALE), tone(looks), 0.75)
                if m == "skin"
                else g.material({"face": "Face"}.get(m, m), (1, 1, 1), 0.85)
            )
            pr.append(q)
    g.node(name, top, mesh=g.mesh(name, pr, shapes or None), skin=skin)


def head(looks, shapes):
    """Parts of face, hair and hat."""
    face = head_parts(looks, shapes, looks.get("headtris", 1250))
    hair, hat = [], []
    if looks.get("style"):
        hair.append(
            hair_part(
                looks["style"],
                looks["hair"],
                dict(looks, tone="#%02x%02x%02x" % tuple(int(v) for v in 255 * tone(looks) ** (1 / 2.2))),
                bool(looks.get("hat")),
            )
        )
    if looks.get("beard"):
        hair.append(beard(looks.get("beardcolor", looks["hair"]), looks))
    if looks.get("moustache"):
        hair.append(moustache(looks["hair"], looks, *looks["moustache"]))
    for p in hair:  # beards follow the jaw
        if p.get("skin"):
            q = in_head(p["pos"])
            p["tgt"] = {s: move_beard(q, {s: 1.0}, looks) * HEAD_SCALE for s in shapes}
    if looks.get("hat"):
        hat += hat_parts(looks["hat"], looks["hatcolor"], looks, looks.get("hatband"))
    if looks.get("earrings"):
        hat += earrings(looks["earrings"][1], looks["earrings"][0])
    if looks.get("glasses"):
        hat += glasses(looks["glasses"])
    H = lambda *p: HEAD_ORIGIN + V(*p) * HEAD_SCALE
    if looks.get("halfmoon"):  # reading glasses, low on the nose, on a string
        hat += glasses(looks["halfmoon"], -0.020, 0.012, 0.021)
        for s in (-1, 1):
            hat.append(
                tube_mesh(
                    [H(s * 0.104, 0.148, -0.01), H(s * 0.108, 0.09, -0.02), H(s * 0.085, 0.00, -0.035), H(0, -0.02, -0.078)],
                    0.0022,
                    looks["halfmoon"],
                    seg=3,
                )
            )
    if looks.get("pencil"):
        hat.append(tube_mesh([H(0.119, 0.172, -0.050), H(0.118, 0.163, 0.060)], 0.0052, MUSTARD, seg=5))
        hat.append(tube_mesh([H(0.118, 0.163, 0.060), H(0.1175, 0.1615, 0.078)], (0.0050, 0.0008), "#3a2a22", seg=5))
    if looks.get("pen"):
        hat.append(tube_mesh([H(-0.075, 0.285, -0.075), H(0.085, 0.255, -0.095)], 0.0058, "#f0e6d2", seg=5))
        hat.append(tube_mesh([H(0.085, 0.255, -0.095), H(0.108, 0.251, -0.099)], 0.0062, "#2f7f82", seg=5))
    return face, hair, hat


def assemble(looks, outfit=None, shapes=FEW, with_head=True):
    """A whole person (or, without head, only the outfit)."""
    g = Glb()
    top, skin, ids = add_skeleton(g, looks.get("height", 1.0))
    b = Body(looks["sex"], looks.get("bulk", 0), looks.get("belly", 0))
    BODY[0] = b
    face, hair, hat = head(looks, shapes) if with_head else ([], [], [])
    body = OUTFITS[outfit](b, looks.get("colors", {})) if outfit else []
    if looks.get("ring"):
        c = WRIST + ARM * 0.088 * HAND
        body.append(ball_mesh((c + V(0, 0, 0.010)) + V(0.010, 0.009, 0), 0.0085, looks["ring"], "LeftFingers", 6))
    hands = hand_parts(b) if with_head else []
    extra = () if with_head else (head_shape(looks),)
    neck = () if outfit else (lambda P: b.trunk(P, 0.012),)
    shade(face + hair + hat + body + hands, extra + neck)
    if with_head:
        node(g, top, skin, looks, "FaceMesh", face, shapes)
        if hair:
            st = [s for s in shapes if any("tgt" in p and s in p["tgt"] for p in hair)]
            if any("underHat" in p.get("tgt", {}) for p in hair):
                st.append("underHat")
            node(g, top, skin, looks, "HairMesh", hair, st)
        if hat:
            node(g, top, skin, looks, "HatMesh", hat)
    if hands:
        node(g, top, skin, looks, "HandsMesh", hands)
    if body:
        node(g, top, skin, looks, "OutfitMesh", body)
    return g, ids


def count(g):
    return sum(g.j["accessors"][p["indices"]]["count"] // 3 for m in g.j["meshes"] for p in m["primitives"])

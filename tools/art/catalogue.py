"""Writes docs/art.md from what content/art holds: blender -b -P catalogue.py"""
import json
import os
import sys

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import anim
import people as pp
import skeleton as sk
from glb import read

HERE = os.path.dirname(os.path.abspath(__file__))
ROOT = os.path.join(HERE, "..", "..", "content", "art")


def files(d):
    return sorted(f for f in os.listdir(os.path.join(ROOT, d)) if f.endswith(".glb"))


def about(p):
    j, _ = read(os.path.join(ROOT, p))
    t = sum(j["accessors"][q["indices"]]["count"] // 3 for m in j.get("meshes", []) for q in m["primitives"])
    mesh = [n for n in j["nodes"] if "mesh" in n]
    named = [n["name"] for n in j["nodes"] if n["name"] != j["nodes"][0]["name"] and not n["name"].endswith("_mesh")]
    return os.path.getsize(os.path.join(ROOT, p)) // 1024, t, [m["name"] for m in j.get("materials", [])], mesh, named


def main():
    T = open(os.path.join(HERE, "catalogue.in.md"), encoding="utf-8").read()
    total = sum(os.path.getsize(os.path.join(r, f)) for r, _, fs in os.walk(ROOT) for f in fs if "__pycache__" not in r)
    rows = []
    for d in ("people", "outfits"):
        for f in files(d):
            if f.endswith("_light.glb"):
                continue
            k, t, m, _, _ = about(d + "/" + f)
            rows.append("| %s/%s | %d | %d | %d | %s |" % (d, f, k, t, about(d + "/" + f[:-4] + "_light.glb")[1], ", ".join(m)))
    k, t, m, _, _ = about("companion/companion.glb")
    rows.append("| companion/companion.glb | %d | %d | | %s |" % (k, t, ", ".join(m)))
    k, *_ = about("clips/people_clips.glb")
    rows.append("| clips/people_clips.glb | %d | 0 | | skeleton and clips only |" % k)
    things = []
    for d in ("props", "places"):
        for f in files(d):
            k, t, _, _, named = about(d + "/" + f)
            things.append("| %s/%s | %d | %d | %s |" % (d, f, k, t, ", ".join(named)))
    clips = []
    for c in json.load(open(os.path.join(HERE, "people_clips.json"))):
        ev = "; ".join("%.2f %s" % (e["time"], e["call"]) for e in c.get("events", []))
        note = ", ".join(x for x in (("%g m/s" % c["speed"]) if c.get("speed") else "", c.get("note", "")) if x)
        clips.append("| `%s` | %.2f | %s | %s | %s |" % (c["name"].replace("|", "\\|"), c["seconds"], "yes" if c["loop"] else "", ev, note))
    comp = ["`%s` %.1f%s" % (c["name"], c["seconds"], " loop" if c["loop"] else "") for c in json.load(open(os.path.join(HERE, "companion_clips.json")))]
    bones = []
    for i, (n, p, at) in enumerate(sk.BONES):
        if not n.startswith("Right"):
            bones.append("| %s | %s | %.3f, %.3f, %.3f |" % (n, p or "", *at))
    R = dict(TOTAL="%.1f" % (total / 1e6), FILES="\n".join(rows), THINGS="\n".join(things), CLIPS="\n".join(clips), COMPANION_CLIPS=", ".join(comp),
             BONES="\n".join(bones), SHAPES=", ".join("%d %s" % (i, s) for i, s in enumerate(pp.SHAPES)), FEW=", ".join(pp.FEW), COUNT=str(len(anim.CLIPS)))
    for k, v in R.items():
        T = T.replace("{{%s}}" % k, v)
    open(os.path.join(HERE, "..", "..", "docs", "art.md"), "w", encoding="utf-8").write(T)


main()

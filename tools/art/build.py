"""Builds the kit: blender -b -P build.py -- [people|outfits|clips|companion|props|places ...] (default: all).
ONLY="wren car" in the environment builds single things, PART="2/8" one eighth of everything."""
import json
import os
import sys
import time

sys.path.insert(0, os.path.dirname(os.path.abspath(__file__)))
import acting  # noqa: F401
import anim
import cast
import clothes as cl
import companion
import errand_clips  # noqa: F401
import company  # noqa: F401
import hair as hr
import long_weekend  # noqa: F401
import people as pp
import skeleton as sk
import weekend_clips  # noqa: F401
from glb import Glb

HERE = os.path.dirname(os.path.abspath(__file__))
OUT = os.path.join(HERE, "..", "..", "content", "art")


def path(*a):
    p = os.path.join(OUT, *a)
    os.makedirs(os.path.dirname(p), exist_ok=True)
    return p


def both(make, *a, most=(7000, 2000)):
    """The full file and its light twin for crowds and software rendering; most = triangles allowed."""
    for light in (False, True):
        pp.Q["light"] = light
        for k in (1, .94, .88, .82, .76, .7, .64, .58, .5) if light else (1,):
            pp.Q["k"] = k
            g = make()
            if cast.count(g) <= most[light]:
                break
        p = path(*a[:-1], a[-1] + ("_light.glb" if light else ".glb"))
        g.save(p)
        n = cast.count(g)
        print("  %-40s %5d triangles%s" % (os.path.relpath(p, OUT), n, "" if n <= most[light] else "   TOO MANY"))
    pp.Q["light"] = False


def people():
    for n, o in share(cast.HERO.items()):
        both(lambda: cast.person(o)[0], "people", "hero_" + n, most=(3750, 1060))
    for n, o in share(cast.CAST.items()):
        both(lambda: cast.person(o, o["outfit"])[0], "people", n)


def outfits():
    for k, s in share([(k, s) for k in cl.OUTFITS for s in "mf"]):
        both(lambda: cast.person(dict(sex=s), k, with_head=False)[0], "outfits", "%s_%s" % (k, s), most=(3400, 940))

    def alone(name, parts, light):
        g = Glb()
        top, skin, _ = sk.add_skeleton(g)
        ps = parts()
        cast.shade(ps, (pp.head_sdf(dict(sex="m")),))
        cast.node(g, top, skin, {}, name, ps, ["underHat"] if name == "HairMesh" else ())
        return g
    o = dict(sex="m")
    L = [("hair_" + st, "HairMesh", (lambda st=st, c=c: [hr.hair_part(st, c, o)])) for st, c in
         (("short", "#3b2a24"), ("side_part", "#6b4a2f"), ("buzz", "#2a2020"), ("curls", "#2a1c1c"), ("bob", "#5a2f26"), ("pony", "#8f5f35"), ("bun", "#3a2a2a"), ("long", "#7a3b2a"),
          ("fade", "#17100d"), ("quiff", "#5b3520"), ("messy", "#5b3520"), ("afro", "#1b120f"), ("pixie", "#231a18"), ("slick", "#3b2a24"))]
    L += [("hat_" + n, "HatMesh", (lambda n=n, c=c, b=b: hr.hat(n, c, o, b))) for n, c, b in
          (("cap", "#2f7f82", None), ("police", "#35505a", None), ("helmet", cl.CREAM, cl.CHARCOAL), ("beanie", "#7f6a72", "#6d5a62"))]
    for n, name, parts in share(L):
        both(lambda: alone(name, parts, 0), "outfits", n)


def clips():
    g = Glb()
    _, _, ids = sk.add_skeleton(g)
    g.j["skins"] = []
    info = anim.add_clips(g, ids)
    g.save(path("clips", "people_clips.glb"))
    json.dump([dict(name=n, seconds=round(d, 3), loop=l, **({"speed": s} if s else {}), **({"events": e} if e else {}), **({"note": t} if t else {}))
               for n, d, l, s, e, t in info], open(os.path.join(HERE, "people_clips.json"), "w"), indent=1)


def companion_():
    g, ids = cast.person(cast.COMPANION, cast.COMPANION["outfit"], pp.SHAPES)
    info = anim.add_clips(g, ids, clips=companion.CLIPS)
    g.save(path("companion", "companion.glb"))
    companion.atlas(path("companion", "pose_atlas.json"))
    json.dump([dict(name=n, seconds=round(d, 3), loop=l) for n, d, l, *_ in info], open(os.path.join(HERE, "companion_clips.json"), "w"), indent=1)


def props():
    import props as p
    p.build_all(path, "props")


def places():
    import props as p
    p.build_all(path, "places")


def share(items):
    """This process's part of a list: PART="2/8" in the environment takes every eighth, from the third."""
    items = list(items)
    only = os.environ.get("ONLY", "").split()
    if only:
        items = [i for i in items if i[0] in only or "_".join(map(str, i[:2])) in only]
    k, n = (int(x) for x in os.environ.get("PART", "0/1").split("/"))
    return items[k::n]


STEPS = dict(people=people, outfits=outfits, clips=clips, companion=companion_, props=props, places=places)
if __name__ == "__main__":
    a = sys.argv[sys.argv.index("--") + 1:] if "--" in sys.argv else []
    for n in a or STEPS:
        t = time.time()
        STEPS[n]()
        print("built", n, "in %.1f s" % (time.time() - t))

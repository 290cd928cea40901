"""People, outfits, hair and hats as files, each with its light twin for crowds and software rendering."""
from kit.figure.detail import DETAIL
from kit.figure.hair import hair_part
from kit.figure.hats import hat_parts
from kit.figure.head import head_shape
from kit.figure.person import assemble, count, node, shade
from kit.figure.rig import add_skeleton
from kit.glb import Glb

# Triangles allowed in the full file and in the light one.
DRESSED = (7000, 2000)
HEAD_ALONE = (3750, 1060)
OUTFIT_ALONE = (3400, 940)

THINNING = (1, 0.94, 0.88, 0.82, 0.76, 0.7, 0.64, 0.58, 0.5)
ANYBODY = dict(sex="m")


def save_person(looks, path):
    _save_twins(lambda: assemble(looks, looks.get("outfit"))[0], path, DRESSED if looks.get("outfit") else HEAD_ALONE)


def save_outfit(name, sex, path):
    _save_twins(lambda: assemble(dict(sex=sex), name, with_head=False)[0], path, OUTFIT_ALONE)


def save_hair(style, color, path):
    _save_twins(lambda: _alone("HairMesh", [hair_part(style, color, ANYBODY)], ["underHat"]), path, DRESSED)


def save_hat(kind, color, band, path):
    _save_twins(lambda: _alone("HatMesh", hat_parts(kind, color, ANYBODY, band), ()), path, DRESSED)


def _alone(name, parts, shapes):
    file = Glb()
    top, skin, _ = add_skeleton(file)
    shade(parts, (head_shape(ANYBODY),))
    node(file, top, skin, {}, name, parts, shapes)
    return file


def _save_twins(make, path, budget):
    _save_within(make, path, budget[0], light=False)
    _save_within(make, path.with_stem(path.stem + "_light"), budget[1], light=True)


def _save_within(make, path, budget, light):
    for share in THINNING if light else (1,):
        DETAIL.update(light=light, k=share)
        file = make()
        if count(file) <= budget:
            break
    else:
        print(f"! {path.name} has {count(file)} triangles; {budget} are allowed")
    DETAIL.update(light=False, k=1)
    file.save(path)

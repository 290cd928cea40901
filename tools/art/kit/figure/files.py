"""People, outfits, hair and hats as files, each with its light twin for crowds and software rendering."""
from kit.figure.detail import DETAIL
from kit.figure.looks import Looks
from kit.figure.person import assemble

MOST_TRIANGLES = 9000
MOST_IN_LIGHT_TWIN = 2600


def save_person(looks, path, **only):
    for is_light, name, most in ((False, path.stem, MOST_TRIANGLES), (True, path.stem + "_light", MOST_IN_LIGHT_TWIN)):
        DETAIL["light"] = is_light
        file, _ = assemble(looks, **only)
        file.save(path.with_stem(name))
        if file.triangles > most:
            print(f"! {name} has {file.triangles} triangles; {most} are allowed")
    DETAIL["light"] = False


def save_outfit(name, sex, path):
    save_person(Looks(sex, outfit=name), path, meshes=["OutfitMesh"])


def save_hair(style, color, path):
    save_person(Looks(style=style, hair=color), path, meshes=["HairMesh"])


def save_hat(hat, path):
    save_person(Looks(hat=hat), path, meshes=["HatMesh"])

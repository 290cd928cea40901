"""Which files content/art holds, and what writes each of them."""
from functools import partial

from companion.atlas import atlas
from companion.clips import HER_CLIPS
from companion.looks import COMPANION
from kit import catalogue, model_file
from kit.figure.files import save_hair, save_hat, save_outfit, save_person
from kit.figure.shapes import SHAPES
from kit.figure.person import assemble
from kit.figure.rig import add_skeleton
from kit.glb import Glb
from kit.model import Model
from kit.motion.clip import add_clips
from outfits.headwear import HAIR, HATS

CONTENT = catalogue.ROOT.parent.parent / "content" / "art"


def all_targets():
    """'folder/name' -> a function that writes it to the path that it is given."""
    catalogue.load()
    targets = {"clips/people_clips": save_clips, "companion/companion": save_companion}
    targets |= {f"people/{name}": partial(save_person, looks) for name, looks in catalogue.PEOPLE.items()}
    targets |= {f"outfits/{name}_{sex}": partial(save_outfit, name, sex) for name in catalogue.CLOSET for sex in "mf"}
    targets |= {f"outfits/hair_{style}": partial(save_hair, style, color) for style, color in HAIR.items()}
    targets |= {f"outfits/hat_{kind}": partial(save_hat, (kind, *colors)) for kind, colors in HATS.items()}
    targets |= {f"places/{name}": partial(save_model, recipe) for name, recipe in catalogue.PLACES.items()}
    targets |= {f"props/{name}": partial(save_model, recipe) for name, recipe in catalogue.PROPS.items()}
    return targets


def chosen(targets, words):
    """A word is a name, a folder or 'folder/name'. No words choose everything."""
    for word in words:
        if not any(word in _spellings(target) for target in targets):
            raise SystemExit(f"! Nothing is called '{word}'.")
    return [target for target in targets if not words or _spellings(target) & set(words)]


def save_model(recipe, path):
    model = Model(recipe.ground)
    recipe.draw(model)
    model_file.save(model, path, recipe.reach)


def save_clips(path):
    file = Glb()
    _, _, bones = add_skeleton(file)
    file.j["skins"] = []
    add_clips(file, bones, catalogue.CLIPS)
    file.save(path)


def save_companion(path):
    file, bones = assemble(COMPANION, shapes=SHAPES)
    add_clips(file, bones, HER_CLIPS)
    file.save(path)
    atlas(CONTENT.parent / "aumi" / "pose_atlas.json")


def _spellings(target):
    return {target, *target.split("/")}

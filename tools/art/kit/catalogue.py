"""Everything that can be built. The files of the content folders enter their models here as they are loaded."""
import importlib
from dataclasses import dataclass, replace
from pathlib import Path
from typing import Callable

from kit.figure.looks import Looks

ROOT = Path(__file__).parent.parent
FOLDERS = ("props", "places", "clips", "outfits", "cast")


@dataclass(frozen=True)
class Recipe:
    draw: Callable
    ground: bool  # whether a floor at y = 0 shades it
    reach: float  # how far its baked shade reaches, in metres


class Shelf(dict):
    """Things of one kind by name. Two files can't claim the same name."""

    def enter(self, name, thing):
        if name in self:
            raise ValueError(f"'{name}' is made twice")
        self[name] = thing
        return thing


PROPS = Shelf()
PLACES = Shelf()
CLIPS = Shelf()
OUTFITS = Shelf()
CLOSET = Shelf()
PEOPLE = Shelf()


def load():
    for folder in FOLDERS:
        for file in sorted((ROOT / folder).glob("*.py")):
            importlib.import_module(f"{folder}.{file.stem}")


def prop(name=None, ground=True, reach=0.45):
    """Marks a function that draws a prop into a Model. It is saved under the function's name."""
    return _entering(PROPS, name, ground, reach)


def place(name=None):
    """Marks a function that draws a place into a Model. It is saved under the function's name."""
    return _entering(PLACES, name, ground=False, reach=0.45)


def prop_named(name):
    return PROPS[name].draw


def outfit(closet=False):
    """Marks a function that dresses a Body. An outfit of the closet is also saved alone, for both of the hero's bodies."""

    def enter(dress):
        if closet:
            CLOSET.enter(dress.__name__, dress)
        return OUTFITS.enter(dress.__name__, dress)

    return enter


def person(name, base=Looks(), **looks):
    """Enters somebody, and returns their looks, which can be the base of another."""
    return PEOPLE.enter(name, replace(base, **looks))


def _entering(shelf, name, ground, reach):
    def enter(draw):
        shelf.enter(name or draw.__name__, Recipe(draw, ground, reach))
        return draw

    return enter

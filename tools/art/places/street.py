"""Sections of an ordinary street. The next one is placed at `AttachmentPoint`."""
from functools import partial

from kit.catalogue import place
from kit.staging import put
from kit.streets import BLOCK, HOUSES, house_front, pavement, road, shop

SECTIONS = {
    "street_a": ("house_a", (("street_lamp", 7.4, 0, 1.45), ("bench", 4.6, 0, 1.35, 180))),
    "street_b": ("house_b", (("tree", 3.2, 0, 1.30), ("bin", 5.0, 0, 1.45))),
    "street_c": ("house_c", (("street_lamp", 7.4, 0, 1.45), ("hydrant", 2.2, 0, 1.5))),
    "street_d": ("house_d", (("tree", 5.6, 0, 1.30), ("postbox", 3.2, 0, 1.40, 180))),
    "street_e": ("house_e", (("street_lamp", 7.4, 0, 1.45), ("bin", 3.0, 0, 1.45))),
}


def section(model, house, extras):
    """Whole street section: hero walks at z = 0 along +X, houses at z = -2, road from z = 2."""
    road(model)
    pavement(model)
    model.at(0, 0, -2.0)
    shop(model) if house == "shop" else house_front(model, **HOUSES[house])
    model.at()
    for e in extras:
        put(model, *e)
    model.mark("StartPosition", (0.5, 0, 0))
    model.mark("AttachmentPoint", (BLOCK, 0, 0))
    model.mark("HeroStand", (3.4, 0, 0.6), 32)
    model.mark("Stand1", (4.7, 0, 0.4), -32)
    model.camera((4.0, 1.5, 6.6), (4.0, 1.85, 0))


for name, (house, extras) in SECTIONS.items():
    place(name)(partial(section, house=house, extras=extras))


@place()
def street_shop(model):
    section(model, "shop", (("bin", 7.5, 0, 1.45), ("street_lamp", 0.5, 0, 1.45)))
    for i, p in enumerate(((5.2, 0, 0), (6.27, 0, -0.8), (6.27, 0, -1.9), (6.27, 0, -2.7))):
        model.mark("EntryPath%d" % i, p)
    for i, p in enumerate(((6.27, 0, -2.7), (6.27, 0, -1.4), (7.2, 0, 0))):
        model.mark("ExitPath%d" % i, p)

"""The homes of the walking street."""
from functools import partial

from kit.catalogue import place
from kit.shops import HOUSE_LINE, ground
from kit.staging import put
from kit.streets import HOUSES, house_front

BY_THE_HOUSE = dict(
    a=("bench", 5.5, 0, -1.68),
    b=("postbox", 5.0, 0, -1.68),
    c=("street_lamp", 7.6, 0, -1.72),
    d=("hydrant", 3.0, 0, -1.7),
    e=("street_lamp", 2.7, 0, -1.72),
)


def house_block(model, house, extra):
    ground(model)
    model.at(0, 0, HOUSE_LINE)
    house_front(model, **house)
    put(model, *extra)


for letter, extra in BY_THE_HOUSE.items():
    place(f"walk_house_{letter}")(partial(house_block, house=HOUSES[f"house_{letter}"], extra=extra))

"""The street in separate pieces. They begin at x = 0 and have their back at z = 0."""
from functools import partial

from kit.catalogue import prop
from kit.streets import HOUSES, house_front, pavement, road, shop


@prop("road", ground=False)
def road_piece(model):
    road(model, 0)


@prop("pavement", ground=False)
def pavement_piece(model):
    pavement(model, 0)


for name, looks in HOUSES.items():
    prop(name)(partial(house_front, **looks))


@prop()
def shop_front(model):
    shop(model)

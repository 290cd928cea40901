"""Marks on the ground of a battle."""
from kit.catalogue import prop
from kit.palette import CORAL

EMBER = "#ff8442"


def ring(model, colour):
    model.lathe((0, 0.03, 0), [(0.58, 0), (0.48, 0.001)], colour, 28, "Light")


@prop()
def fight_ring_ember(model):
    ring(model, EMBER)


@prop()
def fight_ring_coral(model):
    ring(model, CORAL)

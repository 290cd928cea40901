"""What only the closet sells: the town's clothes in colours that nobody else wears."""
from kit.catalogue import outfit
from kit.figure.garments import CHARCOAL, MUSTARD, PETROL
from outfits.everyday import coat, leather, tracksuit
from outfits.work import suit


@outfit(closet=True)
def raincoat(body, colors):
    return coat(body, dict(top=MUSTARD, shirt=PETROL, shoes="#b4553a", hem=0.62) | colors)


@outfit(closet=True)
def jogger(body, colors):
    return tracksuit(body, dict(top="#6f8a45") | colors)


@outfit(closet=True)
def biker(body, colors):
    return leather(body, dict(top="#6b4430", shirt="#ecdfc8") | colors)


@outfit(closet=True)
def velvet(body, colors):
    return suit(body, dict(top="#73304a", bow=CHARCOAL) | colors)


@outfit(closet=True)
def sunday_best(body, colors):
    return suit(body, dict(top="#efe0bf", shirt="#8fc4c4", bow="#e8603c", square="#e8603c", shoes="#8a5a3c") | colors)

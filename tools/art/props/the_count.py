"""The forty chairs of the clinic's corridor, who sits on them, and the lamps of its clock. The chairs share the corridor's origin."""
from functools import partial

import numpy as np

from kit.catalogue import prop
from kit.crowd import figure
from kit.details import spot
from kit.lettering import FLAT, write
from kit.palette import BRIGHT_BRASS, CORAL, CREAM, DARKWOOD, INK, MUSTARD, PAPER, PLUM_JAM, SAGE, STEEL, TEAL, WOOD

PAINTS = (WOOD, TEAL, CORAL, DARKWOOD, CREAM, SAGE, STEEL, MUSTARD, PLUM_JAM)
STEP = 0.62
# Those between the door of room 4 and the clock are left to real people.
FRONT_SEATS = [(-0.5 + STEP * k, -1.45) for k in range(7)]
OTHER_SEATS = (
    [(-2.7 - STEP * k, -1.45) for k in range(7)]
    + [(3.84 + STEP * k, -1.45) for k in range(5)]
    + [(side * (3.4 + STEP * k) + 0.4 * (side > 0), -0.3) for side in (-1, 1) for k in range(5)]
    + [(side * (4.1 + STEP * k), 0.85) for side in (-1, 1) for k in range(5)]
)


def any_chair(model, number):
    """No two neighbours are alike: stools, slats, cushions, and one throne."""
    paint, back = PAINTS[number * 4 % 9], (0.45, 0.55, 0, 0.38, 0.65)[number % 5]
    model.box((0, 0.43, 0), (0.44, 0.06, 0.42), paint, 0, top=PAINTS[number * 7 % 9] if number % 3 == 0 else None)
    for x in (-0.18, 0.18):
        model.tube([(x, 0, 0.18), (x, 0.42, 0.17)], 0.024, paint, 4)
        model.tube([(x, 0, -0.2), (x, 0.42 + back, -0.19)], 0.024, paint, 4)
    if number == 6:
        model.box((0, 0.95, -0.2), (0.54, 1.0, 0.06), BRIGHT_BRASS, 0.028)
        model.box((0, 0.92, -0.165), (0.4, 0.8, 0.02), "#b3302f", 0)
    elif back and number % 2:
        model.box((0, 0.46 + back * 0.6, -0.19), (0.42, back * 0.75, 0.05), paint, 0)
    elif back:
        for share in (0.5, 0.95):
            model.box((0, 0.42 + back * share, -0.19), (0.4, 0.07, 0.03), paint, 0, solid=False)


@prop(reach=0.15)
def forty_chairs(model):
    """Thirty-nine, really: the last one is brought by the day."""
    for number, (x, z) in enumerate(FRONT_SEATS + OTHER_SEATS):
        any_chair(model.at(x, 0, z), number)
    model.at()


@prop(reach=0.1)
def visitors(model):
    random = np.random.RandomState(7)
    for x, z in OTHER_SEATS:
        figure(model.at(x, 0, z), random, seated=True)
    model.at()


def lit_lamps(model, count):
    """To lay over props/count_clock."""
    for turn in np.linspace(0, 2 * np.pi, 40, endpoint=False)[:count]:
        spot(model, (0.44 * np.sin(turn), 0.44 * np.cos(turn), 0.066), 0.029, "#ffd86a", mat="Light", seg=8)


for lit in (1, 39, 40):
    prop(f"lamps_{lit}", ground=False, reach=0.01)(partial(lit_lamps, count=lit))


@prop(ground=False, reach=0.01)
def last_letter(model):
    model.box((0, 0.001, 0), (0.19, 0.002, 0.26), PAPER, 0)
    print_at = ((-0.09, "MONDAY"), (-0.06, "THIRD FLOOR"), (-0.03, "THERE ARE CHAIRS"), (0.04, "YOU DONT"), (0.07, "HAVE TO"))
    for z, line in print_at:
        write(model, line, (0, 0.003, z), 0.017 if z > 0 else 0.01, INK, up=FLAT)
    model.box((0.0425, 0.003, 0.029), (0.003, 0.001, 0.009), INK, 0, solid=False)


@prop(ground=False, reach=0.01)
def c_of_light(model):
    """What comes up from the car park, on a wall."""
    write(model, "C", (0, 0.35, 0), 0.7, "#ffd25a", "Screen")

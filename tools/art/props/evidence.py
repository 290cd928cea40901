"""Paper that matters: the lawyer's file, the ribbon, the cards, the cheque book, the post."""
import numpy as np

from kit.catalogue import prop
from kit.details import spot
from kit.lettering import FLAT, write
from kit.palette import BRASS, CARTON, CHARCOAL, CORAL, CREAM, MUSTARD, PAPER, ROSE, SAGE, TEAL, WHITE
from kit.space import V, turned

RIBBON = "#17181c"
CARDS = (ROSE, WHITE, "#a9cfd0", "#f2d58a", "#b9d0a0")


def bow(model, y, w, d):
    """A ribbon round a packet of this height, width and depth."""
    model.box((0, y / 2, 0), (w + 0.004, y + 0.004, 0.012), RIBBON, 0, solid=False)
    model.box((0, y / 2, 0), (0.012, y + 0.004, d + 0.004), RIBBON, 0, solid=False)
    for s in (-1, 1):
        model.tube([(0, y, 0), (s * 0.035, y + 0.035, 0), (s * 0.055, y + 0.012, 0), (0, y, 0), (s * 0.03, y, 0.05)], 0.004, RIBBON, 4)


def pile(model, colours):
    for i in range(14):
        model.box((0, 0.005 + 0.01 * i, 0), (0.17, 0.009, 0.12), colours[i % len(colours)], 0, turned("y", i * 37 % 11 - 5))


@prop(reach=0.04)
def parrot_file(model):
    """A slip at every page, each in another colour."""
    model.box((0, 0.03, 0), (0.24, 0.06, 0.32), CARTON, 0.004)
    write(model, "CLIENT 1", (0, 0.062, -0.05), 0.024, CHARCOAL, up=FLAT)
    for i in range(12):
        model.box((0.14, 0.01 + 0.004 * i, -0.14 + 0.025 * i), (0.06, 0.002, 0.02), (CORAL, SAGE, MUSTARD, TEAL, ROSE)[i % 5], 0)


@prop(reach=0.03)
def seat_sign(model):
    model.box((0, 0.05, 0), (0.22, 0.1, 0.015), BRASS, 0.004, mat="Metal")
    write(model, "SEAT 14", (0, 0.068, 0.009), 0.026, CHARCOAL)
    write(model, "LAWYER", (0, 0.028, 0.009), 0.018, CHARCOAL)


@prop(reach=0.03)
def ribbon_sandwich(model):
    model.box((0, 0.025, 0), (0.15, 0.05, 0.12), "#e9dcc0", 0.012)
    bow(model, 0.05, 0.15, 0.12)


@prop(reach=0.03)
def ribbon_roll(model):
    model.lathe((0, 0, 0), [(0.02, 0), (0.045, 0), (0.045, 0.018), (0.02, 0.018), (0.02, 0)], RIBBON, 14)
    model.box((0.06, 0.002, 0.042), (0.13, 0.002, 0.014), RIBBON, 0, turned("y", -12))


@prop(ground=False, reach=0.03)
def foot_band(model):
    """For the grip "ankle". It coughs, but not here."""
    model.lathe((0, -0.02, 0), [(0.05, 0), (0.072, 0), (0.074, 0.02), (0.072, 0.04), (0.05, 0.04)], "#aab2b6", 16)
    model.box((0, 0, 0.077), (0.05, 0.046, 0.018), CHARCOAL, 0.005)
    model.lathe((0, 0.002, 0.085), [(0, 0), (0.011, 0), (0.008, 0.005), (0, 0.006)], "#4fe08a", 8, "Light", axis=(0, 0, 1))


@prop(ground=False, reach=0.03)
def wrist_ribbon(model):
    """Eleven turns round the wrist of the hand that "holds" it."""
    turns = [(r, y) for k in range(11) for r, y in ((0.042, -0.088 - 0.0046 * k), (0.045, -0.0903 - 0.0046 * k))]
    model.lathe((0, 0, -0.022), [(0.03, -0.086), *turns, (0.03, -0.139)][::-1], RIBBON, 14)


@prop(reach=0.04)
def slip_pile(model):
    pile(model, (PAPER, CREAM))


@prop(reach=0.04)
def card_pile(model):
    pile(model, CARDS)


@prop(reach=0.04)
def tied_cards(model):
    pile(model, CARDS)
    bow(model, 0.14, 0.18, 0.13)


@prop(reach=0.06)
def card_box(model):
    model.box((0, 0.05, 0), (0.22, 0.1, 0.32), "#d8cbb4", 0.004)
    for i in range(16):
        model.box((0.006 * (i % 3 - 1), 0.09, -0.14 + 0.018 * i), (0.18, 0.1 + 0.01 * (i % 4), 0.005), CARDS[i % 5], 0, solid=False)


@prop(reach=0.02)
def red_car_card(model):
    model.box((0, 0.001, 0), (0.17, 0.002, 0.12), WHITE, 0)
    for z, w in ((0.012, 0.11), (-0.01, 0.06)):
        model.box((0, 0.003, z), (w, 0.001, 0.025), "#d9452f", 0, solid=False)
    for x in (-0.032, 0.032):
        spot(model, (x, 0.004, 0.028), 0.011, CHARCOAL, (0, 1, 0), seg=8)
    write(model, "THANK YOU", (0, 0.003, -0.042), 0.014, TEAL, up=FLAT)


@prop(reach=0.02)
def cheque_book(model):
    model.box((0, 0.007, 0), (0.19, 0.014, 0.09), "#b02f35", 0.003)
    write(model, "O C", (0, 0.015, 0), 0.024, BRASS, up=FLAT)


@prop(reach=0.02)
def returned_cheque(model):
    model.box((0, 0.001, 0), (0.19, 0.002, 0.085), "#b9d8e8", 0)
    write(model, "WHAT FOR", (0, 0.003, 0), 0.02, CHARCOAL, up=FLAT)


@prop(reach=0.02)
def lamb_envelope(model):
    model.box((0, 0.004, 0), (0.23, 0.008, 0.12), WHITE, 0.002)
    model.box((-0.04, 0.008, 0.015), (0.11, 0.001, 0.045), "#c9d8dc", 0, solid=False)
    write(model, "LAMB", (-0.04, 0.01, 0.015), 0.02, CHARCOAL, up=FLAT)
    model.box((0.088, 0.008, -0.033), (0.028, 0.001, 0.032), CORAL, 0, solid=False)


@prop(reach=0.15)
def envelope_mountain(model):
    model.lathe((0, 0, 0), [(0, 0), (0.55, 0), (0, 0.62)], CREAM, 10)
    rs = np.random.RandomState(6)
    for a, far in zip(rs.uniform(0, 360, 130), np.sqrt(rs.uniform(0, 1, 130))):
        turn = turned("y", a)
        tilt = turn @ turned("x", rs.uniform(30, 55)) @ turned("y", rs.uniform(0, 180))
        model.box(turn @ V(0, 0.66 * (1 - far) + 0.03, far * 0.56), (0.2, 0.004, 0.11), (WHITE, PAPER)[a > 200], 0, tilt, solid=False)

"""Phones, and what their screens show."""
import numpy as np

from kit.catalogue import prop
from kit.details import arc, disc, upright_disc, wall_disc
from kit.handwriting import Z, bow, display, pen
from kit.palette import CHARCOAL, CREAM, MUSTARD, PAPER, ROSE, WHITE
from kit.space import turned

PENNY = "#f2c14e"


@prop(ground=False, reach=0.05)
def phone(model):
    """Screen towards +Z, top towards +Y: parent it to PropRight or PropLeft. Its origin is low, so that it shows above the fingers."""
    model.at(0, 0.042, 0.002)
    model.box((0, 0, 0.0055), (0.074, 0.152, 0.011), "#2b2d36", 0.004)
    model.box((0, 0, 0.0116), (0.068, 0.144, 0.002), "#bfe0e0", 0.0004, mat="Screen", solid=False)
    for i, (x, c, w) in enumerate(
        ((-0.010, "#ffffff", 0.040), (0.010, "#d9694f", 0.040), (-0.006, "#ffffff", 0.048), (0.012, "#d9694f", 0.034))
    ):
        model.box((x, 0.040 - i * 0.024, 0.0131), (w, 0.015, 0.0010), c, 0, mat="Screen", solid=False)
    model.box((-0.020, 0.058, -0.0006), (0.026, 0.026, 0.003), "#1b1d24", 0.001, solid=False)


@prop(reach=0.15)
def penny_stand(model):
    """Penny, on a screen on wheels. Node Pause is the screen gone dark but for a full stop."""
    model.lathe((0, 0.03, 0), [(0, 0), (0.24, 0), (0.24, 0.06), (0.05, 0.12), (0.028, 0.16), (0.028, 1.2), (0, 1.2)], WHITE, 14)
    model.box((0, 1.45, 0), (0.72, 0.56, 0.06), WHITE, 0.025)
    model.box((0, 1.45, 0.031), (0.66, 0.5, 0.002), "#3f8f92", 0, mat="Screen", solid=False)
    rs = np.random.RandomState(4)
    for k in range(26):
        model.box(
            (rs.uniform(-0.3, 0.3), 1.45 + rs.uniform(-0.22, 0.22), 0.033),
            (0.026, 0.012, 0.001),
            (ROSE, WHITE, MUSTARD)[k % 3],
            0,
            turned("z", k * 47),
            "Screen",
            solid=False,
        )
    wall_disc(model, (0, 1.45, 0.035), 0.185, "#c98a2c", "Screen", 24)
    wall_disc(model, (0, 1.45, 0.037), 0.16, "#f2c04a", "Screen", 24)
    arc(model, (0, 1.445, 0.04), 0.09, 200, 340, 0.011, CHARCOAL)
    arc(model, (0, 1.45, 0.04), 0.2, 0, 180, 0.012, CHARCOAL)
    arc(model, (0.07, 1.45, 0.04), 0.135, 0, -80, 0.006, CHARCOAL)
    for s in (-1, 1):
        wall_disc(model, (s * 0.058, 1.495, 0.04), 0.022, CHARCOAL)
        model.box((s * 0.195, 1.45, 0.04), (0.045, 0.1, 0.012), CHARCOAL, 0.005, solid=False)
    model.part_node("Pause", (0, 1.45, 0.02))
    model.box((0, 1.45, 0.054), (0.66, 0.5, 0.002), "#101c20", 0, mat="Screen", solid=False)
    wall_disc(model, (0, 1.41, 0.057), 0.026, WHITE, "Screen")


def phone_showing(model, bubble):
    """A phone on its back with one message on it, large enough to be read in a close shot."""
    model.box((0, 0.005, 0), (0.092, 0.010, 0.178), "#2b2d36", 0.004)
    model.box((0, 0.0102, 0), (0.084, 0.001, 0.168), "#12262c", 0, mat="Screen", solid=False)
    model.box((0, 0.0108, -0.072), (0.084, 0.001, 0.024), "#2c4a50", 0, mat="Screen", solid=False)
    disc(model, (-0.029, 0.0116, -0.072), 0.008, "#8d9692", mat="Screen")
    model.box((0.004, 0.0116, -0.072), (0.04, 0.0005, 0.004), CREAM, 0, mat="Screen", solid=False)
    if bubble:
        model.box((0, 0.011, -0.018), (0.072, 0.001, 0.058), bubble, 0, mat="Screen", solid=False)


@prop(ground=False, reach=0.01)
def screen_seven(model):
    """Wren's last item. Dot0 to Dot2 show that she is typing."""
    phone_showing(model, PAPER)
    pen(model, "7.", (0.004, 0.012, -0.018), 0.034, CHARCOAL, -Z, "Screen")
    for i in range(3):
        c = (-0.027 + i * 0.016, 0.0112, 0.034)
        model.part_node("Dot%d" % i, c)
        disc(model, c, 0.0056, PAPER, mat="Screen", seg=10)
    model.part_node(None, (0, 0, 0))


@prop(ground=False, reach=0.01)
def screen_eight(model):
    """Somebody else's item, with a bracket and a heart."""
    phone_showing(model, PAPER)
    pen(model, "8)", (0.004, 0.012, -0.018), 0.034, CHARCOAL, -Z, "Screen")
    for s in (-1, 1):
        disc(model, (s * 0.0085, 0.0112, 0.036), 0.012, "#f2587f", mat="Screen")
    model.box((0, 0.0111, 0.0445), (0.024, 0.0006, 0.024), "#f2587f", 0, turned("y", 45), mat="Screen", solid=False)


@prop(ground=False, reach=0.01)
def screen_penny(model):
    """The smiling coin."""
    phone_showing(model, None)
    disc(model, (0, 0.011, 0), 0.034, "#f2b53e", mat="Screen", seg=22)
    for s in (-1, 1):
        disc(model, (s * 0.011, 0.0118, -0.008), 0.004, CHARCOAL, mat="Screen", seg=8)
    model.tube([(x, 0.012, -y) for x, y in bow(0, 0, 0.018, 205, 335)], 0.002, CHARCOAL, 4, "Screen")
    model.tube([(x, 0.012, -y) for x, y in bow(0, 0, 0.037, -10, 190, 12)], 0.003, "#5fb0b4", 4, "Screen")
    for k in range(9):
        model.box(
            (0.033 * np.sin(k * 2.3), 0.011, 0.047 + 0.003 * k),
            (0.006, 0.0005, 0.003),
            ("#f2587f", "#7be0a6", "#f2b53e")[k % 3],
            0,
            turned("y", k * 50),
            mat="Screen",
            solid=False,
        )


def handset(model, screen):
    model.box((0, 0, 0.0055), (0.074, 0.152, 0.011), "#2b2d36", 0.004)
    model.box((0, 0, 0.0116), (0.068, 0.144, 0.002), screen, 0.0004, mat="Screen", solid=False)


def crack(model):
    for line in (
        [(0.033, -0.035), (0.018, -0.047), (0.014, -0.058), (-0.004, -0.071)],
        [(0.018, -0.047), (0.026, -0.070)],
        [(0.018, -0.047), (-0.012, -0.044)],
    ):
        model.tube([(x, y, 0.0132) for x, y in line], 0.0006, "#c9d6d4", 3, "Screen")


@prop(ground=False, reach=0.03)
def phone_cracked(model):
    handset(model, "#16242a")
    crack(model)


@prop(ground=False, reach=0.03)
def phone_penny(model):
    handset(model, "#2f9f9a")
    upright_disc(model, (0, 0.008, 0.013), 0.027, PENNY, "Screen")
    for s in (-1, 1):
        upright_disc(model, (s * 0.009, 0.015, 0.0136), 0.0036, CHARCOAL, "Screen", 8)
    model.tube([(0.015 * np.sin(a), 0.007 - 0.014 * np.cos(a), 0.0138) for a in np.linspace(-1.2, 1.2, 7)], 0.0016, CHARCOAL, 4, "Screen")
    model.tube([(0.030 * np.sin(a), 0.008 + 0.030 * np.cos(a), 0.0138) for a in np.linspace(-1.8, 2.5, 12)], 0.0022, CHARCOAL, 4, "Screen")
    rs = np.random.RandomState(5)
    for i in range(16):
        model.box(
            (rs.uniform(-0.03, 0.03), rs.uniform(0.043, 0.068) if i % 2 else rs.uniform(-0.068, -0.028), 0.013),
            (0.006, 0.003, 0.0004),
            ("#ffffff", PENNY, "#f06e47")[i % 3],
            0,
            turned("z", i * 50),
            "Screen",
            solid=False,
        )


@prop(ground=False, reach=0.03)
def phone_seven(model):
    """A number and a full stop."""
    handset(model, "#f6efe2")
    display(model, "7.", 0.009, 0.008, 0.011, 0.046, CHARCOAL, "Screen")
    crack(model)


@prop(ground=False, reach=0.05)
def wall_phone(model):
    model.box((0, 0, 0.035), (0.17, 0.27, 0.07), CREAM, 0.02)
    for i in range(9):
        model.box((0.012 + 0.024 * (i % 3), 0.03 - 0.03 * (i // 3), 0.072), (0.016, 0.018, 0.006), CHARCOAL, 0, solid=False)
    model.tube(
        [(-0.05 + 0.012 * np.sin(k * 2.4), -0.13 - k * 0.012, 0.05 + 0.012 * np.cos(k * 2.4)) for k in range(22)], 0.004, CHARCOAL, 3
    )
    model.part_node("Receiver", (-0.05, 0, 0.09))
    model.tube(
        [(-0.05, -0.11, 0.08), (-0.05, -0.08, 0.11), (-0.05, 0.08, 0.11), (-0.05, 0.11, 0.08)], (0.032, 0.018, 0.018, 0.032), "#c9573a", 8
    )


@prop(ground=False)
def propped_penny(model):
    """Penny's phone, standing on its lower edge. She is on both sides, because a palm turns things away from the audience."""
    for turn in (0, 180):
        phone_penny(model.at(0, 0.08, 0, turn))

"""Cash, coins and what holds them."""
import numpy as np

from kit.catalogue import prop
from kit.details import FORWARD, disc, ring
from kit.handwriting import display
from kit.palette import CHARCOAL, IRON, PAPER, STEEL
from kit.space import turned


@prop(reach=0.06)
def cash_bundle(model):
    for i in range(3):
        model.box((0.002 * (i % 2), 0.007 + i * 0.0135, 0.001 * i), (0.156, 0.0125, 0.068), "#9fbf8f", 0.002, top="#b4cfa0")
    model.box((0, 0.022, 0), (0.030, 0.046, 0.071), "#f1e4cf", 0.002)
    model.lathe((0.050, 0.0409, 0), [(0.014, 0), (0.013, 0.0006), (0, 0.0006)], "#7a9f70", 10)
    model.lathe((-0.050, 0.0409, 0), [(0.014, 0), (0.013, 0.0006), (0, 0.0006)], "#7a9f70", 10)


@prop(reach=0.08)
def coin_bucket(model):
    model.lathe((0, 0, 0), [(0, 0), (0.13, 0), (0.175, 0.32), (0.185, 0.33), (0.165, 0.33), (0.16, 0.29)], STEEL, 16, "Metal")
    model.lathe((0, 0.29, 0), [(0.162, 0), (0, 0.06)], "#b98f3c", 12)
    for i in range(22):
        a, r = i * 2.4, 0.031 * np.sqrt(i)
        model.lathe(
            (r * np.cos(a), 0.356 - r * 0.36, r * np.sin(a)),
            [(0.022, 0), (0.022, 0.005), (0, 0.005)],
            ("#f2cf6a", "#dfe4dd")[i % 3 == 0],
            7,
            "Metal",
            axis=(np.sin(i) * 0.4, 1, np.cos(i * 2) * 0.4),
        )
    model.tube(ring((0, 0.31, 0), 0.18, 17)[:9], 0.006, IRON, 4)


@prop(ground=False, reach=0.03)
def penny_coin(model):
    """Penny as she jumps out of a phone: a smiling coin with a headset, 20 cm across."""
    model.lathe((0, 0, -0.012), [(0, 0), (0.10, 0), (0.10, 0.024), (0.086, 0.024)], "#e2a23c", 24, "Screen", axis=FORWARD)
    model.lathe((0, 0, 0.011), [(0.087, 0), (0, 0.002)], "#ffd766", 24, "Screen", axis=FORWARD)
    for s in (-1, 1):
        model.tube([(s * 0.032, 0.012, 0.014), (s * 0.032, 0.036, 0.014)], 0.008, CHARCOAL, 6)
        model.lathe((s * 0.058, -0.008, 0.0135), [(0.013, 0), (0, 0.001)], "#f59a6a", 10, "Screen", axis=FORWARD)
        model.box((s * 0.106, 0, 0), (0.026, 0.06, 0.044), "#2f7f82", 0.011)
    model.tube(ring((0, 0, 0.014), 0.046, 21)[12:19], 0.0055, CHARCOAL, 5)
    model.tube(ring((0, 0, 0), 0.111, 21)[:11], 0.007, "#2f7f82", 5)
    model.tube([(0.108, -0.02, 0.01), (0.09, -0.062, 0.03), (0.05, -0.072, 0.035)], (0.004, 0.004, 0.010), "#2f7f82", 5)


@prop(ground=False, reach=0.02)
def wedding_ring(model):
    model.tube(ring((0, 0.022, 0), 0.018, 25), 0.0035, "#f2c55a", 8, "Metal", closed=True)


@prop(ground=False, reach=0.05)
def envelope(model):
    """Fits the phone clips and M_Offer."""
    model.box((0, 0.06, 0.006), (0.125, 0.18, 0.004), "#f6efe2", 0.001)
    for s in (-1, 1):
        model.box((0.026, 0.06 + s * 0.043, 0.0088), (0.003, 0.112, 0.001), "#cdbfa6", 0, turned("z", -s * 39), solid=False)
    model.lathe((-0.010, 0.06, 0.009), [(0.013, 0), (0, 0.002)], "#b55f48", 10, axis=(0, 0, 1))


@prop(reach=0.03)
def fat_envelope(model):
    model.box((0, 0.022, 0), (0.21, 0.044, 0.12), PAPER, 0.014)
    model.box((0.10, 0.024, 0), (0.04, 0.028, 0.09), "#9fbf8f", 0.003)
    for s in (-1, 1):
        model.tube([(s * 0.092, 0.0445, -0.048), (0, 0.0445, 0.012)], 0.0016, "#cdbfa6", 3)
    disc(model, (0, 0.046, 0.012), 0.013, "#b55f48")


@prop(ground=False, reach=0.02)
def lucky_coin(model):
    """On its edge; the origin is its middle."""
    model.lathe((0, 0, -0.002), [(0, 0), (0.025, 0), (0.025, 0.004), (0, 0.004)], "#e0b65a", 14, axis=(0, 0, 1))
    display(model, "1", 0, 0, 0.002, 0.026, "#8a6a2e")

"""Food."""
import numpy as np

from kit.catalogue import prop
from kit.details import jar, ring, spot, upright_disc
from kit.palette import CREAM, CRUST, DARKWOOD, FLOUR, PAPER, STEEL, WALNUT, WHITE
from kit.prison import dish
from kit.space import turned


# carried like the phone: origin in the palm, +Y along the fingers, +Z towards the reader (M_Phone_Look, M_Walk With Mobile)
@prop(ground=False, reach=0.06)
def noodles(model):
    """Dez's lunch, any time of day."""
    model.lathe((0, -0.055, 0.045), [(0, 0), (0.034, 0), (0.047, 0.088), (0.044, 0.088), (0, 0.080)], CREAM, 4)
    model.lathe((0, -0.050, 0.045), [(0.0355, 0), (0.0405, 0.030)], "#96343a", 4)
    for k in range(5):
        a = k * 1.26
        model.tube(
            [
                (0.012 * np.sin(a), 0.026, 0.045 + 0.012 * np.cos(a)),
                (0.026 * np.sin(a + 0.8), 0.044 + 0.004 * (k % 2), 0.045 + 0.026 * np.cos(a + 0.8)),
                (0.020 * np.sin(a + 1.9), 0.030, 0.045 + 0.020 * np.cos(a + 1.9)),
            ],
            0.0048,
            "#e3c07a",
            4,
        )
    for q in (-0.006, 0.007):
        model.tube([(0.012 + q, 0.02, 0.045), (0.050 + q * 2.2, 0.150, 0.020)], 0.0032, "#8a5c45", 4)


@prop(ground=False, reach=0.03)
def peeled_apple(model):
    """Half done, with the peel hanging down in one piece."""
    model.lathe((0, -0.02, 0.035), [(0, 0.006), (0.024, 0), (0.042, 0.022), (0.046, 0.046)], "#f3e6b8", 12)
    model.lathe((0, -0.02, 0.035), [(0.047, 0.046), (0.042, 0.07), (0.022, 0.082), (0, 0.072)], "#c23a30", 12)
    model.tube([(0, 0.05, 0.035), (0.004, 0.078, 0.035)], 0.003, "#4a3226", 5)
    peel = [(0.045, 0.02, 0.04), (0.066, -0.02, 0.05), (0.05, -0.06, 0.07), (0.07, -0.1, 0.05), (0.056, -0.13, 0.06)]
    model.tube(peel, 0.006, "#c23a30", 5)


@prop(ground=False, reach=0.03)
def lemon(model):
    model.lathe(
        (0, -0.02, 0.035), [(0, 0), (0.012, 0.008), (0.033, 0.028), (0.038, 0.052), (0.03, 0.078), (0.01, 0.096), (0, 0.106)], "#f2d23f", 10
    )


@prop(reach=0.06)
def porridge(model):
    """The honey arrow points along -X."""
    dish(model, (0, 0, 0), 0.15, "#ead9a8")
    for k in range(26):
        spot(model, (np.sin(k * 2.4) * (0.03 + 0.0036 * k), 0.066, np.cos(k * 2.4) * (0.03 + 0.0036 * k)), 0.007, FLOUR, (0, 1, 0), seg=5)
    model.part_node("Arrow", (0, 0, 0))
    for end in ((0.085, 0), (-0.025, 0.05), (-0.025, -0.05)):
        model.tube([(-0.085, 0.07, 0), (end[0], 0.07, end[1])], 0.01, "#e08a2c", 6)


@prop(ground=False, reach=0.04)
def pie(model):
    model.lathe((0, 0, 0), [(0, 0), (0.055, 0), (0.074, 0.032)], STEEL, 12, "Metal")
    model.lathe((0, 0.03, 0), [(0.078, 0), (0.08, 0.012), (0.066, 0.016), (0.04, 0.03), (0, 0.036)], "#d9a05a", 12)
    for a in (0, 60, 120):
        model.box((0, 0.063, 0), (0.05, 0.006, 0.006), "#7a4a2a", 0, turned("y", a), solid=False)


@prop(reach=0.04)
def sandwich(model):
    for y, size, col in ((0.01, 0.12, "#e9d2a0"), (0.024, 0.135, "#7da05a"), (0.032, 0.125, "#d98a7a"), (0.046, 0.12, "#e9d2a0")):
        model.box((0, y, 0), (size, 0.02 if size == 0.12 else 0.008, size), col, 0.004, turned("y", y * 500))


def cheese_thing_at(model, x, y, z):
    model.lathe((x, y, z), [(0, 0), (0.055, 0), (0.066, 0.025), (0.05, 0.05)], CRUST, 9)
    model.lathe((x, y + 0.045, z), [(0.056, 0), (0.04, 0.025), (0, 0.035)], "#f2cf5a", 9)


@prop(ground=False, reach=0.05)
def cheese_thing(model):
    cheese_thing_at(model, 0, 0, 0.05)


@prop(reach=0.08)
def cheese_tray(model):
    """For PropBox."""
    model.box((0, 0.11, 0.04), (0.4, 0.03, 0.4), WALNUT, 0.008)
    for k in range(9):
        cheese_thing_at(model, (k % 3 - 1) * 0.125, 0.125, 0.04 + (k // 3 - 1) * 0.125)


@prop(ground=False, reach=0.03)
def boiled_egg(model):
    model.lathe((0, 0.02, 0.035), [(0, 0), (0.024, 0.01), (0.03, 0.032), (0.02, 0.066), (0, 0.078)], WHITE, 10)


@prop(ground=False, reach=0.04)
def jam_toast(model):
    """With plum jam. Fits the phone clips."""
    model.box((0, 0.045, 0.012), (0.115, 0.12, 0.016), "#c98f4f", 0.007)
    for z in (0.003, 0.021):
        model.box((0, 0.045, z), (0.088, 0.092, 0.004), "#7a2f45", 0.002, solid=False)


@prop(reach=0.05)
def breakfast(model):
    """A plate of toast and a mug."""
    model.lathe((0, 0, 0), [(0, 0), (0.09, 0), (0.135, 0.018), (0.09, 0.008), (0, 0.008)], "#f6efe2", 18)
    for i in range(3):
        model.box((0, 0.018 + i * 0.018, 0), (0.12, 0.016, 0.12), "#c98f4f", 0.007, turned("y", i * 24))
    model.box((0, 0.064, 0), (0.09, 0.004, 0.09), "#7a2f45", 0.002, turned("y", 48), solid=False)
    model.lathe((0.24, 0, -0.03), [(0, 0), (0.038, 0), (0.043, 0.09), (0.036, 0.09), (0.035, 0.07), (0, 0.07)], "#3f7073", 12)
    model.tube(ring((0.288, 0.048, -0.03), 0.024, 9), 0.006, "#3f7073", 4, closed=True)


@prop(reach=0.04)
def toast_plate(model):
    model.lathe((0, 0, 0), [(0, 0), (0.07, 0), (0.115, 0.016), (0.07, 0.008), (0, 0.008)], PAPER, 16)
    for k in range(3):
        model.box((0.008 * k, 0.018 + 0.015 * k, 0), (0.11, 0.014, 0.11), "#9c6234", 0.006, turned("y", 24 * k), top="#e0b070")


@prop(ground=False, reach=0.02)
def biscuit(model):
    """Fits the phone clips."""
    model.lathe((0, 0.045, 0.012), [(0, 0), (0.04, 0), (0.04, 0.009), (0, 0.011)], "#d9a860", 12, axis=(0, 0, 1))
    for a in range(5):
        upright_disc(model, (0.021 * np.sin(a * 1.26), 0.045 + 0.021 * np.cos(a * 1.26), 0.0235), 0.005, DARKWOOD, seg=5)


@prop(reach=0.04)
def keys_and_sandwich(model):
    for y, h, s, col in ((0.012, 0.022, 0.12, "#e9d3a4"), (0.028, 0.01, 0.135, "#6f9a58"), (0.044, 0.022, 0.12, "#e9d3a4")):
        model.box((0, y, 0), (s, h, s), col, 0.008, turned("y", 25))
    for x, turn in ((-0.15, 20), (0.15, -35)):
        model.at(x, 0, 0.03, turn)
        model.lathe((0, 0, -0.03), [(0, 0), (0.022, 0), (0.022, 0.006), (0, 0.006)], "#c9a860", 10, "Metal")
        model.box((0, 0.003, 0.02), (0.010, 0.006, 0.08), "#c9a860", 0, mat="Metal")
        model.box((0.009, 0.003, 0.045), (0.012, 0.006, 0.022), "#c9a860", 0, mat="Metal")


@prop(reach=0.1)
def thick_cut(model):
    """Marmalade."""
    jar(model, 0, 0, 0, "#e8862e", 1.2, CREAM)

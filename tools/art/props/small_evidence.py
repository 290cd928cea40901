"""Small things that a day in the clinic or in B Wing is about."""
import numpy as np

from kit.catalogue import prop
from kit.details import arc, ball, blob, patch, spot
from kit.lettering import write
from kit.palette import CHARCOAL, CRUST, INK, STEEL, WHITE

WICKER = "#c49a5e"


@prop(reach=0.03)
def pea_plate(model):
    """One pea, two peas, three peas, and a crumb behind each."""
    model.lathe((0, 0, 0), [(0, 0), (0.09, 0), (0.14, 0.018), (0.1, 0.01), (0, 0.008)], WHITE, 16)
    for row in range(3):
        for pea in range(row + 1):
            ball(model, (-0.05 + 0.025 * pea, 0.018, -0.045 + 0.045 * row), 0.01, "#6fae4a")
        ball(model, (-0.025 + 0.025 * row, 0.013, -0.04 + 0.045 * row), 0.005, CRUST, 5)


@prop(reach=0.03)
def stethoscope(model):
    """Lying on a table."""
    a = np.radians(np.linspace(-70, 250, 12))
    model.tube(np.stack([0.07 * np.cos(a), 0 * a + 0.007, -0.08 + 0.08 * np.sin(a)], 1), 0.005, STEEL, 5)
    model.tube([(0, 0.007, 0), (0.02, 0.007, 0.08), (0.1, 0.007, 0.11), (0.15, 0.007, 0.04)], 0.007, CHARCOAL, 5)
    model.cyl((0.155, 0, 0.02), (0.155, 0.016, 0.02), 0.027, STEEL, seg=10)


@prop(reach=0.02)
def tablets(model):
    for i, number in enumerate("123457"):
        model.cyl((-0.1 + 0.04 * i, 0, 0), (-0.1 + 0.04 * i, 0.008, 0), 0.016, WHITE, seg=10)
        write(model, number, (-0.1 + 0.04 * i, 0.009, 0), 0.015, INK, up=(0, 0, -1))


@prop(reach=0.25)
def laundry_basket(model):
    """Large enough for a bookkeeper."""
    model.lathe((0, 0, 0), [(0, 0), (0.48, 0), (0.58, 0.42), (0.54, 0.42), (0.46, 0.05), (0, 0.05)], WICKER, 16)
    for y in (0.1, 0.21, 0.32, 0.42):
        a = np.linspace(0, 2 * np.pi, 17)
        model.tube(np.stack([(0.485 + 0.24 * y) * np.cos(a), 0 * a + y, (0.485 + 0.24 * y) * np.sin(a)], 1), 0.014, "#a97f48", 4)
    blob(model, (0, 0.3, 0), (0.5, 0.12, 0.5), WHITE)


@prop(ground=False, reach=0.05)
def yellow_bucket(model):
    """Upside down, with a smile; on a head it leaves the face free."""
    model.lathe((0, 0, 0), [(0.175, 0), (0.135, 0.25), (0, 0.25)], "#f2c73a", 14)
    for x in (-0.045, 0.045):
        spot(model, (x, 0.165, 0.152), 0.014, CHARCOAL, seg=7)
    arc(model, (0, 0.13, 0.168), 0.065, 205, 335, 0.007, CHARCOAL)


@prop(reach=0.03)
def salt(model):
    model.lathe((0, 0, 0), [(0, 0), (0.028, 0), (0.022, 0.07), (0, 0.07)], WHITE, 9)
    model.lathe((0, 0.07, 0), [(0.023, 0), (0.02, 0.016), (0, 0.024)], STEEL, 9, "Metal")


@prop(ground=False, reach=0.02)
def scratched_list(model):
    """On a wall. Only the first item is crossed out."""
    patch(model, 0, 0.11, 0, 0.5, 0.22, "#47624f")
    write(model, "1 GET THE MONEY", (0, 0.15, 0.002), 0.03, WHITE)
    patch(model, 0, 0.15, 0.004, 0.44, 0.004, WHITE)
    write(model, "2 GET BACK", (-0.06, 0.07, 0.002), 0.03, WHITE)

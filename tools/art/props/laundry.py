"""What B Wing hangs on strings."""
import numpy as np

from kit.catalogue import prop
from kit.details import blob
from kit.lettering import write
from kit.palette import CORAL, CREAM, IRON, MUSTARD, SAGE, TEAL, WALNUT, WHITE, WOOD


def pants(model, x, y, z, number):
    model.box((x, y - 0.09, z), (0.32, 0.18, 0.012), WHITE, 0, solid=False)
    for s in (-1, 1):
        model.box((x + s * 0.09, y - 0.23, z), (0.14, 0.1, 0.012), WHITE, 0, solid=False)
        model.box((x + s * 0.13, y, z), (0.015, 0.06, 0.025), WOOD, 0, solid=False)
    write(model, str(number), (x, y - 0.09, z + 0.008), 0.08, "#c22f35")


@prop(ground=False, reach=0.02)
def underpants(model):
    pants(model, 0, 0.28, 0, 19)


@prop(reach=0.05)
def washing_line(model):
    """SOMEBODY WILL, in laundry numbers, and more of it behind."""
    for z, y, numbers in ((0, 2.3, (19, 15, 13, 5, 2, 15, 4, 25, 23, 9, 12, 12)), (-0.5, 2.75, (25, 15, 21, 2, 5, 14, 9, 3, 5, 3, 1, 14))):
        model.tube([(-2.7, y, z), (2.7, y, z)], 0.006, CREAM, 4)
        for s in (-1, 1):
            model.cyl((s * 2.7, 0, z), (s * 2.7, y + 0.05, z), 0.03, IRON, seg=6)
        for x, number in zip(np.linspace(-2.3, 2.3, 12), numbers):
            pants(model, x, y, z, number)


@prop(reach=0.2)
def laundry_sack(model):
    blob(model, (0, 0.3, 0), (0.28, 0.32, 0.2), "#d8cbb4", 200)
    blob(model, (0, 0.65, 0), (0.09, 0.08, 0.07), "#d8cbb4", 60)
    write(model, "55", (0, 0.32, 0.205), 0.13, "#c22f35")


@prop(reach=0.04)
def folded_uniform(model):
    for i in range(3):
        model.box((0, 0.015 + 0.03 * i, 0), (0.32, 0.03, 0.28), "#e07f3a", 0.012)
    for i, col in enumerate((WALNUT, TEAL, WALNUT)):
        model.cyl((0, 0.09, 0.07 * i - 0.07), (0, 0.095, 0.07 * i - 0.07), 0.011, col, seg=8)
    model.box((0.08, 0.091, -0.05), (0.08, 0.002, 0.035), WHITE, 0)


@prop(reach=0.02)
def sock_line(model):
    for s in (-1, 1):
        model.cyl((s * 0.75, 0, 0), (s * 0.75, 1.75, 0), 0.02, IRON, seg=6)
    model.at(0, 1.4, 0)
    model.tube([(-0.75, 0.3, 0), (0.75, 0.3, 0)], 0.006, CREAM, 4)
    for i, col in enumerate((WALNUT, TEAL, CORAL, MUSTARD, SAGE, CREAM)):
        x = -0.55 + 0.21 * i
        model.box((x, 0.18, 0), (0.08, 0.24, 0.02), col, 0.009)
        model.box((x + 0.035, 0.07, 0), (0.15, 0.075, 0.022), col, 0.01)
        model.box((x, 0.3, 0), (0.015, 0.06, 0.03), WOOD, 0)
    model.at()


@prop(ground=False, reach=0.05)
def gifts_on_strings(model):
    for i, col in enumerate((MUSTARD, CORAL, TEAL, WHITE, SAGE, WALNUT, CORAL)):
        x, y = -1.5 + 0.55 * i, 1.5 + 0.22 * (i * 3 % 4)
        model.tube([(x, y, 0), (x, 6, -0.3)], 0.005, CREAM, 3)
        if i % 2:
            blob(model, (x, y, 0), (0.12, 0.1, 0.1), col, 60)
        else:
            model.box((x, y, 0), (0.2, 0.24, 0.08), col, 0.01)


@prop(ground=False, reach=0.03)
def receiver(model):
    model.box((0, 0.05, 0), (0.2, 0.025, 0.035), "#b5443a", 0.011)
    for s in (-1, 1):
        model.cyl((s * 0.09, 0, 0), (s * 0.09, 0.05, 0), 0.036, "#b5443a", 0.025, seg=10)

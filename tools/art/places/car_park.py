"""A car park at night."""
import numpy as np

from kit.catalogue import place
from kit.handwriting import display
from kit.palette import CREAM, STEEL
from kit.staging import put


@place()
def car_park(model):
    """Behind the hospital. Three lamps, of which one works."""
    model.sheet((-16, 0, 10), (32, 0, 0), (0, 0, -20), 10, 6, "#4f555a")
    model.sheet((-5, 0.001, 4), (10, 0, 0), (0, 0, -9), 20, 18, "#4f555a")
    for x in np.arange(-8.75, 9, 2.5):
        model.box((x, 0.004, -3.4), (0.09, 0.004, 4.4), "#c9c6b8", 0, div=1.2, solid=False)
    model.box((0, 0.45, -6.4), (30, 0.9, 0.4), "#3f5a4a", 0.15, div=2)
    model.box((-1, 4.5, -10.5), (22, 9, 2), "#7d948f", 0.04, div=3)
    for row, y in enumerate((2.0, 4.0, 6.0, 8.0)):
        for i in range(11):
            lit = (i * 5 + row * 3) % 7 in (0, 3)
            model.box(
                (-11 + i * 2, y, -9.48),
                (1.1, 1.1, 0.02),
                "#f2cf94" if lit else "#27424a",
                0,
                mat="Window_Lit" if lit else "Prop",
                solid=False,
                div=3,
            )
    for size in ((1.2, 0.4, 0.04), (0.4, 1.2, 0.04)):
        model.box((-2, 5, -9.4), size, "#2fbf7a", 0, mat="Screen", solid=False)
    put(model, "car_sand", -2.5, 0, -3.6, 4)
    put(model, "street_lamp", 1.35, 0, -0.9, -35)
    for x in (-4.4, 5.2):
        parts, marks = len(model.parts), len(model.marks)
        put(model, "street_lamp", x, 0, -5.6)
        model.parts[parts:] = [p for p in model.parts[parts:] if p["mat"] != "Light"]
        del model.marks[marks:]
    model.cyl((3.2, 0, -2.6), (3.2, 2.5, -2.6), 0.035, STEEL, seg=6)
    model.box((3.2, 2.3, -2.55), (0.6, 0.6, 0.03), "#3a6a8c", 0.01)
    display(model, "P", 3.2, 2.3, -2.53, 0.36, CREAM)
    put(model, "cone", 2.4, 0, -1.4)
    model.mark("HeroStand", (-0.6, 0, 0.3), 40)
    model.mark("Stand1", (0.7, 0, 0.1), -35)
    model.camera((0, 1.5, 8), (0, 2.0, 0))

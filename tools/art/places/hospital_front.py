"""The hospital from outside."""
from kit.catalogue import place
from kit.palette import CREAM, STEEL, TEAL
from kit.staging import put


@place()
def hospital_front(model):
    """The main door at night, under its canopy. The kerb is where a street's is."""
    b = -2.6
    model.sheet((-14, 0, 2), (28, 0, 0), (0, 0, -5), 14, 3, "#9a948a")
    model.box((0, -0.06, 2.0), (28, 0.12, 0.16), "#b3ada0", 0.01, div=3)
    model.sheet((-14, -0.12, 16), (28, 0, 0), (0, 0, -14), 10, 4, "#4a4f55")
    model.box((0, 5.2, b - 1.5), (15, 10.4, 3), "#8fa7a1", 0.04, div=1.6)
    model.box((0, 10.5, b - 1.4), (15.4, 0.3, 3.3), CREAM, 0.03, div=3)
    for s in (-1, 1):
        model.box((s * 11, 3.2, b - 2.6), (7, 6.4, 3), "#6f8985", 0.04, div=2.5)
    for row, y in enumerate((1.8, 4.9, 6.9, 8.9)):
        for i in range(7):
            x = (i - 3) * 2.0
            if row < 2 and abs(x) < (2.5, 0.5)[row]:
                continue
            lit = (i * 5 + row * 3) % 7 in (0, 2, 3)
            model.box((x, y, b + 0.02), (1.3, 1.3, 0.06), CREAM, 0.01, solid=False)
            model.box(
                (x, y, b + 0.055), (1.12, 1.12, 0.01), "#f2cf94" if lit else "#27424a", 0, mat="Window_Lit" if lit else "Prop", solid=False
            )
    model.box((0, 1.3, b + 0.04), (3.0, 2.6, 0.1), "#2b4a4e", 0.01)
    for s in (-1, 1):
        model.box((s * 0.70, 1.22, b + 0.10), (1.26, 2.3, 0.02), "#e9b56c", 0, mat="Window_Lit", solid=False)
        model.box((s * 0.14, 1.05, b + 0.14), (0.04, 0.5, 0.04), STEEL, 0.01, mat="Metal")
        model.cyl((s * 2.1, 0, b + 2.0), (s * 2.1, 2.9, b + 2.0), 0.07, CREAM, seg=10)
        put(model, "plant", s * 1.85, 0, b + 0.5)
    model.box((0, 3.02, b + 1.1), (4.8, 0.3, 2.3), TEAL, 0.04, div=1.2)
    model.lathe((0, 4.5, b + 0.05), [(0.85, 0), (0.85, 0.1), (0, 0.101)], CREAM, 24, axis=(0, 0, 1))
    for size in ((1.1, 0.36, 0.04), (0.36, 1.1, 0.04)):
        model.box((0, 4.5, b + 0.18), size, "#2fbf7a", 0, mat="Screen", solid=False)
    model.lamp((0, 2.6, b + 1.5), 6.5, 1.8, "#ffcf94", 0)
    model.lamp((0, 4.5, b + 0.7), 4.0, 0.7, "#7be0a6", 0)
    put(model, "bench", -4.0, 0, b + 0.6)
    put(model, "tree", 5.6, 0, 0.6)
    put(model, "street_lamp", -5.4, 0, 1.5)
    model.mark("HeroStand", (-0.5, 0, 0.6), 20)
    model.mark("Stand1", (0.7, 0, 0.5), -30)
    model.mark("Door", (0, 0, b + 0.5))
    model.camera((0, 1.4, 12), (0, 2.9, 0), 40)

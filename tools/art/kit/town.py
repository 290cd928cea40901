"""Windows and awnings of the town that the rides pass."""
from kit.palette import CREAM


def pane(model, x, y, w, h, z, col, mat="Prop"):
    model.sheet((x - w / 2, y, z), (w, 0, 0), (0, h, 0), 1, 1, col, mat)


def awning(model, x, y, w, col, d=1.3, z=0.0):
    n = int(w / 0.55)
    for i in range(n):
        left, c = x - w / 2 + i * w / n, CREAM if i % 2 else col
        model.sheet((left, y - 0.55, z + d), (w / n, 0, 0), (0, 0.55, -d), 1, 1, c)
        pane(model, left + w / n / 2, y - 0.78, w / n, 0.23, z + d, c)

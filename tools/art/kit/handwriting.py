"""Figures as a pen writes them, and as a small screen shows them."""
import numpy as np

from kit.space import V

X = V(1, 0, 0)
Y = V(0, 1, 0)
Z = V(0, 0, 1)


def bow(x, y, r, a, b, n=9):
    t = np.radians(np.linspace(a, b, n))
    return list(zip(x + r * np.cos(t), y + r * np.sin(t)))


# Pen strokes in a box 0.6 wide and 1 high.
PEN_STROKES = {
    "1": [[(0.12, 0.78), (0.34, 1)], [(0.34, 1), (0.34, 0)]],
    "2": [bow(0.3, 0.73, 0.27, 160, -35) + [(0.02, 0)], [(0.02, 0), (0.6, 0)]],
    "3": [bow(0.28, 0.76, 0.24, 150, -90), bow(0.28, 0.26, 0.27, 90, -150)],
    "4": [[(0.42, 1), (0, 0.3)], [(0, 0.3), (0.62, 0.3)], [(0.44, 1), (0.44, 0)]],
    "5": [[(0.55, 1), (0.12, 1)], [(0.12, 1), (0.08, 0.54)], bow(0.27, 0.31, 0.31, 130, -140)],
    "6": [[(0.48, 1), (0.2, 0.8), (0.03, 0.36)], bow(0.31, 0.29, 0.29, 0, 360, 13)],
    "7": [[(0, 1), (0.6, 1)], [(0.6, 1), (0.2, 0)]],
    "8": [bow(0.3, 0.77, 0.23, 0, 360, 13), bow(0.3, 0.27, 0.28, 0, 360, 13)],
    "/": [[(0.12, -0.05), (0.48, 1.05)]],
    ".": [bow(0.15, 0.04, 0.035, 0, 360, 6)],
    ")": [bow(-0.45, 0.5, 0.78, 45, -45)],
}
ROUND = [(0.3 + 0.3 * np.sin(a), 0.5 + 0.5 * np.cos(a)) for a in np.linspace(0, 2 * np.pi, 13)]
DISPLAY_STROKES = {
    "C": [ROUND[:1] + ROUND[-2:4:-1]],
    "A": [[(0, 0), (0.3, 1)], [(0.3, 1), (0.6, 0)], [(0.12, 0.35), (0.48, 0.35)]],
    "T": [[(0, 1), (0.6, 1)], [(0.3, 1), (0.3, 0)]],
    "P": [[(0.05, 0), (0.05, 1)], [(0.05, 1), (0.4, 0.98), (0.58, 0.74), (0.4, 0.5), (0.05, 0.48)]],
    "0": [ROUND],
    "1": [[(0.12, 0.78), (0.35, 1)], [(0.35, 1), (0.35, 0)]],
    "4": [[(0.45, 0), (0.45, 1)], [(0.45, 1), (0, 0.3)], [(0, 0.3), (0.62, 0.3)]],
    "7": [[(0, 1), (0.6, 1)], [(0.6, 1), (0.2, 0)]],
    "9": [[(x, 0.45 + 0.55 * y) for x, y in ROUND], [(0.6, 0.72), (0.55, 0.25), (0.2, 0)]],
    "/": [[(0.1, 0), (0.5, 1)]],
    ".": [[(0.05, 0), (0.05, 0.14)]],
}


def pen(model, text, middle, height, col, up=Y, mat="Prop"):
    for i, letter in enumerate(text):
        left = (i - len(text) / 2) * 0.72 + 0.06
        for stroke in PEN_STROKES[letter]:
            model.tube([V(*middle) + height * ((left + x) * X + (y - 0.5) * up) for x, y in stroke], height * 0.075, col, 4, mat)


def display(model, text, x, y, z, h, col, mat="Prop"):
    """A few figures in round strokes, centred on (x, y) and facing +Z."""
    left = x - (len(text) * 0.82 - 0.22) * h / 2
    for i, c in enumerate(text):
        for line in DISPLAY_STROKES[c]:
            model.tube([(left + (i * 0.82 + a) * h, y + (b - 0.5) * h, z) for a, b in line], h * 0.075, col, 4, mat)

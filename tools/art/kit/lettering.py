"""Capitals and digits as strokes, for the few signs whose words the story reads out."""
import numpy as np

from kit.space import V

# A point is two digits, x from 0 to 4 and y from 0 to 6; a blank lifts the pen.
STROKES = {
    "&": "401415263534020110203142",
    "/": "0046",
    "A": "002640 1232",
    "B": "00063645443303 3342413000",
    "C": "4536160501103041",
    "D": "00063645413000",
    "E": "46060040 0333",
    "F": "460600 0333",
    "G": "45361605011030414323",
    "H": "0006 4046 0343",
    "I": "2026 1030 1636",
    "K": "0006 460340",
    "L": "060040",
    "M": "0006234640",
    "N": "00064046",
    "O": "100105163645413010",
    "P": "00063645443303",
    "R": "00063645443303 2340",
    "S": "453616050413334241301001",
    "T": "2026 0646",
    "U": "060110304146",
    "V": "062046",
    "W": "0610243046",
    "X": "0046 0640",
    "Y": "062346 2320",
    "Z": "06460040",
    "1": "152620",
    "2": "05163645440040",
    "3": "05163645443323 334241301001",
    "4": "30360242",
    "5": "460604344341301001",
    "6": "36160501103041423303",
    "7": "064610 1343",
    "8": "13040516364544331302011030414233",
    "9": "10304145361605041343",
    " ": "",
}
FLAT = (0, 0, -1)


def write(model, text, at, height, col, mat="Prop", up=(0, 1, 0)):
    """One line, centred on a point, reading along +X. With up=(0, 0, -1) it lies flat."""
    right, up, unit = V(1, 0, 0), V(*up), height / 6
    front = np.cross(right, up)
    for i, letter in enumerate(text):
        corner = V(*at) + right * unit * (6 * i - 3 * len(text) + 1) - up * height / 2
        for stroke in STROKES[letter].split():
            points = [corner + unit * (right * int(x) + up * int(y)) for x, y in zip(stroke[::2], stroke[1::2])]
            for a, b in zip(points, points[1:]):
                along = (b - a) / np.linalg.norm(b - a) * unit * 0.35
                across = np.cross(front, along) * 1.4
                model.sheet(a - along - across, b - a + 2 * along, 2 * across, 1, 1, col, mat)

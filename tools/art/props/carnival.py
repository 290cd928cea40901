"""Floats and costumes. What is worn on the head has its origin at the crown."""
import numpy as np

from kit.catalogue import prop
from kit.details import ball, blob, patch, spot
from kit.palette import BRIGHT_BRASS, CHARCOAL, CORAL, GLOW, MUSTARD, ROSE, SAGE, WHITE
from kit.space import turned


@prop(reach=0.4)
def whale_float(model):
    """It swims towards +Z."""
    blob(model, (0, 1.05, 0), (0.95, 0.95, 1.6), "#4f86b0", 420)
    blob(model, (0, 0.7, 0.35), (0.85, 0.55, 1.3), "#cfe0e8", 200)
    model.tube([(0, 1.1, -1.2), (0, 1.4, -1.9), (0, 2.1, -2.1)], np.array([0.55, 0.28, 0.12]), "#4f86b0", 9)
    for side in (-1, 1):
        blob(model, (side * 0.35, 2.2, -2.1), (0.45, 0.14, 0.2), "#4f86b0", 60)
        ball(model, (side * 0.58, 1.35, 1.1), 0.15, WHITE, 9)
        ball(model, (side * 0.62, 1.36, 1.2), 0.075, CHARCOAL)
        model.tube([(0, 1.9, 0.5), (side * 0.08, 2.45, 0.5), (side * 0.35, 2.35, 0.5)], 0.035, "#cfeaf0")


@prop(reach=0.3)
def cheese_float(model):
    model.cyl((0, 0.15, 0), (0, 1.7, 0), 1.0, "#f2c75a", seg=9, bev=0.05)
    for k in range(9):
        turn = k * 0.42 - 1.5
        ball(model, (0.9 * np.sin(turn), 0.45 + k * 5 % 4 * 0.3, 0.9 * np.cos(turn)), 0.1 + k % 2 * 0.05, "#c9962f")


@prop(ground=False)
def stork_beak(model):
    blob(model, (0, 0.02, 0), (0.175, 0.135, 0.2), WHITE, 200)
    for side in (-1, 1):
        ball(model, (side * 0.08, 0.07, 0.16), 0.045, MUSTARD, 9)
        ball(model, (side * 0.085, 0.072, 0.19), 0.024, CHARCOAL)
        model.tube([(0, 0.13, 0), (side * 0.05, 0.22, -0.1)], np.array([0.03, 0.004]), CHARCOAL, 5)
    model.cyl((0, -0.17, 0.11), (0, -0.23, 0.5), 0.05, "#e8603c", r2=0.006, seg=8)


@prop(ground=False)
def chimney_hat(model):
    model.box((0, 0.09, 0), (0.3, 0.26, 0.3), "#a8543c")
    model.box((0, 0.23, 0), (0.35, 0.05, 0.35), "#8a8480", top=CHARCOAL)
    for y in (0.03, 0.1, 0.17):
        model.box((0, y, 0), (0.304, 0.008, 0.304), "#e0cdb8", 0, solid=False)


@prop(ground=False)
def lighthouse_hat(model):
    for k in range(3):
        model.cyl((0, k * 0.12 - 0.03, 0), (0, k * 0.12 + 0.09, 0), 0.16 - k * 0.025, ("#c9402f", WHITE)[k % 2], r2=0.135 - k * 0.025)
    ball(model, (0, 0.39, 0), 0.08, GLOW, 9, "Light")
    model.lathe((0, 0.44, 0), [(0.11, 0), (0, 0.09)], "#c9402f", 10)


@prop(ground=False)
def pirate_hat(model):
    blob(model, (0, 0.04, 0), (0.28, 0.12, 0.14), CHARCOAL)
    spot(model, (0, 0.07, 0.137), 0.035, WHITE)


@prop(ground=False)
def bee_wings(model):
    """With a striped belly, for a dog who sits at the origin."""
    for k in range(3):
        model.cyl((0, 0.1 + k * 0.07, -0.02), (0, 0.17 + k * 0.07, -0.02), 0.165 - k * 0.012, (MUSTARD, CHARCOAL)[k % 2])
    for side in (-1, 1):
        model.box((side * 0.22, 0.4, -0.12), (0.28, 0.14, 0.01), "#dff2f8", 0.004, turned("z", side * 30))


@prop(ground=False)
def golden_cup(model):
    """Fits PropBox."""
    outline = [(0, 0), (0.08, 0), (0.02, 0.04), (0.02, 0.12), (0.1, 0.18), (0.12, 0.32), (0, 0.24)]
    model.lathe((0, -0.1, 0), outline, BRIGHT_BRASS, 14, "Metal")
    for side in (-1, 1):
        model.tube([(side * 0.11, 0.19, 0), (side * 0.2, 0.16, 0), (side * 0.08, 0.06, 0)], 0.012, BRIGHT_BRASS, 5, "Metal")
    patch(model, 0, 0.14, 0.112, 0.05, 0.05, WHITE)


@prop(ground=False)
def flower_garland(model):
    """Round the neck, from the grip "chest"."""
    for k, turn in enumerate(np.linspace(0, 2 * np.pi, 16, endpoint=False)):
        at = (0.14 * np.sin(turn), 0.12 - 0.1 * np.cos(turn), 0.03 + 0.13 * np.cos(turn))
        ball(model, at, 0.036, (ROSE, MUSTARD, CORAL, SAGE)[k % 4], 6)

"""Vans."""
import numpy as np

from kit.catalogue import prop
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, IRON, TEAL
from kit.space import V, turned
from props.cars import car_body, car_wheels, lights, unturn_wheels


@prop(reach=0.35)
def van(model):
    L, W = 4.7, 1.86
    col = "#e5dccb"
    car_body(model, L, W, 0.80, 0.72, (-2.26, 1.55, 1.42, 0.055), col, ((0.52, 1.28),), r=0.34, axle=(1.50, -1.45), back=False)
    car_wheels(model, W, 0.34, (1.50, -1.45))
    lights(model, L, W, 0.80)
    for z in (L / 2 - 0.02, -L / 2 + 0.02):
        model.box((0, 0.44, z), (W - 0.20, 0.16, 0.11), "#4c4652", 0.04)
    for s in (-1, 1):
        model.box((s * (W / 2 + 0.004), 0.98, -0.95), (0.014, 0.10, 2.2), TEAL, 0.004)
        model.box((s * (W / 2 - 0.012), 1.50, -1.10), (0.014, 0.34, 0.80), CORAL, 0.004)
        model.box((s * (W / 2 + 0.07), 1.30, 1.18), (0.15, 0.22, 0.08), IRON, 0.03)
    model.box((0, 1.20, -L / 2 + 0.035), (0.018, 1.5, 0.02), "#8c8578", 0.004)
    model.mark("DriverSeat", (0.42, 0.18, 0.78))
    model.mark("Load", (0, 0.48, -1.0))


@prop(reach=0.3)
def open_van(model):
    """The van with a cab that one can see into. Both seats fit the sitting clips and M_Drive."""
    L, W, paint = 4.7, 1.86, "#e5dccb"
    model.box((0, 1.26, -1.12), (W, 1.84, 2.46), paint, 0.12)
    model.box((0, 0.74, 1.86), (W, 0.80, 0.98), paint, 0.13)
    model.box((0, 0.40, 0.75), (W - 0.04, 0.12, 1.5), IRON, 0.02)
    model.box((0, 2.13, 0.62), (W - 0.04, 0.10, 1.50), paint, 0.045)
    model.box((0, 1.3, 0.12), (W - 0.2, 1.6, 0.03), "#56696a", 0, div=0.4)
    model.box((0, 1.10, 1.36), (W - 0.16, 0.14, 0.30), IRON, 0.04)
    for x, width in ((-0.05, 0.05), (0.03, 0.02)):  # a whole pane would veil the faces, so the windscreen is two glints
        model.box((x, 1.97, 1.345), (width, 0.22, 0.004), "#bfe0dc", 0, turned("x", -13) @ turned("z", -25), mat="Glass", solid=False)
    for s in (-1, 1):
        x = s * (W / 2 - 0.05)
        model.box((x, 0.76, 0.76), (0.10, 0.82, 1.5), paint, 0.04)
        model.tube([(x, 1.1, 1.54), (x, 2.12, 1.30)], 0.042, paint, 6)
        model.box((s * (W / 2 + 0.004), 0.98, -0.95), (0.014, 0.10, 2.2), TEAL, 0.004)
        model.box((s * (W / 2), 1.55, -1.10), (0.014, 0.34, 0.80), CORAL, 0.004)
        model.box((s * (W / 2 + 0.09), 1.32, 1.42), (0.13, 0.2, 0.06), IRON, 0.025)
        model.box((s * 0.42, 0.80, 0.58), (0.56, 0.18, 0.52), "#7a5a48", 0.05)
        model.box((s * 0.42, 1.2, 0.28), (0.56, 0.78, 0.13), "#7a5a48", 0.05)
        model.mark("DriverSeat" if s > 0 else "PassengerSeat", (s * 0.42, 0.44, 0.55))
    _steering_wheel(model, V(0.42, 1.385, 0.975))
    model.box((0, 0.76, L / 2), (0.8, 0.22, 0.03), IRON, 0.012)
    for z in (L / 2 - 0.02, -L / 2 + 0.02):
        model.box((0, 0.44, z), (W - 0.2, 0.16, 0.11), "#4c4652", 0.04)
    car_wheels(model, W + 0.06, 0.34, (1.62, -1.45))
    lights(model, L + 0.02, W, 0.80)
    model.shadow((0, 0), (W, L))


@prop()
def milk_van(model):
    van(model)
    unturn_wheels(model)
    for turn in (90, -90):
        model.at(0, 0, -1.0, turn)
        model.box((0, 1.5, 0.925), (1.7, 0.6, 0.02), TEAL, 0.008)
        write(model, "MILK", (0, 1.5, 0.938), 0.34, "#f6efe2")
    model.at()
    model.lathe((0, 2.1, -0.3), [(0.2, 0), (0.22, 0.05), (0.22, 0.45), (0.11, 0.68), (0.11, 0.78)], "#f6efe2", 14)
    model.cyl((0, 2.86, -0.3), (0, 2.93, -0.3), 0.13, TEAL)


def _steering_wheel(model, hub):
    """On a column that grows out of the hood over the dials."""
    right, up, towards_driver = V(1, 0, 0), V(0, 0.92, 0.39), V(0, 0.39, -0.92)
    rim = [hub + 0.16 * (right * np.cos(angle) + up * np.sin(angle)) for angle in np.linspace(0, 2 * np.pi, 25)]
    model.tube(rim, 0.016, "#5b4033", 6, closed=True)
    for end in (rim[0], rim[12], rim[18]):
        model.tube([hub - towards_driver * 0.03, end], 0.013, CHARCOAL, 5)
    model.cyl(hub - towards_driver * 0.42, hub - towards_driver * 0.01, 0.06, CHARCOAL, 0.042)
    model.box(hub + V(0, -0.17, 0.37), (0.46, 0.17, 0.26), IRON, 0.06)

"""Inside the number eleven."""
from kit.catalogue import place
from kit.details import panel
from kit.lettering import write
from kit.palette import BRASS, CHARCOAL, CREAM, DARKWOOD, MUSTARD, WOOD
from kit.rooms import room, wall_window


@place()
def tram_inside(model):
    """One long bench under the windows, and the bell cord."""
    w, b = 7.0, -1.0
    room(model, w, 2.0, 2.6, CREAM, "#6b5a4c", "#766354", skirt=DARKWOOD)
    panel(model, w, 0, b, MUSTARD, 0.95)
    for x in (-2.6, -1.3, 0, 1.3, 2.6):
        wall_window(model, x, 1.6, 1.1, 0.95, b)
        model.tube([(x, 2.3, b + 0.5), (x - 0.06, 2.08, b + 0.5), (x + 0.06, 2.08, b + 0.5), (x, 2.3, b + 0.5)], 0.012, DARKWOOD, 4)
    model.box((0, 0.22, b + 0.3), (w, 0.4, 0.44), DARKWOOD, 0.01)
    for k in range(4):
        model.box((0, 0.44, b + 0.14 + 0.12 * k), (w, 0.035, 0.1), WOOD, 0.008, div=2)
        model.box((0, 0.58 + 0.11 * k, b + 0.07), (w, 0.085, 0.03), WOOD, 0.008, div=2)
    model.tube([(-w / 2, 2.3, b + 0.5), (w / 2, 2.3, b + 0.5)], 0.018, BRASS, 6, "Metal")
    for x in (-1.9, 1.9):
        model.cyl((x, 0, b + 0.7), (x, 2.7, b + 0.7), 0.022, BRASS, seg=7, mat="Metal")
    model.box((0, 2.75, b + 0.6), (w, 0.1, 1.2), MUSTARD, 0.02, div=2)
    write(model, "11 THE HILL", (0, 2.47, b + 0.01), 0.13, CHARCOAL)
    model.lamp((0, 2.3, 0.8), 5, 1.0, glow=0)

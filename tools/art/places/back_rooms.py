"""Rico's garage, tidied up; and the room where the police keep things."""
import numpy as np

from kit.catalogue import place, prop_named
from kit.details import boxes, patch
from kit.lettering import write
from kit.palette import CHARCOAL, CORAL, CREAM, DARKWOOD, STEEL, WHITE
from kit.rooms import pendant, room, wall_window
from kit.staging import put


@place()
def rico_garage(model):
    """A car has room across it, behind z = 0."""
    b = -3.2
    room(model, 9, 6.4, 4.6, "#7d7068", "#8a857e", skirt=None)
    for y in np.arange(0.3, 4.5, 0.3):
        patch(model, 0, y, b + 0.004, 9, 0.014, "#675c55")
    put(model, "tool_bench", 2.6, 0, b + 0.42)
    wall_window(model, 0.2, 2.9, 2.4, 0.9, b)
    put(model, "tyres", -3.9, 0, b + 0.6)
    put(model, "barrel", 3.9, 0, -0.6)
    model.box((-3.3, 1.7, b + 0.02), (0.56, 0.42, 0.03), DARKWOOD, 0.006)
    for x, y, w, h, colour in ((0, 0, 0.5, 0.36, "#d8cbb0"), (0, -0.08, 0.38, 0.12, "#4a6f5c"), (0, 0.04, 0.24, 0.13, "#4a6f5c")):
        patch(model, x - 3.3, y + 1.7, b + 0.04 + (0.5 - w) * 0.01, w, h, colour)
    for x, y, r, colour in (
        (0, 0.04, 0.03, "#b98a68"),
        (0.23, -0.02, 0.03, "#d0a080"),
        (-0.12, -0.13, 0.04, CHARCOAL),
        (0.12, -0.13, 0.04, CHARCOAL),
    ):
        model.lathe((x - 3.3, y + 1.7, b + 0.05), [(r, 0), (0, 0.001)], colour, 9, axis=(0, 0, 1))
    for k in range(9):
        patch(model, 1.7 + k * 0.22, 2.0, b + 0.03, 0.04, 0.2 + 0.03 * k, (STEEL, CORAL)[k == 4])
    for x in (-1.6, 1.6):
        pendant(model, x, 3.0, 1.0, 4.6)


@place()
def evidence_room(model):
    """The third shelf holds parking meters, and a gap."""
    b = -2.0
    room(model, 7, 4, 4.6, "#8f9a98", "#7d786e", tiles="#8a857a")
    for level, y in enumerate((0.3, 1.0, 1.7, 2.4)):
        model.box((0, y, b + 0.25), (6.4, 0.04, 0.5), STEEL, 0, div=2)
        if level != 2:
            boxes(model, -3.1, 3.1, y + 0.02, b + 0.25, seed=level, r=0)
    for x in (-3.2, -1.1, 1.1, 3.2):
        model.box((x, 1.5, b + 0.48), (0.05, 3, 0.05), CHARCOAL, 0, div=3, solid=False)
    for x in (-2.6, -2.1, -1.6, -0.6, 0.6, 1.6, 2.1):
        model.at(x, 1.78, b + 0.3)
        prop_named("parking_meter")(model)
    model.at()
    patch(model, 0, 3.2, b + 0.02, 1.9, 0.36, WHITE)
    write(model, "EVIDENCE", (0, 3.2, b + 0.03), 0.2, CHARCOAL)
    pendant(model, 0, 2.7, 0.2, 4.6, CREAM)

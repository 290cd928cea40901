"""The garage by the river."""
import numpy as np

from kit.catalogue import place
from kit.details import carton
from kit.palette import CHARCOAL, CORAL, DARKWOOD, IRON, MUSTARD, STEEL, TEAL
from kit.space import V
from kit.staging import put
from kit.streets import river, skyline


@place()
def river_garage(model):
    """Its big door stands open on the yard and the river. Shutter comes down by 2.5 m; Lights0 to Lights4 are the far bank's windows."""
    b, left, right, wall = -2.8, -2.5, 0.1, "#6b5f58"
    model.sheet((-4, 0, 8), (8, 0, 0), (0, 0, b - 8), 20, 24, "#75706a")
    model.sheet((-16, 0, b), (32, 0, 0), (0, 0, -7), 16, 5, "#6d7776")
    for x0, x1, y0 in ((-4, left, 0), (left, right, 2.7), (right, 4, 0)):
        model.box(((x0 + x1) / 2, (y0 + 5.4) / 2, b - 0.1), (x1 - x0, 5.4 - y0, 0.2), wall, 0, div=0.55)
        for y in np.arange(y0 + 0.3, 4.6, 0.3):
            model.box(((x0 + x1) / 2, y, b + 0.004), (x1 - x0, 0.014, 0.008), "#574d48", 0, div=1.5, solid=False)
    for s in (-1, 1):
        model.sheet((s * 4, 0, b if s > 0 else 8), (0, 0, s * (8 - b)), (0, 5.4, 0), 12, 6, wall)
    for x in (left, right):
        model.box((x, 1.35, b + 0.04), (0.16, 2.7, 0.14), MUSTARD, 0.01)
        for k in range(5):
            model.box((x, 0.25 + k * 0.54, b + 0.112), (0.162, 0.2, 0.006), CHARCOAL, 0, solid=False)
    model.box(((left + right) / 2, 2.78, b + 0.08), (2.9, 0.24, 0.24), IRON, 0.03)
    model.sheet((-4, 4.5, b), (8, 0, 0), (0, 0, 8 - b), 6, 8, "#3d4448")
    for z in np.arange(-2.4, 4, 1.3):
        model.box((0, 4.35, z), (8, 0.22, 0.12), DARKWOOD, 0.01, div=2)
    for x, z, r in ((-1.4, -1.7, 0.4), (1.5, -1.9, 0.3), (0.6, -0.5, 0.34), (-0.7, 0.9, 0.25)):
        model.lathe((x, 4.48, z), [(r, 0), (0, 0.002)], "#6a6c88", 5, "Window_Lit", axis=(0, -1, 0))
    put(model, "tool_bench", 2.0, 0, b + 0.42)
    model.box((2.0, 2.3, b + 0.03), (2.3, 0.8, 0.04), "#7d6a50", 0.01)
    for i in range(9):
        x, h = 1.0 + i * 0.25, 0.22 + 0.07 * ((i * 3) % 4)
        model.box((x, 2.57 - h / 2, b + 0.065), (0.035, h, 0.02), (STEEL, "#c9a860", STEEL)[i % 3], 0, solid=False)
        model.box((x, 2.57 - h, b + 0.068), (0.07 + 0.03 * (i % 2), 0.06, 0.03), (IRON, CORAL, STEEL, TEAL)[i % 4], 0, solid=False)
    put(model, "tyres", -3.2, 0, -1.9)
    put(model, "tyres", 3.3, 0, -0.8)
    carton(model, -3.3, 0, -0.6, 0.6, 0.45, 0.5, 1, 12)
    put(model, "chair", -0.1, 0, -0.45)
    put(model, "barrel", 1.55, 0, -0.1)
    for x, z, r in ((0.5, 1.1, 0.3), (0.8, 1.25, 0.16), (-1.7, -1.0, 0.24)):
        model.lathe((x, 0.004, z), [(r, 0), (0, 0.001)], "#3a3a3d", 14)
    river(model, b - 7, 6)
    start = len(model.parts)
    skyline(model, -30, 22, "#46555b", 3.0, 9.0, 4, -24, 24, 0.4)
    skyline(model, -26, 18, "#33444a", 1.0, 4.5, 7, -22, 22, 0.45)
    for p in model.parts[start:]:
        if p["mat"] == "Window_Lit":
            p["node"] = "Lights%d" % np.clip((p["pos"][0, 0] + 9) // 3.2, 0, 4)
            model.nodes[p["node"]] = V(0, 0, 0)
    for p in model.parts[:start]:
        if p["mat"] == "Window_Lit" and p["pos"][0, 1] < 0:
            p["node"] = "Lights%d" % np.clip((p["pos"][0, 0] + 6) // 2.2, 0, 4)
    model.part_node("Shutter", (0, 0, 0))
    model.box(((left + right) / 2, 3.98, b - 0.1), (2.6, 2.56, 0.06), "#4f6a6c", 0, div=0.5, solid=False)
    for y in np.arange(2.74, 5.2, 0.24):
        model.box(((left + right) / 2, y, b - 0.06), (2.58, 0.04, 0.03), "#3d5456", 0, div=1, solid=False)
    model.part_node(None, (0, 0, 0))
    model.mark("HeroStand", (-0.85, 0, 0.3), 45)
    model.mark("Stand1", (0.85, 0, 0.3), -45)
    model.mark("ChairSeat", (-0.1, 0, -0.45), 0)
    model.camera((0, 1.5, 6.6), (-0.2, 1.75, 0))

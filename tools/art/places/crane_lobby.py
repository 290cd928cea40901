"""The lobby of the Crane Foundation."""
from kit.catalogue import place
from kit.details import arc, wall_disc
from kit.palette import BRIGHT_BRASS, CORAL, MUSTARD, SAGE, TEAL, WHITE
from kit.rooms import room
from kit.staging import put, stage


@place()
def crane_lobby(model):
    """The Crane Foundation: marble, and a wall of smiling children."""
    w, d = 9.0, 5.6
    room(model, w, d, 5.4, "#cfd3c8", "#e6e0d2", tiles="#a9b3ac", skirt=BRIGHT_BRASS)
    b = -d / 2
    skins, hairs = ("#dfa27f", "#7d4c33", "#c98c5c", "#ecc0a0"), ("#3b2a24", "#c9913f", "#17100d", "#8a4a2f", "#5b3520")
    for k in range(21):
        x, y = (k % 7 - 3) * 0.78, 1.75 + k // 7 * 0.82
        model.box((x, y, b + 0.03), (0.66, 0.72, 0.05), BRIGHT_BRASS, 0, solid=False, back=False)
        model.box((x, y, b + 0.058), (0.59, 0.65, 0.004), ("#a9cdd0", "#f0d9a8", "#e8c4c0")[(k + k // 7) % 3], 0, solid=False, back=False)
        model.box((x, y - 0.25, b + 0.062), (0.34, 0.15, 0.004), (TEAL, CORAL, MUSTARD, SAGE)[k * 3 % 4], 0, solid=False, back=False)
        wall_disc(model, (x, y + 0.06, b + 0.066), 0.2, hairs[k % 5])
        wall_disc(model, (x, y - 0.01, b + 0.07), 0.175, skins[(k + k // 5) % 4])
        arc(model, (x, y - 0.02, b + 0.075), 0.085, 205, 335, 0.011, "#5a2a22")
        for s in (-1, 1):
            wall_disc(model, (x + s * 0.062, y + 0.03, b + 0.075), 0.02, "#1c1715", seg=7)
    model.box((0, 1.12, b + 0.03), (5.3, 0.3, 0.05), "#3f7a5c", 0.01, div=2)
    x = -1.75
    for letters in (2, 5, 4, 3, 5):  # the motto
        model.box((x + letters * 0.075, 1.12, b + 0.06), (letters * 0.15, 0.09, 0.01), BRIGHT_BRASS, 0, solid=False)
        x += letters * 0.15 + 0.16
    for s in (-1, 1):
        model.lathe((s * 3.3, 0, b + 0.6), [(0.4, 0), (0.4, 0.2), (0.28, 0.28), (0.25, 6.5)], WHITE, 16)
        put(model, "plant", s * 2.6, 0, b + 0.9)
        model.lamp((s * 1.6, 3.2, 0.2), 6, 0.9, "#fff0d8", 0)
    stage(model, (-0.6, 0, 0.5, 35), (0.6, 0, 0.5, -35))

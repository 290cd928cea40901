"""What the hero borrows to get in somewhere."""
import numpy as np

from kit.catalogue import outfit
from kit.figure.detail import fine
from kit.figure.garments import CHARCOAL, CREAM, PETROL, bow_tie, collar, dots, legs, neckband, ribbon, shoes, top, trousers
from kit.figure.skeleton import ARM, SHOULDER, UP_ARM
from kit.glb import srgb
from kit.space import V
from kit.surfaces import swept_mesh

WHITE = "#f4efe4"


@outfit(closet=True)
def waiter(body, colors):
    jacket = colors.get("top", WHITE)
    cloth, shell = top(body, jacket, 1100, grown=0.011, hem=0.87, cuff=0.004)
    buttons = dots(cloth, [(x, y) for x in (-0.04, 0.04) for y in (1.26, 1.15, 1.04)], "#d9b25c", 0.009)
    return shell + collar(body, jacket, 0.85) + bow_tie(CHARCOAL) + buttons + legs(body, colors, "#22282a") + shoes("#1c1a1a", "#121010")


@outfit(closet=True)
def builder(body, colors):
    """A warning jacket with bright bands. It goes with the hat `hard_hat`."""
    jacket = colors.get("top", "#e8842e")
    cloth, shell = top(body, jacket, 1100, grown=0.017, hem=0.85, cuff=0.003)
    bands = [ribbon(cloth, [(-0.132, y), (0.132, y)], 0.017, CREAM, back=back, n=9) for y in (0.98, 1.07) for back in (False, True)]
    bands += [ribbon(cloth, [(x, 1.09), (x, 1.37)], 0.015, CREAM, n=7) for x in fine((-0.08, 0.08), ())]
    return shell + collar(body, PETROL) + bands + legs(body, colors, "#3f5566", wide=0.012) + shoes("#8a6238", "#2a1f1b", True)


@outfit(closet=True)
def stork(body, colors):
    """A plump white body on red legs, with wings along the arms. It goes with the hat `stork`."""
    _, shell = top(body, WHITE, 1100, "coat", grown=0.020, hem=0.72, wide=0.045)
    parts = (
        shell
        + neckband(WHITE, 0.026, 0.078, 1.415)
        + trousers(body, "#e8603c", grown=-0.004, wide=0, mode="coat")
        + shoes("#e8603c", "#c9482a")
    )
    for side, sign in (("Left", 1), ("Right", -1)):
        for along in np.linspace(0.10, 0.42, fine(6, 3)):
            root = (SHOULDER + ARM * along) * V(sign, 1, 1)
            bone = side + ("UpperArm" if along < UP_ARM else "LowerArm")
            parts.append(_feather(root, V(sign * 0.08, -0.09, -0.17 - 0.15 * along), CHARCOAL if along > UP_ARM else WHITE, bone))
    return parts + [_feather(V(x, 0.90, -0.10), V(x * 1.5, 0.02, -0.27), CHARCOAL, "Hips") for x in (-0.05, 0, 0.05)]


def _feather(root, reach, color, bone):
    shares = V(0, 0.3, 0.65, 0.92, 1)
    girth = V(0.5, 0.9, 1, 0.6, 0)
    mesh = swept_mesh(root + np.outer(shares, reach), girth * 0.042, girth * 0.010, V(np.sign(root[0]), 0.9, 0), 4)
    return dict(mesh, col=srgb(color), mode=bone, mat="Cloth")

"""Writes the skeleton into a file."""
import numpy as np

from kit.figure.skeleton import BONES, INDEX, NAMES, PARENT, REST, SLOTS
from kit.motion.stances import box_slot


def add_skeleton(g, scale=1.0, name="Person"):
    """Nodes, inverse bind matrices and skin; returns (top node, skin, node ids by bone name)."""
    top = g.node(name, s=None if scale == 1 else (scale,) * 3)
    ids = {}
    for i, (n, p, at) in enumerate(BONES):
        ids[n] = g.node(n, top if p is None else ids[p], t=at - (REST[PARENT[i]] if p else 0))
    for n, b, at, r in SLOTS + [box_slot()]:
        g.node(n, ids[b], t=at - REST[INDEX[b]], r=r)
    ibm = np.tile(np.eye(4), (len(BONES), 1, 1))
    ibm[:, 3, :3] = -REST  # column-major
    skin = g.skin("Skeleton", [ids[n] for n in NAMES], ibm.reshape(-1, 16), ids["root"])
    return top, skin, ids

"""Eyes, brows and mouth are flat layers drawn on the skin. The same strokes with other weights give the face's shapes."""
import numpy as np

from kit.surfaces import fan, strip

# What a layer is made of. The colour of a skin layer multiplies the skin's own.
SKIN = "skin"
PAINT = "face"


class Drawing:
    def __init__(self, surface):
        self.surface = surface
        self.layers = []
        self.mirror = 1  # -1 while the right half is drawn

    def band(self, x, rows, material=PAINT):
        """Columns at x, from left to right. Rows from the bottom up, each (y, lift, colour)."""
        count = np.shape(x)[-1]
        xs = np.broadcast_to(x, (len(rows), count)).ravel()
        ys, lifts = (np.concatenate([np.broadcast_to(row[i], count) for row in rows]) for i in (0, 1))
        colors = np.concatenate([np.broadcast_to(row[2], (count, 3)) for row in rows])
        self._add(xs, ys, lifts, colors, strip(len(rows), count), material)

    def oval(self, x, y, radii, lift, centre_color, rings, corners):
        """Rings from the inside out, each (share of the radii, colour at the top, colour at the bottom)."""
        angle = np.linspace(0, 2 * np.pi, corners, endpoint=False)
        low = (0.5 - 0.5 * np.sin(angle))[:, None]
        xs = np.concatenate([[x], *(x + share * radii[0] * np.cos(angle) for share, _, _ in rings)])
        ys = np.concatenate([[y], *(y + share * radii[1] * np.sin(angle) for share, _, _ in rings)])
        colors = np.concatenate([[centre_color], *(top + (bottom - top) * low for _, top, bottom in rings)])
        self._add(xs, ys, np.full(len(xs), lift), colors, fan(len(rings), corners), PAINT)

    def dot(self, x, y, radii, lift, color, corners):
        self.oval(x, y, radii, lift, color, [(1, color, color)], corners)

    def triangle(self, corners, lift, color):
        x, y = np.array(corners).T
        self._add(x, y, np.full(3, lift), np.tile(color, (3, 1)), np.array([[0, 1, 2]]), PAINT)

    def _add(self, x, y, lifts, colors, triangles, material):
        points, normals = self.surface.at(x * self.mirror, y, lifts)
        self.layers.append(dict(pos=points, nrm=normals, col=colors, tri=triangles[:, :: self.mirror], mat=material))

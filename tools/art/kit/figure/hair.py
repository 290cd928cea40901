"""What hairstyles are made of: a cap with a clean edge, locks, and curls.

A spot on the head is (around, down, lift): degrees from the forehead towards the left ear, degrees from the crown, and the height
above the skin. The brow is at 80 down, the top of the ears at 92, the nape at 140.
"""
import numpy as np

from kit.figure.detail import fine
from kit.figure.skull import CRANIUM, HEAD_SCALE, in_head, on_skull, placed, skull
from kit.glb import srgb
from kit.sdf import project
from kit.space import V, smoothstep, unit
from kit.surfaces import direction, egg_mesh, grid_mesh, spline, swept_mesh

BRIM = 0.205  # hats cover everything above this height
FALL_PER_DEGREE = 0.002


class Hair:
    def __init__(self, looks):
        self.looks = looks
        self.color = srgb(looks.hair)
        self.parts = []
        self.hangs = False  # whether hair below the widest part of the head falls straight, or follows the skull

    def spot(self, around, down, lift):
        around, down, lift = np.broadcast_arrays(around, down, lift)
        outwards = direction(np.radians(around), np.radians(np.minimum(down, 90) if self.hangs else down))
        points = on_skull(CRANIUM, outwards, self.looks) + outwards * lift[..., None]
        if self.hangs:
            points[..., 1] -= np.maximum(down - 90, 0) * FALL_PER_DEGREE
        return points

    def cap(self, edge, lift, shaved_below=None, start=None):
        """edge: {around: down}, mirrored unless it has negative keys. lift(around, down): its thickness. start: an upper edge."""
        around = np.linspace(-180, 180, fine(36, 15), endpoint=False)[None]
        shares = fine(V(1, 0.985, 0.93, 0.83, 0.7, 0.55, 0.38, 0.19, 0), V(1, 0.93, 0.66, 0.33, 0))[:, None]
        top = 0 if start is None else _along(start, around)
        down = top + (_along(edge, around) - top) * shares
        rounded = np.sqrt(np.clip((1 - shares) / 0.075, 0, 1)) * (1 if start is None else np.sqrt(np.clip(shares / 0.3, 0, 1)))
        thickness = np.broadcast_to(lift(around, down), down.shape).copy()
        if start is None:
            thickness[-1] = thickness[-1].mean()
        mesh = grid_mesh(
            self.spot(around, down, (thickness + fine(0, 0.004) * (thickness > 0)) * rounded - 0.0015 * (1 - rounded)), wrap=True
        )
        color = self.color * (0.9 + 0.1 * np.cos(np.radians(around) * 9) * smoothstep(10, 50, down)).reshape(-1, 1)
        if shaved_below is not None:
            bare = 0.62 * smoothstep(shaved_below - 14, shaved_below + 22, down).reshape(-1, 1)
            color = self.color * (1 - bare) + self.looks.skin_color * 0.42 * bare
        self.add(mesh, color)

    def lock(self, spots, width, depth=None, shade=1.0):
        self.strand(self.spot(*np.array(spots, float).T), width, depth, shade)

    def strand(self, points, width, depth=None, shade=1.0):
        """A lock through free points: full in its first half, running out to a soft tip."""
        shares = fine(V(0, 0.07, 0.22, 0.4, 0.57, 0.73, 0.87, 0.965, 1), V(0, 0.25, 0.65, 1))
        line = spline(points, shares)
        girth = np.sin(np.pi * shares**0.8).clip(0) ** 0.5
        girth[-1] = 0
        axis = np.stack([0 * shares, np.minimum(line[:, 1], CRANIUM[1]), np.full(len(line), CRANIUM[2])], 1)
        mesh = swept_mesh(line, girth * width, girth * (depth or width * 0.48), unit(line - axis), fine(6, 4))
        self.add(mesh, self.color * shade)

    def curl(self, centre, radius, shade=1.0, stretch=1.0):
        """A ball; the half that looks into the head is left out."""
        outwards = unit(centre - CRANIUM)
        side = unit(np.cross(outwards, V(0.1, 0.2, 1)))
        ball = direction(
            np.linspace(0, 2 * np.pi, fine(8, 5), endpoint=False)[None], np.radians(fine(V(112, 72, 36, 0), V(115, 55, 0)))[:, None]
        )
        points = centre + (ball * V(1, stretch, 1) * radius) @ np.stack([side, outwards, np.cross(side, outwards)])
        mesh = grid_mesh(points, wrap=True)

        # Each curl is lit partly as the whole head is, so that they read as one soft mass.
        self.add(dict(mesh, nrm=unit(mesh["nrm"] + 0.8 * outwards)), self.color * shade)

    def curls(self, edge, count, radius, lift, stretch=1.0):
        """Curls spread evenly within an edge. `count` would cover the whole head."""
        count, radius = fine((count, radius), (count // 3, radius * 1.55))
        dice = np.random.RandomState(5)
        for i in range(count):
            around, down = (i * 137.508 + 180) % 360 - 180, np.degrees(np.arccos(1 - 2 * (i + 0.5) / count))
            if down < _along(edge, around) - radius * 300:
                centre = self.spot(around, down, lift(around, down) + dice.uniform(-0.003, 0.003) - fine(0, radius * 0.3))
                self.curl(centre, radius * dice.uniform(0.9, 1.12), dice.uniform(0.9, 1.25), stretch)

    def ball(self, centre, radii, color=None):
        self.add(egg_mesh(centre, radii, fine(8, 4), fine(12, 6)), self.color if color is None else srgb(color))

    def add(self, mesh, color):
        # What faces the head lies in shade, which draws the line between one lock and the next.
        facing = (mesh["nrm"] * unit(mesh["pos"] - CRANIUM)).sum(1)
        open_air = 0.45 + 0.55 * smoothstep(0.0, 1.0, facing)
        self.parts.append(placed(mesh, color * open_air[:, None], "Hair", "hair", ao=open_air))

    def finished(self):
        """Its parts: flat under a hat that is worn, or else with the shape `underHat`."""
        for part in self.parts:
            pressed = self._pressed(in_head(part["pos"])) * HEAD_SCALE
            part.update(dict(pos=part["pos"] + pressed) if self.looks.hat else dict(tgt={"underHat": pressed}))
        return self.parts

    def _pressed(self, points):
        flat = project(lambda each: skull(each, self.looks) - 0.003, points, 10)
        covered = smoothstep(BRIM - 0.035, BRIM, points[:, 1]) * (skull(points, self.looks) > 0.003)
        tail = smoothstep(0.135, 0.165, -points[:, 2]) * smoothstep(BRIM + 0.02, BRIM - 0.02, points[:, 1])
        return (flat - points) * (covered * (1 - tail))[:, None]


def _along(edge, around):
    return np.interp(around if min(edge) < 0 else np.abs(around), list(edge), list(edge.values()))

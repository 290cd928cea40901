"""Meshes that are laid out by hand: grids, fans, tubes and balls."""
import numpy as np

from kit.glb import srgb
from kit.space import V, unit


def strip(n, m):
    """Triangles of an n x m grid (row-major, m columns)."""
    i, j = np.meshgrid(np.arange(n - 1), np.arange(m - 1), indexing="ij")
    a = (i * m + j).ravel()
    return np.concatenate([np.stack([a, a + 1, a + m + 1], 1), np.stack([a, a + m + 1, a + m], 1)])


def fan(rings, seg):
    t = [(0, 1 + i, 1 + (i + 1) % seg) for i in range(seg)]
    for r in range(rings - 1):
        for i in range(seg):
            a, b = 1 + r * seg + i, 1 + r * seg + (i + 1) % seg
            t += [(a, a + seg, b + seg), (a, b + seg, b)]
    return np.array(t)


def tube_mesh(pts, r, color, closed=False, seg=6, mode="Head", mat="Cloth", keep=True):
    pts = np.asarray(pts, float)
    n = len(pts)
    r = np.broadcast_to(r, n)
    d = unit(np.gradient(pts, axis=0))
    if closed:
        d[0] = d[-1] = unit((pts[1] - pts[-2])[None])[0]
    u = np.empty_like(d)  # carried along the line, so the tube never twists
    u[0] = np.cross(d[0], V(0, 1, 0) if abs(d[0][1]) < 0.8 else V(1, 0, 0))
    for i in range(n):
        q = u[i - 1] if i else u[0]
        q = q - (q @ d[i]) * d[i]
        u[i] = q / np.linalg.norm(q)
    v = np.cross(d, u)
    a = np.linspace(0, 2 * np.pi, seg, endpoint=False)
    N = u[:, None] * np.cos(a)[None, :, None] + v[:, None] * np.sin(a)[None, :, None]
    P = pts[:, None] + N * r[:, None, None]
    t = []
    for i in range(n - 1):
        for j in range(seg):
            a0, a1 = i * seg + j, i * seg + (j + 1) % seg
            t += [(a0, a0 + seg, a1 + seg), (a0, a1 + seg, a1)]
    t = np.array(t)
    P, N = P.reshape(-1, 3), N.reshape(-1, 3)
    c = np.cross(P[t[0][1]] - P[t[0][0]], P[t[0][2]] - P[t[0][0]])
    if c @ N[t[0][0]] < 0:
        t = t[:, ::-1]
    return dict(pos=P, nrm=N, tri=t, col=srgb(color) if isinstance(color, str) else color, mode=mode, mat=mat, keep=keep)


def ball_mesh(c, r, color, mode="Head", seg=7, sc=(1, 1, 1)):
    a = np.linspace(0, 2 * np.pi, seg, endpoint=False)
    th = (0.8, 1.57, 2.34)
    d = np.concatenate(
        [[V(0, 1, 0)], *[np.stack([np.sin(t) * np.cos(a), np.cos(t) + 0 * a, np.sin(t) * np.sin(a)], 1) for t in th], [V(0, -1, 0)]]
    )
    t = [(0, 1 + (i + 1) % seg, 1 + i) for i in range(seg)]
    for k in range(2):
        for i in range(seg):
            p, q = 1 + k * seg + i, 1 + k * seg + (i + 1) % seg
            t += [(p, q + seg, p + seg), (p, q, q + seg)]
    e = len(d) - 1
    t += [(e, 1 + 2 * seg + i, 1 + 2 * seg + (i + 1) % seg) for i in range(seg)]
    return dict(
        pos=np.asarray(c) + d * r * np.asarray(sc),
        nrm=d,
        tri=np.array(t),
        col=srgb(color) if isinstance(color, str) else color,
        mode=mode,
        mat="Cloth",
        keep=True,
    )


def grid_mesh(points, wrap=False):
    """A smooth sheet through points[row, column]. It faces whoever sees the columns run right and the rows run up."""
    rows, columns = points.shape[:2]
    index = np.arange(rows * columns).reshape(rows, columns)
    if wrap:
        index = np.concatenate([index, index[:, :1]], 1)
    triangles = index.ravel()[strip(*index.shape)]
    positions = points.reshape(-1, 3)
    has_area = np.linalg.norm(_facing(positions, triangles), axis=1) > 1e-12
    return dict(pos=positions, nrm=mesh_normals(positions, triangles), tri=triangles[has_area])


def mesh_normals(positions, triangles):
    """Large triangles count most. Points that lie on each other, as at a pole, share one normal."""
    same = np.unique(np.round(positions, 6) + 0.0, axis=0, return_inverse=True)[1].reshape(-1)
    normals = np.zeros_like(positions)
    np.add.at(normals, same[triangles], _facing(positions, triangles)[:, None])
    return unit(normals[same] * 1e6)


def globe(rows, columns):
    """Directions [row, column] from the south pole to the north pole, for a grid that wraps."""
    polar = np.linspace(np.pi, 0, rows)[:, None]
    around = np.linspace(0, 2 * np.pi, columns, endpoint=False)[None]
    return direction(around, polar)


def direction(around, polar):
    """Radians: around +Y from the front towards +X, and down from the top."""
    return np.stack(np.broadcast_arrays(np.sin(polar) * np.sin(around), np.cos(polar), np.sin(polar) * np.cos(around)), -1)


def egg_mesh(centre, radii, rows=7, columns=10, turn=np.eye(3)):
    return grid_mesh(np.asarray(centre) + (globe(rows, columns) * radii) @ turn.T, wrap=True)


def spline(points, shares):
    """A smooth curve through the points, at these shares of the way."""
    points = np.asarray(points, float)
    slopes = np.gradient(points, axis=0, edge_order=2 if len(points) > 2 else 1)
    at = np.asarray(shares) * (len(points) - 1)
    i = np.minimum(at.astype(int), len(points) - 2)
    t = (at - i)[:, None]
    ease = t * t * (3 - 2 * t)
    return points[i] * (1 - ease) + points[i + 1] * ease + t * (1 - t) * (slopes[i] * (1 - t) - slopes[i + 1] * t)


def swept_mesh(line, widths, depths, outwards, sides=6):
    """An oval drawn along a line. Its depth lies along `outwards`, its width across."""
    along = unit(np.gradient(line, axis=0))
    across = unit(np.cross(along, outwards))
    out = np.cross(across, along)
    angle = np.linspace(0, 2 * np.pi, sides, endpoint=False)[None, :, None]
    oval = across[:, None] * widths[:, None, None] * np.cos(angle) - out[:, None] * depths[:, None, None] * np.sin(angle)
    return grid_mesh(line[:, None] + oval, wrap=True)


def _facing(positions, triangles):
    a, b, c = positions[triangles].transpose(1, 0, 2)
    return np.cross(b - a, c - a)

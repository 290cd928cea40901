"""Turns a distance function into few, smooth triangles."""
import bmesh
import bpy
import numpy as np

from kit.sdf import gradient, project
from kit.space import unit


def sampled(f, low, counts, step):
    """f on a grid. Far from the surface only its sign matters, so there one sample stands for 27."""
    coarse = np.stack(np.meshgrid(*(np.arange(1, count + 2, 3) for count in counts), indexing="ij"), -1)
    values = f(low + step * coarse.reshape(-1, 3)).reshape(coarse.shape[:3])
    values = values.repeat(3, 0).repeat(3, 1).repeat(3, 2)[: counts[0], : counts[1], : counts[2]]
    near = np.abs(values) < 4.5 * step
    values[near] = f(low + step * np.argwhere(near))
    return values


def nets(f, low, high, step):
    """Surface nets: vertices and quads of f = 0 inside the box lo..hi."""
    low, high = np.asarray(low, float), np.asarray(high, float)
    n = np.ceil((high - low) / step).astype(int) + 1
    F = sampled(f, low, n, step)
    S = F < 0
    c = n - 1
    corners = list(np.ndindex(2, 2, 2))
    inside = sum(S[i : i + c[0], j : j + c[1], k : k + c[2]].astype(np.int8) for i, j, k in corners)
    crossed = (inside > 0) & (inside < 8)
    cells = np.argwhere(crossed)
    ids = -np.ones(c, int)
    ids[crossed] = np.arange(len(cells))

    # A cell's vertex is the mean of the points where the surface crosses its edges.
    total, crossings = np.zeros(cells.shape), np.zeros((len(cells), 1))
    for corner in np.array(corners):
        for edge in np.eye(3, dtype=int)[corner == 0]:
            start, end = F[tuple((cells + corner).T)][:, None], F[tuple((cells + corner + edge).T)][:, None]
            crosses = (start < 0) != (end < 0)
            total += crosses * (corner + edge * start / np.where(crosses, start - end, 1))
            crossings += crosses
    points = low + step * (cells + total / crossings)
    quads = []
    for d in range(3):
        u, v = (d + 1) % 3, (d + 2) % 3
        a = [slice(1, c[i]) for i in range(3)]
        a[d] = slice(0, c[d])
        b = list(a)
        b[d] = slice(1, c[d] + 1)
        sa, sb = S[tuple(a)], S[tuple(b)]
        e = np.argwhere(sa != sb)
        e[:, u] += 1
        e[:, v] += 1
        flip = S[tuple(e.T)]
        q = []
        for du, dv in ((0, 0), (1, 0), (1, 1), (0, 1)):
            w = e.copy()
            w[:, u] -= du
            w[:, v] -= dv
            q.append(ids[tuple(w.T)])
        q = np.stack(q, 1)
        q[~flip] = q[~flip][:, ::-1]
        quads.append(q)
    return points, np.concatenate(quads)


def to_bm(points, F):
    bm = bmesh.new()
    vs = [bm.verts.new(p) for p in points]
    bm.verts.ensure_lookup_table()
    for f in F:
        if len(set(f)) >= 3:
            try:
                bm.faces.new([vs[i] for i in f])
            except ValueError:
                pass
    bm.normal_update()
    return bm


def from_bm(bm):
    bmesh.ops.triangulate(bm, faces=bm.faces[:])
    bm.verts.index_update()
    points = np.array([v.co[:] for v in bm.verts])
    triangles = np.array([[v.index for v in f.verts] for f in bm.faces], int).reshape(-1, 3)
    return points, triangles


def decimate(points, F, ratio):
    data = bpy.data.meshes.new("t")
    data.from_pydata([tuple(p) for p in points], [], [tuple(int(i) for i in f) for f in F])
    holder = bpy.data.objects.new("t", data)
    bpy.context.scene.collection.objects.link(holder)
    m = holder.modifiers.new("d", "DECIMATE")
    m.ratio = ratio
    m.use_collapse_triangulate = True
    graph = bpy.context.evaluated_depsgraph_get()
    evaluated = holder.evaluated_get(graph)
    r = evaluated.to_mesh()
    fewer_points = np.array([v.co[:] for v in r.vertices])
    fewer_triangles = np.array([p.vertices[:] for p in r.polygons], int)
    evaluated.to_mesh_clear()
    bpy.data.objects.remove(holder)
    bpy.data.meshes.remove(data)
    return fewer_points, fewer_triangles


def paint(part, pick):
    """Colour whole triangles: pick(centres) gives a colour per triangle; shared corners are split."""
    points, triangles = part["pos"], part["tri"]
    c = pick(points[triangles].mean(1))
    key, inv = np.unique(np.round(c, 4), axis=0, return_inverse=True)
    inv = inv.reshape(-1)
    pair = np.stack([triangles.reshape(-1), np.repeat(inv, 3)], 1)
    u, ix = np.unique(pair, axis=0, return_inverse=True)
    old = np.asarray(part["col"], float)
    old = np.repeat(old[None], len(points), 0) if old.ndim == 1 else old
    q = dict(part)
    q.update(pos=points[u[:, 0]], nrm=part["nrm"][u[:, 0]], col=old[u[:, 0]] * key[u[:, 1]], tri=ix.reshape(-1, 3))
    return q


def mesh_of(f, low, high, step, tris=None, hide=None, deep=0.006, smooth=3):
    """Closed surface of f = 0 with few triangles; creases stay sharp. hide: triangles deeper than this inside it go."""
    points, Q = nets(f, low, high, step)
    points = crisp(f, project(f, points, smooth), step * 0.62)
    triangles = np.concatenate([Q[:, [0, 1, 2]], Q[:, [0, 2, 3]]])
    if hide is not None:
        triangles = triangles[(hide(points)[triangles] > -deep).any(1)]
        u, i = np.unique(triangles, return_inverse=True)
        points, triangles = points[u], i.reshape(-1, 3)
    if tris and len(triangles) > tris:
        points, triangles = decimate(points, triangles, tris / len(triangles))
        points = crisp(f, points, step * 0.35)
    normals = unit(gradient(f, points, max(0.003, step * 0.35)))
    return points, normals, triangles


def crisp(f, points, tol):
    """Pull vertices onto the creases: f.edges lists pairs of surfaces that meet there."""
    for a, b in getattr(f, "edges", ()):
        i = np.nonzero((np.abs(a(points)) < tol) & (np.abs(b(points)) < tol))[0]
        if len(i):
            Q = points[i]
            for _ in range(5):
                Q = project(b, project(a, Q, 1), 1)
            ok = np.linalg.norm(Q - points[i], axis=1) < tol * 2.2
            points = points.copy()
            points[i[ok]] = Q[ok]
    return points


def split(points, triangles, lines):
    """Cut edges into a mesh along planes: (point, normal, zone or None)."""
    bm = to_bm(points, triangles)
    for pt, nm, zone in lines:
        fs = bm.faces[:]
        if zone is not None:
            C = np.array([x.calc_center_median()[:] for x in fs])
            fs = [x for x, k in zip(fs, zone(C)) if k]
        if fs:
            # Not sets: their order would change the mesh from run to run.
            es = dict.fromkeys(e for x in fs for e in x.edges)
            vs = dict.fromkeys(v for x in fs for v in x.verts)
            bmesh.ops.bisect_plane(
                bm, geom=fs + list(es) + list(vs), dist=1e-4, plane_co=tuple(pt), plane_no=tuple(unit(np.asarray(nm, float)))
            )
    points, triangles = from_bm(bm)
    bm.free()
    return points, triangles


def creased(points, normals, triangles):
    """Splits vertices at hems and edges, where one normal for both sides would draw streaks along the cloth."""
    facing = np.cross(points[triangles[:, 1]] - points[triangles[:, 0]], points[triangles[:, 2]] - points[triangles[:, 0]])
    flat = unit(facing * 1e6)
    normals = normals[triangles]
    for triangle, corner in np.argwhere((normals * flat[:, None]).sum(2) < 0.88):
        around = np.nonzero((triangles == triangles[triangle, corner]).any(1))[0]
        same_side = around[flat[around] @ flat[triangle] > 0.55]
        normals[triangle, corner] = unit(facing[same_side].sum(0) * 1e6)
    corners, index = np.unique(np.column_stack([triangles.ravel(), normals.reshape(-1, 3).round(2)]), axis=0, return_inverse=True)
    return points[corners[:, 0].astype(int)], unit(corners[:, 1:]), index.reshape(-1, 3)

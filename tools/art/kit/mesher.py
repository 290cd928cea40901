"""Turns a distance function into few, smooth triangles."""
import bmesh
import bpy
import numpy as np

from kit.sdf import gradient, project
from kit.space import unit


def sampled(f, lo, counts, h):
    """f on a grid. Far from the surface only its sign matters, so there one sample stands for 27."""
    coarse = np.stack(np.meshgrid(*(np.arange(1, count + 2, 3) for count in counts), indexing="ij"), -1)
    values = f(lo + h * coarse.reshape(-1, 3)).reshape(coarse.shape[:3])
    values = values.repeat(3, 0).repeat(3, 1).repeat(3, 2)[: counts[0], : counts[1], : counts[2]]
    near = np.abs(values) < 4.5 * h
    values[near] = f(lo + h * np.argwhere(near))
    return values


def nets(f, lo, hi, h):
    """Surface nets: vertices and quads of f = 0 inside the box lo..hi."""
    lo, hi = np.asarray(lo, float), np.asarray(hi, float)
    n = np.ceil((hi - lo) / h).astype(int) + 1
    F = sampled(f, lo, n, h)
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
        for step in np.eye(3, dtype=int)[corner == 0]:
            start, end = F[tuple((cells + corner).T)][:, None], F[tuple((cells + corner + step).T)][:, None]
            crosses = (start < 0) != (end < 0)
            total += crosses * (corner + step * start / np.where(crosses, start - end, 1))
            crossings += crosses
    P = lo + h * (cells + total / crossings)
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
    return P, np.concatenate(quads)


def to_bm(P, F):
    bm = bmesh.new()
    vs = [bm.verts.new(p) for p in P]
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
    P = np.array([v.co[:] for v in bm.verts])
    T = np.array([[v.index for v in f.verts] for f in bm.faces], int).reshape(-1, 3)
    return P, T


def decimate(P, F, ratio):
    me = bpy.data.meshes.new("t")
    me.from_pydata([tuple(p) for p in P], [], [tuple(int(i) for i in f) for f in F])
    ob = bpy.data.objects.new("t", me)
    bpy.context.scene.collection.objects.link(ob)
    m = ob.modifiers.new("d", "DECIMATE")
    m.ratio = ratio
    m.use_collapse_triangulate = True
    dg = bpy.context.evaluated_depsgraph_get()
    ev = ob.evaluated_get(dg)
    r = ev.to_mesh()
    P2 = np.array([v.co[:] for v in r.vertices])
    T2 = np.array([p.vertices[:] for p in r.polygons], int)
    ev.to_mesh_clear()
    bpy.data.objects.remove(ob)
    bpy.data.meshes.remove(me)
    return P2, T2


def paint(part, pick):
    """Colour whole triangles: pick(centres) gives a colour per triangle; shared corners are split."""
    P, T = part["pos"], part["tri"]
    c = pick(P[T].mean(1))
    key, inv = np.unique(np.round(c, 4), axis=0, return_inverse=True)
    inv = inv.reshape(-1)
    pair = np.stack([T.reshape(-1), np.repeat(inv, 3)], 1)
    u, ix = np.unique(pair, axis=0, return_inverse=True)
    old = np.asarray(part["col"], float)
    old = np.repeat(old[None], len(P), 0) if old.ndim == 1 else old
    q = dict(part)
    q.update(pos=P[u[:, 0]], nrm=part["nrm"][u[:, 0]], col=old[u[:, 0]] * key[u[:, 1]], tri=ix.reshape(-1, 3))
    return q


def mesh_of(f, lo, hi, h, tris=None, hide=None, deep=0.006, smooth=3):
    """Closed surface of f = 0 with few triangles; creases stay sharp. hide: triangles deeper than this inside it go."""
    P, Q = nets(f, lo, hi, h)
    P = crisp(f, project(f, P, smooth), h * 0.62)
    T = np.concatenate([Q[:, [0, 1, 2]], Q[:, [0, 2, 3]]])
    if hide is not None:
        T = T[(hide(P)[T] > -deep).any(1)]
        u, i = np.unique(T, return_inverse=True)
        P, T = P[u], i.reshape(-1, 3)
    if tris and len(T) > tris:
        P, T = decimate(P, T, tris / len(T))
        P = crisp(f, P, h * 0.35)
    N = unit(gradient(f, P, max(0.003, h * 0.35)))
    return P, N, T


def crisp(f, P, tol):
    """Pull vertices onto the creases: f.edges lists pairs of surfaces that meet there."""
    for a, b in getattr(f, "edges", ()):
        i = np.nonzero((np.abs(a(P)) < tol) & (np.abs(b(P)) < tol))[0]
        if len(i):
            Q = P[i]
            for _ in range(5):
                Q = project(b, project(a, Q, 1), 1)
            ok = np.linalg.norm(Q - P[i], axis=1) < tol * 2.2
            P = P.copy()
            P[i[ok]] = Q[ok]
    return P


def split(P, T, lines):
    """Cut edges into a mesh along planes: (point, normal, zone or None)."""
    bm = to_bm(P, T)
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
    P, T = from_bm(bm)
    bm.free()
    return P, T


def creased(P, N, T):
    """Splits vertices at hems and edges, where one normal for both sides would draw streaks along the cloth."""
    facing = np.cross(P[T[:, 1]] - P[T[:, 0]], P[T[:, 2]] - P[T[:, 0]])
    flat = unit(facing * 1e6)
    normals = N[T]
    for triangle, corner in np.argwhere((normals * flat[:, None]).sum(2) < 0.88):
        around = np.nonzero((T == T[triangle, corner]).any(1))[0]
        same_side = around[flat[around] @ flat[triangle] > 0.55]
        normals[triangle, corner] = unit(facing[same_side].sum(0) * 1e6)
    corners, index = np.unique(np.column_stack([T.ravel(), normals.reshape(-1, 3).round(2)]), axis=0, return_inverse=True)
    return P[corners[:, 0].astype(int)], unit(corners[:, 1:]), index.reshape(-1, 3)

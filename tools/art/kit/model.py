"""A prop or a place, put together from simple solids."""
import numpy as np

from kit.glb import srgb
from kit.mesher import creased, mesh_of, paint, split
from kit.sdf import capsule, cuboid, gradient
from kit.space import V, turned, unit
from kit.surfaces import tube_mesh


class Model:
    """The solids share their options: `col` is a colour, `mat` one of model_file.MATERIALS, and a `solid` one shades its neighbours."""

    def __init__(self, ground=True):
        self.parts, self.solid, self.nodes = [], [], {None: V(0, 0, 0)}
        self.marks, self.twins = [], []
        self.ground = ground
        self.node, self.T, self.R = None, V(0, 0, 0), np.eye(3)

    def at(self, x=0, y=0, z=0, turn=0.0):
        """Everything added afterwards is moved and turned; returns self for chaining."""
        self.T, self.R = V(x, y, z), turned("y", turn)
        return self

    def part_node(self, name, pivot):
        """Following parts belong to an own node that turns about pivot (in object space). "A/B" puts it under an earlier one."""
        self.node = name
        if name is not None:
            self.nodes[name] = self.T + self.R @ V(*pivot)
        return self

    def twin(self, name, of, pivot, turn=0):
        """Another node that shows the same mesh (turned about Y by 180 degrees when turn is set)."""
        self.twins.append((name, of, self.T + self.R @ V(*pivot), turn))

    def mark(self, name, p, turn=None, **extras):
        """Empty node; turn = where a person put there looks (degrees about Y, 0 = towards +Z)."""
        self.marks.append((name, self.T + self.R @ V(*p), turn, extras))

    def lamp(self, p, range=4.0, power=1.3, color="#ffb469", glow=0.8):
        """Point light for the renderer; glow = half width of its soft spot (0: none)."""
        self.mark("Lamp", p, None, color=color, range=range, power=power, glow=glow)

    def shadow(self, at, size):
        """A contact shadow on the floor under (x, z), for a thing of this width and depth."""
        turn = np.degrees(np.arctan2(self.R[0, 2], self.R[2, 2]))
        self.mark("Contact", (at[0], 0, at[1]), turn, shadow=[round(float(side) * 1.35 + 0.28, 2) for side in size])

    def camera(self, at, to, fov=33):
        """Framing for the upper half of a phone screen."""
        self.mark("Camera", at, None, fov=fov)
        self.mark("CameraTarget", to)

    def add(self, points, normals, T, col, mat="Prop", solid=None):
        points, normals = points @ self.R.T + self.T, normals @ self.R.T
        col = srgb(col) if isinstance(col, str) else np.asarray(col)
        col = np.repeat(col[None], len(points), 0) if col.ndim == 1 else col
        self.parts.append(dict(pos=points, nrm=unit(normals), tri=T, col=col, mat=mat, node=self.node))
        if solid and mat != "Glass":
            R, T0 = self.R, self.T
            self.solid.append((lambda Q: solid((Q - T0) @ R), points.min(0), points.max(0)))

    def box(self, c, s, col, r=0.012, rt=None, mat="Prop", div=0.75, solid=True, top=None, back=True):
        """By centre and size. r: its bevel. rt: a rotation. div: metres between vertices. top: the upper face's colour."""
        c, h = V(*c), V(*s) / 2
        r = min(r, h.min() * 0.98)
        n = [int(np.clip(np.ceil((2 * h[i]) / div), 1, 8)) for i in range(3)]
        points, normals, T, F = [], [], [], {}
        b = 0
        for d in range(3):
            u, v = (d + 1) % 3, (d + 2) % 3
            for s_ in (1, -1):
                if not back and r == 0 and d == 2 and s_ < 0:
                    continue  # hidden against a wall
                gu, gv = np.linspace(-1, 1, n[u] + 1), np.linspace(-1, 1, n[v] + 1)
                g = np.zeros((n[u] + 1, n[v] + 1, 3))
                g[..., u] = gu[:, None] * (h[u] - r)
                g[..., v] = gv[None] * (h[v] - r)
                g[..., d] = s_ * h[d]
                ids = b + np.arange(g.shape[0] * g.shape[1]).reshape(g.shape[:2])
                points.append(g.reshape(-1, 3))
                m = np.zeros((len(points[-1]), 3))
                m[:, d] = s_
                normals.append(m)
                i = ids[:-1, :-1].ravel(), ids[1:, :-1].ravel(), ids[1:, 1:].ravel(), ids[:-1, 1:].ravel()
                q = [(i[0], i[1], i[2]), (i[0], i[2], i[3])]
                for t in q:
                    T.append(np.stack(t if s_ > 0 else t[::-1], 1))
                F[d, s_] = ids
                b += ids.size
        points, normals = np.concatenate(points), np.concatenate(normals)
        if r > 0:

            def edge(d, s_, ax, sa):
                """Vertices of face (d, s_) on its border towards ax = sa, ordered along the third axis."""
                I = F[d, s_]
                u = (d + 1) % 3
                k = -1 if sa > 0 else 0
                return I[k, :] if ax == u else I[:, k]

            for d in range(3):
                e = (d + 1) % 3
                for s1 in (1, -1):
                    for s2 in (1, -1):
                        a, c2 = edge(d, s1, e, s2), edge(e, s2, d, s1)
                        t = np.concatenate([np.stack([a[:-1], a[1:], c2[1:]], 1), np.stack([a[:-1], c2[1:], c2[:-1]], 1)])
                        w = np.cross(points[t[0, 1]] - points[t[0, 0]], points[t[0, 2]] - points[t[0, 0]])
                        o = np.zeros(3)
                        o[d], o[e] = s1, s2
                        T.append(t if w @ o > 0 else t[:, ::-1])
            for s0 in (1, -1):
                for s1 in (1, -1):
                    for s2 in (1, -1):
                        s_ = (s0, s1, s2)
                        t = [F[d, s_[d]][-1 if s_[(d + 1) % 3] > 0 else 0, -1 if s_[(d + 2) % 3] > 0 else 0] for d in range(3)]
                        w = np.cross(points[t[1]] - points[t[0]], points[t[2]] - points[t[0]])
                        T.append(np.array([t if w @ V(*s_) > 0 else t[::-1]]))
        T = np.concatenate(T)
        M = np.eye(3) if rt is None else rt
        colors = srgb(col) if isinstance(col, str) else np.asarray(col)
        if top is not None:
            colors = np.where((normals[:, 1] > 0.9)[:, None], srgb(top), colors)
        self.add(points @ M.T + c, normals @ M.T, T, colors, mat, (lambda Q: cuboid(Q, c, h, rot=M)) if solid else None)
        return self

    def cyl(self, a, b, r, col, r2=None, seg=12, mat="Prop", bev=0.15, solid=True):
        """From a to b, with the radius r, or r2 at b."""
        a, b = V(*a), V(*b)
        r2 = r if r2 is None else r2
        L = np.linalg.norm(b - a)
        e = min(bev * min(r, max(r2, 1e-4)), L * 0.3)
        return self.lathe(
            a,
            [(0, 0), (max(r - e, 0), 0), (r, e), (r2, L - e), (max(r2 - e, 0), L), (0, L)],
            col,
            seg,
            mat,
            axis=(b - a) / L,
            solid=(lambda Q: capsule(Q, a, b, r, r2)) if solid else None,
        )

    def lathe(self, c, prof, col, seg=14, mat="Prop", axis=(0, 1, 0), solid=None):
        """prof: (radius, height) from bottom to top; sharp where the outline turns more than 50 degrees."""
        p = np.array(prof, float)
        d = np.diff(p, axis=0)
        nn = unit(np.stack([d[:, 1], -d[:, 0], np.zeros(len(d))], 1))[:, :2]
        rows, nr = [], []
        for i in range(len(d)):
            a = nn[i] if i == 0 or nn[i] @ nn[i - 1] < 0.64 else nn[i] + nn[i - 1]
            b = nn[i] if i == len(d) - 1 or nn[i] @ nn[i + 1] < 0.64 else nn[i] + nn[i + 1]
            rows += [p[i], p[i + 1]]
            nr += [a, b]
        rows, nr = np.array(rows), np.array(nr)
        th = np.linspace(0, 2 * np.pi, seg + 1)
        ax = unit(V(*axis)[None])[0]
        u = unit(np.cross(ax, V(0, 0, 1) if abs(ax[2]) < 0.9 else V(1, 0, 0))[None])[0]
        w = np.cross(ax, u)
        cs = np.cos(th)[:, None] * u + np.sin(th)[:, None] * w
        points = V(*c) + rows[:, None, :1] * cs[None] + rows[:, None, 1:2] * ax
        normals = nr[:, None, :1] * cs[None] + nr[:, None, 1:2] * ax
        m = seg + 1
        t = []
        for k in range(0, len(rows), 2):
            i = k * m + np.arange(seg)
            if rows[k + 1][0] > 1e-6:
                t.append(np.stack([i, i + m + 1, i + m], 1))
            if rows[k][0] > 1e-6:
                t.append(np.stack([i, i + 1, i + m + 1], 1))
        T = np.concatenate(t)
        points, normals = points.reshape(-1, 3), normals.reshape(-1, 3)
        k = T[np.argmax(np.linalg.norm(np.cross(points[T[:, 1]] - points[T[:, 0]], points[T[:, 2]] - points[T[:, 0]]), axis=1))]
        if np.cross(points[k[1]] - points[k[0]], points[k[2]] - points[k[0]]) @ normals[k].sum(0) < 0:
            T = T[:, ::-1]
        self.add(points, normals, T, col, mat, solid)
        return self

    def tube(self, pts, r, col, seg=7, mat="Prop", closed=False):
        p = tube_mesh(np.array(pts, float), r, "#ffffff", closed, seg)
        self.add(p["pos"], p["nrm"], p["tri"], col, mat)
        return self

    def surface(self, mesh, col, mat="Prop"):
        """One of the meshes of kit/surfaces.py."""
        self.add(mesh["pos"], mesh["nrm"], mesh["tri"], col, mat)

    def soft(self, f, lo, hi, h, tris, col, mat="Prop", pick=None, lines=()):
        """Mesh of a distance function; creases named in f.edges stay sharp."""
        points, normals, T = mesh_of(f, lo, hi, h, tris)
        if len(lines):
            points, T = split(points, T, lines)
            normals = unit(gradient(f, points, max(0.003, h * 0.3)))
        points, normals, T = creased(points, normals, T)
        q = dict(pos=points, nrm=normals, tri=T, col=np.ones((len(points), 3)))
        if pick:
            q = paint(q, pick)
        self.add(q["pos"], q["nrm"], q["tri"], q["col"] if pick else col, mat, f)
        return self

    def sheet(self, o, u, v, nu, nv, col, mat="Prop", solid=False):
        """Flat panel o + s*u + t*v, normal u x v."""
        o, u, v = V(*o), V(*u), V(*v)
        s, t = np.meshgrid(np.linspace(0, 1, nu + 1), np.linspace(0, 1, nv + 1), indexing="ij")
        points = (o + s[..., None] * u + t[..., None] * v).reshape(-1, 3)
        n = unit(np.cross(u, v)[None])
        i, j = np.meshgrid(np.arange(nu), np.arange(nv), indexing="ij")
        a = (i * (nv + 1) + j).ravel()
        m = nv + 1
        T = np.concatenate([np.stack([a, a + m, a + m + 1], 1), np.stack([a, a + m + 1, a + 1], 1)])
        sd = (lambda Q: np.abs((Q - o) @ n[0]) + 0) if solid else None
        self.add(points, np.repeat(n, len(points), 0), T, col, mat, sd)
        return self

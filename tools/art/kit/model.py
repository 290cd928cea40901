"""A prop or a place, put together from simple solids, with its soft shade baked in."""
import numpy as np

from kit.glb import Glb, srgb
from kit.mesher import mesh_of, paint, split
from kit.sdf import capsule, cuboid, gradient
from kit.space import V, turned, unit
from kit.surfaces import tube_mesh

MATERIALS = {
    "Prop": dict(rough=0.85),
    "Metal": dict(rough=0.45, metal=0.3),
    "Glass": dict(rough=0.15, alpha=0.20),
    "Light": dict(rough=1, emissive=(0.62, 0.46, 0.24)),
    "Screen": dict(rough=0.6, emissive=(0.10, 0.14, 0.16)),
    "Window_Lit": dict(rough=0.8, emissive=(0.42, 0.25, 0.10)),
    "Window_Dark": dict(rough=0.25),
}


class Model:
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
        """Following parts belong to an own node that turns about pivot (in object space)."""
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

    def camera(self, at, to, fov=33):
        """Framing for the upper half of a phone screen."""
        self.mark("Camera", at, None, fov=fov)
        self.mark("CameraTarget", to)

    def add(self, P, N, T, col, mat="Prop", solid=None):
        P, N = P @ self.R.T + self.T, N @ self.R.T
        col = srgb(col) if isinstance(col, str) else np.asarray(col)
        col = np.repeat(col[None], len(P), 0) if col.ndim == 1 else col
        self.parts.append(dict(pos=P, nrm=unit(N), tri=T, col=col, mat=mat, node=self.node))
        if solid and mat != "Glass":
            R, T0 = self.R, self.T
            self.solid.append((lambda Q: solid((Q - T0) @ R), P.min(0), P.max(0)))

    def box(self, c, s, col, r=0.012, rt=None, mat="Prop", div=0.75, solid=True, top=None, back=True):
        c, h = V(*c), V(*s) / 2
        r = min(r, h.min() * 0.98)
        n = [int(np.clip(np.ceil((2 * h[i]) / div), 1, 8)) for i in range(3)]
        P, N, T, F = [], [], [], {}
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
                P.append(g.reshape(-1, 3))
                m = np.zeros((len(P[-1]), 3))
                m[:, d] = s_
                N.append(m)
                i = ids[:-1, :-1].ravel(), ids[1:, :-1].ravel(), ids[1:, 1:].ravel(), ids[:-1, 1:].ravel()
                q = [(i[0], i[1], i[2]), (i[0], i[2], i[3])]
                for t in q:
                    T.append(np.stack(t if s_ > 0 else t[::-1], 1))
                F[d, s_] = ids
                b += ids.size
        P, N = np.concatenate(P), np.concatenate(N)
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
                        w = np.cross(P[t[0, 1]] - P[t[0, 0]], P[t[0, 2]] - P[t[0, 0]])
                        o = np.zeros(3)
                        o[d], o[e] = s1, s2
                        T.append(t if w @ o > 0 else t[:, ::-1])
            for s0 in (1, -1):
                for s1 in (1, -1):
                    for s2 in (1, -1):
                        s_ = (s0, s1, s2)
                        t = [F[d, s_[d]][-1 if s_[(d + 1) % 3] > 0 else 0, -1 if s_[(d + 2) % 3] > 0 else 0] for d in range(3)]
                        w = np.cross(P[t[1]] - P[t[0]], P[t[2]] - P[t[0]])
                        T.append(np.array([t if w @ V(*s_) > 0 else t[::-1]]))
        T = np.concatenate(T)
        M = np.eye(3) if rt is None else rt
        cl = srgb(col) if isinstance(col, str) else np.asarray(col)
        if top is not None:
            cl = np.where((N[:, 1] > 0.9)[:, None], srgb(top), cl)
        self.add(P @ M.T + c, N @ M.T, T, cl, mat, (lambda Q: cuboid(Q, c, h, rot=M)) if solid else None)
        return self

    def cyl(self, a, b, r, col, r2=None, seg=12, mat="Prop", bev=0.15, solid=True):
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
        P = V(*c) + rows[:, None, :1] * cs[None] + rows[:, None, 1:2] * ax
        N = nr[:, None, :1] * cs[None] + nr[:, None, 1:2] * ax
        m = seg + 1
        t = []
        for k in range(0, len(rows), 2):
            i = k * m + np.arange(seg)
            if rows[k + 1][0] > 1e-6:
                t.append(np.stack([i, i + m + 1, i + m], 1))
            if rows[k][0] > 1e-6:
                t.append(np.stack([i, i + 1, i + m + 1], 1))
        T = np.concatenate(t)
        P, N = P.reshape(-1, 3), N.reshape(-1, 3)
        k = T[np.argmax(np.linalg.norm(np.cross(P[T[:, 1]] - P[T[:, 0]], P[T[:, 2]] - P[T[:, 0]]), axis=1))]
        if np.cross(P[k[1]] - P[k[0]], P[k[2]] - P[k[0]]) @ N[k].sum(0) < 0:
            T = T[:, ::-1]
        self.add(P, N, T, col, mat, solid)
        return self

    def tube(self, pts, r, col, seg=7, mat="Prop", closed=False):
        p = tube_mesh(np.array(pts, float), r, "#ffffff", closed, seg)
        self.add(p["pos"], p["nrm"], p["tri"], col, mat)
        return self

    def soft(self, f, lo, hi, h, tris, col, mat="Prop", pick=None, lines=()):
        """Mesh of a distance function; creases named in f.edges stay sharp."""
        P, N, T = mesh_of(f, lo, hi, h, tris)
        if len(lines):
            P, T = split(P, T, lines)
            N = unit(gradient(f, P, max(0.003, h * 0.3)))
        q = dict(pos=P, nrm=N, tri=T, col=np.ones((len(P), 3)))
        if pick:
            q = paint(q, pick)
        self.add(q["pos"], q["nrm"], q["tri"], q["col"] if pick else col, mat, f)
        return self

    def sheet(self, o, u, v, nu, nv, col, mat="Prop", solid=False):
        """Flat panel o + s*u + t*v, normal u x v."""
        o, u, v = V(*o), V(*u), V(*v)
        s, t = np.meshgrid(np.linspace(0, 1, nu + 1), np.linspace(0, 1, nv + 1), indexing="ij")
        P = (o + s[..., None] * u + t[..., None] * v).reshape(-1, 3)
        n = unit(np.cross(u, v)[None])
        i, j = np.meshgrid(np.arange(nu), np.arange(nv), indexing="ij")
        a = (i * (nv + 1) + j).ravel()
        m = nv + 1
        T = np.concatenate([np.stack([a, a + m, a + m + 1], 1), np.stack([a, a + m + 1, a + 1], 1)])
        sd = (lambda Q: np.abs((Q - o) @ n[0]) + 0) if solid else None
        self.add(P, np.repeat(n, len(P), 0), T, col, mat, sd)
        return self

    def shade(self, reach=0.45):
        for p in self.parts:
            if p["mat"] in ("Light", "Screen", "Window_Lit", "Glass"):
                p["ao"] = np.ones(len(p["pos"]))
                continue
            P, N = p["pos"], p["nrm"]
            s, w = np.zeros(len(P)), 0
            lo, hi = P.min(0) - reach, P.max(0) + reach
            near = [f for f, a, b in self.solid if (a < hi).all() and (b > lo).all()]
            for i, k in enumerate((0.06, 0.2, 0.5, 1)):
                d = reach * k
                Q = P + N * d
                v = Q[:, 1].copy() if self.ground else np.full(len(P), 9.0)
                for f in near:
                    v = np.minimum(v, f(Q))
                s += np.clip(v / d, 0, 1) * 0.75**i
                w += 0.75**i
            s = (s / w)[:, None]
            p["ao"] = np.clip(0.12 + 0.95 * s[:, 0], 0, 1)
            p["col"] = p["col"] * (0.82 + 0.18 * np.clip(s * 1.08, 0, 1))

    def save(self, path, name, reach=0.45):
        self.shade(reach)
        g = Glb(small=True)
        top = g.node(name)
        made = {}
        for n, piv in self.nodes.items():
            pr = []
            for m in MATERIALS:
                ps = [p for p in self.parts if p["node"] == n and p["mat"] == m]
                if not ps:
                    continue
                k = MATERIALS[m]
                b, T = 0, []
                for p in ps:
                    T.append(p["tri"] + b)
                    b += len(p["pos"])
                em = k.get("emissive")
                pr.append(
                    dict(
                        pos=np.concatenate([p["pos"] for p in ps]) - piv,
                        nrm=np.concatenate([p["nrm"] for p in ps]),
                        col=np.concatenate([p["col"] for p in ps]),
                        ao=np.concatenate([p["ao"] for p in ps]),
                        idx=np.concatenate(T),
                        mat=g.material(m, (1, 1, 1), k["rough"], k.get("metal", 0), em, k.get("alpha", 1)),
                    )
                )
            if pr:
                made[n] = g.mesh(n or name, pr)
                g.node(n or name + "_mesh", top, mesh=made[n], t=piv if n else None)
        for n, of, p, turn in self.twins:
            g.node(n, top, mesh=made[of], t=p, r=(0, 1, 0, 0) if turn else None)
        lamps = 0
        for n, p, turn, ex in self.marks:
            if n.endswith("Lamp"):
                n, lamps = "Lamp%d" % lamps, lamps + 1
            a = np.radians(turn or 0) / 2
            g.node(n, top, t=p, r=(0, np.sin(a), 0, np.cos(a)) if turn else None, extras=ex or None)
        g.save(path)
        return sum(len(p["tri"]) for p in self.parts)

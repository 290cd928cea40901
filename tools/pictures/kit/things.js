// Things that the pictures are made of. One unit is ten centimetres; people (char.js) are in metres.
import * as K from "./kit.js";
import { mix } from "./char.js";
const { THREE, addMesh, addOcc, hex, cone, ell, rbox, smin, torus, uni, inter, sub, off, nets } = K;
const { sin, cos, abs, min, max, hypot, PI, atan2, exp } = Math;
const lp = (a, b, t) => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, a[2] + (b[2] - a[2]) * t];
/**
 * A smooth step from 0 at a to 1 at b. With a above b it falls instead: ss(0.14, -0.04, y) is 0 at
 * y 0.14 and 1 at y -0.04. Equal a and b divide by zero.
 */
const ss = (a, b, x) => {
  x = min(1, max(0, (x - a) / (b - a)));
  return x * x * (3 - 2 * x);
};
/**
 * The order YXZ applies rz first, then rx, then ry, although ry comes first in the arguments. The
 * scale is the same on each axis, so a field's distances can be corrected with one factor.
 */
export const place = (x, y, z, ry = 0, rx = 0, rz = 0, s = 1) =>
  new THREE.Matrix4().compose(
    new THREE.Vector3(x, y, z),
    new THREE.Quaternion().setFromEuler(new THREE.Euler(rx, ry, rz, "YXZ")),
    new THREE.Vector3(s, s, s),
  );
// A maker builds parts in a thing's own space: A for distance fields, G for ready geometry.
export function maker(M, s = 1) {
  // The inverse takes a world point back into the thing's own space, where the fields are defined.
  // The factor s must equal the scale held in M, or the occluders get wrong distances.
  const I = M.clone().invert().elements;
  const A = (f, lo, hi, q, c, o = {}) => {
    const g = nets(f, lo, hi, q);
    // Colours are worked out before the matrix is applied, so o.cf gets own-space coordinates. A
    // cf of 0 or none skips this and leaves the plain colour c.
    if (o.cf) {
      const p = g.attributes.position.array,
        a = new Float32Array(p.length);
      for (let i = 0; i < p.length; i += 3) {
        const r = o.cf(p[i], p[i + 1], p[i + 2]);
        a[i] = r[0];
        a[i + 1] = r[1];
        a[i + 2] = r[2];
      }
      g.setAttribute("color", new THREE.BufferAttribute(a, 3));
    }
    g.applyMatrix4(M);
    const m = addMesh(g, c, { char: 1, ...o });
    if (!o.noocc) {
      const v = new THREE.Vector3((lo[0] + hi[0]) / 2, (lo[1] + hi[1]) / 2, (lo[2] + hi[2]) / 2).applyMatrix4(M);
      // The field is evaluated in own space and its distance multiplied by s: 0.1 there is 0.2 in
      // the world at scale 2. The last two arguments are the centre and radius of a sphere round
      // the whole box.
      addOcc(
        (x, y, z) =>
          f(I[0] * x + I[4] * y + I[8] * z + I[12], I[1] * x + I[5] * y + I[9] * z + I[13], I[2] * x + I[6] * y + I[10] * z + I[14]) * s,
        [v.x, v.y, v.z],
        (hypot(hi[0] - lo[0], hi[1] - lo[1], hi[2] - lo[2]) / 2) * s,
      );
    }
    return m;
  };
  // The matrix is written into g itself, so each call needs a fresh geometry. Unlike A, this
  // registers no occluder of its own.
  const G = (g, c, o = {}) => {
    g.applyMatrix4(M);
    return addMesh(g, c, { char: 1, nobake: 1, ...o });
  };
  // ready-made solids in the thing's own space: B box, C cylinder, E ellipsoid, T tube along points
  const fit = (m, L, f, r, o) => {
    // L, the part's placement within the thing, acts first and M after it. The product goes into
    // the vertices, so the mesh's own position and rotation are cleared to keep them from being
    // applied on top.
    const W = M.clone().multiply(L);
    m.geometry.applyMatrix4(W);
    m.position.set(0, 0, 0);
    m.rotation.set(0, 0, 0);
    // This tests the caller's own options. The mesh was made with flat(o), which always sets
    // noocc, so that copy can't say whether an occluder is wanted here.
    if (o.noocc || o.emi) return m;
    const J = W.clone().invert().elements,
      p = W.elements;
    // W's translation serves as the centre because the solids passed to fit are built round their
    // own origin.
    addOcc(
      (x, y, z) =>
        f(J[0] * x + J[4] * y + J[8] * z + J[12], J[1] * x + J[5] * y + J[9] * z + J[13], J[2] * x + J[6] * y + J[10] * z + J[14]) * s,
      [p[12], p[13], p[14]],
      r * s,
    );
    return m;
  };
  const at = (x, y, z, o) => place(x, y, z, o.ry || 0, o.rx || 0, o.rz || 0),
    flat = (o) => ({ ...o, rx: 0, ry: 0, rz: 0, noocc: 1 });
  // The occluder's corner radius stays just under half the shortest side: a plate 0.02 thick gets
  // 0.02 / 2.01, about 0.00995, in place of 0.03.
  const B = (w, h, d, x, y, z, c, o = {}) =>
    fit(
      K.box(w, h, d, 0, 0, 0, c, flat(o)),
      at(x, y, z, o),
      rbox([0, 0, 0], [w / 2, h / 2, d / 2], min(o.r ?? 0.03, w / 2.01, h / 2.01, d / 2.01)),
      hypot(w, h, d) / 2,
      o,
    );
  // The occluder is a straight cylinder of the larger radius, so a tapered shape shades as if it
  // were as thick all along.
  const C = (r1, r2, h, x, y, z, c, o = {}) =>
    fit(
      K.cyl(r1, r2, h, 0, 0, 0, c, { char: 1, ...flat(o) }),
      at(x, y, z, o),
      rcyl([0, 0, 0], max(r1, r2), h / 2, 0.001),
      hypot(max(r1, r2), h / 2),
      o,
    );
  const E = (a, b, c, x, y, z, col, o = {}) => {
    const g = new THREE.SphereGeometry(1, o.n || 26, o.m || 18);
    g.scale(a, b, c);
    return fit(addMesh(g, col, { char: 1, ...o }), at(x, y, z, o), ell([0, 0, 0], [a, b, c]), max(a, b, c), o);
  };
  // Points and radius are in own space, and no occluder is registered here. The default is eight
  // segments a point and at least twelve, so three points give 24.
  const T = (pts, r, c, o = {}) => {
    const k = new THREE.CatmullRomCurve3(
        pts.map((p) => new THREE.Vector3(...p)),
        !!o.closed,
        "centripetal",
      ),
      g = new THREE.TubeGeometry(k, o.n || Math.max(12, pts.length * 8), r, o.m || 9, !!o.closed);
    g.applyMatrix4(M);
    return addMesh(g, c, { char: 1, ...o });
  };
  return {
    A,
    G,
    M,
    s,
    B,
    C,
    E,
    T,
    // The child's matrix and its scale factor must grow together: s 2 with q 0.5 gives a maker of
    // scale 1 whose occluder distances still fit.
    sub: (x, y, z, ry = 0, rx = 0, rz = 0, q = 1) => maker(M.clone().multiply(place(x, y, z, ry, rx, rz, q)), s * q),
  };
}
// turned on a lathe: an open line of [radius, height] points with a wall thickness, or a solid outline
const seg2 = (x, y, a, b) => {
  const dx = b[0] - a[0],
    dy = b[1] - a[1];
  // The nearest spot on the segment, clamped to its ends. For a segment of no length the divisor
  // becomes 1 and t is 0, which gives the distance to a; turn produces such edges where its
  // outline touches the axis.
  let t = ((x - a[0]) * dx + (y - a[1]) * dy) / (dx * dx + dy * dy || 1);
  t = t < 0 ? 0 : t > 1 ? 1 : t;
  return hypot(x - a[0] - dx * t, y - a[1] - dy * t);
};
/**
 * The surface lies t away on both sides of the line, so the wall is 2t thick with rounded ends.
 * The search starts at 9, which caps the distance to the line.
 */
export const rev = (pts, t) => (x, y, z) => {
  const r = hypot(x, z);
  let d = 9;
  for (let i = 0; i < pts.length - 1; i++) d = min(d, seg2(r, y, pts[i], pts[i + 1]));
  return d - t;
};
// a flat outline [x, z] as a plate from y0 to y1
export const plate2 =
  (pts, y0, y1, rd = 0.02) =>
  (x, y, z) => {
    let d = 9,
      s = 1;
    const n = pts.length;
    for (let i = 0, j = n - 1; i < n; j = i++) {
      const a = pts[i],
        b = pts[j];
      d = min(d, seg2(x, z, a, b));
      // An even-odd test: s flips at each edge crossed, so it ends at -1 inside. Taking one end
      // with >= and the other with < counts a shared corner once and never counts an edge of
      // constant z.
      const c1 = z >= a[1],
        c2 = z < b[1],
        c3 = (b[0] - a[0]) * (z - a[1]) > (b[1] - a[1]) * (x - a[0]);
      if ((c1 && c2 && c3) || (!c1 && !c2 && !c3)) s = -s;
    }
    // Both distances are shrunk by rd here and the last line grows them back, so edges are rounded
    // while the plate keeps its size: with y0 0, y1 1 and rd 0.02, the middle of the top is still
    // at y 1.
    const q = s * d + rd,
      e = abs(y - (y0 + y1) / 2) - (y1 - y0) / 2 + rd;
    return min(max(q, e), 0) + hypot(max(q, 0), max(e, 0)) - rd;
  };
/**
 * h is half the height, measured from the centre c: the jar's body, centred at 0.45 with h 0.45,
 * runs from 0 to 0.9. The rounding rd is taken off first, so it doesn't enlarge the solid.
 */
export const rcyl = (c, r, h, rd) => (x, y, z) => {
  const a = hypot(x - c[0], z - c[2]) - r + rd,
    b = abs(y - c[1]) - h + rd;
  return min(max(a, b), 0) + hypot(max(a, 0), max(b, 0)) - rd;
};
/**
 * Takes no matrix, so the points are used as they are; maker's T is the one that works in a
 * thing's own space.
 */
export const tube = (pts, r, c, o = {}) => {
  const k = new THREE.CatmullRomCurve3(
    pts.map((p) => new THREE.Vector3(...p)),
    false,
    "centripetal",
  );
  return addMesh(new THREE.TubeGeometry(k, o.n || 90, r, o.m || 10), c, { char: 1, ...o });
};

// paper, labels, ink
export function paper(w, h, draw) {
  // draw must finish before it returns, since the canvas is handed on as a texture straight
  // afterwards.
  const c = document.createElement("canvas");
  c.width = w;
  c.height = h;
  draw(c.getContext("2d"), w, h);
  return K.tex(c);
}
export function decal(t, g, M, o = {}) {
  g.applyMatrix4(M);
  // addMesh puts the geometry into the scene with a plain colour, and the textured material then
  // replaces the one it made.
  const m = addMesh(g, o.tint || "#ffffff", { char: 1, nobake: o.nobake });
  m.material = K.mapMat(t, o);
  // Higher orders are drawn later among transparent things. An order of 0 falls back to 1.
  m.renderOrder = o.order || 1;
  return m;
}
export const sheet = (t, w, h, M, o = {}) => decal(t, new THREE.PlaneGeometry(w, h, o.n || 12, o.n || 12), M, o);
/**
 * x and y are the middle of the text, which also turns about that point. Canvas text doesn't wait
 * for a font, so Hand has to be loaded before this runs; main.js does that before it calls a
 * scene.
 */
export const hand = (g, s, x, y, px, c = "#33282a", rot = 0) => {
  g.save();
  g.translate(x, y);
  g.rotate(rot);
  g.font = `${px}px Hand`;
  g.textAlign = "center";
  g.textBaseline = "middle";
  g.fillStyle = c;
  g.fillText(s, 0, 0);
  g.restore();
};
export const lidTex = (txt, o = {}) =>
  paper(512, 512, (g) => {
    // The corners outside the circle stay transparent. An end angle of 7 is past a full turn of
    // about 6.28, so the circle closes.
    g.fillStyle = o.bg || "#fff4e0";
    g.beginPath();
    g.arc(256, 256, 250, 0, 7);
    g.fill();
    g.strokeStyle = o.line || "#8a4a5c";
    g.lineWidth = 10;
    g.beginPath();
    g.arc(256, 256, 226, 0, 7);
    g.stroke();
    if (txt) hand(g, txt, 256, o.ty || 262, o.px || 170, o.ink || "#4a2436");
  });

// jam
export const PLUM = "#6b2440",
  GOLD = "#d9a548";
/**
 * The same o is passed on to lid and lidTex, so one object carries the options for glass, lid,
 * lettering and label.
 */
export function jar(M, s, txt, o = {}) {
  const { A, G } = maker(M, s);
  const jam = hex(o.jam || PLUM),
    clear = hex("#c9a7a0");
  // Body and neck are one blended solid, and only the colour shows the filling: it turns from jam
  // to clear between heights 0.72 and 0.76, with a sine moving that edge by up to 0.012.
  A(
    smin(0.05, rcyl([0, 0.45, 0], 0.43, 0.45, 0.1), rcyl([0, 0.9, 0], 0.35, 0.08, 0.02)),
    [-0.5, -0.05, -0.5],
    [0.5, 1.03, 0.5],
    0.024,
    PLUM,
    { gloss: 0.5, cf: (x, y, z) => lp(jam, clear, ss(0.72, 0.76, y + 0.012 * sin(x * 9))) },
  );
  lid(M.clone().multiply(place(0, 0.98, 0)), s, txt, o);
  // A strip of light 0.007 outside the wall of radius 0.43, so the two surfaces don't fight. It is
  // added straight to the scene, without addMesh. An o.hl of 0 is kept as an angle.
  const hl = new THREE.CylinderGeometry(0.437, 0.437, 0.6, 10, 1, true, o.hl ?? 0.25, 0.2);
  hl.translate(0, 0.42, 0);
  hl.applyMatrix4(M);
  const m = new THREE.Mesh(hl, new THREE.MeshBasicMaterial({ color: "#ffe7d2", transparent: true, opacity: 0.42, side: THREE.DoubleSide }));
  m.renderOrder = 2;
  K.S.add(m);
  if (o.label) {
    // The arc from -0.72 to 0.72 is centred on +z. It is about 0.63 wide and 0.46 high, close to
    // the canvas's 720 to 512, so the letters are hardly stretched. Order 3 draws it after the
    // highlight.
    const g = new THREE.CylinderGeometry(0.436, 0.436, 0.46, 24, 6, true, -0.72, 1.44);
    g.translate(0, 0.42, 0);
    decal(
      paper(720, 512, (c, w, h) => {
        c.fillStyle = "#fff4e0";
        c.beginPath();
        c.roundRect(8, 8, w - 16, h - 16, 40);
        c.fill();
        c.strokeStyle = "#8a4a5c";
        c.lineWidth = 9;
        c.beginPath();
        c.roundRect(30, 30, w - 60, h - 60, 28);
        c.stroke();
        hand(c, o.label, w / 2, h / 2 + 8, 230, "#4a2436");
      }),
      g,
      M,
      { order: 3 },
    );
  }
}
export function lid(M, s, txt, o = {}) {
  const { A } = maker(M, s);
  const f = rcyl([0, 0.06, 0], 0.42, 0.085, 0.03);
  // Adding to the distance moves the surface inwards, which cuts 36 flutes round the side and
  // leaves the top smooth. The whole number 18 makes the pattern meet where atan2 jumps from PI to
  // -PI.
  A(
    (x, y, z) => f(x, y, z) + (y < 0.1 ? 0.006 * abs(sin(atan2(x, z) * 18)) : 0),
    [-0.47, -0.05, -0.47],
    [0.47, 0.18, 0.47],
    0.016,
    o.lid || GOLD,
    { gloss: 0.35 },
  );
  // The disc is laid flat first, then turned by o.lry about the upright axis, then lifted to
  // 0.1475, just clear of the lid's top at 0.06 + 0.085 = 0.145.
  const g = new THREE.CircleGeometry(0.35, 40);
  g.rotateX(-PI / 2);
  g.rotateY(o.lry || 0);
  g.translate(0, 0.1475, 0);
  decal(lidTex(txt, o), g, M, { order: 2 });
}

// the knitted hat, as big as the baby's head
export function knit(M, s, o) {
  const k = maker(M, s);
  const c1 = hex(o.hat),
    c2 = hex(o.hat2 || mix(o.hat, 0.2));
  // Ribs up to 0.016 high, 26 to a turn, that sway a little with height. The factor 13 must stay
  // whole, or a seam shows at the back where atan2 wraps.
  const knit = (x, y, z) => 0.016 * abs(sin(atan2(x, z) * 13 + sin(y * 46) * 0.22));
  const dome = off(ell([0, 0.04, -0.02], [0.49, 0.49, 0.485]), 0.03);
  // The second field keeps what lies above y 0.17. Stripes repeat every 2 / 7 in height: y 0.43
  // gives 3.01, then 1.01, then 0.01, which is under 0.42 and takes c2, while y 0.29 gives 0.97
  // and takes c1.
  k.A(
    inter(
      (x, y, z) => dome(x, y, z) - knit(x, y, z),
      (x, y, z) => 0.17 - y,
      0.03,
    ),
    [-0.62, 0.1, -0.62],
    [0.62, 0.66, 0.62],
    0.0185,
    o.hat,
    { cf: (x, y) => (abs(((y * 7) % 2) - 1) < 0.42 ? c2 : c1) },
  );
  const band = off(ell([0, 0.04, -0.02], [0.49, 0.49, 0.485]), 0.055);
  // The brim covers heights 0.133 to 0.277 and so hides the dome's cut edge at 0.17. Passing y *
  // 0.2 slows the sway fivefold, which leaves its ribs nearly straight.
  k.A(
    inter(
      (x, y, z) => band(x, y, z) - knit(x, y * 0.2, z) * 1.3,
      (x, y, z) => abs(y - 0.205) - 0.072,
      0.05,
    ),
    [-0.66, 0.08, -0.66],
    [0.66, 0.33, 0.66],
    0.0185,
    mix(o.hat2 || o.hat, 0.04),
    {},
  );
  // Only the number 0 leaves the pompom off; with no o.pom it gets the default colour.
  if (o.pom !== 0)
    k.A(
      (x, y, z) => hypot(x, y - 0.62, z + 0.02) - 0.125 - 0.02 * sin(x * 38) * sin(y * 38) * sin(z * 38),
      [-0.2, 0.43, -0.22],
      [0.2, 0.82, 0.18],
      0.018,
      o.pom || "#f2e4c8",
    );
}

// the baby: face towards +z, crown towards +y
export const SKIN = "#c98b68";
/**
 * Lengths are in the head's own space, with the head round the origin and the body below it. The
 * returned zf gives the face's depth in that space, for placing more things on the skin.
 */
export function baby(M, s, o = {}) {
  const { A, G } = maker(M, s);
  const skin = hex(SKIN),
    blush = hex("#d2604a"),
    dark = hex(mix(SKIN, 0.35, "#5a1f1c")),
    inside = hex("#5a1c22");
  // Any mood but asleep gets open eyes, and furious adds lids, a frown and a stronger flush.
  const mood = o.mood || "asleep",
    open = o.mouth || null; // mouth: [half width, half height]
  // Kept apart from head because zf and the mouth's colouring measure against this plain shape,
  // without nose, ears or mouth.
  const skull = smin(
    0.14,
    ell([0, 0.03, -0.04], [0.47, 0.45, 0.46]),
    ell([0.21, -0.17, 0.15], [0.2, 0.18, 0.21]),
    ell([-0.21, -0.17, 0.15], [0.2, 0.18, 0.21]),
    ell([0, -0.28, 0.17], [0.17, 0.12, 0.18]),
  );
  let head = smin(
    0.03,
    skull,
    ell([0, -0.075, 0.455], [0.06, 0.05, 0.055]),
    ell([0.475, -0.07, -0.03], [0.055, 0.1, 0.08]),
    ell([-0.475, -0.07, -0.03], [0.055, 0.1, 0.08]),
  );
  // Walks from z 0.9 back towards the face in steps of 0.8 of the distance until it is within
  // 0.001 of the skull. Where x, y lies outside the skull's outline it meets nothing and returns
  // the depth reached after 80 steps.
  const zf = (x, y) => {
    let z = 0.9;
    for (let i = 0; i < 80; i++) {
      const d = skull(x, y, z);
      if (d < 0.001) break;
      z -= max(0.001, d * 0.8);
    }
    return z;
  };
  const my = -0.225,
    mz = zf(0, my);
  const hole = open && ell([0, my, mz], [open[0], open[1], 0.16]);
  // The lips are blended on first and the hole cut afterwards; the other way round they would fill
  // it again. They reach 0.04 further sideways and 0.035 further up and down than the hole.
  if (open) head = sub(smin(0.03, head, ell([0, my, mz - 0.045], [open[0] + 0.04, open[1] + 0.035, 0.07])), hole, 0.025);
  // abs(x) makes one call colour both cheeks.
  const bx = 0.27,
    g2 = (x, y, a, b, r) => exp(-((abs(x) - a) ** 2 + (y - b) ** 2) / (r * r));
  A(head, [-0.58, -0.46, -0.56], [0.58, 0.52, 0.62], 0.0165, SKIN, {
    cf: (x, y, z) => {
      let c = skin;
      if (z > 0) {
        c = lp(c, blush, (mood === "furious" ? 0.62 : 0.4) * g2(x, y, bx, -0.15, 0.13));
        if (mood === "furious") c = lp(c, blush, 0.22);
        // Depth is measured from the uncut skull, so the colour darkens from 0.018 below the skin
        // and is fully the inside colour at 0.055.
        if (open && hole(x, y, z) < 0.03) c = lp(c, inside, ss(-0.018, -0.055, skull(x, y, z)));
      }
      if (abs(x) > 0.47) c = lp(c, blush, 0.3);
      return c;
    },
  });
  if (open)
    A(
      ell([0, my - open[1] * 0.55, mz - 0.07], [open[0] * 0.62, open[1] * 0.42, 0.07]),
      [-0.2, my - 0.3, mz - 0.25],
      [0.2, my + 0.1, mz + 0.1],
      0.014,
      "#cf6a64",
      { noocc: 1 },
    );
  // Draws a line on the skin through nine points, each at its own zf depth plus up. The ends stay
  // on the base line and the middle moves by -bend: 0.038 sags like a closed lid, while -0.018
  // arches like a brow.
  const arc = (x0, y0, w, bend, r, c, tilt = 0, up = 0.004) => {
    const p = [];
    for (let i = -4; i <= 4; i++) {
      const t = i / 4,
        x = x0 + t * w * cos(tilt),
        y = y0 + t * w * sin(tilt) + bend * (t * t - 1);
      p.push(new THREE.Vector3(x, y, zf(x, y) + up));
    }
    G(new THREE.TubeGeometry(new THREE.CatmullRomCurve3(p), 24, r, 8), c);
  };
  if (!open) arc(0, my + 0.012, 0.07, 0.022, 0.0105, mix(SKIN, 0.55, "#5a1f1c"));
  const ink = "#2a1815";
  for (const q of [1, -1]) {
    const ex = q * 0.185,
      ey = 0.0;
    if (mood === "asleep") {
      arc(ex, ey - 0.01, 0.085, 0.038, 0.0125, ink);
      // Three lashes, each a short straight arc. The tilt of -PI/2 points down, and t * 5 fans the
      // outer two by 0.35 radians to either side.
      for (const t of [-0.07, 0, 0.07]) arc(ex + t * 1.02, ey - 0.05 + abs(t) * 0.25, 0.012, 0, 0.007, ink, -PI / 2 + t * 5);
      arc(ex, ey + 0.135, 0.07, -0.018, 0.012, mix(SKIN, 0.45, "#3a1d14"));
    } else {
      const z = zf(ex, ey) - 0.035;
      // Scaling and turning come before the move, so each piece turns about its own centre and not
      // about the head's.
      const e = (r, sx, sy, sz, c, dx, dy, dz, op) => {
        const g = new THREE.SphereGeometry(r, 28, 20);
        g.scale(sx, sy, sz);
        g.rotateY(q * 0.32);
        g.translate(ex + dx, ey + dy, z + dz);
        return G(g, c, op);
      };
      e(0.1, 1, mood === "furious" ? 0.86 : 1.05, 0.62, "#fff6ea", 0, 0, 0);
      e(0.064, 1, 1.05, 0.5, "#3a2018", -q * 0.012, -0.004, 0.042, { gloss: 0.5 });
      // The glint has the same offset in both eyes, not mirrored by q, as one light would give.
      e(0.018, 1, 1, 0.6, "#ffffff", 0.014, 0.03, 0.078, { emi: 1 });
      if (mood === "furious") {
        // A cap of radius 0.112 over the eyeball's 0.1. The turn by q * 0.5 tips it towards the
        // nose on both sides, which makes the scowl.
        const l = new THREE.SphereGeometry(0.112, 28, 14, 0, PI * 2, 0, PI * 0.36);
        l.scale(1, 1, 0.74);
        l.rotateZ(q * 0.5);
        l.rotateY(q * 0.3);
        l.translate(ex, ey + 0.004, z);
        G(l, mix(SKIN, 0.2, "#7a2a24"), { norim: 1 });
        arc(ex, ey + 0.12, 0.1, -0.012, 0.019, "#4a2a1e", q * 0.5, 0.012);
      } else arc(ex, ey + 0.16, 0.075, -0.022, 0.014, mix(SKIN, 0.5, "#3a1d14"));
    }
  }
  if (mood === "furious") {
    arc(0.0, 0.1, 0.02, 0, 0.008, mix(SKIN, 0.4, "#5a1f1c"), 1.3);
    arc(0.035, 0.1, 0.02, 0, 0.008, mix(SKIN, 0.4, "#5a1f1c"), 1.7);
  }
  // hat
  if (o.hat) knit(M.clone().multiply(place(0, 0.02, -0.03, 0, o.hatx || 0, o.hatz || 0)), s, o);
  // body, arms, fists
  if (o.suit) {
    // Without o.suitcf the cf is 0, so maker's A leaves the suit in its plain colour.
    A(
      smin(0.12, ell([0, -0.98, -0.08], [0.42, 0.52, 0.33]), ell([0, -0.62, -0.06], [0.33, 0.16, 0.24])),
      [-0.6, -1.6, -0.5],
      [0.6, -0.4, 0.4],
      0.026,
      o.suit,
      { cf: o.suitcf || 0 },
    );
  }
  // q is 1 for the +x side, the baby's own left, and -1 for the other. The elbow el and wrist wr
  // are in the baby's space, and the box spans all three joints plus 0.2, enough for the thickest
  // radius of 0.125.
  const arm = (q, el, wr, c) => {
    const sh = [q * 0.3, -0.62, -0.03];
    A(
      smin(0.05, cone(sh, el, 0.125, 0.105), cone(el, wr, 0.105, 0.085)),
      [min(sh[0], el[0], wr[0]) - 0.2, min(sh[1], el[1], wr[1]) - 0.2, min(sh[2], el[2], wr[2]) - 0.2],
      [max(sh[0], el[0], wr[0]) + 0.2, max(sh[1], el[1], wr[1]) + 0.2, max(sh[2], el[2], wr[2]) + 0.2],
      0.022,
      c || SKIN,
    );
    fist(M.clone().multiply(place(wr[0], wr[1] + 0.07, wr[2] + 0.02, q * (o.fy ?? -0.2), 0, q * -0.15)), s);
  };
  if (o.la) arm(1, ...o.la);
  if (o.ra) arm(-1, ...o.ra);
  return { zf };
}
/**
 * Takes its own matrix, so a fist can also be placed without a baby.
 */
export function fist(M, s) {
  const { A } = maker(M, s);
  const p = [ell([0, 0, 0], [0.115, 0.11, 0.1])];
  // Four fingers 0.052 apart, from x -0.078 to 0.078. The inner two sit at 0.03 and the outer two
  // at 0.02, which curves the knuckles.
  for (let i = 0; i < 4; i++) p.push(ell([-0.078 + i * 0.052, 0.035 - abs(i - 1.5) * 0.01, 0.075], [0.033, 0.062, 0.05]));
  p.push(cone([0.1, -0.05, 0.06], [-0.01, -0.045, 0.125], 0.036, 0.03));
  A(smin(0.016, ...p), [-0.2, -0.18, -0.16], [0.2, 0.18, 0.2], 0.0105, mix(SKIN, 0.08, "#d2604a"));
}

// the dog: face towards +z
export function dog(M, s, o = {}) {
  const { A, G } = maker(M, s);
  const b = hex("#8a5a3a"),
    l = hex("#c79a6c"),
    d = hex("#5d3a28");
  // A private generator with a fixed start, so the coat comes out the same each time and doesn't
  // disturb the shared random numbers.
  let r = 5;
  const rnd = () => (r = (r * 16807) % 2147483647) / 2147483647;
  const tuft = [];
  if (!o.cut)
    for (let i = 0; i < 46; i++) {
      // Steps of the golden angle with evenly spaced heights spread the tufts over the head
      // without rows.
      const a = i * 2.39996,
        y = 1 - (2 * (i + 0.5)) / 46,
        q = Math.sqrt(1 - y * y),
        x = cos(a) * q,
        z = sin(a) * q;
      // Keeps the face free. Skipped tufts draw no random number, so changing this test also
      // changes the lengths of the tufts after it.
      if (z > 0.45 && y < 0.62) continue;
      const k = 0.16 + rnd() * 0.14;
      tuft.push(cone([x * 0.44, y * 0.4, z * 0.4], [x * (0.5 + k), y * (0.46 + k) - 0.05, z * (0.44 + k) - 0.06], 0.11, 0.012));
    }
  if (!o.cut)
    for (const q of [1, -1])
      for (let i = 0; i < 4; i++)
        tuft.push(cone([q * 0.36, -0.1 - i * 0.08, 0.14], [q * (0.66 - i * 0.06), -0.2 - i * 0.13, 0.2], 0.09, 0.012));
  if (o.cut) tuft.push(...[1, -1].map((q) => ell([q * 0.36, -0.14, 0.1], [0.16, 0.22, 0.22])));
  const muz = smin(
    0.07,
    ell([0.11, -0.14, 0.5], [0.17, 0.15, 0.25]),
    ell([-0.11, -0.14, 0.5], [0.17, 0.15, 0.25]),
    ell([0, -0.06, 0.42], [0.15, 0.14, 0.3]),
  );
  A(smin(0.06, ell([0, 0, 0], [0.47, 0.44, 0.44]), muz, ...tuft), [-0.95, -0.95, -0.8], [0.95, 0.9, 0.9], o.q || 0.026, "#8a5a3a", {
    cf: (x, y, z) => {
      // The light muzzle colour needs both a forward z and a low y; the second step runs downwards
      // because its limits are reversed.
      let c = lp(b, l, ss(0.32, 0.5, z) * ss(0.14, -0.04, y));
      c = lp(c, d, 0.7 * ss(0.25, 0.6, y));
      return lp(c, l, 0.8 * exp(-((abs(x) - 0.2) ** 2 + (y - 0.25) ** 2) / 0.008) * ss(0.2, 0.35, z));
    },
  });
  if (o.mouth !== 0) {
    A(ell([0, -0.35, 0.42], [0.16, 0.085, 0.24], 0, 0.25), [-0.25, -0.55, 0.1], [0.25, -0.15, 0.75], 0.02, "#b98a5e");
    A(ell([0, -0.27, 0.45], [0.13, 0.05, 0.22], 0, 0.25), [-0.2, -0.4, 0.15], [0.2, -0.15, 0.75], 0.02, "#6a2226", { noocc: 1 });
    A(
      smin(0.05, ell([0.02, -0.27, 0.56], [0.09, 0.035, 0.17], 0, 0.35), cone([0.03, -0.33, 0.7], [0.07, -0.58, 0.74], 0.085, 0.07)),
      [-0.15, -0.75, 0.3],
      [0.25, -0.15, 0.9],
      0.018,
      "#e0756c",
    );
  }
  A(ell([0, -0.03, 0.74], [0.105, 0.08, 0.075]), [-0.15, -0.15, 0.6], [0.15, 0.08, 0.85], 0.014, "#1d1614", { gloss: 0.9 });
  if (o.shut)
    for (const q of [1, -1]) {
      const l = new THREE.SphereGeometry(0.1, 22, 14);
      l.translate(q * 0.19, 0.095, 0.375);
      G(l, "#7a4e33", { norim: 1 });
      const p = [];
      // The line follows the front of the closed lid, with its middle at y 0.045 and its ends near
      // 0.06.
      for (let k = -4; k < 5; k++) {
        const a = k * 0.26;
        p.push(new THREE.Vector3(q * 0.19 + 0.092 * sin(a), 0.075 - 0.03 * cos(a), 0.375 + 0.1 * cos(a)));
      }
      G(new THREE.TubeGeometry(new THREE.CatmullRomCurve3(p), 20, 0.012, 7), "#2a1710");
    }
  else
    for (const q of [1, -1]) {
      const e = new THREE.SphereGeometry(0.088, 24, 16);
      e.translate(q * 0.19, 0.1, 0.385);
      G(e, "#1a110e", { gloss: 0.8 });
      const h = new THREE.SphereGeometry(0.024, 12, 8);
      // With o.cut the glint drops from 0.135 to 0.11, because the half-closed lid below covers
      // the top of the eye.
      h.translate(q * 0.19 + 0.028, o.cut ? 0.11 : 0.135, 0.462);
      G(h, "#ffffff", { emi: 1 });
      if (o.cut) {
        const l = new THREE.SphereGeometry(0.1, 22, 12, 0, PI * 2, 0, PI * 0.36);
        l.rotateX(0.35);
        l.translate(q * 0.19, 0.1, 0.385);
        G(l, "#7a4e33", { norim: 1 });
      }
    }
  // after Razor: a parting like a street on a map
  if (o.cut) {
    // part is 1 along the parting, which runs near x -0.17 and slants slightly with z, and fades
    // to about 0.37 at 0.03 to either side.
    const cap = off(ell([0, 0.02, -0.03], [0.48, 0.46, 0.45]), 0.055),
      part = (x, z) => exp(-(((x + 0.17 + 0.05 * (z - 0.2)) / 0.03) ** 2));
    // What is subtracted raises the hair and the part term cuts a groove. The second field sets
    // the hairline, from y 0.31 in front to -0.03 behind. The bumps make the field steeper than a
    // true distance, so 0.75 tones it down.
    const hair = (x, y, z) =>
      max(
        cap(x, y, z) -
          0.05 * ss(0.2, 0.5, y) * (x > -0.17 ? 1 : 0.5) -
          0.02 * sin((x > -0.17 ? x * 0.75 - z * 0.35 + y * 0.2 : x * 0.9 + z * 0.4) * 44) +
          0.13 * part(x, z) * ss(0.2, 0.4, y),
        0.31 - 0.34 * ss(0.32, -0.15, z) - y,
      ) * 0.75;
    const wave = smin(
      0.05,
      cone([-0.1, 0.42, 0.36], [0.16, 0.47, 0.38], 0.07, 0.1),
      cone([0.16, 0.47, 0.38], [0.42, 0.33, 0.24], 0.1, 0.05),
    );
    A(
      smin(0.05, hair, (x, y, z) => wave(x, y, z) - 0.014 * sin((y * 1.1 - x * 0.5 + z) * 46)),
      [-0.75, -0.2, -0.75],
      [0.75, 0.85, 0.75],
      0.0165,
      "#4a2a1c",
      {
        cf: (x, y, z) =>
          part(x, z) > 0.4 && y > 0.25 && x < -0.1 ? hex("#d9a87c") : hex(mix("#5b3423", 0.15 + 0.15 * sin((x * 0.75 - z * 0.35) * 44))),
      },
    );
  }
  // one ear up, one undecided
  A(
    smin(0.05, cone([-0.27, 0.3, -0.03], [-0.42, 0.86, -0.05], 0.17, 0.03), cone([-0.36, 0.3, -0.03], [-0.48, 0.7, -0.05], 0.12, 0.03)),
    [-0.75, 0.1, -0.35],
    [0, 1.0, 0.3],
    0.022,
    "#6b4530",
  );
  // Two cones share the joint at 0.47, 0.66, so the ear rises to there and its tip folds forward
  // and down to y 0.4.
  A(
    smin(0.05, cone([0.28, 0.32, -0.03], [0.47, 0.66, -0.02], 0.17, 0.12), cone([0.47, 0.66, -0.02], [0.72, 0.4, 0.16], 0.12, 0.03)),
    [0.0, 0.1, -0.35],
    [0.95, 0.95, 0.4],
    0.022,
    "#6b4530",
  );
  // Handing back A and G lets a caller add parts in the dog's own space.
  return { A, G };
}

// a solid turned on a lathe: outline [radius, height] from the bottom middle to the top middle
export const turn = (pts, rd = 0.01) => {
  // The mirrored half closes the outline across the axis. Without it the closing edge would run
  // along the axis and count as a surface inside the solid.
  const all = [
    ...pts,
    ...pts
      .slice()
      .reverse()
      .map(([r, y]) => [-r, y]),
  ];
  const f = plate2(all, -9, 9, rd);
  // The plate reaches from -9 to 9 and is sampled at its middle, so its flat faces are too far off
  // to matter and the outline alone decides.
  return (x, y, z) => f(hypot(x, z), 0, y);
};

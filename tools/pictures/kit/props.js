/*
 * Builds street props, from whole houses and a far row of towers down to potted plants and crates,
 * out of the primitives in kit.js. Most are placed by x and z and stand on y = 0, while plant,
 * crate and awning also take a y. The scooter and the car are modelled around their own origin in
 * a group that is then placed and turned; the others compute scene coordinates directly. Houses
 * and towers share one random sequence, so the order of calls decides which windows are lit, and
 * seed has to run before them for a repeatable result.
 */
import * as K from "./kit.js";
import { mix } from "./char.js";
const { THREE, box, cyl, addMesh, glow, hex, cone, ell, rbox, smin, torus, uni, blob, S } = K;
let rs = 11;
/**
 * Multiplicative generator whose state stays between 1 and 2147483646, so results lie strictly
 * between 0 and 1. From the starting state 11 the next state is 184877, which gives about
 * 0.000086. The largest product is about 3.6e13, well inside exact integer range.
 */
export const rnd = () => (rs = (rs * 16807) % 2147483647) / 2147483647;
/**
 * n should be a whole number from 1 to 2147483646. Zero would stick, since zero times the
 * multiplier is zero and rnd would return 0 from then on.
 */
export const seed = (n) => {
  rs = n;
};
// window pane facing +z (or rotated)
export function pane(w, h, x, y, z, c, o = {}) {
  const g = new THREE.PlaneGeometry(w, h);
  const m = addMesh(g, c, { emi: o.emi ?? 0.85 });
  m.position.set(x, y, z);
  m.rotation.y = o.ry || 0;
  return m;
}
/**
 * Front windows form a grid on the +z wall: a width of 3.8 gives round(3.8 / 0.95) = 4 columns.
 * Rows start at y0, which leaves the street level blank, and stop half a unit below the top, so h
 * = 6 gives rows at 3.1, 4.25 and 5.4. A negative fh would never end the loop.
 */
export function building(x, z, w, h, d, c, o = {}) {
  box(w, h, d, x, h / 2, z, c, { seg: 0.5, r: 0.04 });
  const nx = o.nx || Math.max(1, Math.round(w / 0.95)),
    fh = o.fh || 1.15,
    y0 = o.y0 || 3.1;
  const fz = z + d / 2;
  box(w + 0.16, 0.14, d + 0.16, x, h + 0.04, z, mix(c, 0.18), { seg: 0.5 });
  for (let y = y0; y < h - 0.5; y += fh)
    for (let i = 0; i < nx; i++) {
      const wx = x - w / 2 + ((i + 0.5) * w) / nx;
      // One draw decides both whether the window is lit and its tint. With the default 0.4, values
      // below 0.12 are pale, below 0.28 orange and below 0.4 deeper orange; an o.lit of 0.28 or
      // less never reaches the last tint.
      const lit = rnd();
      const ww = (w / nx) * 0.46,
        wh = fh * 0.58;
      // Dark windows take a second draw for their shade, so changing o.lit also shifts the random
      // sequence for whatever is built afterwards.
      const col = lit < (o.lit ?? 0.4) ? (lit < 0.12 ? "#ffe2a6" : lit < 0.28 ? "#ffc47a" : "#f7a860") : mix("#3d5961", 0.2 * rnd());
      // The 0.012 lifts the pane off the wall; in the same plane the two surfaces would flicker.
      pane(ww, wh, wx, y, fz + 0.012, col, { emi: lit < (o.lit ?? 0.4) ? 0.8 : 0 });
      box(ww + 0.1, 0.05, 0.1, wx, y - wh / 2 - 0.02, fz + 0.03, mix(c, 0.3, "#ffffff"), { r: 0.012, noocc: 1, seg: 1 });
      if (o.frames !== 0) {
        box(0.035, wh, 0.03, wx, y, fz + 0.02, mix(c, 0.35), { r: 0.005, noocc: 1, seg: 1 });
      }
    }
  if (o.side) {
    // Must be 1 or -1: it picks the +x or -x wall, pushes the panes outward and turns them a
    // quarter to face away from the house.
    const sx = o.side;
    const fx = x + (sx * w) / 2;
    const nz = Math.max(1, Math.round(d / 1.1));
    for (let y = y0; y < h - 0.5; y += fh)
      for (let i = 0; i < nz; i++) {
        const wz = z - d / 2 + ((i + 0.5) * d) / nz;
        const lit = rnd();
        pane((d / nz) * 0.42, fh * 0.56, fx + sx * 0.012, y, wz, lit < (o.lit ?? 0.4) ? "#ffc47a" : "#3a545c", {
          ry: (sx * Math.PI) / 2,
          emi: lit < (o.lit ?? 0.4) ? 0.75 : 0,
        });
      }
  }
}
export function lamp(x, z, i, h = 3.2, dir = 1, c = "#ffcf8a") {
  cyl(0.09, 0.06, 0.3, x, 0.15, z, "#2b3b3e");
  cyl(0.038, 0.03, h, x, h / 2, z, "#33474a");
  // A quarter ring makes the bracket. Its centre sits 0.28 to the side of the post, and the half
  // turn for positive dir makes the arc begin at the post top and end at the lamp head, 0.26
  // higher. dir scales the offsets too, so it should be 1 or -1.
  const g = new THREE.TorusGeometry(0.28, 0.026, 10, 18, Math.PI * 0.5);
  const m = addMesh(g, "#33474a", {});
  m.position.set(x + dir * 0.28, h - 0.02, z);
  m.rotation.y = dir > 0 ? Math.PI : 0;
  box(0.34, 0.07, 0.16, x + dir * 0.42, h + 0.25, z, "#2b3b3e", { r: 0.03 });
  const b = addMesh(new THREE.SphereGeometry(0.075, 18, 12), c, { emi: 1 });
  b.position.set(x + dir * 0.42, h + 0.19, z);
  b.scale.set(1.7, 0.7, 0.9);
  glow(x + dir * 0.42, h + 0.16, z + 0.05, 2.2, "255,190,110", 0.55);
  // The loose null check lets index 0 through; without an index the lamp only glows and registers
  // no light.
  if (i != null) K.light(i, x + dir * 0.42, h + 0.1, z, 6.2, "#ffb266", 1.9);
}
export function scooter(x, z, ry, c = "#d2553a") {
  const G = new THREE.Group();
  S.add(G);
  G.position.set(x, 0, z);
  G.rotation.y = ry;
  // Meshes a shape function within the corners lo and hi at step q, in the scooter's own space
  // where +x is the front. The corners need to enclose the whole shape, and thin parts use a finer
  // step, such as 0.01 for the handlebar of radius 0.018.
  const A = (f, lo, hi, q, col, o = {}) => {
    const g = K.nets(f, lo, hi, q);
    return addMesh(g, col, { parent: G, char: 1, ...o });
  };
  for (const wx of [-0.62, 0.6]) {
    const t = addMesh(new THREE.TorusGeometry(0.185, 0.062, 14, 30), "#22282a", { parent: G, char: 1 });
    t.position.set(wx, 0.245, 0);
    const h = addMesh(new THREE.CylinderGeometry(0.11, 0.11, 0.07, 20), "#b9c2be", { parent: G, char: 1 });
    // Cylinders are built along y, so a quarter turn lays the hub along the z axle. The torus
    // already stands upright in the xy plane and needs none.
    h.rotation.x = Math.PI / 2;
    h.position.set(wx, 0.245, 0);
  }
  A(
    smin(0.09, cone([-0.72, 0.56, 0], [-0.25, 0.52, 0], 0.16, 0.13), cone([-0.55, 0.42, 0], [-0.1, 0.3, 0], 0.13, 0.08)),
    [-1, 0.1, -0.3],
    [0.1, 0.85, 0.3],
    0.02,
    c,
    { gloss: 0.06 },
  );
  A(rbox([0.08, 0.27, 0], [0.32, 0.035, 0.14], 0.03), [-0.3, 0.2, -0.2], [0.45, 0.35, 0.2], 0.02, mix(c, 0.35));
  A(
    smin(0.06, rbox([0.42, 0.62, 0], [0.035, 0.34, 0.17], 0.035, 0, 0, 0.22), ell([0.47, 0.86, 0], [0.09, 0.11, 0.12])),
    [0.15, 0.2, -0.25],
    [0.7, 1.1, 0.25],
    0.018,
    c,
    { gloss: 0.06 },
  );
  A(ell([0.66, 0.44, 0], [0.19, 0.07, 0.08], -0.2), [0.4, 0.3, -0.15], [0.9, 0.6, 0.15], 0.015, c, { gloss: 0.06 });
  A(cone([0.5, 0.4, 0], [0.62, 0.25, 0], 0.03, 0.03), [0.4, 0.15, -0.1], [0.75, 0.5, 0.1], 0.012, "#9aa5a2");
  A(
    uni(cone([0.4, 1.02, -0.27], [0.4, 1.02, 0.27], 0.018, 0.018), cone([0.42, 0.9, 0], [0.4, 1.02, 0], 0.02, 0.02)),
    [0.3, 0.8, -0.35],
    [0.5, 1.1, 0.35],
    0.01,
    "#2c3436",
  );
  for (const s of [1, -1]) {
    A(
      cone([0.4, 1.02, s * 0.2], [0.38, 1.02, s * 0.32], 0.026, 0.026),
      [0.3, 0.95, s > 0 ? 0.1 : -0.4],
      [0.5, 1.1, s > 0 ? 0.4 : -0.1],
      0.01,
      "#171b1c",
    );
  }
  A(smin(0.05, cone([-0.7, 0.73, 0], [-0.18, 0.7, 0], 0.085, 0.07)), [-0.9, 0.6, -0.15], [0, 0.9, 0.15], 0.015, "#2a2422");
  const b = box(0.5, 0.44, 0.44, -0.68, 1.04, 0, "#ead9bd", { parent: G, char: 1, r: 0.04 });
  box(0.52, 0.05, 0.46, -0.68, 1.26, 0, "#c9573a", { parent: G, char: 1, r: 0.02 });
  const hl = addMesh(new THREE.SphereGeometry(0.05, 16, 10), "#fff1cf", { parent: G, emi: 1 });
  hl.position.set(0.55, 0.87, 0);
  // Occlusion shapes are not children of the group, so position and turn are repeated here in
  // scene coordinates.
  K.addOcc(rbox([x, 0.22, z], [0.7, 0.12, 0.1], 0.06, ry), [x, 0.22, z], 0.8);
}
/**
 * The group is already in the scene when it is returned. Moving it afterwards leaves the occlusion
 * shape behind, because that was built from the x, z and ry given here.
 */
export function car(x, z, ry, c = "#3f7377", lights = 1) {
  const G = new THREE.Group();
  S.add(G);
  G.position.set(x, 0, z);
  G.rotation.y = ry;
  const A = (f, lo, hi, q, col, o = {}) => addMesh(K.nets(f, lo, hi, q), col, { parent: G, char: 1, ...o });
  // Cutters for the wheel arches: radius 0.39 around tyres of 0.32 leaves a gap of 0.07, and their
  // length passes right through the body. The x values -1.15 and 1.2 must match the wheel loop
  // below.
  const wheels = uni(...[[-1.15], [1.2]].map(([w]) => cone([w, 0.33, -1.2], [w, 0.33, 1.2], 0.39, 0.39)));
  A(
    K.sub(smin(0.08, rbox([0, 0.58, 0], [1.95, 0.25, 0.8], 0.16), rbox([-0.1, 0.74, 0], [1.7, 0.14, 0.76], 0.1)), wheels, 0.03),
    [-2.1, 0.2, -1],
    [2.1, 1.1, 1],
    0.035,
    c,
    { gloss: 0.35 },
  );
  A(rbox([-0.22, 1.12, 0], [0.98, 0.3, 0.68], 0.22), [-1.4, 0.7, -0.85], [1.1, 1.55, 0.85], 0.035, "#22343a", { gloss: 0.6 });
  A(rbox([-0.24, 1.36, 0], [0.82, 0.07, 0.64], 0.06), [-1.2, 1.2, -0.8], [0.8, 1.5, 0.8], 0.03, c, { gloss: 0.35 });
  for (const wx of [-1.15, 1.2])
    for (const s of [-1, 1]) {
      const t = addMesh(new THREE.CylinderGeometry(0.32, 0.32, 0.22, 30), "#1d2224", { parent: G, char: 1 });
      t.rotation.x = Math.PI / 2;
      t.position.set(wx, 0.32, s * 0.7);
      const h = addMesh(new THREE.CylinderGeometry(0.18, 0.18, 0.24, 20), "#aeb8b4", { parent: G, char: 1 });
      h.rotation.x = Math.PI / 2;
      h.position.set(wx, 0.32, s * 0.7);
    }
  for (const s of [-1, 1]) {
    // Switching lights off only dims the headlamps to 0.4; the tail lamps keep their glow.
    const f = addMesh(new THREE.SphereGeometry(0.1, 16, 10), "#fff0c8", { parent: G, emi: lights ? 1 : 0.4 });
    f.scale.set(0.4, 0.8, 1.5);
    f.position.set(1.93, 0.62, s * 0.56);
    const r = addMesh(new THREE.BoxGeometry(0.04, 0.1, 0.26), "#ff4a36", { parent: G, emi: 0.8 });
    r.position.set(-1.95, 0.66, s * 0.56);
  }
  K.addOcc(uni(rbox([x, 0.6, z], [1.9, 0.3, 0.78], 0.15, ry), rbox([x, 1.1, z], [0.95, 0.35, 0.66], 0.2, ry)), [x, 0.8, z], 2.2);
  return G;
}
export function plant(x, y, z, s = 1, c = "#5d8a63", pot = "#c9714a") {
  cyl(0.1 * s, 0.14 * s, 0.24 * s, x, y + 0.12 * s, z, pot);
  for (let i = 0; i < 9; i++) {
    // Steps of 2.4 radians, close to the golden angle, keep the nine leaves from lining up. The
    // remainders vary reach and height without using rnd: at s = 1, leaf 5 gets r = 0.22 and h =
    // 0.72, and its tip at 0.89 still fits the box that ends at 1.
    const a = i * 2.4,
      r = 0.12 * s + 0.05 * s * (i % 3),
      h = 0.42 * s + 0.1 * s * ((i * 7) % 4);
    const f = ell([x + Math.cos(a) * r, y + h, z + Math.sin(a) * r], [0.1 * s, 0.17 * s, 0.055 * s], Math.cos(a) * -0.7, Math.sin(a) * 0.7);
    blob(
      f,
      [x - 0.45 * s, y + 0.1 * s, z - 0.45 * s],
      [x + 0.45 * s, y + 1 * s, z + 0.45 * s],
      0.028 * s,
      mix(c, (i % 3) * 0.1, "#234a3c"),
      { char: 1, noocc: i % 3 },
    );
  }
}
export function tree(x, z, s = 1, c = "#5a7f62") {
  cyl(0.1 * s, 0.06 * s, 1.5 * s, x, 0.75 * s, z, "#5b4338");
  const f = smin(
    0.25 * s,
    ell([x, 2 * s, z], [0.75 * s, 0.6 * s, 0.7 * s]),
    ell([x + 0.35 * s, 2.5 * s, z], [0.5 * s, 0.45 * s, 0.5 * s]),
    ell([x - 0.4 * s, 2.4 * s, z + 0.1], [0.45 * s, 0.42 * s, 0.45 * s]),
    ell([x, 2.9 * s, z], [0.35 * s, 0.3 * s, 0.35 * s]),
  );
  // The step grows with s, so a large tree costs as many cells as a small one. The box leaves room
  // around the crown, which spans about 1.4 to 3.2 times s before blending swells it.
  blob(f, [x - 1.1 * s, 1.2 * s, z - 1 * s], [x + 1.1 * s, 3.4 * s, z + 1 * s], 0.07 * s, c);
}
export function skyline(z, n, c, hmin, hmax, w = 1.6, x0 = -12, lit = 0.25) {
  for (let i = 0; i < n; i++) {
    const h = hmin + rnd() * (hmax - hmin),
      ww = w * (0.7 + rnd() * 0.7);
    const x = x0 + i * (24 / n) + rnd() * 0.4;
    // The block reaches from -9 up to h, so no lower edge shows when the ground lies below zero: h
    // = 3 gives height 12 centred at -3.
    box(ww, h + 9, 1, x, (h - 9) / 2, z, c, { seg: 3, noocc: 1 });
    for (let a = 0; a < ww - 0.35; a += 0.3)
      for (let b = 0.35; b < h + 1.5; b += 0.42)
        if (rnd() < lit * 0.45) pane(0.13, 0.19, x - ww / 2 + 0.25 + a, h - b, z + 0.51, rnd() < 0.5 ? "#ffc27a" : "#f3a45e", { emi: 0.7 });
  }
}
export function awning(x, y, z, w, d, a, b, n = 9) {
  for (let i = 0; i < n; i++) {
    const ww = w / n;
    // Stripes begin with b, so an odd n ends with b as well. The tilt of 0.42 lowers the front
    // edge by about 0.2 d, which is where the hanging flap below is attached.
    box(ww, 0.04, d, x - w / 2 + (i + 0.5) * ww, y, z + (d / 2) * 0.96, i % 2 ? a : b, { rx: 0.42, r: 0.008, seg: 0.4, noocc: i % 2 });
    box(ww, 0.15, 0.025, x - w / 2 + (i + 0.5) * ww, y - d * 0.2 - 0.07, z + d * 0.94, i % 2 ? a : b, { r: 0.01, noocc: 1 });
  }
}
export function crate(x, y, z, s, c = "#b98452", ry = 0) {
  box(s, s, s, x, y + s / 2, z, c, { ry, r: 0.02 });
  for (const t of [-1, 1]) {
    // The bands sit at a tenth and nine tenths of the height and stand 0.01 proud of each face,
    // which keeps them from merging with the crate's sides.
    box(s + 0.02, 0.07, s + 0.02, x, y + s / 2 + t * s * 0.4, z, mix(c, 0.2), { ry, r: 0.01, noocc: 1 });
  }
}

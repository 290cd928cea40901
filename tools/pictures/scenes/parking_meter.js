// The two-headed meter in wet paper.
import {
  K,
  P,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cone,
  cyl,
  ell,
  hex,
  inter,
  lamp,
  light,
  maker,
  mix,
  place,
  planks,
  rbox,
  rcyl,
  render,
  smin,
  sub,
  uni,
} from "../kit/stage.js";

/**
 * Stands a parking meter with two mirrored heads in torn wet paper and scatters drops in front.
 * Sheets and heads are each shaped in a frame of their own, while the paper bed, the neck and the
 * drops use world coordinates. The drops are the only part that uses the scene's random stream,
 * and bake() and render() come after them.
 */
const { PI, abs, cos, hypot, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.6], k: 0.72, s: 0.46, bg: "#24393f" });
  planks(0, "#8a6753", 1.3, 8, 10, 0.09);
  box(20, 9, 0.3, 0, 4.4, -4.4, "#4f7376", { seg: 0.4 });
  box(20, 0.7, 0.2, 0, 0.35, -4.2, "#e6d3b4", { r: 0.04 });
  // wet paper, torn open
  const C = "#b07a48";
  for (const [x, z, ry, rx, rz, a, b] of [
    [-2.0, 0.5, 0.3, -0.25, 0.5, 1.7, 2.3],
    [2.0, 0.6, -0.35, -0.2, -0.55, 1.8, 2.4],
    [0.1, 1.9, 0.05, 0.5, 0.04, 2.6, 1.5],
    [0.0, -1.5, 0.1, -0.9, 0, 3.0, 1.9],
    [-1.5, -1.1, 0.7, -0.6, 0.6, 1.6, 1.7],
  ]) {
    const k = maker(place(x, 0.55, z, ry, rx, rz));
    // Offsets the outline by up to 0.26 so it looks torn. The 0.4 of room in the bounds below has
    // to stay larger than this, or the edge would be cut off straight.
    const e = (X, Z) => 0.16 * sin(X * 4.3 + Z * 2) + 0.1 * sin(Z * 9 + X * 3);
    // Everything within 0.022 of a wavy surface counts as paper, and the outer max trims that to
    // the torn outline. Swapping e's arguments makes each pair of edges vary along its own length.
    // The factor 0.7 leaves the surface where it is and only makes the values less steep.
    k.A(
      (X, Y, Z) =>
        max(
          abs(Y - 0.16 * sin(X * 2.2 + z) * cos(Z * 2.6 + x) - 0.05 * sin(X * 7 + Z * 5)) - 0.022,
          max(abs(X) - a / 2 - e(Z, X), abs(Z) - b / 2 - e(X, Z)),
        ) * 0.7,
      [-a / 2 - 0.4, -0.4, -b / 2 - 0.4],
      [a / 2 + 0.4, 0.4, b / 2 + 0.4],
      0.034,
      C,
      { noocc: 1, cf: (X, Y, Z) => hex(mix(C, 0.42 * (0.5 + 0.5 * sin(X * 3 + Z * 4 + x)), "#5a3a26")) },
    );
  }
  K.blob(
    smin(0.2, ell([0, 0.2, 0.1], [1.9, 0.3, 1.5]), ell([0.9, 0.2, 0.9], [1, 0.25, 0.8])),
    [-2.3, -0.1, -1.7],
    [2.3, 0.7, 2.0],
    0.05,
    "#9c6a40",
    { char: 1 },
  );
  // the meter: one neck, two faces
  const g = "#8fa5a0";
  cyl(0.24, 0.24, 1.3, 0, 1.0, 0, "#6d7f7c", { char: 1, gloss: 0.4 });
  K.blob(
    smin(0.15, cone([-1.0, 1.85, 0], [1.0, 1.85, 0], 0.2, 0.2), cone([0, 1.3, 0], [0, 1.8, 0], 0.28, 0.3)),
    [-1.5, 1.0, -0.5],
    [1.5, 2.3, 0.5],
    0.035,
    "#6d7f7c",
    { char: 1, gloss: 0.4 },
  );
  // s is the side: it mirrors the head's position, turn and lean, and puts the dent on the outer
  // flank.
  for (const s of [-1, 1]) {
    const M = place(s * 0.98, 2.05, 0, s * 0.12, 0, -s * 0.07),
      k = maker(M);
    const dent = ell([s * 0.6, 0.75, 0.36], [0.25, 0.25, 0.18]);
    // The first cone's ends are only 0.001 apart, so it acts as a ball of radius 0.74, cut to 0.4
    // either side to match the box's depth. The second intersection keeps only z above 0.33, which
    // makes a shallow dial recess; the flag and ticks at 0.362 lie between its floor and the front
    // at 0.4.
    k.A(
      sub(
        smin(
          0.1,
          rbox([0, 0.62, 0], [0.74, 0.66, 0.4], 0.2),
          inter(cone([0, 1.25, -0.4 + 0.4], [0, 1.25, 0.001], 0.74, 0.74), (x, y, z) => abs(z) - 0.4, 0.12),
        ),
        uni(
          dent,
          inter(cone([0, 1.32, 0.5], [0, 1.32, 0.3], 0.5, 0.5), (x, y, z) => 0.33 - z, 0.02),
        ),
        0.05,
      ),
      [-1, -0.15, -0.6],
      [1, 2.15, 0.6],
      0.026,
      g,
      {
        gloss: 0.45,
        // Cream goes on the recess floor only, within 0.51 of the dial's centre and behind z =
        // 0.38. Elsewhere brown is mixed in up to a quarter, where the product of the sines is
        // positive.
        cf: (x, y, z) =>
          z > 0.2 && hypot(x, y - 1.32) < 0.53 && y > 0.9 && hypot(x, y - 1.32) < 0.51 && z < 0.38
            ? hex("#f3e4c4")
            : hex(mix(g, 0.25 * max(0, sin(x * 7 + y * 5) * sin(y * 11)), "#8a5a40")),
      },
    );
    const rim = new THREE.TorusGeometry(0.53, 0.05, 12, 60);
    rim.translate(0, 1.32, 0.4);
    k.G(rim, "#d9c08a", { gloss: 0.8 });
    // dial and a red flag
    const fl = new THREE.CircleGeometry(0.3, 40, 0, PI);
    fl.translate(0, 1.12, 0.362);
    k.G(fl, "#d8432f");
    // Nine ticks from about 14 to 166 degrees. Each is turned to point outwards before it is
    // moved, since rotateZ turns about the origin.
    for (let i = 0; i < 9; i++) {
      const a = PI * (0.08 + i * 0.105);
      const t = new THREE.BoxGeometry(0.025, 0.1, 0.01);
      t.rotateZ(a - PI / 2);
      t.translate(cos(a) * 0.42, 1.2 + sin(a) * 0.42, 0.362);
      k.G(t, "#33282a");
    }
    const nd = new THREE.BoxGeometry(0.03, 0.4, 0.02);
    // Lifting the needle by half its length puts its lower end at the origin, so the turn swings
    // it about that end; the last move carries this pivot to the dial.
    nd.translate(0, 0.2, 0);
    nd.rotateZ(1.15);
    nd.translate(0, 1.14, 0.385);
    k.G(nd, "#26383b");
    k.A(rbox([0, 0.5, 0.42], [0.34, 0.1, 0.05], 0.04), [-0.5, 0.3, 0.3], [0.5, 0.7, 0.55], 0.018, "#d9c08a", { gloss: 0.8 });
    k.A(rbox([0, 0.5, 0.46], [0.16, 0.018, 0.03], 0.01), [-0.25, 0.4, 0.4], [0.25, 0.6, 0.55], 0.01, "#1d2224", { noocc: 1 });
    k.A(
      smin(
        0.04,
        rcyl([0, 0, 0], 0.01, 0.01, 0.001),
        cone([0, 0.16, 0.42], [0, 0.16, 0.58], 0.09, 0.07),
        rbox([0, 0.16, 0.6], [0.2, 0.045, 0.04], 0.03),
      ),
      [-0.3, 0, 0.3],
      [0.3, 0.3, 0.7],
      0.016,
      "#d9c08a",
      { gloss: 0.8 },
    );
  }
  // drops
  P.seed(4);
  for (let i = 0; i < 60; i++) {
    const x = (P.rnd() - 0.5) * 7,
      z = P.rnd() * 4 - 1;
    const r = 0.03 + P.rnd() * 0.07;
    const d = addMesh(new THREE.SphereGeometry(r, 12, 8), "#a9c5c6", { char: 1, gloss: 1.6, nobake: 1 });
    // Squashes the ball into a flat bead, at most 0.04 high above its centre.
    d.scale.y = 0.4;
    d.position.set(x, 0.012, z + 1.2);
  }
  light(0, -2, 4.2, 3, 7, "#ffc27a", 1);
  bake();
  return render(camera(w, h, 29, [0.5, 3.6, 9.6], [0.05, 1.95, 0], -0.05), w, h, { focus: 9.7, blur: 1.4, keep: 0.1 });
};

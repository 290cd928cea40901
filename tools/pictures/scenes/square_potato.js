// A potato with six sides.
import { K, P, THREE, bake, camera, ell, hex, lamp, light, maker, palm, place, planks, rbox, render } from "../kit/stage.js";

const { PI, cos, hypot, sin } = Math;

const OLD = "#e3b496";

export default async (w, h) => {
  lamp({ L: [-0.5, 0.65, 0.5], k: 0.78, s: 0.47, bg: "#27434a" });
  planks(0, "#9a7a5c", 2.6, 9, 20, 0.14);
  K.blob(rbox([0, 0.2, 0.2], [5.0, 0.22, 3.5], 0.2), [-5.2, -0.1, -3.5], [5.2, 0.6, 3.9], 0.08, "#d0a468", { char: 1 });
  // eleven minutes of work
  const k = maker(place(-0.35, 1.42, 0.25, 0.55, 0, 0));
  // The two ripples move the faces by about 0.043 at most, well within the box's margin. With its
  // centre at 1.42 and a half height of 0.98 the cube ends at 0.44, just over the board's top at
  // 0.42.
  k.A(
    (x, y, z) =>
      rbox([0, 0, 0], [1.02, 0.98, 1.0], 0.1)(x, y, z) + 0.025 * sin(x * 3 + y) * sin(z * 2.6) + 0.018 * sin(y * 5) * sin(x * 4 + z * 3),
    [-1.3, -1.3, -1.3],
    [1.3, 1.3, 1.3],
    0.035,
    "#f0dc9c",
    {
      gloss: 0.35,
      // Two spheres, at the upper front right corner and low on the front left edge, turn the
      // surface brown. The point (1, 0.8, 1) is 0.15 from the first centre, so it is inside.
      cf: (x, y, z) =>
        hypot(x - 1.0, y - 0.95, z - 1.0) < 0.38 || hypot(x + 0.95, y + 0.6, z - 0.98) < 0.2 ? hex("#9a6a3a") : hex("#f0dc9c"),
    },
  );
  // what it used to be
  const po = (x, z, s, r, peel) => {
    // Half the height is 0.74 * s but the centre is 0.62 * s above the board, so the potato
    // settles 0.12 * s into it instead of touching at one point.
    const q = maker(place(x, 0.42 + 0.62 * s, z, r, 0, 0.1 * r));
    q.A(
      (X, Y, Z) => ell([0, 0, 0], [1.0 * s, 0.74 * s, 0.8 * s])(X, Y, Z) - 0.05 * sin(X * 3 + r) * sin(Z * 3.3),
      [-1.25 * s, -1 * s, -1 * s],
      [1.25 * s, 1 * s, 1 * s],
      0.045,
      "#a5754a",
      {},
    );
    for (let i = 0; i < 4; i++) {
      const a = i * 1.9 + r,
        v = [cos(a) * 0.7 * s, 0.4 * s, sin(a) * 0.5 * s];
      q.E(0.06, 0.04, 0.05, ...v, "#6b4528", { noocc: 1 });
    }
  };
  po(-3.9, -2.3, 1, 0.4);
  po(-2.2, -2.7, 0.85, 1.6);
  po(-3.5, -0.7, 0.8, 2.6);
  P.seed(6);
  for (let i = 0; i < 16; i++) {
    const x = 0.9 + P.rnd() * 3.2,
      z = 1.2 + P.rnd() * 1.9,
      m = maker(place(x, 0.5 + P.rnd() * 0.2, z, P.rnd() * 6));
    const p = [];
    for (let j = 0; j < 9; j++) {
      const a = j * 0.55;
      p.push([cos(a) * (0.5 + j * 0.03), 0.08 * sin(a * 1.7) + 0.1, sin(a) * 0.42]);
    }
    // The curve passes through all nine points; squashing y afterwards flattens the round tube to
    // a strip 0.13 * 0.32 = 0.04 thick either side of its middle.
    const g = new THREE.TubeGeometry(new THREE.CatmullRomCurve3(p.map((v) => new THREE.Vector3(...v))), 40, 0.13, 6);
    g.scale(1, 0.32, 1);
    // One in three, starting with the first, shows the colour of the cube's flesh: six of the
    // sixteen.
    m.G(g, i % 3 ? "#a5754a" : "#f0dc9c", { nobake: 0 });
  }
  // potato on her ring
  palm(place(5.2, 1.55, -1.35, -PI / 2 - 0.3, PI / 2 - 0.1, 0, 1.75), 1.75, {
    skin: OLD,
    old: 1,
    slim: 0.9,
    ring: "#1fa362",
    rf: 2,
    curl: [0.2, 0.24, 0.28, 0.34],
    thumb: 0.3,
    sleeve: "#f3efe6",
    cuff: "#fbf8f0",
    q: 0.02,
  });
  light(0, -4, 5, 5, 12, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 29, [0.2, 9.3, 12.4], [0.25, 0.85, 0.1], -0.03), w, h, { focus: 14.6, blur: 1.1, keep: 0.1 });
};

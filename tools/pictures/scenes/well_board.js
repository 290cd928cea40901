// The game, set up on a well.
import {
  K,
  P,
  S,
  U,
  bake,
  box,
  camera,
  chessboard,
  cone,
  cyl,
  hex,
  lamp,
  maker,
  man,
  mix,
  place,
  rbox,
  render,
  setc,
  sky,
  smin,
  torus,
  tube,
} from "../kit/stage.js";
import { BLACK } from "../parts/black.js";
import { WHITE } from "../parts/white.js";
import { fir } from "../parts/fir.js";
import { snow } from "../parts/snow.js";

const { PI, cos, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.55, 0.45], key: "#ffd2a8", k: 0.72, sky: "#9fb9d4", s: 0.66, gnd: "#8a93a9", r: 0.6, bg: "#b9c9d4" });
  sky([
    [-0.05, "#dfe3e0"],
    [0.1, "#b9cbd6"],
    [0.5, "#8aa6bd"],
  ]);
  // Seed before the firs, which take their place and size from P.rnd().
  P.seed(9);
  U.fd.value = 0.02;
  U.fs.value = 12;
  setc("fog", "#c9d6dc", 0.95);
  // one person, small, with a limp; then heavy boots, and two lines in the snow
  const st = [];
  // Each entry in st is x, z, radius and depth of one print. Alternate steps fall on either side
  // of the line, and one foot leaves a narrower mark.
  for (let i = 0; i < 9; i++) {
    const t = i / 8;
    st.push([3.6 + t * 3.0 + (i % 2 ? 0.3 : -0.22), -1.6 - t * 7.5, i % 2 ? 0.09 : 0.13, 0.16]);
  }
  for (let i = 0; i < 18; i++) {
    const t = i / 17;
    st.push([-3.4 - t * 3.3 + (i % 2 ? 0.45 : -0.45), 4.6 - t * 14, 0.26, 0.3]);
    // Skipping every third step gives the second set of boots 12 prints against 18.
    if (i % 3) st.push([-4.9 - t * 3 + (i % 2 ? 0.4 : -0.4), 4.2 - t * 14, 0.26, 0.3]);
  }
  const f = (x, z) => {
    // Ground height: gentle waves, less a soft dent for each print, 1.7 times as long in z as in
    // x. st has to be complete before snow() samples this.
    let y = 0.12 * sin(x * 0.4) * cos(z * 0.33) + 0.04 * sin(x * 1.3 + z);
    for (const [a, b, r, d] of st) y -= d * Math.exp(-(((x - a) / r) ** 2 + ((z - b) / (r * 1.7)) ** 2));
    // q is the distance in x from a slanting line, x = -4.1 + 0.23 * (z - 4.5). The two ruts run
    // 0.22 to either side of it and stop at z 3.2.
    const q = x + 4.1 + (z - 4.5) * -0.23;
    for (const e of [-0.22, 0.22]) y -= 0.17 * Math.exp(-(((q - e) / 0.1) ** 2)) * (z < 3.2 ? 1 : 0);
    return y;
  };
  snow(f, [-12, -14], [13, 8], 380);
  for (let i = 0; i < 12; i++) fir(-13 + i * 2.4 + P.rnd(), 0, -13 - P.rnd() * 3, 2.2 + P.rnd() * 1.6);
  // the well: stones, a rim of snow
  const R = 2.5;
  for (let r = 0; r < 3; r++)
    for (let i = 0; i < 15; i++) {
      // Odd courses are turned by half a stone, so the joints do not line up. Fifteen stones round
      // a radius of 2.5 are 1.05 apart and 1.0 wide, and the heading -a + PI / 2 lays each along
      // the ring.
      const a = ((i + (r % 2) * 0.5) / 15) * PI * 2;
      const k = maker(place(cos(a) * R, 0.32 + r * 0.62, sin(a) * R, -a + PI / 2));
      k.A(
        (x, y, z) => rbox([0, 0, 0], [0.5, 0.29, 0.38], 0.14)(x, y, z) - 0.03 * sin(x * 7 + i) * sin(y * 8),
        [-0.62, -0.4, -0.5],
        [0.62, 0.4, 0.5],
        0.06,
        mix("#7f8a8a", ((i * 7 + r * 3) % 5) * 0.07),
      );
    }
  K.blob(
    (x, y, z) => smin(0.1, (X, Y, Z) => torus([0, 2.02, 0], R, 0.3)(X, Y * 1.0, Z))(x, y, z) - 0.05 * sin(Math.atan2(x, z) * 6),
    [-3.1, 1.6, -3.1],
    [3.1, 2.5, 3.1],
    0.07,
    "#eef3f4",
    { char: 1 },
  );
  // The dark disc has radius 2.1, so it just fits inside the stones, whose inner faces are at 2.5
  // - 0.38 = 2.12.
  cyl(2.1, 2.1, 0.1, 0, 1.0, 0, "#12222a");
  for (const q of [-1, 1]) box(0.3, 3.6, 0.3, q * 2.7, 3.0, -0.9, "#6b4a38", { r: 0.06 });
  box(6.2, 0.3, 0.3, 0, 4.75, -0.9, "#6b4a38", { r: 0.06 });
  K.blob(rbox([0, 4.98, -0.9], [3.1, 0.12, 0.22], 0.1), [-3.3, 4.7, -1.3], [3.3, 5.2, -0.5], 0.07, "#eef3f4", { char: 1 });
  tube(
    [
      [0.0, 4.7, -0.9],
      [0, 3.4, -0.9],
      [0, 1.2, -0.9],
    ],
    0.05,
    "#c9a87a",
  );
  const M = place(0.1, 2.75, 1.25, 0.1, 0.0, 0, 0.5);
  chessboard(M, 0.5);
  // Turns file and rank into the middle of a square: file 4, rank 4 becomes x -0.5, z 0.5, and
  // rank 1 lies nearest the camera. multiply() changes the matrix it is called on, so without
  // clone() each piece would shift the board for the next.
  const at = (F, r) => M.clone().multiply(place(F - 4.5, 0, 4.5 - r));
  for (const [F, r, k] of [
    [1, 8, "r"],
    [3, 8, "b"],
    [4, 8, "q"],
    [7, 8, "k"],
    [6, 8, "r"],
    [1, 7, "p"],
    [2, 6, "p"],
    [5, 6, "p"],
    [6, 7, "p"],
    [7, 6, "p"],
    [8, 7, "p"],
  ])
    man(at(F, r), 0.5, k, BLACK, { q: 0.05 });
  // Each entry is file, rank and piece letter, and no square may appear twice across the two
  // lists.
  for (const [F, r, k] of [
    [1, 1, "r"],
    [4, 2, "q"],
    [7, 1, "k"],
    [6, 1, "r"],
    [3, 3, "n"],
    [6, 6, "n"],
    [1, 2, "p"],
    [2, 3, "p"],
    [4, 4, "p"],
    [5, 3, "p"],
    [6, 2, "p"],
    [7, 2, "p"],
    [8, 2, "p"],
  ])
    man(at(F, r), 0.5, k, WHITE, { q: 0.05 });
  // a scarf that nobody has come back for
  K.blob(
    (x, y, z) =>
      smin(0.08, cone([2.1, 2.35, 1.35], [2.7, 2.1, 1.6], 0.17, 0.17), cone([2.7, 2.1, 1.6], [2.85, 0.9, 1.75], 0.17, 0.19))(x, y, z) -
      0.02 * sin(y * 20),
    [1.7, 0.5, 1.0],
    [3.2, 2.7, 2.1],
    0.045,
    "#f3ead9",
    { char: 1, cf: 0 },
  );
  {
    // The scarf must still be the newest mesh here.
    const m = S.children[S.children.length - 1],
      p = m.geometry.attributes.position.array,
      c = m.geometry.attributes.color.array;
    for (let i = 0; i < p.length; i += 3) {
      // Slanting stripes, 40 percent red. Adding 1 and taking % again wraps negative values into 0
      // to 1 as well. At x 2.1, y 2.35 u is 6.28, so red; at x 2.7, y 2.1 it is 6.6, so cream.
      const u = p[i + 1] * 1.6 + p[i] * 1.2;
      const q = hex(((u % 1) + 1) % 1 < 0.4 ? "#c9573a" : "#f3ead9");
      c[i] = q[0];
      c[i + 1] = q[1];
      c[i + 2] = q[2];
    }
  }
  bake({ ao: 0.8 });
  return render(camera(w, h, 30, [1.4, 8.6, 12.6], [0.0, 1.75, 0.2], -0.03), w, h, { focus: 13.8, blur: 1, keep: 0.14 });
};

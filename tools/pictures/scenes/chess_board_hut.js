// Black has no knights.
import {
  THREE,
  bake,
  box,
  camera,
  chessboard,
  glow,
  lamp,
  light,
  maker,
  man,
  place,
  planks,
  rbox,
  rcyl,
  render,
  smin,
  tube,
} from "../kit/stage.js";
import { BLACK } from "../parts/black.js";
import { WHITE } from "../parts/white.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.4, 0.65, 0.55], k: 0.62, s: 0.42, bg: "#1b2f36" });
  planks(0, "#7a5540", 2.4, 10, 20, 0.2);
  box(40, 16, 0.4, 0, 6, -9.5, "#6b4a38", { seg: 0.6 });
  for (let i = -9; i < 10; i++) box(0.14, 16, 0.1, i * 2, 6, -9.25, "#5b3d2e", { noocc: 1 });
  // Board and pieces all hang off this matrix, so the whole game can be moved or turned here.
  const M = place(-2.3, 0.55, 0.6, 0.16);
  chessboard(M, 1);
  // Turns file and rank, both 1 to 8, into the middle of a square one unit wide: file 1, rank 8 is
  // (-3.5, -3.5), far left from the camera. M is cloned because multiply() changes its own matrix,
  // and each piece would otherwise start from the one before.
  const at = (f, r) => M.clone().multiply(place(f - 4.5, 0, 4.5 - r));
  // North plays black; his back row has two holes where the knights ought to be
  "r.bqkb.r".split("").forEach((k, i) => k !== "." && man(at(i + 1, 8), 1, k, BLACK));
  // Pawns are listed one by one as file and rank, since the game is already under way.
  for (const [f, r] of [
    [1, 7],
    [2, 7],
    [3, 6],
    [4, 5],
    [6, 7],
    [7, 6],
    [8, 7],
  ])
    man(at(f, r), 1, "p", BLACK);
  "r.bqkb.r".split("").forEach((k, i) => k !== "." && man(at(i + 1, 1), 1, k, WHITE));
  for (const [f, r] of [
    [1, 2],
    [2, 3],
    [4, 4],
    [5, 3],
    [6, 2],
    [7, 2],
    [8, 2],
  ])
    man(at(f, r), 1, "p", WHITE);
  // White's back row has the same two holes, but his knights are here, on files 3 and 6.
  man(at(3, 3), 1, "n", WHITE);
  man(at(6, 3), 1, "n", WHITE);
  // the radio, its headphones put down in a hurry
  const k = maker(place(5.1, 0, -3.2, -0.32));
  k.A(rbox([0, 2.1, 0], [2.9, 2.1, 1.3], 0.35), [-3.1, -0.1, -1.5], [3.1, 4.4, 1.5], 0.07, "#5f6f42", { gloss: 0.2 });
  k.B(4.9, 1.5, 0.1, 0, 3.05, 1.28, "#efe0b8", { emi: 0.55 });
  // Thirteen marks run from -2.1 to 2.1, and every fourth, starting with the first, is tall.
  for (let i = 0; i < 13; i++) k.B(0.05, i % 4 ? 0.35 : 0.65, 0.03, -2.1 + i * 0.35, 3.2, 1.35, "#3a2a26", { noocc: 1, r: 0.01 });
  k.B(0.07, 1.3, 0.05, 0.62, 3.05, 1.38, "#c9402e", { noocc: 1 });
  for (const [x, r] of [
    [-1.8, 0.5],
    [-0.4, 0.38],
    [0.8, 0.38],
    [2, 0.5],
  ]) {
    k.C(r, r * 0.9, 0.4, x, 1.2, 1.45, "#2a2422", { rx: PI / 2, gloss: 0.5 });
    // The pointer's angle comes from the knob's place: -0.54 at x = -1.8 and 0.6 at x = 2, so no
    // two knobs point the same way.
    k.B(0.06, r * 0.9, 0.04, x, 1.2 + r * 0.4, 1.67, "#efe0b8", { noocc: 1, r: 0.01, rz: 0.3 * x });
  }
  // The dial's front is worked out in the radio's coordinates and then carried into the scene's,
  // which glow and light use. Move the radio and its shine comes along.
  const v = new THREE.Vector3(0, 3.1, 1.9).applyMatrix4(k.M);
  glow(v.x, v.y, v.z, 5.5, "255,190,100", 0.35);
  light(0, v.x, v.y, v.z + 1.2, 8, "#ffc27a", 1.5);
  const e = maker(place(4.35, 0.1, 2.2, 0.5, 0, 0, 1.25));
  e.T(
    [
      [-1.0, 0.35, 0],
      [-0.9, 0.4, -1.0],
      [0, 0.42, -1.5],
      [0.9, 0.4, -1.0],
      [1.0, 0.35, 0],
    ],
    0.085,
    "#8a9a9a",
    { n: 50 },
  );
  // Both ear cups are shaped round the same centre, so the bounds stay simple, and are pushed 1.25
  // to either side afterwards. The headband's ends at -1 and 1 are set to meet them.
  for (const q of [-1, 1])
    e.A(
      smin(0.05, rcyl([0, 0, 0], 0.5, 0.2, 0.1), rcyl([0, 0.18, 0], 0.34, 0.12, 0.05)),
      [-0.6, -0.3, -0.6],
      [0.6, 0.45, 0.6],
      0.035,
      "#2a2422",
      {},
    ).geometry.translate(q * 1.25, 0.2, 0.35);
  tube(
    [
      [5.6, 0.1, 2.8],
      [7, 0.15, 3.3],
      [7.4, 0.12, 1],
      [6.8, 0.2, -1.6],
    ],
    0.07,
    "#2a2422",
  );
  light(1, -5, 6, 3, 13, "#ffc27a", 1.1);
  bake();
  return render(camera(w, h, 33, [-0.9, 13.2, 12.2], [0.0, 0.55, -0.2], 0.03), w, h, { focus: 17, blur: 1.3, keep: 0.12 });
};

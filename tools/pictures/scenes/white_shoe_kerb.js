// The first foot gets out.
import { K, P, bake, box, camera, cone, ell, lamp, light, maker, place, rbox, render, shoe, sky, smin, sub } from "../kit/stage.js";
import { OLD } from "../parts/old.js";

const { cos, sin } = Math;

/**
 * The scene is built up by calls that return nothing used here: light and sky first, then solid
 * pieces, then bake(), and last of all render(), whose result is what the caller awaits.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.62, 0.58], k: 0.8, s: 0.5, key: "#ffe0b4", bg: "#a9c4c2" });
  sky([
    [-0.05, "#e6d6b0"],
    [0.2, "#a9c4c2"],
  ]);
  // the pavement, a kerb, a running board
  for (let i = 0; i < 8; i++)
    for (let j = 0; j < 4; j++)
      box(3.93, 0.5, 3.93, -14 + i * 4, -0.25, 3.2 - j * 4, (i + j) % 2 ? "#c9bda6" : "#bfb39c", { r: 0.06, seg: 0.2 });
  box(40, 1.5, 1.5, 0, -0.75, 6.2, "#a9a294", { r: 0.15, seg: 0.4 });
  box(40, 0.4, 9, 0, -1.5, 11.2, "#7d8286", { seg: 0.8 });
  P.seed(5);
  for (let i = 0; i < 3; i++) {
    const k = maker(place(-5 + i * 5.6, 0, -7.5));
    for (let j = 0; j < 5; j++) {
      // Five stems at 1.2 radians apart reach 4.8, short of the full 6.28, so no stem falls on
      // another.
      const a = j * 1.2;
      k.T(
        [
          [0, 0, 0],
          [cos(a) * 0.3, 1.2, sin(a) * 0.3],
          [cos(a) * 0.9, 2.2, sin(a) * 0.9],
        ],
        0.07,
        "#5d8a3a",
      );
      // The bloom uses the stem's own angle and 0.9 reach, only 0.1 higher, so it sits on the tip.
      // Colour goes by i: one for each clump, and a fourth clump would need a fourth colour.
      k.E(0.42, 0.3, 0.42, cos(a) * 0.9, 2.3, sin(a) * 0.9, ["#c9573a", "#f2c22e", "#d97f92"][i]);
    }
  }
  // all alone, as if it had got off at the wrong stop
  shoe(place(0.45, 0.02, -0.2, 0.42, 0, 0, 1.6), 1.6, "pump", "#f3efe6", { q: 0.018, gloss: 0.8 });
  // The two corner triples must hold the whole shape: the cone's upper end at y 5.0 with radius
  // 0.78 reaches 5.78, under the 6.2 limit.
  K.blob(
    (x, y, z) => smin(0.3, cone([-0.05, 1.35, -1.6], [-1.7, 5.0, -1.3], 0.55, 0.78), ell([0.02, 1.15, -1.45], [0.5, 0.55, 0.66]))(x, y, z),
    [-2.9, 0.5, -3.2],
    [1.3, 6.2, 0.4],
    0.05,
    OLD,
    { char: 1 },
  );
  // Both cones share the point (-2.1, 6.0, -1.2) and the radius 1.25, so the bend has no step. The
  // sine moves the surface by up to 0.03 for folds. The far end at x -8 lies in the hollow cut
  // from the car below, which breaks through the side at x -5.
  K.blob(
    (x, y, z) =>
      smin(0.4, cone([-0.62, 2.7, -1.5], [-2.1, 6.0, -1.2], 0.98, 1.25), cone([-2.1, 6.0, -1.2], [-8, 6.4, -0.6], 1.25, 1.5))(x, y, z) -
      0.03 * sin(y * 3 + x * 2),
    [-9, 1.5, -3.6],
    [0.9, 8.3, 1.4],
    0.09,
    "#e9e3d6",
    { char: 1 },
  );
  // the car that she hasn't left yet
  K.blob(
    sub(rbox([-9.4, 7.2, 0], [4.4, 6.4, 9], 0.9), rbox([-8.2, 8.6, -1.2], [4.4, 5.6, 3.6], 0.8), 0.1),
    [-14.2, 0.4, -9.5],
    [-4.4, 14, 9.5],
    0.2,
    "#1f4a3a",
    { char: 1, gloss: 0.7 },
  );
  box(2.4, 0.4, 17, -4.4, 1.35, 0, "#26343a", { r: 0.15, seg: 0.3 });
  // A bright strip over the board's outer edge, which is at -4.4 + 1.2 = -3.2.
  box(0.3, 0.16, 17, -3.1, 1.5, 0, "#d5dad2", { r: 0.06, gloss: 1, seg: 0.4 });
  light(0, 4, 5, 5, 11, "#ffdca8", 0.5);
  bake();
  return render(camera(w, h, 32, [3.0, 3.4, 15.2], [-1.0, 2.55, 0], 0.03), w, h, { focus: 15.4, blur: 1.1, keep: 0.1 });
};

// Soup, salt, a pencil that was sharpened with a spoon.
import {
  P,
  bake,
  bowl,
  camera,
  hex,
  lamp,
  light,
  maker,
  pencil,
  place,
  planks,
  rcyl,
  render,
  smin,
  spoon,
  steam,
  turn,
} from "../kit/stage.js";

const { cos, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.68, 0.45], k: 0.72, s: 0.46, bg: "#27434a" });
  planks(0, "#9a7a5c", 2.6, 9, 20, 0.14);
  bowl(place(-2.3, 0, -1.0, 0, 0, 0, 2.35), 2.35, "#b9c2be", { fill: "#c0803a", gloss: 0.6 });
  P.seed(3);
  // Steps of 0.9 radians end at 5.4, leaving 0.88 to close the circle, so the seven pieces are
  // spaced almost evenly round the bowl's centre.
  for (let i = 0; i < 7; i++) {
    const a = i * 0.9,
      k = maker(place(-2.3 + cos(a) * 1.1, 1.28, -1 + sin(a) * 1.1));
    k.E(0.26, 0.09, 0.22, 0, 0.04, 0, ["#e0702c", "#6f9a35", "#e8cf8e"][i % 3], { ry: i });
  }
  steam(-2.3, 2.0, -1, 1.6, 7);
  // the salt, turned round, so that the holes are on your side
  const s = maker(place(1.55, 0, -2.0));
  // The lid starts at 1.33, inside the body that ends at 1.4, and smin rounds the seam. Colour
  // goes by height: lid above 1.36, salt below 0.9, glass between.
  s.A(
    smin(
      0.1,
      turn(
        [
          [0, 0],
          [0.62, 0],
          [0.5, 1.35],
          [0, 1.4],
        ],
        0.08,
      ),
      rcyl([0, 1.55, 0], 0.5, 0.22, 0.12),
    ),
    [-0.8, -0.05, -0.8],
    [0.8, 1.95, 0.8],
    0.035,
    "#dfe6e2",
    { gloss: 0.8, cf: (x, y) => hex(y > 1.36 ? "#c9cfca" : y < 0.9 ? "#f7f3e8" : "#dfe6e2") },
  );
  // Three holes in one row and two in the next, at 1.55 + 0.22 = 1.77, the top of the lid.
  for (let i = 0; i < 5; i++) s.E(0.05, 0.02, 0.05, ((i % 3) - 1) * 0.17, 1.77, 0.05 + (i > 2 ? 0.2 : 0), "#2a2422", { noocc: 1 });
  // sharpened with a spoon
  pencil(place(2.0, 0.3, 1.75, 0.42, 0, 0, 2.2), 2.2, { len: 2.5, rough: 1, chew: 0, c: "#c9573a", rubber: 0 });
  spoon(place(4.75, 0.12, -0.6, 0.35, 0, 0, 1.75), 1.75);
  for (let i = 0; i < 16; i++) {
    // Three draws in a fixed order, x, z, then the turn; an extra draw here rearranges the
    // shavings that follow.
    const x = 3.4 + P.rnd() * 2.0,
      z = 0.9 + P.rnd() * 1.6,
      a = P.rnd() * 6;
    const k = maker(place(x, 0.08, z, a));
    k.T(
      [
        [0, 0, 0],
        [0.1, 0.12, 0.05],
        [0.25, 0.1, 0.1],
        [0.3, 0, 0.16],
      ],
      0.045,
      i % 3 ? "#e6c79c" : "#c9573a",
      { n: 10, m: 5 },
    );
  }
  light(0, -4, 5, 5, 12, "#ffc27a", 0.7);
  bake();
  // The eye is about 16 from the point it looks at, and focus is set to that distance.
  return render(camera(w, h, 29, [0.4, 12.6, 10.4], [0.5, 0.35, 0.0], -0.03), w, h, { focus: 16, blur: 1.1, keep: 0.1 });
};

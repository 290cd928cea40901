// One pea, two peas, three peas, and a crumb behind each.
import { K, P, bake, box, camera, dish, ell, lamp, maker, place, rbox, render, spoon, sub, turn } from "../kit/stage.js";

/**
 * Sets three rows of peas on a dish in a tray, seen from nearly overhead, with a crumb ending each
 * row and a pudding and spoon to the side. The random stream is drawn row by row for the peas
 * alone, so adding a pea shifts the jitter of those after it.
 */
const { sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.72, 0.4], k: 0.74, s: 0.46, bg: "#27434a" });
  box(40, 0.4, 30, 0, -1, 0, "#4f6f73", { seg: 0.6 });
  // Cutting the smaller box out leaves a rim 0.4 wide around a floor at y = -0.25.
  K.blob(
    sub(rbox([0, -0.2, 0], [6.6, 0.35, 4.9], 0.3), rbox([0, 0.15, 0], [6.2, 0.4, 4.5], 0.25), 0.1),
    [-7, -0.8, -5.2],
    [7, 0.4, 5.2],
    0.09,
    "#9db0aa",
    { char: 1, gloss: 0.3 },
  );
  dish(place(-0.9, -0.1, 0.1, 0, 0, 0, 2.6), 2.6, "#d6ccb8");
  // one. two. three. and behind every full stop there is room
  P.seed(3);
  for (let r = 0; r < 3; r++) {
    const z = -1.9 + r * 1.85;
    // Row r holds r + 1 peas, one unit apart.
    for (let i = 0; i <= r; i++) {
      const k = maker(place(-3.1 + i * 1.0 + P.rnd() * 0.06, 0.72, z + P.rnd() * 0.1));
      k.A(
        (x, y, Z) => ell([0, 0, 0], [0.46, 0.42, 0.46])(x, y, Z) + 0.018 * sin(x * 10) * sin(Z * 9),
        [-0.6, -0.6, -0.6],
        [0.6, 0.6, 0.6],
        0.04,
        "#6f9a35",
        { gloss: 0.45 },
      );
    }
    // The crumb takes the next free place, less 0.02: x = -2.12 behind one pea, and -0.12 behind
    // three. It also sits lower than the peas and 0.3 nearer the viewer.
    const x = -3.1 + (r + 1) * 1.0 - 0.02,
      k = maker(place(x, 0.46, z + 0.3));
    k.A(
      (X, Y, Z) => rbox([0, 0, 0], [0.19, 0.15, 0.17], 0.07, 0.4)(X, Y, Z) - 0.03 * sin(X * 17) * sin(Z * 16),
      [-0.35, -0.3, -0.35],
      [0.35, 0.3, 0.35],
      0.03,
      "#b0763a",
    );
  }
  // the rest of the supper hasn't been touched either
  const pd = maker(place(4.75, 0.05, -2.4));
  pd.A(
    turn(
      [
        [0, 0],
        [1.0, 0],
        [0.82, 1.05],
        [0, 1.1],
      ],
      0.12,
    ),
    [-1.2, -0.1, -1.2],
    [1.2, 1.3, 1.2],
    0.05,
    "#e2b35c",
    { gloss: 0.6 },
  );
  pd.A(ell([0, 1.08, 0], [0.72, 0.14, 0.72]), [-0.9, 0.8, -0.9], [0.9, 1.3, 0.9], 0.04, "#8a4a1e", { gloss: 0.8 });
  spoon(place(4.8, 0.25, 1.5, 0.1, 0, 0, 1.2), 1.2);
  bake();
  return render(camera(w, h, 25.5, [0.1, 20.5, 6.5], [0.1, 0, 0.1], 0.04), w, h, { focus: 21, blur: 1.2, keep: 0.08 });
};

// A small fist round one finger.
import { K, baby, bake, box, camera, cone, ell, lamp, light, maker, mix, palm, place, render, smin, torus } from "../kit/stage.js";
import { HAT } from "../parts/hat.js";
import { YOU } from "../parts/you.js";
import { last } from "../parts/last.js";
import { stripes } from "../parts/stripes.js";

/**
 * Shows a baby's fist closed round one finger of a large hand. The fist is modelled on its own in
 * frame F, apart from both baby() and palm(), so moving either of them means moving F to match.
 * Backdrop and blanket come first, then the baby, the hand and the fist, and last the light,
 * bake() and render().
 */
const { sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.58, 0.65], k: 0.78, s: 0.48, bg: "#3a4f4a" });
  box(30, 20, 0.4, 0, 0, -7, "#6f9488", { seg: 0.8 });
  box(6, 7, 0.3, -8, 4, -6.7, "#f7b06c", { emi: 0.9 });
  K.blob(
    (x, y, z) =>
      smin(0.6, ell([4.2, -4.0, -1.6], [4.6, 3.2, 1.6]), ell([2.2, -3.4, -0.6], [2.2, 1.7, 1.2]))(x, y, z) -
      0.05 * sin(x * 2.2 + y) * sin(y * 2.6),
    [-1, -7.6, -3.6],
    [9, 0, 1.2],
    0.1,
    "#fff",
    { char: 1 },
  );
  // The value changes in one slanted direction only and is constant along lines of slope -2/3, so
  // the stripes run at an angle.
  stripes(last(), (x, y) => (x * 0.5 + y * 0.75) * 0.8);
  baby(place(3.35, 0.55, -1.2, -0.5, 0.12, -0.28, 1.9), 1.9, { mood: "calm", ...HAT });
  // five fingers, round one
  palm(place(-3.25, -0.88, 0.38, -0.12, 0.12, -1.36, 2.5), 2.5, {
    skin: YOU,
    curl: [0.05, 0.62, 0.74, 0.82],
    thumb: 0.62,
    spread: 0.02,
    q: 0.017,
    sleeve: "#c9603c",
    cuff: "#b5522f",
    flip: 0,
  });
  const F = place(0.15, -1.0, 0.45, 0.25, 0.15, 0.35, 2.5),
    k = maker(F, 2.5);
  const sk = "#cf9270";
  // The four curled fingers are rings. Handing f its x and y swapped turns each ring's axis from y
  // to x, so the held finger can pass through them; they sit at x = -0.17, -0.058, 0.054 and
  // 0.166, and smin melts them into the palm and thumb.
  k.A(
    smin(
      0.03,
      ell([0.02, -0.13, -0.1], [0.24, 0.2, 0.16]),
      ...[0, 1, 2, 3].map((i) => torus([0, 0, 0], 0.155, 0.06)).map((f, i) => (x, y, z) => f(y - 0.07, x + 0.17 - i * 0.112, z)),
      cone([0.2, -0.2, -0.05], [0.12, -0.02, 0.17], 0.07, 0.06),
    ),
    [-0.42, -0.45, -0.38],
    [0.42, 0.4, 0.38],
    0.0135,
    mix(sk, 0.1, "#d2604a"),
  );
  k.A(cone([0.1, -0.2, -0.12], [0.75, -0.75, -0.35], 0.15, 0.2), [-0.1, -1.0, -0.65], [1.0, 0.05, 0.15], 0.025, "#f4ead6");
  light(0, -3, 3, 5, 10, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 29, [0.2, 0.3, 13.6], [0.35, -0.55, 0], 0.05), w, h, { focus: 13.1, blur: 1.4, keep: 0.1 });
};

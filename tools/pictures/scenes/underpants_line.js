// The underpants hang in code.
import {
  FOLD,
  HOLD,
  P,
  bake,
  box,
  camera,
  cells,
  ell,
  grille,
  huge,
  inmate,
  lamp,
  maker,
  mix,
  person,
  place,
  render,
  rev,
  sky,
  tube,
} from "../kit/stage.js";

const { PI, abs, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.45, 0.7, 0.55], k: 0.85, key: "#ffe0b4", sky: "#a9c6d0", s: 0.58, bg: "#a9cad6" });
  sky([
    [-0.05, "#f2e0b8"],
    [0.15, "#c9dcd8"],
    [0.5, "#7fb0c6"],
  ]);
  box(16, 0.1, 12, 0, -0.05, 0, "#b3a88f", { seg: 0.16 });
  cells({ c: "#b0a08c" });
  for (const x of [-3.6, -1.2, 1.2, 3.6]) grille(x, 3.95, -1.83, 0.62, 0.5, "#4f6a72", 0.4);
  for (const q of [-1, 1]) box(0.4, 5, 5, q * 5.2, 2.5, 0.2, "#a39480", { seg: 0.25 });
  // forty pairs, in exactly the order in which they lay in the sack. Some of them dangle long, some dangle short
  const P1 = (M, s, long, c) => {
    const k = maker(M, s),
      L = long ? 0.5 : 0.24;
    // The cloth is an intersection of limits: a wavy sheet 0.024 thick, sides that spread as y
    // falls, a top at 0 and a hem at -L. The last term cuts the gap between the legs from 0.17
    // below the waist. Its half-width grows from 0.035 to about 0.15 at the hem of a long pair. It
    // jumps between two constants, so the field is not a true distance; the result is scaled by
    // 0.7.
    k.A(
      (x, y, z) => {
        const leg = abs(x) - 0.02;
        return (
          max(
            abs(z - 0.02 * sin(x * 14 + y * 5)) - 0.012,
            abs(x) - 0.2 - -y * 0.08,
            y,
            -y - L + 0,
            abs(x) < 0.035 + max(0, -y - 0.17) * 0.35 && y < -0.17 ? 0.02 : -1,
          ) * 0.7
        );
      },
      [-0.34, -L - 0.06, -0.07],
      [0.34, 0.04, 0.07],
      0.0135,
      c,
      { noocc: 0 },
    );
    k.B(0.42, 0.035, 0.035, 0, -0.015, 0.01, mix(c, 0.18), { r: 0.012, noocc: 1 });
    for (const q of [-1, 1]) k.B(0.022, 0.09, 0.03, q * 0.15, 0.02, 0.012, "#c9873a", { r: 0.006, noocc: 1 });
  };
  // The 23 in the lookup below is the length of this string; change them together.
  const code = "-.-..--.-.--..-.--.-..-";
  const row = (y0, z, n, sag, x0, x1, sc) => {
    // A parabola with its low point at x = 0, so x0 and x1 have to be symmetric about 0. At both
    // ends the squared term is 1 and the height is y0 + sag.
    const f = (x) => y0 + sag * ((x * 2) / (x1 - x0)) ** 2;
    tube(
      Array.from({ length: 17 }, (_, i) => {
        const x = x0 + (i * (x1 - x0)) / 16;
        return [x, f(x), z];
      }),
      0.011,
      "#efe3cb",
      { n: 80 },
    );
    // The 0.7 and 0.4 leave equal margins at both ends: with nine pieces from -5 to 5 the outer
    // ones hang at -4.255 and 4.255. A dash makes a long pair. In that row i = 0 reads index 9, a
    // dot, and i = 8 reads 33 % 23 = 10, a dash.
    for (let i = 0; i < n; i++) {
      const x = x0 + ((i + 0.7) * (x1 - x0)) / (n + 0.4);
      P1(
        place(x, f(x), z, 0, 0, (P.rnd() - 0.5) * 0.06, sc),
        sc,
        code[(i * 3 + n) % 23] === "-",
        ["#f7f3ea", "#efe9dc", "#f7f3ea", "#e6ddcc", "#f3ead9"][i % 5],
      );
    }
  };
  // Seed before the rows, whose P.rnd() calls set the slight tilt of each piece.
  P.seed(3);
  row(2.35, 0.35, 9, 0.17, -5, 5, 1.5);
  row(3.3, -1.0, 13, 0.14, -5, 5, 1.2);
  inmate(2, {
    pos: [-1.55, 0, 0.75],
    yaw: PI - 0.4,
    q: 0.011,
    hq: 0.008,
    pose: {
      hp: -0.35,
      la: [
        [0.35, 0.6, 0.3],
        [0.1, 1, 0.1],
      ],
      ra: [
        [-0.35, 0.6, 0.3],
        [-0.1, 1, 0.1],
      ],
    },
  });
  huge("lamb", { pos: [1.85, 0, 0.85], yaw: -0.3, face: { smile: 0.4, open: 0.9, gaze: [-0.1, 0.2] }, pose: { ...HOLD } });
  // The basket is placed on its own in front of the big figure, so moving that figure means moving
  // this too.
  const bk = maker(place(1.72, 1.28, 1.5));
  // The weave is a ripple of 0.006 on the wall of the basket. Its count round the rim, 26, has to
  // be a whole number, or the pattern would break where atan2 jumps from PI to -PI.
  bk.A(
    (x, y, z) =>
      rev(
        [
          [0, 0.02],
          [0.22, 0.02],
          [0.28, 0.26],
        ],
        0.018,
      )(x, y, z) -
      0.006 * sin(Math.atan2(x, z) * 26) * sin(y * 70),
    [-0.34, -0.03, -0.34],
    [0.34, 0.34, 0.34],
    0.013,
    "#c99a5c",
  );
  // The washing reaches y 0.34, above the basket's rim at 0.26.
  bk.A(ell([0, 0.24, 0], [0.22, 0.1, 0.22]), [-0.3, 0.1, -0.3], [0.3, 0.38, 0.3], 0.02, "#f7f3ea");
  person("holt", {
    pos: [0.05, 0, 0.95],
    yaw: 0.1,
    q: 0.009,
    hq: 0.007,
    face: { smile: -0.35, brow: 0.3, open: 0.9, gaze: [0.05, 0.4], by: 0.004 },
    pose: { hp: -0.28, ...FOLD },
  });
  bake();
  return render(camera(w, h, 37, [0.1, 1.35, 5.4], [0.05, 1.75, 0], 0.02), w, h, { focus: 4.8, blur: 0.3, keep: 0.3 });
};

// Boxes in rows, where the shelves used to be.
import {
  P,
  bake,
  box,
  camera,
  cyl,
  extra,
  lamp,
  lantern,
  light,
  maker,
  mix,
  person,
  place,
  render,
  sheet,
  sky,
  slip,
} from "../kit/stage.js";
import { ash } from "../parts/ash.js";

/**
 * Fills a burnt-out floor with rows of numbered crates at sunset and stands people among them. The
 * height function f shapes the ash and also gives the bottom crates their footing, so both follow
 * the same ground. Posts and crates draw from one seeded sequence in loop order, so an added or
 * dropped draw shifts whatever comes after it. The figures, one last crate and a lantern on three
 * legs follow, and then bake() and render().
 */
const { sin } = Math;

const crate = (x, z, ry, n, y = 0, s = 1) => {
  const k = maker(place(x, y, z, ry, 0, 0, s), s);
  // The centre is at half the height, so y is the level the crate stands on. The shade goes by n %
  // 3, in steps of 0, 0.06 and 0.12.
  k.B(0.44, 0.32, 0.34, 0, 0.16, 0, mix("#c2925c", (n % 3) * 0.06), { r: 0.012, seg: 0.12 });
  k.B(0.06, 0.325, 0.345, 0, 0.16, 0, "#dcc49a", { r: 0.005, noocc: 1, seg: 0.4 });
  // The slip hangs from the crate's own matrix, cloned because multiply() would change k.M. At
  // 0.174 it is just in front of the tape, which ends at 0.1725.
  sheet(slip(n), 0.18, 0.12, k.M.clone().multiply(place(0.12, 0.19, 0.174)), { n: 1 });
};

export default async (w, h) => {
  lamp({ L: [-0.4, 0.6, 0.6], k: 0.5, key: "#ffd2b0", sky: "#8a86a6", s: 0.52, gnd: "#5a4450", r: 1.4, bg: "#5a4f66" });
  sky([
    [-0.05, "#e08a5a"],
    [0.08, "#b0707a"],
    [0.25, "#5f587c"],
    [0.6, "#2a3350"],
  ]);
  const f = (x, z) => 0.025 * sin(x * 2.1 + z) + 0.02 * sin(z * 3.3 - x);
  ash(f, { w: 16, d: 16, z: -4, n: 200, m: 200 });
  P.seed(7);
  for (const [x, z, hh] of [
    [-3.4, -2, 2.6],
    [3.5, -3, 1.9],
    [-3.6, -6, 3.2],
    [3.7, -7, 2.7],
    [-1.8, -9, 2.2],
    [1.6, -9.5, 3],
  ])
    box(0.14, hh, 0.14, x, hh / 2, z, "#2a252c", { rz: (P.rnd() - 0.5) * 0.2, seg: 0.4 });
  // where the shelves used to be; nobody has told them where
  let n = 3;
  for (let r = 0; r < 7; r++)
    for (let i = 0; i < 6; i++) {
      const x = (i - 2.5) * 0.78,
        z = 0.75 - r * 1.02;
      // Keeps one place free in the front row. Nothing is drawn and n doesn't move, so the crates
      // after it carry on as if the place weren't there.
      if (r === 0 && i === 4) continue;
      // The label is between 1 and 400: n = 3 gives 447 % 400 + 1 = 48. 149 and 400 share no
      // factor, so the bottom crates don't repeat a number among themselves.
      crate(x + (P.rnd() - 0.5) * 0.05, z, (P.rnd() - 0.5) * 0.14, ((n * 149) % 400) + 1, f(x, z));
      // The front row stops at r > 0 and makes no draw here. An upper crate starts at 0.32, the
      // height of the one below.
      if (r > 0 && P.rnd() < 0.3) crate(x + 0.02, z, (P.rnd() - 0.5) * 0.3, ((n * 53) % 400) + 1, 0.32);
      n++;
    }
  // they stand there; they look to the left, and they look to the right
  const ps = [
    [-1.55, -0.05, 0.4],
    [-0.75, -0.15, -0.35],
    [0.02, -0.1, 0.35],
    [0.8, -0.18, -0.3],
    [1.6, -0.05, 0.25],
  ];
  // The sign of hy changes from one person to the next, and it steers both head and eyes, so each
  // looks where the head turns.
  ps.forEach(([x, z, hy], i) =>
    extra(i * 5 + 2, {
      pos: [x, 0, z],
      yaw: -x * 0.06,
      q: 0.0125,
      hq: 0.009,
      face: { smile: 0.55, gaze: [hy * 0.6, 0] },
      pose: { hy: hy * 1.3 },
    }),
  );
  // Sixteen people in rows of six: i % 6 gives the column and i / 6 the row, which leaves four at
  // the back.
  for (let i = 0; i < 16; i++)
    extra(i * 3 + 4, {
      pos: [-2.4 + (i % 6) * 0.95 + (i % 2) * 0.15, 0, -1.3 - Math.floor(i / 6) * 1.05],
      yaw: ((i % 3) - 1) * 0.1,
      q: 0.022,
      hq: 0.015,
      face: { smile: 0.4 },
      pose: { hy: (i % 2 ? 1 : -1) * 0.5 },
    });
  // the last one bends down
  person("quill", {
    hair: { type: "short" },
    female: 0,
    skin: "#d2a07c",
    pos: [0.62, 0, 1.02],
    yaw: 0.0,
    q: 0.0105,
    hq: 0.0078,
    face: { smile: 0.6, gaze: [0, -0.3] },
    pose: {
      hip: 0.72,
      lean: 0.12,
      hp: 0.35,
      la: [
        [0.2, -1, 0.45],
        [-0.05, -0.8, 0.6],
      ],
      ra: [
        [-0.2, -1, 0.45],
        [0.05, -0.8, 0.6],
      ],
      ll: [
        [0.15, -0.75, 0.5],
        [0, -1, -0.35],
      ],
      rl: [
        [-0.15, -0.75, 0.5],
        [0, -1, -0.35],
      ],
    },
  });
  crate(0.62, 1.5, 0, 212, 0.3);
  lantern(place(-1.15, 0.62, 1.2, 0, 0, 0, 1.1), 1.1, 0, { r: 4, k: 1.9 });
  // Each pair is a foot, and the leg's centre lies halfway between it and the lantern's axis at
  // -1.15, 1.2. The foot at -1.25, 1.1 gives the centre -1.2, 1.15. If the lantern moves, these
  // numbers must too.
  for (const [a, b] of [
    [-1.25, 1.1],
    [-1.05, 1.1],
    [-1.15, 1.3],
  ])
    cyl(0.008, 0.008, 0.66, a * 0.5 + -1.15 * 0.5, 0.31, b * 0.5 + 0.6, "#3a2a26", {
      rz: (a + 1.15) * -1.2,
      rx: (b - 1.2) * 1.2,
      noocc: 1,
    });
  light(1, 2, 2, 2.5, 5, "#ffc08a", 0.9);
  bake();
  return render(camera(w, h, 37, [0.15, 1.95, 4.9], [0, 0.72, -0.6], -0.02), w, h, { focus: 4.9, blur: 0.3, keep: 0.3 });
};

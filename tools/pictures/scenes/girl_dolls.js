// Eleven dolls, numbered on their soles.
import {
  CAST,
  K,
  P,
  aged,
  bake,
  box,
  camera,
  cone,
  ell,
  hand,
  inter,
  lamp,
  makeChar,
  maker,
  paper,
  pencil,
  person,
  place,
  print,
  rbox,
  render,
  sheet,
  sky,
  smin,
} from "../kit/stage.js";

const { PI, abs, max } = Math;

/**
 * Makes two pictures, one inside the other. The meadow with the girl and her dolls is baked,
 * rendered and aged first, and the result is printed into a frame in a second scene, which is what
 * gets returned. That order can't be turned round, since print needs the finished pic.
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.7, 0.6], k: 0.95, key: "#ffe4b4", sky: "#a9c6bf", s: 0.62, gnd: "#6b7a4a", bg: "#a9c6bf", r: 0.6 });
  sky([
    [-0.05, "#e6dcb0"],
    [0.2, "#b9cfc0"],
    [0.6, "#8fb4b4"],
  ]);
  box(16, 0.1, 14, 0, -0.05, -2, "#8fa35c", { seg: 0.14 });
  // Seeded before the grass draws its places and heights from P.rnd. Another draw ahead of that
  // loop would move the blades.
  P.seed(6);
  for (let i = 0; i < 9; i++) P.tree(-5.5 + i * 1.4, -5.6 - (i % 3) * 0.6, 0.6 + (i % 2) * 0.15, ["#6f8f4f", "#5f8456", "#84985a"][i % 3]);
  for (let i = 0; i < 60; i++) {
    const x = (P.rnd() - 0.5) * 5,
      z = P.rnd() * 3 - 2.2;
    // A tip is at most 0.12 high and the sampling box stops at 0.14. Taller grass needs a taller
    // box.
    K.blob(
      cone([x, 0, z], [x + 0.02, 0.07 + P.rnd() * 0.05, z], 0.012, 0.003),
      [x - 0.05, 0, z - 0.03],
      [x + 0.06, 0.14, z + 0.03],
      0.012,
      "#7d9450",
      { noocc: 1, char: 1 },
    );
  }
  // the young woman in white laughs at somebody outside the picture
  person("ottilie", {
    pos: [0.62, 0, -1.05],
    yaw: 0.5,
    q: 0.009,
    hq: 0.007,
    skirt: "#f6f2e8",
    hair: { type: "long", c: "#c99a5c" },
    browc: "#a5784a",
    face: { smile: 1.3, talk: 1.7, open: 0.45, squint: 0.5, gaze: [0.35, 0.1] },
    pose: {
      hy: 0.55,
      hr: 0.14,
      la: [
        [0.25, -1, 0.1],
        [0.05, -1, 0.2],
      ],
      ra: [
        [-0.3, -1, 0.2],
        [0.55, 0.25, 0.7],
      ],
    },
  });
  // the girl doesn't
  const g = makeChar({
    ...CAST.wren,
    pos: [-0.16, 0, -0.42],
    yaw: 0.02,
    scale: 0.68,
    head: 1.62,
    q: 0.012,
    hq: 0.0075,
    top: { type: "shirt", c: "#2f6f86", collar: "#f6eedd" },
    skirt: "#2f6f86",
    face: { smile: -0.25, brow: 0.45, open: 0.62, gaze: [0.0, -0.35], iris: "#4a3a2a" },
    pose: {
      hip: 0.36,
      hp: 0.2,
      ll: [
        [0.3, -0.12, 1],
        [-0.5, -0.3, -0.6],
      ],
      rl: [
        [-0.3, -0.12, 1],
        [0.5, -0.3, -0.6],
      ],
      la: [
        [0.25, -1, 0.35],
        [0.1, -0.5, 0.9],
      ],
      ra: [
        [-0.2, -1, 0.5],
        [0.25, -0.35, 1],
      ],
    },
  });
  // Read from the finished figure, so the pencil follows her hand when the pose changes.
  const pv = g.userData.hand(-1);
  const pk = maker(place(pv.x + 0.03, pv.y + 0.02, pv.z + 0.05, 0.9, 0.2, -0.7, 0.1), 0.1);
  pencil(pk.M, 0.1, { len: 2, chew: 0 });
  // eleven dolls, soles towards us
  const C = ["#c9573a", "#d9a548", "#7d3f5c", "#2f7f82", "#5d8a63", "#e6d3b4"],
    HC = ["#3a2418", "#d9a548", "#8a4a2a", "#1d1411"];
  for (let i = 0; i < 11; i++) {
    // u counts from -5 to 5 and puts the sixth doll in the middle. The row bends back from z = 0.5
    // there to 0.35 at the ends, and each doll turns a little with it.
    const u = i - 5,
      x = u * 0.183,
      z = 0.5 - abs(u) * 0.03,
      M = place(x, 0.055, z, -u * 0.035, 0, 0),
      k = maker(M);
    k.A(smin(0.03, cone([0, 0.03, -0.12], [0, 0.03, -0.02], 0.045, 0.08)), [-0.12, -0.05, -0.22], [0.12, 0.14, 0.1], 0.012, C[i % 6]);
    k.A(ell([0, 0.055, -0.235], [0.062, 0.06, 0.066]), [-0.08, -0.03, -0.32], [0.08, 0.14, -0.15], 0.01, "#f0cda8");
    // A head slightly larger than the real one, cut so that the hair covers just the far end. Up
    // to Y = 0.05 the cut is at Z = -0.25. Above that it slopes forward, reaching -0.205 at Y =
    // 0.1.
    k.A(
      inter(ell([0, 0.06, -0.245], [0.07, 0.068, 0.072]), (X, Y, Z) => Z + 0.25 - max(0, Y - 0.05) * 0.9, 0.008),
      [-0.09, -0.03, -0.33],
      [0.09, 0.15, -0.15],
      0.01,
      HC[i % 4],
    );
    for (const q of [-1, 1]) {
      k.A(
        cone([q * 0.035, 0.02, -0.02], [q * 0.038, 0.02, 0.12], 0.022, 0.022),
        [q * 0.036 - 0.04, -0.03, -0.06],
        [q * 0.036 + 0.04, 0.06, 0.16],
        0.01,
        "#f0cda8",
        { noocc: 1 },
      );
      k.A(
        ell([q * 0.043, 0.035, 0.14], [0.041, 0.062, 0.02]),
        [q * 0.043 - 0.06, -0.05, 0.1],
        [q * 0.043 + 0.06, 0.11, 0.18],
        0.0075,
        "#fbf0dc",
      );
    }
    // Two digits are split over the two feet, so 10 has its 1 on the left sole and its 0 on the
    // right. Dolls 1 to 8 have their digit on the left one. Index 8 passes neither test, and the
    // ninth doll's soles stay blank.
    const n = String(i + 1),
      t = (s) =>
        paper(128, 180, (c) => {
          c.clearRect(0, 0, 128, 180);
          hand(c, s, 64, 92, 150, "#2a2422");
        });
    if (n.length > 1) {
      // multiply changes a matrix in place, hence the clone. Without it the second digit would be
      // placed from the first instead of from the doll. At 0.162 the sheet is just clear of the
      // sole, which ends at 0.16.
      sheet(t(n[0]), 0.07, 0.1, M.clone().multiply(place(-0.043, 0.036, 0.162)), { n: 1 });
      sheet(t(n[1]), 0.07, 0.1, M.clone().multiply(place(0.043, 0.036, 0.162)), { n: 1 });
    } else if (i < 8) sheet(t(n), 0.07, 0.1, M.clone().multiply(place(-0.043, 0.036, 0.162)), { n: 1 });
  }
  bake();
  // Rendered at a fixed 1200 by 900, whatever w and h are, because the print it goes on is about
  // 4:3 as well.
  const pic = aged(
    render(camera(1200, 900, 30.5, [0.0, 0.98, 3.35], [0.04, 0.66, -0.4], 0.0), 1200, 900, {
      vignette: 0.1,
      focus: 2.5,
      blur: 0.25,
      keep: 0.3,
    }),
    { filter: "sepia(.38) contrast(.92) brightness(1.08) saturate(.9)" },
  );
  lamp({ L: [-0.45, 0.62, 0.62], k: 0.82, bg: "#27434a" });
  box(18, 0.4, 14, 0, -0.2, 0, "#1d1a1c", { seg: 0.2, gloss: 0.9 });
  // a silver frame on a black piano
  const M = place(0.0, 0.35, 0.1, 0.05, -PI / 2 + 0.05, -0.0),
    k = maker(M);
  print(pic, 6.7, 5.03, M, { edge: 0.06 });
  // One rail of the frame, from its centre and half sizes: a broad bar with a narrower, higher one
  // melted into it. The max stops the upper bar from getting too thin. A half-width of 0.26 leaves
  // 0.12, but 0.2 would leave 0.06 and is held at 0.1.
  const F = (x, y, a, b) =>
    k.A(
      (X, Y, Z) =>
        smin(0.08, rbox([x, y, 0.02], [a, b, 0.16], 0.12), rbox([x, y, 0.1], [max(0.1, a - 0.14), max(0.1, b - 0.14), 0.2], 0.1))(X, Y, Z),
      [x - a - 0.1, y - b - 0.1, -0.3],
      [x + a + 0.1, y + b + 0.1, 0.45],
      0.045,
      "#cdd3cd",
      { gloss: 0.9 },
    );
  F(0, 2.72, 3.65, 0.26);
  F(0, -2.72, 3.65, 0.26);
  // The side rails begin at 3.29 and the print reaches 3.35, so they overlap its edge by 0.06. A
  // wider print means moving the rails.
  F(-3.55, 0, 0.26, 2.9);
  F(3.55, 0, 0.26, 2.9);
  bake();
  return render(camera(w, h, 27, [0, 12.6, 2.2], [0, 0.1, 0.08], 0.03), w, h, { focus: 12.7, blur: 0.6, keep: 0.1 });
};

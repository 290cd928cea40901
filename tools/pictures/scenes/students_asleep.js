// Five students, one director, and one who isn't tired.
import {
  ASLEEP,
  FLOOR,
  FOLD,
  P,
  SIT,
  bake,
  box,
  camera,
  corridor,
  ell,
  extra,
  lamp,
  maker,
  person,
  place,
  render,
  rev,
} from "../kit/stage.js";

const { sin } = Math;

/**
 * Builds one still picture in a fixed order: light and room first, then linen shelves, four
 * sleepers through the zz helper, a fifth, the director in a basket, and the one who is awake.
 * Nothing is handed from step to step; the kit calls add to a shared scene, which bake() and then
 * render() finish for the given w and h.
 */
export default async (w, h) => {
  lamp({ L: [-0.2, 0.6, 0.75], k: 0.78, s: 0.54, bg: "#33474a" });
  corridor({ d: 5, w: 2.2, lamps: 2, wall: "#8fa99a", k: 0.9 });
  P.seed(3);
  // Shelf boards sit at 0.55, 1.13, 1.71 and 2.29. The 0.58 step is repeated in the height of the
  // piles below, so change both together.
  for (let l = 0; l < 4; l++) {
    box(4.2, 0.04, 0.5, 0, 0.55 + l * 0.58, -2.6, "#c9b08a", { r: 0.01, seg: 0.3 });
    for (let i = 0; i < 9; i++) {
      // For a draw from 0 up to 1 this gives 2, 3 or 4 towels; 0.5 gives 2 + floor(1.5) = 3. Four
      // towels reach about 0.93 on the lowest shelf, well under the next board at 1.13.
      const n = 2 + Math.floor(P.rnd() * 3);
      for (let j = 0; j < n; j++)
        box(0.38, 0.085, 0.36, -1.85 + i * 0.46, 0.62 + l * 0.58 + j * 0.09, -2.58, ["#f3efe6", "#e3e6dc", "#cfe0da"][(i + j) % 3], {
          r: 0.035,
          seg: 0.3,
          noocc: 1,
        });
    }
  }
  // One coat object serves everyone: zz copies it and swaps the inner colour, while the last
  // figure wears it unchanged.
  const coat = { type: "coat", c: "#f1efe8", open: 0.03, inner: "#8fb7b4", collar: "#fbfaf5", hem: 0.62 };
  const zz = (n, x, z, ry, p, f = {}) =>
    extra(n, {
      pos: [x, 0, z],
      yaw: ry,
      q: 0.0125,
      hq: 0.0085,
      beanie: 0,
      top: { ...coat, inner: ["#8fb7b4", "#d9a548", "#c9573a", "#7d3f5c", "#5d8a63"][n % 5] },
      face: { ...ASLEEP, ...f },
      pose: { ...FLOOR, ...p },
    });
  // five students, one director: all of them snoring, in whispers
  zz(2, -1.25, -1.5, 0.35, { hr: -0.4, hp: 0.1, ...FOLD });
  // Numbers 2, 12 and 17 all leave remainder 2, so those three share an inner colour; this one
  // leaves 0 and 9 leaves 4.
  zz(5, -0.78, -1.55, 0.1, { hr: 0.45, hp: -0.1 }, { talk: 1.6 });
  zz(9, -0.3, -1.5, -0.05, { hr: -0.35, hp: 0.35, ...FOLD });
  zz(12, 0.2, -1.55, 0, { hr: 0.4, hp: -0.25 }, { talk: 2 });
  zz(17, -0.55, -0.62, 0.5, { hr: 0.3, hp: 0.4, ...FOLD });
  const bk = maker(place(0.86, 0, -1.45));
  // The weave is a ripple subtracted from the basket's wall, moving it by at most 0.008 either
  // way. The 26 has to stay a whole number: atan2 jumps from PI to -PI behind the basket, and only
  // full waves meet there without a seam.
  bk.A(
    (x, y, z) =>
      rev(
        [
          [0.0, 0.03],
          [0.3, 0.03],
          [0.36, 0.5],
        ],
        0.02,
      )(x, y, z) -
      0.008 * sin(Math.atan2(x, z) * 26) * sin(y * 60),
    [-0.45, -0.02, -0.45],
    [0.45, 0.56, 0.45],
    0.016,
    "#c99a5c",
  );
  // The cushion's centre is at 0.48 with a half height of 0.1, so it swells to 0.58, above the
  // basket's rim at 0.5.
  bk.A(ell([0, 0.48, 0], [0.31, 0.1, 0.31]), [-0.4, 0.3, -0.4], [0.4, 0.62, 0.4], 0.025, "#f3efe6");
  // He shares the basket's x and sits 0.05 in front of its centre, so move the two together. Here
  // hr and hp come after FOLD and win over it; in the zz calls FOLD comes last.
  person(
    {
      skin: "#e6bb9e",
      hair: { type: "sides", c: "#8a8f8f" },
      glasses: "#3a3230",
      top: { type: "suit", c: "#7d8a6a", open: 0.025, inner: "#f3ead9", collar: "#6d7a5c", tie: "#7d3f5c" },
      pants: "#5d6a4f",
      shoes: "#3b2b22",
    },
    { pos: [0.86, 0, -1.4], yaw: -0.25, face: { ...ASLEEP, talk: 1 }, pose: { ...SIT, ...FOLD, hr: 0.35, hp: 0.3 } },
  );
  // and the sixth
  person(
    { female: 1, skin: "#d2a07c", hair: { type: "plait", c: "#3a2418" }, top: coat, pants: "#33424c", shoes: "#c9573a" },
    {
      pos: [1.32, 0, -0.35],
      yaw: -0.3,
      scale: 0.86,
      q: 0.009,
      hq: 0.0068,
      head: 1.36,
      face: { smile: -0.35, brow: 0.75, open: 0.55, gaze: [0, 0.05] },
      pose: {
        hp: 0.05,
        la: [
          [0.35, -1, 0.15],
          [-0.95, 0.1, 0.45],
        ],
        ra: [
          [-0.35, -1, 0.15],
          [0.95, 0.05, 0.5],
        ],
      },
    },
  );
  // Everything that belongs in the picture has been added before this call, and the render follows
  // it.
  bake();
  return render(camera(w, h, 38, [0.1, 1.5, 3.05], [0.12, 0.78, -1], 0.02), w, h, { focus: 3.6, blur: 0.4, keep: 0.28 });
};

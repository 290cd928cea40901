// Everybody stands but Swann.
import { K, P, SIT, bake, box, camera, chair, cone, extra, huge, lamp, light, person, place, rbox, render, smin } from "../kit/stage.js";

const { abs, cos, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.35, 0.8, 0.5], k: 0.6, s: 0.48, bg: "#4a3a34" });
  for (let i = 0; i < 20; i++) box(0.68, 0.1, 14, -7 + i * 0.7, -0.05, -4, i % 2 ? "#8a5c45" : "#81543f", { seg: 0.25, r: 0.01 });
  box(14, 6, 0.2, 0, 3, -8.6, "#7a4a38", { seg: 0.35 });
  for (let i = -3; i < 4; i++) {
    box(0.3, 5, 0.3, i * 2.1, 2.5, -8.4, "#6b3d2e", { seg: 0.5 });
    // Seven pillars have six gaps, so the last one gets no window. Half the spacing, 1.05, centres
    // each pane.
    if (i < 3) P.pane(1.1, 2.2, i * 2.1 + 1.05, 3.6, -8.45, "#f7d09a", { emi: 0.9 });
  }
  // everybody's on their feet
  let n = 1;
  const cast = ["pim", "rico", "razor", "quill", "bea", "dez"];
  for (let r = 0; r < 7; r++) {
    const m = 7 + r;
    for (let i = 0; i < m; i++) {
      // Row r holds 7 + r people centred on the middle: the front row runs from -1.8 to 1.8. Odd
      // rows shift by 0.12 so heads don't line up.
      const x = (i - (m - 1) / 2) * 0.6 + (r % 2) * 0.12,
        z = -0.75 - r * 0.72;
      // Keeps a space clear behind the chair at x = 0.1. It drops one place from the front row and
      // two from the second, so the front row has six left, one for each name in cast. Skipped
      // places don't use up a number.
      if (r < 2 && abs(x - 0.1) < 0.42) continue;
      // Front figures get the smallest q and everyone from the fourth row back the largest. The
      // sines of n spread people a little without a random generator, so they stand the same way
      // every time.
      const q = r < 1 ? 0.013 : r < 3 ? 0.021 : 0.04,
        o = {
          pos: [x + sin(n * 3) * 0.07, 0, z + cos(n * 5) * 0.08],
          yaw: -x * 0.09,
          q,
          hq: q * 0.68,
          scale: 0.94 + (n % 5) * 0.035,
          pose: { hy: sin(n) * 0.12, hp: 0.03 },
          face: { smile: 0.25, open: 0.75, gaze: [0, 0.05] },
        };
      if (r === 0 && cast.length) {
        const c = cast.shift();
        // The one called rico is made by huge() and also uses up a second number, which moves the
        // sway, size and choice of everyone after him on by one.
        c === "rico" ? huge("rico", o) : person(c, o);
        if (c === "rico") n++;
      } else extra(n * 3 + r, o);
      n++;
    }
  }
  // only one man's still sitting; he's got a good view of a lot of coats
  chair(place(0.1, 0, -0.55), 1.02, "#d9a548");
  // SIT is spread first so that the entries after it win; put last, it would undo any of them it
  // also sets.
  person("swann", {
    pos: [0.1, 0, -0.5],
    yaw: 0,
    q: 0.009,
    hq: 0.0068,
    face: { smile: 0.25, open: 0.8, brow: -0.6, gaze: [0.45, 0.3] },
    pose: {
      ...SIT,
      hy: 0.28,
      hp: -0.12,
      hr: -0.06,
      la: [
        [0.25, -1, 0.2],
        [-0.35, -0.35, 0.85],
      ],
      ra: [
        [-0.25, -1, 0.2],
        [0.35, -0.35, 0.85],
      ],
      ll: [
        [0.05, -0.02, 1],
        [-0.3, -1, 0.2],
      ],
      rl: [
        [-0.1, -0.1, 1],
        [-0.05, -1, 0.06],
      ],
    },
  });
  // the judge's bench, and her hot-water bottle
  box(5, 0.1, 0.8, 0, 0.98, 2.35, "#6b3d2e", { r: 0.03, seg: 0.1, gloss: 0.4 });
  K.blob(
    smin(0.05, rbox([-0.78, 1.12, 2.3], [0.17, 0.09, 0.22], 0.08), cone([-0.78, 1.12, 2.05], [-0.78, 1.12, 1.97], 0.045, 0.055)),
    [-1.1, 0.98, 1.85],
    [-0.5, 1.28, 2.6],
    0.013,
    "#c9402e",
    { char: 1, gloss: 0.3 },
  );
  light(0, 0, 3.6, 1.2, 7, "#ffd2a0", 1.0);
  light(1, 0, 4, -4, 7, "#ffd2a0", 0.9);
  bake({ ao: 0.9 });
  // The man in the chair is at z = -0.5, which is 4.8 from the camera along z, and that is the
  // focus.
  return render(camera(w, h, 38, [0.0, 2.05, 4.3], [0.03, 1.02, -1.2], -0.02), w, h, { focus: 4.8, blur: 0.3, keep: 0.3 });
};

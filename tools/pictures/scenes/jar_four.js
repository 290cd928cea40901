// Quill's breakfast, with a ruler, for the record.
import { bake, box, camera, cone, ell, jar, lamp, maker, place, rbox, rcyl, render, smin, sub, uni } from "../kit/stage.js";

const { abs, sin } = Math;

/**
 * Named atan but holds atan2, so it takes two arguments and covers the full circle.
 */
const atan = Math.atan2;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.75, 0.35], k: 0.8 });
  box(9.5, 0.3, 7.5, 0.4, -0.15, 0, "#3c6064", { seg: 0.055, r: 0.02 });
  const pl = maker(place(-1.0, 0, 0.05));
  // The plate is a thick disc with a narrower, higher disc cut out of it, which leaves the raised
  // rim.
  pl.A(
    sub(rcyl([0, 0.1, 0], 1.62, 0.1, 0.08), rcyl([0, 0.22, 0], 1.25, 0.1, 0.08), 0.06),
    [-1.8, -0.1, -1.8],
    [1.8, 0.3, 1.8],
    0.035,
    "#f3e6cd",
  );
  // Builds one cracker in its own frame, turned by a. The holes are a three by three grid, 0.18
  // apart, joined into one shape so that a single cut makes all nine.
  const cr = (x, y, z, a) => {
    const k = maker(place(x, y, z, a, 0, 0));
    const holes = uni(
      ...[-1, 0, 1].flatMap((i) => [-1, 0, 1].map((j) => cone([i * 0.18, 0.02, j * 0.18], [i * 0.18, 0.2, j * 0.18], 0.03, 0.03))),
    );
    // The sine runs nine times round the cracker and abs() folds each wave in two, which gives
    // eighteen small bulges of up to 0.012 along the edge.
    k.A(
      sub((X, Y, Z) => rbox([0, 0.06, 0], [0.42, 0.055, 0.42], 0.045)(X, Y, Z) - 0.012 * abs(sin(atan(X, Z) * 9)), holes, 0.015),
      [-0.5, -0.05, -0.5],
      [0.5, 0.18, 0.5],
      0.016,
      "#dfa860",
    );
  };
  cr(-1.5, 0.12, -0.42, 0.2);
  cr(-0.62, 0.12, -0.5, -0.15);
  cr(-1.35, 0.12, 0.48, -0.3);
  // The fourth lies across the others: they start at 0.12 and are about 0.12 thick, so 0.25 just
  // clears them.
  cr(-0.95, 0.25, -0.02, 0.5);
  const f = maker(place(1.12, 0.06, 0.35, -0.02));
  // Handle, neck, flat head and four tines are blended into one piece. The tines spread slightly,
  // from 0.085 apart at the root to 0.09 at the tip.
  f.A(
    smin(
      0.06,
      cone([0, 0, 0.5], [0, 0, 1.75], 0.05, 0.085),
      cone([0, 0, 0.5], [0, 0, -0.1], 0.05, 0.05),
      ell([0, 0, -0.35], [0.17, 0.035, 0.28]),
      ...[-1.5, -0.5, 0.5, 1.5].map((i) => cone([i * 0.085, 0, -0.5], [i * 0.09, 0, -1.05], 0.026, 0.018)),
    ),
    [-0.3, -0.12, -1.2],
    [0.3, 0.12, 1.9],
    0.016,
    "#c9d0c8",
    { gloss: 0.8 },
  );
  jar(place(2.5, 0, -0.5, 0, 0, 0, 1.7), 1.7, "4 of 6", { lry: 0.0 });
  // police habits: a scale beside the breakfast, and a notebook
  box(5.6, 0.05, 0.34, -0.1, 0.03, 2.12, "#e3b24f", { r: 0.02 });
  // Every fifth mark is 0.2 long instead of 0.1. Its centre moves from 2.01 to 2.06, so long and
  // short marks all begin at z 1.96.
  for (let i = 0; i < 45; i++)
    box(0.025, 0.01, i % 5 ? 0.1 : 0.2, -2.78 + i * 0.122, 0.062, i % 5 ? 2.01 : 2.06, "#26383b", { noocc: 1, r: 0.004, seg: 1 });
  bake();
  // Looks almost straight down. The 0.02 between the camera's z and the target's keeps the view
  // from being exactly vertical, where a y-up camera has no clear top edge.
  return render(camera(w, h, 30.5, [0.52, 9.6, 0.12], [0.52, 0, 0.1], 0), w, h, { vignette: 0.5 });
};

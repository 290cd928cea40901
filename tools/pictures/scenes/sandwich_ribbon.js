// A sandwich in a black ribbon.
import { bake, bokeh, bow, box, camera, lamp, light, maker, palm, place, rbox, render } from "../kit/stage.js";
import { YOU } from "../parts/you.js";

const { abs, max, min, sin } = Math;

/**
 * The filling, paper, black band and bow are all made in k's frame, so turning k turns the whole
 * parcel; the hand underneath has a frame of its own.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.62, 0.55], k: 0.74, s: 0.46, bg: "#27434a" });
  box(40, 24, 0.4, 0, 0, -9, "#4f6f73", { seg: 0.9 });
  bokeh([[7, 5, -8.5, 5, "255,180,100", 0.5]]);
  palm(place(-0.3, -3.9, -0.2, 0.0, -1.12, 0.1, 3.0), 3.0, {
    skin: YOU,
    curl: 0.14,
    thumb: 0.12,
    spread: 0.05,
    q: 0.018,
    sleeve: "#c9603c",
    cuff: "#b5522f",
  });
  // greaseproof paper, still a bit warm
  const k = maker(place(-0.15, -0.15, 1.1, 0.2, 0.42, -0.05, 1.22), 1.22);
  // One layer at height y with half thickness t. A positive a trims it and a negative one lets it
  // stick out: -0.16 widens the half width from 2.15 to 2.31. Rounding is capped at 0.9 * t so
  // that thin slices keep a flat middle.
  const B = (y, c, t, a = 0) =>
    k.A(
      (x, Y, z) => rbox([0, y, 0.15], [2.15 - a, t, 1.75 - a * 0.6], min(t * 0.9, 0.24))(x, Y, z) + 0.015 * sin(x * 4) * sin(z * 5),
      [-2.5, y - t - 0.1, -2],
      [2.5, y + t + 0.1, 2.2],
      0.045,
      c,
    );
  B(-0.62, "#d9a868", 0.3);
  B(-0.22, "#f2c22e", 0.09, -0.08);
  B(-0.05, "#6f9a35", 0.08, -0.16);
  B(0.12, "#c9402e", 0.09, -0.06);
  B(0.5, "#d9a868", 0.32);
  // The paper's front is at z 0.8 and the bread's at 1.9, so the sandwich peeps out. The last term
  // works only past z -0.1, which crimps the open edge.
  k.A(
    (x, y, z) =>
      rbox([0, -0.05, -0.75], [2.4, 1.03, 1.55], 0.16)(x, y, z) -
      0.04 * abs(sin(x * 2.3 + y * 1.9)) * abs(sin(z * 2 + x)) -
      0.05 * max(0, sin(x * 7 + y * 3)) * max(0, z + 0.1) * 1.4,
    [-2.8, -1.4, -2.6],
    [2.8, 1.4, 1.2],
    0.045,
    "#eadcbc",
    { gloss: 0.15 },
  );
  // people who pay come back
  const r = "#201c20";
  // Keeping just the slice within 0.2 of z -0.6 turns a box slightly bigger than the paper into a
  // band. The bow below uses the same z, so move both.
  k.A(
    (x, y, z) => max(rbox([0, -0.05, -0.6], [2.47, 1.1, 1.0], 0.14)(x, y, z), abs(z + 0.6) - 0.2),
    [-2.7, -1.4, -1],
    [2.7, 1.4, -0.2],
    0.035,
    r,
    { gloss: 0.5 },
  );
  bow(k, 0.1, 1.2, -0.6, 0.78, r);
  light(0, -3, 5, 6, 12, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 29, [0.2, 3.2, 14.4], [-0.05, -0.45, 0], 0.04), w, h, { focus: 13.0, blur: 1.4, keep: 0.1 });
};

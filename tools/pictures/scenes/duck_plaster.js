// The bill, mended with ducks.
import {
  K,
  THREE,
  bake,
  bokeh,
  box,
  camera,
  cone,
  decal,
  duck,
  lamp,
  light,
  maker,
  mix,
  palm,
  place,
  rbox,
  receipt,
  render,
  sheet,
  smin,
} from "../kit/stage.js";
import { OLD } from "../parts/old.js";

const { sin } = Math;

/**
 * The wall and the bed come first, then the bill, the plasters on it and the hands round it; bake
 * and render close the scene.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.58, 0.65], k: 0.7, s: 0.46, bg: "#3a4f55" });
  box(40, 26, 0.4, 0, 0, -8, "#7f9a94", { seg: 0.9 });
  bokeh([[-8, 6, -7.5, 5, "255,190,110", 0.5]]);
  K.blob(rbox([0, -8.5, -4], [16, 4, 2.6], 0.8), [-10, -12, -7], [10, -4, -1], 0.25, "#e9e6da", { char: 1 });
  // Bill and plasters share this matrix, so they tilt as one. The hands have their own places and
  // need moving by hand.
  const M = place(-0.1, 0.35, 0, 0.08, -0.1, 0.035);
  {
    const g = new THREE.PlaneGeometry(7.0, 8.55, 50, 60),
      p = g.attributes.position;
    for (let i = 0; i < p.count; i++) {
      const X = p.getX(i),
        Y = p.getY(i);
      // Two soft waves and a narrow crease down the sheet at x 0.15, which fades to about a third
      // at 0.33 from its middle.
      p.setZ(i, 0.18 * sin(Y * 0.8) + 0.1 * sin(X * 1.1 + 0.4) - 0.1 * Math.exp(-((X - 0.15) ** 2) * 9));
    }
    // The points have moved, so the normals must be worked out again or the folds would be lit as
    // if flat.
    g.computeVertexNormals();
    decal(receipt(0), g, M, { tint: "#e2ddd0", nobake: 1 });
  }
  // it's been mended with what there is on a children's ward
  const D = duck(0);
  for (const [y, r] of [
    [2.55, 0.14],
    [-3.0, -0.12],
  ]) {
    // The waves lift the paper by at most 0.28, so at 0.32 the plaster's middle clears it, right
    // over the crease. multiply writes into its own matrix, and without the clone the second
    // plaster would start from the first.
    const k = maker(M.clone().multiply(place(0.15, y, 0.32, 0, 0, r)));
    k.A((x, Y, z) => rbox([0, 0, 0], [1.75, 0.52, 0.05], 0.05)(x, Y, z), [-1.9, -0.65, -0.12], [1.9, 0.65, 0.12], 0.035, "#7fc4d0", {
      gloss: 0.2,
    });
    // The dots on one side fall at x 1.0, 1.2, 1.25 and 1.45 and change between two heights; q
    // mirrors them. The middle stays free for the duck.
    for (let i = 0; i < 4; i++)
      for (const q of [-1, 1])
        k.E(0.045, 0.045, 0.02, q * (1.0 + 0.2 * (i % 2) + 0.25 * (i > 1 ? 1 : 0)), -0.18 + 0.36 * (i % 2), 0.05, "#5fa3b0", { noocc: 1 });
    // The face of the plaster is at 0.05, so the duck lies 0.015 in front of it.
    sheet(D, 1.0, 0.87, k.M.clone().multiply(place(0, 0, 0.065)), { n: 3, order: 3 });
  }
  // she runs her thumb over the C
  palm(place(4.9, -3.2, -1.05, 0.1, 0.02, 0.86, 2.1), 2.1, {
    skin: OLD,
    old: 1,
    slim: 0.9,
    curl: 0.2,
    thumb: 0.1,
    sleeve: "#a9c4d9",
    cuff: "#c3d6e3",
    flip: 0,
    nails: 0,
  });
  {
    // The palm stands behind the paper at z -1.05 and this thumb in front at 0.62, so the sheet
    // seems held between them. They share the 2.1 scale and the skin but no matrix, so they have
    // to be moved together.
    const k = maker(place(3.05, -1.75, 0.62, -0.1, 0.1, 1.12, 2.1));
    k.A(
      smin(0.05, cone([0, -0.75, -0.1], [0, -0.1, 0], 0.19, 0.165), cone([0, -0.1, 0], [0.0, 0.4, 0.02], 0.165, 0.13)),
      [-0.3, -1, -0.4],
      [0.3, 0.65, 0.3],
      0.018,
      OLD,
    );
    k.E(0.095, 0.13, 0.04, 0, 0.36, 0.12, mix(OLD, 0.5, "#ffe6d8"), { gloss: 0.3 });
  }
  // The other hand mirrors the first with flip and the opposite turn, and stays behind the paper.
  palm(place(-5.1, -2.4, -1.0, -0.1, 0.02, -0.86, 2.1), 2.1, {
    skin: OLD,
    old: 1,
    slim: 0.9,
    curl: 0.2,
    thumb: 0.3,
    sleeve: "#a9c4d9",
    cuff: "#c3d6e3",
    flip: 1,
    nails: 0,
  });
  light(0, -3, 5, 7, 12, "#ffc27a", 0.6);
  bake();
  return render(camera(w, h, 30, [0.3, 0.2, 16.6], [0, -0.1, 0], -0.03), w, h, { focus: 16.4, blur: 1.3, keep: 0.09 });
};

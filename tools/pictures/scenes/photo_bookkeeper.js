// Wren, not smiling, in Razor's hand.
import { CAST, K, bake, box, camera, cone, cyl, ell, lamp, makeChar, maker, place, rbox, render, sheet, smin } from "../kit/stage.js";

export default async (w, h) => {
  lamp({ L: [-0.45, 0.5, 0.75], k: 0.66, r: 0.45, bg: "#47696b" });
  box(4, 3, 0.1, 0, 1.5, -0.7, "#4f7376", { seg: 0.2 });
  // The cast entry is spread first, so the pose, face and position given here win over its own.
  makeChar({
    ...CAST.clerk,
    pos: [0, 0, 0],
    q: 0.007,
    hq: 0.0055,
    face: { smile: -0.18, brow: 0.35, open: 0.72, iris: "#4a3a2a", by: -0.004, lip: "#8a4a44", lip2: "#b06a60" },
    pose: {
      la: [
        [0.16, -1, 0.03],
        [0, -1, 0.2],
      ],
      ra: [
        [-0.16, -1, 0.03],
        [0, -1, 0.2],
      ],
    },
  });
  bake();
  // The portrait is square because the sheet it goes on is 3.6 by 3.6. It has to be rendered
  // before the next lamp call starts the scene with the hand.
  const photo = render(camera(900, 900, 11.8, [0, 1.64, 3.3], [0, 1.615, 0]), 900, 900, { vignette: 0.3, grade: "none" });
  lamp({ L: [-0.45, 0.6, 0.7], k: 0.8, bg: "#30484c" });
  box(16, 12, 0.3, 0, 0, -5, "#c9b594", { seg: 0.6 });
  box(5, 4.5, 0.3, 3.8, 3.2, -4.7, "#ffcf94", { emi: 0.8 });
  cyl(0.1, 0.1, 8, -4.4, 0, -3.5, "#d9a548");
  const M = place(0.02, 0.18, 0, -0.08, -0.04, -0.045);
  const c = maker(M);
  c.A(rbox([0, 0, -0.035], [2.0, 2.1, 0.03], 0.015), [-2.1, -2.2, -0.1], [2.1, 2.2, 0.05], 0.06, "#fff6e6");
  // Card and picture share M, so they tilt as one. The clone matters, as multiply changes a matrix
  // in place. The picture sits 0.009 in front of the card, and the shift of 0.13 leaves a border
  // of 0.17 above and 0.43 below.
  sheet(K.tex(photo), 3.6, 3.6, M.clone().multiply(place(0, 0.13, 0.004)), { n: 20 });
  // a very clean hand
  const sk = "#e0ab8a";
  const hd = maker(place(1.58, -1.72, 0.06, 0, 0, 0.5));
  hd.A(
    smin(0.12, cone([0.2, -1.6, 0.1], [0.0, -0.2, 0.15], 0.34, 0.27), cone([0.0, -0.2, 0.15], [-0.03, 0.32, 0.1], 0.26, 0.21)),
    [-0.6, -2.1, -0.3],
    [0.8, 0.7, 0.6],
    0.03,
    sk,
  );
  // The thumb's surface is at about z 0.31 here and the nail reaches 0.33, so only a thin layer of
  // it shows.
  hd.A(ell([-0.03, 0.33, 0.285], [0.14, 0.18, 0.045], 0, -0.12), [-0.3, 0, 0.1], [0.3, 0.65, 0.45], 0.012, "#f3cdb4", { noocc: 1 });
  bake();
  return render(camera(w, h, 29, [0.1, 0.1, 9], [0.08, 0.06, 0], 0.0), w, h, { focus: 8.9, blur: 2, keep: 0.05 });
};

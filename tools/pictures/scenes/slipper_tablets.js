// Numbered tablets out of a slipper.
import { CAST, K, bake, camera, ell, hand, lamp, maker, palm, paper, place, rbox, rcyl, render, sheet, shoe, smin } from "../kit/stage.js";

const { PI, cos, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.68, 0.5], k: 0.76, s: 0.46, bg: "#27434a" });
  // The waves rise at most 0.11 above the slab's top at y 0, about where the undersides of the
  // lowest tablets are: 0.24 - 0.14 = 0.10.
  K.blob(
    (x, y, z) => rbox([0, -0.6, 0], [9, 0.6, 7], 0.3)(x, y, z) - 0.09 * sin(x * 0.9 + z * 0.6) * sin(z * 0.8 - x * 0.3) - 0.02 * sin(x * 3),
    [-9.2, -1.3, -7.2],
    [9.2, 0.5, 7.2],
    0.11,
    "#7fa3b0",
    { char: 1 },
  );
  // a number is scratched into every one of them
  const pos = [
    [-2.9, 1.6],
    [-1.75, 0.75],
    [-2.3, -0.55],
    [-0.55, 1.75],
    [-0.6, 0.15],
    [0.75, 1.15],
    [0.7, 2.45],
    [-1.5, 2.75],
    [1.95, 2.1],
    [2.15, 0.75],
    [-3.6, 0.35],
    [3.2, 1.75],
  ];
  pos.forEach(([x, z], i) => {
    const M = place(x, 0.24 + 0.03 * (i % 3), z, i * 0.7, 0.08 * sin(i * 2), 0.08 * cos(i * 3), 1),
      k = maker(M);
    k.A(
      smin(0.04, rcyl([0, 0, 0], 0.47, 0.14, 0.09), ell([0, 0.08, 0], [0.38, 0.09, 0.38])),
      [-0.6, -0.25, -0.6],
      [0.6, 0.3, 0.6],
      0.03,
      "#f7f3e8",
      { gloss: 0.35 },
    );
    // The label's yaw of -i * 0.7 undoes the tablet's own, so the numbers stay readable with a
    // lean of 0.18 or -0.14. M is cloned because multiply changes the matrix it is called on. The
    // height 0.172 is just above the dome's peak at 0.17.
    sheet(
      paper(160, 160, (g) => {
        // A pale copy three pixels down and to the right, drawn first so that the grey one lies
        // over it and the number looks cut in. Two-digit numbers, from i 9 on, get the smaller
        // size.
        hand(g, String(i + 1), 82, 84, i > 8 ? 118 : 142, "rgba(255,255,255,.9)");
        hand(g, String(i + 1), 79, 81, i > 8 ? 118 : 142, "#7d7468");
      }),
      0.72,
      0.72,
      M.clone().multiply(place(0, 0.172, 0, -i * 0.7 + (i % 2 ? 0.18 : -0.14), -PI / 2)),
      { n: 2 },
    );
  });
  // her left slipper, emptied
  shoe(place(1.7, 1.15, -1.9, -0.75, 0.1, 1.2, 1.75), 1.75, "slipper", "#c9573a", { q: 0.022 });
  palm(place(5.3, 1.9, -2.6, PI + 0.1, 0.35, -1.2, 1.6), 1.6, {
    skin: CAST.wren.skin,
    curl: [0.5, 0.55, 0.6, 0.65],
    thumb: 0.8,
    sleeve: "#cfe0da",
    cuff: "#e6efea",
  });
  bake();
  return render(camera(w, h, 30, [0.1, 14.5, 8.2], [0.1, 0.3, 0.1], 0.04), w, h, { focus: 15.6, blur: 1.1, keep: 0.1 });
};

// Somebody listens to room nine.
import { K, bake, box, camera, hand, lamp, light, maker, mix, palm, paper, place, rbox, render, sheet, sub, tube } from "../kit/stage.js";
import { YOU } from "../parts/you.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.5, 0.7], k: 0.76, s: 0.46, bg: "#27434a" });
  const W = "#a5683f";
  // The front face lies at z 0, so the z of things on the door reads as height above the wood.
  box(16, 16, 0.5, 0, 0, -0.25, W, { seg: 0.1, r: 0.02 });
  for (const [x, y, a, b] of [
    [-3.2, 2.6, 2.4, 3.4],
    [3.0, 2.6, 2.4, 3.4],
    [-3.2, -5.2, 2.4, 3.4],
    [3.0, -5.2, 2.4, 3.4],
  ]) {
    // The cutter stops at z 0.07 while the frame rises to 0.12, so each panel is sunk by 0.05
    // inside a border 0.3 wide.
    K.blob(
      sub(rbox([x, y, 0], [a, b, 0.12], 0.1), rbox([x, y, 0.22], [a - 0.3, b - 0.3, 0.15], 0.08), 0.06),
      [x - a - 0.1, y - b - 0.1, -0.2],
      [x + a + 0.1, y + b + 0.1, 0.25],
      0.06,
      mix(W, 0.12),
      { char: 1 },
    );
  }
  // room nine
  const n = maker(place(-0.1, 4.1, 0.1));
  // The plate's front is at 0.1 + 0.07 = 0.17; the number goes at 0.185 so that the two surfaces
  // don't coincide.
  n.C(1.05, 1.05, 0.14, 0, 0, 0, "#e0b04e", { rx: PI / 2, gloss: 0.8, n: 50 });
  sheet(
    paper(300, 300, (g) => hand(g, "9", 150, 158, 270, "#3a2a1c")),
    1.7,
    1.7,
    place(-0.1, 4.1, 0.185),
    { n: 2 },
  );
  // a little to the left: that's where one begins
  const D = maker(place(-0.85, 0.25, 0.2));
  // The back of this disc, at 0.14, just clears the panel frame it overlaps.
  D.C(0.78, 0.78, 0.22, 0, 0, 0.05, "#cfd5cc", { rx: PI / 2, gloss: 0.9, n: 50 });
  D.C(0.66, 0.66, 0.1, 0, 0, 0.2, "#8fa0a2", { rx: PI / 2, gloss: 0.7, n: 50 });
  D.C(0.22, 0.22, 0.4, 0, 0, 0.35, "#cfd5cc", { rx: PI / 2, gloss: 0.9 });
  // The first point lies inside the metal stub, which spans z 0.35 to 0.75, so the hose's end is
  // hidden.
  tube(
    [
      [-0.85, 0.25, 0.6],
      [-0.9, -0.3, 1.0],
      [-1.4, -1.6, 1.1],
      [-2.6, -3.0, 1.3],
      [-4.4, -3.6, 1.6],
      [-7, -2.6, 2.2],
    ],
    0.15,
    "#b8402e",
    { n: 110, m: 14, gloss: 0.4 },
  );
  palm(place(1.45, -1.85, 0.72, PI - 0.1, -0.1, -0.78, 1.75), 1.75, {
    skin: YOU,
    curl: [0.22, 0.24, 0.4, 0.5],
    thumb: 0.45,
    spread: 0.04,
    sleeve: "#f3f1ea",
    cuff: "#fbfaf5",
    flip: 0,
    q: 0.02,
  });
  // something leans against the other side, quite low down: a shadow under the door
  light(0, -4, 4, 6, 12, "#ffc27a", 0.7);
  bake();
  // Focus 14.2 falls at about z 0.6, on the stethoscope and not on the door behind it.
  return render(camera(w, h, 30, [0.6, 0.3, 14.8], [-0.15, 0.85, 0], -0.04), w, h, { focus: 14.2, blur: 1.3, keep: 0.08 });
};

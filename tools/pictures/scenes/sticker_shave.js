// A sticker on a very clean fingertip.
import {
  K,
  THREE,
  bake,
  bokeh,
  bowl,
  box,
  camera,
  decal,
  lamp,
  light,
  maker,
  palm,
  paper,
  place,
  rbox,
  render,
  scrawl,
  sheet,
  steam,
  tube,
} from "../kit/stage.js";
import { CLEAN } from "../parts/clean.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.58, 0.65], k: 0.76, s: 0.47, bg: "#1d363d" });
  box(40, 24, 0.4, 0, 2, -9, "#3c6064", { seg: 0.8 });
  bokeh([[8, 4, -8.5, 5, "255,170,90", 0.5]]);
  // the breathing machine has had a shave
  K.blob(rbox([-5.3, 0, -3.6], [4.1, 5.6, 2.2], 0.8), [-9.8, -6, -6], [-0.8, 6, -1], 0.14, "#cdd8cf", { char: 1, gloss: 0.3 });
  // The screen's front at -1.25 stands out from the casing's at -1.4, and the trace at -1.2 with a
  // radius of 0.07 dips slightly into it, so it doesn't float.
  K.blob(rbox([-5.0, 2.9, -1.5], [2.9, 1.7, 0.25], 0.2), [-8.2, 1, -2], [-1.8, 5, -1], 0.08, "#12302c", { char: 1 });
  tube(
    [
      [-7.4, 2.8],
      [-6.6, 2.8],
      [-6.2, 3.9],
      [-5.6, 2.0],
      [-5.1, 2.8],
      [-4.3, 2.8],
      [-3.9, 3.9],
      [-3.3, 2.0],
      [-2.8, 2.8],
    ].map(([a, b]) => [a, b, -1.2]),
    0.07,
    "#7be0a6",
    { emi: 1, n: 120 },
  );
  for (const [x, c] of [
    [-7.2, "#d9a548"],
    [-5.6, "#c9573a"],
    [-4.0, "#efe3cb"],
  ]) {
    const k = maker(place(x, -0.2, -1.4));
    k.C(0.5, 0.45, 0.5, 0, 0, 0, c, { rx: PI / 2, gloss: 0.5 });
  }
  // Set 0.03 in front of the casing, so that the pale patch and the casing's face don't coincide.
  sheet(
    paper(500, 340, (g, a, b) => {
      g.fillStyle = "rgba(255,255,255,.45)";
      g.beginPath();
      g.roundRect(10, 10, a - 20, b - 20, 30);
      g.fill();
    }),
    2.6,
    1.75,
    place(-4.9, -2.9, -1.37, 0, 0, -0.06),
    { n: 2 },
  );
  tube(
    [
      [-1.2, -1.5, -2.5],
      [0.6, -2.6, -2.6],
      [2, -1.2, -3.2],
      [5, -2.4, -4],
    ],
    0.42,
    "#a9cbc6",
    { n: 90, m: 16 },
  );
  // it came off in one piece
  palm(place(2.35, -4.1, 0.5, PI - 0.2, -0.05, -0.12, 2.2), 2.2, {
    skin: CLEAN,
    curl: [0.04, 0.72, 0.82, 0.88],
    thumb: 0.85,
    spread: 0.03,
    q: 0.018,
    sleeve: "#f3ead9",
    cuff: "#fbf6ea",
    flip: 0,
  });
  const M = place(1.45, 0.55, 1.0, -0.12, -0.08, 0.12),
    g = new THREE.PlaneGeometry(3.1, 2.1, 36, 24),
    p = g.attributes.position;
  for (let i = 0; i < p.count; i++) {
    const x = p.getX(i),
      y = p.getY(i);
    // A bow across the width, 0.078 * x * x: nothing in the middle and about 0.19 at x 1.55, so
    // the left and right edges come forward. The y term leans the lower edge forward by 0.1 per
    // unit.
    p.setZ(i, 0.13 * x * x * 0.6 - 0.1 * y);
  }
  g.computeVertexNormals();
  decal(
    paper(600, 400, (c, a, b) => {
      // Background, border, writing, in that order, as later strokes cover earlier ones. The
      // border's 22 pixels are centred on the line at 30, so it runs from 19 to 41 and leaves a
      // cream margin outside.
      c.fillStyle = "#fff6df";
      c.beginPath();
      c.roundRect(4, 4, a - 8, b - 8, 34);
      c.fill();
      c.strokeStyle = "#c9402e";
      c.lineWidth = 22;
      c.strokeRect(30, 30, a - 60, b - 60);
      scrawl(c, 84, b * 0.45, 420, { s: 70, w: 14, n: 5 });
      scrawl(c, 84, b * 0.76, 270, { s: 54, w: 11, n: 9 });
    }),
    g,
    M,
    { tint: "#e6e1d6" },
  );
  // warm water, and a blade
  bowl(place(6.2, -4.6, -0.6, 0, 0, 0, 1.9), 1.9, "#efe3cb", { fill: "#cfe6e4" });
  steam(6.2, -2.6, -0.4, 1.5, 7);
  const r = maker(place(6.0, -2.8, 1.3, 0.2, 0.1, 0.35));
  // B takes full sizes and rbox half sizes: the blade reaches x 0.9 and the handle starts at about
  // 0.4, so they overlap at the joint. Both hang on one maker, whose turn moves the razor as a
  // whole.
  r.B(3.0, 0.55, 0.08, -0.6, 0.2, 0, "#dfe6e2", { gloss: 1.2, r: 0.03 });
  r.A(rbox([1.9, 0, 0], [1.5, 0.24, 0.16], 0.14, 0, 0, -0.25), [0.2, -0.9, -0.3], [3.6, 0.7, 0.3], 0.035, "#5b2f20", { gloss: 0.7 });
  light(0, -3, 4, 6, 12, "#ffc27a", 0.6);
  bake();
  // Focus 14.3 suits the sticker at about z 1, not the aim point 15.2 away.
  return render(camera(w, h, 30, [0.8, 0.2, 15.2], [0.35, -0.1, 0], 0.03), w, h, { focus: 14.3, blur: 1.4, keep: 0.09 });
};

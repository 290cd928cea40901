// Rivir, clamped next to the little vase.
import {
  K,
  P,
  bake,
  box,
  camera,
  cone,
  cyl,
  glow,
  hand,
  lamp,
  light,
  maker,
  mobile,
  paper,
  person,
  place,
  rbox,
  render,
  sheet,
  sky,
  smin,
  tube,
  turn,
} from "../kit/stage.js";

const { PI, cos, max, sin } = Math;

/**
 * Draws the picture for the telephone's screen as a whole scene of its own, from lamp to render.
 * None of these calls takes a scene, so they share one stage with the car. That is why the
 * portrait is finished before the car's own lamp call; run later, its figure and lighting would
 * land in the middle of the other scene.
 */
const rivir = () => {
  lamp({ L: [-0.45, 0.5, 0.75], k: 0.78, s: 0.55, r: 0.7, bg: "#8fcac4" });
  person("rivir", {
    pos: [0, 0, 0],
    q: 0.007,
    hq: 0.0055,
    face: { smile: 1.3, talk: 1.7, wide: 1.3, open: 0.95, iris: "#2f9a5c", brow: -0.6, gaze: [0, 0.05] },
    pose: {
      hr: -0.1,
      la: [
        [0.5, -0.6, 0.2],
        [0.3, 1, 0.3],
      ],
      ra: [
        [-0.2, -1, 0.05],
        [0, -1, 0.2],
      ],
    },
  });
  bake();
  return render(camera(430, 860, 17, [0, 1.58, 2.9], [0, 1.5, 0]), 430, 860, { vignette: 0.2 });
};

export default async (w, h) => {
  const pic = rivir();
  lamp({ L: [-0.4, 0.65, 0.6], k: 0.72, s: 0.47, bg: "#a9c9cc" });
  sky([
    [-0.05, "#f2dcb0"],
    [0.12, "#cfdcd2"],
    [0.5, "#86b4c2"],
  ]);
  // the street, through the windscreen
  box(40, 0.2, 60, 0, -6, -36, "#8a8f8e", { seg: 3 });
  P.seed(4);
  for (let i = 0; i < 7; i++) {
    // The first four houses stand on the left at x -11 to -14.6, the other three on the right at
    // 11 to 13.4. Because z goes by i % 4, the right side starts again at -16: house 4 stands
    // opposite house 0.
    const x = i < 4 ? -11 - i * 1.2 : 11 + (i - 4) * 1.2,
      z = -16 - (i % 4) * 8;
    box(7, 20, 7, x, 2, z, ["#c98f6a", "#8fa396", "#b3a088"][i % 3], { seg: 2 });
    // Two columns of four windows, set 0.06 in front of the house's front face at z + 3.5 so that
    // the wall doesn't swallow them.
    for (let r = 0; r < 4; r++)
      for (let c = 0; c < 2; c++) P.pane(1.3, 1.9, x + (c - 0.5) * 2.8, -2 + r * 3.3, z + 3.56, "#f6d9a0", { emi: 0.6 });
  }
  // The surface lies where the formula is zero: y -2.6 in the middle, sinking to about -3.06 at x
  // 7 or -7. The factor 0.7 scales the values but doesn't move that surface.
  K.blob((x, y, z) => max(y + 2.6 + (x / 8) ** 2 * 0.6, -9) * 0.7 + 0 * z, [-7, -4.2, -14], [7, -2.2, -4.2], 0.2, "#1f4a3a", {
    char: 1,
    gloss: 0.5,
  });
  // the dashboard is older than everybody
  K.blob(
    smin(0.4, rbox([0, -3.1, -1.2], [13, 1.7, 1.9], 0.7), rbox([0, -1.55, -1.8], [13, 0.3, 1.5], 0.28)),
    [-10, -5, -4],
    [10, -1, 1.2],
    0.13,
    "#7a3f26",
    { char: 1, gloss: 0.6 },
  );
  box(26, 0.16, 0.2, 0, -2.2, 0.82, "#d9a548", { gloss: 0.8 });
  for (const [x, r] of [
    [-5.3, 1.05],
    [-3.1, 0.75],
  ]) {
    const k = maker(place(x, -3.25, 0.85));
    k.C(r, r, 0.25, 0, 0, 0, "#e0b04e", { rx: PI / 2, gloss: 0.8, n: 44 });
    k.C(r * 0.84, r * 0.84, 0.1, 0, 0, 0.12, "#f7efdd", { rx: PI / 2, n: 44 });
    // Nine marks run from -0.4 to 3.6 radians, which leaves the bottom of the dial open. The turn
    // of a + PI / 2 lays each mark along its radius. The dial's face is at 0.17, so marks centred
    // at 0.19 just clear it, and the needle at 0.2 passes in front of them.
    for (let i = 0; i < 9; i++) {
      const a = -0.4 + i * 0.5;
      k.B(0.05, r * 0.17, 0.03, cos(a) * r * 0.66, sin(a) * r * 0.66, 0.19, "#33282a", { rz: a + PI / 2, noocc: 1 });
    }
    k.B(0.06, r * 0.7, 0.03, 0.1, r * 0.22, 0.2, "#c9402e", { rz: -0.5, noocc: 1 });
  }
  for (const x of [2.7, 4.3]) cyl(0.34, 0.28, 0.5, x, -3.2, 0.95, "#f3ead9", { rx: PI / 2, gloss: 0.6 });
  for (const q of [-1, 1]) box(0.9, 14, 0.7, q * 8.6, 3.5, -2.6, "#efe0c6", { rz: q * 0.18, r: 0.2, seg: 0.5 });
  box(22, 1.1, 0.8, 0, 6.6, -2.4, "#efe0c6", { r: 0.2, seg: 0.6 });
  // she's clamped next to the little vase
  const M = place(0.45, 0.15, -0.35, -0.08, -0.06, 0.05, 1.72);
  mobile(
    M,
    1.72,
    (g, a, b) => {
      g.drawImage(pic, 0, 0, a, b);
      g.strokeStyle = "rgba(255,255,255,.7)";
      g.lineWidth = 3;
      // The crack is drawn after the portrait, or the portrait would cover it. The second line
      // starts at (340, 210), a point of the first, so that it branches off. These are fixed
      // pixels, while the portrait is stretched to a by b.
      for (const p of [
        [
          [330, 0],
          [300, 120],
          [340, 210],
          [318, 330],
        ],
        [
          [340, 210],
          [430, 250],
        ],
      ]) {
        g.beginPath();
        g.moveTo(...p[0]);
        for (const q of p.slice(1)) g.lineTo(...q);
        g.stroke();
      }
    },
    { emi: 0.9, c: "#2f9a6a" },
  );
  glow(0.45, 0.3, 0.4, 6, "140,240,215", 0.28);
  for (const q of [-1, 1])
    K.blob(
      cone([0.45 + q * 0.75, -1.5, -0.5], [0.45 + q * 0.95, -0.6, -0.3], 0.13, 0.12),
      [0.45 + q * 0.85 - 0.4, -1.8, -0.9],
      [0.45 + q * 0.85 + 0.4, -0.3, 0.1],
      0.04,
      "#26343a",
      { char: 1 },
    );
  tube(
    [
      [1.2, -1.3, 0],
      [1.7, -2.1, 0.9],
      [2.1, -2.6, 1.2],
    ],
    0.035,
    "#c9402e",
  );
  // 300 by 180 pixels and 1.3 by 0.78 have the same proportions, 5 to 3, so the figure isn't
  // stretched.
  sheet(
    paper(300, 180, (g, a, b) => {
      g.fillStyle = "#e9cf9a";
      g.beginPath();
      g.roundRect(2, 2, a - 4, b - 4, 14);
      g.fill();
      hand(g, "9", a * 0.58, b / 2 + 5, 160, "#33282a");
    }),
    1.3,
    0.78,
    place(2.35, -3.0, 1.3, 0.1, 0, -0.2),
    { n: 2 },
  );
  const v = maker(place(-1.75, -1.5, -0.5));
  // Each pair is a radius and a height, spun round the upright axis. The two corners after it must
  // go on enclosing the result, now 0.42 in radius and 1.35 high.
  v.A(
    turn(
      [
        [0, 0],
        [0.32, 0],
        [0.42, 0.55],
        [0.2, 1.15],
        [0.28, 1.35],
        [0, 1.35],
      ],
      0.04,
    ),
    [-0.6, -0.1, -0.6],
    [0.6, 1.5, 0.6],
    0.035,
    "#cfe6e4",
    { gloss: 1 },
  );
  for (const [x, h2, c] of [
    [-0.15, 2.4, "#f2c22e"],
    [0.2, 2.8, "#f7f3ea"],
  ]) {
    v.T(
      [
        [0, 1.2, 0],
        [x * 0.6, h2 * 0.7, 0],
        [x, h2, 0.05],
      ],
      0.035,
      "#5d8a3a",
    );
    // Eight petals, 45 degrees apart. Each is turned by its own angle, so its long axis points
    // outwards and it reaches from 0.05 to 0.35 from the middle. The disc drawn afterwards covers
    // the inner ends.
    for (let i = 0; i < 8; i++) {
      const a = (i * PI) / 4;
      v.E(0.15, 0.08, 0.05, x + cos(a) * 0.2, h2 + sin(a) * 0.2, 0.1, c, { rz: a, noocc: 1 });
    }
    v.E(0.12, 0.12, 0.08, x, h2, 0.15, "#d98a2e");
  }
  light(0, 0.45, 0.6, 2, 5, "#a9f0e0", 0.8);
  bake();
  return render(camera(w, h, 34, [0.2, 0.5, 13], [0.1, -0.25, 0], -0.03), w, h, { focus: 13.2, blur: 1.3, keep: 0.1 });
};

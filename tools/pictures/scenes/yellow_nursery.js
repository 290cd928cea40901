// The chair looks out; a hand on the wet wall.
import { P, THREE, bake, box, camera, chair, ell, lamp, light, maker, pane4, paper, place, rbox, render, sheet } from "../kit/stage.js";

const { PI } = Math;

/**
 * Draws the view for the window. Each option has a default, and the scene below uses them all. A
 * seed of 0 counts as not given and becomes 9, and the green light goes out only for exactly 0:
 * false would leave it on.
 */
const city = (o = {}) =>
  paper(900, 1000, (g, a, b) => {
    const q = g.createLinearGradient(0, 0, 0, b);
    q.addColorStop(0, o.top || "#7fb0b8");
    q.addColorStop(0.62, o.low || "#f7d29a");
    q.addColorStop(1, "#e9a06a");
    g.fillStyle = q;
    g.fillRect(0, 0, a, b);
    // The skyline hangs on this seed and on the order of the draws after it; one more P.rnd() in
    // the loops would move the houses that come later.
    P.seed(o.seed || 9);
    for (let l = 0; l < 3; l++) {
      g.fillStyle = ["#a9a08e", "#7f8a86", "#566a6d"][l];
      // No step in the loop head, because each house moves x on by its own width, at least 44,
      // plus a gap of 4. Starting at -20 leaves no bare strip on the left.
      for (let x = -20; x < a;) {
        // Nearer rows are lower: 90 to 260 in the back row, about 68 to 198 in front.
        const ww = 44 + P.rnd() * 70,
          hh = (90 + P.rnd() * 170) * (1 - 0.12 * l);
        // The height is that of the whole sheet, so the wall runs off the bottom and the next row
        // covers its foot.
        g.fillRect(x, b * (0.66 + l * 0.11) - hh, ww, b);
        if (l)
          for (let i = 0; i < 5; i++) {
            g.fillStyle = "rgba(255,214,140,.9)";
            // At most width - 20 is added to 8, so a pane 9 wide ends at least 3 short of the
            // wall's edge.
            if (P.rnd() < 0.5) g.fillRect(x + 8 + P.rnd() * (ww - 20), b * (0.66 + l * 0.11) - hh + 14 + P.rnd() * 90, 9, 12);
            // Back to the wall colour, which is set only once for each row; without it the next
            // house would be painted like a lit window.
            g.fillStyle = ["#a9a08e", "#7f8a86", "#566a6d"][l];
          }
        x += ww + 4;
      }
    }
    if (o.green !== 0) {
      g.fillStyle = "#22c066";
      g.shadowColor = "#3dff95";
      g.shadowBlur = 50;
      // Three times on the same spot: the dot stays as it is, but its soft glow adds up.
      for (let i = 0; i < 3; i++) {
        g.beginPath();
        g.arc(a * 0.5, b * 0.66, 26, 0, 7);
        g.fill();
      }
    }
  });

export default async (w, h) => {
  lamp({ L: [0.55, 0.5, 0.5], k: 0.72, key: "#ffd9a0", sky: "#a9b09a", gnd: "#8a5c3a", bg: "#e9b949", r: 0.7 });
  const Y = "#e3ab35";
  for (let i = 0; i < 12; i++) box(0.585, 0.1, 7, -3.3 + i * 0.6, -0.05, 0, i % 2 ? "#b98a62" : "#b08158", { seg: 0.1, r: 0.008 });
  box(8, 3.6, 0.12, 0, 1.8, -2, Y, { seg: 0.08 });
  box(0.12, 3.6, 7, -2.75, 1.8, 0, Y, { seg: 0.1 });
  box(8, 0.14, 0.06, 0, 0.07, -1.92, "#f6ecd6", { r: 0.01 });
  // The wall's face is at -2 + 0.06 = -1.94, so the window stands 0.01 in front of it.
  pane4(place(0.95, 1.62, -1.93), 1, 1.35, 1.5, 0, { map: city(), emi: 1, c: "#fbf4e2" });
  // a white cot that nobody has slept in
  const k = maker(place(-1.35, 0, -1.25));
  const Wt = "#fbf4e2";
  for (const x of [-0.6, 0.6]) for (const z of [-0.33, 0.33]) k.C(0.03, 0.03, 0.95, x, 0.475, z, Wt);
  for (const x of [-0.6, 0.6]) for (const z of [-0.33, 0.33]) k.E(0.045, 0.045, 0.045, x, 0.98, z, Wt);
  for (const z of [-0.33, 0.33]) {
    k.B(1.2, 0.05, 0.04, 0, 0.86, z, Wt, { r: 0.015 });
    k.B(1.2, 0.05, 0.04, 0, 0.24, z, Wt, { r: 0.015 });
    // Bars 0.6 long round a middle of 0.55 run from 0.25 to 0.85 and so end inside the two rails.
    // Nine of them at 0.125 fill -0.5 to 0.5.
    for (let i = 0; i < 9; i++) k.C(0.012, 0.012, 0.6, -0.5 + i * 0.125, 0.55, z, Wt, { n: 10 });
  }
  for (const x of [-0.6, 0.6]) {
    k.B(0.04, 0.05, 0.66, x, 0.86, 0, Wt, { r: 0.015 });
    k.B(0.04, 0.05, 0.66, x, 0.24, 0, Wt, { r: 0.015 });
    for (let i = 0; i < 4; i++) k.C(0.012, 0.012, 0.6, x, 0.55, -0.2 + i * 0.135, Wt, { n: 10 });
  }
  k.A(rbox([0, 0.36, 0], [0.55, 0.08, 0.29], 0.06), [-0.65, 0.2, -0.4], [0.65, 0.5, 0.4], 0.02, "#f6dfa0");
  for (const y of [1.75, 2.15]) box(1.15, 0.04, 0.24, -1.35, y, -1.82, Wt, { r: 0.012 });
  // the rocking chair looks out of the window
  const r = maker(place(1.05, 0.09, -0.55, PI - 0.35, -0.1));
  const C = "#8a5236";
  // The chair gets the maker's own matrix, so the rockers and bars added below share its place and
  // tilt.
  chair(r.M, 1, C);
  for (const q of [-1, 1]) {
    // The arc is one radian long and starts at angle 0. The first turn centres it on straight
    // down, the second stands it front to back, and the lift of 1.0, its own radius, brings its
    // lowest point to 0. The turns can't be swapped.
    const t = new THREE.TorusGeometry(1.0, 0.022, 10, 30, 1.0);
    t.rotateZ(-PI / 2 - 0.5);
    t.rotateY(PI / 2);
    t.translate(q * 0.19, 1.0, 0);
    r.G(t, C, { nobake: 0 });
    r.C(0.016, 0.016, 0.3, q * 0.22, 0.62, -0.02, C, { rx: PI / 2 });
    r.C(0.014, 0.014, 0.2, q * 0.22, 0.53, 0.12, C);
  }
  for (let i = 0; i < 4; i++) r.C(0.012, 0.012, 0.45, -0.12 + i * 0.08, 0.68, -0.185, C, { rx: -0.08 });
  r.A(rbox([0, 0.5, 0], [0.19, 0.035, 0.18], 0.03), [-0.25, 0.42, -0.25], [0.25, 0.58, 0.25], 0.014, "#2f7f82");
  // the paint is still wet: a tin, a brush, and where somebody has leant on the wall
  const p = maker(place(-0.35, 0, -0.55));
  p.C(0.13, 0.13, 0.24, 0, 0.12, 0, "#c9cfca", { gloss: 0.5, n: 36 });
  // The paint's top is at 0.246, just above the tin's 0.24, or the tin's closed end would hide it.
  p.C(0.118, 0.118, 0.02, 0, 0.236, 0, Y, { gloss: 0.6 });
  p.T(
    [
      [-0.13, 0.2, 0],
      [-0.1, 0.33, 0.1],
      [0.1, 0.33, 0.1],
      [0.13, 0.2, 0],
    ],
    0.006,
    "#5d6d70",
  );
  p.B(0.05, 0.02, 0.2, 0.03, 0.26, 0.02, "#8a5236", { ry: 0.5 });
  p.B(0.08, 0.022, 0.09, -0.03, 0.262, -0.09, Y, { ry: 0.5 });
  p.A(ell([0.08, 0.005, 0.2], [0.1, 0.012, 0.06]), [-0.1, -0.02, 0.1], [0.25, 0.04, 0.32], 0.012, Y, { gloss: 0.6 });
  // The mark hangs 0.005 in front of the wall's face at -1.94. Its paint is half clear, so
  // wherever palm, fingers and thumb overlap, the stain gets darker.
  sheet(
    paper(500, 500, (g) => {
      g.fillStyle = "rgba(120,78,20,.55)";
      g.beginPath();
      g.ellipse(250, 320, 92, 100, 0, 0, 7);
      g.fill();
      for (let i = 0; i < 4; i++) {
        g.save();
        // y grows downward here, so the outer two fingers, at 254, sit lower than the middle pair
        // at 240. The turns go from -0.2 to 0.19 and fan them out.
        g.translate(182 + i * 46, 240 - (i === 0 || i === 3 ? -14 : 0));
        g.rotate(-0.2 + i * 0.13);
        g.beginPath();
        g.roundRect(-18, -150, 36, 170, 18);
        g.fill();
        g.restore();
      }
      g.save();
      g.translate(345, 330);
      g.rotate(0.85);
      g.beginPath();
      g.roundRect(-20, -125, 40, 140, 20);
      g.fill();
      g.restore();
    }),
    0.34,
    0.34,
    place(0.0, 1.42, -1.935, 0, 0, 0.1),
    { n: 2 },
  );
  light(0, 1, 1.7, -1.2, 3.5, "#ffd9a0", 0.9);
  bake();
  return render(camera(w, h, 43, [0.25, 1.5, 3.0], [-0.12, 1.02, -1.2], -0.03), w, h, { focus: 4, blur: 0.3, keep: 0.3 });
};

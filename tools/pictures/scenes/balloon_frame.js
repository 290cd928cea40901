// Sentence twelve, framed in gold.
import { K, THREE, bake, box, camera, hand, lamp, light, maker, paper, place, rbox, render, scrawl, sheet, smin } from "../kit/stage.js";

const { abs, cos, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.62], k: 0.76, s: 0.47, bg: "#27434a" });
  const W = "#5f8f7a";
  box(30, 20, 0.4, 0, 0, -0.3, W, { seg: 0.2 });
  // Odd rows shift by about half a step to stagger the flowers. For negative j the remainder is
  // -1, so the row moves left instead, with the same effect.
  for (let i = -8; i < 9; i++)
    for (let j = -5; j < 6; j++) {
      // The wall's front is at z -0.1; the flowers float 0.02 before it, so that the two surfaces
      // don't coincide.
      const k = maker(place(i * 1.75 + (j % 2) * 0.87, j * 1.6, -0.08));
      for (let p = 0; p < 5; p++) {
        // 1.256 is nearly 2 PI / 5, which spreads five petals round the circle.
        const a = p * 1.256;
        const g = new THREE.CircleGeometry(0.12, 12);
        g.translate(cos(a) * 0.16, sin(a) * 0.16, 0);
        k.G(g, "#86b39c", { nobake: 0 });
      }
    }
  // number twelve. He's framed it in gold
  const t = paper(1100, 820, (g, a, b) => {
    g.fillStyle = "#fbf4e0";
    g.fillRect(0, 0, a, b);
    const c = g.createLinearGradient(0, 0, 0, b);
    hand(g, "12.", 150, 125, 130, "#8a8074");
    for (let i = 0; i < 3; i++) scrawl(g, 90, 280 + i * 92, [430, 470, 330][i], { s: 56, w: 9, n: i * 5 + 3 });
    scrawl(g, 90, 640, 300, { s: 56, w: 9, n: 9 });
    g.strokeStyle = "#5b4a42";
    g.lineWidth = 6;
    g.beginPath();
    g.moveTo(800, 470);
    g.bezierCurveTo(770, 560, 850, 610, 800, 760);
    g.stroke();
    // The inner circle is up and left of the balloon's middle, and that is where the highlight
    // falls. The string is already painted, so the balloon covers its top end.
    const q = g.createRadialGradient(750, 230, 20, 800, 290, 230);
    q.addColorStop(0, "#ff9a82");
    q.addColorStop(1, "#c9332a");
    g.fillStyle = q;
    g.beginPath();
    g.ellipse(800, 285, 160, 190, 0, 0, 7);
    g.fill();
    g.beginPath();
    g.moveTo(778, 490);
    g.lineTo(822, 490);
    g.lineTo(800, 462);
    g.fill();
  });
  const M = place(-0.05, 1.15, 0.1, 0, 0, 0.025);
  // 6.7 by 5.0 keeps the painting's ratio of 1100 to 820, so nothing is stretched.
  sheet(t, 6.7, 5.0, M.clone().multiply(place(0, 0, 0.12)), { n: 30, tint: "#ddd8cc" });
  const f = maker(M);
  // Makes one rail of the frame from half sizes a and b, with a narrower ridge blended on. The
  // floor of 0.12 keeps the ridge from vanishing on a thin rail; at 0.42 it is 0.24. The sine
  // product moves the surface in and out by up to 0.045 as ornament.
  const F = (x, y, a, b) =>
    f.A(
      (X, Y, Z) =>
        smin(0.1, rbox([x, y, 0.1], [a, b, 0.2], 0.12), rbox([x, y, 0.25], [max(0.12, a - 0.18), max(0.12, b - 0.18), 0.22], 0.12))(
          X,
          Y,
          Z,
        ) -
        0.045 * abs(sin(X * 4.2) * sin(Y * 4.2)),
      [x - a - 0.15, y - b - 0.15, -0.2],
      [x + a + 0.15, y + b + 0.15, 0.65],
      0.05,
      "#dca53a",
      { gloss: 0.9 },
    );
  // The rails' inner edges, at x 3.33 and y 2.43, overlap the sheet's at 3.35 and 2.5, so no wall
  // shows between them.
  F(0, 2.85, 3.9, 0.42);
  F(0, -2.85, 3.9, 0.42);
  F(-3.75, 0, 0.42, 3.2);
  F(3.75, 0, 0.42, 3.2);
  for (const x of [-3.75, 3.75]) for (const y of [-2.85, 2.85]) f.E(0.55, 0.55, 0.4, x, y, 0.3, "#e8b84a", { gloss: 1 });
  // the sofa, dusted, with a cushion that has been waiting
  K.blob(smin(0.3, rbox([0, -4.85, 1.5], [8, 1.35, 0.9], 0.7)), [-8.4, -6.6, 0.3], [8.4, -3.2, 2.8], 0.1, "#8a4a5c", { char: 1 });
  {
    // Modelled small and enlarged: 5.2 has to be the same in place and in maker.
    const k = maker(place(2.6, -3.85, 2.55, -0.15, -0.1, 0.22, 5.2), 5.2);
    // The product is largest in the middle and zero at the edges, which puffs the cushion up.
    // Without max, two negative factors beyond the corners would multiply into a new bulge.
    k.A(
      (X, Y, Z) =>
        rbox([0, 0, 0], [0.24, 0.22, 0.1], 0.1)(X, Y, Z) - 0.055 * max(0, 1 - (X / 0.24) ** 2) * max(0, 1 - (Y / 0.22) ** 2) + 0.015,
      [-0.33, -0.33, -0.2],
      [0.33, 0.33, 0.2],
      0.02,
      "#d9a548",
    );
  }
  light(0, -4, 5, 7, 13, "#ffc27a", 0.8);
  bake();
  return render(camera(w, h, 30, [0.5, 0.1, 18], [0.0, 0.0, 0], 0.02), w, h, { focus: 17.5, blur: 1, keep: 0.1 });
};

// Two lines scratched into a wall; the first is crossed out.
import {
  CAST,
  K,
  P,
  bake,
  camera,
  glow,
  hand,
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
  torch,
  torus,
} from "../kit/stage.js";

/**
 * Paints a scratched wall on a canvas, hangs it up as one large sheet, and sets a bunk, a blanket
 * and a hand with a glowing watch in front of it. The writing is only paint; the rest is modelled
 * and gets the watch's green light. The canvas keeps the sheet's proportions, 1400 by 1000 for
 * 12.6 by 9, so letters aren't stretched. torch() takes the result of render() and so comes last
 * of all.
 */
const { PI, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.75, 0.45, 0.4], k: 0.75, key: "#e6f0b8", s: 0.5, bg: "#14252d" });
  const t = paper(1400, 1000, (g, a, b) => {
    g.fillStyle = "#a9aa9a";
    g.fillRect(0, 0, a, b);
    // Seeding inside the painter gives the same stains on every run, whatever was drawn before.
    P.seed(5);
    for (let i = 0; i < 900; i++) {
      g.fillStyle = `rgba(${P.rnd() < 0.5 ? "225,224,208" : "96,98,90"},${P.rnd() * 0.16})`;
      const r = 4 + P.rnd() * 44;
      g.beginPath();
      // An end angle of 7 is more than a full turn, so the ellipse always closes.
      g.ellipse(P.rnd() * a, P.rnd() * b, r, r * 0.6, P.rnd() * 3, 0, 7);
      g.fill();
    }
    // scratched: dark groove, light edge. The numbers stand quite straight, and each has got its full stop
    const cut = (f) => {
      g.save();
      g.translate(3.5, 4);
      f("rgba(244,242,226,.85)");
      g.restore();
      f("#4b4a42");
    };
    for (const [n, y, l] of [
      ["1.", 350, 640],
      ["2.", 640, 430],
    ]) {
      cut((c) => {
        hand(g, n, 300, y, 270, c);
      });
      // y also serves as n, so the two lines get different strokes while both passes of cut() get
      // the same ones.
      cut((c) => scrawl(g, 470, y + 52, l, { s: 84, w: 12, n: y, c }));
    }
    // Crosses out the first line only. The stroke runs from 455 to 1140, a little past both ends
    // of the writing, which goes from 470 to 1110, and its middle is at that line's y, 350.
    cut((c) => {
      g.strokeStyle = c;
      g.lineWidth = 13;
      g.lineCap = "round";
      g.beginPath();
      g.moveTo(455, 372);
      g.lineTo(1140, 328);
      g.stroke();
    });
  });
  sheet(t, 12.6, 9, place(0, 0, 0), { n: 40, tint: "#cfcabc" });
  // the bunk above, a blanket hanging down
  K.blob((x, y, z) => rbox([0, 4.35, 1.2], [8, 0.5, 1.6], 0.1)(x, y, z), [-8.2, 3.6, -0.6], [8.2, 5, 3], 0.12, "#5b4a3f", { char: 1 });
  // The sine pushes the surface in and out by up to 0.1, which gives the folds. The cloth then
  // lies between about 2.08 and 2.52 in z, inside the given corners; deeper folds need more room
  // there.
  K.blob(
    (x, y, z) => rbox([3.9, 3.5, 2.3], [2.6, 1.0, 0.12], 0.1)(x, y, z) - 0.1 * sin(x * 3.2),
    [0.9, 2.2, 1.9],
    [6.8, 4.8, 2.8],
    0.07,
    "#7d6a76",
    { char: 1 },
  );
  // eleven minutes of light left on this watch
  palm(place(4.9, -4.3, 2.0, PI + 0.35, -0.15, 0.42, 1.6), 1.6, {
    skin: CAST.tully.skin,
    old: 1,
    curl: 0.32,
    thumb: 0.3,
    sleeve: "#8d9a9c",
    cuff: "#a3b0b1",
    flip: 0,
  });
  const k = maker(place(4.5, -3.3, 2.35, 0.3, -0.1, 0.42, 1.6), 1.6);
  k.A(torus([0, 0, -0.1], 0.33, 0.07, 0, [1.0, 1, 0.85]), [-0.5, -0.15, -0.6], [0.5, 0.15, 0.4], 0.025, "#5b3423");
  k.C(0.3, 0.3, 0.1, 0, 0.02, 0.24, "#d9a548", { rx: PI / 2, gloss: 0.8 });
  k.C(0.25, 0.25, 0.04, 0, 0.02, 0.3, "#d6f59a", { rx: PI / 2, emi: 1 });
  // Glow and light both sit near the dial, so they have to move with the watch.
  glow(4.4, -3.1, 3.2, 4.5, "200,245,130", 0.6);
  light(0, 3.5, -2.2, 2.6, 9, "#d6f08a", 1.8);
  bake();
  return torch(
    render(camera(w, h, 30, [0.3, -0.4, 14.8], [0.1, -0.15, 0], -0.04), w, h, { focus: 14.6, blur: 1, keep: 0.1 }),
    0.5,
    0.5,
    0.66,
    { in: "#fffbe6", mid: "#e6e2b0" },
  );
};

// The safe behind the ship, half of its ducks scratched off.
import {
  CAST,
  bake,
  box,
  camera,
  duck,
  hand,
  lamp,
  light,
  maker,
  mix,
  palm,
  paper,
  place,
  rbox,
  render,
  sheet,
  smin,
} from "../kit/stage.js";

const { PI, max, sin } = Math;

/**
 * The scene is built outwards from the wall: stripes and patch, the safe with its ducks and keys,
 * then the picture and the hand that moves it. bake and render have to come after all of that.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.55, 0.65], k: 0.8, bg: "#27434a" });
  const W = "#8a4a5c";
  box(16, 12, 0.4, 0, 0, -0.25, W, { seg: 0.08 });
  // The wall's face is at z -0.05 and the stripes come forward to -0.02, so the pale patch at
  // -0.012 lies over both.
  for (let i = -9; i < 10; i++) box(0.1, 12, 0.04, i * 0.85, 0, -0.04, mix(W, 0.12), { noocc: 1, r: 0.01, seg: 0.6 });
  // a paler patch where the painting has hung for years
  sheet(
    paper(512, 400, (g, a, b) => {
      g.fillStyle = "rgba(226,150,150,.42)";
      g.fillRect(0, 0, a, b);
    }),
    6.9,
    5.2,
    place(-0.75, -0.05, -0.012),
    { n: 30 },
  );
  // Parts made through k are measured from this corner of the scene, but the stickers and digits
  // are placed in world coordinates and repeat -0.9 and -0.35 themselves. Moving the safe means
  // changing those too.
  const k = maker(place(-0.9, -0.35, 0));
  k.A(rbox([0, 0, -0.02], [2.0, 1.9, 0.22], 0.16), [-2.2, -2.1, -0.3], [2.2, 2.1, 0.35], 0.04, "#6d7f86", { gloss: 0.4 });
  // The door is smaller than the body but comes forward to 0.32 against its 0.2, which leaves a
  // frame round it; the stickers at 0.335 lie just in front.
  k.A(rbox([0, 0, 0.2], [1.72, 1.62, 0.12], 0.1), [-1.9, -1.8, 0], [1.9, 1.8, 0.4], 0.035, "#93a6a8", { gloss: 0.45 });
  for (const y of [-1, 1]) k.C(0.1, 0.1, 0.5, -1.86, y, 0.2, "#d9a548", { gloss: 0.6 });
  // the ducks: a sticker each, half of them scratched
  for (let i = 0; i < 5; i++)
    sheet(duck(i), 0.68, 0.59, place(-0.9 - 1.24 + i * 0.62, 0.78, 0.335, 0, 0, [0.1, -0.08, 0.14, -0.12, 0.05][i]), { n: 2 });
  // keypad and handle
  k.A(rbox([-0.35, -0.52, 0.34], [0.72, 0.78, 0.08], 0.07), [-1.2, -1.4, 0.2], [0.5, 0.4, 0.5], 0.025, "#26383b");
  for (let i = 0; i < 9; i++) {
    // The remainder gives the column and the whole part of i / 3 the row, counted from the top: i
    // 5, the key with the 6, lands at x 0.07, y -0.52.
    const x = -0.35 + ((i % 3) - 1) * 0.42,
      y = -0.52 + (1 - Math.floor(i / 3)) * 0.45;
    k.A(rbox([x, y, 0.45], [0.16, 0.17, 0.07], 0.05), [x - 0.25, y - 0.25, 0.3], [x + 0.25, y + 0.25, 0.6], 0.018, "#efe3cb", {
      gloss: 0.3,
    });
    // The key's face is at 0.52, so the digit at 0.526 stays visible on it.
    sheet(
      paper(96, 96, (g) => hand(g, String(i + 1), 48, 50, 92, "#33282a")),
      0.26,
      0.26,
      place(-0.9 + x, -0.35 + y, 0.526),
      { n: 1 },
    );
  }
  k.C(0.3, 0.3, 0.16, 1.05, -0.5, 0.36, "#d9a548", { rx: PI / 2, gloss: 0.7 });
  // The bar shares its centre with the round hub and sits further forward, so it crosses in front
  // of it.
  k.B(0.16, 0.95, 0.12, 1.05, -0.5, 0.5, "#d9a548", { rz: 0.5, gloss: 0.7, r: 0.05 });
  // the ship, a storm that looks like a Sunday, pushed aside by a hand
  const pic = paper(900, 660, (g, a, b) => {
    g.fillStyle = "#c99a5c";
    g.fillRect(0, 0, a, b);
    g.fillStyle = "#e0b97a";
    g.beginPath();
    g.ellipse(a * 0.7, b * 0.24, 190, 60, 0, 0, 7);
    g.fill();
    for (let l = 0; l < 5; l++) {
      // Five waves from back to front, each about 63 pixels lower and darker, so every new one
      // covers the foot of the one before.
      g.fillStyle = ["#9a6b3a", "#8a5a30", "#7a4d28", "#6b4222", "#5b371c"][l];
      g.beginPath();
      g.moveTo(0, b);
      // The outline starts at the bottom left and ends at the bottom right, and fill closes it, so
      // the whole area below the crest is painted.
      for (let x = 0; x <= a; x += 10) g.lineTo(x, b * (0.56 + l * 0.095) + sin(x * 0.013 + l * 1.7) * 24);
      g.lineTo(a, b);
      g.fill();
      // The ship follows the second wave so that its hull lies over that water; painted any
      // earlier, the wave would hide its lower part.
      if (l === 1) {
        // The save and the restore below keep the ship's shift and tilt away from the waves that
        // are still to come.
        g.save();
        g.translate(a * 0.45, b * 0.58);
        g.rotate(-0.1);
        g.fillStyle = "#3a241a";
        g.beginPath();
        g.moveTo(-170, 0);
        g.lineTo(170, 0);
        g.lineTo(120, 72);
        g.lineTo(-125, 72);
        g.fill();
        g.fillRect(-8, -230, 14, 235);
        g.fillStyle = "#f3e6cd";
        g.beginPath();
        g.moveTo(14, -220);
        g.quadraticCurveTo(150, -130, 130, -22);
        g.lineTo(14, -22);
        g.fill();
        g.beginPath();
        g.moveTo(-16, -200);
        g.quadraticCurveTo(-120, -110, -130, -22);
        g.lineTo(-16, -22);
        g.fill();
        g.fillStyle = "#c9573a";
        g.fillRect(0, -262, 64, 30);
        g.restore();
      }
    }
  });
  // Picture, backing and frame hang on this one matrix, so a change here moves all of them. The
  // hand below is placed separately.
  const M = place(3.55, 2.15, 0.5, -0.2, -0.06, -0.62),
    f = maker(M);
  // The canvas lies at 0.06, in front of the backing board, whose face is at 0.03.
  sheet(pic, 5.4, 4.0, M.clone().multiply(place(0, 0, 0.06)), { n: 20 });
  f.B(5.5, 4.1, 0.1, 0, 0, -0.02, "#5b3a2a", { seg: 0.3 });
  // Each row gives a bar's centre and half sizes. The inner edges lie at 2.55 and 1.9 while the
  // picture reaches 2.7 and 2.0, so the frame overlaps it and leaves no gap.
  for (const [x, y, a, b] of [
    [0, 2.15, 2.95, 0.25],
    [0, -2.15, 2.95, 0.25],
    [-2.8, 0, 0.25, 2.35],
    [2.8, 0, 0.25, 2.35],
  ])
    f.A(
      smin(0.06, rbox([x, y, 0.1], [a, b, 0.16], 0.1), rbox([x, y, 0.2], [max(0.08, a - 0.12), max(0.08, b - 0.12), 0.18], 0.08)),
      [x - a - 0.1, y - b - 0.1, -0.2],
      [x + a + 0.1, y + b + 0.1, 0.5],
      0.05,
      "#d9a548",
      { gloss: 0.7 },
    );
  palm(place(3.25, -2.55, 0.95, 0.1, -0.25, 0.1, 1.5), 1.5, {
    skin: CAST.you.skin,
    curl: [0.35, 0.35, 0.38, 0.42],
    thumb: 0.35,
    sleeve: "#f3ead9",
    flip: 1,
  });
  light(0, -3, 3, 4, 8, "#ffc27a", 0.8);
  bake();
  return render(camera(w, h, 30, [0.5, 0.35, 12.4], [0.28, -0.05, 0], -0.03), w, h, { focus: 12.2, blur: 1.2, keep: 0.08 });
};

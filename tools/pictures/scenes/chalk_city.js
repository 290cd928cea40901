// The city in chalk, everybody in their place.
import { HOLD, K, P, bake, camera, extra, lamp, lantern, light, paper, person, place, render, sheet } from "../kit/stage.js";

const { PI, sin } = Math;

/**
 * The town is first painted on a flat canvas and then laid out as ground, and the figures are
 * placed by the same pixel coordinates. Moving something in the drawing therefore means moving its
 * person in the lists further down.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.7, 0.45], k: 0.62, key: "#ffe0b8", sky: "#8f9fb9", s: 0.5, gnd: "#4a4048", bg: "#1d2530" });
  // it isn't a list. It looks like a town
  const t = paper(1500, 1150, (g, a, b) => {
    g.fillStyle = "#36343a";
    g.fillRect(0, 0, a, b);
    P.seed(3);
    // Blots of faint light and dark make the slate uneven. Each one takes five draws from the
    // seeded generator, so the pattern is the same every time.
    for (let i = 0; i < 1400; i++) {
      g.fillStyle = `rgba(${P.rnd() < 0.5 ? "120,116,122" : "20,18,22"},${P.rnd() * 0.25})`;
      const r = 3 + P.rnd() * 22;
      g.beginPath();
      g.arc(P.rnd() * a, P.rnd() * b, r, 0, 7);
      g.fill();
    }
    // Strokes one path three times, each with other dashes and shifted by a few pixels, so the
    // gaps fall in different places and the line looks like chalk. Where all three overlap, the
    // cover is 1 - 0.38 cubed, about 0.95. Since f runs three times, it should only add to the
    // path: a beginPath() inside it would throw away what came before.
    const ch = (w1, c, f) => {
      g.lineCap = "round";
      g.lineJoin = "round";
      for (let i = 0; i < 3; i++) {
        g.strokeStyle = c;
        g.globalAlpha = 0.62;
        g.lineWidth = w1;
        g.setLineDash([40 + i * 23, 3 + i * 2]);
        g.save();
        g.translate((i - 1) * 2.5, (i % 2) * 2.5);
        g.beginPath();
        f();
        g.stroke();
        g.restore();
      }
      // restore() undoes only the shift, because dashes and alpha are set before save(). They are
      // put back by hand here so later drawing is solid.
      g.setLineDash([]);
      g.globalAlpha = 1;
    };
    const W = "#f7f3e8";
    ch(9, "#8fd0e6", () => {
      // The same curve twice, 74 pixels apart, gives the river its two banks.
      for (const o of [0, 74]) {
        g.moveTo(-20, b * 0.6 + o);
        g.bezierCurveTo(a * 0.25, b * 0.48 + o, a * 0.4, b * 0.84 + o, a * 0.62, b * 0.72 + o);
        g.bezierCurveTo(a * 0.8, b * 0.62 + o, a * 0.9, b * 0.7 + o, a + 20, b * 0.6 + o);
      }
    });
    for (let i = 0; i < 7; i++)
      ch(6, "#8fd0e6", () => {
        const x = 90 + i * 205,
          y = b * (0.62 + 0.07 * sin(i * 1.25 + 0.2));
        g.moveTo(x, y + 30);
        g.quadraticCurveTo(x + 14, y + 16, x + 28, y + 30);
        g.quadraticCurveTo(x + 42, y + 44, x + 56, y + 30);
      });
    // Two rails at 690 and 802 cross the river as a bridge.
    ch(10, W, () => {
      g.moveTo(a * 0.46, b * 0.62);
      g.lineTo(a * 0.46, b * 0.92);
      g.moveTo(a * 0.535, b * 0.62);
      g.lineTo(a * 0.535, b * 0.92);
    });
    // The point x, y is the middle of the walls, s is the width, and r adds a pitched roof. The
    // door ends at 0.42 * s below the middle, exactly where the wall does.
    const house = (x, y, s, r) =>
      ch(8, W, () => {
        g.rect(x - s / 2, y - s * 0.42, s, s * 0.84);
        if (r) {
          g.moveTo(x - s / 2, y - s * 0.42);
          g.lineTo(x, y - s * 0.9);
          g.lineTo(x + s / 2, y - s * 0.42);
        }
        g.rect(x - s * 0.1, y + s * 0.08, s * 0.2, s * 0.34);
      });
    [
      [150, 170, 130, 1],
      [360, 150, 110, 0],
      [545, 190, 120, 1],
      [880, 150, 140, 1],
      [1085, 190, 110, 0],
      [1290, 160, 130, 1],
      [170, 430, 110, 1],
      [400, 420, 130, 0],
      [1140, 440, 120, 1],
      [1350, 430, 110, 0],
      [170, 1010, 130, 1],
      [420, 1000, 110, 1],
      [1010, 1020, 130, 0],
      [1240, 1000, 120, 1],
    ].forEach((v) => house(...v));
    ch(8, W, () => {
      for (const y of [300, 545]) {
        g.moveTo(30, y);
        g.lineTo(a - 30, y - 6);
      }
      for (const x of [255, 700, 1210]) {
        g.moveTo(x, 40);
        // y0 is declared further down, which works because function declarations are hoisted. It
        // ignores its argument, so each side street ends at the lower main street, 545.
        g.lineTo(x, y0(x));
      }
    });
    function y0() {
      return 545;
    }
    // somebody has drawn the bakery
    ch(10, "#f2c22e", () => {
      g.rect(720, 345, 170, 130);
      // An ellipse starts at its right-hand end, here 865, and is joined to the current point.
      // Starting from 745, the left end, draws a line through the middle of the loaf.
      g.moveTo(745, 318);
      g.ellipse(805, 318, 60, 24, 0, 0, 7);
      g.moveTo(780, 305);
      g.lineTo(792, 328);
      g.moveTo(806, 300);
      g.lineTo(816, 326);
    });
    ch(9, "#f08a7a", () => {
      g.moveTo(930, 470);
      g.lineTo(930, 330);
      g.rect(915, 340, 30, 120);
    });
  });
  // 1500 pixels over 7.8 and 1150 over 5.98 are both about 192 per unit, so the drawing isn't
  // stretched. X relies on these same four numbers.
  sheet(t, 7.8, 5.98, place(0, 0, 0, 0, -PI / 2), { n: 90 });
  K.addOcc((x, y, z) => y + 0.02, [0, 0, 0], 30);
  // on every place in it stands the person who lives there
  const X = (u, v) => [(u / 1500 - 0.5) * 7.8, (v / 1150 - 0.5) * 5.98];
  // The first fourteen entries follow the order of the houses, each 65 to 90 pixels further down
  // so that people stand before their doors; the last two stand either side of the bakery. For
  // example, (150, 260) becomes x = -3.12 and z = -1.64.
  [
    [150, 260],
    [360, 235],
    [560, 275],
    [880, 250],
    [1085, 270],
    [1290, 250],
    [170, 510],
    [400, 500],
    [1140, 520],
    [1350, 505],
    [170, 1085],
    [420, 1075],
    [1010, 1095],
    [1240, 1080],
    [620, 400],
    [1000, 400],
  ].forEach(([u, v], i) => {
    const [x, z] = X(u, v);
    // Of every four people, the second raises an arm and the fourth takes the HOLD pose. The
    // others spread an empty object and keep only the head tilt.
    extra(i * 5 + 2, {
      pos: [x, 0, z],
      yaw: sin(i * 2) * 0.7,
      scale: 0.4,
      q: 0.022,
      hq: 0.014,
      face: { smile: 0.9, gaze: [0, 0.4] },
      pose: {
        hp: -0.4,
        ...(i % 4 === 1
          ? {
              ra: [
                [-0.6, 0.3, 0.2],
                [-0.2, 1, 0.1],
              ],
            }
          : i % 4 === 3
            ? HOLD
            : {}),
      },
    });
  });
  // Pixel 500 is just below the bakery's front wall, which ends at 475, so these two stand outside
  // it.
  const [px, pz] = X(806, 500);
  person("pim", { pos: [px - 0.12, 0, pz + 0.02], scale: 0.42, q: 0.014, hq: 0.01, face: { smile: 0.8 }, pose: { hp: -0.35 } });
  person("razor", { pos: [px + 0.42, 0, pz + 0.02], scale: 0.42, q: 0.014, hq: 0.01, face: { smile: 0.5 }, pose: { hp: -0.35 } });
  // This point is on the bridge, between its rails and about halfway along.
  const [qx, qz] = X(750, 880);
  person("you", {
    pos: [qx, 0, qz],
    yaw: 0.2,
    scale: 0.42,
    q: 0.014,
    hq: 0.01,
    pose: {
      hp: -0.3,
      ll: [
        [0.06, -1, 0.3],
        [0.02, -1, -0.1],
      ],
      rl: [
        [-0.06, -1, -0.25],
        [-0.02, -1, -0.4],
      ],
    },
  });
  lantern(place(-2.9, 0.45, 1.75, 0, 0, 0, 0.9), 0.9, 0, { r: 4.6, k: 1.7 });
  // The lantern was handed 0, so these lights go on with 1 and 2.
  light(1, 2.5, 2.2, 0.6, 5, "#ffc98a", 1.3);
  light(2, 0, 2.6, -1.5, 4.5, "#ffc98a", 1.0);
  bake();
  return render(camera(w, h, 33, [0.1, 6.1, 6.0], [0, 0, 0.12], -0.03), w, h, { focus: 8.4, blur: 0.5, keep: 0.2 });
};

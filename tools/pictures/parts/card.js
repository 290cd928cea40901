/*
 * Paints a crayon drawing on a 2D canvas context of a by b pixels: grass and a sun with rays, then
 * a red car for kind 1 or two hearts for any other kind. Each shape is a path callback that wax
 * strokes, and fill builds its scribble on wax too. The shared generator P is seeded from kind
 * first, so a kind comes out the same each time as long as the order of strokes stays.
 */
import { P } from "../kit/stage.js";

const { PI, cos, sin } = Math;

export const card = (g, a, b, kind) => {
  g.fillStyle = "#fbf2da";
  g.fillRect(0, 0, a, b);
  P.seed(kind * 7 + 3);
  const wax = (c, w1, f) => {
    g.strokeStyle = c;
    g.lineWidth = w1;
    g.lineCap = "round";
    g.lineJoin = "round";
    // Three see-through passes, each shifted by up to 3.5 pixels, give the waxy edge. The callback
    // runs anew in each pass, so random points inside it differ between passes.
    for (let i = 0; i < 3; i++) {
      g.save();
      g.translate((P.rnd() - 0.5) * 7, (P.rnd() - 0.5) * 7);
      g.globalAlpha = 0.75;
      g.beginPath();
      f();
      g.stroke();
      g.restore();
    }
  };
  // A zigzag between y0 and y1 in steps of 13, the same as the line width, so that it covers most
  // of the area.
  const fill = (c, x0, x1, y0, y1) =>
    wax(c, 13, () => {
      g.moveTo(x0, y0);
      for (let x = x0, i = 0; x < x1; x += 13, i++) g.lineTo(x, i % 2 ? y0 + P.rnd() * 10 : y1 - P.rnd() * 10);
    });
  wax("#5d9a4a", 12, () => {
    g.moveTo(40, b * 0.82);
    for (let x = 40; x < a - 40; x += 26) g.lineTo(x, b * 0.82 + (x % 52 ? -26 : 0));
  });
  wax("#f2b52e", 13, () => {
    g.arc(a * 0.85, b * 0.18, 46, 0, 7);
  });
  for (let i = 0; i < 8; i++)
    wax("#f2b52e", 9, () => {
      // Eight rays 45 degrees apart, from 64 to 96 pixels out, which clears the sun's radius of
      // 46.
      const t = (i * PI) / 4;
      g.moveTo(a * 0.85 + cos(t) * 64, b * 0.18 + sin(t) * 64);
      g.lineTo(a * 0.85 + cos(t) * 96, b * 0.18 + sin(t) * 96);
    });
  if (kind === 1) {
    fill("#d8332a", a * 0.2, a * 0.76, b * 0.5, b * 0.7);
    fill("#d8332a", a * 0.34, a * 0.6, b * 0.34, b * 0.5);
    wax("#a8221c", 13, () => {
      g.moveTo(a * 0.19, b * 0.7);
      g.lineTo(a * 0.19, b * 0.5);
      g.lineTo(a * 0.33, b * 0.5);
      g.lineTo(a * 0.38, b * 0.32);
      g.lineTo(a * 0.58, b * 0.32);
      g.lineTo(a * 0.64, b * 0.5);
      g.lineTo(a * 0.78, b * 0.52);
      g.lineTo(a * 0.78, b * 0.7);
      g.closePath();
    });
    for (const x of [0.32, 0.65]) wax("#2a2a2c", 18, () => g.arc(a * x, b * 0.72, 40, 0, 7));
    wax("#5fa0c0", 9, () => g.rect(a * 0.41, b * 0.365, a * 0.15, b * 0.1));
  } else {
    const h = (x, y, s, c) =>
      wax(c, 12, () => {
        g.moveTo(x, y + s);
        g.bezierCurveTo(x - s * 1.7, y - s * 0.2, x - s * 0.7, y - s * 1.2, x, y - s * 0.3);
        g.bezierCurveTo(x + s * 0.7, y - s * 1.2, x + s * 1.7, y - s * 0.2, x, y + s);
      });
    h(a * 0.5, b * 0.5, 130, "#d8332a");
    h(a * 0.24, b * 0.35, 50, "#d87a9a");
  }
};

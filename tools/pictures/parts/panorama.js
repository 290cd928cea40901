/*
 * Paints a city backdrop into a 1600 by 700 texture, from back to front: a sky gradient, four rows
 * of houses with lit windows, then a river over them. The shared generator is seeded first, so the
 * same options give the same city.
 */
import { P, paper } from "../kit/stage.js";

export const panorama = (o = {}) =>
  paper(1600, 700, (g, a, b) => {
    const q = g.createLinearGradient(0, 0, 0, b);
    q.addColorStop(0, o.top || "#8fc0cc");
    q.addColorStop(0.5, o.low || "#f6dcae");
    g.fillStyle = q;
    g.fillRect(0, 0, a, b);
    P.seed(o.seed || 14);
    for (let l = 0; l < 4; l++) {
      const c = (o.c || ["#b9b6a6", "#a08f86", "#8a7a78", "#6f6f72"])[l];
      for (let x = -20; x < a;) {
        const ww = 24 + P.rnd() * 46,
          hh = 30 + P.rnd() * (l < 2 ? 120 : 80);
        // Each row stands a tenth of the height lower than the one before and is painted over it,
        // so later rows look nearer.
        const y = b * (0.5 + l * 0.1);
        g.fillStyle = c;
        g.fillRect(x, y - hh, ww, b);
        // o.lit is the number of windows per house; ?? lets 0 turn them all off.
        for (let i = 0; i < (o.lit ?? 2); i++) {
          g.fillStyle = "rgba(255,224,150,.85)";
          g.fillRect(x + 4 + P.rnd() * (ww - 12), y - hh + 8 + P.rnd() * 60, 6, 8);
        }
        x += ww + 2 + P.rnd() * 8;
      }
    }
    g.fillStyle = o.river || "#a9d0d0";
    g.beginPath();
    g.moveTo(a * 0.2, b);
    g.bezierCurveTo(a * 0.34, b * 0.82, a * 0.5, b * 0.86, a * 0.62, b * 0.74);
    g.bezierCurveTo(a * 0.68, b * 0.68, a * 0.8, b * 0.7, a, b * 0.62);
    g.lineTo(a, b * 0.66);
    g.bezierCurveTo(a * 0.8, b * 0.75, a * 0.72, b * 0.74, a * 0.67, b * 0.8);
    g.bezierCurveTo(a * 0.56, b * 0.94, a * 0.42, b * 0.92, a * 0.36, b);
    g.fill();
  });

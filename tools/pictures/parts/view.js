/*
 * Makes a painter for an 800 by 420 backdrop: a vertical gradient, then the optional draw on top.
 */
import { paper } from "../kit/stage.js";

export const view =
  (o = {}) =>
  (r) =>
    paper(800, 420, (g, a, b) => {
      const q = g.createLinearGradient(0, 0, 0, b);
      // Stops are spaced by i / (length - 1), so o.c needs at least two colours.
      (o.c || ["#16262f", "#34485c", "#6a5568"]).forEach((c, i, l) => q.addColorStop(i / (l.length - 1), c));
      g.fillStyle = q;
      g.fillRect(0, 0, a, b);
      o.draw?.(g, a, b, r);
    });

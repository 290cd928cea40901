/*
 * Repaints a finished mesh's vertex colours in two alternating bands.
 */
import { hex } from "../kit/stage.js";

export const stripes = (m, k, a = "#2f7f82", b = "#f3ead9") => {
  const p = m.geometry.attributes.position.array,
    c = m.geometry.attributes.color.array,
    q = [hex(a), hex(b)];
  for (let i = 0; i < p.length; i += 3) {
    // The second modulo handles negatives: -0.25 becomes 0.75 and picks b.
    const t = q[((k(p[i], p[i + 1], p[i + 2]) % 1) + 1) % 1 < 0.5 ? 0 : 1];
    c[i] = t[0];
    c[i + 1] = t[1];
    c[i + 2] = t[2];
  }
};

/*
 * Builds a fir from a plain trunk and a crown of four blended cones; the trunk is scaled by hand
 * with s, the crown through a maker's matrix, so both must use the same s.
 */
import { cone, cyl, hex, maker, place, smin } from "../kit/stage.js";

const { sin } = Math;

export const fir = (x, y, z, s, snowy = 1) => {
  cyl(0.07 * s, 0.05 * s, 0.5 * s, x, y + 0.25 * s, z, "#4a3a34", { noocc: 1 });
  const k = maker(place(x, y, z, x * 3, 0, 0, s), s);
  // Each tier starts 0.42 higher and is 0.13 narrower than the last, from radius 0.62 to 0.23.
  // Snow takes half of every 1 / 2.3 of height, above 0.5 only.
  k.A(
    smin(0.05, ...[0, 1, 2, 3].map((i) => cone([0, 0.45 + i * 0.42, 0], [0, 0.95 + i * 0.45, 0], 0.62 - i * 0.13, 0.05))),
    [-0.75, -0.15, -0.75],
    [0.75, 2.5, 0.75],
    0.07,
    "#3d5f58",
    { cf: (X, Y, Z) => hex(snowy && (Y * 2.3 + 0.1 * sin(X * 9 + Z * 7)) % 1 < 0.5 && Y > 0.5 ? "#dfe8ea" : "#3d5f58") },
  );
};

/*
 * Models the underside of a foot as one blended solid, with five toes and a leg stub, in the space
 * of matrix M. On request it sticks a painted comma on the sole. The maker is returned, so a
 * caller can add parts in the same space.
 */
import { cone, ell, hex, maker, mix, paper, place, sheet, smin } from "../kit/stage.js";

const { sin } = Math;

export const soles = (M, s, o = {}) => {
  const k = maker(M, s),
    sk = o.skin || "#e0ab8a";
  // Toe 0 is the big one at x -0.175; toe 4 ends the row at x 0.182 and sits an extra 0.05 lower.
  k.A(
    smin(
      0.035,
      ell([0, 0, 0], [0.2, 0.34, 0.1]),
      ell([0.02, 0.28, 0.0], [0.235, 0.2, 0.11]),
      ell([-0.01, -0.24, 0], [0.15, 0.15, 0.11]),
      ...[0, 1, 2, 3, 4].map((i) =>
        ell(
          [
            -0.17 + i * 0.088 + (i === 0 ? -0.005 : 0),
            0.5 + 0.035 * sin(i * 0.9 + 0.4) - (i === 4 ? 0.05 : 0) + (i === 0 ? -0.01 : 0),
            0.03,
          ],
          i === 0 ? [0.068, 0.085, 0.07] : [0.045, 0.058, 0.055],
        ),
      ),
      cone([0, -0.22, -0.05], [0, -0.3, -0.8], 0.15, 0.2),
    ),
    [-0.4, -0.6, -1.0],
    [0.4, 0.72, 0.25],
    0.0155,
    sk,
    { cf: (x, y, z) => hex(z > 0.03 ? mix(sk, 0.3, "#e88a7a") : sk) },
  );
  if (o.comma)
    sheet(
      paper(120, 160, (g) => {
        g.fillStyle = "#2a55b8";
        g.beginPath();
        // The end angle 7 is more than 2 PI, which closes the circle.
        g.arc(60, 58, 30, 0, 7);
        g.fill();
        g.beginPath();
        g.moveTo(88, 62);
        g.quadraticCurveTo(88, 120, 34, 140);
        g.quadraticCurveTo(66, 106, 62, 80);
        g.fill();
      }),
      0.2,
      0.27,
      M.clone().multiply(place(0.0, 0.02, 0.115)),
      { n: 3, order: 3 },
    );
  return k;
};

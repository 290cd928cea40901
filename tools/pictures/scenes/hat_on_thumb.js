// Somebody who's coming along.
import {
  K,
  P,
  THREE,
  bake,
  box,
  camera,
  cone,
  ell,
  knit,
  light,
  maker,
  palm,
  paper,
  place,
  rbox,
  render,
  sheet,
  smin,
} from "../kit/stage.js";
import { TINY } from "../parts/tiny.js";
import { TOBY } from "../parts/toby.js";
import { day } from "../parts/late_day.js";

const { PI } = Math;

export default async (w, h) => {
  day({ k: 0.8 });
  {
    // The painted view outside, with y running down. The horizon is at 0.55 of the height, 495 px
    // of 900, and the gradient's last stop sits there too, so the warmest colour meets the land.
    // The fills below the horizon cover the rest of the gradient.
    const g = paper(1400, 900, (c, a, b) => {
      const q = c.createLinearGradient(0, 0, 0, b);
      q.addColorStop(0, "#9fc4cc");
      q.addColorStop(0.55, "#f3dcae");
      c.fillStyle = q;
      c.fillRect(0, 0, a, b);
      c.fillStyle = "#8fae9a";
      c.fillRect(0, b * 0.55, a, b);
      c.fillStyle = "#7fb0b8";
      c.beginPath();
      c.moveTo(a * 0.55, b * 0.55);
      c.lineTo(a, b * 0.6);
      c.lineTo(a, b * 0.86);
      c.fill();
      c.fillStyle = "#8a8f8e";
      c.beginPath();
      c.moveTo(a * 0.5, b * 0.55);
      c.lineTo(a * 0.16, b);
      c.lineTo(a * 0.74, b);
      c.fill();
      P.seed(5);
      for (let i = 0; i < 11; i++) {
        // Trees come in two rows. The first six go left from 0.42 of the width to -0.03, partly
        // off the canvas, and the other five go right from 0.54 to 0.94. Sizes start again at 40
        // for the second row and grow by 26 a step, so trees get bigger away from the road.
        const x = i < 6 ? a * (0.42 - i * 0.09) : a * (0.54 + (i - 6) * 0.1),
          s = (i < 6 ? i : i - 6) * 26 + 40;
        c.fillStyle = i % 2 ? "#5f8a63" : "#6f9a6a";
        c.beginPath();
        // The end angle 7 is more than a full turn, which closes the ellipse. Its centre is 0.6 s
        // above the horizon and its half height is s, so 0.4 s dips below the line and no tree
        // floats.
        c.ellipse(x, b * 0.55 - s * 0.6, s * 0.7, s, 0, 0, 7);
        c.fill();
      }
    });
    sheet(g, 34, 22, place(0, 3, -14), { n: 2, emi: 0.85 });
  }
  // the dashboard of a car that he once drove
  K.blob(
    smin(0.4, rbox([0, -5.4, -3.4], [13, 1.7, 1.9], 0.7), rbox([0, -3.95, -4], [13, 0.3, 1.5], 0.28)),
    [-10, -7.4, -6.4],
    [10, -3.3, -1],
    0.14,
    "#7a3f26",
    { char: 1, gloss: 0.6 },
  );
  // One post on each side; the factor q mirrors both the position and the tilt.
  for (const q of [-1, 1]) box(0.9, 16, 0.7, q * 8.4, 3.5, -4.6, "#efe0c6", { rz: q * 0.16, r: 0.2, seg: 0.5 });
  // somebody who's coming along
  const A = place(0.3, -4.4, 0.2, -PI / 2 + 0.38, 0, 0, 2.5);
  palm(A, 2.5, { skin: TOBY, old: 1, curl: 0.9, thumb: 0, q: 0.018, sleeve: "#6b7a72", cuff: "#c9a87a", nails: "#e6b99a" });
  // A point in the hand's own space, carried into the world through A. Thumb and hat are both
  // placed from t, so they follow when A changes.
  const t = new THREE.Vector3(0.72, 1.02, 0.12).applyMatrix4(A);
  // No rotation here, so this thumb stands upright however the hand itself is turned.
  const T0 = maker(place(t.x, t.y - 0.3, t.z, 0.0, 0, 0, 1));
  // A tapered shaft blended into a rounded tip. The two corner points must enclose it: the tip
  // ends at 0.62 + 0.34 = 0.96, under the limit of 1.1.
  T0.A(
    smin(0.12, cone([0, -1.1, 0], [0, 0.45, 0], 0.42, 0.36), ell([0, 0.62, 0], [0.37, 0.34, 0.35])),
    [-0.7, -1.6, -0.7],
    [0.7, 1.1, 0.7],
    0.028,
    TOBY,
  );
  // The stretch is multiplied in last, so it acts along the hat's own height before the tilt and
  // doesn't skew it. The origin is 0.28 above t while the thumb's tip reaches 0.66 above it, which
  // puts the tip inside the hat.
  const M = place(t.x, t.y + 0.28, t.z, 0.0, -0.05, 0.1, 0.95).multiply(new THREE.Matrix4().makeScale(1, 1.25, 1));
  knit(M, 0.95, TINY);
  light(0, -3, 3, 6, 11, "#ffd9a0", 0.7);
  bake();
  return render(camera(w, h, 22, [0.3, 0.1, 14.6], [0.75, -1.7, 0], -0.04), w, h, { focus: 13.9, blur: 1.5, keep: 0.09 });
};

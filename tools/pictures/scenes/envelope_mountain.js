// Lamb's head looks out of eleven thousand envelopes.
import { HOLD, K, P, THREE, bake, box, camera, envelope, grille, inmate, lamp, paper, person, place, render, sheet } from "../kit/stage.js";

const { PI, cos, sin } = Math;

/**
 * The height function f shapes everything here: it gives the solid heap its surface and tells each
 * loose sheet where to lie and how to lean. Lamb and the two inmates are placed by hand, so
 * changing f means checking them too.
 */
export default async (w, h) => {
  lamp({ L: [-0.4, 0.75, 0.5], k: 0.66, s: 0.46, bg: "#33424a" });
  box(14, 0.1, 10, 0, -0.05, 0, "#8a8f86", { seg: 0.15 });
  box(14, 5, 0.15, 0, 2.5, -2.6, "#8fa09a", { seg: 0.2 });
  for (const x of [-2.4, 2.4]) grille(x, 2.9, -2.5);
  // eleven thousand, all of them with a little window
  const f = (x, z) =>
    2.15 * Math.exp(-((x / 1.75) ** 2) - ((z + 0.55) / 1.3) ** 2) + 0.25 * Math.exp(-((x - 1.7) ** 2 + (z - 0.4) ** 2) / 0.5);
  // Adding 0.05 keeps the solid heap just below f, so the sheets lie on top of it. The height
  // difference overstates the true distance on slopes; the main hump reaches a slope of about 1.4,
  // which calls for a factor of at most 0.58, and 0.45 stays under that.
  K.blob((x, y, z) => (y - f(x, z) + 0.05) * 0.45, [-3.4, -0.05, -2.4], [3.4, 2.4, 1.9], 0.07, "#d9bd8c", { char: 1 });
  const tex = [0, 1, 2].map((i) =>
    paper(220, 140, (g, a, b) => {
      g.fillStyle = ["#f3e6cd", "#e8d3a8", "#efe0c0"][i];
      g.fillRect(0, 0, a, b);
      g.strokeStyle = "rgba(120,80,40,.55)";
      g.lineWidth = 5;
      g.strokeRect(3, 3, a - 6, b - 6);
      // The first two textures get a window, the third the two lines of a flap.
      if (i < 2) {
        g.fillStyle = "#9cc4c0";
        g.beginPath();
        g.roundRect(a * 0.1, b * 0.42, a * 0.48, b * 0.36, 9);
        g.fill();
        g.stroke();
      } else {
        g.beginPath();
        g.moveTo(0, 0);
        g.lineTo(a / 2, b * 0.6);
        g.lineTo(a, 0);
        g.stroke();
      }
    }),
  );
  P.seed(12);
  for (let i = 0; i < 620; i++) {
    // The square root spreads the points evenly over the ellipse; without it they would crowd in
    // the middle.
    const a = P.rnd() * 6.28,
      q = Math.sqrt(P.rnd()),
      x = cos(a) * q * 2.9,
      z = -0.4 + sin(a) * q * 1.9 + 0.2;
    // Points at the back of the heap, away from the camera, are dropped, so 620 is the number of
    // tries and not of sheets.
    if (z < -1.2) continue;
    // Central differences over 0.05 either side give the negative slopes, so (nx, 1, nz) points
    // straight out of the heap.
    const e = 0.05,
      nx = (f(x - e, z) - f(x + e, z)) / (2 * e),
      nz = (f(x, z - e) - f(x, z + e)) / (2 * e),
      y = f(x, z);
    // Y is the surface normal. Crossing a random horizontal vector with it gives a direction X
    // along the surface, and Z completes the set; X needs normalizing because the random vector
    // has no fixed length.
    const Y = new THREE.Vector3(nx, 1, nz).normalize(),
      X = new THREE.Vector3(cos(P.rnd() * 6), 0, sin(P.rnd() * 6)).cross(Y).normalize(),
      Z = new THREE.Vector3().crossVectors(X, Y);
    // The sheet's own z axis is mapped onto the normal, so it lies on the slope. Negating Z keeps
    // the axes right-handed; otherwise the sheet would be mirrored. It is lifted a little by a
    // random amount, and the last factor tilts it by up to 0.25 radians about its own x axis.
    const R = new THREE.Matrix4().makeBasis(X, Z.clone().negate(), Y),
      M = new THREE.Matrix4()
        .makeTranslation(x + Y.x * 0.02, y + Y.y * (0.015 + P.rnd() * 0.035), z + Y.z * 0.02)
        .multiply(R)
        .multiply(new THREE.Matrix4().makeRotationX((P.rnd() - 0.5) * 0.5));
    sheet(tex[i % 3], 0.36, 0.23, M, { n: 1, order: 1 });
  }
  // somebody's under there
  const c = person("lamb", {
    pos: [-0.05, 0.62, -0.28],
    q: 0.01,
    hq: 0.0075,
    head: 1.5,
    face: { smile: 0.5, open: 0.95, brow: -0.9, gaze: [0.2, 0.15] },
    pose: { hp: -0.05 },
  });
  for (const [x, y, z, ry] of [[0.0, 2.47, -0.26, 0.3]])
    envelope(place(x, y, z, ry, -PI / 2 + 0.25, 0, 0.15), 0.15, 2.2, 1.4, { window: 1 });
  inmate(3, {
    pos: [-1.35, 0, 1.7],
    yaw: 0.5,
    q: 0.012,
    hq: 0.0085,
    face: { smile: 0.2, open: 0.95, brow: -0.8, gaze: [0.1, 0.25] },
    pose: { hp: -0.2, ...HOLD },
  });
  inmate(7, {
    pos: [1.4, 0, 1.65],
    yaw: -0.5,
    q: 0.012,
    hq: 0.0085,
    face: { smile: 0.6, talk: 1, open: 0.95, brow: -0.7, gaze: [-0.1, 0.25] },
    pose: {
      hp: -0.2,
      ra: [
        [-0.6, 0.2, 0.4],
        [-0.2, 1, -0.1],
      ],
    },
  });
  bake();
  return render(camera(w, h, 34, [0.1, 1.75, 5.2], [0, 1.3, -0.3], -0.02), w, h, { focus: 5.3, blur: 0.35, keep: 0.28 });
};

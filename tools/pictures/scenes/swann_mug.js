// A mug with a crooked handle, not before nine.
import {
  K,
  P,
  THREE,
  bake,
  box,
  camera,
  decal,
  ell,
  hand,
  lamp,
  light,
  maker,
  paper,
  place,
  planks,
  rbox,
  rcyl,
  render,
  rev,
  smin,
  torus,
} from "../kit/stage.js";

const { abs, cos, sin } = Math;

/**
 * Sets up a bakery wall with two shelves of loaves, then the mug, its painted lettering, a paper
 * bag and a bun on the counter. The mug exists twice in numbers: once as the solid shape and once
 * as the curved sheet that carries the writing. Both are placed with M, and both must describe the
 * same outline.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.58, 0.65], k: 0.74, s: 0.47, bg: "#e0a878" });
  planks(0, "#a9795a", 2.7, 9, 14, 0.12);
  box(40, 20, 0.4, 0, 6, -8, "#c9b08a", { seg: 0.6 });
  for (const y of [2.6, 6.4]) {
    box(22, 0.4, 2.6, 0, y, -6.8, "#8a5c45", { seg: 0.5 });
    P.seed(Math.round(y * 3));
    // Each loaf's underside is at y + 0.17 while the board's top is at y + 0.2, so the loaves sink
    // in slightly and no gap shows beneath them.
    for (let i = 0; i < 9; i++)
      K.blob(
        ell([-9 + i * 2.25, y + 0.75, -6.6], [0.95, 0.58, 0.75]),
        [-10.2 + i * 2.25, y + 0.1, -7.6],
        [-7.8 + i * 2.25, y + 1.5, -5.6],
        0.14,
        ["#c98d52", "#d9a05a", "#b0763a"][i % 3],
        { char: 1 },
      );
  }
  // the four hundred and first; its handle's a bit crooked. It's hers
  const M = place(-0.35, 0, 0.2, -0.1, 0, 0, 1),
    k = maker(M);
  const body = smin(
      0.05,
      rev(
        [
          [0, 0.12],
          [1.05, 0.12],
          [1.5, 0.6],
          [1.72, 1.6],
          [1.78, 3.2],
        ],
        0.1,
      ),
      rcyl([0, 0.08, 0], 0.95, 0.1, 0.04),
    ),
    han = (x, y, z) => {
      // Turns the sample point by -0.32 radians, about 18 degrees, around the handle's centre at
      // (1.95, 1.75). This is where the crookedness comes from.
      const a = -0.32,
        X = (x - 1.95) * cos(a) - (y - 1.75) * sin(a),
        Y = (x - 1.95) * sin(a) + (y - 1.75) * cos(a);
      // Multiplying X by 1.15 makes the ring narrower and multiplying Y by 0.86 makes it taller:
      // 0.82 becomes about 0.71 across and 0.95 up. The sine term bends it sideways along its
      // height.
      return torus([0, 0, 0], 0.82, 0.19)(X * 1.15, z - 0.12 * sin(y * 2), Y * 0.86);
    };
  // The box reaches to 3.4 on one side and only to -2 on the other, because the handle needs the
  // room.
  k.A(smin(0.12, body, han), [-2, -0.1, -2], [3.4, 3.5, 2], 0.045, "#f7f4ea", { gloss: 0.5 });
  k.C(1.64, 1.64, 0.05, 0, 0.5, 0, "#e9e4d6", { n: 50 });
  // her sevens, even when they're letters
  {
    // An open strip of a cylinder, 1.72 radians wide and centred on the front. Its radius is 1 on
    // purpose, so that x and z can later be multiplied by whatever radius is wanted.
    const g = new THREE.CylinderGeometry(1, 1, 2.3, 60, 24, true, -0.86, 1.72);
    g.translate(0, 1.98, 0);
    // R repeats the body's outline with height first and radius second. Reshape the mug and this
    // table has to follow, or the writing leaves the surface.
    const p = g.attributes.position,
      R = [
        [0.12, 1.05],
        [0.6, 1.5],
        [1.6, 1.72],
        [3.2, 1.78],
      ],
      r = (y) => {
        // Straight-line interpolation between neighbouring rows. At y = 1.1, halfway from 0.6 to
        // 1.6, it gives 1.5 + 0.22 * 0.5 = 1.61. Heights above 3.2 fall through to 1.78.
        for (let i = 1; i < 4; i++)
          if (y <= R[i][0]) return R[i - 1][1] + ((R[i][1] - R[i - 1][1]) * (y - R[i - 1][0])) / (R[i][0] - R[i - 1][0]);
        return 1.78;
      };
    for (let i = 0; i < p.count; i++) {
      // The extra 0.125 holds the sheet outside the tabulated outline, so at y = 1.1 it lies at
      // 1.735.
      const q = r(p.getY(i)) + 0.125;
      p.setX(i, p.getX(i) * q);
      p.setZ(i, p.getZ(i) * q);
    }
    decal(
      paper(1150, 780, (c, a, b) => {
        // The background stays transparent, so that only the blue strokes show on the glaze.
        c.clearRect(0, 0, a, b);
        const B = "#2b5f9a";
        hand(c, "1.", 170, 210, 250, B, -0.03);
        hand(c, "Swann.", 650, 225, 250, B, -0.03);
        hand(c, "2.", 180, 540, 250, B, -0.02);
        // not before nine
        c.strokeStyle = B;
        c.lineWidth = 22;
        c.lineCap = "round";
        c.beginPath();
        // Seven radians is more than a full turn, and canvas draws that as one closed circle.
        c.arc(560, 535, 150, 0, 7);
        c.stroke();
        c.lineWidth = 20;
        c.beginPath();
        // Both hands start at the clock's centre. The longer goes straight up and the shorter
        // straight left, which reads nine o'clock.
        c.moveTo(560, 535);
        c.lineTo(560, 430);
        c.moveTo(560, 535);
        c.lineTo(468, 535);
        c.stroke();
        c.lineWidth = 18;
        c.beginPath();
        c.moveTo(800, 620);
        c.quadraticCurveTo(890, 430, 980, 560);
        c.moveTo(980, 560);
        c.lineTo(918, 562);
        c.moveTo(980, 560);
        c.lineTo(985, 494);
        c.stroke();
      }),
      g,
      M,
      { order: 3 },
    );
  }
  // it came in a paper bag
  K.blob(
    (x, y, z) =>
      rbox([5.0, 0.9, -1.6], [1.7, 1.0, 1.5], 0.2, 0.4, 0, 0.1)(x, y, z) - 0.1 * abs(sin(x * 2.1 + z * 1.3)) * abs(sin(y * 2 + z)),
    [2.6, -0.2, -3.9],
    [7.4, 2.4, 0.7],
    0.07,
    "#c9a06a",
    { char: 1 },
  );
  {
    const q = maker(place(-4.4, 0, -1.2, 0.5));
    q.A(
      (x, y, z) => ell([0, 0.55, 0], [1.25, 0.55, 0.85])(x, y, z) - 0.03 * abs(sin(x * 4)),
      [-1.5, -0.1, -1.1],
      [1.5, 1.3, 1.1],
      0.05,
      "#c98d52",
    );
    for (const x of [-0.5, 0, 0.5]) q.B(0.1, 0.1, 0.9, x, 1.05, 0, "#e0b98c", { ry: 0.5, r: 0.04, noocc: 1 });
  }
  light(0, -4, 6, 6, 13, "#ffd2a0", 0.8);
  bake();
  // The camera stands at z = 13.6 and the focus is 13.4, a difference of 0.2, which is the mug's
  // own z. Keep them in step if either moves.
  return render(camera(w, h, 29, [0.3, 4.2, 13.6], [0.2, 1.6, 0], -0.03), w, h, { focus: 13.4, blur: 1.3, keep: 0.1 });
};

// The C travels on the roof.
import { FOLD, K, P, bake, box, camera, hotelCar, letterC, maker, person, place, render } from "../kit/stage.js";
import { day } from "../parts/late_day.js";

const { PI, abs, hypot, max } = Math;

/**
 * Shapes pile up in state the kit keeps, so order counts: day() and the seed first, every shape
 * next, bake() once after the last one, then render() with the camera.
 */
export default async (w, h) => {
  day();
  P.seed(4);
  box(40, 0.1, 14, 0, -0.05, 0, "#7d8286", { seg: 0.3 });
  box(40, 0.16, 5, 0, 0.0, -4.7, "#c9bda6", { seg: 0.3 });
  // The fronts start 2.95 apart and i % 4 repeats the four colours, so the fifth has the first
  // one's. Each height takes one P.rnd() draw after P.seed(4); another draw before this loop would
  // change the skyline.
  for (let i = 0; i < 7; i++)
    P.building(-9 + i * 2.95, -8.4, 2.75, 5.5 + P.rnd() * 2.5, 3, ["#c98f6a", "#8fa396", "#b3a088", "#a5796a"][i % 4], {
      lit: 0.08,
      y0: 1.6,
    });
  for (let i = 0; i < 8; i++) box(0.9, 0.02, 0.12, -7 + i * 2, 0.01, 2.1, "#e6dcc0", { r: 0.005, noocc: 1 });
  // it hangs over on both sides, like a moon that's lying down
  hotelCar(place(0, 0, 0, -0.1), 1, { q: 0.032 });
  letterC(place(-0.78, 2.16, 0.12, -0.1, -PI / 2 + 0.52, 0.1, 1.38), 1.38, { c: "#c9402e" });
  // a blue ribbon: it's only for the way home
  for (const x of [-1.45, -0.1])
    K.blob(
      (X, Y, Z) => {
        // A rounded loop in the YZ plane around y 1.2, z 0.05. The exponent 3 makes it squarer
        // than an ellipse, and q is 1 on the outline: at Y 1.2, Z 1.11 the first term is 1 and the
        // second 0.
        const q = Math.pow(Math.pow(abs(Z - 0.05) / 1.06, 3) + Math.pow(abs(Y - 1.2) / 1.02, 3), 1 / 3);
        // max() keeps only what lies both in the thin shell around q = 1 and in a slab 0.15 wide.
        // The slab leans with Z: at Z 1.3 its edge is at x + 0.205, still inside the x + 0.25
        // limit below.
        return max(abs(q - 1) * 0.9 - 0.018, abs(X - x - 0.1 * Z) - 0.075);
      },
      [x - 0.25, 0.9, -1.2],
      [x + 0.25, 2.4, 1.3],
      0.022,
      "#3f86c4",
      { char: 1, gloss: 0.5 },
    );
  {
    const k = maker(place(-0.1, 2.5, 0.35, -0.1, 0.45));
    // Two flat rings, mirrored by q and stretched 1.35 times along x. Their inner ends stop about
    // 0.004 short of the middle.
    for (const q of [-1, 1])
      k.A(
        (x, y, z) => max(abs(hypot((x - q * 0.24) / 1.35, z) - 0.14) - 0.035, abs(y - 0.06 * abs(x)) - 0.03) * 0.7,
        [q * 0.24 - 0.32, -0.1, -0.25],
        [q * 0.24 + 0.32, 0.15, 0.25],
        0.014,
        "#3f86c4",
        { gloss: 0.5 },
      );
    // The knot covers the spot where the two rings almost touch.
    k.E(0.07, 0.06, 0.07, 0, 0.02, 0, "#3f86c4");
  }
  // he'd like to keep the C
  person("toby", {
    pos: [2.0, 0, 1.55],
    yaw: -0.75,
    q: 0.0105,
    hq: 0.0078,
    scale: 0.92,
    face: { smile: 0.9, open: 0.8, brow: -0.7, gaze: [-0.2, 0.2] },
    pose: { hp: -0.12, ...FOLD },
  });
  person("you", {
    pos: [-2.3, 0, 1.5],
    yaw: 0.7,
    q: 0.0115,
    hq: 0.0085,
    face: { smile: 0.5, gaze: [0.2, 0.2] },
    pose: {
      hp: -0.1,
      la: [
        [0.35, -0.4, 0.5],
        [0.1, 1, 0.3],
      ],
      ra: [
        [-0.2, -1, 0.05],
        [0, -1, 0.15],
      ],
    },
  });
  bake();
  return render(camera(w, h, 35, [0.3, 3.1, 6.7], [-0.05, 1.3, 0], 0.02), w, h, { focus: 6.6, blur: 0.3, keep: 0.3 });
};

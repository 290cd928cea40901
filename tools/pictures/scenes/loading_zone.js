// A piano, a tuba and half a horse go from left to right.
import {
  HOLD,
  P,
  bake,
  box,
  camera,
  cone,
  ell,
  extra,
  huge,
  maker,
  paper,
  person,
  piano,
  place,
  render,
  rev,
  sheet,
  smin,
  torus,
} from "../kit/stage.js";
import { day } from "../parts/day.js";

const { PI } = Math;

/**
 * day() and the seed come before anything is built, and bake() follows the last shape. The carried
 * things are placed by hand between their carriers, so moving a figure means moving its load as
 * well.
 */
export default async (w, h) => {
  day();
  P.seed(5);
  box(20, 0.1, 12, 0, -0.05, -1, "#7d8286", { seg: 0.2 });
  box(20, 0.16, 3, 0, 0.03, -4.3, "#c9bda6", { seg: 0.25 });
  // One draw per house sets its height between 5 and 7, and i % 4 goes back to the first colour at
  // the fifth house.
  for (let i = 0; i < 6; i++)
    P.building(-7.4 + i * 2.95, -7.4, 2.75, 5 + P.rnd() * 2, 3, ["#c98f6a", "#8fa396", "#b3a088", "#a5796a"][i % 4], {
      lit: 0.08,
      y0: 2.6,
    });
  for (let i = 0; i < 5; i++) P.awning(-5.9 + i * 2.95, 1.9, -5.7, 1.9, 0.5, ["#c9573a", "#2f7f82", "#d9a548"][i % 3], "#f3ead9", 7);
  // six years of yellow paint
  const t = paper(1300, 560, (g, a, b) => {
    g.strokeStyle = "#f2c22e";
    g.lineWidth = 20;
    g.strokeRect(14, 14, a - 28, b - 28);
    // The clip holds the stripes inside the frame; save() is there so that restore() can lift it
    // again.
    g.save();
    g.beginPath();
    g.rect(14, 14, a - 28, b - 28);
    g.clip();
    // Starts at -b because each stripe leans b to the right on its way up. With a height of 560
    // the first runs from (-560, 560) to (0, 0); starting at 0 would leave the upper left corner
    // bare.
    for (let x = -b; x < a; x += 96) {
      g.beginPath();
      g.moveTo(x, b);
      g.lineTo(x + b, 0);
      g.stroke();
    }
    g.restore();
  });
  // 6.4 by 2.75 has nearly the same proportions as 1300 by 560, so the stripes aren't stretched.
  // The sheet lies 0.012 above the road, whose top is at 0.
  sheet(t, 6.4, 2.75, place(0, 0.012, -0.15, 0, -PI / 2), { n: 20 });
  // from left to right, and when it's on the right, back to the left
  const car = (n, x, z, ry, o = {}) =>
    typeof n === "number"
      ? extra(n, {
          pos: [x, 0, z],
          yaw: ry,
          q: 0.0125,
          hq: 0.0088,
          pose: {
            ...HOLD,
            ll: [
              [0.06, -1, 0.25],
              [0.02, -1, -0.1],
            ],
            rl: [
              [-0.06, -1, -0.2],
              [-0.02, -1, -0.4],
            ],
          },
          face: { smile: 0.8, gaze: [0, 0] },
          ...o,
        })
      : person(n, {
          pos: [x, 0, z],
          yaw: ry,
          q: 0.0105,
          hq: 0.0078,
          pose: {
            ...HOLD,
            ll: [
              [0.06, -1, 0.25],
              [0.02, -1, -0.1],
            ],
            rl: [
              [-0.06, -1, -0.2],
              [-0.02, -1, -0.4],
            ],
          },
          face: { smile: 0.8 },
          ...o,
        });
  {
    // The piano takes the maker's matrix, which already holds the scale 0.72, and gets the same
    // number again as an argument.
    const k = maker(place(-1.62, 0.82, -0.55, 0.12, 0, -0.03, 0.72), 0.72);
    piano(k.M, 0.72, { c: "#7a3f2a" });
  }
  // He faces right and the next figure faces left, with the piano between them at x -1.62.
  huge("rico", { pos: [-2.25, 0, -0.62], yaw: PI / 2 - 0.35, pose: HOLD, face: { smile: 0.4 } });
  // A number sends car() to extra(), a name to person(). Anything in o is spread last and replaces
  // a whole entry: passing a pose would drop HOLD and the walking legs, not add to them.
  car(5, -0.9, -0.62, -PI / 2 + 0.35);
  // a tuba with a dent, and the good half of a horse
  car("dez", 0.35, -0.2, PI / 2 - 0.5);
  {
    const k = maker(place(0.62, 1.18, 0.08, 0.3, 0, 0.2));
    // The bell is a profile of radius and height pairs turned around y. It widens from 0.03 to
    // 0.24, and the shift by 0.08 puts it between 0.08 and 0.52.
    k.A(
      (x, y, z) =>
        rev(
          [
            [0.03, 0],
            [0.05, 0.2],
            [0.12, 0.34],
            [0.24, 0.44],
          ],
          0.012,
        )(x, y - 0.08, z),
      [-0.3, 0.02, -0.3],
      [0.3, 0.6, 0.3],
      0.014,
      "#e0b04e",
      { gloss: 0.9 },
    );
    // The pipe starts at y 0.1, just inside the narrow end of the bell at 0.08, so the two join
    // without a gap.
    k.T(
      [
        [0, 0.1, 0],
        [0, -0.22, 0],
        [0.08, -0.3, 0],
        [0.17, -0.2, 0],
        [0.17, 0.12, 0],
        [0.1, 0.2, 0],
        [0.03, 0.1, 0.05],
        [0.03, -0.12, 0.05],
        [-0.1, -0.1, 0.1],
      ],
      0.034,
      "#e0b04e",
      { gloss: 0.9, n: 70, m: 12 },
    );
  }
  car("you", 1.55, -0.15, PI / 2 - 0.6);
  {
    const k = maker(place(1.9, 0.98, 0.22, 0.25));
    // Body, neck, head and two front legs in one blended shape. The legs differ only in the sign
    // of z, and the body simply ends at about x -0.22.
    k.A(
      smin(
        0.05,
        ell([-0.05, 0.12, 0], [0.17, 0.13, 0.11]),
        cone([0.05, 0.15, 0], [0.2, 0.42, 0], 0.085, 0.07),
        ell([0.27, 0.42, 0], [0.11, 0.065, 0.06], -0.35),
        cone([0.05, 0.05, 0.06], [0.12, -0.22, 0.08], 0.04, 0.03),
        cone([0.05, 0.05, -0.06], [0.12, -0.22, -0.08], 0.04, 0.03),
      ),
      [-0.3, -0.3, -0.2],
      [0.45, 0.6, 0.2],
      0.014,
      "#d98a4a",
    );
    k.T(
      [
        [-0.16, -0.26, 0],
        [0.05, -0.31, 0],
        [0.28, -0.24, 0],
      ],
      0.02,
      "#c9402e",
    );
    // Five dabs climb the back of the neck, from (0.09, 0.3) to (0.19, 0.5).
    for (let i = 0; i < 5; i++) k.E(0.035, 0.05, 0.03, 0.09 + i * 0.025, 0.3 + i * 0.05, 0, "#5b3423", { noocc: 1 });
    k.E(0.015, 0.015, 0.012, 0.28, 0.45, 0.055, "#1a1410", { noocc: 1 });
  }
  // he's like a conductor who has had to hum for six years
  person(
    {
      skin: "#d2a07c",
      hair: { type: "short", c: "#6b4a34" },
      cap: "#d9a548",
      top: { type: "jacket", c: "#d9a548", open: 0.02, inner: "#33424c", neck: "#b98434" },
      pants: "#33424c",
      shoes: "#1d1a18",
    },
    {
      pos: [-0.25, 0, 1.0],
      yaw: PI - 0.15,
      q: 0.009,
      hq: 0.007,
      pose: {
        la: [
          [0.75, 0.15, 0.3],
          [0.35, 1, 0.2],
        ],
        ra: [
          [-0.8, 0.05, 0.2],
          [-0.75, 0.45, 0.2],
        ],
        hr: 0.08,
      },
    },
  );
  {
    // The whole sign is built around its pole, so this one placement moves all of it.
    const m = maker(place(2.75, 0, -2.2));
    m.C(0.03, 0.03, 2.2, 0, 1.1, 0, "#c9cfca");
    m.C(0.3, 0.3, 0.03, 0, 2.15, 0.03, "#2f6ea0", { rx: PI / 2, n: 36 });
    // 0.785 is about an eighth of a turn, so the two bars cross at right angles. They sit at z
    // 0.055, just in front of the disc.
    for (const q of [-1, 1]) m.B(0.5, 0.05, 0.02, 0, 2.15, 0.055, "#d8332a", { noocc: 1, rz: q * 0.785 });
    // Swapping y and z stands the ring up to face the camera, with its middle at 2.15 like the
    // disc's.
    m.A((x, y, z) => torus([0, 0, 0], 0.27, 0.028)(x, z - 0.05, y - 2.15), [-0.35, 1.8, -0.05], [0.35, 2.5, 0.12], 0.014, "#d8332a");
  }
  bake();
  return render(camera(w, h, 34, [0.1, 1.85, 5.6], [0.05, 0.95, -0.4], 0.02), w, h, { focus: 5.6, blur: 0.3, keep: 0.3 });
};

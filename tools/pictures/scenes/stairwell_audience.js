// The whole house listens to the heating pipe.
import {
  FOLD,
  HOLD,
  K,
  SIT,
  bake,
  box,
  camera,
  cyl,
  extra,
  lamp,
  light,
  maker,
  person,
  place,
  rbox,
  render,
  rev,
  tube,
} from "../kit/stage.js";

const { cos, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.3, 0.75, 0.6], k: 0.52, s: 0.46, gnd: "#6a4a44", bg: "#2a3f45" });
  // Each tread is 0.42 deep but set back by 0.4, so neighbours overlap by 0.02 and no gap shows.
  // The top of tread i is at 0.2 * i, a height that seat() works out again for itself.
  for (let i = 0; i < 13; i++)
    box(3.2, 0.2, 0.42, 0, -0.1 + i * 0.2, 0.6 - i * 0.4, i % 2 ? "#a9795a" : "#9f7053", { r: 0.015, seg: 0.12 });
  for (const s of [-1, 1]) box(0.1, 7, 8, s * 1.65, 2.5, -1.6, "#6f9488", { seg: 0.18 });
  box(4, 7, 0.1, 0, 3, -4.75, "#66897d", { seg: 0.25 });
  box(3.4, 0.15, 1.6, 0, 2.33, -5.0, "#a9795a");
  // the heating pipe: a marriage
  const X = -1.42;
  cyl(0.06, 0.06, 7, X, 3, -0.55, "#efe3cb", { gloss: 0.5, n: 24 });
  for (const y of [1.1, 2.6]) cyl(0.085, 0.085, 0.07, X, y, -0.55, "#d9a548", { gloss: 0.7 });
  for (const [y, r] of [
    [1.62, 0.18],
    [1.62, 0.3],
  ]) {
    const p = [];
    // Eleven points from -0.8 to 0.8 radians, so the arcs bulge to the right, away from the pipe
    // and towards the listeners.
    for (let i = -5; i < 6; i++) {
      const a = i * 0.16;
      p.push([X + 0.06 + r * cos(a), y + r * sin(a), -0.45]);
    }
    tube(p, 0.012, "#ffe9b0", { emi: 0.9, n: 24 });
  }
  // fourteen flats, with cushions
  const C = ["#c9573a", "#d9a548", "#2f7f82", "#7d3f5c", "#5d8a63"];
  // Draws a cushion on step i, then hands the caller a position and a sitting pose, so it serves
  // both person and extra. Adding 20, a multiple of 5, leaves the colour the same but stops a
  // negative index: step 0 at x -0.5 would otherwise give -2.
  const seat = (i, x, f) => {
    const y = i * 0.2,
      z = 0.6 - i * 0.4;
    K.blob(
      rbox([x, y + 0.045, z], [0.2, 0.05, 0.17], 0.045),
      [x - 0.25, y - 0.03, z - 0.22],
      [x + 0.25, y + 0.13, z + 0.22],
      0.018,
      C[(i * 3 + Math.round(x * 4) + 20) % 5],
      { char: 1 },
    );
    f({
      pos: [x, y + 0.1 - 0.53, z - 0.04],
      pose: {
        ...SIT,
        ll: [
          [0.1, -0.25, 1],
          [0.02, -1, 0.1],
        ],
        rl: [
          [-0.1, -0.25, 1],
          [-0.02, -1, 0.1],
        ],
      },
    });
  };
  const ear = { hy: -0.55, hr: 0.22 };
  // A pose key replaces the whole pose that came with o, so o.pose has to be spread back in first
  // or the legs set by seat() are lost. What follows it overrides single entries.
  seat(1, -0.85, (o) =>
    person("pim", {
      ...o,
      yaw: -0.15,
      q: 0.009,
      hq: 0.007,
      skirt: 0,
      face: { smile: 0.6, open: 0.4, gaze: [-0.4, 0] },
      pose: {
        ...o.pose,
        ...ear,
        ra: [
          [-0.6, -0.1, 0.4],
          [-0.1, 1, 0.1],
        ],
        la: [
          [0.22, -1, 0.4],
          [-0.3, -0.3, 0.9],
        ],
      },
    }),
  );
  seat(1, 0.15, (o) =>
    extra(4, {
      ...o,
      q: 0.011,
      hq: 0.0078,
      female: 1,
      hair: { type: "curly", c: "#3a2418" },
      face: { smile: 0.3, talk: 0.8, open: 0.9, gaze: [-0.4, 0.1] },
      pose: {
        ...o.pose,
        hy: -0.35,
        la: [
          [0.3, -0.7, 0.6],
          [-0.4, 0.8, 0.4],
        ],
        ra: [
          [-0.3, -0.7, 0.6],
          [0.4, 0.8, 0.4],
        ],
      },
    }),
  );
  seat(1, 1.0, (o) =>
    person("razor", {
      ...o,
      yaw: -0.2,
      q: 0.01,
      hq: 0.007,
      face: { smile: 0.3, gaze: [-0.4, 0] },
      pose: { ...o.pose, ...FOLD, hy: -0.25 },
    }),
  );
  // Ambrose has got the loudest hobby in the house
  seat(3, -0.5, (o) => {
    const c = extra(8, {
      ...o,
      q: 0.012,
      hq: 0.0085,
      female: 0,
      hair: { type: "sides", c: "#5b3a26" },
      tache2: "#5b3a26",
      face: { smile: 0.2, open: 0.8, gaze: [-0.3, 0] },
      pose: { ...o.pose, hy: -0.2, ...HOLD },
    });
  });
  {
    // Placed by hand in front of step 3, not through seat(), so it has to be moved along with
    // Ambrose.
    const k = maker(place(-0.5, 1.15, -0.15, 0.1, 0, 0));
    k.T(
      [
        [0.1, 0.05, 0.1],
        [0.1, 0.05, 0.75],
        [0.1, -0.02, 0.8],
        [0.1, -0.09, 0.75],
        [0.1, -0.09, 0.0],
        [0.1, 0.0, -0.06],
        [0.1, 0.09, 0.0],
        [0.1, 0.1, 0.4],
      ],
      0.014,
      "#e0b04e",
      { gloss: 0.9, n: 60 },
    );
    // y and z change places so that the profile turns round the z axis: the bell starts at z 0.38,
    // over the end of the tube at 0.4, and opens forward to a radius of 0.1 at 0.62.
    k.A(
      (x, y, z) =>
        rev(
          [
            [0.02, 0],
            [0.03, 0.12],
            [0.1, 0.24],
          ],
          0.008,
        )(x - 0.1, z - 0.38, y - 0.1),
      [-0.05, -0.05, 0.3],
      [0.25, 0.25, 0.66],
      0.01,
      "#e0b04e",
      { gloss: 0.9 },
    );
  }
  // Pairs of step and x. The index n varies the heads through sin, so the crowd looks irregular
  // without random numbers. q and hq grow with the distance from the camera: q is 0.013 on step 3
  // and 0.025 from step 9 up. Those further right turn more towards the pipe, with a yaw of -0.04
  // at x -1 and -0.17 at 1.1.
  [
    [3, 0.35],
    [3, 1.1],
    [5, -1.0],
    [5, -0.2],
    [5, 0.7],
    [7, -0.6],
    [7, 0.25],
    [7, 1.05],
    [9, -1.0],
    [9, 0],
    [9, 0.8],
    [11, -0.4],
    [11, 0.6],
  ].forEach(([i, x], n) =>
    seat(i, x, (o) =>
      extra(n * 5 + 3, {
        ...o,
        yaw: -x * 0.06 - 0.1,
        q: i < 5 ? 0.013 : i < 8 ? 0.018 : 0.025,
        hq: i < 5 ? 0.009 : i < 8 ? 0.012 : 0.017,
        face: { smile: 0.35, open: 0.8, gaze: [-0.35, 0] },
        pose: { ...o.pose, hy: -0.25 + sin(n * 3) * 0.2, hr: sin(n) * 0.15, ...(n % 2 ? FOLD : {}) },
      }),
    ),
  );
  light(0, 0, 3.4, 0.8, 5, "#ffd2a0", 1.2);
  light(1, 0, 4.6, -2.8, 5, "#ffd2a0", 1.2);
  bake();
  return render(camera(w, h, 39, [0.12, 1.95, 4.6], [0.0, 1.5, -0.8], 0.02), w, h, { focus: 4.2, blur: 0.3, keep: 0.3 });
};

// Lamps in the trees, somebody else's cat.
import {
  ASLEEP,
  FOLD,
  HOLD,
  K,
  P,
  SIT,
  baby,
  bake,
  bowl,
  camera,
  cat,
  chair,
  cup,
  cyl,
  ell,
  extra,
  lamp,
  lampshade,
  light,
  person,
  piano,
  place,
  render,
  sky,
  smin,
  sofa,
  table,
  tube,
} from "../kit/stage.js";
import { terrace } from "../parts/terrace.js";

const { PI, abs, cos, hypot, max, sin } = Math;

const HAT = { hat: "#7d3f5c", hat2: "#9a5a74", pom: "#7fa06a", suit: "#f4ead6" };

export default async (w, h) => {
  lamp({ L: [-0.35, 0.75, 0.55], k: 0.36, key: "#e0d0e6", sky: "#7f86a6", s: 0.52, gnd: "#6a4a50", r: 1.3, bg: "#2a3448" });
  sky([
    [-0.05, "#d9906a"],
    [0.08, "#a5727a"],
    [0.25, "#4f5878"],
    [0.6, "#242f48"],
  ]);
  P.seed(9);
  terrace(-3.4, 0.25);
  // they've hung lamps in the trees, from four hundred bedsides
  const tr = (x, z, s) => {
    // The trunk's top at 2.2 * s ends inside the crown, which starts at 2.15 * s, so no sky shows
    // between them.
    cyl(0.1 * s, 0.07 * s, 2.2 * s, x, 1.1 * s, z, "#5b4338");
    const f = smin(
      0.3,
      ell([x, 2.75 * s, z], [0.95 * s, 0.6 * s, 0.75 * s]),
      ell([x + 0.55 * s, 3.1 * s, z], [0.6 * s, 0.5 * s, 0.55 * s]),
      ell([x - 0.5 * s, 3.05 * s, z], [0.6 * s, 0.5 * s, 0.55 * s]),
    );
    K.blob(f, [x - 1.6 * s, 1.9 * s, z - 1.1 * s], [x + 1.6 * s, 3.9 * s, z + 1.1 * s], 0.08, "#4f6a4f");
    // 2.4 radians is close to the golden angle, which spreads the lamps without lining them up.
    // Height repeats every three and colour every four, so no two of the nine share both.
    for (let i = 0; i < 9; i++) {
      const a = i * 2.4,
        X = x + cos(a) * 0.9 * s,
        Z = z + 0.35 + sin(a) * 0.35 * s,
        Y = (1.95 + 0.28 * (i % 3)) * s;
      tube(
        [
          [X, Y + 0.28, Z],
          [X, Y + 0.6, Z],
        ],
        0.006,
        "#2a2422",
        { n: 4, m: 5 },
      );
      lampshade(place(X, Y - 0.12, Z, 0, 0, 0, 0.85), 0.85, ["#ffd27a", "#ffb48a", "#e9e0a0", "#ffc8a0"][i % 4], { emi: 1, glow: 0.55 });
    }
  };
  tr(-1.95, -1.1, 1);
  tr(1.95, -1.2, 1.04);
  // a piano in the bus stop, carrots, a photograph album, somebody else's cat
  piano(place(2.75, 0.08, -0.55, -0.75), 1, { c: "#7a3f2a" });
  // PI - 0.85 + 0.1 is PI - 0.75, half a turn from the piano's yaw of -0.75, so the player faces
  // the piano.
  extra(8, { pos: [2.3, 0.08, -0.1], yaw: PI - 0.85 + 0.1, q: 0.014, hq: 0.01, pose: { ...SIT, ...HOLD } });
  sofa(place(-0.1, 0.08, -1.5, 0.02), 1, "#c9573a", { w: 2.0 });
  // Yaw, gaze and head turn change sign from left to right and are zero for the middle one, so the
  // outer two turn inwards. At i 0 they are 0.12, 0.2 and 0.25.
  [
    [-0.62, "bea"],
    [0.0, "wren"],
    [0.55, "razor"],
  ].forEach(([x, n], i) =>
    person(n, {
      pos: [x, -0.02, -1.42],
      yaw: -x * 0.2,
      q: 0.011,
      hq: 0.008,
      skirt: 0,
      face: { smile: 0.9, open: 0.7, gaze: [i - 1, 0].map((v) => v * -0.2) },
      pose: { ...SIT, ...FOLD, hy: (1 - i) * 0.25 },
    }),
  );
  baby(place(-0.47, 1.08, -1.03, 0.2, -0.3, -0.4, 0.17), 0.17, { mood: "calm", ...HAT });
  table(place(-0.05, 0.08, 0.0, 0, 0, 0, 0.72), 0.72, 1.5, 0.7, "#d9b98a");
  // Lamp, cup and bowl share a y of 0.615, set by hand and not taken from the table, so they must
  // follow if its height or scale changes.
  lampshade(place(0.32, 0.615, -0.05, 0, 0, 0, 1.25), 1.25, "#f2c22e", { emi: 1 });
  cup(place(-0.3, 0.615, 0.05, 0, 0, 0, 0.09), 0.09, "#efe3cb", { band: "#2f7f82" });
  bowl(place(0.02, 0.615, 0.12, 0, 0, 0, 0.1), 0.1, "#efe3cb", { fill: "#e0702c" });
  const gown = ["#7f8a8c", "#a9c9cc", "#e3a0a0"];
  chair(place(-1.45, 0.08, -0.15, 0.9), 1, "#d9a548");
  // Same yaw as the chair and 0.03 further along x and z, which is forward for a yaw of 0.9.
  extra(5, {
    pos: [-1.42, 0.08, -0.12],
    yaw: 0.9,
    q: 0.013,
    hq: 0.009,
    top: { type: "shirt", c: gown[0], collar: "#95a0a2" },
    pants: "#6d787a",
    face: { smile: 0.6, gaze: [0, -0.4] },
    pose: { ...SIT, ...HOLD, hp: 0.25 },
  });
  chair(place(1.35, 0.08, 0.1, -0.9), 1, "#c9cfca");
  extra(13, {
    pos: [1.33, 0.08, 0.13],
    yaw: -0.9,
    q: 0.013,
    hq: 0.009,
    beanie: 0,
    top: { type: "shirt", c: gown[1], collar: "#f3ead9" },
    pants: "#a9c9cc",
    shoes: "#7d3f5c",
    face: { ...ASLEEP },
    pose: { ...SIT, ...FOLD, hp: -0.35 },
  });
  cat(place(1.2, 1.42, 0.22, -0.9, -0.5, 0, 0.1), 0.1, {});
  // The ellipse reaches from x -2.35 to 2.25 and from z -1.7 to 0.6; the box has to stay outside
  // that or the rug would be cut off.
  K.blob(
    (x, y, z) => max(hypot((x + 0.05) / 2.3, (z + 0.55) / 1.15) - 1, abs(y - 0.09) - 0.012) * 0.5,
    [-2.5, 0.05, -1.8],
    [2.4, 0.13, 0.75],
    0.05,
    "#7d3f5c",
    { char: 1 },
  );
  light(0, -1.5, 2.1, -0.2, 3.4, "#ffc27a", 1.7);
  light(1, 1.6, 2.1, -0.3, 3.4, "#ffc27a", 1.7);
  // Just above the table lamp, so that the glow on the group seems to come from its shade; move
  // the two together.
  light(2, 0.25, 1.0, 0.15, 2.6, "#ffd27a", 1.8);
  light(3, 0, 2.6, 1.8, 4.5, "#ffb878", 0.7);
  bake();
  return render(camera(w, h, 37, [0.1, 1.75, 4.6], [0, 1.22, -0.8], -0.02), w, h, { focus: 4.7, blur: 0.3, keep: 0.3 });
};

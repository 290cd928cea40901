// A repaired gutter and a swollen thumb.
import {
  K,
  P,
  bake,
  box,
  camera,
  cone,
  door,
  ell,
  ladder,
  maker,
  palm,
  pane4,
  person,
  place,
  rbox,
  rcyl,
  render,
  smin,
  sub,
  tube,
  turn,
} from "../kit/stage.js";
import { OLD } from "../parts/old.js";
import { day } from "../parts/day.js";

const { PI, abs, cos, hypot, max, sin } = Math;

/**
 * Plants n blades at random inside the given rectangle, every eighth one yellow, so 80 blades give
 * ten yellow ones. Each blade takes four draws from P.rnd, which means a different n also shifts
 * whatever is drawn later.
 */
const grass = (n = 90, x0 = -3, x1 = 3, z0 = -1, z1 = 2) => {
  for (let i = 0; i < n; i++) {
    const x = x0 + P.rnd() * (x1 - x0),
      z = z0 + P.rnd() * (z1 - z0);
    K.blob(
      cone([x, 0, z], [x + (P.rnd() - 0.5) * 0.04, 0.06 + P.rnd() * 0.07, z], 0.011, 0.002),
      [x - 0.05, -0.02, z - 0.03],
      [x + 0.05, 0.16, z + 0.03],
      0.015,
      i % 8 ? "#7d9a48" : "#f6dc6a",
      { noocc: 1, char: 1 },
    );
  }
};

/**
 * The house and its gutter come first, then the barrel, then Ottilie. Her thumb, the pain marks
 * and the hammer are added after her because they start from the hand positions she reports.
 */
export default async (w, h) => {
  day();
  box(16, 0.1, 8, 0, -0.05, 1, "#8fa85a", { seg: 0.2 });
  P.seed(3);
  grass(80, -3, 3, 0.4, 2.2);
  // the Farrows' house, and a gutter that has been nailed by a lady
  box(6, 3.2, 0.3, 0, 1.5, -1.1, "#d9b98a", { seg: 0.12 });
  // The wall's face is at -0.95 and these strips reach -0.92, so they stand out as the edges of
  // boards.
  for (let i = 0; i < 13; i++) box(6, 0.03, 0.04, 0, 0.2 + i * 0.22, -0.94, "#c4a376", { noocc: 1, seg: 0.5 });
  door(place(-1.55, 0, -0.93), 1, "#2f6ea0", "");
  pane4(place(0.35, 1.5, -0.93), 1, 0.85, 0.95, "#8fb7c0", { emi: 0.6 });
  box(1.1, 0.06, 0.6, -1.55, 0.03, -0.5, "#b0834e", { r: 0.02 });
  box(0.8, 0.02, 0.4, -1.55, 0.065, -0.5, "#c9a06a", { r: 0.01 });
  box(6.6, 0.1, 0.9, 0, 3.02, -0.85, "#8a4a3a", { rx: 0.35, seg: 0.3 });
  // The height of the crooked gutter at x: a slight fall to the right plus a wobble of 0.05.
  // Trough, water, nails and downpipe all use it, so they stay together when it changes. It gives
  // 2.72 at x = 0 and about 2.65 at 2.2.
  const y = (x) => 2.72 - 0.03 * x + 0.05 * sin(x * 4.3);
  const g = [];
  // 31 points from -2.3 to 2.2, ending at the x where the downpipe begins.
  for (let i = 0; i <= 30; i++) g.push([-2.3 + i * 0.15, y(-2.3 + i * 0.15), -0.55]);
  K.blob(
    (X, Y, Z) => {
      // q is the distance from the gutter's middle line, seen end on. The max keeps a shell round
      // 0.09, drops what is above the line and closes the ends at 2.35. On a sloping stretch q
      // overstates the true distance slightly, and the 0.8 brings it back below.
      const q = hypot(Y - y(X), Z + 0.55);
      return max(abs(q - 0.09) - 0.014, Y - y(X) - 0.005, abs(X) - 2.35) * 0.8;
    },
    [-2.5, 2.4, -0.75],
    [2.5, 2.95, -0.35],
    0.022,
    "#9fb0b0",
    { char: 1, gloss: 0.6 },
  );
  // Raised by 0.035 with a radius of 0.05, the water swells above the rim and can be seen from the
  // front.
  tube(
    g.map(([a, b, c]) => [a, b + 0.035, c]),
    0.05,
    "#8fd0e0",
    { emi: 0.35, n: 80, gloss: 1 },
  );
  for (const x of [-1.9, -0.95, 0.05, 0.95, 1.8]) {
    // The sines tilt each nail differently, yet the same way on every run, without touching P.rnd.
    const k = maker(place(x, y(x) + 0.0, -0.45, 0, 0.3 + 0.4 * sin(x * 9), 0.5 * sin(x * 7)));
    k.C(0.014, 0.014, 0.26, 0, 0, 0.08, "#5d6d70", { rx: PI / 2, n: 10 });
    k.C(0.035, 0.035, 0.015, 0, 0, 0.21, "#5d6d70", { rx: PI / 2, n: 14 });
  }
  // round the corner, down the pipe and into the barrel
  tube(
    [
      [2.2, y(2.2), -0.55],
      [2.35, 2.5, -0.5],
      [2.2, 2.2, -0.62],
      [2.2, 1.2, -0.62],
      [2.15, 1.0, -0.4],
    ],
    0.065,
    "#9fb0b0",
    { gloss: 0.6, n: 70 },
  );
  tube(
    [
      [2.13, 0.98, -0.36],
      [2.08, 0.85, -0.25],
    ],
    0.05,
    "#8fd0e0",
    { emi: 0.4 },
  );
  const b = maker(place(2.05, 0, -0.1));
  // A spun profile with its belly at 0.42, hollowed out near the top. The water disc further down
  // has the cavity's radius, 0.27.
  b.A(
    sub(
      turn(
        [
          [0, 0],
          [0.3, 0],
          [0.37, 0.42],
          [0.31, 0.84],
          [0, 0.84],
        ],
        0.02,
      ),
      rcyl([0, 0.85, 0], 0.27, 0.16, 0.02),
      0.01,
    ),
    [-0.45, -0.05, -0.45],
    [0.45, 0.95, 0.45],
    0.02,
    "#8a5c45",
  );
  // The staves are about 0.33 to 0.34 wide at these heights, so hoops of 0.36 stand out a little.
  for (const q of [0.2, 0.64]) b.C(0.36, 0.36, 0.04, 0, q, 0, "#4a5a60", { n: 36 });
  b.C(0.27, 0.27, 0.02, 0, 0.76, 0, "#7fc0d0", { gloss: 1 });
  // she's hit her thumb. She shows it to everybody
  const c = person("ottilie", {
    pos: [0.28, 0, 0.62],
    yaw: -0.05,
    q: 0.0085,
    hq: 0.0065,
    face: { smile: 1.3, talk: 1.2, wide: 1.2, open: 0.9, brow: -0.6, gaze: [0, 0.05] },
    pose: {
      la: [
        [0.7, -0.45, 0.3],
        [0.0, 1, 0.35],
      ],
      ra: [
        [-0.4, -0.9, 0.15],
        [-0.1, -0.35, 0.9],
      ],
    },
  });
  // Taken after posing. Hand, thumb and pain marks are all offsets from this point and follow the
  // arm.
  const v = c.userData.hand(1);
  palm(place(v.x - 0.05, v.y - 0.02, v.z + 0.02, 0.1, 0, -PI / 2 + 0.25, 0.125), 0.125, {
    skin: OLD,
    old: 1,
    curl: 0.9,
    thumb: 0,
    flip: 1,
    sleeve: "#f3efe6",
    q: 0.03,
  });
  // The swollen thumb is two blended ellipsoids, the upper one fatter across. Its centre, v plus
  // 0.065 and 0.11, is also the middle of the red marks.
  K.blob(
    smin(
      0.02,
      ell([v.x + 0.045, v.y + 0.07, v.z + 0.045], [0.036, 0.05, 0.036], 0.35),
      ell([v.x + 0.065, v.y + 0.11, v.z + 0.045], [0.04, 0.042, 0.04]),
    ),
    [v.x - 0.05, v.y - 0.02, v.z - 0.05],
    [v.x + 0.16, v.y + 0.2, v.z + 0.14],
    0.0085,
    "#7a5f9a",
    { char: 1, gloss: 0.4 },
  );
  for (let i = 0; i < 5; i++) {
    // Angles from 0.3 to 2.3 radians fan the marks over the top of the thumb. They start 0.08 out,
    // clear of the 0.04 tip.
    const a = 0.3 + i * 0.5;
    tube(
      [
        [v.x + 0.065 + cos(a) * 0.08, v.y + 0.11 + sin(a) * 0.08, v.z + 0.05],
        [v.x + 0.065 + cos(a) * 0.12, v.y + 0.11 + sin(a) * 0.12, v.z + 0.05],
      ],
      0.006,
      "#e0452f",
      { emi: 0.8, n: 4 },
    );
  }
  const u = c.userData.hand(-1),
    hm = maker(place(u.x, u.y + 0.02, u.z + 0.02, 0, 0.1, 0.12));
  hm.C(0.017, 0.015, 0.36, 0, 0.05, 0, "#b98a5c");
  // The handle ends at 0.23 and the head spans 0.22 to 0.28, so the two overlap and no gap shows.
  hm.A(
    smin(0.01, rbox([0, 0.25, 0], [0.075, 0.03, 0.03], 0.01), cone([0.06, 0.25, 0], [0.1, 0.25, 0], 0.035, 0.035)),
    [-0.15, 0.18, -0.06],
    [0.16, 0.32, 0.06],
    0.009,
    "#4a5a60",
    { gloss: 0.7 },
  );
  ladder(place(-0.62, 0, -0.35, 0, -0.13), 1, 2.6);
  bake();
  return render(camera(w, h, 33, [0.15, 1.5, 4.7], [0.2, 1.5, -0.3], 0.02), w, h, { focus: 4.2, blur: 0.35, keep: 0.25 });
};

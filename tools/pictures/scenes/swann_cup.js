// First prize for the best costume.
import {
  CHEER,
  K,
  P,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cone,
  ell,
  extra,
  hex,
  inter,
  maker,
  person,
  place,
  render,
  smin,
  star,
  torus,
  tube,
  turn,
} from "../kit/stage.js";
import { day } from "../parts/day.js";

const { PI, abs, cos, max, sin } = Math;

/**
 * Works from back to front: houses, bunting, the whale and the crowd, then the stork, Swann with
 * cup and garland, and confetti over the lot. Figures and their costume parts are separate shapes
 * that meet only because they repeat the same position numbers, so moving a person means moving
 * the props as well.
 */
export default async (w, h) => {
  day();
  // The houses and the confetti draw from the same P.rnd() sequence, one after the other. An extra
  // draw among the houses also rescatters the confetti.
  P.seed(6);
  box(16, 0.1, 10, 0, -0.05, -2, "#b3a088", { seg: 0.2 });
  for (let i = 0; i < 6; i++)
    P.building(-7.4 + i * 2.95, -7, 2.75, 5 + P.rnd() * 2, 3, ["#d98f72", "#8fa396", "#c9b08a", "#a5796a"][i % 4], { lit: 0.1, y0: 1.6 });
  for (const [y, z] of [
    [3.1, -1.6],
    [3.6, -3.4],
  ]) {
    // The string hangs as a parabola, lowest at x = 0. For y = 3.1 it reaches 3.1 + 0.05 * 16 =
    // 3.9 at both ends, x = -4 and 4. The pennants call the same function, so they follow any
    // change to the sag.
    const f = (x) => y + 0.05 * x * x;
    tube(
      Array.from({ length: 11 }, (_, i) => [-4 + i * 0.8, f(-4 + i * 0.8), z]),
      0.012,
      "#f3ead9",
      { n: 40 },
    );
    for (let i = 0; i < 20; i++) {
      const x = -3.9 + i * 0.41,
        k = maker(place(x, f(x) - 0.02, z));
      // Taking the largest of three limits keeps only the space where all three hold: a thin slab,
      // below the string, narrowing downwards. Half the width is 0.11 at Y = 0 and reaches zero
      // near Y = -0.244, just inside the lower corner of -0.26.
      k.A(
        (X, Y, Z) => max(abs(Z) - 0.006, abs(X) - 0.11 - Y * 0.45, Y),
        [-0.14, -0.26, -0.03],
        [0.14, 0.02, 0.03],
        0.02,
        ["#c9402e", "#f2c22e", "#2f7f82", "#7d3f5c"][i % 4],
        { noocc: 1 },
      );
    }
  }
  // a whale, a cheese, and four hundred people who cheer
  const wh = maker(place(-1.95, 0, -2.0, 0.5));
  // Body, tail stalk and two flukes melt into one skin through smin, with 0.25 as the width of the
  // blend. The colour function paints everything under y = 0.75 pale, which leaves the belly light
  // and the tail blue.
  wh.A(
    (x, y, z) =>
      smin(
        0.25,
        ell([0, 1.1, 0], [1.15, 0.95, 1.0]),
        cone([-0.8, 1.1, 0], [-1.7, 1.75, 0], 0.4, 0.16),
        ell([-1.8, 1.95, 0.3], [0.3, 0.12, 0.34], 0.3),
        ell([-1.8, 1.95, -0.3], [0.3, 0.12, 0.34], 0.3),
      )(x, y, z),
    [-2.3, 0.05, -1.2],
    [1.3, 2.4, 1.2],
    0.05,
    "#4f7f9a",
    { gloss: 0.3, cf: (x, y) => hex(y < 0.75 ? "#e3ecec" : "#4f7f9a") },
  );
  wh.A(ell([0.62, 0.92, 0.45], [0.5, 0.14, 0.5], 0, 0), [0, 0.7, -0.2], [1.3, 1.2, 1.1], 0.03, "#7a2b3c");
  for (const [x, z] of [
    [0.75, 0.72],
    [0.15, 0.93],
  ]) {
    // White first, then a pupil moved 0.04 and 0.07 outwards. At the same centre the smaller pupil
    // would vanish inside the white.
    wh.E(0.13, 0.13, 0.1, x, 1.45, z, "#fff6e0", { ry: 0.6 });
    wh.E(0.07, 0.07, 0.06, x + 0.04, 1.45, z + 0.07, "#1a1410");
  }
  // Each row holds a figure number, x, z and overrides. Odd numbers cheer and even ones get the
  // written-out arms, so changing a number can change the pose too. The overrides are spread last
  // and beat the shared settings; the yaw has the opposite sign to x, so the two sides of the
  // crowd turn opposite ways.
  for (const [n, x, z, o] of [
    [2, 1.75, -1.3, { beanie: "#f2c22e" }],
    [7, 2.05, -1.75, {}],
    [11, 0.95, -2.3, {}],
    [16, 2.7, -2.4, {}],
    [21, -0.35, -2.6, {}],
    [26, 0.35, -3.1, {}],
    [29, 1.6, -3.2, {}],
    [31, -3.2, -3.2, {}],
    [34, 3.2, -1.2, {}],
  ])
    extra(n, {
      pos: [x, 0, z],
      yaw: -x * 0.15,
      q: 0.018,
      hq: 0.0125,
      face: { smile: 1.4, talk: 1.8, wide: 1.3, open: 0.7 },
      pose:
        n % 2
          ? CHEER
          : {
              la: [
                [0.75, 0.25, 0.1],
                [0.15, 1, 0.15],
              ],
              ra: [
                [-0.4, -0.6, 0.5],
                [0.5, 0.2, 0.8],
              ],
            },
      ...o,
    });
  // a stork claps; with wings it's very soft
  {
    // Same place and yaw as the person below, so that the hood, beak and eyes can be given in the
    // wearer's own coordinates. Change both or the head comes off.
    const k = maker(place(0.98, 0, -0.3, -0.45));
    person("you", {
      pos: [0.98, 0, -0.3],
      yaw: -0.45,
      q: 0.0105,
      hq: 0.0078,
      top: { type: "jacket", c: "#f7f3ea", open: 0, rib: 0, neck: "#f7f3ea", inner: "#f7f3ea", collar: 0, hem: 0.8 },
      pants: "#d9602e",
      shoes: "#d9602e",
      face: { smile: 0.2, open: 0.9, brow: -0.7, gaze: [-0.3, 0] },
      pose: {
        la: [
          [0.4, -0.45, 0.7],
          [-0.7, 0.25, 0.6],
        ],
        ra: [
          [-0.4, -0.45, 0.7],
          [0.7, 0.25, 0.6],
        ],
      },
    });
    // The lower ellipsoid is cut by a slanting plane that keeps only what lies behind it, at z =
    // 0.03 for y = 1.6 and further forward higher up. That leaves the face open under the stork's
    // cap.
    k.A(
      smin(
        0.05,
        ell([0, 1.86, -0.01], [0.15, 0.135, 0.165]),
        inter(ell([0, 1.7, -0.03], [0.165, 0.2, 0.175]), (x, y, z) => z - 0.03 - (y - 1.6) * 0.3, 0.01),
      ),
      [-0.25, 1.4, -0.27],
      [0.25, 2.05, 0.25],
      0.013,
      "#f7f3ea",
    );
    k.A(cone([0, 1.86, 0.12], [0, 1.76, 0.66], 0.05, 0.012), [-0.1, 1.6, 0], [0.1, 1.98, 0.75], 0.011, "#d9602e", { gloss: 0.4 });
    // Minus one and one mirror the eye, both its sideways offset and its turn.
    for (const q of [-1, 1]) {
      k.E(0.034, 0.034, 0.02, q * 0.1, 1.9, 0.11, "#1a1410", { ry: q * 0.7 });
    }
  }
  // he's the only one who isn't dressed up, and he wins a prize
  person("swann", {
    pos: [-0.12, 0, 0.45],
    yaw: 0.05,
    q: 0.0078,
    hq: 0.006,
    face: { smile: -0.5, open: 1.05, brow: -1.2, gaze: [0.1, 0.05], by: 0.006, talk: 0.5 },
    pose: {
      hp: -0.03,
      la: [
        [0.2, -0.75, 0.45],
        [-0.45, 0.35, 0.75],
      ],
      ra: [
        [-0.2, -0.75, 0.45],
        [0.45, 0.35, 0.75],
      ],
    },
  });
  {
    const k = maker(place(-0.12, 1.02, 0.92, 0.05));
    // The outline climbs the outside to 0.42 and then comes back in to 0.24 on the axis, which
    // hollows the bowl. The handles are one ring made twice with q = 1 and -1; handing it z and y
    // in swapped places stands it upright.
    k.A(
      smin(
        0.012,
        turn(
          [
            [0, 0],
            [0.1, 0],
            [0.1, 0.04],
            [0.03, 0.07],
            [0.025, 0.16],
            [0.09, 0.22],
            [0.14, 0.42],
            [0.13, 0.42],
            [0, 0.24],
          ],
          0.006,
        ),
        ...[1, -1].map((q) => (x, y, z) => torus([0, 0, 0], 0.07, 0.014)(x - q * 0.145, z, y - 0.33)),
      ),
      [-0.28, -0.03, -0.2],
      [0.28, 0.47, 0.2],
      0.0085,
      "#e8b53a",
      { gloss: 1.2 },
    );
  }
  star(0.0, 1.42, 1.1, 0.42);
  star(-0.25, 1.2, 1.1, 0.26);
  const R = 19;
  // Nineteen flowers on an oval around Swann's neck, in scene coordinates that follow his own x
  // and z. Where sin(a) is positive the garland comes forward by 0.045 and hangs down, at most
  // 0.115 below 1.42. With four colours, the last flower gets colour 2 and the first colour 0, so
  // no equal neighbours meet at the join.
  for (let i = 0; i < R; i++) {
    const a = (i / R) * PI * 2,
      x = -0.12 + cos(a) * 0.155,
      z = 0.455 + sin(a) * 0.11 + (sin(a) > 0 ? 0.045 : 0),
      y = 1.42 - (sin(a) > 0 ? 0.115 * sin(a) : 0);
    // Five small ellipsoids make the petals; 1.256 is a fifth of a turn in radians. They reach
    // 0.022 + 0.018 = 0.04 from the centre, inside the margin of 0.06.
    K.blob(
      (X, Y, Z) =>
        smin(0.01, ...[0, 1, 2, 3, 4].map((p) => ell([x + cos(p * 1.256) * 0.022, y + sin(p * 1.256) * 0.022, z], [0.018, 0.018, 0.016])))(
          X,
          Y,
          Z,
        ),
      [x - 0.06, y - 0.06, z - 0.04],
      [x + 0.06, y + 0.06, z + 0.04],
      0.0085,
      ["#f2a0b0", "#f7f3ea", "#f2c22e", "#e0566a"][i % 4],
      { char: 1, noocc: i % 2 },
    );
  }
  for (let i = 0; i < 120; i++) {
    const d = addMesh(new THREE.PlaneGeometry(0.035, 0.05), ["#c9402e", "#f2c22e", "#2f9a7a", "#7d3f5c", "#f7f3ea"][i % 5], { emi: 0.7 });
    // With draws from 0 to 1 the pieces fill x from -2 to 2, y from 0 to 3 and z from -1.8 to 1.4,
    // which stops well short of the camera at z = 3.9.
    d.position.set((P.rnd() - 0.5) * 4, P.rnd() * 3, P.rnd() * 3.2 - 1.8);
    d.rotation.set(P.rnd() * 3, P.rnd() * 3, P.rnd() * 3);
  }
  bake();
  return render(camera(w, h, 29, [0.1, 1.55, 3.9], [-0.05, 1.32, 0], 0.03), w, h, { focus: 3.3, blur: 0.5, keep: 0.18 });
};

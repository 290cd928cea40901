// One note, forty pigeons.
import {
  K,
  P,
  bake,
  box,
  camera,
  cone,
  cyl,
  ell,
  glow,
  lamp,
  light,
  makeChar,
  maker,
  mix,
  place,
  rcyl,
  render,
  smin,
  tuba,
  tube,
} from "../kit/stage.js";

const { abs, cos, hypot, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.4, 0.65, 0.6], k: 0.6, s: 0.47, key: "#ffdcb0", gnd: "#6a5a54", bg: "#5a5658" });
  // Seed ahead of the first P.rnd(). A brick takes its tint draw only when the pattern test
  // passes, so changing that test also shifts the draws that place the birds.
  P.seed(8);
  box(14, 0.1, 8, 0, -0.05, 0, "#8a8078", { seg: 0.15 });
  // what is left of the cash desk
  box(12, 6, 0.3, 0, 2.8, -1.9, "#a39a86", { seg: 0.15 });
  // Of sixty random points, only those where the two sine waves add up to more than 0.25 get a
  // brick, so the bricks gather in patches. The wall face is at -1.9 + 0.15 = -1.75; a brick 0.05
  // deep centred on -1.74 stands 0.035 proud of it.
  for (let i = 0; i < 60; i++) {
    const x = -4 + P.rnd() * 8,
      y = P.rnd() * 4.4;
    if (sin(x * 1.7 + y * 1.1) + sin(y * 2.3 - x) > 0.25)
      box(0.44, 0.19, 0.05, x, y, -1.74, mix("#a5654a", P.rnd() * 0.2), { r: 0.02, noocc: 1, seg: 1 });
  }
  // Three cracks that meet at (-1.3, 3.4). Only the ends are listed; the midpoint added below is
  // pushed 0.1 sideways so that each line bends.
  for (const [a, b] of [
    [
      [-1.9, 4.6],
      [-1.3, 3.4],
    ],
    [
      [-1.3, 3.4],
      [-1.75, 2.5],
    ],
    [
      [-1.3, 3.4],
      [-0.6, 3.0],
    ],
  ])
    tube(
      [
        [a[0], a[1], -1.72],
        [(a[0] + b[0]) / 2 + 0.1, (a[1] + b[1]) / 2, -1.72],
        [b[0], b[1], -1.72],
      ],
      0.02,
      "#4a4440",
      { n: 12 },
    );
  // in the wall something wakes up
  tube(
    [
      [1.55, -0.2, -1.66],
      [1.55, 2.6, -1.66],
      [1.75, 3.2, -1.66],
      [2.6, 3.5, -1.66],
      [5, 3.5, -1.66],
    ],
    0.13,
    "#b98a35",
    { gloss: 0.8, n: 90, m: 18 },
  );
  for (const y of [0.6, 1.9]) cyl(0.165, 0.165, 0.1, 1.55, y, -1.66, "#8a6a30", { gloss: 0.6 });
  for (const [y, r] of [
    [2.45, 0.26],
    [2.45, 0.4],
    [2.45, 0.54],
  ])
    for (const q of [-1, 1]) {
      // Nine points from -0.56 to 0.56 rad, with q choosing the side of the pipe. For r = 0.4 the
      // last one lies 0.339 out and 0.212 up.
      const p = [];
      for (let i = -4; i < 5; i++) {
        const a = i * 0.14;
        p.push([1.55 + q * r * cos(a), y + r * sin(a), -1.45]);
      }
      tube(p, 0.014, "#ffe9b0", { emi: 0.9, n: 20 });
    }
  // Mr. Upton, Bed 1, in his good suit. He breathes in, and goes on breathing in
  const c = makeChar({
    skin: "#e0a07c",
    hair: { type: "sides", c: "#8a5c3a" },
    tache2: "#8a5c3a",
    pos: [-0.3, 0, 0],
    yaw: 0.12,
    q: 0.0085,
    hq: 0.0062,
    top: { type: "suit", c: "#3f4f6a", open: 0.03, inner: "#f3ead9", collar: "#4a5c78", tie: "#c9402e" },
    pants: "#3f4f6a",
    shoes: "#1d1a18",
    face: { open: -0.25, squint: 0.9, smile: 0, talk: 0.6, brow: -0.9 },
    pose: {
      hp: -0.12,
      la: [
        [0.4, -0.75, 0.45],
        [-0.55, -0.1, 0.8],
      ],
      ra: [
        [-0.4, -0.75, 0.45],
        [0.6, 0.15, 0.75],
      ],
    },
  });
  c.scale.x = 1.16;
  // The cheeks are set in scene coordinates with the man's x of -0.3 written in again, so a change
  // of pos means moving these and the tuba by hand.
  for (const q of [-1, 1])
    K.blob(
      ell([-0.3 + q * 0.068 + 0.014, 1.545, 0.118], [0.045, 0.042, 0.035]),
      [-0.3 + q * 0.068 - 0.06, 1.48, 0.05],
      [-0.3 + q * 0.068 + 0.09, 1.61, 0.18],
      0.008,
      "#d97a5c",
      { char: 1 },
    );
  tuba(place(-0.13, 1.13, 0.33, 0.2, -0.04, -0.1, 1.12), 1.12);
  // forty pigeons leave the house; somebody's hat rolls past
  const pg = (x, y, z, s, r) => {
    const k = maker(place(x, y, z, r, 0, 0.2 * sin(x * 5), s), s);
    k.A(
      smin(
        0.05,
        ell([0, 0, 0], [0.2, 0.13, 0.12]),
        ell([0.2, 0.08, 0], [0.08, 0.075, 0.07]),
        cone([-0.15, 0, 0], [-0.36, 0.02, 0], 0.07, 0.03),
      ),
      [-0.45, -0.2, -0.2],
      [0.35, 0.22, 0.2],
      0.028,
      "#8f9fa8",
    );
    // A wing is an ellipse seen from above, cut by a thin sheet whose height is 0.08 + 0.75 * |Z|,
    // so the pair forms a raised V. The tip at |Z| = 0.6 reaches y 0.53, inside the box top of
    // 0.65. The ellipse term is not a true distance and climbs by up to 1 / 0.16 per unit, hence
    // the factor 0.3.
    for (const q of [-1, 1])
      k.A(
        (X, Y, Z) => max(hypot((X + 0.03) / 0.16, (Z * q - 0.28) / 0.32) - 1, abs(Y - 0.08 - abs(Z) * 0.75) - 0.02) * 0.3,
        [-0.25, -0.05, q > 0 ? 0 : -0.65],
        [0.2, 0.65, q > 0 ? 0.65 : 0],
        0.028,
        "#b3c0c6",
      );
    k.A(cone([0.26, 0.07, 0], [0.33, 0.05, 0], 0.02, 0.005), [0.2, 0, -0.05], [0.38, 0.12, 0.05], 0.012, "#d9a548");
  };
  // The line of birds crests about a third of the way along, where sin(t * 5) peaks, and sinks
  // towards the right.
  for (let i = 0; i < 17; i++) {
    const t = i / 16;
    pg(
      -1.9 + t * 3.9 + (P.rnd() - 0.5) * 0.4,
      2.35 + 0.55 * sin(t * 5) + P.rnd() * 0.35,
      -1.1 + P.rnd() * 0.9,
      0.5 + P.rnd() * 0.22,
      P.rnd() * 1.2 - 0.6,
    );
  }
  {
    // The hat is tipped 1.35 rad, so its 0.2 brim reaches about 0.195 below the centre. A centre
    // height of 0.2 therefore puts it on the floor, on edge.
    const k = maker(place(1.35, 0.2, 0.75, 0.7, 0, 1.35));
    k.A(
      smin(0.015, rcyl([0, 0, 0], 0.2, 0.01, 0.01), rcyl([0, 0.08, 0], 0.125, 0.08, 0.04)),
      [-0.25, -0.05, -0.25],
      [0.25, 0.2, 0.25],
      0.012,
      "#6b5a45",
    );
    k.A(rcyl([0, 0.03, 0], 0.128, 0.02, 0.005), [-0.16, -0.02, -0.16], [0.16, 0.08, 0.16], 0.011, "#3a2f26");
  }
  for (let i = 0; i < 16; i++) glow(-2.4 + i * 0.33, 0.12 + P.rnd() * 0.2, 0.6 + P.rnd() * 0.5, 0.8, "230,215,190", 0.16);
  light(0, -1.5, 2.6, 2, 5, "#ffd2a0", 0.8);
  // Bake once all objects and lights are in, and render last.
  bake();
  return render(camera(w, h, 33, [0.1, 1.4, 4.25], [0.1, 1.58, -0.2], 0.02), w, h, { focus: 4.6, blur: 0.35, keep: 0.28 });
};

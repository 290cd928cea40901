// Bea, chained to a pram, in a very small hat.
import {
  P,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  ell,
  extra,
  knit,
  lamp,
  maker,
  person,
  place,
  render,
  sky,
  smin,
  sub,
  uni,
} from "../kit/stage.js";

/**
 * Builds a quay at dusk with a crowd in coats, a pram, a woman beside it and a chain between them.
 * Ground, water and skyline come first, then the rows of onlookers, then the pram from hollowed
 * solids, tubes and wheels. The chain and padlock are placed in world coordinates and not in the
 * pram's, so moving the pram or the woman means moving them as well. bake() follows the last mesh,
 * and render() closes the scene.
 */
const { PI, abs, max, sin } = Math;

const HAT = { hat: "#7d3f5c", hat2: "#9a5a74", pom: "#7fa06a", suit: "#f4ead6" };

export default async (w, h) => {
  lamp({ L: [-0.45, 0.55, 0.65], k: 0.74, key: "#ffd2a8", sky: "#a9b4c6", s: 0.54, gnd: "#7a6a6a", bg: "#d9c0b4" });
  sky([
    [-0.05, "#f6cf9a"],
    [0.1, "#e9c0b0"],
    [0.3, "#a9b6c6"],
    [0.6, "#7f9cb4"],
  ]);
  P.seed(8);
  box(20, 0.1, 14, 0, -0.05, -3, "#a39c90", { seg: 0.18 });
  {
    const g = new THREE.PlaneGeometry(40, 14, 60, 20);
    // A plane is made upright and has to be laid flat before it is moved. It then covers z from
    // -24 to -10, starting just where the quay ends, 0.4 below the quay's top.
    g.rotateX(-PI / 2);
    g.translate(0, -0.4, -17);
    addMesh(g, "#7fa3ae", { gloss: 0.5 });
  }
  P.skyline(-26, 16, "#b3a8a4", 2, 6, 1.8, -15, 0.1);
  // coats over their pyjamas, on the quay, on the bridge, up the hill
  let n = 1;
  for (let r = 0; r < 5; r++)
    for (let i = 0; i < 9 + r; i++) {
      // Each row is centred on its own length and has one person more than the row before. In row
      // 0, i runs from 0 to 8 and x from -2.64 to 2.64; odd rows shift by 0.2 so that heads show
      // between heads.
      const x = (i - (8 + r) / 2) * 0.66 + (r % 2) * 0.2,
        z = -1.55 - r * 0.85;
      // Leaves out just the middle person of the front row, whose x is 0; the neighbours stand at
      // 0.66 either side. It skips n++ too, so the gap uses up no number and the colours run on
      // unbroken.
      if (r === 0 && abs(x) < 0.35) continue;
      extra(n * 3 + r, {
        pos: [x + sin(n) * 0.08, r * 0.09, z],
        yaw: -x * 0.07,
        q: r < 1 ? 0.015 : r < 2 ? 0.021 : 0.034,
        hq: r < 1 ? 0.0105 : r < 2 ? 0.015 : 0.024,
        beanie: 0,
        top: {
          type: "coat",
          c: ["#6b5a45", "#4f5d6a", "#7d3f5c", "#5d6d58", "#8a5a4a"][n % 5],
          open: 0.035,
          inner: ["#a9c9cc", "#e3a0a0", "#d9c9a0"][n % 3],
          hem: 0.62,
        },
        pants: ["#a9c9cc", "#e3a0a0", "#d9c9a0"][n % 3],
        shoes: "#c9573a",
        face: { smile: 0.35, open: 0.9, brow: -0.7 },
      });
      n++;
    }
  // she has chained herself to a pram. It's on wheels
  const k = maker(place(0.62, 0, 0.25, -0.35));
  // Distances are negative inside a shape, so max() keeps what all three terms share: the thin
  // shell, only where x is below 0.02 and y above 0.7. That leaves an open quarter over one end of
  // the pram.
  const hood = (x, y, z) =>
    max(sub(ell([0, 0.78, 0], [0.5, 0.42, 0.29]), ell([0, 0.78, 0], [0.455, 0.375, 0.25]), 0.01)(x, y, z), x - 0.02, -(y - 0.7));
  k.A(
    sub(
      smin(0.05, ell([0, 0.72, 0], [0.5, 0.3, 0.28])),
      uni(ell([0, 0.86, 0], [0.45, 0.3, 0.24]), (x, y, z) => 0.8 - y),
      0.015,
    ),
    [-0.6, 0.35, -0.35],
    [0.6, 0.95, 0.35],
    0.016,
    "#2f5660",
    { gloss: 0.3 },
  );
  k.A(hood, [-0.6, 0.65, -0.35], [0.1, 1.3, 0.35], 0.0125, "#2f5660", { gloss: 0.3 });
  for (const x of [-0.34, 0.34])
    for (const z of [-0.25, 0.25]) {
      // A torus is made standing up with its axle along z, which already suits a pram that runs
      // along x. Radius and tube add up to 0.188, so with the centre at 0.19 the tyre just clears
      // the ground.
      const t = new THREE.TorusGeometry(0.17, 0.018, 10, 36);
      t.translate(x, 0.19, z);
      k.G(t, "#26343a", { nobake: 0 });
      // Each rod spans the whole wheel, so four of them, 45 degrees apart, look like eight spokes.
      for (let i = 0; i < 4; i++) k.C(0.005, 0.005, 0.32, x, 0.19, z, "#c9cfca", { rz: (i * PI) / 4, noocc: 1, n: 6 });
    }
  for (const z of [-0.25, 0.25])
    k.T(
      [
        [-0.34, 0.19, z],
        [-0.2, 0.42, z * 0.8],
        [0.2, 0.42, z * 0.8],
        [0.34, 0.19, z],
      ],
      0.014,
      "#c9cfca",
      { gloss: 0.8 },
    );
  k.T(
    [
      [0.42, 0.75, -0.2],
      [0.75, 1.02, -0.2],
      [0.75, 1.02, 0.2],
      [0.42, 0.75, 0.2],
    ],
    0.016,
    "#c9cfca",
    { gloss: 0.8 },
  );
  person("bea", {
    pos: [-0.18, 0, 0.35],
    yaw: 0.12,
    q: 0.008,
    hq: 0.0062,
    top: { type: "coat", c: "#8a5a4a", open: 0.05, inner: "#4f9a72", neck: "#4f9a72", hem: 0.62 },
    face: { smile: -0.1, talk: 1.4, open: 1, brow: -0.9, gaze: [0.1, 0] },
    pose: {
      la: [
        [0.55, -0.8, 0.25],
        [0.35, -0.1, 0.9],
      ],
      ra: [
        [-0.35, -0.95, 0.1],
        [0.2, -0.4, 0.85],
      ],
    },
  });
  const H = place(-0.16, 1.805, 0.36, 0.1, 0, 0.12, 0.16);
  // The 0.16 is given twice, in the matrix H and here; change both together.
  knit(H, 0.16, HAT);
  // a chain, and a padlock
  const link = (a, b, n) => {
    for (let i = 0; i < n; i++) {
      // Runs from 0 at a to 1 at b, so both end links sit exactly on the given points. n must be
      // at least 2, since 1 would divide zero by zero. The sag is nothing at the ends and 0.1 in
      // the middle.
      const t = i / (n - 1),
        x = a[0] + (b[0] - a[0]) * t,
        y = a[1] + (b[1] - a[1]) * t - 0.1 * sin(t * PI),
        z = a[2] + (b[2] - a[2]) * t;
      const g = new THREE.TorusGeometry(0.028, 0.008, 8, 18);
      g.scale(1.35, 0.85, 1);
      // Every second link is turned a quarter so that neighbours pass through each other.
      // Stretching and turning come before the move, while the link is still at the origin;
      // afterwards they would shift it off the chain.
      g.rotateX(((i % 2) * PI) / 2);
      g.translate(x, y, z);
      addMesh(g, "#b9c2be", { char: 1, gloss: 0.8, nobake: 1 });
    }
  };
  link([0.12, 1.02, 0.62], [0.62, 0.72, 0.58], 14);
  link([-0.4, 1.0, 0.5], [0.12, 1.02, 0.62], 12);
  {
    // The shackle's top is 0.07 above this origin, at 1.02, which is the height where the two runs
    // of chain meet.
    const p = maker(place(0.14, 0.95, 0.66, 0.1));
    p.B(0.08, 0.075, 0.03, 0, 0, 0, "#e0b04e", { gloss: 0.8, r: 0.01 });
    p.T(
      [
        [-0.022, 0.03, 0],
        [-0.022, 0.07, 0],
        [0.022, 0.07, 0],
        [0.022, 0.03, 0],
      ],
      0.007,
      "#c9cfca",
      { gloss: 0.9 },
    );
  }
  bake();
  return render(camera(w, h, 31, [0.15, 1.55, 4.1], [0.1, 1.08, -0.4], -0.03), w, h, { focus: 3.8, blur: 0.4, keep: 0.22 });
};

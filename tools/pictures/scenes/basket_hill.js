// Wren and the baby in a laundry basket above the city.
import {
  K,
  P,
  THREE,
  addMesh,
  baby,
  bake,
  camera,
  cone,
  ell,
  lamp,
  maker,
  pencil,
  person,
  place,
  render,
  rev,
  sheet,
  sky,
  smin,
  torus,
} from "../kit/stage.js";
import { HAT } from "../parts/hat.js";
import { last } from "../parts/last.js";
import { panorama } from "../parts/panorama.js";
import { stripes } from "../parts/stripes.js";

const { PI, hypot, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.6], k: 0.92, key: "#ffdca8", sky: "#a9c9c6", s: 0.6, gnd: "#7d8a4a", bg: "#a9cfd2", r: 0.7 });
  sky([
    [-0.1, "#f6dcae"],
    [0.12, "#cfe0d2"],
    [0.5, "#86b8c6"],
  ]);
  sheet(panorama(), 26, 11.4, place(0, -1.4, -13), { n: 2, emi: 0.75 });
  {
    // Two low waves shape the hilltop. Beyond z -1.2 the ground falls away ever faster, by 0.88 at
    // z -3.2, which clears the view to the city. The grass uses the same function, so that it is
    // rooted in the ground.
    const f = (x, z) => 0.12 * sin(x * 0.8) + 0.1 * sin(z * 0.9 + x * 0.4) - (z < -1.2 ? (z + 1.2) ** 2 * 0.22 : 0);
    const g = new THREE.PlaneGeometry(14, 9, 160, 110);
    g.rotateX(-PI / 2);
    g.translate(0, 0, -0.6);
    const p = g.attributes.position;
    for (let i = 0; i < p.count; i++) p.setY(i, f(p.getX(i), p.getZ(i)));
    g.computeVertexNormals();
    addMesh(g, "#8fa85a");
    // A fixed seed keeps the grass the same on each run.
    P.seed(5);
    for (let i = 0; i < 150; i++) {
      const x = (P.rnd() - 0.5) * 5,
        z = P.rnd() * 3.2 - 1.2;
      // Leaves the basket's spot bare. A skipped blade draws fewer random numbers, so a change of
      // this radius also moves the blades after it.
      if (hypot(x, z) < 0.6) continue;
      K.blob(
        cone([x, f(x, z) - 0.02, z], [x + (P.rnd() - 0.5) * 0.05, f(x, z) + 0.07 + P.rnd() * 0.06, z], 0.014, 0.003),
        [x - 0.07, -0.6, z - 0.04],
        [x + 0.07, 0.4, z + 0.04],
        0.02,
        i % 9 ? "#7d9a48" : "#f6dc6a",
        { noocc: 1, char: 1 },
      );
    }
  }
  // the laundry says thank you
  const k = maker(place(0, 0.03, 0));
  // The profile is turned round the y axis and then given a weave. Every other band of height 1/16
  // is shifted by PI, which swaps over and under. 30 has to be a whole number, or the pattern
  // would break where atan2 jumps from PI to -PI.
  k.A(
    (x, y, z) =>
      rev(
        [
          [0, 0.04],
          [0.46, 0.04],
          [0.62, 0.56],
        ],
        0.028,
      )(x, y, z) -
      0.011 * sin(Math.atan2(x, z) * 30 + (Math.floor(y * 16) % 2) * PI) * sin(y * 100) * 0.9,
    [-0.72, -0.02, -0.72],
    [0.72, 0.65, 0.72],
    0.0155,
    "#c99a5c",
  );
  // The same rule holds for the 44 twists of the rim.
  k.A(
    (x, y, z) => torus([0, 0.58, 0], 0.635, 0.042)(x, y, z) - 0.008 * sin(Math.atan2(x, z) * 44),
    [-0.75, 0.48, -0.75],
    [0.75, 0.68, 0.75],
    0.016,
    "#b98a4c",
  );
  // Several soft lumps blended into one heap; the one at x -0.62 hangs down over the rim. The
  // sines add creases.
  k.A(
    (x, y, z) =>
      smin(
        0.12,
        ell([0, 0.47, 0], [0.53, 0.13, 0.53]),
        ell([0.42, 0.56, 0.3], [0.26, 0.12, 0.22]),
        ell([-0.5, 0.52, 0.25], [0.22, 0.16, 0.3]),
        ell([-0.62, 0.36, 0.33], [0.09, 0.28, 0.2]),
      )(x, y, z) -
      0.014 * sin(x * 13 + z * 5) * sin(z * 12),
    [-0.85, 0.0, -0.75],
    [0.85, 0.85, 0.75],
    0.02,
    "#f7f3ea",
  );
  person("wren", {
    pos: [0, -0.03, -0.05],
    yaw: -0.08,
    q: 0.008,
    hq: 0.0062,
    beanie: "#d9a548",
    noleg: 1,
    top: { c: "#cfe0da", type: "shirt", open: 0, rib: 0, neck: "#b9d0c8" },
    face: { smile: 0.95, open: 0.55, gaze: [0.12, -0.45], brow: -0.4 },
    pose: {
      hip: 0.55,
      hp: 0.2,
      hy: 0.1,
      hr: 0.1,
      la: [
        [0.2, -1, 0.35],
        [-0.5, -0.12, 0.8],
      ],
      ra: [
        [-0.2, -1, 0.35],
        [0.55, -0.18, 0.8],
      ],
    },
  });
  // Scale 0.21 goes into place and baby alike. HAT is spread last, so its keys win over those
  // before it.
  baby(place(0.06, 0.93, 0.32, 0.1, -0.3, -0.7, 0.21), 0.21, { mood: "asleep", ...HAT });
  // The white is only a base, since stripes overwrites the vertex colours. It gets its mesh from
  // last(), so keep the two calls next to each other.
  K.blob(smin(0.04, cone([0.03, 0.87, 0.3], [-0.17, 0.72, 0.28], 0.1, 0.085)), [-0.4, 0.5, 0.1], [0.25, 1.05, 0.5], 0.012, "#fff", {
    char: 1,
  });
  // The bands run diagonally, and one pair of colours is about 0.084 wide: 1 divided by 11 times
  // the length of (0.9, 0.6).
  stripes(last(), (x, y) => (x * 0.9 + y * 0.6) * 11);
  // Placed by hand in the world, so it doesn't move with the laundry it sticks in.
  pencil(place(0.47, 0.69, 0.42, 0.5, 0, 0.35, 0.12), 0.12, { len: 2 });
  bake();
  return render(camera(w, h, 29, [0.1, 1.25, 3.4], [0, 0.78, 0], -0.03), w, h, { focus: 3.4, blur: 0.55, keep: 0.2 });
};

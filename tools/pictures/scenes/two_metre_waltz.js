// They dance with what isn't there.
import { P, THREE, addMesh, bake, band, box, camera, cyl, glow, lamp, light, person, render, sky, tube } from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.35, 0.7, 0.6], k: 0.46, s: 0.5, sky: "#6f8fa6", gnd: "#5a4450", r: 1.5, bg: "#1b2f3a" });
  sky([
    [-0.05, "#c9805c"],
    [0.07, "#7d6a78"],
    [0.25, "#33505f"],
    [0.6, "#16282d"],
  ]);
  // Boards 0.46 deep at a pitch of 0.47 leave a gap of 0.01. The last one ends at z -4.34, just
  // short of the water's near edge at -4.5.
  for (let i = 0; i < 14; i++) box(9, 0.1, 0.46, 0, -0.05, 2 - i * 0.47, i % 2 ? "#8a6a55" : "#7f604d", { seg: 0.14, r: 0.01 });
  {
    const g = new THREE.PlaneGeometry(50, 20, 60, 30);
    // Rotate first, then move: the rotation is about the origin, so the other order would swing
    // the offset round as well.
    g.rotateX(-PI / 2);
    g.translate(0, -0.5, -14.5);
    addMesh(g, "#3f6673", { gloss: 0.8 });
  }
  P.seed(3);
  P.skyline(-22, 16, "#2f4450", 1, 3.6, 1.6, -14, 0.5);
  // lamps on a string
  for (const x of [-3, 3]) cyl(0.04, 0.04, 3.2, x, 1.6, -1.6, "#5b4a3f");
  // Height of the string, shared by the tube and the bulbs so that they cannot drift apart. It is
  // 2.55 in the middle and 2.55 + 0.055 * 9 = 3.045 at the posts, which are 3.2 high.
  const f = (x) => 2.55 + 0.055 * x * x;
  tube(
    Array.from({ length: 13 }, (_, i) => [-3 + i * 0.5, f(-3 + i * 0.5), -1.6]),
    0.01,
    "#1d2224",
    { n: 60 },
  );
  // The bulbs sit at the same x values as the inner points of the string. Hanging 0.08 lower with
  // a radius of 0.055, they stay just clear of it, and each glow is 0.05 nearer the camera than
  // its bulb.
  for (let i = 0; i < 11; i++) {
    const x = -2.5 + i * 0.5,
      b = addMesh(new THREE.SphereGeometry(0.055, 16, 12), ["#ffe0a0", "#ffb47a", "#bfe6c9"][i % 3], { emi: 1 });
    b.position.set(x, f(x) - 0.08, -1.6);
    glow(x, f(x) - 0.08, -1.55, 0.55, "255,200,130", 0.6);
  }
  // each of them holds what isn't there
  const arms = (q) => ({
    la: [
      [0.75, -0.35, 0.55],
      [q > 0 ? -0.25 : -0.45, q > 0 ? 0.35 : -0.05, 0.9],
    ],
    ra: [
      [-0.75, -0.35, 0.55],
      [q > 0 ? 0.45 : 0.25, q > 0 ? -0.05 : 0.35, 0.9],
    ],
  });
  // arms(1) lifts the second vector of la to y 0.35 and keeps that of ra at -0.05; arms(-1) is its
  // mirror image, with x negated and the sides swapped. That is what makes the two empty holds fit
  // each other.
  band(
    person("you", {
      pos: [-1.0, 0, 0],
      yaw: 0.95,
      q: 0.009,
      hq: 0.0068,
      top: { type: "suit", c: "#2f3f55", collar: "#3a4c64", inner: "#f3ead9", tie: "#c9573a", hem: 0.8 },
      pants: "#2f3f55",
      shoes: "#8a4a26",
      face: { smile: 0.9, open: 0.35, brow: -0.5, gaze: [0.1, 0] },
      pose: {
        ...arms(1),
        hr: -0.12,
        ll: [
          [0.08, -1, 0.28],
          [0.02, -1, -0.05],
        ],
        rl: [
          [-0.05, -1, -0.18],
          [-0.02, -1, -0.4],
        ],
      },
    }),
  );
  // The mirror of the first dancer: x, yaw and hr change sign, and the forward leg moves from ll
  // to rl. A change to one figure has to be made to the other too.
  person("wren", {
    pos: [1.0, 0, 0],
    yaw: -0.95,
    q: 0.009,
    hq: 0.0068,
    top: { type: "shirt", c: "#d9a548", open: 0, rib: 0, collar: "#f3ead9", neck: "#c98f35" },
    skirt: "#d9a548",
    pants: "#d2a07c",
    shoes: "#c9573a",
    face: { smile: 0.9, open: 0.35, brow: -0.4, gaze: [-0.1, 0] },
    pose: {
      ...arms(-1),
      hr: 0.12,
      ll: [
        [0.05, -1, -0.18],
        [0.02, -1, -0.4],
      ],
      rl: [
        [-0.08, -1, 0.28],
        [-0.02, -1, -0.05],
      ],
    },
  });
  // two metres, in chalk
  for (const q of [-1, 1]) box(0.025, 0.012, 0.34, q * 0.92, 0.006, 0.75, "#f3ead9", { r: 0.003 });
  // The long stroke is 2 * 0.92 = 1.84 wide, so it ends on the two cross strokes. Its centre is
  // half its thickness above the floor.
  box(1.84, 0.012, 0.025, 0, 0.006, 0.75, "#f3ead9", { r: 0.003, seg: 0.2 });
  // The first argument is the light's slot, so the second light needs a number of its own.
  light(0, 0, 2.6, -0.6, 4.5, "#ffcf95", 1.8);
  light(1, 0, 2.2, 2.4, 4.5, "#ffcf95", 0.8);
  bake();
  return render(camera(w, h, 33, [0.0, 1.35, 4.8], [0, 0.93, 0], -0.02), w, h, { focus: 4.7, blur: 0.5, keep: 0.2 });
};

// Socks over the wheels.
import {
  FOLD,
  P,
  SIT,
  THREE,
  bake,
  box,
  camera,
  ell,
  hex,
  inter,
  lamp,
  lampshade,
  light,
  makeChar,
  maker,
  person,
  place,
  render,
  smin,
  sub,
  table,
  torus,
} from "../kit/stage.js";

const { PI, abs, sin } = Math;

// the small girl of Bed 7, her helmet and her scooter
const scoot = (M, s, c = "#c9573a", socks = 1) => {
  // M and s belong together: a placement that scales needs the same scale in s. Here both stay at
  // 1.
  const k = maker(M, s);
  k.B(0.13, 0.03, 0.55, 0, 0.1, 0, "#d9a548", { r: 0.012 });
  k.C(0.016, 0.016, 0.72, 0, 0.46, 0.3, "#c9cfca", { rx: -0.1, gloss: 0.8 });
  k.C(0.014, 0.014, 0.34, 0, 0.82, 0.265, c, { rz: PI / 2 });
  for (const q of [-1, 1]) k.C(0.021, 0.021, 0.09, q * 0.15, 0.82, 0.265, "#2a2422", { rz: PI / 2 });
  for (const z of [-0.3, 0.36]) {
    // The torus lies flat around its middle argument. Feeding it x there, and height and depth in
    // the other two, stands the wheel upright with its axle along x, centred 0.075 above the
    // floor.
    const f = (x, y, Z) => torus([0, 0, 0], 0.062, 0.034)(y - 0.075, x, Z - z);
    // With socks the wheel melts into an ellipsoid and gets fine ridges from sin(y * 120). The
    // stripes repeat every 1/16 in height; the + 9 keeps the remainder positive below y 0, as %
    // keeps the sign in JavaScript. At y 0 the remainder is 0, so teal; at y 0.04 it's 0.64, so
    // cream. Without socks the bare tyre is drawn.
    if (socks) {
      k.A(
        (x, y, Z) => smin(0.02, f, ell([0, 0.075, z], [0.05, 0.095, 0.095]))(x, y, Z) - 0.004 * sin(y * 120),
        [-0.1, -0.04, z - 0.14],
        [0.1, 0.2, z + 0.14],
        0.0085,
        "#2f7f82",
        { cf: (x, y) => hex((y * 16 + 9) % 1 < 0.5 ? "#2f7f82" : "#f3ead9") },
      );
    } else k.A(f, [-0.08, -0.04, z - 0.12], [0.08, 0.19, z + 0.12], 0.01, "#2a2422");
  }
};

export default async (w, h) => {
  lamp({ L: [-0.35, 0.75, 0.55], k: 0.58, s: 0.46, gnd: "#6a4a44", bg: "#3a2f2a" });
  // The books below draw from P.rnd(), so the seed has to come before them or the shelves would
  // change.
  P.seed(11);
  for (let i = 0; i < 14; i++) box(0.6, 0.1, 12, -4 + i * 0.61, -0.05, -3, i % 2 ? "#8a5c45" : "#81543f", { seg: 0.15, r: 0.008 });
  for (const s of [-1, 1])
    for (let b = 0; b < 3; b++) {
      const z = -0.9 - b * 2.2;
      for (let l = 0; l < 6; l++) {
        box(0.34, 0.035, 2.0, s * 1.75, 0.1 + l * 0.42, z, "#6b4030", { seg: 0.3 });
        let q = z - 0.95;
        // Books go in until one would start at z + 0.9 or later. A book takes less than 0.075, so
        // the last one ends before z + 0.975 and stays on the board, which reaches z + 1. Each
        // step is at least 0.03, so the loop ends.
        while (q < z + 0.9) {
          // Three draws per book, in this order: thickness, height, colour. The tallest is under
          // 0.36 and fits below the next board, 0.42 higher up. Only 94 percent of t is drawn,
          // which leaves a dark gap between spines.
          const t = 0.03 + P.rnd() * 0.045,
            hh = 0.24 + P.rnd() * 0.12;
          box(
            0.24,
            hh,
            t * 0.94,
            s * 1.73,
            0.12 + l * 0.42 + hh / 2,
            q + t / 2,
            ["#7d3f5c", "#2f5660", "#8a5236", "#5d6d4a", "#b5832f", "#33435a", "#8f3a2c"][Math.floor(P.rnd() * 7)],
            { r: 0.006, seg: 0.4, noocc: 1 },
          );
          q += t;
        }
      }
      box(0.4, 2.7, 0.05, s * 1.75, 1.35, z + 1.02, "#5b3423");
      box(0.05, 2.7, 2, s * 1.94, 1.35, z, "#4a2a1e", { seg: 0.4 });
    }
  box(9, 4, 0.1, 0, 2, -7.6, "#7a6a5a");
  // Gerald has read all of it, even the back
  table(place(0.15, 0, -4.3), 1, 1.5, 0.8, "#a9795a");
  person("gerald", {
    pos: [0.15, 0.0, -4.95],
    yaw: 0,
    q: 0.014,
    hq: 0.0095,
    face: { smile: 0.5, open: 0.9, gaze: [0, -0.1] },
    pose: { ...SIT, ...FOLD },
  });
  // Each book is 0.02 narrower than the one below and turned 0.3 further. The step of 0.052
  // against a thickness of 0.05 keeps their faces from touching.
  for (let i = 0; i < 5; i++)
    box(0.34 - 0.02 * i, 0.05, 0.25, -0.3, 0.765 + i * 0.052, -4.3, ["#7d3f5c", "#2f5660", "#d9a548", "#8a5236", "#5d6d4a"][i], {
      ry: i * 0.3,
      r: 0.008,
    });
  lampshade(place(0.62, 0.74, -4.35, 0, 0, 0, 1.2), 1.2, "#6ab08a");
  // once round the table
  scoot(place(-0.12, 0, 0.55, -0.28), 1);
  // The figure is kept in g because the helmet below is placed from its transform.
  const g = makeChar({
    female: 1,
    skin: "#e0ab8a",
    hair: { type: "bob", c: "#8a5c3a" },
    pos: [-0.1, 0.085, 0.42],
    yaw: -0.28,
    scale: 0.58,
    head: 1.85,
    q: 0.012,
    hq: 0.0075,
    top: { type: "jacket", c: "#d9a548", open: 0, rib: "#c98f35", neck: "#c98f35" },
    pants: "#33587a",
    shoes: "#c9573a",
    face: { smile: 1.1, open: 0.98, brow: -0.5, gaze: [0.1, 0.05] },
    pose: {
      hy: 0.2,
      lean: 0.05,
      la: [
        [0.3, -0.75, 0.6],
        [-0.05, -0.1, 1],
      ],
      ra: [
        [-0.3, -0.75, 0.6],
        [0.05, -0.1, 1],
      ],
      rl: [
        [-0.1, -1, -0.45],
        [-0.02, -0.7, -0.8],
      ],
    },
  });
  // Takes a point on the head from the figure's own space into the scene: 1.418 + 0.2 * 1.85 =
  // 1.788 up. The 1.85 repeats head above, so change both together. compose() builds the matrix
  // from position, quaternion and scale right here, so it needn't have been updated before.
  const he = new THREE.Vector3(0, 1.418 + 0.2 * 1.85, 0.0).applyMatrix4(g.matrixWorld.compose(g.position, g.quaternion, g.scale));
  const H = maker(place(he.x, he.y + 0.02, he.z + 0.012, -0.08, 0, 0));
  // One ellipsoid hollowed by a smaller, lower one, then cut so that only the part above y =
  // -0.012 + 0.1 * z stays. The rim therefore rises a little towards the front: at z 0.15 it's at
  // 0.003.
  H.A(
    inter(
      sub(ell([0, 0.0, 0], [0.152, 0.148, 0.168]), ell([0, -0.03, 0], [0.125, 0.125, 0.14]), 0.01),
      (x, y, z) => -0.012 - y + z * 0.1,
      0.012,
    ),
    [-0.18, -0.1, -0.2],
    [0.18, 0.18, 0.2],
    0.0085,
    "#c9402e",
    { gloss: 0.6, cf: (x, y, z) => (abs(abs(x) - 0.055) < 0.016 ? hex("#f3ead9") : hex("#c9402e")) },
  );
  light(0, 0, 2.6, 0.8, 5, "#ffd2a0", 1.1);
  light(1, 0.4, 2, -3.6, 4, "#ffd2a0", 1.4);
  bake();
  return render(camera(w, h, 34, [0.35, 0.8, 3.35], [-0.02, 0.58, -0.6], 0.04), w, h, { focus: 2.6, blur: 0.5, keep: 0.2 });
};

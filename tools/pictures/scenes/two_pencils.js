// Both have their tongues between their teeth.
import {
  P,
  SIT,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cyl,
  glow,
  hand,
  lamp,
  light,
  paper,
  pencil,
  person,
  place,
  render,
  scrawl,
  sheet,
  table,
} from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.1, 0.75, 0.6], k: 0.52, s: 0.42, gnd: "#6a4a44", bg: "#1d2529" });
  box(9, 0.1, 6, 0, -0.05, 0, "#6f6a64", { seg: 0.2 });
  box(9, 4, 0.15, 0, 2, -1.5, "#7a6a5e", { seg: 0.15 });
  // The test comes down to i and r having the same remainder modulo 4, so one brick in four shows:
  // columns 0, 4 and 8 in row 0, then 1 and 5 in row 1. Odd rows shift by 0.3, about half the 0.64
  // pitch.
  for (let r = 0; r < 9; r++)
    for (let i = 0; i < 9; i++)
      if ((i * 5 + r * 3) % 4 === 0)
        box(0.56, 0.2, 0.04, -2.6 + i * 0.64 + (r % 2) * 0.3, 0.3 + r * 0.42, -1.41, "#6b5a50", { r: 0.02, noocc: 1, seg: 1 });
  // the boiler ticks
  cyl(0.42, 0.42, 2.2, -2.15, 1.1, -0.9, "#4f6a72", { n: 40, gloss: 0.3 });
  cyl(0.035, 0.035, 2, -1.95, 3, -0.9, "#b98a4c");
  // The fire door sits at the depth of the boiler's foremost point, -0.9 + 0.42 = -0.48. It is off
  // centre to the right, so it is turned a little to follow the curve.
  P.pane(0.22, 0.14, -1.98, 0.75, -0.48, "#ff9a4a", { emi: 1 }).rotation.y = 0.35;
  glow(-1.95, 0.75, -0.35, 0.8, "255,140,60", 0.8);
  table(place(0, 0, 0.32), 1, 2.0, 0.72, "#a9795a");
  // the same back, the same wrist, both with their tongues between their teeth
  const pose = (q) => ({
    ...SIT,
    lean: 0.1,
    hp: 0.42,
    hr: q * 0.13,
    hy: q * -0.04,
    la:
      q > 0
        ? [
            [0.3, -0.9, 0.45],
            [-0.45, -0.35, 0.85],
          ]
        : [
            [0.3, -0.85, 0.5],
            [-0.3, -0.25, 0.9],
          ],
    ra:
      q > 0
        ? [
            [-0.3, -0.85, 0.5],
            [0.3, -0.25, 0.9],
          ]
        : [
            [-0.3, -0.9, 0.45],
            [0.45, -0.35, 0.85],
          ],
  });
  // Name, x and side. pose(q) is symmetric: the la vectors for q = 1 are the ra vectors for q = -1
  // with x negated, and the other way round. The sign of x has to match q for the pair to mirror
  // each other.
  for (const [n, x, q] of [
    ["ottilie", -0.46, -1],
    ["wren", 0.46, 1],
  ]) {
    person(n, {
      pos: [x, 0, -0.4],
      yaw: 0,
      q: 0.008,
      hq: 0.006,
      glasses: 0,
      face: { smile: 0.25, open: 0.42, brow: 0.35, gaze: [q * -0.1, -0.35], tongue: q },
      pose: pose(q),
    });
  }
  P.seed(5);
  for (const [x, q] of [
    [-0.46, -1],
    [0.46, 1],
  ]) {
    // The 300 by 420 drawing goes on a 0.28 by 0.39 sheet, nearly the same proportions, so the
    // writing is not stretched.
    sheet(
      paper(300, 420, (g, a, b) => {
        g.fillStyle = "#f7efd9";
        g.fillRect(0, 0, a, b);
        for (let i = 0; i < 9; i++) {
          scrawl(g, 30, 60 + i * 40, 130, { s: 20, n: i + 3, w: 4 });
          // The figures depend on i alone, so both sheets carry the same ones. They run from 100
          // to 899 and always have three digits: i = 6 gives 822 % 800 + 100 = 122.
          hand(g, String(100 + ((i * 137) % 800)), 230, 54 + i * 40, 36, "#33282a");
        }
      }),
      0.28,
      0.39,
      place(x - q * 0.02, 0.742, 0.4, q * 0.1, -PI / 2),
      { n: 3 },
    );
    pencil(place(x + q * -0.03, 0.83, 0.36, q > 0 ? PI + 0.9 : -0.9, 0, -0.6, 0.08), 0.08, { len: 2 });
  }
  // Slips 0.012 thick at steps of 0.0125 lie almost touching, without sharing a face. The lowest
  // is pink, and so is every third one above it.
  for (let i = 0; i < 26; i++)
    box(0.19, 0.012, 0.13, -0.02 + (P.rnd() - 0.5) * 0.03, 0.75 + i * 0.0125, 0.34, i % 3 ? "#f3e6cd" : "#e79aa8", {
      r: 0.003,
      ry: (P.rnd() - 0.5) * 0.25,
      noocc: 1,
      seg: 1,
    });
  cyl(0.01, 0.01, 1.2, 0, 3.0, 0.3, "#101c1f", { noocc: 1 });
  // The shade is an open cone, 0.06 at the top and 0.24 at the bottom. It spans y 2.235 to 2.405,
  // so the bulb at 2.25 shows at its lower rim and the cord, which ends at 2.4, runs into the top.
  const ls = addMesh(new THREE.CylinderGeometry(0.06, 0.24, 0.17, 30, 2, true), "#c9573a", { nobake: 1 });
  ls.position.set(0, 2.32, 0.3);
  const b = addMesh(new THREE.SphereGeometry(0.07, 14, 10), "#fff0c0", { emi: 1 });
  b.position.set(0, 2.25, 0.3);
  glow(0, 2.24, 0.4, 1.3, "255,195,120", 0.6);
  // The light itself is placed below the shade and bulb, at 2.1.
  light(0, 0, 2.1, 0.5, 3.4, "#ffc885", 2.2);
  bake();
  return render(camera(w, h, 28, [0, 1.42, 3.5], [0, 1.08, -0.1], 0.015), w, h, { focus: 3.6, blur: 0.5, keep: 0.2 });
};

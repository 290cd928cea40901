// A door, and no hut.
import { P, U, bake, box, camera, cone, cyl, lamp, maker, place, rbox, render, setc, shoe, sky, smin, tube } from "../kit/stage.js";
import { fir } from "../parts/fir.js";
import { snow } from "../parts/snow.js";

const { cos, hypot, sin } = Math;

export default async (w, h) => {
  lamp({ L: [0.62, 0.42, 0.35], key: "#ffb98a", k: 0.9, sky: "#8fa9c9", s: 0.66, gnd: "#8a7f9a", r: 0.6, bg: "#f2b98f" });
  sky([
    [-0.05, "#f6c79a"],
    [0.06, "#eeb0a0"],
    [0.2, "#a9a6c2"],
    [0.5, "#6f86aa"],
  ]);
  U.fd.value = 0.012;
  U.fs.value = 9;
  setc("fog", "#e6b3a2", 0.9);
  // Seeds the sequence before the trees draw from it. Another P.rnd() call ahead of their loop
  // would move every tree in it.
  P.seed(3);
  const steps = [];
  // Thirteen footprints from z 5 to z 1, on a slightly curved path towards the door. Odd and even
  // steps shift 0.13 to either side, like left and right feet.
  for (let i = 0; i < 13; i++) {
    const t = i / 12;
    steps.push([-1.9 + t * 2.1 + 0.35 * sin(t * 3) + (i % 2 ? 0.13 : -0.13), 5.0 - t * 4.0]);
  }
  // The hollow where the hut stood: 1 in the middle, about 0.37 at 1.75 to the side. Fourth powers
  // give it a flat floor and steep walls, where squares would make a round bowl.
  const D = (x, z) => Math.exp(-(((x - 0.55) / 1.75) ** 4) - ((z + 1.2) / 1.35) ** 4);
  // Ground height at any point: soft waves, a slope that rises behind z = -2, the hollow sunk by
  // 1.25 and a raised rim of 0.33 around it. The snow, trees, door, post and slipper all take
  // their height from f, so a change here moves them together.
  const f = (x, z) => {
    let y =
      0.9 * sin(x * 0.13 + 0.6) * cos(z * 0.1) +
      (-z - 2 > 0 ? (-z - 2) * 0.22 : 0) +
      0.12 * sin(x * 0.7 + z * 0.4) -
      1.25 * D(x, z) +
      0.33 * Math.exp(-((hypot((x - 0.55) / 2.35, (z + 1) / 1.75) - 1) ** 2) * 16) +
      0.05 * sin(x * 2.1) * sin(z * 1.9);
    // Each print is a dent 0.14 deep that fades to about a third at 0.12 from its centre. Dents
    // add up where they overlap.
    for (const [a, b] of steps) y -= 0.14 * Math.exp(-((x - a) ** 2 + (z - b) ** 2) / 0.014);
    return y;
  };
  snow(f, [-9, -14], [10, 6.4], 330);
  // Background trees stay within x -9..10 and z -5..-13, inside the patch given to snow(). Each is
  // sunk 0.05 so that its foot doesn't show above a slope.
  for (let i = 0; i < 26; i++) {
    const x = -9 + P.rnd() * 19,
      z = -5 - P.rnd() * 8;
    fir(x, f(x, z) - 0.05, z, 0.9 + P.rnd() * 1.0);
  }
  fir(-3.7, f(-3.7, -1.2), -1.2, 1.35);
  fir(4.6, f(4.6, -0.6), -0.6, 1.2);
  // what is left: the door, a washing line with nowhere to go, one slipper
  const dy = f(0.35, 0.62) - 0.06,
    d = maker(place(0.35, dy, 0.62, 0.16, 0, -0.045));
  for (const q of [-1, 1]) d.B(0.13, 1.95, 0.16, q * 0.5, 0.97, 0, "#6b4a38", { r: 0.02 });
  d.B(1.22, 0.15, 0.2, 0, 1.98, 0, "#6b4a38", { r: 0.02 });
  d.A(
    (x, y, z) => rbox([0, 2.1, 0], [0.64, 0.06, 0.15], 0.05)(x, y, z) - 0.02 * sin(x * 9),
    [-0.75, 1.98, -0.22],
    [0.75, 2.22, 0.22],
    0.025,
    "#f3f5f5",
  );
  // The leaf gets its own frame with the origin at its left edge. The panel is centred at 0.43 and
  // is 0.86 wide, so it runs from 0 to 0.86 and the 0.62 turn swings it about that edge like a
  // hinge.
  const lf = d.sub(-0.43, 0, 0.02, 0.62);
  lf.B(0.86, 1.86, 0.07, 0.43, 0.95, 0, "#b8402e", { r: 0.015, seg: 0.1 });
  for (const y of [0.5, 1.35]) lf.B(0.6, 0.55, 0.03, 0.43, y, 0.035, "#c9573a", { r: 0.015 });
  lf.E(0.04, 0.04, 0.04, 0.78, 0.95, 0.09, "#d9a548", { gloss: 0.8 });
  // Foot of the washing post. Crossbar, line and sock are all offsets from these three values.
  const px = -1.95,
    pz = -0.7,
    py = f(px, pz);
  // The post is 1.9 long and centred 0.85 up, so its lowest 0.1 is in the snow.
  cyl(0.05, 0.05, 1.9, px, py + 0.85, pz, "#6b4a38");
  box(0.55, 0.06, 0.06, px, py + 1.72, pz, "#6b4a38");
  // The line starts near the crossbar and trails off almost to the ground; the sock hangs close to
  // its second point.
  tube(
    [
      [px + 0.2, py + 1.7, pz],
      [px + 0.75, py + 1.15, pz + 0.1],
      [px + 0.9, py + 0.35, pz + 0.2],
      [px + 1.15, py + 0.12, pz + 0.3],
    ],
    0.014,
    "#efe3cb",
  );
  const sk = maker(place(px + 0.72, py + 1.08, pz + 0.1, 0, 0, 0.2));
  sk.A(
    smin(0.04, cone([0, 0, 0], [0.02, -0.34, 0], 0.07, 0.065), cone([0.02, -0.34, 0], [0.19, -0.42, 0.03], 0.065, 0.055)),
    [-0.15, -0.55, -0.12],
    [0.3, 0.1, 0.12],
    0.017,
    "#c9573a",
  );
  shoe(place(1.35, f(1.35, 1.0), 1.0, 1.1, 0.15, 0, 0.17), 0.17, "slipper", "#c9573a", { q: 0.045 });
  bake({ ao: 0.7 });
  return render(camera(w, h, 33, [-0.5, 3.9, 8.0], [0.3, 0.45, -0.9], 0.02), w, h, { focus: 8.5, blur: 0.5, keep: 0.25 });
};

// Three floors of sponge, and a bell on top.
import { bake, box, camera, cone, ell, glow, inter, lamp, maker, person, place, rcyl, render, smin } from "../kit/stage.js";

const { PI, abs, cos, sin } = Math;

/**
 * No scene object is passed around: each call adds to what the kit holds, so bake() has to wait
 * until the last piece stands, and render() takes the picture from there.
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.6, 0.65], k: 0.74, bg: "#e0a878" });
  box(12, 6, 0.2, 0, 2, -1.9, "#6f9488", { seg: 0.25 });
  box(12, 1.4, 0.1, 0, 0.3, -1.78, "#e6d3b4", { seg: 0.3 });
  box(14, 0.1, 8, 0, -0.4, 0, "#a9795a", { seg: 0.3 });
  person("pim", {
    pos: [0.62, -0.42, -0.62],
    yaw: -0.22,
    scale: 1.02,
    q: 0.009,
    hq: 0.007,
    face: { smile: 0.75, open: 0.7, gaze: [-0.25, -0.2], brow: -0.3 },
    pose: {
      hy: -0.12,
      hp: 0.1,
      la: [
        [0.3, -1, 0.2],
        [-0.1, -0.4, 0.9],
      ],
      ra: [
        [-0.3, -1, 0.2],
        [0.1, -0.4, 0.9],
      ],
    },
  });
  // the trolley
  const k = maker(place(-0.1, 0, 0));
  // The slab is 0.04 thick about y = 0, so its top is at 0.02, which is where the lowest floor of
  // the cake starts.
  k.B(1.45, 0.04, 0.95, 0, 0, 0, "#c9cfca", { r: 0.015, gloss: 0.5, seg: 0.03 });
  for (const x of [-0.68, 0.68]) for (const z of [-0.42, 0.42]) k.C(0.018, 0.018, 0.6, x, -0.28, z, "#9aa5a4", { gloss: 0.6 });
  // three floors of sponge
  const cream = "#f8ecd2",
    plum = "#7a2b48";
  // Here y is the underside, r the radius, h2 the height, n the number of drips and of beads, and
  // d an angle that turns the pattern so the tiers don't line up.
  const floor = (y, r, h2, n, d) => {
    k.A(
      (x, Y, z) => rcyl([0, y + h2 / 2, 0], r, h2 / 2, 0.04)(x, Y, z) - 0.006 * sin(x * 19 + Y * 7) * sin(z * 17),
      [-r - 0.1, y - 0.06, -r - 0.1],
      [r + 0.1, y + h2 + 0.06, r + 0.1],
      0.018,
      cream,
    );
    // The last arguments bound the glaze. A drip ends at most 0.14 below the rim with a tip of
    // 0.03, so the lower bound of 0.22 holds it; longer drips need a deeper box.
    k.A(
      smin(
        0.03,
        rcyl([0, y + h2 + 0.005, 0], r + 0.006, 0.022, 0.02),
        ...Array.from({ length: n }, (_, i) => {
          // Lengths look random but repeat on each run: with d = 0, drip 0 hangs 0.05 and drip 1
          // hangs 0.05 + 0.09 * 0.746, about 0.117.
          const a = (i / n) * PI * 2 + d,
            l = 0.05 + 0.09 * abs(sin(i * 2.3 + d));
          return cone(
            [cos(a) * (r + 0.004), y + h2, sin(a) * (r + 0.004)],
            [cos(a) * (r + 0.008), y + h2 - l, sin(a) * (r + 0.008)],
            0.026,
            0.03,
          );
        }),
      ),
      [-r - 0.1, y + h2 - 0.22, -r - 0.1],
      [r + 0.1, y + h2 + 0.06, r + 0.1],
      0.016,
      plum,
      { gloss: 0.5 },
    );
    for (let i = 0; i < n; i++) {
      const a = (i / n) * PI * 2 + d + 0.1;
      k.E(0.036, 0.032, 0.036, cos(a) * (r + 0.02), y + 0.03, sin(a) * (r + 0.02), "#fff8e8", { noocc: i % 2 });
    }
  };
  // Each floor starts where the one below ends: 0.02 + 0.34 = 0.36, then 0.36 + 0.28 = 0.64. The
  // third ends at 0.86, just under the bell, so a changed height moves everything above it.
  floor(0.02, 0.56, 0.34, 26, 0);
  floor(0.36, 0.44, 0.28, 20, 0.3);
  floor(0.64, 0.31, 0.22, 15, 0.1);
  // the bell looks out at the top, and on it there's a cherry
  k.A(
    smin(
      0.012,
      inter(ell([0, 0.87, 0], [0.155, 0.15, 0.155]), (x, y, z) => 0.875 - y, 0.008),
      rcyl([0, 0.885, 0], 0.185, 0.014, 0.01),
    ),
    [-0.22, 0.84, -0.22],
    [0.22, 1.06, 0.22],
    0.009,
    "#b98a35",
    { gloss: 1.1 },
  );
  // The bell's dome peaks at 1.02 and the cherry's underside is at 1.012, so it sits slightly sunk
  // instead of floating.
  k.E(0.052, 0.05, 0.052, 0, 1.062, 0, "#c22a2a", { gloss: 1 });
  k.T(
    [
      [0, 1.1, 0],
      [0.02, 1.18, 0],
      [0.07, 1.24, 0],
    ],
    0.006,
    "#5d8a3a",
  );
  // Unlike the k calls, this is in scene coordinates, so the trolley's shift of -0.1 in x isn't
  // applied.
  glow(-0.05, 0.99, 0.15, 0.12, "255,255,240", 0.9);
  // Radius 0.375 puts the berries on the open ledge between the top tier (0.31) and the middle one
  // (0.44).
  for (let i = 0; i < 7; i++) {
    const a = (i / 7) * PI * 2 + 0.2;
    k.E(0.034, 0.034, 0.034, cos(a) * 0.375, 0.665, sin(a) * 0.375, "#7a2b48", { gloss: 0.7 });
  }
  bake();
  return render(camera(w, h, 30, [-0.1, 1.15, 3.35], [0.02, 0.6, 0], -0.025), w, h, { focus: 3.2, blur: 0.6, keep: 0.18 });
};

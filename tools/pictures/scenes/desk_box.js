// Cardigan, mints, chewed pencil.
import {
  bake,
  box,
  camera,
  cone,
  ell,
  hex,
  lamp,
  light,
  maker,
  mix,
  paper,
  place,
  rbox,
  rcyl,
  render,
  sheet,
  smin,
  sub,
  uni,
} from "../kit/stage.js";

const { PI, abs, cos, hypot, max, sin } = Math;

/**
 * The light and the table come first, then the open box, then its contents from the bottom up;
 * bake follows the last light and render gives the return value.
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.75, 0.4], k: 0.72, bg: "#1d2f34" });
  box(18, 0.3, 14, 0, -0.15, 0, "#5f7376", { seg: 0.2 });
  const C = "#c2925c",
    W = 2.6,
    D = 1.95,
    H = 1.3;
  // W and D are half sizes while H is the full height, which is why the panels double W and D but
  // stand at H / 2.
  box(W * 2, 0.1, D * 2, 0, 0.06, 0, mix(C, 0.2), { r: 0.03, seg: 0.06 });
  // One pass builds a side wall, an end wall and their flaps, and the next mirrors them. The sign
  // also flips the tilt, so opposite flaps lean as mirror images.
  for (const s of [-1, 1]) {
    box(0.09, H, D * 2, s * W, H / 2, 0, C, { r: 0.03, seg: 0.06 });
    box(W * 2, H, 0.09, 0, H / 2, s * D, C, { r: 0.03, seg: 0.06 });
    box(1.5, 0.08, D * 2 - 0.1, s * (W + 0.62), H + 0.28, 0, mix(C, 0.05, "#ffffff"), { rz: s * 0.42, r: 0.03, seg: 0.14 });
    box(W * 2 - 0.1, 0.08, 1.3, 0, H + 0.1, s * (D + 0.6), mix(C, 0.05, "#ffffff"), { rx: s * 0.18, r: 0.03, seg: 0.14 });
  }
  // cardigan: folded front up, sleeves tucked along the sides
  const gr = "#9aa3a3",
    k = maker(place(-0.78, 0.5, -0.02, 0.06));
  // Ribs up to 0.016 high that run along z, repeating about every 0.185 in x; z plays no part in
  // the result.
  const knit = (x, z) => 0.016 * abs(sin(x * 17));
  // Negative inside the neck opening. Its half width is 0.54 at z -1.4 and narrows to 0.02 at z
  // -0.15, where the second term closes it.
  const V = (x, y, z) => max(abs(x) - 0.52 * max(0, (-0.15 - z) / 1.25) - 0.02, z + 0.15);
  const body = smin(0.12, rbox([0, 0.08, 0.05], [1.08, 0.26, 1.42], 0.2), ell([0, 0.22, 0.1], [1.0, 0.2, 1.2]));
  // The neck is cut down to y 0.08 and no further, so it shows a back layer instead of a hole. The
  // colour function uses V again to darken that layer, and tints the hem beyond z 1.22.
  k.A(
    sub(
      (x, y, z) => body(x, y, z) - knit(x, z),
      (x, y, z) => max(V(x, y, z), 0.08 - y),
      0.03,
    ),
    [-1.4, -0.35, -1.7],
    [1.4, 0.7, 1.75],
    0.027,
    gr,
    { cf: (x, y, z) => hex(V(x, y, z) < 0.03 && y < 0.24 ? "#56605f" : z > 1.22 ? mix(gr, 0.16) : gr) },
  );
  for (const q of [1, -1]) {
    // Two cones make a sleeve; the first ends where the second begins, with radii 0.2 and 0.21, so
    // the blend hides the joint. The sine adds ribs across the sleeve.
    k.A(
      (x, y, z) =>
        smin(
          0.1,
          cone([q * 1.0, 0.2, -1.15], [q * 1.2, 0.22, 0.75], 0.29, 0.2),
          cone([q * 1.2, 0.22, 0.75], [q * 1.18, 0.22, 1.0], 0.21, 0.21),
        )(x, y, z) -
        0.014 * abs(sin(z * 15)),
      [q * 1.1 - 0.6, -0.25, -1.6],
      [q * 1.1 + 0.6, 0.65, 1.35],
      0.027,
      mix(gr, 0.05, "#ffffff"),
    );
    // The band follows the edge of V from x 0.56 at the shoulder to 0.05 at the point of the neck,
    // then runs straight down the front. A change to V needs the same change here.
    k.A(
      smin(
        0.05,
        cone([q * 0.56, 0.36, -1.42], [q * 0.05, 0.44, -0.12], 0.085, 0.085),
        cone([q * 0.05, 0.44, -0.12], [q * 0.05, 0.4, 1.4], 0.085, 0.085),
      ),
      [-0.8, 0.1, -1.7],
      [0.8, 0.65, 1.6],
      0.02,
      mix(gr, 0.2),
    );
  }
  // The square term lowers the buttons along the front as it falls away: 0.515, 0.509, 0.491 and
  // 0.461. Their boxes move along z with them.
  for (let i = 0; i < 4; i++)
    k.A(
      rcyl([0.0, 0.515 - 0.006 * i * i, 0.06 + i * 0.38], 0.095, 0.035, 0.02),
      [-0.15, 0.35, -0.1 + i * 0.38],
      [0.15, 0.65, 0.22 + i * 0.38],
      0.013,
      "#6b4435",
      { gloss: 0.4 },
    );
  // mint tin and the pencil
  const t = maker(place(1.62, 0.62, -0.85, -0.25, 0.12));
  t.A(rbox([0, 0, 0], [0.62, 0.18, 0.45], 0.12), [-0.75, -0.3, -0.6], [0.75, 0.3, 0.6], 0.022, "#2f7f82", { gloss: 0.7 });
  // The lid is 0.025 wider than the tin on each side, which leaves a visible rim.
  t.A(rbox([0, 0.12, 0], [0.645, 0.09, 0.475], 0.085), [-0.75, -0.1, -0.6], [0.75, 0.3, 0.6], 0.022, "#3f9691", { gloss: 0.7 });
  // The label lies 0.004 above the lid, whose top is at 0.21, so the two surfaces don't fight.
  // multiply changes the matrix it is called on, hence the clone.
  sheet(
    paper(512, 360, (g, a, b) => {
      g.fillStyle = "#f6ecd6";
      g.beginPath();
      g.ellipse(a / 2, b / 2, a * 0.42, b * 0.38, 0, 0, 7);
      g.fill();
      g.fillStyle = "#5d9a6b";
      for (const q of [-1, 1]) {
        g.save();
        g.translate(a / 2 + q * 8, b / 2 + 10);
        g.rotate(q * 0.75);
        g.beginPath();
        g.ellipse(0, -62, 36, 74, 0, 0, 7);
        g.fill();
        g.restore();
      }
    }),
    0.95,
    0.66,
    t.M.clone().multiply(place(0, 0.214, 0, 0, -PI / 2)),
    {},
  );
  const p = maker(place(1.55, 0.78, 0.72, 0.62, 0, 0.06));
  const bite = [];
  // Three bites per step, turned by 0.35 from one step to the next, so the marks wind along the
  // pencil. Their centres lie at 0.125, outside the 0.115 radius, and they reach about 0.04 deep.
  for (let i = 0; i < 7; i++)
    for (const q of [0, 1.1, 2.3])
      bite.push(ell([-1.0 + i * 0.13, 0.125 * cos(q + i * 0.35), 0.125 * sin(q + i * 0.35)], [0.04, 0.05, 0.05]));
  p.A(sub(cone([-1.1, 0, 0], [0.85, 0, 0], 0.115, 0.115), uni(...bite), 0.02), [-1.3, -0.2, -0.2], [1.05, 0.2, 0.2], 0.015, "#e3a93f", {
    gloss: 0.3,
    // Bare wood shows where the surface lies below radius 0.1085, which the uncut skin at 0.115
    // doesn't reach, so the paint is missing just in the bites.
    cf: (x, y, z) => (x < -0.08 && hypot(y, z) < 0.1085 ? hex("#c99a6a") : hex("#e3a93f")),
  });
  p.A(cone([0.85, 0, 0], [1.2, 0, 0], 0.115, 0.03), [0.7, -0.2, -0.2], [1.3, 0.2, 0.2], 0.012, "#e6c79c");
  p.A(cone([1.18, 0, 0], [1.28, 0, 0], 0.035, 0.01), [1.1, -0.06, -0.06], [1.34, 0.06, 0.06], 0.007, "#2a2a2c");
  p.A(cone([-1.12, 0, 0], [-1.22, 0, 0], 0.12, 0.12), [-1.45, -0.2, -0.2], [-0.95, 0.2, 0.2], 0.014, "#d0785e");
  light(0, 0.5, 4, 1, 7, "#ffc27a", 0.9);
  bake();
  return render(camera(w, h, 28.5, [0.15, 9.4, 4.0], [0.05, 0.45, -0.2], 0.05), w, h, { focus: 10, blur: 1.3, keep: 0.08 });
};

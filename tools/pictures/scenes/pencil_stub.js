// Lead and rubber, with nothing in between.
import { CAST, P, bake, bokeh, box, camera, cone, ell, lamp, light, maker, palm, place, render, sub, uni } from "../kit/stage.js";

const { PI, cos, sin } = Math;

const YOU = CAST.you.skin;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.62, 0.6], k: 0.76, s: 0.47, bg: "#27434a" });
  box(40, 24, 0.4, 0, 0, -9, "#4f6f73", { seg: 0.9 });
  bokeh([[-7, 5, -8.5, 5, "255,180,100", 0.5]]);
  palm(place(-0.25, -4.1, -0.3, 0.0, -0.42, 0.1, 3.25), 3.25, {
    skin: YOU,
    curl: [0.2, 0.18, 0.2, 0.26],
    thumb: 0.2,
    spread: 0.05,
    q: 0.016,
    sleeve: "#c9603c",
    cuff: "#b5522f",
  });
  // a bit of lead and a rubber: they've lost everything that was between them
  const k = maker(place(-0.1, -1.35, 1.0, 0.0, -0.35, -0.32, 1.6), 1.6);
  k.A(cone([-0.46, 0, 0], [-0.1, 0, 0], 0.27, 0.27), [-0.9, -0.4, -0.4], [0.3, 0.4, 0.4], 0.02, "#d0785e", {});
  k.C(0.3, 0.3, 0.28, 0.05, 0, 0, "#e0b04e", { rz: PI / 2, gloss: 0.9, n: 36 });
  // The bands have radius 0.315 against 0.3 for the ferrule, so they stand 0.015 proud of it.
  // Their centres must stay within its length, x -0.09 to 0.19.
  for (const x of [-0.03, 0.05, 0.13]) k.C(0.315, 0.315, 0.03, x, 0, 0, "#b98a35", { rz: PI / 2, n: 36 });
  // Six ellipsoids are cut out of the wood round its axis, which gives the collar a scalloped edge
  // where the paint ends. A step of 1.05 is close to a sixth of a turn (1.047), so the last bite,
  // at 5.25, leaves nearly the same gap to the first.
  k.A(
    sub(
      cone([0.2, 0, 0], [0.46, 0, 0], 0.26, 0.15),
      uni(...[0, 1, 2, 3, 4, 5].map((i) => ell([0.24, 0.27 * cos(i * 1.05), 0.27 * sin(i * 1.05)], [0.1, 0.08, 0.08]))),
      0.02,
    ),
    [-0.1, -0.4, -0.4],
    [0.75, 0.4, 0.4],
    0.018,
    "#e6c79c",
  );
  // The lead starts at 0.44, inside the wood that ends at 0.46, so no gap shows at the joint.
  k.A(cone([0.44, 0, 0], [0.74, 0, 0], 0.13, 0.025), [0.2, -0.25, -0.25], [0.85, 0.25, 0.25], 0.012, "#2a2a2c", { gloss: 0.6 });
  P.seed(5);
  for (let i = 0; i < 9; i++) {
    // Each shaving takes five draws here, in a fixed order after the seed. One draw more or less
    // moves all the shavings that follow.
    const a = P.rnd() * 6.28,
      m = maker(place(-0.3 + cos(a) * (1.2 + P.rnd() * 0.5), -2.3 + sin(a) * 0.6, 0.75 + P.rnd() * 0.2, P.rnd() * 6, 0, P.rnd() * 6));
    m.T(
      [
        [0, 0, 0],
        [0.1, 0.12, 0.05],
        [0.25, 0.1, 0.1],
        [0.3, 0, 0.16],
      ],
      0.04,
      "#e6c79c",
      { n: 10, m: 5 },
    );
  }
  light(0, 3, 4, 6, 11, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 28, [0.2, 0.2, 13.4], [-0.05, -1.25, 0], -0.05), w, h, { focus: 12.4, blur: 1.5, keep: 0.08 });
};

// Ours, and one with a bird.
import {
  K,
  S,
  bake,
  camera,
  cone,
  cup,
  dish,
  ell,
  fork,
  hex,
  lamp,
  light,
  maker,
  mix,
  place,
  planks,
  rbox,
  render,
  smin,
} from "../kit/stage.js";

const { max, sin } = Math;

// Ottilie's fork: silver, four teeth, a bird on the handle
const silver = (M, s) => {
  // Fork and bird share M and s, so the bird's coordinates are in the fork's own frame, with the
  // handle running along +z. Moving the fork carries the bird with it.
  fork(M, s, "#e3e8e4");
  const k = maker(M, s);
  k.A(
    smin(
      0.04,
      ell([0, 0.06, 1.42], [0.13, 0.06, 0.2]),
      ell([0.02, 0.09, 1.2], [0.08, 0.065, 0.085]),
      cone([0.05, 0.08, 1.13], [0.1, 0.07, 1.02], 0.028, 0.008),
      cone([0, 0.05, 1.55], [-0.05, 0.04, 1.85], 0.075, 0.02),
      cone([-0.08, 0.08, 1.4], [-0.2, 0.07, 1.6], 0.05, 0.012),
    ),
    [-0.4, -0.05, 0.9],
    [0.4, 0.25, 2.0],
    0.014,
    "#d9a548",
    { gloss: 0.9 },
  );
};

export default async (w, h) => {
  lamp({ L: [-0.5, 0.68, 0.45], k: 0.74, s: 0.46, bg: "#27434a" });
  planks(0, "#a9795a", 2.7, 9, 20, 0.12);
  // for ten years there has been one
  dish(place(-3.9, 0, -1.4, 0, 0, 0, 1.5), 1.5, "#e6dcc8");
  cup(place(4.2, 0, -2.6, -0.6, 0, 0, 1.7), 1.7, "#efe3cb", { band: "#c9573a" });
  // The cloth's top is at 0.06 + 0.05 = 0.11, and the ripples move it by at most 0.02.
  K.blob(
    (x, y, z) => rbox([0.45, 0.05, 0.45], [1.9, 0.06, 2.9], 0.05, 0.06)(x, y, z) - 0.02 * sin(x * 3) * sin(z * 2),
    [-1.8, -0.1, -2.8],
    [2.7, 0.3, 3.7],
    0.05,
    "#c9573a",
    { char: 1 },
  );
  {
    // Takes the newest child of the scene, which is the cloth. Anything added between the blob and
    // this block would be painted in its place.
    const m = S.children[S.children.length - 1],
      p = m.geometry.attributes.position.array,
      c = m.geometry.attributes.color.array;
    // Three array entries make one vertex. A check repeats every 1 / 1.1 = 0.91 units, and the +
    // 50 keeps the value positive, because % keeps the sign in JavaScript. At x = -1, z = 0 the
    // fractions are 0.9 and 0, so only b is true and the vertex gets the middle tint.
    for (let i = 0; i < p.length; i += 3) {
      const a = (p[i] * 1.1 + 50) % 1 < 0.5,
        b = (p[i + 2] * 1.1 + 50) % 1 < 0.5;
      const q = hex(a && b ? "#c9573a" : a || b ? "#e3a084" : "#f3e6cd");
      c[i] = q[0];
      c[i + 1] = q[1];
      c[i + 2] = q[2];
    }
  }
  const f = maker(place(-0.32, 0.24, 0.1, 0.06, 0, 0, 1.62), 1.62);
  // One tooth, i = 1.5, is bent: its tip goes out to x 0.195 where the mirrored one stops at
  // 0.135, and it ends at -0.98 instead of -1.05. The colour function clamps the sine product at
  // 0, which leaves plain metal between the stained spots.
  f.A(
    smin(
      0.06,
      cone([0, 0, 0.5], [0, 0, 1.75], 0.05, 0.085),
      cone([0, 0, 0.5], [0, 0, -0.1], 0.05, 0.05),
      ell([0, 0, -0.35], [0.17, 0.035, 0.28]),
      ...[-1.5, -0.5, 0.5, 1.5].map((i) =>
        cone([i * 0.085, 0, -0.5], [i * (i === 1.5 ? 0.13 : 0.09), 0, i === 1.5 ? -0.98 : -1.05], 0.026, 0.018),
      ),
    ),
    [-0.35, -0.12, -1.2],
    [0.35, 0.12, 1.9],
    0.016,
    "#9aa09a",
    { gloss: 0.4, cf: (x, y, z) => hex(mix("#a5aaa2", 0.22 * max(0, sin(x * 33 + z * 13) * sin(z * 21)))) },
  );
  // Same height and scale as the other fork, so the two can be compared; the scale is given to
  // place() and to silver() alike.
  silver(place(1.28, 0.24, 0.1, 0.04, 0, 0, 1.62), 1.62);
  light(0, -4, 5, 5, 12, "#ffc27a", 0.7);
  light(1, 3, 4, -2, 7, "#fff0d8", 0.7);
  bake();
  return render(camera(w, h, 28, [0.3, 12.6, 6.8], [0.35, 0, 0.1], 0.03), w, h, { focus: 14.2, blur: 1, keep: 0.1 });
};

// The last bell, and tiny rubber boots.
import { K, bake, bell, box, camera, cone, lamp, light, maker, palm, place, rbox, render, shoe, smin, tube } from "../kit/stage.js";
import { OLD } from "../parts/old.js";

const { sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.55, 0.68], k: 0.62, s: 0.45, sky: "#7f96a0", gnd: "#5a4450", bg: "#24353b" });
  box(40, 30, 0.6, 0, 4, -0.6, "#a9b5a0", { seg: 0.25 });
  box(40, 5, 0.4, 0, -6.6, -0.4, "#7f9a8a", { seg: 0.35 });
  box(40, 0.4, 14, 0, -9.0, 5, "#a9795a", { seg: 0.4 });
  // the last door
  box(11, 30, 0.9, 5.6, 0, -0.4, "#2f7f82", { seg: 0.25, r: 0.1 });
  // Two raised door panels in world coordinates. The corner points follow y and leave 0.3 above
  // and below the panel's half height of 3.4, so a taller panel needs a larger box too.
  for (const y of [-3.4, 5.4])
    K.blob(rbox([5.8, y, 0.1], [3.6, 3.4, 0.2], 0.12), [2, y - 3.7, -0.2], [9.6, y + 3.7, 0.5], 0.12, "#3a8f90", { char: 1 });
  box(0.9, 30, 1.3, -0.1, 0, -0.3, "#efe0c6", { r: 0.12, seg: 0.35 });
  bell(place(-2.6, 1.9, -0.28, 0, 0, 0, 1.0), 1.0);
  // a doormat, and a pair of tiny rubber boots
  K.blob(
    (x, y, z) => rbox([4.2, -8.65, 3.2], [3.4, 0.2, 1.7], 0.12)(x, y, z) - 0.03 * sin(x * 17) * sin(z * 19),
    [0.6, -9, 1.3],
    [7.8, -8.3, 5.1],
    0.06,
    "#b0834e",
    { char: 1 },
  );
  // The boots stand at y -8.45, the top of the mat: its centre at -8.65 plus the half height of
  // 0.2. Moving the mat means moving both boots.
  shoe(place(3.0, -8.45, 3.0, 0.2, 0, 0, 1.05), 1.05, "rubber", "#f2c22e", { q: 0.03 });
  shoe(place(4.15, -8.45, 3.15, 0.05, 0, 0, 1.05), 1.05, "rubber", "#f2c22e", { q: 0.03 });
  // it has rung four hundred and ten bells, and it has a blue thumb for a neighbour
  const A = place(-6.5, -2.0, 1.9, 0.62, 0.05, -0.72, 1.9);
  // One curl value per finger: the first is nearly straight at 0.08 and the rest are bent, so the
  // hand points.
  palm(A, 1.9, {
    skin: OLD,
    old: 1,
    slim: 0.92,
    curl: [0.08, 0.62, 0.72, 0.8],
    thumb: 0.15,
    spread: 0.02,
    q: 0.018,
    sleeve: "#e6dfd0",
    cuff: "#cfc6b4",
    flip: 1,
  });
  // Works in the hand's own space, so the blue thumb and the small patch stay on the hand when A
  // moves. The size 1.9 appears in A, in palm() and here, and all three have to agree.
  const k = maker(A, 1.9);
  // A sleeve of colour over the end of the thumb, narrowing from 0.13 to 0.108. Its ends follow
  // the thumb's pose above, so another thumb or spread value would leave it beside the thumb.
  k.A(cone([-0.64, 0.68, 0.105], [-0.79, 0.95, 0.12], 0.13, 0.108), [-1, 0.5, -0.1], [-0.4, 1.2, 0.35], 0.016, "#6f6fae", { gloss: 0.3 });
  k.A(smin(0.02, rbox([-0.33, 1.12, -0.1], [0.12, 0.05, 0.02], 0.018, 0, 0, 0.2)), [-0.5, 1.0, -0.2], [-0.15, 1.25, 0], 0.01, "#e9b98a");
  // Short glowing strokes, mirrored above and below by d. The second pair starts 0.4 further left
  // and is slightly thinner.
  for (const d of [-1, 1]) {
    tube(
      [
        [-3.9 + d * 0.0, 0.95 + d * 0.62, 2.0],
        [-3.55, 1.02 + d * 0.66, 1.9],
      ],
      0.035,
      "#ffe9b0",
      { emi: 0.8, n: 6 },
    );
    tube(
      [
        [-4.3 + d * 0.0, 0.65 + d * 0.66, 2.0],
        [-4.0, 0.72 + d * 0.7, 1.9],
      ],
      0.03,
      "#ffe9b0",
      { emi: 0.8, n: 6 },
    );
  }
  // Three warm lights, for the middle, the boots at the lower right and the hand at the left.
  light(0, -1.5, 3.8, 4.5, 9, "#ffca85", 1.5);
  light(1, 4, -6, 6, 8, "#ffca85", 0.9);
  light(2, -5.5, 0.5, 6.5, 7, "#ffe0b8", 1.5);
  bake();
  return render(camera(w, h, 43, [-0.2, 0.2, 16.6], [0.1, -3.25, 0], -0.02), w, h, { focus: 15.5, blur: 1.1, keep: 0.12 });
};

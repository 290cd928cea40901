// A drawing of chairs, and a small man with a broom.
import { bake, broom, camera, chair, cup, drawn, fridge, jar, lamp, maker, person, place, render, sky, table } from "../kit/stage.js";

const { PI } = Math;

/**
 * Works in two passes. The first builds the chairs under white light and renders them at a fixed
 * size, and drawn() turns that into art. The second relights, hands art to fridge() and renders at
 * the requested w and h. Each pass needs its own bake() before its render().
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.6, 0.65], k: 1.5, s: 1.0, sky: "#ffffff", gnd: "#bbbbbb", key: "#ffffff", r: 0, bg: "#ffffff" });
  sky([
    [-0.3, "#ffffff"],
    [0.5, "#ffffff"],
  ]);
  // there are a lot of chairs round it, and nobody's on them yet
  table(place(-0.25, 0, 0), 1, 2.3, 1.0, "#e9e9e9");
  const C = ["#cfcfcf", "#b5b5b5", "#dcdcdc", "#c2c2c2"];
  let n = 0;
  // n advances on each call, so a chair's grey depends on call order; adding a chair in the middle
  // shifts the greys of those after it.
  const ch = (x, z, r) => chair(place(x, 0, z, r), 0.92, C[n++ % 4]);
  // Each turn adds a back chair and then a front one turned by PI to face it. With four greys, the
  // back row alternates C[0] and C[2], the front row C[1] and C[3].
  for (let i = 0; i < 4; i++) {
    ch(-1.1 + i * 0.57, -0.72, 0);
    ch(-1.1 + i * 0.57, 0.78, PI);
  }
  ch(-1.72, 0, PI / 2);
  ch(1.22, 0.05, -PI / 2);
  ch(-1.75, 0.72, PI / 2 + 0.5);
  ch(-1.72, -0.75, PI / 2 - 0.5);
  const cp = maker(place(-0.25, 0.74, 0));
  // Even cups go to z -0.15 and odd ones to 0.15, and i doubles as the turn in radians so they
  // don't line up. The size 0.09 is given to place() and again to cup(); change both together.
  for (let i = 0; i < 6; i++)
    cup(place(-1.0 + i * 0.3, 0.74, 0.15 * (i % 2 ? 1 : -1), i, 0, 0, 0.09), 0.09, "#f6f6f6", { drink: "#8a8a8a" });
  jar(place(-0.1, 0.74, 0, 0, 0, 0, 0.14), 0.14, "", { jam: "#6a6a6a", lid: "#a0a0a0" });
  // at the edge stands a small man with a broom
  person("toby", {
    pos: [1.82, 0, 0.42],
    yaw: -0.5,
    scale: 0.84,
    q: 0.008,
    hq: 0.006,
    skin: "#f4ece4",
    browc: "#555555",
    tache2: "#8a8a8a",
    cap: "#7a7a7a",
    hair: { type: "sides", c: "#9a9a9a" },
    top: { c: "#a9a9a9", inner: "#ffffff", collar: "#8a8a8a" },
    pants: "#8f8f8f",
    shoes: "#555555",
    face: { smile: 0.5, open: 0.8, gaze: [-0.2, 0] },
    pose: {
      ra: [
        [-0.45, -0.7, 0.5],
        [-0.1, 0.15, 1],
      ],
      la: [
        [0.2, -1, 0.1],
        [0.05, -1, 0.2],
      ],
    },
  });
  broom(place(1.56, 0, 0.78, 0.2, 0, 0.06, 0.95), 0.95);
  bake({ ao: 1.2 });
  // The size is fixed at 1300 by 1040, whatever w and h are, and bloom, vignette and grading are
  // switched off for this pass.
  const art = drawn(
    render(camera(1300, 1040, 31, [0.08, 2.55, 6.2], [0.08, 0.62, 0]), 1300, 1040, { bloom: 0, vignette: 0, grade: "none" }),
  );
  // Replaces the white drawing light with the one for the fridge, so it has to come after art has
  // been rendered.
  lamp({ L: [-0.5, 0.6, 0.6], k: 0.74, bg: "#27434a" });
  fridge(art);
  bake();
  return render(camera(w, h, 29.5, [1.2, 0.25, 9.6], [0.22, 0.1, 0], 0.02), w, h, { focus: 9.4, blur: 1.4, keep: 0.06 });
};

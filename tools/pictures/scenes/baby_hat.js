// Furious, with the cable that it pulled out.
import { baby, bake, blanket, camera, cone, lamp, maker, place, rbox, render, tube, ward } from "../kit/stage.js";

export default async (w, h) => {
  lamp({ L: [-0.55, 0.5, 0.75], k: 0.78 });
  ward({});
  // The arm poses are relative to M, but the cables further down are in world coordinates. After
  // moving the baby, the cable's fourth point has to be matched to the raised hand again.
  const M = place(-0.25, 0.08, 0, 0.06, 0, 0.1);
  // The 1 is the scale, which M leaves alone.
  baby(M, 1, {
    mood: "furious",
    mouth: [0.165, 0.1],
    hat: "#d9a548",
    hat2: "#efe0c0",
    hatz: -0.42,
    hatx: -0.1,
    suit: "#f4ead6",
    la: [
      [0.74, -0.78, 0.12],
      [0.98, -0.3, 0.38],
    ],
    ra: [
      [-0.66, -0.85, 0.12],
      [-0.72, -0.42, 0.4],
    ],
  });
  blanket("#2f7f82", -1.15);
  // the cable that it pulled out, held up like a trophy
  tube(
    [
      [0.72, -1.5, 0.3],
      [0.9, -1.1, 0.55],
      [0.78, -0.55, 0.62],
      [0.8, -0.12, 0.52],
      [0.95, 0.3, 0.5],
      [1.3, 0.5, 0.35],
      [1.5, 0.25, 0.2],
    ],
    0.032,
    "#c9573a",
  );
  // The plug hangs near the cable's last point, at 1.5, 0.25, 0.2, and the two have to be moved
  // together.
  const p = place(1.52, 0.16, 0.2, 0, 0, 0.12);
  const k = maker(p);
  // rbox takes half sizes, so the body reaches down to y -0.21. The prongs start at -0.2 and join
  // it without a gap.
  k.A(rbox([0, -0.05, 0], [0.11, 0.16, 0.1], 0.05), [-0.2, -0.3, -0.2], [0.2, 0.2, 0.2], 0.014, "#f2e4c8");
  for (const x of [-0.045, 0.045])
    k.A(cone([x, -0.2, 0], [x, -0.33, 0], 0.02, 0.02), [x - 0.05, -0.4, -0.05], [x + 0.05, -0.15, 0.05], 0.008, "#d9a548", { gloss: 0.6 });
  tube(
    [
      [-3, -0.4, -0.3],
      [-1.9, -0.8, -0.2],
      [-1.2, -1.25, -0.1],
      [-0.9, -1.7, -0.3],
    ],
    0.03,
    "#f2e4c8",
  );
  bake();
  return render(camera(w, h, 27, [0.1, -0.25, 5.6], [0.12, -0.2, 0], -0.05), w, h, { focus: 5.2, blur: 0.8, keep: 0.15 });
};

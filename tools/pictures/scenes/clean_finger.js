// It's clean.
import { CAST, bake, box, camera, cyl, lamp, light, palm, place, render, star, tube } from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.62], k: 0.72, s: 0.47, gnd: "#6a4a44", bg: "#2a3a3a" });
  // fifty-four steps, and every corner of them
  for (let i = 0; i < 9; i++) {
    // Each step is 1.75 higher and 2.5 further back than the last.
    const y = -5.4 + i * 1.75,
      z = 1.5 - i * 2.5;
    box(26, 1.75, 2.7, 0, y - 0.9, z, i % 2 ? "#a9795a" : "#9f7053", { r: 0.08, seg: 0.3 });
    // The tread overlaps the block below it, so no gap shows, and juts out 0.135 at the front as a
    // nose.
    box(26, 0.16, 2.85, 0, y + 0.03, z + 0.06, "#b98a66", { r: 0.06, seg: 0.35 });
  }
  box(0.6, 30, 30, -9.2, 2, -8, "#6f9488", { seg: 0.6 });
  // The bars climb at the same rate as the steps, 1.75 for each 2.5, and the handrail's two ends
  // are chosen to match that slope.
  for (let i = 0; i < 9; i++) cyl(0.16, 0.16, 6.5, 7.6, -2.4 + i * 1.75, 1.7 - i * 2.5, "#3a4548", { noocc: 1 });
  tube(
    [
      [7.6, 0.7, 2],
      [7.6, 15, -18.5],
    ],
    0.38,
    "#8a5236",
  );
  // it's clean
  palm(place(0.35, -3.6, 3.1, PI - 0.12, -0.04, 0.1, 2.5), 2.5, {
    skin: CAST.wren.skin,
    slim: 0.94,
    curl: [0.03, 0.78, 0.86, 0.9],
    thumb: 0.85,
    spread: 0.02,
    q: 0.017,
    sleeve: "#8f9b9d",
    cuff: "#f3ead9",
    flip: 0,
  });
  // Both stars stand at z = 4.2, nearer than the hand at 3.1, so it doesn't hide them.
  star(-0.25, 1.55, 4.2, 2.3);
  star(0.45, 0.75, 4.2, 0.9);
  light(0, -3, 5, 7, 12, "#ffc27a", 0.8);
  bake();
  // The focus is the distance from the camera to the hand, 17.4 - 3.1 = 14.3, which leaves the
  // stairs behind it soft.
  return render(camera(w, h, 30, [0.4, 1.1, 17.4], [-0.05, -0.45, 0], -0.03), w, h, { focus: 14.3, blur: 1.5, keep: 0.09 });
};

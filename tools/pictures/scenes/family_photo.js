// The drawing of the three, on the fridge.
import { K, bake, camera, drawn, family, fridge, lamp, render, sky } from "../kit/stage.js";

/**
 * Renders the family on white and turns it into a drawing, then lights the fridge and renders that
 * with the drawing on it. The order matters, because fridge() needs the finished art.
 */
export default async (w, h) => {
  K.reset();
  lamp({ L: [-0.45, 0.5, 0.75], k: 1.5, s: 1.0, sky: "#ffffff", gnd: "#bbbbbb", key: "#ffffff", r: 0, bg: "#ffffff" });
  sky([
    [-0.3, "#ffffff"],
    [0.5, "#ffffff"],
  ]);
  family({ pale: 1 });
  bake({ ao: 1.2 });
  // Fixed at 1300 by 1040, independent of w and h.
  const art = drawn(render(camera(1300, 1040, 14.6, [0, 1.5, 4.6], [0, 1.34, 0]), 1300, 1040, { bloom: 0, vignette: 0, grade: "none" }));
  lamp({ L: [-0.5, 0.6, 0.6], k: 0.74, bg: "#27434a" });
  fridge(art);
  bake();
  return render(camera(w, h, 29.5, [1.2, 0.25, 9.6], [0.22, 0.1, 0], 0.02), w, h, { focus: 9.4, blur: 1.4, keep: 0.06 });
};

// A hand with a green ring on the edge of the cot.
import { baby, bake, box, camera, cot, lamp, light, palm, place, render } from "../kit/stage.js";
import { HAT } from "../parts/hat.js";

/**
 * Looks down over the edge of a cot at a sleeping baby, with an older hand resting on that edge.
 * Baby and hand have their own world positions, so moving the cot means moving both.
 */
const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.45, 0.65, 0.6], k: 0.78, bg: "#31525a" });
  box(60, 40, 0.5, 0, 5, -22, "#6f9488", { seg: 1.5 });
  box(11, 11, 0.4, -8, 13, -21.5, "#f7b06c", { emi: 0.9 });
  cot(place(-1.6, -7.8, 0, -0.1, 0, 0, 10), 10, { seg: 0.04, nx: -0.1 });
  baby(place(-2.3, -3.25, -0.6, 0.1, -1.25, 0.2, 1.15), 1.15, { mood: "asleep", ...HAT });
  // Two quarter turns lay the hand flat; the extra 0.12 and 0.06 radians keep it from lining up
  // squarely with the cot.
  palm(place(2.7, 0.62, 3.0, -PI / 2 - 0.12, PI / 2 + 0.06, 0, 1.6), 1.6, {
    skin: "#e3b496",
    old: 1,
    slim: 0.9,
    ring: "#1fa362",
    rf: 2,
    curl: [0.1, 0.1, 0.12, 0.16],
    thumb: 0.25,
    spread: 0.08,
    sleeve: "#f3efe6",
    cuff: "#fbf8f0",
    q: 0.019,
  });
  light(0, -4, 6, 8, 14, "#ffc27a", 0.8);
  bake();
  return render(camera(w, h, 30, [0.9, 9.4, 12.6], [0.25, -0.9, 2.2], 0.03), w, h, { focus: 12.6, blur: 1.3, keep: 0.12 });
};

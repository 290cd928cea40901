// A wedding with scissors.
import { bake, bokeh, box, camera, glow, lamp, light, palm, place, render, scissors } from "../kit/stage.js";
import { CLEAN } from "../parts/clean.js";

export default async (w, h) => {
  lamp({ L: [-0.45, 0.55, 0.7], k: 0.76, s: 0.47, bg: "#3a2f3a" });
  box(40, 24, 0.4, 0, 2, -10, "#5b3f4a", { seg: 0.9 });
  bokeh([
    [-6, 5, -9, 3, "255,190,110", 0.7],
    [-2.4, 6, -9, 2.2, "255,180,100", 0.6],
    [2.2, 5.6, -9, 2.6, "255,190,110", 0.7],
    [6.2, 4.6, -9, 3, "255,180,100", 0.6],
    [4.2, -2, -9, 2, "255,160,90", 0.4],
  ]);
  // The scissors stay centred at x 0 because the two hands are set out symmetrically around them.
  scissors(place(0, 1.6, 0, 0, -0.05, 0, 2.0), 2.0, { open: -0.12, c: "#c9d0ca", grip: "#e0b04e" });
  // loose on her, tight on him
  palm(place(-3.35, -2.55, 0.95, 0.45, 0, -0.98, 2.05), 2.05, {
    skin: "#e2b090",
    old: 1,
    slim: 0.85,
    curl: [0.85, 0.8, 0.06, 0.78],
    thumb: 0.75,
    spread: 0.02,
    q: 0.018,
    sleeve: "#2f6ea0",
    cuff: "#f3ead9",
    flip: 0,
  });
  // Mirror of the hand above: x, the two turns and flip are reversed. Both keep the third finger
  // at 0.06 while the others are curled to about 0.8, so a single finger stays out. slim is 0.85
  // there and 1.02 here, which is where loose and tight come from.
  palm(place(3.35, -2.55, 0.95, -0.45, 0, 0.98, 2.05), 2.05, {
    skin: CLEAN,
    old: 1,
    slim: 1.02,
    curl: [0.85, 0.8, 0.06, 0.78],
    thumb: 0.75,
    spread: 0.02,
    q: 0.018,
    sleeve: "#f3ead9",
    cuff: "#fbf6ea",
    flip: 1,
  });
  // Fixes the colour and strength of a glint, leaving only its position and size to the caller.
  const s = (x, y, z, q) => glow(x, y, z, q, "255,250,230", 0.9);
  s(0.2, 4.6, 0.5, 1.1);
  light(0, -3, 5, 6, 12, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 29, [0.2, 0.6, 15.8], [0, 0.45, 0], 0.03), w, h, { focus: 15.4, blur: 1.4, keep: 0.1 });
};

// A finger that stays there.
import { K, bake, bell, box, camera, lamp, light, palm, place, rbox, render, tube } from "../kit/stage.js";
import { OLD } from "../parts/old.js";

const { cos, sin } = Math;

/**
 * Places the bell against the wall with its wire running up, then the hand, with its first curl
 * value near zero and the other three at 0.7 or more. Bell and sound arcs share the centre (-1.6,
 * 0.6), written out separately, so they have to be moved together.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.5, 0.7], k: 0.5, s: 0.4, sky: "#6f8696", gnd: "#5a4450", bg: "#14252d" });
  box(40, 30, 0.6, 0, 0, -0.45, "#6f6a72", { seg: 0.2 });
  box(14, 30, 0.8, 9.2, 0, -0.3, "#8a4a34", { seg: 0.25, r: 0.1 });
  // The box corners are worked out from y and leave 0.2 around the 4.2 half height, so the block
  // isn't cut off at either position.
  for (const y of [-5.4, 5.0])
    K.blob(rbox([9.6, y, 0.2], [4.2, 4.2, 0.2], 0.12), [5.2, y - 4.4, -0.1], [14, y + 4.4, 0.6], 0.12, "#7a4030", { char: 1 });
  box(0.8, 30, 1.1, 2.6, 0, -0.2, "#b9ad98", { r: 0.1, seg: 0.3 });
  // The size 1.35 goes to place() and to bell(); keep the two equal.
  bell(place(-1.6, 0.6, -0.1, 0, 0, 0, 1.35), 1.35);
  tube(
    [
      [-1.6, 2.35, 0],
      [-1.65, 5, 0],
      [-1.6, 12, 0],
    ],
    0.1,
    "#c9c0ae",
  );
  // she presses. She stays there. There's no ring on that hand any more
  palm(place(-4.35, -1.72, 1.75, 0.42, 0.0, -0.98, 2.1), 2.1, {
    skin: OLD,
    old: 1,
    slim: 0.9,
    curl: [0.05, 0.7, 0.8, 0.85],
    thumb: 0.7,
    spread: 0.02,
    q: 0.018,
    sleeve: "#f3efe6",
    cuff: "#fbf8f0",
    flip: 1,
  });
  // it coughs
  for (const [r, a0, a1] of [
    [2.3, -0.1, 1.2],
    [2.9, 0, 1.1],
  ]) {
    const p = [];
    for (let i = 0; i < 9; i++) {
      // Nine points divided by 8 include both ends of the arc: i = 0 gives a0 and i = 8 gives a1.
      // The inner arc starts at about (0.69, 0.37).
      const a = a0 + (i * (a1 - a0)) / 8;
      p.push([-1.6 + cos(a) * r, 0.6 + sin(a) * r, 0.35]);
    }
    tube(p, 0.055, "#ffe9b0", { emi: 0.9, n: 40 });
  }
  light(0, -1.0, 3.6, 3.4, 8, "#ffca85", 2.2);
  light(1, -5, 1, 5, 8, "#ffca85", 0.9);
  bake();
  return render(camera(w, h, 30, [-1.4, 0.5, 15], [-1.2, 0.3, 0], -0.03), w, h, { focus: 14.2, blur: 1.2, keep: 0.1 });
};

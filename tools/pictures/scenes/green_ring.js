// A green ring goes back over a knuckle.
import { K, bake, bokeh, box, camera, lamp, light, palm, place, rbox, render, star } from "../kit/stage.js";
import { OLD } from "../parts/old.js";
import { TOBY } from "../parts/toby.js";

const { PI, sin } = Math;

/**
 * Two hands, far larger than the people in other scenes, hang in front of a wall with blurred
 * lamps. The ring is an option of the first hand and not an object of its own, so it moves with
 * that hand.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.62], k: 0.72, s: 0.46, bg: "#27434a" });
  box(40, 24, 0.4, 0, 0, -9, "#8fa9a0", { seg: 0.9 });
  bokeh([
    [-7, 5, -8.5, 4, "255,190,110", 0.55],
    [-2, 6, -8.5, 2.6, "255,180,100", 0.45],
    [7, 4.4, -8.5, 4, "255,190,110", 0.5],
  ]);
  // The sines ripple the cloth by up to 0.08 round a top at y = -3. The sampling box ends at -2.6,
  // which leaves room for them.
  K.blob(
    (x, y, z) => rbox([0, -6.2, -1], [13, 3.2, 5], 0.8)(x, y, z) - 0.08 * sin(x * 1.1 + z) * sin(z * 1.3),
    [-10, -9.6, -6.4],
    [10, -2.6, 4.4],
    0.18,
    "#e6e2d6",
    { char: 1 },
  );
  // she's holding out hers, and it goes over the knuckle as if it had never been away
  palm(place(3.5, -0.75, 0.2, PI - 0.12, 0.12, -1.32, 2.5), 2.5, {
    skin: OLD,
    old: 1,
    slim: 0.88,
    curl: [0.12, 0.16, 0.1, 0.2],
    thumb: 0.25,
    spread: 0.09,
    q: 0.017,
    sleeve: "#a9c4d9",
    cuff: "#c3d6e3",
    flip: 1,
    ring: "#1fa362",
    rf: 2,
  });
  palm(place(-2.95, -2.45, 1.35, 0.15, -0.05, -1.0, 2.35), 2.35, {
    skin: TOBY,
    old: 1,
    slim: 1.05,
    curl: [0.42, 0.6, 0.72, 0.8],
    thumb: 0.72,
    spread: 0.03,
    q: 0.018,
    sleeve: "#6b7a72",
    cuff: "#c9a87a",
    flip: 1,
  });
  star(0.95, 0.35, 2.4, 1.5);
  light(0, -3, 5, 7, 12, "#ffc27a", 0.7);
  bake();
  // The target is 15.2 away, and focus 14.4 comes out near z = 0.8, between the hands at 0.2 and
  // 1.35. With this much blur, moving either one softens it quickly.
  return render(camera(w, h, 29, [0.1, 1.7, 15], [0.0, -0.55, 0], 0.03), w, h, { focus: 14.4, blur: 1.5, keep: 0.09 });
};

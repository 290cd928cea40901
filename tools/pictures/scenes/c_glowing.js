// The C shines on an empty car park.
import { FOLD, P, THREE, addMesh, bake, box, camera, glow, hotelCar, letterC, light, maker, person, place, render } from "../kit/stage.js";
import { night } from "../parts/night.js";

/**
 * Builds a car park at night with a dark clinic behind it, a glowing letter on a car roof and two
 * people looking up at it. The clinic's windows come from one grid, and a single cell of it is lit
 * and gets a chair with somebody in it. The letter shines through separate glow and light calls
 * placed near it. Stars are scattered behind the building before bake() and render().
 */
const { PI } = Math;

export default async (w, h) => {
  night({
    k: 0.26,
    s: 0.46,
    stops: [
      [-0.05, "#3f4a60"],
      [0.2, "#22334a"],
      [0.5, "#101b27"],
    ],
  });
  P.seed(5);
  box(40, 0.1, 24, 0, -0.05, -4, "#4a525c", { seg: 0.3 });
  for (let i = 0; i < 11; i++)
    for (const z of [-0.2, -5.2]) box(0.08, 0.02, 2.6, -9 + i * 1.8, 0.01, z, "#a9aeb0", { r: 0.005, noocc: 1, seg: 0.6 });
  // the clinic. On the third floor somebody has turned a chair to the window
  box(17, 8.6, 2, 1.5, 4.2, -12.5, "#3a4654", { seg: 0.5 });
  for (let r = 0; r < 4; r++)
    for (let i = 0; i < 9; i++) {
      // Rows count from 0, so r = 2 is the third floor. The lit window's centre is at x 3.2 and y
      // 5.3.
      const x = -5.8 + i * 1.8,
        y = 1.4 + r * 1.95,
        on = r === 2 && i === 5;
      // The clinic's front is at -11.5, so the pane stands 0.02 in front of it and isn't swallowed
      // by the wall.
      P.pane(0.9, 1.15, x, y, -11.48, on ? "#ffd488" : "#263645", { emi: on ? 1 : 0.7 });
      box(1.05, 0.07, 0.12, x, y - 0.62, -11.42, "#5d6a78", { noocc: 1 });
      if (on) {
        glow(x, y, -11.2, 3.4, "255,195,110", 0.55);
        // Starts 0.58 below the window's centre, which is its lower edge, so the heights that
        // follow are measured from there.
        const k = maker(place(x - 0.05, y - 0.58, -11.4));
        k.B(0.34, 0.05, 0.05, 0, 0.25, 0, "#4a2f24");
        k.B(0.05, 0.62, 0.05, -0.15, 0.32, 0, "#4a2f24");
        k.E(0.12, 0.14, 0.06, 0.04, 0.66, 0.02, "#f1eee8");
        k.B(0.3, 0.3, 0.05, 0.05, 0.4, 0.02, "#f3efe6", { r: 0.02 });
      }
    }
  // as high as a door, on the roof of an old green car
  hotelCar(place(-0.35, 0, -0.1, 0.16), 1, { q: 0.034 });
  // The glow and both lights don't hang from the letter. If it moves, the glow and the first
  // light, which repeat its -1.2 and 2.85, have to be moved by hand.
  letterC(place(-1.2, 2.85, -0.02, 0.12, -0.04, 0.03, 1.08), 1.08, { on: 1 });
  glow(-1.2, 2.85, 0.5, 5, "255,190,100", 0.4);
  light(0, -1.2, 2.85, 1.1, 6.5, "#ffbe70", 2.8);
  light(1, -0.5, 0.8, 3, 5, "#ffbe70", 0.8);
  const c = person("toby", { pos: [1.95, 0, 1.0], yaw: PI - 0.35, q: 0.0115, hq: 0.0085, scale: 0.93, pose: { hp: -0.4, ...FOLD } });
  person("you", { pos: [2.6, 0, 0.9], yaw: PI - 0.15, q: 0.0125, hq: 0.009, pose: { hp: -0.4 } });
  for (let i = 0; i < 40; i++) {
    const s = addMesh(new THREE.SphereGeometry(0.035 + P.rnd() * 0.03, 6, 5), "#dfe9f5", { emi: 0.9 });
    // At z -24 the stars are behind the clinic, and from 9 upwards they clear its roof at 8.5.
    s.position.set((P.rnd() - 0.5) * 44, 9 + P.rnd() * 9, -24);
  }
  bake();
  return render(camera(w, h, 36, [0.5, 1.55, 7.0], [0.25, 2.25, -1], 0.02), w, h, { focus: 6.8, blur: 0.25, keep: 0.35, bloom: 0.45 });
};

// A letter goes from hatch to hatch.
import { HOLD, bake, camera, corridor, envelope, huge, lamp, maker, palm, place, render } from "../kit/stage.js";

const { PI } = Math;

/**
 * The hatches, the hands and the lamb all have to be in place before bake(), which runs once just
 * ahead of render().
 */
export default async (w, h) => {
  lamp({ L: [-0.3, 0.7, 0.65], k: 0.56, s: 0.48, bg: "#2a3a40" });
  corridor({ d: 12, w: 1.5, lamps: 5, wall: "#8fa09a", floor: "#9aa09a", k: 1.0 });
  // forty doors, and a hand out of every hatch
  const G = ["#8d9a9c"];
  for (const s of [-1, 1])
    for (let i = 0; i < 6; i++) {
      // Doors stand 1.75 apart, and the right side is 0.4 nearer, so no two face each other
      // squarely: the first pair is at z 0.55 and 0.95. The turn by -s * PI / 2 points local +z
      // into the corridor, so hatch, ledge and knob can use the same numbers on both sides.
      const z = 0.55 - i * 1.75 + (s > 0 ? 0.4 : 0),
        k = maker(place(s * 1.47, 0, z, (-s * PI) / 2));
      k.B(0.95, 2.1, 0.07, 0, 1.05, 0, "#4f6a72", { r: 0.02, seg: 0.2 });
      k.B(0.5, 0.2, 0.05, 0, 1.2, 0.03, "#1d2a2f", { r: 0.015 });
      k.B(0.56, 0.03, 0.14, 0, 1.08, 0.08, "#39505a", { r: 0.01 });
      k.E(0.03, 0.03, 0.03, 0.36, 1.0, 0.07, "#c9cfca", { gloss: 0.8 });
      for (let b = -1; b < 2; b++) k.C(0.012, 0.012, 0.3, b * 0.09, 1.7, 0.05, "#26343a", { noocc: 1 });
      // The sixth door on each side stays without a hand, which makes ten hands in all.
      if (i < 5) {
        // Left takes the even entries and right the odd ones, so opposite hands differ. The list
        // starts again after three doors: i = 3 on the left gives 6 % 6 = 0.
        const sk = ["#e2b090", "#b98055", "#7c4a33", "#d2a07c", "#9c6546", "#e6bb9e"][(i * 2 + (s > 0 ? 1 : 0)) % 6];
        // Every second hand reaches 0.1 further in. Angles and flip mirror with s, and from the
        // third door on q goes from 0.03 to 0.05.
        palm(
          place(
            s * (1.18 - 0.1 * (i % 2)),
            1.17,
            z + 0.03,
            s > 0 ? -PI / 2 + 0.1 : PI / 2 - 0.1,
            s > 0 ? 0 : 0,
            s > 0 ? PI / 2 : -PI / 2,
            0.145,
          ),
          0.145,
          { skin: sk, curl: i === 0 ? 0.4 : 0.28, thumb: 0.35, sleeve: "#8d9a9c", cuff: "#a3b0b1", flip: s < 0, q: i < 2 ? 0.03 : 0.05 },
        );
      }
    }
  // it's heavy. That's paper. No, that's at least one hind leg
  envelope(place(-0.32, 1.28, 0.42, 0.1, -0.12, -0.1, 0.2), 0.2, 2.5, 1.6, { fat: 0.18, c: "#f3e6cd", back: 1 });
  huge("lamb", { pos: [0.12, 0, -5.0], q: 0.018, hq: 0.012, face: { smile: 0.6, open: 0.85, brow: -0.6 }, pose: { ...HOLD } });
  bake();
  return render(camera(w, h, 40, [0.1, 1.5, 2.55], [-0.08, 1.18, -2], 0.025), w, h, { focus: 2.6, blur: 0.4, keep: 0.25 });
};

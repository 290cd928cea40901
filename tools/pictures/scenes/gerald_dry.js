// Gerald doesn't cry; a pigeon can't believe it.
import { bake, box, camera, cone, ell, hex, lamp, light, maker, pane4, person, place, render, smin } from "../kit/stage.js";

const { abs, max } = Math;

/**
 * Window and pigeon go in behind, then Gerald, then the handkerchiefs and the table. The
 * handkerchief has fixed world coordinates and isn't tied to his figure, so moving or turning him
 * means moving it too.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.52, 0.7], k: 0.8, s: 0.5, key: "#ffe4c0", bg: "#c9b08a" });
  box(8, 5, 0.12, 0, 2, -1.3, "#c9b08a", { seg: 0.15 });
  pane4(place(0.78, 1.72, -1.2), 1, 0.95, 1.0, "#bfe0e6", { emi: 0.95, bars: 1 });
  // so does the pigeon
  const k = maker(place(0.72, 1.185, -1.02, -0.75, 0, 0, 0.2), 0.2);
  // smin melts belly, neck, head and tail into one skin, with 0.12 as the width of the blend.
  k.A(
    smin(
      0.12,
      ell([0, 0.52, -0.12], [0.36, 0.34, 0.62], 0, 0.3),
      cone([0, 0.72, 0.28], [0, 1.12, 0.42], 0.23, 0.17),
      ell([0, 1.24, 0.47], [0.2, 0.19, 0.21]),
      cone([0, 0.38, -0.6], [0, 0.2, -1.1], 0.17, 0.1),
    ),
    [-0.6, -0.05, -1.3],
    [0.6, 1.6, 0.9],
    0.03,
    "#8695a0",
    {
      // The first match wins: neck band, tail, wing bars, then plain grey. Adding 9 keeps the
      // remainder positive down to z = -1.3, where it works on 4.58. The bars repeat every 0.29
      // and fill 28 percent of that; z = 0 falls inside one.
      cf: (x, y, z) =>
        hex(
          y > 0.78 && y < 1.06 && z > 0.05
            ? "#3f8f7a"
            : z < -0.72
              ? "#4a5661"
              : abs(x) > 0.2 && y < 0.85 && abs(((z * 3.4 + 9) % 1) - 0.5) > 0.36
                ? "#5d6a74"
                : "#93a2ac",
        ),
    },
  );
  k.A(cone([0, 1.22, 0.64], [0, 1.16, 0.86], 0.055, 0.012), [-0.15, 1.0, 0.5], [0.15, 1.35, 0.95], 0.016, "#d9a548");
  for (const q of [-1, 1]) {
    k.E(0.1, 0.1, 0.06, q * 0.15, 1.29, 0.56, "#fff6e0", { ry: q * 0.75, noocc: 1 });
    k.E(0.05, 0.05, 0.045, q * 0.175, 1.29, 0.605, "#1a1410", { ry: q * 0.75, gloss: 1, noocc: 1 });
    k.C(0.03, 0.03, 0.3, q * 0.12, 0.12, 0.0, "#d9705a");
    k.B(0.2, 0.04, 0.24, q * 0.12, 0.01, 0.06, "#d9705a", { noocc: 1 });
  }
  // his eyes are dry
  person("gerald", {
    pos: [-0.16, 0, 0],
    yaw: 0.1,
    q: 0.0065,
    hq: 0.0048,
    face: { smile: 0.35, open: 0.98, brow: -0.75, iris: "#3f7a9a", gaze: [0, 0.02], by: 0.004 },
    pose: {
      hp: -0.02,
      la: [
        [0.2, -1, 0.1],
        [0, -1, 0.2],
      ],
      ra: [
        [-0.2, -1, 0.1],
        [0, -1, 0.2],
      ],
    },
  });
  // a clean handkerchief, folded, in the pocket that it was bought for
  {
    // The last term in the field below cuts two peaks, 0.03 high at x = 0.015 either side, with a
    // dip to 0.009 between them. Their 1.4 slope makes the field climb up to 1.72 times faster
    // than real distance, and the 0.8 tempers that.
    const p = maker(place(-0.075, 1.275, 0.135, 0.15, -0.1, 0));
    p.A(
      (x, y, z) => max(abs(z) - 0.006, abs(x) - 0.03, -0.02 - y, y - 0.03 + abs(abs(x) - 0.015) * 1.4) * 0.8,
      [-0.05, -0.04, -0.02],
      [0.05, 0.05, 0.02],
      0.0035,
      "#fbf6ea",
      { noocc: 1 },
    );
  }
  // and a whole box of them, unopened
  {
    const b = maker(place(-0.62, 1.16, 0.2, 0.35));
    b.B(0.26, 0.12, 0.16, 0, 0, 0, "#8fc0c4", { r: 0.01 });
    // Centred on the lid, at half the box's height of 0.12, so the upper half of this thin oval
    // shows as a label.
    b.A(ell([0, 0.06, 0], [0.08, 0.006, 0.03]), [-0.1, 0.04, -0.05], [0.1, 0.08, 0.05], 0.006, "#5f9aa0");
  }
  // The top surface is at 1.10, which is exactly where the handkerchief box ends: 1.16 less 0.06.
  // Move one and the other floats or sinks.
  box(1.8, 0.06, 0.9, -0.4, 1.07, 0.25, "#a9795a", { r: 0.02, seg: 0.05 });
  light(0, 0.9, 1.8, -0.6, 2.5, "#e6f6ff", 0.6);
  bake();
  return render(camera(w, h, 16.5, [0.02, 1.6, 3.5], [0.06, 1.53, 0], 0.02), w, h, { focus: 3.45, blur: 1.1, keep: 0.07 });
};

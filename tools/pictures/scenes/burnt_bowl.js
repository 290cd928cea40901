// The bowl that was always there, and a dog.
import { P, bake, box, camera, cone, dog, ell, glow, hex, light, maker, mix, place, render, rev, smin, sub, uni } from "../kit/stage.js";
import { ash } from "../parts/ash.js";
import { night } from "../parts/night.js";

/**
 * Builds a burnt field at night with a cracked bowl and a large dog lying beside it. The height
 * function f shapes the ash and also carries the rubble and the embers, so nothing floats when the
 * ground changes. Rubble and embers are scattered at random but kept out of the middle, where bowl
 * and dog go. The bowl is carved from turned profiles; the dog's body, fur and forelegs are added
 * to what dog() makes.
 */
const { abs, cos, hypot, max, sin } = Math;

export default async (w, h) => {
  night({ k: 0.5, s: 0.5, gnd: "#4a3f4a" });
  const f = (x, z) => 0.1 * sin(x * 0.9 + z * 0.5) + 0.07 * sin(z * 1.7 - x * 0.6) + 0.04 * sin(x * 3.3) * sin(z * 3.9);
  ash(f, { w: 26, d: 20, z: -3 });
  P.seed(4);
  for (let i = 0; i < 9; i++) {
    const x = -11 + i * 2.7,
      hh = 2 + P.rnd() * 5;
    // The foot is 0.4 below zero. f never goes lower than -0.21, so the post stays stuck in the
    // ash.
    box(0.45, hh, 0.45, x, hh / 2 - 0.4, -9.5 - P.rnd() * 3, "#231f24", { rz: (P.rnd() - 0.5) * 0.4, r: 0.08, seg: 0.7 });
  }
  for (let i = 0; i < 46; i++) {
    const x = (P.rnd() - 0.5) * 14,
      z = P.rnd() * 10 - 6;
    // Keeps a circle of 3.6 round the origin free. The two draws above are already spent, so a
    // wider circle also changes the pieces that come after.
    if (hypot(x, z) < 3.6) continue;
    const k = maker(place(x, f(x, z) + 0.06, z, P.rnd() * 6, P.rnd() * 0.4, P.rnd() * 0.3));
    k.B(0.3 + P.rnd() * 1.2, 0.14, 0.2 + P.rnd() * 0.3, 0, 0, 0, "#2a262a", { r: 0.04, noocc: i % 2 });
  }
  for (let i = 0; i < 16; i++) {
    const x = (P.rnd() - 0.5) * 11,
      z = -4 + P.rnd() * 6;
    if (abs(x) < 3.4 && z > -1.5) continue;
    glow(x, f(x, z) + 0.1, z, 0.5, "255,120,50", 0.85);
  }
  // there has always been one there, and there has never been a dog
  const k = maker(place(-2.15, 0.08, 0.75, 0.25, 0.06, -0.05, 1.35), 1.35);
  // Two tapering cones that meet at the same point make a crack with a bend in it, from the rim at
  // 0.95 down to the foot at 0.1.
  const cr = uni(cone([0.62, 0.95, 0.75], [0.45, 0.45, 1.0], 0.045, 0.03), cone([0.45, 0.45, 1.0], [0.6, 0.1, 1.15], 0.03, 0.02));
  k.A(
    sub(
      smin(
        0.04,
        rev(
          [
            [0, 0.12],
            [0.7, 0.12],
            [0.95, 0.75],
          ],
          0.07,
        ),
        rev(
          [
            [1.2, 0.02],
            [0.98, 0.72],
          ],
          0.07,
        ),
      ),
      cr,
      0.01,
    ),
    [-1.4, -0.1, -1.4],
    [1.4, 0.95, 1.4],
    0.032,
    "#2b282c",
    {
      gloss: 0.35,
      // Within 0.03 of the crack the bowl turns nearly black. This uses the same cr that does the
      // cutting, so the soot follows if the crack is moved. Elsewhere max() drops the negative
      // half of the waves, which leaves grey patches with plain dark between them.
      cf: (x, y, z) =>
        cr(x, y, z) < 0.03 ? hex("#0f0d10") : hex(mix("#2b282c", 0.5 * max(0, sin(x * 5 + y * 3) * sin(z * 6)), "#6a666a")),
    },
  );
  // he lies down next to it, as if he'd finally kept an appointment
  dog(place(1.35, 0.98, 1.05, -0.42, 0.28, 0.1, 1.3), 1.3, { mouth: 0, shut: 1, q: 0.022 });
  const D = maker(place(0, 0, 0));
  // A new seed here, so the coat doesn't change with the number of stones or embers drawn before.
  P.seed(3);
  const fur = [ell([2.8, 0.85, -0.9], [1.5, 1.0, 1.5]), ell([4.0, 0.75, -1.2], [1.2, 0.85, 1.2])];
  for (let i = 0; i < 40; i++) {
    const a = P.rnd() * 6.28,
      b = P.rnd() * 1.2;
    // Each tuft is rooted inside the body and tapers outwards, with its tip lowered by 0.1. For a
    // = 0 and b = 0 it goes from 4.15, 0.85 to 4.65, 0.75. b is never negative, so the tufts start
    // from the middle of the body upwards.
    fur.push(
      cone(
        [2.9 + cos(a) * cos(b) * 1.25, 0.85 + sin(b) * 0.8, -0.95 + sin(a) * cos(b) * 1.2],
        [2.9 + cos(a) * cos(b) * 1.75, 0.85 + sin(b) * 1.1 - 0.1, -0.95 + sin(a) * cos(b) * 1.7],
        0.2,
        0.03,
      ),
    );
  }
  // Blends the body and all the tufts into one skin; the 0.14 softens the joints.
  D.A(smin(0.14, ...fur), [0.6, -0.2, -3.2], [5.6, 2.4, 1.4], 0.06, "#8a5a3a");
  for (const q of [0, 1])
    D.A(
      smin(
        0.06,
        cone([1.9 + q * 0.9, 0.35, 0.4], [0.75 + q * 1.1, 0.22, 2.1], 0.26, 0.22),
        ell([0.68 + q * 1.1, 0.2, 2.25], [0.27, 0.19, 0.32]),
      ),
      [0.2 + q * 0.9, -0.1, 0],
      [2.4 + q * 1.1, 0.8, 2.8],
      0.035,
      "#a5764e",
    );
  light(0, -3, 4, 4, 9, "#ffb878", 1.5);
  light(1, 4, 3, 5, 8, "#a9bfe0", 0.9);
  bake();
  return render(camera(w, h, 29, [0.4, 4.6, 11.6], [0.25, 0.85, 0.2], 0.03), w, h, { focus: 11.3, blur: 1, keep: 0.12 });
};

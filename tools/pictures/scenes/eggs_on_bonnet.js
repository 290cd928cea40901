// A dozen eggs on a very long car.
import { P, bake, box, camera, ell, hotelCar, lamp, light, maker, person, place, render, sky, smin } from "../kit/stage.js";

const { PI, cos, sin } = Math;

/**
 * Sets light and sky, adds street, car, eggs and the two men, then bakes and renders. The car's
 * placement is written out once for hotelCar and again inside at(), which turns a distance along
 * the car and one across it into world x and z. Moving or turning the car means changing both, or
 * the eggs and men drift off it.
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.65, 0.6], k: 0.82, key: "#ffe0b4", sky: "#a9c4c6", s: 0.54, bg: "#a9c9cc" });
  sky([
    [-0.05, "#f2dcb0"],
    [0.12, "#cfdcd2"],
    [0.5, "#86b4c2"],
  ]);
  box(30, 0.1, 30, 0, -0.05, -4, "#8a8f8e", { seg: 0.3 });
  // Seeded before the loop because building heights come from P.rnd(), one draw per building; an
  // extra draw would change the heights after it.
  P.seed(4);
  for (let i = 0; i < 6; i++)
    P.building(-7 + i * 2.9, -10, 2.6, 5 + P.rnd() * 2, 3, ["#c98f6a", "#8fa396", "#b3a088"][i % 3], { lit: 0.1, y0: 1.2 });
  // as long as a hotel, with two lamps like surprised eyes
  hotelCar(place(0, 0, -1.25, -PI / 2 + 0.16, 0, 0, 1), 1, { q: 0.03, open: 1 });
  // they don't shout, they just look at you
  const a = 0.16 - PI / 2,
    at = (f, r) => [cos(a) * f + sin(a) * r, -sin(a) * f + cos(a) * r - 1.25];
  for (let i = 0; i < 12; i++) {
    // Three rows of four: i = 5 gives f = 1.94 and r = -0.1, which at() turns into about x 0.41, z
    // 0.65.
    const f = 2.18 - Math.floor(i / 4) * 0.24,
      r = -0.3 + (i % 4) * 0.2,
      [x, z] = at(f, r);
    const k = maker(place(x, 1.34, z));
    // The second ellipsoid is narrower and raised by 0.03, so the egg tapers upwards, from -0.075
    // to about 0.105. The two corners below must keep enclosing that span.
    k.A(
      smin(0.02, ell([0, 0, 0], [0.062, 0.075, 0.062]), ell([0, 0.03, 0], [0.05, 0.075, 0.05])),
      [-0.1, -0.1, -0.1],
      [0.1, 0.13, 0.1],
      0.009,
      ["#f7efdd", "#e8c9a0", "#f3e0c4"][i % 3],
      { gloss: 0.35 },
    );
  }
  // two men and a windscreen
  for (const [n, r, f, k] of [
    ["you", 0.3, -0.25, 1],
    ["rico", -0.32, -0.3, 1.1],
  ]) {
    const [x, z] = at(f, r);
    person(n, {
      pos: [x, 0.14, z],
      yaw: 0.16,
      scale: k,
      noleg: 1,
      q: 0.0125,
      hq: 0.0085,
      face: { smile: n === "you" ? -0.5 : -0.1, open: 1, brow: -1, gaze: [0, -0.3] },
      pose: { hip: 0.55, hp: 0.06 },
    });
  }
  light(0, 0.05, 1.5, -0.1, 1.9, "#ffe0b8", 2.2);
  bake();
  // Focus 3.9 lies between the first egg row, about 3.8 from the camera, and the second, about
  // 4.0; the aim point is farther, at 4.5.
  return render(camera(w, h, 30, [0.45, 1.95, 4.6], [0.02, 1.02, 0.2], -0.02), w, h, { focus: 3.9, blur: 0.45, keep: 0.2 });
};

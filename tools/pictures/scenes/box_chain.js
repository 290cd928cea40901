// A street full of people with boxes; the dog has one, too.
import {
  HOLD,
  K,
  P,
  U,
  bake,
  box,
  camera,
  cone,
  dog,
  ell,
  extra,
  lamp,
  light,
  maker,
  mix,
  person,
  place,
  render,
  setc,
  sheet,
  sky,
  slip,
  smin,
} from "../kit/stage.js";

/**
 * Builds a street at night with a line of people, each holding a numbered box, and a dog with a
 * small box of its own. Light, sky and fog are set first, then the road, the pavements and the
 * houses, whose heights are drawn from the seeded generator. One loop places each person and the
 * matching box from the same position and turn, so the two stay together. The dog's body is put
 * together by hand, and bake() and render() come last.
 */
export default async (w, h) => {
  lamp({ L: [-0.4, 0.75, 0.5], k: 0.4, s: 0.5, sky: "#6f97a8", gnd: "#4a4458", r: 1.5, bg: "#14252d" });
  sky([
    [-0.1, "#4b5a66"],
    [0.08, "#2c4450"],
    [0.4, "#14252d"],
  ]);
  U.fd.value = 0.045;
  U.fs.value = 5;
  setc("fog", "#6b5a54", 0.6);
  P.seed(5);
  box(14, 0.1, 50, 0, -0.05, -18, "#4c5a60", { seg: 0.35 });
  for (const s of [-1, 1]) {
    box(2.2, 0.14, 50, s * 4.6, 0.02, -18, "#66706f", { seg: 0.5 });
    for (let i = 0; i < 6; i++)
      P.building(s * 7.4, -1 - i * 5.2, 3.6, 6.5 + P.rnd() * 2.5, 5, ["#5f7376", "#8a6a5a", "#6f8a80", "#7a6a72"][i % 4], {
        y0: 1.4,
        lit: 0.3,
        side: -s,
      });
  }
  P.building(2, -32, 9, 8, 3, "#6a5f66", { lit: 0.3, y0: 1.4 });
  const box1 = (x, z, ry, n) => {
    const k = maker(place(x, 0, z, ry));
    k.B(0.44, 0.32, 0.34, 0, 1.16, 0.42, mix("#c2925c", (n % 3) * 0.06), { r: 0.012, seg: 0.08 });
    // The tape is 0.005 larger than the box in height and depth, so it shows 0.0025 proud on each
    // side instead of sharing a face with the cardboard.
    k.B(0.06, 0.325, 0.345, 0, 1.16, 0.42, "#dcc49a", { r: 0.005, noocc: 1 });
    // The front of the box is at 0.42 + 0.17 = 0.59 and the tape's at 0.5925, so the slip at 0.595
    // lies on top of both. Its matrix repeats the one k was made from.
    sheet(slip(n), 0.17, 0.115, place(x, 0, z, ry).multiply(place(0.12, 1.2, 0.595)), { n: 1 });
  };
  // One number for each of the 14 people below. A longer line needs more entries, since a missing
  // one would turn the box's shade into NaN.
  const N = [40, 91, 106, 212, 7, 318, 55, 143, 260, 19, 77, 388, 24, 301];
  for (let i = 0; i < 14; i++) {
    // The line goes back one unit per person and drifts left by 0.115. After the ninth it bends
    // with a square, which starts from nothing at i = 8 and so leaves no kink: i = 10 gets an
    // extra -0.28, i = 13 an extra -1.75.
    const z = 0.55 - i * 1.0,
      x = 0.95 - i * 0.115 + (i > 8 ? -((i - 8) ** 2) * 0.07 : 0),
      ry = -0.72 + (i % 2) * 0.24;
    const o = {
      pos: [x, 0, z],
      yaw: ry,
      q: i < 4 ? 0.012 : i < 8 ? 0.018 : 0.026,
      hq: i < 4 ? 0.0085 : i < 8 ? 0.012 : 0.018,
      pose: { ...HOLD, hy: 0.35 * (i % 2 ? -1 : 1) },
      face: { smile: 0.6, gaze: [0.15, 0] },
    };
    if (i === 0) person("pim", o);
    else if (i === 2) person("quill", { ...o, hair: { type: "short" }, female: 0, skin: "#d2a07c" });
    else if (i === 3) person("dez", o);
    else extra(i * 3 + 1, { ...o, cap: i === 1 ? "#f3ead9" : 0, beanie: i === 1 ? 0 : undefined });
    // Gets the person's own x, z and ry, so the box stays between the hands whichever way they
    // turn.
    box1(x, z, ry, N[i]);
  }
  // the dog has got one, too
  {
    const X = -0.78,
      Z = 0.12;
    dog(place(X, 0.4, Z + 0.12, 0.35, 0, 0, 0.33), 0.33, { q: 0.026, mouth: 0 });
    K.blob(
      smin(0.08, ell([X - 0.1, 0.27, Z - 0.17], [0.17, 0.15, 0.3])),
      [X - 0.5, 0.0, Z - 0.65],
      [X + 0.35, 0.55, Z + 0.3],
      0.026,
      "#8a5a3a",
      { char: 1 },
    );
    // Each leg starts at 0.22, well inside the body, whose underside is at 0.12, so no gap shows
    // at the joint.
    for (const [a, b] of [
      [-0.1, 0.05],
      [0.12, 0],
      [-0.23, -0.35],
      [0, -0.4],
    ])
      K.blob(
        cone([X + a, 0.22, Z + b], [X + a, 0.04, Z + b], 0.055, 0.05),
        [X + a - 0.1, -0.05, Z + b - 0.1],
        [X + a + 0.1, 0.32, Z + b + 0.1],
        0.02,
        "#a5764e",
        { char: 1 },
      );
  }
  const k = maker(place(-0.68, 0.285, 0.43, 0.35));
  k.B(0.2, 0.14, 0.14, 0, 0, 0, "#c2925c", { r: 0.01 });
  k.B(0.03, 0.145, 0.145, 0, 0, 0, "#dcc49a", { r: 0.004, noocc: 1 });
  P.lamp(-2.9, -1.2, 0);
  P.lamp(-3.0, -8.2, 1);
  P.lamp(2.9, -4.6, 2, 3.2, -1);
  P.lamp(2.6, -12, 3, 3.2, -1);
  // The street lamps above carry the numbers 0 to 3, so this one takes 4.
  light(4, 0.4, 2.6, 2.2, 5, "#ffc58a", 1.3);
  bake();
  return render(camera(w, h, 44, [-0.75, 1.55, 3.9], [-0.1, 1.05, -2], 0.02), w, h, { focus: 4, blur: 0.3, keep: 0.25 });
};

// The first one from the new machine.
import {
  K,
  bake,
  box,
  camera,
  cone,
  ell,
  lamp,
  light,
  maker,
  palm,
  place,
  rbox,
  rcyl,
  render,
  smin,
  sub,
  torus,
  uni,
} from "../kit/stage.js";

export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.62], k: 0.76, bg: "#3a3f4a" });
  box(30, 20, 0.4, 0, 0, -6, "#5b4a52", { seg: 0.8 });
  K.blob(rbox([0, -5, -3.4], [9, 4, 1.2], 0.8), [-9.5, -9.5, -5], [9.5, -0.5, -1.8], 0.2, "#4a3a34", { char: 1 });
  palm(place(-0.3, -2.75, -0.5, 0.05, -0.38, 0.12, 3.0), 3.0, {
    skin: "#c98a62",
    curl: [0.3, 0.28, 0.3, 0.36],
    thumb: 0.32,
    spread: 0.05,
    q: 0.016,
    sleeve: "#2f3a3f",
    cuff: "#f3ead9",
  });
  // the first one from the new machine
  const k = maker(place(-0.25, -0.55, 0.62, 0.06, -0.12, 0.2, 1.12));
  // Two bites in one: a wide one about 0.93 from the middle, so that it breaks the rim at 1, and a
  // narrow one that runs inward from it as a crack.
  const flaw = uni(ell([0.78, 0.5, 0.1], [0.2, 0.14, 0.4], 0.6), ell([0.62, 0.2, 0.2], [0.03, 0.14, 0.12], 0.4));
  // Worked from the inside out: disc and raised rim are melted together, four holes are taken out,
  // then the flaw. Swapping y and z lays the round shapes flat to the viewer. The holes run from
  // -0.5 to 0.5, far more than the button's thickness, so they go clean through; at 0.2 off the
  // middle with a radius of 0.1 they don't touch.
  k.A(
    sub(
      sub(
        smin(
          0.05,
          (x, y, z) => rcyl([0, 0, 0], 1, 0.13, 0.1)(x, z, y),
          (x, y, z) => torus([0, 0, 0], 0.84, 0.13)(x, z - 0.1, y),
        ),
        uni(
          ...[
            [0.2, 0.2],
            [-0.2, 0.2],
            [0.2, -0.2],
            [-0.2, -0.2],
          ].map(([a, b]) => cone([a, b, -0.5], [a, b, 0.5], 0.1, 0.1)),
        ),
        0.03,
      ),
      flaw,
      0.03,
    ),
    [-1.15, -1.15, -0.35],
    [1.15, 1.15, 0.4],
    0.02,
    "#f2c22e",
    { gloss: 0.7 },
  );
  light(0, 3, 4, 5, 9, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 30, [0.2, 0.4, 11], [-0.05, -0.5, 0], -0.05), w, h, { focus: 10.3, blur: 1.5, keep: 0.07 });
};

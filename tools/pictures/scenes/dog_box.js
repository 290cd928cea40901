// One ear up, one undecided.
import {
  K,
  P,
  THREE,
  addMesh,
  bake,
  bokeh,
  box,
  camera,
  cone,
  dog,
  ell,
  lamp,
  light,
  maker,
  mix,
  place,
  rbox,
  render,
  sky,
  smin,
  sub,
  uni,
} from "../kit/stage.js";

const { PI, cos, sin } = Math;

/**
 * The station is built from back to front, then the box, the dog and the flying shreds; the
 * lights, bake and render come after all of them.
 */
export default async (w, h) => {
  K.reset();
  lamp({ L: [-0.35, 0.5, 0.8], k: 0.66, s: 0.4, sky: "#5f8a96", gnd: "#5a4650", r: 1.5, bg: "#1b3038" });
  sky([
    [-0.12, "#d9805c"],
    [0.02, "#c46f58"],
    [0.12, "#7a6268"],
    [0.3, "#3f5a64"],
    [0.6, "#16282d"],
  ]);
  box(40, 0.2, 30, 0, -3.3, -8, "#5f7376", { seg: 0.8 });
  box(30, 1.4, 2, 0, 6.3, -9, "#26383b");
  for (let i = -6; i < 7; i++) {
    // In JavaScript a negative odd number % 2 gives -1, which still counts as true, so the struts
    // lean in turn on both sides of zero.
    box(0.25, 4, 0.25, i * 2.4, 8.5, -9, "#26383b", { rz: 0.5 * (i % 2 ? 1 : -1) });
  }
  box(1.6, 12, 1.8, -8.2, 1.5, -9, "#31474c");
  bokeh([
    [4.6, -0.9, -6, 3.4, "255,210,140", 0.95],
    [7.0, -0.9, -6, 3.4, "255,210,140", 0.95],
    [-4.2, 0.4, -13, 1.6, "255,170,90", 0.7],
    [-2.7, 0.7, -13, 1.3, "255,170,90", 0.6],
    [1.4, 0.6, -13, 1.4, "255,170,90", 0.6],
    [-6.4, 0.8, -13, 1.5, "255,170,90", 0.6],
  ]);
  box(5, 3, 2, 5.8, -0.2, -7.6, "#3b4f55", { r: 0.4 });
  // the box with air holes
  const C = "#c2925c",
    W = 1.5,
    D = 1.25,
    H = 1.9,
    yb = -3.1;
  // Heights are measured down from the rim at y -1.2, so -0.45 puts a hole at -1.65. The cones run
  // from z 2 to 0.6 and so pass right through the front wall at 1.25.
  const holes = uni(
    ...[
      [-0.95, -0.45],
      [-0.35, -0.25],
      [0.3, -0.5],
      [0.95, -0.28],
      [-0.6, -0.95],
      [0.05, -1.0],
      [0.7, -0.95],
    ].map(([x, y]) => cone([x, yb + H + y, 2], [x, yb + H + y, 0.6], 0.105, 0.105)),
  );
  // The front is carved as a solid because it has holes; the other three walls are plain boxes. It
  // has to share W, H, D and yb with them or the corners open.
  K.blob(
    sub(rbox([0, yb + H / 2, D], [W, H / 2, 0.05], 0.03), holes, 0.01),
    [-W - 0.1, yb - 0.1, D - 0.12],
    [W + 0.1, yb + H + 0.1, D + 0.12],
    0.03,
    C,
    { char: 1 },
  );
  for (const s of [-1, 1]) box(0.1, H, D * 2, s * W, yb + H / 2, 0, mix(C, 0.08), { r: 0.03, seg: 0.14 });
  box(W * 2, H, 0.1, 0, yb + H / 2, -D, C, { r: 0.03, seg: 0.14 });
  // This dark board lies at y -2.625, below the lowest hole, and hides the inside of the box
  // further down.
  box(W * 2, 0.06, D * 2, 0, yb + H * 0.25, 0, "#2a1d16", {});
  for (const s of [-1, 1])
    box(1.2, 0.08, D * 2 - 0.2, s * (W + 0.42), yb + H + 0.3, -0.1, mix(C, 0.06, "#ffffff"), { rz: s * 0.75, r: 0.03, seg: 0.12 });
  const M = place(0.08, 0.02, 0.75, 0.16, -0.1, 0.16, 1.32);
  const { A } = dog(M, 1.32, { q: 0.024 });
  // chest and paws over the edge
  const B = maker(place(0, 0, 0));
  // A small generator of its own, apart from the seeded one used for the shreds, so either can
  // change without moving the other. The start must not be 0, since the product would then stay 0.
  // Products stay below 2 to the power of 53, so the remainder is exact.
  let r = 3;
  const rnd = () => (r = (r * 16807) % 2147483647) / 2147483647;
  const f = [ell([0, -1.15, 0.15], [0.75, 0.85, 0.6])];
  // Tufts fan out up to 1.3 radians to either side of the front. Each tip lies 0.28 lower and
  // further out than its root and tapers to 0.015, so the fur hangs down.
  for (let i = 0; i < 34; i++) {
    const a = (rnd() - 0.5) * 2.6,
      y = -0.55 - rnd() * 1.0;
    f.push(cone([sin(a) * 0.6, y, 0.15 + cos(a) * 0.5], [sin(a) * 0.95, y - 0.28, 0.15 + cos(a) * 0.78], 0.13, 0.015));
  }
  // Blending joins the roots to the chest in one surface, and the box leaves room for the tips on
  // every side.
  B.A(smin(0.07, ...f), [-1.2, -2.1, -0.7], [1.2, -0.1, 1.2], 0.034, "#8a5a3a");
  for (const s of [-1, 1])
    B.A(
      smin(
        0.06,
        cone([s * 0.55, -0.95, 0.55], [s * 0.85, -1.05, 1.25], 0.22, 0.19),
        ell([s * 0.88, -1.12, 1.42], [0.24, 0.17, 0.26]),
        ...[-1, 0, 1].map((i) => ell([s * 0.88 + i * 0.13, -1.15, 1.62], [0.085, 0.1, 0.1])),
      ),
      [s * 0.85 - 0.7, -1.6, 0.2],
      [s * 0.85 + 0.6, -0.6, 1.9],
      0.026,
      "#a5764e",
    );
  // collar and tag
  const cl = new THREE.TorusGeometry(0.63, 0.075, 12, 50);
  // A torus starts upright, so it is tipped nearly flat. This comes before the translate because
  // the rotation turns round the origin and would otherwise swing the collar away from the neck.
  cl.rotateX(PI / 2 - 0.35);
  cl.translate(0.05, -0.62, 0.42);
  addMesh(cl, "#c9573a", { char: 1 });
  const tg = addMesh(new THREE.CylinderGeometry(0.17, 0.17, 0.04, 28), "#d9a548", { char: 1, gloss: 0.1 });
  // The disc's axis points up at first; this turn brings its flat face towards the camera.
  tg.rotation.x = PI / 2 - 0.2;
  tg.position.set(0.12, -1.0, 1.08);
  // shreds in the air
  P.seed(9);
  for (let i = 0; i < 26; i++) {
    // The angle covers a full round and q starts at 1.4, which keeps the middle free for the dog's
    // face. Below, x is stretched and y squashed, so the ring becomes an oval.
    const a = P.rnd() * 6.28,
      q = 1.4 + P.rnd() * 1.7;
    box(
      0.1 + P.rnd() * 0.16,
      0.02,
      0.08 + P.rnd() * 0.12,
      cos(a) * q * 1.2,
      sin(a) * q * 0.85 + 0.1,
      0.1 + P.rnd() * 1.2,
      i % 3 ? "#d3a873" : "#f0e0c0",
      { rx: P.rnd() * 3, rz: P.rnd() * 3, noocc: 1, r: 0.008 },
    );
  }
  light(0, 5, 0, -2, 7, "#ffcf8a", 1.6);
  light(1, -2, 2.5, 4, 7, "#ffc193", 0.8);
  bake();
  return render(camera(w, h, 37, [0.1, 0.1, 7.0], [0.05, -0.55, 0], 0.09), w, h, { focus: 5.9, blur: 0.9, keep: 0.2 });
};

// The shirt, one button in the wrong colour.
import {
  bake,
  box,
  camera,
  cone,
  cyl,
  ell,
  hand,
  hex,
  lamp,
  light,
  maker,
  mix,
  paper,
  place,
  rbox,
  rcyl,
  render,
  sheet,
  smin,
  sub,
  torus,
  uni,
} from "../kit/stage.js";

/**
 * Lays a folded shirt on a chair seat and looks down on it. Floor and chair are placed in world
 * coordinates, while shirt, buttons and number patch all hang from the one frame k, so turning or
 * moving k carries them along together. V describes the neck opening once and serves both the
 * cutting and the colouring of the shirt. bake() and render() come after the last part is in.
 */
const { PI, abs, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.7, 0.45], k: 0.76, s: 0.47, bg: "#3a2f2a" });
  // Boards 2.95 wide at a pitch of 3 leave thin gaps between them.
  for (let i = 0; i < 12; i++) box(2.95, 0.3, 26, -17 + i * 3, -5.15, 0, i % 2 ? "#8a5c45" : "#81543f", { seg: 0.5, r: 0.03 });
  // a chair in the courtroom
  box(7.2, 0.5, 6.6, 0, -0.25, 0.2, "#a9683f", { r: 0.2, seg: 0.12, gloss: 0.3 });
  for (const x of [-3, 3]) for (const z of [-2.5, 2.9]) cyl(0.3, 0.28, 5, x, -2.7, z, "#8a5236");
  box(7.2, 0.5, 0.45, 0, 3.6, -3.2, "#a9683f", { r: 0.15, seg: 0.2 });
  for (let i = 0; i < 6; i++) cyl(0.15, 0.15, 4.2, -2.75 + i * 1.1, 1.7, -3.15, "#8a5236");
  const gr = "#8d9a9c",
    k = maker(place(0, 0.05, 0.35, 0.05));
  // Negative inside a wedge that is nearly closed at z = -1.5 and widens towards the back: at z =
  // -2.4 it reaches 0.55 + 0.02 = 0.57 to either side.
  const V = (x, y, z) => max(abs(x) - 0.55 * max(0, (-1.5 - z) / 0.9) - 0.02, z + 1.5);
  const body = smin(0.12, rbox([0, 0.28, 0.0], [2.35, 0.34, 2.35], 0.25), ell([0, 0.5, 0.1], [2.1, 0.26, 2.0]));
  // Taking the max with 0.3 - y limits the cut to what lies above y = 0.3, so the neck is a hollow
  // with a floor and not a hole right through. The colour function darkens that hollow using the
  // same V.
  k.A(
    sub(
      (x, y, z) => body(x, y, z) - 0.02 * sin(x * 2 + z) * sin(z * 1.7),
      (x, y, z) => max(V(x, y, z), 0.3 - y),
      0.03,
    ),
    [-2.8, -0.2, -2.8],
    [2.8, 1.1, 2.8],
    0.045,
    gr,
    { cf: (x, y, z) => hex(V(x, y, z) < 0.03 && y < 0.45 ? "#4f5a5c" : gr) },
  );
  // q mirrors the collar leaf and the long side roll to left and right.
  for (const q of [-1, 1]) {
    k.A(
      rbox([q * 0.62, 0.78, -1.95], [0.62, 0.1, 0.34], 0.08, q * 0.55, 0, q * 0.12),
      [q * 0.62 - 1, 0.5, -2.7],
      [q * 0.62 + 1, 1.1, -1.3],
      0.03,
      "#a3b0b1",
    );
    k.A(
      (x, y, z) => smin(0.1, cone([q * 2.0, 0.5, -1.6], [q * 2.25, 0.42, 1.6], 0.42, 0.32))(x, y, z),
      [q * 2.1 - 0.7, -0.05, -2.2],
      [q * 2.1 + 0.7, 1.1, 2.2],
      0.045,
      mix(gr, 0.06),
    );
  }
  k.A(rbox([0, 0.74, 0.45], [0.17, 0.05, 1.9], 0.04), [-0.3, 0.6, -1.6], [0.3, 0.9, 2.5], 0.03, "#a3b0b1");
  // do up every button: one of them has been sewn on in the wrong colour
  [-0.95, -0.2, 0.55, 1.3, 2.0].forEach((z, i) => {
    const c = i === 2 ? "#f2c22e" : "#e8ece8",
      b = k.sub(0, 0.8, z);
    // The four cones run from y = -0.2 to 0.3, well past the button's thickness, so the holes go
    // clean through. k.sub above makes a frame inside the shirt's; the bare sub() here cuts one
    // shape from another.
    b.A(
      sub(
        smin(0.02, rcyl([0, 0.02, 0], 0.155, 0.04, 0.03), torus([0, 0.05, 0], 0.13, 0.03)),
        uni(
          ...[
            [1, 1],
            [1, -1],
            [-1, 1],
            [-1, -1],
          ].map(([a, e]) => cone([a * 0.045, -0.2, e * 0.045], [a * 0.045, 0.3, e * 0.045], 0.022, 0.022)),
        ),
        0.005,
      ),
      [-0.22, -0.1, -0.22],
      [0.22, 0.15, 0.22],
      0.012,
      c,
      { gloss: 0.5 },
    );
    // Only the odd button gets thread: q = 1 and q = -1 give the two diagonals of a cross, raised
    // slightly in the middle.
    if (i === 2)
      for (const q of [-1, 1])
        b.T(
          [
            [q * 0.06, 0.075, -0.06],
            [0, 0.085, 0],
            [-q * 0.06, 0.075, 0.06],
          ],
          0.014,
          "#c9402e",
          { n: 8 },
        );
  });
  // k.M is cloned because multiply() changes the matrix it is called on, which would move the
  // shirt's own frame. The -PI / 2 lays the upright sheet flat, face up.
  sheet(
    paper(520, 360, (g, a, b) => {
      g.fillStyle = "#f7f1e2";
      g.fillRect(0, 0, a, b);
      g.strokeStyle = "#5d6a6c";
      g.lineWidth = 7;
      g.setLineDash([22, 13]);
      g.strokeRect(16, 16, a - 32, b - 32);
      hand(g, "88", a / 2, b / 2 + 10, 300, "#2a2f33");
    }),
    1.75,
    1.2,
    k.M.clone().multiply(place(-1.12, 0.79, 0.1, 0, -PI / 2, 0)),
    { n: 14 },
  );
  light(0, -4, 6, 6, 13, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 29, [0.3, 12.2, 8.4], [0.05, 0.15, 0.0], 0.04), w, h, { focus: 14.2, blur: 1.2, keep: 0.1 });
};

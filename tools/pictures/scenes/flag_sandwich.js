// A sandwich with its seat belt on.
import {
  K,
  THREE,
  backseat,
  bake,
  camera,
  decal,
  dish,
  inter,
  light,
  maker,
  paper,
  place,
  rbox,
  render,
  scrawl,
  tube,
} from "../kit/stage.js";
import { night } from "../parts/night.js";

const { min, sin } = Math;

/**
 * Sets the night light and the back seat, then builds dish, sandwich and flag around one spot on
 * the seat. Layers, stick and flag live in the sandwich's own frame k, but belt and buckle use
 * world coordinates, so moving the sandwich leaves them behind.
 */
export default async (w, h) => {
  night({ k: 0.4, gnd: "#5a4450" });
  backseat({
    view: () =>
      paper(800, 420, (g, a, b) => {
        const q = g.createLinearGradient(0, 0, 0, b);
        q.addColorStop(0, "#1b2c40");
        q.addColorStop(1, "#6a5568");
        g.fillStyle = q;
        g.fillRect(0, 0, a, b);
        // The heights look scattered but repeat on each run: (i * 37) % 50 gives 0, 37, 24 and so
        // on. An end angle of 7 is more than a full turn, so each arc closes into a circle.
        for (let i = 0; i < 9; i++) {
          g.fillStyle = "rgba(255,205,120,.8)";
          g.beginPath();
          g.arc(60 + i * 90, b * 0.72 - ((i * 37) % 50), 11, 0, 7);
          g.fill();
        }
      }),
  });
  // on the back seat, on the right. She's never sat anywhere else
  const k = maker(place(-0.5, 0.39, 0.12, 0.28, 0, 0, 0.155), 0.155);
  dish(place(-0.5, 0.385, 0.12, 0.28, 0, 0, 0.15), 0.15, "#f7efdd");
  const B = (y, c, t, a = 0) =>
    k.A(
      (x, Y, z) => inter(rbox([0, y, 0], [1.15 - a, t, 1.15 - a], min(t * 0.9, 0.12)), (X, q, Z) => (X + Z) * 0.7 - 0.25, 0.08)(x, Y, z),
      [-1.3, y - t - 0.1, -1.3],
      [1.3, y + t + 0.1, 1.3],
      0.045,
      c,
    );
  // B cuts a square slab along a diagonal, keeping the side where x + z is below about 0.36, which
  // leaves the sandwich half. The centres are spaced so that layers touch or overlap slightly:
  // bread up to 0.58, the green from 0.56. The fillings pass a negative trim, so they stick out
  // beyond the bread.
  B(0.42, "#c98d52", 0.16);
  B(0.62, "#6f9a35", 0.06, -0.06);
  B(0.74, "#f2c22e", 0.06, -0.04);
  B(0.86, "#c9573a", 0.06, -0.05);
  B(1.05, "#c98d52", 0.16);
  // Two units long and centred at 2.0, the stick starts at 1.0, inside the upper slice, and
  // carries the flag above.
  k.C(0.03, 0.03, 2.0, -0.25, 2.0, -0.25, "#e6c79c", { n: 12 });
  {
    const g = new THREE.PlaneGeometry(1.35, 0.8, 20, 8),
      p = g.attributes.position;
    // Bends the flat flag into a wave of 0.09 along its length; the normals are recomputed
    // afterwards so the shading follows.
    for (let i = 0; i < p.count; i++) p.setZ(i, 0.09 * sin(p.getX(i) * 4));
    g.computeVertexNormals();
    decal(
      paper(540, 320, (c, a, b) => {
        c.fillStyle = "#fff6df";
        c.fillRect(0, 0, a, b);
        c.strokeStyle = "#c9402e";
        c.lineWidth = 26;
        c.strokeRect(13, 13, a - 26, b - 26);
        for (let i = 0; i < 3; i++)
          scrawl(c, 70, 110 + i * 72, [370, 330, 390][i], { s: 48, w: 9, n: i * 5 + 2, c: ["#2b4a6a", "#c9402e", "#2f7a52"][i] });
      }),
      g,
      k.M.clone().multiply(place(0.45, 2.6, -0.25, -0.1, 0, -0.04)),
      { tint: "#e9e4d8" },
    );
  }
  // the belt has been done up
  for (const [a, b, c] of [
    [
      [-1.05, 1.45, -0.35],
      [-0.55, 0.75, 0.05],
      [-0.1, 0.42, 0.1],
    ],
    [
      [-1.05, 0.42, 0.1],
      [-0.6, 0.52, 0.42],
      [-0.1, 0.42, 0.12],
    ],
  ])
    tube([a, b, c], 0.022, "#3a4548", { n: 40 });
  // Sits over the point near (-0.1, 0.42, 0.1) where both belt straps end, and hides the join.
  K.blob(rbox([-0.08, 0.43, 0.12], [0.05, 0.03, 0.04], 0.012), [-0.16, 0.37, 0.05], [0, 0.5, 0.2], 0.01, "#c9402e", {
    char: 1,
    gloss: 0.6,
  });
  light(0, -0.5, 1.6, 0.75, 2.1, "#ffcf8a", 2.8);
  light(1, 0.6, 1.4, 0.8, 2, "#8fa9d0", 0.7);
  bake();
  return render(camera(w, h, 31, [-0.1, 1.3, 2.35], [-0.24, 0.72, 0], 0.03), w, h, { focus: 2.3, blur: 0.5, keep: 0.2 });
};

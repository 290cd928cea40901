// Paper in the lining of the blue bag.
import {
  K,
  S,
  THREE,
  bake,
  box,
  camera,
  decal,
  dog,
  hex,
  lamp,
  ledger,
  light,
  maker,
  place,
  rbox,
  render,
  scissors,
  sub,
  tube,
} from "../kit/stage.js";

/**
 * Shows a bag's side with a lens-shaped slit, paper inside it and cut stitches along both edges.
 * gap and half define the slit, and the lip, the cut and the vertex colouring all use them; the
 * stitches use half but repeat the centre line's formula, so a change to gap has to be made there
 * too. The colouring works on the newest child of S and must directly follow the blob.
 */
const { PI, abs, cos, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.55, 0.65], k: 0.72, s: 0.45, bg: "#1d3f5c" });
  const Bl = "#2f6ea0";
  // the side of the blue bag: it has always been the left
  const gap = (x, y) => {
      // u goes from -1 at x = -3.8 to 1 at x = 4. The centre line lies at y = -0.45 in the middle
      // and drops to -0.70 at the ends, and gap is the height above it; half shrinks from 1.15 to
      // 0 over the same stretch.
      const u = (x - 0.1) / 3.9;
      return y + 0.45 + 0.25 * u * u - 0;
    },
    half = (x) => 1.15 * max(0, 1 - ((x - 0.1) / 3.9) ** 2);
  // The exponential raises a lip 0.16 high, centred 0.16 outside the slit's edge. It is switched
  // off beyond x = 4.1 either way, since half is 0 there and the lip would otherwise run on across
  // the bag.
  const f = (x, y, z) =>
    rbox([0, 0, -1], [11, 8, 1], 0.2)(x, y, z) -
    0.07 * sin(x * 0.8 + y * 0.5) * sin(y * 0.9) -
    0.16 * Math.exp(-((abs(gap(x, y)) - half(x) - 0.16) ** 2) / 0.03) * (abs(x) < 4.1 ? 1 : 0);
  // Max with a negated shape cuts that shape away. The slot ends at z = -0.75, so it is a pocket
  // with a back to it.
  K.blob(
    (x, y, z) => max(f(x, y, z), -max(abs(gap(x, y)) - half(x), -z - 0.75, abs(x - 0.1) - 3.85)),
    [-8, -6, -1.6],
    [8, 6, 0.6],
    0.075,
    Bl,
    { char: 1, cf: 0 },
  );
  {
    const m = S.children[S.children.length - 1],
      p = m.geometry.attributes.position.array,
      c = m.geometry.attributes.color.array,
      L = hex("#cfe0da"),
      D = hex("#1f4f78");
    // Vertices deeper than -0.22 inside the slit take the lining's colour outright.
    for (let i = 0; i < p.length; i += 3)
      if (p[i + 2] < -0.22 && abs(gap(p[i], p[i + 1])) < half(p[i]) + 0.05) {
        c[i] = L[0];
        c[i + 1] = L[1];
        c[i + 2] = L[2];
      } else if (abs(((((p[i] * 4) % 1) + 1) % 1) - 0.5) > 0.47) {
        c[i] = D[0] * 0.6 + c[i] * 0.4;
        c[i + 1] = D[1] * 0.6 + c[i + 1] * 0.4;
        c[i + 2] = D[2] * 0.6 + c[i + 2] * 0.4;
      }
  }
  // there's paper in it, and it's round at one end
  decal(
    ledger(17),
    (() => {
      const g = new THREE.CircleGeometry(1.75, 60, 0, PI);
      const p = g.attributes.position;
      for (let i = 0; i < p.count; i++) p.setZ(i, 0.12 * p.getY(i));
      g.computeVertexNormals();
      return g;
    })(),
    place(0.35, -1.15, -0.3, 0, -0.12, -0.08),
    { tint: "#e9e6da" },
  );
  K.addOcc(rbox([0.35, -0.4, -0.32], [1.7, 0.8, 0.03], 0.02), [0.35, -0.4, -0.32], 2);
  // thirty-three stitches
  for (let i = 0; i < 17; i++) {
    const x = -3.5 + i * 0.45,
      y0 = -0.45 - 0.25 * ((x - 0.1) / 3.9) ** 2;
    // q picks the upper or lower edge, and 0.14 beyond it puts the thread on the raised lip. The
    // loose ends vary with sines of i, so no random numbers are needed.
    for (const q of [-1, 1]) {
      const y = y0 + q * (half(x) + 0.14);
      tube(
        [
          [x, y + q * 0.1, 0.16],
          [x + 0.05, y, 0.26],
          [x + 0.1 * sin(i * 3), y - q * 0.2, 0.22 + 0.06 * cos(i)],
          [x + 0.16 * sin(i * 2), y - q * 0.3, 0.1],
        ],
        0.028,
        "#f3ead9",
        { n: 14, m: 6 },
      );
    }
  }
  // the zip has run all the way to the left. It's never been there before
  box(16, 0.34, 0.16, 0, 2.75, 0.12, "#1f4f78", { r: 0.05, seg: 0.3 });
  // Every other tooth is taller and sits higher, so the two rows interlock.
  for (let i = 0; i < 62; i++)
    box(0.13, 0.2 + 0.05 * (i % 2), 0.12, -7.4 + i * 0.24, 2.75 + (i % 2 ? 0.05 : -0.05), 0.24, "#e0b04e", {
      r: 0.03,
      noocc: 1,
      seg: 1,
      gloss: 0.6,
    });
  {
    const k = maker(place(-4.35, 2.7, 0.42, 0, 0, 0.1));
    k.A(rbox([0, 0, 0], [0.34, 0.3, 0.14], 0.1), [-0.5, -0.45, -0.25], [0.5, 0.45, 0.25], 0.03, "#e0b04e", { gloss: 1 });
    k.A(
      sub(rbox([-0.1, -0.85, 0.05], [0.2, 0.62, 0.06], 0.05), rbox([-0.1, -1.15, 0.05], [0.08, 0.17, 0.2], 0.04), 0.01),
      [-0.4, -1.6, -0.1],
      [0.2, -0.1, 0.2],
      0.022,
      "#e0b04e",
      { gloss: 1 },
    );
  }
  scissors(place(4.7, -2.9, 0.5, 0, -0.12, 0.95, 1.45), 1.45, { open: 0.13, grip: "#c9402e" });
  // he has been lying next to that side for weeks
  dog(place(-3.7, -4.1, 1.3, 0.45, -0.35, -0.1, 1.25), 1.25, { mouth: 0, q: 0.026 });
  light(0, -2, 3, 5, 9, "#ffd9a0", 0.9);
  bake();
  return render(camera(w, h, 30, [0.2, 0.0, 14.6], [0, -0.35, 0], 0.03), w, h, { focus: 14.3, blur: 1, keep: 0.1 });
};

// They shine in their tissue paper.
import { P, THREE, addMesh, bake, camera, lamp, light, maker, mix, place, planks, render, shoe, star } from "../kit/stage.js";

const { PI, abs, cos, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.66, 0.5], k: 0.78, s: 0.46, bg: "#27434a" });
  planks(0, "#8a5c45", 2.6, 9, 20, 0.14);
  // the box it came in, its lid beside it
  const B = "#2f5660",
    b = maker(place(0.2, 0, -3.9, -0.05));
  b.B(8.4, 0.15, 3.6, 0, 0.08, 0, B);
  // Four walls in two passes, 2.4 high and open at the top.
  for (const s of [-1, 1]) {
    b.B(0.15, 2.4, 3.6, s * 4.2, 1.2, 0, B, { seg: 0.2 });
    b.B(8.4, 2.4, 0.15, 0, 1.2, s * 1.8, B, { seg: 0.2 });
  }
  const l = maker(place(-5.6, 1.5, -2.2, 0.35, 0, 1.15));
  l.B(6.4, 0.15, 3.9, 0, 0, 0, mix(B, 0.1), { seg: 0.2 });
  // tissue paper: its folds are straight, so it looks like paper
  P.seed(21);
  // Each of the 13 folds gets a direction, an offset, a frequency and a strength, drawn once so
  // that every point of the sheet sees the same folds. tri is a zigzag between 0 and 1, and its
  // sharp turns make the creases. The double % handles negative t: -0.25 becomes 0.75 and gives
  // 0.5. Dividing k by f makes close folds shallow, so they don't get steeper than wide ones.
  const F = Array.from({ length: 13 }, () => {
      const a = P.rnd() * PI;
      return [cos(a), sin(a), P.rnd() * 9, 0.45 + P.rnd() * 1.4, 0.1 + P.rnd() * 0.16];
    }),
    tri = (t) => abs((((t % 1) + 1) % 1) - 0.5) * 2,
    crease = (x, z) => F.reduce((s, [a, b, o, f, k]) => s + (k / f) * tri((x * a + z * b) * f * 0.5 + o), 0) - 0.8;
  {
    const g = new THREE.PlaneGeometry(9.8, 6.6, 240, 170);
    g.rotateX(-PI / 2);
    const p = g.attributes.position;
    for (let i = 0; i < p.count; i++) {
      // x and z are read before the point is moved; everything below works with the flat sheet.
      const x = p.getX(i),
        z = p.getZ(i),
        e = max(abs(x) / 4.9, abs(z) / 3.3),
        in1 = Math.exp(-((x / 2.9) ** 4) - (z / 1.9) ** 4);
      // in1 is near 1 in the middle and takes 82 percent off the creases there, where the shoes
      // stand. Towards the edges the paper rises, and behind z -2.3 it climbs steeply, by 1.5 at z
      // -3.3. The max() keeps it above the planks at 0.
      p.setXYZ(
        i,
        x + 0.12 * sin(z * 2.1),
        max(0.03, 0.12 + crease(x, z) * (1 - 0.82 * in1) * 0.9 + 0.55 * max(0, e - 0.55) + (z < -2.3 ? (-z - 2.3) * 1.5 : 0)),
        z + 0.12 * sin(x * 1.7) + 0.5,
      );
    }
    // Only now are the heights final, so only now do the normals fit the folds.
    g.computeVertexNormals();
    addMesh(g, "#dcd5c6", { char: 1 });
  }
  // Both shoes pass 1.4 twice, in the placement and as an argument; keep the two equal.
  shoe(place(-1.15, 0.2, 0.35, 0.5, 0, 0, 1.4), 1.4, "oxford", "#8a4a26", { gloss: 0.8, q: 0.018 });
  shoe(place(1.35, 0.2, 0.55, 0.32, 0, 0, 1.4), 1.4, "oxford", "#8a4a26", { gloss: 0.8, q: 0.018 });
  star(-0.05, 1.25, 1.9, 1.7);
  star(2.25, 1.2, 2.0, 1.2);
  star(-1.75, 1.75, -1.2, 0.9);
  light(0, -4, 5, 4, 10, "#ffc27a", 0.8);
  bake();
  return render(camera(w, h, 29, [0.4, 7.4, 12.6], [0.1, 0.75, 0.1], 0.03), w, h, { focus: 13.6, blur: 1.2, keep: 0.1 });
};

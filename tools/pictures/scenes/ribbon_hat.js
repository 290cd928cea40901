// A hat for a walnut, a ribbon that was never tied.
import { CAST, K, P, THREE, addMesh, bake, box, camera, knit, lamp, light, maker, palm, place, rbox, render } from "../kit/stage.js";
import { TINY } from "../parts/tiny.js";

const { cos, max, sin } = Math;

/**
 * The hat and its stitches share one stretched frame, while the ribbon is built straight in scene
 * coordinates. Moving the hat therefore carries the stitches along but leaves the ribbon behind.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.62, 0.6], k: 0.74, s: 0.47, bg: "#27434a" });
  box(40, 24, 0.4, 0, 0, -9, "#6b5a52", { seg: 0.9 });
  K.blob(rbox([0, -6, -3.4], [9, 3, 2.6], 0.6), [-9.5, -9.5, -6.5], [9.5, -2.5, -0.5], 0.2, "#c2925c", { char: 1 });
  palm(place(-0.35, -3.9, -0.3, 0.0, -0.55, 0.1, 3.2), 3.2, {
    skin: CAST.wren.skin,
    slim: 0.94,
    curl: [0.24, 0.2, 0.22, 0.3],
    thumb: 0.2,
    spread: 0.05,
    q: 0.016,
    sleeve: "#8f9b9d",
    cuff: "#f3ead9",
  });
  // as big as a walnut. Eleven mistakes, and each has been put right
  const M = place(-0.2, -1.75, 1.15, 0.15, 0.22, -0.1, 1.75).multiply(new THREE.Matrix4().makeScale(1, 1.3, 1)),
    k = maker(M, 1.75);
  knit(M, 1.75, TINY);
  // Seeding right before the loop makes the stitches land in the same places on each run. Every
  // stitch takes two draws, so an extra one would shift all that follow.
  P.seed(6);
  for (let i = 0; i < 11; i++) {
    // Angle 0 faces +z, so the stitches keep to the front. The radius follows an ellipse: about
    // 0.49 at y 0.24 and 0.27 at y 0.49. The 0.02 floor keeps the root real if y is ever let past
    // 0.56.
    const a = -1.3 + P.rnd() * 2.6,
      y = 0.24 + P.rnd() * 0.25,
      r = Math.sqrt(max(0.02, 1 - ((y - 0.04) / 0.52) ** 2)) * 0.535;
    // The middle point is 0.02 further out than the ends, so the stitch arches over the wool.
    k.T(
      [
        [sin(a) * r - 0.02, y - 0.015, cos(a) * r],
        [sin(a) * (r + 0.02), y + 0.005, cos(a) * (r + 0.02)],
        [sin(a) * r + 0.02, y + 0.02, cos(a) * r],
      ],
      0.011,
      i % 2 ? "#c9d3d6" : "#6f777b",
      { n: 8, m: 5 },
    );
  }
  // a blue ribbon, for a bag; it has never been tied
  const R = "#3f86c4";
  {
    const pts = [
      [2.6, -3.4, 0.8],
      [1.6, -2.2, 1.5],
      [0.9, -1.75, 1.9],
      [1.7, -1.1, 1.9],
      [2.7, -1.3, 1.5],
      [2.4, -0.2, 1.2],
      [1.35, 0.15, 1.5],
      [1.6, 1.15, 1.3],
      [2.7, 1.35, 0.9],
    ];
    // Centripetal spacing keeps the curve from making cusps or little loops where the points are
    // unevenly spaced.
    const c = new THREE.CatmullRomCurve3(
        pts.map((p) => new THREE.Vector3(...p)),
        false,
        "centripetal",
      ),
      n = 140,
      P0 = [],
      I = [];
    // There are 141 samples for 140 segments, each giving a left and a right vertex 0.34 apart.
    // The cross product turns the width square to the path; a tangent parallel to (0, 0.35, 1)
    // would pinch the ribbon to nothing.
    for (let i = 0; i <= n; i++) {
      const t = i / n,
        p = c.getPoint(t),
        d = c.getTangent(t),
        s = new THREE.Vector3()
          .crossVectors(d, new THREE.Vector3(0, 0.35, 1))
          .normalize()
          .multiplyScalar(0.17);
      P0.push(p.x - s.x, p.y - s.y, p.z - s.z, p.x + s.x, p.y + s.y, p.z + s.z);
      if (i < n) {
        // Two triangles join sample i to the next, for i = 0 that is 0, 1, 2 and 1, 3, 2. The last
        // sample has no next one, hence the guard.
        const a = i * 2;
        I.push(a, a + 1, a + 2, a + 1, a + 3, a + 2);
      }
    }
    const g = new THREE.BufferGeometry();
    g.setAttribute("position", new THREE.Float32BufferAttribute(P0, 3));
    g.setIndex(I);
    g.computeVertexNormals();
    addMesh(g, R, { char: 1, gloss: 0.15 });
  }
  light(0, 3, 4, 6, 11, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 28, [0.2, 1.1, 13.4], [0.1, -0.75, 0], -0.04), w, h, { focus: 12.2, blur: 1.5, keep: 0.09 });
};

// Both halves of the bill fit.
import { CAST, K, THREE, bake, camera, decal, lamp, light, maker, palm, place, rbox, receipt, render } from "../kit/stage.js";

const { PI, abs, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.7, 0.45], k: 0.66, s: 0.45, bg: "#1d2a33" });
  // Taking a positive amount off the field raises the surface. The two exp terms therefore make
  // ridges 0.05 high along x = -0.4 and z = 0.3, like folds in a cloth.
  K.blob(
    (x, y, z) =>
      rbox([0, -0.5, 0], [10, 0.5, 8], 0.1)(x, y, z) -
      0.04 * sin(x * 0.9 + z * 0.6) * sin(z * 1.0) -
      0.05 * Math.exp(-((x + 0.4) ** 2) * 50) -
      0.05 * Math.exp(-((z - 0.3) ** 2) * 50),
    [-10.2, -1.1, -8.2],
    [10.2, 0.3, 8.2],
    0.12,
    "#d6d0c2",
    { char: 1 },
  );
  // every little tooth
  const T = [receipt(-1), receipt(1)];
  const put = (t, x, r) => {
    const g = new THREE.PlaneGeometry(6.3, 7.7, 40, 50),
      p = g.attributes.position;
    // Curls the sheet while it still stands upright; the -PI / 2 tilt below turns this z into
    // height. The sides lift only beyond |X| = 2.6, and the edge at 3.15 gains 0.1 * 1.1 ** 2 =
    // 0.121.
    for (let i = 0; i < p.count; i++) {
      const X = p.getX(i),
        Y = p.getY(i);
      p.setZ(i, 0.05 + 0.1 * max(0, (abs(X) - 2.6) / 0.5) ** 2 + 0.04 * sin(Y * 1.3 + X));
    }
    // The vertices have moved, so the plane's flat normals no longer fit.
    g.computeVertexNormals();
    decal(t, g, place(x, 0.12, 0, r, -PI / 2, 0), { tint: "#ddd7ca", order: 2 });
  };
  // The halves lie 0.26 apart and are turned opposite ways, which keeps the tear readable.
  put(T[0], -0.1, 0.012);
  put(T[1], 0.16, -0.03);
  // A slab slightly smaller than the 6.3 by 7.7 sheets is registered as their occluder.
  K.addOcc(rbox([0, 0.05, 0], [3, 0.05, 3.7], 0.02), [0, 0, 0], 5);
  for (const q of [-1, 1])
    palm(place(q * 5.0, 0.75, 2.6, q * -0.0 + (q > 0 ? -PI / 2 - 0.35 : PI / 2 + 0.35) + PI, PI / 2 + 0.05, PI, 1.7), 1.7, {
      skin: CAST.wren.skin,
      curl: [0.14, 0.16, 0.2, 0.28],
      thumb: 0.15,
      flip: q > 0,
      sleeve: "#8f9b9d",
      cuff: "#f3ead9",
    });
  // the tube that brought it
  const k = maker(place(3.7, 0.55, -4.0, 0.55));
  k.C(0.55, 0.55, 3.0, 0, 0, 0, "#b98a35", { rz: PI / 2, gloss: 0.9, n: 36 });
  // The caps cover 1.2 to 1.6 on each side, so they hide the tube's ends at 1.5.
  for (const x of [-1.4, 1.4]) k.C(0.66, 0.66, 0.4, x, 0, 0, "#2a2422", { rz: PI / 2, n: 36 });
  light(0, -2, 6, 5, 12, "#ffd2a0", 1.2);
  bake();
  return render(camera(w, h, 28, [0.1, 18.2, 5.6], [0, 0, -0.05], 0.03), w, h, { focus: 18.8, blur: 1, keep: 0.1 });
};

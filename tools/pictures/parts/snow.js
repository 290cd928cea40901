/*
 * Builds a ground mesh whose height at each x, z comes from the caller's f, and hands the same
 * surface to K.addOcc.
 */
import { K, THREE, addMesh } from "../kit/stage.js";

const { PI, hypot } = Math;

export const snow = (f, lo, hi, n = 150, c = "#e8eef0") => {
  const g = new THREE.PlaneGeometry(hi[0] - lo[0], hi[1] - lo[1], n, n);
  g.rotateX(-PI / 2);
  g.translate((lo[0] + hi[0]) / 2, 0, (lo[1] + hi[1]) / 2);
  const p = g.attributes.position;
  for (let i = 0; i < p.count; i++) p.setY(i, f(p.getX(i), p.getZ(i)));
  g.computeVertexNormals();
  const m = addMesh(g, c, { char: 0 });
  // A height difference overstates the distance to a slope, so it is scaled by 0.6.
  K.addOcc((x, y, z) => (y - f(x, z)) * 0.6, [(lo[0] + hi[0]) / 2, 0, (lo[1] + hi[1]) / 2], hypot(hi[0] - lo[0], hi[1] - lo[1]) / 2 + 3);
  return m;
};

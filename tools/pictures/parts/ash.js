/*
 * Lays a finely divided sheet whose heights come from f(x, z), colours it in mottled greys and
 * registers the same ground as an occluder.
 */
import { K, THREE, addMesh, hex, mix } from "../kit/stage.js";

const { PI, sin } = Math;

export const ash = (f, o = {}) => {
  const g = new THREE.PlaneGeometry(o.w || 16, o.d || 12, o.n || 220, o.m || 170);
  g.rotateX(-PI / 2);
  g.translate(0, 0, o.z || 0);
  const p = g.attributes.position;
  for (let i = 0; i < p.count; i++) p.setY(i, f(p.getX(i), p.getZ(i)));
  g.computeVertexNormals();
  addMesh(g, (x, y, z) => hex(mix("#4a474c", 0.25 + 0.25 * sin(x * 3.1 + z * 1.3) * sin(z * 2.7 - x), "#8a8686")), {});
  // The upright gap to the ground is longer than the true distance on a slope, so it is scaled
  // down by 0.7.
  K.addOcc((x, y, z) => (y - f(x, z)) * 0.7, [0, 0, 0], 14);
};

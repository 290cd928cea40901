/*
 * Scatters n small glowing discs at random over a rectangle just above height y, nearly flat but
 * tilted by up to 0.4 radians, in four colours by turns.
 */
import { P, THREE, addMesh } from "../kit/stage.js";

const { PI } = Math;

export const glitter = (x0, x1, z0, z1, y, n = 90, k = 1) => {
  for (let i = 0; i < n; i++) {
    const d = addMesh(new THREE.CircleGeometry(0.035 * k + P.rnd() * 0.03 * k, 6), ["#ffe27a", "#ff9a8a", "#9ae0d0", "#fff6e0"][i % 4], {
      emi: 0.85,
    });
    d.position.set(x0 + P.rnd() * (x1 - x0), y + P.rnd() * 0.03, z0 + P.rnd() * (z1 - z0));
    d.rotation.x = -PI / 2 + (P.rnd() - 0.5) * 0.8;
  }
};

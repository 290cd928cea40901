// Jar "5 of 6" in its deposit box.
import { THREE, addMesh, bake, box, camera, jar, lamp, light, mix, place, render } from "../kit/stage.js";

const { PI } = Math;

const GOLD2 = "#c99a4c";

export default async (w, h) => {
  lamp({ L: [-0.35, 0.8, 0.5], k: 0.6, s: 0.42, bg: "#16282d" });
  // A wall of small doors, nine across and six up. The pitch is 0.06 more than the door size both
  // ways, which leaves an even gap.
  for (let i = -4; i < 5; i++)
    for (let j = -1; j < 5; j++) {
      // The cell at x 0, y 0.42 stays empty, because the open drawer comes out of it.
      if (i === 0 && j === 0) continue;
      const x = i * 1.72,
        y = j * 1.02 + 0.42;
      // Picks one of four greys. & 3 gives 0 to 3 for negative sums too, where % could go below
      // zero: i = -4, j = -1 makes -23, and -23 & 3 is 1, so the mix is 0.05.
      box(1.66, 0.96, 0.2, x, y, -2.1, mix("#5f7376", ((i * 5 + j * 3) & 3) * 0.05), { r: 0.05, gloss: 0.35, seg: 0.2 });
      const k = addMesh(new THREE.CylinderGeometry(0.1, 0.1, 0.08, 20), GOLD2, { char: 1, gloss: 0.7 });
      // A cylinder stands along y, so a quarter turn points its round face at the viewer.
      k.rotation.x = PI / 2;
      k.position.set(x - 0.5, y, -1.97);
      const k2 = addMesh(new THREE.CylinderGeometry(0.1, 0.1, 0.08, 20), GOLD2, { char: 1, gloss: 0.7 });
      k2.rotation.x = PI / 2;
      k2.position.set(x + 0.5, y, -1.97);
    }
  box(12, 0.3, 8, 0, -0.32, 1.9, "#6b5a50", { r: 0.05, seg: 0.07 });
  const c = "#8c9c9a";
  // The drawer floor runs from z -2.2 to 2.0, so its back end is in the wall and its front meets
  // the end plate.
  box(1.6, 0.06, 4.2, 0, -0.1, -0.1, c, { r: 0.02, seg: 0.15 });
  for (const s of [-1, 1]) box(0.06, 0.62, 4.2, s * 0.8, 0.2, -0.1, c, { r: 0.02, seg: 0.12, gloss: 0.3 });
  box(1.66, 0.62, 0.07, 0, 0.2, 2.0, c, { r: 0.02, seg: 0.12, gloss: 0.3 });
  const g = addMesh(new THREE.TorusGeometry(0.16, 0.035, 10, 30, PI), GOLD2, { char: 1, gloss: 0.7 });
  g.position.set(0, 0.2, 2.06);
  // A half torus arches upwards; the half turn makes it hang like a handle.
  g.rotation.z = PI;
  jar(place(0.0, -0.06, 0.75, 0.1, 0, 0, 1.32), 1.32, "5 of 6", { lry: 0.02 });
  light(0, 0, 2.6, 1.6, 4.2, "#ffc27a", 1.5);
  bake();
  return render(camera(w, h, 27, [0.35, 5.1, 6.0], [0, 0.45, 0.35], 0.04), w, h, { focus: 7.1, blur: 1.3, keep: 0.1 });
};

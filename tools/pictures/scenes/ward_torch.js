// Torchlight, and a bubble of sleep.
import { K, S, THREE, baby, bake, blanket, camera, glow, lamp, monitor, place, render, torch, ward } from "../kit/stage.js";
import { HAT } from "../parts/hat.js";

export default async (w, h) => {
  lamp({ L: [-0.15, 0.4, 0.9], key: "#ffe4b8", k: 1.05, s: 0.5, bg: "#101c22" });
  ward({ sheet: "#d5d6c8" });
  monitor(-1.75, 0.35, 0, 0);
  // HAT is spread after mood and mouth but before the arms, so la and ra here win over anything it
  // holds.
  baby(place(0.1, 0.04, 0, -0.06, 0, -0.1), 1, {
    mood: "asleep",
    mouth: [0.05, 0.04],
    ...HAT,
    la: [
      [0.7, -0.62, 0.1],
      [0.9, -0.05, 0.2],
    ],
    ra: [
      [-0.55, -0.95, 0.14],
      [-0.25, -0.98, 0.42],
    ],
  });
  blanket("#2f7f82", -1.2);
  // a bubble of sleep, as large as a plum
  const b = new THREE.Mesh(new THREE.SphereGeometry(0.19, 40, 28), K.glassMat("#f4fffb", 1.6, 0.14));
  b.position.set(0.36, -0.24, 0.75);
  // The mesh is built directly rather than through addMesh, so its flag, its draw order and
  // S.add() are all set here.
  b.userData.clear = 1;
  b.renderOrder = 6;
  S.add(b);
  // A highlight just in front of the bubble, whose nearest point is 0.75 + 0.19 = 0.94.
  glow(0.3, -0.17, 0.95, 0.16, "255,255,240", 1);
  bake();
  // torch() works on the finished render, so it has to be the outermost call.
  return torch(
    render(camera(w, h, 30, [0.1, -0.2, 5.8], [0.1, -0.14, 0], 0.05), w, h, { focus: 5.4, blur: 0.7, keep: 0.15 }),
    0.51,
    0.46,
    0.47,
  );
};

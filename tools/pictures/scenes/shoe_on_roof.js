// Her shoe, polished, on the roof of the car.
import { P, THREE, addMesh, bake, box, camera, hotelCar, lamp, place, render, shoe, sky, star } from "../kit/stage.js";

export default async (w, h) => {
  lamp({ L: [0.5, 0.55, 0.6], key: "#ffcf9a", k: 0.82, sky: "#a9b9c9", s: 0.56, gnd: "#6a7a6a", bg: "#e6c4a0" });
  sky([
    [-0.08, "#f6cf9a"],
    [0.08, "#ecc4ac"],
    [0.28, "#b3b6c6"],
    [0.6, "#8aa4b8"],
  ]);
  // Fixes the towers' random heights. The drops further down are seeded again, so a change to the
  // skyline doesn't disturb them.
  P.seed(4);
  for (let i = 0; i < 11; i++) {
    const x = -34 + i * 6.8,
      hh = 15 + P.rnd() * 9;
    // A box 40 high centred at -30 + hh has its top at hh - 10. The upper windows sit 3 below
    // that, and at z -38.9 they are 0.1 in front of the wall at -39.
    box(6.4, 40, 6, x, -30 + hh, -42, ["#c98f6a", "#8fa396", "#b3a088", "#a5796a"][i % 4], { seg: 4 });
    for (let r = 0; r < 3; r++)
      for (let c = 0; c < 2; c++)
        P.pane(1.1, 1.7, x + (c - 0.5) * 2.7, -13 + hh - r * 3.4, -38.9, r === 1 && i % 3 === 0 ? "#ffd68a" : "#5f7a86", { emi: 0.6 });
  }
  // right in the middle, the way one puts back something that a child has dropped
  hotelCar(place(7.6, -17.85, -0.2, 0.32, 0, 0, 10), 10, { q: 0.034, norim: 1, c: "#1c5240" });
  shoe(place(0.2, 0.12, 0.3, 1.15, 0, 0, 1.5), 1.5, "pump", "#f3efe6", { q: 0.016, gloss: 1.0 });
  star(0.95, 1.35, 1.2, 1.6);
  star(-1.1, 1.7, 0.6, 1.0);
  P.seed(3);
  // Raindrops: spheres squashed to half height and set at y 0.02, so the lower part is under roof
  // level and each reads as a bead. Four draws go into each drop, one for size and two for place,
  // plus whatever the seed's order fixes before it.
  for (let i = 0; i < 40; i++) {
    const d = addMesh(new THREE.SphereGeometry(0.04 + P.rnd() * 0.06, 10, 8), "#dfeaea", { char: 1, gloss: 1.4, nobake: 1 });
    d.scale.y = 0.5;
    d.position.set((P.rnd() - 0.5) * 9, 0.02, (P.rnd() - 0.5) * 5.4 + 0.2);
  }
  bake();
  return render(camera(w, h, 31, [-0.8, 6.2, 19.5], [0.1, -0.85, 0], -0.03), w, h, { focus: 19.2, blur: 1.2, keep: 0.1 });
};

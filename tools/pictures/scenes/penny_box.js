// The first Penny looks out of the blue bag.
import { bag, bake, box, camera, lamp, light, maker, penny, place, render, tube } from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.45, 0.68, 0.55], k: 0.8, bg: "#27434a" });
  // Twelve boards are centred from x -11 to 11, 2 apart and 1.95 wide, which leaves a dark joint
  // of 0.05. Their tops lie at y 0, where the bag is placed.
  for (let i = 0; i < 12; i++) box(1.95, 0.3, 16, -11 + i * 2, -0.15, 0, i % 2 ? "#a9795a" : "#9f7053", { seg: 0.16, r: 0.03 });
  box(30, 12, 0.3, 0, 4, -7, "#6f9488", { seg: 0.6 });
  bag(place(0, 0, 0, 0.08), 1, { open: 1.12 });
  penny(place(0.15, 1.62, 0.05, 0.12, -0.16, 0.06, 1.05), 1.05);
  tube(
    [
      [1.6, 2.3, -0.3],
      [2.1, 2.9, 0.1],
      [2.5, 2.5, 0.9],
      [2.75, 1.2, 1.45],
      [2.9, 0.2, 1.9],
      [3.6, 0.1, 2.3],
      [4.2, 0.12, 1.8],
    ],
    0.07,
    "#26383b",
    { n: 80 },
  );
  // The plug is placed by hand next to the last point of the cable, (4.2, 0.12, 1.8). If either
  // moves, the other has to follow, because nothing links them.
  const p = maker(place(4.35, 0.16, 1.68, 0.9));
  p.B(0.42, 0.24, 0.3, 0, 0, 0, "#26383b", { r: 0.08 });
  for (const z of [-0.07, 0.07]) p.C(0.03, 0.03, 0.3, 0.32, 0, z, "#d9a548", { rz: PI / 2, gloss: 0.7 });
  light(1, 1.2, 3.1, 1.9, 3.2, "#5fe59a", 0.9);
  light(0, -4, 5, 5, 12, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 29, [0.6, 6.3, 10.4], [0.25, 1.62, 0], -0.04), w, h, { focus: 11, blur: 1.1, keep: 0.12 });
};

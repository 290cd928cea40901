// The cables have a bow now.
import { K, THREE, addMesh, baby, bake, blanket, camera, ell, lamp, place, render, ward } from "../kit/stage.js";

export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.65], k: 0.85 });
  ward({ sheet: "#e6dccb" });
  baby(place(-0.1, 0.0, 0, 0.05, 0, 0.07), 1, {
    mood: "asleep",
    mouth: [0.085, 0.075],
    hat: "#7d3f5c",
    hat2: "#9a5a74",
    pom: "#7fa06a",
    suit: "#f4ead6",
    la: [
      [0.72, -0.6, 0.1],
      [0.92, -0.02, 0.2],
    ],
    ra: [
      [-0.72, -0.6, 0.1],
      [-0.92, -0.02, 0.2],
    ],
  });
  blanket("#2f7f82", -1.25);
  // the cables, retired: a coil tied with a bow
  const cx = 1.72,
    cy = -0.72;
  // Six separate rings pass for one coil. Radius and colour both repeat every three, while
  // position and tilt drift with i, so the loops look loosely wound.
  for (let i = 0; i < 6; i++) {
    const t = addMesh(new THREE.TorusGeometry(0.36 + 0.018 * (i % 3), 0.028, 10, 60), ["#c9573a", "#f2e4c8", "#8fb7b4"][i % 3], {
      char: 1,
    });
    t.position.set(cx + 0.02 * (i % 2), cy + 0.015 * i, -0.44 + i * 0.04);
    // In the default XYZ order the z turn acts first, about the ring's own axis, so the visible
    // tilt comes from x and y.
    t.rotation.set(0.05 * i, 0.04 * i, i);
  }
  // q flips the offset and the slant together, which mirrors the loop. The corners enclose both
  // sides, so they don't depend on q.
  for (const q of [1, -1])
    K.blob(
      ell([cx + q * 0.17, cy + 0.4, -0.1], [0.17, 0.09, 0.07], q * 0.35),
      [cx - 0.5, cy + 0.1, -0.3],
      [cx + 0.5, cy + 0.7, 0.1],
      0.02,
      "#d9a548",
      { char: 1 },
    );
  // The loops reach in to about cx, and the knot covers the place where they meet.
  K.blob(ell([cx, cy + 0.4, -0.06], [0.06, 0.07, 0.07]), [cx - 0.1, cy + 0.3, -0.2], [cx + 0.1, cy + 0.5, 0.1], 0.015, "#d9a548", {
    char: 1,
  });
  bake();
  return render(camera(w, h, 28.5, [0.3, -0.3, 5.8], [0.38, -0.25, 0], 0.04), w, h, { focus: 5.4, blur: 0.7, keep: 0.15 });
};

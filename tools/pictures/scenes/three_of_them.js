// The drawing of day 1, as a photograph.
import { P, THREE, addMesh, bake, bokeh, box, camera, family, lamp, light, maker, place, render } from "../kit/stage.js";

/**
 * Puts a dark ward behind the group: wall, window, and a small green lamp. Then family() supplies
 * the figures, and two coloured lights follow, a warm one in front and a green one from the lamp's
 * side.
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.5, 0.75], k: 0.72, s: 0.42, bg: "#1d363d" });
  // four in the morning on the ward
  box(8, 5, 0.1, 0, 2, -1.7, "#3c6064", { seg: 0.12 });
  box(8, 1.0, 0.06, 0, 0.5, -1.63, "#4f7376", { seg: 0.2 });
  P.pane(1.0, 1.3, -1.02, 1.85, -1.62, "#1b3440", { emi: 0.9 });
  for (const q of [-1, 1]) box(0.06, 1.42, 0.06, -1.02 + q * 0.53, 1.85, -1.6, "#cfd6c6");
  box(1.1, 0.06, 0.06, -1.02, 1.85, -1.6, "#cfd6c6");
  // The last entry is the green lamp's halo, at the same x and y as the little sphere below and
  // 0.1 in front of it. Move them together.
  bokeh([
    [-1.25, 1.6, -1.4, 0.35, "255,190,110", 0.8],
    [-0.85, 1.5, -1.4, 0.28, "255,170,90", 0.7],
    [-0.75, 1.95, -1.4, 0.2, "255,200,140", 0.5],
    [0.93, 1.35, -1.4, 1.1, "70,230,130", 0.55],
  ]);
  const l = addMesh(new THREE.SphereGeometry(0.055, 20, 14), "#35d06a", { emi: 1 });
  l.position.set(0.93, 1.35, -1.5);
  box(0.42, 0.6, 0.1, 0.93, 1.45, -1.58, "#26383b", { r: 0.04 });
  family();
  // This small strip is fixed in scene coordinates, and family() is given no position to share
  // with it. If the figures move, it stays behind.
  const k = maker(place(0.212, 1.494, 0.172, -0.35, 0.1, 0.3));
  k.B(0.05, 0.018, 0.008, 0, 0, 0, "#f3dcc0", { r: 0.004, noocc: 1 });
  light(0, -1.2, 2.2, 1.5, 4, "#ffc193", 0.7);
  light(1, 1.2, 1.3, -0.4, 1.8, "#5fe59a", 0.9);
  bake({ ao: 1 });
  return render(camera(w, h, 16.2, [0.03, 1.5, 4.6], [0.02, 1.335, 0], 0.035), w, h, { focus: 4.5, blur: 1.4, keep: 0.05 });
};

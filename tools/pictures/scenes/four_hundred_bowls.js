// Swann among his bowls.
import { FOLD, K, P, THREE, addMesh, bake, box, camera, ell, lamp, light, pane4, person, place, render } from "../kit/stage.js";

/**
 * Builds the room, then eleven rising shelves of bowls from front to back, then Swann among them,
 * and last the window and lights. Everything has to be added before bake.
 */
export default async (w, h) => {
  lamp({ L: [0.4, 0.62, 0.62], k: 0.85, key: "#ffeacc", sky: "#b9c9d4", s: 0.62, gnd: "#5a5060", bg: "#24333c" });
  // The seed comes before the P.rnd draws that choose the stacked bowls. A draw added in between
  // would change which ones appear.
  P.seed(4);
  box(16, 0.1, 16, 0, -0.05, -4, "#5f5a58", { seg: 0.25 });
  box(16, 5, 0.15, 0, 2.5, -8.4, "#44535c", { seg: 0.3 });
  // his bowls stand there like four hundred moons
  const prof = [
    [0, 0.0],
    [0.07, 0],
    [0.076, 0.016],
    [0.12, 0.06],
    [0.155, 0.115],
    [0.165, 0.135],
    [0.158, 0.139],
    [0.148, 0.12],
    [0.112, 0.07],
    [0.06, 0.03],
    [0, 0.026],
  ].map((p) => new THREE.Vector2(...p));
  // Spins prof round the upright axis. The profile climbs the outside to the lip and returns down
  // the inside, starting and ending at radius 0, so the bowl has a real wall and no hole. Distant
  // bowls get 22 segments instead of 40.
  const put = (x, y, z, far) => {
    const g = new THREE.LatheGeometry(prof, far ? 22 : 40);
    g.translate(x, y, z);
    addMesh(g, "#fffcf2", { char: 1, gloss: 0.3, seam: 1 });
    K.addOcc(ell([x, y + 0.05, z], [0.13, 0.05, 0.13]), [x, y + 0.05, z], 0.15);
  };
  for (let r = 0; r < 11; r++) {
    // Each shelf is further back and higher: row 0 is at z 0.95 and height 0.5, row 10 at z -7.25
    // and height 2.2.
    const z = 0.95 - r * 0.82,
      y = 0.5 + r * 0.17;
    box(9, 0.05, 0.6, 0, y - 0.03, z, "#8a6a55", { r: 0.01, seg: 0.1 });
    box(9, y, 0.04, 0, y / 2 - 0.05, z - 0.26, "#6b5144", { r: 0.01, seg: 0.4 });
    const n = r < 4 ? 9 : 13,
      sp = r < 4 ? 0.42 : 0.44;
    for (let i = 0; i < n; i++) put((i - (n - 1) / 2) * sp + (r % 2) * 0.1, y, z + 0.04, r > 3);
    // Second-layer bowls sit over the gaps. With nine below, the first one lands at -1.47, midway
    // between -1.68 and -1.26.
    if (r < 4) for (let i = 0; i < n - 1; i++) if (P.rnd() < 0.4) put((i - (n - 2) / 2) * sp + (r % 2) * 0.1, y + 0.1, z + 0.02, r > 1);
  }
  // nobody to soup
  person("swann", {
    pos: [0.28, 0.35, -1.35],
    yaw: -0.05,
    q: 0.011,
    hq: 0.0085,
    top: { c: "#66747a", apron: "#c9b08a" },
    face: { smile: 0.2, open: 0.55, brow: -0.6, gaze: [0, -0.4] },
    pose: { ...FOLD, hp: 0.16 },
  });
  pane4(place(2.6, 3.1, -8.25), 1, 1.7, 1.9, "#ffe0b0", { emi: 1 });
  light(0, 2.2, 3.2, -5.5, 7, "#ffd7a0", 1.4);
  light(1, -0.3, 2.4, 1.2, 4, "#ffe6c4", 1.0);
  light(2, 0, 3.2, -3, 5, "#ffe0b8", 0.9);
  bake();
  return render(camera(w, h, 36, [0.1, 1.95, 3.55], [0.05, 1.02, -1.4], -0.02), w, h, { focus: 3.6, blur: 0.35, keep: 0.28 });
};

// Wet, thin, and waiting.
import {
  K,
  P,
  S,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cat,
  cyl,
  ell,
  hex,
  lamp,
  light,
  maker,
  place,
  rbox,
  render,
  smin,
  torus,
  tube,
} from "../kit/stage.js";

const { PI, abs, cos, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.4, 0.7, 0.6], k: 0.66, s: 0.46, bg: "#2a3f45" });
  for (let i = 0; i < 8; i++)
    for (let j = 0; j < 6; j++)
      box(2.46, 0.2, 2.46, -8.75 + i * 2.5, -0.1, -5 + j * 2.5, (i + j) % 2 ? "#8f9d95" : "#5f7376", { r: 0.03, seg: 0.25 });
  box(30, 14, 0.4, 0, 6, -5.6, "#8a6a5a", { seg: 0.4 });
  // Each bar is 1.15 further right and 0.8 lower than the last, which nearly follows the
  // handrail's fall of 5.1 over 7.1, so the tops stay along it.
  for (let i = 0; i < 6; i++) cyl(0.12, 0.12, 7, 3.2 + i * 1.15, 2.6 - i * 0.8, -4.6, "#2f4449");
  tube(
    [
      [2.4, 7.0, -4.6],
      [9.5, 1.9, -4.6],
    ],
    0.22,
    "#6b4030",
  );
  // The product of two sines raises and lowers the surface by up to 0.035, like a weave, around a
  // flat top at 0.3.
  K.blob(
    (x, y, z) => rbox([0, 0.14, 0.6], [3.3, 0.16, 2.0], 0.1)(x, y, z) - 0.035 * sin(x * 19) * sin(z * 21),
    [-3.5, -0.1, -1.6],
    [3.5, 0.45, 2.8],
    0.045,
    "#b0834e",
    { char: 1, cf: 0 },
  );
  {
    // This takes the newest child of the scene to be the mat, so it has to run right after the
    // blob above. Any mesh added in between would be painted instead.
    const m = S.children[S.children.length - 1],
      p = m.geometry.attributes.position.array,
      c = m.geometry.attributes.color.array,
      q = hex("#7a4f30");
    // Positions and colours both hold three numbers per vertex, so one index serves both. The
    // border is the outer 14 percent of each half size: x = 3.0 gives 0.91 and turns dark, x = 2.0
    // gives 0.61 and keeps its colour.
    for (let i = 0; i < p.length; i += 3)
      if (max(abs(p[i]) / 3.3, abs(p[i + 2] - 0.6) / 2.0) > 0.86) {
        c[i] = q[0];
        c[i + 1] = q[1];
        c[i + 2] = q[2];
      }
  }
  // ten minutes late, says her face
  const M = place(0, 0.28, 0.55, 0.0, 0, 0, 1.12);
  cat(M, 1.12, { hr: 0.08, hp: 0.06 });
  const k = maker(M, 1.12);
  // Collar and tag are placed in the cat's own coordinates through M, so they follow when she is
  // moved or resized.
  k.A(torus([0, 1.98, 0.11], 0.265, 0.055, 0.15), [-0.4, 1.8, -0.25], [0.4, 2.15, 0.45], 0.02, "#c9573a");
  k.C(0.16, 0.16, 0.035, 0.02, 1.76, 0.42, "#e0b04e", { rx: PI / 2 - 0.1, gloss: 0.8 });
  // she has brought the weather
  K.blob(
    smin(0.3, ell([0.3, 0.02, 2.9], [1.7, 0.06, 0.5]), ell([-0.9, 0.02, 2.7], [0.9, 0.05, 0.35]), ell([1.9, 0.02, 2.2], [0.6, 0.05, 0.5])),
    [-2.6, -0.05, 1.6],
    [2.9, 0.15, 3.6],
    0.045,
    "#5f8288",
    { char: 1, gloss: 1.4 },
  );
  P.seed(5);
  // Drops scatter in a ring from 0.6 to 2.5, stretched to 3.25 by 2.0 at most, so their centres
  // stay on a mat that reaches 3.3 by 2.0.
  for (let i = 0; i < 34; i++) {
    const a = P.rnd() * 6.28,
      q = 0.6 + P.rnd() * 1.9,
      r = 0.04 + P.rnd() * 0.06;
    const d = addMesh(new THREE.SphereGeometry(r, 12, 8), "#a9cdd2", { char: 1, gloss: 1.5, nobake: 1 });
    // Squashed to half height, the spheres read as drops lying on the mat; the four below are
    // stretched instead, as drips running down her.
    d.scale.y = 0.5;
    d.position.set(cos(a) * q * 1.3, 0.32, 0.6 + sin(a) * q * 0.8);
  }
  for (const [x, y, z] of [
    [0.47, 0.62, 0.9],
    [-0.5, 1.35, 0.35],
    [0.2, 3.05, 0.55],
    [-0.38, 2.35, 0.6],
  ]) {
    const d = addMesh(new THREE.SphereGeometry(0.05, 12, 10), "#bfe0e4", { char: 1, gloss: 1.5, nobake: 1 });
    d.scale.y = 1.5;
    d.position.set(x, y, z);
  }
  // the door frame, and the warm kitchen behind whoever is looking
  box(0.5, 12, 0.6, -4.6, 5, 2.4, "#efe0c6", { r: 0.06, seg: 0.4 });
  // The warm light stands at z = 6.5, between the cat and the camera at 10.4, so it falls on the
  // side of her we see.
  light(0, -0.5, 3.5, 6.5, 9, "#ffc27a", 1.7);
  bake();
  return render(camera(w, h, 28, [-0.3, 5.2, 10.4], [0.0, 1.62, 0.4], -0.03), w, h, { focus: 11, blur: 1.2, keep: 0.1 });
};

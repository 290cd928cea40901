// All there.
import { K, THREE, bake, box, camera, lamp, light, mix, place, planks, rbox, render, scissors, star } from "../kit/stage.js";

const { PI, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.7, 0.45], k: 0.74, s: 0.46, bg: "#27434a" });
  planks(0, "#a9795a", 2.7, 9, 20, 0.12);
  // number one: his own box
  const C = "#c2925c";
  // Each row is x, z, width, depth. The side walls' inner faces are at 6.45 and the lining reaches
  // 6.4, so it fits between them.
  for (const [x, z, a, b] of [
    [-6.6, 0, 0.3, 9.4],
    [6.6, 0, 0.3, 9.4],
    [0, -4.6, 13.4, 0.3],
    [0, 4.6, 13.4, 0.3],
  ])
    box(a, 1.7, b, x, 0.8, z, C, { r: 0.05, seg: 0.16 });
  for (const q of [-1, 1]) box(2.6, 0.15, 9.2, q * 7.9, 1.75, 0, mix(C, 0.08, "#ffffff"), { rz: q * 0.18, r: 0.05, seg: 0.3 });
  // The lining's flat top would be at 0.55 and the ripples add up to 0.08, so its crests stay
  // under the scissors' base height of 0.72.
  K.blob(
    (x, y, z) => rbox([0, 0.25, 0], [6.4, 0.3, 4.4], 0.12)(x, y, z) - 0.06 * sin(x * 1.1 + z * 0.5) * sin(z * 1.2) - 0.02 * sin(x * 4),
    [-6.6, -0.1, -4.6],
    [6.6, 0.85, 4.6],
    0.085,
    "#5b2440",
    { char: 1 },
  );
  // the sixth are a bit more worn; the seventh are the thinnest
  for (let i = 0; i < 7; i++) {
    // Seven sizes for seven pairs, 1.75 apart from -5.25 to 5.25 and so centred in the box. Every
    // list indexed by i needs an entry for each pair.
    const s = [1.62, 1.45, 1.55, 1.36, 1.5, 1.46, 1.62][i],
      x = -5.25 + i * 1.75;
    const M = place(x, 0.72, 0.55 + 0.12 * sin(i * 2), 0, -PI / 2 + 0.02, i % 2 ? 0.03 : -0.03, s);
    // Multiplying on the right narrows the scissors along their own x before they are laid down
    // and turned; the seventh gets 0.56 instead of 0.74.
    M.multiply(new THREE.Matrix4().makeScale(i === 6 ? 0.56 : 0.74, 1, 1));
    scissors(M, s, {
      open: 0.0,
      c: i === 5 ? "#a3a59c" : i === 6 ? "#eef2ea" : "#cfd5cc",
      grip: ["#2a2422", "#b98a35", "#cfd5cc", "#7a3f2a", "#cfd5cc", "#8f9188", "#e0b04e"][i],
    });
  }
  star(5.3, 1.2, -1.6, 1.3);
  light(0, -4, 6, 5, 13, "#ffc27a", 0.8);
  light(1, 3, 6, -3, 11, "#fff0d8", 0.8);
  bake();
  return render(camera(w, h, 29, [0.2, 20.5, 7.2], [0.1, 0.2, 0.15], 0.02), w, h, { focus: 21.4, blur: 1, keep: 0.1 });
};

// Lamb carries a piano downstairs; his shoes ride on it.
import {
  CAST,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cyl,
  glow,
  huge,
  lamp,
  light,
  palm,
  piano,
  place,
  render,
  setc,
  shoe,
  tube,
} from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.35, 0.75, 0.55], k: 0.42, key: "#cfe0ff", sky: "#5f86a0", s: 0.56, gnd: "#3a3a55", r: 1.6, bg: "#14252d" });
  setc("rim", "#8fb4d9", 1.2);
  // Each step rises 0.18 and goes back 0.32. The treads are 0.34 deep, so neighbours overlap by
  // 0.02 and no gap shows between them.
  for (let i = 0; i < 12; i++)
    box(3.4, 0.18, 0.34, 0, -0.09 + (i - 3) * 0.18, 0.95 - i * 0.32, i % 2 ? "#6f7f86" : "#667680", { r: 0.02, seg: 0.1 });
  box(0.2, 9, 9, -1.8, 3, -1, "#4a6a78", { seg: 0.25 });
  box(0.2, 9, 9, 1.8, 3, -1, "#4a6a78", { seg: 0.25 });
  box(5, 9, 0.2, 0, 3, -3.4, "#44626f", { seg: 0.25 });
  const wn = addMesh(new THREE.CircleGeometry(0.5, 50), "#eaf2ff", { emi: 1 });
  // The round window glows by itself, just in front of the back wall's face at -3.3, and the halo
  // lies a little nearer still.
  wn.position.set(-1.15, 3.2, -3.25);
  glow(-1.15, 3.2, -3.1, 3.2, "190,215,255", 0.6);
  for (const q of [-1, 1]) {
    tube(
      [
        [q * 1.5, 0.6, 1.2],
        [q * 1.5, 2.7, -2.6],
      ],
      0.04,
      "#8a5c45",
    );
    // The balusters climb 0.27 for every 0.48 of depth, nearly the slope of the rail above and the
    // same as the steps. Change one and the others need to follow.
    for (let i = 0; i < 8; i++) cyl(0.016, 0.016, 0.85, q * 1.5, 0.32 + i * 0.27, 1.0 - i * 0.48, "#3a4548");
  }
  // four floors, at night, on his own
  const y = 0.36;
  // Lamb, the piano, the loose hands and the shoes all take their height from y, so raising it
  // lifts the whole load.
  const c = huge("lamb", {
    pos: [0, y, -0.12],
    yaw: 0,
    top: { c: "#33587a", collar: "#4f7a9a" },
    pants: "#5b4a3f",
    shoes: "#c9573a",
    sole: "#c9573a",
    face: { smile: 0.15, open: 0.95, brow: -0.7, gaze: [0.35, 0.1], by: 0.004 },
    pose: {
      hp: 0.02,
      la: [
        [0.55, -0.85, 0.35],
        [-0.05, 0.1, 1],
      ],
      ra: [
        [-0.55, -0.85, 0.35],
        [0.05, 0.1, 1],
      ],
      ll: [
        [0.1, -1, 0.12],
        [0.02, -1, -0.04],
      ],
    },
  });
  // The piano leans by 0.045, and the shoes on top are given the same lean so that they seem to
  // rest on it.
  piano(place(0, y + 0.62, 0.42, 0, 0.03, 0.045, 0.98), 0.98, { c: "#6b2f22" });
  // A separate pair of hands at the piano's sides, a little below its origin. The sign of q
  // mirrors position and turn, and flip is set for just one of them. Their skin comes from Lamb's
  // cast entry, so they match his body.
  for (const q of [-1, 1])
    palm(place(q * 0.5, y + 0.585, 0.42, PI + q * 0.15, -PI / 2, 0, 0.17), 0.17, {
      skin: CAST.lamb.skin,
      curl: [0.5, 0.5, 0.5, 0.5],
      thumb: 0.1,
      flip: q > 0,
      q: 0.035,
    });
  // he has taken off his shoes; they ride on top
  for (const q of [0, 1]) shoe(place(0.36 + q * 0.17, y + 1.9, 0.36, 0.25, 0, 0.045, 0.125), 0.125, "boot", "#5b3a2a", { q: 0.04 });
  // A cool light on the left and a warm one on the right, so the two sides of the load differ in
  // colour.
  light(0, -0.9, 3.2, 0.6, 5, "#cfe0ff", 0.9);
  light(1, 1.0, 2.2, 2.6, 4, "#ffd2a0", 0.8);
  bake();
  return render(camera(w, h, 36, [0.2, 1.75, 4.5], [0.02, 1.3, 0], 0.03), w, h, { focus: 4.2, blur: 0.5, keep: 0.2 });
};

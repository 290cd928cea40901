// A wardrobe with stairs and its own weather.
import {
  K,
  P,
  THREE,
  U,
  addMesh,
  bake,
  box,
  camera,
  coat,
  cyl,
  ell,
  glow,
  lamp,
  light,
  person,
  place,
  render,
  setc,
  smin,
} from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.3, 0.7, 0.6], k: 0.52, s: 0.45, gnd: "#6a4a44", bg: "#2a2f3a" });
  // The coats and the rain draw from the same run of numbers, so a change to the coats also moves
  // the drops.
  P.seed(8);
  U.fd.value = 0.03;
  U.fs.value = 6;
  setc("fog", "#8a6a5a", 0.6);
  for (let i = 0; i < 18; i++) box(0.9, 0.1, 16, -7.6 + i * 0.9, -0.05, -4, i % 2 ? "#7a4a38" : "#70432f", { seg: 0.25, r: 0.01 });
  box(12, 9, 0.2, 0, 4.5, -9.5, "#6b3d4a", { seg: 0.3 });
  // the double door is the frame
  for (const s of [-1, 1]) {
    // s mirrors place and turn, so the two leaves stand open at the same angle.
    box(0.9, 6.2, 0.18, s * 2.65, 2.6, 1.1, "#5b3423", { r: 0.03, seg: 0.4, ry: s * 0.55 });
    for (const y of [1.2, 3.4]) box(0.55, 1.7, 0.06, s * 2.63, y, 1.21, "#6b4030", { r: 0.02, ry: s * 0.55 });
    const k = addMesh(new THREE.SphereGeometry(0.06, 16, 12), "#d9a548", { char: 1, gloss: 0.8 });
    k.position.set(s * 2.32, 1.75, 1.05);
  }
  // coats on two floors
  const C = ["#2a2f33", "#33435a", "#5b3a2a", "#7d3f5c", "#2f5660", "#6b5a45", "#8a7458", "#3a3a3a", "#b8402e", "#4a5a3a", "#d9a548"];
  // Two sides, two floors and 24 coats on each rail, 96 in all.
  for (const s of [-1, 1])
    for (let f = 0; f < 2; f++) {
      const y = 1.75 + f * 2.55;
      box(0.06, 0.06, 9, s * 2.55, y + 0.1, -4.2, "#d9a548", { gloss: 0.7, seg: 1 });
      for (let i = 0; i < 24; i++) {
        // From z -0.2 back to -8.48, so the row ends just before the rail does.
        const z = -0.2 - i * 0.36;
        // Each coat hangs square to its rail, give or take 0.15. Three draws are made in order:
        // turn, colour, length. To save work, q gets coarser from the ninth coat, and the twelfth
        // and later ones are plain.
        coat(place(s * 2.55, y, z, (s * PI) / 2 + (P.rnd() - 0.5) * 0.3, 0, 0, 1.18), 1.18, C[Math.floor(P.rnd() * C.length)], {
          q: i < 8 ? 0.035 : 0.06,
          plain: i > 10,
          len: 1.0 + P.rnd() * 0.25,
        });
      }
      // Only the upper floor needs a walkway and railing. Its boards end at 2.78 and the handrail
      // starts at 3.445, so the posts, from 2.75 to 3.45, reach into both.
      if (f) {
        box(1.5, 0.12, 9.4, s * 3.1, 2.72, -4.3, "#7a4a38", { seg: 0.5 });
        for (let i = 0; i < 14; i++) cyl(0.025, 0.025, 0.7, s * 2.3, 3.1, -0.1 - i * 0.66, "#d9a548", { noocc: 1, gloss: 0.5 });
        box(0.07, 0.07, 9.2, s * 2.3, 3.48, -4.3, "#6b4030", { seg: 1 });
      }
    }
  // a staircase, a window, and its own weather
  for (let i = 0; i < 12; i++)
    box(2.0, 0.22 * (i + 1), 0.34, 0, 0.11 * (i + 1), -4.6 - i * 0.34, i % 2 ? "#8a5c45" : "#7f5340", { r: 0.015, seg: 0.5 });
  // The carpet uses the same step sizes as the stairs, which are solid blocks up to 0.22 * (i +
  // 1). The extra 0.012 leaves its underside 0.002 above each tread; the top one is at 2.64.
  for (let i = 0; i < 12; i++)
    box(0.9, 0.02, 0.35, 0, 0.22 * (i + 1) + 0.012, -4.6 - i * 0.34, "#a8402e", { r: 0.005, seg: 0.5, noocc: 1 });
  // The pane is just in front of the wall's face at -9.4, and the bars at -9.3 are in front of the
  // pane.
  P.pane(2.0, 2.6, 0, 4.9, -9.35, "#ffd79a", { emi: 0.95 });
  for (const x of [-1.05, 0, 1.05]) box(0.09, 2.75, 0.1, x, 4.9, -9.3, "#efe0c6", { noocc: 1 });
  for (const y of [3.55, 4.9, 6.25]) box(2.2, 0.09, 0.1, 0, y, -9.3, "#efe0c6", { noocc: 1 });
  glow(0, 4.9, -9, 7, "255,200,130", 0.5);
  // Four ellipsoids blended over 0.2, so they read as one cloud. Its lowest point is at about
  // 3.32.
  K.blob(
    smin(
      0.2,
      ell([-0.35, 3.62, -3.2], [0.6, 0.3, 0.4]),
      ell([0.2, 3.75, -3.2], [0.5, 0.36, 0.4]),
      ell([0.65, 3.58, -3.2], [0.4, 0.24, 0.35]),
      ell([-0.85, 3.55, -3.2], [0.32, 0.2, 0.3]),
    ),
    [-1.4, 3.1, -3.8],
    [1.3, 4.3, -2.6],
    0.05,
    "#cfd9de",
    { char: 1 },
  );
  // The drops stay within the cloud's width and depth. Their centres are between 1.5 and 3.2, so
  // even the highest ends at about 3.28, just under the cloud.
  for (let i = 0; i < 26; i++) {
    const x = -0.9 + P.rnd() * 1.6,
      y = 1.5 + P.rnd() * 1.7;
    const d = addMesh(new THREE.CylinderGeometry(0.008, 0.012, 0.15, 6), "#a9d4e0", { emi: 0.8 });
    d.position.set(x, y, -3.2 + P.rnd() * 0.4 - 0.2);
    // Each drop leans around its own middle, so its place doesn't change.
    d.rotation.z = 0.12;
  }
  // the secretary of a dead man; and an umbrella, just in case
  person(
    {
      skin: "#b07a52",
      hair: { type: "quiff", c: "#8f9494" },
      top: { type: "suit", c: "#2f3a3f", open: 0.03, inner: "#f3ead9", collar: "#3a474c", tie: "#1d2426" },
      pants: "#2f3a3f",
      shoes: "#1d1a18",
    },
    {
      pos: [-1.05, 0, -0.35],
      yaw: 0.45,
      q: 0.011,
      hq: 0.008,
      face: { smile: 0.1, open: 0.5 },
      pose: {
        la: [
          [0.3, -0.8, 0.3],
          [0.6, 0.2, 0.8],
        ],
        ra: [
          [-0.12, -1, -0.1],
          [0.1, -1, 0.05],
        ],
      },
    },
  );
  light(0, 0, 4.5, -2.5, 7, "#ffc98a", 1.2);
  light(1, 0, 4, -7, 7, "#ffc98a", 1.1);
  light(2, 0, 2.5, 1.8, 5, "#ffc98a", 0.8);
  bake({ ao: 0.9 });
  // The camera stands outside at z 4.4 and looks in between the doors at z 1.1. Focus 5 is about
  // the distance to the figure, so he's sharp and the stairs go soft.
  return render(camera(w, h, 47, [0.1, 1.75, 4.4], [0, 2.25, -4], -0.02), w, h, { focus: 5, blur: 0.25, keep: 0.3 });
};

// A whole house throws confetti at night.
import { CHEER, P, THREE, addMesh, bake, box, broom, camera, extra, light, maker, person, place, render } from "../kit/stage.js";
import { night } from "../parts/night.js";

const { PI } = Math;

export default async (w, h) => {
  night({
    k: 0.38,
    s: 0.52,
    stops: [
      [-0.05, "#4f5d70"],
      [0.2, "#2a3f54"],
      [0.5, "#14222f"],
    ],
  });
  // One seed serves the windows, then the falling confetti, then the pieces on the ground. Each of
  // the 80 windows takes a draw first, so adding a window changes where all the confetti lands.
  P.seed(12);
  box(8, 0.1, 40, 0, -0.05, -12, "#5d6670", { seg: 0.35 });
  for (const s of [-1, 1]) box(1.6, 0.14, 40, s * 3.0, 0.02, -12, "#7d8284", { seg: 0.5 });
  const C = ["#a5654a", "#5f8f8a", "#b3906a", "#7a6a82"];
  // Here s is the side of the street, -1 or 1, and n says who stands there: a number for an extra,
  // a name for a known person, null for an empty balcony. With anyone on it, o must be given,
  // since o.q is read without a check.
  const balc = (s, y, z, n, o) => {
    const k = maker(place(s * 3.55, y, z));
    k.B(0.85, 0.09, 1.9, 0, 0, 0, "#cfc6b4", { r: 0.015, seg: 0.4 });
    // The minus before s puts the railing on the street side, whichever side the house is on.
    for (let i = 0; i < 9; i++) k.C(0.012, 0.012, 0.62, -s * 0.4, 0.33, -0.9 + i * 0.225, "#26343a", { noocc: 1, n: 8 });
    k.B(0.04, 0.04, 1.9, -s * 0.4, 0.66, 0, "#26343a", { r: 0.01, noocc: 1 });
    if (n != null) {
      // A yaw of PI / 2 would face straight across the street. Stopping 0.5 short turns people
      // partly towards the camera.
      const p = {
        pos: [s * 3.5, y + 0.03, z + (o?.dz || 0)],
        yaw: -s * (PI / 2 - 0.5),
        q: o.q,
        hq: o.q * 0.7,
        face: { smile: 1.3, talk: 1.6, wide: 1.3, open: 0.8, gaze: [0, -0.1] },
        pose: { ...CHEER, hp: 0.1 },
      };
      typeof n === "number"
        ? extra(n, { ...p, top: { type: "shirt", c: ["#a9c9cc", "#e3a0a0", "#d9c9a0", "#b0c4a0"][n % 4], collar: "#f3ead9" }, beanie: 0 })
        : person(n, p);
    }
  };
  for (const s of [-1, 1])
    for (let b = 0; b < 5; b++) {
      const z = -1.3 - b * 4.2;
      // The houses opposite start two colours further on, so no house faces one of its own colour.
      box(2.4, 11, 4.1, s * 5.1, 5.4, z, C[(b + (s > 0 ? 2 : 0)) % 4], { seg: 0.4 });
      for (let f = 0; f < 4; f++)
        for (const q of [-1, 1]) {
          const y = 1.45 + f * 2.35;
          // The wall's face is at 3.9 and the pane at 3.89, so the glass sits just in front of it.
          P.pane(0.85, 1.35, s * 3.89, y + 0.75, z + q * 1.02, P.rnd() < 0.55 ? "#ffd08a" : "#3a5466", { emi: 0.85 }).rotation.y =
            (-s * PI) / 2;
        }
    }
  const who = [
    ["bea", -1, 1.15, 0.1],
    ["dez", 1, 1.15, 0.25],
    ["pim", -1, 3.5, 0.0],
    ["juno", 1, 3.5, 0.0],
  ];
  // The four named people take the two lower balconies of the nearest house on each side, at
  // heights 1.15 and 3.5.
  who.forEach(([n, s, y, dz]) => balc(s, y, -0.75, n, { q: 0.0115, dz }));
  let n = 1;
  for (const s of [-1, 1])
    for (let b = 0; b < 4; b++)
      for (let f = 0; f < 3; f++) {
        // Those four places are already taken. The twenty left over go to extras.
        if (b === 0 && f < 2) continue;
        // A larger q is used the further back the house is, from 0.016 at the nearest to 0.034
        // from the third on.
        balc(s, 1.15 + f * 2.35, -0.75 - b * 4.2, n * 3 + 1, { q: b < 1 ? 0.016 : b < 2 ? 0.022 : 0.034 });
        n++;
      }
  // it comes down very slowly: red, and green, and gold
  const g = new THREE.PlaneGeometry(0.075, 0.05);
  // Multiplying two draws bunches the pieces near the camera: z runs from 2.3 back to -14.7, but
  // the average is only about -2.
  for (let i = 0; i < 900; i++) {
    const z = 2.3 - P.rnd() * P.rnd() * 17,
      x = (P.rnd() - 0.5) * 6,
      y = P.rnd() * 7.5;
    const d = addMesh(g.clone(), ["#ff5a48", "#ffcf4a", "#58d08a", "#ffe9b0", "#ff9ab0"][i % 5], { emi: 0.9 });
    d.position.set(x, y, z);
    d.rotation.set(P.rnd() * 3, P.rnd() * 3, P.rnd() * 3);
  }
  for (let i = 0; i < 420; i++) {
    const d = addMesh(g.clone(), ["#d8432f", "#e0a92e", "#3fae6c", "#e9d9a0", "#d97f92"][i % 5], { emi: 0.55 });
    // The small random height keeps overlapping pieces from lying in exactly the same plane, where
    // they would flicker through each other.
    d.position.set((P.rnd() - 0.5) * 5.4, 0.02 + P.rnd() * 0.01, 2.2 - P.rnd() * 11);
    d.rotation.set(-PI / 2, 0, P.rnd() * 3);
  }
  // and then, at the bottom of the street, it sounds like something else
  P.lamp(-1.9, -7.6, 3);
  const t = person("toby", {
    pos: [0.1, 0, -7.2],
    yaw: 0.15,
    q: 0.014,
    hq: 0.01,
    scale: 0.93,
    face: { smile: 0.1, open: 1, brow: -1, gaze: [0, 0.5] },
    pose: {
      hp: -0.25,
      la: [
        [0.2, -0.8, 0.5],
        [-0.2, -0.5, 0.8],
      ],
      ra: [
        [-0.2, -0.9, 0.4],
        [0.2, -0.2, 0.9],
      ],
    },
  });
  broom(place(0.12, 0, -6.75, 0.2, 0.1, 0.1), 1);
  light(0, -2.6, 3.2, 0.3, 4.5, "#ffc98a", 1.5);
  light(1, 2.6, 3.2, 0.3, 4.5, "#ffc98a", 1.5);
  // The third light hangs at z = -6.8, over the sweeper at -7.2, so he can be seen at the far end
  // of the street.
  light(2, 0, 3, -6.8, 5, "#ffc98a", 1.7);
  bake({ ao: 0.9 });
  return render(camera(w, h, 48, [0.1, 1.75, 4.6], [0, 2.35, -4], 0.02), w, h, { focus: 6, blur: 0.2, keep: 0.4, bloom: 0.4 });
};

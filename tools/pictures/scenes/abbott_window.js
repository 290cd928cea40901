// Supper at the Abbotts', seen from the street.
import {
  K,
  SIT,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cyl,
  dish,
  door,
  ell,
  glow,
  lamp,
  light,
  makeChar,
  maker,
  mix,
  place,
  rcyl,
  render,
  sky,
  steam,
  table,
} from "../kit/stage.js";

export default async (w, h) => {
  lamp({ L: [-0.35, 0.75, 0.55], k: 0.34, key: "#cfdcff", sky: "#5f7f96", s: 0.5, gnd: "#3f3f55", bg: "#16262f" });
  sky([
    [-0.05, "#4a5568"],
    [0.2, "#25384a"],
    [0.5, "#14222d"],
  ]);
  box(20, 0.1, 10, 0, -0.05, 2, "#5f6870", { seg: 0.3 });
  // from a car that's been standing there for four hours
  const W = "#a5654a";
  // Four slabs leave a window opening from x -1.6 to 1.6 and y 0.87 to 2.95.
  for (const [x, y, a, b] of [
    [-2.65, 2.3, 2.1, 4.8],
    [2.55, 2.3, 1.9, 4.8],
    [0, 3.85, 3.4, 1.8],
    [0, 0.42, 3.4, 0.9],
  ])
    box(a, b, 0.3, x, y, 0, W, { seg: 0.16 });
  // Odd rows shift by 0.36, half the column step of 0.72, so the joints are staggered.
  for (let r = 0; r < 20; r++)
    for (let i = 0; i < 10; i++) {
      const x = -3.5 + i * 0.72 + (r % 2) * 0.36,
        y = 0.2 + r * 0.24;
      // The limits are a little wider than the opening, because x is the middle of a brick that is
      // 0.6 long.
      if (x > -1.75 && x < 1.75 && y > 0.8 && y < 3) continue;
      // Draws two bricks in five, in a pattern that needs no random numbers. In row 0, brick 0
      // gives 0 and is drawn, while brick 1 gives 3 and isn't.
      if ((i * 3 + r * 7) % 5 < 2) box(0.6, 0.17, 0.03, x, y, 0.16, mix(W, 0.12), { r: 0.015, noocc: 1, seg: 1 });
    }
  door(place(2.55, 0, 0.17), 1, "#2f7a52", "");
  // one can see right in
  box(4.4, 0.1, 2.6, 0, 0.82, -1.35, "#a9795a", { seg: 0.2 });
  // The room is a shell of floor, back, sides and ceiling, left open towards the street.
  box(4.4, 2.6, 0.1, 0, 2.1, -2.5, "#f0c26a", { seg: 0.12 });
  for (const q of [-1, 1]) box(0.1, 2.6, 2.6, q * 1.85, 2.1, -1.35, "#e3b35c", { seg: 0.2 });
  box(4.4, 0.1, 2.6, 0, 3.05, -1.35, "#f7e3b8", { seg: 0.2 });
  for (const [x, y, a, b] of [
    [0, 3.0, 3.5, 0.09],
    [0, 0.92, 3.6, 0.12],
    [-1.7, 1.95, 0.09, 2.1],
    [1.7, 1.95, 0.09, 2.1],
    [0, 1.95, 0.06, 2.1],
  ])
    box(a, b, 0.2, x, y, 0.1, "#f3ead9", { r: 0.015 });
  // This is the top of the room's floor, 0.82 plus half its thickness of 0.1. The furniture and
  // people take their height from it.
  const T0 = 0.87;
  // The scale goes in twice, in the matrix and as its own argument, so change both together.
  table(place(0, T0, -1.0, 0, 0, 0, 0.84), 0.84, 1.9, 0.7, "#d9b98a");
  const o = { q: 0.0095, hq: 0.007 };
  makeChar({
    ...o,
    pos: [-0.92, T0, -1.15],
    scale: 0.84,
    yaw: 0.75,
    skin: "#d2a07c",
    hair: { type: "sides", c: "#5b3a26" },
    beard: "#5b3a26",
    top: { type: "shirt", c: "#4f7a9a", collar: "#6d93ad" },
    pants: "#33424c",
    face: { smile: 0.6, gaze: [0.2, 0] },
    pose: {
      ...SIT,
      la: [
        [0.35, -0.8, 0.4],
        [-0.2, 0.1, 1],
      ],
      ra: [
        [-0.35, -0.8, 0.4],
        [0.2, -0.2, 1],
      ],
    },
  });
  // These are world coordinates, not tied to the figure above. When he is moved, the ellipsoid and
  // the two corners around it have to follow.
  K.blob(ell([-0.99, T0 + 0.93, -0.88], [0.035, 0.045, 0.03]), [-1.1, T0 + 0.85, -1], [-0.9, T0 + 1.05, -0.8], 0.009, "#d2a07c", {
    char: 1,
  });
  makeChar({
    ...o,
    female: 1,
    pos: [0.72, T0, -1.55],
    scale: 0.84,
    yaw: -0.35,
    skin: "#d2a07c",
    hair: { type: "bun", c: "#7a3527" },
    top: { type: "shirt", c: "#c9573a", apron: "#f3e8d0", collar: "#d97a5c" },
    skirt: "#c9573a",
    pants: "#5d6d70",
    face: { smile: 0.6, gaze: [-0.3, -0.2] },
    pose: {
      hp: 0.1,
      ra: [
        [-0.45, -0.5, 0.6],
        [-0.2, 0.2, 1],
      ],
      la: [
        [0.25, -1, 0.1],
        [0.1, -0.6, 0.6],
      ],
    },
  });
  {
    // The spoon is placed by hand as well, so a new pose for the arm doesn't carry it along.
    const k = maker(place(0.32, T0 + 1.02, -0.9));
    k.T(
      [
        [0.05, 0.25, -0.15],
        [0, 0.08, 0],
        [-0.02, -0.05, 0.05],
      ],
      0.012,
      "#c9cfca",
      { gloss: 0.8 },
    );
    k.E(0.055, 0.035, 0.055, -0.02, -0.07, 0.06, "#c9cfca", { gloss: 0.8 });
  }
  // The extra 0.14 raises the child, at scale 0.54, towards the two adults at 0.84.
  makeChar({
    ...o,
    female: 1,
    pos: [0.05, T0 + 0.14, -1.55],
    scale: 0.54,
    head: 1.8,
    yaw: 0.05,
    skin: "#d9a884",
    hair: { type: "bob", c: "#7a3527" },
    top: { type: "shirt", c: "#d9a548", collar: "#f3ead9" },
    face: { smile: 0.2, talk: 0.7, open: 0.95, gaze: [0.3, 0.1] },
    pose: {
      ...SIT,
      ra: [
        [-0.3, -0.7, 0.5],
        [0.5, 0.9, 0.4],
      ],
      la: [
        [0.3, -0.9, 0.3],
        [-0.2, -0.3, 0.9],
      ],
    },
  });
  {
    // What stands on the table is placed from T0 + 0.62, so it follows a change of floor height.
    const k = maker(place(0, T0 + 0.62, -0.95));
    k.A(rcyl([0, 0.08, 0], 0.14, 0.08, 0.03), [-0.2, -0.02, -0.2], [0.2, 0.2, 0.2], 0.013, "#2f7f82", { gloss: 0.5 });
    steam(0, T0 + 0.85, -0.85, 0.32, 6);
  }
  for (const x of [-0.5, 0.42]) dish(place(x, T0 + 0.62, -0.85, 0, 0, 0, 0.06), 0.06);
  cyl(0.008, 0.008, 0.4, 0, 2.9, -1.2, "#33282a");
  // The lamp is made of separate pieces: cord, glowing ball, halo and light 0. Nothing links them,
  // so moving the lamp means changing each one.
  const b = addMesh(new THREE.SphereGeometry(0.11, 20, 14), "#fff0c0", { emi: 1 });
  b.position.set(0, 2.65, -1.2);
  glow(0, 2.65, -1.1, 1.7, "255,200,120", 0.7);
  light(0, 0, 2.5, -0.75, 3.6, "#ffc678", 3.0);
  // Light 1 is on the street side, at z 1.3, and reaches the front of the house, which the lamp
  // indoors is behind.
  light(1, 0, 1.7, 1.3, 3.2, "#ffb868", 1.1);
  // Comes after the last mesh and light and before render; additions to the scene belong above it.
  bake();
  return render(camera(w, h, 32, [0.35, 1.65, 5.9], [0.22, 1.78, 0], 0.03), w, h, { focus: 6.6, blur: 0.3, keep: 0.3 });
};

// One telephone, two hundred men.
import {
  FOLD,
  HOLD,
  bake,
  camera,
  cone,
  corridor,
  ell,
  huge,
  inmate,
  lamp,
  maker,
  paper,
  place,
  render,
  scrawl,
  sheet,
  slip,
  smin,
  tube,
} from "../kit/stage.js";

const { PI, cos, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.35, 0.7, 0.62], k: 0.58, s: 0.48, bg: "#2a3a40" });
  corridor({ d: 13, w: 1.6, lamps: 5, wall: "#8fa09a", floor: "#9aa09a" });
  // one telephone on the wall
  const k = maker(place(-1.5, 1.45, 0.1, PI / 2 - 0.0, 0, 0));
  k.B(0.34, 0.5, 0.12, 0, 0, 0.06, "#2a2f33", { r: 0.03, gloss: 0.5 });
  k.C(0.085, 0.085, 0.03, 0, 0.06, 0.13, "#efe3cb", { rx: PI / 2, n: 30 });
  // Nine holes from 0.5 to 4.9 radians leave a wider gap of about 1.88 before the circle closes,
  // as on a real dial.
  for (let i = 0; i < 9; i++) {
    const a = 0.5 + i * 0.55;
    k.C(0.012, 0.012, 0.01, cos(a) * 0.055, 0.06 + sin(a) * 0.055, 0.15, "#2a2422", { rx: PI / 2, noocc: 1, n: 10 });
  }
  k.B(0.1, 0.03, 0.02, 0, -0.13, 0.13, "#c9cfca", { r: 0.006 });
  tube(
    [
      [-1.32, 1.3, -0.02],
      [-1.2, 1.0, 0.1],
      [-1.0, 1.05, 0.2],
      [-0.93, 1.42, 0.12],
    ],
    0.012,
    "#1d2224",
    { n: 50 },
  );
  // the baker shouts about a bell; two hundred men have got three minutes each
  const base = (n, x, z, o) => inmate(n, { pos: [x, 0, z], ...o });
  base(9, -0.72, 0.05, {
    yaw: -0.85,
    q: 0.0095,
    hq: 0.007,
    hair: { type: "sides", c: "#8a5c3a" },
    tache2: "#8a5c3a",
    beard: 0,
    face: { smile: -0.2, talk: 2.4, wide: 1.3, open: 0.8, brow: 0.9, gaze: [-0.2, 0] },
    pose: {
      hy: -0.2,
      ra: [
        [-0.45, -0.55, 0.35],
        [0.05, 1, 0.1],
      ],
      la: [
        [0.5, -0.6, 0.5],
        [0.1, 0.6, 0.8],
      ],
    },
  });
  // The receiver has world coordinates and isn't fastened to the baker. It must stay by his head
  // and just above the cord's last point, (-0.93, 1.42, 0.12). The paper behind his ear is placed
  // in the same way.
  const rc = maker(place(-0.93, 1.55, 0.16, 0.2, 0, 0.15));
  rc.A(
    smin(
      0.02,
      cone([0, -0.09, 0], [0, 0.09, 0], 0.016, 0.016),
      ell([0.02, 0.1, 0], [0.035, 0.028, 0.028]),
      ell([0.02, -0.1, 0], [0.035, 0.028, 0.028]),
    ),
    [-0.08, -0.16, -0.06],
    [0.1, 0.16, 0.06],
    0.008,
    "#2a2f33",
    { gloss: 0.5 },
  );
  let i = 0;
  for (const [x, z] of [
    [0.0, -0.55],
    [0.35, -1.15],
    [0.55, -1.8],
    [0.5, -2.5],
    [0.3, -3.15],
    [0.1, -3.8],
    [0.1, -4.5],
    [0.3, -5.2],
    [0.5, -5.9],
    [0.4, -6.6],
    [0.2, -7.3],
    [0.1, -8.0],
  ]) {
    // The men are listed from near to far, and q gets coarser along the list: 0.0115 for the first
    // two, 0.017 for the next three, then 0.028. Keep that order, or a man close to the camera
    // gets the coarse value.
    const q = i < 2 ? 0.0115 : i < 5 ? 0.017 : 0.028;
    const o = {
      yaw: -0.25,
      q,
      hq: q * 0.7,
      face: { smile: 0.15, open: 0.75, gaze: [-0.2, 0] },
      pose: i % 2 ? FOLD : { ...HOLD, hp: 0.25 },
    };
    // The fourth man is the huge one. The others get numbers 2, 5, 8, 14 and so on up to 35, which
    // never meet the baker's 9.
    i === 3 ? huge("lamb", { ...o, pos: [x, 0, z] }) : base(i * 3 + 2, x, z, o);
    // Slips go to men 0 and 2 only. Both are even, so they have the HOLD pose and not the folded
    // arms.
    if (i < 4 && i % 2 === 0) {
      // This h hides the picture's height inside the block. The render call at the end is outside
      // it and still sees the height.
      const h = maker(place(x - 0.13, 1.13, z + 0.42, -0.25, -0.7));
      sheet(slip("", { bg: "#fff6df" }), 0.17, 0.12, h.M, { n: 2 });
    }
    i++;
  }
  // fish can wait until March: it's behind his ear
  sheet(
    paper(200, 130, (g, a, b) => {
      g.fillStyle = "#fff6df";
      g.fillRect(0, 0, a, b);
      scrawl(g, 30, b * 0.6, 130, { s: 50, w: 11 });
    }),
    0.12,
    0.075,
    place(-0.62, 1.665, 0.165, -0.85, 0, 0.55),
    { n: 1 },
  );
  bake();
  return render(camera(w, h, 36, [0.62, 1.6, 2.9], [-0.22, 1.2, -1], -0.02), w, h, { focus: 3.0, blur: 0.35, keep: 0.25 });
};

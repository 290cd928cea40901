// Mrs. Pim with hair like a boy's.
import { K, P, THREE, addMesh, bake, bokeh, box, camera, cyl, lamp, light, person, rbox, render, smin, torus } from "../kit/stage.js";

const { max } = Math;

/**
 * Builds the room behind her. The seed is set here, just before the bottles draw their colours, so
 * the shelves look the same each time.
 */
const bar = (o = {}) => {
  box(12, 0.1, 8, 0, -0.05, 0, "#6b4435", { seg: 0.2 });
  box(12, 4.5, 0.12, 0, 2.2, -2.2, "#4a2f3a", { seg: 0.15 });
  P.seed(7);
  for (const y of [1.25, 1.75, 2.25]) {
    box(5.4, 0.05, 0.3, 0, y, -2.0, "#8a5c45", { seg: 0.3 });
    for (let i = 0; i < 22; i++) {
      const x = -2.6 + i * 0.245,
        c = ["#2f7f82", "#c9573a", "#d9a548", "#7d3f5c", "#5d8a63", "#efe3cb"][Math.floor(P.rnd() * 6)];
      // A bottle is three cylinders on top of each other. The body starts 0.025 above the shelf's
      // middle, exactly on its upper face; shoulder and neck each overlap the part below by 0.005.
      cyl(0.05, 0.05, 0.2, x, y + 0.125, -2.0, c, { gloss: 0.8, n: 16 });
      cyl(0.045, 0.018, 0.1, x, y + 0.27, -2.0, c, { gloss: 0.8, n: 14, noocc: 1 });
      cyl(0.02, 0.02, 0.05, x, y + 0.34, -2.0, "#efe3cb", { n: 10, noocc: 1 });
    }
  }
};

export default async (w, h) => {
  lamp({ L: [-0.45, 0.5, 0.75], k: 0.64, s: 0.44, gnd: "#6a3a44", r: 1.3, bg: "#2a1f2a" });
  bar();
  bokeh([
    [-1.2, 2.35, -1.7, 0.9, "255,180,100", 0.6],
    [1.35, 2.3, -1.7, 0.8, "255,180,100", 0.6],
    [0.2, 1.6, -1.7, 0.5, "255,160,90", 0.35],
  ]);
  const c = person("pim", {
    pos: [0, 0, 0],
    yaw: 0.12,
    q: 0.007,
    hq: 0.0055,
    hair: { type: "short", c: "#f1ede4" },
    glasses: 0,
    earring: 0,
    top: { type: "shirt", c: "#2f6ea0", apron: 0, collar: "#f3ead9", thick: 0.014 },
    skirt: "#2f6ea0",
    face: { smile: 0.55, open: 0.68, brow: -0.35, iris: "#4a6a7a", gaze: [0.22, 0] },
    pose: {
      hy: 0.12,
      hr: -0.05,
      hp: -0.03,
      la: [
        [0.2, -1, 0.2],
        [-0.55, -0.35, 0.75],
      ],
      ra: [
        [-0.2, -1, 0.2],
        [0.55, -0.35, 0.75],
      ],
    },
  });
  // pearls, and a crease where the dress has been folded since some other time
  for (const q of [-1, 1]) {
    // The pearls are children of the figure, so their position is counted from her and they turn
    // along with her yaw.
    const e = addMesh(new THREE.SphereGeometry(0.0125, 18, 14), "#fbf6ea", { parent: c, char: 1, gloss: 1.2, nobake: 1 });
    e.position.set(q * 0.128, 1.53, 0.0);
  }
  // Each pair holds the two ends of a crease as x and y: one across at y 1.2, one down from 1.33
  // to 1.06. Together they make the cross of a folded dress.
  for (const [a, b] of [
    [
      [-0.16, 1.2],
      [0.16, 1.2],
    ],
    [
      [0, 1.06],
      [0, 1.33],
    ],
  ]) {
    const n = 9,
      pt = [];
    for (let i = 0; i < n; i++) {
      const t = i / (n - 1),
        x = a[0] + (b[0] - a[0]) * t,
        y = a[1] + (b[1] - a[1]) * t;
      // The depth follows an ellipse 0.2 wide and 0.118 deep, so that the crease lies on her
      // front. In the middle at y 1.2 it gives 0.118 + 0.012 + 0.012 = 0.142; at x 0.16 only about
      // 0.095. The max keeps the root from becoming NaN if an end is ever moved beyond 0.2.
      pt.push([x, y, 0.118 * Math.sqrt(max(0, 1 - (x / 0.2) ** 2)) + 0.012 + (y > 1.15 && y < 1.3 ? 0.012 : 0)]);
    }
    const k = new THREE.TubeGeometry(new THREE.CatmullRomCurve3(pt.map((p) => new THREE.Vector3(...p))), 30, 0.0022, 6);
    addMesh(k, "#235680", { parent: c, char: 1, nobake: 1 });
  }
  // a handbag with fifty-two years in it, and a candle
  K.blob(
    smin(0.02, rbox([0.03, 1.0, 0.28], [0.12, 0.085, 0.05], 0.035), (x, y, z) =>
      torus([0, 0, 0], 0.065, 0.011)(x - 0.03, z - 0.28, y - 1.1),
    ),
    [-0.15, 0.88, 0.2],
    [0.2, 1.2, 0.36],
    0.009,
    "#7d3f5c",
    { char: 1, gloss: 0.5 },
  );
  light(0, 0.7, 1.5, 0.9, 2.6, "#ffb868", 1.6);
  light(1, -1, 2.2, -1.2, 3, "#ffb868", 1.2);
  bake();
  return render(camera(w, h, 17.5, [0.05, 1.53, 3.4], [0.02, 1.42, 0], -0.025), w, h, { focus: 3.35, blur: 1.2, keep: 0.05 });
};

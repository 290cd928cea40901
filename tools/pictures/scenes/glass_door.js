// The door sees Ottilie and stays shut.
import {
  K,
  P,
  S,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cone,
  ell,
  glow,
  light,
  maker,
  paper,
  person,
  place,
  render,
  smin,
  tube,
} from "../kit/stage.js";
import { day } from "../parts/late_day.js";

const { PI } = Math;

/**
 * Adds one sheet of glass to the shared scene S as two meshes: the tinted pane, and 0.01 in front
 * of it a plane with painted reflections. The render orders 5 and 6 draw the reflections after the
 * glass. With ?? an opacity of 0 is respected, and 0.08 is used when none is given.
 */
const pane = (w, h, x, y, z, o = {}) => {
  const g = new THREE.Mesh(new THREE.PlaneGeometry(w, h), K.glassMat("#d9efe9", 1, o.a ?? 0.08));
  g.position.set(x, y, z);
  g.userData.clear = 1;
  g.renderOrder = 5;
  S.add(g);
  const c = paper(500, 500, (q) => {
    q.fillStyle = "rgba(255,255,255,.2)";
    // Two slanted streaks, 70 and 24 wide with 30 between them. Both shift 260 to the left on the
    // way down, so they stay parallel.
    for (const [a, b] of [
      [130, 70],
      [230, 24],
    ]) {
      q.beginPath();
      q.moveTo(a + 140, 0);
      q.lineTo(a + b + 140, 0);
      q.lineTo(a + b - 120, 500);
      q.lineTo(a - 120, 500);
      q.fill();
    }
  });
  // depthWrite is off so that the clear parts of this plane don't hide things drawn after it.
  const m = new THREE.Mesh(
    new THREE.PlaneGeometry(w * 0.98, h * 0.98),
    new THREE.MeshBasicMaterial({ map: c, transparent: true, depthWrite: false }),
  );
  m.position.set(x, y, z + 0.01);
  m.userData.clear = 1;
  m.renderOrder = 6;
  S.add(m);
};

/**
 * day sets the light here. The bright room goes in first, then the door frame and its red eye,
 * then Ottilie at z = -0.95 behind the panes at -0.3, and last the balloon and Bea on the near
 * side. Her yaw of PI + 0.5 turns her towards the door.
 */
export default async (w, h) => {
  day({ k: 0.7 });
  box(14, 0.1, 8, 0, -0.05, 1, "#b9bdb6", { seg: 0.15 });
  P.seed(3);
  // inside it's cheerful
  box(7, 0.1, 6, 0, -0.04, -3.2, "#cfe0da", { seg: 0.25 });
  box(7, 3.4, 0.1, 0, 1.7, -5.6, "#bfe0d6", { seg: 0.3 });
  for (const q of [-1, 1]) box(0.1, 3.4, 5, q * 2.6, 1.7, -3, "#d3e6dd", { seg: 0.3 });
  box(5.2, 0.1, 5, 0, 3.2, -3, "#f3f3ea", { seg: 0.4 });
  box(1.6, 1.0, 0.5, 1.35, 0.5, -4.2, "#f2a65a", { r: 0.1, seg: 0.2 });
  const F = "#c9d3d3";
  // The posts leave openings from 0.05 to 1.67 on either side, which is exactly what the 1.62 wide
  // panes fill. Posts and panes have to be changed together.
  for (const x of [-1.72, 0, 1.72]) box(0.1, 2.9, 0.14, x, 1.45, -0.3, F, { r: 0.02, gloss: 0.5 });
  box(3.6, 0.34, 0.24, 0, 2.95, -0.3, F, { r: 0.03, gloss: 0.5 });
  box(3.6, 0.1, 0.14, 0, 0.06, -0.3, F, { r: 0.02 });
  for (const s of [-1, 1]) {
    box(5, 3.3, 0.2, s * 4.3, 1.6, -0.35, "#e9e6da", { seg: 0.2 });
  }
  box(14, 1.6, 0.3, 0, 3.95, -0.35, "#e9e6da", { seg: 0.25 });
  // it sees Ottilie Crane, and stays shut
  const e = addMesh(new THREE.SphereGeometry(0.055, 18, 12), "#ff4a3a", { emi: 1 });
  // The mesh is built round the origin and moved afterwards. The lintel's face is at -0.18, so the
  // eye bulges out of it.
  e.position.set(0, 2.95, -0.14);
  glow(0, 2.95, -0.05, 0.9, "255,80,60", 0.8);
  // The hole in the ring has a radius of 0.063, just enough to leave the 0.055 eye showing.
  const eb = new THREE.TorusGeometry(0.085, 0.022, 10, 28);
  addMesh(eb, "#2a2f33", { char: 1 }).position.set(0, 2.95, -0.17);
  person("ottilie", {
    pos: [-0.42, 0, -0.95],
    yaw: 0.1,
    q: 0.0085,
    hq: 0.0065,
    top: { type: "coat", c: "#a9c4d9", open: 0.02, inner: "#f3ead9", collar: "#c3d6e3", hem: 0.5 },
    pants: "#a9c4d9",
    shoes: "#7d3f5c",
    face: { smile: -0.25, open: 1, brow: -1, gaze: [0.1, 0.05] },
    pose: {
      la: [
        [0.35, -0.45, 0.8],
        [0.1, 0.75, 0.6],
      ],
      ra: [
        [-0.35, -0.45, 0.8],
        [-0.1, 0.75, 0.6],
      ],
      hp: -0.03,
    },
  });
  pane(1.62, 2.7, -0.86, 1.45, -0.3);
  pane(1.62, 2.7, 0.86, 1.45, -0.3);
  // they've added a balloon
  const b = maker(place(0.98, 2.05, 0.05));
  b.A(
    smin(0.03, ell([0, 0, 0], [0.2, 0.24, 0.2]), cone([0, -0.2, 0], [0, -0.27, 0], 0.03, 0.045)),
    [-0.25, -0.32, -0.25],
    [0.25, 0.28, 0.25],
    0.014,
    "#e0452f",
    { gloss: 1 },
  );
  // The string starts at 1.78, which is the balloon's centre at 2.05 less the 0.27 down to its
  // knot.
  tube(
    [
      [0.98, 1.78, 0.05],
      [1.02, 1.4, 0.04],
      [0.96, 1.05, 0.02],
      [1.0, 0.75, 0.0],
    ],
    0.005,
    "#f3ead9",
  );
  // on this side Bea is knocking as well
  person("bea", {
    pos: [1.05, 0, 0.75],
    yaw: PI + 0.5,
    q: 0.0095,
    hq: 0.007,
    pose: {
      ra: [
        [-0.45, -0.35, 0.7],
        [0.1, 0.65, 0.75],
      ],
      la: [
        [0.25, -1, 0.05],
        [0.05, -1, 0.15],
      ],
      hy: 0.1,
    },
  });
  light(0, 0, 2.8, -2.5, 5, "#eafff6", 1.0);
  bake();
  return render(camera(w, h, 34, [-0.25, 1.55, 4.5], [0.05, 1.5, -0.5], 0.015), w, h, { focus: 5.2, blur: 0.35, keep: 0.28 });
};

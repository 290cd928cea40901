// Rico lies across the money.
import {
  K,
  P,
  THREE,
  backseat,
  bake,
  camera,
  cone,
  decal,
  dog,
  ell,
  huge,
  lamp,
  light,
  maker,
  paper,
  place,
  rbox,
  render,
  smin,
} from "../kit/stage.js";
import { view } from "../parts/view.js";

/**
 * Builds one picture and returns its render at w by h. Light and backdrop are set first, then
 * cushions, notes, the lying figure and the dog go into the kit's shared scene, and bake() runs
 * once nothing more is added, just before render(). The placings that vary come from one seeded
 * random stream, so the order of P.rnd() calls is part of the layout: one extra call shifts
 * whatever is drawn from the stream later.
 */
const { PI, cos, max, sin } = Math;

/**
 * The product of two parabolas is 1 at the centre and 0 from 0.24 outwards, so the rounded box
 * swells by 0.055 - 0.015 = 0.04 in the middle and shrinks by 0.015 at the rim. The max() clamps
 * matter: past a corner both factors would be negative and their product would swell again. One
 * number, r, tilts all three axes in different proportions.
 */
const cushion = (x, y, z, s, c, r) => {
  const k = maker(place(x, y, z, r * 1.7, r * 0.8, r, s), s);
  k.A(
    (X, Y, Z) =>
      rbox([0, 0, 0], [0.24, 0.24, 0.1], 0.1)(X, Y, Z) - 0.055 * max(0, 1 - (X / 0.24) ** 2) * max(0, 1 - (Y / 0.24) ** 2) + 0.015,
    [-0.33, -0.33, -0.2],
    [0.33, 0.33, 0.2],
    0.017,
    c,
  );
  return k;
};

export default async (w, h) => {
  lamp({ L: [-0.35, 0.6, 0.72], k: 0.62, s: 0.48, gnd: "#6a4a44", bg: "#16262f" });
  backseat({
    view: view({
      draw: (g, a, b, r) => {
        if (r) return;
        g.fillStyle = "#1f2f38";
        g.beginPath();
        g.moveTo(0, b);
        g.quadraticCurveTo(a * 0.5, b * 0.3, a, b);
        g.fill();
        for (let i = 0; i < 10; i++)
          for (let j = 0; j < 2; j++) {
            g.fillStyle = "#ffd27a";
            g.fillRect(a * 0.5 - 90 + i * 18, b * 0.42 + j * 24, 9, 13);
          }
      },
    }),
  });
  P.seed(7);
  const C = ["#7d3f5c", "#2f7f82", "#d9a548", "#c9573a", "#5d8a63", "#4f6f8a"];
  // Reads bill, which is declared further down, so it can't be called before that line has run. n
  // is the phase of the ripple, which keeps neighbouring notes from bending alike; the normals are
  // recomputed because the vertices have moved.
  const note = (M, n = 0) => {
    const g = new THREE.PlaneGeometry(0.19, 0.095, 8, 4),
      p = g.attributes.position;
    for (let i = 0; i < p.count; i++) p.setZ(i, 0.02 * sin(p.getX(i) * 24 + n));
    g.computeVertexNormals();
    decal(bill, g, M, { nobake: 1 });
  };
  const bill = paper(260, 130, (g, a, b) => {
    g.fillStyle = "#a9cf9a";
    g.fillRect(0, 0, a, b);
    g.strokeStyle = "#4f7f4f";
    g.lineWidth = 8;
    g.strokeRect(10, 10, a - 20, b - 20);
    g.beginPath();
    // An end angle of 7 is more than 2 PI, which canvas draws as one full circle.
    g.arc(a / 2, b / 2, 32, 0, 7);
    g.stroke();
    for (const q of [46, a - 46]) {
      g.beginPath();
      g.arc(q, b / 2, 10, 0, 7);
      g.stroke();
    }
  });
  const cs = [
    [-0.95, 0.55, -0.1],
    [-0.62, 0.55, -0.15],
    [0.95, 0.55, -0.1],
    [0.62, 0.5, -0.12],
    [-0.98, 0.98, -0.22],
    [0.98, 0.98, -0.2],
    [-0.58, 1.05, -0.3],
    [0.6, 1.06, -0.3],
    [0, 1.1, -0.32],
    [0.3, 1.18, -0.32],
    [-0.3, 1.2, -0.34],
    [-0.85, 0.18, 0.55],
    [0.9, 0.2, 0.5],
    [0.1, 0.12, 0.62],
    [0.5, 0.12, 0.62],
    [-0.4, 0.12, 0.62],
    [-0.98, 1.4, -0.25],
    [1.0, 1.38, -0.25],
  ];
  cs.forEach(([x, y, z], i) => {
    const r = (P.rnd() - 0.5) * 1.1;
    cushion(x, y, z, 1, C[i % 6], r);
    for (let j = 0; j < 3; j++)
      note(
        place(
          x + (P.rnd() - 0.5) * 0.36,
          y + 0.2 + P.rnd() * 0.08,
          z + 0.08 + P.rnd() * 0.06,
          (P.rnd() - 0.5) * 0.8,
          -0.2,
          (P.rnd() - 0.5) * 2,
        ),
        i + j,
      );
  });
  // Rico is lying across it
  const before = K.occ.length,
    c = huge("rico", {
      pos: [0, 0, 0],
      q: 0.013,
      hq: 0.008,
      face: { smile: 0.3, open: 0.75, brow: -0.5, gaze: [0.1, 0] },
      pose: {
        hr: -0.3,
        hp: 0.1,
        la: [
          [0.3, -1, 0.3],
          [-0.5, -0.5, 0.6],
        ],
        ra: [
          [-0.35, -1, 0.2],
          [0.5, -0.6, 0.6],
        ],
        ll: [
          [0.1, -1, 0.5],
          [0, -0.8, -0.5],
        ],
        rl: [
          [-0.05, -1, 0.4],
          [0, -0.8, -0.5],
        ],
      },
    });
  // Drops the entries pushed while huge() ran. The figure is scaled, turned and moved next, so a
  // single cone along its final place is added instead.
  K.occ.length = before;
  c.scale.multiplyScalar(0.72);
  // A turn of nearly 90 degrees sends the figure's up axis towards -x, so whatever stood above its
  // origin now runs left from x = 0.92.
  c.rotation.z = PI / 2 - 0.1;
  c.position.set(0.92, 0.72, 0.18);
  c.updateMatrixWorld(true);
  K.addOcc(cone([-0.5, 0.8, 0.2], [0.6, 0.68, 0.2], 0.2, 0.16), [0, 0.75, 0.2], 1);
  // and round the dog's neck
  dog(place(0.5, 1.08, 0.42, -0.2, 0, 0.1, 0.24), 0.24, { q: 0.026 });
  // Nine notes on an arc of radius 0.2, from a = -1.3 to 1.34 with 0 facing front. The same angle
  // is used as the turn, so each note faces outwards, and the tilt changes sign from one to the
  // next.
  for (let i = 0; i < 9; i++) {
    const a = -1.3 + i * 0.33;
    note(place(0.5 + sin(a) * 0.2, 0.92 - 0.03 * cos(a), 0.42 + cos(a) * 0.2, a, 0.1, 0.2 * (i % 2 ? 1 : -1)), i);
  }
  K.blob(smin(0.08, ell([0.5, 0.82, 0.34], [0.15, 0.18, 0.15])), [0.2, 0.55, 0.1], [0.8, 1.1, 0.6], 0.02, "#8a5a3a", { char: 1 });
  for (let i = 0; i < 16; i++)
    note(place((P.rnd() - 0.5) * 2.1, 0.35 + P.rnd() * 1.3, 0.35 + P.rnd() * 0.5, (P.rnd() - 0.5) * 1.4, P.rnd() - 0.5, P.rnd() * 3), i);
  light(0, 0, 1.75, 1.0, 3, "#ffd2a0", 1.5);
  bake();
  return render(camera(w, h, 40, [0.02, 1.15, 2.75], [0, 0.88, 0], 0.03), w, h, { focus: 2.5, blur: 0.3, keep: 0.3 });
};

// Swann waves behind his barrier.
import {
  K,
  P,
  S,
  SIT,
  THREE,
  addMesh,
  bake,
  bowl,
  box,
  camera,
  cyl,
  glow,
  lamp,
  light,
  maker,
  person,
  place,
  render,
  sky,
  table,
} from "../kit/stage.js";

const { PI, abs, max, min, sin } = Math;

/**
 * Starts with dusk, ground, road and trees, then sets the barrier across the road and Swann at his
 * table behind it. The candle jar needs most care: its inside is built in scaled units, but the
 * glass is added by hand in scene units, and both must agree.
 */
export default async (w, h) => {
  lamp({ L: [-0.4, 0.7, 0.55], k: 0.3, key: "#cfdcff", sky: "#5f7f96", s: 0.48, gnd: "#3f3f55", bg: "#16262f" });
  sky([
    [-0.03, "#c9805c"],
    [0.05, "#7d5f70"],
    [0.18, "#34485c"],
    [0.5, "#14222d"],
  ]);
  P.seed(6);
  {
    const g = new THREE.PlaneGeometry(40, 40, 120, 120);
    g.rotateX(-PI / 2);
    g.translate(0, 0, -14);
    const p = g.attributes.position;
    // The plane was already turned flat, so y is now its height. The middle stays level at -0.04
    // under the road; the verge rises by 0.06 per unit beyond 2.4, and the bumps fade in between
    // 2.2 and 3.2. At x = 10 the ground lies at about 0.42, give or take 0.05.
    for (let i = 0; i < p.count; i++) {
      const x = p.getX(i);
      p.setY(i, -0.04 + max(0, abs(x) - 2.4) * 0.06 + 0.05 * sin(x * 2) * sin(p.getZ(i) * 1.7) * min(1, max(0, abs(x) - 2.2)));
    }
    // The heights were changed by hand, so the normals must be worked out again or the bumps would
    // be shaded as flat ground.
    g.computeVertexNormals();
    addMesh(g, "#4f6650");
  }
  box(4.2, 0.1, 40, 0, -0.03, -14, "#5d6670", { seg: 0.3 });
  for (let i = 0; i < 9; i++) box(0.12, 0.02, 1.0, 0, 0.03, 1 - i * 2.2, "#e6dcc0", { r: 0.005, noocc: 1 });
  for (let i = 0; i < 12; i++) P.tree(-9 + i * 1.7, -9 - P.rnd() * 5, 0.9 + P.rnd() * 0.5, "#2f4f4a");
  // a barrier for exactly one car
  box(0.22, 1.15, 0.22, -1.95, 0.55, -0.6, "#c9cfca", { r: 0.03 });
  // Nine pieces, each 0.32 long and 0.32 apart, join into one pole. It starts and ends red, and
  // climbs by 0.004 per piece towards the far post.
  for (let i = 0; i < 9; i++)
    cyl(0.05, 0.05, 0.32, -1.72 + i * 0.32, 1.05 + i * 0.004, -0.6, i % 2 ? "#f3ead9" : "#d8432f", { rz: PI / 2, noocc: i % 3 });
  box(0.05, 1.0, 0.05, 0.98, 0.5, -0.6, "#c9cfca");
  // a folding table, a jam jar, and somebody who waves
  table(place(1.85, 0, 0.22, -0.15, 0, 0, 0.82), 0.82, 0.95, 0.55, "#a9795a");
  // SIT comes first in the pose, so the raised arm, the resting arm and the tilt written after it
  // replace its own.
  person("swann", {
    pos: [1.8, 0, -0.3],
    yaw: -0.18,
    q: 0.009,
    hq: 0.007,
    face: { smile: 1.0, open: 0.7, brow: -0.4, gaze: [-0.1, 0] },
    pose: {
      ...SIT,
      ra: [
        [-0.65, -0.25, 0.25],
        [-0.2, 1, 0.15],
      ],
      la: [
        [0.25, -0.95, 0.4],
        [-0.4, -0.2, 0.9],
      ],
      hr: 0.06,
    },
  });
  const J = place(1.52, 0.615, 0.3, 0, 0, 0, 0.17),
    k = maker(J, 0.17);
  k.C(0.13, 0.13, 0.42, 0, 0.24, 0, "#fff6e4", { n: 18 });
  k.E(0.07, 0.16, 0.07, 0, 0.56, 0, "#ffdf9a", { emi: 1 });
  // The glass doesn't go through k, so each size is multiplied by 0.17 here and the position below
  // repeats J's numbers. Half its height, 0.45 * 0.17, is added to y so that it stands on the
  // table instead of being sunk to its middle.
  const gm = new THREE.Mesh(
    new THREE.CylinderGeometry(0.43 * 0.17, 0.43 * 0.17, 0.9 * 0.17, 30, 1, true),
    K.glassMat("#ffe9c0", 1.2, 0.16),
  );
  gm.position.set(1.52, 0.615 + 0.45 * 0.17, 0.3);
  gm.userData.clear = 1;
  // A higher render order is drawn later, so the glass comes after the candle it surrounds and the
  // flame can show through.
  gm.renderOrder = 6;
  S.add(gm);
  glow(1.52, 0.72, 0.36, 1.3, "255,185,100", 0.8);
  light(0, 1.3, 1.15, 1.0, 3.2, "#ffb868", 1.5);
  // The scale is given twice, once in place() and once on its own, as it is for the table. The
  // coins that follow use scene units and have to be moved by hand with the bowl.
  bowl(place(2.12, 0.61, 0.3, 0, 0, 0, 0.075), 0.075, "#c9cfca");
  for (let i = 0; i < 5; i++)
    cyl(0.014, 0.014, 0.005, 2.07 + i * 0.022, 0.635 + 0.004 * i, 0.28 + 0.02 * (i % 3), "#e0b04e", { noocc: 1, gloss: 0.8 });
  // the car's two eyes, from where you're sitting
  light(1, -0.6, 1.3, 3.4, 7.5, "#fff0cf", 0.9);
  bake();
  return render(camera(w, h, 36, [-0.1, 1.3, 4.9], [0.42, 0.92, -0.4], -0.02), w, h, { focus: 4.9, blur: 0.4, keep: 0.25 });
};

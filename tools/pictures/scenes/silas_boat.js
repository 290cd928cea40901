// A man who can't swim, and a boat.
import {
  K,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cone,
  cyl,
  ell,
  hex,
  lamp,
  makeChar,
  maker,
  place,
  render,
  sky,
  smin,
  sub,
  torus,
  tube,
} from "../kit/stage.js";

const { PI, abs, max, min, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.4, 0.55, 0.7], k: 0.85, key: "#ffd9a8", sky: "#9fc4cc", s: 0.6, bg: "#a9c9cc" });
  sky([
    [-0.04, "#f2d6a8"],
    [0.1, "#cfdcd0"],
    [0.5, "#86b0bd"],
  ]);
  {
    const g = new THREE.PlaneGeometry(60, 40, 200, 140);
    g.rotateX(-PI / 2);
    g.translate(0, -0.55, -20);
    const p = g.attributes.position;
    // Replaces every height with two crossing waves around -0.55. The crests reach -0.46 at most,
    // which is below the jetty's underside at -0.1.
    for (let i = 0; i < p.count; i++) {
      const x = p.getX(i),
        z = p.getZ(i);
      p.setY(i, -0.55 + 0.05 * sin(x * 1.7 + z * 0.8) + 0.04 * sin(z * 2.3 - x * 0.5));
    }
    g.computeVertexNormals();
    addMesh(g, "#4f8f9a", { gloss: 0.5 });
  }
  // Boards 0.28 deep at a pitch of 0.3, which leaves gaps of 0.02 between them, from z 1.6 back to
  // -1.7.
  for (let i = 0; i < 12; i++) box(9, 0.1, 0.28, 0, -0.05, 1.6 - i * 0.3, i % 2 ? "#a08468" : "#94795e", { seg: 0.2, r: 0.02 });
  for (const x of [-2.2, 1.6]) cyl(0.11, 0.11, 1.3, x, 0.2, -1.75, "#6b4a38");
  // the boat, hardly larger than a wish
  const b = maker(place(0.75, -0.28, -2.75, 0.18));
  // The largest of three limits: sides, keel and rim. wd is the half width, about 0.5 near the rim
  // amidships and 0 at both ends, and max(0, ...) keeps the root real beyond them. Keel and rim
  // both rise with t * t, so bow and stern turn up. The factor 0.7 scales the field without moving
  // its surface, because zero stays zero.
  const hull = (x, y, z) => {
    const t = x / 1.35,
      wd = 0.5 * Math.sqrt(max(0, 1 - t * t)) * (0.75 + 0.4 * min(1, max(0, y + 0.3)));
    return max(abs(z) - wd, -y - 0.25 + 0.25 * t * t, y - 0.32 - 0.14 * t * t) * 0.7;
  };
  // cf paints by height. The red edge uses the rim's own curve, 0.14 * t * t, so the stripe is
  // 0.15 deep along the whole boat.
  b.A(
    sub(hull, (x, y, z) => hull(x, y - 0.08, z) + 0.07, 0.02),
    [-1.5, -0.4, -0.75],
    [1.5, 0.65, 0.75],
    0.028,
    "#f3ead9",
    { cf: (x, y, z) => hex(y > 0.17 + 0.14 * (x / 1.35) ** 2 ? "#c9573a" : y < -0.02 ? "#2f6f86" : "#f3ead9") },
  );
  b.B(0.2, 0.04, 0.85, -0.3, 0.2, 0, "#a9795a");
  b.C(0.025, 0.02, 1.9, 0.35, 1.1, 0, "#8a5c45");
  // A thin triangle bounded by planes: the straight edge at x 0.38, the slanted one going from
  // 1.24 at the foot (y 0.42) to 0.4 at the top (1.95). The sine in z gives it a belly.
  b.A(
    (x, y, z) => max(abs(z - 0.06 * sin(y * 3)) - 0.012, -(x - 0.38), x - 0.4 - (1.95 - y) * 0.55, y - 1.95, 0.42 - y) * 0.7,
    [0.2, 0.3, -0.2],
    [1.45, 2.05, 0.25],
    0.022,
    "#f7efdd",
  );
  // he can't swim: armbands, and a ring with a duck's head
  const c = makeChar({
    pos: [-0.32, 0, 0.15],
    yaw: 0.12,
    q: 0.008,
    hq: 0.0062,
    skin: "#d39a72",
    hair: { type: "curly", c: "#a5622e" },
    tache2: "#a5622e",
    top: { type: "shirt", c: "#33587a", collar: "#4f7a9a", thick: 0.018 },
    pants: "#6b5a45",
    shoes: "#d9a548",
    face: { smile: 1.6, talk: 3.0, wide: 1.5, open: -0.25, squint: 1.0, brow: -0.9 },
    pose: {
      hp: -0.16,
      hr: 0.1,
      la: [
        [0.9, 0.1, 0.1],
        [0.55, 1, 0.15],
      ],
      ra: [
        [-0.75, -0.55, 0.15],
        [0.1, -0.7, 0.75],
      ],
    },
  });
  // Height of the swimming ring. The duck's neck, head, beak and eyes are all measured from it, so
  // the whole bird goes up or down with this number.
  const y = 0.98;
  // Centred on the man's own x and z, -0.32 and 0.15; if he moves, these have to be changed by
  // hand.
  K.blob(torus([-0.32, y, 0.15], 0.3, 0.105), [-0.8, 0.8, -0.3], [0.2, 1.15, 0.65], 0.02, "#f2c22e", { char: 1, gloss: 0.5 });
  K.blob(
    smin(0.04, cone([-0.27, y + 0.05, 0.52], [-0.25, y + 0.33, 0.6], 0.065, 0.06), ell([-0.25, y + 0.38, 0.63], [0.085, 0.08, 0.09])),
    [-0.45, y - 0.05, 0.4],
    [-0.05, y + 0.5, 0.8],
    0.014,
    "#f2c22e",
    { char: 1, gloss: 0.5 },
  );
  K.blob(ell([-0.24, y + 0.365, 0.735], [0.045, 0.022, 0.05]), [-0.35, y + 0.3, 0.65], [-0.15, y + 0.42, 0.82], 0.009, "#e0702c", {
    char: 1,
  });
  for (const q of [-1, 1]) {
    const e = addMesh(new THREE.SphereGeometry(0.014, 12, 8), "#1a1410", { char: 1 });
    e.position.set(-0.25 + q * 0.055, y + 0.41, 0.695);
  }
  // One ring shape for both armbands, cloned for the second so that each mesh owns its geometry.
  const R1 = new THREE.TorusGeometry(0.075, 0.04, 14, 30);
  const ar = addMesh(R1, "#e0702c", { char: 1, gloss: 0.4 });
  ar.position.set(-0.01, 1.395, 0.155);
  // A torus lies facing z, so a quarter turn about y points its hole along x, the way the arm
  // goes. The other band is tilted as well for the lowered arm. Neither is attached to the figure,
  // so a new pose needs new positions.
  ar.rotation.set(0, PI / 2, 0);
  const a2 = addMesh(R1.clone(), "#e0702c", { char: 1, gloss: 0.4 });
  a2.position.set(-0.6, 1.27, 0.19);
  a2.rotation.set(0.3, PI / 2, 0.62);
  // Gulls far behind the boat: five points make two raised wings with a dip between them, and s is
  // half the span, so the first reaches from x -1.8 to -1.2.
  for (const [x, yy, s] of [
    [-1.5, 2.55, 0.3],
    [1.35, 2.75, 0.22],
  ])
    tube(
      [
        [x - s, yy + 0.08, -6],
        [x - s * 0.5, yy + 0.16, -6],
        [x, yy, -6],
        [x + s * 0.5, yy + 0.16, -6],
        [x + s, yy + 0.08, -6],
      ],
      0.022,
      "#fbf6ea",
      { n: 30 },
    );
  bake();
  // The man stands at z 0.15, some 3.6 from the camera, which is where the focus is set; the boat
  // behind him goes a little soft.
  return render(camera(w, h, 30, [-0.25, 1.6, 3.7], [0.03, 1.25, -0.2], 0.07), w, h, { focus: 3.6, blur: 0.45, keep: 0.25 });
};

// Ottilie, a cake, and a gate that isn't hers.
import { K, P, S, THREE, addMesh, bake, box, camera, cone, lamp, maker, mix, person, place, rcyl, render, sky } from "../kit/stage.js";

const { PI, abs, cos, max, sin } = Math;

// the house on the hill has got forty windows
const mansion = (z, o = {}) => {
  const W = o.c || "#d9cdb4";
  box(9, 4.6, 2, 0, 2.3, z, W, { seg: 0.25 });
  box(9.4, 0.25, 2.3, 0, 4.68, z, mix(W, 0.1));
  // Each term of max is one limit of the roof, and the sides lean in as y rises: the half width is
  // 4.7 at y 4.8 and 3.14 at the top. Sloping terms grow faster than the true distance, which 0.6
  // makes up for.
  K.blob(
    (x, y, Z) => max(abs(x) - 4.7 + (y - 4.8) * 1.3, abs(Z - z) - 1.15 + (y - 4.8) * 0.7, 4.75 - y, y - 6.0) * 0.6,
    [-5, 4.6, z - 1.4],
    [5, 6.2, z + 1.4],
    0.1,
    "#5d6d78",
  );
  box(2.2, 5.2, 0.5, 0, 2.6, z + 1.05, mix(W, 0.05, "#ffffff"), { seg: 0.25 });
  // Counts the panes from the bottom left, row by row, so an entry of 15 in lit means second row,
  // sixth pane.
  let n = 0;
  for (let r = 0; r < 4; r++)
    for (let i = 0; i < 10; i++) {
      const x = -4.05 + i * 0.9,
        lit = (o.lit || []).includes(n++);
      // The middle block's front is at z + 1.3 and the main wall's at z + 1. Panes near the centre
      // use the first, so that they aren't buried in the block.
      P.pane(0.42, 0.68, x, 0.85 + r * 1.08, z + (abs(x) < 1.1 ? 1.32 : 1.02), lit ? "#ffd68a" : o.glass || "#5d7d88", {
        emi: lit ? 1 : 0.35,
      });
      box(0.5, 0.05, 0.1, x, 0.48 + r * 1.08, z + (abs(x) < 1.1 ? 1.34 : 1.04), mix(W, 0.2), { noocc: 1 });
    }
};

export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.5], k: 0.62, s: 0.52, sky: "#8fa9b4", gnd: "#5d6a4a", r: 1.2, bg: "#7f9aa6" });
  sky([
    [-0.05, "#e6b894"],
    [0.12, "#b0aeb4"],
    [0.5, "#6f8ca0"],
  ]);
  {
    const g = new THREE.PlaneGeometry(24, 26, 150, 150);
    g.rotateX(-PI / 2);
    g.translate(0, 0, -7);
    const p = g.attributes.position;
    // The ground is level up to z -2 and then climbs 0.075 per unit, so at z -14 it is 0.9 high.
    // The sines add small bumps.
    for (let i = 0; i < p.count; i++) p.setY(i, max(0, (-p.getZ(i) - 2) * 0.075) + 0.015 * sin(p.getX(i) * 9) * sin(p.getZ(i) * 8));
    g.computeVertexNormals();
    addMesh(g, "#7f9a56");
  }
  box(1.4, 0.06, 20, 0, 0.42, -9, "#d9c9a2", { rx: 0.075, seg: 0.4, r: 0.01 });
  mansion(-14.2, { lit: [15] });
  // The house was built from y 0, but the hill is about 0.9 high there, hence the lift. The test
  // reads mesh.position, which translating a geometry leaves unchanged.
  for (const m of S.children) if (m.isMesh && m.position.z < -12.5) m.position.y += 0.85;
  // the gate is in his name
  const k = maker(place(0, 0, -1.25));
  for (const q of [-1, 1]) {
    k.B(0.42, 2.9, 0.42, q * 2.05, 1.45, 0, "#b9ad98", { r: 0.03 });
    k.B(0.56, 0.12, 0.56, q * 2.05, 2.95, 0, "#c9bda8", { r: 0.03 });
    k.E(0.2, 0.2, 0.2, q * 2.05, 3.2, 0, "#c9bda8");
  }
  // The bars form an arch, from about 2.18 high at the ends to 2.5 in the middle. Each is centred
  // at t / 2, which keeps its foot on y 0.
  for (let i = 0; i < 15; i++) {
    const x = -1.75 + i * 0.25,
      t = 2.15 + 0.35 * cos(x * 0.85);
    k.C(0.018, 0.018, t, x, t / 2, 0, "#26343a", { gloss: 0.4, n: 10 });
    k.A(cone([x, t, 0], [x, t + 0.12, 0], 0.035, 0.004), [x - 0.05, t - 0.05, -0.05], [x + 0.05, t + 0.15, 0.05], 0.012, "#d9a548");
  }
  // A rail reaches x 1.85 and the posts begin at 1.84, so they just meet.
  for (const y of [0.3, 1.2, 1.95]) k.B(3.7, 0.045, 0.045, 0, y, 0, "#26343a", { r: 0.01 });
  k.B(0.14, 0.2, 0.08, 0, 1.2, 0.03, "#d9a548", { r: 0.02, gloss: 0.7 });
  // she's still holding the cake; there's grass between her toes
  person("ottilie", {
    pos: [-0.12, 0, 0.25],
    yaw: PI - 0.2,
    q: 0.0085,
    hq: 0.0065,
    shoes: "#e3b496",
    sole: "#e3b496",
    face: { smile: 0 },
    pose: {
      hp: -0.1,
      hy: -0.15,
      la: [
        [0.3, -1, 0.25],
        [-0.1, -0.15, 1],
      ],
      ra: [
        [-0.3, -1, 0.25],
        [0.1, -0.15, 1],
      ],
    },
  });
  // The cake has its own place in the world and doesn't follow her hands. With a yaw near PI she
  // has her back to the camera, so the cake at z -0.1 is on her far side.
  const c = maker(place(0.33, 1.12, -0.0));
  c.C(0.2, 0.2, 0.02, -0.2, 0, -0.1, "#c9cfca", { gloss: 0.6 });
  c.A(rcyl([-0.2, 0.08, -0.1], 0.155, 0.07, 0.03), [-0.4, 0, -0.3], [0, 0.2, 0.1], 0.013, "#f8ecd2");
  c.A(rcyl([-0.2, 0.155, -0.1], 0.158, 0.014, 0.012), [-0.4, 0.12, -0.3], [0, 0.2, 0.1], 0.011, "#7a2b48", { gloss: 0.5 });
  c.E(0.022, 0.022, 0.022, -0.2, 0.19, -0.1, "#c22a2a", { gloss: 0.9 });
  // Seeding here gives the same grass however many random numbers were drawn before.
  P.seed(2);
  for (let i = 0; i < 70; i++) {
    const x = (P.rnd() - 0.5) * 2.4,
      z = 0.3 + P.rnd() * 1.4;
    // A blade is at most 0.11 high, which stays under the upper corner's 0.14.
    K.blob(
      cone([x, 0, z], [x + (P.rnd() - 0.5) * 0.04, 0.06 + P.rnd() * 0.05, z], 0.01, 0.002),
      [x - 0.05, -0.02, z - 0.03],
      [x + 0.05, 0.14, z + 0.03],
      0.013,
      "#6f8f45",
      { noocc: 1, char: 1 },
    );
  }
  bake();
  return render(camera(w, h, 38, [0.8, 1.2, 4.3], [0.0, 0.98, -1.5], 0.02), w, h, { focus: 3.9, blur: 0.4, keep: 0.25 });
};

// A bed of envelopes, a swinging lamp.
import {
  K,
  P,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cup,
  decal,
  glow,
  lamp,
  light,
  maker,
  paper,
  place,
  rbox,
  render,
  steam,
  tube,
} from "../kit/stage.js";

const { PI, abs, cos, max, sin } = Math;

/**
 * Builds the room, shelves of envelopes on both sides, the bed out of envelope blocks, a blanket
 * and pillow, and last the lamp hanging at an angle. One seeded random stream feeds the shelves
 * first and the bed afterwards, so changing how many draws the shelves make also shifts the
 * envelopes in the bed.
 */
export default async (w, h) => {
  lamp({ L: [0.2, 0.9, 0.35], k: 0.42, s: 0.42, sky: "#6f8f96", gnd: "#5a4450", bg: "#16262c" });
  box(9, 0.1, 9, 0, -0.05, 0, "#5f6f72", { seg: 0.1 });
  box(9, 4, 0.1, 0, 2, -2.3, "#3a5257", { seg: 0.15 });
  P.seed(12);
  const E = ["#e2c08c", "#efe3cb", "#dcb27a", "#e8d3a8"];
  for (const s of [-1, 1])
    for (let l = 0; l < 7; l++) {
      const y = 0.08 + l * 0.42;
      box(0.55, 0.035, 4.6, s * 1.72, y, -0.6, "#35606a", { r: 0.01, seg: 0.25 });
      for (let z = -2.6; z < 1.5; z += 0.34) {
        // The board is 0.035 thick and centred on y, so its top is at y + 0.0175; the pile starts
        // just above it.
        let yy = y + 0.02;
        const n = 3 + Math.floor(P.rnd() * 6);
        for (let i = 0; i < n; i++) {
          // Each envelope gets its own thickness, 0.03 to 0.05. Its centre goes at yy + t / 2 and
          // yy then grows by t, so each one rests on the one before.
          const t = 0.03 + P.rnd() * 0.02;
          box(0.42, t, 0.29, s * 1.68 + (P.rnd() - 0.5) * 0.04, yy + t / 2, z, E[Math.floor(P.rnd() * 4)], {
            r: 0.006,
            seg: 0.5,
            noocc: i < n - 1,
          });
          yy += t;
        }
      }
    }
  for (const s of [-1, 1]) for (const z of [-2.8, -0.6, 1.6]) box(0.05, 3.2, 0.05, s * 1.46, 1.6, z, "#2f5660", { r: 0.01, seg: 0.4 });
  // four hundred padded envelopes, with hospital corners
  const env = (x, y, z, ry, c, a = 0.36, b = 0.25, t = 0.05) => {
    // Centred on x, y, z, with a, b and t as full width, depth and thickness. The edge radius,
    // 0.45 of t, stays below half the thickness, and the sines add a slight padding of up to
    // 0.006.
    const k = maker(place(x, y, z, ry));
    k.A(
      (X, Y, Z) => rbox([0, 0, 0], [a / 2, t / 2, b / 2], t * 0.45)(X, Y, Z) - 0.006 * sin(X * 34) * sin(Z * 34),
      [-a / 2 - 0.03, -t, -b / 2 - 0.03],
      [a / 2 + 0.03, t, b / 2 + 0.03],
      0.017,
      c,
    );
  };
  for (let l = 0; l < 5; l++)
    for (let i = 0; i < 7; i++)
      for (const s of [-1, 1]) {
        // Odd layers slide by 0.06, so the joints don't run straight up through the bed.
        const z = -1.25 + i * 0.265 + (l % 2) * 0.06;
        // Moving one step along, across or straight up changes the colour index by 1 or 3, never
        // by a multiple of 4, so such neighbours differ in colour.
        env(s * 0.3, 0.03 + l * 0.055, z, (P.rnd() - 0.5) * 0.05, E[(i + l * 3 + (s > 0 ? 1 : 0)) % 4], 0.58, 0.255);
      }
  const bl = paper(1200, 1300, (g, a, b) => {
    g.fillStyle = "#e0bd86";
    g.fillRect(0, 0, a, b);
    for (let y = 0; y < 7; y++)
      for (let x = 0; x < 4; x++) {
        // Cells are 300 by 186 and the envelopes 284 by 170, which leaves a 16 pixel gap between
        // them.
        const X = x * 300 + 8,
          Y = y * 186 + 8;
        g.fillStyle = E[(x * 3 + y * 2) % 4];
        g.beginPath();
        g.roundRect(X, Y, 284, 170, 14);
        g.fill();
        g.strokeStyle = "rgba(110,70,30,.5)";
        g.lineWidth = 5;
        g.stroke();
        // Alternate cells show a window, the others a flap. The flap needs its own beginPath(), or
        // the outline above would be stroked a second time.
        if ((x + y) % 2) {
          g.fillStyle = "#a9cbc6";
          g.beginPath();
          g.roundRect(X + 30, Y + 78, 130, 54, 10);
          g.fill();
        } else {
          g.beginPath();
          g.moveTo(X, Y + 6);
          g.lineTo(X + 142, Y + 100);
          g.lineTo(X + 284, Y + 6);
          g.stroke();
        }
      }
  });
  {
    const f = (x, z) => {
      // The blanket is flat at 0.34 up to 0.56 sideways and 0.5 towards the foot, then drops with
      // the square of the distance beyond. At the side edge, x = 0.68, it is down to about 0.14.
      const ex = max(0, abs(x) - 0.56),
        ez = max(0, z - 0.5);
      return 0.34 - ex * ex * 14 - ez * ez * 14 - 0.008 * sin(x * 17) * sin(z * 21);
    };
    const g = new THREE.PlaneGeometry(1.36, 1.42, 60, 60);
    // Laid flat first, so that x and z are the floor position and y is free to be the height.
    g.rotateX(-PI / 2);
    const p = g.attributes.position;
    // At the foot corners the two drops add up to about -0.1, so the height is held at 0.05 or
    // more. Normals are computed afterwards, since they depend on the moved points.
    for (let i = 0; i < p.count; i++) p.setY(i, max(0.05, f(p.getX(i), p.getZ(i) - 0.08)));
    g.computeVertexNormals();
    decal(bl, g, place(0, 0, -0.12), {});
    // A plain rounded box stands in for the blanket here; its top, 0.17 + 0.17, matches the flat
    // height 0.34 and should move with it.
    K.addOcc(rbox([0, 0.17, -0.1], [0.6, 0.17, 0.6], 0.05), [0, 0.17, -0.1], 1);
  }
  const pl = maker(place(0, 0.4, -1.08, 0.04));
  // Subtracting the second term puffs the pillow up towards the middle, and adding the Gaussian
  // presses a hollow into it. At the centre both are 0.03 and cancel out; about 0.14 away the dent
  // is down to 0.011.
  pl.A(
    (x, y, z) =>
      rbox([0, 0, 0], [0.4, 0.075, 0.17], 0.07)(x, y, z) -
      0.03 * max(0, 1 - (x / 0.42) ** 2 - (z / 0.2) ** 2) +
      0.03 * Math.exp(-((x * x + z * z) / 0.02)),
    [-0.5, -0.15, -0.26],
    [0.5, 0.18, 0.26],
    0.016,
    "#f6ecd6",
  );
  // somebody has only just got up
  const cr = maker(place(0.98, 0, -0.35, -0.15));
  cr.B(0.42, 0.4, 0.42, 0, 0.2, 0, "#c2925c", { r: 0.015 });
  cup(place(0.96, 0.4, -0.3, -0.6, 0, 0, 0.16), 0.16, "#efe3cb", { band: "#2f7f82" });
  steam(0.96, 0.6, -0.25, 0.26);
  // the lamp swings
  const a = 0.42,
    Z = -1.0;
  // Cord, shade, bulb, glow and light all lie on one line from (-0.62, 3.6) at angle a, at growing
  // distances, so changing a swings the whole lamp.
  tube(
    [
      [-0.62, 3.6, Z],
      [-0.62 + sin(a) * 0.7, 3.6 - cos(a) * 0.7, Z],
      [-0.62 + sin(a) * 1.75, 3.6 - cos(a) * 1.75, Z],
    ],
    0.01,
    "#101c1f",
  );
  const ls = addMesh(new THREE.CylinderGeometry(0.05, 0.23, 0.17, 30, 2, true), "#2f7f82", { nobake: 1 });
  ls.position.set(-0.62 + sin(a) * 1.8, 3.6 - cos(a) * 1.8, Z);
  // Turning by the same a lines the shade's axis up with the cord.
  ls.rotation.z = a;
  // The bulb is 1.9 along the line, at about x 0.16, y 1.87. The glow and the light take their
  // position from it.
  const bx = -0.62 + sin(a) * 1.9,
    by = 3.6 - cos(a) * 1.9;
  const b = addMesh(new THREE.SphereGeometry(0.07, 14, 10), "#fff0c0", { emi: 1 });
  b.position.set(bx, by, Z);
  glow(bx, by, Z + 0.1, 1.5, "255,195,120", 0.8);
  light(0, bx, by - 0.1, Z + 0.25, 4.4, "#ffc27a", 2.4);
  bake();
  return render(camera(w, h, 46, [-0.22, 1.72, 2.85], [0.04, 0.98, -0.75], 0.03), w, h, { focus: 3.2, blur: 0.3, keep: 0.3 });
};

// Things that come back in several pictures and must look the same each time.
import * as K from "./kit.js";
import { makeChar, mix } from "./char.js";
import * as T from "./things.js";
import * as P from "./props.js";
import { CAST } from "./cast.js";
const { THREE, S, box, cyl, addMesh, hex, cone, ell, rbox, smin, uni, inter, sub, off, torus } = K;
const { place, maker, paper, sheet, hand, decal, rcyl, rev, baby } = T;
const { sin, cos, PI, abs, max, min, hypot } = Math;
// a page of the green book, cut into a circle
export const ledger = (n) =>
  paper(1400, 1400, (g) => {
    // The page has its own generator, so the same n gives the same page whatever was drawn before.
    // n must not be 0: the product would stay 0, and every number would be a red 70.
    let r = n;
    const rnd = () => (r = (r * 16807) % 2147483647) / 2147483647;
    // An arc to 7 goes past a full turn of 6.28 and so closes the circle. The clip must come
    // before the painting, as it holds only for what is drawn after it.
    g.beginPath();
    g.arc(700, 700, 696, 0, 7);
    g.clip();
    g.fillStyle = "#cfd9b4";
    g.fillRect(0, 0, 1400, 1400);
    g.strokeStyle = "#9db58a";
    g.lineWidth = 4;
    for (let y = 60; y < 1400; y += 74) {
      g.beginPath();
      g.moveTo(0, y);
      g.lineTo(1400, y);
      g.stroke();
    }
    g.strokeStyle = "#c9705a";
    g.lineWidth = 5;
    for (const x of [330, 650, 960, 1210]) {
      g.beginPath();
      g.moveTo(x, 0);
      g.lineTo(x, 1400);
      g.stroke();
    }
    const num = () => {
      // The product of two random numbers favours small sums, from 70 to below 98,070. That is
      // five digits at most, so one comma is enough: 1234 becomes 1,234.
      const n = String(Math.floor(70 + rnd() * rnd() * 98000));
      return n.length > 3 ? n.slice(0, -3) + "," + n.slice(-3) : n;
    };
    // 97 is the middle between the first two lines, at 60 and 134, and the columns stand about
    // midway between the red rules: 490 lies between 330 and 650. Each cell draws its number first
    // and its colour after it, so another draw in between would change the rest of the page.
    for (let y = 134 - 37; y < 1400; y += 74)
      for (const x of [180, 490, 805, 1085, 1305]) hand(g, num(), x, y + 4, 62, rnd() < 0.1 ? "#a8402e" : "#2c3a44", 0);
    g.strokeStyle = "#a8402e";
    g.lineWidth = 8;
    g.beginPath();
    // The rings sit on cells of the grid above. This one is around the third column in the ninth
    // row (97 + 8 * 74 = 689), the next around the second column in the thirteenth (985). If the
    // rows or columns move, the rings must move with them.
    g.ellipse(805, 691, 135, 44, -0.04, 0, 7);
    g.stroke();
    g.beginPath();
    g.ellipse(490, 987, 135, 44, 0.04, 0, 7);
    g.stroke();
  });
// the glass box of Bed 4, with its round door towards the camera (ten centimetres)
export function glassbox() {
  const F = "#efe3cb",
    gl = (g, x, y, z, rx = 0, ry = 0, b) => {
      // The panes go straight into the scene and not through box or cyl. Their render order of 5
      // puts them before the shine on the front, which has 6.
      const m = new THREE.Mesh(g, K.glassMat("#d9efe9", 1, b ?? 0.05));
      m.position.set(x, y, z);
      m.rotation.set(rx, ry, 0);
      m.userData.clear = 1;
      m.renderOrder = 5;
      S.add(m);
    };
  for (const x of [-2.15, 2.15]) {
    cyl(0.07, 0.07, 3.6, x, 0.0, 1.5, F);
    cyl(0.07, 0.07, 3.6, x, 0.3, -1.6, F);
  }
  // The front posts end at 3.6 / 2 = 1.8 and the back ones at 0.3 + 1.8 = 2.1, so the top slopes.
  // It rises 0.3 over a depth of 3.1, which gives the angle 0.097 and the length 3.12 for the side
  // bars and the lid below. A change to one post needs all of these worked out again.
  for (const [y, z] of [
    [1.8, 1.5],
    [2.1, -1.6],
  ])
    cyl(0.07, 0.07, 4.3, 0, y, z, F, { rz: PI / 2 });
  for (const x of [-2.15, 2.15]) cyl(0.07, 0.07, 3.12, x, 1.95, -0.05, F, { rx: PI / 2 + 0.097 });
  box(4.9, 0.55, 3.6, 0, -2.0, 0, "#d9cdb4", { r: 0.12 });
  gl(new THREE.PlaneGeometry(4.2, 3.6), 0, 0, 1.5);
  gl(new THREE.PlaneGeometry(4.2, 3.1), 0, 1.95, -0.05, PI / 2 + 0.097, 0, 0.12);
  // The door stands just before the front pane at 1.5. The pale ring of radius 1.19 lies on the
  // inner edge of the red one, 1.28 - 0.085, and a little further forward, so that it is not
  // buried in it.
  const ring = addMesh(new THREE.TorusGeometry(1.28, 0.085, 18, 90), "#c9573a", { char: 1 });
  ring.position.set(0, -0.12, 1.54);
  const r2 = addMesh(new THREE.TorusGeometry(1.19, 0.03, 12, 90), "#f2e4c8", { char: 1 });
  r2.position.set(0, -0.12, 1.56);
  {
    const c = document.createElement("canvas");
    c.width = 600;
    c.height = 500;
    const g = c.getContext("2d");
    g.fillStyle = "rgba(255,240,220,.2)";
    // Each pair is the left edge and the width of a streak of light that leans 160 to the left on
    // its way down. The first goes from 40 to 130 at the top and has left the canvas at the
    // bottom, from -120 to -30.
    for (const [a, b] of [
      [40, 90],
      [150, 30],
    ]) {
      g.beginPath();
      g.moveTo(a, 0);
      g.lineTo(a + b, 0);
      g.lineTo(a + b - 160, 500);
      g.lineTo(a - 160, 500);
      g.fill();
    }
    // The shine floats 0.02 before the pane. It writes no depth, so it cannot hide what is drawn
    // after it.
    const m = new THREE.Mesh(
      new THREE.PlaneGeometry(4.1, 3.5),
      new THREE.MeshBasicMaterial({ map: K.tex(c), transparent: true, depthWrite: false }),
    );
    m.position.set(0, 0, 1.52);
    m.userData.clear = 1;
    m.renderOrder = 6;
    S.add(m);
  }
}
// the couple with the baby: drawn on day 1, photographed on day 21
const LIVE = {
  he: {
    skin: CAST.you.skin,
    hair: { type: "short", c: "#1d1411" },
    beanie: "#b8734a",
    top: { type: "coat", c: "#c9603c", open: 0.045, inner: "#f0e2c8", hem: 0.62, collar: "#b5522f", neck: "#e8d8ba" },
  },
  she: { ...CAST.wren, top: { type: "jacket", c: "#8f9b9d", open: 0.03, inner: "#f3ead9", rib: "#7f8b8e", neck: "#a5afb0" } },
  hat: "#7d3f5c",
  hat2: "#9a5a74",
  pom: "#7fa06a",
  suit: "#f4ead6",
};
/**
 * The same keys as LIVE but in greys, so that family can take either. Keys after a spread win over
 * those in it, which is how the glasses of the clerk are taken off here. There is no pom, so baby
 * is handed undefined for it.
 */
const LINES = {
  he: {
    skin: "#f4ece4",
    hair: { type: "short", c: "#4a4444" },
    beanie: "#8a8a8a",
    browc: "#333333",
    top: { type: "coat", c: "#8d8d8d", open: 0.045, inner: "#ffffff", hem: 0.62, collar: "#6a6a6a", neck: "#dddddd" },
  },
  she: {
    ...CAST.clerk,
    skin: "#f4ece4",
    glasses: 0,
    hair: { type: "bob", c: "#2e2a2a" },
    top: { type: "jacket", c: "#c4c4c4", open: 0.03, inner: "#ffffff", rib: "#a9a9a9", neck: "#999999" },
  },
  hat: "#8a8a8a",
  hat2: "#e8e8e8",
  suit: "#ffffff",
};
export function family(o = {}) {
  // Only the colours and clothes depend on pale. Both pictures share the positions, faces and
  // poses below, so a change to a pose changes both and they stay alike.
  const l = o.pale ? LINES : LIVE;
  makeChar({
    ...l.he,
    pos: [-0.23, 0, 0],
    yaw: 0.32,
    q: 0.007,
    hq: 0.0055,
    face: { smile: 0.8, open: 0.75, gaze: [0.25, -0.3], brow: -0.5 },
    pose: {
      hy: 0.25,
      hp: 0.12,
      hr: -0.12,
      la: [
        [0.2, -1, 0.4],
        [0.55, -0.05, 0.8],
      ],
      ra: [
        [-0.2, -1, 0.3],
        [0.6, -0.15, 0.8],
      ],
    },
  });
  makeChar({
    ...l.she,
    pos: [0.24, 0, -0.02],
    yaw: -0.3,
    q: 0.007,
    hq: 0.0055,
    face: { smile: 0.7, open: 0.62, gaze: [-0.3, -0.35] },
    pose: {
      hy: -0.25,
      hp: 0.14,
      hr: 0.14,
      la: [
        [0.2, -1, 0.3],
        [-0.5, -0.2, 0.8],
      ],
      ra: [
        [-0.2, -1, 0.3],
        [0.1, -0.1, 0.9],
      ],
    },
  });
  baby(place(0.02, 1.14, 0.34, 0.0, -0.35, -0.35, 0.23), 0.23, {
    mood: "asleep",
    hat: l.hat,
    hat2: l.hat2,
    pom: l.pom,
    suit: l.suit,
    suitcf: o.pale ? 0 : (x, y) => hex((y * 4.6 + 40) % 2 < 1 ? "#2f7f82" : "#f3ead9"),
  });
  // Both the pair of stripe colours and the sign that there are stripes at all: 0 in the pale
  // picture.
  const st = o.pale ? 0 : [hex("#2f7f82"), hex("#f3ead9")];
  K.blob(
    smin(0.05, cone([0.0, 1.05, 0.3], [-0.17, 0.93, 0.27], 0.1, 0.08)),
    [-0.4, 0.75, 0.1],
    [0.25, 1.25, 0.5],
    0.011,
    "#f0f0f0",
    st ? { char: 1, cf: 0 } : { char: 1 },
  );
  if (st) {
    // Takes the newest child of the scene for the sleeve that was just made, so nothing may be
    // added to the scene between that call and this line.
    const m = S.children[S.children.length - 1],
      p = m.geometry.attributes.position.array,
      c = m.geometry.attributes.color.array;
    for (let i = 0; i < p.length; i += 3) {
      // Slanting stripes, painted point by point over the colours of the mesh. Adding 2 and taking
      // the remainder again makes it positive below zero too: u = -0.7 gives 1.3, which is 0.3
      // from the middle and takes the first colour, while u = 0.2 is 0.8 away and takes the
      // second.
      const u = (p[i] * 0.9 + p[i + 1] * 0.5) * 26,
        q = st[abs((((u % 2) + 2) % 2) - 1) < 0.42 ? 0 : 1];
      c[i] = q[0];
      c[i + 1] = q[1];
      c[i + 2] = q[2];
    }
  }
}
// the blue bag (ten centimetres); its zip sticks on the left. open: half the width of the gap
export function bag(M, s, o = {}) {
  const k = maker(M, s),
    c = o.c || "#2f6ea0",
    g = o.open ?? 0.75;
  const body = smin(0.2, rbox([0, 1.25, 0], [2.5, 1.15, 1.25], 0.55), rbox([0, 0.5, 0], [2.55, 0.5, 1.3], 0.3));
  // Negative inside the gap. Its half width is g at x = 0.15 and shrinks along a parabola to
  // nothing at -2.0 and 2.3. The last term stops the cut at a height of 1.1, so the bottom stays
  // whole.
  const slit = (x, y, z) => max(abs(z) - g * max(0, 1 - ((x - 0.15) / 2.15) ** 2) - (g ? 0 : -0.2), 1.1 - y);
  const ins = ell([0.1, 1.7, 0], [2.15, 1.25, 1.05]);
  // The smaller of the two values is negative inside the slit or inside the hollow, so one cut
  // opens the top and empties the bag. A closed bag skips the cut and the dark lining. The lining
  // colour goes to points less than 0.07 from the hollow or within it.
  k.A(
    g ? sub(body, (x, y, z) => min(max(slit(x, y, z), -9), ins(x, y, z) + 0.0), 0.05) : body,
    [-2.8, -0.1, -1.6],
    [2.8, 2.7, 1.6],
    0.05,
    c,
    { cf: (x, y, z) => hex(g && ins(x, y, z) < 0.07 ? "#1d3f5c" : mix(c, 0.1 * max(0, sin(x * 2.1 + y * 3) * sin(z * 3)))) },
  );
  const edge = [];
  // 25 points from -2.0 to 2.3, the two places where the gap closes. They must follow the numbers
  // in slit, or the zip leaves the opening.
  for (let i = 0; i <= 24; i++) {
    const x = -2.0 + (i * 4.3) / 24;
    edge.push(x);
  }
  for (const q of [1, -1]) {
    const pt = edge.map((x) => {
      // The same parabola as in slit, 0.04 further out, so that the teeth lie on the cloth beside
      // the gap and not in the air above it.
      const z = q * (g * max(0, 1 - ((x - 0.15) / 2.15) ** 2) + 0.04);
      let y = 2.7;
      // Comes down from 2.7 until it is within 0.01 of the body before it was cut. Each step is
      // 0.8 of the distance left, so a distance of 0.5 moves it 0.4. The least step of 0.008 keeps
      // it from creeping, and 60 steps end the search in any case.
      for (let i = 0; i < 60; i++) {
        const d = body(x, y, z);
        if (d < 0.01) break;
        y -= max(0.008, d * 0.8);
      }
      return [x, y + 0.02, z];
    });
    k.T(pt, 0.045, "#e0b04e", { gloss: 0.6, n: 90 });
  }
  for (const q of [1, -1]) {
    // One handle on each side. Its ends stay sewn on at x = 1.2 and -1.2; up only moves the three
    // points in the middle, from hanging outwards at z = 1.75 to standing at 3.5 above the bag.
    k.T(
      [
        [-1.2, 1.3, q * 1.27],
        [-1.15, 2.0, q * 1.24],
        [-0.9, o.up ? 3.2 : 2.5, q * (o.up ? 0.5 : 1.5)],
        [0, o.up ? 3.5 : 2.3, q * (o.up ? 0.3 : 1.75)],
        [0.9, o.up ? 3.2 : 2.5, q * (o.up ? 0.5 : 1.5)],
        [1.15, 2.0, q * 1.24],
        [1.2, 1.3, q * 1.27],
      ],
      0.11,
      mix(c, 0.35),
      { n: 70, m: 12 },
    );
  }
  k.B(0.36, 0.1, 0.16, -1.98, 2.44, 0.0, "#e0b04e", { gloss: 0.6, rz: 0.25 });
  k.B(0.12, 0.05, 0.4, -2.12, 2.36, 0.25, "#e0b04e", { gloss: 0.6, rx: 0.5, rz: 0.2 });
  return k;
}
// a storm lantern that hangs from its ring (metres)
export function lantern(M, s, i = 0, o = {}) {
  const k = maker(M, s);
  k.C(0.075, 0.085, 0.05, 0, -0.36, 0, "#3a4548");
  k.C(0.06, 0.03, 0.05, 0, -0.11, 0, "#3a4548");
  k.T(
    [
      [-0.07, -0.34, 0],
      [-0.1, -0.22, 0],
      [-0.05, -0.07, 0],
      [0, 0, 0],
      [0.05, -0.07, 0],
      [0.1, -0.22, 0],
      [0.07, -0.34, 0],
    ],
    0.006,
    "#3a4548",
  );
  k.E(0.022, 0.05, 0.022, 0, -0.26, 0, "#fff0c0", { emi: 1 });
  // The glass goes into the scene without the maker, so its radius must be multiplied by s here,
  // and M moves its centre but does not turn it.
  const g = new THREE.Mesh(new THREE.SphereGeometry(0.068 * s, 24, 16), K.glassMat("#ffe9c0", 1, 0.18));
  g.position.set(0, -0.23, 0).applyMatrix4(M);
  g.scale.y = 1.25;
  g.userData.clear = 1;
  g.renderOrder = 6;
  S.add(g);
  // Glow and light take places in the scene, so the point at the flame has to go through M first.
  const v = new THREE.Vector3(0, -0.24, 0.06).applyMatrix4(M);
  K.glow(v.x, v.y, v.z, s * 0.9, "255,190,110", 0.9);
  // Only null leaves the light out, and the glow stays even then. A missing i has already become
  // 0, which is a light like the others.
  if (i != null) K.light(i, v.x, v.y, v.z, o.r || 5, "#ffbf80", o.k ?? 2.2);
  return k;
}
// the heart monitor; lamp: colour of its light, 0 when it is off (ten centimetres)
export function monitor(X, Y, Z = 0, lamp = "#17a34c", o = {}) {
  box(1.25, 1.5, 0.6, X, Y, Z - 0.25, "#26383b", { r: 0.14, char: 1 });
  box(1.0, 0.62, 0.05, X, Y + 0.3, Z + 0.06, "#12302c", { r: 0.03, emi: lamp ? 0.6 : 0 });
  // A lamp of 0 also takes away the trace, the shine of the screen and the glow. The points are
  // steps from the middle of the screen: 0.46 to each side stays within its half width of 0.5, and
  // Z + 0.1 is just before its face at Z + 0.085.
  if (lamp)
    T.tube(
      [
        [-0.46, 0],
        [-0.26, 0],
        [-0.2, 0.2],
        [-0.1, -0.16],
        [0, 0],
        [0.16, 0],
        [0.22, 0.2],
        [0.32, -0.16],
        [0.4, 0],
        [0.46, 0],
      ].map(([a, b]) => [X + a, Y + 0.3 + b, Z + 0.1]),
      0.017,
      "#7be0a6",
      { emi: 1 },
    );
  const l = addMesh(new THREE.SphereGeometry(0.16, 24, 16), lamp || "#2b4a44", { emi: lamp ? 1 : 0, char: 1 });
  l.position.set(X, Y - 0.38, Z + 0.08);
  // Flattened to half its depth, so that it sits in its ring like a button and not like a ball.
  l.scale.z = 0.5;
  const rg = addMesh(new THREE.TorusGeometry(0.19, 0.035, 10, 40), "#0f1c1f", { char: 1 });
  rg.position.set(X, Y - 0.38, Z + 0.06);
  if (lamp) K.glow(X, Y - 0.38, Z + 0.3, 1.5, "70,230,130", 0.5);
}
// the motorcycle of 1974, its nose towards +x (metres)
export function motorbike(M, s, o = {}) {
  const k = maker(M, s),
    c = o.c || "#b8402e";
  // The x of the two axles. The tyre reaches 0.29 + 0.055 = 0.345 from a centre at 0.34, so the
  // wheels stand on y = 0. The frame and the mudguards below repeat these places in numbers of
  // their own.
  for (const x of [-0.62, 0.66]) {
    const t = new THREE.TorusGeometry(0.29, 0.055, 14, 44);
    t.translate(x, 0.34, 0);
    k.G(t, "#22282a", { nobake: 0 });
    // Each rod goes through the hub from rim to rim, so seven of them over half a turn make
    // fourteen spokes.
    for (let i = 0; i < 7; i++) k.C(0.007, 0.007, 0.56, x, 0.34, 0, "#c9cfca", { rz: (i * PI) / 7, noocc: 1, n: 6 });
    k.C(0.05, 0.05, 0.14, x, 0.34, 0, "#b9c2be", { rx: PI / 2 });
  }
  k.A(
    smin(0.07, ell([0.12, 0.82, 0], [0.3, 0.13, 0.13]), cone([-0.1, 0.78, 0], [0.3, 0.84, 0], 0.09, 0.08)),
    [-0.3, 0.6, -0.2],
    [0.5, 1.02, 0.2],
    0.018,
    c,
    { gloss: 0.7 },
  );
  k.A(smin(0.06, cone([-0.68, 0.83, 0], [-0.2, 0.8, 0], 0.085, 0.08)), [-0.85, 0.68, -0.15], [-0.05, 0.95, 0.15], 0.018, "#2a2422", {
    gloss: 0.3,
  });
  k.A(
    smin(0.05, rbox([0.0, 0.42, 0], [0.19, 0.16, 0.11], 0.05), cone([0.05, 0.5, 0], [0.12, 0.68, 0], 0.09, 0.08)),
    [-0.3, 0.2, -0.2],
    [0.3, 0.8, 0.2],
    0.018,
    "#aeb8b4",
    { gloss: 0.7 },
  );
  // Each row is a tube seen from the side: two ends as x and y, then a radius. The loop below
  // makes it twice, 0.075 to each side of the middle. The corners given with it lie 0.05 beyond
  // the ends, which is more than the thickest radius of 0.026.
  for (const [a, b, r] of [
    [[-0.62, 0.34], [-0.3, 0.78], 0.022],
    [[-0.3, 0.78], [0.4, 0.8], 0.024],
    [[0.66, 0.34], [0.42, 1.0], 0.026],
    [[-0.25, 0.3], [0.2, 0.28], 0.024],
    [[-0.62, 0.34], [-0.2, 0.3], 0.02],
    [[0.2, 0.28], [0.42, 0.85], 0.02],
  ])
    for (const z of [-0.075, 0.075])
      k.A(
        cone([a[0], a[1], z], [b[0], b[1], z], r, r),
        [min(a[0], b[0]) - 0.05, min(a[1], b[1]) - 0.05, z - 0.05],
        [max(a[0], b[0]) + 0.05, max(a[1], b[1]) + 0.05, z + 0.05],
        0.014,
        "#39464a",
        { gloss: 0.5 },
      );
  k.A(
    smin(
      0.02,
      cone([0.42, 1.04, -0.3], [0.4, 1.06, 0.3], 0.016, 0.016),
      cone([0.32, 1.02, -0.36], [0.42, 1.04, -0.28], 0.022, 0.018),
      cone([0.32, 1.02, 0.36], [0.42, 1.04, 0.28], 0.022, 0.018),
    ),
    [0.2, 0.95, -0.45],
    [0.5, 1.12, 0.45],
    0.012,
    "#2c3436",
  );
  k.E(0.1, 0.11, 0.11, 0.54, 0.93, 0, "#39464a");
  k.E(0.05, 0.09, 0.09, 0.61, 0.93, 0, "#fff0c8", { emi: 0.85 });
  for (const x of [-0.64, 0.68]) {
    // A mudguard is where three conditions hold at once: near a ring of radius 0.39 around the
    // axle, within 0.075 of the middle, and above a slanting line. The ring begins at 0.376 and so
    // clears the tyre at 0.345. The slant lets the front one reach further down ahead of its wheel
    // and the rear one behind it.
    const f = (X, Y, Z) =>
      max(abs(hypot(X - x, Y - 0.34) - 0.39) - 0.014, abs(Z) - 0.075, 0.42 - Y + (x > 0 ? (X - x) * -0.5 : (X - x) * 0.3));
    k.A(f, [x - 0.45, 0.3, -0.12], [x + 0.45, 0.8, 0.12], 0.016, c, { gloss: 0.6 });
  }
  k.A(
    smin(0.03, cone([0.05, 0.3, 0.12], [-0.35, 0.24, 0.14], 0.035, 0.045), cone([-0.35, 0.24, 0.14], [-0.95, 0.3, 0.15], 0.045, 0.055)),
    [-1.05, 0.15, 0.05],
    [0.15, 0.4, 0.24],
    0.016,
    "#c9cfca",
    { gloss: 0.9 },
  );
  return k;
}
// a row of books from x0 to x1, their backs towards +z; n is the unit's size (0.1 for metres)
export function books(x0, x1, y, z, n = 1, o = {}) {
  const C = o.c || ["#7d3f5c", "#2f5660", "#8a5236", "#5d6d4a", "#b5832f", "#33435a", "#8f3a2c", "#6b5a45"];
  let x = x0;
  // Widths, heights, colours and leanings come from the generator in props.js, which duck uses
  // too. The row therefore depends on the state of that generator, and the same row needs the same
  // seed set before the call.
  while (x < x1 - 0.15 * n) {
    const w = (0.22 + P.rnd() * 0.32) * n,
      h = (1.7 + P.rnd() * 0.75) * n,
      d = 1.3 * n;
    // A book that does not fit ends the row; no thinner one is tried. The space left over is
    // therefore less than the widest book, 0.54 units.
    if (x + w > x1) break;
    const c = C[Math.floor(P.rnd() * C.length)],
      t = P.rnd() < 0.07 ? -0.12 : 0;
    box(w * 0.95, h, d, x + w / 2, y + h / 2, z, c, { r: 0.03 * n, seg: 0.6 * n, noocc: 1, rz: t });
    box(w * 0.97, 0.06 * n, d + 0.01 * n, x + w / 2, y + h * 0.78, z, "#d9b56a", { r: 0.005 * n, seg: 2 * n, noocc: 1, rz: t });
    x += w;
  }
  // The books are made with noocc, and one plain box, two units high and as long as the whole row,
  // is given to addOcc for them all.
  K.addOcc(rbox([(x0 + x1) / 2, y + n, z], [(x1 - x0) / 2, n, 0.6 * n], 0.02 * n), [(x0 + x1) / 2, y + n, z], hypot((x1 - x0) / 2, n));
}
// chess: a board with squares of one unit, and men that fit on it
export function chessboard(M, s, o = {}) {
  const k = maker(M, s);
  k.B(9, 0.5, 9, 0, -0.27, 0, o.frame || "#5b3423", { r: 0.08, seg: 0.12 });
  const t = paper(1024, 1024, (g) => {
    for (let i = 0; i < 8; i++)
      for (let j = 0; j < 8; j++) {
        // 1024 points over eight squares are 128 each. The sum of column and row decides the
        // colour, so neighbours differ and the square at the top left is light.
        g.fillStyle = (i + j) % 2 ? "#7a4a30" : "#ecd6ac";
        g.fillRect(i * 128, j * 128, 128, 128);
      }
    g.strokeStyle = "#3a2015";
    g.lineWidth = 8;
    g.strokeRect(2, 2, 1020, 1020);
  });
  // The painted sheet is laid flat at y = 0, where the men stand. The wooden board ends just
  // below, at -0.27 + 0.25 = -0.02, so the two do not flicker through each other.
  sheet(t, 8, 8, M.clone().multiply(place(0, 0.0, 0, 0, -PI / 2)), { n: 64 });
  return k;
}
/**
 * Half outlines of the men as pairs of radius and height, from the middle of the foot to the
 * middle of the top, which T.turn makes round. The widest foot is 0.4, so a man fits on a square
 * of one unit. The knight is not round and has no outline here; man builds it by itself.
 */
const MEN = {
  p: [
    [0, 0],
    [0.34, 0],
    [0.34, 0.1],
    [0.22, 0.2],
    [0.13, 0.5],
    [0.2, 0.56],
    [0.12, 0.6],
    [0.2, 0.72],
    [0.18, 0.86],
    [0, 0.95],
  ],
  r: [
    [0, 0],
    [0.38, 0],
    [0.38, 0.14],
    [0.26, 0.26],
    [0.22, 0.72],
    [0.3, 0.8],
    [0.3, 1.05],
    [0, 1.05],
  ],
  b: [
    [0, 0],
    [0.38, 0],
    [0.38, 0.14],
    [0.24, 0.26],
    [0.15, 0.8],
    [0.26, 0.86],
    [0.16, 0.92],
    [0.23, 1.08],
    [0.14, 1.3],
    [0.05, 1.38],
    [0, 1.42],
  ],
  q: [
    [0, 0],
    [0.4, 0],
    [0.4, 0.15],
    [0.26, 0.28],
    [0.16, 1.0],
    [0.28, 1.06],
    [0.17, 1.12],
    [0.3, 1.42],
    [0.18, 1.42],
    [0.1, 1.55],
    [0, 1.6],
  ],
  k: [
    [0, 0],
    [0.4, 0],
    [0.4, 0.15],
    [0.26, 0.28],
    [0.17, 1.05],
    [0.3, 1.12],
    [0.19, 1.18],
    [0.28, 1.5],
    [0.12, 1.58],
    [0, 1.6],
  ],
};
export function man(M, s, kind, c, o = {}) {
  const k = maker(M, s);
  // Must be settled before MEN is read, which has no entry for n.
  if (kind === "n") {
    const h = T.plate2(
      [
        [-0.2, 0.3],
        [-0.26, 0.62],
        [-0.2, 0.95],
        [-0.06, 1.2],
        [0.02, 1.36],
        [0.08, 1.2],
        [0.2, 1.08],
        [0.42, 0.84],
        [0.38, 0.7],
        [0.24, 0.7],
        [0.1, 0.76],
        [0.2, 0.5],
        [0.24, 0.3],
      ],
      -0.12,
      0.12,
      0.05,
    );
    // The head is drawn as a flat outline with its thickness from -0.12 to 0.12. Exchanging y and
    // z when h is asked stands it upright, with the thickness along z. The round foot is made like
    // those of the other men.
    k.A(
      smin(
        0.05,
        (x, y, z) => h(x, z, y),
        T.turn(
          [
            [0, 0],
            [0.38, 0],
            [0.38, 0.14],
            [0.26, 0.28],
            [0, 0.34],
          ],
          0.03,
        ),
      ),
      [-0.5, -0.05, -0.45],
      [0.55, 1.45, 0.45],
      o.q || 0.04,
      c,
      { gloss: 0.5 },
    );
    return k;
  }
  let f = T.turn(MEN[kind], 0.02);
  // The tower gets a round well in its top and two slots that cross in the middle. They reach from
  // 0.98 to 1.14, through the top at 1.05, and leave four battlements.
  if (kind === "r")
    f = sub(
      f,
      uni(rcyl([0, 1.05, 0], 0.19, 0.12, 0.02), rbox([0, 1.06, 0], [0.5, 0.08, 0.055], 0.01), rbox([0, 1.06, 0], [0.055, 0.08, 0.5], 0.01)),
      0.01,
    );
  // The cross of the king. Its upright begins at 1.58, a little below the end of the outline at
  // 1.6, so that it does not float, and ends at 1.90, within the 2.0 given as the upper corner
  // below.
  if (kind === "k") f = uni(f, rbox([0, 1.74, 0], [0.045, 0.16, 0.045], 0.02), rbox([0, 1.76, 0], [0.13, 0.04, 0.045], 0.02));
  k.A(f, [-0.45, -0.05, -0.45], [0.45, 2.0, 0.45], o.q || 0.04, c, { gloss: 0.5 });
  return k;
}
// an old telephone with a dial; its receiver lies on it unless off is set (ten centimetres)
export function telephone(M, s, c = "#b8402e", o = {}) {
  const k = maker(M, s);
  k.A(
    smin(0.18, rbox([0, 0.28, 0], [1.0, 0.24, 0.85], 0.2), cone([0, 0.4, -0.1], [0, 0.95, -0.28], 0.62, 0.42)),
    [-1.2, -0.05, -1.1],
    [1.2, 1.5, 1.1],
    0.035,
    c,
    { gloss: 0.7 },
  );
  for (const q of [-1, 1]) for (const z of [-0.02, -0.5]) k.C(0.055, 0.075, 0.3, q * 0.42, 1.36, z, c, { gloss: 0.5 });
  // A frame of its own for the dial, moved to the front and tilted back, so that its parts can be
  // written around the origin as if it stood upright.
  const d = maker(M.clone().multiply(place(0, 0.82, 0.42, 0, -0.85)), s);
  d.C(0.5, 0.5, 0.06, 0, 0, 0.0, "#f3ead9", { rx: PI / 2 });
  // Disc and holes are written lying down, and the exchange of y and z at the end turns them to
  // the front.
  d.A(
    (x, y, z) =>
      max(
        sub(
          rcyl([0, 0, 0], 0.46, 0.04, 0.02),
          uni(
            ...Array.from({ length: 10 }, (_, i) => {
              // Ten finger holes, 0.52 apart from 0.6 to 5.28, which leaves a wider stretch of
              // about 1.6 without any. They reach 0.33 + 0.075 = 0.405 from the middle and stay
              // within the disc of 0.46.
              const a = 0.6 + i * 0.52;
              return cone([cos(a) * 0.33, -0.2, sin(a) * 0.33], [cos(a) * 0.33, 0.2, sin(a) * 0.33], 0.075, 0.075);
            }),
          ),
          0.01,
        )(x, z - 0.06, y),
        -9,
      ),
    [-0.55, -0.55, -0.05],
    [0.55, 0.55, 0.16],
    0.02,
    "#2a2422",
    { gloss: 0.6 },
  );
  d.C(0.17, 0.17, 0.05, 0, 0, 0.09, "#f3ead9", { rx: PI / 2 });
  // A place given as o.receiver counts from the telephone and not from the scene, because it is
  // multiplied onto M below.
  const r = o.receiver || place(0, 1.55, -0.26);
  const h = maker(M.clone().multiply(r), s);
  h.A(
    smin(
      0.12,
      cone([-0.85, 0.12, 0], [0.85, 0.12, 0], 0.13, 0.13),
      cone([-0.95, 0.1, 0], [-1.0, -0.16, 0], 0.2, 0.27),
      cone([0.95, 0.1, 0], [1.0, -0.16, 0], 0.2, 0.27),
    ),
    [-1.45, -0.5, -0.4],
    [1.45, 0.45, 0.4],
    0.035,
    c,
    { gloss: 0.7 },
  );
  // Only a cord of exactly 0 leaves it out. The points circle a slack curve with a radius of 0.05,
  // about five to a turn, which makes nearly twelve coils. It is built in the frame of the
  // telephone, so another place for the receiver does not change its path.
  if (o.cord !== 0) {
    const p = [];
    for (let i = 0; i < 60; i++) {
      const t = i / 59;
      p.push([
        1.0 + t * 0.5 - 0.9 * t * t + cos(i * 1.25) * 0.05,
        0.2 - t * 0.1 + sin(i * 1.25) * 0.05 + 0.3 * sin(t * PI) * -0.2,
        -0.4 - t * 0.45,
      ]);
    }
    k.T(p, 0.028, "#2a2422", { n: 240, m: 6 });
  }
  return k;
}
// a coat on a hanger, hook at the origin (metres)
export function coat(M, s, c, o = {}) {
  const k = maker(M, s);
  // Dividing z by 0.55 presses the round body flat. The values then grow too fast to be true
  // distances, so they are shrunk by 0.6. The sine takes off up to 0.006 for folds that run down
  // the cloth.
  k.A(
    (x, y, z) =>
      smin(0.05, cone([-0.17, -0.12, 0], [0.17, -0.12, 0], 0.05, 0.05), cone([0, -0.15, 0], [0, -(o.len || 1.0), 0], 0.15, 0.22))(
        x,
        y,
        z / 0.55,
      ) *
        0.6 -
      0.006 * sin(x * 40),
    [-0.34, -(o.len || 1.0) - 0.2, -0.2],
    [0.34, 0, 0.2],
    o.q || 0.03,
    c,
  );
  // A plain coat has neither sleeves nor the line down its front.
  if (!o.plain) {
    for (const q of [-1, 1])
      k.A(
        cone([q * 0.19, -0.14, 0], [q * 0.245, -0.66, 0.03], 0.052, 0.058),
        [q * 0.22 - 0.12, -0.76, -0.1],
        [q * 0.22 + 0.12, -0.05, 0.14],
        o.q || 0.03,
        mix(c, 0.08),
      );
    k.B(0.012, (o.len || 1) - 0.15, 0.01, 0, -0.5, 0.122, mix(c, 0.4), { noocc: 1, r: 0.003 });
  }
  k.T(
    [
      [0, -0.08, 0],
      [0, 0, 0],
      [0.03, 0.03, 0],
      [0.03, 0.07, 0],
      [0, 0.09, 0],
    ],
    0.006,
    "#8a9a9a",
    { n: 10, m: 5 },
  );
  return k;
}
// the corridor of the hospital, and a box-shaped room in general (metres)
export function corridor(o = {}) {
  const d = o.d || 14,
    w = o.w || 1.9,
    h = o.h || 2.9;
  // Three tiles across and one row for each metre, from z = 1.5 backwards. Each is 0.015 smaller
  // than its place, which leaves the joints. For the first row on the left (i + s) % 2 is -1,
  // which counts as true like 1, so the pattern holds there too.
  for (let i = 0; i < d; i += 1)
    for (const s of [-1, 0, 1])
      box(
        (w * 2) / 3 - 0.015,
        0.1,
        0.985,
        (s * w * 2) / 3,
        -0.05,
        1.5 - i,
        (i + s) % 2 ? o.floor || "#a9b5a8" : mix(o.floor || "#a9b5a8", 0.13),
        { r: 0.006, seg: 0.2 },
      );
  for (const s of [-1, 1]) {
    // The walls run from 2.5 to 1.5 - d, half a metre past the end wall at 2 - d, so no gap shows
    // in the corners. With a depth of 14 that is -12.5 and -12.
    box(0.1, h, d + 1, s * (w + 0.05), h / 2, 2 - d / 2, o.wall || "#7fa396", { seg: 0.18 });
    box(0.04, 0.12, d + 1, s * (w - 0.01), 0.95, 2 - d / 2, o.rail || "#e6d3b4", { seg: 0.5 });
    box(0.03, 0.95, d + 1, s * (w + 0.0), 0.46, 2 - d / 2, mix(o.wall || "#7fa396", 0.18), { seg: 0.25 });
  }
  box(w * 2, h, 0.1, 0, h / 2, 2 - d, mix(o.wall || "#7fa396", 0.1), { seg: 0.3 });
  box(w * 2, 0.1, d + 1, 0, h + 0.05, 2 - d / 2, o.ceil || "#cfd3c2", { seg: 0.4, noocc: 1 });
  // With ?? a count of 0 gives a dark corridor.
  for (let i = 0; i < (o.lamps ?? 4); i++) {
    const z = 2.1 - i * 2.8;
    box(0.9, 0.05, 0.22, 0, h - 0.04, z, "#fff3d2", { emi: 1 });
    // Only the first five lamps also light the room; any further ones merely shine themselves.
    // Their lights are numbered from 0, which is also the number that lantern takes when it is
    // given none.
    if (i < 5) K.light(i, 0, h - 0.5, z, 5, "#ffdcae", o.k ?? 1.15);
  }
}
// a door in a wall that faces +z; n is its number
export function door(M, s, c = "#8a5c45", n = "", o = {}) {
  const k = maker(M, s),
    F = o.frame || "#efe0c6";
  for (const q of [-1, 1]) k.B(0.09, 2.15, 0.12, q * 0.5, 1.07, 0, F, { r: 0.015, seg: 0.2 });
  k.B(1.09, 0.09, 0.12, 0, 2.14, 0, F, { r: 0.015 });
  k.B(0.92, 2.08, 0.06, 0, 1.04, 0.0, c, { r: 0.015, seg: 0.12 });
  // Two raised panels, the lower from 0.15 to 0.85 and the upper from 1.025 to 1.875, both inside
  // the leaf of 2.08.
  for (const y of [0.5, 1.45]) k.B(0.62, y < 1 ? 0.7 : 0.85, 0.02, 0, y, 0.035, mix(c, 0.1), { r: 0.01, seg: 0.12 });
  k.E(0.035, 0.035, 0.035, 0.37, 1.0, 0.08, "#d9a548", { gloss: 0.8 });
  // Compared with the empty text, so that a room 0 would still get its plate. At 0.052 the plate
  // lies just before the panels, whose face is at 0.045.
  if (n !== "") sheet(slipTex(n), 0.2, 0.14, M.clone().multiply(place(0, 1.62, 0.052)), { n: 1 });
  return k;
}
/**
 * A constant that stands below door works there because door is called only after the whole module
 * has run.
 */
const slipTex = (n) =>
  paper(320, 220, (g, a, b) => {
    g.fillStyle = "#e0b04e";
    g.beginPath();
    g.roundRect(4, 4, a - 8, b - 8, 26);
    g.fill();
    hand(g, String(n), a / 2, b / 2 + 4, 150, "#3a2a1c");
  });
// the hotel's car: dark green, six seats, a bonnet that goes on; its nose towards +x (metres)
export function hotelCar(M, s, o = {}) {
  const k = maker(M, s),
    c = o.c || "#1f4a3a",
    cr = "#d5dad2",
    q = o.q || 0.042;
  // Fills in the gloss and the norim of the car. What a part passes in op comes last and wins, as
  // the chrome does with a gloss of 1.
  const A = (f, lo, hi, col, op = {}, qq = q) => k.A(f, lo, hi, qq, col, { gloss: 0.5, norim: o.norim, ...op });
  // Four cylinders that are cut out of the body and out of the mudguards, so that the wheels have
  // room: 0.46 against tyres of 0.39. The wheels further down repeat the same x, so both places
  // must change together.
  const wh = [1.72, -1.75].flatMap((x) => [1, -1].map((z) => cone([x, 0.4, z * 0.5], [x, 0.4, z * 1.1], 0.46, 0.46)));
  A(
    sub(smin(0.12, rbox([-0.1, 0.82, 0], [2.4, 0.24, 0.7], 0.18), rbox([1.35, 1.06, 0], [1.12, 0.2, 0.44], 0.17)), uni(...wh), 0.03),
    [-2.7, 0.45, -1],
    [2.7, 1.4, 1],
    c,
  );
  A(
    sub(
      rbox([-0.9, 1.38, 0], [1.38, 0.36, 0.71], 0.2),
      uni(
        ...[-1.75, -0.9, -0.05].map((x) => rbox([x, 1.42, 0], [0.35, 0.19, 1.2], 0.08)),
        rbox([0.4, 1.42, 0], [0.6, 0.19, 0.56], 0.08),
        rbox([-2.2, 1.42, 0], [0.5, 0.14, 0.42], 0.08),
      ),
      0.015,
    ),
    [-2.45, 0.95, -0.85],
    [0.65, 1.85, 0.85],
    c,
    {},
    q * 0.75,
  );
  A(rbox([-0.9, 1.72, 0], [1.34, 0.07, 0.7], 0.07), [-2.4, 1.6, -0.8], [0.6, 1.85, 0.8], c);
  // An open car shows its seats through the windows. Otherwise one dark block fills the cabin; it
  // ends at 0.62, inside the walls at 0.71, and so is seen only in the window holes and looks like
  // glass.
  if (o.open) {
    k.B(2.4, 0.3, 1.2, -0.95, 1.06, 0, "#a9603f", { r: 0.1, seg: 0.2 });
    k.B(0.14, 0.6, 1.2, -1.0, 1.3, 0, "#a9603f", { r: 0.06, seg: 0.2 });
  } else k.B(2.5, 0.5, 1.24, -0.9, 1.38, 0, o.glass || "#24363a", { r: 0.1, gloss: 0.6, seg: 0.2 });
  // z is the side, 1 or -1, and multiplies every distance from the middle, so each part below is
  // written once for both sides.
  for (const z of [1, -1]) {
    A(
      sub(
        smin(0.12, ell([1.72, 0.66, z * 0.76], [0.72, 0.36, 0.2]), cone([1.1, 0.62, z * 0.8], [0.35, 0.36, z * 0.82], 0.13, 0.05)),
        uni(...wh),
        0.03,
      ),
      [0.2, 0.2, z * 0.76 - 0.4],
      [2.6, 1.15, z * 0.76 + 0.4],
      mix(c, 0.08),
    );
    A(
      sub(
        smin(0.1, ell([-1.75, 0.68, z * 0.76], [0.76, 0.38, 0.2]), cone([-1.2, 0.5, z * 0.8], [-0.9, 0.36, z * 0.82], 0.1, 0.05)),
        uni(...wh),
        0.03,
      ),
      [-2.7, 0.2, z * 0.76 - 0.4],
      [-0.7, 1.2, z * 0.76 + 0.4],
      mix(c, 0.08),
    );
    k.B(1.9, 0.05, 0.24, -0.1, 0.34, z * 0.82, "#26343a", { r: 0.02 });
    for (const x of [1.72, -1.75]) {
      k.C(0.39, 0.39, 0.18, x, 0.39, z * 0.74, "#1d2022", { rx: PI / 2, n: 40 });
      k.C(0.29, 0.29, 0.19, x, 0.39, z * 0.745, "#efe6d2", { rx: PI / 2, n: 40 });
      k.C(0.17, 0.17, 0.2, x, 0.39, z * 0.75, c, { rx: PI / 2, n: 30 });
      k.E(0.09, 0.09, 0.05, x, 0.39, z * 0.86, cr, { gloss: 1 });
    }
    // two lamps like surprised eyes
    k.E(0.17, 0.175, 0.175, 2.26, 1.02, z * 0.57, cr, { gloss: 1 });
    // Lamps that are off still shine a little, so that the face of the car can be read in the
    // dark.
    k.E(0.06, 0.148, 0.148, 2.4, 1.02, z * 0.57, o.on ? "#fff3cf" : "#f7efdd", { emi: o.on ? 1 : 0.35 });
    if (o.on) {
      // The glow stands in the scene and not in the frame of the car, so its point goes through M
      // and its size is multiplied by s.
      const v = new THREE.Vector3(2.52, 1.02, z * 0.57).applyMatrix4(M);
      K.glow(v.x, v.y, v.z, 1.5 * s, "255,225,160", 0.85);
    }
    k.C(0.03, 0.03, 0.3, 2.2, 0.85, z * 0.6, cr, { gloss: 1 });
    k.E(0.03, 0.07, 0.07, -2.5, 0.85, z * 0.6, "#d8432f", { emi: 0.7 });
    k.B(0.16, 0.02, 0.025, -0.5, 1.08, z * 0.715, cr, { gloss: 1 });
  }
  A(rbox([2.44, 0.92, 0], [0.07, 0.36, 0.27], 0.06), [2.2, 0.4, -0.4], [2.65, 1.4, 0.4], cr, { gloss: 1 }, 0.03);
  // Nine bars from -0.2 to 0.2, within the radiator's half width of 0.27, on its front face at
  // 2.44 + 0.07 = 2.51.
  for (let i = -4; i < 5; i++) k.B(0.04, 0.58, 0.02, 2.51, 0.92, i * 0.05, "#3a4548", { noocc: 1, r: 0.008 });
  k.C(0.035, 0.035, 1.7, 2.72, 0.5, 0, cr, { rx: PI / 2, gloss: 1 });
  k.C(0.035, 0.035, 1.7, -2.66, 0.5, 0, cr, { rx: PI / 2, gloss: 1 });
  A(
    smin(0.01, cone([2.42, 1.3, 0], [2.3, 1.42, 0], 0.012, 0.02), ell([2.24, 1.42, 0], [0.1, 0.03, 0.03])),
    [2.1, 1.2, -0.08],
    [2.5, 1.5, 0.08],
    cr,
    { gloss: 1 },
    0.012,
  );
  return k;
}
// the back seat, seen from the front (metres); the glass shows a picture of the view
export function backseat(o = {}) {
  const L = o.c || "#a9603f",
    G = "#1f4a3a";
  const tuft = (x, y, z) => {
    // The two sines are zero along two sets of slanting lines that cross in diamonds, and the root
    // makes the change sharp at those lines. The result lies between -0.036 and 0.
    const u = x * 4.6,
      v = y * 5.2;
    return -0.018 * (abs(sin(u + v)) ** 0.5 + abs(sin(u - v)) ** 0.5);
  };
  K.blob(
    (x, y, z) => rbox([0, 0.22, 0.1], [1.05, 0.17, 0.42], 0.12)(x, y, z) - 0.02 * abs(sin(x * 4.6)) ** 0.5,
    [-1.2, 0, -0.5],
    [1.2, 0.5, 0.7],
    0.022,
    L,
    { char: 1, gloss: 0.25 },
  );
  // The pattern is turned round and lowered by 0.036, so the sum again lies between -0.036 and 0.
  // The back therefore only grows out of its box, by 0.036 at most, and stays between the corners
  // given.
  K.blob(
    (x, y, z) => rbox([0, 0.72, -0.42], [1.05, 0.46, 0.15], 0.13, 0, -0.12)(x, y, z) + tuft(x, y, z) * -1 - 0.036,
    [-1.2, 0.2, -0.8],
    [1.2, 1.3, -0.1],
    0.02,
    L,
    { char: 1, gloss: 0.25 },
  );
  for (let j = 0; j < 3; j++)
    for (let i = -3; i < 4; i++) {
      // Every second row is moved by half a step, so that the buttons are staggered. The test
      // below drops those that would hang over the edge: in the middle row i = 3 gives 3.5 * 0.341
      // = 1.19. Each row is 0.21 higher and about 0.023 further back, as the seat leans.
      const x = (i + (j % 2) * 0.5) * 0.341;
      if (abs(x) < 1)
        K.blob(
          ell([x, 0.56 + j * 0.21, -0.235 - (j * 0.21 + 0.0) * 0.11], [0.02, 0.02, 0.016]),
          [x - 0.04, 0.5 + j * 0.21, -0.35],
          [x + 0.04, 0.62 + j * 0.21, -0.18],
          0.007,
          mix(L, 0.35),
          { char: 1, noocc: 1 },
        );
    }
  // walls, rear window, roof
  box(3, 1.3, 0.1, 0, 0.6, -0.78, G, { seg: 0.2 });
  const win = (w, h, x, y, z, ry) => {
    const g = new THREE.PlaneGeometry(w, h);
    // The view is a function that is given the turn of the window, so it can return one picture
    // for the back and others for the sides. Without it the glass is one plain colour.
    if (o.view) {
      T.decal(o.view(ry), g, place(x, y, z, ry), { emi: o.emi ?? 0.85, tint: "#e0e0e0" });
    } else T.maker(place(x, y, z, ry)).G(g, o.glass || "#8fb4c0", { emi: 0.8 });
  };
  box(3, 0.24, 0.1, 0, 1.28, -0.72, "#efe0c6", { seg: 0.2, r: 0.03 });
  for (const q of [-1, 1]) box(0.5, 0.7, 0.1, q * 1.05, 1.6, -0.72, "#efe0c6", { seg: 0.2, r: 0.03 });
  win(1.7, 0.5, 0, 1.6, -0.76, 0);
  box(3, 0.12, 0.1, 0, 1.9, -0.72, "#efe0c6", { r: 0.03 });
  for (const q of [-1, 1]) {
    box(0.1, 1.2, 3, q * 1.28, 0.55, 0.6, "#8a4a34", { seg: 0.2, r: 0.03 });
    box(0.1, 0.1, 3, q * 1.26, 1.2, 0.6, "#d9a548", { seg: 0.4, r: 0.03, gloss: 0.6 });
    // A plane faces +z, so the right pane is turned by a quarter to the left and the left one to
    // the right, and both show their pictures to the inside.
    win(1.5, 0.62, q * 1.27, 1.56, 0.35, (-q * PI) / 2);
    box(0.1, 0.75, 0.12, q * 1.26, 1.55, -0.5, "#efe0c6", { r: 0.03 });
    box(0.1, 0.14, 3, q * 1.26, 1.93, 0.6, "#efe0c6", { r: 0.03, seg: 0.4 });
  }
  box(3, 0.1, 3, 0, 2.02, 0.5, "#f3e6cd", { seg: 0.3 });
  box(3, 0.1, 2, 0, -0.05, 0.9, "#3a3230", { seg: 0.4 });
}
// a letter as high as a door, with little bulbs; on switches them on (metres)
export function letterC(M, s, o = {}) {
  const k = maker(M, s),
    R = 0.72,
    W = 0.2;
  // A ring of radius 0.72, 0.2 to each side, cut open on the right by two slanting lines. At y = 0
  // all beyond x = 0.1 is gone, at y = 0.5 only what lies beyond 0.41. The slanting term grows by
  // 1.18 for each unit, the root of 1 + 0.62 * 0.62, and 0.85 brings that back to one.
  const f = (x, y, z) => max(abs(hypot(x, y) - R) - W, abs(z) - 0.11, x - 0.1 - abs(y) * 0.62) * 0.85;
  k.A((x, y, z) => f(x, y, z) - 0.01, [-1.05, -1.05, -0.2], [1.05, 1.05, 0.2], 0.026, o.c || "#c9402e", { gloss: 0.4 });
  // The pale face is the same letter drawn 0.05 narrower on each side, so that a red rim stays
  // around it. Its opening must follow the slant of 0.62 above.
  k.A(
    (x, y, z) => max(abs(hypot(x, y) - R) - W + 0.05, abs(z - 0.115) - 0.012, x - 0.03 - abs(y) * 0.62) * 0.85,
    [-1.05, -1.05, 0.05],
    [1.05, 1.05, 0.2],
    0.02,
    o.on ? "#ffd27a" : "#efe0c6",
    o.on ? { emi: 0.75 } : {},
  );
  // Fifteen bulbs from 0.86 to 2 * PI - 0.86, so the gap is the same above and below. Three of
  // them stay dark even when the letter is on, and always the same three.
  for (let i = 0; i < 15; i++) {
    const a = 0.86 + (i * (PI * 2 - 1.72)) / 14,
      x = cos(a) * R,
      y = sin(a) * R,
      dead = [3, 8, 12].includes(i);
    k.E(0.042, 0.042, 0.035, x, y, 0.14, o.on && !dead ? "#fff6d8" : "#a89a86", { emi: o.on && !dead ? 1 : 0, gloss: 0.6 });
    if (o.on && !dead) {
      const v = new THREE.Vector3(x, y, 0.2).applyMatrix4(M);
      K.glow(v.x, v.y, v.z, 0.55 * s, "255,205,120", 0.65);
    }
  }
  return k;
}
// the doorbell that coughs (ten centimetres)
export function bell(M, s, o = {}) {
  const k = maker(M, s);
  // The discs are made lying down, and exchanging y and z turns them towards the viewer. The
  // button below is turned in the same way.
  k.A(
    smin(
      0.08,
      (x, y, z) => rcyl([0, 0, 0], 1.3, 0.14, 0.1)(x, z, y),
      (x, y, z) => rcyl([0, 0.16, 0], 1.0, 0.1, 0.08)(x, z, y),
    ),
    [-1.5, -1.5, -0.3],
    [1.5, 1.5, 0.5],
    0.035,
    "#d9a548",
    { gloss: 0.8 },
  );
  k.A(
    (x, y, z) => smin(0.05, (a, b, c) => rcyl([0, 0.3, 0], 0.42, 0.12, 0.08)(a, c, b), ell([0, 0, 0.4], [0.4, 0.4, 0.1]))(x, y, z),
    [-0.6, -0.6, 0.1],
    [0.6, 0.6, 0.65],
    0.025,
    o.c || "#f3ead9",
    { gloss: 0.8 },
  );
  for (const q of [-1, 1]) {
    k.E(0.09, 0.09, 0.05, q * 1.08, 0, 0.16, "#8a6a30", { gloss: 0.6 });
    // The slots of the two screws lean against each other, as q changes the sign of the turn.
    k.B(0.14, 0.025, 0.02, q * 1.08, 0, 0.21, "#4a3a1c", { noocc: 1, r: 0.006, rz: 0.5 * q });
  }
  return k;
}
// a prison wall with barred windows (metres)
export function cells(o = {}) {
  box(14, 9, 0.3, 0, 4, -2, o.c || "#a39a8a", { seg: 0.2 });
  for (let r = 0; r < 16; r++)
    for (let i = 0; i < 12; i++)
      if ((i * 5 + r * 3) % 7 === 0)
        box(0.62, 0.24, 0.05, -6 + i * 1.1 + (r % 2) * 0.5, 0.2 + r * 0.5, -1.84, mix(o.c || "#a39a8a", 0.12), {
          r: 0.02,
          noocc: 1,
          seg: 1,
        });
}
export function grille(x, y, z, w = 0.7, h = 0.6, lit = "#f7c98a", emi = 0.85) {
  P.pane(w, h, x, y, z, lit, { emi });
  box(w + 0.16, 0.09, 0.16, x, y - h / 2 - 0.04, z + 0.04, "#c9c0ae", { r: 0.015 });
  // Five bars with steps of a fifth of the width, from -0.28 to 0.28 for a window of 0.7.
  for (let i = 0; i < 5; i++) cyl(0.018, 0.018, h, x + ((i - 2) * w) / 5, y, z + 0.05, "#33424c", { noocc: 1 });
}
// the fridge door with a drawing on it and two plums that hold it (ten centimetres)
export function fridge(art) {
  const F = "#cfdcd2";
  box(8, 9, 0.8, -0.4, 0, -0.45, F, { r: 0.3, seg: 0.07, gloss: 0.2 });
  box(9, 0.07, 0.9, -0.9, -3.2, -0.42, "#5f7376", { noocc: 1 });
  cyl(0.15, 0.15, 3.6, 2.82, -0.2, 0.42, "#d9a548", { gloss: 0.8 });
  for (const y of [-1.9, 1.5]) cyl(0.12, 0.12, 0.5, 2.82, y, 0.17, "#d8d2c0", { rx: PI / 2 });
  box(6, 12, 0.3, 7, 0, -1.6, "#4f7376", { seg: 0.3 });
  // Hangs the drawing a little crooked.
  const M = place(-0.5, 0.02, 0.0, 0, 0, -0.035);
  const t = paper(1300, 1040, (g, a, b) => {
    g.fillStyle = "#faf0dc";
    g.fillRect(0, 0, a, b);
    // The paper has the same shape as the plane below, 1300 to 1040 like 5.2 to 4.16, so nothing
    // is stretched there. The frame drawn next covers the outer 50 points and so hides the edge of
    // the picture, which begins at 40.
    g.drawImage(art, 40, 40, a - 80, b - 80);
    g.strokeStyle = "rgba(250,240,220,1)";
    g.lineWidth = 60;
    g.strokeRect(20, 20, a - 40, b - 40);
  });
  const g = new THREE.PlaneGeometry(5.2, 4.16, 30, 24);
  {
    const p = g.attributes.position;
    for (let i = 0; i < p.count; i++) {
      const x = p.getX(i),
        y = p.getY(i);
      // Bends up only the lower right corner. There x - y - 2.6 is 2.08, which lifts the paper to
      // about 0.18, while the rest stays at 0.02. The plane has 30 by 24 parts because it could
      // not bend without points in between, and the normals must be worked out after the change
      // for the light to follow the curl.
      p.setZ(i, 0.02 + 0.16 * max(0, (x - y - 2.6) / 2.1) ** 2);
    }
    g.computeVertexNormals();
  }
  decal(t, g, M, {});
  K.addOcc((x, y, z) => rbox([-0.5, 0.02, 0.0], [2.6, 2.08, 0.02], 0.01)(x, y, z), [-0.5, 0.02, 0], 3.4);
  const mg = (x, y, c) => {
    const k = maker(place(x, y, 0.14));
    k.A(smin(0.03, ell([0, 0, 0], [0.24, 0.27, 0.15])), [-0.35, -0.35, -0.2], [0.35, 0.35, 0.25], 0.02, c, { gloss: 0.7 });
    k.A(cone([0, 0.24, 0], [0.06, 0.38, 0.02], 0.025, 0.02), [-0.1, 0.15, -0.1], [0.2, 0.5, 0.1], 0.012, "#5b4033");
    k.A(ell([0.17, 0.34, 0.02], [0.12, 0.055, 0.03], 0.4), [0, 0.2, -0.1], [0.4, 0.5, 0.1], 0.014, "#5d8a63");
  };
  // One plum at the top and one at the lower left, which leaves the curled corner free.
  mg(-0.45, 1.98, "#7d3f5c");
  mg(-2.72, -1.62, "#7d3f5c");
}
// a duck sticker; n says how much of it has been scratched off
export const duck = (n) =>
  paper(300, 260, (g) => {
    g.fillStyle = "#fffaf0";
    const body = () => {
      g.beginPath();
      g.ellipse(140, 165, 98, 62, 0, 0, 7);
      g.ellipse(205, 92, 50, 48, 0, 0, 7);
      g.fill();
    };
    g.lineJoin = "round";
    g.strokeStyle = "#fffaf0";
    g.lineWidth = 26;
    g.beginPath();
    g.ellipse(140, 165, 98, 62, 0, 0, 7);
    g.stroke();
    g.beginPath();
    g.ellipse(205, 92, 50, 48, 0, 0, 7);
    g.stroke();
    g.beginPath();
    g.moveTo(245, 85);
    g.lineTo(286, 104);
    g.lineTo(245, 118);
    g.closePath();
    g.stroke();
    g.fillStyle = "#f6c52e";
    body();
    g.beginPath();
    g.moveTo(42, 150);
    g.lineTo(20, 100);
    g.lineTo(86, 120);
    g.fill();
    g.fillStyle = "#e0702c";
    g.beginPath();
    g.moveTo(245, 85);
    g.lineTo(286, 104);
    g.lineTo(245, 118);
    g.fill();
    g.fillStyle = "#2a1c14";
    g.beginPath();
    g.arc(216, 82, 8, 0, 7);
    g.fill();
    g.strokeStyle = "#d99a1e";
    g.lineWidth = 9;
    g.beginPath();
    g.arc(125, 150, 46, 0.2, 2.2);
    g.stroke();
    // From here on strokes take paint away and leave holes, so the black matters only because it
    // is solid. This has to come last, as it rubs out whatever is already there.
    g.globalCompositeOperation = "destination-out";
    g.strokeStyle = "#000";
    g.lineCap = "round";
    // Seeding with n gives each sticker its own scratches, the same ones each time. It also sets
    // the generator that books draws from.
    P.seed(n * 31 + 5);
    // n picks a state from 0 to 4 and is not itself an amount: 1 has nine scratches, 2 only three.
    // Any other n finds no count, and the loop does not run.
    const m = [0, 9, 3, 16, 5][n];
    for (let i = 0; i < m; i++) {
      g.lineWidth = 8 + P.rnd() * 13;
      const x = 20 + P.rnd() * 190,
        y = 20 + P.rnd() * 70 + (n === 3 ? 40 : 60);
      g.beginPath();
      g.moveTo(x, y);
      g.quadraticCurveTo(x + 40, y + 50, x + 70 + P.rnd() * 40, y + 90 * P.rnd() + 30);
      g.stroke();
    }
  });
// page seven: one bill in two halves. side -1 left, 1 right, 0 both, with the seam that holds them (paint on 900 x 1100)
export const receipt = (side) =>
  paper(900, 1100, (g, a, b) => {
    const tear = [];
    // 45 points from top to bottom around 0.52 of the width, at most 24 + 15 = 39 to either side.
    // Both halves and the seam use this one list, so the torn edges fit exactly.
    for (let i = 0; i <= 44; i++) tear.push([a * 0.52 + 24 * sin(i * 1.9) + 15 * sin(i * 4.7 + 1), (i * b) / 44]);
    // Cuts out one side of the tear and paints the whole bill into it. What crosses the tear is
    // drawn at the same place in both halves, so it goes on from one to the other when they lie
    // together.
    const half = (q, c) => {
      g.save();
      g.beginPath();
      g.moveTo(q < 0 ? 8 : a - 8, 8);
      // Held 8 points away from the top and bottom, so that the tear meets the corners of the
      // paper.
      for (const [x, y] of tear) g.lineTo(x, min(b - 8, max(8, y)));
      g.lineTo(q < 0 ? 8 : a - 8, b - 8);
      g.closePath();
      g.clip();
      g.fillStyle = c;
      g.fillRect(0, 0, a, b);
      const sc = (x, y, l, s, n, w) => {
        g.strokeStyle = "#5b4a42";
        g.lineWidth = w;
        g.lineCap = "round";
        let u = x,
          k = n;
        g.beginPath();
        g.moveTo(u, y);
        while (u < x + l) {
          // The scribble has its own generator, started from the number it is given, so both
          // halves draw the same line. Each loop moves on by 0.45 to 0.8 of the size, so the line
          // may end up to that much past its length.
          k = (k * 16807) % 2147483647;
          const r = k / 2147483647,
            d = s * (0.45 + r * 0.35);
          g.bezierCurveTo(u + d * 0.2, y - s * (0.4 + r * 0.9), u + d * 0.75, y - s * (0.1 + r * 0.5), u + d, y);
          u += d;
        }
        g.stroke();
      };
      g.strokeStyle = "#8a7a6a";
      g.lineWidth = 7;
      g.strokeRect(52, 52, a - 104, b - 104);
      hand(g, "4", 185, 205, 230, "#33282a");
      sc(320, 170, 460, 44, 5, 8);
      sc(320, 245, 380, 44, 9, 8);
      for (let i = 0; i < 3; i++) sc(110, 400 + i * 78, 600 - i * 90, 40, i * 7 + 3, 7);
      // a C with a bend in it, like a road
      g.strokeStyle = "#2b4a8a";
      g.lineWidth = 34;
      g.lineCap = "round";
      g.beginPath();
      g.moveTo(705, 700);
      g.bezierCurveTo(640, 590, 330, 600, 300, 780);
      g.bezierCurveTo(275, 950, 560, 1010, 735, 905);
      g.stroke();
      g.save();
      // The stamp is the one thing that differs: each half has its own place and tilt for it, so
      // that each carries a whole one.
      g.translate(q < 0 ? 225 : 690, q < 0 ? 900 : 480);
      g.rotate(q < 0 ? -0.25 : 0.2);
      g.strokeStyle = "rgba(200,50,40,.85)";
      g.lineWidth = 13;
      g.beginPath();
      g.arc(0, 0, 92, 0, 7);
      g.stroke();
      g.lineWidth = 20;
      g.beginPath();
      g.moveTo(-42, 4);
      g.lineTo(-10, 38);
      g.lineTo(50, -38);
      g.stroke();
      g.restore();
      // Gives back the full sheet. Without it the second half and the seam would be cut to the
      // shape of the first.
      g.restore();
    };
    // 0 passes both tests and the one for the seam, while -1 and 1 pass one each.
    if (side <= 0) half(-1, "#eed9a0");
    if (side >= 0) half(1, "#f8f3e4");
    if (!side) {
      g.strokeStyle = "rgba(90,60,40,.5)";
      g.lineWidth = 4;
      g.beginPath();
      tear.forEach(([x, y], i) => (i ? g.lineTo(x, y) : g.moveTo(x, y)));
      g.stroke();
    }
  });
// a tuba that stands on its bow, bell up (metres)
export function tuba(M, s) {
  const k = maker(M, s),
    c = "#e0b04e";
  // The bell is a half outline of radius and height, turned round: from 0.035 at its foot to 0.27
  // at the rim.
  k.A(
    (x, y, z) =>
      rev(
        [
          [0.035, 0.1],
          [0.05, 0.42],
          [0.12, 0.66],
          [0.27, 0.82],
        ],
        0.012,
      )(x, y, z),
    [-0.32, 0.05, -0.32],
    [0.32, 0.86, 0.32],
    0.014,
    c,
    { gloss: 1 },
  );
  // The tube begins at 0.12, a little inside the foot of the bell at 0.1, so that no gap shows
  // where they meet.
  k.T(
    [
      [0, 0.12, 0],
      [0, -0.2, 0],
      [0.06, -0.3, 0],
      [0.17, -0.3, 0],
      [0.22, -0.2, 0],
      [0.22, 0.2, 0],
      [0.16, 0.28, 0],
      [0.1, 0.2, 0.04],
      [0.1, -0.12, 0.05],
      [0.05, -0.18, 0.06],
    ],
    0.036,
    c,
    { gloss: 1, n: 90, m: 12 },
  );
  for (let i = 0; i < 3; i++) {
    // Three valves, 0.055 apart. Each ends at 0.12 and its cap begins at 0.115, so the two touch.
    k.C(0.026, 0.026, 0.2, 0.1 + i * 0.055, 0.02, 0.09, c, { gloss: 1 });
    k.C(0.014, 0.014, 0.05, 0.1 + i * 0.055, 0.14, 0.09, "#f3ead9");
  }
  k.T(
    [
      [0.16, 0.26, 0],
      [0.02, 0.34, 0.1],
      [-0.1, 0.36, 0.17],
    ],
    0.013,
    c,
    { gloss: 1 },
  );
  k.E(0.028, 0.028, 0.028, -0.11, 0.36, 0.18, "#c9cfca", { gloss: 1 });
  return k;
}
// the band on the hero's ankle, with its green lamp (metres)
export function band(c) {
  // Asks the finished figure where its ankle is, so the pose and place of c must be settled before
  // this call. The band takes over the turn of the figure, which keeps the lamp at its front.
  const v = c.userData.ankle(1),
    k = maker(place(v.x, v.y + 0.06, v.z, c.rotation.y));
  k.A(torus([0, 0, 0], 0.066, 0.024), [-0.12, -0.05, -0.12], [0.12, 0.05, 0.12], 0.009, "#1d2224");
  k.E(0.023, 0.023, 0.02, 0, 0, 0.09, "#35d06a", { emi: 1 });
  K.glow(v.x, v.y + 0.06, v.z + 0.12, 0.32, "70,230,130", 0.85);
}

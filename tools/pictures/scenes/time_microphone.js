// A microphone in front of a large dial.
import {
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cone,
  cup,
  decal,
  glow,
  lamp,
  light,
  maker,
  paper,
  place,
  rcyl,
  render,
  smin,
  steam,
  sub,
  tube,
  uni,
} from "../kit/stage.js";

const { PI, cos, sin } = Math;

/**
 * Goes from the back wall to the desk: scattered bricks, the lit dial with its rim, the
 * microphone, then cup, steam and hanging lamp. The dial is drawn flat on a canvas and carried by
 * a disc; the microphone's parts are placed through k, relative to the centre of its ring.
 */
export default async (w, h) => {
  lamp({ L: [-0.4, 0.55, 0.75], k: 0.5, s: 0.4, sky: "#6f8f96", gnd: "#5a4450", bg: "#16262c" });
  box(30, 20, 0.4, 0, 4, -6, "#4a4a4a", { seg: 0.5 });
  for (let r = 0; r < 12; r++)
    for (let i = 0; i < 13; i++) {
      // Because 7 and 3 leave the same remainder by 4, this holds exactly when i + r is a multiple
      // of 4. The bricks therefore fall on diagonals, 39 out of 156.
      if ((i * 7 + r * 3) % 4 === 0)
        box(2.0, 0.9, 0.12, -13 + i * 2.15 + (r % 2), -3 + r * 1.05, -5.8, "#5b4a44", { r: 0.08, noocc: 1, seg: 1 });
    }
  // the dial that people rely on: nineteen minutes past three
  const D = paper(1200, 1200, (g) => {
    const c = 600;
    const q = g.createRadialGradient(c, c, 50, c, c, 600);
    q.addColorStop(0, "#fff3cf");
    q.addColorStop(1, "#f2cf8c");
    g.fillStyle = q;
    g.beginPath();
    g.arc(c, c, 598, 0, 7);
    g.fill();
    g.fillStyle = "#33282a";
    for (let i = 0; i < 60; i++) {
      g.save();
      g.translate(c, c);
      // Six degrees for each step. The marks are drawn as if at twelve and turned into place, and
      // save and restore keep the turns from adding up.
      g.rotate((i * PI) / 30);
      const b = i % 5 === 0;
      g.fillRect(b ? -13 : -4, -560, b ? 26 : 8, b ? 110 : 40);
      g.restore();
    }
    // Draws a hand pointing at twelve, with a tail of 70 behind the centre and a tip 45 percent as
    // wide, then turns it clockwise by a. It takes whatever fill colour is set, so the red has to
    // be chosen before the last call.
    const H = (a, l, w1) => {
      g.save();
      g.translate(c, c);
      g.rotate(a);
      g.beginPath();
      g.moveTo(-w1, 70);
      g.lineTo(w1, 70);
      g.lineTo(w1 * 0.45, -l);
      g.lineTo(-w1 * 0.45, -l);
      g.fill();
      g.restore();
    };
    // The hour hand moves on with the minutes: (3 + 19/60) * 30 = 99.5 degrees. The minute hand is
    // at 19 * 6 = 114, and the red one at 60 degrees shows ten seconds.
    H(((3 + 19 / 60) * PI) / 6, 300, 26);
    H((19 * PI) / 30, 480, 18);
    g.fillStyle = "#c9402e";
    H((2 * PI) / 6, 500, 6);
    g.beginPath();
    g.arc(c, c, 34, 0, 7);
    g.fill();
  });
  const d = new THREE.CircleGeometry(4.3, 80);
  // The disc is moved in its own geometry because decal gets an identity matrix. The rim below
  // repeats the same centre, and its inner edge at 4.12 covers the disc's edge at 4.3.
  d.translate(0.9, 2.2, -4.6);
  decal(D, d, new THREE.Matrix4(), { emi: 0.8 });
  const rg = addMesh(new THREE.TorusGeometry(4.4, 0.28, 16, 90), "#8a5a30", { char: 1, gloss: 0.7 });
  rg.position.set(0.9, 2.2, -4.6);
  glow(0.9, 2.2, -4.2, 15, "255,190,100", 0.35);
  box(24, 0.5, 9, 0, -2.6, 0, "#6b4435", { seg: 0.3 });
  // the microphone: a ring, four springs, a face of holes
  const k = maker(place(-0.35, 0.9, 0.6, 0.24));
  const r2 = new THREE.TorusGeometry(1.35, 0.13, 18, 80);
  k.G(r2, "#d9a548", { gloss: 0.9, nobake: 0 });
  // Thirty-seven round pits are cut from the front. Turning 2.4 radians each time while the
  // distance grows with the square root of i spaces them evenly, like seeds in a sunflower; the
  // last is 0.69 from the centre, inside the 0.82 radius. They start at z = 0.2, so they don't go
  // through to the back.
  k.A(
    sub(
      (x, y, z) => rcyl([0, 0, 0], 0.82, 0.3, 0.12)(x, z, y),
      uni(
        ...Array.from({ length: 37 }, (_, i) => {
          const a = i * 2.4,
            q = 0.115 * Math.sqrt(i);
          return cone([cos(a) * q, sin(a) * q, 0.2], [cos(a) * q, sin(a) * q, 0.5], 0.042, 0.042);
        }),
      ),
      0.012,
    ),
    [-1, -1, -0.45],
    [1, 1, 0.45],
    0.026,
    "#c9cfca",
    { gloss: 0.9 },
  );
  for (let i = 0; i < 4; i++) {
    const a = PI / 4 + (i * PI) / 2,
      p = [];
    for (let j = 0; j <= 40; j++) {
      const t = j / 40,
        q = 0.82 + t * 0.45;
      // The point walks outwards from the disc's edge at 0.82 to 1.27, which is inside the ring's
      // metal, while circling at radius 0.05 across the direction of travel. Forty steps of 1.3
      // radians make a little over eight coils.
      p.push([cos(a) * q + cos(j * 1.3) * 0.05 * sin(a), sin(a) * q - cos(j * 1.3) * 0.05 * cos(a), sin(j * 1.3) * 0.05]);
    }
    k.T(p, 0.018, "#efe3cb", { n: 160, m: 6 });
  }
  k.C(0.09, 0.09, 1.7, 0, -2.2, 0, "#d9a548", { gloss: 0.8 });
  k.A(
    smin(0.1, rcyl([0, -3.15, 0], 1.0, 0.13, 0.1), rcyl([0, -2.95, 0], 0.35, 0.12, 0.08)),
    [-1.2, -3.4, -1.2],
    [1.2, -2.6, 1.2],
    0.04,
    "#2a2422",
    { gloss: 0.6 },
  );
  // This ball hides the joint where the stem meets the bottom of the ring.
  k.E(0.16, 0.16, 0.16, 0, -1.42, 0, "#d9a548", { gloss: 0.8 });
  // tea, a biscuit, a cellar lamp
  cup(place(2.5, -2.35, 1.8, -0.5, 0, 0, 1.15), 1.15, "#efe3cb", { band: "#2f7f82" });
  steam(2.55, -1.1, 1.9, 1.0);
  tube(
    [
      [-4.6, 9, 0.2],
      [-4.6, 5.3, 0.2],
    ],
    0.04,
    "#101c1f",
  );
  // An open cone for the shade. The bulb is centred near its lower edge at 4.525, so about half of
  // it hangs out and can be seen from the front.
  const ls = addMesh(new THREE.CylinderGeometry(0.2, 1.1, 0.75, 36, 2, true), "#2f7f82", { nobake: 1 });
  ls.position.set(-4.6, 4.9, 0.2);
  const b = addMesh(new THREE.SphereGeometry(0.3, 18, 12), "#fff0c0", { emi: 1 });
  b.position.set(-4.6, 4.5, 0.2);
  glow(-4.6, 4.4, 0.6, 5, "255,195,120", 0.7);
  light(0, -4.2, 3.8, 1.8, 9, "#ffc27a", 2.2);
  light(1, 1, 2, -2, 6, "#ffcf8a", 1.2);
  bake();
  // 15.5 - 14.9 = 0.6, the microphone's z, so the dial behind it is left to the blur.
  return render(camera(w, h, 31, [-0.4, 1.0, 15.5], [0.1, 0.75, 0], -0.02), w, h, { focus: 14.9, blur: 1.4, keep: 0.07 });
};

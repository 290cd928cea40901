// Bust without a nose, jar "2 of 6", hair tonic.
import {
  K,
  THREE,
  bake,
  box,
  camera,
  cone,
  decal,
  ell,
  hex,
  inter,
  jar,
  lamp,
  light,
  maker,
  off,
  paper,
  place,
  rbox,
  rcyl,
  render,
  smin,
  sub,
} from "../kit/stage.js";

const { abs, max, min, sin } = Math;

/**
 * Settings from lamp() come first, then the solids, then the label as a decal, and bake() runs
 * once everything stands in the scene and before render(). Three frames carry the props: M for the
 * bust, one built on the spot for the jar, and b for the bottle. Each frame's scale is written
 * twice, in place() and again as the argument after it, so the pair has to change together.
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.55, 0.75], k: 0.7, s: 0.42, bg: "#22393f" });
  box(9, 6, 0.3, 0, 1.5, -1.3, "#4f7376", { seg: 0.06 });
  // The wall's front face is at z -1.15 and these strips run from -1.16 to -1.10, so they are sunk
  // 0.01 and stand 0.05 proud, with no two faces sharing a plane.
  for (let i = -7; i < 8; i++) box(0.05, 8, 0.06, i * 0.9, 1.5, -1.13, "#466a6d", { noocc: 1 });
  box(9, 0.28, 2.1, 0, -0.14, -0.2, "#8a5c45", { r: 0.05, seg: 0.12 });
  for (const x of [-2.6, 2.6])
    K.blob(
      smin(0.05, rbox([x, -0.62, -0.9], [0.1, 0.45, 0.12], 0.05), cone([x, -0.95, -1], [x, -0.35, 0.2], 0.09, 0.09)),
      [x - 0.3, -1.3, -1.3],
      [x + 0.3, -0.1, 0.5],
      0.04,
      "#6b4435",
      { char: 1 },
    );
  // a very clean bust with an excellent parting and no nose
  const M = place(-1.72, 1.66, -0.1, 0.34, 0, 0, 1.2),
    k = maker(M, 1.2),
    mar = "#efe6d6";
  // Smooth ramp from 0 at a to 1 at b, flat at both ends and clamped outside them: ss(0, 1, 0.25)
  // gives 0.15625. It divides by b - a, so the two must differ.
  const ss = (a, b, x) => {
    x = min(1, max(0, (x - a) / (b - a)));
    return x * x * (3 - 2 * x);
  };
  const skull = smin(
    0.1,
    ell([0, 0.12, -0.03], [0.43, 0.46, 0.47]),
    ell([0, -0.2, 0.1], [0.31, 0.28, 0.3]),
    ell([0, -0.4, 0.2], [0.17, 0.11, 0.14]),
  );
  const brow = smin(
    0.04,
    cone([-0.07, 0.12, 0.42], [-0.27, 0.15, 0.33], 0.045, 0.035),
    cone([0.07, 0.12, 0.42], [0.27, 0.15, 0.33], 0.045, 0.035),
  );
  // Shapes here are fields that are negative inside. The loop after this rebinds face twice: each
  // pass carves a socket, then puts a shallower ellipsoid back in it and adds an ear. Filling
  // before carving would cut the ellipsoid away again.
  let face = smin(0.05, skull, brow, ell([0, -0.31, 0.385], [0.1, 0.032, 0.05]), ell([0, -0.375, 0.38], [0.08, 0.03, 0.045]));
  for (const q of [1, -1])
    face = smin(
      0.025,
      sub(face, ell([q * 0.165, 0.03, 0.45], [0.1, 0.06, 0.08]), 0.04),
      ell([q * 0.16, 0.025, 0.365], [0.085, 0.055, 0.045]),
      ell([q * 0.44, 0, -0.03], [0.05, 0.11, 0.08]),
    );
  // The second field slices the cone off at z = 0.447 - 0.06 * y, which leaves a flat face where
  // the cone would otherwise bulge to about 0.53 at its lower end.
  const stump = inter(cone([0, 0.06, 0.4], [0, -0.15, 0.42], 0.06, 0.11), (x, y, z) => z - 0.447 + 0.06 * y, 0.012);
  // Lowest height at which hair may grow: -0.28 at the back, climbing to 0.4 at the front, and
  // down to 0.26 at the front corners.
  const hline = (x, z) => -0.28 + 0.68 * ss(-0.28, 0.3, z) - (z > 0.1 ? 0.14 * ss(0.24, 0.42, abs(x)) : 0);
  // Hair is the skull's own field with an offset that thickens towards the crown, so reshaping the
  // skull reshapes it too. The sine makes the strands; the Gaussian adds to the field near x =
  // 0.14, which hollows out the parting and fades in between y 0.35 and 0.5.
  const hair = inter(
    (x, y, z) =>
      off(skull, 0.05 + 0.05 * ss(0.1, 0.5, y))(x, y, z) -
      0.022 * sin(x * 24 + z * 9 + y * 5) +
      0.075 * Math.exp(-(((x - 0.14) / 0.035) ** 2)) * ss(0.35, 0.5, y),
    (x, y, z) => hline(x, z) - y,
    0.03,
  );
  // The cf colour test allows stump values up to 0.012 because blending shifts the final surface
  // slightly off the stump's own.
  k.A(
    smin(0.02, face, stump, hair, cone([0, -0.4, -0.05], [0, -0.85, -0.05], 0.2, 0.24)),
    [-0.64, -0.95, -0.7],
    [0.64, 0.78, 0.66],
    0.0185,
    mar,
    { cf: (x, y, z) => (z > 0.425 && abs(x) < 0.13 && y < 0.12 && y > -0.27 && stump(x, y, z) < 0.012 ? hex("#cdbda3") : hex(mar)) },
  );
  k.A(
    smin(0.1, rbox([0, -0.98, -0.03], [0.58, 0.14, 0.28], 0.13), ell([0, -0.88, -0.05], [0.42, 0.16, 0.26])),
    [-0.9, -1.25, -0.5],
    [0.9, -0.6, 0.45],
    0.03,
    mar,
  );
  // The underside is at -1.38; scaled by 1.2 and lifted by 1.66 it lands at 0.004, just on the
  // shelf top at 0.
  k.A(rcyl([0, -1.26, 0], 0.32, 0.12, 0.03), [-0.45, -1.45, -0.45], [0.45, -1.1, 0.45], 0.025, "#3a3230");
  jar(place(0.38, 0, 0.15, -0.05, 0, 0, 1.6), 1.6, "", { label: "2 of 6", hl: 0.9 });
  // hair tonic, older than most customers
  const b = maker(place(2.25, 0, -0.1, 0.2, 0, 0, 1.25), 1.25);
  b.A(
    smin(0.12, rcyl([0, 0.62, 0], 0.42, 0.62, 0.1), cone([0, 1.2, 0], [0, 1.75, 0], 0.2, 0.13)),
    [-0.55, -0.05, -0.55],
    [0.55, 1.95, 0.55],
    0.028,
    "#2f7f82",
    { gloss: 0.8 },
  );
  b.A(
    smin(0.03, rcyl([0, 1.88, 0], 0.15, 0.12, 0.04), rcyl([0, 2.02, 0], 0.2, 0.06, 0.03)),
    [-0.3, 1.7, -0.3],
    [0.3, 2.15, 0.3],
    0.02,
    "#a9795a",
  );
  // An open strip of cylinder 0.008 outside the bottle's 0.42 radius, centred on +z. Its arc is
  // 0.428 * 1.5 = 0.642 long and 0.72 high, the same proportion as the 640 by 720 paper, so the
  // drawing isn't stretched.
  const g = new THREE.CylinderGeometry(0.428, 0.428, 0.72, 24, 4, true, -0.75, 1.5);
  g.translate(0, 0.6, 0);
  decal(
    paper(640, 720, (c, W, H) => {
      c.fillStyle = "#efdcb4";
      c.fillRect(0, 0, W, H);
      c.strokeStyle = "#7a4a30";
      c.lineWidth = 14;
      c.strokeRect(34, 34, W - 68, H - 68);
      c.fillStyle = "#4a2f22";
      c.beginPath();
      // The moustache goes out along the top of the left half, back underneath, then mirrors
      // itself about W / 2 and ends where it began.
      c.moveTo(W / 2, 380);
      c.bezierCurveTo(W / 2 - 40, 300, W / 2 - 130, 320, W / 2 - 160, 390);
      c.bezierCurveTo(W / 2 - 200, 430, W / 2 - 250, 400, W / 2 - 240, 340);
      c.bezierCurveTo(W / 2 - 300, 480, W / 2 - 110, 520, W / 2, 430);
      c.bezierCurveTo(W / 2 + 110, 520, W / 2 + 300, 480, W / 2 + 240, 340);
      c.bezierCurveTo(W / 2 + 250, 400, W / 2 + 200, 430, W / 2 + 160, 390);
      c.bezierCurveTo(W / 2 + 130, 320, W / 2 + 40, 300, W / 2, 380);
      c.fill();
    }),
    g,
    b.M,
    {},
  );
  light(0, -0.2, 3.6, 1.6, 5.5, "#ffc27a", 1.2);
  bake();
  return render(camera(w, h, 30, [0.15, 1.75, 8.4], [0.27, 1.14, 0], -0.02), w, h, { focus: 8.2, blur: 1.1, keep: 0.1 });
};

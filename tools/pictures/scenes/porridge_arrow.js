// An arrow of honey, pointing left.
import {
  K,
  P,
  THREE,
  U,
  addMesh,
  bake,
  box,
  camera,
  cone,
  ell,
  hex,
  inter,
  lamp,
  maker,
  mix,
  place,
  rbox,
  render,
  smin,
  sub,
} from "../kit/stage.js";

const { PI, cos, hypot, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.6, 0.62, 0.36], k: 0.98, sky: "#a5a294", s: 0.55, bg: "#27434a" });
  box(11, 0.3, 9, 0, -0.4, 0, "#4f6468", { seg: 0.08 });
  K.blob(
    sub(rbox([0.1, -0.12, 0], [4.0, 0.16, 2.9], 0.14), rbox([0.1, 0.05, 0], [3.8, 0.16, 2.7], 0.12), 0.05),
    [-4.2, -0.4, -3.1],
    [4.4, 0.2, 3.1],
    0.055,
    "#a3b2af",
    { char: 1, gloss: 0.4 },
  );
  // enamel bowl
  const bx = -0.45,
    pr = [
      [0, 0],
      [1.0, 0],
      [1.25, 0.05],
      [1.75, 0.42],
      [2.05, 0.98],
      [2.16, 1.1],
      [2.2, 1.13],
      [2.2, 1.17],
      [2.14, 1.19],
      [2.04, 1.12],
      [1.9, 0.9],
      [1.6, 0.5],
      [1.1, 0.2],
      [0, 0.16],
    ].map((p) => new THREE.Vector2(...p));
  // The profile runs from the middle of the underside up the outside, over the rim at 1.19 and
  // down the inside to the middle again. One turned surface therefore gives a wall with real
  // thickness.
  const g = new THREE.LatheGeometry(new THREE.SplineCurve(pr).getPoints(70), 110);
  {
    const N = g.attributes.normal,
      Q = g.attributes.position;
    let flip = false;
    // The direction of the normals depends on the order of the profile, so one is tested. The
    // first point found on the underside must face down; if it faces up, all the normals are
    // reversed. The limit of 0.03 keeps out the inner floor at 0.16.
    for (let i = 0; i < Q.count; i++)
      if (Q.getY(i) < 0.03 && hypot(Q.getX(i), Q.getZ(i)) < 0.9) {
        flip = N.getY(i) > 0;
        break;
      }
    if (flip) for (let i = 0; i < N.count; i++) N.setXYZ(i, -N.getX(i), -N.getY(i), -N.getZ(i));
  }
  // The half turn takes the seam of the lathe to the back, away from the camera. It must come
  // before the shift, because it turns about the origin and would otherwise carry the bowl to the
  // other side.
  g.rotateY(PI);
  g.translate(bx, 0, 0);
  addMesh(g, (x, y, z) => hex(hypot(x - bx, z) > 2.07 && y > 1.02 ? "#2f7f82" : "#f3e8d0"), { char: 1, gloss: 0.25, seam: 1 });
  // The same bowl as a formula, without the mesh: an ellipsoid cut off at y 1.15 and hollowed by a
  // smaller one, which leaves a wall of about 0.17 at the top.
  K.addOcc(
    inter(ell([bx, 1.15, 0], [2.2, 1.3, 2.2]), (x, y, z) => max(y - 1.15, -ell([bx, 1.2, 0], [2.03, 1.16, 2.03])(x, y, z)), 0.01),
    [bx, 0.6, 0],
    2.4,
  );
  const k = maker(place(bx, 0, 0));
  // Height of the porridge, counted from the middle of the bowl. The surface and the flakes both
  // use it, so the flakes keep lying on top if the waves are changed.
  const por = (x, z) =>
    0.78 + 0.03 * sin(x * 4.1 + z * 2) * sin(z * 3.7) + 0.018 * sin(x * 9) * sin(z * 11) - 0.05 * max(0, hypot(x, z) - 1.6);
  {
    const d = new THREE.RingGeometry(0.001, 1.92, 110, 46);
    d.rotateX(-PI / 2);
    const p = d.attributes.position;
    // The ring is made upright, so it has to be laid flat before y can mean height. The normals
    // come after the lifting, and the shift to bx comes last, as por expects coordinates from the
    // bowl's middle.
    for (let i = 0; i < p.count; i++) p.setY(i, por(p.getX(i), p.getZ(i)));
    d.computeVertexNormals();
    d.translate(bx, 0, 0);
    addMesh(d, "#e9d5ad", { char: 1 });
  }
  P.seed(6);
  for (let i = 0; i < 230; i++) {
    // The root spreads the flakes evenly over the area. A draw of 0.25 gives radius 0.9, half the
    // way out, and the inner half holds just a quarter of the circle.
    const a = P.rnd() * 6.28,
      q = Math.sqrt(P.rnd()) * 1.8,
      x = cos(a) * q,
      z = sin(a) * q;
    const f = new THREE.SphereGeometry(0.05 + P.rnd() * 0.045, 12, 8);
    f.scale(1.3, 0.35, 0.9);
    f.rotateY(P.rnd() * 6);
    f.translate(x, por(x, z) + 0.006, z);
    k.G(f, mix("#ecd9b2", P.rnd() * 0.28, "#b98a4e"));
  }
  // the arrow points to the left, drawn with a steady hand
  const hy = 0.81,
    r = 0.16;
  // The arrow's axis at 0.81 is close to the porridge's surface, so about half of its thickness is
  // sunk in. Both barbs start from the same point at x -1.2, and the blend joins them to the
  // shaft.
  k.A(
    smin(
      0.07,
      cone([1.2, hy, 0.06], [-1.0, hy, 0.02], r, r),
      cone([-1.2, hy, 0.02], [-0.42, hy, -0.78], r, r * 0.9),
      cone([-1.2, hy, 0.02], [-0.4, hy, 0.8], r, r * 0.9),
      ell([1.28, hy, 0.1], [0.22, 0.1, 0.2]),
    ),
    [-1.55, 0.55, -1.1],
    [1.6, 1.05, 1.1],
    0.022,
    "#d9780f",
    { gloss: 0.5 },
  );
  const sp = maker(place(2.85, 0.1, 0.2, -0.12));
  sp.A(
    smin(0.08, ell([0, 0, -1.15], [0.4, 0.09, 0.56]), cone([0, 0.04, -0.7], [0, 0.05, 1.5], 0.08, 0.11)),
    [-0.55, -0.2, -1.85],
    [0.55, 0.25, 1.7],
    0.022,
    "#cfd5cc",
    { gloss: 0.7 },
  );
  // the window has bars; only their shadows are in the picture
  const L = U.L.value;
  // Five bars, 2.5 apart, are set out along the direction of the light. They are given to addOcc
  // only and have no mesh. Half a bar is about 6.25 long with its rounded end, so the radius of
  // 6.6 encloses it.
  for (let i = -2; i < 3; i++) {
    const c = [L.x * 3.6 + 0.9 + i * 2.5, L.y * 3.6, L.z * 3.6];
    K.addOcc(cone([c[0] - 1.2, c[1], c[2] - 6], [c[0] + 1.2, c[1], c[2] + 6], 0.13, 0.13), c, 6.6);
  }
  bake();
  return render(camera(w, h, 27.5, [0.35, 8.8, 4.4], [0.15, 0.35, 0], -0.03), w, h, { focus: 9.6, blur: 1.1, keep: 0.08 });
};

// CRANE, embroidered in a cap.
import {
  K,
  P,
  THREE,
  addMesh,
  bake,
  camera,
  decal,
  ell,
  hand,
  hex,
  inter,
  lamp,
  light,
  maker,
  mix,
  paper,
  place,
  rbox,
  rcyl,
  render,
  smin,
  sub,
} from "../kit/stage.js";

const { PI, abs, hypot, max, sin } = Math;

/**
 * The table and the cap come first, then the ribbon on the cap's inner wall, then loose dust; the
 * lights go in before bake, and render comes last.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.68, 0.5], k: 0.76, s: 0.47, bg: "#27434a" });
  K.blob(
    (x, y, z) => rbox([0, -1.4, 0], [12, 1, 9], 0.5)(x, y, z) - 0.03 * abs(sin(x * 0.9 + z * 0.5)) ** 0.5,
    [-12.2, -2.6, -9.3],
    [12.2, 0.3, 9.3],
    0.15,
    "#a9603f",
    { char: 1, gloss: 0.3 },
  );
  // upside down: grey with dust, and a peak that still shines
  const k = maker(place(0, 0.75, -0.2, 0.12, 0.42, 0.04, 1.75), 1.75);
  // Outside and inside of the cap as two fields. The inner one rises to 1.32 while the outer ends
  // at 0.72, so cutting one from the other leaves the cap open at the top. Scaling z by 0.94 makes
  // the outer wall about 6 percent longer that way.
  const out = smin(0.25, (x, y, z) => rcyl([0, 0.3, 0], 1.35, 0.42, 0.18)(x, y, z * 0.94), ell([0, -0.25, 0.0], [1.62, 0.5, 1.68])),
    ins = smin(0.2, rcyl([0, 0.6, 0], 1.2, 0.72, 0.2), ell([0, -0.18, 0], [1.42, 0.36, 1.48]));
  k.A((x, y, z) => sub(out, ins, 0.04)(x, y, z), [-1.9, -1, -1.9], [1.9, 0.95, 1.9], 0.035, "#6f7674", {
    // The inside is tested first, with a darker band above y 0.28; elsewhere the grey gets pale
    // patches of dust, mixed in by at most 0.18.
    cf: (x, y, z) =>
      hex(
        ins(x, y, z) < 0.05
          ? y > 0.28
            ? "#5b3423"
            : "#8a6a5a"
          : mix("#6f7674", 0.18 * max(0, sin(x * 5) * sin(z * 6 + y * 4)), "#d9d4c6"),
      ),
  });
  // The first field is an oval slab that slopes down with growing z; the second keeps just what
  // lies more than 1.18 from the axis, so the peak doesn't reach into the cap.
  const pk = inter(
    (x, y, z) => max(hypot(x / 1.32, (z - 0.55) / 1.45) - 1, abs(y - 0.62 + 0.16 * (z - 0.9)) - 0.045) * 0.8,
    (x, y, z) => 1.18 - hypot(x, z),
    0.03,
  );
  k.A(pk, [-1.6, 0.2, 0.2], [1.6, 1.0, 2.3], 0.019, "#1d1a1c", { gloss: 0.35 });
  // The two buttons sit where the cord below begins and ends, so these positions belong together.
  for (const q of [-1, 1]) k.E(0.09, 0.09, 0.07, q * 1.32, 0.42, 0.42, "#e0b04e", { gloss: 1 });
  k.T(
    [
      [-1.32, 0.42, 0.46],
      [-0.8, 0.42, 1.2],
      [0, 0.42, 1.48],
      [0.8, 0.42, 1.2],
      [1.32, 0.42, 0.46],
    ],
    0.05,
    "#c9873a",
    { gloss: 0.5, n: 50 },
  );
  // a small white ribbon, five letters
  const g = new THREE.CylinderGeometry(1.185, 1.185, 0.5, 60, 4, true, PI - 0.92, 1.84);
  g.translate(0, 0.55, 0);
  const N = g.attributes.normal;
  // Cylinder normals point outwards, but this strip is seen from within, so x and z are reversed
  // to light the visible side.
  for (let i = 0; i < N.count; i++) N.setXYZ(i, -N.getX(i), N.getY(i), -N.getZ(i));
  const U1 = g.attributes.uv;
  // Seen from inside, the letters would run backwards, so the texture is mirrored in u.
  for (let i = 0; i < U1.count; i++) U1.setXY(i, 1 - U1.getX(i), U1.getY(i));
  decal(
    paper(1000, 232, (c, a, b) => {
      c.fillStyle = "#f7f1e2";
      c.fillRect(0, 0, a, b);
      c.strokeStyle = "#c9573a";
      c.lineWidth = 7;
      c.setLineDash([20, 12]);
      c.strokeRect(14, 14, a - 28, b - 28);
      c.setLineDash([]);
      hand(c, "CRANE", a / 2, b / 2 + 8, 205, "#2f5f8a");
    }),
    g,
    k.M,
    { tint: "#e6e1d6", order: 3 },
  );
  for (let i = 0; i < 40; i++) {
    // Seeding anew for each speck ties it to its own number: more specks or an extra draw in one
    // leave the others where they are.
    P.seed(i * 37 + 5);
    const d = addMesh(new THREE.SphereGeometry(0.03 + P.rnd() * 0.05, 8, 6), "#cfc9bb", { char: 1, nobake: 1 });
    // The table top is at y -0.4, so the specks sit close above it.
    d.position.set((P.rnd() - 0.5) * 9, -0.32, (P.rnd() - 0.5) * 5 + 1);
  }
  light(0, -4, 6, 5, 12, "#ffc27a", 0.7);
  light(1, 0.5, 4.5, 2.5, 6, "#fff0d8", 1.0);
  bake();
  return render(camera(w, h, 29, [0.2, 9.6, 9.2], [0.05, 0.75, 0.35], 0.03), w, h, { focus: 12.4, blur: 1.1, keep: 0.1 });
};

// Something heavy has been taken away.
import {
  P,
  THREE,
  addMesh,
  bake,
  books,
  box,
  camera,
  glow,
  lamp,
  light,
  maker,
  paper,
  place,
  rbox,
  rcyl,
  render,
  sheet,
  smin,
  sub,
} from "../kit/stage.js";

const { PI, abs, hypot, max, sin } = Math;

/**
 * The room and the desk come first, then the grain, then the dust above it, then the things that
 * stand on the desk; bake and render close the scene.
 */
export default async (w, h) => {
  lamp({ L: [-0.62, 0.5, 0.3], k: 0.66, key: "#ffdcb0", s: 0.44, bg: "#1d2f34" });
  // Grain and dust draw from the same random sequence, so one more draw in the grain moves the
  // specks of dust as well.
  P.seed(17);
  // books up to the ceiling
  box(40, 24, 0.4, 0, 6, -13, "#4a2a1e", { seg: 1 });
  // Shelves stand at -4.6, 0, 4.6 and 9.2. The books use the same step but start 0.2 higher, just
  // clear of the top of the plank.
  for (let r = 0; r < 4; r++) {
    box(40, 0.35, 2.6, 0, -4.6 + r * 4.6, -11.6, "#5b3423", { seg: 1 });
    books(-17, 17, -4.4 + r * 4.6, -11.4, 1.7);
  }
  box(14.6, 0.55, 9.4, 0, -0.28, 0, "#54291b", { seg: 0.14, gloss: 0.5, r: 0.14 });
  box(13.6, 6, 8.6, 0, -3.5, -0.1, "#4a2418", { seg: 0.3 });
  for (const x of [-1, 0, 1]) {
    box(4.1, 1.6, 0.3, x * 4.45, -1.75, 4.2, "#5b2f20", { r: 0.1, seg: 0.2 });
    const k = addMesh(new THREE.SphereGeometry(0.2, 18, 12), "#d9a548", { char: 1, gloss: 0.8 });
    k.position.set(x * 4.45, -1.75, 4.5);
  }
  const grain = paper(1400, 900, (g, a, b) => {
    g.fillStyle = "#6a3320";
    g.fillRect(0, 0, a, b);
    // Every third line is light and the others dark. The two sines take i as an offset, so
    // neighbouring lines don't run in parallel.
    for (let i = 0; i < 90; i++) {
      g.strokeStyle = `rgba(${i % 3 ? "40,14,8" : "140,76,44"},${0.12 + P.rnd() * 0.3})`;
      g.lineWidth = 1 + P.rnd() * 6;
      const y = P.rnd() * b,
        k = P.rnd() * 30;
      g.beginPath();
      // The first lineTo after beginPath only sets the starting point, so no moveTo is needed.
      for (let x = 0; x <= a; x += 40) g.lineTo(x, y + sin(x * 0.004 + i) * k + sin(x * 0.011 + i * 2) * 6);
      g.stroke();
    }
  });
  // The desk top ends at y -0.005, so the grain lies just over it; the dust sheet follows at 0.026
  // with a higher order.
  sheet(grain, 14.2, 9.0, place(0, 0.006, 0, 0, -PI / 2), { n: 60, gloss: 0.5 });
  // thirty days of dust, and where something heavy stood
  const t = paper(1400, 900, (g, a, b) => {
    // A thin film goes over everything first; blotches, specks and hairs are then laid on top of
    // it.
    g.fillStyle = "rgba(176,178,174,.62)";
    g.fillRect(0, 0, a, b);
    for (let i = 0; i < 1500; i++) {
      g.fillStyle = `rgba(206,208,204,${0.05 + P.rnd() * 0.12})`;
      const r = 8 + P.rnd() * 34;
      g.beginPath();
      g.arc(P.rnd() * a, P.rnd() * b, r, 0, 7);
      g.fill();
    }
    for (let i = 0; i < 6000; i++) {
      g.fillStyle = `rgba(246,246,242,${0.15 + P.rnd() * 0.4})`;
      const r = 1 + P.rnd() * 2.5;
      g.fillRect(P.rnd() * a, P.rnd() * b, r, r);
    }
    for (let i = 0; i < 60; i++) {
      g.strokeStyle = "rgba(240,240,236,.75)";
      g.lineWidth = 2.4;
      const x = P.rnd() * a,
        y = P.rnd() * b;
      g.beginPath();
      g.moveTo(x, y);
      g.quadraticCurveTo(x + 24, y - 24 * P.rnd(), x + 12 + 34 * P.rnd(), y + 24 * P.rnd());
      g.stroke();
    }
    // From here on drawing removes dust instead of adding it, so anything that should stay visible
    // has to be painted above this line. The mode is set before save, so restore doesn't end it
    // and the finger trail erases too.
    g.globalCompositeOperation = "destination-out";
    g.save();
    g.translate(a * 0.49, b * 0.5);
    g.rotate(-0.05);
    // Just the opacity of this colour counts while erasing: full black clears the patch down to
    // the wood.
    g.fillStyle = "#000";
    g.beginPath();
    // The rectangle is centred on the translated origin so that the small turn happens round its
    // own middle. On the desk it measures about 4.9 by 4.
    g.roundRect(-240, -200, 480, 400, 24);
    g.fill();
    g.restore();
    // one finger has asked
    g.lineCap = "round";
    // The stroke colour is still that of the hairs, with an opacity of 0.75, so the finger leaves
    // about a quarter of the dust behind.
    g.lineWidth = 30;
    g.beginPath();
    g.moveTo(a * 0.74, b * 0.62);
    g.bezierCurveTo(a * 0.78, b * 0.5, a * 0.82, b * 0.74, a * 0.87, b * 0.58);
    g.stroke();
  });
  sheet(t, 14.2, 9.0, place(0, 0.026, 0, 0, -PI / 2), { n: 60, order: 2 });
  const k = maker(place(-4.9, 0, -2.2));
  k.A(
    smin(0.08, rbox([0, 0.42, 0], [0.62, 0.42, 0.62], 0.15), rcyl([0, 0.95, 0], 0.3, 0.15, 0.05)),
    [-0.8, -0.05, -0.8],
    [0.8, 1.2, 0.8],
    0.03,
    "#2c4a63",
    { gloss: 0.8 },
  );
  k.C(0.33, 0.33, 0.22, 0, 1.2, 0, "#d9a548", { gloss: 0.7 });
  // the green lamp
  const l = maker(place(4.9, 0, -2.7, -0.3));
  l.C(0.9, 0.7, 0.2, 0, 0.1, 0, "#b98a35", { gloss: 0.7 });
  l.C(0.1, 0.1, 2.9, 0, 1.5, 0, "#d9a548", { gloss: 0.8 });
  // Half a tube along x, cut flat at y 2.75, with a smaller one taken out. The inner shape has no
  // flat cut of its own, so it goes through the underside and leaves the shade open below.
  l.A(
    sub(
      smin(0.05, (x, y, z) => max(hypot((y - 2.75) * 1.15, z) - 0.85, abs(x) - 1.55, 2.75 - y)),
      (x, y, z) => max(hypot((y - 2.7) * 1.15, z) - 0.74, abs(x) - 1.45),
      0.03,
    ),
    [-1.8, 2.5, -1.1],
    [1.8, 3.8, 1.1],
    0.05,
    "#1f7a52",
    { gloss: 0.9 },
  );
  light(0, 4.7, 2.4, -2.2, 7, "#ffc27a", 1.6);
  glow(4.8, 2.5, -1.9, 2.4, "255,200,120", 0.6);
  bake();
  return render(camera(w, h, 31, [-0.3, 10.6, 14.2], [0.05, -0.6, -0.3], 0.02), w, h, { focus: 16.5, blur: 1.6, keep: 0.1 });
};

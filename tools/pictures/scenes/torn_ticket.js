// Quill tears out a page.
import {
  CAST,
  THREE,
  bake,
  bokeh,
  box,
  camera,
  decal,
  hand,
  lamp,
  light,
  maker,
  palm,
  paper,
  place,
  rbox,
  render,
  scrawl,
} from "../kit/stage.js";

const { PI, sin } = Math;

/**
 * Builds a ring-bound pad in its own tilted frame, paints a page, bends a flat sheet into a pulled
 * corner and lays the page on it. The sheet follows the pad through k.M, but the two hands are
 * placed in the scene itself and need new numbers if the pad moves.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.62], k: 0.76, s: 0.47, bg: "#27434a" });
  box(40, 24, 0.4, 0, 0, -9, "#8a6a5a", { seg: 0.9 });
  bokeh([[-7, 5, -8.5, 5, "255,180,100", 0.5]]);
  // from the top to the bottom. It makes a noise like a plaster
  const k = maker(place(-0.75, -0.1, 0.2, 0.08, -0.18, 0.06));
  k.A(rbox([0, -0.3, -0.12], [2.35, 3.2, 0.16], 0.1), [-2.6, -3.7, -0.5], [2.6, 3.1, 0.3], 0.06, "#2c4a63", { gloss: 0.3 });
  k.A(rbox([0, -0.35, 0.1], [2.2, 3.05, 0.12], 0.04), [-2.4, -3.6, -0.1], [2.4, 2.9, 0.35], 0.06, "#fbf6ea");
  for (let i = 0; i < 9; i++) {
    const t = new THREE.TorusGeometry(0.2, 0.045, 8, 24);
    // Turn first, then move: the other way round, the rotation would swing each ring about the
    // pad's centre instead of its own.
    t.rotateY(PI / 2);
    t.translate(-1.95 + i * 0.49, 2.78, 0.08);
    k.G(t, "#c9cfca", { gloss: 1 });
  }
  for (let i = 0; i < 7; i++) k.B(3.9, 0.025, 0.01, 0, 1.9 - i * 0.65, 0.225, "#a9c0c4", { noocc: 1, r: 0.003, seg: 2 });
  const tear = (i) => 0.07 * sin(i * 2.3) + 0.05 * sin(i * 5.1);
  const t = paper(800, 1000, (g, a, b) => {
    g.beginPath();
    g.moveTo(8, 24);
    // The torn edge is two sine waves over 41 points, within 25 pixels of y = 24. Their rhythms
    // don't match, so the teeth look irregular. Whatever lies outside the path stays unpainted.
    for (let i = 0; i <= 40; i++) g.lineTo(8 + (i * (a - 16)) / 40, 24 + 16 * sin(i * 1.9) + 9 * sin(i * 4.3));
    g.lineTo(a - 8, b - 8);
    g.lineTo(8, b - 8);
    g.closePath();
    g.fillStyle = "#fdf8ec";
    g.fill();
    g.strokeStyle = "#a9c0c4";
    g.lineWidth = 4;
    for (let y = 150; y < b; y += 104) {
      g.beginPath();
      g.moveTo(20, y);
      g.lineTo(a - 20, y);
      g.stroke();
    }
    // Lines of writing use the ruled lines' spacing of 104 and sit 18 above them: the first at
    // 236, over the rule at 254.
    for (let i = 0; i < 5; i++) scrawl(g, 80, 236 + i * 104, [560, 420, 600, 480, 260][i], { s: 54, w: 9, n: i * 3 + 4, c: "#2b4a6a" });
    g.strokeStyle = "#c9402e";
    g.lineWidth = 12;
    g.strokeRect(520, 760, 200, 130);
    hand(g, "!", 620, 828, 130, "#c9402e");
  });
  const g = new THREE.PlaneGeometry(4.3, 5.6, 36, 46),
    p = g.attributes.position;
  for (let i = 0; i < p.count; i++) {
    // Scaled so that x runs from -1 to 1 and y from 0 at the bottom to 1 at the top. Both are read
    // before the vertex is moved, so the formulas below still see the flat sheet.
    const x = p.getX(i) / 2.15,
      y = (p.getY(i) + 2.8) / 5.6;
    // The strength of the pull: 0 along the bottom, 0.1 at the top left and 1 at the top right.
    // That last corner moves 0.9 sideways and 0.55 down and ends up at about z = 2.57, while the
    // bottom edge stays by the pad.
    const u = Math.pow(y, 1.4) * (0.55 + 0.45 * x);
    p.setX(i, p.getX(i) + u * 0.9);
    p.setZ(i, 0.3 + u * 2.3 + 0.12 * sin(y * 4 + x * 2));
    p.setY(i, p.getY(i) - u * 0.55);
  }
  g.computeVertexNormals();
  // multiply() changes the matrix it is called on, so the pad's own is cloned first.
  decal(t, g, k.M.clone().multiply(place(0, -0.45, 0)), { tint: "#e9e5db" });
  // The hand at the lifted corner. The 1.75 appears in place() and again as an argument, so change
  // both.
  palm(place(3.75, 1.25, 2.35, PI - 0.15, 0.1, -1.05, 1.75), 1.75, {
    skin: CAST.quill.skin,
    curl: [0.45, 0.55, 0.7, 0.8],
    thumb: 0.85,
    sleeve: "#33587a",
    cuff: "#6d93ad",
    flip: 0,
  });
  palm(place(-4.6, -4.6, 0.9, PI + 0.15, -0.1, 0.72, 1.75), 1.75, {
    skin: CAST.quill.skin,
    curl: [0.3, 0.34, 0.4, 0.48],
    thumb: 0.35,
    sleeve: "#33587a",
    cuff: "#6d93ad",
    flip: 1,
  });
  light(0, 3, 4, 6, 11, "#ffc27a", 0.6);
  bake();
  return render(camera(w, h, 30, [0.5, 0.3, 15.4], [0.15, -0.15, 0], -0.04), w, h, { focus: 14.2, blur: 1.3, keep: 0.1 });
};

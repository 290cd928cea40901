// A sum on a misty window; the nought shows a cow.
import {
  CAST,
  K,
  S,
  THREE,
  bake,
  camera,
  cone,
  hand,
  lamp,
  maker,
  palm,
  paper,
  place,
  rbox,
  rcyl,
  render,
  sheet,
  sky,
  smin,
} from "../kit/stage.js";

/**
 * Depth makes the joke work: the field stands at z -6, the misted pane at 0, and the door and hand
 * in front. The cow shows clearly only where mist has been rubbed off the pane, so the camera, the
 * cow and the nought have to move together.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.55, 0.65], k: 0.72, s: 0.5, bg: "#a9c9cc" });
  sky([
    [-0.05, "#f2dcb0"],
    [0.12, "#cfdcd2"],
    [0.5, "#86b4c2"],
  ]);
  // a field, and a cow
  const f = paper(1400, 1000, (g, a, b) => {
    // The last stop is at half height; below it the second blue simply carries on until the grass
    // covers it.
    const q = g.createLinearGradient(0, 0, 0, b);
    q.addColorStop(0, "#1f5f86");
    q.addColorStop(0.5, "#3f86a0");
    g.fillStyle = q;
    g.fillRect(0, 0, a, b);
    g.fillStyle = "#4f8a3a";
    g.beginPath();
    g.moveTo(0, b * 0.56);
    g.quadraticCurveTo(a * 0.4, b * 0.46, a, b * 0.58);
    g.lineTo(a, b);
    g.lineTo(0, b);
    g.fill();
    g.fillStyle = "#3f7a2e";
    g.beginPath();
    g.moveTo(0, b * 0.78);
    g.quadraticCurveTo(a * 0.5, b * 0.66, a, b * 0.8);
    g.lineTo(a, b);
    g.lineTo(0, b);
    g.fill();
    g.save();
    // The cow's own origin, at pixel (809, 748). On the sheet that is about (1.28, -2.90), and
    // seen from the camera it crosses the pane near (0.98, -2.07). The nought is centred there at
    // about (0.86, -2.34) with a radius near 0.85, so the cow's body falls inside it.
    g.translate(a * 0.578, b * 0.748);
    g.scale(1.15, 1.15);
    g.fillStyle = "#fbf6ea";
    g.beginPath();
    g.roundRect(-62, -42, 124, 62, 28);
    g.fill();
    g.fillStyle = "#5b3a2a";
    for (const [x, y, r] of [
      [-26, -20, 19],
      [18, -4, 17],
      [44, -26, 12],
    ]) {
      g.beginPath();
      // An end angle of 7 is more than a full turn of 6.28, so the canvas closes the ellipse; the
      // other rounds here use the same trick.
      g.ellipse(x, y, r, r * 0.75, 0.4, 0, 7);
      g.fill();
    }
    g.fillStyle = "#fbf6ea";
    // Legs start at y 10 while the body goes down to 20, so no sky shows between them.
    for (const x of [-46, -26, 28, 46]) g.fillRect(x - 6, 10, 12, 44);
    g.beginPath();
    g.ellipse(-78, -38, 28, 21, 0.2, 0, 7);
    g.fill();
    g.fillStyle = "#e79aa8";
    g.beginPath();
    g.ellipse(-98, -32, 13, 13, 0, 0, 7);
    g.fill();
    g.fillStyle = "#1a1410";
    g.beginPath();
    g.arc(-76, -46, 4.5, 0, 7);
    g.fill();
    g.fillStyle = "#5b3a2a";
    g.beginPath();
    g.ellipse(-56, -54, 12, 7, -0.4, 0, 7);
    g.fill();
    g.restore();
  });
  // 16.4 by 11.7 keeps the 1.4 proportion of the 1400 by 1000 drawing; changing one without the
  // other would stretch the cow.
  sheet(f, 16.4, 11.7, place(0, 0, -6), { n: 2, emi: 0.9, tint: "#ededed" });
  // breath on the glass, and a long row that goes down to the rubber
  const t = paper(1400, 1050, (g, a, b) => {
    // The mist fades to nothing 756 pixels from the middle. The corners are 875 away, so they stay
    // clear.
    const q = g.createRadialGradient(a * 0.5, b * 0.48, 80, a * 0.5, b * 0.5, a * 0.54);
    q.addColorStop(0, "rgba(222,230,230,.8)");
    q.addColorStop(0.72, "rgba(216,225,226,.72)");
    q.addColorStop(1, "rgba(226,233,232,0)");
    g.fillStyle = q;
    g.fillRect(0, 0, a, b);
    // From here on, drawing rubs mist out instead of adding paint. Only the opacity of a stroke
    // counts, so the black never shows.
    g.globalCompositeOperation = "destination-out";
    const n = ["4,120", "38,700", "9,015", "1,340", "22,480", "7,305"];
    // Rows are 98 pixels apart and end on the right at 924, so the units line up. The sixth falls
    // at 110 + 5 * 98 = 600, the height at which the minus sign is written.
    n.forEach((s, i) => {
      g.font = "96px Hand";
      g.textAlign = "right";
      g.textBaseline = "middle";
      g.fillStyle = "#000";
      g.lineWidth = 5;
      g.strokeStyle = "#000";
      g.fillText(s, a * 0.66, 110 + i * 98);
      g.strokeText(s, a * 0.66, 110 + i * 98);
    });
    hand(g, "–", a * 0.31, 600, 130, "#000");
    g.lineCap = "round";
    g.lineWidth = 17;
    g.beginPath();
    g.moveTo(a * 0.3, 684);
    g.lineTo(a * 0.7, 676);
    g.stroke();
    // the roundest nought that you've ever seen: one can look through it
    g.beginPath();
    // It spans y 712 to 936, clear of the ruled line near 680.
    g.ellipse(a * 0.575, b * 0.785, 104, 112, 0.05, 0, 7);
    g.fill();
    // Back to ordinary painting; otherwise the ring and the drips would be rubbed out too. The
    // ring's radii are 8 larger than the hole's and its line is 9 wide, which leaves a 3.5 pixel
    // band of mist between them.
    g.globalCompositeOperation = "source-over";
    g.strokeStyle = "rgba(240,245,243,.95)";
    g.lineWidth = 9;
    g.beginPath();
    g.ellipse(a * 0.575, b * 0.785, 112, 120, 0.05, 0, 7);
    g.stroke();
    g.strokeStyle = "rgba(240,245,243,.6)";
    g.lineWidth = 5;
    // Position is a fraction of the sheet, length is in pixels. The first drip starts at y 950,
    // right under the ring's lower edge.
    for (const [x, y, l] of [
      [0.585, 0.905, 70],
      [0.64, 0.71, 90],
      [0.36, 0.7, 60],
      [0.47, 0.66, 46],
    ]) {
      g.beginPath();
      g.moveTo(a * x, b * y);
      g.lineTo(a * x + 4, b * y + l);
      g.stroke();
    }
  });
  // 11.4 by 8.55 is 4 to 3, like the 1400 by 1050 drawing. The pane is see-through, so it leaves
  // the depth buffer alone and can't hide what is drawn after it.
  const m = new THREE.Mesh(
    new THREE.PlaneGeometry(11.4, 8.55),
    new THREE.MeshBasicMaterial({ map: t, transparent: true, depthWrite: false }),
  );
  m.position.set(0, 0.1, 0);
  m.renderOrder = 5;
  S.add(m);
  // the door of the car, its rubber, its handle
  const F = (x, y, a, b, c, z = 0.2) =>
    K.blob(rbox([x, y, z], [a, b, 0.45], 0.3), [x - a - 0.2, y - b - 0.2, z - 0.6], [x + a + 0.2, y + b + 0.2, z + 0.6], 0.1, c, {
      char: 1,
      gloss: 0.25,
    });
  // The sizes are half sizes. The four bars leave an opening from -5.6 to 5.6 across and -4.1 to
  // 4.2 up, a little less than the pane, so the pane's edges are tucked into the frame.
  F(0, -5.3, 9, 1.2, "#a9603f");
  F(0, 5.1, 9, 0.9, "#efe0c6");
  F(-6.5, 0, 0.9, 6, "#efe0c6");
  F(6.5, 0, 0.9, 6, "#efe0c6");
  for (const [x, y, a, b] of [
    [0, -4.02, 5.9, 0.13],
    [0, 4.2, 5.9, 0.13],
    [-5.62, 0, 0.13, 4.2],
    [5.62, 0, 0.13, 4.2],
  ])
    K.blob(rbox([x, y, 0.2], [a, b, 0.3], 0.1), [x - a - 0.1, y - b - 0.1, -0.2], [x + a + 0.1, y + b + 0.1, 0.6], 0.07, "#26343a", {
      char: 1,
    });
  const k = maker(place(3.7, -5.0, 0.95));
  k.A(
    smin(0.1, cone([0, 0, 0], [-1.7, 0.1, 0.2], 0.18, 0.14), rcyl([0, 0, 0], 0.3, 0.2, 0.08)),
    [-2.1, -0.4, -0.4],
    [0.5, 0.5, 0.6],
    0.045,
    "#d5dad2",
    { gloss: 1 },
  );
  palm(place(-5.6, -5.2, 1.4, 0.15, -0.1, -0.55, 1.75), 1.75, {
    skin: CAST.wren.skin,
    curl: [0.05, 0.7, 0.8, 0.85],
    thumb: 0.7,
    sleeve: "#8f9b9d",
    cuff: "#f3ead9",
    flip: 1,
  });
  bake();
  return render(camera(w, h, 30, [0.2, 0.1, 15.6], [0, -0.1, 0], 0.02), w, h, { focus: 15.3, blur: 1.2, keep: 0.1 });
};

// Four per cent, one motorcycle, 17:10.
import {
  K,
  P,
  THREE,
  bake,
  camera,
  decal,
  glow,
  hand,
  lamp,
  light,
  maker,
  palm,
  paper,
  place,
  planks,
  rbox,
  rcyl,
  render,
  scrawl,
  smin,
} from "../kit/stage.js";

/**
 * Draws a flattened paper bag with a sketch on it, then lays it on planks beside a candle and a
 * hand. The drawing is made in canvas pixels and mapped onto a bent plane; 1100 by 900 and 8.4 by
 * 6.9 have almost the same proportions, so circles stay round. bake() and render() run once bag,
 * candle, lights and hand are in place.
 */
const { PI, abs, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.35, 0.65, 0.6], k: 0.56, s: 0.42, gnd: "#6a3a34", bg: "#1d1518" });
  planks(0, "#7a4a34", 2.6, 9, 20, 0.12);
  // a bakery that doesn't exist any more; a hill, a tram, one idiot
  const t = paper(1100, 900, (g, a, b) => {
    // The top edge is a row of teeth 34 wide. From 40 to a - 40 = 1060 is exactly 30 teeth; a
    // width that doesn't divide evenly would let the last one overshoot.
    const path = () => {
      g.beginPath();
      g.moveTo(40, 70);
      for (let x = 40; x < a - 40; x += 34) {
        g.lineTo(x + 17, 40);
        g.lineTo(x + 34, 70);
      }
      g.lineTo(a - 34, b - 40);
      g.lineTo(46, b - 34);
      g.closePath();
    };
    path();
    g.fillStyle = "#b98a58";
    g.fill();
    // The clip holds streaks and folds inside the bag's outline, and restore() lifts it again
    // before the sketch is drawn.
    g.save();
    g.clip();
    P.seed(4);
    for (let i = 0; i < 46; i++) {
      g.strokeStyle = `rgba(${i % 2 ? "90,55,28" : "235,195,140"},.3)`;
      g.lineWidth = 2 + P.rnd() * 5;
      g.beginPath();
      g.moveTo(P.rnd() * a, P.rnd() * b);
      g.lineTo(P.rnd() * a, P.rnd() * b);
      g.stroke();
    }
    g.fillStyle = "rgba(80,48,24,.22)";
    g.fillRect(a * 0.13, 0, 12, b);
    g.fillRect(a * 0.87, 0, 12, b);
    g.restore();
    const c = "#3a2c26";
    g.strokeStyle = c;
    g.lineWidth = 11;
    g.lineCap = "round";
    g.beginPath();
    g.moveTo(210, 430);
    g.lineTo(880, 560);
    g.lineTo(210, 560);
    g.stroke();
    hand(g, "4 %", 500, 415, 140, c, 0.17);
    hand(g, "17:10", 680, 720, 190, c, -0.03);
    g.lineWidth = 9;
    g.beginPath();
    g.ellipse(680, 722, 240, 92, -0.03, 0, 7);
    g.stroke();
    // the motorcycle, at the top of the hill
    g.lineWidth = 9;
    // The wheels drop 0.19 per pixel, like the hill, which falls 130 over 670. The second one
    // therefore sits about 17.5 lower than the first.
    for (const x of [238, 330]) {
      g.beginPath();
      g.arc(x, 390 + (x - 238) * 0.19, 28, 0, 7);
      g.stroke();
    }
    g.beginPath();
    g.moveTo(238, 386);
    g.lineTo(285, 345);
    g.lineTo(330, 405);
    g.moveTo(285, 345);
    g.lineTo(318, 318);
    g.stroke();
    g.beginPath();
    g.arc(272, 290, 22, 0, 7);
    g.stroke();
    scrawl(g, 190, 180, 560, { s: 64, w: 10, n: 4, c });
    scrawl(g, 190, 270, 300, { s: 56, w: 9, n: 8, c });
  });
  const g = new THREE.PlaneGeometry(8.4, 6.9, 70, 60),
    p = g.attributes.position;
  for (let i = 0; i < p.count; i++) {
    const x = p.getX(i),
      y = p.getY(i);
    // The ripples take away at most 0.09 from the base of 0.08, and place() adds 0.02, so the
    // sheet stays above y = 0. Past 3.6 the sides curl up, reaching 0.25 extra at the edge, x =
    // 4.2.
    p.setZ(i, 0.08 + 0.05 * sin(x * 2.1 + y) + 0.04 * sin(y * 3.3 - x) + 0.25 * max(0, (abs(x) - 3.6) / 0.6) ** 2);
  }
  g.computeVertexNormals();
  decal(t, g, place(-0.4, 0.02, 0.2, 0.07, -PI / 2, 0), { tint: "#d9d2c6" });
  K.addOcc(rbox([-0.4, 0.06, 0.2], [4, 0.03, 3.2], 0.01, 0.07), [-0.4, 0.06, 0.2], 5);
  // eleven at night: the candle's nearly gone
  const k = maker(place(4.85, 0, -2.9));
  k.A(
    smin(0.06, rcyl([0, 0.12, 0], 1.1, 0.1, 0.07), rcyl([0, 0.22, 0], 0.5, 0.2, 0.06)),
    [-1.3, -0.05, -1.3],
    [1.3, 0.6, 1.3],
    0.045,
    "#d9a548",
    { gloss: 0.8 },
  );
  // Five ridges run round the candle and twist with height. The factor 5 has to be a whole number,
  // or the pattern wouldn't meet where atan2 jumps from PI to -PI.
  k.A(
    (x, y, z) => rcyl([0, 0.65, 0], 0.34, 0.35, 0.1)(x, y, z) - 0.04 * sin(Math.atan2(x, z) * 5 + y * 3),
    [-0.5, 0.2, -0.5],
    [0.5, 1.15, 0.5],
    0.03,
    "#fbf0d6",
  );
  k.E(0.11, 0.26, 0.11, 0, 1.4, 0, "#ffdf9a", { emi: 1 });
  // Glow and light repeat the candle's position in world coordinates, so they don't follow k if it
  // moves.
  glow(4.85, 1.5, -2.7, 6, "255,180,90", 0.9);
  light(0, 4.3, 2.2, -2.0, 13, "#ffb060", 3.2);
  palm(place(-4.9, 0.75, 3.6, 0.95, PI / 2 + 0.02, PI * 0.0, 1.4), 1.4, {
    skin: "#e2b090",
    old: 1,
    slim: 0.92,
    curl: 0.16,
    thumb: 0.2,
    ring: 0,
    sleeve: "#2f6ea0",
    cuff: "#f3ead9",
    flip: 0,
  });
  bake();
  return render(camera(w, h, 29, [0, 13.8, 6.2], [0.0, 0.2, 0.05], 0.04), w, h, { focus: 14.4, blur: 1, keep: 0.1 });
};

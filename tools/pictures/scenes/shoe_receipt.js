// The receipt for a pair of shoes.
import {
  CAST,
  K,
  P,
  THREE,
  bake,
  box,
  camera,
  cone,
  decal,
  hand,
  lamp,
  light,
  palm,
  paper,
  place,
  render,
  scrawl,
  smin,
} from "../kit/stage.js";

const { abs, sin } = Math;

/**
 * The receipt is one bent plane with a painted paper on it, and the folds in the geometry and the
 * creases in the painting are worked out separately. They agree only while both use the same
 * spacing.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.62, 0.58], k: 0.74, s: 0.46, bg: "#27434a" });
  box(40, 24, 0.4, 0, 0, -10, "#a9603f", { seg: 0.9 });
  // on his knee
  K.blob(
    (x, y, z) =>
      smin(0.8, cone([-1.2, -2.6, 1.0], [-2.2, -4.2, -8], 3.0, 2.9), cone([-1.2, -2.6, 1.0], [-1.6, -12, 1.8], 3.0, 2.4))(x, y, z) -
      0.06 * sin(x * 2.2 + y * 0.7) * sin(z * 1.2),
    [-6, -9, -8],
    [3, 1.2, 5],
    0.13,
    "#66747a",
    { char: 1 },
  );
  // it's as small as a tooth, and it's got so many folds
  const g = new THREE.PlaneGeometry(6.4, 5.0, 96, 80),
    p = g.attributes.position,
    tri = (t) => abs((((t % 1) + 1) % 1) - 0.5) * 2;
  // tri is a wave that is 1 at whole numbers and 0 halfway between; the double remainder keeps it
  // right for negative t. Folds therefore bottom out every 1.6 in x and every 1.25 in y, starting
  // from the middle. The last term bends the sheet down towards its edges, by about 0.45 at the
  // corners.
  for (let i = 0; i < p.count; i++) {
    const x = p.getX(i),
      y = p.getY(i);
    p.setZ(i, 0.34 * tri(x / 1.6 + 0.5) + 0.3 * tri(y / 1.25 + 0.5) - 0.05 * (x * x + y * y) * 0.55);
  }
  // Has to come after the points have moved, or the folds would be lit as if the paper were flat.
  g.computeVertexNormals();
  const M = place(-0.35, 0.95, 2.3, 0.06, -0.72, 0.05);
  decal(
    paper(1000, 780, (c, a, b) => {
      c.fillStyle = "#f0d678";
      c.fillRect(0, 0, a, b);
      P.seed(4);
      // Creases at the quarters: 6.4 / 4 = 1.6 and 5.0 / 4 = 1.25, exactly the fold spacing, so
      // each dark line lies in a valley.
      for (let i = 1; i < 4; i++) {
        c.fillStyle = "rgba(140,95,30,.35)";
        c.fillRect((a * i) / 4 - 3, 0, 6, b);
        c.fillRect(0, (b * i) / 4 - 3, a, 6);
      }
      for (let i = 0; i < 26; i++) {
        c.fillStyle = "rgba(160,110,40,.12)";
        c.beginPath();
        // An end angle of 7 is more than a full turn, so this draws a whole circle.
        c.arc(P.rnd() * a, P.rnd() * b, 20 + P.rnd() * 60, 0, 7);
        c.fill();
      }
      hand(c, "1", 120, 250, 210, "#4a2f22");
      // Draws a shoe with its heel corner at (x, y) and its toe to the right. Sole and heel are
      // painted after the outline, to cover its lower edge.
      const sh = (x, y) => {
        c.fillStyle = "#7a4527";
        c.strokeStyle = "#3a2015";
        c.lineWidth = 10;
        c.lineJoin = "round";
        c.beginPath();
        c.moveTo(x, y);
        c.lineTo(x, y - 92);
        c.quadraticCurveTo(x + 40, y - 112, x + 78, y - 86);
        c.quadraticCurveTo(x + 116, y - 46, x + 190, y - 40);
        c.quadraticCurveTo(x + 232, y - 30, x + 228, y);
        c.closePath();
        c.fill();
        c.stroke();
        c.fillStyle = "#3a2015";
        c.fillRect(x - 2, y, 232, 16);
        c.fillRect(x - 2, y + 10, 58, 18);
      };
      sh(250, 245);
      // Drawn second and 80 further right and down, so this shoe overlaps the first and seems
      // nearer.
      sh(330, 325);
      hand(c, "43", 760, 270, 230, "#4a2f22");
      scrawl(c, 120, 500, 420, { s: 64, w: 10, n: 5, c: "#4a2f22" });
      c.strokeStyle = "#2b4a8a";
      c.lineWidth = 22;
      c.lineCap = "round";
      c.beginPath();
      c.moveTo(880, 560);
      c.bezierCurveTo(850, 505, 700, 510, 690, 600);
      c.bezierCurveTo(680, 690, 820, 715, 900, 660);
      c.stroke();
      c.lineWidth = 12;
      c.beginPath();
      c.arc(610, 610, 44, 0, 7);
      c.stroke();
    }),
    g,
    M,
    { tint: "#dfd9cc", nobake: 1 },
  );
  palm(place(4.1, -1.3, 3.2, 0.35, -0.5, 0.95, 1.9), 1.9, {
    skin: CAST.swann.skin,
    curl: [0.3, 0.35, 0.42, 0.5],
    thumb: 0.85,
    sleeve: "#66747a",
    cuff: "#f3ead9",
    flip: 0,
    nails: 0,
  });
  // The hands are at 4.1 and -4.8, halfway between which is -0.35, the receipt's own x. Shift the
  // paper and both hands should follow.
  palm(place(-4.8, -1.3, 3.2, -0.35, -0.5, -0.95, 1.9), 1.9, {
    skin: CAST.swann.skin,
    curl: [0.3, 0.35, 0.42, 0.5],
    thumb: 0.85,
    sleeve: "#66747a",
    cuff: "#f3ead9",
    flip: 1,
    nails: 0,
  });
  light(0, -3, 6, 7, 12, "#ffc27a", 0.7);
  bake();
  return render(camera(w, h, 30, [0.1, 7.6, 14.2], [-0.25, 0.15, 1.5], 0.03), w, h, { focus: 14.9, blur: 1.2, keep: 0.1 });
};

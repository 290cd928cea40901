// Crooked numbers that hold hands.
import { K, THREE, bake, camera, decal, hand, lamp, paper, pencil, place, rbox, render } from "../kit/stage.js";

const { PI, abs, max, sin } = Math;

/**
 * Solids are added first, then bake runs once they are all in place, and render comes last because
 * its result is what the caller gets back. A new object belongs above the bake call.
 */
export default async (w, h) => {
  lamp({ L: [-0.55, 0.62, 0.45], k: 0.78, s: 0.46, bg: "#27434a" });
  // The box is centred at y -0.5 with a half height of 0.5, so its top lies at y 0, and
  // subtracting the sine product moves that surface by up to 0.05 as shallow folds.
  K.blob(
    (x, y, z) => rbox([0, -0.5, 0], [8, 0.5, 6.5], 0.3)(x, y, z) - 0.05 * sin(x * 1.1 + z * 0.6) * sin(z * 0.9),
    [-8.3, -1.1, -6.8],
    [8.3, 0.4, 6.8],
    0.1,
    "#4f7f9a",
    { char: 1 },
  );
  K.blob(
    (x, y, z) => rbox([0, 0.1, 4.8], [8, 0.25, 1.9], 0.2)(x, y, z) - 0.03 * sin(x * 2),
    [-8.3, -0.3, 2.6],
    [8.3, 0.6, 6.9],
    0.09,
    "#f3ead9",
    { char: 1 },
  );
  // The product of the two max terms swells the top by up to 0.25 and the Gaussian presses it back
  // by 0.22 near x 0.3, z -0.4, so the middle stays almost level where the sheet lies. Without
  // max(0, ...), two negative factors beyond the edges would multiply into a false bulge.
  K.blob(
    (x, y, z) => {
      const f = rbox([0, 0.55, -0.6], [4.3, 0.75, 2.7], 0.7)(x, y, z);
      return (
        f -
        0.25 * max(0, 1 - (x / 4.3) ** 2) * max(0, 1 - ((z + 0.6) / 2.7) ** 2) +
        0.22 * Math.exp(-((x - 0.3) ** 2 + (z + 0.4) ** 2) / 4) -
        0.03 * sin(x * 3 + z) * sin(z * 2.2)
      );
    },
    [-4.8, -0.3, -3.8],
    [4.8, 2.0, 2.6],
    0.07,
    "#f7f1e2",
    { char: 1 },
  );
  // his first list in eighteen years: the numbers are crooked, but they hold hands
  const t = paper(1000, 1240, (g, a, b) => {
    g.fillStyle = "#fff3cf";
    g.fillRect(0, 0, a, b);
    g.strokeStyle = "#c9d6d0";
    g.lineWidth = 4;
    for (let y = 210; y < b; y += 120) {
      g.beginPath();
      g.moveTo(0, y);
      g.lineTo(a, y);
      g.stroke();
    }
    g.strokeStyle = "#d98a7a";
    g.beginPath();
    g.moveTo(120, 0);
    g.lineTo(120, b);
    g.stroke();
    // Each row holds x, y and tilt for one numeral; the scribbled lines further down reuse x and
    // y, so moving a row moves its text too. The arms between the numerals are placed by hand.
    const P3 = [
      [250, 270, -0.2],
      [285, 600, 0.17],
      [235, 930, -0.12],
    ];
    g.lineCap = "round";
    g.strokeStyle = "#2b4a6a";
    g.lineWidth = 13;
    // Two curves make each pair of joined hands: the first ends where the second starts, at
    // 190,450 and at 350,800, and the dots below cover those joints.
    const arm = (x0, y0, cx, cy, x1, y1) => {
      g.beginPath();
      g.moveTo(x0, y0);
      g.quadraticCurveTo(cx, cy, x1, y1);
      g.stroke();
    };
    P3.forEach(([x, y, r], i) => hand(g, i + 1 + ".", x, y, 330, "#2b4a6a", r));
    arm(205, 330, 120, 420, 190, 450);
    arm(190, 450, 230, 480, 215, 540);
    arm(340, 690, 420, 760, 350, 800);
    arm(350, 800, 300, 820, 300, 855);
    g.beginPath();
    g.arc(190, 450, 13, 0, 7);
    g.fillStyle = "#2b4a6a";
    g.fill();
    g.beginPath();
    g.arc(350, 800, 13, 0, 7);
    g.fill();
    g.lineWidth = 11;
    P3.forEach(([x, y], i) => {
      for (let l = 0; l < (i === 2 ? 2 : 1); l++) {
        let u = 430;
        // The right end of the scribble per row; the third row runs twice, the second pass 110
        // lower and 190 shorter, so it stops near 710 instead of 900.
        const e = [880, 790, 900][i] - l * 190;
        g.beginPath();
        g.moveTo(u, y + l * 110);
        while (u < e) {
          // The stroke width comes from u alone, which keeps the writing the same on every run: at
          // u 430, 3010 % 17 is 1, so q is 27 and the next stroke starts at 457. The last stroke
          // may pass e by less than one q.
          const q = 26 + ((u * 7) % 17);
          g.bezierCurveTo(u + q * 0.3, y - 46 + l * 110 + ((u * 3) % 22), u + q * 0.7, y + 44 + l * 110, u + q, y + l * 110 - 4);
          u += q;
          if ((u | 0) % 5 === 0) {
            g.stroke();
            u += 28;
            g.beginPath();
            g.moveTo(u, y + l * 110);
          }
        }
        g.stroke();
      }
    });
  });
  const g = new THREE.PlaneGeometry(3.5, 4.35, 40, 50);
  {
    const p = g.attributes.position;
    for (let i = 0; i < p.count; i++) {
      const x = p.getX(i),
        y = p.getY(i);
      // A slight wave over the whole sheet, plus a curl that starts beyond 1.6 from the middle: at
      // the edge, y 2.175, it lifts by about 0.15. The plane needs its 40 by 50 segments to bend
      // like this.
      p.setZ(i, 0.05 + 0.05 * sin(x * 1.6 + y) + 0.16 * max(0, (abs(y) - 1.6) / 0.6) ** 2);
    }
    g.computeVertexNormals();
  }
  decal(t, g, place(0.35, 1.42, -0.25, 0.14, -PI / 2, 0), { tint: "#e9e4da" });
  // The thin box repeats the position and the 0.14 turn of the sheet above and is slightly smaller
  // than it, so all three have to change together.
  K.addOcc(rbox([0.35, 1.42, -0.25], [1.7, 0.02, 2.1], 0.01, 0.14), [0.35, 1.42, -0.25], 2.8);
  pencil(place(3.2, 1.35, 1.0, -1.2, 0, -0.1, 1.15), 1.15, { len: 2.6 });
  bake();
  return render(camera(w, h, 29, [0.3, 13.2, 5.6], [0.2, 0.6, 0.15], 0.05), w, h, { focus: 13.2, blur: 1.1, keep: 0.1 });
};

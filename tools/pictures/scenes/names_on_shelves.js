// Empty shelves, one slip on each, a lantern.
import { CAST, P, U, bake, box, camera, lamp, lantern, light, palm, paper, place, render, setc, sheet } from "../kit/stage.js";

/**
 * Builds an aisle between two walls of shelves and stands paper slips on them. The first pass
 * makes the shelves and records a spot for each slip, and the second draws four slip pictures and
 * deals them out over those spots; lantern, hand and lights follow before bake() and render().
 * Both passes draw from the same random stream, so a change to the spots also changes how the
 * slips lean.
 */
const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.1, 0.7, 0.7], k: 0.26, s: 0.42, gnd: "#4a3c48", bg: "#12222a" });
  U.fd.value = 0.085;
  U.fs.value = 3.4;
  setc("fog", "#2b444c", 0.55);
  P.seed(31);
  box(5, 0.1, 40, 0, -0.05, -14, "#5d6d70", { seg: 0.3 });
  box(5, 0.1, 40, 0, 6.3, -14, "#1c2f34", { seg: 1 });
  let n = 0;
  const spots = [];
  for (const s of [-1, 1])
    for (let b = 0; b < 11; b++) {
      const z0 = 0.6 - b * 2.2;
      box(0.1, 6.2, 0.12, s * 1.18, 3.1, z0 + 1.08, "#3c6a70", { r: 0.02, seg: 0.5 });
      for (let l = 0; l < 6; l++) {
        const y = 0.12 + l * 1.02;
        box(1.1, 0.07, 2.2, s * 1.72, y, z0, "#35606a", { r: 0.015, seg: b < 4 ? 0.2 : 0.5 });
        for (let i = 0; i < 3; i++) {
          // One spot stays bare: right side, second bay, second shelf up, middle place. That
          // leaves 2 * 11 * 6 * 3 - 1 = 395 slips, and the jump comes before P.rnd(), so the bare
          // spot uses up no random numbers.
          if (s === 1 && b === 1 && l === 1 && i === 1) continue;
          spots.push([s * (1.34 + P.rnd() * 0.1), y + 0.035, z0 + 0.72 - i * 0.72 + (P.rnd() - 0.5) * 0.16, s, b]);
        }
      }
    }
  for (const s of [-1, 1]) box(0.1, 6.4, 32, s * 2.32, 3.1, -13, "#2c2f30", { seg: 0.6, noocc: 1 });
  // one slip each; they stand like little tents and move as if they were breathing
  const lines = [1, 2, 3, 4].map((q) =>
    paper(220, 150, (g, a, b) => {
      g.fillStyle = "#fff4de";
      g.beginPath();
      g.roundRect(2, 2, a - 4, b - 4, 8);
      g.fill();
      g.strokeStyle = "#4a3a34";
      g.lineWidth = 6;
      g.lineCap = "round";
      g.beginPath();
      let x = 30;
      g.moveTo(x, 62);
      // Thirteen pixels per hump until x passes the limit: q = 1 stops at 134 after 8 humps, q = 4
      // at 199 after 13.
      while (x < 110 + q * 22) {
        g.quadraticCurveTo(x + 7, 40 + ((x * 7) % 13), x + 13, 64);
        x += 13;
      }
      g.stroke();
      g.lineWidth = 3;
      g.beginPath();
      g.moveTo(30, 100);
      g.lineTo(90 + q * 18, 100);
      g.stroke();
    }),
  );
  for (const [x, y, z, s, b] of spots) {
    // The turn is between about 53 and 70 degrees, and -s aims it inwards, so slips on both sides
    // face the aisle and partly the camera.
    const M = place(x, y + 0.105, z, -s * (PI / 2 - 0.35 - P.rnd() * 0.3), -0.16, (P.rnd() - 0.5) * 0.14);
    // Bays further back get a plainer sheet, and from the seventh bay on the slips are marked
    // nobake.
    sheet(lines[n++ % 4], 0.34, 0.23, M, { n: b < 4 ? 3 : 1, nobake: b > 5 });
  }
  // the lamp that you hold up
  const L = place(0.32, 1.98, -0.35, 0, 0, 0.08, 1.15);
  lantern(L, 1.15, 0, { r: 6.5, k: 3.0 });
  palm(place(0.36, 1.58, -0.2, 0.2, -0.1, -0.12, 0.13), 0.13, {
    skin: CAST.you.skin,
    curl: [0.72, 0.75, 0.8, 0.85],
    thumb: 0.85,
    sleeve: "#c9603c",
    cuff: "#b5522f",
    flip: 1,
    q: 0.03,
  });
  light(1, 0, 2.2, -4.5, 5, "#ffbf80", 1.0);
  light(2, 0, 2.4, -9, 5, "#ffbf80", 0.5);
  light(3, 0.25, 1.75, 0.55, 1.3, "#ffcf9a", 2.6);
  bake({ ao: 0.9 });
  return render(camera(w, h, 50, [0.0, 1.62, 1.3], [-0.05, 1.98, -6], 0.02), w, h, { focus: 3, blur: 0.3, keep: 0.3, bloom: 0.35 });
};

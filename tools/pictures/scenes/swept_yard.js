// A motel in pyjamas, and a very clean yard.
import { K, P, bake, box, camera, cyl, door, extra, hotelCar, lamp, maker, pane4, paper, place, render, sheet, sky } from "../kit/stage.js";

const { PI, cos, sin } = Math;

/**
 * Lays the swept ground as a painted sheet, puts the motel and four guests at the back and the car
 * to one side, and ends with the heap of leaves in front. The heap's formula is used twice, for
 * the mound and for the height of each leaf on it.
 */
export default async (w, h) => {
  lamp({ L: [0.6, 0.45, 0.4], key: "#ffcf9a", k: 0.85, sky: "#a9b9c9", s: 0.56, gnd: "#8a7a6a", bg: "#e6c4a0" });
  sky([
    [-0.05, "#f6d2a0"],
    [0.1, "#e3c0b0"],
    [0.3, "#a9b6c6"],
    [0.6, "#86a0b4"],
  ]);
  P.seed(9);
  // every stroke of it, side by side, as if somebody had been stroking the ground
  const t = paper(1600, 1300, (g, a, b) => {
    g.fillStyle = "#c9ad84";
    g.fillRect(0, 0, a, b);
    for (let r = 0; r < 10; r++)
      for (let i = 0; i < 11; i++) {
        // Odd rows are shifted by 78, about half the spacing of 155, so the fans overlap like fish
        // scales instead of standing in columns.
        const x = i * 155 + (r % 2) * 78 - 40,
          y = r * 138 + 90;
        for (let l = 0; l < 9; l++) {
          g.strokeStyle = l % 2 ? "rgba(240,220,180,.75)" : "rgba(140,105,70,.42)";
          g.lineWidth = 5;
          g.beginPath();
          // Nine arcs per fan, with radii from 32 to 128. Canvas angles run clockwise with y
          // downwards, so 1.08 to 1.92 PI is the upper side, a little less than a half circle.
          g.arc(x, y, 32 + l * 12, PI * 1.08, PI * 1.92);
          g.stroke();
        }
      }
  });
  // The quarter turn backwards lays the upright sheet flat on the ground.
  sheet(t, 13, 11, place(0, 0.0, 0.8, 0, -PI / 2), { n: 60 });
  K.addOcc((x, y, z) => y + 0.02, [0, 0, 0], 30);
  box(30, 0.06, 10, 0, -0.06, -8, "#a9906e", { seg: 0.5 });
  // the motel in its pyjamas
  box(11, 2.7, 2, 0, 1.35, -4.6, "#d98f72", { seg: 0.2 });
  box(11.6, 0.16, 3.0, 0, 2.78, -4.2, "#5f8f8f", { seg: 0.3 });
  // Five doors 2.05 apart, with windows only in the four gaps between them. Doors and panes are at
  // z = -3.56, just ahead of the wall's face at -3.6.
  for (let i = 0; i < 5; i++) {
    const x = -4.1 + i * 2.05;
    door(place(x, 0, -3.56), 0.92, ["#2f7f82", "#d9a548", "#7d3f5c", "#2f7f82", "#5d8a63"][i], i + 1);
    if (i < 4) pane4(place(x + 1.02, 1.25, -3.56), 1, 0.62, 0.7, i % 2 ? "#f7d09a" : "#8fb0b8", { emi: 0.7 });
    cyl(0.03, 0.03, 2.7, x + 0.55, 1.35, -2.85, "#f3ead9", { noocc: 1 });
  }
  // The index picks one colour for both shirt and trousers, and that makes them pyjamas. The four
  // colours in each list must stay in the same order.
  [
    [-3.3, 3],
    [-1.35, 8],
    [0.62, 12],
    [2.75, 17],
  ].forEach(([x, n], i) =>
    extra(n, {
      pos: [x, 0, -3.0],
      yaw: -x * 0.08,
      q: 0.014,
      hq: 0.0095,
      beanie: 0,
      top: { type: "shirt", c: ["#a9c9cc", "#e3a0a0", "#d9c9a0", "#a9c0a0"][i], collar: "#f3ead9" },
      pants: ["#a9c9cc", "#e3a0a0", "#d9c9a0", "#a9c0a0"][i],
      shoes: "#7d3f5c",
      face: { smile: 0.1, open: 1, brow: -1, gaze: [0, -0.2] },
      pose: { hp: 0.1 },
    }),
  );
  hotelCar(place(3.3, 0, -0.9, PI - 0.35), 1, { q: 0.06 });
  // thirty years of it, in one small neat heap
  const hx = -1.05,
    hz = 1.15;
  // A bell-shaped mound, 0.28 high after the 0.02 is taken off, that dips under the ground about
  // 0.435 from its centre. The factor 0.6 makes up for the steep sides: the unscaled field changes
  // by up to about 1.4 per unit of distance, the scaled one by less than 1.
  K.blob(
    (x, y, z) => (y - 0.3 * Math.exp(-((x - hx) ** 2 + (z - hz) ** 2) / 0.07) + 0.02) * 0.6,
    [hx - 0.75, -0.02, hz - 0.75],
    [hx + 0.75, 0.4, hz + 0.75],
    0.03,
    "#8a6a48",
    { char: 1 },
  );
  for (let i = 0; i < 80; i++) {
    // The square root spreads the leaves evenly over the disc; without it they would crowd in the
    // middle. A draw of 0.25 gives q = 0.21 and a height of about 0.16. The limit of 0.42 keeps
    // them on the visible part of the mound.
    const a = P.rnd() * 6.28,
      q = Math.sqrt(P.rnd()) * 0.42,
      x = hx + cos(a) * q,
      z = hz + sin(a) * q,
      y = 0.3 * Math.exp(-(q * q) / 0.07);
    const k = maker(place(x, y + 0.01, z, P.rnd() * 6, P.rnd() - 0.5, P.rnd() - 0.5));
    k.E(0.055, 0.008, 0.03, 0, 0, 0, ["#c9573a", "#d9a548", "#a5622e", "#7d8a48", "#f3e6cd"][i % 5], { noocc: 1, n: 10, m: 6 });
  }
  bake();
  return render(camera(w, h, 35, [-0.3, 2.25, 5.6], [0.05, 0.72, -1.0], 0.02), w, h, { focus: 5.5, blur: 0.35, keep: 0.3 });
};

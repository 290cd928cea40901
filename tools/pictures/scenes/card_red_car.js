// A child's red car, and the slip that says it was sold.
import {
  CAST,
  K,
  P,
  bake,
  camera,
  ell,
  hand,
  lamp,
  light,
  palm,
  paper,
  place,
  planks,
  rbox,
  render,
  scrawl,
  sheet,
  sub,
} from "../kit/stage.js";
import { card } from "../parts/card.js";
import { glitter } from "../parts/glitter.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.7, 0.45], k: 0.68, s: 0.44, bg: "#1d2a2f" });
  planks(0, "#7a5540", 2.7, 9, 20, 0.12);
  // all that they had, and all that arrived of it
  const M = place(0.75, 0.14, -0.1, -0.07, -PI / 2, 0);
  // The board under the card must keep the same centre and the same turn of -0.07 as M. Its top is
  // at 0.11, below the sheet at 0.14, and it sticks out 0.1 at the sides and 0.075 at the other
  // edges. The bounds are wider than the board because the turn swings its corners outward.
  K.blob(rbox([0.75, 0.06, -0.1], [3.75, 0.05, 2.65], 0.04, -0.07), [-3.3, -0.05, -3.1], [4.8, 0.2, 2.9], 0.07, "#f3e6cd", { char: 1 });
  sheet(
    paper(1100, 780, (g, a, b) => card(g, a, b, 1)),
    7.3,
    5.15,
    M,
    { n: 20, tint: "#e2dccf" },
  );
  // a ribbon, and glitter
  for (const q of [-1, 1])
    K.blob(
      sub(ell([0.75 + q * 0.72, 0.36, -2.75], [0.72, 0.16, 0.42], 0, 0), ell([0.75 + q * 0.78, 0.36, -2.75], [0.45, 0.4, 0.22]), 0.03),
      [0.75 + q * 0.72 - 0.95, 0.05, -3.4],
      [0.75 + q * 0.72 + 0.95, 0.7, -2.1],
      0.04,
      "#e79aa8",
      { char: 1, gloss: 0.5 },
    );
  // The two loops are centred 0.72 either side of x = 0.75 and are 0.72 wide each way, so they
  // just touch there. The knot hides the join.
  K.blob(ell([0.75, 0.38, -2.72], [0.22, 0.2, 0.24]), [0.4, 0.1, -3.1], [1.1, 0.7, -2.3], 0.03, "#d97f92", { char: 1, gloss: 0.5 });
  P.seed(8);
  glitter(-3, 4.6, -2.6, 2.5, 0.19, 70, 1);
  // the other half of the truth: a slip, pushed across the table
  const s = place(-3.55, 0.2, 2.05, 0.22, -PI / 2, 0);
  K.blob(rbox([-3.55, 0.16, 2.05], [1.95, 0.03, 1.25], 0.02, 0.22), [-5.8, 0.05, 0.4], [-1.3, 0.3, 3.7], 0.06, "#f7efd9", { char: 1 });
  sheet(
    paper(780, 500, (g, a, b) => {
      g.fillStyle = "#f7efd9";
      g.fillRect(0, 0, a, b);
      scrawl(g, 60, 150, 330, { s: 90, w: 13, n: 4 });
      hand(g, "2", 560, 140, 170, "#33282a");
      g.strokeStyle = "#33282a";
      g.lineWidth = 11;
      // The car is drawn relative to this point: the body runs from 120 to 390 across, and the
      // wheels reach down to 409 on a canvas 500 high.
      const x = 250,
        y = 350;
      g.beginPath();
      g.moveTo(x - 130, y + 30);
      g.lineTo(x - 130, y - 14);
      g.lineTo(x - 70, y - 18);
      g.lineTo(x - 34, y - 64);
      g.lineTo(x + 46, y - 64);
      g.lineTo(x + 84, y - 16);
      g.lineTo(x + 140, y - 8);
      g.lineTo(x + 140, y + 30);
      // Closes the underside, from the front bumper back to the first point.
      g.closePath();
      g.stroke();
      for (const q of [-72, 82]) {
        // Without a fresh path the second wheel would be joined to the first by a line, since
        // arc() connects to the current point. The end angle of 7 is just over a full turn, so the
        // circle closes.
        g.beginPath();
        g.arc(x + q, y + 36, 23, 0, 7);
        g.stroke();
      }
      // The red line comes last because canvas paint covers what is already there; it has to cross
      // out the finished car.
      g.strokeStyle = "#b8332a";
      g.lineWidth = 14;
      g.beginPath();
      g.moveTo(x - 170, y + 60);
      g.lineTo(x + 180, y - 80);
      g.stroke();
    }),
    3.85,
    2.45,
    s,
    { n: 10, tint: "#e2dccf" },
  );
  // The size 1.5 is given twice, in the matrix and as its own argument, and both need the same
  // value.
  palm(place(-5.6, 0.75, 4.5, -0.55, PI / 2 + 0.05, PI, 1.5), 1.5, {
    skin: CAST.wren.skin,
    curl: [0.1, 0.4, 0.6, 0.7],
    thumb: 0.5,
    sleeve: "#8f9b9d",
    cuff: "#f3ead9",
  });
  light(0, 1, 6, 3, 11, "#ffc27a", 1.1);
  bake();
  // The camera looks steeply down from about 15.6 away, and the focus of 15.4 is set to match.
  return render(camera(w, h, 29, [-0.2, 14.4, 6.2], [-0.25, 0, 0.1], 0.03), w, h, { focus: 15.4, blur: 1, keep: 0.1 });
};

// A pile of thank-yous, tied up neatly.
import { CAST, P, bake, bow, box, camera, lamp, light, maker, palm, paper, place, planks, rbox, render, sheet, sub } from "../kit/stage.js";
import { card } from "../parts/card.js";
import { glitter } from "../parts/glitter.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.62, 0.55], k: 0.72, s: 0.45, bg: "#1d2a2f" });
  planks(0, "#7a5540", 2.7, 9, 20, 0.12);
  // Each card draws five random numbers, for its width, depth, x, z and turn, so the seed fixes
  // the whole untidy pile.
  P.seed(6);
  // hundreds of thank-yous; she makes it very neat
  for (let i = 0; i < 24; i++) {
    // Cards are 0.09 thick and 0.115 apart, so a thin gap shows between them. The last one sits at
    // 2.715 with its top at 2.76. noocc is 0 on every fourth card, six in all.
    const y = 0.07 + i * 0.115;
    box(
      5.4 + (P.rnd() - 0.5) * 0.2,
      0.09,
      3.9 + (P.rnd() - 0.5) * 0.2,
      0.1 + (P.rnd() - 0.5) * 0.22,
      y,
      (P.rnd() - 0.5) * 0.22,
      ["#f7efd9", "#efe0c6", "#f3d9d0", "#e3ecdf", "#f7efd9"][i % 5],
      { r: 0.02, ry: (P.rnd() - 0.5) * 0.06, seg: 0.5, noocc: i % 4 },
    );
  }
  // Shared height for the top sheet, bow, hands and glitter, just above the pile. It is not
  // computed from the loop, so a different number of cards needs a new value here and taller bands
  // below.
  const Y = 2.83;
  sheet(
    paper(1000, 720, (g, a, b) => card(g, a, b, 2)),
    5.4,
    3.9,
    place(0.1, Y + 0.03, 0, 0.02, -PI / 2),
    { n: 20, tint: "#e2dccf" },
  );
  const R = "#d97f92",
    k = maker(place(0.1, 0, 0, 0.02));
  // Subtracting a box that is wider in x but 0.08 smaller in y and z leaves a closed loop with
  // open sides. The second band swaps the roles of x and z.
  k.A(
    sub(rbox([0, 1.43, 0], [0.28, 1.5, 2.1], 0.06), rbox([0, 1.43, 0], [1, 1.42, 2.02], 0.05), 0.02),
    [-0.5, -0.1, -2.3],
    [0.5, 3.1, 2.3],
    0.045,
    R,
    { gloss: 0.5 },
  );
  k.A(
    sub(rbox([0, 1.43, 0], [2.85, 1.5, 0.28], 0.06), rbox([0, 1.43, 0], [2.78, 1.42, 1], 0.05), 0.02),
    [-3, -0.1, -0.5],
    [3, 3.1, 0.5],
    0.045,
    R,
    { gloss: 0.5 },
  );
  bow(k, 0, Y + 0.28, 0, 1, R);
  // q mirrors the hands: position, turn and flip all change with its sign.
  for (const q of [-1, 1])
    palm(place(q * 2.9, Y + 0.85, 3.9, PI + q * 0.42, PI / 2 - 0.02, 0, 1.5), 1.5, {
      skin: CAST.wren.skin,
      curl: [0.3, 0.42, 0.55, 0.65],
      thumb: 0.6,
      flip: q > 0,
      sleeve: "#8f9b9d",
      cuff: "#f3ead9",
    });
  glitter(-3, 3.2, -2.3, 2.3, Y + 0.08, 60, 1);
  glitter(-5.5, 5.5, 2.2, 4, 0.05, 50, 1);
  light(0, -3, 7, 5, 12, "#ffc27a", 1.0);
  bake();
  return render(camera(w, h, 29, [0.3, 10.2, 12.2], [0.1, 1.75, 0], -0.03), w, h, { focus: 14.6, blur: 1.1, keep: 0.1 });
};

// Presents come down a prison wall.
import {
  CAST,
  P,
  bake,
  box,
  camera,
  cells,
  cone,
  dish,
  ell,
  grille,
  hex,
  lamp,
  maker,
  palm,
  pencil,
  place,
  rcyl,
  render,
  shoe,
  smin,
  sub,
  tube,
  turn,
  uni,
} from "../kit/stage.js";

const { PI, cos, sin } = Math;

const YOU = CAST.you.skin;

/**
 * The windows come first because their positions, kept in W, place the hands. After that each
 * present is a string from st plus a model at the same x, written out by hand, and the two arms in
 * front come last.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.62, 0.55], k: 0.84, key: "#ffe0b4", sky: "#a9c6d0", s: 0.54, bg: "#a9cad6" });
  cells({ c: "#b39f88" });
  box(16, 0.1, 8, 0, -0.05, 1, "#b3a88f", { seg: 0.2 });
  // Filled row by row from the bottom, five to a row, so index r * 5 + i is column i of row r.
  const W = [];
  for (let r = 0; r < 3; r++)
    for (let i = 0; i < 5; i++) {
      // Columns run from -3.4 to 3.4, rows are at 2.75, 4.25 and 5.75.
      const x = -3.4 + i * 1.7,
        y = 2.75 + r * 1.5;
      grille(x, y, -1.83, 0.75, 0.62, "#33505a", 0.5);
      W.push([x, y]);
    }
  // they aren't allowed out, so they let things down
  const st = (x, y0, y1) =>
    tube(
      [
        [x, y0, -1.62],
        [x + 0.01, (y0 + y1) / 2, -1.5],
        [x, y1, -1.45],
      ],
      0.009,
      "#efe3cb",
      { n: 16, m: 6 },
    );
  // The depth for the presents, just in front of -1.45 where the strings end. A present further
  // back would have its string hanging before it.
  const Z = -1.42;
  // The first ten entries are the two lower rows. Because i % 5 is also the column, a hand and the
  // one above it share a skin colour.
  W.slice(0, 10).forEach(([x, y], i) => {
    const sk = ["#e2b090", "#b98055", "#7c4a33", "#d2a07c", "#9c6546"][i % 5];
    // The strings from the lowest row start at these same offsets: the window at -3.4, 2.75 gives
    // -3.28, 2.55. Shift the hands and those st calls need the same shift.
    palm(place(x + 0.12, y - 0.2, -1.62, 0.1 * i, 1.9, 0, 0.1), 0.1, {
      skin: sk,
      curl: 0.65,
      thumb: 0.7,
      q: 0.06,
      sleeve: "#8d9a9c",
      nails: 0,
    });
  });
  // a pudding with thirty spoon marks
  st(-3.28, 2.55, 1.62);
  {
    const k = maker(place(-3.28, 1.18, Z, 0, 0, 0, 0.19), 0.19);
    dish(place(-3.28, 1.1, Z, 0, 0, 0, 0.17), 0.17);
    // Fourteen scoops are taken out along a spiral. Each turns 2.4 radians on from the last, close
    // to the golden angle, so they don't line up, while the radius grows from 0.4 to 1.18. From
    // the tenth on they drop from 1.25 to 0.75, towards the sloping side.
    k.A(
      sub(
        turn(
          [
            [0, 0],
            [1.35, 0],
            [1.1, 1.2],
            [0, 1.3],
          ],
          0.15,
        ),
        uni(
          ...Array.from({ length: 14 }, (_, i) =>
            ell([cos(i * 2.4) * (0.4 + 0.06 * i), 1.25 - (i > 8 ? 0.5 : 0), sin(i * 2.4) * (0.4 + 0.06 * i)], [0.2, 0.16, 0.16]),
          ),
        ),
        0.03,
      ),
      [-1.5, -0.1, -1.5],
      [1.5, 1.5, 1.5],
      0.05,
      "#7a4a2e",
      { gloss: 0.5 },
    );
    // Two threads spread from 1.66, a little above the string's end at 1.62, so there's no gap
    // where they meet it.
    for (const q of [-1, 1])
      tube(
        [
          [-3.28, 1.66, Z],
          [-3.28 + q * 0.27, 1.15, Z],
        ],
        0.007,
        "#efe3cb",
        { n: 8 },
      );
  }
  // a pot of thyme, a rubber boot, a goose, a pencil, a book, a cake, a sock
  st(-1.58, 2.55, 1.95);
  P.plant(-1.58, 1.42, Z, 1.05, "#6f8f5a");
  st(0.12, 2.55, 1.3);
  {
    const k = maker(place(0.12, 0.95, Z, -0.4, 0, 0, 0.26), 0.26);
    // One smin joins body, neck, head and tail. The sizes are in the goose's own units, which
    // place shrinks by 0.26.
    k.A(
      smin(
        0.2,
        ell([0, 0.4, 0], [0.75, 0.55, 0.55]),
        cone([0.5, 0.6, 0], [0.75, 1.55, 0], 0.2, 0.15),
        ell([0.82, 1.62, 0], [0.24, 0.2, 0.2]),
        cone([-0.6, 0.5, 0], [-1.05, 0.75, 0], 0.22, 0.05),
      ),
      [-1.3, -0.3, -0.8],
      [1.3, 2, 0.8],
      0.055,
      "#fbf6ea",
    );
    k.A(cone([1.0, 1.6, 0], [1.28, 1.55, 0], 0.09, 0.03), [0.8, 1.4, -0.2], [1.4, 1.8, 0.2], 0.03, "#e0702c");
    for (const q of [-1, 1]) k.E(0.035, 0.035, 0.03, 0.9, 1.68, q * 0.17, "#1a1410");
  }
  st(1.82, 2.55, 1.85);
  {
    const k = maker(place(1.82, 1.55, Z, 0.3, 0, 0.08));
    k.B(0.34, 0.46, 0.1, 0, 0, 0, "#2f5660", { r: 0.015 });
    // The pages are smaller than the cover but pushed 0.03 sideways. Their right edge reaches 0.18
    // against the cover's 0.17, so a sliver of paper shows on that side.
    k.B(0.3, 0.42, 0.085, 0.03, 0, 0, "#f3e6cd", { r: 0.01 });
    // The cover's face is at 0.05, so the candle's frame starts 0.006 in front of it.
    const f = k.sub(0, 0, 0.056);
    f.C(0.03, 0.045, 0.22, 0, -0.02, 0, "#f3ead9", { n: 14 });
    f.E(0.035, 0.03, 0.02, 0, 0.11, 0, "#f2c22e", { emi: 0.8 });
  }
  st(3.52, 2.55, 1.5);
  shoe(place(3.52, 0.98, Z, -0.5, 0, 0, 0.2), 0.2, "rubber", "#d9a548", { q: 0.05 });
  st(-2.45, 4.05, 0.75);
  {
    const k = maker(place(-2.45, 0.48, Z, 0, 0, 0.1));
    // Leg and foot are two cones blended at the heel. The stripes go by height, nine pairs to a
    // unit, so each band is about 0.056 wide. The + 9 keeps the remainder positive at the toe,
    // where y is negative.
    k.A(
      smin(0.05, cone([0, 0.2, 0], [0, -0.12, 0], 0.085, 0.08), cone([0, -0.12, 0], [0.2, -0.2, 0.02], 0.08, 0.07)),
      [-0.15, -0.35, -0.12],
      [0.35, 0.32, 0.12],
      0.015,
      "#2f7f82",
      { cf: (x, y) => hex((y * 9 + 9) % 1 < 0.5 ? "#2f7f82" : "#f3ead9") },
    );
  }
  st(0.97, 4.05, 2.2);
  pencil(place(0.97, 2.0, Z, 0, 0, PI / 2 - 0.1, 0.17), 0.17, { len: 2.2, c: "#c9573a" });
  st(2.67, 4.05, 0.9);
  {
    const k = maker(place(2.67, 0.62, Z));
    k.A(rcyl([0, 0.1, 0], 0.2, 0.09, 0.04), [-0.3, -0.05, -0.3], [0.3, 0.3, 0.3], 0.016, "#f8ecd2");
    k.A(rcyl([0, 0.19, 0], 0.205, 0.02, 0.018), [-0.3, 0.1, -0.3], [0.3, 0.3, 0.3], 0.013, "#c9573a", { gloss: 0.5 });
    // 1.26 is close to a fifth of a full turn, which spaces the five candles evenly.
    for (let i = 0; i < 5; i++) k.C(0.008, 0.008, 0.12, cos(i * 1.26) * 0.12, 0.27, sin(i * 1.26) * 0.12, "#2f7f82", { n: 8 });
    for (const q of [-1, 1])
      tube(
        [
          [2.67, 0.95, Z],
          [2.67 + q * 0.2, 0.7, Z],
        ],
        0.007,
        "#efe3cb",
        { n: 8 },
      );
  }
  // two arms that aren't long enough for all of it
  for (const q of [-1, 1])
    palm(place(q * 0.5 - 0.2, 0.4, 1.9, q * 0.2, -0.25, q * -0.15, 0.27), 0.27, {
      skin: YOU,
      curl: 0.12,
      thumb: 0.1,
      flip: q > 0,
      sleeve: "#c9603c",
      cuff: "#b5522f",
      q: 0.035,
    });
  bake();
  // Focus 7 is nearly the distance to the wall, about 7.1. The arms are less than 4 away, so they
  // fall well outside it.
  return render(camera(w, h, 36, [0.1, 1.6, 5.6], [0, 1.75, -1.5], -0.02), w, h, { focus: 7, blur: 0.3, keep: 0.3 });
};

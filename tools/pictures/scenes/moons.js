// A bowl held against the sun.
import {
  CAST,
  K,
  P,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  glow,
  hex,
  light,
  maker,
  mix,
  palm,
  place,
  rbox,
  rcyl,
  render,
  rev,
  smin,
  turn,
} from "../kit/stage.js";
import { day } from "../parts/late_day.js";

/**
 * Holds a glowing bowl on a raised palm in front of a sun disc, with slabs and stacked bowls far
 * behind. The sky comes first, then the far things, the sun, the near bowl and the hand, and
 * bake() and render() close the scene. Sun, glow and near bowl all take their place from S0 and
 * move together; the palm has fixed coordinates and must be moved separately.
 */
const { max, min, sin } = Math;

const YOU = CAST.you.skin;

export default async (w, h) => {
  day({
    L: [-0.35, 0.6, 0.35],
    k: 0.5,
    s: 0.5,
    r: 1.5,
    stops: [
      [-0.1, "#e9b884"],
      [0.08, "#b9a9a8"],
      [0.3, "#5f8aa6"],
      [0.6, "#3f6a8a"],
    ],
  });
  P.seed(5);
  // the foreman's fence, a van, straw
  box(60, 0.4, 30, 0, -9, -10, "#a39480", { seg: 1.5 });
  box(17, 12, 0.6, 6.2, -3.2, -13.5, "#f3ead9", { r: 0.4, seg: 0.6 });
  box(13.5, 9, 0.6, 6.2, -3.9, -13.1, "#4a3a34", { r: 0.2, seg: 0.6 });
  for (const q of [-1, 1]) box(0.5, 9.4, 6.5, 6.2 + q * 9.2, -3.9, -10.2, "#f3ead9", { ry: q * 0.5, r: 0.15, seg: 0.7 });
  K.blob(
    (x, y, z) => rbox([6.2, -7.4, -11.5], [6.6, 1.2, 2.2], 0.4)(x, y, z) - 0.25 * sin(x * 3) * sin(z * 4),
    [-1, -9.4, -14.5],
    [13.4, -5.6, -8.8],
    0.2,
    "#e0b85a",
    { char: 1 },
  );
  // The bowl is meshed once here and then cloned for the whole stack.
  const bg = K.nets(
    turn(
      [
        [0, 0],
        [0.42, 0],
        [0.95, 0.66],
        [0.85, 0.66],
        [0.35, 0.16],
        [0, 0.15],
      ],
      0.03,
    ),
    [-1.1, -0.1, -1.1],
    [1.1, 0.8, 1.1],
    0.09,
  );
  for (let r = 0; r < 4; r++)
    for (let i = 0; i < 7 - (r % 2); i++) {
      // clone() copies only three's own fields, so closed is set again on each copy.
      const g = bg.clone();
      g.closed = 1;
      g.scale(0.95, 0.95, 0.95);
      // Odd rows hold one bowl fewer and shift by 0.87, half the 1.75 pitch, so they sit over the
      // gaps below: 7 + 6 + 7 + 6 = 26 bowls.
      g.translate(0.95 + i * 1.75 + (r % 2) * 0.87, -6.3 + r * 1.35, -11.4 - r * 0.25);
      addMesh(g, "#fbf8f0", { char: 1 });
    }
  // it's so thin that the sun comes through
  const S0 = [-1.75, 1.55];
  const sun = addMesh(new THREE.CircleGeometry(2.5, 60), "#fff0b8", { emi: 1 });
  sun.position.set(S0[0] - 1.1, S0[1] + 2.6, -16);
  // Sits 0.1 in front of the disc, so the two don't share a plane.
  glow(S0[0] - 1.1, S0[1] + 2.6, -15.9, 13, "255,205,120", 0.5);
  const B = place(S0[0], S0[1] - 1.7, 0.2, 0.2, 0.5, -0.16, 2.35),
    k = maker(B, 2.35);
  k.A(
    smin(
      0.03,
      rev(
        [
          [0, 0.05],
          [0.38, 0.05],
          [0.8, 0.4],
          [1.02, 0.85],
        ],
        0.035,
      ),
      rcyl([0, 0.02, 0], 0.36, 0.045, 0.02),
    ),
    [-1.15, -0.08, -1.15],
    [1.15, 1.0, 1.15],
    0.026,
    "#ffeec4",
    {
      emi: 0.8,
      cf: (x, y, z) => {
        // Height becomes a blend from 0 at y = 0.05 to 1 at y = 0.9, clamped outside that; y =
        // 0.475 lands halfway between the two colours.
        const t = min(1, max(0, (y - 0.05) / 0.85));
        return hex(mix("#c98f5a", t, "#fbe6bc"));
      },
    },
  );
  // on the bottom there's a name
  palm(place(-1.75, -4.25, 0.75, 0.12, -0.06, 0.04, 2.5), 2.5, {
    skin: YOU,
    curl: [0.22, 0.24, 0.28, 0.36],
    thumb: 0.45,
    spread: 0.09,
    q: 0.018,
    sleeve: "#c9603c",
    cuff: "#b5522f",
  });
  light(0, 2, 0, 7, 11, "#ffe0b4", 0.9);
  bake();
  return render(camera(w, h, 31, [0.3, 0.3, 16], [0.05, -0.2, 0], 0.03), w, h, { focus: 15.7, blur: 1.1, keep: 0.1, bloom: 0.2 });
};

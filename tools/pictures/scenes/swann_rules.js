// Swann takes off his hat to a list of rules.
import {
  CAST,
  FOLD,
  bake,
  box,
  camera,
  hand,
  lamp,
  light,
  maker,
  paper,
  person,
  place,
  rcyl,
  render,
  scrawl,
  sheet,
  smin,
} from "../kit/stage.js";

const { PI } = Math;

/**
 * Draws the rules on a canvas first, hangs that canvas on a board, and then puts Swann in front
 * with his back mostly turned and a second figure beside him. The hat comes after Swann because
 * its place is read from his finished hand.
 */
export default async (w, h) => {
  lamp({ L: [-0.35, 0.7, 0.6], k: 0.62, s: 0.47, bg: "#2a3a40" });
  box(12, 0.1, 6, 0, -0.05, 0, "#8a8f86", { seg: 0.15 });
  box(12, 5, 0.15, 0, 2.4, -1.5, "#8fa09a", { seg: 0.15 });
  // a board with two hundred and eleven rules: the whole day, and nobody has to guess
  const t = paper(1500, 1120, (g, a, b) => {
    g.fillStyle = "#f7efd9";
    g.fillRect(0, 0, a, b);
    [
      ["6:00", 0],
      ["7:00", 1],
      ["12:00", 2],
      ["22:00", 3],
    ].forEach(([s, i]) => {
      hand(g, s, 210, 130 + i * 150, 122, "#33282a");
      scrawl(g, 400, 150 + i * 150, [260, 330, 220, 250][i], { s: 62, n: i + 3, w: 10 });
    });
    for (let c = 0; c < 3; c++)
      for (let i = 0; i < (c ? 17 : 8); i++) {
        // Column 0 starts at 740, below the four times, and fits eight lines at a spacing of 44.
        // The other two start at 90 with seventeen lines at 60. They finish almost level, at 1048
        // and 1050.
        const x = c === 0 ? 90 : c === 1 ? 810 : 1160,
          y = c === 0 ? 740 + i * 44 : 90 + i * 60;
        // Since c runs from 0 to 2, i * 3 + c is different for each line, so no two of these small
        // scrawls get the same n.
        scrawl(g, x, y, c === 0 ? 560 : 270, { s: 22, n: i * 3 + c + 2, w: 4.5, c: "#6b5a52" });
      }
    g.fillStyle = "#c9402e";
    g.fillRect(750, 50, 6, 1020);
  });
  box(4.15, 3.15, 0.08, 0, 2.0, -1.4, "#8a5c45", { r: 0.03, seg: 0.15 });
  // The board's front face is at -1.4 + 0.04 = -1.36, and the sheet hangs 0.008 before it so the
  // two surfaces don't coincide. Its 3.9 by 2.9 nearly matches the canvas's proportions, which
  // keeps the writing from looking stretched.
  sheet(t, 3.9, 2.9, place(0, 2.0, -1.352), { n: 24 });
  box(4.3, 0.12, 0.2, 0, 0.42, -1.34, "#8a5c45", { r: 0.02 });
  // he takes off his hat
  const sw = person("swann", {
      pos: [-0.35, 0, 0.05],
      yaw: PI - 0.22,
      q: 0.009,
      hq: 0.007,
      pose: {
        hp: -0.16,
        hr: 0.06,
        la: [
          [0.16, -1, 0.05],
          [0.02, -1, 0.15],
        ],
        ra: [
          [-0.4, -0.8, 0.15],
          [-0.35, -0.15, 0.7],
        ],
      },
    }),
    hv = sw.userData.hand(-1),
    hk = maker(place(hv.x + 0.1, hv.y - 0.03, hv.z, 0.2, 0.35, 0.25));
  // The hat is placed from the hand's position, so it moves along when the arm's pose changes. A
  // flat disc for the brim and a narrower one for the crown are blended into a single piece of
  // felt.
  hk.A(
    smin(0.015, rcyl([0, 0.0, 0], 0.17, 0.008, 0.008), rcyl([0, 0.07, 0], 0.105, 0.07, 0.035)),
    [-0.2, -0.05, -0.2],
    [0.2, 0.18, 0.2],
    0.01,
    "#59676d",
  );
  // The ribbon's radius is 0.108 against the crown's 0.105; that small excess is all that keeps it
  // visible.
  hk.A(rcyl([0, 0.025, 0], 0.108, 0.018, 0.005), [-0.15, -0.02, -0.15], [0.15, 0.07, 0.15], 0.009, "#2f3a3f");
  // The cast entry is spread first, so the position, face and pose given here win over anything it
  // holds under the same names.
  person("you", {
    ...CAST.prisoner,
    pos: [1.5, 0, -0.35],
    yaw: -0.75,
    q: 0.01,
    hq: 0.0075,
    face: { smile: 0.05, open: 0.7, brow: -0.3, gaze: [-0.25, 0] },
    pose: FOLD,
  });
  light(0, 0, 3.4, 0.6, 5, "#ffe0b0", 1.0);
  bake();
  return render(camera(w, h, 31, [0.15, 1.65, 4.75], [0.02, 1.5, -0.5], 0.02), w, h, { focus: 4.9, blur: 0.4, keep: 0.22 });
};

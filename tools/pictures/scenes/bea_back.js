// Bea from behind, with a sticker.
import {
  FOLD,
  P,
  bake,
  box,
  camera,
  chair,
  corridor,
  cyl,
  extra,
  lamp,
  maker,
  paper,
  pencil,
  person,
  place,
  render,
  scrawl,
  sheet,
} from "../kit/stage.js";

/**
 * Builds a corridor with a woman seen from behind and puts the same kind of bordered sticker on
 * her back and on the things around her. The scene function sets the lamp and the corridor first,
 * then adds the figures, clock, plant, chair and pictures, with a price() call next to each thing
 * that carries a label. price() takes a matrix and draws a new label each time. bake() runs once
 * everything is in place, and render() gives the return value.
 */
const { PI } = Math;

// the valuer's stickers: on everything
const price = (M, sz = 1, n = 3) =>
  sheet(
    paper(300, 200, (g, a, b) => {
      g.fillStyle = "#fff6df";
      g.beginPath();
      g.roundRect(3, 3, a - 6, b - 6, 18);
      g.fill();
      g.strokeStyle = "#c9402e";
      g.lineWidth = 12;
      g.strokeRect(16, 16, a - 32, b - 32);
      // On the 200 high canvas the two lines sit at 94 and 156, inside the red border. The lower
      // one takes n + 4, so it isn't a copy of the upper one.
      scrawl(g, 44, b * 0.47, 200, { s: 34, n, w: 8 });
      scrawl(g, 44, b * 0.78, 130, { s: 26, n: n + 4, w: 6 });
    }),
    0.18 * sz,
    0.12 * sz,
    M,
    { n: 2 },
  );

export default async (w, h) => {
  lamp({ L: [-0.3, 0.75, 0.6], k: 0.56, s: 0.48, bg: "#33474a" });
  corridor({ d: 12, w: 1.8, lamps: 5 });
  const b = person("bea", {
    pos: [0.06, 0, -0.35],
    yaw: PI + 0.06,
    q: 0.009,
    hq: 0.007,
    pose: {
      hp: -0.16,
      la: [
        [0.25, -1, -0.35],
        [0.05, -1, 0.3],
      ],
      ra: [
        [-0.25, -1, 0.4],
        [-0.05, -0.6, 0.9],
      ],
      ll: [
        [0.06, -1, 0.28],
        [0.02, -1, -0.15],
      ],
      rl: [
        [-0.06, -1, -0.2],
        [-0.02, -1, -0.45],
      ],
    },
  });
  pencil(place(0.02, 1.745, -0.28, 0.4, 0.1, 0.5, 0.11), 0.11, { len: 1.9, c: "#c9573a", chew: 0 });
  // hers is on her back
  const st = maker(place(0.065, 1.235, -0.218, 0.06, -0.06, 0.07));
  // multiply() changes the matrix it is called on, hence the clone. The 0.012 runs along the
  // sticker's own z axis, so it lifts off her back at the same tilt.
  price(st.M.clone().multiply(place(0, 0, 0.012)), 1.25, 5);
  // everybody makes way, and then looks at the floor
  [
    [-1.3, -0.75, 1.25, 2],
    [1.3, -1.4, -1.2, 7],
    [-1.28, -2.4, 0.9, 11],
    [1.3, -3.1, -0.9, 14],
    [-1.25, -4.6, 0.6, 19],
  ].forEach(([x, z, ry, n], i) =>
    extra(n, {
      pos: [x, 0, z],
      yaw: ry,
      q: i < 2 ? 0.012 : 0.018,
      hq: i < 2 ? 0.0085 : 0.012,
      face: { smile: -0.35, brow: -0.9, open: 0.5, gaze: [0, -0.5] },
      pose: { hp: i === 0 ? 0.1 : 0.35, hy: i === 0 ? 0.35 : 0, ...FOLD },
    }),
  );
  const ck = maker(place(0, 2.45, -4.2, 0, 0, 0, 0.1));
  ck.C(1.9, 1.9, 0.4, 0, 0, 0, "#d9a548", { rx: PI / 2 });
  ck.C(1.6, 1.6, 0.1, 0, 0, 0.2, "#f7efdd", { rx: PI / 2 });
  // The hands are shifted off the centre so that each reaches a little past it: this one runs from
  // -0.15 to 0.95, the turned one from -0.1 to 0.7. Together they show three o'clock.
  ck.B(0.16, 1.1, 0.05, 0, 0.4, 0.3, "#3a2a26", { noocc: 1 });
  ck.B(0.16, 0.8, 0.05, 0.3, 0, 0.3, "#3a2a26", { rz: PI / 2, noocc: 1 });
  price(place(0.12, 2.33, -4.14, 0, 0, 0.2), 0.9, 4);
  cyl(0.01, 0.01, 0.4, 0, 2.75, -4.2, "#33424c");
  P.plant(-1.45, 0, 0.55, 1.15);
  price(place(-1.42, 0.16, 0.72, 0.1, 0, -0.1), 0.9, 6);
  chair(place(1.42, 0, 0.15, -PI / 2), 1, "#d9a548");
  price(place(1.2, 0.87, 0.15, -PI / 2, 0, 0.1), 0.9, 7);
  for (const [x, y, z, r] of [
    [-1.77, 1.6, -1.6, PI / 2],
    [1.77, 1.7, -2.3, -PI / 2],
    [-1.77, 1.5, -3.6, PI / 2],
  ]) {
    box(0.04, 0.5, 0.7, x, y + 0.1, z, "#d9a548", { r: 0.01 });
    // Slightly thicker than the frame and pulled inwards by 0.998, so its face stands at about
    // 1.744 where the frame's is at 1.75. With the two level, they would flicker or hide each
    // other.
    box(0.045, 0.42, 0.62, x * 0.998, y + 0.1, z, "#8fc4c0", { r: 0.01, noocc: 1 });
    price(place(x * 0.97, y - 0.02, z + 0.1, r, 0, 0.1), 1.1, 8);
  }
  bake();
  return render(camera(w, h, 35, [0.35, 1.62, 2.75], [0.02, 1.15, -1.2], -0.03), w, h, { focus: 3.1, blur: 0.5, keep: 0.22 });
};

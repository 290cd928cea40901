// Mink, silver, harp, each with a label.
import {
  HOLD,
  K,
  P,
  S,
  THREE,
  bake,
  box,
  camera,
  cone,
  lamp,
  light,
  maker,
  paper,
  person,
  place,
  render,
  scrawl,
  sheet,
  smin,
  torus,
  tube,
  turn,
} from "../kit/stage.js";

const { sin } = Math;

/**
 * The shop is put together from the back forward: a recess behind the front, the goods in it with
 * their labels, the glass at z 0.03, then the figure and the sign outside. Each of the goods has a
 * maker with its own origin, but the labels are placed in the scene's coordinates.
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.6, 0.65], k: 0.58, s: 0.48, gnd: "#6a5a54", bg: "#24353b" });
  box(12, 0.1, 5, 0, -0.05, 1.5, "#8a8f8a", { seg: 0.2 });
  // Four panels round a hole, since none is cut: it runs from -2.15 to 2.15 across and from 0.6 to
  // 2.95 up. Moving a panel means moving the gilt frame and the recess as well.
  for (const [x, y, a, b] of [
    [-4.1, 2.6, 3.9, 6],
    [4.1, 2.6, 3.9, 6],
    [0, 4.4, 4.4, 2.9],
    [0, 0.25, 4.4, 0.7],
  ])
    box(a, b, 0.3, x, y, -0.3, "#2f5660", { seg: 0.2 });
  P.awning(0, 3.15, -0.1, 4.4, 0.75, "#c9573a", "#f3ead9", 11);
  // the window: nothing's for sale any more
  box(4.2, 0.08, 1, 0, 0.62, -0.55, "#8a5c45", { seg: 0.1 });
  box(4.2, 2.4, 0.08, 0, 1.7, -1.05, "#7d3f5c", { seg: 0.12 });
  for (const q of [-1, 1]) box(0.08, 2.4, 1, q * 2.1, 1.7, -0.55, "#7d3f5c", { seg: 0.2 });
  for (const [x, y, a, b] of [
    [0, 2.86, 4.3, 0.1],
    [0, 0.6, 4.3, 0.14],
    [-2.1, 1.72, 0.1, 2.3],
    [2.1, 1.72, 0.1, 2.3],
  ])
    box(a, b, 0.16, x, y, 0.02, "#e0b04e", { r: 0.02, gloss: 0.5 });
  // a mink, the silver, a harp: each with a little brown label
  const tag = (x, y, z, r = 0.1) => {
    // The string ends 0.08 above the label's middle. The label is 0.17 high, half of it 0.085, so
    // the two just meet.
    tube(
      [
        [x - 0.02, y + 0.17, z - 0.02],
        [x, y + 0.08, z],
      ],
      0.005,
      "#c9402e",
      { n: 6, m: 5 },
    );
    sheet(
      paper(260, 170, (g, a, b) => {
        g.fillStyle = "#d9b27a";
        g.beginPath();
        g.roundRect(3, 3, a - 6, b - 6, 20);
        g.fill();
        // The number n comes from the label's place, so the upper lines differ: x -1.32 gives 8,
        // -0.2 gives 18 and 1.25 gives 31. The lower line has 7 on all three.
        scrawl(g, 40, b * 0.5, 180, { s: 44, w: 9, n: Math.round(x * 9) + 20 });
        scrawl(g, 40, b * 0.82, 120, { s: 30, w: 7, n: 7 });
      }),
      0.26,
      0.17,
      place(x, y, z, r * 0.5, 0, r),
      { n: 2 },
    );
  };
  const mk = maker(place(-1.4, 1.95, -0.55));
  // Body, two hanging sides and a collar are melted together by 0.1. The product of sines then
  // moves the surface in or out by at most 0.022, which makes the fur.
  mk.A(
    (x, y, z) =>
      smin(
        0.1,
        cone([0, 0.02, 0], [0, -0.85, 0], 0.19, 0.32),
        cone([-0.2, -0.05, 0], [-0.32, -0.62, 0.08], 0.1, 0.13),
        cone([0.2, -0.05, 0], [0.32, -0.62, 0.08], 0.1, 0.13),
        torus([0, 0.1, 0.02], 0.16, 0.09, 0.2),
      )(x, y, z) -
      0.022 * sin(x * 34 + y * 9) * sin(y * 30 + z * 16),
    [-0.6, -1.3, -0.45],
    [0.6, 0.35, 0.5],
    0.02,
    "#6b4530",
  );
  mk.C(0.02, 0.02, 0.5, 0, 0.42, 0, "#d9a548");
  // z -0.12 is counted from the scene, not from the mink at -0.55. The body comes forward to about
  // -0.23, so the label hangs clear of it.
  tag(-1.32, 1.2, -0.12, 0.12);
  const sv = maker(place(-0.28, 0.68, -0.45));
  // The outline is a list of radius and height pairs; it starts and ends at radius 0, which closes
  // the pot below and above. A cone is the spout. The handle's ring gets y and z swapped, which
  // stands it on edge, and is moved to x -0.26 on the other side.
  sv.A(
    smin(
      0.02,
      turn(
        [
          [0, 0],
          [0.12, 0],
          [0.05, 0.08],
          [0.05, 0.2],
          [0.2, 0.34],
          [0.22, 0.56],
          [0.14, 0.62],
          [0, 0.62],
        ],
        0.01,
      ),
      cone([0.2, 0.46, 0], [0.34, 0.6, 0], 0.03, 0.02),
      (x, y, z) => torus([0, 0, 0], 0.1, 0.018)(x + 0.26, z, y - 0.45),
    ),
    [-0.45, -0.03, -0.3],
    [0.45, 0.75, 0.3],
    0.012,
    "#cfd5cf",
    { gloss: 1.1 },
  );
  // One candlestick on each side of the pot, at x -0.6 and 0.04.
  for (const q of [-1, 1]) {
    const c = maker(place(-0.28 + q * 0.32, 0.68, -0.3));
    c.A(
      turn(
        [
          [0, 0],
          [0.1, 0],
          [0.03, 0.05],
          [0.03, 0.34],
          [0.06, 0.38],
          [0, 0.4],
        ],
        0.008,
      ),
      [-0.15, -0.03, -0.15],
      [0.15, 0.45, 0.15],
      0.01,
      "#cfd5cf",
      { gloss: 1.1 },
    );
    // The candle is 0.16 long with its middle at 0.47, so it begins at 0.39, sunk a little into
    // the stick, which ends at 0.4.
    c.C(0.016, 0.016, 0.16, 0, 0.47, 0, "#fff6e4", { n: 12 });
  }
  tag(-0.2, 0.86, -0.02, -0.1);
  const hp = maker(place(1.1, 0.68, -0.55, -0.25));
  // The frame is a chain of cones, most of them starting where the last one stopped. The long one
  // comes back down to (-0.3, 0.1), near the foot, and closes the harp. Moving one joint means
  // changing both cones that share it.
  hp.A(
    smin(
      0.03,
      cone([-0.42, 0, 0], [-0.3, 1.45, 0], 0.06, 0.05),
      cone([-0.3, 1.45, 0], [-0.05, 1.62, 0], 0.055, 0.05),
      cone([-0.05, 1.62, 0], [0.28, 1.32, 0], 0.05, 0.05),
      cone([0.28, 1.32, 0], [0.52, 1.42, 0], 0.05, 0.045),
      cone([0.52, 1.42, 0], [-0.3, 0.1, 0], 0.045, 0.08),
      cone([-0.45, 0.03, 0], [-0.1, 0.03, 0], 0.07, 0.07),
    ),
    [-0.65, -0.1, -0.15],
    [0.7, 1.8, 0.15],
    0.02,
    "#e0b04e",
    { gloss: 0.8 },
  );
  // The lower ends climb with the slanting side while the upper ones follow the curved neck, so
  // the strings get shorter: 1.37 for the first, about 0.43 for the last. t stops at 11/12.
  for (let i = 0; i < 12; i++) {
    const t = i / 12,
      x0 = -0.26 + t * 0.7,
      y1 = 1.5 - 0.12 * sin(t * 5);
    hp.T(
      [
        [x0 - 0.02, y1, 0],
        [x0 - 0.02, 0.13 + t * 1.15, 0],
      ],
      0.004,
      "#fff6e0",
      { n: 4, m: 5 },
    );
  }
  tag(1.25, 1.2, -0.2, 0.14);
  // glass, and who looks in
  const g = new THREE.Mesh(new THREE.PlaneGeometry(4.2, 2.3), K.glassMat("#d9efe9", 1, 0.05));
  g.position.set(0, 1.72, 0.03);
  g.userData.clear = 1;
  // A higher order is drawn later, so the glass is laid over see-through things of a lower order.
  g.renderOrder = 6;
  S.add(g);
  person("dez", {
    pos: [2.42, 0, 0.62],
    yaw: -0.42,
    q: 0.0095,
    hq: 0.007,
    top: { type: "shirt", c: "#f3ead9", open: 0, rib: 0, collar: "#fbf6ea", neck: "#f3ead9" },
    pants: "#33424c",
    face: { smile: 0.35, open: 0.85, brow: -0.6, gaze: [-0.2, 0] },
    pose: { ...HOLD },
  });
  // The same turn of -0.42 as the figure, so that the sign stays square to whoever holds it.
  const sg = maker(place(2.24, 1.15, 1.1, -0.42, -0.15, 0.06));
  sg.B(0.62, 0.26, 0.025, 0, 0, 0, "#f3ead9", { r: 0.01 });
  // The matrix is cloned since multiply() changes it in place and would shift the maker itself.
  // The step of 0.016 lifts the paper off the board, whose front is at 0.0125; level with it, the
  // two would flicker.
  sheet(
    paper(500, 210, (c, a, b) => {
      c.fillStyle = "#c9402e";
      c.fillRect(0, 0, a, b);
      scrawl(c, 60, b * 0.66, 360, { s: 92, w: 17, n: 6, c: "#fff6df" });
      // The stroke from corner to corner comes after the writing, to cross it out.
      c.strokeStyle = "#33282a";
      c.lineWidth = 20;
      c.beginPath();
      c.moveTo(20, b - 20);
      c.lineTo(a - 20, 20);
      c.stroke();
    }),
    0.58,
    0.235,
    sg.M.clone().multiply(place(0, 0, 0.016)),
    { n: 2 },
  );
  // Both lights hang inside the recess, at z -0.1 and -0.2, behind the glass.
  light(0, 0, 2.6, -0.1, 3.4, "#ffd08a", 2.4);
  light(1, -1.5, 2.4, -0.2, 2.6, "#ffd08a", 1.2);
  bake();
  return render(camera(w, h, 35, [0.55, 1.6, 6.0], [0.5, 1.55, 0], 0.02), w, h, { focus: 5.5, blur: 0.4, keep: 0.25 });
};

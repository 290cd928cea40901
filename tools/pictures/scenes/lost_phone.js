// Rivir in drawer forty.
import {
  THREE,
  addMesh,
  bake,
  box,
  camera,
  ell,
  glow,
  hand,
  lamp,
  light,
  maker,
  mix,
  mobile,
  palm,
  paper,
  person,
  place,
  render,
  sheet,
  sky,
  smin,
  tube,
} from "../kit/stage.js";

const { PI, cos, sin } = Math;

/**
 * Builds and renders a whole scene of its own, 430 by 860, and returns the picture for the phone's
 * screen. A missing talk becomes 1.6, but 0 would stay 0. A pose in o replaces single limbs, since
 * it's spread last; without one the spread adds nothing.
 */
const face = (o = {}) => {
  lamp({ L: [-0.45, 0.5, 0.75], k: 0.78, s: 0.55, r: 0.7, bg: "#8fcac4" });
  sky([
    [-0.3, "#8fcac4"],
    [0.5, "#8fcac4"],
  ]);
  person("rivir", {
    pos: [0, 0, 0],
    q: 0.007,
    hq: 0.0055,
    face: { smile: 1.3, talk: o.talk ?? 1.6, wide: 1.3, open: 0.95, iris: "#2f9a5c", brow: -0.5, gaze: [0, 0.05] },
    pose: {
      hr: 0.1,
      la: [
        [0.4, -1, 0.1],
        [0.5, 0.8, 0.4],
      ],
      ra: [
        [-0.2, -1, 0.05],
        [0, -1, 0.2],
      ],
      ...o.pose,
    },
  });
  bake();
  return render(camera(430, 860, 17, [0, 1.58, 2.9], [0, 1.5, 0]), 430, 860, { vignette: 0.2 });
};

export default async (w, h) => {
  // The portrait has to be finished first: it sets lamp(), bakes and renders through the same kit
  // as the drawer, whose own lamp() follows.
  const pic = face();
  lamp({ L: [-0.4, 0.75, 0.45], k: 0.6, s: 0.42, bg: "#1b2f36" });
  // drawer forty
  const W = "#8a5c45";
  box(8.6, 0.2, 6.6, 0, -0.1, 0, mix(W, 0.25), { seg: 0.1 });
  // One pass for each sign: a side wall and an end wall, each with its twin opposite.
  for (const s of [-1, 1]) {
    box(0.3, 2.2, 6.8, s * 4.4, 0.9, 0, W, { r: 0.05, seg: 0.12 });
    box(9, 2.2, 0.3, 0, 0.9, s * 3.4, W, { r: 0.05, seg: 0.12 });
  }
  box(30, 0.3, 20, 0, -1.6, 0, "#3a5257", { seg: 0.6 });
  const kn = addMesh(new THREE.SphereGeometry(0.42, 24, 16), "#d9a548", { char: 1, gloss: 0.8 });
  kn.position.set(0, 1.2, 3.95);
  const M = place(-0.35, 0.35, 0.1, 0.12, -PI / 2 + 0.04, -0.22, 1.62);
  mobile(
    M,
    1.62,
    (g, a, b) => {
      // The face goes on first so that the cracks lie over it. It's stretched to the screen's a by
      // b, while the cracks use fixed pixels that fit a width of 430.
      g.drawImage(pic, 0, 0, a, b);
      g.strokeStyle = "rgba(255,255,255,.75)";
      g.lineWidth = 3;
      // The second and third cracks begin at (300, 120) and (340, 210), corners of the first, so
      // they branch off it.
      for (const p of [
        [
          [330, 0],
          [300, 120],
          [340, 210],
          [318, 330],
        ],
        [
          [300, 120],
          [210, 170],
        ],
        [
          [340, 210],
          [430, 250],
        ],
      ]) {
        g.beginPath();
        // The first point only sets the pen down; the rest are joined to it by lines.
        g.moveTo(...p[0]);
        for (const q of p.slice(1)) g.lineTo(...q);
        g.stroke();
      }
    },
    { emi: 0.9, c: "#2f9a6a" },
  );
  glow(-0.35, 1.0, 0.1, 7, "140,240,215", 0.35);
  light(0, -0.35, 1.7, 0.1, 5, "#a9f0e0", 1.5);
  // its paper tag: platform nine
  const T1 = maker(place(2.35, 0.22, 1.5, 0.35));
  T1.B(1.75, 0.04, 1.05, 0, 0, 0, "#e9cf9a", { r: 0.02, seg: 0.1 });
  // The paper is placed in the tag's own space, 0.025 up, just above the card's top at 0.02.
  // clone() keeps multiply() from moving the tag's matrix.
  sheet(
    paper(350, 210, (g, a, b) => {
      g.fillStyle = "#8a5a30";
      g.beginPath();
      // 7 is more than a full turn of about 6.28, and the canvas then draws one whole circle.
      g.arc(40, b / 2, 15, 0, 7);
      g.fill();
      hand(g, "9", 205, b / 2 + 6, 190, "#33282a");
    }),
    1.7,
    1.0,
    T1.M.clone().multiply(place(0, 0.025, 0, 0, -PI / 2)),
    { n: 2 },
  );
  tube(
    [
      [0.15, 0.5, 1.75],
      [0.6, 0.25, 2.1],
      [1.1, 0.2, 1.9],
      [1.6, 0.24, 1.75],
    ],
    0.03,
    "#c9402e",
  );
  // the neighbours: one glove, keys, a set of teeth
  const G2 = maker(place(-3.0, 0.15, 1.0, -0.5));
  palm(place(-3.1, 0.2, 1.6, 0.15, -PI / 2, 0, 0.95), 0.95, {
    skin: "#7d3f5c",
    nails: "#7d3f5c",
    curl: 0.12,
    thumb: 0.2,
    sleeve: "#7d3f5c",
  });
  const kr = new THREE.TorusGeometry(0.4, 0.045, 10, 36);
  // A torus is made standing up. It's laid flat while still at the origin; turned after the move,
  // it would swing away from its place.
  kr.rotateX(PI / 2);
  kr.translate(2.6, 0.14, -1.9);
  addMesh(kr, "#c9cfca", { char: 1, gloss: 0.8 });
  // a is the key's place on the ring, measured from its centre. Turning by -a points the key's
  // long side straight outwards from there.
  for (const a of [0.3, 1.1, 2.0]) {
    const q = maker(place(2.6 + cos(a) * 0.4, 0.16, -1.9 + sin(a) * 0.4, -a));
    q.B(1.0, 0.07, 0.14, 0.6, 0, 0, "#d9a548", { gloss: 0.7 });
    q.B(0.12, 0.07, 0.2, 0.85, 0, 0.12, "#d9a548", { gloss: 0.7 });
    q.B(0.1, 0.07, 0.16, 1.02, 0, 0.1, "#d9a548", { gloss: 0.7 });
  }
  const te = maker(place(-2.7, 0.2, -2.0, 0.5));
  te.A(
    smin(
      0.04,
      ...Array.from({ length: 9 }, (_, i) => {
        // Nine teeth on an arc from -1.2 to 1.2. The middle one, i = 4, has a = 0 and stands at
        // the front, at z 0.45.
        const a = -1.2 + i * 0.3;
        return ell([sin(a) * 0.75, 0.25, cos(a) * 0.75 - 0.3], [0.12, 0.19, 0.12]);
      }),
    ),
    [-1, -0.1, -0.7],
    [1, 0.55, 0.7],
    0.028,
    "#fbf6ea",
    { gloss: 0.5 },
  );
  te.A(
    smin(
      0.1,
      ...Array.from({ length: 9 }, (_, i) => {
        // The same nine angles as the teeth, so every tooth has its own swelling of gum; change
        // both lists together.
        const a = -1.2 + i * 0.3;
        return ell([sin(a) * 0.77, 0.08, cos(a) * 0.77 - 0.3], [0.17, 0.13, 0.16]);
      }),
    ),
    [-1.1, -0.15, -0.8],
    [1.1, 0.35, 0.8],
    0.035,
    "#e0756c",
    { gloss: 0.5 },
  );
  light(1, 4, 5, 5, 10, "#ffc27a", 0.8);
  bake();
  return render(camera(w, h, 30, [0.1, 11.4, 4.3], [0.05, 0.2, 0.05], 0.04), w, h, { focus: 11.8, blur: 1, keep: 0.1 });
};

// A parting, a cape, a very proud dog.
import {
  CAST,
  K,
  P,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cone,
  dog,
  ell,
  lamp,
  maker,
  palm,
  place,
  rbox,
  render,
  smin,
  torus,
  tube,
  uni,
} from "../kit/stage.js";

const { abs, cos, max, min, sin } = Math;

/**
 * The wall and the mirror come first, then the dog, the cape and the cut hair, then hand and comb;
 * bake and render have to stay at the end.
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.5, 0.75], k: 0.74, bg: "#3a5a58" });
  box(18, 10, 0.3, 0, 1, -4.2, "#6f9488", { seg: 0.3 });
  // a mirror, a tap, a shelf: the kitchen is a barber's
  const fr = addMesh(new THREE.TorusGeometry(2.15, 0.16, 14, 70), "#d9a548", { char: 1 });
  fr.position.set(0.2, 0.95, -3.9);
  // The glass has a radius of 2.1 and the inner edge of the frame lies at about 1.99, so the ring
  // covers the rim of the disc, which sits 0.02 further back.
  const mi = addMesh(new THREE.CircleGeometry(2.1, 60), "#a9c9c2", { emi: 0.5 });
  mi.position.set(0.2, 0.95, -3.92);
  const D = place(0.0, 0.18, 0.3, -0.24, -0.13, -0.04, 1.5);
  dog(D, 1.5, { cut: 1, mouth: 0, q: 0.021 });
  // This uses the same matrix as the dog, so the mouth line turns and grows with the head. The
  // middle point is the lowest, which makes it a smile. Cape, collar and bow use world coordinates
  // and don't follow D.
  const k = maker(D, 1.5);
  k.T(
    [
      [-0.13, -0.3, 0.68],
      [0, -0.345, 0.72],
      [0.13, -0.3, 0.68],
    ],
    0.014,
    "#3a1d14",
  );
  // the cape, fastened with a bow
  K.blob(
    (x, y, z) =>
      smin(0.3, cone([0, -1.15, 0.0], [0, -4.2, -0.1], 0.78, 2.3), ell([0, -0.85, 0.05], [0.72, 0.3, 0.65]))(x, y, z) -
      0.05 * abs(sin(Math.atan2(x, z + 0.05) * 7)) * min(1, max(0, -y - 0.9)),
    [-2.8, -3.3, -2.6],
    [2.8, -0.4, 2.6],
    0.06,
    "#f6eedd",
    { char: 1 },
  );
  // The collar covers the line where the cape meets the neck, and the bow after it sits on its
  // front.
  K.blob(torus([0, -0.72, 0.1], 0.66, 0.13, 0.12), [-0.95, -1.1, -0.75], [0.95, -0.4, 1], 0.035, "#c9573a", { char: 1 });
  for (const q of [1, -1])
    K.blob(
      ell([q * 0.26, -0.86, 0.86], [0.25, 0.14, 0.1], q * 0.3),
      [q * 0.26 - 0.35, -1.2, 0.6],
      [q * 0.26 + 0.35, -0.6, 1.1],
      0.024,
      "#c9573a",
      { char: 1 },
    );
  K.blob(ell([0, -0.86, 0.9], [0.09, 0.1, 0.1]), [-0.15, -1, 0.7], [0.15, -0.7, 1.1], 0.018, "#b34a30", { char: 1 });
  // what came off
  P.seed(7);
  for (let i = 0; i < 46; i++) {
    // The radius grows by 0.5 for each unit downwards, about the slope of the cape, so the hair
    // rests on the cloth: at y -2.15 it is 1.32 where the cape's cone has about 1.28. A new cape
    // shape needs a new r.
    const a = -1.3 + P.rnd() * 2.6,
      y = -1.3 - P.rnd() * 1.3,
      r = 0.72 + (-y - 1.15) * 0.5 + 0.1;
    // Each hair rises by 0.05 in the middle and drops again, so it looks curled.
    tube(
      [
        [sin(a) * r, y, cos(a) * r],
        [sin(a) * r + 0.08, y + 0.05, cos(a) * r + 0.03],
        [sin(a) * r + 0.15, y - 0.01, cos(a) * r + 0.02],
      ],
      0.018,
      P.rnd() < 0.5 ? "#8a5a3a" : "#5d3a28",
      { n: 8, m: 5 },
    );
  }
  // comb and hand of a man with very clean hands
  palm(place(2.35, 0.25, 0.75, -1.15, 0.1, 0.78, 1.15), 1.15, {
    skin: CAST.razor.skin,
    curl: [0.5, 0.55, 0.6, 0.65],
    thumb: 0.75,
    sleeve: "#f3ead9",
    cuff: "#fbf6ea",
    flip: 0,
  });
  const c = maker(place(1.5, 1.3, 1.05, 0.15, 0.2, 0.62));
  // Seventeen teeth at steps of 0.085 run from -0.68 to 0.68, with gaps of about 0.04. Their tops
  // reach up to y 0.06, into the spine that begins at 0.01, so the comb is one piece.
  c.A(
    uni(
      rbox([0, 0.1, 0], [0.75, 0.09, 0.045], 0.035),
      ...Array.from({ length: 17 }, (_, i) => rbox([-0.68 + i * 0.085, -0.1, 0], [0.022, 0.16, 0.025], 0.015)),
    ),
    [-0.85, -0.35, -0.1],
    [0.85, 0.25, 0.1],
    0.017,
    "#3a2b26",
    { gloss: 0.6 },
  );
  bake();
  return render(camera(w, h, 29, [0, 0.25, 8.2], [0.1, 0.03, 0], 0.03), w, h, { focus: 7.6, blur: 0.9, keep: 0.15 });
};

// The green book, between his glasses and his comb.
import { K, THREE, bake, box, camera, decal, lamp, ledger, light, maker, place, rbox, rcyl, render, sub, uni } from "../kit/stage.js";

const { PI, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.45, 0.72, 0.45], k: 0.72, s: 0.42, bg: "#27434a" });
  box(16, 0.3, 12, 0, -0.5, 0, "#7a4a3a", { seg: 0.3 });
  // Subtracting from the distance swells the slab, whose top lies at y 0: a ripple of at most 0.03
  // and two crossing ridges, 0.05 high where the squared bracket is zero and narrow because of the
  // factor 60.
  K.blob(
    (x, y, z) =>
      rbox([0, -0.2, 0], [5.3, 0.2, 3.9], 0.12)(x, y, z) -
      0.03 * sin(x * 1.3 + z * 0.7) * sin(z * 1.1) -
      0.05 * Math.exp(-((x * 0.92 + z * 0.3 - 0.02) ** 2) * 60) -
      0.05 * Math.exp(-((z * 0.95 - x * 0.25 - 0.1) ** 2) * 60),
    [-5.6, -0.5, -4.2],
    [5.6, 0.3, 4.2],
    0.05,
    "#d3c9b4",
    { char: 1 },
  );
  const ord = [3, 5, 1, 6, 4, 2];
  for (let i = 0; i < 6; i++) {
    const x = ((i % 3) - 1) * 2.3 + 0.05,
      z = (i < 3 ? -1 : 1) * 1.2 - 0.1,
      s = 2.35,
      M = place(x, 0.06, z, ((i * 1.7) % 1) - 0.5, 0, 0, s),
      k = maker(M, s);
    // The cutter stops at 0.03 and reaches past the rim at 0.125, so an open tray remains. Its
    // underside at -0.025, scaled by 2.35 and raised by 0.06, lands almost at y 0.
    k.A(
      sub(rcyl([0, 0.05, 0], 0.42, 0.075, 0.025), rcyl([0, 0.13, 0], 0.385, 0.1, 0.02), 0.008),
      [-0.47, -0.06, -0.47],
      [0.47, 0.17, 0.47],
      0.013,
      "#d9a548",
      { gloss: 0.6 },
    );
    const d = new THREE.CircleGeometry(0.378, 50);
    // Laid flat before the spin, so the spin turns the page in its own plane; 0.036 then keeps it
    // just clear of the tray floor at 0.03.
    d.rotateX(-PI / 2);
    d.rotateY((i * 0.37) % 0.5);
    d.translate(0, 0.036, 0);
    decal(ledger(7 + ord[i] * 13), d, M, {});
  }
  // his comb lies exactly parallel, his glasses wait
  const c = maker(place(3.95, 0.06, -0.1, PI / 2));
  // The teeth run 0.06 into the spine, so the union leaves no gap between them.
  c.A(
    uni(
      rbox([0, 0.05, -0.16], [1.9, 0.05, 0.12], 0.04),
      ...Array.from({ length: 34 }, (_, i) => rbox([-1.78 + i * 0.108, 0.05, 0.17], [0.03, 0.035, 0.27], 0.02)),
    ),
    [-2, -0.05, -0.4],
    [2, 0.15, 0.5],
    0.022,
    "#3a2b26",
    { gloss: 0.6 },
  );
  const g = maker(place(-3.62, 0.16, 0.55, 1.45));
  for (const q of [-1, 1]) {
    const t = new THREE.TorusGeometry(0.42, 0.04, 10, 40);
    t.rotateX(PI / 2);
    t.translate(q * 0.52, 0, 0);
    g.G(t, "#3a3230", { gloss: 0.7, nobake: 0 });
    g.T(
      [
        [q * 0.93, 0, 0],
        [q * 1.0, 0, -0.3],
        [q * 0.85, -0.05, -1.6],
      ],
      0.035,
      "#3a3230",
    );
  }
  // The ends, 0.12 either side, sink into the rims, whose tube is centred at 0.52 - 0.42 = 0.1.
  g.T(
    [
      [-0.12, 0, 0],
      [0, 0.06, -0.05],
      [0.12, 0, 0],
    ],
    0.035,
    "#3a3230",
  );
  light(0, -3.5, 3.5, 2, 7, "#ffc27a", 0.8);
  bake();
  return render(camera(w, h, 29, [0, 13.4, 4.2], [0, 0, 0.05], 0.03), w, h, { focus: 14, blur: 1.2, keep: 0.08 });
};

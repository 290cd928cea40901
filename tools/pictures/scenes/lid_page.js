// The page under the lid.
import { K, THREE, bake, camera, decal, ell, lamp, ledger, maker, place, planks, rbox, rcyl, render, smin, sub } from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.55, 0.7, 0.35], k: 0.85 });
  planks(0, "#9a6b4e", 1.7, 6, 8, 0.06);
  // The scale 4.2 goes into the matrix and into the maker; change both together.
  const M = place(-0.15, 0.1, 0.1, 0, 0, 0, 4.2),
    k = maker(M, 4.2);
  // A disc hollowed from above. The cut starts at 0.13 - 0.1 = 0.03, which is the floor the page
  // lies on.
  k.A(
    sub(rcyl([0, 0.05, 0], 0.42, 0.075, 0.025), rcyl([0, 0.13, 0], 0.385, 0.1, 0.02), 0.008),
    [-0.47, -0.06, -0.47],
    [0.47, 0.17, 0.47],
    0.011,
    "#d9a548",
    { gloss: 0.6 },
  );
  const t = ledger(9);
  // A radius of 0.378 just fits inside the wall at 0.385.
  const d = new THREE.CircleGeometry(0.378, 60);
  // The circle is made standing up, facing +z. It has to be laid flat first; only then does the
  // turn around y spin the page in its own plane.
  d.rotateX(-PI / 2);
  d.rotateY(0.16);
  // Lifts the page 0.006 above the floor at 0.03, so that the two surfaces don't fight for the
  // same pixels.
  d.translate(0, 0.036, 0);
  decal(t, d, M, {});
  // toast and the open jar at the edges
  K.blob(
    smin(0.1, rbox([-3.55, 0.22, 1.35], [1.05, 0.18, 1.0], 0.15, 0.4), ell([-3.9, 0.22, 0.6], [0.75, 0.18, 0.4], 0)),
    [-5.2, -0.05, -0.4],
    [-2, 0.6, 2.9],
    0.05,
    "#c98d52",
    { char: 1 },
  );
  K.blob(ell([-3.4, 0.4, 1.35], [0.75, 0.1, 0.65]), [-4.4, 0.2, 0.5], [-2.4, 0.6, 2.2], 0.035, "#7a2b48", { char: 1, gloss: 0.25 });
  {
    const q = maker(place(2.62, 0, -2.2, 0, 0, 0, 2.9), 2.9);
    q.A(rcyl([0, 0.4, 0], 0.43, 0.4, 0.09), [-0.5, -0.05, -0.5], [0.5, 0.85, 0.5], 0.026, "#6b2440", { gloss: 0.4 });
    // The cutting cylinder is taller than the rim, so it goes right through and leaves an open
    // ring.
    q.A(
      sub(rcyl([0, 0.86, 0], 0.385, 0.1, 0.03), rcyl([0, 0.9, 0], 0.345, 0.2, 0.02), 0.01),
      [-0.5, 0.7, -0.5],
      [0.5, 1.0, 0.5],
      0.018,
      "#d3aaa6",
      { gloss: 0.5 },
    );
    // The jam's surface ends at 0.83, below the rim's top at 0.96, so the jar looks open.
    q.A(rcyl([0, 0.8, 0], 0.35, 0.03, 0.01), [-0.42, 0.7, -0.42], [0.42, 0.86, 0.42], 0.026, "#571a33", { gloss: 0.5 });
  }
  bake();
  return render(camera(w, h, 28.5, [-0.25, 8.6, 2.6], [-0.25, 0.1, 0.05], 0.03), w, h, { focus: 8.9, blur: 1.1, keep: 0.08 });
};

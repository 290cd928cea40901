// They lie there as straight as a parting.
import { K, S, bake, camera, cone, ell, fork, hex, lamp, light, maker, place, planks, rbox, render, smin } from "../kit/stage.js";

const { sin } = Math;

/**
 * Lays a rippled cloth on planks, paints its checks straight into the mesh colours, then sets
 * thirteen forks in a row from the K1 table. Each K1 row holds a colour, a size and sometimes a
 * kind, which picks a different build or an ornament.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.66, 0.5], k: 0.76, s: 0.47, key: "#ffe0b4", bg: "#27434a" });
  planks(0, "#a9795a", 2.7, 9, 22, 0.12);
  // Subtracting the sine product raises and lowers the surface by up to 0.03. The white passed
  // here is overwritten by the loop below.
  K.blob(
    (x, y, z) => rbox([0, -0.02, 0.25], [8.6, 0.14, 4.1], 0.08)(x, y, z) - 0.03 * sin(x * 1.6) * sin(z * 1.7),
    [-8.9, -0.3, -4.2],
    [8.9, 0.3, 4.7],
    0.09,
    "#fff",
    { char: 1 },
  );
  {
    // Takes the newest child of S, so this block must directly follow the blob; a mesh added in
    // between would be painted instead.
    const m = S.children[S.children.length - 1],
      p = m.geometry.attributes.position.array,
      c = m.geometry.attributes.color.array;
    for (let i = 0; i < p.length; i += 3) {
      // Checks repeat every 1.25 units, half on and half off. Adding 50 keeps the value positive,
      // as % keeps the sign in JavaScript: x = -0.5 gives 49.6 % 1 = 0.6, off, where plain -0.4
      // would count as on. Two stripes crossing give the dark blue, one the pale blue, none the
      // cream.
      const a = (p[i] * 0.8 + 50) % 1 < 0.5,
        b = (p[i + 2] * 0.8 + 50) % 1 < 0.5,
        q = hex(a && b ? "#8fb7c0" : a || b ? "#bfd6d8" : "#f3ece0");
      c[i] = q[0];
      c[i + 1] = q[1];
      c[i + 2] = q[2];
    }
  }
  // as straight as a parting. They've all got teeth
  const K1 = [
    ["#9aa09a", 1.45],
    ["#e3e8e4", 1.5, "bird"],
    ["#c9cfca", 1.35],
    ["#b98a5c", 1.5, "wood"],
    ["#d9a548", 1.3],
    ["#c9cfca", 1.5],
    ["#cfd5cc", 1.05, "small"],
    ["#b9bdb4", 1.45],
    ["#e0b04e", 1.45],
    ["#c9cfca", 1.3],
    ["#8f9a94", 1.5],
    ["#d9ded6", 1.4, "red"],
    ["#b5a58a", 1.45],
  ];
  K1.forEach(([c, s, k], i) => {
    // Enlarged before M is built, so the z offset below uses the new size. A 1.5 fork becomes 1.98
    // and sits at z 0.14; the 1.05 one becomes 1.386 and sits farther back, at -0.07.
    s *= 1.32;
    // Thirteen steps of 1.15 run from -6.9 to 6.9, so the row is centred; adding a row to K1 needs
    // a new start. The turn stays within 0.012 radians.
    const x = -6.9 + i * 1.15,
      M = place(x, 0.26, 0.15 - 0.35 * (2 - s), 0.012 * sin(i * 3), 0, 0, s);
    // The wooden one is modelled here instead of by fork(): a handle along +z, an oval head, and
    // three prongs towards -z. Its colour is written out again, so editing the K1 entry alone
    // won't change it.
    if (k === "wood") {
      const q = maker(M, s);
      q.A(
        smin(
          0.05,
          cone([0, 0, -0.1], [0, 0, 1.75], 0.085, 0.13),
          ell([0, 0, -0.3], [0.21, 0.06, 0.36]),
          ...[-1, 0, 1].map((j) => cone([j * 0.12, 0, -0.5], [j * 0.13, 0, -1.0], 0.05, 0.035)),
        ),
        [-0.35, -0.16, -1.2],
        [0.35, 0.16, 1.95],
        0.02,
        "#b98a5c",
        {},
      );
    } else fork(M, s, c);
    // Added on top of the plain fork, in the same M, so the ornament keeps its place on the handle
    // whatever the size. Two ellipsoids and three tapering cones are blended into one shape.
    if (k === "bird") {
      const q = maker(M, s);
      q.A(
        smin(
          0.04,
          ell([0, 0.06, 1.42], [0.13, 0.06, 0.2]),
          ell([0.02, 0.09, 1.2], [0.08, 0.065, 0.085]),
          cone([0.05, 0.08, 1.13], [0.1, 0.07, 1.02], 0.028, 0.008),
          cone([0, 0.05, 1.55], [-0.05, 0.04, 1.85], 0.075, 0.02),
          cone([-0.08, 0.08, 1.4], [-0.2, 0.07, 1.6], 0.05, 0.012),
        ),
        [-0.4, -0.05, 0.9],
        [0.4, 0.25, 2.0],
        0.016,
        "#d9a548",
        { gloss: 0.9 },
      );
    }
    // A coloured sleeve over the handle from z 0.75 to 1.78, red for one kind and yellow for the
    // other.
    if (k === "red" || k === "small") {
      const q = maker(M, s);
      q.A(cone([0, 0, 0.75], [0, 0, 1.78], 0.1, 0.14), [-0.25, -0.2, 0.55], [0.25, 0.2, 2.0], 0.02, k === "red" ? "#c9402e" : "#f2c22e", {
        gloss: 0.5,
      });
    }
  });
  light(0, -5, 7, 6, 15, "#ffc98a", 0.8);
  light(1, 5, 6, -3, 13, "#fff0d8", 0.7);
  bake();
  // The camera looks down steeply, and focus 21.8 is its distance to the aim point: the root of
  // 20.6² + 7.05².
  return render(camera(w, h, 30, [0.0, 20.6, 7.4], [0.0, 0, 0.35], 0.02), w, h, { focus: 21.8, blur: 0.9, keep: 0.12 });
};

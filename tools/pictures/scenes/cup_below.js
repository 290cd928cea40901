// A cup that comes down on its edge first.
import { K, P, THREE, addMesh, bake, box, camera, cup, cyl, lamp, light, place, planks, render } from "../kit/stage.js";

const { PI, abs, cos, hypot, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.6], k: 0.74, s: 0.46, bg: "#5b3f4a" });
  box(30, 16, 0.3, 0, 5, -5, "#8a5a6a", { seg: 0.3 });
  // Dots go where i + j is even. Comparing with 0 also works left of the middle, where the
  // remainder of an odd negative number is -1.
  for (let i = -9; i < 10; i++)
    for (let j = 0; j < 8; j++)
      if ((i + j) % 2 === 0) {
        const d = addMesh(new THREE.CircleGeometry(0.17, 16), "#a5768a");
        // The wall's face is at -4.85, so the dots sit 0.02 in front of it.
        d.position.set(i * 1.1, 1 + j * 1.2, -4.83);
      }
  // the heating pipe that has heard everything
  cyl(0.42, 0.42, 18, -4.6, 4, -3.6, "#efe3cb", { gloss: 0.5, n: 36 });
  cyl(0.58, 0.58, 0.5, -4.6, 2.1, -3.6, "#d9a548", { gloss: 0.7, n: 36 });
  planks(0, "#9a6b4e", 2.4, 9, 14, 0.12);
  // her doily
  {
    // Below zero inside the doily and above it outside. The edge swings between 3.2 and 3.42, and
    // abs() turns nine waves into eighteen scallops that all point outward.
    const f = (x, z) => {
      const r = hypot(x, z),
        a = Math.atan2(x, z);
      return r - 3.2 - 0.22 * abs(sin(a * 9));
    };
    // max() cuts the outline to a slab from y = 0 to 0.1, and the rings press up to 0.012 into it.
    // The factor 0.8 makes the field more cautious, as the scallops and rings bend it away from a
    // true distance.
    K.blob(
      (x, y, z) => max(f(x - 0.2, z - 0.2), abs(y - 0.05) - 0.05) * 0.8 + (sin(hypot(x - 0.2, z - 0.2) * 7) * 0.5 + 0.5) * 0.012,
      [-3.6, -0.1, -3.6],
      [4, 0.2, 4],
      0.06,
      "#fbf6ea",
      { char: 1 },
    );
    // Rings of 14, 19 and 24 dots at 1.55, 2.17 and 2.79 stand in for holes. They lie at 0.112,
    // just above the cloth.
    for (let r = 0; r < 3; r++)
      for (let i = 0; i < 14 + r * 5; i++) {
        const a = (i / (14 + r * 5)) * PI * 2,
          q = 1.55 + r * 0.62;
        const d = addMesh(new THREE.CircleGeometry(0.13, 14), "#a5755a", { nobake: 0 });
        // A circle is made facing z, so it is laid flat to face up.
        d.rotation.x = -PI / 2;
        d.position.set(0.2 + cos(a) * q, 0.112, 0.2 + sin(a) * q);
      }
  }
  // first the edge, and then the rest
  cup(place(0.1, 0.78, 0.2, -0.35, 0.0, -0.36, 2.6), 2.6, "#efe3cb", { band: "#c9573a", chip: 1, full: 0.7 });
  P.seed(3);
  // Drops of the spilled drink hang in the air to the right of the cup, with sizes and places set
  // by hand.
  for (const [x, y, r] of [
    [1.35, 3.7, 0.13],
    [1.75, 3.35, 0.09],
    [1.1, 4.05, 0.08],
    [1.95, 3.75, 0.06],
  ]) {
    const d = addMesh(new THREE.SphereGeometry(r, 16, 12), "#5b3422", { char: 1, gloss: 0.8 });
    d.position.set(x, y, 0.5);
  }
  light(0, -3, 5, 5, 11, "#ffc27a", 0.8);
  bake();
  return render(camera(w, h, 29, [0.3, 5.4, 13.4], [0.2, 1.45, 0], -0.03), w, h, { focus: 14.2, blur: 1.2, keep: 0.1 });
};

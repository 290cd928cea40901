// Mrs. Pim wears all three tiers.
import {
  K,
  P,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cone,
  ell,
  hex,
  lamp,
  light,
  maker,
  person,
  place,
  rcyl,
  render,
  smin,
} from "../kit/stage.js";

/**
 * Builds a barber's shop with baked goods on its shelves and two people side by side, one with a
 * tiered cake on her head. The room and the striped pole come first, then the two figures, then
 * the cake, a marzipan rose and spots of cream. Cake, rose and spots have world positions of their
 * own and aren't tied to her figure, so they must be shifted along with her. bake() and render()
 * finish the scene.
 */
const { PI, abs, cos, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.45, 0.5, 0.75], k: 0.74, s: 0.48, bg: "#e0a878" });
  box(9, 0.1, 5, 0, -0.05, 0, "#a9795a", { seg: 0.2 });
  box(9, 4.5, 0.12, 0, 2.2, -1.8, "#c9b08a", { seg: 0.12 });
  for (const y of [1.15, 1.65, 2.15]) {
    box(2.4, 0.05, 0.35, -1.9, y, -1.6, "#8a5c45", { seg: 0.3 });
    P.seed(Math.round(y * 9));
    // The shape's height argument is a capital Y because y is already the shelf. Swapping them
    // would lose the loaf's place on it. The sine puts small ridges along the crust.
    for (let i = 0; i < 7; i++)
      K.blob(
        (x, Y, z) => ell([-2.9 + i * 0.32, y + 0.09, -1.58], [0.14, 0.08, 0.1])(x, Y, z) - 0.01 * sin(x * 50),
        [-3.1 + i * 0.32, y, -1.75],
        [-2.7 + i * 0.32, y + 0.22, -1.4],
        0.022,
        ["#c98d52", "#d9a05a", "#b0763a"][i % 3],
        { char: 1 },
      );
  }
  // The cylinder stays round the origin and only the finished mesh is moved, since the stripes
  // measure their angle about the y axis.
  const g = new THREE.CylinderGeometry(0.09, 0.09, 0.8, 30, 30);
  addMesh(
    g,
    (x, y, z) => {
      // Angle in turns plus a twist of 2.6 turns per unit of height, so the stripes wind about
      // twice round the pole. In JavaScript % keeps the minus sign, so 1 is added and the
      // remainder taken again: -0.3 becomes 0.7, which is blue.
      const u = (((Math.atan2(x, z) / PI / 2 + y * 2.6) % 1) + 1) % 1;
      return hex(u < 0.34 ? "#c9402e" : u < 0.67 ? "#f6eedd" : "#33587a");
    },
    { char: 1 },
  ).position.set(1.55, 2.0, -1.55);
  // he hasn't got a crumb on him. She's got all three tiers
  person("razor", {
    pos: [-0.36, 0, -0.02],
    yaw: 0.2,
    q: 0.007,
    hq: 0.0055,
    face: { smile: 0.1, open: 0.95, brow: -0.9, gaze: [0.4, 0.02] },
    pose: {
      hy: 0.35,
      la: [
        [0.2, -1, 0.1],
        [0.25, -1, 0.2],
      ],
      ra: [
        [-0.2, -1, 0.1],
        [0, -1, 0.2],
      ],
    },
  });
  person("pim", {
    pos: [0.36, 0, 0],
    yaw: -0.06,
    q: 0.007,
    hq: 0.0055,
    hair: { type: "short", c: "#f1ede4" },
    glasses: "#5b4a44",
    face: { smile: 0.85, open: 0.55, brow: -0.2, gaze: [-0.2, 0] },
    pose: {
      hy: -0.08,
      la: [
        [0.2, -1, 0.1],
        [0, -1, 0.2],
      ],
      ra: [
        [-0.2, -1, 0.1],
        [-0.25, -1, 0.2],
      ],
    },
  });
  const k = maker(place(0.36, 1.7, 0.0, -0.1, 0, 0.06));
  const cream = "#fbf1da";
  // Three rounded discs are stacked and melted together, with a ring of 13 drips below. The steps
  // of 0.48 reach 5.76, just short of a full circle, so the last drip doesn't land on the first.
  // The sine varies their length: i = 0 ends at 0, i = 1 at about -0.047. The two colour bands lie
  // over the seams between the tiers, near 0.1 and 0.18.
  k.A(
    (x, y, z) =>
      smin(
        0.03,
        rcyl([0, 0.055, -0.01], 0.165, 0.045, 0.03),
        rcyl([0.015, 0.14, 0], 0.115, 0.04, 0.025),
        rcyl([-0.01, 0.21, 0.01], 0.07, 0.03, 0.02),
        ...Array.from({ length: 13 }, (_, i) => {
          const a = i * 0.48;
          return cone(
            [cos(a) * 0.155, 0.03, sin(a) * 0.155],
            [cos(a) * 0.165, 0.03 - 0.03 - 0.055 * abs(sin(i * 2.1)), sin(a) * 0.165],
            0.022,
            0.02,
          );
        }),
      )(x, y, z),
    [-0.25, -0.1, -0.25],
    [0.25, 0.3, 0.25],
    0.0085,
    cream,
    { gloss: 0.2, cf: (x, y, z) => hex((y > 0.085 && y < 0.112) || (y > 0.165 && y < 0.19) ? "#b8506a" : cream) },
  );
  k.E(0.028, 0.028, 0.028, 0, 0.26, 0.01, "#c22a2a", { gloss: 0.9 });
  for (const [x, y, z, r] of [
    [0.13, 0.05, 0.13, 0.022],
    [-0.14, 0.0, 0.11, 0.026],
    [0.02, -0.02, 0.185, 0.02],
  ])
    k.E(r * 1.4, r, r, x, y, z, cream);
  // a marzipan rose on her ear
  {
    const q = maker(place(0.515, 1.565, 0.055, 0.7));
    q.A(
      smin(
        0.006,
        ...Array.from({ length: 9 }, (_, i) => {
          // Each petal turns by 2.4, close to the golden angle, so no two line up. They also move
          // outwards and back: the first is at radius 0.004, the last at about 0.038, which still
          // fits inside the corners below.
          const a = i * 2.4,
            r = 0.004 + 0.0042 * i;
          return ell([cos(a) * r, sin(a) * r, 0.012 - 0.0016 * i], [0.017, 0.017, 0.009]);
        }),
      ),
      [-0.07, -0.07, -0.03],
      [0.07, 0.07, 0.05],
      0.0042,
      "#e0566a",
      { gloss: 0.3 },
    );
  }
  // Loose spots in world coordinates, flattened in z so that they look stuck on.
  for (const [x, y, z, r] of [
    [0.22, 1.3, 0.17, 0.02],
    [0.48, 1.22, 0.17, 0.026],
    [0.37, 1.44, 0.175, 0.016],
  ])
    K.blob(ell([x, y, z], [r * 1.3, r, r * 0.6]), [x - 0.06, y - 0.05, z - 0.04], [x + 0.06, y + 0.05, z + 0.04], 0.008, cream, {
      char: 1,
    });
  light(0, 1, 2.4, 1.2, 4, "#ffd2a0", 0.7);
  bake();
  return render(camera(w, h, 19.5, [0.03, 1.55, 3.7], [0.02, 1.43, 0], 0.02), w, h, { focus: 3.65, blur: 1, keep: 0.08 });
};

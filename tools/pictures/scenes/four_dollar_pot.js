// A cheap pot with umbrellas in it.
import {
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cone,
  decal,
  hex,
  lamp,
  light,
  maker,
  paper,
  place,
  planks,
  render,
  rev,
  shoe,
  smin,
  sub,
  umbrella,
  uni,
} from "../kit/stage.js";

const { max } = Math;

/**
 * Builds wall and floor, then the pot with a crack cut into its front, a torn sticker, two
 * umbrellas and the slippers. Pot, crack and sticker share the frame of k, while umbrellas and
 * slippers are placed in world coordinates, so moving the pot means moving the umbrellas as well.
 */
export default async (w, h) => {
  lamp({ L: [-0.45, 0.6, 0.65], k: 0.72, s: 0.45, bg: "#3a2f35" });
  planks(0, "#8a6753", 1.6, 10, 12, 0.14);
  box(20, 14, 0.3, 0, 6, -2.4, "#8a5a6a", { seg: 0.2 });
  box(20, 1.0, 0.2, 0, 0.5, -2.2, "#efe0c6", { r: 0.05 });
  for (let i = -9; i < 10; i++)
    for (let j = 0; j < 9; j++)
      if ((i + j) % 2 === 0) {
        const d = addMesh(new THREE.CircleGeometry(0.13, 16), "#a5768a", { nobake: 0 });
        // The wall's front is at z -2.25, and the dots sit 0.01 before it so the two surfaces
        // don't flicker through each other.
        d.position.set(i * 0.75, 1.8 + j * 0.8, -2.24);
      }
  // brown, plastic, cracked, adored
  const k = maker(place(-0.15, 0, 0, 0.1, 0, 0, 1.25));
  // Four joined strokes zigzag down from the rim. Each begins with the radius the last one ended
  // on, from 0.045 to 0.009, so the crack thins out smoothly.
  const crack = uni(
    ...[
      [
        [0.55, 2.35],
        [0.42, 2.0],
      ],
      [
        [0.42, 2.0],
        [0.6, 1.72],
      ],
      [
        [0.6, 1.72],
        [0.46, 1.42],
      ],
      [
        [0.46, 1.42],
        [0.52, 1.2],
      ],
    ].map(([a, b], i) => cone([a[0], a[1], 1.2], [b[0], b[1], 1.2], 0.045 - 0.009 * i, 0.036 - 0.009 * i)),
  );
  // The points are radius and height, swept round the axis: 0.92 wide at the base and 1.22 at the
  // top, with a separate, wider band for the rim.
  const pot = rev(
      [
        [0, 0.06],
        [0.92, 0.06],
        [1.22, 1.95],
        [1.22, 2.0],
      ],
      0.05,
    ),
    rim = rev(
      [
        [1.3, 1.9],
        [1.32, 2.35],
      ],
      0.07,
    );
  // In front, z is replaced by 1.2, the depth the crack is drawn at, so the cut goes straight
  // through however the wall curves. Behind, 9 puts the point far from the crack, and -z limits
  // the cut to the front half.
  const sl = (x, y, z) => max(crack(x, y, z > 0 ? 1.2 : 9), -z);
  k.A(sub(smin(0.05, pot, rim), sl, 0.01), [-1.5, -0.05, -1.5], [1.5, 2.5, 1.5], 0.032, "#4d3427", {
    gloss: 0.7,
    // Points within 0.03 of the crack turn nearly black, which darkens its edges as well as the
    // gap.
    cf: (x, y, z) => (sl(x, y, z) < 0.03 ? hex("#1a0f0a") : hex("#4d3427")),
  });
  // half a sticker
  const g = new THREE.CylinderGeometry(1.215, 1.13, 0.62, 24, 4, true, -0.75, 0.95);
  // Lifted to between 0.81 and 1.43. The pot's profile is about 1.04 and 1.14 wide there, and the
  // sticker's 1.13 and 1.215 keep it just outside while following the slope.
  g.translate(0, 1.12, 0);
  decal(
    paper(520, 330, (c, a, b) => {
      c.fillStyle = "#f6e05a";
      c.beginPath();
      c.moveTo(14, 20);
      c.lineTo(a * 0.8, 12);
      c.lineTo(a * 0.7, b * 0.25);
      c.lineTo(a * 0.86, b * 0.42);
      c.lineTo(a * 0.72, b * 0.62);
      c.lineTo(a * 0.82, b - 14);
      c.lineTo(20, b - 20);
      c.fill();
      c.strokeStyle = "#c9402e";
      c.lineWidth = 26;
      c.lineCap = "round";
      c.beginPath();
      let x = 56;
      c.moveTo(x, b * 0.52);
      // One wavy stroke of ten bumps, 27 pixels each, stands in for writing. It stops once x
      // passes 312, short of the torn edge.
      while (x < a * 0.6) {
        c.quadraticCurveTo(x + 14, b * 0.2, x + 27, b * 0.56);
        x += 27;
      }
      c.stroke();
    }),
    g,
    k.M,
    {},
  );
  // Each umbrella's size is given twice, to place() and to umbrella(); change them together.
  umbrella(place(0.0, 0.35, 0.0, 0.5, 0, -0.2, 5.0), 5.0, "#c9573a", { grip: "#d9a548" });
  umbrella(place(-0.3, 0.4, -0.3, 2.6, 0.1, 0.22, 4.4), 4.4, "#2f7f82");
  // her slippers stand guard
  shoe(place(2.35, 0, 0.35, -0.35, 0, 0, 0.95), 0.95, "slipper", "#7d3f5c");
  shoe(place(3.35, 0, 0.15, -0.2, 0, 0, 0.95), 0.95, "slipper", "#7d3f5c");
  light(0, -3, 5, 4, 9, "#ffc27a", 0.9);
  bake();
  // Focus 12 is the distance from the camera to its aim point.
  return render(camera(w, h, 29, [0.5, 4.6, 11.8], [0.35, 2.35, 0], 0.04), w, h, { focus: 12, blur: 1.2, keep: 0.1 });
};

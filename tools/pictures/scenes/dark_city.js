// A bench above a city without a light.
import {
  K,
  P,
  THREE,
  addMesh,
  bake,
  camera,
  cone,
  dog,
  ell,
  glow,
  light,
  maker,
  paper,
  person,
  place,
  render,
  sheet,
  smin,
} from "../kit/stage.js";
import { night } from "../parts/night.js";

const { PI, sin } = Math;

/**
 * The backdrop, the ground and the figures go in first, then the two lights, then bake; render
 * comes last and its result is returned.
 */
export default async (w, h) => {
  night({
    k: 0.3,
    s: 0.55,
    sky: "#6f8fb0",
    gnd: "#3f4a60",
    stops: [
      [-0.1, "#2f4258"],
      [0.06, "#3a4f68"],
      [0.22, "#22344a"],
      [0.6, "#0f1a26"],
    ],
  });
  // The skyline, the stars and the grass draw from one random sequence in that order, so an extra
  // draw in an earlier part changes what the later ones look like.
  P.seed(11);
  // you've never seen it so dark without anybody shouting "three"
  sheet(
    paper(1600, 700, (g, a, b) => {
      // Clearing leaves the paper transparent above the roofs, so the moon and stars behind the
      // sheet can show there.
      g.clearRect(0, 0, a, b);
      for (let l = 0; l < 4; l++) {
        // Four rows from back to front, each darker and 84 pixels lower than the last. In the
        // first row the roofs lie between 110 and 240 pixels from the top, in the last between 402
        // and 492.
        g.fillStyle = ["#2a3c50", "#223244", "#1b2838", "#14202d"][l];
        for (let x = -20; x < a;) {
          const ww = 26 + P.rnd() * 50,
            hh = 40 + P.rnd() * (l < 2 ? 130 : 90);
          // The height b is more than needed and runs off the canvas, so no gap opens under a
          // house; the row in front then covers the lower part.
          g.fillRect(x, b * (0.4 + l * 0.12) - hh, ww, b);
          x += ww + 2 + P.rnd() * 7;
        }
      }
      g.strokeStyle = "#6f96b4";
      g.lineWidth = 26;
      g.lineCap = "round";
      g.beginPath();
      g.moveTo(a * 0.12, b * 1.02);
      g.bezierCurveTo(a * 0.3, b * 0.78, a * 0.5, b * 0.86, a * 0.62, b * 0.74);
      g.bezierCurveTo(a * 0.72, b * 0.66, a * 0.85, b * 0.7, a * 1.02, b * 0.6);
      g.stroke();
      // The path from the wide stroke is still current, so this second, thinner stroke runs
      // exactly along its middle. A beginPath in between would lose it.
      g.strokeStyle = "#a9c9e0";
      g.lineWidth = 5;
      g.stroke();
    }),
    30,
    13.1,
    place(0, -2.6, -15),
    { n: 2, emi: 0.92 },
  );
  const mn = addMesh(new THREE.CircleGeometry(0.55, 40), "#f3f6fb", { emi: 1 });
  // Moon and stars stand at z -16, behind the city sheet at -15, and the glow sits just in front
  // of the moon.
  mn.position.set(4.4, 6.4, -16);
  glow(4.4, 6.4, -15.8, 4.5, "200,220,255", 0.5);
  for (let i = 0; i < 130; i++) {
    const s = addMesh(new THREE.SphereGeometry(0.018 + P.rnd() * 0.028, 6, 5), "#eef5ff", { emi: 1 });
    s.position.set((P.rnd() - 0.5) * 26, 3.6 + P.rnd() * 8, -16);
  }
  // a lay-by, with a bench
  {
    // Ground height for a point: small bumps, and a drop behind z -1.4 that grows with the square
    // of the distance, about 1.3 at z -3.5. Ground and grass both use it, which keeps the blades
    // rooted.
    const f = (x, z) => 0.04 * sin(x * 1.3) * sin(z * 1.7) - (z < -1.4 ? (z + 1.4) ** 2 * 0.3 : 0);
    const g = new THREE.PlaneGeometry(14, 7, 160, 90);
    // The plane must be laid flat before its points are read, because f needs the turned x and z
    // and writes its result into y.
    g.rotateX(-PI / 2);
    const p = g.attributes.position;
    for (let i = 0; i < p.count; i++) p.setY(i, f(p.getX(i), p.getZ(i)));
    g.computeVertexNormals();
    addMesh(g, "#4f6a58");
    for (let i = 0; i < 80; i++) {
      // Roots start 0.02 below the ground so no blade floats, and the tips lean along x by at most
      // 0.03, well inside the box given below.
      const x = (P.rnd() - 0.5) * 7,
        z = P.rnd() * 2.6 - 1.7;
      K.blob(
        cone([x, f(x, z) - 0.02, z], [x + (P.rnd() - 0.5) * 0.06, f(x, z) + 0.1 + P.rnd() * 0.09, z], 0.013, 0.003),
        [x - 0.08, -0.4, z - 0.04],
        [x + 0.08, 0.4, z + 0.04],
        0.02,
        "#5d7a5f",
        { noocc: 1, char: 1 },
      );
    }
  }
  const k = maker(place(0.95, 0, -0.35, 0.06));
  for (let i = 0; i < 3; i++) k.B(1.7, 0.045, 0.12, 0, 0.46, -0.14 + i * 0.14, "#a9795a", { r: 0.015 });
  // The backrest is on the +z side, towards the camera, so the bench is seen from behind like
  // those who sit here.
  for (let i = 0; i < 2; i++) k.B(1.7, 0.11, 0.04, 0, 0.66 + i * 0.17, 0.24, "#a9795a", { r: 0.015 });
  for (const q of [-0.7, 0.7]) {
    k.B(0.06, 0.46, 0.42, q, 0.23, 0, "#3a4548", { r: 0.015 });
    k.B(0.06, 0.5, 0.05, q, 0.68, 0.26, "#3a4548", { r: 0.015 });
  }
  person("you", {
    pos: [-0.55, 0, 0.1],
    yaw: PI - 0.12,
    q: 0.009,
    hq: 0.007,
    pose: {
      hp: 0.05,
      la: [
        [0.2, -1, 0.05],
        [0.02, -1, 0.15],
      ],
      ra: [
        [-0.2, -1, 0.05],
        [-0.02, -1, 0.15],
      ],
    },
  });
  dog(place(-1.2, 0.36, 0.1, PI - 0.2, 0, 0, 0.27), 0.27, { q: 0.028, mouth: 0 });
  // Body and tail are given in world coordinates, not through the matrix of the dog above, so
  // moving the dog means moving both of these by hand.
  K.blob(smin(0.1, ell([-1.17, 0.2, 0.3], [0.16, 0.2, 0.24])), [-1.55, -0.05, -0.1], [-0.8, 0.55, 0.65], 0.028, "#8a5a3a", { char: 1 });
  K.blob(cone([-1.05, 0.15, 0.5], [-0.82, 0.42, 0.62], 0.04, 0.025), [-1.2, 0, 0.4], [-0.7, 0.55, 0.75], 0.018, "#6b4530", { char: 1 });
  // his own two lamps, from behind
  light(0, -1.6, 1.0, 3.8, 6.5, "#fff0cf", 1.9);
  light(1, 2, 1, 3.4, 5, "#ffe6b8", 0.8);
  bake();
  return render(camera(w, h, 38, [0.15, 1.5, 4.6], [0.05, 1.5, -2], 0.015), w, h, { focus: 4.6, blur: 0.25, keep: 0.35 });
};

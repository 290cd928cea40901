// A road full of lights; at the end somebody in socks.
import { K, P, THREE, addMesh, bake, box, camera, cone, cup, glow, hex, light, person, place, render, smin } from "../kit/stage.js";
import { night } from "../parts/night.js";

const { PI, hypot, max, min, sin } = Math;

export default async (w, h) => {
  night({
    k: 0.22,
    s: 0.5,
    sky: "#5f7f9f",
    gnd: "#33405a",
    stops: [
      [-0.1, "#3a4a62"],
      [0.1, "#2a3c54"],
      [0.3, "#18283a"],
      [0.6, "#0d1722"],
    ],
  });
  // Trees and stars share one run of P.rnd(). Changing how many draws the trees make also moves
  // the stars.
  P.seed(7);
  // it goes round every bend, right up the hill, and nobody's overtaking anybody
  const H = (x, z) => {
    // Climbs from 0 at z = -1 to 1 at z = -27 and is held there.
    const t = min(1, max(0, (-z - 1) / 26));
    // The ground height, which trees, lamps, clinic and figure all ask for, so they stay on the
    // hill if it changes. The slope is smoothed at both ends and falls off sideways from x 1.5: at
    // z -14, t is 0.5 and gives 5.75 there. Two small waves follow, and the last term is the mound
    // near the camera that the figure stands on.
    return (
      -1.2 +
      11.5 * t * t * (3 - 2 * t) * Math.exp(-((x - 1.5) ** 2) / 190) +
      0.25 * sin(x * 0.7 + z * 0.3) +
      0.2 * sin(z * 0.9) +
      2.1 * Math.exp(-((x + 1.2) ** 2 + (z - 4.3) ** 2) / 1.3)
    );
  };
  const R = (t) => {
    // The road for t from 0 to 1: z runs evenly from 2.5 to -25 while x swings from side to side.
    // The swing shrinks with distance, and the min() keeps it small at the very start.
    const z = 2.5 - t * 27.5,
      x = 1.0 + (5.6 - 3.6 * t) * sin(t * 17 + 0.4) * min(1, t * 7 + 0.12);
    return [x, z];
  };
  {
    const pts = [];
    for (let i = 0; i <= 420; i++) pts.push(R(i / 420));
    const g = new THREE.PlaneGeometry(44, 34, 260, 230);
    g.rotateX(-PI / 2);
    g.translate(0, 0, -12);
    const p = g.attributes.position,
      C = new Float32Array(p.count * 3),
      A = hex("#2f4a44"),
      B = hex("#6a6f78");
    for (let i = 0; i < p.count; i++) {
      const x = p.getX(i),
        z = p.getZ(i);
      let d = 9;
      // z is linear along the road, so the index can be worked out from z, and only 26 points or
      // so to either side are searched. That's about 1.7 units in z, well over the road's edge at
      // 0.62. Beyond the ends the range is empty and d stays 9, which means plain ground.
      for (let j = max(0, Math.floor(((2.5 - z) / 27.5) * 420) - 26); j < min(421, Math.floor(((2.5 - z) / 27.5) * 420) + 26); j++) {
        const e = hypot(pts[j][0] - x, pts[j][1] - z);
        if (e < d) d = e;
      }
      // Fully road up to 0.42 from the middle line and fully grass from 0.62; at 0.52 the colours
      // mix half and half.
      const q = max(0, min(1, (0.62 - d) / 0.2));
      p.setY(i, H(x, z));
      for (let j = 0; j < 3; j++) C[i * 3 + j] = A[j] + (B[j] - A[j]) * q;
    }
    // Normals have to wait until all heights are set, or the hill would be lit as if it were flat.
    g.computeVertexNormals();
    g.setAttribute("color", new THREE.BufferAttribute(C, 3));
    addMesh(g, "#ffffff");
  }
  for (let i = 0; i < 70; i++) {
    const x = (P.rnd() - 0.5) * 34,
      z = -3 - P.rnd() * 22;
    let ok = 1;
    // A tree closer than 1.25 to a sampled point of the road is dropped. It has used two draws by
    // then, a planted one uses three.
    for (let t = 0; t < 1; t += 0.012) {
      const [a, b] = R(t);
      if (hypot(a - x, b - z) < 1.25) ok = 0;
    }
    if (ok) {
      const s = 0.55 + P.rnd() * 0.5,
        y = H(x, z);
      K.blob(
        smin(0.1, cone([x, y, z], [x, y + 1.9 * s, z], 0.62 * s, 0.04)),
        [x - 0.8 * s, y - 0.3, z - 0.8 * s],
        [x + 0.8 * s, y + 2.1 * s, z + 0.8 * s],
        0.16,
        "#1f3a38",
        { noocc: 1, char: 1 },
      );
    }
  }
  let n = 0;
  // The steps shrink from about 0.0125 to 0.0085, so the lights crowd together towards the top.
  for (let t = 0.035; t < 0.985; t += 0.0085 + 0.004 * (1 - t)) {
    const [x, z] = R(t),
      y = H(x, z) + 0.32,
      s = 0.62 + 0.5 * (1 - t);
    n++;
    // n has already been raised, so the 4th, 13th, 22nd and so on become one amber lamp; continue
    // skips the white pair.
    if (n % 9 === 4) {
      const b = addMesh(new THREE.SphereGeometry(0.06, 10, 8), "#ffd27a", { emi: 1 });
      b.position.set(x, y, z);
      glow(x, y, z, 1.1 * s, "255,190,100", 0.9);
      continue;
    }
    for (const q of [-0.12, 0.12]) {
      const b = addMesh(new THREE.SphereGeometry(0.052, 8, 6), "#fff6dc", { emi: 1 });
      b.position.set(x + q, y, z);
    }
    glow(x, y, z + 0.1, 1.5 * s, "255,225,165", 0.8);
  }
  // the clinic, and the window on the third floor
  {
    // The building starts from the road's last point, but takes its height 1.5 further back.
    const [x, z] = R(1),
      y = H(x, z - 1.5);
    box(6.5, 3.4, 2, x, y + 1.5, z - 2.4, "#56657a", { seg: 0.8 });
    for (let r = 0; r < 3; r++)
      for (let i = 0; i < 7; i++)
        P.pane(0.42, 0.55, x - 2.6 + i * 0.87, y + 0.75 + r * 0.95, z - 1.38, r === 2 && i === 4 ? "#fff0b8" : "#ffc878", { emi: 1 });
    // This sits on the one paler window, r = 2 and i = 4: -2.6 + 4 * 0.87 = 0.88 across and 0.75 +
    // 2 * 0.95 = 2.65 up.
    glow(x + 0.88, y + 2.65, z - 1.1, 3.6, "255,215,130", 0.8);
  }
  for (let i = 0; i < 90; i++) {
    const s = addMesh(new THREE.SphereGeometry(0.03 + P.rnd() * 0.03, 6, 5), "#eef5ff", { emi: 1 });
    s.position.set((P.rnd() - 0.5) * 46, 12 + P.rnd() * 10, -34);
  }
  // and at the very end somebody in grey woollen socks, on foot, with a mug
  const y = H(-1.12, 4.1);
  // y comes from the ground at the same x and z as pos; move one and the other has to follow. The
  // yaw near PI turns the back to the camera, towards the road.
  person("swann", {
    pos: [-1.12, y + 0.02, 4.1],
    yaw: PI - 0.3,
    q: 0.0105,
    hq: 0.008,
    scale: 1.0,
    shoes: "#9aa0a2",
    sole: "#9aa0a2",
    pose: {
      hp: -0.15,
      ra: [
        [-0.35, -0.85, 0.3],
        [-0.45, 0.1, 0.9],
      ],
      la: [
        [0.2, -1, 0.0],
        [0.02, -1, 0.15],
      ],
      ll: [
        [0.06, -1, 0.25],
        [0.02, -1, -0.1],
      ],
      rl: [
        [-0.06, -1, -0.2],
        [-0.02, -1, -0.42],
      ],
    },
  });
  // The mug hangs on y too, but it isn't tied to the hand: a new pose needs a new place for it.
  cup(place(-0.69, y + 1.06, 3.8, 2.4, 0, 0, 0.12), 0.12, "#f7f4ea", { drink: 0 });
  light(0, -1, y + 1.6, 5.6, 3.5, "#ffd9a8", 1.7);
  bake();
  return render(camera(w, h, 44, [-0.2, 1.85, 7.6], [0.55, 2.6, -6], 0.015), w, h, { focus: 6, blur: 0.15, keep: 0.6, bloom: 0.5 });
};

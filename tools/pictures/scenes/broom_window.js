// A baby at a window, a broom in the snow.
import {
  K,
  P,
  THREE,
  addMesh,
  baby,
  bake,
  box,
  broom,
  camera,
  ell,
  glow,
  hex,
  lamp,
  light,
  person,
  place,
  render,
  sky,
} from "../kit/stage.js";

/**
 * Builds a hospital wall in the snow with one lit window, a mother and baby in front of it, and a
 * man below who lifts a broom. The wall, bricks and dark windows come first, then the lit one with
 * its frame and figures, then snow with a swept path. The man has to exist before the broom,
 * because the broom is placed from his hand. Loose flakes and the window's light are added before
 * bake() and render().
 */
const { PI, abs, min, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.35, 0.75, 0.5], k: 0.34, key: "#cfdcff", sky: "#6f8fb0", s: 0.6, gnd: "#5a5f80", r: 1.3, bg: "#1b2c40" });
  sky([
    [-0.05, "#41566e"],
    [0.3, "#22364c"],
    [0.6, "#14222f"],
  ]);
  P.seed(8);
  // thirty-three years ago: the wall of the hospital
  box(14, 11, 0.4, 0, 5.2, -3.2, "#6b5f6c", { seg: 0.22 });
  // Only some bricks are modelled, standing out from the wall's face at -3.0. The test picks three
  // in each course: i = 0, 6 and 12 in even ones, 3, 9 and 15 in odd ones. Odd courses also shift
  // by half a brick's spacing.
  for (let r = 0; r < 42; r++)
    for (let i = 0; i < 18; i++)
      if ((i * 5 + r * 3) % 6 === 0)
        box(0.62, 0.2, 0.04, -6 + i * 0.72 + (r % 2) * 0.36, 0.2 + r * 0.25, -2.98, "#7a6d78", { r: 0.02, noocc: 1, seg: 1 });
  // The place above the middle one is left out on purpose, since the lit window goes there.
  for (const [x, y] of [
    [-2.6, 3.6],
    [2.6, 3.6],
    [-2.6, 1.2],
    [2.6, 1.2],
    [0, 1.2],
    [-2.6, 6],
    [2.6, 6],
  ]) {
    P.pane(0.95, 1.25, x, y, -2.97, "#2c3f55", { emi: 0.8 });
    box(1.2, 0.1, 0.3, x, y - 0.7, -2.9, "#e8eef2", { r: 0.04 });
  }
  // the mothers may come in. She holds her up against the glass
  P.pane(1.15, 1.5, 0, 3.7, -2.97, "#e0a050", { emi: 0.85 });
  glow(0, 3.7, -3.0, 4.6, "255,190,110", 0.45);
  for (const q of [-1, 1]) box(0.09, 1.6, 0.14, q * 0.61, 3.7, -2.9, "#efe6d6");
  for (const y of [2.92, 4.48]) box(1.3, 0.09, 0.14, 0, y, -2.9, "#efe6d6");
  box(1.45, 0.12, 0.34, 0, 2.84, -2.85, "#e8eef2", { r: 0.05 });
  // She stands at z -2.82 and the baby at -2.48, both in front of the wall's face at -3.0; any
  // further back and the wall would hide them. Without noleg, her legs would show against the wall
  // below the sill.
  person("ottilie", {
    pos: [0.03, 2.5, -2.82],
    scale: 0.92,
    q: 0.009,
    hq: 0.007,
    noleg: 1,
    hair: { type: "long", c: "#c99a5c" },
    browc: "#a5784a",
    top: { type: "shirt", c: "#f3efe6", open: 0, collar: 0, neck: "#d9d4c6" },
    face: { smile: 0.7, open: 0.7, gaze: [0.05, -0.5] },
    pose: {
      hip: 0.62,
      hp: 0.15,
      la: [
        [0.3, -0.5, 0.5],
        [-0.2, 0.6, 0.8],
      ],
      ra: [
        [-0.3, -0.5, 0.5],
        [0.2, 0.6, 0.8],
      ],
    },
  });
  baby(place(0.03, 3.55, -2.48, 0, 0.1, 0.1, 0.2), 0.2, {
    mood: "calm",
    hat: "#9aa0a4",
    hat2: "#b9bfc2",
    pom: 0,
    suit: "#f4ead6",
    la: [
      [0.6, -0.6, 0.1],
      [0.7, -0.1, 0.3],
    ],
    ra: [
      [-0.6, -0.6, 0.1],
      [-0.7, -0.1, 0.3],
    ],
  });
  for (const q of [-0.62, 0.62])
    K.blob(ell([q * 0.98, 3.7, -2.82], [0.11, 0.75, 0.06]), [q * 0.98 - 0.15, 2.9, -2.95], [q * 0.98 + 0.15, 4.5, -2.7], 0.03, "#c9573a", {
      char: 1,
    });
  // and he holds up the broom. It was snowing, and he swept all the same
  {
    // Is 1 on a winding centre line and falls off to both sides. It shapes the snow and colours it
    // as well, so the dark strip and the hollow always match.
    const path = (x, z) => Math.exp(-((x - 0.0 + 0.35 * sin(z * 0.9)) ** 2) / 0.32);
    const g = new THREE.PlaneGeometry(14, 9, 240, 150);
    g.rotateX(-PI / 2);
    g.translate(0, 0, 0.9);
    const p = g.attributes.position;
    for (let i = 0; i < p.count; i++) {
      const x = p.getX(i),
        z = p.getZ(i);
      // Fresh snow lies at about 0.2. Where path is 0.625 or more, min() holds the cut at its full
      // 0.24, which gives the path a flat bottom near -0.04. The last term heaps up what was
      // swept, 0.08 high and 0.78 from the centre line.
      p.setY(
        i,
        0.2 +
          0.04 * sin(x * 2 + z) +
          0.03 * sin(z * 3) -
          0.24 * min(1, path(x, z) * 1.6) +
          0.08 * Math.exp(-((abs(x + 0.35 * sin(z * 0.9)) - 0.78) ** 2) / 0.02),
      );
    }
    // Has to come after the heights are set, or the snow would still be shaded like a flat sheet.
    g.computeVertexNormals();
    // The 0.45 limit is reached about 0.5 from the centre line, so the dark strip is roughly one
    // unit wide.
    addMesh(g, (x, y, z) => hex(path(x, z) > 0.45 ? "#7d8a98" : "#e6edf4"));
  }
  const c = person("toby", {
    pos: [-0.05, 0.0, 1.2],
    yaw: PI - 0.12,
    q: 0.0085,
    hq: 0.0065,
    scale: 0.95,
    hair: { type: "short", c: "#3a2418" },
    tache2: 0,
    top: { c: "#5b6f86", collar: "#4a5c70" },
    pose: {
      hp: -0.35,
      ra: [
        [-0.45, 0.75, 0.1],
        [-0.05, 1, 0.0],
      ],
      la: [
        [0.25, -1, 0.05],
        [0.05, -1, 0.15],
      ],
    },
  });
  // Reading the hand from the figure lets the broom follow when his pose, place or scale changes.
  const v = c.userData.hand(-1);
  broom(place(v.x + 0.32, v.y + 1.02, v.z, 0.1, 0, PI - 0.28, 1), 1);
  for (let i = 0; i < 230; i++) {
    const x = (P.rnd() - 0.5) * 8,
      y = P.rnd() * 6,
      z = P.rnd() * 4.6 - 2.4,
      f = addMesh(new THREE.SphereGeometry(0.012 + P.rnd() * 0.018, 6, 5), "#ffffff", { emi: 0.9 });
    // Flakes stay between z -2.4 and 2.2, so none ends up inside the wall.
    f.position.set(x, y, z);
  }
  light(0, 0, 3.6, -1.7, 4.2, "#ffc878", 1.15);
  bake();
  return render(camera(w, h, 39, [0.55, 1.25, 4.9], [0.05, 2.2, -1], -0.02), w, h, { focus: 5.2, blur: 0.3, keep: 0.35 });
};

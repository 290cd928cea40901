// Two women asleep, head against head.
import { FOLD, K, P, S, SIT, backseat, bake, camera, ell, hex, lamp, light, person, place, rbox, render, smin } from "../kit/stage.js";
import { soles } from "../parts/soles.js";
import { view } from "../parts/view.js";

const { sin } = Math;

/**
 * Recolours the newest mesh in the scene, vertex by vertex, so it has to be called straight after
 * the blob it is meant for. f receives a position and returns a hex colour; a falsy result leaves
 * that vertex as it was.
 */
const tint = (f) => {
  const m = S.children[S.children.length - 1],
    p = m.geometry.attributes.position.array,
    c = m.geometry.attributes.color.array;
  for (let i = 0; i < p.length; i += 3) {
    const q = f(p[i], p[i + 1], p[i + 2]);
    if (q) {
      const t = hex(q);
      c[i] = t[0];
      c[i + 1] = t[1];
      c[i + 2] = t[2];
    }
  }
};

export default async (w, h) => {
  lamp({ L: [-0.45, 0.55, 0.7], k: 0.7, s: 0.52, key: "#ffe6c4", bg: "#b9cdd6" });
  // Must come before backseat(), since the view's draw callback uses P.rnd().
  P.seed(5);
  backseat({
    view: view({
      c: ["#c9dbe2", "#e6ecec", "#f3efe6"],
      draw: (g, a, b) => {
        // Each tree is one triangle standing on the lower edge b. With s between 60 and 150 it is
        // 132 to 330 high, and later trees overlap earlier ones.
        for (let i = 0; i < 16; i++) {
          const x = i * 54 + P.rnd() * 30,
            s = 60 + P.rnd() * 90;
          g.fillStyle = i % 2 ? "#8fa9ac" : "#a9bfc0";
          g.beginPath();
          g.moveTo(x, b - s * 2.2);
          g.lineTo(x + s * 0.5, b);
          g.lineTo(x - s * 0.5, b);
          g.fill();
        }
        g.fillStyle = "#fbfbf8";
        // Drawn after the trees, so the pale ground covers their feet in the lowest 12 percent.
        g.fillRect(0, b * 0.88, a, b);
      },
    }),
  });
  // they'd deny it in court
  const o = { q: 0.0078, hq: 0.006 },
    z = (q) => ({
      ...SIT,
      hip: 0.42,
      hp: -0.14,
      hr: q * 0.42,
      hy: q * -0.08,
      ll: [
        [0.1, -0.05, 1],
        [0.02, -1, 0.1],
      ],
      rl: [
        [-0.1, -0.05, 1],
        [-0.02, -1, 0.1],
      ],
      ...FOLD,
    });
  // Sign and side belong together: the sleeper at negative x gets z(-1) and the other z(1), which
  // mirrors hr and hy so that they lean on each other. In z the spread of SIT comes first and can
  // be overridden, while FOLD comes last and wins.
  person("ottilie", {
    ...o,
    pos: [-0.225, 0.0, -0.1],
    yaw: 0.05,
    face: { open: -0.3, squint: 0.9, smile: 0, talk: 2.6, wide: 1.0, brow: -0.7 },
    pose: z(-1),
  });
  person("wren", {
    ...o,
    pos: [0.225, 0.0, -0.1],
    yaw: -0.05,
    face: { open: -0.3, squint: 0.9, smile: 0, talk: 2.6, wide: 1.0, brow: -0.7 },
    pose: z(1),
  });
  // one blanket, one foot
  K.blob(
    (x, y, zz) =>
      smin(0.12, rbox([0, 0.66, 0.1], [0.62, 0.2, 0.24], 0.14), ell([0, 0.55, 0.42], [0.6, 0.22, 0.35]))(x, y, zz) -
      0.012 * sin(x * 12 + y * 5) * sin(zz * 11),
    [-0.85, 0.25, -0.3],
    [0.85, 1.0, 0.95],
    0.019,
    "#fff",
    { char: 1 },
  );
  // The callback returns a colour for every vertex, so nothing stays white. Using y - zz carries
  // the checks over the edge, from the top, where zz changes, down the front, where y does. At x =
  // 0, y = 0.8, zz = 0.3 the fractions are 0 and 0.6, which gives the middle tint.
  tint((x, y, zz) => {
    const a = (x * 5.2 + 50) % 1 < 0.5,
      b = ((y - zz) * 5.2 + 50) % 1 < 0.5;
    return a && b ? "#c9573a" : a || b ? "#dd9478" : "#f3e6cd";
  });
  soles(place(0.42, 1.02, 0.32, -0.4, -0.1, -0.5, 0.17), 0.17, { skin: "#c98b68" });
  light(0, 0, 1.85, 1.2, 3, "#fff0d8", 0.9);
  bake();
  return render(camera(w, h, 25.5, [0.02, 1.42, 2.75], [0, 1.1, -0.1], 0.03), w, h, { focus: 2.75, blur: 0.5, keep: 0.2 });
};

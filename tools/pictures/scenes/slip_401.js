// A slip with only a number.
import {
  K,
  P,
  THREE,
  bake,
  box,
  camera,
  decal,
  hand,
  lamp,
  maker,
  paper,
  place,
  rbox,
  render,
  scrawl,
  sheet,
  torch,
} from "../kit/stage.js";

const { max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.35, 0.5, 0.8], k: 0.95, s: 0.5, key: "#ffeac8", bg: "#14222a" });
  box(30, 20, 0.4, 0, 0, -0.3, "#8f9a8f", { seg: 0.25 });
  // all of them are hanging there in rows. Behind the last one there's a slip
  P.seed(5);
  const T = [0, 1, 2, 3, 4].map((i) =>
    paper(330, 230, (g, a, b) => {
      g.fillStyle = ["#fbf2da", "#f7ecd2", "#fdf6e4"][i % 3];
      g.fillRect(0, 0, a, b);
      for (let l = 0; l < 3 - (i % 2); l++) scrawl(g, 32, 72 + l * 56, 190 + ((i * 53 + l * 37) % 80), { s: 38, w: 7, n: i * 7 + l + 2 });
    }),
  );
  const pin = (x, y, c) => {
    const k = maker(place(x, y, 0.16));
    k.E(0.13, 0.13, 0.1, 0, 0, 0, c, { gloss: 0.8, noocc: 1, n: 16, m: 10 });
  };
  let n = 0;
  for (let r = 0; r < 4; r++)
    for (let i = 0; i < 5; i++) {
      const x = -4.6 + i * 2.3,
        y = 3.0 - r * 1.95;
      // Leaves the last row at two slips, 17 in all, to make room for the large one at the lower
      // right. Skipping before P.rnd() and n++ means the empty places use up no tilt and no
      // colour.
      if (r === 3 && i > 1) continue;
      const a = (P.rnd() - 0.5) * 0.12;
      sheet(T[n % 5], 1.95, 1.36, place(x, y, 0.04, 0, -0.03, a), { n: 8, tint: "#d9d4c8" });
      // Half the sheet's 1.95 by 1.36, set upright: the tilt a, at most 0.06 either way, is left
      // out of it.
      K.addOcc(rbox([x, y, 0.04], [0.97, 0.68, 0.02], 0.01), [x, y, 0.04], 1.3);
      pin(x, y + 0.55, ["#c9402e", "#2f7f82", "#d9a548"][n % 3]);
      n++;
    }
  // there's nothing on it, there's only a number
  const X = 1.55,
    Y = -2.55,
    g = new THREE.PlaneGeometry(3.5, 2.45, 30, 20),
    p = g.attributes.position;
  for (let i = 0; i < p.count; i++) {
    const x = p.getX(i),
      y = p.getY(i);
    // No curl above y 0.4, then it comes forward with the square of the distance: about 0.27 at
    // the bottom edge, y -1.225. Without max the square would lift the top edge too.
    p.setZ(i, 0.06 + 0.3 * max(0, (0.4 - y) / 1.7) ** 2 + 0.05 * sin(x * 1.4));
  }
  // The plane's own normals still point straight ahead after setZ, so without this the curl would
  // be shaded as if it were flat.
  g.computeVertexNormals();
  decal(
    paper(700, 490, (c, a, b) => {
      c.fillStyle = "#fffaf0";
      c.fillRect(0, 0, a, b);
      hand(c, "401", a * 0.5, b * 0.5, 250, "#33282a");
    }),
    g,
    place(X, Y, 0.08, 0, 0, -0.035),
    { tint: "#efebe2", nobake: 1 },
  );
  pin(X, Y + 1.02, "#c9402e");
  bake();
  return torch(
    render(camera(w, h, 30, [0.45, -0.6, 15], [0.35, -0.75, 0], 0.03), w, h, { focus: 14.9, blur: 0.8, keep: 0.12 }),
    0.585,
    0.66,
    0.52,
    { mid: "#f0d09a" },
  );
};

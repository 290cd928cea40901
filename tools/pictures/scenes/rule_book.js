// An empty page with one grey line at the bottom.
import { CAST, K, THREE, bake, camera, decal, hand, lamp, lantern, light, palm, paper, place, rbox, render, scrawl } from "../kit/stage.js";

const { PI, min, sin } = Math;

/**
 * The book is built in halves, with q = -1 for the left and 1 for the right, and each half gets a
 * bent page, a block of paper and a cover. The page pictures come from pg(), which draws the rules
 * on one side and the lonely last line on the other.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.7, 0.45], k: 0.6, s: 0.42, bg: "#1d2f34" });
  K.blob(
    (x, y, z) => rbox([0, -1, 0], [12, 1, 9], 0.4)(x, y, z) - 0.12 * sin(x * 0.7 + z * 0.4) * sin(z * 0.6),
    [-12.2, -2.2, -9.2],
    [12.2, 0.5, 9.2],
    0.16,
    "#6b5a6a",
    { char: 1 },
  );
  // two hundred and eleven rules, and a page that is empty but for its last line
  const pg = (right) =>
    paper(900, 1200, (g, a, b) => {
      g.fillStyle = "#f4ead0";
      g.fillRect(0, 0, a, b);
      // The shadow belongs at the spine, which is the canvas's left edge on a right page and its
      // right edge on a left one. It fades out over a quarter of the width.
      const q = g.createLinearGradient(right ? 0 : a, 0, right ? a * 0.25 : a * 0.75, 0);
      q.addColorStop(0, "rgba(90,60,40,.45)");
      q.addColorStop(1, "rgba(90,60,40,0)");
      g.fillStyle = q;
      g.fillRect(0, 0, a, b);
      if (!right) {
        // Rules 206 to 210, which lead up to the 211 opposite. i * 7 + l + 2 gives every scrawl
        // its own n, because l stays below 7.
        for (let i = 0; i < 5; i++) {
          const y = 150 + i * 215;
          hand(g, String(206 + i) + ".", 150, y, 84, "#33282a");
          for (let l = 0; l < 3; l++) scrawl(g, 260, y + 12 + l * 52, l === 2 ? 250 : 520, { s: 30, n: i * 7 + l + 2, w: 6 });
        }
      } else {
        hand(g, "211.", 170, 1110, 62, "#b9ad96");
        scrawl(g, 250, 1122, 430, { s: 24, n: 9, c: "#bdb19a", w: 4.5 });
      }
    });
  for (const q of [-1, 1]) {
    // Height of the page from spine (u = 0) to outer edge (u = 1): about 0.45, a crest of 1.02
    // near u = 0.68, then 0.89. min() keeps the sine from going negative, since a negative number
    // to the power 0.7 is NaN.
    const f = (u) => 1.15 * Math.pow(sin(PI * min(1, u * 0.62 + 0.08)), 0.7) * 0.8 + 0.1;
    const g = new THREE.PlaneGeometry(4.6, 6.2, 50, 30);
    g.rotateX(-PI / 2);
    const p = g.attributes.position;
    for (let i = 0; i < p.count; i++) {
      const x = p.getX(i) + 2.3;
      p.setXYZ(i, q * x, f(x / 4.6), p.getZ(i));
    }
    // Mirroring x has also mirrored the picture, so u is turned round to make the left page
    // readable.
    if (q < 0) {
      const u = g.attributes.uv;
      for (let i = 0; i < u.count; i++) u.setX(i, 1 - u.getX(i));
    }
    g.computeVertexNormals();
    const N = g.attributes.normal;
    // The mirrored half has its triangles wound the other way, and its computed normals point
    // down. One vertex is enough to tell, and then all are flipped, so this has to follow
    // computeVertexNormals().
    if (N.getY(5) < 0) for (let i = 0; i < N.count; i++) N.setXYZ(i, -N.getX(i), -N.getY(i), -N.getZ(i));
    decal(pg(q > 0), g, place(0, 0.12, 0, 0.06), { tint: "#ddd6c8" });
    K.blob(
      rbox([q * 2.35, 0.2, 0], [2.35, 0.26, 3.08], 0.1, 0.06),
      [q * 2.35 - 2.7, -0.2, -3.5],
      [q * 2.35 + 2.7, 0.7, 3.5],
      0.08,
      "#e6d9b8",
      { char: 1 },
    );
    // The cover reaches 0.2 to 0.3 beyond the paper block on the outer sides and lies lower, so a
    // red rim shows.
    K.blob(
      rbox([q * 2.45, -0.02, 0], [2.55, 0.1, 3.35], 0.08, 0.06),
      [q * 2.45 - 2.8, -0.3, -3.7],
      [q * 2.45 + 2.8, 0.3, 3.7],
      0.08,
      "#7a2b2b",
      { char: 1 },
    );
  }
  palm(place(4.4, 1.2, 5.1, PI + 0.62, PI / 2 - 0.12, 0.0, 1.5), 1.5, {
    skin: CAST.holt.skin,
    curl: [0.06, 0.75, 0.85, 0.9],
    thumb: 0.8,
    sleeve: "#4f6f4f",
    cuff: "#c9d0a8",
    flip: 1,
  });
  const L = place(-5.6, 5.3, -2.6, 0, 0, 0, 11);
  lantern(L, 11, 0, { r: 13, k: 2.4 });
  light(1, 2, 6, 4, 9, "#ffc27a", 0.9);
  bake();
  return render(camera(w, h, 30, [0.7, 14.8, 8.9], [0.35, 0.3, 0.35], 0.03), w, h, { focus: 16.4, blur: 1.1, keep: 0.1 });
};

// A page in the sieve.
import {
  K,
  P,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  cone,
  decal,
  ell,
  lamp,
  maker,
  paper,
  place,
  rcyl,
  render,
  smin,
  sub,
} from "../kit/stage.js";

const { PI, cos, hypot, max, min, sin } = Math;

/**
 * Works from the table up: spilled flour, the sieve's wooden rings and handle, the wire mesh, the
 * flour inside, and the folded page on top. The heights depend on each other: the flour has to
 * sink below the mesh at its edge and rise above it in the middle.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.65, 0.5], k: 0.8, sky: "#93a09a", bg: "#27434a" });
  box(11, 0.3, 10, 0, -0.15, 0, "#7f9294", { seg: 0.08, gloss: 0.2 });
  K.blob(
    (x, y, z) =>
      smin(0.5, ell([0, -0.05, 0.2], [2.9, 0.28, 2.5]), ell([1.6, 0, 1.3], [1.2, 0.3, 0.9]))(x, y, z) - 0.02 * sin(x * 6) * sin(z * 5),
    [-3.6, -0.1, -3],
    [3.6, 0.5, 3.2],
    0.06,
    "#f3ead9",
    { char: 1 },
  );
  // sieve
  const k = maker(place(0, 0.55, 0));
  // The cutting cylinder is taller than the ring, so it goes right through and leaves an open wall
  // 0.12 thick.
  k.A(
    sub(rcyl([0, 0.2, 0], 2.15, 0.5, 0.06), rcyl([0, 0.3, 0], 2.03, 0.9, 0.03), 0.02),
    [-2.3, -0.4, -2.3],
    [2.3, 0.8, 2.3],
    0.045,
    "#b98a5c",
  );
  k.A(
    sub(rcyl([0, -0.08, 0], 2.19, 0.07, 0.03), rcyl([0, 0, 0], 2.1, 0.5, 0.03), 0.02),
    [-2.3, -0.25, -2.3],
    [2.3, 0.1, 2.3],
    0.045,
    "#8a5c45",
  );
  K.blob(smin(0.1, cone([1.9, 0.75, -1.0], [3.9, 0.78, -2.2], 0.14, 0.17)), [1.6, 0.4, -2.6], [4.3, 1.1, -0.7], 0.04, "#a9795a", {
    char: 1,
  });
  const m = paper(1024, 1024, (g) => {
    g.fillStyle = "#8f9da0";
    g.beginPath();
    g.arc(512, 512, 510, 0, 7);
    g.fill();
    g.strokeStyle = "#5d6d70";
    g.lineWidth = 5;
    for (let i = 0; i < 1024; i += 21) {
      g.beginPath();
      g.moveTo(i, 0);
      g.lineTo(i, 1024);
      g.moveTo(0, i);
      g.lineTo(1024, i);
      g.stroke();
    }
    // Keeps only what lies inside the circle drawn next, which trims the grid lines to a round
    // shape.
    g.globalCompositeOperation = "destination-in";
    g.beginPath();
    g.arc(512, 512, 510, 0, 7);
    g.fill();
  });
  // The radius 2.05 is a little more than the sieve's inner 2.03, so the edge of the mesh
  // disappears into the wall.
  const mc = new THREE.CircleGeometry(2.05, 40);
  mc.rotateX(-PI / 2);
  mc.translate(0, 0.46, 0);
  decal(m, mc, new THREE.Matrix4(), {});
  const ss = (a, b, x) => {
    // Clamped to 0..1 and then smoothed, so the slope is zero at both ends: ss(0, 1.1, 0.55) gives
    // 0.5.
    x = min(1, max(0, (x - a) / (b - a)));
    return x * x * (3 - 2 * x);
  };
  {
    // A ring with a tiny hole stands in for a disc because it has 70 steps from centre to edge,
    // which the height changes need.
    const g = new THREE.RingGeometry(0.001, 2.03, 180, 70);
    g.rotateX(-PI / 2);
    const p = g.attributes.position;
    for (let i = 0; i < p.count; i++) {
      const x = p.getX(i),
        z = p.getZ(i),
        a = Math.atan2(z + 0.1, x + 0.25),
        r = hypot(x + 0.25, z + 0.1);
      // The heap's edge wobbles with the angle, between about 1.37 and 2.07 from a centre shifted
      // to (-0.25, -0.1).
      const e = 1.72 + 0.2 * sin(a * 3 + 1) + 0.1 * sin(a * 7) + 0.05 * sin(a * 17);
      // Beyond the edge both ss terms are 0, and 0.4 plus ripples of at most 0.047 stays under the
      // mesh at 0.46, so the mesh shows bare. Well inside, the height comes to about 0.99.
      p.setY(
        i,
        0.4 +
          0.52 * ss(0, 1.1, e - r) +
          0.07 * ss(0, 0.12, e - r) +
          0.035 * sin(x * 5 + z * 3) * sin(z * 6 - x) +
          0.012 * sin(x * 23) * sin(z * 19),
      );
    }
    g.computeVertexNormals();
    addMesh(g, "#fbf4e6", { char: 1 });
  }
  // the page, folded once, stands in the flour like a small tent
  const t = paper(1000, 760, (g) => {
    g.fillStyle = "#edd8a8";
    g.fillRect(0, 0, 1000, 760);
    let r = 5;
    // A small generator of its own, always started from 5, so the words fall the same way each
    // time without touching P's sequence. The products stay far below 2^53 and are therefore
    // exact.
    const rnd = () => (r = (r * 16807) % 2147483647) / 2147483647;
    g.fillStyle = "#5b4a3c";
    for (const x0 of [50, 550])
      for (let i = 0; i < 11; i++) {
        const y = 60 + i * 62;
        let x = x0;
        // The last line of each column stops at 210, like the end of a paragraph.
        const e = x0 + (i === 10 ? 210 : 370 + rnd() * 30);
        while (x < e) {
          // The last word is cut to what is left of the line, so nothing runs past e.
          const l = min(e - x, 34 + rnd() * 80);
          g.fillRect(x, y, l, 20);
          x += l + 19;
        }
      }
    // Centred on pixel 500, which is x = 0 on the page, where the loop below puts the fold.
    g.fillStyle = "rgba(110,70,40,.25)";
    g.fillRect(494, 0, 12, 760);
  });
  {
    const g = new THREE.PlaneGeometry(2.9, 2.1, 80, 50),
      p = g.attributes.position;
    for (let i = 0; i < p.count; i++) {
      const x = p.getX(i),
        y = p.getY(i),
        a = 0.62,
        c = Math.sqrt(x * x + 0.004);
      // Both halves slope down from x = 0 at 0.62 radians; the 0.004 under the root rounds the
      // ridge. At x = 1.45 the paper is about 1.18 out and 0.84 down. Page y becomes -z, so the
      // top of the text points away from the camera.
      p.setXYZ(i, x * cos(a), -c * sin(a) + 0.05 * sin(y * 2 + x), -y);
    }
    g.computeVertexNormals();
    const N = g.attributes.normal;
    // The first normal decides for the whole sheet: if it points down, they are all reversed.
    if (N.getY(0) < 0) for (let i = 0; i < N.count; i++) N.setXYZ(i, -N.getX(i), -N.getY(i), -N.getZ(i));
    decal(t, g, place(0.05, 1.66, -0.05, 0.3, 0.2, 0.05), {});
  }
  P.seed(12);
  for (let i = 0; i < 40; i++) {
    // The distance runs from 2.4 to 4.2, outside the sieve's outer ring at 2.19.
    const a = P.rnd() * 6.28,
      q = 2.4 + P.rnd() * 1.8;
    const d = addMesh(new THREE.SphereGeometry(0.03 + P.rnd() * 0.05, 8, 6), "#fbf4e6", { char: 1, nobake: 1 });
    d.position.set(cos(a) * q, 0.02, sin(a) * q);
  }
  bake();
  return render(camera(w, h, 27, [0.3, 8.6, 5.6], [0.1, 0.55, 0], 0.05), w, h, { focus: 10, blur: 1.2, keep: 0.08 });
};

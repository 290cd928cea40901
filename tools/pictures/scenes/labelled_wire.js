// The thin wire has a label.
import {
  K,
  THREE,
  bake,
  box,
  camera,
  cyl,
  decal,
  hand,
  lamp,
  palm,
  paper,
  place,
  render,
  scrawl,
  sheet,
  sky,
  torus,
  tube,
} from "../kit/stage.js";
import { panorama } from "../parts/panorama.js";

const { PI, max, sin } = Math;

/**
 * Layers run from the painted view at z -14, through the bars at -1.2 and the window frame, to the
 * thin wire and its label at about 2, nearest the viewer.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.6], k: 0.74, s: 0.46, bg: "#8fb7c0" });
  sky([
    [-0.2, "#f2d6a8"],
    [0.3, "#8fb7c6"],
  ]);
  // the window frame of B Wing
  box(3, 20, 1.2, -5.6, 0, -0.4, "#8f9d95", { r: 0.1, seg: 0.25 });
  box(20, 3, 1.2, 0, -5.1, -0.4, "#8f9d95", { r: 0.1, seg: 0.25 });
  box(20, 2.4, 1.2, 0, 5.6, -0.4, "#8f9d95", { r: 0.1, seg: 0.25 });
  // Five bars 2.1 apart, from x -2.8 to 5.6.
  for (let i = 0; i < 5; i++) cyl(0.2, 0.2, 12, -2.8 + i * 2.1, 0, -1.2, "#4a5a60", { gloss: 0.4 });
  sheet(panorama({ seed: 4 }), 34, 15, place(4, -3, -14), { n: 2, emi: 0.8 });
  tube(
    [
      [-6.6, 7, 0.6],
      [-5.6, 4.6, 0.65],
      [-5.2, 1.2, 0.75],
      [-5.3, -2, 0.7],
      [-5.5, -7, 0.6],
    ],
    0.42,
    "#1d2224",
    { n: 90, m: 18, gloss: 0.4 },
  );
  // and next to it a thin one, laid by somebody who knows what she's doing
  tube(
    [
      [-4.2, 7, 0.55],
      [-4.1, 4.4, 0.6],
      [-3.2, 2.2, 1.3],
      [-1.7, 1.05, 1.9],
      [0.1, 0.75, 2.1],
      [1.9, 1.3, 1.7],
      [3.0, 2.6, 0.2],
      [3.2, 3.4, -1.4],
      [4.6, 4.4, -4],
    ],
    0.13,
    "#d8432f",
    { n: 140, m: 12, gloss: 0.4 },
  );
  // The label hangs just in front of the wire, which passes through (0.1, 0.75, 2.1). The plane is
  // cut into 36 by 24 pieces because an undivided one couldn't bend.
  const M = place(0.1, -0.42, 2.18, 0.12, -0.12, 0.05),
    g = new THREE.PlaneGeometry(3.0, 2.1, 36, 24),
    p = g.attributes.position;
  for (let i = 0; i < p.count; i++) {
    const x = p.getX(i),
      y = p.getY(i);
    // A shallow wave across the width, plus a curl at the top. Below y 0.55 max() holds the curl
    // at zero; at the upper edge, y 1.05, it bends the paper back by 0.34.
    p.setZ(i, 0.09 * sin(x * 1.5) + 0.34 * max(0, (y - 0.55) / 0.5) ** 2 * -1);
  }
  // The vertices have moved, so the normals must be worked out again, or the paper would be shaded
  // as if it were flat.
  g.computeVertexNormals();
  decal(
    paper(900, 630, (c, a, b) => {
      c.fillStyle = "#fbf0d2";
      c.beginPath();
      c.moveTo(10, 14);
      // Uneven edges without random numbers, so they come out the same each time: x = 10 gives 12
      // + 70 % 13 = 17, and x = 54 gives 13. The lower edge is walked from right to left, so the
      // outline goes round once without crossing itself.
      for (let x = 10; x < a - 10; x += 44) c.lineTo(x, 12 + ((x * 7) % 13));
      c.lineTo(a - 12, b - 20);
      for (let x = a - 12; x > 10; x -= 40) c.lineTo(x, b - 14 - ((x * 5) % 17));
      c.closePath();
      c.fill();
      hand(c, "1.", 220, b * 0.55, 380, "#33282a");
      scrawl(c, 400, b * 0.62, 390, { s: 84, w: 13, n: 5 });
    }),
    g,
    M,
    { tint: "#e6e0d4" },
  );
  // The ring that ties the label to the wire. Feeding y into the torus's first axis and x into its
  // second turns the ring, while the offsets centre it on the wire at (0.1, 0.74, 2.1). Move it
  // together with the wire's middle point and M.
  K.blob((x, y, z) => torus([0, 0, 0], 0.21, 0.07)(y - 0.74, x - 0.1, z - 2.1), [-0.2, 0.3, 1.7], [0.4, 1.2, 2.5], 0.03, "#fbf0d2", {
    char: 1,
  });
  palm(place(3.5, -1.75, 1.9, PI + 0.2, -0.1, 0.5, 1.75), 1.75, {
    skin: "#e6bb9e",
    curl: [0.35, 0.5, 0.7, 0.8],
    thumb: 0.6,
    sleeve: "#8d9a9c",
    cuff: "#a3b0b1",
    flip: 0,
  });
  bake();
  // Focus 13.4 is the camera's 15.5 less the 2.1 where wire and label are.
  return render(camera(w, h, 30, [0.4, 0.3, 15.5], [-0.3, 0.1, 0], 0.03), w, h, { focus: 13.4, blur: 1.4, keep: 0.1 });
};

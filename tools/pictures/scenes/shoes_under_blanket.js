// A patient in lovely shoes.
import {
  K,
  bake,
  box,
  camera,
  chair,
  cone,
  cyl,
  ell,
  glow,
  light,
  lying,
  paper,
  place,
  rbox,
  render,
  sheet,
  shoe,
  smin,
  star,
} from "../kit/stage.js";
import { night } from "../parts/night.js";

const { PI, sin } = Math;

/**
 * The bed is stacked from the floor up: posts, mattress, pillow, sleeper, blanket. Feet and shoes
 * are separate pieces pushed in under the blanket's end, so lengthening or shortening the blanket
 * affects what covers their joints.
 */
export default async (w, h) => {
  night({ k: 0.4, s: 0.5, gnd: "#5a4a58", bg: "#1b2a35" });
  box(10, 0.1, 8, 0, -0.05, 0, "#6f7f82", { seg: 0.25 });
  box(10, 4, 0.12, 0, 2, -2.0, "#4f6f74", { seg: 0.12 });
  // there's just a C on the ceiling
  sheet(
    paper(600, 600, (g) => {
      g.strokeStyle = "rgba(255,205,120,.75)";
      g.lineWidth = 84;
      g.lineCap = "butt";
      // The shadow settings have to be in place before stroke(), since canvas applies them as it
      // draws. The arc leaves out 0.75 on either side of angle 0, which opens the ring to the
      // right and makes the C.
      g.shadowColor = "rgba(255,190,100,.9)";
      g.shadowBlur = 46;
      g.beginPath();
      g.arc(300, 300, 180, 0.75, PI * 2 - 0.75);
      g.stroke();
    }),
    1.5,
    1.5,
    place(0.98, 2.0, -1.92, 0, 0, 0.06),
    { emi: 0.9, n: 2 },
  );
  // Same centre as the letter but 0.12 in front of it, so the halo lies over the sheet.
  glow(0.98, 2.0, -1.8, 2.6, "255,190,100", 0.3);
  // a bed, with somebody who isn't ill
  for (const x of [-0.62, 0.62]) {
    cyl(0.03, 0.03, 1.1, x, 0.55, -1.75, "#dfe6e2");
    cyl(0.03, 0.03, 0.72, x, 0.36, 0.55, "#dfe6e2");
  }
  for (const y of [0.75, 1.05]) cyl(0.022, 0.022, 1.24, 0, y, -1.75, "#dfe6e2", { rz: PI / 2 });
  K.blob(rbox([0, 0.52, -0.6], [0.6, 0.12, 1.15], 0.08), [-0.75, 0.35, -1.85], [0.75, 0.72, 0.65], 0.04, "#efe9dc", { char: 1 });
  // The pillow's underside is at 0.62 and the mattress top at 0.64; the small overlap hides the
  // join.
  K.blob((x, y, z) => rbox([0, 0.72, -1.42], [0.4, 0.1, 0.24], 0.09)(x, y, z), [-0.5, 0.55, -1.75], [0.5, 0.9, -1.1], 0.022, "#fbf6ea", {
    char: 1,
  });
  lying("swann", 0, 0.78, 0.18, 0, {
    q: 0.0095,
    hq: 0.007,
    noleg: 1,
    face: { open: 0.35, smile: -0.2, brow: -0.6, gaze: [-0.4, 0.1] },
    pose: { hy: 0.5, hp: 0.35 },
  });
  // A flat slab with two mounds, the rear one over the body and the front one over the legs,
  // melted together by smin. The sines add faint creases.
  K.blob(
    (x, y, z) =>
      smin(
        0.12,
        rbox([0, 0.66, -0.3], [0.64, 0.13, 0.72], 0.11),
        ell([0, 0.82, -0.55], [0.3, 0.13, 0.5]),
        ell([0, 0.8, 0.1], [0.24, 0.12, 0.4]),
      )(x, y, z) -
      0.012 * sin(x * 9 + z * 4) * sin(z * 8),
    [-0.8, 0.4, -1.15],
    [0.8, 1.1, 0.56],
    0.02,
    "#8fb0c0",
    { char: 1 },
  );
  // lovely shoes
  for (const q of [-1, 1]) {
    // The trouser leg begins at z 0.3, inside the blanket, and comes out towards the shoe at 0.66.
    // Its start must stay covered, as there is nothing behind it.
    K.blob(
      cone([q * 0.1, 0.74, 0.3], [q * 0.12, 0.735, 0.52], 0.065, 0.055),
      [q * 0.11 - 0.1, 0.64, 0.2],
      [q * 0.11 + 0.1, 0.85, 0.62],
      0.014,
      "#59676d",
      { char: 1 },
    );
    shoe(place(q * 0.14, 0.7, 0.66, q * 0.2, -0.62, 0, 0.14), 0.14, "oxford", "#8a4a26", { gloss: 0.9, q: 0.02 });
  }
  star(-0.1, 1.0, 0.85, 0.32);
  star(0.2, 0.92, 0.85, 0.2);
  // the next bed is empty, and a chair has been pulled up
  chair(place(-1.25, 0, -0.35, PI / 2 - 0.3), 1, "#d9a548");
  light(0, 0.9, 2.0, -0.5, 3.2, "#ffc27a", 1.7);
  light(1, -0.2, 1.4, 1.7, 2.4, "#ffd9a8", 1.5);
  bake();
  // Focus is on the shoes, about 2.4 from the camera, and not on the point it looks at, which is
  // nearly 3.5 away.
  return render(camera(w, h, 33, [0.12, 1.42, 2.95], [0.12, 1.12, -0.5], 0.02), w, h, { focus: 2.45, blur: 0.45, keep: 0.22 });
};

// A thin boy, a motorcycle, a girl who laughs.
import {
  P,
  THREE,
  addMesh,
  aged,
  bake,
  box,
  camera,
  cyl,
  hex,
  lamp,
  maker,
  motorbike,
  person,
  place,
  planks,
  print,
  rcyl,
  render,
  sky,
  sub,
} from "../kit/stage.js";

const { PI } = Math;

/**
 * Two scenes are made one after the other on the same stage: first the photograph, rendered and
 * aged, then the table it lies on. The second lamp call has to wait until the first render is
 * done.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.55, 0.7], k: 1.0, key: "#ffe0b0", sky: "#9fc0c4", s: 0.62, bg: "#a9c4bd", r: 0.7 });
  sky([
    [-0.1, "#f2dcae"],
    [0.12, "#d9d2b2"],
    [0.5, "#8fb4b4"],
  ]);
  box(14, 0.1, 14, 0, -0.05, 0, "#b39b80", { seg: 0.3 });
  box(14, 5, 0.3, 0, 2.5, -2.1, "#c98f6a", { seg: 0.4 });
  box(2.6, 1.9, 0.1, -1.5, 1.35, -1.93, "#2f4f57", {});
  P.pane(2.4, 1.7, -1.5, 1.35, -1.86, "#7fa3a0", { emi: 0.35 });
  P.awning(-1.5, 2.55, -1.7, 2.9, 0.7, "#c9573a", "#f3ead9", 9);
  box(1.0, 2.1, 0.08, 0.75, 1.05, -1.92, "#5b3a2a");
  P.pane(0.7, 0.9, 0.75, 1.45, -1.86, "#7fa3a0", { emi: 0.3 });
  // a barber's pole
  {
    const g = new THREE.CylinderGeometry(0.075, 0.075, 0.75, 30, 30);
    const p = g.attributes.position;
    addMesh(
      g,
      (x, y, z) => {
        // The angle, as a part of a turn, plus 2.6 turns for each unit of height makes the stripes
        // climb. The double remainder is needed because % keeps the minus sign in JavaScript:
        // angle 0 at y -0.3 gives -0.78, then 0.22, which is red. At the back the angle jumps by
        // exactly one turn, so the stripes still meet.
        const u = (((Math.atan2(x, z) / PI / 2 + y * 2.6) % 1) + 1) % 1;
        return hex(u < 0.34 ? "#c9402e" : u < 0.67 ? "#f6eedd" : "#33587a");
      },
      { char: 1 },
    ).position.set(1.55, 1.75, -1.72);
    // The pole ends at y 2.125 and 1.375. Both caps overlap it by 0.005, so no slit shows.
    cyl(0.09, 0.09, 0.08, 1.55, 2.16, -1.72, "#d9a548");
    cyl(0.09, 0.09, 0.08, 1.55, 1.34, -1.72, "#d9a548");
  }
  motorbike(place(0.12, 0, 0.2, -0.12), 1);
  // The scale set on the returned figure differs by axis: narrower in x and z, a little taller in
  // y. That is what makes him a thin boy.
  person("razor", {
    pos: [-0.62, 0, -0.28],
    yaw: 0.3,
    scale: 1.02,
    q: 0.008,
    hq: 0.0065,
    hair: { c: "#3a2418" },
    browc: "#3a2418",
    glasses: 0,
    face: { smile: 0.75, open: 0.8, gaze: [0.25, 0], brow: -0.4 },
    pose: {
      hy: 0.2,
      hr: 0.05,
      la: [
        [0.25, -1, 0.3],
        [0.5, -0.05, 0.8],
      ],
      ra: [
        [-0.22, -1, 0.05],
        [-0.02, -1, 0.15],
      ],
    },
  }).scale.set(0.86, 1.03, 0.9);
  person("pim", {
    pos: [0.12, 0.3, 0.06],
    yaw: 0.12,
    q: 0.008,
    hq: 0.0065,
    skirt: 0,
    glasses: 0,
    browc: "#5b3526",
    hair: { type: "short", c: "#6b3d28" },
    top: { type: "tee", c: "#f3ead9", apron: 0, collar: 0, neck: "#d9a548", stripe: "#2f7f82" },
    pants: "#33587a",
    shoes: "#f3ead9",
    face: { smile: 1.6, talk: 3.4, wide: 1.5, open: 0.42, squint: 0.7, brow: -0.8 },
    pose: {
      hip: 0.62,
      hp: -0.22,
      hr: -0.12,
      hy: -0.15,
      ll: [
        [0.3, -0.55, 0.75],
        [0.05, -1, 0.1],
      ],
      rl: [
        [-0.3, -0.55, 0.75],
        [-0.05, -1, 0.1],
      ],
      la: [
        [0.85, 0.35, 0.15],
        [0.35, 1, 0.1],
      ],
      ra: [
        [-0.4, -0.9, 0.3],
        [-0.3, -0.2, 0.6],
      ],
    },
  });
  bake();
  const pic = aged(render(camera(1200, 900, 27, [0.1, 1.28, 4.7], [0.02, 1.06, 0], 0.02), 1200, 900, { vignette: 0.2 }), {
    fold: 0.13,
    filter: "sepia(.55) contrast(1.02) brightness(.98) saturate(.95)",
  });
  lamp({ L: [-0.45, 0.7, 0.5], k: 0.82, bg: "#27434a" });
  planks(0, "#8a5c45", 1.5, 8, 12, 0.12);
  // the cake tin that it has lived in
  const k = maker(place(4.9, 0, -3.6));
  // The inner cylinder starts at y 0.15 and goes on past the outer one's top at 1.0. The cut
  // therefore leaves a floor 0.15 thick, a wall of 0.12 and an open top.
  k.A(
    sub(rcyl([0, 0.5, 0], 2.3, 0.5, 0.12), rcyl([0, 0.75, 0], 2.18, 0.6, 0.08), 0.03),
    [-2.5, -0.1, -2.5],
    [2.5, 1.1, 2.5],
    0.06,
    "#c9573a",
    { gloss: 0.4 },
  );
  // 6.0 by 4.5 keeps the 4 to 3 shape of the 1200 by 900 picture. The print lies flat but for a
  // tilt of 0.05 radians, which drops one edge by about 0.11; the height of 0.18 keeps that edge
  // above y 0.
  print(pic, 6.0, 4.5, place(-0.15, 0.18, 0.15, 0.07, -PI / 2 + 0.05, 0), { edge: 0.28, c: "#f6e9cc" });
  P.seed(8);
  // The crumbs lie in a strip from z 2.75 to 3.55, just in front of the photograph, whose picture
  // ends near 2.4.
  for (let i = 0; i < 26; i++) {
    const d = addMesh(new THREE.SphereGeometry(0.03 + P.rnd() * 0.05, 8, 6), "#d9a860", { char: 1 });
    d.position.set(-3.8 + P.rnd() * 7.4, 0.03, 2.75 + P.rnd() * 0.8);
  }
  bake();
  return render(camera(w, h, 29, [0.1, 11.2, 2.4], [0.0, 0, 0.1], -0.03), w, h, { focus: 11.4, blur: 0.7, keep: 0.1 });
};

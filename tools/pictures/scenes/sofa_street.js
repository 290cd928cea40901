// A living room on the pavement.
import { P, SIT, bake, camera, hex, maker, person, place, render, sofa } from "../kit/stage.js";
import { day } from "../parts/day.js";
import { terrace } from "../parts/terrace.js";

const { PI, abs, hypot, max } = Math;

export default async (w, h) => {
  day();
  P.seed(4);
  terrace();
  // a clock, a rubber plant, and in between them a living room
  sofa(place(0, 0.08, -0.25, 0.03), 1.02, "#2f7f82", { w: 1.75 });
  // SIT is spread first, so the hp and arm values after it win. The y of -0.02 puts her origin 0.1
  // below the 0.08 used for the sofa and the two standing men.
  person("ottilie", {
    pos: [0.05, -0.02, -0.2],
    yaw: 0.02,
    q: 0.0085,
    hq: 0.0065,
    face: { smile: 0.35, open: 0.0, squint: 0.8, brow: -0.5 },
    pose: {
      ...SIT,
      hp: -0.05,
      la: [
        [0.25, -1, 0.25],
        [-0.45, -0.3, 0.85],
      ],
      ra: [
        [-0.25, -1, 0.25],
        [0.45, -0.3, 0.85],
      ],
    },
  });
  {
    const k = maker(place(-1.62, 0.08, -0.45, 0.1));
    k.B(0.44, 1.9, 0.3, 0, 0.95, 0, "#6b3f2a", { r: 0.03, seg: 0.1 });
    k.B(0.54, 0.1, 0.38, 0, 0.05, 0, "#5b3423", { r: 0.02 });
    k.B(0.54, 0.09, 0.38, 0, 1.92, 0, "#5b3423", { r: 0.02 });
    // max intersects three conditions: sloping sides, a flat base at 1.94 and a depth of 0.16
    // either way. The sides meet where (y - 1.95) * 0.9 = 0.25, at about 2.23, under the box's top
    // of 2.3.
    k.A((x, y, z) => max(abs(x) - 0.25 + (y - 1.95) * 0.9, 1.94 - y, abs(z) - 0.16), [-0.3, 1.9, -0.2], [0.3, 2.3, 0.2], 0.02, "#5b3423");
    k.C(0.155, 0.155, 0.03, 0, 1.6, 0.155, "#f7efdd", { rx: PI / 2, n: 36 });
    k.B(0.014, 0.11, 0.01, 0, 1.65, 0.18, "#33282a", { noocc: 1 });
    k.B(0.014, 0.08, 0.01, 0.035, 1.6, 0.18, "#33282a", { noocc: 1, rz: 1.5 });
    k.B(0.24, 0.85, 0.02, 0, 0.85, 0.15, "#3a2418", { r: 0.01 });
    // The rod turns round its middle, so its lower end swings to about x 0.04, y 0.70, where the
    // bob covers it.
    k.C(0.008, 0.008, 0.5, 0.02, 0.95, 0.17, "#d9a548", { rz: 0.08 });
    k.C(0.065, 0.065, 0.02, 0.045, 0.68, 0.175, "#e0b04e", { rx: PI / 2, gloss: 1 });
  }
  P.plant(1.5, 0.08, -0.45, 2.3, "#3f7a4f", "#c9714a");
  // two men in grey, and one back
  const G = {
    skin: "#d9a380",
    hair: { type: "short", c: "#5b3a26" },
    cap: "#7f8a8c",
    top: { type: "shirt", c: "#7f8a8c", collar: "#95a0a2" },
    pants: "#6d787a",
    shoes: "#2b2420",
  };
  person(G, {
    pos: [2.3, 0.08, 0.1],
    yaw: -0.5,
    q: 0.0105,
    hq: 0.0078,
    face: { smile: 0.3, open: 0.85, brow: -0.7, gaze: [-0.2, -0.1] },
    pose: {
      la: [
        [0.25, -1, 0.05],
        [0.05, -1, 0.15],
      ],
      ra: [
        [-0.5, 0.1, 0.3],
        [0.35, 0.85, 0.2],
      ],
    },
  });
  // A new object with two entries replaced: cap, shirt, pants and shoes stay the same as in G, and
  // G itself is unchanged.
  person(
    { ...G, skin: "#e2b090", hair: { type: "sides", c: "#8a8f8f" } },
    {
      pos: [-2.35, 0.08, 0.1],
      yaw: 0.45,
      q: 0.0105,
      hq: 0.0078,
      face: { smile: -0.5, open: 0.5, brow: -0.9 },
      pose: {
        hp: 0.15,
        la: [
          [0.35, -0.75, -0.45],
          [-0.5, -0.6, -0.55],
        ],
        ra: [
          [-0.35, -0.75, -0.45],
          [0.5, -0.6, -0.55],
        ],
      },
    },
  );
  {
    const k = maker(place(0.02, 0.085, 0.72));
    // The elliptical distance climbs by up to 1 / 0.52 = 1.9 per unit, and 0.4 brings that below
    // 1, so it doesn't overstate how far off the surface is. The same ratio picks the colours: x
    // 1.3 at z 0 gives 0.9, past 0.82, hence the pale border.
    k.A(
      (x, y, z) => max(hypot(x / 1.45, z / 0.52) - 1, abs(y - 0.01) - 0.012) * 0.4,
      [-1.6, -0.03, -0.65],
      [1.6, 0.05, 0.65],
      0.035,
      "#c9573a",
      { cf: (x, y, z) => hex(hypot(x / 1.45, z / 0.52) > 0.82 ? "#f3e6cd" : hypot(x / 1.45, z / 0.52) < 0.45 ? "#d9a548" : "#c9573a") },
    );
  }
  bake();
  return render(camera(w, h, 32, [0.12, 1.45, 4.9], [0, 1.0, -0.3], 0.02), w, h, { focus: 5, blur: 0.4, keep: 0.25 });
};

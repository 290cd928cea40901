// People put their presents back in their bags.
import { HOLD, bake, camera, corridor, ell, extra, lamp, maker, mix, person, place, rbox, rcyl, render, smin, sub } from "../kit/stage.js";

const { PI, abs, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.2, 0.65, 0.72], k: 0.62, s: 0.52, bg: "#33474a" });
  corridor({ d: 9, w: 1.9, lamps: 4, wall: "#a9b6b8", floor: "#b3b9b6", rail: "#c9cdca" });
  // one after the other they put their things back, very slowly, so that it doesn't look like going
  const o = { q: 0.0095, hq: 0.0072 };
  // The lowered look is shared by everybody who is packing up. Mr. Kemp spreads it first and then
  // sets his own gaze and open, so a change here reaches him only in part.
  const sad = { smile: -0.4, open: 0.55, brow: -0.9, gaze: [0, -0.45] };
  // Makes an open bag with two handles. The inner box goes from -0.08 to beyond the outer top at
  // 0.17, which leaves a floor of 0.09, walls of 0.02 and no lid. The handles lean towards each
  // other, from 0.06 at the rim to 0.03 at the top.
  const bagp = (x, z, c, ry = 0) => {
    const k = maker(place(x, 0.72, z, ry));
    k.A(
      sub(rbox([0, 0, 0], [0.15, 0.17, 0.07], 0.03), rbox([0, 0.1, 0], [0.13, 0.18, 0.05], 0.02), 0.01),
      [-0.2, -0.22, -0.12],
      [0.2, 0.22, 0.12],
      0.012,
      c,
    );
    for (const q of [-1, 1])
      k.T(
        [
          [-0.08, 0.15, q * 0.06],
          [-0.07, 0.3, q * 0.03],
          [0.07, 0.3, q * 0.03],
          [0.08, 0.15, q * 0.06],
        ],
        0.009,
        mix(c, 0.3),
      );
  };
  extra(6, {
    ...o,
    pos: [-1.15, 0, -0.35],
    yaw: 0.25,
    female: 0,
    beard: 0,
    hair: { type: "sides", c: "#8a8f8f" },
    top: { type: "shirt", c: "#5d8a63", collar: "#7fa884" },
    face: sad,
    pose: { hp: 0.3, ...HOLD },
  });
  bagp(-1.02, 0.02, "#c9a06a", 0.25);
  {
    // Each present hangs at about y 1.0, above the bag's rim at 0.89, and repeats the bag's x and
    // z by hand. To move someone in the queue, move the person, the bag and the present together.
    const k = maker(place(-1.02, 1.0, 0.02, 0.3, 0.2, 0.2));
    k.C(0.05, 0.05, 0.018, 0, 0, 0, "#e0b04e", { rx: PI / 2, gloss: 1 });
    // The white face is centred 0.008 forward, so it comes out 0.004 in front of the gold case and
    // isn't hidden in it.
    k.C(0.042, 0.042, 0.01, 0, 0, 0.008, "#fbf6ea", { rx: PI / 2 });
    k.T(
      [
        [0, 0.05, 0],
        [-0.03, 0.14, 0.01],
        [0.05, 0.2, 0.01],
        [0.1, 0.12, 0.01],
      ],
      0.006,
      "#e0b04e",
      { gloss: 1 },
    );
  }
  extra(12, {
    ...o,
    pos: [-0.42, 0, -0.75],
    yaw: 0.1,
    female: 0,
    hair: { type: "short", c: "#5b3a26" },
    top: { type: "shirt", c: "#c9573a", collar: "#d97a5c" },
    face: sad,
    pose: { hp: 0.3, ...HOLD },
  });
  bagp(-0.36, -0.35, "#4f6f8a", 0.1);
  {
    const k = maker(place(-0.36, 1.02, -0.34, 0.2, 0.1, 0.5));
    k.C(0.015, 0.013, 0.3, 0, 0, 0, "#b98a5c");
    // The head runs from 0.135 to 0.185 along the shaft, which ends at 0.15, so the two overlap
    // and look joined.
    k.A(rbox([0, 0.16, 0], [0.065, 0.025, 0.025], 0.01), [-0.1, 0.1, -0.05], [0.1, 0.22, 0.05], 0.009, "#4a5a60", { gloss: 0.8 });
  }
  extra(11, {
    ...o,
    pos: [0.32, 0, -0.45],
    yaw: -0.08,
    female: 1,
    hair: { type: "bun", c: "#a5622e" },
    top: { type: "shirt", c: "#2f7f82", collar: "#f3ead9" },
    face: sad,
    pose: { hp: 0.32, ...HOLD },
  });
  bagp(0.32, -0.05, "#d97f92", 0);
  {
    const k = maker(place(0.32, 1.0, -0.02));
    // Taking something away from the distance makes the ball thicker, here by up to 0.006, in
    // slanting ridges. They are about 0.044 apart, wide enough for the step of 0.009 to catch
    // them.
    k.A(
      (x, y, z) => ell([0, 0, 0], [0.085, 0.085, 0.085])(x, y, z) - 0.006 * abs(sin(x * 60 + y * 40)),
      [-0.12, -0.12, -0.12],
      [0.12, 0.12, 0.12],
      0.009,
      "#7d3f5c",
    );
    // The two thin rods lean 0.6 radians to either side and cross above the middle of the ball.
    for (const q of [-1, 1]) k.C(0.006, 0.006, 0.3, 0, 0.08, 0, "#d9a548", { rz: q * 0.6 });
  }
  // Mr. Kemp's the last. He still owes a little
  extra(3, {
    ...o,
    pos: [1.12, 0, -0.85],
    yaw: -0.28,
    female: 0,
    beanie: 0,
    glasses: "#2a2422",
    hair: { type: "sides", c: "#d9d4ca" },
    tache2: "#d9d4ca",
    top: { type: "suit", c: "#8a7458", open: 0.025, inner: "#f3ead9", collar: "#7a6449", tie: "#c9402e" },
    face: { ...sad, gaze: [-0.1, 0], open: 0.8 },
    pose: { hp: 0.05, ...HOLD },
  });
  {
    // The hat is in world coordinates in front of Mr. Kemp and shares his yaw of -0.28. If he
    // turns, it has to be turned as well.
    const k = maker(place(1.0, 1.1, -0.45, -0.28, 0.35));
    k.A(
      smin(0.015, rcyl([0, 0, 0], 0.16, 0.008, 0.008), rcyl([0, 0.06, 0], 0.1, 0.06, 0.03)),
      [-0.2, -0.04, -0.2],
      [0.2, 0.16, 0.2],
      0.01,
      "#6b5a45",
    );
    // The band's radius is 0.103 against 0.1 for the crown. Without those 0.003 it would vanish
    // inside the felt.
    k.A(rcyl([0, 0.022, 0], 0.103, 0.015, 0.005), [-0.14, -0.02, -0.14], [0.14, 0.06, 0.14], 0.009, "#3a2f26");
  }
  // somebody in a doorway has heard "forty"
  person("ottilie", {
    pos: [-0.1, 0, -3.4],
    yaw: 0.05,
    q: 0.014,
    hq: 0.01,
    top: { type: "coat", c: "#a9c4d9", open: 0.02, collar: "#c3d6e3", hem: 0.5 },
    pants: "#a9c4d9",
    shoes: "#7d3f5c",
    face: { smile: -0.3, open: 1, brow: -1 },
    pose: {
      la: [
        [0.6, -0.2, 0.1],
        [0.3, 0.9, 0.1],
      ],
      ra: [
        [-0.2, -1, 0.05],
        [0, -1, 0.15],
      ],
    },
  });
  bake();
  // The queue stands between z -0.35 and -0.85, which is 3.75 to 4.25 from the camera. A focus of
  // 4 lies in the middle of that and must change if the camera or the row does.
  return render(camera(w, h, 33, [0.05, 1.5, 3.4], [0, 1.1, -0.8], -0.015), w, h, { focus: 4, blur: 0.45, keep: 0.22 });
};

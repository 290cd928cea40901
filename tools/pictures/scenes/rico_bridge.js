// Rico as a distance; the baby sneezes in the middle.
import {
  K,
  P,
  THREE,
  addMesh,
  baby,
  bake,
  band,
  box,
  camera,
  cone,
  cyl,
  huge,
  lamp,
  person,
  place,
  render,
  sky,
  smin,
} from "../kit/stage.js";
import { HAT } from "../parts/hat.js";
import { last } from "../parts/last.js";
import { stripes } from "../parts/stripes.js";

const { PI } = Math;

/**
 * The backdrop goes in first, then the bridge, the big figure, the baby, and the two people at the
 * ends. The baby and the people are placed by plain numbers, so changing a pose does not move what
 * is meant to be near the hands.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.6, 0.6], k: 0.85, key: "#ffdcb0", sky: "#a9c4c6", s: 0.58, bg: "#a9c9cc" });
  sky([
    [-0.05, "#f2dcb0"],
    [0.1, "#d3dfd2"],
    [0.5, "#8fb9c4"],
  ]);
  {
    const g = new THREE.PlaneGeometry(60, 16, 120, 60);
    // Turn first, then shift: rotation is about the origin, so the other order would swing the
    // shifted plane elsewhere. The water ends up from z -19 to -3, at 0.7 below the deck.
    g.rotateX(-PI / 2);
    g.translate(0, -0.7, -11);
    addMesh(g, "#6fa3ab", { gloss: 0.4 });
  }
  P.seed(4);
  P.skyline(-20, 16, "#9a9a90", 1.5, 4.5, 1.6, -13, 0.15);
  // swept this morning: one stroke, as wide as a broom
  box(16, 0.1, 3.4, 0, -0.05, 0.2, "#c9b48c", { seg: 0.1 });
  // The deck's top is at 0 and this strip's at 0.016, high enough for the swept stroke to show
  // without the two surfaces flickering.
  box(16, 0.02, 0.62, 0, 0.006, 0.75, "#dcc9a2", { r: 0.005, seg: 0.15 });
  box(16, 0.5, 0.14, 0, 0.1, -1.55, "#8a8f86", { seg: 0.3 });
  // The posts start at 0.325 and the kerb's top is at 0.35, so their feet are sunk 0.025 and no
  // gap shows.
  for (let i = 0; i < 11; i++) cyl(0.025, 0.025, 0.85, -5 + i, 0.75, -1.55, "#33424c");
  for (const y of [0.8, 1.15]) cyl(0.02, 0.02, 14, 0, y, -1.55, "#33424c", { rz: PI / 2 });
  huge("rico", {
    pos: [0, 0, 0],
    face: { smile: 0.3, open: 0.85, brow: -0.5, gaze: [-0.1, -0.35] },
    pose: {
      hp: 0.1,
      hy: -0.12,
      la: [
        [1, -0.12, 0.12],
        [1, 0.02, 0.2],
      ],
      ra: [
        [-1, -0.12, 0.12],
        [-1, 0.02, 0.2],
      ],
    },
  });
  // somebody gets passed along, and sneezes in the middle
  baby(place(-0.3, 1.88, 0.3, 0.15, -0.25, 0.9, 0.235), 0.235, { mood: "furious", mouth: [0.07, 0.06], ...HAT });
  K.blob(smin(0.04, cone([-0.2, 1.8, 0.28], [0.04, 1.75, 0.27], 0.1, 0.085)), [-0.45, 1.55, 0.1], [0.25, 2.0, 0.5], 0.012, "#fff", {
    char: 1,
  });
  // last() is asked right after the blob is made, so keep the two together; a mesh added between
  // them could get the stripes instead. The function's value grows along a slanted direction, by
  // about 2.6 from one end of the cone to the other.
  stripes(last(), (x, y) => (x * 0.95 + y * 0.3) * 12);
  band(
    person("you", {
      pos: [-1.62, 0, 0.15],
      yaw: 0.85,
      q: 0.0095,
      hq: 0.007,
      face: { smile: 0.6, open: 0.8, gaze: [0.15, 0.2] },
      pose: {
        la: [
          [0.15, -0.25, 1],
          [0, 0.35, 1],
        ],
        ra: [
          [-0.15, -0.25, 1],
          [0, 0.35, 1],
        ],
        hp: -0.12,
      },
    }),
  );
  // The counterpart at the other end: x and yaw change sign, so the two face each other, while the
  // arm directions stay the same as on the first person.
  person("wren", {
    pos: [1.62, 0, 0.15],
    yaw: -0.85,
    beanie: "#d9a548",
    q: 0.0095,
    hq: 0.007,
    face: { smile: 0.7, open: 0.75, gaze: [-0.15, 0.2] },
    pose: {
      la: [
        [0.15, -0.25, 1],
        [0, 0.35, 1],
      ],
      ra: [
        [-0.15, -0.25, 1],
        [0, 0.35, 1],
      ],
      hp: -0.12,
    },
  });
  bake();
  return render(camera(w, h, 31, [0.0, 1.45, 5.6], [0, 1.13, 0], 0.015), w, h, { focus: 5.4, blur: 0.5, keep: 0.2 });
};

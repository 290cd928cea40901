// Mother, daughter, a long table, one jar.
import {
  FOLD,
  K,
  SIT,
  bake,
  box,
  camera,
  cup,
  dish,
  fork,
  jar,
  lamp,
  light,
  maker,
  pane4,
  person,
  place,
  rbox,
  render,
  spoon,
  table,
} from "../kit/stage.js";

export default async (w, h) => {
  lamp({ L: [-0.45, 0.6, 0.65], k: 0.74, s: 0.47, bg: "#e9a06a" });
  // Boards at a pitch of 0.5 and 0.485 wide leave thin dark joints. Their tops are at y = 0, where
  // both people are placed.
  for (let i = 0; i < 16; i++) box(0.485, 0.1, 7, -3.8 + i * 0.5, -0.05, 0, i % 2 ? "#a9795a" : "#9f7053", { seg: 0.1, r: 0.008 });
  box(9, 3.4, 0.12, 0, 1.7, -2.1, "#6f9488", { seg: 0.1 });
  pane4(place(0, 1.85, -2.02), 1, 1.2, 1.1);
  // mother and daughter: a table, and a jar that one of them can't reach
  table(place(0, 0, 0.15), 1, 2.7, 0.95, "#d9b98a");
  // The pose starts from SIT, and the later keys replace its lean, head and arms. Moving the
  // spread to the end would let SIT undo them.
  person("ottilie", {
    pos: [-0.92, 0, -0.72],
    yaw: 0.22,
    q: 0.0085,
    hq: 0.0065,
    face: { smile: 0.15, open: 0.95, brow: -0.7, gaze: [0.4, -0.05], talk: 0.5 },
    pose: {
      ...SIT,
      lean: 0.1,
      hp: 0.1,
      hy: 0.35,
      la: [
        [0.2, -0.9, 0.6],
        [0.15, -0.2, 1],
      ],
      ra: [
        [-0.2, -0.9, 0.6],
        [-0.15, -0.2, 1],
      ],
    },
  });
  // Here FOLD is spread last, so whatever it sets wins over SIT and over the head angles before
  // it.
  person("wren", {
    pos: [0.98, 0, -0.72],
    yaw: -0.12,
    q: 0.0085,
    hq: 0.0065,
    face: { smile: -0.2, open: 0.6, brow: 0.15, gaze: [-0.1, -0.5] },
    pose: { ...SIT, hp: 0.16, hy: -0.1, ...FOLD },
  });
  // The jar is at x -1.18, close to the mother at -0.92 and more than two units from the daughter
  // at 0.98. That distance is the point of the picture, so keep it when moving things on the
  // table.
  jar(place(-1.18, 0.74, 0.42, 0.1, 0, 0, 0.17), 0.17, "");
  spoon(place(-1.0, 0.76, 0.5, 0.4, 0, 0, 0.08), 0.08);
  // past the butter, all that way
  {
    const k = maker(place(-0.12, 0.74, 0.32, 0.1));
    // Dish and butter share one frame and turn together. The dish's top is at 0.02, and the
    // butter, 0.07 high and centred at 0.055, starts exactly there.
    k.B(0.2, 0.02, 0.14, 0, 0.01, 0, "#f3ead9", { r: 0.008 });
    k.B(0.14, 0.07, 0.08, 0, 0.055, 0, "#f6d77a", { r: 0.012, gloss: 0.3 });
  }
  for (const [x, b] of [
    [-0.62, 1],
    [0.98, 1],
  ]) {
    dish(place(x, 0.745, 0.3, 0, 0, 0, 0.085), 0.085);
    // The bread is shaped in world coordinates, not in a frame of its own. Its centre and both
    // corner points therefore need the same x, or the shape would leave its box.
    K.blob(rbox([x, 0.785, 0.3], [0.075, 0.018, 0.07], 0.015, 0.2), [x - 0.12, 0.74, 0.18], [x + 0.12, 0.83, 0.42], 0.01, "#c98d52", {
      char: 1,
    });
  }
  fork(place(0.72, 0.755, 0.32, 0, 0, 0, 0.09), 0.09);
  cup(place(0.45, 0.74, 0.1, -0.5, 0, 0, 0.11), 0.11, "#efe3cb", { band: "#c9573a" });
  cup(place(-0.35, 0.74, 0.08, -0.5, 0, 0, 0.11), 0.11, "#efe3cb", { band: "#2f7f82" });
  light(0, -1.1, 1.6, 1.2, 2.4, "#ffcf8a", 1.4);
  light(1, 0, 2.6, 0.4, 4.5, "#ffbf80", 0.7);
  bake();
  // Focus 4.4 falls between the jar, about 4.1 from the camera, and the two people, about 5 away
  // in depth.
  return render(camera(w, h, 29, [0.05, 1.5, 4.3], [0, 1.02, -0.2], -0.015), w, h, { focus: 4.4, blur: 0.5, keep: 0.2 });
};

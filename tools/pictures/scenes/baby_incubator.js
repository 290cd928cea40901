// The baby behind the round door of the glass box.
import {
  THREE,
  addMesh,
  baby,
  bake,
  bokeh,
  box,
  camera,
  ell,
  glassbox,
  lamp,
  light,
  maker,
  place,
  rbox,
  render,
  smin,
  tube,
} from "../kit/stage.js";

export default async (w, h) => {
  lamp({ L: [-0.4, 0.6, 0.75], bg: "#1d363d", k: 0.62, s: 0.46 });
  // ward behind the glass
  box(16, 10, 0.3, 0, 1, -5, "#3c6064", { seg: 0.8 });
  box(2.6, 3, 0.1, 3.4, 2.2, -4.8, "#ffb673", { emi: 0.9 });
  // The orange spot shares x and y with the lit panel and lies just in front of it, so the panel
  // doesn't hide it.
  bokeh([
    [3.4, 2.2, -4.5, 6, "255,150,80", 0.5],
    [-3.6, 2.6, -4.5, 2.4, "120,230,170", 0.35],
  ]);
  // Baby, bedding and cables all go through M, so they tilt and move as one.
  const M = place(0, 0.06, 0, 0, -0.5, 0);
  const bed = maker(M);
  bed.A(rbox([0, -0.7, -0.72], [2.4, 1.75, 0.26], 0.14), [-2.6, -2.6, -1.1], [2.6, 1.2, -0.3], 0.06, "#e9dfca");
  bed.A(rbox([0, 0.1, -0.5], [0.95, 0.55, 0.16], 0.15), [-1.2, -0.6, -0.8], [1.2, 0.8, -0.2], 0.04, "#fbf1de");
  baby(M, 1, {
    hat: "#d9a548",
    hat2: "#efe0c0",
    pom: "#f5ead2",
    mood: "asleep",
    suit: "#f4ead6",
    la: [
      [0.62, -0.72, 0.12],
      [0.78, -0.28, 0.42],
    ],
    ra: [
      [-0.55, -0.95, 0.15],
      [-0.3, -0.95, 0.42],
    ],
  });
  // The blend of 0.1 lets the bump over the body flow into the flat cover.
  bed.A(
    smin(0.1, rbox([0, -1.6, -0.3], [1.2, 0.5, 0.3], 0.2), ell([0, -1.5, -0.12], [0.6, 0.45, 0.4])),
    [-1.5, -2.3, -0.8],
    [1.5, -0.9, 0.6],
    0.04,
    "#2f7f82",
  );
  // tube takes world coordinates, unlike bed.A, so each point is carried through M first. Without
  // that the cables would miss the tilted baby.
  const t = (a, c) =>
    tube(
      a.map((p) => {
        const v = new THREE.Vector3(...p).applyMatrix4(M);
        return [v.x, v.y, v.z];
      }),
      0.026,
      c,
    );
  t(
    [
      [0.1, -0.86, 0.27],
      [0.3, -1.0, 0.5],
      [0.9, -0.95, 0.25],
      [1.5, -0.4, -0.1],
      [2.3, -0.2, -0.1],
    ],
    "#c9573a",
  );
  t(
    [
      [-0.1, -0.9, 0.27],
      [-0.4, -1.25, 0.5],
      [-1.1, -1.2, 0.1],
      [-1.7, -0.5, -0.2],
      [-2.4, 0.2, -0.1],
    ],
    "#f2e4c8",
  );
  // The pads sit where the two cables start, and the sign of x gives each the colour of its cable.
  for (const x of [0.1, -0.1]) {
    const v = new THREE.Vector3(x, -0.87, 0.25).applyMatrix4(M);
    const d = addMesh(new THREE.SphereGeometry(0.06, 16, 10), x > 0 ? "#c9573a" : "#f2e4c8", { char: 1 });
    d.position.copy(v);
    // Only the centre went through M; the flattening follows the mesh's own z axis, which isn't
    // tilted.
    d.scale.z = 0.5;
  }
  // Takes no matrix, so the box stays where it is when M changes.
  glassbox();
  light(0, 0, 1.6, 1.0, 4, "#ffcf9a", 1.0);
  bake();
  return render(camera(w, h, 25.5, [0.25, 0.95, 7.2], [0, -0.06, 0], 0.015), w, h, { focus: 7, blur: 0.9, keep: 0.12 });
};

// The warehouse lifts its hat.
import {
  K,
  P,
  S,
  THREE,
  addMesh,
  bake,
  box,
  camera,
  ell,
  hex,
  huge,
  light,
  maker,
  person,
  place,
  rbox,
  render,
  scissors,
  smin,
} from "../kit/stage.js";
import { day } from "../parts/late_day.js";

const { PI, abs, cos, max, min, sin } = Math;

export default async (w, h) => {
  day({
    k: 0.78,
    stops: [
      [-0.05, "#f6cf9a"],
      [0.1, "#e9c0b0"],
      [0.3, "#a9b0c8"],
      [0.6, "#7f96b4"],
    ],
  });
  P.seed(5);
  box(40, 0.1, 20, 0, -0.05, -3, "#8a8f8e", { seg: 0.3 });
  P.skyline(-16, 14, "#a59aa0", 2.5, 6.5, 1.7, -13, 0.1);
  // the warehouse, and its roof, which it lifts like a hat
  const W = "#8a5a4a",
    z = -4.6;
  // Walls, door, sign, roof and smoke are all placed from z, so the building moves as one. The
  // outer faces of the side walls are at 2.85, half the 5.7 width of the front.
  for (const [x, a] of [
    [-2.75, 0.2],
    [2.75, 0.2],
  ])
    box(a, 3.0, 3.6, x, 1.5, z, W, { seg: 0.2 });
  box(5.7, 3.0, 0.2, 0, 1.5, z + 1.8, W, { seg: 0.15 });
  box(5.7, 3.0, 0.2, 0, 1.5, z - 1.8, W, { seg: 0.4 });
  // The front wall's face is at z + 1.9; the panes sit 0.01 before it to stay visible.
  for (let i = 0; i < 5; i++) P.pane(0.62, 0.5, -2.15 + i * 1.07, 2.3, z + 1.91, "#c9a0e6", { emi: 0.9 });
  box(1.7, 1.9, 0.1, 0, 0.95, z + 1.93, "#2f5660", { r: 0.02, seg: 0.2 });
  for (let i = 0; i < 7; i++) box(1.6, 0.03, 0.03, 0, 0.2 + i * 0.25, z + 1.99, "#26444c", { noocc: 1 });
  {
    const k = maker(place(0, 2.35, z + 1.95));
    k.A(rbox([0, 0.52, 0], [1.35, 0.2, 0.05], 0.03), [-1.5, 0.2, -0.1], [1.5, 0.8, 0.15], 0.03, "#f3ead9");
    // Not part of k, so the height is worked out by hand: 2.35 + 0.52 = 2.87 is the middle of the
    // sign.
    scissors(place(-0.0, 2.87, z + 2.06, 0, 0, PI / 2, 0.24), 0.24, { open: 0.3, c: "#2f5660" });
  }
  const R = maker(place(0.25, 6.05, z, 0.1, 0.05, -0.2));
  // Capital Z is the local coordinate, since z already holds the building's position. The
  // half-width shrinks from 3.05 at the eaves to 1.73 at the flat top. The sloping term changes by
  // up to 1.52 per unit, and 0.6 brings that down to 0.91, so the field does not overstate
  // distances.
  R.A(
    (x, y, Z) => max(abs(x) - 3.05 + y * 1.15, abs(Z) - 2.05, -0.02 - y, y - 1.15) * 0.6,
    [-3.2, -0.1, -2.2],
    [3.2, 1.3, 2.2],
    0.07,
    "#5d6d78",
  );
  R.B(6.1, 0.14, 4.1, 0, -0.04, 0, "#4a5a64", { r: 0.03, seg: 0.4 });
  // eleven barrels of hair tonic: hm
  const puff = [];
  // The column climbs from y 2.6, inside the walls, to 5.9, just under the lifted roof. Steps of
  // 2.4 rad are close to the golden angle, so the puffs do not line up in spokes.
  for (let i = 0; i < 34; i++) {
    const t = i / 33,
      a = i * 2.4,
      r = (0.55 + 0.5 * sin(t * 2.6)) * (1 + (t > 0.8 ? 0.35 : 0));
    puff.push(
      ell([cos(a) * r * 0.75 + 0.16 * t, 2.6 + t * 3.3, z + sin(a) * r * 0.5], [0.62 + 0.22 * sin(i * 1.7), 0.5 + 0.1 * cos(i), 0.55]),
    );
  }
  // The cloud above the roof is a flattened spiral whose radius grows from 0.9 to 3.775.
  for (let i = 0; i < 26; i++) {
    const a = i * 2.4,
      r = 0.9 + 0.115 * i;
    puff.push(
      ell([cos(a) * r * 0.95 + 0.5, 7.35 + 0.62 * sin(i * 1.3) + 0.02 * i, z - 0.6 + sin(a) * r * 0.4], [0.95 + 0.15 * sin(i), 0.7, 0.8]),
    );
  }
  // All sixty puffs melt into one mesh. Its box has to hold the widest of them, which reaches to
  // about x 5.2.
  K.blob(smin(0.3, ...puff), [-5, 2, z - 2.6], [5.6, 9.4, z + 1.9], 0.11, "#a57ad0", { char: 1, cf: 0 });
  {
    // Recolours the smoke, which has to be the newest mesh here. t is 0 up to y 2.5 and 1 from
    // 8.7, so at 5.6 the colour is halfway between A and B.
    const m = S.children[S.children.length - 1],
      p = m.geometry.attributes.position.array,
      c = m.geometry.attributes.color.array,
      A = hex("#8a55c2"),
      B = hex("#dcb8ee");
    for (let i = 0; i < p.length; i += 3) {
      const t = min(1, max(0, (p[i + 1] - 2.5) / 6.2));
      for (let j = 0; j < 3; j++) c[i + j] = A[j] + (B[j] - A[j]) * t;
    }
  }
  for (let i = 0; i < 60; i++) {
    const d = addMesh(new THREE.SphereGeometry(0.02 + P.rnd() * 0.03, 8, 6), "#e0c4f2", { emi: 0.8 });
    d.position.set((P.rnd() - 0.5) * 9, P.rnd() * 7, -4 + P.rnd() * 5);
  }
  // everybody counts everybody
  [
    ["dez", -1.9],
    ["juno", -1.2],
    ["rico", -0.35],
    ["pim", 0.55],
    ["razor", 1.2],
    ["you", 1.9],
  ].forEach(([n, x], i) => {
    // A yaw near PI turns their backs to the camera, and the x term turns each slightly. Odd
    // places in the row stand 0.2 further back.
    const o = {
      pos: [x, 0, 0.35 - (i % 2) * 0.2],
      yaw: PI - x * 0.06,
      q: 0.0145,
      hq: 0.0105,
      skirt: n === "pim" ? "#7d3f5c" : 0,
      pose: { hp: -0.4 },
    };
    n === "rico" ? huge(n, o) : person(n, o);
  });
  light(0, 0, 4.2, -2.4, 6, "#d0a0ff", 1.2);
  bake();
  return render(camera(w, h, 46, [0.3, 1.7, 7.8], [0.15, 3.45, -4], -0.02), w, h, { focus: 8, blur: 0.2, keep: 0.4 });
};

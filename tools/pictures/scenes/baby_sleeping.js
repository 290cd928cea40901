// Green light, the tap taped over.
import { THREE, addMesh, baby, bake, blanket, box, camera, cyl, glow, lamp, light, place, render, tube, ward } from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.55, 0.65], key: "#ffc497", k: 0.55, sky: "#6f968c", s: 0.5, bg: "#1d363d" });
  ward({ sheet: "#c3cdbf" });
  baby(place(0.42, -0.02, 0, -0.12, 0, -0.16), 1, {
    mood: "asleep",
    hat: "#7d3f5c",
    hat2: "#9a5a74",
    pom: "#7fa06a",
    suit: "#f4ead6",
    la: [
      [0.66, -0.85, 0.14],
      [0.42, -0.56, 0.42],
    ],
  });
  blanket("#d9a548", -0.98);
  // the monitor, all green
  const X = -1.36,
    Y = 0.2;
  // The monitor's parts are all placed from X and Y, so it moves as a whole.
  box(1.25, 1.5, 0.6, X, Y, -0.25, "#26383b", { r: 0.14, char: 1 });
  // The casing's front is at z 0.05, the screen's at 0.085 and the trace runs at 0.1, so each
  // shows in front of the one behind it.
  box(1.0, 0.62, 0.05, X, Y + 0.3, 0.06, "#12302c", { r: 0.03, emi: 0.6 });
  // The points are relative to the middle of the screen; map moves them there.
  tube(
    [
      [-0.46, 0],
      [-0.26, 0],
      [-0.2, 0.2],
      [-0.1, -0.16],
      [0, 0],
      [0.16, 0],
      [0.22, 0.2],
      [0.32, -0.16],
      [0.4, 0],
      [0.46, 0],
    ].map(([a, b]) => [X + a, Y + 0.3 + b, 0.1]),
    0.017,
    "#7be0a6",
    { emi: 1 },
  );
  const l = addMesh(new THREE.SphereGeometry(0.16, 24, 16), "#17a34c", { emi: 1 });
  l.position.set(X, Y - 0.38, 0.08);
  l.scale.z = 0.5;
  // The ring's inner radius is 0.155 and the lamp's radius 0.16, so no gap shows between them.
  const rg = addMesh(new THREE.TorusGeometry(0.19, 0.035, 10, 40), "#0f1c1f", { char: 1 });
  rg.position.set(X, Y - 0.38, 0.06);
  glow(X, Y - 0.38, 0.3, 1.5, "70,230,130", 0.55);
  light(0, X + 0.25, Y - 0.4, 0.9, 3.2, "#5fe59a", 1.0);
  // the tap, taped over
  const tx = 1.74,
    ty = 0.8,
    v = addMesh(new THREE.TorusGeometry(0.27, 0.065, 12, 40), "#c9573a", { char: 1 });
  v.position.set(tx, ty, -0.2);
  // Each bar passes through the centre, so three of them make six spokes, 60 degrees apart. Half a
  // bar is 0.25, enough to reach into the wheel's rim.
  for (let i = 0; i < 3; i++) cyl(0.04, 0.04, 0.5, tx, ty, -0.2, "#c9573a", { rz: (i * PI) / 3 + 0.2, char: 1 });
  cyl(0.1, 0.1, 0.5, tx, ty, -0.42, "#8c9c9a", { rx: PI / 2, char: 1 });
  // The two strips cross because q flips their slant. It also sets them 0.024 apart in depth, so
  // their front faces don't coincide and fight over the same pixels.
  for (const q of [1, -1]) box(1.15, 0.2, 0.03, tx, ty, -0.1 + q * 0.012, "#fff1d4", { rz: q * 0.72 + 0.06, r: 0.01, char: 1 });
  light(1, 1.6, 1.8, 2, 5, "#ffb97c", 0.7);
  bake();
  return render(camera(w, h, 31.5, [0.2, -0.1, 5.8], [0.17, -0.14, 0], 0.03), w, h, { focus: 5.4, blur: 0.8, keep: 0.15 });
};

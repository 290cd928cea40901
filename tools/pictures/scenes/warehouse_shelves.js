// Numbered boxes, some with green stickers, and Dez.
import {
  CAST,
  K,
  P,
  THREE,
  U,
  addMesh,
  bake,
  box,
  camera,
  cyl,
  glow,
  hand,
  lamp,
  light,
  makeChar,
  mix,
  paper,
  place,
  render,
  setc,
  sheet,
} from "../kit/stage.js";

const { PI, min } = Math;

export default async (w, h) => {
  // Reset before anything is set or added.
  K.reset();
  lamp({ L: [-0.15, 0.8, 0.55], k: 0.5, s: 0.42, gnd: "#5a4650", bg: "#1b2f36" });
  U.fd.value = 0.075;
  U.fs.value = 4.5;
  setc("fog", "#b0704e", 0.62);
  P.seed(31);
  box(5, 0.1, 40, 0, -0.05, -14, "#66797c", { seg: 0.3 });
  box(5, 0.1, 40, 0, 6.3, -14, "#22363b", { seg: 1 });
  box(5, 7, 0.3, 0, 3, -31, "#4a4a4a", { seg: 1 });
  // n counts all cartons, labelled or not, so label numbers depend on how many were packed before.
  // 149 and 400 share no factor, so numbers from 1 to 400 repeat only after 400 steps; n = 3 gives
  // 447 % 400 + 1 = 48.
  let n = 3;
  const nums = [];
  for (const s of [-1, 1])
    for (let b = 0; b < 12; b++) {
      const z0 = 0.6 - b * 2.2;
      for (const z of [z0 + 1.08]) box(0.1, 6.2, 0.12, s * 1.18, 3.1, z, "#3c6a70", { r: 0.02, seg: 0.5 });
      for (let l = 0; l < 6; l++) {
        const y = 0.12 + l * 1.02;
        box(1.1, 0.07, 2.2, s * 1.72, y, z0, "#35606a", { r: 0.015, seg: 0.4 });
        let z = z0 + 1.0;
        // Packs a shelf from its near end backwards until the next carton would pass the shelf's
        // limit at z0 - 1.08. The two size draws are already used up when it breaks off.
        while (z > z0 - 0.95) {
          const d = 0.5 + P.rnd() * 0.28,
            hh = 0.48 + P.rnd() * 0.36;
          if (z - d < z0 - 1.08) break;
          const x = s * (1.62 + P.rnd() * 0.1),
            c = mix(["#c2925c", "#b98452", "#cfa26c"][Math.floor(P.rnd() * 3)], P.rnd() * 0.08);
          box(0.86, hh, d - 0.05, x, y + 0.035 + hh / 2, z - d / 2, c, { r: 0.02, seg: 0.35, noocc: b > 5 });
          // The tape is 0.01 larger than the carton in width and height, so it wraps round it
          // without flickering.
          box(0.87, hh + 0.01, 0.07, x, y + 0.035 + hh / 2, z - d / 2, "#dcc49a", { r: 0.005, seg: 1, noocc: 1 });
          if (b < 7) {
            // The tape's side is 0.435 from the carton's middle; 0.4365 puts the label just in
            // front of it, on the aisle side. Only the seven nearest bays get labels.
            const fx = x - s * 0.4365;
            nums.push([fx, y + 0.035 + hh * 0.5, z - d / 2, s, ((n * 149) % 400) + 1, P.rnd() < 0.24, min(d, hh)]);
          }
          n++;
          z -= d;
        }
      }
    }
  for (const s of [-1, 1]) box(0.1, 6.4, 32, s * 2.32, 3.1, -13, "#3a2c28", { seg: 0.6, noocc: 1 });
  for (const [x, y, z, s, k, gr, m] of nums) {
    const t = paper(160, 110, (g) => {
      g.fillStyle = gr ? "#5fae74" : "#fff1d8";
      g.beginPath();
      g.roundRect(2, 2, 156, 106, 12);
      g.fill();
      hand(g, String(k), 80, 60, 92, "#33282a");
    });
    // The turn makes labels on both sides face the aisle: s = -1 gives +PI / 2, towards +x. The
    // size keeps the 160 by 110 proportions of the drawing.
    sheet(t, 0.3, 0.206, place(x, y, z, (-s * PI) / 2), { n: 1, nobake: 1 });
  }
  // Seven lamps are modelled, but only the first five cast light; the two farthest have just a
  // bulb and a glow.
  for (let i = 0; i < 7; i++) {
    const z = 0.6 - i * 3.4;
    cyl(0.012, 0.012, 1.2, 0, 5.7, z, "#1c2a2c", { noocc: 1 });
    const sh = addMesh(new THREE.CylinderGeometry(0.07, 0.3, 0.2, 30, 2, true), "#2f6d70", { nobake: 1 });
    sh.position.set(0, 5.06, z);
    const b = addMesh(new THREE.SphereGeometry(0.09, 14, 10), "#fff0c0", { emi: 1 });
    b.position.set(0, 4.98, z);
    glow(0, 4.95, z + 0.1, 2.6, "255,190,110", 0.5);
    if (i < 5) light(i, 0, 4.6, z, 6.2, "#ffbf80", 1.35);
  }
  glow(0, 2.5, -23, 9, "255,170,100", 0.7);
  makeChar({
    ...CAST.dez,
    pos: [0.15, 0, -3.4],
    yaw: 0.1,
    q: 0.012,
    face: { smile: 0.5, open: 0.8, gaze: [0, 0.1] },
    pose: {
      hp: -0.1,
      la: [
        [0.3, -1, 0.1],
        [-0.35, -0.1, 0.9],
      ],
      ra: [
        [-0.5, -0.6, 0.05],
        [-0.6, 0.9, 0.1],
      ],
    },
  });
  bake({ ao: 0.9 });
  return render(camera(w, h, 50, [0.12, 1.55, 1.15], [0.0, 2.15, -6], 0.02), w, h, { focus: 4, blur: 0.35, keep: 0.25, bloom: 0.35 });
};

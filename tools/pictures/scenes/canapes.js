// There's an olive on the sad ones.
import { P, bake, box, camera, lamp, light, maker, paper, person, place, rcyl, render, sheet, steam, sub } from "../kit/stage.js";

const { PI, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.4, 0.65, 0.62], k: 0.72, s: 0.48, gnd: "#6a5a54", bg: "#3a4f4a" });
  box(9, 4, 0.12, 0, 2, -1.9, "#cfd6c6", { seg: 0.2 });
  // Only places where i + r is odd get a tile, so the wall shows through as the other colour of
  // the checker. A pitch of 0.49 by 0.32 leaves 0.02 between neighbouring places.
  for (let r = 0; r < 10; r++)
    for (let i = 0; i < 16; i++)
      if ((i + r) % 2) box(0.47, 0.3, 0.02, -4 + i * 0.49, 0.8 + r * 0.32, -1.83, "#9fc0b8", { r: 0.01, noocc: 1, seg: 1 });
  steam(-1.5, 1.5, -1.2, 1.1);
  steam(1.6, 1.6, -1.2, 0.9);
  // like a father
  person("dez", {
    pos: [0, 0, -0.62],
    yaw: 0,
    q: 0.0085,
    hq: 0.0065,
    top: { type: "shirt", c: "#f3ead9", open: 0, rib: 0, collar: "#fbf6ea", neck: "#f3ead9", apron: "#c9573a" },
    pants: "#33424c",
    face: { smile: 0.9, open: 0.5, brow: -0.9, gaze: [0, -0.5] },
    pose: {
      hp: 0.26,
      hr: 0.1,
      la: [
        [0.35, -0.85, 0.3],
        [-0.55, 0.25, 0.75],
      ],
      ra: [
        [-0.35, -0.85, 0.3],
        [0.55, 0.25, 0.75],
      ],
    },
  });
  // The hat is a tube, not a cup: the inner cylinder runs from -0.17 to 0.13 and the outer only
  // from -0.075 to 0.115, so both ends are open. The pleats use a whole number, 20, so the ripple
  // meets itself where atan2 jumps at the back.
  const pf = maker(place(0, 1.815, -0.59, 0, 0.26, 0.1));
  pf.A(
    (x, y, z) =>
      sub(rcyl([0, 0.02, 0], 0.135, 0.095, 0.01), rcyl([0, -0.02, 0], 0.125, 0.15, 0.01), 0.005)(x, y, z * 0.9) -
      0.004 * sin(Math.atan2(x, z) * 20),
    [-0.2, -0.12, -0.2],
    [0.2, 0.16, 0.2],
    0.009,
    "#fbf6ea",
  );
  // two hundred little things on bread; there's an olive on the sad ones
  box(3.4, 0.05, 1.75, 0, 0.86, 0.62, "#b9c2be", { r: 0.02, seg: 0.05, gloss: 0.4 });
  // This fixes which pieces are sad and how each is turned. Every piece takes two draws, mood
  // first and turn second, so an extra draw in the loop reshuffles the tray.
  P.seed(4);
  // F[0] smiles and F[1] frowns. Canvas y points down, so the arc from 0.45 to PI - 0.45 is the
  // lower part of a circle, and the one from PI + 0.5 to -0.5 the upper.
  const F = [0, 1].map((s) =>
    paper(128, 128, (g) => {
      g.strokeStyle = "#5b3423";
      g.lineWidth = 10;
      g.lineCap = "round";
      g.fillStyle = "#5b3423";
      for (const q of [-1, 1]) {
        g.beginPath();
        g.arc(64 + q * 24, 48, 9, 0, 7);
        g.fill();
      }
      g.beginPath();
      if (s) g.arc(64, 108, 26, PI + 0.5, -0.5);
      else g.arc(64, 66, 26, 0.45, PI - 0.45);
      g.stroke();
    }),
  );
  // Nine rows of seventeen make 153 pieces. Odd rows shift by 0.05, and the tray's top is at
  // 0.885, a hair under y.
  for (let r = 0; r < 9; r++)
    for (let i = 0; i < 17; i++) {
      const x = -1.48 + i * 0.185 + (r % 2) * 0.05,
        z = -0.05 + r * 0.172,
        sad = P.rnd() < 0.22,
        y = 0.886,
        k = maker(place(x, y, z, (P.rnd() - 0.5) * 0.3));
      // Bread fills 0.003 to 0.033 and the topping 0.033 to 0.051, which leaves the face at 0.0525
      // just clear of it.
      k.C(0.075, 0.072, 0.03, 0, 0.018, 0, "#c98d52", { n: 18, noocc: r % 2 });
      k.C(0.066, 0.066, 0.018, 0, 0.042, 0, ["#f6d77a", "#f3ead9", "#e9a08a"][(i + r) % 3], { n: 18, noocc: 1 });
      // The two rows farthest from the camera get no face. The clone matters because multiply()
      // changes the matrix it is called on, and k.M belongs to the maker.
      if (r > 1) sheet(F[sad ? 1 : 0], 0.1, 0.1, k.M.clone().multiply(place(0, 0.0525, 0.004, 0, -PI / 2 + 0.12)), { n: 1, nobake: 1 });
      // Olives don't depend on the row, so a sad piece at the back still shows one.
      if (sad) {
        k.E(0.033, 0.03, 0.033, 0, 0.078, -0.028, "#5d7a2e", { gloss: 0.7, noocc: 1, n: 16, m: 10 });
        k.C(0.011, 0.011, 0.004, 0, 0.108, -0.028, "#c9402e", { noocc: 1, n: 10 });
      }
    }
  light(0, 0, 2.5, 0.5, 4, "#ffe0b0", 0.9);
  bake();
  return render(camera(w, h, 33, [0.12, 1.85, 3.1], [0.02, 1.12, 0], -0.03), w, h, { focus: 2.9, blur: 0.4, keep: 0.22 });
};

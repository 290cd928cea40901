// Somebody asleep in front of nine hundred umbrellas.
import { ASLEEP, P, bake, box, camera, cup, lamp, lampshade, light, makeChar, place, render, umbrella } from "../kit/stage.js";

const { sin } = Math;

export default async (w, h) => {
  lamp({ L: [0.3, 0.6, 0.7], k: 0.42, s: 0.42, sky: "#7a8fa0", bg: "#1b2f36" });
  box(9, 0.1, 8, 0, -0.05, 0, "#6b4a38", { seg: 0.2 });
  box(9, 4, 0.1, 0, 2, -1.6, "#4a5a5a", { seg: 0.12 });
  P.seed(5);
  // nine hundred umbrellas
  const C = ["#2a2f33", "#33435a", "#7d3f5c", "#2f5660", "#5b3423", "#b8402e", "#3a3a3a", "#d9a548"];
  // Two rows of 27 have to pass for the nine hundred. Rail and umbrellas drop by the same 1.1 for
  // each row, so change both together or the handles leave the rail.
  for (let r = 0; r < 2; r++) {
    box(7, 0.05, 0.06, 0, 2.55 - r * 1.1, -1.42, "#8a5c45");
    for (let i = 0; i < 27; i++) {
      const x = -3 + i * 0.23 + P.rnd() * 0.05;
      // Five draws for each umbrella: two for place, two for turn and tilt, one for colour. The 8
      // has to match the length of C.
      umbrella(place(x, 1.63 - r * 1.1, -1.34 + P.rnd() * 0.08, P.rnd() * 6, 0, (P.rnd() - 0.5) * 0.12, 1), 1, C[Math.floor(P.rnd() * 8)]);
    }
  }
  box(4.2, 0.9, 0.7, 0, 0.45, 0.1, "#8a5c45", { seg: 0.1, r: 0.03 });
  // The top of the counter is at y 0.96, which is the height the lampshade and the cup are placed
  // at.
  box(4.4, 0.06, 0.85, 0, 0.93, 0.1, "#a9795a", { seg: 0.05, r: 0.02 });
  // somebody in your jumper
  const J = { type: "shirt", c: "#2f7d6a", thick: 0.02, neck: "#276a5a" };
  makeChar({
    pos: [0.0, 0, -0.42],
    yaw: 0,
    q: 0.008,
    hq: 0.0065,
    skin: "#c98a62",
    hair: { type: "curly", c: "#4a2a1c" },
    top: J,
    face: { ...ASLEEP, smile: 0.4 },
    pose: {
      hip: 0.72,
      lean: 0.26,
      hp: 1.05,
      hr: 0.42,
      hy: 0.5,
      la: [
        [0.5, -0.75, 0.75],
        [-0.95, -0.02, 0.25],
      ],
      ra: [
        [-0.5, -0.75, 0.75],
        [0.95, -0.02, 0.3],
      ],
    },
  });
  lampshade(place(0.72, 0.96, 0.1, 0, 0, 0, 1.25), 1.25, "#6ab08a", { emi: 0.8 });
  light(0, 0.55, 1.5, 0.45, 2.8, "#ffca80", 2.6);
  cup(place(-0.62, 0.96, 0.3, 0.5, 0, 0, 0.1), 0.1, "#efe3cb");
  bake();
  const src = render(camera(w, h, 25, [0.1, 1.85, 4.1], [0.06, 1.2, -0.3], 0.16), w, h, { focus: 4.2, blur: 0.5, keep: 0.2 });
  // seen from a drawer that isn't quite shut
  const g = src.getContext("2d");
  g.save();
  g.translate(w / 2, h / 2);
  g.rotate(-0.13);
  for (const q of [-1, 1]) {
    // The crack is open from y -275 to 255, in fixed pixels that don't follow w or h. Outwards
    // from each edge the gradient goes from clear to nearly opaque in 17.5 pixels and ends at 70;
    // beyond that canvas keeps the last colour, so the rest stays dark.
    const e = q < 0 ? -275 : 255;
    const gr = g.createLinearGradient(0, e, 0, e + q * 70);
    gr.addColorStop(0, "rgba(58,34,22,0)");
    gr.addColorStop(0.25, "rgba(52,30,20,.96)");
    gr.addColorStop(1, "#120c0a");
    g.fillStyle = gr;
    // Twice the picture's width, so that the turned bands still cover the corners.
    g.fillRect(-w, q < 0 ? -h * 1.2 : e, w * 2, q < 0 ? h * 1.2 + e : h * 1.2);
  }
  g.strokeStyle = "rgba(255,200,130,.35)";
  g.lineWidth = 4;
  // Each rim of light lies 17 pixels outside its edge, where the wood has just become opaque. The
  // sine makes it waver by 2 pixels.
  for (const y of [-292, 272]) {
    g.beginPath();
    g.moveTo(-w, y);
    for (let x = -w; x < w; x += 40) g.lineTo(x, y + sin(x * 0.03) * 2);
    g.stroke();
  }
  g.restore();
  return src;
};

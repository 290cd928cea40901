// Four people asleep on a carpet, a foot on the white head.
import { ASLEEP, bake, camera, envelope, lamp, lying, paper, place, render, sheet } from "../kit/stage.js";
import { soles } from "../parts/soles.js";

const { PI } = Math;

/**
 * Lays the carpet first, then the four sleepers, the loose feet and the envelope, all in one
 * shared scene, and bakes before rendering. The promise resolves to whatever render returns.
 */
export default async (w, h) => {
  lamp({ L: [-0.5, 0.75, 0.4], k: 0.78, s: 0.48, bg: "#27434a" });
  // the carpet of a living room with twins
  const t = paper(1200, 900, (g, a, b) => {
    g.fillStyle = "#8f4a4a";
    g.fillRect(0, 0, a, b);
    // Nine by seven tiles, with centres running from 70 to 1134 across and from 64 to 844 down, so
    // each diamond of half-width 46 stays inside the 1200 by 900 canvas.
    for (let i = 0; i < 9; i++)
      for (let j = 0; j < 7; j++) {
        const x = 70 + i * 133,
          y = 64 + j * 130;
        g.strokeStyle = "#d9a548";
        g.lineWidth = 9;
        g.beginPath();
        g.moveTo(x, y - 46);
        g.lineTo(x + 46, y);
        g.lineTo(x, y + 46);
        g.lineTo(x - 46, y);
        g.closePath();
        g.stroke();
        g.fillStyle = "#2f5660";
        g.beginPath();
        // An end angle of 7 is more than a full turn (about 6.28), which canvas draws as a
        // complete circle.
        g.arc(x, y, 17, 0, 7);
        g.fill();
      }
  });
  // 5.2 by 3.9 has the same 4:3 ratio as the canvas, so the diamonds aren't stretched. Change one
  // size and the other has to follow.
  sheet(t, 5.2, 3.9, place(0, 0, 0, 0.1, -PI / 2), { n: 60 });
  // Spreading makes a fresh object, so the shared ASLEEP keeps its own smile.
  const z = { ...ASLEEP, smile: 0.5 };
  const o = { q: 0.0085, hq: 0.0062 };
  // four people in a heap, a white head in the middle
  lying("ottilie", 0.16, 0.17, 0.98, -0.1, {
    ...o,
    face: { ...z, talk: 0.9 },
    pose: {
      hr: 0.12,
      la: [
        [0.8, -0.5, 0.2],
        [0.3, -0.4, 0.6],
      ],
      ra: [
        [-0.7, -0.6, 0.2],
        [0.5, -0.3, 0.7],
      ],
    },
  });
  lying("you", -1.3, 0.17, -0.62, -1.95, {
    ...o,
    face: { ...z, talk: 1.4 },
    pose: {
      hr: -0.25,
      la: [
        [0.6, -0.8, 0.3],
        [-0.4, -0.2, 0.8],
      ],
      ra: [
        [-0.9, -0.3, 0.1],
        [-0.6, 0.5, 0.3],
      ],
    },
  });
  // The twins differ in position, turn, colour and pose. The shoes and soles repeat the skin
  // colour, which makes the feet look bare. Since oo is spread last, a caller can override the
  // size, head or face set here.
  const tw = (x, y, zz, ry, c, oo) =>
    lying(
      {
        female: 1,
        skin: "#e0ab8a",
        hair: { type: "curly", c: "#a5622e" },
        top: { type: "shirt", c, neck: "#f3ead9", stripe: "#f3ead9" },
        pants: c,
        shoes: "#e0ab8a",
        sole: "#e0ab8a",
      },
      x,
      y,
      zz,
      ry,
      { ...o, scale: 0.56, head: 1.85, face: z, ...oo },
    );
  tw(1.3, 0.3, 0.25, 1.9, "#2f7f82", {
    pose: {
      hr: 0.3,
      la: [
        [0.9, 0.1, 0.2],
        [0.5, 0.8, 0.2],
      ],
    },
  });
  tw(-0.82, 0.42, 0.62, -0.75, "#d9a548", {
    pose: {
      hr: -0.2,
      ra: [
        [-0.9, 0.2, 0.1],
        [-0.2, 0.9, 0.2],
      ],
    },
  });
  // on it lies a foot, and on the foot there's a small comma of blue ink
  soles(place(0.17, 0.56, -0.62, 0.35, -PI / 2 + 0.55, -0.5, 0.37), 0.37, { comma: 1 });
  // The size stands twice in each of these calls, last in place and again as the second argument.
  // Keep the two equal.
  soles(place(0.6, 0.5, -0.52, 0.3, -PI / 2 + 0.6, -0.9, 0.34), 0.34);
  soles(place(-0.42, 0.42, -0.15, -0.3, -PI / 2 + 0.5, 0.9, 0.32), 0.32);
  soles(place(-0.62, 0.38, 0.1, -0.3, -PI / 2 + 0.5, 1.2, 0.32), 0.32);
  // an envelope, ironed by somebody sitting on it
  envelope(place(-0.95, 0.06, -1.05, 0.5, -PI / 2, 0, 0.17), 0.17, 2.4, 1.5, { c: "#f3e6cd", back: 1 });
  bake();
  // The camera looks down from 3.75, about 8 degrees off the vertical. Its target is 3.79 away, so
  // a focus of 3.35 sits roughly 0.44 above the carpet, up among the sleepers.
  return render(camera(w, h, 30, [0.05, 3.75, 0.35], [0.03, 0, -0.2], 0.06), w, h, { focus: 3.35, blur: 0.4, keep: 0.22 });
};

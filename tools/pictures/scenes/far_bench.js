// Thirty men at one end of the bench, the hero at the other.
import { CAST, P, SIT, bake, bowl, box, camera, cyl, huge, inmate, lamp, makeChar, maker, place, render } from "../kit/stage.js";

const { PI, cos, sin } = Math;

/**
 * Builds the hall, then a bench tipped about a pivot at (px, py). at() turns a position along the
 * bench into world x and y, and sit() turns that into a figure's position, so the people follow
 * the tilt. A second row stands behind, placed without either helper.
 */
export default async (w, h) => {
  lamp({ L: [-0.4, 0.7, 0.6], k: 0.62, s: 0.46, bg: "#3a4f55" });
  box(12, 0.1, 7, 0, -0.05, 0, "#8a8f86", { seg: 0.12 });
  box(12, 4, 0.15, 0, 2, -1.5, "#8fa09a", { seg: 0.12 });
  box(12, 1.2, 0.06, 0, 0.6, -1.42, "#6f8580", { seg: 0.2 });
  for (const x of [-2.1, 0.4, 2.9]) {
    P.pane(0.7, 0.55, x, 2.75, -1.4, "#f7c98a", { emi: 0.9 });
    // Five bars, 0.13 apart, stand 0.04 in front of each pane.
    for (let i = -2; i < 3; i++) cyl(0.018, 0.018, 0.6, x + i * 0.13, 2.75, -1.36, "#33424c", { noocc: 1 });
  }
  const ck = maker(place(-0.85, 2.55, -1.4, 0, 0, 0, 0.1));
  // Both discs are turned by PI / 2 to face the room. The case ends at z 0.25, the face at 0.3,
  // and the hands start just beyond, so nothing hides them.
  ck.C(2.2, 2.2, 0.5, 0, 0, 0, "#33424c", { rx: PI / 2 });
  ck.C(1.9, 1.9, 0.1, 0, 0, 0.25, "#f7efdd", { rx: PI / 2 });
  ck.B(0.16, 1.4, 0.05, 0, 0.55, 0.34, "#3a2a26", { noocc: 1 });
  ck.B(0.2, 1.0, 0.05, 0.4, -0.1, 0.34, "#3a2a26", { rz: 1.4, noocc: 1 });
  // his end goes up
  const a = -0.33,
    px = 0.5,
    py = 0.52,
    at = (x) => [px + (x - px) * cos(a), py + (x - px) * sin(a) * 1];
  const k = maker(place(px, py, 0, 0, 0, a));
  // Placed in the tilted frame, the board runs from -2.52 to 2.28 around the pivot, or -2.02 to
  // 2.78 in the x that at() takes. Seats must stay within that.
  k.B(4.8, 0.07, 0.42, -0.12, 0, 0, "#b98452", { r: 0.02, seg: 0.08 });
  box(0.12, 0.52, 0.4, px, 0.24, 0, "#8a5c45");
  box(0.5, 0.07, 0.44, px, 0.03, 0, "#8a5c45");
  const sit = (x) => {
    // 0.035 is half the board's thickness, and the 0.56 below it is the drop these seated figures
    // use. For x = -1.62, at() gives about (-1.51, 1.21), so the position ends at y 0.68.
    const [X, Y] = at(x);
    return [X, Y + 0.035 - 0.56, 0];
  };
  const p0 = sit(-1.62);
  // The spreads come first, here and in pose, so the keys after them win: this man keeps the rest
  // of SIT but gets legs of his own.
  makeChar({
    ...CAST.prisoner,
    pos: [p0[0], p0[1] - 0.02, 0.02],
    yaw: 0.2,
    q: 0.0095,
    hq: 0.007,
    face: { smile: -0.3, open: 0.95, brow: -0.9, gaze: [0.5, -0.15] },
    pose: {
      ...SIT,
      ll: [
        [0.12, -0.15, 1],
        [0.02, -1, 0.15],
      ],
      rl: [
        [-0.12, -0.15, 1],
        [-0.02, -1, 0.25],
      ],
      hy: 0.35,
      la: [
        [0.22, -1, 0.3],
        [-0.3, -0.1, 0.95],
      ],
      ra: [
        [-0.22, -1, 0.3],
        [0.3, -0.1, 0.95],
      ],
    },
  });
  // Measured from p0, so the bowl moves with the man.
  bowl(place(p0[0] + 0.08, p0[1] + 1.08 - 0.3, 0.42, 0, 0, 0, 0.1), 0.1, "#c9cfca", { fill: "#c98d45" });
  // thirty men at the other end, one next to the other
  for (let i = 0; i < 7; i++) {
    const q = sit(0.78 + i * 0.245);
    // Shared by the whole row; the alternating z offset keeps shoulders from lining up exactly.
    const o = {
      pos: [q[0], q[1], -0.0 + (i % 2) * 0.03],
      yaw: 0.16,
      q: 0.012,
      hq: 0.0085,
      face: { smile: -0.5, open: 0.5, brow: 0.5, gaze: [0.15, -0.1] },
      pose: {
        ...SIT,
        hy: 0.25,
        hp: 0.08,
        la: [
          [0.16, -1, 0.3],
          [-0.3, -0.1, 0.95],
        ],
        ra: [
          [-0.16, -1, 0.3],
          [0.3, -0.1, 0.95],
        ],
      },
    };
    // The last place goes to the huge figure, whose pos must come after the spread to replace the
    // shared one.
    if (i === 6) huge("lamb", { ...o, pos: [q[0] + 0.28, q[1] - 0.14, 0] });
    else inmate(i * 3 + 2, o);
  }
  // The standing row uses larger q and hq values than the seated figures in front.
  for (let i = 0; i < 8; i++)
    inmate(i * 5 + 4, {
      pos: [0.55 + i * 0.33, 0, -0.8 - (i % 2) * 0.12],
      yaw: 0.1,
      q: 0.018,
      hq: 0.012,
      face: { smile: -0.5, brow: 0.4, open: 0.5 },
      pose: { hy: 0.2 },
    });
  bake();
  return render(camera(w, h, 34, [0.0, 1.4, 5.7], [0.15, 1.12, 0], -0.02), w, h, { focus: 5.6, blur: 0.4, keep: 0.25 });
};

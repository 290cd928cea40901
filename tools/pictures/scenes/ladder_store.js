// Ladders up to the roof, and Juno.
import {
  K,
  P,
  THREE,
  U,
  addMesh,
  bake,
  box,
  camera,
  cone,
  cyl,
  dog,
  ell,
  glow,
  hand,
  lamp,
  light,
  maker,
  mix,
  paper,
  person,
  place,
  render,
  setc,
  sheet,
  smin,
} from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.2, 0.75, 0.6], k: 0.34, s: 0.42, sky: "#6f8a94", gnd: "#4a4048", bg: "#14222a" });
  U.fd.value = 0.05;
  U.fs.value = 6;
  setc("fog", "#3f4f55", 0.6);
  P.seed(3);
  box(9, 0.1, 30, 0, -0.05, -10, "#66706f", { seg: 0.3 });
  for (const s of [-1, 1]) box(0.2, 7, 30, s * 3.1, 3.4, -10, "#3f545a", { seg: 0.4 });
  box(9, 7, 0.2, 0, 3.4, -21, "#33474e", { seg: 0.6 });
  // Seven roof beams, each with a post at both walls, 3 apart in depth.
  for (let i = 0; i < 7; i++) {
    box(6.4, 0.16, 0.16, 0, 5.9, 1 - i * 3, "#2a3a40");
    for (const s of [-1, 1]) box(0.16, 6, 0.16, s * 2.95, 3, 1 - i * 3, "#2a3a40", { seg: 0.6 });
  }
  // other people's windows, other people's sofas: each has a number burnt into it
  let n = 0;
  // Builds one ladder in the frame M, so that rails, rungs, number and hand rag lean together.
  // With far set it leaves out the number plate and rag and makes coarser rails, because there are
  // many ladders and the distant ones show little.
  const lad = (x, z, ry, rz, h2, far) => {
    const M = place(x, 0.02, z, ry, -0.13, rz),
      k = maker(M);
    const c = mix("#c39a62", (n % 4) * 0.06);
    for (const q of [-1, 1]) k.B(0.05, h2, 0.035, q * 0.2, h2 / 2, 0, c, { r: 0.01, seg: far ? 0.8 : 0.25, noocc: far });
    // As many rungs as fit at 0.3 apart: a height of 2.9 gives 9, from 0.2 up to 2.6, below the
    // rail ends.
    const m = Math.floor(h2 / 0.3);
    // The quarter turn lays each rung across; its length of 0.4 equals the distance between the
    // rails.
    for (let i = 0; i < m; i++) k.C(0.016, 0.016, 0.4, 0, 0.2 + i * 0.3, 0, mix(c, 0.15), { rz: PI / 2, n: 8, noocc: 1, seg: 0.4 });
    if (!far) {
      // The number sits at depth 0.025, just in front of the wooden plate, whose face is at 0.016.
      // M is cloned because multiply() changes the matrix it is called on.
      sheet(
        paper(200, 130, (g) => {
          g.clearRect(0, 0, 200, 130);
          // The number follows from the count alone and lies between 7 and 406. The first ladder
          // gets 7, and the one with n = 5 gets 7 + 415 % 400 = 22.
          hand(g, String(7 + ((n * 83) % 400)), 100, 70, 112, "#4a2a18");
        }),
        0.2,
        0.13,
        M.clone().multiply(place(0, 1.47, 0.025)),
        { n: 1, nobake: 1 },
      );
      k.B(0.22, 0.14, 0.02, 0, 1.47, 0.006, c, { r: 0.006, noocc: 1 });
      k.A(
        smin(0.02, ell([0.2, 1.1, 0.06], [0.045, 0.06, 0.035]), cone([0.2, 1.15, 0.05], [0.2, 1.21, 0.03], 0.014, 0.022)),
        [0.1, 1, 0],
        [0.3, 1.28, 0.13],
        0.014,
        "#8a5a4a",
        { noocc: 1 },
      );
    }
    // Counts far ladders too, since both the wood tone and the number depend on n. Adding or
    // reordering calls to lad() renumbers the ones after them.
    n++;
  };
  // Thirty ladders along each wall, turned to face the aisle. Offsets repeat every three and
  // heights every four, so a row repeats only after twelve. The first ten, i 0 to 9, get full
  // detail.
  for (const s of [-1, 1])
    for (let i = 0; i < 30; i++) {
      const z = 1.9 - i * 0.52;
      lad(s * (2.62 - (i % 3) * 0.07), z, (-s * PI) / 2, 0, 2.9 + (i % 4) * 0.35, i > 9);
    }
  // Spare ladders stored lengthwise above the standing ones, in four layers on each side. They are
  // 4.2 long at a pitch of 4.6, which leaves 0.4 between them.
  for (const s of [-1, 1])
    for (let r = 0; r < 4; r++)
      for (let i = 0; i < 4; i++) {
        const y = 3.75 + r * 0.5;
        const k = maker(place(s * 2.72, y, -1.2 - i * 4.6, 0));
        for (const q of [-1, 1]) k.B(0.04, 0.05, 4.2, q * 0.06, q * 0.15, 0, "#b38d58", { r: 0.01, seg: 1, noocc: 1 });
        for (let j = 0; j < 13; j++) k.C(0.014, 0.014, 0.32, 0, 0, -2 + j * 0.32, "#9a7848", { n: 6, noocc: 1 });
      }
  // Juno's light: three, two, one... oh
  person("juno", {
    pos: [-0.35, 0, 0.35],
    yaw: PI - 0.15,
    q: 0.011,
    hq: 0.008,
    pose: {
      hp: -0.15,
      ra: [
        [-0.35, -0.55, -0.6],
        [-0.1, -0.2, -1],
      ],
      la: [
        [0.25, -1, 0.05],
        [0.05, -1, 0.15],
      ],
    },
  });
  dog(place(0.5, 0.42, -0.55, PI - 0.25, 0, 0, 0.3), 0.3, { q: 0.028, mouth: 0 });
  K.blob(smin(0.1, ell([0.55, 0.24, -0.32], [0.18, 0.2, 0.26])), [0.15, 0, -0.8], [0.95, 0.6, 0.1], 0.028, "#8a5a3a", { char: 1 });
  // Four hanging lamps, 4.4 apart. Cord, shade, bulb, halo and light are separate things that
  // share z, so they must be moved together.
  for (let i = 0; i < 4; i++) {
    const z = -1 - i * 4.4;
    cyl(0.012, 0.012, 1, 0, 5.6, z, "#1c2a2c", { noocc: 1 });
    // The last argument leaves the cylinder open at both ends, so the bulb shows from below.
    const sh = addMesh(new THREE.CylinderGeometry(0.08, 0.36, 0.22, 30, 2, true), "#2f6d70", { nobake: 1 });
    sh.position.set(0, 5.05, z);
    const b = addMesh(new THREE.SphereGeometry(0.1, 14, 10), "#fff0c0", { emi: 1 });
    b.position.set(0, 4.96, z);
    glow(0, 4.94, z + 0.1, 2.8, "255,190,110", 0.5);
    // These use light numbers 0 to 3, and Juno's own light takes 4. A fifth lamp here would claim
    // her number.
    light(i, 0, 4.5, z, 7, "#ffc890", 1.5);
  }
  light(4, -0.1, 2.6, 2.2, 4, "#ffd8a8", 1.0);
  bake({ ao: 0.9 });
  return render(camera(w, h, 48, [0.12, 1.6, 3.4], [0, 2.15, -4], 0.02), w, h, { focus: 3.6, blur: 0.3, keep: 0.3, bloom: 0.35 });
};

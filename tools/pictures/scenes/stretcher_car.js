// A patient made of flour.
import { K, P, SIT, THREE, addMesh, backseat, bake, camera, cone, huge, lamp, light, paper, person, render } from "../kit/stage.js";

const { PI } = Math;

export default async (w, h) => {
  lamp({ L: [-0.35, 0.6, 0.72], k: 0.7, s: 0.5, bg: "#a9c9cc" });
  backseat({
    view: () =>
      paper(800, 420, (g, a, b) => {
        // Canvas y grows downwards, so stop 0 is the top of the sky. The hill's path is left open
        // because fill closes it.
        const q = g.createLinearGradient(0, 0, 0, b);
        q.addColorStop(0, "#8fc0cc");
        q.addColorStop(1, "#f3e0b4");
        g.fillStyle = q;
        g.fillRect(0, 0, a, b);
        g.fillStyle = "#8fa37c";
        g.beginPath();
        g.moveTo(0, b);
        g.quadraticCurveTo(a * 0.4, b * 0.45, a, b * 0.8);
        g.lineTo(a, b);
        g.fill();
      }),
  });
  huge("rico", {
    pos: [0, -0.08, -0.2],
    girth: 0.84,
    face: { smile: -0.45, open: 0.95, brow: -1, gaze: [-0.15, -0.35] },
    pose: {
      ...SIT,
      hip: 0.52,
      hp: 0.2,
      hy: -0.12,
      la: [
        [0.3, -1, 0.3],
        [-0.35, -0.1, 0.95],
      ],
      ra: [
        [-0.3, -1, 0.3],
        [0.35, -0.1, 0.95],
      ],
    },
  });
  // he looks like somebody who has been dead since breakfast: it's flour
  const n = K.occ.length,
    c = person("you", {
      pos: [0, 0, 0],
      q: 0.008,
      hq: 0.006,
      skin: "#efe6da",
      hair: { c: "#1d1411" },
      top: { type: "shirt", c: "#dfe9ea", open: 0, collar: 0, neck: "#b9cfd0" },
      pants: "#dfe9ea",
      face: { open: -0.05, squint: 0.5, smile: -0.5, talk: 1.5, brow: -1.2, lip: "#b08a84" },
      pose: {
        hr: 0.1,
        hp: -0.25,
        ra: [
          [-0.75, 0.3, 0.65],
          [0.3, 0.85, 0.45],
        ],
        la: [
          [0.25, -1, 0.15],
          [0.3, -0.7, 0.5],
        ],
        ll: [
          [0.08, -1, 0.35],
          [0, -1, -0.3],
        ],
        rl: [
          [-0.08, -1, 0.2],
          [0, -1, -0.3],
        ],
      },
    });
  // Drops the occluders added while the figure was built upright at the origin, because it's about
  // to be laid down. It has to come before addOcc below, or the cone that stands for the lying
  // body would go too.
  K.occ.length = n;
  c.rotation.order = "YXZ";
  c.rotation.set(0, 0.18, -PI / 2 + 0.12);
  // In YXZ order the Z turn acts first: about 1.41 radians lays the upright body along x with the
  // head towards -x. The X turn then rolls it by 0.95 about roughly that line.
  c.rotation.set(-0.95, 0, PI / 2 - 0.16);
  c.position.set(0.9, 0.56, 0.5);
  // three.js otherwise waits until the next render, so code that reads matrixWorld before then
  // would find the old pose.
  c.updateMatrixWorld(true);
  K.addOcc(cone([-0.5, 0.78, 0.45], [0.9, 0.66, 0.45], 0.15, 0.1), [0.2, 0.75, 0.45], 1);
  // a cloud of flour
  P.seed(4);
  // Four draws per speck, one for size and three for place: x from -1 to -0.3, y from 1 to 1.5 and
  // z from 0.5 to 0.8, round the head end of the body.
  for (let i = 0; i < 40; i++) {
    const d = addMesh(new THREE.SphereGeometry(0.005 + P.rnd() * 0.01, 8, 6), "#ffffff", { emi: 0.9 });
    d.position.set(-0.65 + (P.rnd() - 0.5) * 0.7, 1.0 + P.rnd() * 0.5, 0.5 + P.rnd() * 0.3);
  }
  // Juno drives. Nobody wanted to know
  {
    const k = person("juno", { pos: [0.62, -0.25, 1.55], yaw: PI - 0.1, q: 0.009, hq: 0.0068, noleg: 1, pose: { hip: 0.7 } });
  }
  light(0, 0, 1.85, 1.1, 3, "#fff0d8", 0.9);
  bake();
  // Focus 2.4 stops short of the aim point at about 2.8, close to the patient in front.
  return render(camera(w, h, 41, [-0.2, 1.38, 2.75], [-0.06, 0.9, 0], 0.04), w, h, { focus: 2.4, blur: 0.35, keep: 0.28 });
};

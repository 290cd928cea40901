// A small hand on a large one, with glass in between.
import { K, S, THREE, baby, bake, box, camera, lamp, light, palm, paper, person, place, render } from "../kit/stage.js";
import { HAT } from "../parts/hat.js";
import { YOU } from "../parts/you.js";

const { PI } = Math;

/**
 * Builds the scene back to front along z: wall at -14, figure at -7.5, large palm at -0.5, glass
 * at 0.12, small palm at 0.42. Meshes and lights are all in place before bake(), and the rendered
 * picture is the return value.
 */
export default async (w, h) => {
  lamp({ L: [-0.4, 0.55, 0.75], k: 0.66, s: 0.46, bg: "#3a4f55" });
  box(30, 20, 0.4, 0, 2, -14, "#7d8f92", { seg: 0.8 });
  box(30, 3, 0.3, 0, -5, -13.6, "#5f7376");
  // behind the glass somebody in grey
  const c = person("prisoner", {
    pos: [-4.6, -15.2, -7.5],
    scale: 10,
    q: 0.012,
    hq: 0.0085,
    face: { smile: 0.35, open: 0.6, brow: -0.8, gaze: [0.35, -0.35] },
    pose: { hy: 0.35, hp: 0.15, hr: 0.1 },
  });
  palm(place(-0.25, -2.7, -0.5, 0.0, 0.06, 0.05, 2.55), 2.55, {
    skin: YOU,
    curl: 0.015,
    thumb: 0.05,
    spread: 0.1,
    sleeve: "#8d9a9c",
    cuff: "#a3b0b1",
    q: 0.017,
  });
  const g = new THREE.Mesh(new THREE.PlaneGeometry(20, 14), K.glassMat("#d9efe9", 1, 0.1));
  // The pane has to stay between the two palms' z values, or one hand ends up on the wrong side of
  // it.
  g.position.set(0, 0, 0.12);
  g.userData.clear = 1;
  g.renderOrder = 3;
  S.add(g);
  // Paints three slanted streaks of faint white. Each pair is a left offset and a width, and the
  // foot lies 350 px left of the top: [120, 90] runs from 310..400 at the top to -40..50 at the
  // bottom, so the canvas edge clips part of it.
  const rf = paper(900, 700, (q) => {
    q.fillStyle = "rgba(255,255,255,.2)";
    for (const [a, b] of [
      [120, 90],
      [250, 26],
      [640, 50],
    ]) {
      q.beginPath();
      q.moveTo(a + 190, 0);
      q.lineTo(a + b + 190, 0);
      q.lineTo(a + b - 160, 700);
      q.lineTo(a - 160, 700);
      q.fill();
    }
  });
  // A basic material ignores the lamps, so the streaks keep their brightness. With depthWrite off
  // the transparent plane can't hide anything drawn after it.
  const m = new THREE.Mesh(new THREE.PlaneGeometry(12, 9), new THREE.MeshBasicMaterial({ map: rf, transparent: true, depthWrite: false }));
  // Just 0.02 in front of the glass, so the two planes don't fight over the same depth.
  m.position.z = 0.14;
  m.userData.clear = 1;
  // One higher than the glass, so the streaks are drawn after it and blend on top.
  m.renderOrder = 4;
  S.add(m);
  // in the middle of his palm, on this side
  palm(place(0.75, -1.72, 0.42, PI - 0.0, -0.06, -0.62, 1.08), 1.08, {
    skin: "#cf9270",
    curl: 0.03,
    thumb: 0.08,
    spread: 0.12,
    slim: 1.2,
    sleeve: "#f4ead6",
    cuff: "#7d3f5c",
    flip: 0,
    q: 0.024,
  });
  const b = new THREE.Vector3();
  baby(place(3.55, -2.05, 1.1, -0.85, 0.1, -0.12, 1.7), 1.7, { mood: "calm", ...HAT });
  light(0, -3, 3, 5, 10, "#ffc27a", 0.8);
  bake();
  // Focus 13.2 is about the gap between the camera at z 13.6 and the small palm at 0.42.
  return render(camera(w, h, 29, [0.6, 0.2, 13.6], [0.45, -0.35, 0], 0.03), w, h, { focus: 13.2, blur: 1.5, keep: 0.1 });
};

// Bed 4, wrapped in film.
import { CAST, K, P, S, THREE, U, bake, box, camera, glassbox, lamp, maker, palm, place, rbox, render, setc, sub } from "../kit/stage.js";

const { abs, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.35, 0.7, 0.6], k: 0.42, key: "#e6ecee", sky: "#a9b2b4", s: 0.62, gnd: "#7d8284", r: 0.35, bg: "#a3abad" });
  U.fd.value = 0.02;
  U.fs.value = 12;
  setc("fog", "#a9b1b3", 0.9);
  // there's no colour in it
  box(60, 0.4, 50, 0, -2.9, -10, "#8f9698", { seg: 0.7 });
  const gr = ["#a5acae", "#959c9e", "#b3b9ba"];
  // Seeded right before the loop, since the heights come from P.rnd(). One more draw before or
  // within the loop would change the heights that follow.
  P.seed(6);
  for (let r = 0; r < 3; r++)
    for (let i = 0; i < 7; i++) {
      // The middle row is shifted by 1.4, so its blocks show between those in front.
      const x = -15 + i * 5.1 + (r % 2) * 1.4,
        z = -9 - r * 8,
        hh = 2 + P.rnd() * 3.6;
      box(3.6, 0.45, 3.4, x, -2.45, z, "#8a9092", { seg: 1 });
      // Half the height is added to -2.2, so a block stands on the same level whether it is 2 high
      // or 5.6.
      box(3.1, hh, 2.9, x, -2.2 + hh / 2, z, gr[(i + r) % 3], { r: 0.5, seg: 0.7 });
    }
  // the pallet
  for (let i = 0; i < 7; i++) box(0.85, 0.16, 5.6, -3.15 + i * 1.05, -2.05, 0, "#a9a69c", { seg: 0.3 });
  for (const z of [-2.2, 0, 2.2]) box(7.2, 0.4, 0.6, 0, -2.35, z, "#9c998f", { seg: 0.4 });
  const b = K.baked.length;
  const M = place(0, 0.06, 0, 0, -0.5, 0),
    bed = maker(M);
  bed.A(rbox([0, -0.7, -0.72], [2.4, 1.75, 0.26], 0.14), [-2.6, -2.6, -1.1], [2.6, 1.2, -0.3], 0.06, "#d9d6cc");
  bed.A(rbox([0, 0.1, -0.5], [0.95, 0.55, 0.16], 0.15), [-1.2, -0.6, -0.8], [1.2, 0.8, -0.2], 0.04, "#efece2");
  glassbox();
  // wrapped in film, like food
  const film = (x, y, z) =>
    rbox([0, 0.02, 0], [2.5, 2.3, 2.0], 0.5)(x, y, z) -
    0.07 * abs(sin(x * 1.7 + y * 2.6)) -
    0.05 * abs(sin(y * 3.7 - x * 1.2 + z)) -
    0.04 * abs(sin(z * 3 + y * 1.5));
  // The creases are only ever added outward, by 0.07 + 0.05 + 0.04 = 0.16 at most. The film thus
  // stays within 2.66, 2.48 and 2.16 of the middle, inside the box given here; deeper creases
  // would need a larger one.
  const g = K.nets(film, [-2.9, -2.6, -2.4], [2.9, 2.7, 2.4], 0.06);
  // Film is faint when seen head on and dense at a slant: the opacity runs from 0.13 to 0.63 at
  // the edge, a highlight adds up to 0.75, and 0.92 is the limit. The normal goes to the shader
  // unturned, which is right only while this mesh itself isn't rotated.
  const m = new THREE.Mesh(
    g,
    new THREE.ShaderMaterial({
      transparent: true,
      depthWrite: false,
      vertexShader: `varying vec3 n,w;void main(){vec4 p=modelMatrix*vec4(position,1.);w=p.xyz;n=normal;gl_Position=projectionMatrix*viewMatrix*p;}`,
      fragmentShader: `precision highp float;varying vec3 n,w;void main(){vec3 E=normalize(cameraPosition-w),N=normalize(n);float f=pow(1.-abs(dot(N,E)),2.),s=pow(max(dot(N,normalize(vec3(-.35,.6,.75))),0.),26.);gl_FragColor=vec4(vec3(.93,.96,.97),clamp(.13+f*.5+s*.75,0.,.92));}`,
    }),
  );
  m.userData.clear = 1;
  m.renderOrder = 12;
  S.add(m);
  // Two straps, each a box with a slightly smaller one taken out. The inner box is wider across,
  // 0.5 against 0.13, so it cuts right through and leaves a loop 0.08 thick.
  for (const q of [-1.1, 1.25])
    K.blob(
      sub(rbox([q, 0.02, 0], [0.13, 2.44, 2.14], 0.3), rbox([q, 0.02, 0], [0.5, 2.36, 2.06], 0.3), 0.02),
      [q - 0.3, -2.7, -2.4],
      [q + 0.3, 2.7, 2.4],
      0.06,
      "#5f6668",
      { char: 1 },
    );
  // a hand: it crackles
  palm(place(3.9, -2.3, 2.5, 0.55, -0.05, 0.62, 1.25), 1.25, {
    skin: CAST.bea.skin,
    curl: 0.12,
    thumb: 0.15,
    flip: 1,
    sleeve: "#4f9a72",
    cuff: "#5fae84",
  });
  bake();
  return render(camera(w, h, 30, [1.0, 1.5, 12.6], [0.15, -0.1, 0], -0.025), w, h, {
    focus: 11,
    blur: 0.9,
    keep: 0.12,
    grade: "contrast(1.08) saturate(.95) brightness(1.02)",
  });
};

// What every picture starts with: light, ground, paper prints. All tools come through here, so a scene needs one import.
import * as K from "./kit.js";
import { mix } from "./char.js";
import * as T from "./things.js";
export * from "./kit.js";
export * from "./char.js";
export * from "./things.js";
export * from "./home.js";
export * from "./cast.js";
export * from "./again.js";
export * as K from "./kit.js";
export * as P from "./props.js";
export * as T from "./things.js";
/**
 * The street props are exported only under P, so P.lamp is the street lamp while plain lamp is the
 * light setup below.
 */
const { U, THREE, S, box, glow, setc, sky, ell, rbox, smin, hex } = K;
const { place, maker, sheet, paper } = T;
const { sin, cos, PI, abs, max, min, hypot } = Math;

// light
const dir = (u, x, y, z) => U[u].value.set(x, y, z).normalize();
/**
 * Sets the light for a scene. K.reset runs first so that it cannot undo the values that follow.
 * Strengths fall back with ??, so a strength of 0 is kept, while an empty colour falls back to its
 * default.
 */
export function lamp(o = {}) {
  K.reset();
  // Only the direction counts, since dir normalises it: [1, 1, 1] and [2, 2, 2] light the scene
  // alike.
  dir("L", ...(o.L || [-0.5, 0.62, 0.6]));
  dir("R", ...(o.R || [0.6, 0.3, -0.6]));
  setc("key", o.key || "#ffc497", o.k ?? 0.74);
  setc("sky", o.sky || "#7f9fa6", o.s ?? 0.5);
  setc("gnd", o.gnd || "#7a5448", 0.42);
  setc("rim", "#ff8a4a", o.r ?? 1.1);
  setc("fog", o.fog || "#3a5359", 0.5);
  U.expo.value = o.e ?? 1.12;
  const b = o.bg || "#27434a";
  // The same colour at both stops makes an even backdrop.
  sky([
    [-0.3, b],
    [0.5, b],
  ]);
}
/**
 * y is the walking surface, as each board is 0.3 thick and centred 0.15 lower. The row is centred
 * on x = 0: nine boards of 0.9 have centres from -3.6 to 3.6, with gaps of 0.025 between them.
 */
export const planks = (y, c = "#a9795a", d = 0.9, n = 9, len = 12, seg = 0.25) => {
  for (let i = 0; i < n; i++) box(d - 0.025, 0.3, len, (i - (n - 1) / 2) * d, y - 0.15, 0, mix(c, (i % 3) * 0.045), { r: 0.03, seg });
};
/**
 * Each entry is [x, y, z, size, colour, strength]. The colour is a bare "r,g,b" string, not a hex
 * value, and a strength of 0 is respected.
 */
export const bokeh = (list) => {
  for (const [x, y, z, s, c, a] of list) glow(x, y, z, s, c || "255,180,100", a ?? 0.6);
};
// a soft cloud of steam above a cup
export const steam = (x, y, z, s = 1, n = 7) => {
  for (let i = 0; i < n; i++) {
    const t = i / n;
    // Puffs widen and fade as they climb. With n = 7 and s = 1 the first has size 0.5 and strength
    // 0.34, the last sits about 1.29 higher with size 1.14 and strength 0.12.
    glow(x + sin(i * 1.9) * 0.16 * s * (1 + t), y + t * 1.5 * s, z, (0.5 + t * 0.75) * s, "255,240,220", 0.34 * (1 - t * 0.75));
  }
};
// a glint on something that has been polished
export const star = (x, y, z, s) => {
  const c = document.createElement("canvas");
  c.width = c.height = 128;
  const g = c.getContext("2d");
  // Moving the origin to the centre lets the rotation at the end of each pass turn the second
  // spike across the first. The spikes reach 62 of the 64 pixels, so they fade out before the
  // canvas edge.
  g.translate(64, 64);
  for (let i = 0; i < 2; i++) {
    const q = g.createLinearGradient(-62, 0, 62, 0);
    q.addColorStop(0, "rgba(255,250,230,0)");
    q.addColorStop(0.5, "rgba(255,252,240,1)");
    q.addColorStop(1, "rgba(255,250,230,0)");
    g.fillStyle = q;
    g.beginPath();
    g.moveTo(-62, 0);
    g.quadraticCurveTo(0, -4, 62, 0);
    g.quadraticCurveTo(0, 4, -62, 0);
    g.fill();
    g.rotate(PI / 2);
  }
  const m = new THREE.Sprite(
    new THREE.SpriteMaterial({
      map: new THREE.CanvasTexture(c),
      depthWrite: false,
      depthTest: false,
      transparent: true,
      blending: THREE.AdditiveBlending,
    }),
  );
  m.scale.set(s, s, 1);
  m.position.set(x, y, z);
  m.renderOrder = 9;
  S.add(m);
};

// the mattress on which the baby is photographed from above
export function ward(o = {}) {
  // the baby lies on a mattress that stands behind it, so that the phone looks down on it
  box(6.6, 5.2, 0.5, 0.1, -0.3, -0.78, o.sheet || "#dfe3d8", { r: 0.2, seg: 0.035 });
  // The block sinks into the mattress, whose front is at z = -0.53, and stands out to -0.28, so no
  // gap can show between them.
  K.blob(rbox([0, 0.12, -0.5], [1.25, 0.72, 0.22], 0.2), [-1.5, -0.9, -0.9], [1.5, 1.1, 0], 0.045, "#f3ead8", { char: 1 });
}
export const blanket = (c, y = -1.0, o = {}) => {
  const k = hex(c),
    k2 = hex(o.c2 || mix(c, 0.14));
  const f = smin(0.16, rbox([0, y - 1.3, -0.28], [1.5, 1.3, 0.3], 0.25), ell([0, y - 0.45, 0.02], [0.62, 0.62, 0.34]));
  // Subtracting a small wave from the distance raises and lowers the surface by at most 0.012,
  // which gives folds without leaving the sampled box.
  K.blob((x, yy, z) => f(x, yy, z) - 0.012 * sin(x * 9 + yy * 2) * sin(yy * 5), [-1.9, y - 2.3, -0.75], [1.9, y + 0.45, 0.6], 0.04, c, {
    char: 1,
  });
};

// what happens to a finished picture
// an old photograph: faded, warm, with a fold
export function aged(src, o = {}) {
  const w = src.width,
    h = src.height,
    c = document.createElement("canvas");
  c.width = w;
  c.height = h;
  const g = c.getContext("2d");
  g.filter = o.filter || "sepia(.62) contrast(.88) brightness(1.1) saturate(.85)";
  g.drawImage(src, 0, 0);
  // The filter is meant for the copied picture alone; left on, it would also recolour the washes
  // and the fold.
  g.filter = "none";
  g.fillStyle = "rgba(255,220,170,.12)";
  g.fillRect(0, 0, w, h);
  // Clear in the middle, paler towards the corners. At 1000 by 750 the veil starts 315 pixels from
  // the centre and would be full at 720, so a corner at 625 gets about three quarters of it.
  const v = g.createRadialGradient(w / 2, h / 2, h * 0.42, w / 2, h / 2, w * 0.72);
  v.addColorStop(0, "rgba(255,235,200,0)");
  v.addColorStop(1, "rgba(250,225,180,.55)");
  g.fillStyle = v;
  g.fillRect(0, 0, w, h);
  // The fold is a share of the width, and 0 means none. A dark line runs 0.005 of the width to the
  // right of the light one, so the crease looks raised.
  if (o.fold) {
    g.strokeStyle = "rgba(255,246,225,.75)";
    g.lineWidth = w * 0.004;
    g.beginPath();
    g.moveTo(w * o.fold, 0);
    g.quadraticCurveTo(w * (o.fold + 0.008), h * 0.5, w * (o.fold - 0.004), h);
    g.stroke();
    g.strokeStyle = "rgba(90,55,35,.3)";
    g.lineWidth = w * 0.003;
    g.beginPath();
    g.moveTo(w * (o.fold + 0.005), 0);
    g.quadraticCurveTo(w * (o.fold + 0.013), h * 0.5, w * (o.fold + 0.001), h);
    g.stroke();
  }
  return c;
}
// a paper print of a picture with a white edge; w and h are the size of the image
export function print(src, w, h, M, o = {}) {
  const b = o.edge ?? 0.16,
    bb = o.foot ?? b;
  const k = maker(M);
  // A deeper foot shifts the card down by half the difference. With h = 1, edge 0.16 and foot 0.4,
  // the card is 1.56 high and centred at -0.12, leaving 0.16 above the image and 0.4 below. Its
  // face lies just behind the image plane.
  k.B(w + b * 2, h + b + bb, 0.03, 0, (b - bb) / 2, -0.022, o.c || "#fff6e6", { r: 0.012, seg: 0.12 });
  const g = new THREE.PlaneGeometry(w, h, 24, 24);
  return T.decal(K.tex(src), g, M, { tint: o.tint || "#c4bfb6" });
}
// torchlight: a bright circle, night around it. x, y and r are parts of the width
export function torch(src, x, y, r, o = {}) {
  const w = src.width,
    h = src.height,
    g = src.getContext("2d");
  // Multiplying can only darken, so the picture's detail survives inside the beam and the night
  // colour tints the rest.
  g.globalCompositeOperation = "multiply";
  // x and r scale with the width, y with the height. At width 1000 and r = 0.3 the inner colour is
  // even up to 75 pixels, and beyond 300 the outer colour holds.
  const q = g.createRadialGradient(w * x, h * y, w * r * 0.25, w * x, h * y, w * r);
  q.addColorStop(0, o.in || "#fff4dc");
  q.addColorStop(0.62, o.mid || "#e9c48c");
  q.addColorStop(0.84, "#4b4a48");
  q.addColorStop(1, o.out || "#14222a");
  g.fillStyle = q;
  g.fillRect(0, 0, w, h);
  // Restored because the context belongs to src, and later drawing on it would otherwise multiply
  // too.
  g.globalCompositeOperation = "source-over";
  return src;
}
/**
 * Redraws a 2D canvas as a pencil sketch on a new one: brightness is measured first, then each
 * pixel gets an outline from local contrast and hatching from darkness, both roughened by grain.
 */
export function drawn(src) {
  const w = src.width,
    h = src.height,
    c = document.createElement("canvas");
  c.width = w;
  c.height = h;
  const g = c.getContext("2d");
  const a = src.getContext("2d").getImageData(0, 0, w, h).data;
  const L = new Float32Array(w * h);
  for (let i = 0; i < w * h; i++) L[i] = (a[i * 4] * 0.35 + a[i * 4 + 1] * 0.5 + a[i * 4 + 2] * 0.15) / 255;
  const o = g.createImageData(w, h);
  // A repeatable hash from 0 to 1, so the same picture always gets the same grain.
  const nz = (x, y) => {
    const s = sin(x * 12.9898 + y * 78.233) * 43758.5453;
    return s - Math.floor(s);
  };
  // The comparisons reach three pixels each way, so a border of that width is skipped and stays
  // transparent.
  for (let y = 3; y < h - 3; y++)
    for (let x = 3; x < w - 3; x++) {
      const i = y * w + x;
      const gx = L[i + 3] - L[i - 3] + L[i + 3 + w] - L[i - 3 + w] + L[i + 3 - w] - L[i - 3 - w],
        gy = L[i + 3 * w] - L[i - 3 * w] + L[i + 3 * w + 1] - L[i - 3 * w + 1] + L[i + 3 * w - 1] - L[i - 3 * w - 1];
      // Summed contrast below about 0.053 vanishes, which keeps soft shading free of outlines; a
      // full black to white step is capped at 1.
      let e = min(1, max(0, hypot(gx, gy) * 1.9 - 0.1));
      const wob = sin(y * 0.021 + x * 0.013) * 3,
        u = (x + y + wob) * 0.5,
        v = (x - y * 1.1 + wob) * 0.5;
      // Triangle wave: 0 on a stroke's centre line, 1 midway between two strokes. The outer abs
      // handles negative q, which v produces.
      const st = (q, p) => {
        const f = abs((q / p) % 1);
        return abs(f < 0.5 ? f : 1 - f) * 2;
      };
      const d = 1 - L[i];
      let t = 0;
      // Hatching builds up in layers: one direction above darkness 0.28, crossing strokes above
      // 0.55, and a flat tone above 0.8 that fills the gaps. At 0.6 the first layer is at full
      // weight and the second only at 0.15.
      if (d > 0.28) t += max(0, 0.9 - st(u, 5.2) * 1.25) * min(1, (d - 0.28) * 3.2);
      if (d > 0.55) t += max(0, 0.9 - st(v, 5.2) * 1.25) * min(1, (d - 0.55) * 3);
      if (d > 0.8) t += 0.25;
      // Halving the coordinates makes grain in blocks of two by two pixels, with a factor between
      // 0.72 and 1.22.
      const gr = 0.72 + 0.5 * nz(x >> 1, y >> 1);
      const k = min(1, (e * 0.95 + t * 0.62) * gr);
      // k blends from paper (250, 240, 220) at 0 to pencil (36, 34, 42) at 1.
      o.data[i * 4] = 250 - k * 214;
      o.data[i * 4 + 1] = 240 - k * 206;
      o.data[i * 4 + 2] = 220 - k * 178;
      o.data[i * 4 + 3] = 255;
    }
  g.putImageData(o, 0, 0);
  return c;
}

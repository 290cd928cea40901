// Who looks how, and how they stand about. People are in metres.
import * as K from "./kit.js";
import { makeChar, mix } from "./char.js";
const { THREE, S, addMesh, hex } = K;
const { PI } = Math;
const W = "#ece8e0";
/**
 * Entries are options for makeChar, spread in by person. Colours have to be six-digit hex strings,
 * because mix cuts them at fixed places. A key left out means makeChar's default or no such item:
 * without browc, for one, the brows take the hair colour darkened by 15%.
 */
export const CAST = {
  you: {
    skin: "#b97e58",
    hair: { type: "fade", c: "#1d1411" },
    top: { type: "coat", c: "#c9603c", open: 0.04, inner: "#f0e2c8", hem: 0.66, collar: "#b5522f", neck: "#e8d8ba" },
    pants: "#33424c",
    shoes: "#6b4435",
    sole: "#2b1f1a",
  },
  prisoner: {
    skin: "#b97e58",
    hair: { type: "fade", c: "#1d1411" },
    top: { type: "shirt", c: "#8d9a9c", collar: "#a3b0b1" },
    pants: "#7d8a8d",
    shoes: "#3a4548",
  },
  wren: {
    female: 1,
    skin: "#d2a07c",
    hair: { type: "bob", c: "#2a1a17" },
    top: { type: "jacket", c: "#8f9b9d", open: 0.03, inner: "#f3ead9", rib: "#7f8b8e", neck: "#a5afb0" },
    pants: "#33424c",
    shoes: "#3a4548",
  },
  clerk: {
    female: 1,
    skin: "#d2a07c",
    hair: { type: "bun", c: "#2a1a17" },
    glasses: "#2a2422",
    top: { type: "shirt", c: "#77888d", thick: 0.014, collar: "#f0e6d4" },
    pants: "#33424c",
  },
  pim: {
    female: 1,
    skin: "#e2b090",
    hair: { type: "bun", c: W },
    browc: "#b8aea0",
    glasses: "#5b4a44",
    top: { type: "shirt", c: "#7d3f5c", apron: "#f3e8d0", collar: "#8d4f6c" },
    pants: "#5d6d70",
    skirt: "#7d3f5c",
    shoes: "#8a5c45",
  },
  bea: {
    female: 1,
    skin: "#7c4a33",
    hair: { type: "afro", c: "#17100d" },
    top: { type: "tee", c: "#4f9a72", neck: "#3f825e" },
    pants: "#4f9a72",
    shoes: "#f2e7d6",
  },
  dez: {
    skin: "#b87850",
    hair: { type: "curly", c: "#1c120e" },
    tache2: "#1c120e",
    top: { type: "jacket", c: "#b8402e", open: 0.03, inner: "#f0e2c8", rib: "#efe0c6", neck: "#efe0c6" },
    pants: "#b8402e",
    shoes: "#f2e7d6",
  },
  rico: {
    skin: "#9c6546",
    hair: { type: "short", c: "#1a120f" },
    beard: "#1a120f",
    top: { type: "jacket", c: "#2b2622", open: 0.05, inner: "#8b8f86", rib: "#1d1a18", gloss: 0.35, neck: "#6f736c" },
    pants: "#3d4b52",
    shoes: "#3b2b22",
    sole: "#231a15",
  },
  razor: {
    skin: "#e2b595",
    hair: { type: "quiff", c: W },
    browc: "#cfc6b8",
    glasses: "#3a3230",
    top: { type: "vest", c: "#2f4449", sleeve: "#f3ead9", open: 0.035, inner: "#f3ead9", collar: "#f6eedd" },
    pants: "#3a4548",
    shoes: "#1d1a18",
  },
  quill: {
    female: 1,
    skin: "#b98055",
    hair: { type: "long", c: "#17100d" },
    cap: "#2c4a63",
    top: { type: "shirt", c: "#33587a", collar: "#6d93ad", tie: "#1d2c3a" },
    pants: "#2c4a63",
    shoes: "#1d1a18",
  },
  swann: {
    skin: "#e6b998",
    hair: { type: "short", c: "#b9bdbd" },
    browc: "#8f9494",
    top: { type: "suit", c: "#66747a", open: 0.03, inner: "#f3ead9", collar: "#59676d", tie: "#7d3f5c" },
    pants: "#59676d",
    shoes: "#7a4527",
    sole: "#2b1a12",
  },
  juno: {
    female: 1,
    skin: "#e0a07c",
    hair: { type: "mohawk", c: "#e0702c" },
    top: { type: "tee", c: "#e8dcc4", apron: "#2f6675" },
    pants: "#2f6675",
    shoes: "#8a5c45",
  },
  ottilie: {
    female: 1,
    skin: "#e3b496",
    hair: { type: "bob", c: "#f1eee8" },
    browc: "#c9c2b6",
    top: { type: "suit", c: "#f3efe6", open: 0.03, inner: "#d9e2e0", collar: "#fbf8f0" },
    pants: "#ece6da",
    shoes: "#f3efe6",
  },
  gerald: {
    skin: "#e0ab8a",
    hair: { type: "short", c: "#8a5c3a" },
    glasses: "#3a3230",
    top: { type: "suit", c: "#8a7458", open: 0.025, inner: "#f3ead9", collar: "#7a6449", tie: "#2f7f82" },
    pants: "#6b5a45",
    shoes: "#3b2b22",
  },
  holt: {
    female: 1,
    skin: "#e6bb9e",
    hair: { type: "plait", c: "#7a3527" },
    top: { type: "shirt", c: "#4f6f4f", collar: "#c9d0a8", tie: "#2b3b2b" },
    pants: "#3d553f",
    shoes: "#1d1a18",
  },
  mo: {
    female: 1,
    skin: "#8a5537",
    hair: { type: "bob", c: W },
    top: { type: "shirt", c: "#f3ead9", apron: "#fbf6ea", collar: "#fbf6ea" },
    pants: "#5d6d70",
    shoes: "#3a4548",
  },
  rivir: {
    female: 1,
    skin: "#e6b08e",
    hair: { type: "bob", c: "#b8452c" },
    earring: 1,
    top: { type: "shirt", c: "#2a8068", collar: "#236b57" },
    pants: "#33424c",
    shoes: "#f2e7d6",
  },
  fenn: {
    female: 1,
    skin: "#b98055",
    hair: { type: "short", c: "#b9b4aa" },
    cap: "#5f6f42",
    top: { type: "coat", c: "#6b7a4a", collar: "#7d8a5a" },
    pants: "#5d6a42",
    shoes: "#3b2b22",
  },
  lamb: {
    skin: "#d9a380",
    hair: { type: "bald", c: "#6b4a34" },
    browc: "#5b3a26",
    top: { type: "shirt", c: "#8d9a9c", collar: "#a3b0b1" },
    pants: "#7d8a8d",
    shoes: "#3a4548",
  },
  toby: {
    skin: "#c98f6c",
    hair: { type: "sides", c: "#d9d4ca" },
    browc: "#c9c2b6",
    tache2: "#d9d4ca",
    cap: "#5b5a4e",
    top: { type: "coat", c: "#6b7a72", open: 0.03, inner: "#c9a87a", collar: "#5d6b64", hem: 0.66 },
    pants: "#4f4a44",
    shoes: "#3b2b22",
  },
  tully: {
    skin: "#dca283",
    hair: { type: "sides", c: W },
    beard: "#ece8e0",
    top: { type: "shirt", c: "#8d9a9c", collar: "#a3b0b1" },
    pants: "#7d8a8d",
    shoes: "#3a4548",
  },
};
// sitting, holding something in both arms, cheering, hands folded
export const SIT = {
  hip: 0.55,
  ll: [
    [0.12, -0.1, 1],
    [0.02, -1, 0.06],
  ],
  rl: [
    [-0.12, -0.1, 1],
    [-0.02, -1, 0.06],
  ],
};
/**
 * Each arm is two directions, upper arm then forearm. makeChar normalises them, so only their
 * ratio counts; z is forward and la is the plus x side. Arm poses set la and ra, leg poses hip, ll
 * and rl, so one of each can be spread into a single pose.
 */
export const HOLD = {
  la: [
    [0.22, -1, 0.25],
    [-0.12, -0.12, 0.95],
  ],
  ra: [
    [-0.22, -1, 0.25],
    [0.12, -0.12, 0.95],
  ],
};
// on the floor, legs stretched out
export const FLOOR = {
  hip: 0.17,
  ll: [
    [0.12, 0.05, 1],
    [0.06, -0.06, 1],
  ],
  rl: [
    [-0.12, 0.05, 1],
    [-0.06, -0.06, 1],
  ],
};
export const CHEER = {
  la: [
    [0.75, 0.25, 0.1],
    [0.15, 1, 0.15],
  ],
  ra: [
    [-0.75, 0.25, 0.1],
    [-0.15, 1, 0.15],
  ],
};
/**
 * The inward 0.6 brings the hands together: from a shoulder at x 0.16 the elbow lands at 0.214,
 * the wrist at 0.082 and the tip of the hand about 0.02 from the middle.
 */
export const FOLD = {
  la: [
    [0.22, -1, 0.2],
    [-0.6, -0.45, 0.7],
  ],
  ra: [
    [-0.22, -1, 0.2],
    [0.6, -0.45, 0.7],
  ],
};
export const ASLEEP = { open: -0.3, squint: 0.9, smile: 0.25 };
// person('dez',{pos,yaw,pose,face,…}); q says how fine the mesh is
export function person(name, o = {}) {
  const b = CAST[name] || name;
  // Later spreads win: the call beats the cast entry, which beats the mesh sizes. top and hair are
  // merged one level deeper, since a plain spread would swap the whole object; a call that only
  // changes bea's top colour still gets a tee with her neck colour.
  return makeChar({ q: 0.011, hq: 0.0075, ...b, ...o, top: { ...b.top, ...o.top }, hair: { ...b.hair, ...o.hair } });
}
// people in the background: every number gives another one
const SKINS = ["#e2b090", "#b98055", "#7c4a33", "#d2a07c", "#9c6546", "#e6bb9e"],
  HAIRS = ["#1d1411", "#5b3a26", "#b98a4e", "#8a8f8f", "#7a3527", "#2a1a17", "#ece8e0"],
  TOPS = ["#2f7f82", "#d9a548", "#7d3f5c", "#c9573a", "#5d8a63", "#77888d", "#4f6f8a", "#e6d3b4"];
export function extra(n, o = {}) {
  // n must be a whole number from 0 up, as it turns into array indexes. n >> 2 adds a slow drift:
  // with k 3 on six skins, n * 3 alone would only hit 0 and 3. For n = 6 the skin is (18 + 1) % 6
  // = 1, and 42 % 5 = 2 makes him male.
  const f = (n * 7) % 5 < 2,
    m = (a, k) => a[(n * k + (n >> 2)) % a.length];
  const c = m(TOPS, 5);
  // No random numbers here, so the same n gives the same person in each run. o is spread flat and
  // last: unlike in person, a top or hair given there replaces the whole object.
  return makeChar({
    q: 0.018,
    hq: 0.0125,
    female: f,
    skin: m(SKINS, 3),
    hair: { type: f ? ["bob", "long", "bun", "curly"][n % 4] : ["short", "quiff", "curly", "sides", "fade"][n % 5], c: m(HAIRS, 4) },
    beard: !f && n % 4 === 1 ? m(HAIRS, 4) : 0,
    beanie: n % 7 === 3 ? m(TOPS, 2) : 0,
    glasses: n % 6 === 2 ? "#2a2422" : 0,
    top: { type: "jacket", c, open: n % 3 ? 0 : 0.03, inner: "#efe0c6", neck: mix(c, 0.2) },
    pants: ["#33424c", "#5d6d70", "#6b5a45", "#3d4b52"][n % 4],
    shoes: ["#3b2b22", "#f2e7d6", "#6b4435"][n % 3],
    ...o,
  });
}
// a flat thing on somebody's chest or back: a number, a badge. Follows the body
export function badge(ch, m, x, y, z) {
  // The position is in the character's own space and knows nothing of the pose, which is baked
  // into the meshes. On somebody sitting with hip 0.55 the chest is 0.35 lower, so y has to drop
  // by as much.
  ch.add(m);
  m.position.set(x, y, z);
  return m;
}
// Rico, Lamb: as wide as a door
export function huge(name, o = {}) {
  const c = person(name, { q: 0.0125, hq: 0.008, head: 1.1, ...o }),
    s = o.girth || 1;
  // This replaces the uniform scale makeChar set from o.scale, so girth is what sizes him: 1.1
  // gives 1.705 in width and 1.364 in height.
  c.scale.set(1.55 * s, 1.24 * s, 1.5 * s);
  return c;
}
// the men of B Wing
export const inmate = (n, o = {}) =>
  extra(n, {
    beanie: 0,
    top: { type: "shirt", c: "#8d9a9c", collar: "#a3b0b1" },
    pants: "#7d8a8d",
    shoes: "#3a4548",
    female: 0,
    hair: { type: ["short", "quiff", "curly", "sides", "fade", "bald"][n % 6], c: HAIRS[(n * 4) % 7] },
    ...o,
  });
// somebody who lies down: on the back, head away from the camera, turned by ry; y is the height of the back
export function lying(name, x, y, z, ry, o = {}) {
  const { rz = 0, s = 1, ...r } = o,
    before = K.occ.length,
    c = typeof name === "number" ? extra(name, { ...r, pos: [0, 0, 0] }) : person(name, { ...r, pos: [0, 0, 0] });
  // makeChar has just added an occluder for an upright body; cutting the list back to its old
  // length drops it before the lying one goes in.
  K.occ.length = before;
  // In YXZ order the body is tipped onto its back first and then turned by ry about the vertical.
  // In the default XYZ order ry would roll it about its own long axis. Any yaw from makeChar is
  // overwritten.
  c.rotation.order = "YXZ";
  c.rotation.set(-PI / 2, ry, rz);
  c.position.set(x, y, z);
  // No frame has been drawn since the move, so matrixWorld must be refreshed before the two points
  // below go through it.
  c.updateMatrixWorld(true);
  const a = new THREE.Vector3(0, 1.35, 0).applyMatrix4(c.matrixWorld),
    b = new THREE.Vector3(0, 0.1, 0).applyMatrix4(c.matrixWorld);
  const k = c.scale.x;
  // The end points sit at shoulder and ankle height. Unscaled, half the cone's length is 0.625 and
  // its thick end adds 0.15, so a ball of 0.85 about the midpoint holds it; k keeps that true for
  // scaled figures.
  K.addOcc(K.cone([a.x, a.y, a.z], [b.x, b.y, b.z], 0.15 * k, 0.08 * k), [(a.x + b.x) / 2, (a.y + b.y) / 2, (a.z + b.z) / 2], 0.85 * k);
  return c;
}

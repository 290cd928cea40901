// Things that people have at home. Small things: one unit is ten centimetres. Furniture (from the cot on): metres.
import * as K from "./kit.js";
import { mix } from "./char.js";
import * as T from "./things.js";
const { THREE, addMesh, hex, cone, ell, rbox, smin, torus, uni, inter, sub, off, S } = K;
const { place, maker, paper, sheet, hand, rcyl, rev, decal, SKIN } = T;
const { sin, cos, abs, min, max, hypot, PI, atan2, sqrt } = Math;
/**
 * Plain linear blend of two three-part arrays, used for points and for colours alike. t is not
 * clamped, so a value outside 0 to 1 runs past the ends.
 */
const lp = (a, b, t) => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, a[2] + (b[2] - a[2]) * t];

// a hand: wrist at the origin, fingers towards +y, palm towards +z, thumb towards +x; flip makes the other one
// curl: [index … little] 0 flat to 1 fist; thumb: 0 out to 1 across the palm; ring, nails and sleeve have colours
export function palm(M, s, o = {}) {
  // The whole hand is built as the unflipped one; q is 1 or -1 and mirrors x at the last moment.
  // Whatever is placed outside the field F below has to multiply its x by q itself, or it lands on
  // the wrong side when flip is set.
  const k = maker(M, s),
    q = o.flip ? -1 : 1,
    skin = o.skin || SKIN,
    old = o.old || 0;
  const c = o.curl || [0.08, 0.06, 0.08, 0.12],
    sp = o.spread ?? 0.07,
    X = [0.31, 0.105, -0.1, -0.295],
    Y = [0.84, 0.88, 0.85, 0.76],
    L = [0.66, 0.76, 0.7, 0.54];
  const P = [],
    tips = [],
    knu = [];
  const fr = o.slim || 1;
  for (let i = 0; i < 4; i++) {
    let p = [X[i], Y[i], 0],
      a = 0;
    // curl may be one number for all four fingers or an array with one value per finger.
    const cc = Array.isArray(c) ? c[i] : c;
    // Fans the fingers out around the middle of the hand: with the default 0.07 the sideways
    // factor runs 0.105, 0.035, -0.035, -0.105 from index to little finger.
    const dx = sp * (1.5 - i);
    for (let j = 0; j < 3; j++) {
      // The bend adds up from joint to joint, so each bone starts at the angle of the one before
      // it. At curl 1 the angles are 1.25, 2.85 and 3.9 radians, which brings the fingertip back
      // towards the palm; at 0 the finger stays straight.
      a += cc * [1.25, 1.6, 1.05][j];
      const l = L[i] * [0.45, 0.31, 0.26][j],
        n = [p[0] + dx * l * 2, p[1] + cos(a) * l, p[2] + sin(a) * l];
      // The end radius of one bone equals the start radius of the next (0.108 to 0.1, then 0.1 to
      // 0.092), so the finger tapers without a step at its joints.
      P.push(cone(p, n, (0.108 - j * 0.008) * fr, (0.1 - j * 0.008) * fr));
      // old thickens the two joints within each finger; j = 0 is left out because the finger root
      // is already sunk in the palm.
      if (old && j) knu.push(ell(p, [0.108 * fr, 0.1 * fr, 0.108 * fr]));
      p = n;
    }
    // Keeps the end point, the summed angle and the radius of each fingertip. The red tint and the
    // nails both read them, so they follow the curl without extra work.
    tips.push([p, a, 0.083 * fr]);
  }
  // The thumb root t0 stays fixed while its two other joints slide between an outstretched pose
  // and one across the palm.
  const t = o.thumb ?? 0.15,
    m = (a, b) => lp(a, b, t),
    t0 = [0.27, 0.22, 0.06],
    t1 = m([0.62, 0.56, 0.1], [0.4, 0.6, 0.3]),
    t2 = m([0.8, 0.95, 0.12], [0.02, 0.86, 0.42]);
  P.push(cone(t0, t1, 0.15, 0.125), cone(t1, t2, 0.122, 0.095));
  // Palm, ball of the thumb and forearm melt together with a wide blend of 0.14. The fingers join
  // later with only 0.035, since a wide blend there would fill the gaps between them like webbing.
  const body = smin(
    0.14,
    rbox([0, 0.46, 0], [0.39, 0.42, 0.15], 0.14),
    ell([0.2, 0.3, 0.08], [0.2, 0.3, 0.14]),
    cone([0, 0.1, 0], [0, -1.7, -0.06], 0.25, 0.33),
  );
  const f = smin(0.035, body, ...P, ...knu),
    F = (x, y, z) => f(x * q, y, z);
  const sk = hex(skin),
    red = hex(mix(skin, 0.5, "#d2604a"));
  k.A(F, [-1.05, o.sleeve ? -1.0 : -1.9, -0.5], [1.05, 1.85, 1.15], o.q || 0.024, skin, {
    // Reddens the skin around the fingertips. b is 1 at a tip and falls to about 0.37 at a
    // distance of 0.17, and the tint reaches at most 40 percent. Taking the largest value instead
    // of the sum keeps tips that lie close together from turning redder than one alone. x * q is
    // needed because tips holds unflipped points.
    cf: (x, y, z) => {
      let b = 0;
      for (const [p] of tips) b = max(b, Math.exp(-((x * q - p[0]) ** 2 + (y - p[1]) ** 2 + (z - p[2]) ** 2) / 0.03));
      return lp(sk, red, b * 0.4);
    },
  });
  // Only 0 leaves the nails off. A colour replaces the default, which is derived from the skin so
  // that it suits any tone.
  if (o.nails !== 0) {
    const nc = o.nails || mix(skin, 0.45, "#ffe6d8");
    const nail = (p, a, r, side = 0) => {
      const g = new THREE.SphereGeometry(1, 16, 10);
      g.scale(0.058, 0.078, 0.022);
      if (side) {
        g.rotateY(side);
      }
      // Turns the flat ellipsoid by the full angle of the finger before it is moved; the other way
      // round it would swing about the wrist instead of its own centre.
      g.rotateX(a);
      g.translate(
        q * (p[0] + (side ? sin(side) * -r * 0.86 : 0)),
        p[1] + (side ? 0 : sin(a) * r * 0.0 + cos(a) * 0.01),
        p[2] + (side ? -cos(side) * r * 0.86 : 0) + (side ? 0 : 0),
      );
      // Pushes the nail out to the back of the finger. The finger points along (cos a, sin a) in y
      // and z, so its back faces (sin a, -cos a): a straight finger gets its nail at about -0.07
      // in z, away from the palm.
      if (!side) g.translate(0, sin(a) * r * 0.84, -cos(a) * r * 0.84);
      k.G(g, nc, { gloss: 0.25 });
    };
    for (const [p, a, r] of tips) nail(p, a, r);
  }
  // Works out the first bone of the chosen finger again, at 24 percent of the finger length. That
  // bone covers 45 percent, so the ring sits near its middle. The factor 1.25 and the spread must
  // stay equal to those in the finger loop, or the ring floats beside the finger.
  if (o.ring) {
    const i = o.rf ?? 2,
      cc = Array.isArray(c) ? c[i] : c,
      a = cc * 1.25,
      l = L[i] * 0.24,
      p = [X[i] + sp * (1.5 - i) * l * 2, Y[i] + cos(a) * l, sin(a) * l];
    const g = new THREE.TorusGeometry(0.112 * fr, 0.026, 10, 30);
    g.rotateX(PI / 2 + a);
    g.translate(q * p[0], p[1], p[2]);
    k.G(g, "#e0b04e", { gloss: 0.8 });
    // ring 1 gives a plain band; a colour there adds a stone of that colour on the back of the
    // finger.
    if (o.ring !== 1) {
      k.E(0.1, 0.12, 0.075, q * p[0], p[1] + sin(a) * 0.12, p[2] - cos(a) * 0.14, o.ring, { gloss: 1.2, noocc: 1, n: 8, m: 6, rx: a });
    }
  }
  // The sleeve is hollow only at its upper end, just deep enough for the wrist to go in; further
  // down it is solid. It is centred on x = 0, so it needs no mirroring for the flipped hand.
  if (o.sleeve) {
    k.A(
      (x, y, z) =>
        sub(cone([0, -0.55, -0.02], [0, -2.4, -0.08], 0.4, 0.5), cone([0, -0.2, 0], [0, -0.75, -0.02], 0.3, 0.33), 0.04)(x, y, z),
      [-0.62, -2.2, -0.65],
      [0.62, -0.1, 0.55],
      0.034,
      o.sleeve,
    );
    // A cuff appears only together with a sleeve. The max() keeps the slice of the cone between y
    // -0.78 and -0.42, and the second cone bores it out for the wrist.
    if (o.cuff)
      k.A(
        (x, y, z) =>
          sub(
            inter(cone([0, -0.36, -0.02], [0, -0.7, -0.03], 0.375, 0.39), (X, Y, Z) => max(Y + 0.42, -0.78 - Y), 0.02),
            cone([0, -0.1, 0], [0, -0.9, -0.02], 0.3, 0.32),
            0.03,
          )(x, y, z),
        [-0.5, -0.9, -0.5],
        [0.5, -0.3, 0.5],
        0.024,
        o.cuff,
      );
  }
  return k;
}

// a shoe, toe towards +z, as long as a foot (2.9 units)
export function shoe(M, s, kind = "oxford", c = "#7a4527", o = {}) {
  const k = maker(M, s),
    w = o.w || 1;
  // The outline of the foot seen from above. The ellipsoids are 9 units tall and are read at y =
  // 0, so only x and z matter. The soles are cut from this outline, whatever the shape of the
  // upper.
  const line = (x, z) =>
    smin(
      0.5,
      ell([0, 0, 0.72], [0.5 * w, 9, 0.83]),
      ell([0, 0, -0.85], [0.4 * w, 9, 0.58]),
      ell([0, 0, -0.1], [0.36 * w, 9, 0.8]),
    )(x, 0, z);
  // The kinds in the table have a fixed sole colour and ignore o.sole; it counts only for the
  // others, such as oxford and boot.
  const toe = kind === "boot" ? 0.48 : 0.36,
    S1 = { pump: "#c9a27c", sneaker: "#fbf4e6", rubber: mix(c, 0.25), slipper: mix(c, 0.3), clog: "#efe3cb" }[kind] || o.sole || "#2b1a12";
  const up = kind === "boot" || kind === "rubber" ? 1 : 0;
  let f = smin(
    0.3,
    ell([0, 0.22, 0.8], [0.47 * w, toe, 0.74]),
    ell([0, 0.32, -0.05], [0.37 * w, kind === "pump" || kind === "slipper" ? 0.3 : 0.52, 0.8]),
    ell([0, 0.36, -0.86], [0.37 * w, 0.5, 0.5]),
  );
  if (up) f = smin(0.22, f, cone([0, 0.5, -0.72], [0, 1.5 + (kind === "rubber" ? 0.35 : 0), -0.76], 0.4 * w, 0.43 * w));
  // The opening for the foot. A slipper also loses everything behind z -0.25 and above y 0.28,
  // which leaves its heel open; boots and rubbers get a shaft bored from above. The same field
  // later tells the colour function where the lining is.
  const hole =
    kind === "slipper"
      ? uni(ell([0, 0.85, -0.75], [0.34 * w, 0.66, 0.75]), rbox([0, 0.9, -1.1], [0.6, 0.62, 0.85], 0.1))
      : up
        ? cone([0, 0.75, -0.74], [0, 2.8, -0.76], 0.33 * w, 0.36 * w)
        : kind === "pump"
          ? ell([0, 0.75, -0.42], [0.31 * w, 0.62, 0.92])
          : ell([0, 1.0, -0.66], [0.27 * w, 0.78, 0.56]);
  f = sub(f, hole, 0.05);
  const base = 0.16,
    pump = kind === "pump",
    step = (t) => {
      t = min(1, max(0, t));
      return t * t * (3 - 2 * t);
    },
    lift = (z) => (pump ? 0.06 + 0.42 * step((0.45 - z) / 1.25) : base);
  // F is flattened at its underside, then G raises it by lift(z). A pump climbs along a smooth
  // curve from 0.06 at z 0.45 to 0.48 at z -0.8; the other kinds sit 0.16 up on their sole. The
  // slope of the pump distorts distances, so its field is scaled by 0.85 to keep it from
  // overstating them.
  const F = inter(f, (x, y, z) => 0.02 - y, 0.03),
    G = (x, y, z) => F(x, y - lift(z), z) * (pump ? 0.85 : 1);
  const col = hex(c),
    dk = hex(mix(c, 0.42)),
    toeC = hex(o.toe || c),
    ins = hex(o.in || mix(c, 0.45, "#e0b98c"));
  k.A(G, [-0.65, 0, -1.6], [0.65, 2.5, 1.75], o.q || 0.026, c, {
    gloss: o.gloss ?? (kind === "oxford" ? 0.75 : kind === "pump" ? 0.6 : kind === "boot" || kind === "rubber" ? 0.35 : 0.05),
    cf: (x, y, z) => {
      // Takes the lift off again, so that the heights below mean the same on a raised pump as on a
      // flat shoe.
      const yy = y - lift(z);
      // The lining is tested first, so seams and toe colours never show inside the shoe.
      if (hole(x, yy, z) < 0.035 && yy < (up ? 1.35 : 0.72) && z < 0.4) return ins;
      if (kind === "oxford" || kind === "boot") {
        // The seam of the toe cap is a curve that bends back at the sides: z 0.62 in the middle
        // and 0.54 at x 0.3. The last line of this function splits the toe colour from the rest
        // along the same curve, so the two have to change together.
        const a = abs(z - 0.62 + x * x * 0.9);
        if (a < 0.022) return dk;
        if (yy > 0.2 && abs(abs(x) - 0.2 - 0.14 * max(0, 0.3 - z)) < 0.02 && z < 0.42 && z > -0.35) return dk;
      }
      if (kind === "sneaker" && z > 0.78 && yy < 0.32) return hex("#fbf4e6");
      return z > 0.62 - x * x * 0.9 ? toeC : col;
    },
  });
  const so = (x, y, z) => max(line(x, z) - 0.03, abs(y - base / 2 - 0.01) - (kind === "pump" ? 0.05 : base / 2 - 0.01));
  if (kind === "pump") {
    // The sole of a pump follows lift(z) like the upper does; a flat slab would part from it under
    // the arch. The heel is a separate cone, cut level at y 0.
    k.A((x, y, z) => max(line(x, z) - 0.01, abs(y - lift(z) + 0.01) - 0.035) * 0.8, [-0.7, -0.05, -1.6], [0.7, 0.65, 1.7], 0.028, S1);
    k.A(
      inter(cone([0, 0.5, -1.02], [0, 0, -1.08], 0.25 * w, 0.15 * w), (x, y, z) => -y, 0.01),
      [-0.4, -0.06, -1.4],
      [0.4, 0.6, -0.65],
      0.026,
      c,
      { gloss: 0.5 },
    );
  } else k.A((x, y, z) => so(x, y, z) * 0.8, [-0.7, -0.06, -1.6], [0.7, base + 0.1, 1.75], 0.032, S1, { gloss: 0.2 });
  // laces lie on the leather
  if (kind === "oxford" || kind === "sneaker" || kind === "boot") {
    // Finds the top of the leather by walking down from y 1.9 through the field G. Each step is 80
    // percent of the distance, but at least 0.004 so that it keeps moving, and it ends after 70
    // steps even without a hit. The extra 0.012 keeps the lace from sinking in.
    const yf = (x, z) => {
      let y = 1.9;
      for (let i = 0; i < 70; i++) {
        const d = G(x, y, z);
        if (d < 0.004) break;
        y -= max(0.004, d * 0.8);
      }
      return y + 0.012;
    };
    const lc = o.lace || (kind === "sneaker" ? "#fbf4e6" : mix(c, 0.5));
    for (let i = 0; i < 4; i++) {
      const z = 0.34 - i * 0.15;
      // Five points across, each set to the height of the leather below it, bend the lace over the
      // instep. The x * 0.12 lays each row slightly aslant.
      k.T(
        [-0.17, -0.08, 0, 0.08, 0.17].map((x) => [x, yf(x, z + x * 0.12), z + x * 0.12]),
        0.021,
        lc,
        { nobake: 1 },
      );
    }
    const z = -0.12,
      y = yf(0, z);
    // One loop of the bow per side. Its path starts and ends at the same point, so both loops meet
    // in the knot.
    for (const q of [1, -1])
      k.T(
        [
          [0, y, z],
          [q * 0.16, y + 0.1, z + 0.06],
          [q * 0.3, y + 0.02, z + 0.16],
          [q * 0.2, y - 0.05, z + 0.14],
          [0, y, z],
        ],
        0.019,
        lc,
        { nobake: 1 },
      );
  }
  return k;
}

// crockery
export function cup(M, s, c = "#efe3cb", o = {}) {
  const k = maker(M, s);
  const col = hex(c),
    ch = hex("#8a6a55"),
    dr = o.band && hex(o.band);
  // The wall is a profile of radius and height turned around the y axis. The handle's ring is
  // given y and z swapped, which stands it upright beside the wall.
  const f = smin(
    0.03,
    rev(
      [
        [0, 0.03],
        [0.3, 0.03],
        [0.4, 0.12],
        [0.42, 0.9],
      ],
      0.035,
    ),
    (x, y, z) => torus([0, 0, 0], 0.23, 0.05)(x - 0.5, z, y - 0.48),
  );
  // Without a chip this is a constant 9, so the colour test below fails everywhere and needs no
  // case of its own.
  const chip = o.chip ? ell([0.2, 0, 0.33], [0.1, 0.06, 0.1]) : () => 9;
  k.A(o.chip ? sub(f, chip, 0.01) : f, [-0.55, -0.05, -0.55], [0.85, 1.0, 0.55], 0.02, c, {
    gloss: 0.35,
    // The chip wins over the band. The band covers y 0.65 to 0.79, and the limit of 0.475 from the
    // axis keeps it off the handle.
    cf: (x, y, z) => (chip(x, y, z) < 0.02 ? ch : dr && abs(y - 0.72) < 0.07 && hypot(x, z) < 0.475 ? dr : col),
  });
  // drink 0 leaves the cup empty; leaving it out gives the brown default.
  if (o.drink !== 0) k.C(0.38, 0.38, 0.03, 0, o.full ?? 0.72, 0, o.drink || "#5b3422", { gloss: 0.5, n: 36 });
  return k;
}
export function bowl(M, s, c = "#efe3cb", o = {}) {
  const k = maker(M, s);
  const h = o.h || 0.75;
  // Only the two upper points of the profile follow h, so a deeper bowl keeps the same foot and
  // the same width.
  const f = rev(
      [
        [0, 0.06],
        [0.35, 0.06],
        [0.75, h * 0.4],
        [1, h],
      ],
      0.045,
    ),
    foot = rcyl([0, 0.03, 0], 0.36, 0.05, 0.02);
  const a = hex(c),
    b = hex(o.rim || mix(c, 0.12));
  k.A(smin(0.04, f, foot), [-1.1, -0.06, -1.1], [1.1, h + 0.1, 1.1], o.q || 0.03, c, {
    gloss: o.gloss ?? 0.3,
    cf: (x, y, z) => (y > h - 0.06 ? b : a),
  });
  // The filling stands at 72 percent of the height. There the middle of the wall is 0.75 + 0.25 *
  // 0.533 = 0.883 from the axis, so 0.86 reaches into the wall and shows no gap.
  if (o.fill) k.C(0.86, 0.86, 0.03, 0, h * 0.72, 0, o.fill, { gloss: 0.25, n: 44 });
  return k;
}
export function dish(M, s, c = "#f3e6cd") {
  const k = maker(M, s);
  k.A(sub(rcyl([0, 0.1, 0], 1.62, 0.1, 0.08), rcyl([0, 0.22, 0], 1.25, 0.1, 0.08), 0.06), [-1.8, -0.1, -1.8], [1.8, 0.3, 1.8], 0.035, c, {
    gloss: 0.2,
  });
  return k;
}
export function fork(M, s, c = "#c9d0c8") {
  const k = maker(M, s);
  k.A(
    smin(
      0.06,
      cone([0, 0, 0.5], [0, 0, 1.75], 0.05, 0.085),
      cone([0, 0, 0.5], [0, 0, -0.1], 0.05, 0.05),
      ell([0, 0, -0.35], [0.17, 0.035, 0.28]),
      ...[-1.5, -0.5, 0.5, 1.5].map((i) => cone([i * 0.085, 0, -0.5], [i * 0.09, 0, -1.05], 0.026, 0.018)),
    ),
    [-0.3, -0.12, -1.2],
    [0.3, 0.12, 1.9],
    0.016,
    c,
    { gloss: 0.8 },
  );
  return k;
}
export function spoon(M, s, c = "#cfd5cc") {
  const k = maker(M, s);
  // The bowl is an ellipsoid with a smaller one taken out from 0.12 higher up, which leaves a thin
  // shell that is open at the top.
  k.A(
    smin(
      0.08,
      sub(ell([0, 0, -1.15], [0.4, 0.12, 0.56]), ell([0, 0.12, -1.15], [0.34, 0.1, 0.48]), 0.02),
      cone([0, 0.04, -0.7], [0, 0.05, 1.5], 0.08, 0.11),
    ),
    [-0.55, -0.2, -1.85],
    [0.55, 0.25, 1.7],
    0.02,
    c,
    { gloss: 0.8 },
  );
  return k;
}

// a pencil along x, the point to the right; len is its length, chew where somebody has been thinking
export function pencil(M, s, o = {}) {
  // b is where the shaft ends and the point begins. With length 2 the shaft runs from -1 to 0.65,
  // the wood to 1.0 and the lead to 1.08.
  const k = maker(M, s),
    L = o.len || 2,
    a = -L / 2,
    b = L / 2 - 0.35,
    c = o.c || "#e3a93f";
  // Seven rows of three tooth marks, starting 0.1 from the left end. Each row is turned by 0.35
  // radians, so the marks wind around the shaft instead of lining up.
  const bite = [];
  if (o.chew !== 0)
    for (let i = 0; i < 7; i++)
      for (const q of [0, 1.1, 2.3])
        bite.push(ell([a + 0.1 + i * 0.13, 0.125 * cos(q + i * 0.35), 0.125 * sin(q + i * 0.35)], [0.04, 0.05, 0.05]));
  const st = cone([a, 0, 0], [b, 0, 0], 0.115, 0.115);
  k.A(bite.length ? sub(st, uni(...bite), 0.02) : st, [a - 0.2, -0.2, -0.2], [b + 0.2, 0.2, 0.2], 0.016, c, {
    gloss: 0.3,
    // The paint is gone wherever the surface lies below radius 0.1085. The whole shaft has 0.115,
    // so only the dents within one unit of the left end show wood.
    cf: (x, y, z) => (o.chew !== 0 && x < a + 1 && hypot(y, z) < 0.1085 ? hex("#c99a6a") : hex(c)),
  });
  const tip = o.rough
    ? sub(
        cone([b, 0, 0], [b + 0.38, 0, 0], 0.115, 0.03),
        uni(...[0, 1, 2, 3, 4].map((i) => ell([b + 0.1 + i * 0.05, 0.11 * cos(i * 2.4), 0.11 * sin(i * 2.4)], [0.07, 0.035, 0.035]))),
        0.01,
      )
    : cone([b, 0, 0], [b + 0.35, 0, 0], 0.115, 0.03);
  k.A(tip, [b - 0.15, -0.2, -0.2], [b + 0.45, 0.2, 0.2], 0.012, "#e6c79c");
  // The lead starts at b + 0.33, a little inside the wooden cone, so that no gap opens between
  // them.
  k.A(cone([b + 0.33, 0, 0], [b + 0.43, 0, 0], 0.035, 0.01), [b + 0.25, -0.06, -0.06], [b + 0.5, 0.06, 0.06], 0.007, "#2a2a2c");
  if (o.rubber !== 0)
    k.A(cone([a - 0.02, 0, 0], [a - 0.12, 0, 0], 0.12, 0.12), [a - 0.35, -0.2, -0.2], [a + 0.15, 0.2, 0.2], 0.014, "#d0785e");
  return k;
}

// paper things; they stand upright, facing +z
export function envelope(M, s, w = 2.2, h = 1.4, o = {}) {
  const k = maker(M, s),
    c = o.c || "#e2c08c";
  // fat thickens the envelope and then swells its middle. The bulge is full at the centre and
  // fades to nothing at the edges; max() stops it from turning negative outside. With fat 0.1 the
  // centre lies at 0.05 + 0.1 + 0.04 = 0.19.
  k.A(
    (x, y, z) =>
      rbox([0, 0, 0], [w / 2, h / 2, 0.05 + (o.fat || 0)], 0.04)(x, y, z) -
      (o.fat || 0) * 0.4 * max(0, 1 - ((x / w) * 2) ** 2) * max(0, 1 - ((y / h) * 2) ** 2),
    [-w / 2 - 0.1, -h / 2 - 0.1, -0.35],
    [w / 2 + 0.1, h / 2 + 0.1, 0.35],
    0.05,
    c,
  );
  sheet(
    paper(440, 280, (g, a, b) => {
      g.fillStyle = c;
      g.fillRect(0, 0, a, b);
      g.strokeStyle = "rgba(90,50,20,.45)";
      g.lineWidth = 5;
      // back goes before window, so an envelope seen from behind never shows one. A name is
      // written in either case.
      if (o.back) {
        g.beginPath();
        g.moveTo(0, 0);
        g.lineTo(a / 2, b * 0.62);
        g.lineTo(a, 0);
        g.stroke();
      } else if (o.window) {
        g.fillStyle = "#b9d6d2";
        g.beginPath();
        g.roundRect(a * 0.1, b * 0.42, a * 0.46, b * 0.32, 14);
        g.fill();
        g.stroke();
      }
      if (o.name) hand(g, o.name, a / 2, b * 0.55, 90);
    }),
    w * 0.96,
    h * 0.94,
    M.clone().multiply(place(0, 0, 0.055 + (o.fat || 0) * 1.42)),
    { n: 2, nobake: 0 },
  );
  return k;
}
// a label on which one word or number is written
export const slip = (txt, o = {}) =>
  paper(o.w || 320, o.h || 220, (g, a, b) => {
    g.fillStyle = o.bg || "#fff1d8";
    g.beginPath();
    g.roundRect(4, 4, a - 8, b - 8, o.r ?? 22);
    g.fill();
    if (o.line) {
      g.strokeStyle = o.line;
      g.lineWidth = 9;
      g.beginPath();
      g.roundRect(16, 16, a - 32, b - 32, 14);
      g.stroke();
    }
    // The writing is 80 percent of the label's height unless px is given; longer words need a
    // smaller px to fit the width. String() lets numbers through, such as the one on the cot.
    if (txt !== "") hand(g, String(txt), a / 2, b / 2 + 4, o.px || b * 0.8, o.ink || "#33282a");
  });

// Penny: a smiling coin, and the grey box that she first lived in
export const coin = (o = {}) =>
  paper(512, 512, (g) => {
    g.fillStyle = "#b5832f";
    g.beginPath();
    // An end angle of 7 is more than a full turn, so the canvas closes the circle; the other arcs
    // and ellipses here that end at 7 rely on this too.
    g.arc(256, 256, 252, 0, 7);
    g.fill();
    g.fillStyle = o.c || "#f2bd45";
    g.beginPath();
    g.arc(256, 256, 232, 0, 7);
    g.fill();
    g.fillStyle = "#d99a2e";
    for (let i = 0; i < 40; i++) {
      const a = (i * PI) / 20;
      g.beginPath();
      g.arc(256 + cos(a) * 204, 256 + sin(a) * 204, 7, 0, 7);
      g.fill();
    }
    g.fillStyle = "#3a2a1c";
    for (const q of [-1, 1]) {
      g.beginPath();
      g.ellipse(256 + q * 66, 214, 19, 30, 0, 0, 7);
      g.fill();
    }
    g.strokeStyle = "#3a2a1c";
    g.lineWidth = 19;
    g.lineCap = "round";
    g.beginPath();
    // On a canvas y grows downwards, so this arc passes through the bottom of the circle and makes
    // a smile.
    g.arc(256, 252, 100, 0.35, PI - 0.35);
    g.stroke();
    // The worn edge is rubbed out of the finished drawing and leaves it transparent there. It has
    // to come last, because anything painted afterwards in this mode would erase as well.
    if (o.worn) {
      g.globalCompositeOperation = "destination-out";
      g.beginPath();
      g.moveTo(430, 60);
      g.lineTo(512, 0);
      g.lineTo(512, 190);
      g.lineTo(470, 150);
      g.lineTo(440, 170);
      g.fill();
    }
  });
export function penny(M, s, o = {}) {
  const k = maker(M, s);
  // Two slots in the top of the box. The box ends at y 1.85 and the slots reach down to 1.6, so
  // they are 0.25 deep. The same field colours them dark further down.
  const slot = uni(rbox([0, 1.9, -0.28], [1.05, 0.3, 0.12], 0.05), rbox([0, 1.9, 0.28], [1.05, 0.3, 0.12], 0.05));
  k.A(sub(rbox([0, 0.95, 0], [1.5, 0.9, 0.85], 0.3), slot, 0.04), [-1.7, -0.05, -1.05], [1.7, 2.05, 1.05], 0.04, o.c || "#9aa5a4", {
    gloss: 0.3,
    cf: (x, y, z) => (slot(x, y, z) < 0.05 ? hex("#39464a") : hex(mix(o.c || "#9aa5a4", y < 0.3 ? 0.1 : 0))),
  });
  for (const x of [-1.1, 1.1]) for (const z of [-0.5, 0.5]) k.C(0.14, 0.12, 0.14, x, 0.03, z, "#39464a");
  const d = new THREE.CircleGeometry(0.56, 40);
  // The front of the box is at z 0.85; the coin lies 0.012 before it so that the two surfaces do
  // not flicker through each other.
  d.translate(-0.5, 1.0, 0.862);
  decal(coin({ worn: o.worn ?? 1 }), d, M, { order: 3 });
  const on = o.lamp || "#35d06a";
  k.E(0.17, 0.17, 0.1, 0.85, 1.2, 0.86, on, { emi: 1 });
  const rg = new THREE.TorusGeometry(0.2, 0.045, 10, 30);
  rg.translate(0.85, 1.2, 0.85);
  k.G(rg, "#39464a");
  for (let i = 0; i < 4; i++) k.B(0.62, 0.05, 0.04, 0.85, 0.72 - i * 0.13, 0.85, "#5d6d70", { noocc: 1, r: 0.015 });
  // The glow is placed in world coordinates, so the point is taken through M by hand and the size
  // is multiplied by s.
  const v = new THREE.Vector3(0.85, 1.2, 1.1).applyMatrix4(M);
  if (o.glow !== 0) K.glow(v.x, v.y, v.z, 1.5 * s, "70,230,130", 0.6);
  return k;
}

// a phone, upright, screen towards +z; draw paints the screen
export function mobile(M, s, draw, o = {}) {
  const k = maker(M, s);
  k.A(rbox([0, 0, 0], [0.5, 1.0, 0.07], 0.07), [-0.6, -1.1, -0.15], [0.6, 1.1, 0.15], 0.022, o.c || "#2f8a6a", { gloss: 0.3 });
  k.A(rbox([0, 0, 0.04], [0.45, 0.94, 0.045], 0.04), [-0.55, -1.05, -0.05], [0.55, 1.05, 0.12], 0.022, "#16201f", { gloss: 0.5 });
  if (draw) {
    const c = paper(430, 860, draw);
    // The dark glass ends at z 0.085 and the picture lies at 0.092, just in front of it. Without
    // draw the screen simply stays dark.
    decal(c, new THREE.PlaneGeometry(0.84, 1.72), M.clone().multiply(place(0, 0, 0.092)), { emi: o.emi ?? 0.75, order: 3 });
  }
  return k;
}
// ================= furniture, in metres
// the cot: made of warehouse shelves; its front keeps the old number
export function cot(M, s, o = {}) {
  const k = maker(M, s),
    W = "#bf8d58",
    w = 1.16,
    d = 0.66,
    h = 0.78,
    y = 0.2;
  // One plank. The index picks one of three shades, so that neighbouring boards can be told apart.
  const p = (a, b, c, x, Y, z, i = 0) => k.B(a, b, c, x, Y, z, mix(W, (i % 3) * 0.05), { r: 0.018, seg: o.seg || 0.09 });
  for (const x of [-1, 1])
    for (const z of [-1, 1])
      k.A(
        rbox([(x * w) / 2, h / 2 + 0.03, (z * d) / 2], [0.035, h / 2 + 0.03, 0.035], 0.03),
        [(x * w) / 2 - 0.06, -0.03, (z * d) / 2 - 0.06],
        [(x * w) / 2 + 0.06, h + 0.1, (z * d) / 2 + 0.06],
        0.012,
        mix(W, 0.12),
      );
  for (const z of [-1, 1]) {
    // Three boards with centres 0.17 apart and 0.155 high, which leaves gaps of 0.015 between
    // them. The side walls use the same heights but shift the shade by one, so boards that meet at
    // a corner differ.
    for (let i = 0; i < 3; i++) p(w - 0.04, 0.155, 0.026, 0, y + 0.13 + i * 0.17, (z * d) / 2, i);
    k.A(
      rbox([0, h, (z * d) / 2], [w / 2, 0.028, 0.034], 0.027),
      [-w / 2 - 0.05, h - 0.06, (z * d) / 2 - 0.06],
      [w / 2 + 0.05, h + 0.06, (z * d) / 2 + 0.06],
      0.013,
      W,
    );
  }
  for (const x of [-1, 1]) {
    for (let i = 0; i < 3; i++) p(0.026, 0.155, d - 0.04, (x * w) / 2, y + 0.13 + i * 0.17, 0, i + 1);
    k.A(
      rbox([(x * w) / 2, h, 0], [0.034, 0.028, d / 2], 0.027),
      [(x * w) / 2 - 0.06, h - 0.06, -d / 2 - 0.05],
      [(x * w) / 2 + 0.06, h + 0.06, d / 2 + 0.05],
      0.013,
      W,
    );
  }
  k.B(w - 0.06, 0.03, d - 0.06, 0, y, 0, mix(W, 0.25), { r: 0.01, seg: 0.12 });
  k.A(
    rbox([0, y + 0.09, 0], [w / 2 - 0.05, 0.07, d / 2 - 0.04], 0.05),
    [-w / 2, y - 0.02, -d / 2],
    [w / 2, y + 0.2, d / 2],
    0.02,
    "#f3ead8",
  );
  // y + 0.3 is the centre of the middle board, and the label lies 0.0145 before the board's own
  // middle, just clear of its front at 0.013. nx moves it sideways.
  sheet(slip(4, { w: 420, h: 420, px: 400, r: 40 }), 0.32, 0.32, M.clone().multiply(place(o.nx ?? 0, y + 0.3, d / 2 + 0.0145)), { n: 8 });
  return k;
}
export function chair(M, s, c = "#d9a548", o = {}) {
  const k = maker(M, s);
  k.B(0.44, 0.04, 0.42, 0, 0.45, 0, c, { r: 0.015 });
  for (const x of [-0.19, 0.19]) for (const z of [-0.18, 0.18]) k.C(0.018, 0.022, 0.45, x, 0.225, z, mix(c, 0.15));
  for (const x of [-0.19, 0.19]) k.C(0.02, 0.018, 0.5, x, 0.7, -0.19, mix(c, 0.1), { rx: -0.08 });
  // Posts and rails share the tilt of -0.08. The upper rail also sits 0.015 further back than the
  // lower one, which is what that tilt gives over their 0.19 difference in height; change one and
  // the rails leave the posts.
  k.B(0.42, 0.13, 0.025, 0, 0.87, -0.21, c, { r: 0.012, rx: -0.08 });
  k.B(0.4, 0.05, 0.02, 0, 0.68, -0.195, c, { r: 0.01, rx: -0.08 });
  return k;
}
export function table(M, s, w = 1.2, d = 0.7, c = "#a9795a", o = {}) {
  const k = maker(M, s),
    h = o.h || 0.74;
  // h is the height of the table top's surface, so things can be set down at y = h. The legs run
  // from the floor to h - 0.04 and end slightly inside the top.
  k.B(w, 0.045, d, 0, h - 0.022, 0, c, { r: 0.02, seg: o.seg || 0.06 });
  for (const x of [-1, 1])
    for (const z of [-1, 1]) k.C(0.024, 0.03, h - 0.04, x * (w / 2 - 0.07), h / 2 - 0.02, z * (d / 2 - 0.07), mix(c, 0.2));
  return k;
}
export function sofa(M, s, c = "#7d3f5c", o = {}) {
  const k = maker(M, s),
    w = o.w || 1.9;
  const A = (f, lo, hi, cc = c) => k.A(f, lo, hi, 0.035, cc);
  A(rbox([0, 0.22, 0], [w / 2, 0.16, 0.42], 0.08), [-w / 2 - 0.1, 0, -0.5], [w / 2 + 0.1, 0.45, 0.5], mix(c, 0.12));
  // Seat cushion, back cushion and arm for each half. The cushions are a little narrower than
  // their share of the width, which leaves a seam of about 0.011 in the middle at the default
  // width.
  for (const q of [-1, 1]) {
    A(
      rbox([q * w * 0.235, 0.42, 0.05], [w * 0.232, 0.1, 0.36], 0.08),
      [q * w * 0.235 - w * 0.3, 0.25, -0.4],
      [q * w * 0.235 + w * 0.3, 0.6, 0.5],
    );
    A(
      rbox([q * w * 0.235, 0.66, -0.3], [w * 0.232, 0.24, 0.12], 0.1, 0, -0.12),
      [q * w * 0.235 - w * 0.3, 0.3, -0.55],
      [q * w * 0.235 + w * 0.3, 1, -0.05],
    );
    A(
      smin(
        0.04,
        rbox([q * (w / 2 + 0.06), 0.38, 0], [0.11, 0.25, 0.43], 0.1),
        cone([q * (w / 2 + 0.06), 0.62, -0.38], [q * (w / 2 + 0.06), 0.62, 0.4], 0.12, 0.12),
      ),
      [q * (w / 2 + 0.06) - 0.2, 0.05, -0.6],
      [q * (w / 2 + 0.06) + 0.2, 0.8, 0.6],
    );
  }
  for (const x of [-1, 1]) for (const z of [-1, 1]) k.C(0.025, 0.03, 0.08, x * (w / 2 - 0.05), 0.03, z * 0.33, "#5b3a2a");
  return k;
}
// a window with a view: facing +z, the glass glows
export function pane4(M, s, w = 1.1, h = 1.2, glass = "#f7b06c", o = {}) {
  const k = maker(M, s),
    F = o.c || "#efe0c6";
  const g = new THREE.PlaneGeometry(w, h);
  // A picture in map takes the place of the plain glass colour; both shine by themselves, with emi
  // to set how much.
  if (o.map) {
    decal(o.map, g, M.clone(), { emi: o.emi ?? 0.9 });
  } else k.G(g, glass, { emi: o.emi ?? 0.95 });
  for (const q of [-1, 1]) {
    // The frame overlaps the glass by 0.005 all round, so no gap shows at its edge.
    k.B(0.07, h + 0.14, 0.08, q * (w / 2 + 0.03), 0, 0.02, F, { r: 0.015 });
    k.B(w + 0.14, 0.07, 0.08, 0, q * (h / 2 + 0.03), 0.02, F, { r: 0.015 });
  }
  if (o.bars !== 0) {
    k.B(0.035, h, 0.04, 0, 0, 0.02, F, { r: 0.01, noocc: 1 });
    k.B(w, 0.035, 0.04, 0, h * 0.12, 0.02, F, { r: 0.01, noocc: 1 });
  }
  k.B(w + 0.24, 0.045, 0.18, 0, -h / 2 - 0.07, 0.07, F, { r: 0.015 });
  return k;
}
// things that lean: a ladder, a broom, an umbrella; all stand at the origin and point up
export function ladder(M, s, h = 2.4, c = "#c39a62", o = {}) {
  const k = maker(M, s);
  for (const q of [-1, 1]) k.B(0.05, h, 0.035, q * 0.2, h / 2, 0, c, { r: 0.012, seg: 0.12 });
  // Rounding down keeps the top rung at least 0.08 below the ends of the rails. A ladder of 2.4
  // gets 8 rungs, the last at 2.16; one shorter than 0.28 gets none.
  const n = Math.floor(h / 0.28);
  for (let i = 0; i < n; i++) k.C(0.017, 0.017, 0.42, 0, 0.2 + i * 0.28, 0, mix(c, 0.12), { rz: PI / 2, n: 12 });
  return k;
}
export function broom(M, s, o = {}) {
  const k = maker(M, s);
  k.C(0.016, 0.014, 1.35, 0, 0.95, 0, "#b98a5c");
  const f = [];
  // Two rows of 13 bristles; a runs from -1 to 1 across each row, and the lower ends spread to
  // more than twice the width of the upper ones. The sines stand in for chance, so the broom looks
  // the same every time.
  for (let i = 0; i < 26; i++) {
    const a = ((i % 13) - 6) / 6,
      z = i < 13 ? 0.03 : -0.03;
    f.push(cone([a * 0.09, 0.33, z * 0.5], [a * 0.2 + sin(i * 5) * 0.012, 0.0 + 0.02 * sin(i * 3), z], 0.017, 0.012));
  }
  k.A(smin(0.012, rbox([0, 0.32, 0], [0.12, 0.05, 0.035], 0.03), ...f), [-0.28, -0.05, -0.1], [0.28, 0.42, 0.1], 0.012, "#d0a050", {
    cf: (x, y, z) => (y > 0.27 ? hex("#8a5c45") : hex(mix("#d9ac5a", 0.12 + 0.12 * sin(x * 140)))),
  });
  return k;
}
export function umbrella(M, s, c = "#2f4f57", o = {}) {
  const k = maker(M, s);
  k.A(cone([0, 0.1, 0], [0, 0.62, 0], 0.012, 0.045), [-0.08, 0.05, -0.08], [0.08, 0.7, 0.08], 0.009, c, {
    // The stripes follow the angle around the stick, five to a turn, and shift with the height, so
    // the rolled cloth seems twisted.
    cf: (x, y, z) => hex(mix(c, 0.14 + 0.14 * sin(atan2(x, z) * 5 + y * 6))),
  });
  k.C(0.005, 0.005, 0.12, 0, 0.05, 0, "#b9bdbd");
  k.C(0.008, 0.008, 0.16, 0, 0.74, 0, "#6b4435");
  k.T(
    [
      [0, 0.8, 0],
      [0, 0.9, 0],
      [0.035, 0.945, 0],
      [0.075, 0.93, 0],
      [0.085, 0.88, 0],
    ],
    0.0125,
    o.grip || "#8a5c45",
  );
  return k;
}
// a bedside lamp that is on
export function lampshade(M, s, c = "#e8b35a", o = {}) {
  const k = maker(M, s);
  k.C(0.07, 0.05, 0.03, 0, 0.015, 0, "#6b4435");
  k.C(0.012, 0.012, 0.22, 0, 0.13, 0, "#b98a4e");
  // The last argument leaves the cylinder without caps, so the shade is open above and below.
  const g = new THREE.CylinderGeometry(0.07, 0.13, 0.15, 30, 3, true);
  g.translate(0, 0.3, 0);
  k.G(g, c, { emi: o.emi ?? 0.75 });
  const v = new THREE.Vector3(0, 0.3, 0.05).applyMatrix4(M);
  K.glow(v.x, v.y, v.z, s * 1.0, "255,190,110", o.glow ?? 0.5);
  return k;
}
// the grey cat, wet and thin, sitting; face towards +z (ten centimetres)
export function cat(M, s, o = {}) {
  const k = maker(M, s),
    g = o.c || "#7d8688",
    G = hex(g),
    d = hex(mix(g, 0.3)),
    l = hex("#b9bfbd");
  // Small ripples taken from the distance field make the fur look clumped. They move the surface
  // by at most 0.022 on the body, and by 60 percent of that on the head so that the face keeps its
  // shape.
  const wet = (x, y, z) => 0.022 * sin(x * 21 + y * 5) * sin(z * 17 + y * 9);
  k.A(
    (x, y, z) =>
      smin(
        0.2,
        ell([0, 0.75, -0.35], [0.5, 0.72, 0.62]),
        ell([0, 1.45, 0.02], [0.33, 0.55, 0.34]),
        cone([0, 1.6, 0.05], [0, 2.1, 0.12], 0.26, 0.24),
        ell([0.42, 0.35, -0.15], [0.26, 0.36, 0.48]),
        ell([-0.42, 0.35, -0.15], [0.26, 0.36, 0.48]),
      )(x, y, z) - wet(x, y, z),
    [-0.9, -0.05, -1.2],
    [0.9, 2.5, 0.7],
    0.035,
    g,
    { cf: (x, y, z) => lp(lp(G, d, 0.5 * max(0, sin(y * 7 + abs(x) * 2))), l, max(0, 1 - hypot(x, y - 1.35, z - 0.35) / 0.35)) },
  );
  for (const q of [-1, 1]) {
    k.A(
      smin(0.05, cone([q * 0.17, 1.25, 0.22], [q * 0.16, 0.12, 0.4], 0.13, 0.095), ell([q * 0.16, 0.08, 0.5], [0.125, 0.09, 0.17])),
      [q * 0.17 - 0.25, -0.05, 0],
      [q * 0.17 + 0.25, 1.5, 0.75],
      0.024,
      mix(g, 0.06),
    );
    k.A(ell([q * 0.42, 0.08, 0.4], [0.15, 0.09, 0.24]), [q * 0.42 - 0.2, -0.05, 0.1], [q * 0.42 + 0.2, 0.2, 0.7], 0.022, mix(g, 0.1));
  }
  k.T(
    [
      [0.1, 0.12, -0.9],
      [0.7, 0.1, -0.95],
      [1.05, 0.1, -0.4],
      [0.95, 0.1, 0.15],
      [0.62, 0.1, 0.4],
    ],
    0.085,
    mix(g, 0.1),
    { n: 50, m: 12 },
  );
  // The head has its own frame at the top of the neck. hy, hp and hr turn it there, and everything
  // made with H, from ears to whiskers and lids, turns along.
  const H = maker(M.clone().multiply(place(0, 2.38, 0.16, o.hy || 0, o.hp || 0, o.hr || 0)), s);
  H.A(
    (x, y, z) =>
      smin(
        0.06,
        ell([0, 0, 0], [0.47, 0.38, 0.38]),
        ell([0.1, -0.14, 0.32], [0.13, 0.1, 0.12]),
        ell([-0.1, -0.14, 0.32], [0.13, 0.1, 0.12]),
        ell([0.34, -0.1, 0.06], [0.18, 0.14, 0.2]),
        ell([-0.34, -0.1, 0.06], [0.18, 0.14, 0.2]),
        ...[1, -1].map((q) => cone([q * 0.27, 0.2, -0.02], [q * 0.37, 0.58, -0.05], 0.15, 0.025)),
      )(x, y, z) -
      wet(x, y, z) * 0.6,
    [-0.65, -0.5, -0.5],
    [0.65, 0.7, 0.55],
    0.02,
    g,
    {
      cf: (x, y, z) => {
        // The stripes on the forehead fade in between y 0.08 and about 0.25, which keeps them off
        // the cheeks. The pale muzzle and the pink inner ears come after and paint over them.
        let c = lp(G, d, 0.55 * max(0, sin(x * 22)) * max(0, min(1, (y - 0.08) * 6)));
        if (z > 0.3 && y < -0.05 && abs(x) < 0.24) c = l;
        if (abs(x) > 0.22 && y > 0.28 && z > 0.0) c = hex("#c98f86");
        return c;
      },
    },
  );
  H.E(0.05, 0.035, 0.03, 0, -0.07, 0.44, "#c46a62", { gloss: 0.5 });
  for (const q of [-1, 1]) {
    // Eye, pupil and glint lie one before the other at z 0.325, 0.375 and 0.398. The glint is
    // moved by +0.03 on both sides, not mirrored, as if one light shone on both eyes.
    H.E(0.115, 0.105, 0.06, q * 0.19, 0.06, 0.325, "#d9c24a", { ry: q * 0.45, gloss: 0.6 });
    H.E(0.035, 0.085, 0.03, q * 0.197, 0.06, 0.375, "#1a1410", { ry: q * 0.45 });
    H.E(0.02, 0.02, 0.012, q * 0.197 + 0.03, 0.1, 0.398, "#ffffff", { emi: 1 });
    for (let i = 0; i < 3; i++)
      H.T(
        [
          [q * 0.14, -0.14 + i * 0.03, 0.42],
          [q * 0.42, -0.1 + i * 0.07, 0.42],
          [q * 0.66, -0.16 + i * 0.1, 0.34],
        ],
        0.006,
        "#e8ebe8",
        { n: 10, m: 5 },
      );
    H.T(
      [
        [0, -0.12, 0.445],
        [q * 0.05, -0.19, 0.435],
        [q * 0.12, -0.18, 0.41],
      ],
      0.011,
      "#4a3a38",
      { n: 10, m: 6 },
    );
  }
  if (o.lid !== 0)
    for (const q of [-1, 1]) {
      // The upper lid is the cap of a sphere slightly larger than the eye, so it covers the eye
      // without cutting into it. It is tipped forward and then turned outwards by the same 0.45 as
      // the eye; lid 0 leaves the eyes wide open.
      const g2 = new THREE.SphereGeometry(0.125, 20, 10, 0, PI * 2, 0, PI * 0.34);
      g2.scale(1, 0.95, 0.62);
      g2.rotateX(0.5);
      g2.rotateY(q * 0.45);
      g2.translate(q * 0.19, 0.06, 0.325);
      H.G(g2, mix(g, 0.15), { norim: 1 });
    }
  return k;
}
// a line of handwriting that is no language
export const scrawl = (g, x, y, len, o = {}) => {
  const s = o.s || 20;
  g.save();
  g.strokeStyle = o.c || "#33282a";
  g.lineWidth = o.w || s * 0.2;
  g.lineCap = "round";
  g.lineJoin = "round";
  let u = x,
    n = o.n || 3;
  g.beginPath();
  g.moveTo(u, y);
  while (u < x + len) {
    // A small number generator that always gives the same writing for the same o.n. The product
    // stays far below 2 to the power of 53, so it is exact. From 3 the first value is 50421, hence
    // r is nearly 0 and, in a line long enough, a gap follows the first stroke.
    n = (n * 16807) % 2147483647;
    const r = n / 2147483647,
      q = s * (0.45 + r * 0.35);
    g.bezierCurveTo(u + q * 0.2, y - s * (0.4 + r * 0.9), u + q * 0.75, y - s * (0.1 + r * 0.5), u + q, y + s * 0.05 * (r - 0.5));
    u += q;
    // About one stroke in six ends a word. None ends within two letter sizes of the end of the
    // line, so a gap is always followed by more writing.
    if (r < 0.16 && u < x + len - s * 2) {
      g.stroke();
      u += s * 0.7;
      g.beginPath();
      g.moveTo(u, y);
    }
  }
  g.stroke();
  g.restore();
};
// scissors in the plane that faces +z, blades up; open in radians
export function scissors(M, s, o = {}) {
  const a = o.open || 0,
    c = o.c || "#cfd5cc";
  // Two mirrored halves, moved 0.035 forwards and backwards so that they pass each other. Each
  // turns by a about the origin, so open 0.3 puts 0.6 radians between the blades.
  for (const q of [1, -1]) {
    const k = maker(M.clone().multiply(place(0, 0, q * 0.035, 0, 0, q * a)), s);
    k.A(
      smin(
        0.03,
        (x, y, z) => max(abs(z) - 0.03, -(x * q) - 0.13 + 0.03 * y * 0.5, x * q - 0.13 * (1 - y / 2.35) - 0.02, -y - 0.1, y - 2.3) * 0.8,
        rbox([q * -0.02, -0.3, 0], [0.1, 0.45, 0.035], 0.03, 0, 0, q * -0.2),
      ),
      [-0.3, -0.85, -0.1],
      [0.3, 2.4, 0.1],
      0.018,
      c,
      { gloss: 1 },
    );
    k.A(
      (x, y, z) => torus([0, 0, 0], 0.34, 0.06)(x - q * -0.36, z, (y + 1.02) * 0.82) * 0.9,
      [q * -0.36 - 0.48, -1.55, -0.12],
      [q * -0.36 + 0.48, -0.5, 0.12],
      0.018,
      o.grip || c,
      { gloss: 0.9 },
    );
  }
  const k = maker(M, s);
  k.C(0.07, 0.07, 0.13, 0, 0, 0, "#b98a35", { rx: PI / 2, gloss: 0.8 });
  return k;
}
// an upright piano, keys towards +z (metres)
export function piano(M, s, o = {}) {
  const k = maker(M, s),
    c = o.c || "#5b2f20";
  k.B(1.46, 1.22, 0.36, 0, 0.61, -0.12, c, { r: 0.02, gloss: 0.5, seg: 0.08 });
  k.B(1.52, 0.04, 0.42, 0, 1.24, -0.12, mix(c, 0.1), { r: 0.015, gloss: 0.5 });
  k.B(1.46, 0.1, 0.34, 0, 0.66, 0.2, c, { r: 0.015, gloss: 0.5 });
  for (const q of [-1, 1]) {
    k.B(0.07, 0.2, 0.34, q * 0.7, 0.74, 0.2, c, { r: 0.02, gloss: 0.5 });
    k.B(0.07, 0.62, 0.07, q * 0.69, 0.31, 0.32, c, { r: 0.02 });
  }
  k.B(1.32, 0.02, 0.16, 0, 0.722, 0.27, "#f7efdd", { r: 0.004 });
  for (let i = 0; i < 36; i++)
    if (![2, 6].includes(i % 7)) k.B(0.02, 0.02, 0.1, -0.62 + i * 0.0355, 0.74, 0.24, "#1d1a18", { noocc: 1, r: 0.004, seg: 1 });
  // The white keys are one slab; these 37 thin lines divide it into 36 keys of 0.0355 each.
  for (let i = 0; i < 37; i++) k.B(0.003, 0.003, 0.16, -0.64 + i * 0.0355, 0.733, 0.27, "#a89a86", { noocc: 1, r: 0.001, seg: 1 });
  k.B(0.9, 0.3, 0.02, 0, 1.0, 0.07, mix(c, 0.16), { r: 0.01 });
  return k;
}
// a bow with two loops along x and two ends, its knot at the origin of k; s is its size
export function bow(k, x, y, z, s, c, o = {}) {
  // The bow is added to a maker that the caller already has, in a frame of its own for place, turn
  // and size; unlike the other builders here it returns nothing.
  const q0 = k.sub(x, y, z, o.ry || 0, 0, 0, s);
  for (const q of [-1, 1]) {
    q0.A(
      sub(ell([q * 0.95, 0.14, 0], [0.95, 0.36, 0.46], q * 0.3), ell([q * 1.02, 0.17, 0], [0.66, 0.2, 0.8], q * 0.3), 0.03),
      [q * 0.95 - 1.2, -0.4, -0.6],
      [q * 0.95 + 1.2, 0.85, 0.6],
      0.035,
      c,
      { gloss: 0.5 },
    );
    q0.A(
      (a, b, d) => rbox([q * 0.75, -0.16, 0.85], [0.2, 0.035, 1.0], 0.03, q * 0.55)(a, b - 0.05 * sin(d * 4), d),
      [q * 0.75 - 1, -0.4, -0.3],
      [q * 0.75 + 1, 0.15, 2.1],
      0.035,
      c,
      { gloss: 0.5 },
    );
  }
  q0.E(0.27, 0.27, 0.3, 0, 0, 0, mix(c, 0.1), { gloss: 0.5 });
}

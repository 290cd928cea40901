/*
 * Builds one figure from an options object: signed-distance functions, negative inside, are
 * blended, cut and meshed into a group in the scene S. The pose's directions give the joints
 * first, then clothes, legs, hands and head are built around them. Most solids go through part,
 * which meshes a function inside a box and, unless told not to, also files it in the shared list
 * all. The union of that list becomes the figure's occluder. The finished group carries hand and
 * ankle lookups, and phone uses the first to place its prop.
 */
import { THREE, ell, cone, rbox, torus, smin, uni, sub, inter, off, sz, nets, addMesh, addOcc, hex, S } from "./kit.js";
const { sin, cos, abs, min, max, PI, hypot } = Math;
const add = (a, b) => [a[0] + b[0], a[1] + b[1], a[2] + b[2]],
  mul = (a, k) => [a[0] * k, a[1] * k, a[2] * k],
  nrm = (a) => {
    // A zero vector would divide by 0 and spread NaN through the joints; with 1 it simply stays
    // zero.
    const l = hypot(...a) || 1;
    return mul(a, 1 / l);
  },
  lerp = (a, b, t) => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, a[2] + (b[2] - a[2]) * t];
/**
 * Moves colour h towards t by k, channel by channel, so without t it darkens. "#c9603c" with k 0.2
 * goes from 201, 96, 60 to 161, 77, 48, which is "#a14d30". Keep k within 0 to 1, or a channel can
 * leave the two hex digits it has; padStart saves the leading zero of small values.
 */
export const mix = (h, k, t = "#000000") => {
  const p = (s) => [1, 3, 5].map((i) => parseInt(s.slice(i, i + 2), 16));
  const a = p(h),
    b = p(t);
  return (
    "#" +
    a
      .map((v, i) =>
        Math.round(v + (b[i] - v) * k)
          .toString(16)
          .padStart(2, "0"),
      )
      .join("")
  );
};
/**
 * All geometry is made in body space, facing plus z with the soles near y 0, while position, yaw
 * and scale go on the group alone. The group is already in the scene when it is returned, so
 * callers needn't add it.
 */
export function makeChar(o) {
  const G = new THREE.Group();
  S.add(G);
  G.position.set(...(o.pos || [0, 0, 0]));
  G.rotation.y = o.yaw || 0;
  const sc = o.scale || 1;
  G.scale.setScalar(sc);
  const F = !!o.female,
    q = o.q || 0.011;
  const all = [];
  // A pose is laid over this standing one key by key, and not deeper: who gives la must give both
  // halves of the arm. The fresh object keeps shared poses such as SIT from being changed. la and
  // ll serve s = 1, ra and rl serve s = -1; hy, hp and hr turn, nod and tilt the head.
  const P = Object.assign(
    {
      lean: 0,
      la: [
        [0.2, -1, 0.02],
        [0.02, -1, 0.22],
      ],
      ra: [
        [-0.2, -1, 0.02],
        [-0.02, -1, 0.22],
      ],
      ll: [
        [0.06, -1, 0.0],
        [0.02, -1, -0.02],
      ],
      rl: [
        [-0.06, -1, 0.0],
        [-0.02, -1, -0.02],
      ],
      hy: 0,
      hp: 0,
      hr: 0,
      hip: 0.9,
    },
    o.pose || {},
  );
  const part = (f, lo, hi, c, op = {}) => {
    // The figure's own q limits how fine a detail may get. At q 0.018 the floor is 0.0112, so a
    // collar asking for 0.006 is meshed at 0.0112; at q 0.011 it gets 0.0068. That keeps
    // background people cheap.
    const g = nets(f, lo, hi, max(op.q || q, q * 0.62));
    // Colours are worked out before op.m is applied, so for the head cf sees head coordinates and
    // its fixed eye and cheek positions hold however the head is turned.
    if (op.cf) {
      const p = g.attributes.position.array,
        a = new Float32Array(p.length);
      for (let i = 0; i < p.length; i += 3) {
        const r = op.cf(p[i], p[i + 1], p[i + 2]);
        a[i] = r[0];
        a[i + 1] = r[1];
        a[i + 2] = r[2];
      }
      g.setAttribute("color", new THREE.BufferAttribute(a, 3));
    }
    if (op.m) g.applyMatrix4(op.m);
    const m = addMesh(g, c, { parent: G, char: 1, gloss: op.gloss || 0 });
    if (!op.no) {
      // The occluder asks in body space, but a head part's function only knows head space, so the
      // point goes back through the inverse matrix first. The elements are stored column by
      // column, hence 0, 4, 8, 12 for x. The distance returned stays in head units. This F hides
      // the outer F, the female flag.
      const F = op.m
        ? ((m4) => {
            const e = m4.elements;
            return (x, y, z) =>
              f(e[0] * x + e[4] * y + e[8] * z + e[12], e[1] * x + e[5] * y + e[9] * z + e[13], e[2] * x + e[6] * y + e[10] * z + e[14]);
          })(op.m.clone().invert())
        : f;
      const v = new THREE.Vector3((lo[0] + hi[0]) / 2, (lo[1] + hi[1]) / 2, (lo[2] + hi[2]) / 2);
      if (op.m) v.applyMatrix4(op.m);
      all.push({
        f: F,
        x: v.x,
        y: v.y,
        z: v.z,
        r: (hypot(hi[0] - lo[0], hi[1] - lo[1], hi[2] - lo[2]) / 2) * (op.m ? op.m.getMaxScaleOnAxis() : 1),
      });
    }
    return m;
  };
  const hipY = P.hip,
    wS = F ? 0.128 : 0.16; // shoulder half-width
  // Heights below are written for a standing figure with hip 0.9, and Y shifts them all by the
  // same amount. With hip 0.55 the shoulders go from 1.365 to 1.015.
  const dy = hipY - 0.9;
  const Y = (y) => y + dy;
  // joints
  const sh = (s) => [s * wS, Y(1.365), P.lean];
  // The chain runs from shoulder to elbow to wrist, each adding a fixed length along its
  // direction, so no pose can stretch a limb. In the standing pose the shoulder at 1.365 puts the
  // elbow at 1.115 and the wrist at about 0.895.
  const el = (s) => add(sh(s), mul(nrm(s > 0 ? P.la[0] : P.ra[0]), 0.255));
  const wr = (s) => add(el(s), mul(nrm(s > 0 ? P.la[1] : P.ra[1]), 0.225));
  const hp = (s) => [s * 0.078, Y(0.88), 0];
  const kn = (s) => add(hp(s), mul(nrm(s > 0 ? P.ll[0] : P.rl[0]), 0.4));
  const an = (s) => add(kn(s), mul(nrm(s > 0 ? P.ll[1] : P.rl[1]), 0.39));
  // Gives the meshing box around some joints. r has to cover the limb's radius plus cloth and
  // blending, because whatever lies outside the box is not meshed.
  const bb = (pts, r) => {
    const a = [1e9, 1e9, 1e9],
      b = [-1e9, -1e9, -1e9];
    for (const p of pts)
      for (let i = 0; i < 3; i++) {
        a[i] = min(a[i], p[i] - r);
        b[i] = max(b[i], p[i] + r);
      }
    return [a, b];
  };
  const depth = F ? 0.66 : 0.68;
  // e grows the trunk outwards, and that is how layers stay apart: the inner shirt uses 0.001, the
  // cloth 0.012 by default, a stripe 0.016 and the apron 0.026. Lean moves the chest by half and
  // the shoulders by the full amount, while the hips stay put.
  const torso = (e = 0) => {
    const cz = P.lean * 0.5;
    const f = smin(
      0.09,
      cone([0, Y(0.95), 0], [0, Y(1.1), cz * 0.5], F ? 0.125 : 0.125, F ? 0.098 : 0.122),
      cone([0, Y(1.1), cz * 0.5], [0, Y(1.27), cz], F ? 0.1 : 0.122, F ? 0.125 : 0.15),
    );
    const g = sz(f, depth, 0);
    const s = uni(
      cone([-wS + 0.012, Y(1.352), P.lean], [0, Y(1.375), P.lean], 0.046, 0.056),
      cone([wS - 0.012, Y(1.352), P.lean], [0, Y(1.375), P.lean], 0.046, 0.056),
    );
    const neck = cone([0, Y(1.37), P.lean], [0, Y(1.44), P.lean], 0.07, 0.05);
    let h = smin(0.07, g, s, neck);
    if (F) h = smin(0.07, h, ell([0.045, Y(1.24), 0.052], [0.065, 0.06, 0.048]), ell([-0.045, Y(1.24), 0.052], [0.065, 0.06, 0.048]));
    return off(h, e);
  };
  const arm = (s, r0, r1, r2, e = 0, t = 1) => {
    const a = sh(s),
      b = el(s),
      c = lerp(b, wr(s), t);
    return smin(0.03, cone(a, b, r0 + e, r1 + e), cone(b, c, r1 + e, r2 + e));
  };
  const skin = o.skin || "#c98a62",
    T = o.top || {},
    c1 = T.c || "#d96a3c";
  // Here type decides nothing but sleeve length. A coat, suit or jacket gets its looks from hem,
  // open, collar, rib and the rest.
  const long = T.type !== "tee";
  // top
  {
    const pts = [
      [-0.2, Y(0.8), -0.15],
      [0.2, Y(1.46), 0.18],
      [0, Y(0.8), P.lean],
    ];
    for (const s of [1, -1]) pts.push(sh(s), el(s), wr(s));
    let body = torso(T.thick ?? 0.012);
    const hem = T.hem ?? 0.86;
    body = smin(
      0.05,
      body,
      sz(cone([0, Y(hem + 0.05), 0], [0, Y(1.07), 0], (F ? 0.158 : 0.156) + (T.flare || 0), F ? 0.112 : 0.132), depth + 0.04),
    );
    // The half-space is positive below the hem, so the intersection slices off the rounded lower
    // end of the cone and leaves a flat edge. A coat with hem 0.66 goes through the same steps and
    // just ends lower.
    body = inter(body, (x, y, z) => Y(hem) - y, 0.02);
    const r = T.thick ?? 0.012;
    let f = long
      ? smin(0.03, body, arm(1, 0.047, 0.041, 0.036, r, 0.95), arm(-1, 0.047, 0.041, 0.036, r, 0.95))
      : smin(
          0.045,
          body,
          ...[1, -1].map((s) => {
            const a = sh(s),
              b = lerp(a, el(s), 0.62);
            return inter(
              cone(a, b, 0.06 + r, 0.056 + r),
              (x, y, z) => {
                // n points down the arm, so the value is positive past b and the sleeve is cut
                // square to the arm at 62% of its upper part, whatever the pose.
                const n = nrm(add(b, mul(a, -1)));
                return (x - b[0]) * n[0] + (y - b[1]) * n[1] + (z - b[2]) * n[2];
              },
              0.012,
            );
          }),
        );
    // neck hole
    f = sub(f, cone([0, Y(1.405), 0.015 + P.lean], [0, Y(1.52), 0.02 + P.lean], 0.056, 0.08), 0.02);
    if (!T.collar && !T.hood)
      part(
        torus([0, Y(1.412), 0.012 + P.lean], 0.066, 0.0105, 0.24, [1.02, 1, 0.98]),
        [-0.12, Y(1.33), -0.12],
        [0.12, Y(1.49), 0.13],
        T.neck || mix(c1, 0.14),
        { q: 0.006, no: 1 },
      );
    if (T.open) {
      const w = T.open;
      // The gap widens upwards from the usual hem height, and -z limits it to the front. For open
      // 0.03 its half-width is 0.0105 at 0.86 and about 0.028 at 1.36. Below 0.86 the inner max
      // keeps it constant.
      const V = (x, y, z) => max(abs(x) - w * (0.35 + max(0, y - Y(0.86)) * 1.15), -z + 0.0);
      f = sub(f, V, 0.012);
    }
    const [a, b] = bb(pts, 0.1);
    {
      // The sleeves and trunk are built again without blending, just to tell which one a vertex
      // belongs to. It takes the sleeve colour only if an arm is nearer by more than 4 mm; without
      // T.sleeve no vertex colours are made.
      const A1 = arm(1, 0.047, 0.041, 0.036, r, 0.95),
        A2 = arm(-1, 0.047, 0.041, 0.036, r, 0.95),
        TB = torso(r),
        h1 = hex(c1),
        h2 = T.sleeve && hex(T.sleeve);
      part(f, a, b, c1, { gloss: T.gloss || 0, cf: h2 ? (x, y, z) => (min(A1(x, y, z), A2(x, y, z)) < TB(x, y, z) - 0.004 ? h2 : h1) : 0 });
    }
    if (T.open) {
      // This is what shows through the gap. It ends at 0.87, one centimetre above the default hem,
      // so it doesn't peep out underneath, and it needs a neck hole of its own because the one
      // above was cut from f only.
      const inn = inter(torso(0.001), (x, y, z) => Y(0.87) - y, 0.01);
      part(
        sub(inn, cone([0, Y(1.405), 0.03 + P.lean], [0, Y(1.52), 0.05 + P.lean], 0.055, 0.08), 0.01),
        [-0.22, Y(0.82), -0.16],
        [0.22, Y(1.47), 0.2],
        T.inner || "#efe3cf",
      );
    }
    if (T.hood) {
      const hd = smin(
        0.04,
        torus([0, Y(1.43), -0.015 + P.lean], 0.075, 0.033, 0.35, [1.12, 1, 1.05]),
        ell([0, Y(1.385), -0.115 + P.lean], [0.1, 0.085, 0.045]),
      );
      part(hd, [-0.2, Y(1.25), -0.22], [0.2, Y(1.54), 0.16], mix(c1, 0.12));
      for (const s of [1, -1])
        part(
          cone([s * 0.035, Y(1.385), 0.105], [s * 0.04, Y(1.25), 0.125], 0.005, 0.005),
          [s > 0 ? 0 : -0.1, Y(1.2), 0.05],
          [s > 0 ? 0.1 : 0, Y(1.42), 0.16],
          "#f4ead8",
          { q: o.hq && o.hq < 0.005 ? 0.0035 : 0.006, no: 1 },
        );
    }
    if (T.collar) {
      for (const s of [1, -1])
        part(
          rbox([s * 0.052, Y(1.405), 0.075 + P.lean], [0.036, 0.05, 0.009], 0.008, s * 0.55, -0.5, s * 0.5),
          [s > 0 ? -0.01 : -0.14, Y(1.3), -0.02],
          [s > 0 ? 0.14 : 0.01, Y(1.5), 0.18],
          T.collar,
          { q: 0.006, no: 1 },
        );
      part(torus([0, Y(1.435), 0.0 + P.lean], 0.064, 0.014, 0.22, [1, 1, 1]), [-0.12, Y(1.37), -0.12], [0.12, Y(1.5), 0.12], T.collar, {
        q: 0.006,
        no: 1,
      });
    }
    if (T.rib) {
      const cc = T.rib,
        h0 = T.hem ?? 0.86;
      // The band is taken from f after the neck and front were cut, so on an open jacket it is
      // open too. Grown by 6 mm it lies on the cloth, from 4 mm below the hem to 52 mm above it.
      // The cuffs below run to 0.97 of the forearm and so cover the sleeve's end at 0.95.
      part(
        inter(off(f, 0.006), (x, y, z) => max(Y(h0) - 0.004 - y, y - Y(h0 + 0.052)), 0.01),
        [-0.3, Y(h0 - 0.03), -0.25],
        [0.3, Y(h0 + 0.08), 0.25],
        cc,
        { q: 0.009, no: 1 },
      );
      for (const s of [1, -1]) {
        const w = wr(s),
          e = el(s);
        const a = lerp(e, w, 0.84),
          b = lerp(e, w, 0.97);
        const [u, v] = bb([a, b], 0.08);
        part(cone(a, b, 0.0535, 0.05), u, v, cc, { q: 0.007, no: 1 });
      }
    }
    if (T.stripe) {
      const s = T.stripe;
      part(
        inter(torso((T.thick ?? 0.012) + 0.004), (x, y, z) => abs(y - Y(1.2)) - 0.028, 0.004),
        [-0.24, Y(1.15), -0.2],
        [0.24, Y(1.25), 0.2],
        s,
        { q: 0.008, no: 1 },
      );
    }
    if (T.apron) {
      const ap = uni(
        torso((T.thick ?? 0.012) + 0.014),
        sz(cone([0, Y(0.6), 0], [0, Y(1.07), 0], (F ? 0.175 : 0.17) + (T.flare || 0), F ? 0.125 : 0.145), depth + 0.06),
      );
      // max keeps only points that meet all the limits: in front of z 0.03, between 0.58 and 1.3
      // in height, and within 0.15 of the middle, or 0.085 above 1.08 where the bib begins.
      part(
        inter(ap, (x, y, z) => max(abs(x) - (y > Y(1.08) ? 0.085 : 0.15), 0.03 - z, y - Y(1.3), Y(0.58) - y), 0.012),
        [-0.25, Y(0.5), -0.05],
        [0.25, Y(1.35), 0.28],
        T.apron,
        { q: 0.01 },
      );
      for (const s of [1, -1])
        part(
          smin(0.01, cone([s * 0.075, Y(1.29), 0.13], [s * 0.05, Y(1.4), 0.085], 0.009, 0.009)),
          [s > 0 ? 0 : -0.13, Y(1.2), 0],
          [s > 0 ? 0.13 : 0, Y(1.45), 0.18],
          T.apron,
          { q: 0.007, no: 1 },
        );
    }
    if (T.tie) {
      part(smin(0.01, cone([0, Y(1.385), 0.1], [0, Y(1.13), 0.125], 0.012, 0.022)), [-0.05, Y(1.05), 0.06], [0.05, Y(1.42), 0.17], T.tie, {
        q: 0.006,
        no: 1,
      });
    }
  }
  if (o.cloth) {
    const u = (x, y, z) => {
      let d = 9;
      for (const p of all) {
        if (hypot(x - p.x, y - p.y, z - p.z) - p.r < d) {
          const e = p.f(x, y, z);
          if (e < d) d = e;
        }
      }
      return d;
    };
    // With o.cloth only the garment exists, and the function leaves before legs, hands and head.
    // This occluder follows the group's x alone, so place such a piece at y and z 0 without yaw or
    // scale. The group has no hand lookup, so phone can't be used on it.
    addOcc((x, y, z) => u(x - G.position.x, y, z), [G.position.x, 1.1, 0], 1);
    return G;
  }
  // pants / skirt
  if (!o.noleg) {
    const pc = o.pants || "#33424c";
    // The trousers reach up to 1.0, well under a top that ends at 0.86, so no gap opens at the
    // waist. They stop at 93% of the shin, where the shoe's upper takes over.
    const f = smin(
      0.06,
      sz(cone([0, Y(0.9), 0], [0, Y(0.97), 0], F ? 0.13 : 0.126, F ? 0.115 : 0.12), 0.7),
      ...[1, -1].map((s) =>
        smin(0.03, cone(hp(s), kn(s), F ? 0.078 : 0.076, 0.058), cone(kn(s), lerp(kn(s), an(s), 0.93), 0.058, o.wide || 0.05)),
      ),
    );
    const pts = [[0, Y(1.0), 0]];
    for (const s of [1, -1]) pts.push(hp(s), kn(s), an(s));
    const [a, b] = bb(pts, 0.16);
    part(
      inter(f, (x, y, z) => y - Y(1.0), 0.01),
      a,
      b,
      pc,
    );
    if (o.skirt) {
      const k = sz(cone([0, Y(0.62), 0], [0, Y(0.98), 0], 0.24, 0.12), 0.8);
      part(
        inter(k, (x, y, z) => Y(0.56) - y, 0.02),
        [-0.3, Y(0.5), -0.25],
        [0.3, Y(1.02), 0.25],
        o.skirt,
      );
    }
    const shoe = o.shoes || "#f2e7d6",
      sole = o.sole || "#fff8ec";
    for (const s of [1, -1]) {
      const A = an(s);
      const gy = A[1] - 0.06;
      // footyaw holds the angle for the plus x foot first, then the other. Without it the toes
      // point outwards by 0.18 radians on both sides. The foot is laid level whichever way the
      // shin goes.
      const fy = o.footyaw?.[s > 0 ? 0 : 1] ?? s * 0.18;
      const fx = sin(fy),
        fz = cos(fy);
      const toe = [A[0] + fx * 0.13, gy + 0.012, A[2] + fz * 0.13],
        heel = [A[0] - fx * 0.035, gy + 0.018, A[2] - fz * 0.035];
      const f = smin(0.04, cone(heel, toe, 0.047, 0.042), cone([A[0], A[1] + 0.02, A[2]], [A[0], gy + 0.03, A[2]], 0.046, 0.05));
      // The underside lies 0.092 below the ankle. Standing puts the ankle at 0.091, so the soles
      // meet the floor at 0; SIT gives 0.101 and ends at 0.009. The shoe is cut at lo + 0.018 and
      // the sole reaches lo + 0.024, an overlap of 6 mm that closes the seam.
      const lo = gy - 0.032;
      const [u, v] = bb([toe, heel, A], 0.09);
      part(
        inter(f, (x, y, z) => lo + 0.018 - y, 0.006),
        u,
        v,
        shoe,
        { q: 0.008 },
      );
      part(
        inter(
          inter(off(cone(heel, toe, 0.047, 0.043), 0.006), (x, y, z) => y - lo - 0.024, 0.006),
          (x, y, z) => lo - y,
          0.006,
        ),
        u,
        v,
        sole,
        { q: 0.007 },
      );
    }
  }
  // hands (+bare arms)
  for (const s of [1, -1]) {
    const w = wr(s),
      e = el(s);
    const d = nrm(add(w, mul(e, -1)));
    const side = s > 0 ? P.lh : P.rh;
    const palm = add(w, mul(d, 0.05));
    const tip = add(w, mul(d, 0.105));
    const th = add(palm, [-s * 0.03, 0.0, 0.03]);
    // The piece starts at 90% of the forearm, inside a long sleeve that ends at 95%, so no hole
    // shows at the cuff. The thumb is offset along the body's axes, inwards and forwards, and
    // doesn't turn with the forearm.
    const f = smin(
      0.022,
      cone(lerp(e, w, 0.9), w, 0.03, 0.027),
      ell(palm, [0.026, 0.045, 0.036]),
      cone(palm, add(tip, [-s * 0.008, 0, 0.012]), 0.028, 0.017),
      cone(add(w, mul(d, 0.025)), th, 0.014, 0.011),
    );
    const [u, v] = bb([w, tip, th, palm], 0.07);
    part(f, u, v, skin, { q: 0.007 });
    if (!long) {
      const [u2, v2] = bb([sh(s), e, w], 0.09);
      part(smin(0.02, cone(lerp(sh(s), e, 0.3), e, 0.045, 0.038), cone(e, w, 0.038, 0.028)), u2, v2, skin);
    }
  }
  // ---- head (own space, origin = neck base), then transformed
  const HS = o.head || 1.24;
  // Read from the last factor back: the head is scaled, turned about the base of the neck, then
  // lifted onto the shoulders. Numbers for the head below are therefore unscaled. The skull's top
  // at 0.284 becomes 0.352 with the usual 1.24, which makes the standing figure about 1.77 tall.
  const M = new THREE.Matrix4()
    .makeTranslation(0, Y(1.418), P.lean + 0.008)
    .multiply(new THREE.Matrix4().makeRotationFromEuler(new THREE.Euler(P.hp, P.hy, P.hr, "YXZ")))
    .multiply(new THREE.Matrix4().makeScale(HS, HS, HS));
  const hq = o.hq || 0.0085;
  const H = (f, lo, hi, c, op = {}) => part(f, lo, hi, c, { q: hq, ...op, m: M });
  const jw = F ? 0.068 : 0.08,
    jy = F ? 0.072 : 0.066;
  const skull = smin(
    0.05,
    ell([0, 0.172, -0.008], [0.103, 0.112, 0.112]),
    ell([0, jy + 0.028, 0.03], [jw, 0.07, 0.074]),
    ell([0, jy, 0.052], [F ? 0.032 : 0.045, 0.032, 0.036]),
  );
  // The nose is added to a separate function, so hair and beard, which grow from skull, don't get
  // a bump from it. The mouth is fitted to this one.
  const faceF = smin(0.018, skull, cone([0, 0.145, 0.108], [0, 0.117, F ? 0.124 : 0.128], 0.008, F ? 0.0125 : 0.0155));
  const ears = [1, -1].map((s) => ell([s * 0.1, 0.142, -0.005], [0.014, 0.03, 0.021], s * -0.15));
  const sk = hex(skin),
    bl = hex(mix(skin, 0.55, "#c8432f")),
    dk = hex(mix(skin, 0.16, "#3a1410"));
  const lp = (a, b, t) => [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, a[2] + (b[2] - a[2]) * t];
  H(smin(0.012, faceF, ...ears), [-0.14, -0.01, -0.14], [0.14, 0.3, 0.17], skin, {
    cf: (x, y, z) => {
      // A soft spot that is 1 at its centre and has fallen to about 0.37 at distance r. abs(x)
      // mirrors it, so one call tints both cheeks or both eye sockets. The check on z keeps it off
      // the back of the head, and beyond 0.098 it is the ears that redden.
      const g = (cx, cy, r) => Math.exp(-((abs(x) - cx) ** 2 + (y - cy) ** 2) / (r * r));
      let c = sk;
      if (z > 0.02) {
        c = lp(c, bl, 0.34 * g(0.058, 0.108, 0.024) + 0.2 * g(0, 0.118, 0.016));
        c = lp(c, dk, 0.55 * g(0.0385, 0.15, 0.024));
      }
      if (abs(x) > 0.098) c = lp(c, bl, 0.35);
      return c;
    },
  });
  H(
    cone([0, -0.04, -0.012], [0, 0.07, -0.004], F ? 0.042 : 0.053, F ? 0.038 : 0.049),
    [-0.09, -0.08, -0.09],
    [0.09, 0.11, 0.09],
    mix(skin, 0.05),
  );
  const add3 = (g, c, op = {}) => {
    // For ready-made three.js shapes. The matrix is applied to the geometry itself, so pass a
    // fresh one each time; nothing goes into all, so eyes, lips and glasses leave the occluder
    // unchanged.
    g.applyMatrix4(M);
    return addMesh(g, c, { parent: G, char: 1, nobake: op.nb, norim: op.nr, gloss: op.gloss || 0 });
  };
  // eyes
  const E = Object.assign({ open: 0.8, gaze: [0, 0], brow: 0, smile: 0.3, talk: 0, iris: "#4a2d1c", by: 0 }, o.face || {});
  const er = F ? 0.0265 : 0.0245,
    ex = 0.0395,
    ey = 0.146,
    ez = 0.084;
  for (const s of [1, -1]) {
    const sp = (r, th, c, rx, ry, op) => {
      // Makes a cap of a sphere: rotateX brings its pole to the front, then the gaze turns it, and
      // only then is it flattened and moved. Iris, pupil and glint each use a slightly larger
      // radius, 1.03, 1.045 and 1.06, so that each lies over the one before. Positive gaze looks
      // towards plus x and up.
      const g = new THREE.SphereGeometry(r, 28, 18, 0, PI * 2, 0, th);
      g.rotateX(PI / 2);
      g.rotateX(rx);
      g.rotateY(ry);
      g.scale(1, 1.12, 0.8);
      g.translate(s * ex, ey, ez);
      return add3(g, c, op);
    };
    const gx = E.gaze[0],
      gy = -E.gaze[1];
    sp(er, PI * 0.5, "#fbf4ea", 0, s * 0.22, { nb: 1 });
    sp(er * 1.03, 0.62, E.iris, gy, gx + s * 0.1, { nb: 1 });
    sp(er * 1.045, 0.34, "#120c0a", gy, gx + s * 0.1, { nb: 1 });
    sp(er * 1.06, 0.13, "#ffffff", gy - 0.32, gx + s * 0.1 + 0.28, { nb: 1 });
    // lids
    const lid = (a0, rx, c, r) => {
      const g = new THREE.SphereGeometry(er * r, 28, 14, 0, PI * 2, 0, PI * 0.5);
      g.rotateX(rx);
      g.scale(1.0, 1.13, 0.86);
      g.translate(s * ex, ey, ez);
      return add3(g, c, { nb: 1, nr: 1 });
    };
    // The lid is a half sphere tipped about x, and its front rim sinks as th grows. open 0.8 gives
    // -0.45, so the rim stays above the pupil; ASLEEP's -0.3 gives 0.65 below the middle. Its
    // squint of 0.9 lifts the lower rim from 0.98 to 0.53 below, so the two overlap and the eye is
    // shut.
    const th = 0.35 - E.open * 1.0;
    lid(0, th, mix(skin, 0.13, "#3a1410"), 1.09);
    lid(0, PI + 0.98 - (E.squint || 0) * 0.5, mix(skin, 0.05, "#3a1410"), 1.045);
    // lash line
    {
      // This has to stay the same formula as th above, or the lashes come off the edge of the lid.
      const t = 0.35 - E.open * 1.0;
      const g = new THREE.TorusGeometry(er * 1.1, F ? 0.0034 : 0.0024, 8, 24, PI * 0.86);
      g.rotateZ(PI * 0.07);
      g.rotateX(PI / 2);
      g.rotateX(t);
      g.scale(1.07, 1.14, 0.88);
      g.translate(s * ex, ey, ez);
      add3(g, "#1d1310", { nb: 1 });
    }
    // brow
    const b = E.brow,
      by = ey + 0.041 + E.by;
    // A positive brow lowers the inner end and lifts the outer one, which looks cross; a negative
    // one does the reverse. by moves the whole brow up or down.
    const p0 = new THREE.Vector3(s * 0.016, by - 0.003 - b * 0.01, 0.107),
      p1 = new THREE.Vector3(s * 0.04, by + 0.008, 0.105),
      p2 = new THREE.Vector3(s * 0.066, by - 0.003 + b * 0.006, 0.082);
    const g = new THREE.TubeGeometry(new THREE.QuadraticBezierCurve3(p0, p1, p2), 14, F ? 0.0038 : 0.0056, 8);
    add3(g, o.browc || mix(o.hair?.c || "#2a1a14", 0.15), { nb: 1 });
  }
  // mouth
  {
    const my = jy + 0.01,
      w = F ? 0.021 : 0.025,
      s = E.smile,
      mz = 0.105;
    const zf = (x) => {
      // Walks back from in front of the face until it is within 0.8 mm of the skin, so the lips
      // lie on it for either jaw shape. Steps are 80% of the distance, so as not to overshoot, and
      // 60 of them at most.
      let z = 0.14;
      for (let i = 0; i < 60; i++) {
        const d = faceF(x, my, z);
        if (d < 0.0008) break;
        z -= max(0.0008, d * 0.8);
      }
      return z;
    };
    const pts = [-1, -0.5, 0, 0.5, 1].map((t) => {
      const x = t * w;
      // t * t bends the line into a smile: with 0.3 the corners rise by 2.4 mm and the middle
      // drops by 1.2 mm, in head units. A negative smile turns it over, and smirk lifts one corner
      // while lowering the other.
      return new THREE.Vector3(x, my + s * 0.012 * (t * t) - s * 0.004 + (E.smirk || 0) * t * 0.005, zf(x) + 0.0005);
    });
    if (E.talk) {
      const g = new THREE.SphereGeometry(1, 20, 14);
      g.scale(w * 0.72 * (E.wide || 1), 0.0105 * E.talk + 0.003, 0.006);
      g.translate(0, my - 0.003, zf(0) - 0.001);
      add3(g, "#5b1f1f", { nb: 1 });
      const t = new THREE.SphereGeometry(1, 16, 8);
      t.scale(w * 0.55 * (E.wide || 1), 0.0035 * (E.wide || 1), 0.004);
      t.translate(0, my + 0.0035 * E.talk, zf(0) + 0.002);
      add3(t, "#fff6ea", { nb: 1 });
    } else
      add3(new THREE.TubeGeometry(new THREE.CatmullRomCurve3(pts), 20, F ? 0.0034 : 0.0026, 8), E.lip || mix(skin, 0.5, "#6a1f1c"), {
        nb: 1,
      });
    if (E.tongue) {
      const g = new THREE.SphereGeometry(1, 16, 12);
      g.scale(0.0095, 0.0115, 0.0085);
      g.translate(E.tongue * w * 0.45, my - 0.0105, zf(E.tongue * w * 0.45) + 0.002);
      add3(g, "#e0756c", { nb: 1, gloss: 0.4 });
    }
    if (F || E.lips) {
      const low = pts.map((p, i) => new THREE.Vector3(p.x * 0.7, p.y - 0.0055 - (i === 2 ? 0.001 : 0), p.z - 0.001));
      if (!E.talk)
        add3(new THREE.TubeGeometry(new THREE.CatmullRomCurve3(low), 16, 0.0036, 8), E.lip2 || mix(skin, 0.35, "#b8404a"), { nb: 1 });
    }
  }
  // hair
  const hc = o.hair?.c || "#2a1a14",
    ht = o.hair?.type || "short";
  const ss = (a, b, x) => {
    x = min(1, max(0, (x - a) / (b - a)));
    return x * x * (3 - 2 * x);
  };
  // The height below which hair is cut away. It climbs from lo at the back to hi at the forehead,
  // so with the defaults 0.05 at z -0.075 becomes 0.222 at z 0.058. At the front it dips by up to
  // 0.03 towards the temples, so x 0.1 there gives 0.192.
  const yl = (x, z, lo = 0.05, hi = 0.222) => lo + (hi - lo) * ss(-0.075, 0.058, z) - (z > 0.02 ? 0.03 * ss(0.06, 0.1, abs(x)) : 0);
  // Hair as a shell round the skull, v0 thick at the sides and v1 on top, changing over between y
  // 0.17 and 0.27. The sine adds a faint ripple of strands.
  const vol = (v0, v1, lo, hi) =>
    inter(
      (x, y, z) => skull(x, y, z) - v0 - (v1 - v0) * ss(0.17, 0.27, y) - 0.0022 * sin(x * 120 + z * 30),
      (x, y, z) => yl(x, z, lo, hi) - y,
      0.014,
    );
  const cap = (e, fy = 0.222) => inter(off(skull, e), (x, y, z) => yl(x, z, 0.05, fy) - y, 0.014);
  const BB = [
    [-0.17, 0.0, -0.18],
    [0.17, 0.37, 0.18],
  ];
  if (ht === "short") {
    H(vol(0.008, 0.026), ...BB, hc);
  }
  if (ht === "fade") {
    const a = hex(hc),
      b = hex(mix(hc, 0.62, skin));
    H(vol(0.003, 0.03, 0.07, 0.224), ...BB, hc, {
      cf: (x, y, z) => {
        const t = ss(0.13, 0.215, y);
        return [0, 1, 2].map((i) => b[i] + (a[i] - b[i]) * t);
      },
    });
  }
  if (ht === "quiff") {
    const s = [vol(0.007, 0.022)];
    for (let i = 0; i < 8; i++) {
      const t = (i - 3.5) / 3.5;
      s.push(
        cone(
          [t * 0.066, 0.268 - abs(t) * 0.014, 0.01],
          [t * 0.07 + 0.022, 0.292 - abs(t) * 0.02 + 0.004 * (i % 2), 0.088 - abs(t) * 0.03],
          0.03,
          0.014,
        ),
      );
    }
    H(smin(0.016, ...s), ...BB, hc);
  }
  if (ht === "curly") {
    const s = [cap(0.01)];
    let r = 7;
    // A small generator with a fixed seed, so the curls come out the same in each run; Math.random
    // would change the picture.
    const rnd = () => (r = (r * 16807) % 2147483647) / 2147483647;
    for (let i = 0; i < 90; i++) {
      // Turning by 2.39996 radians, the golden angle, while y falls from 1 spreads the clumps
      // evenly without rows. The two checks below leave out those that would cover the face or sit
      // too low.
      const u = i / 90,
        ph = i * 2.39996;
      const y = 1 - u * 1.18;
      const rr = Math.sqrt(max(0, 1 - y * y));
      const x = cos(ph) * rr,
        z = sin(ph) * rr;
      if (z > 0.45 && y < 0.55) continue;
      if (y < -0.12 && z > -0.2) continue;
      s.push(ell([x * 0.112, 0.172 + y * 0.118, -0.008 + z * 0.12], [0.026 + rnd() * 0.006, 0.026, 0.026]));
    }
    H(smin(0.012, ...s), [-0.17, 0.02, -0.18], [0.17, 0.35, 0.18], hc);
  }
  if (ht === "afro") {
    const s = [];
    let r = 3;
    const rnd = () => (r = (r * 16807) % 2147483647) / 2147483647;
    for (let i = 0; i < 130; i++) {
      const u = i / 130,
        ph = i * 2.39996;
      const y = 1 - u * 1.3;
      const rr = Math.sqrt(max(0, 1 - y * y));
      const x = cos(ph) * rr,
        z = sin(ph) * rr;
      if (z > 0.4 && y < 0.48) continue;
      s.push(ell([x * 0.128, 0.19 + y * 0.125, -0.014 + z * 0.128], [0.034 + rnd() * 0.006, 0.034, 0.034]));
    }
    H(smin(0.016, ...s, cap(0.012)), [-0.21, 0.0, -0.22], [0.21, 0.4, 0.2], hc);
  }
  if (ht === "bob") {
    const s = [cap(0.016, 0.236)];
    const L = (pts) => {
      for (let i = 0; i < pts.length - 1; i++) s.push(cone(pts[i].slice(0, 3), pts[i + 1].slice(0, 3), pts[i][3], pts[i + 1][3]));
    };
    L([
      [0.03, 0.272, 0.045, 0.022],
      [0.072, 0.243, 0.066, 0.024],
      [0.104, 0.185, 0.05, 0.022],
      [0.113, 0.11, 0.04, 0.024],
      [0.104, 0.04, 0.045, 0.02],
    ]);
    L([
      [0.03, 0.272, 0.045, 0.022],
      [-0.05, 0.262, 0.072, 0.026],
      [-0.1, 0.2, 0.058, 0.023],
      [-0.114, 0.11, 0.04, 0.025],
      [-0.104, 0.04, 0.045, 0.02],
    ]);
    for (const q of [1, -1])
      L([
        [q * 0.075, 0.2, -0.05, 0.048],
        [q * 0.092, 0.1, -0.045, 0.042],
        [q * 0.085, 0.045, -0.04, 0.034],
      ]);
    L([
      [0, 0.2, -0.07, 0.07],
      [0, 0.07, -0.075, 0.07],
      [0, 0.05, -0.075, 0.055],
    ]);
    H(smin(0.022, ...s), [-0.19, -0.04, -0.2], [0.19, 0.34, 0.18], hc);
  }
  if (ht === "long") {
    const s = [cap(0.016, 0.236)];
    const L = (pts) => {
      for (let i = 0; i < pts.length - 1; i++) s.push(cone(pts[i].slice(0, 3), pts[i + 1].slice(0, 3), pts[i][3], pts[i + 1][3]));
    };
    L([
      [-0.028, 0.272, 0.045, 0.022],
      [-0.072, 0.243, 0.066, 0.024],
      [-0.104, 0.185, 0.05, 0.02],
      [-0.112, 0.1, 0.042, 0.02],
      [-0.106, 0.01, 0.05, 0.021],
      [-0.098, -0.08, 0.066, 0.018],
      [-0.082, -0.15, 0.082, 0.006],
    ]);
    L([
      [-0.028, 0.272, 0.045, 0.022],
      [0.05, 0.26, 0.07, 0.024],
      [0.098, 0.2, 0.056, 0.021],
      [0.113, 0.11, 0.042, 0.021],
      [0.108, 0.01, 0.048, 0.022],
      [0.1, -0.07, 0.062, 0.02],
      [0.086, -0.14, 0.08, 0.006],
    ]);
    for (const q of [1, -1])
      L([
        [q * 0.075, 0.2, -0.05, 0.045],
        [q * 0.1, 0.08, -0.04, 0.036],
        [q * 0.1, -0.05, -0.03, 0.034],
        [q * 0.085, -0.17, -0.02, 0.02],
      ]);
    L([
      [0, 0.2, -0.07, 0.07],
      [0, 0.04, -0.08, 0.075],
      [0, -0.1, -0.09, 0.07],
      [0, -0.18, -0.09, 0.04],
    ]);
    H(smin(0.02, ...s), [-0.19, -0.24, -0.2], [0.19, 0.34, 0.18], hc);
  }
  if (ht === "bun") {
    H(
      smin(
        0.03,
        cap(0.013),
        cone([0.02, 0.268, 0.055], [-0.08, 0.212, 0.075], 0.02, 0.014),
        cone([0.02, 0.268, 0.055], [0.086, 0.205, 0.068], 0.02, 0.014),
      ),
      [-0.16, 0.02, -0.17],
      [0.16, 0.33, 0.17],
      hc,
    );
    // The knot is meshed on its own, so it keeps a crease where it meets the head instead of
    // melting into the cap.
    H(ell([0, 0.3, -0.06], [0.055, 0.05, 0.055]), [-0.08, 0.23, -0.14], [0.08, 0.37, 0.02], hc);
  }
  if (ht === "mohawk") {
    H(
      inter(off(skull, 0.003), (x, y, z) => yl(x, z, 0.07, 0.224) - y, 0.014),
      ...BB,
      mix(hc, 0.6, skin),
    );
    const s = [];
    for (let i = 0; i < 7; i++) {
      // The spikes fan out from the front over the crown: a runs from -0.62 to 1.54, 0 is straight
      // up and larger angles lean back. Each starts at the scalp and goes outwards along the same
      // angle.
      const a = -0.62 + i * 0.36,
        u = [0, 0.17 + cos(a) * 0.1, -0.01 - sin(a) * 0.105];
      s.push(cone(u, [0, 0.175 + cos(a) * 0.178, -0.01 - sin(a) * 0.16], 0.017, 0.011));
    }
    H(smin(0.016, ...s), [-0.06, 0.05, -0.22], [0.06, 0.4, 0.2], hc);
  }
  if (ht === "plait") {
    H(
      smin(
        0.03,
        cap(0.013),
        cone([0.02, 0.268, 0.055], [-0.08, 0.212, 0.075], 0.02, 0.014),
        cone([0.02, 0.268, 0.055], [0.086, 0.205, 0.068], 0.02, 0.014),
      ),
      [-0.16, 0.02, -0.17],
      [0.16, 0.33, 0.17],
      hc,
    );
    const s = [];
    for (let i = 0; i < 6; i++)
      s.push(ell([0.1 + (i % 2) * 0.012, 0.09 - i * 0.036, 0.02 + i * 0.009], [0.025 - i * 0.0015, 0.028, 0.024]));
    H(smin(0.006, ...s), [0.03, -0.16, -0.06], [0.18, 0.17, 0.14], hc);
  }
  if (ht === "sides") {
    H(
      inter(off(skull, 0.014), (x, y, z) => max(y - 0.185, 0.07 - y, z - 0.0, 0.055 - abs(x) * (z > -0.07 ? 1 : 9)), 0.012),
      [-0.15, 0.03, -0.17],
      [0.15, 0.24, 0.06],
      hc,
    );
  }
  if (ht === "bald") {
    H(
      inter(off(skull, 0.004), (x, y, z) => max(y - 0.19, 0.08 - y, z + 0.02), 0.01),
      [-0.14, 0.05, -0.15],
      [0.14, 0.25, 0.05],
      mix(hc, 0.4, skin),
    );
  }
  if (o.beard) {
    // The upper edge is at 0.118 in front and climbs 8 mm for each centimetre further back than z
    // 0.05, reaching 0.158 at z 0 near the ears. The mouth is cut out afterwards, or the beard
    // would cover the lips.
    const f = inter(
      off(skull, 0.012),
      (x, y, z) => max(y - (0.118 + max(0, 0.05 - z) * 0.8 - (abs(x) < 0.03 && z > 0.05 ? (0.03 - abs(x)) * 0.0 : 0)), -z - 0.005),
      0.012,
    );
    const m = ell([0, jy + 0.012, 0.12], [0.017, 0.005, 0.025]);
    H(sub(f, m, 0.006), [-0.13, -0.03, -0.03], [0.13, 0.17, 0.16], o.beard, { q: 0.006 });
    if (o.tache !== 0)
      H(
        smin(
          0.01,
          cone([0.004, jy + 0.028, 0.118], [0.03, jy + 0.016, 0.1], 0.0085, 0.005),
          cone([-0.004, jy + 0.028, 0.118], [-0.03, jy + 0.016, 0.1], 0.0085, 0.005),
        ),
        [-0.06, 0.04, 0.05],
        [0.06, 0.14, 0.16],
        o.beard,
        { q: 0.005 },
      );
  }
  if (o.tache2) {
    H(
      smin(
        0.008,
        cone([0.003, jy + 0.029, 0.12], [0.026, jy + 0.021, 0.108], 0.007, 0.0035),
        cone([-0.003, jy + 0.029, 0.12], [-0.026, jy + 0.021, 0.108], 0.007, 0.0035),
      ),
      [-0.06, 0.04, 0.05],
      [0.06, 0.14, 0.16],
      o.tache2,
      { q: 0.0045 },
    );
  }
  if (o.cap) {
    H(
      inter(off(ell([0, 0.185, -0.008], [0.112, 0.108, 0.122]), 0.008), (x, y, z) => 0.196 - y, 0.01),
      [-0.16, 0.16, -0.17],
      [0.16, 0.34, 0.17],
      o.cap,
    );
    H(
      inter(ell([0, 0.2, 0.115], [0.085, 0.013, 0.085], 0, 0.22), (x, y, z) => 0.05 - z, 0.01),
      [-0.12, 0.14, 0.03],
      [0.12, 0.26, 0.24],
      mix(o.cap, 0.15),
      { q: 0.006 },
    );
  }
  if (o.beanie) {
    // The hair isn't cut away under a beanie, so fuller styles need a wider one or they would poke
    // through. The rolled edge below grows by the same be.
    const be = ["bob", "long", "afro", "curly"].includes(ht) ? 0.03 : 0.012;
    H(
      inter(off(ell([0, 0.2, -0.01], [0.112, 0.112, 0.12]), be), (x, y, z) => 0.2 - y + z * 0.12, 0.012),
      [-0.18, 0.14, -0.19],
      [0.18, 0.38, 0.19],
      o.beanie,
    );
    H(torus([0, 0.204, -0.01], 0.101 + be, 0.02, -0.12, [1, 1, 1.08]), [-0.19, 0.14, -0.2], [0.19, 0.26, 0.2], mix(o.beanie, 0.15));
  }
  if (o.glasses) {
    for (const s of [1, -1]) {
      const g = new THREE.TorusGeometry(0.027, 0.0032, 8, 28);
      g.translate(s * 0.04, 0.143, 0.118);
      add3(g, o.glasses, { nb: 1 });
    }
    const b = new THREE.CylinderGeometry(0.003, 0.003, 0.026, 8);
    b.rotateZ(PI / 2);
    b.translate(0, 0.148, 0.121);
    add3(b, o.glasses, { nb: 1 });
  }
  if (o.shades) {
    for (const s of [1, -1]) {
      const g = new THREE.SphereGeometry(1, 24, 16);
      g.scale(0.03, 0.023, 0.012);
      g.translate(s * 0.04, 0.145, 0.112);
      add3(g, o.shades, { nb: 1, gloss: 0.9 });
    }
    const b = new THREE.CylinderGeometry(0.004, 0.004, 0.03, 8);
    b.rotateZ(PI / 2);
    b.translate(0, 0.152, 0.12);
    add3(b, o.shades, { nb: 1 });
  }
  if (o.earring) {
    for (const s of [1, -1]) {
      const g = new THREE.TorusGeometry(0.012, 0.0024, 8, 20);
      g.translate(s * 0.106, 0.1, 0.0);
      add3(g, "#f0c060", { nb: 1, gloss: 0.8 });
    }
  }
  // occluder
  const yaw = -(o.yaw || 0),
    cy = cos(yaw),
    sy = sin(yaw),
    pos = o.pos || [0, 0, 0];
  const u = (x, y, z) => {
    let d = 9;
    for (const p of all) {
      // The distance to a part's bounding ball shows whether it could beat the best so far; if
      // not, its costly function is skipped. 9 simply stands for far away.
      if (hypot(x - p.x, y - p.y, z - p.z) - p.r < d) {
        const e = p.f(x, y, z);
        if (e < d) d = e;
      }
    }
    return d;
  };
  addOcc(
    (x, y, z) => {
      // Takes the point into body space by undoing position, scale and yaw, in that order, and
      // multiplies the result by sc to get metres again. pos, yaw and scale are those given at
      // build time: moving the group later doesn't move the occluder, which is why lying puts in
      // its own.
      x = (x - pos[0]) / sc;
      y = (y - pos[1]) / sc;
      z = (z - pos[2]) / sc;
      return u(x * cy + z * sy, y, -x * sy + z * cy) * sc;
    },
    [pos[0], pos[1] + 0.88 * sc, pos[2]],
    1.0 * sc,
  );
  G.userData.hand = (s) => {
    // The point lies 0.07 beyond the wrist, in the palm. The world matrix is refreshed with its
    // parents on each call, so the answer holds after the group was moved or scaled.
    const v = new THREE.Vector3(...add(wr(s), mul(nrm(add(wr(s), mul(el(s), -1))), 0.07)));
    G.updateWorldMatrix(true, false);
    return v.applyMatrix4(G.matrixWorld);
  };
  G.userData.ankle = (s) => {
    const v = new THREE.Vector3(...an(s));
    G.updateWorldMatrix(true, false);
    return v.applyMatrix4(G.matrixWorld);
  };
  return G;
}
// prop in hand: phone
export function phone(ch, s, rot = [-0.5, 0, 0]) {
  const g = new THREE.BoxGeometry(0.072, 0.145, 0.011);
  const h = ch.userData.hand(s);
  // hand answers in world space, but the phone becomes a child of the character, so the point is
  // converted back in place. The small offsets below thus follow the body's axes, forwards and up.
  ch.worldToLocal(h);
  const m = addMesh(g, "#16201f", { parent: ch, char: 1, nobake: 1 });
  m.position.copy(h);
  m.position.z += 0.03;
  m.position.y += 0.035;
  m.rotation.set(...rot);
  const sgeo = new THREE.PlaneGeometry(0.064, 0.134);
  const sm = addMesh(sgeo, "#bfeee8", { parent: m, emi: 0.9 });
  // Half the case is 0.0055 thick, so the screen floats 0.7 mm in front of it; level with the
  // surface the two would flicker.
  sm.position.z = 0.0062;
  return m;
}

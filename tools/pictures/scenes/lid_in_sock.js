// Lid "6 of 6" in one sock; the foot it belongs to is bare.
import { K, T, bake, camera, cone, ell, hex, lamp, lid, maker, place, rbox, render, smin, sub, torus, uni } from "../kit/stage.js";

const { abs, max, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.5, 0.65, 0.55], k: 0.82 });
  // The cloth is a flat slab with its top at about 0.1. Slow waves bend it, and the max() of two
  // quick sines adds a raised grid, one bump about every 0.39 units both ways.
  K.blob(
    (x, y, z) =>
      rbox([0, -0.2, 0], [5, 0.3, 4.5], 0.1)(x, y, z) - 0.03 * sin(x * 2.1 + z) * sin(z * 1.7) - 0.012 * max(sin(x * 16), sin(z * 16)),
    [-4.2, -0.2, -3.6],
    [4.2, 0.3, 3.6],
    0.045,
    "#e9dfca",
    { char: 1 },
  );
  // sock: leg towards the top left, lid looking out
  const s1 = hex("#2f7f82"),
    s2 = hex("#f2e6cd");
  // M is kept apart from the maker because the lid is placed relative to the sock further down.
  const M = place(-0.35, 0.32, 0.0, 0.25),
    k = maker(M);
  // Heel, foot and leg flow into each other over a blend of 0.25; a small value would show them as
  // separate lumps.
  const body = smin(
    0.25,
    ell([0, 0, -0.15], [0.86, 0.27, 0.75]),
    ell([0.02, 0, 0.75], [0.52, 0.25, 0.5]),
    cone([0.05, 0, 1.05], [0.85, 0, 1.42], 0.3, 0.24),
  );
  // Two things come off the ribbed body: everything beyond z = -0.62, which makes the flat
  // opening, and a box that goes on to z = -0.38, which makes the pocket for the lid.
  k.A(
    sub(
      (x, y, z) => body(x, y, z) - 0.014 * abs(sin(x * 22)),
      uni(rbox([0, 0.03, -1.0], [0.78, 0.1, 0.62], 0.08), (x, y, z) => z + 0.62),
      0.04,
    ),
    [-1.1, -0.4, -1.1],
    [1.4, 0.4, 1.9],
    0.019,
    "#2f7f82",
    {
      cf: (x, y, z) => {
        // Past x 0.4 the stripes lean, so they follow the leg as it turns away.
        const u = z + (x > 0.4 ? (x - 0.4) * 0.5 : 0);
        // The end of the leg is tested first, or the stripes would run over it.
        if (x > 0.78 && z > 1.1) return hex("#d9a548");
        // Stripes repeat every 2 / 3.1, about 0.65 units. The + 9 keeps the remainder positive for
        // negative u. At u 0 it gives 9 % 2 - 1 = 0, so cream; at u 0.3 it gives 0.93, so teal.
        return abs(((u * 3.1 + 9) % 2) - 1) < 0.5 ? s2 : s1;
      },
    },
  );
  k.A(
    (x, y, z) => smin(0.02, torus([0, 0, -0.62], 0.5, 0.1, 0, [1.08, 1, 0.14]))(x, y, z),
    [-1.1, -0.3, -0.9],
    [1.1, 0.3, -0.4],
    0.025,
    "#d9a548",
    { noocc: 1 },
  );
  // clone() is needed because multiply() changes the matrix it's called on, and M belongs to the
  // sock.
  lid(M.clone().multiply(place(0, -0.08, -0.86, 0, -0.05, 0, 1.72)), 1.72, "6 of 6", { ty: 175, px: 150 });
  // one foot has given its sock away
  const foot = (x, z, ry, sock) => {
    const F = place(x, 0.42, z, ry),
      q = maker(F);
    const f = [
      ell([0, 0.0, 0.1], [0.3, 0.22, 0.48]),
      ell([0, 0, 0.5], [0.24, 0.22, 0.24]),
      cone([0, 0.02, 0.55], [0, 0.1, 1.5], 0.21, 0.27),
    ];
    // Only a bare foot gets toes. The first is bigger and has its own place; for the others i * i
    // pulls them back in a curve, from z -0.318 to -0.138.
    if (!sock)
      for (let i = 0; i < 5; i++)
        f.push(ell([i ? -0.15 + i * 0.098 : -0.2, 0.05, i ? -0.33 + i * i * 0.012 : -0.36], i ? [0.062, 0.075, 0.08] : [0.1, 0.1, 0.12]));
    // The blend is 0.1 under a sock, for one smooth shape, but 0.035 on the bare foot, so the toes
    // don't run together.
    q.A(smin(sock ? 0.1 : 0.035, ...f), [-0.6, -0.4, -0.7], [0.6, 0.5, 1.7], 0.024, T.SKIN, {
      cf: (X, Y, Z) =>
        !sock ? (Z < -0.2 ? hex("#d08f72") : hex(T.SKIN)) : Z < -0.12 ? hex("#d9a548") : abs(((Z * 3.1 + 9) % 2) - 1) < 0.5 ? s2 : s1,
    });
  };
  foot(1.75, 0.62, -0.12, 0);
  foot(2.75, 0.95, -0.3, 1);
  K.blob(
    (x, y, z) =>
      smin(0.2, rbox([2.4, 0.35, 3.0], [2.2, 0.5, 1.0], 0.35), ell([2.3, 0.6, 2.6], [1.1, 0.4, 0.8]))(x, y, z) - 0.02 * sin(x * 5),
    [-0.2, -0.3, 1.4],
    [4.9, 1.3, 4.3],
    0.06,
    "#7d3f5c",
    { char: 1 },
  );
  bake();
  return render(camera(w, h, 27, [0.75, 7.4, 3.2], [0.72, 0.1, 0.1], 0.05), w, h, { focus: 8, blur: 0.9, keep: 0.1 });
};

// The cot from above, in a ring of shoes and paws.
import { K, S, baby, bake, box, camera, cone, cot, dog, ell, hex, lamp, light, place, rbox, render, shoe, smin } from "../kit/stage.js";
import { HAT } from "../parts/hat.js";

const { PI, abs, cos, sin } = Math;

export default async (w, h) => {
  lamp({ L: [-0.45, 0.8, 0.4], k: 0.82, bg: "#27434a" });
  // Planks are 0.385 wide at a pitch of 0.4, which leaves gaps of 0.015. Their tops are at y = 0,
  // the height the shoes are placed at.
  for (let i = 0; i < 16; i++) box(0.385, 0.1, 6, -3 + i * 0.4, -0.05, 0, i % 2 ? "#a9795a" : "#9f7053", { seg: 0.05, r: 0.008 });
  cot(place(0, 0, 0), 1.12, { seg: 0.05 });
  const s = 0.15;
  // The -PI / 2 pitch lays the baby down. The arms are listed after HAT, so they win over any arms
  // that HAT might carry.
  baby(place(0.0, 0.42, -0.1, 0.0, -PI / 2, 0.06, s), s, {
    mood: "asleep",
    ...HAT,
    la: [
      [0.66, -0.7, 0.14],
      [0.82, -0.2, 0.3],
    ],
    ra: [
      [-0.66, -0.7, 0.14],
      [-0.8, -0.2, 0.3],
    ],
  });
  const st = [hex("#2f7f82"), hex("#f3ead9")];
  // The blanket is a flat slab blended with a bump over the body. Taking the small sine off the
  // distance pushes the surface in and out by up to 0.004, which gives it ripples.
  K.blob(
    (x, y, z) =>
      smin(0.05, rbox([0, 0.39, 0.17], [0.42, 0.045, 0.14], 0.035), ell([0, 0.43, 0.13], [0.1, 0.075, 0.17]))(x, y, z) -
      0.004 * sin(x * 40 + z * 9),
    [-0.5, 0.25, -0.08],
    [0.5, 0.56, 0.4],
    0.014,
    "#2f7f82",
    { char: 1 },
  );
  {
    // Picks up the blanket as the newest child of S. Anything added to S between the blob and this
    // line would get the stripes instead.
    const m = S.children[S.children.length - 1],
      p = m.geometry.attributes.position.array,
      c = m.geometry.attributes.color.array;
    for (let i = 0; i < p.length; i += 3) {
      // Stripes by x, each 1/14 wide. At x = 0 the remainder of 40 is 0, the distance from 1 is 1,
      // and the vertex turns cream; at x = 1/14 it is 0 and the vertex turns teal. Adding 40 keeps
      // the left operand positive, because % in JavaScript keeps the sign.
      const q = st[abs(((p[i] * 14 + 40) % 2) - 1) < 0.5 ? 0 : 1];
      c[i] = q[0];
      c[i + 1] = q[1];
      c[i + 2] = q[2];
    }
  }
  // a ring of shoes and paws
  const ring = [
    ["boot", "#2b2420", 1.22],
    ["slipper", "#7d3f5c", 0.95],
    ["sneaker", "#f2e7d6", 1],
    ["clog", "#5d9a6b", 0.95],
    ["oxford", "#1d1a18", 1],
    ["boot", "#8a5c45", 0.95],
    ["mine", "", 1],
  ];
  // Places one shoe, moved dx along its own sideways axis (cos a, -sin a). A pair therefore stays
  // side by side whichever way it points: at a = -PI / 2 the whole offset goes into z.
  const at = (x, z, a, kind, c, k, dx) => {
    const S1 = 0.118 * k;
    shoe(place(x + cos(a) * dx, 0, z - sin(a) * dx, a, 0, 0, S1), S1, kind, c, { q: 0.04, w: 1.06 });
  };
  // Position and turn for each entry of ring, matched by index. An extra ring entry without a row
  // here would throw when it is unpacked.
  const P7 = [
    [-0.83, -0.98, 0.42],
    [0.03, -1.02, 0],
    [0.88, -0.96, -0.45],
    [1.32, -0.1, -PI / 2],
    [0.98, 0.93, PI + 0.5],
    [-1.33, -0.12, PI / 2],
    [-0.98, 0.93, PI - 0.5],
  ];
  ring.forEach(([kind, c, k], i) => {
    const [x, z, a] = P7[i];
    // The odd pair: one oxford and one sneaker with their own colours, so the colour in the ring
    // entry isn't used.
    if (kind === "mine") {
      at(x, z, a, "oxford", "#8a4a26", 1, -0.085);
      at(x, z, a, "sneaker", "#33587a", 1, 0.085);
    } else {
      at(x, z, a, kind, c, k, -0.085 * k);
      at(x, z, a, kind, c, k, 0.085 * k);
    }
  });
  // Two front legs, each a tapered leg, a round foot and three toes 0.05 apart, blended into one
  // skin. The corner points move with q as well, so each box stays around its own leg.
  for (const q of [-1, 1])
    K.blob(
      smin(
        0.022,
        cone([q * 0.17, 0.06, 1.3], [q * 0.14, 0.05, 0.9], 0.055, 0.05),
        ell([q * 0.14, 0.045, 0.84], [0.075, 0.055, 0.075]),
        ...[-1, 0, 1].map((i) => ell([q * 0.14 + i * 0.05, 0.045, 0.765], [0.027, 0.036, 0.04])),
      ),
      [q * 0.15 - 0.15, -0.03, 0.65],
      [q * 0.15 + 0.15, 0.16, 1.35],
      0.012,
      "#b98a5e",
      { char: 1 },
    );
  dog(place(0.0, 0.3, 1.08, PI, -0.35, 0.1, 0.3), 0.3, { q: 0.028, mouth: 0 });
  light(0, 0, 2.4, 0.6, 4.5, "#ffc27a", 0.9);
  bake();
  // The camera looks down from y 3.95, and focus 3.9 is about its distance to the baby.
  return render(camera(w, h, 28.5, [0.03, 3.95, 1.5], [0.0, 0.1, 0.02], 0.02), w, h, { focus: 3.9, blur: 0.5, keep: 0.2 });
};

// Size thirty-nine and size fifty, under the car.
import {
  K,
  bake,
  box,
  camera,
  cone,
  cyl,
  ell,
  hotelCar,
  lamp,
  light,
  maker,
  mix,
  palm,
  place,
  rbox,
  rcyl,
  render,
  shoe,
  sub,
  torus,
} from "../kit/stage.js";
import { TOBY } from "../parts/toby.js";

const { PI, sin } = Math;

/**
 * The wall of spanners and the car on its blocks come first, then two pairs of boots, the reaching
 * hand and the dropped spanner. They all go into one scene that is baked once and rendered.
 */
export default async (w, h) => {
  lamp({ L: [-0.3, 0.35, 0.88], k: 0.86, s: 0.52, gnd: "#6a4a44", bg: "#24353b" });
  box(12, 0.1, 8, 0, -0.05, 0, "#7d7f7c", { seg: 0.12 });
  box(12, 5, 0.15, 0, 2.4, -3.2, "#5f7376", { seg: 0.25 });
  for (let i = 0; i < 7; i++) {
    // The last term tilts the spanners by -0.1, 0 and 0.1 in turn, so the row doesn't hang like a
    // ruler.
    const k = maker(place(-2.6 + i * 0.62, 2.05, -3.05, 0, 0, 0.1 * ((i % 3) - 1)));
    k.B(0.07, 0.42, 0.03, 0, 0, 0, "#c9cfca", { gloss: 0.8, r: 0.01 });
    // Swapping the coordinates stands the ring upright in the plane of the handle. The second
    // field removes what lies above y = 0.22, which leaves a jaw open at the top.
    k.A(
      (x, y, z) => sub(torus([0, 0, 0], 0.05, 0.028), (a, b, c) => -a - 0.02, 0.005)(y - 0.24, z, x),
      [-0.12, 0.12, -0.05],
      [0.12, 0.36, 0.05],
      0.012,
      "#c9cfca",
      { gloss: 0.8 },
    );
  }
  hotelCar(place(0.1, 0.23, -0.75, 0.06), 1, { q: 0.034 });
  for (const [x, z] of [
    [-1.5, -0.1],
    [1.75, -0.2],
  ]) {
    box(0.42, 0.2, 0.4, x, 0.1, z, "#8a5c45", { r: 0.02 });
  }
  // size thirty-nine, and size fifty. People have moved out of them
  const leg = (x, z, s, c, pc, ry) => {
    const k = maker(place(x, 0.0, z, ry));
    // The numbers were set for a boot of size 0.11 and s / 0.11 rescales them: 0.178 gives a
    // factor of 1.62 and an upper leg radius of 0.186. The sampling box doesn't scale. That leg
    // tops out near 0.40 under a limit of 0.45, and an s above about 0.2 would be cut off.
    k.A(
      cone([0, (0.13 * s) / 0.11, -0.95], [0, (0.11 * s) / 0.11, (-0.24 * s) / 0.11], (0.115 * s) / 0.11, (0.07 * s) / 0.11),
      [-0.3, -0.05, -1.2],
      [0.3, 0.45, 0.15],
      0.02,
      pc,
    );
    shoe(place(x + sin(ry) * 0.02, (0.06 * s) / 0.11, z + 0.03, ry, -PI / 2 + 0.28, 0, s), s, "boot", c, { q: 0.03, toe: mix(c, 0.15) });
  };
  leg(-0.86, 0.42, 0.098, "#6b4a38", "#4f4a44", -0.12);
  leg(-0.58, 0.44, 0.098, "#6b4a38", "#4f4a44", 0.16);
  leg(0.34, 0.55, 0.178, "#2b2420", "#3d4b52", -0.14);
  leg(0.86, 0.55, 0.178, "#2b2420", "#3d4b52", 0.17);
  // a hand would like the thirteen
  const hd = place(-1.32, 0.05, 0.62, 0.7, PI / 2 - 0.1, 0, 0.13);
  palm(hd, 0.13, { skin: TOBY, old: 1, curl: 0.2, thumb: 0.2, q: 0.04, sleeve: "#6b7a72" });
  const k = maker(place(-1.12, 0.03, 1.05, 0.5));
  k.B(0.05, 0.022, 0.34, 0, 0, 0, "#c9cfca", { gloss: 0.9, r: 0.008 });
  // A disc at each end of the handle, with a block taken out of it. The block runs from 0.195 to
  // 0.275 and the disc ends at 0.26, so the notch breaks through the rim and makes an open jaw.
  for (const q of [-1, 1])
    k.A(
      sub(rcyl([0, 0, q * 0.2], 0.06, 0.016, 0.006), rbox([0, 0, q * 0.235], [0.026, 0.05, 0.04], 0.004), 0.004),
      [-0.09, -0.04, q * 0.2 - 0.1],
      [0.09, 0.04, q * 0.2 + 0.1],
      0.008,
      "#c9cfca",
      { gloss: 0.9 },
    );
  K.blob(ell([0.02, 0.0, 0.95], [0.12, 0.012, 0.09]), [-0.15, -0.02, 0.8], [0.2, 0.03, 1.1], 0.01, "#14181a", { char: 1, norim: 1 });
  cyl(0.01, 0.01, 1.4, -1.9, 3.2, 0.3, "#101c1f", { noocc: 1 });
  light(0, -0.2, 1.9, 1.8, 4, "#ffd2a0", 1.5);
  bake();
  return render(camera(w, h, 29, [-0.05, 0.78, 3.4], [-0.08, 0.33, 0], 0.02), w, h, { focus: 3.1, blur: 0.5, keep: 0.2 });
};

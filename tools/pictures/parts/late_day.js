/*
 * Sets a warm daylight lamp and a matching sky; o is spread last, so its fields override the
 * defaults, while o.stops replaces the whole gradient.
 */
import { lamp, sky } from "../kit/stage.js";

export const day = (o = {}) => {
  lamp({ L: [-0.45, 0.65, 0.6], k: 0.84, key: "#ffe0b4", sky: "#a9c4c6", s: 0.54, bg: "#a9c9cc", ...o });
  sky(
    o.stops || [
      [-0.05, "#f2dcb0"],
      [0.12, "#cfdcd2"],
      [0.5, "#86b4c2"],
    ],
  );
};

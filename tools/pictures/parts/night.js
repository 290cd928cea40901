/*
 * Sets a dim, bluish lamp and a dark sky; fields in o override the lamp's defaults, and o.stops
 * replaces the gradient as a whole.
 */
import { lamp, sky } from "../kit/stage.js";

export const night = (o = {}) => {
  lamp({ L: [-0.4, 0.7, 0.55], k: 0.34, key: "#cfdcff", sky: "#5f7f96", s: 0.5, gnd: "#3f3f55", r: 1.2, bg: "#16262f", ...o });
  sky(
    o.stops || [
      [-0.05, "#4a5568"],
      [0.2, "#25384a"],
      [0.5, "#14222d"],
    ],
  );
};

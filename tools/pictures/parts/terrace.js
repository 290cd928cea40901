/*
 * Lays out a street with a row of five houses, each with a door, a step and three windows. Which
 * windows are lit comes from P.rnd, so the pattern depends on the random state at the time of the
 * call.
 */
import { P, box, door, pane4, place } from "../kit/stage.js";

// the street of the Abbotts
export const terrace = (z = -3.2, lit = 0.12) => {
  box(18, 0.1, 6, 0, -0.06, 2.4, "#7d8286", { seg: 0.25 });
  box(18, 0.16, 3.2, 0, 0.0, -1.0, "#c9bda6", { seg: 0.14 });
  box(18, 0.17, 0.14, 0, 0.0, 0.62, "#a9a294", { seg: 0.4 });
  const C = ["#a5654a", "#c9a07a", "#8fa396", "#b37a62"];
  for (let i = 0; i < 5; i++) {
    const x = -6 + i * 3;
    box(2.96, 5.4, 2, x, 2.7, z - 0.6, C[i % 4], { seg: 0.25 });
    door(place(x - 0.72, 0.08, z + 0.43), 0.95, ["#2f6ea0", "#2f7a52", "#d9a548", "#7d3f5c", "#c9573a"][i], "");
    // With lit at 0.12 the threshold is 0.48 here and 0.36 upstairs.
    pane4(place(x + 0.55, 1.5, z + 0.42), 1, 0.95, 1.05, P.rnd() < lit * 4 ? "#ffd08a" : "#6f8f9a", { emi: 0.8 });
    for (const q of [-0.72, 0.55])
      pane4(place(x + q, 3.7, z + 0.42), 1, 0.7, 0.95, P.rnd() < lit * 3 ? "#ffd08a" : "#6f8f9a", { emi: 0.8 });
    box(1.1, 0.1, 0.5, x - 0.72, 0.1, z + 0.72, "#a9a294", { r: 0.02 });
  }
};

/**
 * Holds one colour, a light peach, as a hex string.
 */
export const CLEAN = "#e2b595";

/**
 * Holds one colour, a soft peach, as a hex string.
 */
export const OLD = "#e3b496";

/**
 * Holds one colour, a very dark warm brown rather than pure black.
 */
export const BLACK = "#3a2a26";

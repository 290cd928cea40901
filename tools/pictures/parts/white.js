/**
 * Keeps one warm off-white for the modules that import it.
 */
export const WHITE = "#f1e2c0";

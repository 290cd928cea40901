/**
 * Holds three greys under the keys that baby takes for hats.
 */
export const TINY = { hat: "#8f969a", hat2: "#a9b0b3", pom: "#c3cacc" };

/**
 * One set of options under the names that baby and knit read, ready to spread into theirs.
 */
export const HAT = { hat: "#7d3f5c", hat2: "#9a5a74", pom: "#7fa06a", suit: "#f4ead6" };

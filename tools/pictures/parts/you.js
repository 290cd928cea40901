/*
 * Exposes the skin of CAST.you, read once at import.
 */
import { CAST } from "../kit/stage.js";

export const YOU = CAST.you.skin;

/*
 * Exposes one cast member's skin, read once at import.
 */
import { CAST } from "../kit/stage.js";

export const TOBY = CAST.toby.skin;

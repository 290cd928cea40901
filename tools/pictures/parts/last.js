/*
 * Returns the scene's newest direct child, so call it before anything else is added; an empty
 * scene gives undefined.
 */
import { S } from "../kit/stage.js";

export const last = () => S.children[S.children.length - 1];

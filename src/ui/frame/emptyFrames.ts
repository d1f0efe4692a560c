/**
 * Pages that are still empty frames, by their route. Whoever builds one takes its line off, and
 * everything that leads there appears by itself: see `isBuilt`.
 */
export const EMPTY_FRAMES: readonly string[] = [];

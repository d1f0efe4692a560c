/** Of `QText`, and so of every skeleton bar that stands in for one. */
export const textLineHeight = (size: number): number => Math.round((size * 135) / 100);

export const textBarHeight = (size: number): number => Math.max(6, Math.round(size * 0.72));

/** Sideways travel from which a touch on the slider is a drag, and below which it is a tap. */
const DRAG_SLOP_PX = 4;

// Stands first: a function for the animation thread takes along what it calls when it is made.
function clampPercent(value: number): number {
  'worklet';
  return Math.min(100, Math.max(0, value));
}

/** What the slider draws: a value that is no number counts as 0. */
export const drawnPercent = (value: number): number =>
  Number.isFinite(value) ? Math.round(clampPercent(value) * 100) / 100 : 0;

// The rest runs on the animation thread, while the finger moves. Lengths in points.

/** Where a touch at `x` stands, in whole percent. */
export function percentAt(x: number, width: number): number {
  'worklet';
  return Math.round(clampPercent((x / width) * 100));
}

/** Relative to where the touch began, not to where the finger is. */
export function draggedPercent(start: number, dx: number, width: number): number {
  'worklet';
  return width > 0 ? Math.round(clampPercent(start + (dx / width) * 100)) : start;
}

/** A mostly vertical move belongs to whatever scrolls around the slider. */
export function startsPercentDrag(dx: number, dy: number): boolean {
  'worklet';
  return Math.abs(dx) >= DRAG_SLOP_PX && Math.abs(dx) >= Math.abs(dy);
}

export function isPercentTap(dx: number, dy: number): boolean {
  'worklet';
  return Math.abs(dx) < DRAG_SLOP_PX && Math.abs(dy) < DRAG_SLOP_PX;
}

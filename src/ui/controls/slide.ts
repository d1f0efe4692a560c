/** Between the knob and the edge of its track, in points. */
export const TRACK_INSET = 4;

/** How much of the way a released knob has to have made. */
const HOME_SHARE = 0.85;

// All run on the animation thread too, while the finger moves. Lengths in points.

/** How far the knob can go. The knob is as high as its track allows, and square. */
export function slideTravel(trackWidth: number, trackHeight: number): number {
  'worklet';
  return Math.max(0, trackWidth - trackHeight);
}

/** How much of its way the knob has made, after the finger has gone `dx` from where it came down. */
export function slidShare(dx: number, travel: number): number {
  'worklet';
  return travel > 0 ? Math.min(1, Math.max(0, dx / travel)) : 0;
}

export function isSlidHome(dx: number, travel: number): boolean {
  'worklet';
  return travel > 0 && dx >= travel * HOME_SHARE;
}

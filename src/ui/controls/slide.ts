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

/** Where the knob stands, after the finger has gone `dx` from where it came down. */
export function slideOffset(dx: number, travel: number): number {
  'worklet';
  return Math.min(travel, Math.max(0, dx));
}

export function isSlidHome(dx: number, travel: number): boolean {
  'worklet';
  return travel > 0 && dx >= travel * HOME_SHARE;
}

/** One sweep of the light over the window, with the pause after it. */
export const SHIMMER_MS = 2000;
/** Part of that time in which the band is on its way. */
export const SHIMMER_TRAVEL = 0.7;
export const SHIMMER_BAND_W = 140;
/** The brighter middle of the band. */
export const SHIMMER_CORE_W = 60;

// `time` is the shimmer clock's, from 0 to 1. Both run on the animation thread, for every frame.

/**
 * The band's offset inside a shape whose left edge stands at `x` in the window. Each shape takes
 * its own place off, so that one light seems to cross them all.
 */
export function shimmerBandX(time: number, windowWidth: number, x: number): number {
  'worklet';
  const progress = Math.min(1, time / SHIMMER_TRAVEL);
  return progress * (windowWidth + SHIMMER_BAND_W) - SHIMMER_BAND_W - x;
}

/** From clear to full and back once in a period, where motion is reduced. */
export function shimmerPulse(time: number): number {
  'worklet';
  return time < 0.5 ? 2 * time : 2 - 2 * time;
}

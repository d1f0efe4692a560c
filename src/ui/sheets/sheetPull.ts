import { clamp } from '@/lib/clamp';

/** Of a `Sheet`, which has timings and gestures of its own. Lengths in points, speeds in points per millisecond. */

export const SHEET_RISE_MS = 280;
export const SHEET_SNAP_BACK_MS = 160;

const GRAB_SLOP = 6;
const CONTENT_SLOP = 8;

const ASKING_DISTANCE = 120;
const ASKING_SPEED = 0.8;

// The first two run on the animation thread, while the finger moves.

/** @param isGrabbed the touch began at the panel's top */
export function beginsPull(dx: number, dy: number, isGrabbed: boolean): boolean {
  'worklet';
  return dy > (isGrabbed ? GRAB_SLOP : CONTENT_SLOP) && dy > Math.abs(dx);
}

/** Whether a finger that lets go here wants the sheet closed. */
export function asksToClose(dy: number, speed: number): boolean {
  'worklet';
  return dy > ASKING_DISTANCE || speed > ASKING_SPEED;
}

const FALL_MS = 260;
const FLICK_SPEED = 0.2;

/**
 * A flicked panel goes on about as fast as the finger left it.
 * @param speed of that finger, 0 when none did it
 * @param distance that is left until the panel is out of sight
 */
export function sheetFallMs(speed: number, distance: number): number {
  if (speed <= FLICK_SPEED) return FALL_MS;
  return clamp(distance / (speed * 1.1), 150, 440);
}

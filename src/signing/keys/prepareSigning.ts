import { secp256k1 } from '@noble/curves/secp256k1.js';
import { signL1Action } from './privateKey';

/**
 * Smaller tables than the library's own: the app stands still for half as long while they are
 * built, and each signature takes a third longer (on the phone's engine 115 ms and 8 ms).
 */
const TABLE_WINDOW = 4;

/** Nobody's key: what it signs is sent to nobody. */
const THROWAWAY_KEY = '1'.padStart(64, '0');

let isPrepared = false;

/**
 * The first signature builds the curve's tables, in one piece. Called while nothing moves on the
 * screen, this spares the first order that wait.
 */
export function prepareSigning(): void {
  if (isPrepared) return;
  isPrepared = true;
  secp256k1.Point.BASE.precompute(TABLE_WINDOW, false);
  signL1Action({ type: 'noop' }, 0, THROWAWAY_KEY, false);
}

/*
 * Builds the two TWAP actions, one that starts an order and one that cancels it, as plain objects
 * that are ready to be hashed and signed. Both check their whole numbers first and throw, so a
 * refused request never yields an action.
 */
import type { VenueAction } from './venueAction';
import { readableFigure } from './venueNumber';

export const TWAP_MIN_MINUTES = 5;

export function buildTwapOrderAction({
  assetIndex,
  isBuy,
  size,
  reduceOnly,
  minutes,
  randomize = false,
}: {
  assetIndex: number;
  isBuy: boolean;
  size: string;
  reduceOnly: boolean;
  minutes: number;
  randomize?: boolean;
}): VenueAction {
  // NaN and 5.5 fail the integer test, 4 fails the minimum, and exactly 5 passes.
  if (!Number.isInteger(minutes) || minutes < TWAP_MIN_MINUTES) {
    throw new Error(
      `TWAP running time must be a whole number of minutes, at least ${TWAP_MIN_MINUTES}.`,
    );
  }
  return {
    type: 'twapOrder',
    twap: {
      a: assetIndex,
      b: isBuy,
      s: readableFigure(size),
      r: reduceOnly,
      m: minutes,
      t: randomize,
    },
  };
}

export function buildTwapCancelAction({
  assetIndex,
  twapId,
}: {
  assetIndex: number;
  twapId: number;
}): VenueAction {
  if (!Number.isSafeInteger(twapId) || twapId < 0) {
    throw new Error("A TWAP cancel needs the venue's own twapId.");
  }
  return { type: 'twapCancel', a: assetIndex, t: twapId };
}

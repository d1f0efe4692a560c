import { isRecord } from '@/lib/record';
import { isVenueSpotCoin, venueDecimal } from '@/lib/venueCoin';
import type { PriceMap } from './priceMap';

/** Perpetuals of an `allMids` answer, "xyz:TSLA" included. */
export const parseAllMids = (answer: unknown): PriceMap =>
  parseMids(answer, (coin) => !coin.startsWith('@') && !coin.startsWith('#'));

export const parseSpotMids = (answer: unknown): PriceMap => parseMids(answer, isVenueSpotCoin);

/** Throws when the answer is none, or when not one of its prices can be read. */
function parseMids(answer: unknown, isWanted: (coin: string) => boolean): PriceMap {
  if (!isRecord(answer)) throw new Error(UNRECOGNIZED);
  const mids = new Map<string, number>();
  let wanted = false;
  let readable = false;
  for (const coin in answer) {
    if (!isWanted(coin)) continue;
    wanted = true;
    const mid = venueDecimal(answer[coin]);
    if (mid === null) continue;
    readable = true;
    if (mid > 0) mids.set(coin, mid);
  }
  if (wanted && !readable) throw new Error(UNRECOGNIZED);
  return mids;
}

const UNRECOGNIZED = 'allMids: unrecognized answer';

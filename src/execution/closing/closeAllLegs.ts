import { errors } from '@/i18n/en/qel/errors';
import { isNothingToReduce } from '@/i18n/venueReasons';
import { hlCoin } from '@/lib/venueCoin';
import type { MarketList } from '@/signing/markets/marketList';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { CLOSE_ALL_VENUE_READ_FAILED_MSG } from '../exits/strictReads';
import type { BulkAnswer } from '../exits/submitBulkAction';
import { marketsByCoin } from '../markets/exitMarkets';
import { closingTerms } from './closingTerms';

export interface PlannedClose extends ReturnType<typeof closingTerms> {
  symbol: string;
  coin: string;
}

export interface CloseLeg {
  symbol: string;
  coin: string;
  requestedSize: string;
  outcome: 'closed' | 'partial' | 'resting' | 'failed' | 'unproven';
  filledSize?: string;
  /** Why it failed, in the venue's words. */
  error?: string;
}

export interface CloseAllOutcome {
  closed: number;
  partial: number;
  failed: number;
  attempted: number;
  firstError?: string;
  /** One for each position, in the order in which they were sent. */
  legs: CloseLeg[];
}

/** What closes these positions, or those of one market. One that cannot be closed stops all. */
export function planCloseAll(
  positions: readonly VenuePositionMeta[],
  list: MarketList,
  symbol?: string,
): PlannedClose[] {
  const markets = marketsByCoin(list);
  return positions
    .filter(({ coin, szi }) => szi !== 0 && (symbol === undefined || coin === hlCoin(symbol)))
    .map(({ coin, szi, positionValue, entryPx = 0 }) => {
      const market = markets.get(coin);
      if (!market) throw new Error(`Market metadata not loaded for ${coin} — nothing was closed.`);
      const size = Math.abs(szi);
      const price = positionValue > 0 ? positionValue / size : entryPx;
      if (!(price > 0)) throw new Error(CLOSE_ALL_VENUE_READ_FAILED_MSG);
      const side = szi < 0 ? 'short' : 'long';
      const terms = closingTerms({ side, size, price }, market.szDecimals);
      return { symbol: market.symbol, coin, ...terms };
    });
}

/** What the user has to know of a close of many positions. */
export function closeAllOutcome(
  planned: readonly PlannedClose[],
  answer: BulkAnswer,
): CloseAllOutcome {
  const legs = planned.map(({ symbol, coin, size: requestedSize }, place): CloseLeg => {
    const leg = { symbol, coin, requestedSize };
    const said = answer.kind === 'legs' ? answer.legs[place] : answer;
    switch (said?.kind) {
      case 'filled': {
        const { totalSz: filledSize } = said;
        return { ...leg, outcome: closeLegOutcome(requestedSize, filledSize), filledSize };
      }
      case 'resting':
        return { ...leg, outcome: 'resting' };
      case 'error':
        // A stop, or a close of this one alone, was quicker.
        if (isNothingToReduce(said.message)) return { ...leg, outcome: 'closed' };
        return { ...leg, outcome: 'failed', error: said.message };
      default:
        return { ...leg, outcome: 'unproven' };
    }
  });
  const countOf = (...outcomes: CloseLeg['outcome'][]) =>
    legs.filter(({ outcome }) => outcomes.includes(outcome)).length;
  const firstFailed = legs.find(({ outcome }) => outcome === 'failed' || outcome === 'unproven');
  const unconfirmed = answer.kind === 'legs' ? errors.closeUnconfirmed : errors.closesUnconfirmed;
  return {
    closed: countOf('closed', 'resting'),
    partial: countOf('partial'),
    failed: countOf('failed', 'unproven'),
    attempted: legs.length,
    ...(firstFailed && { firstError: firstFailed.error ?? unconfirmed }),
    legs,
  };
}

/** The venue may leave a trace of the size unfilled that is less than it can hold. */
const SIZE_TOLERANCE = 1e-12;

export function closeLegOutcome(requested: string, filled: string): 'closed' | 'partial' {
  const missing = Number(requested) - Number(filled);
  return missing <= SIZE_TOLERANCE ? 'closed' : 'partial';
}

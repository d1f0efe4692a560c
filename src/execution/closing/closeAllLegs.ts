import { errors } from '@/i18n/en/qel/errors';
import { isNothingToReduce } from '@/i18n/venueReasons';
import { hlCoin } from '@/lib/venueCoin';
import type { MarketList } from '@/signing/markets/marketList';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { CLOSE_ALL_VENUE_READ_FAILED_MSG } from '../exits/strictReads';
import type { BulkAnswer } from '../exits/submitBulkAction';
import { marketsByCoin } from '../markets/exitMarkets';
import { closingTerms, type PositionPart } from './closingTerms';

export interface PositionToClose extends PositionPart {
  symbol: string;
  coin: string;
}

export type PlannedClose = ReturnType<typeof plannedClose>;

export interface CloseLeg {
  symbol: string;
  coin: string;
  requestedSize: string;
  outcome: 'closed' | 'partial' | 'resting' | 'failed' | 'unproven';
  filledSize?: string;
  /** Why the venue refused it, in its words. */
  error?: string;
}

export interface CloseAllOutcome {
  closed: number;
  partial: number;
  failed: number;
  attempted: number;
  firstError?: string;
  /** One for each position, in the order in which they were sent; then those that were not. */
  legs: CloseLeg[];
}

/** What the venue holds, or what it holds of one market. A position without a price stops all. */
export function positionsToClose(
  positions: readonly VenuePositionMeta[],
  list: MarketList,
  symbol?: string,
): PositionToClose[] {
  const markets = marketsByCoin(list);
  return positions
    .filter(({ coin, szi }) => szi !== 0 && (symbol === undefined || coin === hlCoin(symbol)))
    .map(({ coin, szi, positionValue, entryPx = 0 }) => {
      const size = Math.abs(szi);
      const price = positionValue > 0 ? positionValue / size : entryPx;
      if (!(price > 0)) throw new Error(CLOSE_ALL_VENUE_READ_FAILED_MSG);
      const side = szi < 0 ? 'short' : 'long';
      return { symbol: markets.get(coin)?.symbol ?? coin, coin, side, size, price };
    });
}

/** The order against a position, in its market. */
export const plannedClose = ({
  symbol,
  coin,
  market: { assetId: assetIndex, szDecimals },
  ...position
}: PositionToClose & { market: MarketList['assets'][number] }) => ({
  symbol,
  coin,
  assetIndex,
  ...closingTerms(position, szDecimals),
});

/**
 * What the user has to know of a close of many positions.
 * @param unsent in markets that cannot be signed for
 */
export function closeAllOutcome(
  planned: readonly PlannedClose[],
  answer: BulkAnswer,
  unsent: readonly PositionToClose[] = [],
): CloseAllOutcome {
  const sent = planned.map(({ symbol, coin, size: requestedSize }, place): CloseLeg => {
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
  const legs = [
    ...sent,
    ...unsent.map(({ symbol, coin, size }): CloseLeg => {
      return { symbol, coin, requestedSize: String(size), outcome: 'failed' };
    }),
  ];
  const countOf = (...outcomes: CloseLeg['outcome'][]) =>
    legs.filter(({ outcome }) => outcomes.includes(outcome)).length;
  const firstFailed = sent.find(({ outcome }) => outcome === 'failed' || outcome === 'unproven');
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

import { markOf } from '@/portfolio/livePnl';
import type { SpotHolding } from '@/spot/holdings/spotHoldings';
import { USDC_TOKEN_INDEX } from '@/spot/pairs/spotMarkets';
import type { VenuePositionMeta } from '@/venue/account/positions';
import type { PriceMap } from '@/venue/prices/priceMap';
import type { ValuedPosition } from './basisRequest';

/** The same things at two times, in USDC. */
export interface Worth {
  then: number;
  now: number;
}

/**
 * What positions of an unchanged size were worth, and are at the live marks. All else that changes
 * an account's value may be money that came or went, which is no profit.
 */
export function keptPositionsWorth(
  atRead: readonly ValuedPosition[],
  positions: readonly VenuePositionMeta[],
  marks: PriceMap,
): Worth {
  const positionOf = new Map(positions.map((position) => [position.coin, position]));
  return sumWorth(
    atRead.map(({ coin, szi, value }) => {
      const position = positionOf.get(coin);
      const mark = position && (marks.get(coin) ?? markOf(position));
      return position?.szi === szi && mark ? { then: value, now: szi * mark } : null;
    }),
  );
}

/** The same of coins. */
export function keptCoinsWorth(
  atRead: readonly SpotHolding[],
  holdings: readonly SpotHolding[],
): Worth {
  const holdingOf = new Map(holdings.map((holding) => [holding.token, holding]));
  return sumWorth(
    atRead.map(({ token, total, markPx }) => {
      const holding = token === USDC_TOKEN_INDEX ? undefined : holdingOf.get(token);
      return holding?.total === total && holding.markPx && markPx
        ? { then: total * markPx, now: total * holding.markPx }
        : null;
    }),
  );
}

const sumWorth = (worths: readonly (Worth | null)[]): Worth =>
  worths.reduce<Worth>(
    (sum, worth) =>
      worth && Number.isFinite(worth.now - worth.then)
        ? { then: sum.then + worth.then, now: sum.now + worth.now }
        : sum,
    { then: 0, now: 0 },
  );

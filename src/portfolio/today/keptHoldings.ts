import { dNum, dSub } from '@/lib/exactDecimal';
import { isVenueSpotCoin, USDC_TOKEN_INDEX } from '@/lib/venueCoin';
import { byCoin } from '@/portfolio/fills/byCoin';
import { orderOneCoin } from '@/portfolio/fills/executionOrder';
import { markOf } from '@/portfolio/livePnl';
import { spotWireCoin } from '@/signing/markets/assetClass';
import type { SpotHolding } from '@/spot/holdings/spotHoldings';
import type { VenuePositionMeta } from '@/venue/account/positions';
import type { UserFill } from '@/venue/history/fills';
import type { PriceMap } from '@/venue/prices/priceMap';
import type { ValuedPosition } from './basisRequest';
import { fillEnd, isFeeInCoin } from './coinStretches';
import { tradesSum } from './perpsSince';

/** The same things at two times, in USDC. */
export interface Worth {
  then: number;
  /** With what their trades have brought since. */
  now: number;
  /** False when something is left out, as its size has changed in a way that no trade explains. */
  isWhole: boolean;
}

/** One holding at two times. Sizes and values are signed. */
interface Kept {
  size: { then: number; now: number };
  value: { then: number; now: number };
  /** Its trades since, the oldest first. */
  fills: readonly UserFill[];
}

/**
 * What positions were worth when the account's history was read, and what has become of it at the
 * live marks. All else that changes an account's value may be money that came or went, which is no
 * profit.
 * @param fills heard since, the oldest first; so for `keptCoinsWorth`
 */
export function keptPositionsWorth(
  atRead: readonly ValuedPosition[],
  positions: readonly VenuePositionMeta[],
  marks: PriceMap,
  fills: readonly UserFill[],
): Worth {
  const valuedOf = new Map(atRead.map((valued) => [valued.coin, valued]));
  const positionOf = new Map(positions.map((position) => [position.coin, position]));
  const fillsOf = byCoin(fills.filter(({ coin }) => !isVenueSpotCoin(coin)));
  const coins = new Set([...valuedOf.keys(), ...positionOf.keys(), ...fillsOf.keys()]);
  return sumWorth(
    [...coins].map((coin) => {
      const { szi: then, value } = valuedOf.get(coin) ?? { szi: 0, value: 0 };
      const position = positionOf.get(coin);
      const now = position?.szi ?? 0;
      const mark = position && (marks.get(coin) ?? markOf(position));
      return {
        size: { then, now },
        value: { then: value, now: worthOf(now, mark) },
        fills: fillsOf.get(coin) ?? [],
      };
    }),
  );
}

/** The same of coins. */
export function keptCoinsWorth(
  atRead: readonly SpotHolding[],
  holdings: readonly SpotHolding[],
  fills: readonly UserFill[],
): Worth {
  const thenOf = new Map(atRead.map((holding) => [holding.token, holding]));
  const nowOf = new Map(holdings.map((holding) => [holding.token, holding]));
  const fillsOf = byCoin(fills);
  return sumWorth(
    [...new Set([...thenOf.keys(), ...nowOf.keys()])].flatMap((token) => {
      const [then, now] = [thenOf.get(token), nowOf.get(token)];
      const pairIndex = now?.pairIndex ?? then?.pairIndex ?? null;
      // What has no market counts nothing.
      if (token === USDC_TOKEN_INDEX || pairIndex === null) return [];
      const size = { then: then?.total ?? 0, now: now?.total ?? 0 };
      const value = {
        then: worthOf(size.then, then?.markPx),
        now: worthOf(size.now, now?.markPx),
      };
      return [{ size, value, fills: fillsOf.get(spotWireCoin(pairIndex)) ?? [] }];
    }),
  );
}

/** NaN without a price. */
const worthOf = (size: number, price: number | null | undefined): number =>
  size === 0 ? 0 : size * (price || NaN);

function sumWorth(all: readonly Kept[]): Worth {
  const sum: Worth = { then: 0, now: 0, isWhole: true };
  for (const { size, value, fills } of all) {
    const traded = tradedBetween(size.then, size.now, fills);
    if (traded === null) sum.isWhole = false;
    else if (Number.isFinite(value.now - value.then)) {
      sum.then += value.then;
      sum.now += value.now + traded;
    }
  }
  return sum;
}

/**
 * What the trades have brought that lead from one size to the other; null where they don't lead
 * there. A trade is heard before the size is read anew, and after a read that knows it already.
 */
function tradedBetween(then: number, now: number, heard: readonly UserFill[]): number | null {
  const fills = orderOneCoin(heard.toReversed());
  const first = fills.findIndex(({ startPosition }) => isSameSize(startPosition, then));
  const last = fills.findLastIndex((fill) => isSameSize(dNum(fillEnd(fill)), now));
  if (first < 0 || last < first) return isSameSize(then, now) ? 0 : null;

  const counted = fills.slice(first, last + 1);
  const isChain = counted.every(
    ({ startPosition }, index) =>
      index === 0 || isSameSize(dNum(fillEnd(counted[index - 1]!)), startPosition),
  );
  // The size has such a fee already.
  const trades = tradesSum(
    counted.map((fill) => (isFeeInCoin(fill) ? { ...fill, fee: 0, feeToken: 'USDC' } : fill)),
  );
  return isChain && trades.ok ? dNum(dSub(trades.traded, trades.fees)) : null;
}

/** The venue rounds a fee that is paid in a coin. */
const isSameSize = (one: number, other: number): boolean =>
  Math.abs(one - other) <= 1e-7 * Math.max(1, Math.abs(one));

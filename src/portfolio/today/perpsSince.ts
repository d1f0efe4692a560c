import {
  dAdd,
  dCmp,
  dec,
  dMul,
  dSign,
  dStr,
  dSub,
  ZERO,
  type ExactDecimal,
} from '@/lib/exactDecimal';
import { isVenueSpotCoin } from '@/lib/venueCoin';
import { signedSize } from '@/portfolio/fills/executionOrder';
import { isUsdcToken } from '@/portfolio/fills/feeSplit';
import type { FundingEntry } from '@/portfolio/fills/fundingIndex';
import type { UserFill } from '@/venue/history/fills';
import type { Doubt, ValuedPosition } from './basisRequest';

/** Amounts are decimal texts in USDC. */
export type PerpsSince =
  | {
      ok: true;
      sum: string;
      traded: string;
      fees: string;
      funding: string;
      /** What the open positions are worth. */
      held: string;
      fills: number;
    }
  | { ok: false; why: Doubt };

interface Span {
  fills: readonly UserFill[];
  funding: readonly FundingEntry[];
  /** Both belong to the span. */
  fromMs: number;
  toMs: number;
  /** Those at its end. */
  positions: readonly ValuedPosition[];
}

/** What perpetuals have earned since a time at which the account held none. */
export function perpsSince({ fills, funding, fromMs, toMs, positions }: Span): PerpsSince {
  const isInSpan = ({ coin, time }: { coin: string; time: number }) =>
    !isVenueSpotCoin(coin) && fromMs <= time && time <= toMs;
  const own = fills.filter(isInSpan);
  const trades = tradesSum(own);
  if (!trades.ok) return trades;

  let held = ZERO;
  const unexplained = new Map(trades.sizes);
  for (const { coin, szi, value } of positions) {
    const size = trades.sizes.get(coin) ?? ZERO;
    const isExplained =
      Number.isFinite(szi) && Number.isFinite(value) && dCmp(size, dec(szi)) === 0;
    if (!isExplained) return { ok: false, why: 'reference-mismatch' };
    held = dAdd(held, dec(value));
    unexplained.delete(coin);
  }
  if ([...unexplained.values()].some((size) => dSign(size) !== 0)) {
    return { ok: false, why: 'reference-mismatch' };
  }

  const paid = funding.filter(isInSpan).reduce((sum, { usdc }) => dAdd(sum, dec(usdc)), ZERO);
  const { traded, fees } = trades;
  return {
    ok: true,
    sum: dStr(dAdd(dAdd(dSub(traded, fees), paid), held)),
    traded: dStr(traded),
    fees: dStr(fees),
    funding: dStr(paid),
    held: dStr(held),
    fills: own.length,
  };
}

type TradesSum =
  | {
      ok: true;
      /** What sales have brought, less what was paid for. */
      traded: ExactDecimal;
      fees: ExactDecimal;
      /** By coin: what was bought, less what was sold. */
      sizes: ReadonlyMap<string, ExactDecimal>;
    }
  | { ok: false; why: Doubt };

/** A liquidation also costs what no fill tells, and a fee in another token has no sure price. */
export function tradesSum(fills: readonly UserFill[]): TradesSum {
  if (fills.some(({ liquidation }) => liquidation)) return { ok: false, why: 'liquidation' };
  if (fills.some(({ feeToken }) => !isUsdcToken(feeToken))) return { ok: false, why: 'fee-token' };
  let [traded, fees] = [ZERO, ZERO];
  const sizes = new Map<string, ExactDecimal>();
  for (const fill of fills) {
    const size = signedSize(fill);
    traded = dSub(traded, dMul(dec(fill.px), size));
    fees = dAdd(fees, dec(fill.fee));
    sizes.set(fill.coin, dAdd(sizes.get(fill.coin) ?? ZERO, size));
  }
  return { ok: true, traded, fees, sizes };
}

import type { ServerMarketRow } from '@contract/backend';
import { priceDecimals } from '@/lib/priceFormat';
import type { AssetCtx } from '@/venue/prices/assetCtx';
import type { TradeRow } from '@/venue/trades/tradeRow';
import { spotChange24hPct } from '../rows/dayChange';

/** What is told of one market. Prices that are not known are 0, other figures are absent. */
export interface PerpFigures {
  last: number;
  mark: number;
  index: number;
  /** In percent, over 24 hours. */
  change?: number;
  /** In USDC, over 24 hours. */
  volume?: number;
  /** Per hour, as a fraction. */
  funding?: number;
  /** Nobody is silent, and there is no funding rate all the same. */
  lacksFunding: boolean;
  /** In USDC. */
  openInterest?: number;
  /** Of a price. */
  decimals: number;
}

/** From the venue; the backend's row stands in for what it has not told. */
export function perpFigures(
  ctx: AssetCtx | null,
  row: ServerMarketRow | undefined,
  newest: TradeRow | undefined,
): PerpFigures {
  const last = firstPrice(newest?.price, ctx?.midPx, row?.price);
  const funding = ctx?.funding ?? known(row?.fundingRate);
  const { openInterest } = ctx ?? {};
  return {
    last,
    mark: firstPrice(ctx?.markPx, row?.markPrice, row?.price),
    index: firstPrice(ctx?.oraclePx, row?.indexPrice),
    change: (ctx && spotChange24hPct(ctx.markPx, ctx.prevDayPx)) ?? known(row?.change24hPct),
    volume: ctx?.dayNtlVlm ?? known(row?.volume24h),
    funding,
    lacksFunding: funding === undefined && ctx !== null && row !== undefined,
    openInterest:
      ctx && openInterest !== undefined ? openInterest * ctx.markPx : known(row?.openInterest),
    decimals: priceDecimals(last || 1, row?.szDecimals),
  };
}

type Told = string | number | null | undefined;

const firstPrice = (...prices: Told[]): number =>
  prices.map(Number).find((price) => price > 0 && Number.isFinite(price)) ?? 0;

/** The backend writes the empty text for what it does not know, and that would read as 0. */
function known(figure: Told): number | undefined {
  const value = figure === '' || figure === null ? NaN : Number(figure);
  return Number.isFinite(value) ? value : undefined;
}

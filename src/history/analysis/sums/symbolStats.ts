import { byCoin } from '@/portfolio/fills/byCoin';
import type { UserFill } from '@/venue/history/fills';
import { countedFills, NO_SPOT_LABELS, type SpotFillLabels } from './countedFills';

/** What the trades of one market add up to, in USDC. */
export interface SymbolStat {
  /** As the venue names it. */
  coin: string;
  /** Without fees. */
  realizedExFee: number;
  realizedProfit: number;
  /** 0 or negative. */
  realizedLoss: number;
  buyNtl: number;
  sellNtl: number;
  /** Null where nothing was bought, or sold. */
  avgBuyPx: number | null;
  avgSellPx: number | null;
}

/** The market in which most was traded comes first. */
export function symbolStats(
  fills: readonly UserFill[],
  from: number,
  labels: SpotFillLabels = NO_SPOT_LABELS,
): SymbolStat[] {
  return [...byCoin(countedFills(fills, from, labels))]
    .map(([coin, trades]) => statOf(coin, trades))
    .sort((one, other) => other.buyNtl + other.sellNtl - one.buyNtl - one.sellNtl);
}

function statOf(coin: string, fills: readonly UserFill[]): SymbolStat {
  const sum = (valueOf: (fill: UserFill) => number) =>
    fills.reduce((total, fill) => total + valueOf(fill), 0);
  const sideOf = (side: UserFill['side']) => {
    const notional = sum((fill) => (fill.side === side ? fill.px * fill.sz : 0));
    const size = sum((fill) => (fill.side === side ? fill.sz : 0));
    return { notional, average: size > 0 ? notional / size : null };
  };
  const bought = sideOf('B');
  const sold = sideOf('A');
  return {
    coin,
    realizedExFee: sum(({ closedPnl }) => closedPnl),
    realizedProfit: sum(({ closedPnl }) => Math.max(closedPnl, 0)),
    realizedLoss: sum(({ closedPnl }) => Math.min(closedPnl, 0)),
    buyNtl: bought.notional,
    sellNtl: sold.notional,
    avgBuyPx: bought.average,
    avgSellPx: sold.average,
  };
}

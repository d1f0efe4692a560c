import type { TradeRow } from './tradeRow';

export interface TradeTapeRow {
  /** Stays with the trade from one list to the next. */
  readonly key: string;
  readonly trade: TradeRow;
  readonly isNew: boolean;
}

/** Gives each trade of a list a key of its own, and marks those that the last list did not have. */
export function tradeTapeRows(
  trades: readonly TradeRow[],
  previous: readonly TradeTapeRow[] = [],
): readonly TradeTapeRow[] {
  const known = new Set(previous.map(({ key }) => key));
  const alike = new Map<string, number>();
  // From the oldest on: a trade keeps its key when newer ones of the same kind arrive.
  const oldestFirst = [...trades].reverse().map((trade) => {
    const base = baseKey(trade);
    const earlier = alike.get(base) ?? 0;
    alike.set(base, earlier + 1);
    const key = earlier === 0 ? base : `${base}#${earlier}`;
    return { key, trade, isNew: known.size > 0 && !known.has(key) };
  });
  return oldestFirst.reverse();
}

function baseKey({ tid, time, price, size, side }: TradeRow): string {
  return tid === undefined ? `x${time}:${price}:${size}:${side}` : `t${tid}`;
}

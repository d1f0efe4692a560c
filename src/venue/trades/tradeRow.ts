import { isRecord } from '@/lib/record';
import { venueDecimal } from '@/lib/venueCoin';

export interface TradeRow {
  readonly price: number;
  readonly size: number;
  /** Who took the other's offer. */
  readonly side: 'buy' | 'sell';
  /** In seconds since the epoch. */
  readonly time: number;
  /** The venue's trade id, where it names one. */
  readonly tid?: number;
}

/** Reads one trade of the venue; undefined when any part of it is unreadable. */
export function tradeRow(trade: unknown): TradeRow | undefined {
  if (!isRecord(trade)) return undefined;
  const { side, time, tid } = trade;
  const price = venueDecimal(trade.px) ?? 0;
  const size = venueDecimal(trade.sz) ?? 0;
  const isTime = Number.isInteger(time) && (time as number) > 0;
  if ((side !== 'B' && side !== 'A') || !isTime || price <= 0 || size <= 0) return undefined;
  return {
    price,
    size,
    side: side === 'B' ? 'buy' : 'sell',
    time: Math.floor((time as number) / 1000),
    ...(Number.isFinite(tid) && { tid: tid as number }),
  };
}

import type { AssetHistoryRow } from '@/portfolio/ledger/perpLedgerRows';
import { localDayStart, type DayOf } from '@/portfolio/periods/localDays';
import { addTo, slicesOf, type DonutSlice } from './slices';

/** What positions have cost and brought while they were held, in USDC. */
export interface FundingSummary {
  total: number;
  received: number;
  /** Positive. */
  paid: number;
  /** By the day's start, the oldest first. */
  daily: { dayMs: number; amount: number }[];
  receivedByCoin: DonutSlice[];
  paidByCoin: DonutSlice[];
}

export function fundingSummary(
  rows: readonly AssetHistoryRow[],
  dayOf: DayOf = localDayStart,
): FundingSummary {
  const days = new Map<number, number>();
  const receivedByCoin = new Map<string, number>();
  const paidByCoin = new Map<string, number>();
  let received = 0;
  let paid = 0;
  for (const { kind, time, coin, amount } of rows) {
    if (kind !== 'funding') continue;
    addTo(days, dayOf(time), amount);
    if (amount >= 0) {
      received += amount;
      addTo(receivedByCoin, coin, amount);
    } else {
      paid -= amount;
      addTo(paidByCoin, coin, -amount);
    }
  }
  return {
    total: received - paid,
    received,
    paid,
    daily: [...days]
      .map(([dayMs, amount]) => ({ dayMs, amount }))
      .sort((one, other) => one.dayMs - other.dayMs),
    receivedByCoin: slicesOf(receivedByCoin),
    paidByCoin: slicesOf(paidByCoin),
  };
}

/** Of the next interval; positive when the position receives. With a positive rate longs pay. */
export const estFundingFee = (side: 'long' | 'short', rate: number, notional: number): number =>
  (side === 'long' ? -1 : 1) * rate * notional;

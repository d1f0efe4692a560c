import type { PriceAlert } from '@contract/backend';
import { decimalsOf } from '@/lib/decimalText';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { isPercentType } from './priceAlertOptions';

export function alertValueText({ alertType, value }: PriceAlert): string {
  const amount = Number(value);
  if (!Number.isFinite(amount)) return value;
  return isPercentType(alertType) ? `${amount.toFixed(2)}%` : groupedAsWritten(value);
}

/** The price from which a change is counted, as it was when the alert was made. */
export function alertBasePxText({ alertType, basePx }: PriceAlert): string | null {
  const isCounted = alertType === 'change_over' || alertType === 'change_under';
  if (!isCounted || typeof basePx !== 'string' || basePx.trim() === '') return null;
  return Number.isFinite(Number(basePx)) ? groupedAsWritten(basePx) : basePx;
}

/** Null: the alert is awake. In milliseconds since the epoch. */
export function sleepingUntil({ status, nextEligibleAt }: PriceAlert, now: number): number | null {
  const until = status === 'active' && nextEligibleAt ? Date.parse(nextEligibleAt) : NaN;
  return until > now ? until : null;
}

/** With as many decimals as the text has. */
const groupedAsWritten = (text: string): string => groupedDecimal(Number(text), decimalsOf(text));

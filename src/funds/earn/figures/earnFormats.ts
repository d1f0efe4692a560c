import { groupedDecimal } from '@/lib/groupedDecimal';

type Figure = number | null | undefined;

const UNKNOWN = '—';
const MOST_DECIMALS = 8;

const isKnown = (value: Figure): value is number => Number.isFinite(value);

/** An amount of USDC. */
export const fmtUsdc2 = (value: Figure): string =>
  isKnown(value) ? groupedDecimal(value, 2) : UNKNOWN;

/** The same to the last digit that there is: interest begins far behind the point. */
export const fmtEarnUsdc = (value: Figure): string =>
  isKnown(value) ? groupedDecimal(value, MOST_DECIMALS, 2) : UNKNOWN;

/** Interest, which may also come as the backend's text. */
export function fmtSignedUsdc(value: Figure | string): string {
  const amount = typeof value === 'string' ? Number(value || NaN) : value;
  return `${isKnown(amount) && amount > 0 ? '+' : ''}${fmtEarnUsdc(amount)}`;
}

/** @param yearlyRate a fraction */
export const fmtApy = (yearlyRate: Figure): string =>
  isKnown(yearlyRate) && yearlyRate >= 0 ? `${(yearlyRate * 100).toFixed(2)}%` : UNKNOWN;

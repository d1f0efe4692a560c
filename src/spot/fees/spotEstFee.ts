import { withoutTrailingZeros } from '@/lib/decimalText';
import { fixedDecimal } from '@/lib/groupedDecimal';
import type { FeeRates } from './feeRates';

interface FeeOrder {
  side: 'buy' | 'sell';
  /** It takes what others offer, and does not rest. */
  isTaker: boolean;
  size: number;
  price: number;
  rates: FeeRates | null;
  /** The app's own fee, in tenths of a basis point; null until it is known. */
  builderTenthsBps: number | null;
}

/**
 * What an order costs in fees: coins for a purchase, their price for a sale. The app's own fee is
 * taken from sales alone. Null while it cannot be told.
 */
export function spotEstFee({
  side,
  isTaker,
  size,
  price,
  rates,
  builderTenthsBps,
}: FeeOrder): number | null {
  if (!rates || !(size >= 0) || !(price >= 0)) return null;
  const rate = isTaker ? rates.taker : rates.maker;
  if (side === 'buy') return size * rate;
  return builderTenthsBps === null ? null : size * price * (rate + builderTenthsBps / 100_000);
}

const FIGURES = 4;

/** Four figures, and at most so many decimals. */
export function fmtEstFee(fee: number | null, maxDecimals = 8): string {
  if (fee === null || !Number.isFinite(fee)) return '—';
  if (fee === 0) return '0';
  const byFigures = FIGURES - 1 - Math.floor(Math.log10(Math.abs(fee)));
  return withoutTrailingZeros(fixedDecimal(fee, Math.max(0, Math.min(maxDecimals, byFigures))));
}

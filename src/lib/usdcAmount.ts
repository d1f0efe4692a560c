import { fixedDecimal } from './groupedDecimal';

/** Decimals of a USDC amount in a transfer at the venue. */
export const HL_TRANSFER_DECIMALS = 6;

/** Beyond the cut, so that 0.30000000000000004 counts as 0.3 and not as less. */
const FLOAT_NOISE_DECIMALS = 4;
/** What a float surely holds; behind them 500000.1 would be a little less, and lose its last digit. */
const FLOAT_DIGITS = 15;
/** Two amounts that differ only beyond this are one amount to the venue. */
const COMPARED_DECIMALS = 8;

/**
 * The amount as plain decimal text, cut and never rounded up: nobody sends more than they have.
 * What is no such amount gives "0".
 */
export function truncateUsdc(amount: number | string, decimals = HL_TRANSFER_DECIMALS): string {
  const text = typeof amount === 'number' ? numberText(amount, decimals) : amount.trim();
  const [, whole, fraction = ''] = /^0*(\d+?)(?:\.(\d*))?$/.exec(text) ?? [];
  if (whole === undefined) return '0';
  const kept = fraction.slice(0, decimals).replace(/0+$/, '');
  return kept === '' ? whole : `${whole}.${kept}`;
}

/** What is available, in whole cents, for figures that are shown: all of it must be there. */
export const availableCents = (usdc: number): number => Number(truncateUsdc(usdc, 2));

/** As it is sent, and as it stands beside the field: 12.00, 12.50, 12.345. */
export function transferAmountString(amount: number | string): string {
  const [whole, fraction = ''] = truncateUsdc(amount).split('.');
  return `${whole}.${fraction.padEnd(2, '0')}`;
}

export const usdcEqual = (a: number | string, b: number | string): boolean =>
  truncateUsdc(a, COMPARED_DECIMALS) === truncateUsdc(b, COMPARED_DECIMALS);

function numberText(amount: number, decimals: number): string {
  if (!(amount < 1e21)) return '';
  const wholeDigits = String(Math.trunc(amount)).length;
  return fixedDecimal(
    amount,
    Math.min(decimals + FLOAT_NOISE_DECIMALS, FLOAT_DIGITS - wholeDigits),
  );
}

import { UserError } from '@/i18n/userError';
import { dec, dStr, parseDec } from '@/lib/exactDecimal';
import { formatHlSpotPrice } from './spotPrice';

const PERP_MAX_DECIMALS = 6;
const PRICE_SIG_FIGS = 5;
const SHORTEST_FORM = /^(0|[1-9]\d*)(\.\d*[1-9])?$/;

/**
 * A price as the venue takes and hashes it: "1.50" for 1.5 would give another signer.
 * Every whole price is allowed there, so 118235 keeps its sixth figure.
 */
export function formatHlPrice(price: number, szDecimals: number, kind?: 'spot'): string {
  if (kind === 'spot') return formatHlSpotPrice(price, szDecimals);
  const rounded =
    price >= 10 ** PRICE_SIG_FIGS ? Math.round(price) : roundSigFigs(price, PRICE_SIG_FIGS);
  return shortestFixed(rounded, Math.max(0, PERP_MAX_DECIMALS - szDecimals));
}

export const formatHlSize = (size: number, szDecimals: number): string =>
  shortestFixed(size, szDecimals);

/**
 * A price or size as an order holds it. One that the venue cannot read, like "NaN", gets an answer
 * that proves nothing: the order would count as sent, and keep its user from the next one.
 */
export function readableFigure(text: string): string {
  if (SHORTEST_FORM.test(text)) return text;
  throw new UserError(
    'orderUnreadable',
    `The order's price or size can't be read (${text}) — nothing was signed.`,
    { text },
  );
}

/** A plain unsigned decimal without needless zeros; null for any other text. */
export function canonicalDecimal(text: string): string | null {
  const plain = text.trim();
  return /^\d+(\.\d+)?$/.test(plain) ? dStr(parseDec(plain)!) : null;
}

/** Halves go up; 0 for what is no number. */
export function roundSigFigs(value: number, figures: number): number {
  if (value === 0 || !Number.isFinite(value)) return 0;
  const scale = 10 ** (figures - Math.ceil(Math.log10(Math.abs(value))));
  return Math.round(value * scale) / scale;
}

/** Without an exponent and trailing zeros, which the number's own text may have. */
const shortestFixed = (value: number, decimals: number): string =>
  Number.isFinite(value) ? dStr(dec(value.toFixed(decimals))) : String(value);

import { groupedDecimal } from './groupedDecimal';

export type MarketKind = 'perp' | 'spot';

export interface SymbolParts {
  /** The builder dex of a market like `xyz:SKHX`; null on the main dex. */
  dex: string | null;
  base: string;
}

const SIGNIFICANT_FIGURES = 5;
const MAX_DECIMALS: Record<MarketKind, number> = { perp: 6, spot: 8 };
/** For a price that is not known yet. */
const DEFAULT_DECIMALS = 2;

export function splitSymbol(symbol: string): SymbolParts {
  const [, dex = null, base = symbol] = /^([^:]+):([^]*)$/.exec(symbol) ?? [];
  return { dex, base };
}

export function pairLabel(symbol: string): string {
  return `${splitSymbol(symbol).base}USDC`;
}

/** How many decimals the venue accepts in a price of this size. */
export function venueDecimals(
  price: number,
  szDecimals?: number | null,
  kind: MarketKind = 'perp',
): number {
  if (typeof price !== 'number' || !(price > 0)) return DEFAULT_DECIMALS;
  const most = kind === 'spot' ? MAX_DECIMALS.spot : MAX_DECIMALS.perp;
  const bySize = SIGNIFICANT_FIGURES - 1 - Math.floor(Math.log10(price));
  const decimals = Math.min(Math.max(bySize, 0), most);
  return Number.isFinite(szDecimals)
    ? Math.min(decimals, Math.max(most - szDecimals!, 0))
    : decimals;
}

/** A price is shown as the venue would accept it. */
export const priceDecimals = venueDecimals;

export function fmtPrice(price: number, decimals = priceDecimals(price)): string {
  return Number.isFinite(price) ? groupedDecimal(price, decimals) : '—';
}

export function fmtPriceFor(price: number, szDecimals?: number | null, kind?: MarketKind): string {
  return fmtPrice(price, priceDecimals(price, szDecimals, kind));
}

export function fmtPriceUsd(price: number): string {
  return `$${fmtPrice(price)}`;
}

export function fmtPriceUsdFor(
  price: number,
  szDecimals?: number | null,
  kind?: MarketKind,
): string {
  return `$${fmtPriceFor(price, szDecimals, kind)}`;
}

/** The smallest step of a price of this size. */
export function tickTextFor(price: number, szDecimals?: number | null, kind?: MarketKind): string {
  const decimals = venueDecimals(price, szDecimals, kind);
  return decimals > 0 ? `0.${'1'.padStart(decimals, '0')}` : '1';
}

/** Cuts what is being typed to the decimals that the venue accepts. Cut, never rounded up. */
export function clampPriceText(
  typed: string,
  szDecimals?: number | null,
  kind?: MarketKind,
): string {
  const match = /^(\d*)([.,])(\d*)$/.exec(typed);
  if (!match) return typed;
  const [, integer = '', separator = '', fraction = ''] = match;
  // Cut here, "90,000" would never get beyond "90,0", which is a price.
  if (separator === ',' && mayPartThousands(integer)) return typed;
  const price = Number(`${integer || 0}.${fraction || 0}`);
  if (!(price > 0)) return typed;
  const decimals = venueDecimals(price, szDecimals, kind);
  if (fraction.length <= decimals) return typed;
  return decimals === 0 ? integer : integer + separator + fraction.slice(0, decimals);
}

/** A short amount: 2.50K, 3.00M. */
export function fmtUsdcAmt(amount: number): string {
  if (!Number.isFinite(amount)) return '—';
  const size = Math.abs(amount);
  if (size >= 1e9) return `${(amount / 1e9).toFixed(2)}B`;
  if (size >= 1e6) return `${(amount / 1e6).toFixed(2)}M`;
  if (size >= 1e3) return `${(amount / 1e3).toFixed(2)}K`;
  return amount.toFixed(2);
}

/** For the eye alone: it rounds, so no order may be built from it. */
export function fmtQty(quantity: number): string {
  if (!Number.isFinite(quantity)) return fmtUsdcAmt(quantity);
  const size = Math.abs(quantity);
  if (size >= 1e3) return fmtUsdcAmt(quantity);
  return size >= 1 ? quantity.toFixed(3) : quantity.toPrecision(3);
}

let decimalSign = '.';

/** What the device writes between the whole and the fraction of a number. Told at start. */
export function setDecimalSign(sign: string): void {
  decimalSign = sign;
}

/** Whoever writes decimals with a point means 90,000 as ninety thousand, and so do those with an Arabic sign. */
const mayPartThousands = (integer: string): boolean =>
  decimalSign !== ',' && /^[1-9]/.test(integer);

export interface DecimalInputOptions {
  signed?: boolean;
}

/**
 * The canonical text of a typed number (`.5` and `0,5` are 0.5), or null when it is none, or when
 * its comma can be read in two ways.
 * An amount that will be signed or compared goes on as this text, not as a float.
 */
export function normalizeDecimalInput(
  typed: string,
  { signed = false }: DecimalInputOptions = {},
): string | null {
  const match = /^([+-]?)(\d*)(?:([.,])(\d*))?$/.exec(String(typed).trim());
  if (!match) return null;
  const [, sign, integer = '', separator, fraction] = match;
  if ((sign && !signed) || !(integer || fraction)) return null;
  if (separator === ',' && fraction?.length === 3 && mayPartThousands(integer)) return null;
  return `${sign === '-' ? '-' : ''}${integer || '0'}${fraction ? `.${fraction}` : ''}`;
}

export function parseDecimalInput(typed: string, options?: DecimalInputOptions): number | null {
  const text = normalizeDecimalInput(typed, options);
  return text !== null && Number.isFinite(Number(text)) ? Number(text) : null;
}

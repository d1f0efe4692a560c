const SPOT_INDEX = /^@\d+$/;
const DECIMAL = /^-?(?:\d+\.?\d*|\.\d+)$/;

/** Among the venue's tokens. Others may call themselves USDC too. */
export const USDC_TOKEN_INDEX = 0;

/** The venue's name for a market symbol of the app: "BTC-PERP" is "BTC", "xyz:TSLA/USDC" is "xyz:TSLA". */
export function hlCoin(symbol: string | null | undefined): string {
  const name = (symbol ?? '').trim();
  if (isSpotWireCoin(name)) return name;
  return name.split('/', 1)[0]!.replace(/-PERP$/i, '');
}

/** True for "@107" and "PURR/USDC": the two forms in which the venue names a spot pair. */
export function isSpotWireCoin(name: string): boolean {
  return SPOT_INDEX.test(name) || (name.includes('/') && !name.includes(':'));
}

/** As `isSpotWireCoin`, but takes any name with a "/", also one that names a dex. */
export function isVenueSpotCoin(name: string): boolean {
  return SPOT_INDEX.test(name) || name.includes('/');
}

/** The builder dex named by a symbol ("xyz" of "xyz:TSLA"), or null for the main dex. */
export function dexOf(symbol: string): string | null {
  const colon = symbol.indexOf(':');
  return colon > 0 ? symbol.slice(0, colon) : null;
}

/**
 * The number of a decimal text as the venue writes it, or null. A JSON number is refused:
 * the venue sends every figure that counts money as text.
 */
export function venueDecimal(value: unknown): number | null {
  if (typeof value !== 'string' || !DECIMAL.test(value)) return null;
  const number = Number(value);
  return Number.isFinite(number) ? number : null;
}

/**
 * The number of a field that need not be a decimal text. Null and blank texts count as 0;
 * what is missing or no figure at all is NaN.
 */
export function looseNumber(value: unknown): number {
  return typeof value === 'object' && value !== null ? NaN : Number(value);
}

import type { NotificationData } from '@contract/backend';
import { splitSymbol } from '@/lib/priceFormat';
import { formatHlPrice } from '@/signing/actions/venueNumber';

export type ReadFact = (name: keyof NotificationData) => string | null;

/** Null for a fact that is missing, blank, or of a kind that no notification carries. */
export const factReader =
  (data: NotificationData | undefined): ReadFact =>
  (name) => {
    const fact: unknown = data?.[name];
    if (typeof fact === 'number') return Number.isFinite(fact) ? String(fact) : null;
    return typeof fact === 'string' && fact.trim() !== '' ? fact : null;
  };

/** Of a spot pair; null where there is none. */
export function pairIndexOf(read: ReadFact): number | null {
  const index = read('pairIndex');
  return index !== null && /^\d+$/.test(index) ? Number(index) : null;
}

export type SpotPairName = (index: number) => string | null;

/** How the user calls the market: neither the venue's name of a spot pair (`@107`) nor that of a dex. */
export function coinOf(read: ReadFact, spotPairName?: SpotPairName): string | null {
  const coin = read('coin');
  if (read('assetClass') !== 'spot') return bareCoin(coin);
  const index = pairIndexOf(read);
  const name = index === null ? null : spotPairName?.(index);
  return name ?? (coin && /^@\d+$/.test(coin) ? null : coin);
}

/** As a price of its market: the average of several fills has more digits than any. */
export function priceOf(
  read: ReadFact,
  szDecimalsOf: (coin: string) => number | undefined = () => undefined,
): string | null {
  const text = read('px');
  const price = Number(text);
  if (!(price > 0)) return text;
  if (read('assetClass') === 'spot') return formatHlPrice(price, 0, 'spot');
  return formatHlPrice(price, szDecimalsOf(read('coin') ?? '') ?? 0);
}

/** A market's name without its dex. */
export const bareCoin = (coin: string | null): string | null => coin && splitSymbol(coin).base;

/**
 * An amount as the backend writes it, with its sign, in whole cents: +$12.3. Null for anything
 * else: a wrong amount is worse than none. No line ends behind the sign, where a loss would read as
 * a profit.
 */
export function fmtSignedAmount(text: string | null): string | null {
  const match = /^([+\-−]?)(\d+)(?:\.(\d+))?$/.exec(text?.trim() ?? '');
  if (!match) return null;
  const [, sign, whole = '', fraction = ''] = match;
  const [tenths, hundredths, next] = fraction.padEnd(3, '0');
  const cents = BigInt(whole + tenths + hundredths) + (Number(next) >= 5 ? 1n : 0n);
  const digits = String(cents).padStart(3, '0');
  const amount = `${digits.slice(0, -2)}.${digits.slice(-2)}`.replace(/\.00$|0$/, '');
  return `${cents > 0n && sign && sign !== '+' ? '−' : '+'}\u2060$${amount}`;
}

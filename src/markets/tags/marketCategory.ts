import { splitSymbol } from '@/lib/priceFormat';
import {
  MARKET_CATEGORY_ORDER,
  type MarketCategory,
  type MarketSession,
  type MarketTags,
  type MarketTagTable,
} from './marketTags';

/** Null before the tags were read: what the names alone tell then counts. */
type KnownTags = MarketTagTable | null | undefined;

interface NamedMarket {
  symbol: string;
  /** Its builder dex; empty or absent on the main one. */
  dex?: string | null;
}

const MAIN_DEX_TAGS: MarketTags = Object.freeze({ category: 'crypto' });
const NO_TAGS: MarketTags = Object.freeze({});

/** A builder's market of one of these is a market of currencies. */
export const FX_CURRENCY_CODES: ReadonlySet<string> = new Set(
  (
    'EUR GBP JPY AUD CAD CHF NZD CNH CNY MXN SEK NOK DKK SGD HKD ' +
    'KRW INR BRL ZAR TRY PLN CZK HUF ILS THB IDR PHP TWD AED SAR'
  ).split(' '),
);

export function marketCategory(symbol: string, tags: KnownTags): MarketCategory {
  const { category } = marketTagsFor(symbol, tags);
  const isFx = isFxAsset({ symbol, dex: splitSymbol(symbol).dex });
  return category ?? (isFx ? 'fx' : 'other');
}

export const marketRegion = (symbol: string, tags: KnownTags): string | undefined =>
  marketTagsFor(symbol, tags).region;

export function marketSession(symbol: string, tags: KnownTags): MarketSession {
  const { session, region = 'US' } = marketTagsFor(symbol, tags);
  if (session) return session;
  const category = marketCategory(symbol, tags);
  if (category === 'fx') return 'fx';
  const isEquity = category === 'stock' || category === 'etf' || category === 'index';
  return isEquity && region === 'US' ? 'us-equity' : '24-7';
}

/** The same records each time, so that callers may compare them. */
export function marketTagsFor(symbol: string, tags: KnownTags): MarketTags {
  const { dex, base } = splitSymbol(symbol);
  return dex === null ? MAIN_DEX_TAGS : (tags?.get(base.toUpperCase()) ?? NO_TAGS);
}

/** Currencies are written in capitals everywhere: another spelling is another asset. */
export const isFxAsset = ({ symbol, dex }: NamedMarket): boolean =>
  !!dex && FX_CURRENCY_CODES.has(splitSymbol(symbol).base);

/** In the order of display. */
export function categoriesPresent(symbols: readonly string[], tags: KnownTags): MarketCategory[] {
  const present = new Set(symbols.map((symbol) => marketCategory(symbol, tags)));
  return MARKET_CATEGORY_ORDER.filter((category) => present.has(category));
}

/** The most frequent first. */
export function regionsPresent(symbols: readonly string[], tags: KnownTags): string[] {
  const counts = new Map<string, number>();
  for (const symbol of symbols) {
    const region = marketRegion(symbol, tags);
    if (region) counts.set(region, (counts.get(region) ?? 0) + 1);
  }
  return [...counts]
    .sort(([one, count], [other, otherCount]) => otherCount - count || (one < other ? -1 : 1))
    .map(([region]) => region);
}

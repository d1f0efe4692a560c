/** In the order of display. */
export const MARKET_CATEGORY_ORDER = Object.freeze([
  'crypto',
  'stock',
  'etf',
  'preipo',
  'index',
  'commodity',
  'fx',
  'rates',
  'other',
] as const);

/** When a market's underlying trades. */
export const MARKET_SESSIONS = Object.freeze(['us-equity', 'fx', '24-7'] as const);

export type MarketCategory = (typeof MARKET_CATEGORY_ORDER)[number];
export type MarketSession = (typeof MARKET_SESSIONS)[number];

/** What is known of an asset beside its name. */
export interface MarketTags {
  readonly category?: MarketCategory;
  /** Two or three capitals, such as "US". */
  readonly region?: string;
  readonly session?: MarketSession;
}

/** By the name of the asset, in capitals. */
export type MarketTagTable = ReadonlyMap<string, MarketTags>;

export const isMarketCategory = (value: unknown): value is MarketCategory =>
  (MARKET_CATEGORY_ORDER as readonly unknown[]).includes(value);

export const isMarketRegion = (value: unknown): value is string =>
  typeof value === 'string' && /^[A-Z]{2,3}$/.test(value);

export const isMarketSession = (value: unknown): value is MarketSession =>
  (MARKET_SESSIONS as readonly unknown[]).includes(value);

/** The tags that are valid; null when none is. */
export function parseMarketTags({
  category,
  region,
  session,
}: Readonly<Record<string, unknown>>): MarketTags | null {
  const tags: MarketTags = {
    ...(isMarketCategory(category) && { category }),
    ...(isMarketRegion(region) && { region }),
    ...(isMarketSession(session) && { session }),
  };
  return Object.keys(tags).length > 0 ? tags : null;
}

/** What the product site tells about the markets of builder dexes. */

export type MarketCategory =
  'crypto' | 'stock' | 'etf' | 'preipo' | 'index' | 'commodity' | 'fx' | 'rates' | 'other';

export type TradingSession = 'us-equity' | 'fx' | '24-7';

export interface IconEntry {
  /** 12 hex digits in lower case, there with `type` only: the logo's version. */
  hash?: string;
  type?: 'svg';
  category?: MarketCategory;
  /** 2 or 3 capitals: `US`. */
  region?: string;
  session?: TradingSession;
}

/** By what stands behind the dex in a market's symbol: `TSLA`. */
export interface IconManifest {
  version: number;
  icons: Record<string, IconEntry>;
}

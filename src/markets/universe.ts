import type { ServerMarketRow } from '@contract/backend';

/** What of a perpetual market does not move with its price. Facts that are not known are absent. */
export interface UniverseRow {
  symbol: string;
  name: string;
  /** Its builder dex; absent on the main one. */
  dex?: string;
  szDecimals?: number;
  maxLeverage?: number;
  /** Per hour, as a fraction. */
  fundingRate?: number;
}

export const marketToUniverseRow = (market: ServerMarketRow): UniverseRow => {
  const { symbol, name, dex, szDecimals, maxLeverage, fundingRate } = market;
  return {
    symbol,
    name,
    ...(dex && { dex }),
    ...(typeof szDecimals === 'number' && { szDecimals }),
    ...(maxLeverage !== undefined && { maxLeverage }),
    // The empty text stands for a rate that is not known, and would read as 0.
    ...(fundingRate && { fundingRate: Number(fundingRate) }),
  };
};

/** The builder dexes that have a market here, each once. */
export const dexesOf = (markets: readonly { dex?: string }[] | undefined): string[] => [
  ...new Set(markets?.flatMap(({ dex }) => dex || [])),
];

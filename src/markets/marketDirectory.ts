import { hlCoin } from '@/lib/venueCoin';

interface MarketFacts {
  symbol: string;
  szDecimals?: number;
  maxLeverage?: number;
}

/** What is known of the perpetual markets, by venue coin: so the venue names them. */
export type MarketDirectory = ReadonlyMap<string, MarketFacts>;

/** Of two lists that know a market the later one counts. */
export const marketDirectory = (...lists: readonly (readonly MarketFacts[])[]): MarketDirectory =>
  new Map(lists.flat().map((market) => [hlCoin(market.symbol), market]));

export const symbolForCoin = (markets: MarketDirectory, coin: string): string =>
  markets.get(coin)?.symbol ?? coin;

/** A maximum that somebody could choose; undefined for any other value. */
export const venueCap = (maxLeverage: number | null | undefined): number | undefined =>
  Number.isFinite(maxLeverage) && maxLeverage! >= 1 ? maxLeverage! : undefined;

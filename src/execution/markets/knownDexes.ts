import { cachedMarketList } from './signableMarket';

/** The builder dexes that have a market, each once. */
export const knownDexes = (list = cachedMarketList()): string[] => [
  ...new Set(list?.assets.flatMap(({ dex }) => dex || [])),
];

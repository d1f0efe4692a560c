import { dexOf } from '@/lib/venueCoin';
import { loadPins } from '@/signing/markets/assetIdPins';
import { cachedMarketList } from './signableMarket';

/** The builder dexes that have a market, each once. */
export const knownDexes = (list = cachedMarketList()): string[] => [
  ...new Set(list?.assets.flatMap(({ dex }) => dex || [])),
];

/** Those on which this device has ever traded, also when none of their markets is listed any more. */
export const tradedDexes = async (): Promise<string[]> => [
  ...new Set([...(await loadPins()).keys()].flatMap((symbol) => dexOf(symbol) ?? [])),
];

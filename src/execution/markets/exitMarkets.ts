import { hlCoin } from '@/lib/venueCoin';
import { loadSavedMarketList, type MarketList } from '@/signing/markets/marketList';
import { knownDexes } from './knownDexes';
import { cachedMarketList } from './signableMarket';

/** Without the backend the list that it sent last: nobody is kept in a position by its silence. */
export const exitMarketList = async (): Promise<MarketList | null> =>
  cachedMarketList() ?? loadSavedMarketList();

/** The dexes on which the user may hold something, the main one first. */
export const bulkExitLanes = (list: MarketList, dexes: readonly string[] = []): string[] => [
  ...new Set(['', ...dexes, ...knownDexes(list)]),
];

export const marketsByCoin = ({
  assets,
}: MarketList): ReadonlyMap<string, MarketList['assets'][number]> =>
  new Map(assets.map((market) => [hlCoin(market.symbol), market]));

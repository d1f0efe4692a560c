import { cachedMarketList } from '@/execution/markets/signableMarket';
import { hlCoin } from '@/lib/venueCoin';

/** By the list of markets that the app has read last; reads none for it. */
export const listedSzDecimals = (coin: string): number | undefined =>
  cachedMarketList()?.assets.find(({ symbol }) => hlCoin(symbol) === coin)?.szDecimals;

import { hlCoin } from '@/lib/venueCoin';
import { loadSavedMarketList, type MarketList } from '@/signing/markets/marketList';
import { knownDexes } from './knownDexes';
import { cachedMarketList, signableMarket } from './signableMarket';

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

/**
 * What the user wants to be rid of, each with its market. One that cannot be signed for must not keep
 * the others from being closed or cancelled. Throws where that is so with all of them.
 */
export async function signableExits<Exit extends { symbol: string }>(
  exits: readonly Exit[],
  list: MarketList,
) {
  let refusal: unknown;
  const tried = await Promise.all(
    exits.map(async (exit) => {
      try {
        return { exit, market: await signableMarket(exit.symbol, list) };
      } catch (error) {
        refusal ??= error;
        return { exit, market: null };
      }
    }),
  );
  const signable = tried.flatMap(({ exit, market }) => (market ? [{ ...exit, market }] : []));
  const unsignable = tried.flatMap(({ exit, market }) => (market ? [] : [exit]));
  if (exits.length > 0 && signable.length === 0) throw refusal;
  return { signable, unsignable };
}

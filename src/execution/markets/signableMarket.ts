import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { UserError } from '@/i18n/userError';
import { assertAssetClass, type KnownAssets } from '@/signing/markets/assetClass';
import { assertPinnedAssetId } from '@/signing/markets/assetIdPins';
import type { MarketList } from '@/signing/markets/marketList';
import { peekSpotUniverseIndexes } from '@/venue/userAccount';

export const cachedMarketList = (): MarketList | undefined =>
  queryClient.getQueryData(queryKeys.hlMarkets);

/** The market of a symbol, made sure of: an order names it by its asset id alone. */
export async function signableMarket(
  symbol: string,
  list = cachedMarketList(),
): Promise<MarketList['assets'][number]> {
  const market = list?.assets.find((asset) => asset.symbol === symbol);
  if (!list || !market) {
    // It may have been listed since: the next tap shall find it. Many orders share one read.
    void queryClient.invalidateQueries({ queryKey: queryKeys.hlMarkets }, { cancelRefetch: false });
    throw new UserError(
      'terminal.marketMetaNotLoaded',
      `Market metadata not loaded for ${symbol}.`,
    );
  }
  await assertPinnedAssetId(market);
  assertAssetClass(market.assetId, 'perp', assetClassMetaFrom(list));
  return market;
}

export const assetClassMetaFrom = (list: MarketList | undefined): KnownAssets => ({
  perpAssetIds: list ? assetIdsOf(list) : new Set(),
  spotIndexes: peekSpotUniverseIndexes(),
});

const assetIds = new WeakMap<MarketList, ReadonlySet<number>>();

/** Gathered once for each list: there are hundreds, and an order is waiting. */
function assetIdsOf(list: MarketList): ReadonlySet<number> {
  const ids = assetIds.get(list) ?? new Set(list.assets.map(({ assetId }) => assetId));
  assetIds.set(list, ids);
  return ids;
}

import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { searchAssets } from '@/markets/names/searchAssets';
import { atNewestPrice } from '@/markets/rows/atNewestPrice';
import { ListPrices } from '@/markets/rows/ListPrices';
import { MARKET_SKELETON_ROWS, MarketList } from '@/markets/rows/MarketList';
import { DEFAULT_MARKET_SORT } from '@/markets/rows/marketTabParam';
import { sortAssets } from '@/markets/rows/sortAssets';
import { useHeldOrder, useHeldRows } from '@/markets/rows/useHeldOrder';
import { useListTop } from '@/markets/rows/useListTop';
import { useVisibleRowCoins } from '@/markets/rows/useVisibleRowCoins';
import { useWatchlist } from '@/markets/watchlist/watchlist';
import { searchSpotMarkets } from '@/spot/pairs/searchSpotMarkets';
import { sortSpotMarkets } from '@/spot/pairs/sortSpotMarkets';
import { SpotMarketRow } from '@/spot/pairs/SpotMarketRow';
import { FadeAfterWait } from '@/ui/loading/FadeAfterWait';
import { hasContent } from '@/ui/loading/loadPhase';
import { useListRefresh } from '@/ui/loading/useListRefresh';
import {
  pairItem,
  perpItem,
  useFavoriteMarkets,
  type FavoriteItem,
} from '../favorites/useFavoriteMarkets';
import { useMarketsMetric } from '../rows/marketsMetric';
import { MarketHeads } from './MarketHeads';
import type { MarketsView } from './marketsView';
import { PerpMarketRow } from './PerpMarketRow';

interface FavoriteMarketsProps {
  view: MarketsView;
  onChange: (part: Partial<MarketsView>) => void;
}

/** What the user has starred: perpetual markets, then pairs. */
export function FavoriteMarkets({ view, onChange }: FavoriteMarketsProps) {
  const { t } = useTranslation('qel');
  const { perps, pairs, phase, ...favorites } = useFavoriteMarkets();
  const metric = useMarketsMetric((chosen) => chosen.metric);
  const toggle = useWatchlist((watchlist) => watchlist.toggle);
  const refresh = useListRefresh(() => queryClient.refetchQueries({ queryKey: queryKeys.markets }));
  const query = view.query.trim();
  const sort = view.sort ?? DEFAULT_MARKET_SORT;

  const order = useHeldOrder();
  const found = query
    ? [
        ...searchAssets(perps, query).map(perpItem),
        ...searchSpotMarkets(pairs, query).map(pairItem),
      ]
    : [...perps.map(perpItem), ...sortSpotMarkets(pairs, 'volume', 'desc').map(pairItem)];
  const rows = useHeldRows(order, keyOf, found, [query, sort], (items) =>
    query
      ? items
      : [
          ...sortAssets(perps.map(atNewestPrice), sort.key, sort.dir).map(perpItem),
          ...items.filter(({ kind }) => kind === 'spot'),
        ],
  );
  const { listProps } = useVisibleRowCoins(coinOf);
  const listRef = useListTop(query);
  const empty = query
    ? { line: t('markets.noMatch') }
    : {
        line: t('markets.noFavorites'),
        actionLabel: t('markets.browseMarkets'),
        onAction: () => onChange({ segment: 'futures' }),
      };

  return (
    <View style={styles.fill}>
      <MarketHeads sort={sort} onSort={(next) => onChange({ sort: next })} />
      <FadeAfterWait phase={phase} always style={styles.fill}>
        <MarketList
          {...listProps()}
          {...order.listProps}
          ref={listRef}
          rows={rows}
          keyOf={keyOf}
          renderRow={(item) =>
            item.kind === 'perp' ? (
              <PerpMarketRow
                row={item.row}
                metric={metric}
                onToggleFav={toggle}
                stale={favorites.arePerpsOld}
              />
            ) : (
              <SpotMarketRow
                row={item.row}
                onToggleFav={favorites.onTogglePair}
                stale={favorites.arePairsOld}
              />
            )
          }
          refresh={refresh}
          slot={{
            phase: query && hasContent(phase) ? 'empty' : phase,
            onRetry: favorites.retry,
            retrying: favorites.retrying,
            empty,
          }}
          skeletonRows={Math.min(favorites.expected, MARKET_SKELETON_ROWS)}
        />
      </FadeAfterWait>
      <ListPrices assets={perps} />
    </View>
  );
}

const keyOf = ({ key }: FavoriteItem): string => key;
const coinOf = (item: FavoriteItem): string =>
  item.kind === 'perp' ? item.row.symbol : item.row.wireCoin;

const styles = StyleSheet.create({ fill: { flex: 1 } });

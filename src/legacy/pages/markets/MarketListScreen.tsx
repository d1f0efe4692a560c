import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { isFailing } from '@/core/backend/connectivity';
import { searchAssets } from '@/markets/names/searchAssets';
import { symbolOf, type AssetRow } from '@/markets/rows/assetRow';
import { atNewestPrice } from '@/markets/rows/atNewestPrice';
import { withColumnTapped } from '@/markets/rows/columnSort';
import { ListPrices } from '@/markets/rows/ListPrices';
import { DEFAULT_MARKET_SORT } from '@/markets/rows/marketTabParam';
import { sortAssets } from '@/markets/rows/sortAssets';
import { useHeldOrder, useHeldRows } from '@/markets/rows/useHeldOrder';
import { useLiveMarketRows } from '@/markets/rows/useLiveMarketRows';
import { useVisibleRowCoins } from '@/markets/rows/useVisibleRowCoins';
import { useMarkets } from '@/markets/useMarkets';
import { SearchBox } from '@/ui/controls/SearchBox';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { SafeScreenView } from '@/ui/frame/SafeScreenView';
import { Text } from '@/ui/Text';
import { colors, spacing } from '@/ui/tokens';
import { SectionHeader } from '../../cards/SectionHeader';
import { EmptyState } from '../../kit/EmptyState';
import { ErrorState } from '../../kit/ErrorState';
import { Loading } from '../../kit/Loading';
import { PageRest } from '../../kit/PageRest';
import { AssetRowLine } from './AssetRowLine';
import { AssetTableHeader } from './AssetTableHeader';

/** The head of the table: a row like the others, but it stays in sight. */
const HEAD = null;
const HEAD_AT = [1];

/** A table of all perpetual markets. */
export function MarketListScreen() {
  const [query, setQuery] = useState('');
  const [sort, setSort] = useState(DEFAULT_MARKET_SORT);
  const { assets } = useLiveMarketRows(false);
  const markets = useMarkets();
  const isFailed = isFailing(markets);
  const isSearch = query.trim() !== '';

  const order = useHeldOrder();
  const listed = isSearch ? searchAssets(assets, query) : assets;
  const rows = useHeldRows(order, symbolOf, listed, [query.trim(), sort], (found) =>
    isSearch ? found : sortAssets(found.map(atNewestPrice), sort.key, sort.dir),
  );
  const { listProps } = useVisibleRowCoins(coinOf);
  const hasTable = rows.length > 0 && (isSearch || !isFailed);

  return (
    <SafeScreenView>
      <PageRest>
        <FlatList
          data={hasTable ? [HEAD, ...rows] : []}
          keyExtractor={keyOf}
          renderItem={({ item }) =>
            item ? (
              <AssetRowLine row={item} onOpen={openRoom} />
            ) : (
              <AssetTableHeader
                sort={sort}
                onSort={(key) => setSort(withColumnTapped(sort, key))}
              />
            )
          }
          stickyHeaderIndices={HEAD_AT}
          {...listProps()}
          {...order.listProps}
          initialNumToRender={14}
          windowSize={7}
          showsVerticalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentContainerStyle={styles.content}
          ListHeaderComponent={
            <View style={styles.top}>
              <Text variant="title" role="heading">
                Markets
              </Text>
              <SearchBox
                value={query}
                onChangeText={setQuery}
                placeholder="Search assets"
                clearLabel="Clear search"
              />
              {isSearch && <SectionHeader title="Results" />}
            </View>
          }
          ListEmptyComponent={
            <View style={styles.empty}>
              {isSearch ? (
                <Text color={colors.text.secondary}>No assets match your search</Text>
              ) : (
                <NoMarkets
                  isLoading={markets.isLoading}
                  retry={isFailed ? markets.refetch : undefined}
                />
              )}
            </View>
          }
        />
        <ListPrices assets={assets} />
      </PageRest>
    </SafeScreenView>
  );
}

function NoMarkets({ isLoading, retry }: { isLoading: boolean; retry?: () => unknown }) {
  if (retry) return <ErrorState message="Markets didn't load — try again." onRetry={retry} />;
  if (isLoading) return <Loading label="Loading markets…" />;
  return <EmptyState title="No assets" body="Markets will appear here." />;
}

const coinOf = (row: AssetRow | typeof HEAD) => row?.symbol;
const keyOf = (row: AssetRow | typeof HEAD) => row?.symbol ?? 'head';
const openRoom = (symbol: string) =>
  void pushGuarded({ pathname: '/market/[symbol]', params: { symbol } });

const styles = StyleSheet.create({
  content: { paddingBottom: spacing.xxl },
  top: {
    gap: spacing.md,
    paddingHorizontal: spacing.gutter,
    paddingTop: spacing.md,
    paddingBottom: spacing.sm,
  },
  empty: { paddingHorizontal: spacing.gutter, paddingTop: spacing.sm },
});

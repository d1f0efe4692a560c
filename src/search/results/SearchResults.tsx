import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet } from 'react-native';
import { useMarketTags } from '@/markets/icons/useMarketTags';
import { searchAssets } from '@/markets/names/searchAssets';
import { symbolOf } from '@/markets/rows/assetRow';
import { SkelPairLine } from '@/markets/rows/SkelPairLine';
import { useHeldOrder, useHeldRows } from '@/markets/rows/useHeldOrder';
import { useListTop } from '@/markets/rows/useListTop';
import { useVisibleRowCoins } from '@/markets/rows/useVisibleRowCoins';
import { marketCategory } from '@/markets/tags/marketCategory';
import { searchSpotMarkets } from '@/spot/pairs/searchSpotMarkets';
import type { SpotRowView } from '@/spot/pairs/spotRowViews';
import { StateSlot } from '@/ui/loading/StateSlot';
import { searchFeatures } from '../features/searchFeatures';
import type { SearchLists } from '../lists/useSearchLists';
import { SearchHead } from '../start/SearchHead';
import { FeatureResult } from './FeatureResult';
import { MarketResult } from './MarketResult';
import { PairResult } from './PairResult';
import { coinOfResult, resultItems, type ResultItem } from './resultItems';
import { RESULT_ROW_H, resultRowStyles } from './resultRowStyles';

const SKELETON_ROWS = 4;

interface SearchResultsProps {
  query: string;
  /** What stands in the field now: `query` follows it. */
  typed: string;
  lists: SearchLists;
}

export function SearchResults({ query, typed, lists }: SearchResultsProps) {
  const { t } = useTranslation('qel');
  const tags = useMarketTags();
  const order = useHeldOrder();
  const markets = searchAssets(lists.assets, query);
  const pairs = searchSpotMarkets(lists.pairs, query);
  const items = resultItems({
    markets: useHeldRows(order, symbolOf, markets, [query], asTheyCome),
    pairs: useHeldRows(order, indexOf, pairs, [query], asTheyCome),
    features: searchFeatures(query, t),
  });
  const listRef = useListTop(typed);
  const { listProps } = useVisibleRowCoins(coinOfResult);

  function renderItem({ item }: { item: ResultItem }) {
    switch (item.kind) {
      case 'head':
        return <SearchHead title={t(item.labelKey)} />;
      case 'market': {
        const category = marketCategory(item.row.symbol, tags);
        return <MarketResult row={item.row} category={category} query={query} />;
      }
      case 'pair':
        return <PairResult row={item.row} query={query} />;
      case 'feature':
        return <FeatureResult feature={item.feature} query={query} />;
    }
  }

  return (
    <FlatList
      {...listProps()}
      {...order.listProps}
      ref={listRef}
      data={items}
      keyExtractor={keyOf}
      renderItem={renderItem}
      initialNumToRender={14}
      windowSize={7}
      contentContainerStyle={styles.content}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      ListFooterComponent={
        <StateSlot
          phase={lists.waiting ?? (items.length === 0 ? 'empty' : 'ready')}
          minHeight={SKELETON_ROWS * RESULT_ROW_H}
          onRetry={lists.retry}
          retrying={lists.retrying}
          empty={{ line: t('search.noMatches', { q: query }) }}
        >
          {Array.from({ length: SKELETON_ROWS }, (_, index) => (
            <SkelPairLine key={index} x={16} style={resultRowStyles.row} />
          ))}
        </StateSlot>
      }
    />
  );
}

const indexOf = ({ index }: SpotRowView): string => String(index);
const keyOf = ({ key }: ResultItem): string => key;
const asTheyCome = <Row,>(rows: readonly Row[]) => rows;

const styles = StyleSheet.create({ content: { paddingBottom: 32 } });

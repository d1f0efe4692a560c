import type { ReactElement, Ref } from 'react';
import { FlatList, StyleSheet, type FlatListProps } from 'react-native';
import { PullToRefresh } from '@/ui/loading/PullToRefresh';
import { Skel } from '@/ui/loading/Skel';
import { SKEL_ROW_H } from '@/ui/loading/skeleton';
import { SLOT_DENSE_BELOW } from '@/ui/loading/slotSizes';
import { StateSlot, type StateSlotProps } from '@/ui/loading/StateSlot';
import { tabScrollProps } from '@/ui/tabs/tabBar';

/** As many as fill a page. */
export const MARKET_SKELETON_ROWS = 14;

interface MarketListProps<Row> extends Omit<
  FlatListProps<Row>,
  'data' | 'renderItem' | 'keyExtractor'
> {
  ref?: Ref<FlatList<Row>>;
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  renderRow: (row: Row) => ReactElement;
  refresh: { refreshing: boolean; onRefresh: () => void };
  /** What stands here without rows. */
  slot: Pick<StateSlotProps, 'phase' | 'onRetry' | 'retrying' | 'empty'>;
  skeletonRows?: number;
}

/** A page of the markets tab. */
export function MarketList<Row>({
  rows,
  keyOf,
  renderRow,
  refresh,
  slot,
  skeletonRows = MARKET_SKELETON_ROWS,
  ...list
}: MarketListProps<Row>) {
  return (
    <FlatList
      {...tabScrollProps}
      {...list}
      data={rows}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderRow(item)}
      getItemLayout={placeOfRow}
      initialNumToRender={14}
      maxToRenderPerBatch={12}
      windowSize={7}
      contentContainerStyle={styles.rows}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      refreshControl={<PullToRefresh {...refresh} />}
      ListEmptyComponent={
        <StateSlot
          {...slot}
          minHeight={Math.max(skeletonRows * SKEL_ROW_H.market, SLOT_DENSE_BELOW + 8)}
        >
          <Skel.List count={skeletonRows} variant="market" />
        </StateSlot>
      }
    />
  );
}

const placeOfRow = (_: unknown, index: number) => ({
  index,
  length: SKEL_ROW_H.market,
  offset: SKEL_ROW_H.market * index,
});

const styles = StyleSheet.create({ rows: { paddingBottom: 32 } });

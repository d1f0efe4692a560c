import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { hasContent } from '@/ui/loading/loadPhase';
import { StateSlot } from '@/ui/loading/StateSlot';
import { useLoadPhase } from '@/ui/loading/useLoadPhase';
import { SheetDragSurface } from '@/ui/sheets/SheetDragSurface';
import { useSheetDrag } from '@/ui/sheets/useSheetDrag';
import { qel } from '@/ui/tokens';
import { useStableCallback } from '@/ui/useStableCallback';
import { useMarketTags } from '../icons/useMarketTags';
import { PriceStoreKeeper } from '../PriceStoreKeeper';
import type { AssetRow } from '../rows/assetRow';
import {
  ALL_TAB_INDEX,
  buildMarketTabs,
  TAB_FOR_CATEGORY,
  type MarketTabKey,
} from '../rows/marketTabs';
import { useListTop } from '../rows/useListTop';
import { useLiveMarketRows } from '../rows/useLiveMarketRows';
import { useMarketsRead } from '../rows/useMarketsRead';
import { useVisibleRowCoins } from '../rows/useVisibleRowCoins';
import { categoriesPresent, marketCategory } from '../tags/marketCategory';
import { dexesOf } from '../universe';
import { PerpLine } from './PerpLine';
import { PickerHead } from './PickerHead';
import { PICKER_ROW_H } from './pickerLineStyles';
import type { PickerSort } from './pickerSort';
import { SkelPickerLine } from './SkelPickerLine';
import { usePickerRows } from './usePickerRows';

const SKELETON_ROWS = 8;

interface PairPickerProps {
  /** False while the picker slides away: it keeps its rows, and asks for no more prices. */
  open: boolean;
  /** The symbol of the market on screen. */
  current: string;
  query: string;
  onQuery: (query: string) => void;
  sort: PickerSort;
  onSort: (sort: PickerSort) => void;
  onSelect: (symbol: string) => void;
  onAhead?: (symbol: string) => void;
}

/** The list of all perpetual markets, from its opening until it has left the screen. */
export function PairPicker({
  open,
  current,
  query,
  onQuery,
  sort,
  onSort,
  onSelect,
  onAhead,
}: PairPickerProps) {
  const { t } = useTranslation('qel');
  const { height } = useWindowDimensions();
  const { assets } = useLiveMarketRows(false);
  const { phase, retry, retrying } = useLoadPhase(useMarketsRead({ assets }));

  const tags = useMarketTags();
  const [openedOn] = useState(current);
  const [chosenTab, setChosenTab] = useState<MarketTabKey | null>(null);
  const tabs = buildMarketTabs(
    categoriesPresent(
      assets.map(({ symbol }) => symbol),
      tags,
    ),
  );
  const wishedTab = chosenTab ?? TAB_FOR_CATEGORY[marketCategory(openedOn, tags)];
  const wishedIndex = tabs.findIndex(({ key }) => key === wishedTab);
  const activeTab = wishedIndex < 0 ? ALL_TAB_INDEX : wishedIndex;
  const tab = tabs[activeTab]!.key;

  const { rows, arranged } = usePickerRows(assets, tags, { tab, query, sort });
  const listRef = useListTop(arranged);
  const { listProps } = useVisibleRowCoins(symbolOf, 0, open);
  const setBodyAtTop = useBodyAtTop();
  const pick = useStableCallback((symbol: string) => {
    // A second tap meets a picker that is already leaving.
    if (open) onSelect(symbol);
  });
  const isUnstarred = tab === 'favorites' && query.trim() === '';

  return (
    // Takes the focus that a browser gives to what opens: in the search box it raises the keyboard.
    <View tabIndex={-1} style={[styles.body, { height: Math.round(height * 0.92) }]}>
      <SheetDragSurface style={styles.grabStrip}>
        <View style={styles.grabber} />
      </SheetDragSurface>
      <PickerHead
        query={query}
        onQuery={onQuery}
        tabs={tabs.map(({ key, labelKey }) =>
          t(key === 'favorites' ? 'sheets.favorites' : labelKey),
        )}
        activeTab={activeTab}
        onTab={(index) => setChosenTab(tabs[index]!.key)}
        sort={sort}
        onSort={onSort}
      />
      <FlatList
        {...listProps()}
        ref={listRef}
        data={rows}
        keyExtractor={symbolOf}
        renderItem={({ item }) => (
          <PerpLine
            listed={item}
            isCurrent={item.symbol === current}
            isStale={phase === 'stale'}
            onPick={pick}
            onAhead={onAhead}
          />
        )}
        getItemLayout={placeOfRow}
        initialNumToRender={14}
        maxToRenderPerBatch={12}
        windowSize={7}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setBodyAtTop(nativeEvent.contentOffset.y <= 0)}
        ListEmptyComponent={
          <StateSlot
            phase={hasContent(phase) ? 'empty' : phase}
            minHeight={SKELETON_ROWS * PICKER_ROW_H}
            onRetry={retry}
            retrying={retrying}
            empty={{ line: t(isUnstarred ? 'sheets.noFavorites' : 'sheets.noMarketsMatch') }}
          >
            {Array.from({ length: SKELETON_ROWS }, (_, index) => (
              <SkelPickerLine key={index} />
            ))}
          </StateSlot>
        }
      />
      {open && <PriceStoreKeeper dexes={dexesOf(assets)} />}
    </View>
  );
}

const symbolOf = ({ symbol }: AssetRow): string => symbol;

const placeOfRow = (_: unknown, index: number) => ({
  index,
  length: PICKER_ROW_H,
  offset: PICKER_ROW_H * index,
});

/** A drag that starts on the list moves the sheet only while the list is at its top. */
function useBodyAtTop() {
  const { setBodyAtTop } = useSheetDrag();
  useEffect(() => {
    setBodyAtTop(true);
    return () => setBodyAtTop(true);
  }, [setBodyAtTop]);
  return setBodyAtTop;
}

const styles = StyleSheet.create({
  body: { outlineWidth: 0 },
  grabStrip: { alignItems: 'center', paddingTop: 10, paddingBottom: 12 },
  grabber: { width: 40, height: 4, borderRadius: 2, backgroundColor: qel.input },
});

import type { ReactElement } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import { StateSlot, type StateSlotProps } from '@/ui/loading/StateSlot';
import { SheetDragSurface } from '@/ui/sheets/SheetDragSurface';
import { SheetGrabber } from '@/ui/sheets/SheetGrabber';
import { useSheetBody } from '@/ui/sheets/useSheetBody';
import { useListTop } from '../rows/useListTop';
import { useVisibleRowCoins } from '../rows/useVisibleRowCoins';
import { PickerHead, type PickerHeadProps } from './PickerHead';
import { PICKER_ROW_H } from './pickerLineStyles';
import { SkelPickerLine } from './SkelPickerLine';

const SKELETON_ROWS = 8;

interface PickerListProps<Row> extends PickerHeadProps {
  /** False while the picker slides away: it keeps its rows, and asks for no more prices. */
  open: boolean;
  rows: readonly Row[];
  /** Another value brings the list to its top. */
  arranged: number;
  keyOf: (row: Row) => string;
  /** Whose price a row follows. */
  coinOf: (row: Row) => string;
  renderRow: (row: Row) => ReactElement;
  /** What stands here without rows. */
  slot: Pick<StateSlotProps, 'phase' | 'onRetry' | 'retrying' | 'empty'>;
}

/** What a picker shows in its sheet: how to find a market, and the markets. */
export function PickerList<Row>({
  open,
  rows,
  arranged,
  keyOf,
  coinOf,
  renderRow,
  slot,
  ...head
}: PickerListProps<Row>) {
  const { height } = useWindowDimensions();
  const listRef = useListTop(arranged);
  const { listProps } = useVisibleRowCoins(coinOf, 0, open);
  return (
    // Takes the focus that a browser gives to what opens: in the search box it raises the keyboard.
    <View tabIndex={-1} style={[styles.body, { height: Math.round(height * 0.92) }]}>
      <SheetDragSurface>
        <SheetGrabber />
      </SheetDragSurface>
      <PickerHead {...head} />
      <FlatList
        {...listProps()}
        ref={listRef}
        data={rows}
        keyExtractor={keyOf}
        renderItem={({ item }) => renderRow(item)}
        getItemLayout={placeOfRow}
        initialNumToRender={14}
        maxToRenderPerBatch={12}
        windowSize={7}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        scrollEventThrottle={16}
        onScroll={useSheetBody()}
        ListEmptyComponent={
          <StateSlot {...slot} minHeight={SKELETON_ROWS * PICKER_ROW_H}>
            {Array.from({ length: SKELETON_ROWS }, (_, index) => (
              <SkelPickerLine key={index} />
            ))}
          </StateSlot>
        }
      />
    </View>
  );
}

const placeOfRow = (_: unknown, index: number) => ({
  index,
  length: PICKER_ROW_H,
  offset: PICKER_ROW_H * index,
});

const styles = StyleSheet.create({
  body: { outlineWidth: 0 },
});

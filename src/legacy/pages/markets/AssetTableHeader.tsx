import { StyleSheet, View } from 'react-native';
import type { MarketSort, MarketSortKey } from '@/markets/rows/sortAssets';
import { Touchable } from '@/ui/controls/Touchable';
import { Text } from '@/ui/Text';
import { colors, hairlineWidth, spacing } from '@/ui/tokens';
import { tableStyles } from './tableColumns';

interface AssetTableHeaderProps {
  sort: MarketSort;
  onSort: (key: MarketSortKey) => void;
}

/** Names the columns; a tap on one of the last three sorts by it. */
export const AssetTableHeader = ({ sort, onSort }: AssetTableHeaderProps) => (
  <View style={[tableStyles.row, styles.head]}>
    <View style={tableStyles.asset}>
      <Text variant="caption">Asset</Text>
    </View>
    {COLUMNS.map((column) => (
      <SortCell
        key={column.key}
        column={column}
        dir={sort.key === column.key ? sort.dir : null}
        onPress={() => onSort(column.key)}
      />
    ))}
  </View>
);

/** Each sorts by one of its lines. */
const COLUMNS = [
  {
    key: 'volume',
    lines: ['Volume', 'Open Interest'],
    sortedBy: 'Volume',
    place: tableStyles.volume,
  },
  { key: 'funding', lines: ['Funding'], sortedBy: 'Funding', place: tableStyles.funding },
  { key: 'change', lines: ['Price', '24h'], sortedBy: '24h', place: tableStyles.price },
] as const;

interface SortCellProps {
  column: (typeof COLUMNS)[number];
  /** Null while the table is sorted by another column. */
  dir: MarketSort['dir'] | null;
  onPress: () => void;
}

const SortCell = ({ column: { lines, sortedBy, place }, dir, onPress }: SortCellProps) => (
  <Touchable
    role="button"
    aria-label={`Sort by ${sortedBy}`}
    hitSlop={{ top: spacing.sm, bottom: spacing.sm }}
    onPress={onPress}
    style={[place, styles.cell]}
  >
    {lines.map((line) => {
      const isSorted = dir !== null && line === sortedBy;
      return (
        <Text
          key={line}
          variant="caption"
          numberOfLines={1}
          color={isSorted ? colors.text.primary : undefined}
        >
          {line}
          {isSorted && (dir === 'asc' ? ' ↑' : ' ↓')}
        </Text>
      );
    })}
  </Touchable>
);

const styles = StyleSheet.create({
  // Over the rows that scroll beneath it.
  head: {
    minHeight: 44,
    paddingVertical: spacing.sm,
    borderBottomWidth: hairlineWidth,
    borderBottomColor: colors.border.hairline,
    backgroundColor: colors.bg.base,
  },
  cell: { alignItems: 'flex-end', justifyContent: 'center' },
});

/*
 * Shows what the colours of a chart mean, in a centred row that wraps where it is too narrow.
 */
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

export interface LegendItem {
  /** A dash stands for a line. */
  kind: 'swatch' | 'dash';
  color: string;
  /**
   * Also the React key, so two items of one legend must not share a label.
   */
  label: string;
}

export function SeriesLegend({ items }: { items: readonly LegendItem[] }) {
  return (
    <View style={styles.legend}>
      {items.map(({ kind, color, label }) => (
        <View key={label} style={styles.item}>
          <View style={[styles[kind], { backgroundColor: color }]} />
          <QText size={11} color={qel.sub}>
            {label}
          </QText>
        </View>
      ))}
    </View>
  );
}

/**
 * `swatch` and `dash` are looked up by the kind of an item: a new kind needs a style of the same
 * name.
 */
const styles = StyleSheet.create({
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 16,
    rowGap: 6,
  },
  item: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  swatch: { width: 8, height: 8, borderRadius: 2 },
  dash: { width: 8, height: 2, borderRadius: 1 },
});

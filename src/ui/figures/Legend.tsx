import { StyleSheet, View } from 'react-native';
import { QText } from '../QText';
import { qel } from '../tokens';

export interface LegendItem {
  /** As it is drawn: a dash stands for a line, a swatch for a bar or an area. */
  kind: 'dot' | 'ring' | 'dash' | 'swatch';
  color: string;
  label: string;
}

/** What the colours of a drawing stand for. */
export function Legend({ items }: { items: readonly LegendItem[] }) {
  return (
    <View style={styles.legend}>
      {items.map(({ kind, color, label }) => (
        <View key={label} style={styles.item}>
          <View
            style={[
              styles[kind],
              kind === 'ring' ? { borderColor: color } : { backgroundColor: color },
            ]}
          />
          <QText size={11} color={qel.sub}>
            {label}
          </QText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    columnGap: 14,
    rowGap: 6,
  },
  item: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  ring: { width: 8, height: 8, borderRadius: 4, borderWidth: 1.5 },
  dash: { width: 8, height: 2, borderRadius: 1 },
  swatch: { width: 8, height: 8, borderRadius: 2 },
});

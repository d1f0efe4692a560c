/*
 * Lays out a centred, wrapping row of small dots, each with its text.
 */
import { StyleSheet, View } from 'react-native';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';

interface LegendItem {
  color: string;
  /**
   * Also the key of the item, so two items of one legend must not share a text.
   */
  text: string;
  /**
   * Draws the dot as an outline. The border lies within the 8 by 8 box, so hollow and filled dots
   * are equally large.
   */
  isHollow?: boolean;
}

/** What the dots of a drawing stand for. */
export function DotLegend({ items }: { items: readonly LegendItem[] }) {
  return (
    <View style={styles.legend}>
      {items.map(({ color, text, isHollow = false }) => (
        <View key={text} style={styles.item}>
          <View
            style={[
              styles.dot,
              isHollow ? { borderWidth: 1.5, borderColor: color } : { backgroundColor: color },
            ]}
          />
          <QText size={11} color={qel.sub}>
            {text}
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
    rowGap: 4,
    columnGap: 14,
  },
  item: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});

/*
 * Draws a fixed row of bars in a box of the height SKEL_CHART_H, as the real content of the chart
 * surface. Every third bar from the second on has the down colour: indexes 1, 4, 7 and so on.
 */
import { StyleSheet, View } from 'react-native';
import { SKEL_CHART_H } from '@/ui/loading/skeleton';
import { qel } from '@/ui/tokens';
import { SHOWCASE_CANDLE_HEIGHTS } from './samples';

export function ChartExample() {
  // A height is also the key of its bar, so SHOWCASE_CANDLE_HEIGHTS must hold no duplicates.
  return (
    <View style={styles.chart}>
      <View style={styles.plot}>
        {SHOWCASE_CANDLE_HEIGHTS.map((height, index) => (
          <View
            key={height}
            style={[
              styles.candle,
              { height, backgroundColor: index % 3 === 1 ? qel.down : qel.up },
            ]}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * The tallest bar is 150, with 24 below it and 8 above the plot, so SKEL_CHART_H has to be at
 * least 182 for it to fit.
 */
const styles = StyleSheet.create({
  chart: { height: SKEL_CHART_H, paddingHorizontal: 16, paddingTop: 8 },
  plot: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'flex-end',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
    paddingBottom: 24,
    borderRadius: 8,
    backgroundColor: qel.card,
  },
  candle: { width: 6, borderRadius: 1 },
});

/*
 * Turns a plot into SVG paths with text laid over them. The first render knows no width and draws
 * only the empty box; `onLayout` then reports the width, and the next render gets its layout from
 * `seriesLayout`. Paths and labels share one set of coordinates, counted from the top left corner
 * of the box.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { AXIS_LABEL_SIZE, CHART_HEIGHT_PX, seriesLayout } from '../plots/seriesLayout';
import type { SeriesPlot } from '../plots/seriesPlot';

/** A small chart, to be looked at only. */
export function SeriesChart({ plot }: { plot: SeriesPlot }) {
  const [width, setWidth] = useState(0);
  // Null at width 0 as well, because the right edge of the plot then falls left of its left edge.
  // No separate check for an unmeasured box is needed.
  const layout = seriesLayout(plot, width);
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={styles.chart}>
      {layout && (
        <>
          <Svg width={width} height={CHART_HEIGHT_PX}>
            {layout.shapes.map(({ path, fill = 'none', ...shape }, i) => (
              <Path
                key={i}
                d={path}
                fill={fill}
                strokeLinecap="round"
                strokeLinejoin="round"
                {...shape}
              />
            ))}
          </Svg>
          {layout.labels.map(({ text, ...place }, i) => (
            <QText
              key={i}
              size={AXIS_LABEL_SIZE}
              color={qel.sub}
              numberOfLines={1}
              // Its place is reckoned for this size.
              allowFontScaling={false}
              style={[styles.label, place]}
            >
              {text}
            </QText>
          ))}
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  chart: { height: CHART_HEIGHT_PX, pointerEvents: 'none' },
  label: { position: 'absolute' },
});

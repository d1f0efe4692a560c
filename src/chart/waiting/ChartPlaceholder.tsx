/*
 * Fills the room of a chart with skeleton shapes: grid lines, bars or a line through their
 * centres, labels for prices and times, and a lower pane with volume bars if subH is above 0. The
 * positions of grid and bars come from placeholderShapes and depend on the size alone, so nothing
 * here is kept between renders. The whole is hidden from screen readers and lets touches through.
 */
import { StyleSheet, View } from 'react-native';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { lineSegments, placeholderShapes, type PlaceholderSize } from './placeholderShapes';

interface ChartPlaceholderProps extends PlaceholderSize {
  /**
   * Replaces only the candles; the volume bars below are drawn either way.
   */
  line?: boolean;
  /**
   * Its tag stands at half the height of the pane, whatever the price is. Left out, there is no
   * tag.
   */
  lastPriceText?: string;
}

/**
 * Needed as a number to work out x, the label's left edge: with width 390 it is 390 - 40 - 8 =
 * 342, which matches the 8 from the right in its style.
 */
const PRICE_W = 40;
/**
 * Half of it, 46, is taken from a column's position to centre the label on that grid line.
 */
const TIME_W = 92;

/** Stands where the candles will stand. */
export function ChartPlaceholder({ line = false, lastPriceText, ...size }: ChartPlaceholderProps) {
  const { width, chartH, subH } = size;
  const { pane, bodyW, bars, rows, columns } = placeholderShapes(size);
  // chartH already contains the time axis, so this is the bottom edge on which the volume bars
  // stand: with chartH 300 and subH 80, a bar of 20 starts at 360.
  const height = chartH + subH;
  return (
    <View aria-hidden style={[styles.frame, { width, height }]}>
      {rows.map((top) => (
        <View key={top} style={[styles.row, { top }]} />
      ))}
      {columns.map((left) => (
        <View key={left} style={[styles.column, { left }]} />
      ))}
      {line
        ? lineSegments(bars.map(({ center }) => center)).map(({ left, top, length, degrees }) => (
            <Skel.Block
              key={left}
              width={length}
              height={2}
              x={left}
              style={[styles.shape, { left, top, transform: [{ rotate: `${degrees}deg` }] }]}
            />
          ))
        : bars.map((bar) => (
            <Skel.Block
              key={bar.left}
              width={bodyW}
              height={bar.height}
              radius={1}
              x={bar.left}
              style={[styles.shape, { left: bar.left, top: bar.top }]}
            />
          ))}
      {rows.map((top) => (
        <Skel.Text
          key={top}
          width={PRICE_W}
          size={11}
          x={width - PRICE_W - 8}
          style={[styles.shape, { top: top - 8, right: 8 }]}
        />
      ))}
      {columns.map((left) => (
        <Skel.Text
          key={left}
          width={TIME_W}
          size={11}
          x={left - TIME_W / 2}
          style={[styles.shape, { top: pane + 6, left: left - TIME_W / 2 }]}
        />
      ))}
      {subH > 0 && (
        <>
          <View style={[styles.row, { top: chartH + Math.round(0.35 * subH) }]} />
          <Skel.Text
            width={148}
            size={11}
            x={16}
            style={[styles.shape, { left: 16, top: chartH + 2 }]}
          />
          {bars.map(({ left, volumeH }) => (
            <Skel.Block
              key={left}
              width={bodyW}
              height={volumeH}
              radius={1}
              x={left}
              style={[styles.shape, { left, top: height - volumeH }]}
            />
          ))}
        </>
      )}
      {lastPriceText && (
        <View style={[styles.price, { top: pane / 2 - 10 }]}>
          <QText size={11} weight="med">
            {lastPriceText}
          </QText>
        </View>
      )}
    </View>
  );
}

/**
 * Shapes that reach past the frame are cut off by its hidden overflow. The price tag's height of
 * 20 belongs with the 10 that the component subtracts from its top; only together do they centre
 * the tag in the pane.
 */
const styles = StyleSheet.create({
  frame: { overflow: 'hidden', pointerEvents: 'none' },
  row: { position: 'absolute', left: 0, right: 0, height: 1, backgroundColor: qel.line },
  column: { position: 'absolute', top: 0, bottom: 0, width: 1, backgroundColor: qel.line },
  shape: { position: 'absolute' },
  price: {
    position: 'absolute',
    right: 4,
    height: 20,
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderWidth: 1,
    borderRadius: 3,
    borderColor: qel.text,
    backgroundColor: qel.bg,
  },
});

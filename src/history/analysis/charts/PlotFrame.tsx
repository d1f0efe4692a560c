import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg from 'react-native-svg';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtDate } from '../analysisText';
import {
  fmtShort,
  PNL_AXIS_LABEL_H,
  PNL_AXIS_PAD,
  PNL_DATES_H,
  PNL_PLOT_H,
  plotSpan,
  seriesHasPlot,
  zeroLabelTop,
  type ChartPoint,
} from './plot';

interface PlotFrameProps {
  points: readonly ChartPoint[];
  /** Writes the labels of the axis. */
  fmt?: (value: number) => string;
  /** Draws the plot, once its width is known. */
  children: (width: number) => ReactNode;
}

/** What all charts over days have around their plot: an axis at the right, and dates below. */
export function PlotFrame({ points, fmt = fmtShort, children }: PlotFrameProps) {
  const [width, setWidth] = useState(0);
  const hasPlot = width > 0 && seriesHasPlot(points.map(({ value }) => value));
  return (
    <View aria-hidden onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <View style={styles.plot}>
        {hasPlot && (
          <>
            <Svg width={width} height={PNL_PLOT_H}>
              {children(width)}
            </Svg>
            <Axis points={points} fmt={fmt} />
          </>
        )}
      </View>
      <Dates points={points} />
    </View>
  );
}

function Axis({ points, fmt }: Required<Pick<PlotFrameProps, 'points' | 'fmt'>>) {
  const { low, high } = plotSpan(points);
  const zeroTop = zeroLabelTop(low, high);
  return (
    <View style={styles.axis}>
      <Label text={fmt(high)} />
      {zeroTop !== null && (
        <View style={[styles.zero, { top: zeroTop }]}>
          <Label text={fmt(0)} />
        </View>
      )}
      <Label text={fmt(low)} />
    </View>
  );
}

function Dates({ points }: Pick<PlotFrameProps, 'points'>) {
  const middle = points.length > 2 ? [points[Math.floor(points.length / 2)]] : [];
  const shown = [points[0], ...middle, points.at(-1)].filter((point) => point !== undefined);
  return (
    <View style={styles.dates}>
      {shown.map(({ dayMs }, index) => (
        <Label key={index} text={fmtDate(dayMs).slice('YYYY-'.length)} />
      ))}
    </View>
  );
}

const Label = ({ text }: { text: string }) => (
  <QText size={10} color={qel.sub} numberOfLines={1} style={styles.label}>
    {text}
  </QText>
);

const styles = StyleSheet.create({
  plot: { height: PNL_PLOT_H },
  axis: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    right: 0,
    paddingVertical: PNL_AXIS_PAD,
    justifyContent: 'space-between',
    alignItems: 'flex-end',
    pointerEvents: 'none',
  },
  zero: { position: 'absolute', right: 0 },
  dates: {
    height: PNL_DATES_H,
    paddingTop: PNL_DATES_H - PNL_AXIS_LABEL_H,
    flexDirection: 'row',
    justifyContent: 'space-between',
  },
  label: { lineHeight: PNL_AXIS_LABEL_H },
});

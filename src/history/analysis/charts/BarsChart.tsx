import { Rect } from 'react-native-svg';
import { qel } from '@/ui/tokens';
import { barWidth, plotSpan, plotX, plotY, type ChartPoint } from './plot';
import { PlotFrame } from './PlotFrame';

/** The least height of a bar that is not 0. */
const LEAST_BAR_H = 1.5;

interface BarsChartProps {
  points: readonly ChartPoint[];
  /** Writes the labels of the axis. */
  fmt?: (value: number) => string;
}

/** A bar for each day, up from the zero line or down from it. */
export function BarsChart({ points, fmt }: BarsChartProps) {
  const { low, high } = plotSpan(points);
  const zero = plotY(0, low, high);
  return (
    <PlotFrame points={points} fmt={fmt}>
      {(width) =>
        points.map(({ dayMs, value }, index) => {
          const y = plotY(value, low, high);
          return (
            <Rect
              key={dayMs}
              x={plotX(index, points.length, width)}
              y={Math.min(y, zero)}
              width={barWidth(points.length, width)}
              height={value === 0 ? 0 : Math.max(Math.abs(zero - y), LEAST_BAR_H)}
              rx={1}
              fill={value >= 0 ? qel.up : qel.down}
            />
          );
        })
      }
    </PlotFrame>
  );
}

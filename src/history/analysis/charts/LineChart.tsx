import { Path } from 'react-native-svg';
import { linePath, PNL_PLOT_H, plotX, type ChartPoint } from './plot';
import { PlotFrame } from './PlotFrame';

interface LineChartProps {
  points: readonly ChartPoint[];
  color?: string;
  /** Writes the labels of the axis. */
  fmt?: (value: number) => string;
}

const LINE_COLOR = '#F0B90B';

/** A line from day to day over a faint area. */
export function LineChart({ points, color = LINE_COLOR, fmt }: LineChartProps) {
  return (
    <PlotFrame points={points} fmt={fmt}>
      {(width) => {
        const line = linePath(points, width);
        const right = plotX(points.length - 1, points.length, width).toFixed(1);
        const left = plotX(0, points.length, width).toFixed(1);
        const area = `${line} L${right},${PNL_PLOT_H} L${left},${PNL_PLOT_H} Z`;
        return (
          <>
            {points.length > 1 && <Path d={area} fill={color} fillOpacity={0.08} />}
            <Path d={line} stroke={color} strokeWidth={1.5} fill="none" />
          </>
        );
      }}
    </PlotFrame>
  );
}

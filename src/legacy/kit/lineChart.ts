import { clamp } from '@/lib/clamp';

/** Above and below the line, so that its ends are not cut off. */
const MARGIN_PX = 6;

export interface LineChart {
  x: (index: number) => number;
  y: (value: number) => number;
  /** In the form of a vector path. */
  path: string;
  /** The point that is nearest to this place. */
  indexAt: (x: number) => number;
}

/** Null where nothing can be drawn: a line needs two points, and room. */
export function lineChart(
  values: readonly number[],
  width: number,
  height: number,
): LineChart | null {
  const last = values.length - 1;
  if (!(width > 0) || last < 1) return null;
  const step = width / last;
  const least = Math.min(...values);
  const range = Math.max(...values) - least || 1;
  const x = (index: number) => index * step;
  const y = (value: number) =>
    height - MARGIN_PX - ((value - least) / range) * (height - 2 * MARGIN_PX);
  return {
    x,
    y,
    path: values
      .map((value, at) => `${at ? 'L' : 'M'} ${x(at).toFixed(2)} ${y(value).toFixed(2)}`)
      .join(' '),
    indexAt: (place) => clamp(Math.round(place / step), 0, last),
  };
}

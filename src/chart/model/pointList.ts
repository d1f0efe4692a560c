import type { Series } from '../indicators/indicators';

/** What the drawing takes: "x,y x,y". Missing values are left out. */
export function pointList(
  series: Series,
  xAt: (index: number) => number,
  y: (value: number) => number,
): string {
  const points: string[] = [];
  series.forEach((value, i) => {
    if (value !== null) points.push(`${xAt(i).toFixed(1)},${y(value).toFixed(1)}`);
  });
  return points.join(' ');
}

import type { CandleGlyph, ChartModel } from '../model/chartModel';
import type { ChartBar } from '../model/subPane';

/*
 * All shapes of one colour are one path: the number of elements is the same for 12 candles and for
 * 240, and so is the time that the drawing takes.
 */

export interface CandlePaths {
  wicks: string;
  bodies: string;
}

export function candlePaths(glyphs: readonly CandleGlyph[], bodyW: number): CandlePaths {
  let wicks = '';
  let bodies = '';
  for (const { x, top, h, wickTop, wickBot } of glyphs) {
    wicks += `M${x.toFixed(1)},${wickTop.toFixed(1)}V${wickBot.toFixed(1)}`;
    bodies += rectPath(x - bodyW / 2, top, bodyW, h);
  }
  return { wicks, bodies };
}

export const barsPath = (bars: readonly Omit<ChartBar, 'color'>[], width: number): string =>
  bars.map(({ x, top, h }) => rectPath(x - width / 2, top, width, h)).join('');

const rectPath = (x: number, y: number, width: number, height: number): string =>
  `M${x.toFixed(1)},${y.toFixed(1)}h${width}v${height.toFixed(1)}h${-width}z`;

const DOT_RADIUS = 1.6;

export const dotsPath = (dots: ChartModel['dotPts']): string =>
  dots
    .map(({ x, y }) => {
      const arc = (dx: number) => `a${DOT_RADIUS},${DOT_RADIUS} 0 1,0 ${dx},0`;
      const left = (x - DOT_RADIUS).toFixed(1);
      return `M${left},${y.toFixed(1)}${arc(2 * DOT_RADIUS)}${arc(-2 * DOT_RADIUS)}z`;
    })
    .join('');

export const linesPath = (ys: readonly number[], from: number, to: number): string =>
  ys.map((y) => `M${from},${y.toFixed(1)}H${to}`).join('');

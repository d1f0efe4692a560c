import type { Candle, Candles } from '@/venue/candles/candle';

/**
 * Longer bars out of candles in rising time. They begin at whole multiples of their length, counted
 * from 1970 in UTC.
 *
 * @param dropLeadingPartial leaves out a first bar whose first candles are missing
 */
export function aggregateCandles(
  candles: Candles,
  barSeconds: number,
  { dropLeadingPartial = true }: { dropLeadingPartial?: boolean } = {},
): Candle[] {
  const bars: Candle[] = [];
  for (const candle of candles) {
    const time = Math.floor(candle.time / barSeconds) * barSeconds;
    const bar = bars.at(-1);
    if (bar?.time === time) bars[bars.length - 1] = joined(bar, candle);
    else bars.push({ ...candle, time });
  }
  const isPartial = candles.length > 0 && candles[0]!.time % barSeconds !== 0;
  return dropLeadingPartial && isPartial ? bars.slice(1) : bars;
}

const joined = (bar: Candle, { high, low, close, volume }: Candle): Candle => ({
  ...bar,
  high: Math.max(bar.high, high),
  low: Math.min(bar.low, low),
  close,
  volume: bar.volume + volume,
});

import { expect, test } from 'vitest';
import type { Candle } from '@/venue/candles/candle';
import { hourlyCandles } from '../testing/candles';
import { boll, ema, macd, rsi, sar, sma, supertrend, vwap } from './indicators';

const rising = Array.from({ length: 40 }, (_, i) => 100 + i);
const firstValue = (series: readonly unknown[]) => series.findIndex((value) => value !== null);

test.each([
  ['sma', sma([1, 2, 3, 4], 2), [null, 1.5, 2.5, 3.5]],
  ['ema', ema([10, 11, 12, 13], 3), [null, null, 11.25, 12.125]],
  ['rsi', rsi([1, 2, 3, 2], 2), [null, null, 100, 50]],
  ['upper band', boll([1, 3, 5], 2, 2).up, [null, 4, 6]],
  ['too few', sma([1, 2], 3), [null, null]],
])('%s', (_, series, values) => expect(series).toEqual(values));

test('MACD begins once its averages have settled, and its bars are the plain difference', () => {
  const { dif, dea, hist } = macd([...rising, 90]);
  expect([dif, dea, hist].map(firstValue)).toEqual([25, 33, 33]);
  expect(hist[40]).toBeCloseTo(dif[40]! - dea[40]!, 12);
});

test('the price by volume stands still once trading stops', () => {
  const traded = hourlyCandles(30).map((candle, i) => ({ ...candle, volume: 0.1 * (i + 1) }));
  const quiet = hourlyCandles(60, { high: 7.3, low: 7.1, close: 7.2, volume: 0 });
  const series = vwap([...traded, ...quiet], 20);
  expect(firstValue(series)).toBe(19);
  series.slice(50).forEach((value) => expect(value).toBeCloseTo(7.2, 10));
});

/** Up for a while, then down. */
const turning: Candle[] = Array.from({ length: 40 }, (_, i) => {
  const close = i < 20 ? 100 + i * 2 : 138 - (i - 20) * 4;
  return { time: i * 60, open: close, high: close + 1, low: close - 1, close, volume: 1 };
});

test('trends follow the price to the other side', () => {
  const bands = supertrend(turning);
  expect(firstValue(bands.value)).toBe(9);
  expect([bands.trend[9], bands.trend[39]]).toEqual([1, -1]);
  expect(bands.value[39]).toBeGreaterThan(turning[39]!.close);

  const stops = sar(turning);
  expect([stops.trend[0], stops.trend[19], stops.trend[39]]).toEqual([null, 1, -1]);
  turning.forEach(({ high, low }, i) => {
    if (i > 0) expect(stops.value[i]! <= low || stops.value[i]! >= high).toBe(true);
  });
});

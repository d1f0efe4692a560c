import { expect, test } from 'vitest';
import { chartData } from './chartData';

const candles = Array.from({ length: 50 }, (_, index) => ({
  time: 60 * index,
  open: 1,
  high: 1,
  low: 1,
  close: 0.0098,
  volume: 1,
}));

test('prices that are not known get no line, and the others keep their order', () => {
  const titles = (risk: object) => chartData({ candles, risk }).lines.map(({ title }) => title);
  expect(titles({ sl: 4, tp: 3, liq: 2, entry: 1 })).toEqual(['Entry', 'Liq', 'TP', 'SL']);
  expect(titles({ sl: 4, tp: NaN, liq: 0 })).toEqual(['SL']);
});

test('a picture stands an eighth into the candles, at the entry price', () => {
  const marked = { risk: { entry: 5 }, entryAvatar: 'data:,a' };
  expect(chartData({ candles, ...marked }).entry).toEqual({ time: 360, price: 5, img: 'data:,a' });
  expect(chartData({ candles: [], ...marked }).entry).toBeNull();
  expect(chartData({ candles, entryAvatar: 'data:,a' }).entry).toBeNull();
  expect(chartData({ candles, risk: { entry: 5 } }).entry).toBeNull();
});

test('prices are written in the decimals of the market', () => {
  expect(chartData({ candles, szDecimals: 0 }).decimals).toBe(6);
});

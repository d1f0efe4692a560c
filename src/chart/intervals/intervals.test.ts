/*
 * Checks how interval names become candle requests: parsing a label, judging typed input, ordering
 * the quick row and counting the candles to load.
 */
import { expect, test } from 'vitest';
import { chartHistoryRequest, chartSeries } from './chartSeries';
import { deriveCustomInterval } from './customInterval';
import { customItem, offeredSeconds, resolveRow, type CustomUnit } from './intervals';

// A leading zero, a unit other than m, h or d, and a fraction do not match the label pattern.
test.each([
  ['45m', { label: '45m', tf: '15m', agg: 3 }],
  ['5h', { label: '5h', tf: '1h', agg: 5 }],
  ['1h', { label: '1h', tf: '1h' }],
  ['07m', null],
  ['0d', null],
  ['5s', null],
  ['1.5h', null],
])('an interval named %s is built from %o', (label, item) => {
  expect(customItem(label)).toEqual(item);
});

// One minute is the length of both Time and 1m; the later entry wins in the map, hence 1m. 7d is
// no duplicate, because weeks are left out of the offered lengths.
test.each<[number, CustomUnit, object]>([
  [0, 'm', { reason: 'invalid' }],
  [1.5, 'h', { reason: 'invalid' }],
  [31, 'd', { reason: 'range' }],
  [60, 'm', { reason: 'duplicate', existing: '1h' }],
  [1, 'm', { reason: 'duplicate', existing: '1m' }],
  [120, 'm', { reason: 'duplicate', existing: '2h' }],
  [7, 'd', { ok: true, label: '7d' }],
  [10, 'm', { ok: true, label: '10m', spec: { base: '5m', factor: 2, seconds: 600 } }],
])('%d%s typed by the user gives %o', (number, unit, result) => {
  expect(deriveCustomInterval(number, unit, offeredSeconds([]))).toMatchObject(result);
});

// Time sorts first although it reads 1m candles. A row with fewer than two known labels gives way
// to the default one.
test.each([
  [['4h', 'Time', '1m', 'gone'], [], ['Time', '1m', '4h']],
  [['gone'], [], ['Time', '15m', '1h', '4h', '1d']],
  [['1h', '45m'], ['45m'], ['45m', '1h']],
])('the quick row %o shows, with %o, %o', (row, custom, shown) => {
  expect(resolveRow(row, custom).map(({ label }) => label)).toEqual(shown);
});

// 6h needs 240 bars of 6 candles, so 1440. The removed 2d keeps its label but loads the daily
// series, while the compact chart also changes the label to 1h.
test.each([
  [undefined, false, '1d', '1D', 370],
  ['6h', false, '6h', '1h', 1440],
  ['2d', false, '2d', '1D', 370], // removed since it was chosen
  ['15m', true, '1h', '1h', 240],
  ['4h', true, '4h', '4h', 240],
])('%s, compact %s: labelled %s, reads %s × %d', (chosen, compact, label, tf, count) => {
  const series = chartSeries(chosen, [], compact);
  expect(series.label).toBe(label);
  expect(chartHistoryRequest(series.item, series.bars)).toMatchObject({ tf, count });
});

// 240 bars of this length would need more candles than the cap, so the count stops there.
test('the longest interval reads no more candles than one answer holds', () => {
  expect(chartHistoryRequest(customItem('30d')!, 240).count).toBe(5000);
});

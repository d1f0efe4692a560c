import { expect, test } from 'vitest';
import { DAY_RANGE_BARS, rolling24hRange } from './dayRange';

const BAR = 900;
const NOW = 2_000 * BAR;
const bar = (time: number, high = 10, low = 9) => ({ time, high, low });
/** The first is a day older than the last. */
const day = Array.from({ length: DAY_RANGE_BARS }, (_, index) =>
  bar(NOW - (DAY_RANGE_BARS - 1 - index) * BAR),
);
const [first, ...later] = day;
const spiked = [bar(first!.time, 50, 1), ...later];

test.each([
  ['no bar', [], NOW, undefined, null],
  ['unreadable bars', [bar(0), bar(NOW, 8, 9), bar(NOW, NaN)], NOW, undefined, null],
  ['bars of the day before', [bar(NOW - 97 * BAR)], NOW, undefined, null],
  ['a first bar on the edge of the day', spiked, NOW, undefined, { high: 50, low: 1 }],
  ['that bar, one bar later', spiked, NOW + BAR, undefined, { high: 10, low: 9 }],
  ['no clock', spiked, 0, undefined, { high: 50, low: 1 }],
  ['a trade above all bars', day, NOW, { price: 12, time: NOW + 5 }, { high: 12, low: 9 }],
  ['a trade of yesterday', day, NOW, { price: 12, time: NOW - 97 * BAR }, { high: 10, low: 9 }],
])('%s', (_, candles, nowSec, trade, range) => {
  expect(rolling24hRange(candles, nowSec * 1000, trade)).toEqual(range);
});

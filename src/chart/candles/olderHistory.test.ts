/*
 * Tests how a chart's history grows at both ends, by older pages and by new live candles, and how
 * candles are joined into longer bars. One long hourly series plays the venue: begin and liveFrom
 * cut live windows out of it, and page answers what nextPage asks for. Expected results are slices
 * of the same series, so a gap or a duplicate shows at once.
 */
import { expect, test } from 'vitest';
import type { Candles } from '@/venue/candles/candle';
import { hourlyCandles, START } from '../testing/candles';
import { aggregateCandles } from './aggregateCandles';
import {
  isWholeHistory,
  newHistory,
  nextPage,
  withLive,
  withPage,
  type OlderHistory,
} from './olderHistory';

/**
 * Times as hours since START, which are also the indexes in the series.
 */
const hours = (candles: Candles) => candles.map(({ time }) => (time - START) / 3600);
const series = hourlyCandles(3000);
const liveFrom = (history: OlderHistory, from: number, count = 100) =>
  withLive(history, series.slice(from, from + count));
const begin = (from: number, count = 100) => newHistory('BTC', series.slice(from, from + count));

/**
 * Answers like a venue: the last candles up to the asked end, and fewer where the series begins.
 */
function page(history: OlderHistory, count: number) {
  const asked = nextPage(history, count)!;
  const end = series.findIndex(({ time }) => time * 1000 > asked.endTimeMs);
  return withPage(history, asked, series.slice(Math.max(0, end - asked.count), end));
}

test('older pages stand before the live candles until the first one is there', () => {
  const once = page(begin(250), 100);
  expect(once.base).toEqual(series.slice(150, 350));
  // The second page brings hours 50 to 149. The third asks for 100 and gets the 50 that are left.
  const all = page(page(once, 100), 100);
  expect(all.base).toEqual(series.slice(0, 350));
  // Fewer than asked for may as well have a hole among them.
  expect(all.end).toBe('open');
  // Only an empty answer proves that nothing older exists.
  expect(page(all, 100)).toMatchObject({ base: all.base, end: 'whole' });
});

test.each([
  ['as many as asked for', 100, 0, false],
  ['with a hole', 98, 0, false],
  ['read with a clock that is half a day fast', 88, 12, false],
  ['of a market that began later', 60, 0, true],
  ['of a young market, by a fast clock', 10, 12, true],
])('candles %s', (_, count, hoursFast, isWhole) => {
  const live = series.slice(100 - count, 100);
  // The clock sets where the window should begin. Half a day fast, it expects hour 12, just where
  // 88 candles start, so none are missing. With 60 candles the first is at hour 40, beyond the
  // tolerated 10.
  const askedAt = (START + (100 + hoursFast) * 3600) * 1000;
  expect(isWholeHistory(live, { timeframe: '1h', count: 100 }, askedAt)).toBe(isWhole);
});

test('candles that leave the live window stay', () => {
  // The window moves on by one hour, and hour 250 is kept: 101 candles in all.
  expect(hours(liveFrom(begin(250), 251).base)).toEqual(hours(series.slice(250, 351)));
});

test('after a night away the chart begins anew: nothing would fill the hole', () => {
  const asked = nextPage(begin(250), 100)!;
  // The old candles end at hour 349 and the new ones begin at 1000, so the history is replaced,
  // its older page included.
  const next = liveFrom(page(begin(250), 100), 1000);
  expect(next.base).toEqual(series.slice(1000, 1100));
  expect(next.end).toBe('open');
  // A page that was on its way belongs to the old candles.
  expect(withPage(next, asked, series.slice(150, 250))).toBe(next);
});

test('no more than 2,000 candles are held', () => {
  // 370 live candles and four full pages make 1850, which leaves room for 150. The series reaches
  // back much further, so it is the cap that ends the loop.
  let history = begin(2500, 370);
  const sizes: number[] = [];
  for (let next = nextPage(history, 370); next; next = nextPage(history, 370)) {
    sizes.push(next.count);
    history = page(history, 370);
  }
  expect(sizes).toEqual([370, 370, 370, 370, 150]);
  expect(history.base).toHaveLength(2000);
});

test('longer bars begin at whole multiples of their length, and only a whole first one counts', () => {
  // Starts at hour 1, so the bar of hour 0 lacks its first candle and is dropped by default. The
  // last bar has only hours 12 and 13 and stays.
  const candles = hourlyCandles(14).slice(1);
  const bars = aggregateCandles(candles, 6 * 3600);
  expect(hours(bars)).toEqual([6, 12]);
  // Hours 6 to 11 in one bar: the open of the first, the close of the last and the volume of all
  // six.
  expect(bars[0]).toMatchObject({ open: 106, high: 113, low: 105, close: 112, volume: 60 });
  expect(hours(aggregateCandles(candles, 6 * 3600, { dropLeadingPartial: false }))).toEqual([
    0, 6, 12,
  ]);
});

/*
 * Checks the way from points to a drawn chart, from the small steps to the whole: axis ranges and
 * decimals, written figures, curves, slots, then complete layouts and plots. Expected numbers are
 * mostly written out, so a changed constant of the layout or the padding shows up here.
 */
import { expect, test } from 'vitest';
import { fmtCompactCoin, fmtNotional, fmtRatePct } from './axisFormats';
import { axisScale, distinctDecimals } from './axisScale';
import { basisPlot } from './basisPlot';
import { fixedDecimals } from './fixedDecimals';
import { areaPath, monotonePath } from './monotonePath';
import { openInterestPlot } from './openInterestPlot';
import { labelledSlots, seriesLayout, slotXs } from './seriesLayout';
import type { SeriesPlot } from './seriesPlot';
import { takerPlot } from './takerPlot';

const fixed = fixedDecimals('en');
/**
 * The i-th five-minute mark since the epoch, so that consecutive numbers fall into consecutive
 * slots of `5m`.
 */
const five = (i: number) => new Date(i * 300_000).toISOString();

// The padding is a tenth of the range: 10 to 20 becomes 9 to 21. A lone 5 is padded by a tenth of
// itself, and a lone 0 by 1. The floor gives way as soon as a value is negative, as in the last
// case.
test.each([
  { values: [10, 20], ticks: [9, 13, 17, 21] },
  { values: [5, null], ticks: [4.5, 5.5] },
  { values: [0], ticks: [-1, 1] },
  { values: [3, 7], hasFloor: true, ticks: [0, 7.7] },
  { values: [0, 0], hasFloor: true, ticks: [0, 1] },
  { values: [-10, 10], hasFloor: true, ticks: [-12, 12] },
])('the axis of $values has the ticks $ticks', ({ values, hasFloor, ticks }) => {
  const scale = axisScale([values], ticks.length, hasFloor)!;
  scale.ticks.forEach((tick, i) => expect(tick).toBeCloseTo(ticks[i]!));
  expect([scale.lo, scale.hi]).toEqual([scale.ticks[0], scale.ticks.at(-1)]);
});

test('no values have no axis', () => expect(axisScale([[null], []], 4)).toBeNull());

test('as many decimals as keep the ticks apart', () => {
  // Without decimals 4.8333 and 5.1667 would both read 5.
  expect(distinctDecimals([4.5, 4.8333, 5.1667, 5.5], 0, fixed)).toBe(1);
  // Equal ticks can never be told apart, so the search ends at its limit.
  expect(distinctDecimals([1, 1], 0, fixed)).toBe(6);
});

// Decimals are held between 0 and 6, and a minus is dropped where only zeros are left to read.
test.each([
  [fixed(1234.5, 2), '1,234.50'],
  [fixed(-0.5, 1), '−0.5'],
  [fixed(-0.001, 2), '0.00'],
  [fixed(1, 7), '1.000000'],
  [fixed(1.4, -1), '1'],
  [fixed(NaN, 2), '—'],
  [fixedDecimals('pt-BR')(-1234.5, 2), '−1.234,50'],
  [fmtCompactCoin(1_234_567, fixed), '1.2M'],
  [fmtCompactCoin(2.5e9, fixed), '2.5B'],
  [fmtNotional(2.5e9, fixed), '2,500.000M'],
  [fmtNotional(999, fixed), '999.000'],
  [fmtRatePct(0.0001, fixed), '0.0100%'],
])('a figure reads %s', (text, expected) => expect(text).toBe(expected));

test('lines are smooth, and broken at gaps', () => {
  // The tangents are 1, 0 and -1, which makes the curve flat at the top.
  const hill = [
    { x: 0, y: 0 },
    { x: 10, y: 10 },
    { x: 20, y: 0 },
  ];
  const path = 'M0.0,0.0 C3.3,3.3 6.7,10.0 10.0,10.0 C13.3,10.0 16.7,3.3 20.0,0.0';
  expect(monotonePath(hill)).toBe(path);
  expect(monotonePath([...hill, null, { x: 30, y: 5 }])).toBe(`${path} M30.0,5.0 L30.0,5.0`);
  // A lone point is a dot as a line, but has no area.
  expect(areaPath([{ x: 0, y: 0 }, null], 9)).toBe('');
  expect(areaPath(hill, 9)).toMatch(/^M0\.0,9\.0 L0\.0,0\.0 C.* L20\.0,9\.0 Z$/);
});

test('a line fills the plot, unless it runs through the middle of bars', () => {
  // Three slots of 20 have their middles at 20, 40 and 60; without bars the points run from edge
  // to edge. A single point is centred either way.
  expect(slotXs(3, 10, 60, false)).toEqual([10, 40, 70]);
  expect(slotXs(3, 10, 60, true)).toEqual([20, 40, 60]);
  expect(slotXs(1, 10, 60, false)).toEqual([40]);
  expect(labelledSlots(48)).toEqual([0, 11, 23, 35, 47]);
  expect(labelledSlots(3)).toEqual([0, 1, 2]);
});

/**
 * One-letter labels keep the margin known: 7.2 + 2 for the text, so the plot begins at 5 + 9.2 + 6
 * = 20.2.
 */
const axis = (lo: number, hi: number) => ({
  scale: { lo, hi, ticks: [lo, hi] },
  labels: ['a', 'b'],
});
const plotOf = (changes: Partial<SeriesPlot>): SeriesPlot => ({
  times: [0, 1],
  timeLabels: 'time',
  left: axis(10, 20),
  ...changes,
});

test.each([
  { lo: 10, hi: 20, base: '151.0', why: 'the bottom, where zero is below' },
  { lo: -20, hi: -10, base: '7.0', why: 'the top, where zero is above' },
  { lo: -10, hi: 10, base: '79.0', why: 'zero' },
])('an area reaches to $why', ({ lo, hi, base }) => {
  // Two values, as an area of one point would be empty.
  const area = { values: [lo + 5, lo + 6], color: 'red', axis: 'left' } as const;
  const { shapes } = seriesLayout(plotOf({ left: axis(lo, hi), area }), 300)!;
  expect(shapes.at(-1)!.path).toMatch(new RegExp(`^M[\\d.]+,${base} `));
});

test.each([
  { width: 390, count: 5 },
  { width: 240, count: 4 },
  { width: 180, count: 3 },
])('no time touches another on a chart of $width points', ({ width, count }) => {
  // Five dates are proposed at each width, and those without room are left out.
  const times = Array.from({ length: 31 }, (_, day) => day * 86_400_000);
  const { labels } = seriesLayout(plotOf({ times, timeLabels: 'date' }), width)!;
  // Of all labels only the times are centred.
  const dates = labels.filter(({ textAlign }) => textAlign === 'center');
  expect(dates).toHaveLength(count);
  dates.slice(1).forEach(({ left }, i) => expect(left - dates[i]!.left).toBeGreaterThan(33));
});

test('bars rise from the bottom of the plot, and are missing where there is no value', () => {
  const bars = { values: [15, null], color: 'red' };
  const { shapes } = seriesLayout(plotOf({ bars }), 300)!;
  // 15 is halfway between 10 and 20, so the bar begins at 7 + 72 = 79 and is 72 high, down to 151.
  expect(shapes.at(-1)!.path).toMatch(/^M[\d.]+,79\.0h[\d.]+v72\.0h-[\d.]+z$/);
  // The plot would end at 20 - 8 = 12, before its beginning at 20.2.
  expect(seriesLayout(plotOf({ bars }), 20)).toBeNull();
});

test('the charts of an answer, and none of one that holds too little', () => {
  const points = [1, 2, 3].map((i) => {
    return {
      t: five(i),
      oi: `${i}000`,
      mark: `${100 + i}.5`,
      index: '100',
      buy: `${i}`,
      sell: '1',
    };
  });
  const oi = openInterestPlot(points, '5m', 'single', fixed)!;
  const both = openInterestPlot(points, '5m', 'double', fixed)!;
  // 1000 to 3000 is padded by 200 on both sides, which gives steps of 800 from 800 to 3200.
  expect(oi.left.labels).toEqual(['800.0', '1.6K', '2.4K', '3.2K']);
  expect(both.left.labels).toEqual(['1.6K', '3.2K', '4.8K', '6.4K']);
  expect(oi.right!.labels).toHaveLength(oi.left.labels.length);
  // The largest volume is 3, so the axis ends at 3.3. The 5 decimals asked for are cut to 3.
  expect(takerPlot(points, '5m', 5, fixed)!.left.labels).toEqual([
    '0.000',
    '1.100',
    '2.200',
    '3.300',
  ]);
  expect(basisPlot(points, '4h', 5, fixed)).toBeNull(); // all of them fall into one slot

  // Without a mark price there is no notional value, hence no right axis.
  const unpriced = points.map(({ t, oi }) => ({ t, oi }));
  expect(openInterestPlot(unpriced, '5m', 'single', fixed)).toBeNull();
  expect(openInterestPlot(points.slice(0, 1), '5m', 'single', fixed)).toBeNull();
});

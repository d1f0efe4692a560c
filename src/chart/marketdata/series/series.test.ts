/*
 * Checks the way from the texts of a point to a drawable course: texts become numbers or gaps,
 * points become series, and series are laid on regular slots of time. Points are written with just
 * the fields that a case needs, as a field left out must become a gap. The grid's cases take plain
 * numbers for times and so need no dates.
 */
import { expect, test } from 'vitest';
import { basisSeries, fundingHeadline, oiSeries, pointValue, venueDecimalsIn } from './pointSeries';
import { isDrawable, onGrid, slotGrid } from './slotGrid';

const t = '2026-05-01T10:00:00Z';

test.each([
  ['12.5', 12.5],
  [' 12.5 ', 12.5],
  ['0', 0],
  ['', null],
  [' ', null],
  ['abc', null],
  ['Infinity', null],
  [12.5, null],
  [null, null],
  [undefined, null],
])('the value %j of a point is %s', (value, read) => {
  expect(pointValue(value)).toBe(read);
});

test('open positions count on both sides, and what lacks a price has no value in USDC', () => {
  const points = [
    { t, oi: '2', mark: '10' },
    { t, oi: '3' },
    { t, mark: '10' },
  ];
  expect(oiSeries(points, 'single')).toEqual({ oi: [2, 3, null], notional: [20, null, null] });
  expect(oiSeries(points, 'double')).toEqual({ oi: [4, 6, null], notional: [40, null, null] });
});

test('there is no basis without both prices', () => {
  const points = [
    { t, mark: '10.50', index: '10' },
    { t, mark: '10' },
    { t, index: '10' },
  ];
  expect(basisSeries(points).basis).toEqual([0.5, null, null]);
  // The decimals are counted in the text, so '10.50' has two although the number 10.5 needs one.
  expect(venueDecimalsIn(points, ['mark', 'index'])).toBe(2);
});

test('the live funding rate comes before the last that was paid', () => {
  const rows = [{ time: 1, fundingRate: '0.0002', premium: '0' }];
  // A live rate of 0 is a real rate: a check for truth instead of `undefined` would show 0.0002
  // here.
  expect(fundingHeadline(0, rows)).toBe(0);
  expect(fundingHeadline(undefined, rows)).toBe(0.0002);
  expect(fundingHeadline(NaN, [])).toBeNull();
});

test.each([
  { times: [0, 300, 900], pointAt: [0, 1, null, 2], why: 'a gap' },
  { times: [900, 0, 300], pointAt: [1, 2, null, 0], why: 'any order' },
  { times: [150, 900], pointAt: [0, null, 1], why: 'half a step, which goes up' },
  { times: [300, 290, 600], pointAt: [1, 2], why: 'two points in one slot' },
  { times: [0, 1200, 1500], pointAt: [1, 2], why: 'more than fits' },
  { times: [0, NaN], pointAt: [], why: 'an unreadable time' },
  { times: [], pointAt: [], why: 'no point' },
])('slots by time: $why', ({ times, pointAt }) => {
  // With steps of 300, the time 150 lies 2.5 steps before 900 and rounds to -2, the first of three
  // slots. Of 0, 1200 and 1500 the first is 5 steps back, which five slots no longer hold.
  const grid = slotGrid(times, 300, 5);
  expect(grid.pointAt).toEqual(pointAt);
  const newest = Math.max(...times);
  expect(grid.slotTimes).toEqual(
    grid.pointAt.map((_, i, { length }) => newest - (length - 1 - i) * 300),
  );
});

test('one slot with a value is too little to draw', () => {
  const grid = slotGrid([0, 300, 600], 300, 5);
  expect(isDrawable(onGrid(grid, [null, 5, null]))).toBe(false);
  // The two series have their values in different slots, and together they fill two, which is
  // enough.
  expect(isDrawable(onGrid(grid, [null, 5, null]), onGrid(grid, [1, null, null]))).toBe(true);
  expect(isDrawable([])).toBe(false);
});

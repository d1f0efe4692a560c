import { expect, test } from 'vitest';
import { hourlyCandles, START } from '../testing/candles';
import { pinchZoom } from './pinchZoom';
import { slotTime } from './slotTime';
import { clampZoomBars, crosshairIndex, visibleWindow } from './visibleWindow';

test.each([
  [300, -6, false, { off: -6, start: 250, end: 306, bars: 50, atLatest: true }],
  [300, 400, false, { off: 244, start: 0, bars: 56, atLatest: false }],
  [300, 400, true, { off: 294, leftGap: 50, start: -50, end: 6, bars: 6 }],
  [300, -60, false, { off: -50, start: 294, bars: 6 }],
  [300, NaN, false, { off: -6 }],
  [300, -2.5, false, { off: -2 }],
  [300, -0.4, false, { off: 0 }],
  [30, -6, false, { off: 0, start: 0, bars: 30 }],
  [30, -30, false, { off: -30, start: 4, bars: 26 }],
  [30, 20, true, { off: 20, leftGap: 20, bars: 30 }],
  [0, -6, false, { off: 0, start: 0, bars: 0, atLatest: true }],
])('%d candles at offset %d, history end %s: %o', (n, offset, historyEnd, window) => {
  expect(visibleWindow(n, offset, historyEnd)).toMatchObject(window);
});

test.each([
  [5, 12],
  [300, 240],
  [56.5, 57],
  [NaN, 56],
])('a zoom of %d shows %d slots', (zoom, bars) => expect(clampZoomBars(zoom)).toBe(bars));

test.each([
  [0.5, { bars: 28, off: 8 }],
  [1, { bars: 28, off: -6 }],
])('a pinch at %d of the width keeps the candle there', (focalFrac, view) => {
  const pinch = { startBars: 56, startOff: -6, ratio: 2, focalFrac, n: 300, historyEnd: false };
  expect(pinchZoom(pinch)).toEqual(view);
});

test.each([
  [-3, 50, 0, 0],
  [250, 50, 0, null],
  [282, 50, 0, null],
  [282, 50, 6, 49],
  [12, 50, 6, null],
  [32, 50, 6, 0],
])('a finger at %d over %d candles after a gap of %d is on candle %s', (x, inView, gap, index) => {
  expect(crosshairIndex(x, 5, inView, gap)).toBe(index);
});

test('empty slots have a time too, but for months', () => {
  const candles = hourlyCandles(3);
  expect(slotTime(candles, 4, 3600)).toBe(START + 4 * 3600);
  expect(slotTime(candles, -1, 3600)).toBe(START - 3600);
  expect(slotTime(candles, 4, null)).toBeNull();
  expect(slotTime([], 0, 3600)).toBeNull();
});

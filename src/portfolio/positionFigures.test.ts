import { expect, test } from 'vitest';
import type { VenuePositionMeta } from '@/venue/account/positions';
import {
  isolatedMarginRatio,
  marginPutIn,
  positionMargin,
  positionNotional,
  positionRoi,
  roiPct,
} from './positionFigures';

const estimate = (value: number) => ({ value, source: 'estimate' }) as const;
const fromVenue = (value: number) => ({ value, source: 'venue' }) as const;

test('what the venue has not said is worked out, and marked so', () => {
  const notional = positionNotional(undefined, 2, 0, 50);
  expect(notional).toEqual(estimate(100));
  expect(positionNotional(undefined, 2, 60, 50)).toEqual(fromVenue(120));
  expect(positionMargin(undefined, 'error', notional, 5)).toEqual(estimate(20));
  expect(positionMargin(undefined, 'loading', notional, 5)).toBeNull();
  expect(positionRoi(5, estimate(20), undefined)).toEqual(estimate(25));
  expect(isolatedMarginRatio(fromVenue(1000), estimate(40), 50)).toEqual(estimate(25));
});

test.each([
  // Above 3 million the market asks for 10 % in place of 5 %.
  ['a large long at its liquidation', 3_000_000, 1.722_222_2, 5_166_667, 366_667, 100],
  ['a large long on its way there', 3_000_000, 1.722_222_2, 5_200_000, 400_000, 92],
  ['a short of the usual size', -1000, 2.285_714_3, 2000, 400, 25],
  ['one that no price liquidates', 1000, null, 2000, 4000, 2.5],
])('the margin ratio of %s', (_, szi, liquidationPx, notional, margin, ratio) => {
  const venue = { szi, liquidationPx };
  const shown = isolatedMarginRatio(fromVenue(notional), fromVenue(margin), 10, venue);
  expect(shown?.value).toBeCloseTo(ratio, 0);
});

test.each([
  ['isolated', true, 25],
  ['cross', false, 16.67],
])('the return of an %s position', (_, isolated, roi) => {
  const venue = { isolated, marginUsed: 30, unrealizedPnl: 10 } as VenuePositionMeta;
  expect(positionRoi(5, fromVenue(30), venue)?.value).toBeCloseTo(roi, 2);
});

test.each([
  ['cross', false, { marginUsed: 30, unrealizedPnl: 10 }, 30],
  ['isolated', true, { marginUsed: 30, unrealizedPnl: 10 }, 20],
  ['isolated, all of it profit', true, { marginUsed: 10, unrealizedPnl: 12 }, null],
  ['isolated without a profit', true, { marginUsed: 30 }, null],
  ['unknown', false, {}, null],
])('margin put in: %s', (_, isolated, position, margin) => {
  expect(marginPutIn(isolated, position)).toBe(margin);
});

test('a return needs a margin', () => {
  expect(roiPct(5, 20)).toBe(25);
  expect(roiPct(5, 0)).toBeNull();
  expect(roiPct(5, null)).toBeNull();
});

import { expect, test } from 'vitest';
import { reducedPct } from './closeOutcome';

test.each([
  ['the backend says so', { positionStatus: 'closed', remainingSize: '0.1' }, null],
  ['nothing remains', { remainingSize: '0' }, null],
  ['all was filled', { totalSz: '2.5' }, null],
  ['all of an order without a size was filled', {}, null],
  ['nobody says what remains', { remainingSize: '', totalSz: '1' }, 40],
  ['less than half was filled', { totalSz: '1' }, 40],
  ['the backend knows of a rest', { totalSz: '2.5', remainingSize: '1.5' }, 40],
  ['a trace remains', { totalSz: '2.4999' }, 99],
  ['a trace was filled', { totalSz: '0.0001' }, 1],
])('a position of 2.5 of which %s', (_, outcome, pct) => {
  expect(reducedPct(outcome, 2.5)).toBe(pct);
});

test('a fill without a size is one of the part that was asked for', () => {
  expect(reducedPct({}, 2.5, 1)).toBe(40);
  expect(reducedPct({ totalSz: '0.5' }, 2.5, 1)).toBe(20);
});

import { expect, test } from 'vitest';
import { sheetRowIn } from './sheetTargets';

const long = { id: 'p1', symbol: 'ETH', side: 'long' } as const;
const short = { ...long, id: 'p2', side: 'short' } as const;
const btc = { id: 'p3', symbol: 'BTC', side: 'long' } as const;

test.each([
  ['its own row', long, [btc, short, long], long],
  ['the one that the backend lists by now', { ...long, id: 'venue:ETH' }, [btc, short], short],
  ['the one that took its place', { ...long, id: 'old' }, [btc, short, long], long],
  ['none when the side has changed', { ...long, id: 'old' }, [btc, short], null],
  ['none when it is gone', long, [btc], null],
])('a sheet follows %s', (_, target, rows, row) => {
  expect(sheetRowIn(rows, target)).toBe(row);
});

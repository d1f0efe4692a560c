import { expect, test } from 'vitest';
import { livePnl } from './livePnl';

test.each([
  ['a long gains with the mark', { side: 'long' }, 101, 12],
  ['a short loses with it', { side: 'short' }, 101, 8],
  ['no live mark', {}, undefined, 10],
  ['a live mark of 0', {}, 0, 10],
  ['no mark behind the figure', { mark: 0 }, 101, 10],
] as const)('profit at the live mark: %s', (_, change, mark, pnl) => {
  expect(livePnl({ pnl: 10, mark: 100, size: 2, side: 'long', ...change }, mark)).toBe(pnl);
});

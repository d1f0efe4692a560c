import { expect, test } from 'vitest';
import { lentBeside } from './lentBeside';

test.each([
  ['no action', null, 10, 10, 100],
  ['an action that runs', {}, 10, 10, null],
  ['both read after its end', { settledAt: 10 }, 10, 11, 100],
  ['an account from before its end', { settledAt: 10 }, 9, 11, null],
  ['a loan from before its end', { settledAt: 10 }, 11, 9, null],
])('with %s the total counts what is lent, or waits', (_what, progress, asked, earnAt, lent) => {
  const earn = { supplied: 100, dataUpdatedAt: earnAt };
  expect(lentBeside({ asked, at: asked + 1 }, earn, progress)).toBe(lent);
});

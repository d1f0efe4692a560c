import { expect, test } from 'vitest';
import type { TwapIntent } from '../ticket/intent';
import { readTwapPlacement, type TwapPlacement } from './readTwapPlacement';

const intent: TwapIntent = {
  type: 'TWAP',
  limitPx: 0,
  notionalUsdc: 400,
  costUsdc: 40,
  sizeCoin: 2,
  reduceOnly: false,
  twapMinutes: 30,
  symbol: 'SOL',
};
const read = (terms: Partial<TwapIntent>, around: Partial<TwapPlacement> = {}) =>
  readTwapPlacement({
    side: 'long',
    intent: { ...intent, ...terms },
    szDecimals: 2,
    price: 200,
    position: null,
    ...around,
  });

test('a reviewed size is signed as it was read', () => {
  expect(read({})).toEqual({ size: '2', minutes: 30 });
  const position = { size: 2, side: 'short' } as const;
  expect(read({ reduceOnly: true }, { position }).size).toBe('2');
  expect(read({ sizeCoin: 0.01 }, { price: 0 }).size).toBe('0.01');
});

test.each<[string, Partial<TwapIntent>, Partial<TwapPlacement>]>([
  ['Set a total time between 5 min and 7 days.', { twapMinutes: 4 }, {}],
  ['Enter an amount.', { sizeCoin: undefined, notionalUsdc: 0 }, {}],
  ['Enter an amount.', { sizeCoin: 0.001 }, {}],
  ['The order has no confirmed size — review it again.', { sizeCoin: undefined }, {}],
  ['Market metadata is missing its size precision.', {}, { szDecimals: undefined }],
  ['Minimum total size is 100 USDC.', { sizeCoin: 0.49 }, {}],
  ['No position to reduce.', { reduceOnly: true }, {}],
  [
    'A reduce-only order must be on the side that reduces the position.',
    { reduceOnly: true },
    { position: { size: 5, side: 'long' } },
  ],
  [
    "Reduce-only size can't exceed the position.",
    { reduceOnly: true },
    { position: { size: 1.5, side: 'short' } },
  ],
])('%s', (reason, terms, around) => expect(() => read(terms, around)).toThrow(reason));

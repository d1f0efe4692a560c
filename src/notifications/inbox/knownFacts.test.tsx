import { expect, test } from 'vitest';
import { heardFills } from '@/portfolio/today/heardFills';
import type { UserFill } from '@/venue/history/fills';
import { readKnownFacts } from './knownFacts';

test('a position is closed by the order that has left nothing of it', async () => {
  const trades = [
    { oid: 1, startPosition: 0.3, side: 'A', sz: 0.1 },
    { oid: 2, startPosition: 0.2, side: 'A', sz: 0.15 },
    { oid: 2, startPosition: 0.05, side: 'A', sz: 0.05 },
    { oid: 3, startPosition: -2, side: 'B', sz: 2 },
    { oid: 4, startPosition: 2, side: 'A', sz: 3 },
    { oid: 5, startPosition: 2, side: 'A', sz: 2, coin: '@107' },
  ];
  heardFills.setState(
    trades.map((fill) => ({ fill: { coin: 'BTC', feeToken: 'USDC', ...fill } as UserFill, at: 0 })),
    true,
  );
  const { hasClosed } = await readKnownFacts({});
  expect(['1', '2', '3', '4', '5', ''].filter((oid) => hasClosed!(oid))).toEqual(['2', '3']);
});

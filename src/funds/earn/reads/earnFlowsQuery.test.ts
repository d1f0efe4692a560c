import { expect, test, vi } from 'vitest';
import { queryClient } from '@/core/cache/queryClient';
import { walkLedgerUpdates } from '@/venue/userAccount';
import { earnFlowsQuery } from './earnFlowsQuery';

vi.mock('@/venue/userAccount', { spy: true });

const NOW = 1_790_000_000_000;
const HOUR = 3_600_000;

const lent = (time: number, amount: string) => ({
  time,
  hash: `0x${time}`,
  delta: { type: 'borrowLend', token: 'USDC', operation: 'supply', amount },
});

test('the ledger is read from its beginning once, and then only what may be new', async () => {
  const ledger = [lent(NOW - 9 * HOUR, '1'), lent(NOW, '2')];
  const walk = vi.mocked(walkLedgerUpdates).mockImplementation(async (_user, from) => ({
    rows: ledger.filter(({ time }) => time >= from),
    complete: true,
    dateHeader: null,
  }));
  const look = async () => {
    const { rows } = await queryClient.fetchQuery({ ...earnFlowsQuery('0xA'), staleTime: 0 });
    return rows.map(({ amount }) => amount);
  };
  expect(await look()).toEqual([2, 1]);
  ledger.push(lent(NOW + 1, '3'));
  expect(await look()).toEqual([3, 2, 1]);
  expect(await look()).toEqual([3, 2, 1]);
  expect(walk.mock.calls.map(([, from]) => from)).toEqual([0, NOW - HOUR, NOW + 1 - HOUR]);
});

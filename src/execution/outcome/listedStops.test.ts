import { expect, test, vi } from 'vitest';
import { sentOrder } from '@/venue/testing/accountAnswers';
import { readOpenOrdersNow } from '@/venue/userAccount';
import { withListedStops } from './listedStops';
import { TPSL_UNCONFIRMED_WARNING } from './orderResult';

vi.mock('@/venue/userAccount', () => ({ readOpenOrdersNow: vi.fn() }));

const order = {
  symbol: 'BTC',
  size: '2',
  tpsl: { sl: { triggerPx: '80000', limitPx: '76000' } },
};
const filled = { status: 'filled', oid: 7, avgPx: '90000' } as const;
const stop = sentOrder({ oid: 8, isTrigger: true, triggerPx: '80000.0' });

test.each([
  ['are listed', '1', [stop], undefined],
  ['went with the rest of the order', '1', [], TPSL_UNCONFIRMED_WARNING],
  ['are those of an earlier order', '1', [{ ...stop, oid: 6 }], TPSL_UNCONFIRMED_WARNING],
  ['belong to an order that was filled', '2', [], undefined],
])('when the stops %s', async (_, totalSz, open, warning) => {
  vi.mocked(readOpenOrdersNow).mockResolvedValue(open);
  const result = { ...filled, totalSz };
  expect(await withListedStops(result, '0xaa', order, { wait: async () => {} })).toEqual({
    ...result,
    warning,
  });
});

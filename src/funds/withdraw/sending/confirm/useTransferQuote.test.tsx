import { expect, test, vi } from 'vitest';
import { renderHook } from 'vitest-browser-react';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { fetchPreTransferCheck } from '@/funds/withdraw/sending/confirm/preTransferCheck';
import { forgetTransferQuotes, useTransferQuote } from './useTransferQuote';

vi.mock('@/funds/withdraw/sending/confirm/preTransferCheck', async (original) => ({
  ...(await original<typeof import('@/funds/withdraw/sending/confirm/preTransferCheck')>()),
  fetchPreTransferCheck: vi.fn(),
}));

test('a fee is kept for a minute, but not beyond the send that it was paid for', async () => {
  const fees = ['1', '0'];
  const read = vi.mocked(fetchPreTransferCheck).mockImplementation(async () => ({
    ...{ isSanctioned: false, userExists: true, userHasSentTx: true, readAt: 1 },
    feeUsdc: fees.shift()!,
  }));
  const send = { destination: `0x${'fe'.repeat(20)}`, amountUsdc: '7', network: 'hyperliquid' };
  const { result } = await renderHook(() => useTransferQuote(send as never, '0xaa'), {
    wrapper: AppQueryProvider,
  });
  await expect.poll(() => result.current.shown?.feeUsdc).toBe('1');
  expect(await result.current.fresh()).toMatchObject({ feeUsdc: '1' });
  forgetTransferQuotes();
  expect(read).toHaveBeenCalledTimes(1);
  expect(await result.current.fresh()).toMatchObject({ feeUsdc: '0' });
});

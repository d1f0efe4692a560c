import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { answerReads } from '@/core/testing/answerReads';
import { press, takePictures } from '@/ui/testStage';
import { leaderStage } from '../testing/leaderStage';
import { ReceiptsSheet } from './ReceiptsSheet';

const WALLET = `0x${'1f'.repeat(20)}`;
const FILL = {
  fillId: 'a',
  coin: 'BTC',
  side: 'buy',
  size: '0.25',
  price: '61240.5',
  fee: 0.1234,
  closedPnl: '0',
  occurredAt: '2026-06-10T17:55:00Z',
};
const FILLS = [
  FILL,
  { ...FILL, fillId: 'b', side: 'sell', closedPnl: '-12.5' },
  { ...FILL, fillId: 'c', coin: 'kPEPE', price: '0.009812', size: 120_000, closedPnl: 99.1 },
];

beforeEach(() => queryClient.clear());

const receiptReads = () =>
  vi.mocked(api.GET).mock.calls.filter(([path]) => String(path).endsWith('/receipts'));

test('the trades behind a figure, and none is read once the sheet is shut', async () => {
  answerReads({ '/v1/track/{wallet}/receipts': { fills: FILLS }, '/v1/markets': [] });
  const sheet = (open: boolean) => (
    <ReceiptsSheet open={open} onClose={() => {}} wallet={WALLET} windowDays={90} />
  );
  const { rerender } = await leaderStage(sheet(true));
  await expect.element(page.getByText('0.25 @ $61,240.50 · fee $0.1234').first()).toBeVisible();
  await expect
    .element(page.getByRole('button', { name: '90d' }))
    .toHaveAttribute('aria-selected', 'true');
  await takePictures('receipts');
  await press(page.getByRole('button', { name: '30d' }));
  expect(receiptReads()).toHaveLength(2);

  await rerender(sheet(false));
  await expect.element(page.getByText('Receipts')).not.toBeInTheDocument();
  // The reads are let go of a moment after the last picture.
  const queries = queryClient.getQueryCache();
  const shown = () => queries.findAll({ queryKey: queryKeys.track(WALLET), type: 'active' });
  await expect.poll(shown).toEqual([]);
  await queryClient.invalidateQueries();
  expect(receiptReads()).toHaveLength(2);
});

test('receipts that could not be read', async () => {
  answerReads({});
  await leaderStage(<ReceiptsSheet open onClose={() => {}} wallet={WALLET} windowDays={30} />);
  await expect.element(page.getByText("Couldn't load receipts.")).toBeVisible();
  await takePictures('receipts-failed');
});

import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { stage } from '@/ui/testStage';
import { SpotHoldingCard } from './SpotHoldingCard';

test.each([
  [-0.004, '0.00 (0.00%)'],
  [-0.5, '−0.50 (−0.50%)'],
])('a result of %s USDC reads %s', async (unrealized, text) => {
  const amounts = { total: 10, hold: 0, available: 10, entryNtl: 100, costPrice: 10, markPx: 10 };
  const coin = { token: 1, coin: 'PURR', pairIndex: 0, usdcValue: 100 };
  await stage(<SpotHoldingCard holding={{ ...amounts, ...coin, unrealized }} />);
  await expect.element(page.getByText(text, { exact: true })).toBeVisible();
});

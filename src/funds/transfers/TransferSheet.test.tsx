import { beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AuthContext } from '@/auth/authContext';
import { signedInUser } from '@/auth/testing/signedInUser';
import { api } from '@/core/backend/api';
import { AppQueryProvider } from '@/core/cache/AppQueryProvider';
import { queryClient } from '@/core/cache/queryClient';
import { answerReads } from '@/core/testing/answerReads';
import { stage, until } from '@/ui/testStage';
import { fakeBrowserVenue } from '@/venue/testing/fakeBrowserVenue';
import { TransferSheet } from './TransferSheet';

const venue = fakeBrowserVenue();
const asked: unknown[] = [];

const sheet = (open: boolean) => (
  <AuthContext value={signedInUser}>
    <AppQueryProvider>
      <TransferSheet open={open} onClose={() => {}} />
    </AppQueryProvider>
  </AuthContext>
);

beforeEach(() => {
  queryClient.clear();
  answerReads({}, { spotEnabled: true });
  venue.answerWith(({ type }) => {
    asked.push(type);
    return { balances: [{ coin: 'USDC', token: 0, total: '100', hold: '30', entryNtl: '0' }] };
  });
});

test('a closed sheet reads nothing, an open one what can be moved', async () => {
  const { rerender } = await stage(sheet(false));
  await venue.pass(10_000);
  expect([asked, vi.mocked(api.GET).mock.calls]).toEqual([[], []]);
  await rerender(sheet(true));
  await until(() => expect(page.getByText('70.00 USDC').query()).not.toBeNull());
  expect(asked).toEqual(['spotClearinghouseState']);

  await page.getByRole('textbox').fill('70.01');
  await expect.element(page.getByRole('alert')).toHaveTextContent('Amount exceeds the maximum.');
  const confirm = page.getByRole('button', { name: 'Confirm' });
  for (const [amount, isOff] of [
    ['abc', true],
    ['0', true],
    ['0.0000001', true],
    ['70.01', true],
    ['70', false],
    ['12,5', false],
  ] as const) {
    await page.getByRole('textbox').fill(amount);
    await until(() =>
      expect(confirm.element().getAttribute('aria-disabled') === 'true', amount).toBe(isOff),
    );
  }
});

import type { Referral } from '@contract/backend';
import { afterEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { api } from '@/core/backend/api';
import { queryClient } from '@/core/cache/queryClient';
import { press, stage } from '@/ui/testStage';
import { ReferralEarnings } from './ReferralEarnings';

afterEach(() => {
  queryClient.clear();
  vi.restoreAllMocks();
});

const summary = {
  payoutsEnabled: true,
  rewards: { pending: '12', available: '0', paid: '0' },
} as Referral;

test('a claim goes on when its sheet is closed: no second one is sent, and its failure is told', async () => {
  let answer = (_: unknown) => {};
  const post = vi
    .spyOn(api, 'POST')
    .mockReturnValue(new Promise((resolve) => (answer = resolve)) as never);
  await stage(<ReferralEarnings summary={summary} isReading={false} onRead={() => {}} />);
  const button = (name: string) => page.getByRole('button', { name, exact: true });

  await press(button('Claim'));
  await expect.element(button('Confirm')).toBeVisible();
  await press(button('Confirm'));
  await press(button('Close'));
  await expect.poll(() => button('Close').query()).toBeNull();

  await press(button('Claim'));
  await expect.element(button('Processing')).toBeVisible();
  await press(button('Processing'));
  await press(button('Close'));
  await expect.poll(() => button('Close').query()).toBeNull();
  expect(post).toHaveBeenCalledOnce();

  answer({
    error: { error: { code: 'PAUSED', message: 'Payouts are paused.', retryable: false } },
  });
  await expect.element(page.getByText('Payouts are paused.')).toBeVisible();
});

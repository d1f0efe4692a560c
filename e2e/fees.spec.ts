import { expect, test } from './fixtures';
import { signIn } from './signIn';

test('fees of the venue and of the app stand side by side, and fail alone', async ({
  page,
  openApp,
  sandbox,
  world,
  email,
}) => {
  await openApp('/');
  await signIn(page, email);
  await page.getByRole('button', { name: 'Account' }).click();
  await expect(page.getByRole('button', { name: 'Fees, 0.05%' })).toBeVisible();
  await page.goto('/qfee-rate');
  await expect(page.getByText('0.045%')).toBeVisible();
  await expect(page.getByText('Spot', { exact: true })).toBeVisible();
  await expect(page.getByText('10% referral discount')).toBeHidden();

  const feeSchedule = { feeTenthsBps: 54, discountApplied: true };
  Object.assign(sandbox.world.flags, { spotEnabled: false, feeSchedule });
  await page.reload();
  await expect(page.getByText('10% referral discount')).toBeVisible();
  await expect(page.getByText('Spot', { exact: true })).toBeHidden();

  world.fail({ on: 'venue', match: 'userFees', reply: { status: 500 }, times: 0 });
  await page.reload();
  await expect(page.getByText('Tap to reload')).toBeVisible({ timeout: 30_000 });
  await expect(page.getByText('0.054%')).toBeVisible();
});

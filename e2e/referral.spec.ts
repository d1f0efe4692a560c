import { expect, test } from './fixtures';
import { signIn } from './signIn';

test('whoever has never traded is asked on Home for the code of a friend, and enters its link', async ({
  page,
  openApp,
  sandbox,
  email,
}) => {
  await openApp('/');
  await signIn(page, email);
  await page.getByRole('button', { name: 'Have a referral code?' }).click();
  const box = page.getByRole('textbox', { name: 'Have a referral code?' });
  await expect(box).toBeFocused();
  await box.fill('https://vorlo.test/i/x9k2');
  await expect(box).toHaveValue('X9K2');
  await page.getByRole('button', { name: 'Apply' }).click();
  await expect(page.getByText('@x9k2')).toBeVisible();
  await expect(box).toBeHidden();
  const { logins, users } = sandbox.world;
  expect(users.get(logins.person(email).subject).referral.referredBy).toBe('x9k2');
  await page.goBack();
  await expect(page.getByRole('button', { name: 'Invite friends' })).toBeVisible();
});

test('12 USDC are claimed once, also when the answer is lost', async ({
  page,
  openApp,
  sandbox,
  world,
  email,
}) => {
  await openApp('/');
  await signIn(page, email);
  const { logins, users } = sandbox.world;
  const { referral } = users.get(logins.person(email).subject);
  referral.rewards = { pending: '9', available: '0', paid: '0' };
  await page.goto('/qelreferral');
  await expect(page.getByRole('button', { name: 'Claim' })).toBeDisabled();
  await expect(page.getByText('Min 10 USDC')).toBeVisible();

  referral.rewards = { pending: '12', available: '0', paid: '0' };
  await page.reload();
  await page.getByRole('button', { name: 'Claim' }).click();
  world.fail({ on: 'backend', match: '/v1/referrals/claim', reply: 'close' });
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('button', { name: /Processing|Next claim in 24h/ })).toBeVisible();
  expect(referral.rewards).toMatchObject({ pending: '0' });
});

import { expect, test } from './fixtures';
import { enterEmail, signIn } from './signIn';

test('older screens stand at their addresses in the tab that asks for them', async ({
  page,
  openApp,
}) => {
  const older: string[] = [];
  page.on('response', (response) => {
    if (/\/olderFamily-\w+\.js$/.test(response.url())) older.push(response.url());
  });
  await openApp('/');
  await signIn(page);
  await page.goto('/portfolio');
  await expect(page).toHaveURL(/\/qhome$/);
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible();
  expect(older).toEqual([]);

  // They load their own code, and nothing leads elsewhere.
  await page.goto('/portfolio?older=on');
  await expect.poll(() => older).toHaveLength(1);
  await page.goto('/copies');
  await expect.poll(() => older).toHaveLength(2);
  await expect(page).toHaveURL(/\/copies$/);

  await page.goto('/?older=off');
  await expect(page).toHaveURL(/\/qhome$/);
});

test('a preview build trades with the money that it shows', async ({ page, openApp }) => {
  await openApp('/?older=preview');
  await enterEmail(page, 'ann@example.org');
  await page.getByLabel('Verification code').fill('123456');
  await page.waitForURL(({ pathname }) => pathname === '/');
  await page.goto('/qfutures');
  await expect(page.getByText('Available funds: 12482.94 USDC')).toBeVisible();
});

test('a developer buys by hand, and hands on a log without the signature', async ({
  page,
  context,
  openApp,
  world,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await openApp('/');
  await signIn(page, 'ann@example.org');
  await page.goto('/dev/onramp-probe?older=on');
  await button('Sign').click();

  const opened = page.waitForEvent('popup');
  await button('Open in browser').click();
  const checkout = await opened;
  await checkout.getByRole('button', { name: 'Pay' }).click();
  await expect(checkout.getByRole('status')).toHaveText('Pay: done');
  const signature = new URL(checkout.url()).searchParams.get('signature')!;
  await checkout.close();
  await expect(page.getByText('browser closed: type=closed')).toBeVisible();
  world.deliverPurchases();
  await button('Auto-poll 3 s').click();
  await expect(page.getByText('terminal status "completed", stopping')).toBeVisible();

  await button('Copy log').click();
  await expect(page.getByText('log copied to clipboard')).toBeVisible();
  const log = await page.evaluate(() => navigator.clipboard.readText());
  expect(log).toContain('status=completed');
  expect(log).toContain('signature=<redacted');
  expect(decodeURIComponent(log)).not.toContain(signature);
});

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

  await page.goto('/portfolio?older=on');
  await expect(page.getByRole('heading', { name: 'Portfolio' })).toBeVisible();
  expect(older).toHaveLength(1);
  await page.goto('/copies');
  await expect(page.getByRole('heading', { name: 'Copies' })).toBeVisible();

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

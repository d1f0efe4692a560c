import type { Page } from '@playwright/test';
import { expect, test } from '../desk';

/** A file of the README, in place of an older one. */
const take = (page: Page, name: string) =>
  page.screenshot({ path: `docs/${name}.jpg`, type: 'jpeg', quality: 60 });

test.use({ email: 'trader@example.org' });

test('the Trade tab, a market and the Assets tab', async ({ desk, page }) => {
  await expect(page.getByText('Liq. Price').first()).toBeVisible();
  await take(page, 'trade');

  await page.goto('/qelmarket/BTC');
  await expect(page.getByText(/^MA\(99\)/)).toBeVisible();
  await expect(page.getByText('Bid', { exact: true })).toBeVisible();
  await take(page, 'market');

  await page.goto('/');
  await desk.tab('Assets').click();
  await expect(page.getByText('Liq. Price').first()).toBeVisible();
  await take(page, 'assets');
});

import type { Page } from '@playwright/test';
import { expect, test } from './desk';

const names = (page: Page, tab: string) =>
  page
    .getByRole('tabpanel', { name: tab })
    .getByRole('button', { name: '/USDC' })
    .evaluateAll((rows) => rows.map((row) => row.getAttribute('aria-label')!.split('/')[0]));

test('a trader finds, sorts and stars a market', async ({ desk, page, world }) => {
  await desk.tab('Markets').click();
  await expect.poll(async () => (await names(page, 'All')).slice(0, 2)).toEqual(['BTC', 'ETH']);

  await desk.button('Stocks').click();
  await page.getByRole('radio', { name: 'Korea' }).click();
  await expect.poll(() => names(page, 'Stocks')).toEqual(['SKHX']);
  await page.getByRole('radio', { name: 'All' }).click();
  await desk.button('24h chg%').click();
  await page.getByRole('radio', { name: 'Open Interest' }).click();
  await expect(desk.button('Sort: Open Interest')).toHaveAttribute('aria-selected', 'true');

  await page.getByRole('searchbox').fill('sol');
  const sol = page.getByRole('tabpanel', { name: 'Stocks' }).getByRole('button', { name: 'SOL/' });
  await desk.hold(sol, () => expect.poll(world.stars).toContain('SOL'));
  await desk.button('Clear search').click();
  await desk.button('Favorites').click();
  await expect(desk.button('SOL/USDC')).toBeVisible();
  await desk.tab('Home').click();
  await desk.button('Favorites').click();
  await expect(desk.button('SOL/USDC')).toBeVisible();
  await desk.tab('Markets').click();
  await page.reload();
  await desk.button('Favorites').click();
  await desk.button('SOL/USDC').click();
  await page.waitForURL('**/qelmarket/SOL');
});

import type { Page } from '@playwright/test';
import { expect, test } from './desk';

const field = (page: Page) => page.getByRole('searchbox', { name: 'Search coin pair' });
/** What was chosen before: the chips between the bin and the list of the most traded. */
const remembered = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('vorlo.searchHistory.v1') ?? '[]'));

test('a trader finds markets, pairs and functions by any name, and finds them again', async ({
  desk,
  page,
}) => {
  await page.goto('/qsearch');
  const first = desk.button('BTC/USDC');
  const price = await first.innerText();
  await expect.poll(() => first.innerText()).not.toBe(price);

  await field(page).fill('eth');
  await desk.button('ETH/USDC Perp').click();
  await expect(desk.heading('ETHUSDC')).toBeVisible();
  await desk.button('Back').click();
  await expect(field(page)).toHaveValue('eth');
  await expect(desk.button('ETH/USDC Perp')).toBeVisible();

  for (const name of ['tsla', 'tesla', '特斯拉']) {
    await field(page).fill(name);
    await expect(desk.button('TSLA/USDC Perp')).toBeVisible();
  }
  await field(page).fill('btc');
  await expect(desk.button('BTC/USDC Perp')).toBeVisible();
  await expect(desk.button('BTC/USDC Spot')).toBeVisible();
  await field(page).fill('order');
  await desk.follow(desk.button('Perps'), desk.heading('BTCUSDC'));
  expect(await remembered(page)).toEqual(['fn:futures', 'ETH']);

  await page.goto('/qsearch?q=sol');
  await expect(desk.button('SOL/USDC Perp')).toBeVisible();
  await field(page).fill('btc');
  await field(page).press('Enter');
  await expect(desk.heading('BTCUSDC')).toBeVisible();

  await page.goto('/qsearch?q=sol');
  await expect(desk.button('SOL/USDC Perp')).toBeVisible();
  await field(page).fill('HYPE/USDC');
  await field(page).press('Enter');
  await expect(desk.heading('HYPE/USDC')).toBeVisible();

  await page.goto('/qsearch');
  await desk.button('ETH').click();
  await expect(page).toHaveURL(/qelmarket\/ETH/);
  await desk.button('Back').click();
  await desk.button('Clear history').click();
  await expect(desk.button('Clear history')).toHaveCount(0);
  expect(await remembered(page)).toEqual([]);
});

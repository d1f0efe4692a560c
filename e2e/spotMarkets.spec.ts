import type { Page } from '@playwright/test';
import { expect, test } from './desk';

/** The pairs of a page, from the top. */
const listed = (page: Page, name: string) =>
  page.getByRole('tabpanel', { name }).getByRole('button', { name: '/USDC' });
const names = (page: Page, tab: string) =>
  listed(page, tab).evaluateAll((rows) => rows.map((row) => row.getAttribute('aria-label')));

test('the spot list goes by tap and by swipe, sorts, and remembers a star', async ({
  desk,
  page,
  world,
}) => {
  await desk.tab('Markets').click();
  await desk.button('Spot').click();
  await expect.poll(() => names(page, 'Hot')).toEqual(['HYPE/USDC', 'BTC/USDC', 'PURR/USDC']);
  const hype = listed(page, 'Hot').first();
  const price = await hype.innerText();
  await expect.poll(() => hype.innerText()).not.toBe(price);

  await desk.button('Hot').click(); // in view already: the next swipe has to count
  await desk.swipe(-300);
  await expect(desk.button('Gainers')).toHaveAttribute('aria-selected', 'true');
  await desk.button('Last Price').click();
  await expect.poll(() => names(page, 'Gainers')).toEqual(['BTC/USDC', 'HYPE/USDC', 'PURR/USDC']);
  await desk.button('Last Price').click();
  await expect.poll(() => names(page, 'Gainers')).toEqual(['PURR/USDC', 'HYPE/USDC', 'BTC/USDC']);
  await desk.button('New Listings').click();
  await expect
    .poll(() => names(page, 'New Listings'))
    .toEqual(['BTC/USDC', 'HYPE/USDC', 'PURR/USDC']);

  await desk.button('Hot').click();
  await desk.hold(hype, () => expect.poll(world.stars).toContain('spot:107'));
  // The same star on both lists, and after a reload.
  await desk.button('Favorites').click();
  await expect(desk.button('HYPE/USDC')).toBeVisible();
  await page.reload();
  await desk.button('Favorites').click();
  await expect(desk.button('HYPE/USDC')).toBeVisible();
});

test('the name of a pair opens the list of all others', async ({ desk, page, world }) => {
  await desk.button('Spot').click();
  await expect(desk.heading('HYPE/USDC')).toBeVisible();
  await desk.openMarkets();
  await expect(desk.inDialog(/^All$/).first()).toHaveAttribute('aria-selected', 'true');
  await expect(desk.market('HYPE')).toHaveAttribute('aria-selected', 'true');
  await page.getByRole('searchbox').fill('pur');
  await expect(desk.market('HYPE')).toHaveCount(0);
  await desk.star('PURR').click();
  await expect.poll(world.stars).toHaveLength(1);
  await desk.market('PURR').click();
  await expect(desk.heading('PURR/USDC')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await desk.openMarkets();
  await expect(page.getByRole('searchbox')).toHaveValue('');
  await desk.inDialog('Favorites').first().click();
  await expect(desk.market('PURR')).toBeVisible();
  await expect(desk.market('BTC')).toHaveCount(0);

  await page.goto('/qelspot/107');
  await desk.openMarkets();
  await desk.market('BTC').click();
  await expect(desk.heading('BTC/USDC')).toBeVisible();
  await expect(page).not.toHaveURL(/qelspot\/107/);
});

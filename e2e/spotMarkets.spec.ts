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
  await hype.click({ delay: 800 });
  await expect.poll(world.stars).toContain('spot:107');
  // The same star on both lists, and after a reload.
  await desk.button('Favorites').click();
  await expect(desk.button('HYPE/USDC')).toBeVisible();
  await page.reload();
  await desk.button('Favorites').click();
  await expect(desk.button('HYPE/USDC')).toBeVisible();
});

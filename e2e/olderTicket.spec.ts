import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { signInForLists } from './signIn';

test.use({ email: 'trader@example.org' });

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

test.beforeEach(async ({ page, openApp, email, world }) => {
  await openApp('/');
  await signInForLists(page, email, world);
});

test('an order opens at the leverage that the ticket shows', async ({ page, world }) => {
  await page.goto('/market/kPEPE?older=on');
  await button(page, 'Buy / Long').click();
  await page.getByLabel('Size (USD)').fill('50');
  const leverage = page.getByRole('slider', { name: /^Leverage/ });
  await leverage.focus();
  while ((await leverage.getAttribute('aria-valuenow')) !== '3') await leverage.press('ArrowLeft');
  const buy = button(page, 'Buy / Long kPEPE');
  await expect(buy).toBeEnabled();
  // The second tap of two quick ones is nobody's second order.
  await buy.dblclick();
  const receipt = page.getByRole('dialog');
  await expect(receipt.getByRole('heading', { name: 'Order filled' })).toBeVisible();
  const [fill, ...others] = world.trades('kPEPE');
  expect(others).toEqual([]);
  await expect(receipt.getByText(`${Number(fill!.sz).toLocaleString('en')} kPEPE`)).toBeVisible();
  await expect(receipt.getByText(`$${Number(fill!.px).toFixed(6)}`)).toBeVisible();
  const [changed, ordered] = [world.posts('updateLeverage'), world.posts('order')];
  expect(changed.map(({ action }) => action)).toMatchObject([{ leverage: 3 }]);
  expect(changed[0]!.nonce).toBeLessThan(ordered[0]!.nonce);

  await page.goto('/qfutures');
  const card = page.getByRole('group', { name: 'kPEPEUSDC', exact: true });
  await expect(card.getByText('3x', { exact: true })).toBeVisible();
});

test('coins rest as they were typed', async ({ page, world }) => {
  await page.goto('/market/HYPE?older=on');
  await button(page, 'Buy / Long').click();
  await button(page, 'Limit').click();
  await expect(page.getByText('Enter a limit price.')).toBeVisible();
  await page.getByLabel('Limit price (USD)').fill(world.away(-10, 'HYPE'));
  await button(page, 'HYPE').click();
  await page.getByLabel('Size (HYPE)').fill('3');
  await button(page, 'Buy / Long HYPE').click();
  await expect(page.getByRole('heading', { name: 'Order resting' })).toBeVisible();
  expect(world.orders('open')[0]).toMatchObject({ coin: 'HYPE', sz: '3' });
});

test('an order whose answer was lost is found, and not sent again', async ({ page, world }) => {
  await page.goto('/market/HYPE?older=on');
  await button(page, 'Buy / Long').click();
  const size = page.getByLabel('Size (USD)');
  await size.fill('50');
  const buy = button(page, 'Buy / Long HYPE');
  world.fail({ match: 'order', reply: { status: 502 } });
  const silence = world.fail({
    on: 'venue',
    match: 'orderStatus',
    times: 0,
    execute: false,
    reply: { status: 429 },
  });
  await buy.click();
  await expect(page.getByText(/may be live|may have/i).first()).toBeVisible();
  world.end(silence);
  await buy.click();
  // What was found leaves nothing to tap once more.
  await expect(size).toHaveValue('');
  await expect(buy).toBeDisabled();
  expect(world.posts('order')).toHaveLength(1);
});

test('after a jump the first tap buys at the price that the market has then', async ({
  page,
  world,
}) => {
  world.move('25', 'HYPE');
  await page.goto('/market/HYPE?older=on');
  await button(page, 'Buy / Long').click();
  await page.getByLabel('Size (USD)').fill('1000');
  const buy = button(page, 'Buy / Long HYPE');
  await expect(buy).toBeEnabled();
  world.move('22', 'HYPE');
  const before = world.trades('HYPE').length;
  const ticket = page.getByRole('dialog', { name: 'Order ticket' });
  await expect(ticket.getByText(/^\$2[12]\.\d\d$/).first()).toBeVisible();
  await buy.click();
  await expect(page.getByRole('heading', { name: 'Order filled' })).toBeVisible();
  const fills = world.trades('HYPE').slice(before);
  const bought = fills.reduce((sum, { sz, px }) => sum + Number(sz) * Number(px), 0);
  expect(Math.round(bought / 10)).toBe(100);
});

import type { Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { enterEmail, signInForLists } from './signIn';

test.use({ email: 'trader@example.org' });

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name });

/** The older list of positions, and there the sheet of one of them. */
async function openPosition(page: Page, coin: string) {
  await page.goto('/positions?older=on');
  await button(page, `Manage ${coin} position`).click();
}

test.beforeEach(async ({ page, openApp, email, world }) => {
  await openApp('/');
  await signInForLists(page, email, world);
});

test('a part is closed, at market or at a price, and a rest is never called closed', async ({
  page,
  world,
}) => {
  world.hold('BTC', '0.04', { entryPx: world.away(-10) });
  const reduce = async (share: string, limitPx?: string) => {
    await openPosition(page, 'BTC');
    await button(page, 'Edit position').click();
    if (limitPx) {
      await button(page, 'Limit').click();
      await page.getByLabel('Limit price (USDC)').fill(limitPx);
    }
    await button(page, share).click();
  };
  await reduce('50%');
  await button(page, 'Reduce 50%').dblclick();
  await expect(heading(page, 'Reduced 50%')).toBeVisible();
  await expect(page.getByRole('dialog').getByText(/^\+\$1\d\d\.\d\d$/)).toBeVisible();
  expect(world.posts('order')).toHaveLength(1);

  await reduce('25%', world.away(5));
  await button(page, 'Place limit reduce 25%').click();
  await expect(heading(page, 'Limit reduce resting')).toBeVisible();
  expect(world.orders('open')[0]).toMatchObject({ coin: 'BTC', sz: '0.005', reduceOnly: true });

  world.hold('BTC', '1');
  world.setMarket('BTC', { depth: 0.01 });
  await openPosition(page, 'BTC');
  await button(page, 'Close').click();
  await button(page, 'Close position').click();
  await expect(heading(page, /^Reduced \d+%/)).toBeVisible();
  await expect(page.getByText('Position closed')).toHaveCount(0);
});

test('a stop that nobody has changed stays, and one whose box is emptied goes', async ({
  page,
  world,
}) => {
  world.hold('ETH', '1');
  const change = async (texts: Record<string, string>) => {
    await openPosition(page, 'ETH');
    await button(page, 'Change TP/SL').click();
    for (const [box, text] of Object.entries(texts)) await page.getByLabel(box).fill(text);
    await button(page, 'Update TP/SL').click();
  };
  const [above, below] = [world.away(10, 'ETH'), world.away(-5, 'ETH')];
  await change({ 'Stop loss': below });
  await expect(heading(page, 'TP/SL updated')).toBeVisible();
  const [stop] = world.triggers('ETH');

  await change({ 'Take profit': above });
  await expect(heading(page, 'TP/SL updated')).toBeVisible();
  expect(world.triggers('ETH')).toEqual([{ oid: expect.any(Number), px: Number(above) }, stop]);

  // What cannot be read holds all of it back.
  await change({ 'Take profit': '61k', 'Stop loss': '' });
  await expect(page.getByRole('alert')).toBeVisible();
  expect(world.triggers('ETH')).toHaveLength(2);

  await change({ 'Stop loss': '' });
  await expect(heading(page, 'TP/SL updated')).toBeVisible();
  expect(world.triggers('ETH').map(({ px }) => px)).toEqual([Number(above)]);
});

test('a stop beyond liquidation is asked about in the sheet, before the old one goes', async ({
  page,
  world,
}) => {
  const prices = () => world.triggers('SOL').map(({ px }) => px);
  await openPosition(page, 'SOL');
  await button(page, 'Change TP/SL').click();
  const stop = page.getByRole('textbox', { name: 'Stop loss' });
  await stop.fill('180');
  await button(page, 'Update TP/SL').click();
  await expect.poll(prices).toEqual([180]);

  await openPosition(page, 'SOL');
  await button(page, 'Change TP/SL').click();
  await stop.fill('150');
  await button(page, 'Update TP/SL').click();
  await expect(page.getByText(/^A trigger is at\/through liquidation/)).toBeVisible();
  // Another price is another question.
  await stop.fill('151');
  await expect(button(page, 'Arm anyway')).toHaveCount(0);
  expect(prices()).toEqual([180]);
  await button(page, 'Update TP/SL').click();
  await button(page, 'Arm anyway').click();
  await expect(heading(page, 'TP/SL updated')).toBeVisible();
  expect(prices()).toEqual([151]);
});

test('stops that were saved before are armed', async ({ page, world }) => {
  const saved = { stopsNeedConfirmation: true, previousStopLoss: world.away(-3) };
  world.fail({ on: 'backend', match: '/v1/positions', times: 0, reply: { patch: { '0': saved } } });
  await openPosition(page, 'BTC');
  await expect(page.getByText('Confirm your stops')).toBeVisible();
  await button(page, 'Arm at exchange').click();
  await expect
    .poll(() => world.triggers('BTC').map(({ px }) => px))
    .toEqual([Number(saved.previousStopLoss)]);
});

test('a preview fills an order on paper, and closes half of it', async ({ page }) => {
  await page.goto('/?older=preview');
  await enterEmail(page, 'ann@example.org');
  await page.getByLabel('Verification code').fill('123456');
  await page.waitForURL(({ pathname }) => pathname === '/');
  await page.goto('/market/HYPE');
  await button(page, 'Buy / Long').click();
  await button(page, 'Buy / Long HYPE').click();
  await expect(heading(page, 'Order filled')).toBeVisible();
  await button(page, 'View position').click();

  await button(page, 'Manage HYPE position').click();
  await button(page, 'Change TP/SL').click();
  await page.getByLabel('Stop loss').fill('1');
  await button(page, 'Update TP/SL').click();
  await expect(page.getByText(/^TP\/SL is testnet-signed/)).toBeVisible();
  await button(page, 'Edit position').click();
  await button(page, '50%').click();
  await button(page, 'Limit').click();
  await page.getByLabel('Limit price (USDC)').fill('100');
  await button(page, 'Place limit reduce 50%').click();
  await expect(page.getByText(/^Limit reduce is testnet-signed/)).toBeVisible();
  await button(page, 'Market').click();
  await button(page, 'Reduce 50%').click();
  await expect(heading(page, 'Reduced 50%')).toBeVisible();
});

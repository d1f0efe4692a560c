import type { Page } from '@playwright/test';
import { Desk, expect } from './desk';
import { test as base } from './fixtures';
import { signIn, signOutInApp } from './signIn';

/** At the trade tab of a tab that offers to buy, with a clock that can run ahead. */
const test = base.extend<{ card: 'rows' | 'checkout'; desk: Desk }>({
  card: ['rows', { option: true }],
  desk: async ({ page, openApp, email, card }, provide) => {
    const desk = new Desk(page);
    await page.clock.install();
    await desk.open((path) => openApp(`${path}?card=${card}`), email);
    await provide(desk);
  },
});
test.use({ email: 'new@example.org' });

const money = (page: Page, usdc: string) => page.getByText(`Available funds: ${usdc} USDC`);

/** As far as the button that opens the checkout. */
async function choose(desk: Desk) {
  await desk.button('Add Funds').first().click();
  // Rows that have just come take no tap, and after one that counts the panel may be long in coming.
  await expect(async () => {
    if (await desk.button('Set amount to $250').isVisible()) return;
    await desk.button('Debit').click({ timeout: 1_000 });
    await expect(desk.button('Set amount to $250')).toBeVisible({ timeout: 2_000 });
  }).toPass();
  await desk.button('Set amount to $250').click();
}

async function openCheckout(desk: Desk): Promise<Page> {
  await choose(desk);
  const opened = desk.page.waitForEvent('popup');
  await desk.button('Deposit $250').click();
  const checkout = await opened;
  await expect(checkout.getByRole('heading', { name: 'Checkout' })).toBeVisible();
  return checkout;
}

async function press(checkout: Page, name: string) {
  await checkout.getByRole('button', { name, exact: true }).click();
  await expect(checkout.getByRole('status')).toHaveText(`${name}: done`);
}

test('somebody without crypto buys USDC with a card and can trade', async ({
  desk,
  page,
  world,
}) => {
  const checkout = await openCheckout(desk);
  await page.keyboard.press('Escape');
  await expect(desk.heading('Checking with MoonPay…')).toBeVisible();
  await press(checkout, 'Ask the bank first');
  await expect(desk.heading('Waiting for card approval')).toBeVisible();
  await press(checkout, 'Refuse the card');
  await expect(desk.heading('Card not approved')).toBeVisible();
  await press(checkout, 'Pay');
  await checkout.close();
  await expect(desk.heading('Processing with MoonPay')).toBeVisible();
  world.deliverPurchases();
  await expect(desk.heading('+250 USDC arrived · Crediting…')).toBeVisible();
  await desk.hears('Funds in Hyperliquid — ready to trade.');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(money(page, '250.00')).toBeVisible();
});

test('a checkout that was left is named before another opens', async ({ desk, page, world }) => {
  const checkout = await openCheckout(desk);
  await checkout.close();
  const close = page.getByText('Close', { exact: true });
  await expect(close).toBeVisible(); // the app knows that its user is back
  await page.clock.fastForward(60_000);
  await expect(desk.heading('Payment in progress')).toBeVisible();
  await close.click();
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await choose(desk);
  await desk.button('Deposit $250').click();
  await expect(desk.heading("Your previous purchase isn't finished yet.")).toBeVisible();
  expect(world.requests('/login/onramp')).toHaveLength(1);
  const opened = page.waitForEvent('popup');
  await desk.button('Start another purchase').click();
  await (await opened).close();
  expect(world.requests('/login/onramp')).toHaveLength(2);
});

test('a purchase that was paid and closed lets another begin', async ({ desk, page }) => {
  const checkout = await openCheckout(desk);
  await press(checkout, 'Pay');
  await checkout.close();
  await expect(desk.heading('Processing with MoonPay')).toBeVisible();
  await page.getByText('Close', { exact: true }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.clock.fastForward(60_000);

  await choose(desk);
  await desk.button('Deposit $250').click();
  await expect(desk.heading("Your previous purchase isn't finished yet.")).toBeVisible();
  await expect(desk.button('Start another purchase')).toBeVisible();
});

test('a payment is not lost with the page', async ({ desk, page, world }) => {
  const checkout = await openCheckout(desk);
  await page.route('**/login/onramp/*', (route) => route.abort()); // the app hears of nothing yet
  await press(checkout, 'Pay');
  await page.reload();
  await page.unroute('**/login/onramp/*');
  await expect.poll(() => world.user.cardOrders[0]!.providerStatus).toBe('pending');

  await page.goto('/qdeposit-history');
  await expect(page.getByText('Processing with MoonPay')).toBeVisible();
  world.deliverPurchases();
  await page.clock.fastForward(10_000);
  await expect(page.getByText('Credited')).toBeVisible();
});

test('a payment that comes back after a restart is told once', async ({ desk, page, world }) => {
  const checkout = await openCheckout(desk);
  await press(checkout, 'Pay');
  await checkout.close();
  await expect(desk.heading('Processing with MoonPay')).toBeVisible();
  world.user.cardOrders[0]!.status = 'refunded';
  const refund = /^Your card payment was refunded/;
  await page.reload();
  await choose(desk);
  await desk.hears(refund);

  await page.reload();
  desk.told.length = 0;
  const looks = () => world.requests('/v1/onramp/pending').length;
  const before = looks();
  await choose(desk);
  await expect.poll(looks).toBeGreaterThan(before + 1); // at the start, and for the panel
  await page.clock.fastForward(1_000);
  expect(desk.told.filter((text) => refund.test(text))).toEqual([]);
});

test('after a lost answer one checkout opens, and one order is open', async ({
  desk,
  page,
  sandbox,
  world,
}) => {
  const provider = 'privy-moonpay';
  sandbox.world.faults.add({ on: 'backend', match: { provider }, reply: 'hang' });
  await choose(desk);
  const opened = page.waitForEvent('popup');
  await desk.button('Deposit $250').click();
  await expect.poll(() => world.user.cardOrders[0]?.attached).toBeTruthy();
  await page.clock.fastForward(15_000);
  await (await opened).close();
  expect(page.context().pages()).toHaveLength(1);
  expect(world.user.cardOrders.map(({ status }) => status)).toEqual(['cancelled', 'created']);
});

test('whoever signs out takes their purchase along', async ({ desk, page, sandbox }) => {
  const checkout = await openCheckout(desk);
  await press(checkout, 'Pay');
  await checkout.close();
  await expect(desk.heading('Processing with MoonPay')).toBeVisible();
  await page.getByText('Close', { exact: true }).click();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await signOutInApp(page);

  const { log } = sandbox.world;
  const signedOutAt = log.since(0).at(-1)!.id;
  await page.clock.fastForward(60_000);
  await page.clock.fastForward(60_000);
  await signIn(page, 'new-too@example.org');
  await desk.tab('Trade').click();
  await choose(desk);
  const asked = log.since(signedOutAt).map(({ path }) => path);
  expect(asked.filter((path) => /onramp\/(order|sandbox)/.test(path))).toEqual([]);
});

test.describe('within the app', () => {
  test.use({ card: 'checkout' });

  async function pay({ page, button, box }: Desk) {
    await button('Add Funds').first().click();
    await box('Deposit amount').fill('60');
    await button('Continue').click();
    const checkout = page.frameLocator('iframe');
    await checkout.getByRole('button', { name: 'Ask the bank first' }).click();
    await expect(checkout.getByRole('status')).toHaveText('Ask the bank first: done');
    // Whatever breaks in the page now, the card may have been charged.
    await checkout.locator('body').evaluate(() => dispatchEvent(new Event('error')));
    await checkout.getByRole('button', { name: 'Pay' }).click();
    await expect(page.getByText('PROCESSING PAYMENT')).toBeVisible();
  }

  test('a card is charged once, and the money deposited with one tap, also by a wrong clock', async ({
    desk,
    page,
    world,
  }) => {
    await page.clock.setSystemTime(Date.now() + 3_600_000);
    await pay(desk);
    world.deliverPurchases();
    await page.clock.fastForward(3_000);
    await desk.button('Deposit to Hyperliquid').click();
    await desk.hears('Funds in Hyperliquid — ready to trade.');
    await expect(money(page, '60.00')).toBeVisible();
    expect(world.requests('/v1/onramp/session')).toHaveLength(1);
  });

  test('it ends as well when the app was faster than the tap', async ({ desk, page, world }) => {
    await pay(desk);
    world.deliverPurchases();
    await page.clock.fastForward(3_000);
    await expect(desk.button('Deposit to Hyperliquid')).toBeVisible();
    await page.clock.fastForward(90_000);
    await expect.poll(() => world.requests('/v1/deposit/submit')).toHaveLength(1);
    await desk.button('Deposit to Hyperliquid').click();
    await desk.hears('Funds in Hyperliquid — ready to trade.');
    expect(world.requests('/v1/deposit/submit')).toHaveLength(1);
  });
});

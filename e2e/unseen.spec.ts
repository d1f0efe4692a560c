import type { Locator } from '@playwright/test';
import { Desk, expect } from './desk';
import { test } from './fixtures';
import { signIn } from './signIn';

const FRIEND = '0x1f9840a85d5aF5bf1D1762F925BDADdC4201F984';

/** As a screen reader does it in a browser: without a pointer, and by the name alone. */
const press = (button: Locator) => button.evaluate((element: HTMLElement) => element.click());

/** Again where it came too soon: what has just moved takes no tap. */
const pressUntil = (button: Locator, there: Locator) =>
  expect(async () => {
    if (!(await there.isVisible())) await press(button);
    await expect(there).toBeVisible({ timeout: 1_000 });
  }).toPass();

test('who does not see the screen buys, protects, sells, cancels and withdraws what they mean', async ({
  openApp,
  page,
  world,
}) => {
  test.slow(); // a whole day's work
  const desk = new Desk(page);
  const dialog = page.getByRole('dialog');
  const price = world.price();
  await desk.listen();
  await openApp('/');
  await signIn(page, 'ann@example.org');
  await expect(desk.button('BTC/USDC').first()).toHaveAccessibleDescription(/^9\d,\d{3}/);
  await press(desk.tab('Trade'));
  await expect(page.getByRole('figure', { name: /^Last Price 9\d{4}/ })).toBeVisible();

  await test.step('buys for 100 USDC, and not 100 coins', async () => {
    await expect(desk.button('Amount unit USDC')).toBeVisible();
    await expect(desk.box('Amount')).toHaveAccessibleDescription('USDC');
    await desk.box('Amount').fill('100');
    await press(desk.button('Buy/Long'));
    await desk.hears(/^Filled Buy 0\.00\d+ BTC/);
    const { px, sz } = world.trades('BTC')[0]!;
    expect(Number(px) * Number(sz)).toBeCloseTo(100, -1);
  });

  await test.step('hears the receipt before a question', async () => {
    await expect(dialog).toHaveCount(0);
    await expect(dialog).toContainText('Notifications');
    await press(desk.inDialog('Continue'));
    await press(desk.inDialog('Allow'));
    await expect.poll(world.devices).toHaveLength(1);
  });

  await test.step('sets a stop', async () => {
    await pressUntil(desk.button('TP/SL BTCUSDC'), desk.box('SL Trigger'));
    await desk.box('SL Trigger').fill(String(Math.round(price * 0.9)));
    await press(desk.inDialog('Confirm'));
    await desk.hears(/^TP\/SL/);
    await expect(dialog).toHaveCount(0); // on its way out it would pass for the next sheet
    expect(world.triggers('BTC')).toHaveLength(1);
  });

  await test.step('closes half', async () => {
    await expect(dialog).toHaveCount(0); // the sheet of stops has a slider too
    await expect(desk.onCard('BTCUSDC', /^BTCUSDC$/)).toHaveAccessibleDescription('Long');
    await pressUntil(desk.button('Close BTCUSDC'), dialog.getByRole('slider'));
    const share = dialog.getByRole('slider');
    while (Number(await share.getAttribute('aria-valuenow')) > 50) await share.press('ArrowLeft');
    await press(desk.inDialog('Confirm'));
    await desk.hears(/^Position reduced by (49|5\d)%/);
  });

  await test.step('cancels one of two orders', async () => {
    const [low, lower] = [80_000, 70_000].map((px) => world.rest('BTC', '0.001', String(px)));
    // Its news comes before its answer.
    world.fail({ match: 'cancel', delayMs: 2_000 });
    await press(desk.button(/^Open Orders \(\d\)$/));
    await expect(async () => {
      // A card that has just come to its place takes no tap.
      await press(desk.button('Cancel BTCUSDC, Buy 0.001, Price 80,000'));
      expect(world.posts('cancel')).toHaveLength(1);
    }).toPass();
    await desk.hears('Order cancelled: BTCUSDC, Buy 0.001, Price 80,000');
    const open = world.orders('open').map(({ oid }) => oid);
    expect(open).toContain(lower);
    expect(open).not.toContain(low);
    expect(world.triggers('BTC')).toHaveLength(1);
  });

  await test.step('withdraws 40 USDC', async () => {
    await press(desk.tab('Assets'));
    await pressUntil(desk.button('Withdraw').first(), desk.box('Address'));
    await desk.box('Address').fill(FRIEND);
    await pressUntil(desk.button('Select Network'), desk.button('Arbitrum One'));
    await press(desk.button('Arbitrum One'));
    await expect(desk.button('Next')).toBeEnabled();
    await pressUntil(desk.button('Next'), desk.box('Amount'));
    await expect(desk.box('Amount')).toHaveAccessibleDescription('USDC');
    await desk.box('Amount').fill('40');
    await expect(desk.button('Withdraw')).toBeEnabled();
    await pressUntil(desk.button('Withdraw'), desk.heading('Receive 39.00 USDC'));
    await press(desk.button('Confirm'));
    await press(desk.inDialog('Continue'));
    await press(desk.inDialog('Unlock'));
    await expect(page.getByRole('status')).toContainText('Processing');
  });

  // Nothing else was bought, sold, cancelled or sent, and nothing was said twice.
  expect(world.trades('BTC')).toHaveLength(2);
  expect(world.posts('cancel')).toHaveLength(1);
  expect(world.withdrawals()).toMatchObject({
    left: [{ delta: { usdc: '39', fee: '1' } }],
    booked: [{ destAddress: FRIEND, amountUsdc: '40' }],
  });
  expect(desk.told.join()).not.toMatch(/has been (filled|canceled)/);
});

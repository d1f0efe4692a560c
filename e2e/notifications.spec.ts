import { Desk, expect, test as base } from './desk';
import { signIn, signOutInApp } from './signIn';

const ASKED_KEY = 'vorlo.pushAsk.order.v1';

/** Somebody who has never been asked about notifications. */
const test = base.extend<{ desk: Desk }>({
  desk: async ({ page, openApp, email }, provide) => {
    const desk = new Desk(page);
    await desk.open(openApp, email);
    await page.addInitScript((key) => {
      if (sessionStorage.getItem('opened')) return;
      sessionStorage.setItem('opened', 'yes');
      localStorage.removeItem(key);
    }, ASKED_KEY);
    await page.reload();
    await desk.tab('Trade').click();
    await provide(desk);
  },
});

async function buy(desk: Desk) {
  await desk.box('Amount').fill('50');
  await desk.button('Buy/Long').click();
}

test('after the first order the user is asked once, and gets their news', async ({
  desk,
  page,
  sandbox,
  world,
}) => {
  await test.step('asked with an explanation, once', async () => {
    await buy(desk);
    await desk.inDialog('Continue').click();
    await desk.inDialog('Allow').click();
    await expect.poll(world.devices).toHaveLength(1);
    const orders = world.orders().length;
    await buy(desk);
    await expect.poll(() => world.orders().length).toBe(orders + 1);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  await test.step('news come in our own words, but not of the order just placed, nor of stops that went with their position', async () => {
    const stop = { coin: 'SOL', side: 'sell', sz: '0.0', status: 'reduceOnlyCanceled' };
    world.notify('trade.canceled', stop);
    world.notify('risk.margin_warning', { usagePct: '85' });
    await desk.hears('Margin usage is 85%. Add funds or reduce your positions.');
    expect(desk.told.join()).not.toMatch(/has been (filled|canceled)/);
  });

  await test.step('a tapped push opens its page above an open sheet, and counts as read', async () => {
    await desk.openMarkets();
    await expect(page.getByRole('dialog')).toBeVisible();
    world.notify('market.delisting', { coin: 'ETH', deeplink: '/qelmarket/ETH' }, { tapped: true });
    await page.waitForURL('**/qelmarket/ETH');
    await expect(page.getByRole('dialog')).toHaveCount(0);
    await expect.poll(world.unread).not.toContain('market.delisting');
  });

  await test.step('it takes the place of an open question', async () => {
    await page.goto('/account');
    await desk.button('Sign out').click();
    await expect(page.getByRole('dialog')).toBeVisible();
    world.notify('market.delisting', { coin: 'BTC', deeplink: '/qelmarket/BTC' }, { tapped: true });
    await page.waitForURL('**/qelmarket/BTC');
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  await test.step('one whose page does not exist leads to the tabs', async () => {
    world.notify('system.update', { deeplink: '/of-a-newer-app' }, { tapped: true });
    await page.waitForURL('**/qhome');
    await expect(desk.tab('Home')).toBeVisible();
  });

  await test.step('one that has started the app opens its page, and only then', async () => {
    await page.goto(`http://127.0.0.1:${sandbox.port}/terms`);
    await expect.poll(world.devices).toEqual([]);
    world.notify('market.delisting', { coin: 'SOL', deeplink: '/qelmarket/SOL' }, { tapped: true });
    await page.goto('/');
    await page.waitForURL('**/qelmarket/SOL');
    await expect.poll(world.unread).not.toContain('market.delisting');
    await page.goto('/');
    await page.waitForURL('**/qhome');
  });

  await test.step('what the inbox shows counts as read, by one call', async () => {
    const bought = { side: 'buy', sz: '2', px: '40' };
    const coin = { coin: '@107', assetClass: 'spot', pairIndex: 107 };
    world.notify('trade.filled', { ...bought, ...coin });
    const before = world.unread().length;
    expect(before).toBeGreaterThan(0);
    await page.goto('/notifications');
    await expect.poll(world.unread).toEqual([]);
    await expect(page.getByText('Your HYPE/USDC buy order')).toBeVisible();
    await expect(page.getByTestId('unread')).toHaveCount(before);
    expect(world.requests('/v1/notifications/read-all')).toHaveLength(1);
    await page.reload();
    await expect(page.getByText('Margin Warning')).toBeVisible();
    await expect(page.getByTestId('unread')).toHaveCount(0);
  });
});

test('after a sign-out the phone belongs to whoever signs in next', async ({
  desk,
  page,
  world,
}) => {
  world.fail({
    on: 'backend',
    match: { platform: 'android' },
    execute: false,
    reply: { status: 500 },
    times: 2,
  });
  await buy(desk);
  await desk.inDialog('Continue').click();
  await desk.inDialog('Allow').click();
  await expect.poll(() => world.requests('/v1/notifications/device')).toHaveLength(1);
  await signOutInApp(page);
  await signIn(page, 'next@example.org');
  const next = world.as('next@example.org');
  await expect.poll(next.devices).toHaveLength(1);
  expect(world.devices()).toEqual([]);

  world.notify('risk.margin_warning', { usagePct: '11' });
  next.notify('risk.margin_warning', { usagePct: '22' });
  await desk.hears(/^Margin usage is 22%/);
  expect(desk.told.join()).not.toContain('11%');
});

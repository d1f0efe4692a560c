import type { Route } from '@playwright/test';
import { Desk, expect, test } from './desk';
import { asTimePasses } from './fixtures';
import { signIn } from './signIn';
import type { TestWorld } from './world';

test('whoever was offline can close their position as soon as they are back', async ({
  desk,
  page,
  sandbox,
  world,
}) => {
  const close = async () => {
    await desk.onCard('BTCUSDC', 'Close').click();
    await desk.inDialog('Confirm').click();
  };
  world.hold('BTC', '0.01');
  await expect(desk.button('Positions (1)')).toBeVisible();
  await expect.poll(() => world.keys()).toHaveLength(1);
  await page.context().setOffline(true);
  await close();
  await desk.hears(/may have gone through/);

  sandbox.world.clockOffsetMs = 105_000;
  await page.context().setOffline(false);
  await close();
  await desk.hears('Position closed');
  expect(world.posts('order')).toHaveLength(1);
});

test('what nobody can read in a list of the backend hides itself alone', async ({
  desk,
  page,
  world,
}) => {
  const withStrangers = (value: unknown) => (Array.isArray(value) ? [null, {}, ...value] : value);
  async function spoil(route: Route) {
    const response = await route.fetch();
    const answer: unknown = await response.json();
    const json = Array.isArray(answer)
      ? withStrangers(answer)
      : Object.fromEntries(Object.entries(answer!).map(([name, v]) => [name, withStrangers(v)]));
    await route.fulfill({ response, json });
  }
  await page.route(/\/v1\/(?!candles)/, (route) =>
    route.request().method() === 'GET'
      ? spoil(route).catch(() => {}) // the page that asked has been left
      : route.continue(),
  );
  world.hold('BTC', '0.01');
  world.arrive('25');
  await page.reload();
  await expect(desk.onCard('BTCUSDC', 'Close')).toBeVisible();
  await desk.tab('Markets').click();
  await expect(desk.button('ETH/USDC').first()).toBeVisible();
  await desk.tab('Assets').click();
  await expect(page.getByRole('group', { name: 'BTCUSDC' }).last()).toBeVisible();
  await page.goto('/qdeposit-history');
  await expect(page.getByText('+25 USDC')).toBeVisible();
  await page.goto('/qwithdraw-history');
  await expect(page.getByText('No withdrawals yet')).toBeVisible();
  await page.goto('/qalerts');
  await expect(page.getByText('No price alerts')).toBeVisible();
});

test('an order that is tapped again is found, and bought once', async ({ desk, world }) => {
  const status = { match: 'orderStatus', execute: false, reply: { status: 503 } };
  const silence = world.fail({ ...status, times: 0 });
  world.fail({ match: 'order', reply: { status: 502 } });
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  await desk.hears(/^This order may have gone through/);
  world.end(silence);
  await desk.button('Buy/Long').click();
  await desk.hears(/^Your earlier order was filled/);
  await expect(desk.box('Amount')).toHaveValue('');
  await desk.button('Buy/Long').click();
  expect(world.posts('order')).toHaveLength(1);
  expect(world.orders()).toHaveLength(1);
});

test('whoever has gone on reads why their close was refused', async ({ desk, page, world }) => {
  world.hold('BTC', '0.01');
  let release = () => {};
  const isHome = new Promise<void>((resolve) => (release = resolve));
  await page.route('**/exchange', async (route) => {
    await isHome;
    await route.continue();
  });
  const statuses = [{ error: 'Order could not immediately match against any resting orders.' }];
  const body = { status: 'ok', response: { type: 'order', data: { statuses } } };
  world.fail({ match: 'order', execute: false, reply: { body } });
  await desk.onCard('BTCUSDC', 'Close').click();
  await desk.inDialog('Confirm').click();
  await desk.tab('Home').click();
  release();
  await desk.hears(/^Nothing to fill at that price/);
});

test.describe('the price jumps over a stop', () => {
  const unprotected = /Your BTC position is still open, without its Stop Loss at /;
  /** As the app sets them: they sell down to a tenth below. */
  const protect = (world: TestWorld) => {
    world.hold('BTC', '0.01');
    const trigger = { isMarket: true, triggerPx: world.away(-3), tpsl: 'sl' as const };
    world.rest('BTC', '-0.01', world.away(-12), { r: true, t: { trigger } });
  };

  test('its owner reads that the position is open, until they have read it', async ({
    desk,
    page,
    world,
  }) => {
    protect(world);
    await expect(desk.button('Positions (1)')).toBeVisible();
    world.move(world.away(-15));
    await expect(page.getByRole('dialog')).toContainText(unprotected);
    await page.reload();
    await expect(page.getByRole('dialog')).toContainText(unprotected);
    await desk.inDialog('OK').click();
    await page.reload();
    await expect(desk.button('Positions (1)')).toBeVisible();
    await expect.poll(() => world.requests('/v1/notifications').length).toBeGreaterThan(2);
    await expect(page.getByRole('dialog')).toHaveCount(0);
  });

  test('the app was closed, and tells it at the next start', async ({ desk, page, world }) => {
    protect(world);
    await expect(desk.button('Positions (1)')).toBeVisible();
    const { origin } = new URL(page.url());
    await page.goto(`${origin}/robots.txt`);
    world.move(world.away(-15));
    await page.goto(origin);
    await expect(page.getByRole('dialog')).toContainText(unprotected);
  });
});

test('several buys of a new market make one position', async ({ desk, page, world }) => {
  world.fail({ on: 'effect', match: 'booking', reply: 'drop', times: 0 });
  for (const count of [1, 2, 3]) {
    await desk.box('Amount').fill('100');
    await desk.button('Buy/Long').click();
    await expect.poll(() => world.orders('filled')).toHaveLength(count);
    await expect(desk.box('Amount')).toHaveValue('');
  }
  await expect(desk.button('Positions (1)')).toBeVisible();
  await desk.button('Close All').click();
  await expect(page.getByRole('dialog')).toContainText('Market-close 1 open position now.');
});

test('a forgotten trading key costs nobody an order, nor a cancel beside it', async ({
  desk,
  world,
}) => {
  await expect.poll(() => world.keys()).toHaveLength(1);
  world.rest('BTC', '0.001', world.away(-20));
  await desk.button('Open Orders (1)').click();
  world.setAccount({ dropAgents: true });
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  await desk.ofEach('Cancel').click();
  await desk.hears(/^Filled Buy /);
  await expect.poll(() => world.orders('open')).toEqual([]);
  expect(desk.told.join()).not.toMatch(/key|wallet/i);
});

test('an order in the first second after the sign-in waits for the account', async ({
  openApp,
  page,
  world,
  email,
}) => {
  world.fail({
    on: 'backend',
    match: '/v1/auth/session',
    execute: false,
    reply: { status: 503 },
    times: 2,
  });
  const desk = new Desk(page);
  await desk.open(openApp, email);
  await desk.box('Amount').fill('100');
  await desk.button('Buy/Long').click();
  await desk.hears(/^Filled Buy /);
});

test.describe('in a clock that runs ahead', () => {
  // What has been connecting for seconds of that clock is given up.
  test.use({ complaint: /^WebSocket connection to / });

  test('where somebody may not trade is asked for until it is known', async ({
    openApp,
    page,
    sandbox,
    world,
    email,
  }) => {
    sandbox.world.logins.person(email);
    const fault = world.fail({
      on: 'backend',
      match: '/v1/me',
      reply: { status: 503 },
      times: 0,
    });
    await page.clock.install();
    await openApp('/');
    await signIn(page, email);
    await page.getByRole('tab', { name: 'Trade' }).click();
    await expect(page.getByRole('button', { name: 'Buy/Long' })).toBeEnabled();
    await control(sandbox.controlOrigin, { email, profile: { regionRestricted: true } });
    world.end(fault);
    const notice = page.getByText('Not available in your region.');
    await asTimePasses(page, () => expect(notice).toBeVisible({ timeout: 1_000 }));
    await expect(page.getByRole('button', { name: 'Buy/Long' })).toBeDisabled();
    await expect(page.getByRole('button', { name: 'Sell/Short' })).toBeDisabled();
  });
});

const control = (origin: string, body: object) =>
  fetch(`${origin}/control/account`, { method: 'POST', body: JSON.stringify(body) });

test('answers that are no lists break no screen', async ({ desk, page, world }) => {
  world.hold('BTC', '0.01');
  for (const match of ['/v1/positions', '/v1/orders']) {
    world.fail({ on: 'backend', match, reply: { status: 200, body: {} }, times: 0 });
  }
  await page.reload();
  // The venue knows them too.
  await expect(desk.button('Positions (1)')).toBeVisible();
  await desk.button(/^Open Orders/).click();
  await expect(page.getByText('Tap to reload')).toBeVisible({ timeout: 25_000 });
});

test('whoever was cut off from an order reads its end at the next start', async ({
  desk,
  page,
  sandbox,
  world,
}) => {
  const buyAndEndApp = async (orders: number) => {
    await desk.box('Amount').fill('100');
    await desk.button('Buy/Long').click();
    await expect.poll(() => world.posts('order')).toHaveLength(orders);
    await page.goto('about:blank');
  };
  world.fail({ match: 'order', reply: 'hang' });
  await buyAndEndApp(1);
  await page.goBack();
  await desk.hears('BTCUSDC: Your earlier order was filled.');

  world.fail({ match: 'order', execute: false, reply: 'hang' });
  await buyAndEndApp(2);
  sandbox.world.clockOffsetMs = 86_400_000;
  await page.goBack();
  await desk.hears(/^BTCUSDC: Your earlier order was not executed \(it expired\)\.$/);
  expect(world.orders()).toHaveLength(1);
});

import { venueInfoWeight, type InfoRequest } from '../src/venue/connection/requestWeight';
import { expect, test, type Desk } from './desk';

/** A browser may by itself repeat a request that was not answered at all. */
const LOST = { reply: { status: 502 } };

async function fill(desk: Desk, lower: string, upper: string, count = '5', size = '0.01') {
  await desk.chooseType('Market', 'Scaled Order');
  await desk.box('Lower (USDC)').fill(lower);
  await desk.box('Upper (USDC)').fill(upper);
  await desk.box(/^Size \(/).fill(size);
  await desk.box('Order Count (2-50)').fill(count);
}

test('a ladder is seen before it is placed, and all of it rests', async ({ desk, page, world }) => {
  await fill(desk, '90000', '95000');
  await desk.button('Preview Buy').click();
  await expect(page.getByText('92,500', { exact: true }).first()).toBeVisible();
  await expect(page.getByText('0.01000 BTC')).toBeVisible();
  await desk.inDialog('Confirm').click();
  await desk.hears('Scaled order placed: Buy 0.01 BTC in 5 orders from 90000 to 95000');
  await expect(desk.box('Lower (USDC)')).toHaveValue('');
  await expect(desk.button('Open Orders (5)')).toBeVisible();
  expect(world.orders('open').map(({ limitPx }) => Number(limitPx))).toEqual([
    90_000, 91_250, 92_500, 93_750, 95_000,
  ]);
});

test('a ladder that the market has reached is refused, before the preview and in it', async ({
  desk,
  page,
  world,
}) => {
  await fill(desk, '90000', '99000');
  await desk.button('Preview Buy').click();
  await desk.hears('Upper must be below the market for a buy');
  await desk.box('Upper (USDC)').fill('95000');
  await desk.button('Preview Buy').click();
  await expect(desk.inDialog('Confirm')).toBeVisible();
  world.move('94050');
  await expect(page.getByTestId('book-levels')).toHaveText(/^940\d\d/);
  await desk.inDialog('Confirm').click();
  await expect(
    page.getByText(/^0 of 5 .* Upper must be below the market for a buy$/),
  ).toBeVisible();
  expect(world.posts('order')).toEqual([]);
});

test('a refused order ends the ladder, and the user reads how much of it rests', async ({
  desk,
  page,
  world,
}) => {
  await fill(desk, '90000', '95000');
  world.fail({
    match: { action: { orders: [{ p: '92500' }] } },
    execute: false,
    reply: {
      body: {
        status: 'ok',
        response: { type: 'order', data: { statuses: [{ error: 'Too many open orders.' }] } },
      },
    },
  });
  await desk.button('Preview Buy').click();
  await desk.inDialog('Confirm').click();
  await expect(page.getByText(/^2 of 5 orders placed/)).toBeVisible();
  expect(world.posts('order')).toHaveLength(3);
  expect(world.orders('open')).toHaveLength(2);
  await desk.inDialog('Done').click();
  await expect(desk.button('Open Orders (2)')).toBeVisible();
});

test('an order whose answer was lost is told apart from those never sent', async ({
  desk,
  page,
  world,
}) => {
  await fill(desk, '90000', '95000');
  world.fail({ match: { action: { orders: [{ p: '91250' }] } }, ...LOST });
  const silence = world.fail({ match: 'orderStatus', times: 0, ...LOST });
  await desk.button('Preview Buy').click();
  await desk.inDialog('Confirm').click();
  await expect(
    page.getByText(/^3 placed · order 4 may have gone through · 1 not sent\./),
  ).toBeVisible({ timeout: 40_000 });
  expect(world.posts('order')).toHaveLength(4);
  await desk.inDialog('Done').click();
  world.end(silence);
  await desk.button(/ Check$/).click();
  await desk.hears('Your earlier order is open.');
  await expect(desk.box('Lower (USDC)')).toHaveValue('');
});

test('a long ladder leaves most of what the venue allows in a minute to the rest of the app', async ({
  desk,
  page,
  world,
}) => {
  await fill(desk, '80000', '95000', '20', '0.1');
  await desk.button('Preview Buy').click();
  const isRead = ({ method }: { method: string }) => method === 'GET';
  const before = world.requests('/info').length;
  const listsBefore = world.requests('/v1/orders').filter(isRead).length;
  await desk.inDialog('Confirm').click();
  await expect(page.getByText(/^Placing order \d+ of 20…/)).toBeVisible();
  await page.keyboard.press('Escape');
  // One after the other: it is watched that they go on, not how long all of them take.
  for (const placed of [5, 10, 15, 20]) {
    await expect.poll(() => world.orders('open').length).toBeGreaterThanOrEqual(placed);
  }
  await desk.hears(/^Scaled order placed: Buy 0\.1 BTC in 20 orders/);
  expect(world.orders('open')).toHaveLength(20);
  const weight = world
    .requests('/info')
    .slice(before)
    .reduce((sum, { body }) => sum + venueInfoWeight(body as InfoRequest, Date.now()), 0);
  expect(weight).toBeLessThan(400);
  expect(world.requests('/v1/orders').filter(isRead).length - listsBefore).toBeLessThan(10);
});

test('a ladder on a builder dex moves its margin once, and then places every order', async ({
  desk,
  page,
  world,
}) => {
  await page.goto('/qfutures?symbol=xyz:TSLA');
  await fill(desk, world.away(-10, 'xyz:TSLA'), world.away(-5, 'xyz:TSLA'), '5', '3');
  await desk.button('Preview Buy').click();
  await desk.inDialog('Confirm').click();
  await desk.hears(/^Scaled order placed: Buy 3 TSLA in 5 orders/);
  expect(world.orders('open')).toHaveLength(5);
  expect(world.posts('sendAsset')).toHaveLength(1);
});

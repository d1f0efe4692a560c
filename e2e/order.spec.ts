import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { Fault } from '../sandbox/server/faults';
import { expect, test, type Desk } from './bindings/fixtures';

/**
 * An order meets everything that a network does to its answer. `npm run try-order` prints what
 * the user reads in each case.
 */

let lastCloid = 0;

const limitBuy = (terms: Partial<SignedOrderParams> = {}): SignedOrderParams => ({
  symbol: 'BTC',
  side: 'long',
  price: '90000',
  size: '0.001',
  reduceOnly: false,
  tif: 'Gtc',
  clientOrderId: `0x${String(++lastCloid).padStart(32, '0')}`,
  collateral: '9.00',
  leverage: '10',
  reviewedEntryPrice: '97000',
  quoteAgeMs: 0,
  ...terms,
});

async function submit({ page }: Desk, order = limitBuy()) {
  const told = await page.evaluate(async (params) => {
    const start = performance.now();
    const { outcome, ...failure } = await window.bindings!.submit(params);
    return { outcome, ...failure, seconds: (performance.now() - start) / 1000 };
  }, order);
  note(`${told.seconds.toFixed(1)} s: ${told.says ?? JSON.stringify(told.outcome)}`);
  return told;
}

const note = (description: string) => test.info().annotations.push({ type: 'order', description });

/** What the device still remembers of orders. */
const recordsLeft = ({ page }: Desk) =>
  page.evaluate(() =>
    Object.keys(localStorage).filter((key) => /^vorlo\.(pendingIntent|orderRecord)/.test(key)),
  );

test.afterEach(({ world }) => {
  note(`posts: ${world.posts().length}, orders at the venue: ${world.orders().length}`);
});

const RESTING = { outcome: { status: 'resting' } };
const MAY_BE_LIVE =
  'This order may have gone through. Check Positions and Open Orders before trying again.';
const EARLIER_MAY_BE_LIVE =
  'An earlier order may have gone through, so this one was not sent. Check Positions and Open Orders before trying again.';

test('a limit order is listed before the backend knows it, and booked once', async ({
  desk,
  world,
}) => {
  world.fail({ on: 'effect', match: 'booking', reply: 'drop' });
  expect(await submit(desk)).toMatchObject(RESTING);
  const [order] = world.orders();
  await expect.poll(() => desk.listed('venueOrderId')).toEqual([String(order!.oid)]);
  await expect.poll(() => world.requests('/v1/orders/record-signed')).toHaveLength(1);
});

test('a conditional order is armed', async ({ desk, world }) => {
  const trigger = { isMarket: true, triggerPx: '120000', tpsl: 'sl' as const };
  const told = await submit(desk, limitBuy({ tif: undefined, price: '126000', trigger }));
  expect(told).toMatchObject({ outcome: { status: 'resting', armed: true } });
  expect(world.orders()).toMatchObject([{ triggerPx: '120000', status: 'open' }]);
});

for (const [answer, fault] of Object.entries<Partial<Fault>>({
  'is swallowed after the order was carried out': { reply: 'close' },
  'is swallowed before': { execute: false, reply: 'close' },
  'is a 502 without a body, after': { reply: { status: 502 } },
  'is a 502 without a body, before': { execute: false, reply: { status: 502 } },
  'comes 20 seconds late': { delayMs: 20_000 },
})) {
  test(`the answer ${answer}: one order`, async ({ desk, world }) => {
    if (fault.delayMs) {
      await desk.page.clock.install();
      await desk.restart();
    }
    world.fail({ match: 'order', ...fault });
    const told = submit(desk);
    if (fault.delayMs) {
      await expect.poll(() => world.posts()).toHaveLength(1);
      await desk.page.clock.fastForward(15_000);
    }
    expect(await told).toMatchObject(RESTING);
    expect(world.orders()).toHaveLength(1);
    expect(world.posts().length).toBeLessThanOrEqual(2);
    expect(new Set(world.posts().map((post) => JSON.stringify(post))).size).toBe(1);
  });
}

test('an order that nobody can tell of holds the next one back', async ({ desk, world }) => {
  world.fail({ match: 'order', reply: { status: 502 } });
  const silence = world.fail({
    match: 'orderStatus',
    execute: false,
    reply: { status: 429 },
    times: 0,
  });
  expect(await submit(desk)).toMatchObject({ says: MAY_BE_LIVE });
  expect(await submit(desk)).toMatchObject({ says: EARLIER_MAY_BE_LIVE });
  world.end(silence);
  expect(await submit(desk)).toMatchObject({
    says: 'Your earlier order is open. No new order was placed — check Open Orders before ordering again.',
  });
  expect(world.posts()).toHaveLength(1);
  expect(await submit(desk)).toMatchObject(RESTING);
  expect(world.orders()).toHaveLength(2);
});

test('an order without a network is not sent later by itself', async ({ desk, world }) => {
  await desk.page.clock.install();
  await desk.restart();
  expect(await submit(desk)).toMatchObject(RESTING);
  await desk.page.context().setOffline(true);
  expect(await submit(desk)).toHaveProperty('failure');
  const reads = world.requests('/v1/positions').length;
  await desk.page.context().setOffline(false);
  // Back in the network the lists are read again: by then a held order would be out too.
  await desk.page.clock.fastForward(10_000);
  await expect.poll(() => world.requests('/v1/positions').length).toBeGreaterThan(reads);
  expect(world.posts()).toHaveLength(1);
});

test('after a reload an order is settled and booked in the background', async ({ desk, world }) => {
  world.fail({ match: 'order', reply: 'hang' });
  void submit(desk).catch(() => {}); // ends with its page
  await expect.poll(() => world.posts()).toHaveLength(1);
  await desk.restart();
  await expect.poll(() => world.requests('/v1/orders/record-signed')).toHaveLength(1);
  await expect.poll(() => desk.page.evaluate(() => window.bindings!.isPending)).toBe(false);
  expect(await recordsLeft(desk)).toEqual([]);
  expect(world.posts()).toHaveLength(1);
});

test('an order that never arrived stays open until it cannot arrive any more', async ({
  desk,
  sandbox,
  world,
}) => {
  world.fail({ match: 'order', execute: false, reply: { status: 502 } });
  const refusal = { status: 'err', response: 'Too many cumulative requests sent.' };
  const refusing = world.fail({
    match: 'order',
    execute: false,
    reply: { body: refusal },
    times: 0,
  });
  expect(await submit(desk)).toMatchObject({ says: MAY_BE_LIVE });
  // Its bytes are good for 90 seconds, clocks may differ by 10, and the venue's records lag by 30.
  for (const seconds of [95, 105]) {
    sandbox.world.clockOffsetMs = seconds * 1000;
    expect(await submit(desk)).toMatchObject({ says: EARLIER_MAY_BE_LIVE });
  }
  sandbox.world.clockOffsetMs = 140_000;
  expect(await submit(desk)).toMatchObject({
    says: expect.stringMatching(/^Your earlier order was not executed \(.+\) — tap again/),
  });
  world.end(refusing);
  expect(await submit(desk)).toMatchObject(RESTING);
  expect(world.orders()).toHaveLength(1);
});

for (const when of ['at once', 'by the next order']) {
  test(`a market order that was filled in part is told ${when}`, async ({ desk, world }) => {
    world.setAccount({ perp: { '': '100000' } });
    world.setMarket('SOL', { mid: '100', depth: 0.01 });
    const order = limitBuy({ symbol: 'SOL', tif: undefined, price: '100.5', size: '300' });
    world.fail({ match: 'order', reply: { status: 502 } });
    const silence = { match: 'orderStatus', execute: false, reply: { status: 429 } };
    if (when !== 'at once') {
      world.fail(silence);
      expect(await submit(desk, order)).toMatchObject({ says: MAY_BE_LIVE });
    }
    expect(await submit(desk, order)).toMatchObject({
      says: expect.stringMatching(/^Partly filled: [\d.]+ of 300. The rest did not fill/),
    });
    expect(world.orders()).toHaveLength(1);
  });
}

test('a refused order leaves nothing behind', async ({ desk, world }) => {
  expect(await submit(desk, limitBuy({ size: '0.0001' }))).toMatchObject({
    failure: 'VenueOrderRejectedError',
    says: 'Below the minimum order value. Increase the size.',
  });
  expect(await recordsLeft(desk)).toEqual([]);
  expect(await submit(desk)).toMatchObject(RESTING);
});

test('a key that the venue has forgotten costs one approval and no order', async ({
  desk,
  world,
}) => {
  expect(await submit(desk)).toMatchObject(RESTING);
  world.setAccount({ dropAgents: true });
  expect(await submit(desk)).toMatchObject(RESTING);
  expect(world.requests('/v1/hyperliquid/approve-agent/submit')).toHaveLength(2);
  expect(world.posts()).toHaveLength(3);
  expect(world.orders()).toHaveLength(2);
});

test('without the backend an order goes out, and is booked after the next start', async ({
  desk,
  world,
}) => {
  expect(await submit(desk)).toMatchObject(RESTING);
  await expect.poll(() => world.requests('/v1/orders/record-signed')).toHaveLength(1);
  const down = world.fail({
    on: 'backend',
    execute: false,
    reply: 'close',
    times: 0,
  });
  expect(await submit(desk)).toMatchObject(RESTING);
  const orders = world.orders();
  expect(orders).toHaveLength(2);
  await desk.page.goto('about:blank'); // or this run of the app might still book it
  world.end(down);
  await desk.restart();
  const booked = () =>
    world
      .requests('/v1/orders/record-signed')
      .filter(({ status }) => status === 200)
      .map(({ body }) => (body as { venueOrderId: number }).venueOrderId);
  await expect.poll(booked).toEqual([orders[1]!.oid, orders[0]!.oid]);
  expect(await recordsLeft(desk)).toEqual([]);
});

test('a second tap is refused while the first order is on its way', async ({ desk, world }) => {
  const orders = [limitBuy(), limitBuy()];
  const [first, second] = await desk.page.evaluate(
    (taps) => Promise.all(taps.map((order) => window.bindings!.submit(order))),
    orders,
  );
  note(second!.says!);
  expect(first).toMatchObject(RESTING);
  expect(second!.says).toBe(
    'Another order is still being submitted — wait a moment and try again.',
  );
  expect(world.posts()).toHaveLength(1);
});

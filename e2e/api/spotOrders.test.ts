import { beforeEach, expect, test, vi } from 'vitest';
import type { SpotOrderRequest } from '@/execution/spot/submitSignedSpotOrder';
import { openExitDesk, type ExitDesk } from './exitDesk';

let desk: ExitDesk;
let user: Awaited<ReturnType<ExitDesk['signIn']>>;

beforeEach(async () => {
  desk = await openExitDesk();
  user = await desk.signIn();
  user.setAccount({ spot: { USDC: '1000', HYPE: '100' } });
});

const HYPE = 107;

const submit = (terms: Partial<SpotOrderRequest> = {}) => {
  const order = { pairIndex: HYPE, side: 'buy', price: '20', size: '1', tif: 'Alo' } as const;
  return desk.app.submitSignedSpotOrder({ ...order, ...terms }, user.session, desk.road);
};

const cancelAll = () => desk.app.cancelSpotOrders({ scope: 'all' }, user.session, desk.road);

const listed = () => desk.app.queryClient.getQueryData(desk.app.queryKeys.spotOrders);

test('a limit order rests, is listed and booked, and is cancelled', async () => {
  const { status, venueOrderId: oid } = await submit({ price: '20.50', size: '2.0' });
  expect(status).toBe('resting');
  expect(listed()).toMatchObject([{ oid, price: '20.5', size: '2', optimistic: true }]);
  await expect
    .poll(() => desk.requestsTo('/v1/spot/orders/record-signed'))
    .toMatchObject([{ status: 200 }]);
  user.setAccount({ perp: { '': '1000' } });
  const btc = { a: 0, b: true, p: '50000', s: '0.01', r: false } as const;
  await user.trader.order([{ ...btc, t: { limit: { tif: 'Gtc' } } }]);

  expect(await cancelAll()).toEqual({
    cancelled: 1,
    failed: 0,
    attempted: 1,
    cancelledOids: [oid],
  });
  expect(user.openOrders()).toHaveLength(1);
  expect(listed()).toEqual([]);
  expect(await cancelAll()).toMatchObject({ attempted: 0 });
});

test('between the tap and the order itself nothing is asked', async () => {
  await submit(); // the pairs are known from now on, as at an open terminal
  const { log } = desk.world;
  const before = log.since(0).length;
  await submit();
  const paths = log
    .since(0)
    .slice(before)
    .map(({ path }) => path)
    .filter((path) => path !== '/v1/spot/orders/record-signed'); // books the first order
  expect(paths[0]).toBe('/exchange');
});

test('an order is cancelled although the list of pairs is old and cannot be read anew', async () => {
  await submit();
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 300_000 });
  desk.spoil({ match: 'spotMeta', execute: false, reply: { status: 500 } });
  expect(await cancelAll().finally(() => vi.useRealTimers())).toMatchObject({ cancelled: 1 });
});

test('nothing is sent, nor told in the words of the network, when the pair cannot be read', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 600_000 });
  desk.spoil({ match: 'spotMeta', execute: false, reply: { status: 429 } });
  await expect(submit().finally(() => vi.useRealTimers())).rejects.toThrow('nothing was sent');
  expect(desk.posts()).toEqual([]);
});

test('a sale is filled, and names the builder only when its fee is approved', async () => {
  const { builder: orderBuilder } = desk.world.options;
  const sell = { side: 'sell', price: '20', tif: 'Ioc' } as const;
  for (const status of ['required', 'approved']) {
    desk.app.queryClient.setQueryData(desk.app.queryKeys.builderFee, { status, orderBuilder });
    expect(await submit(sell)).toMatchObject({ status: 'filled', totalSz: '1' });
  }
  const withBuilder = { action: { builder: { b: orderBuilder.address } } };
  expect(desk.posts()).toMatchObject([{}, withBuilder]);
  expect(desk.posts()[0]).not.toMatchObject(withBuilder);
});

test.each<[string, Partial<SpotOrderRequest>, string]>([
  ['off the tick', { price: '20.00001' }, "The price is not on this pair's tick"],
  ['for an unknown pair', { pairIndex: 5 }, "Spot pair 5 is not in the app's spot metadata"],
])('an order %s is refused without a request', async (_, terms, message) => {
  await expect(submit(terms)).rejects.toThrow(message);
  expect(desk.posts()).toEqual([]);
});

test('a lost order is found again by the next one', async () => {
  desk.spoil({ match: 'order', reply: 'close' });
  const silence = desk.spoil({ match: 'orderStatus', reply: { status: 502 }, times: 0 });
  await expect(submit()).rejects.toMatchObject({ name: 'OrderUnverifiedError' });
  desk.world.faults.end(silence);
  await expect(submit()).rejects.toThrow(
    'Your earlier Spot order is resting at the venue — nothing new was placed. Check Open Orders, then tap again if you want another order.',
  );
  expect(user.openOrders()).toHaveLength(1);
  expect(listed()).toHaveLength(1);
});

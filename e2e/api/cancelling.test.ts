import type { OrderLeg } from '@contract/venue';
import { beforeEach, describe, expect, test } from 'vitest';
import type { CancelChoice } from '@/execution/cancelling/cancelAll';
import type { MarketList } from '@/signing/markets/marketList';
import type { Fault } from '../../sandbox/server/faults';
import { openExitDesk, type ExitDesk } from './exitDesk';

let desk: ExitDesk;
let user: Awaited<ReturnType<ExitDesk['signIn']>>;

beforeEach(async () => {
  desk = await openExitDesk();
  user = await desk.signIn();
  user.setAccount({ perp: { '': '50000', xyz: '50000' } });
  user.setAccount({ position: { coin: 'BTC', szi: '0.1', entryPx: '96000', leverage: 5 } });
});

const BTC = 0;
const ETH = 1;
const TSLA = 110_000;

/** Places it past the app; answers the order's id. */
async function place(leg: Partial<OrderLeg>, grouping?: 'positionTpsl'): Promise<string> {
  const limit = { a: BTC, b: true, p: '50000', s: '0.01', r: false, t: { limit: { tif: 'Gtc' } } };
  await user.trader.order([{ ...limit, ...leg } as OrderLeg], grouping);
  return String(Math.max(...user.openOrders()));
}

const placeStop = (tpsl: 'tp' | 'sl', triggerPx: string) => {
  const t = { trigger: { isMarket: true, triggerPx, tpsl } };
  return place({ b: false, p: triggerPx, s: '0.1', r: true, t }, 'positionTpsl');
};

const cancel = (venueOrderId: string, symbol = 'BTC') =>
  desk.app.cancelOrder({ symbol, venueOrderId }, user.session, desk.road);
const cancelAll = (choice: CancelChoice) =>
  desk.app.cancelAll(choice, user.session, { road: desk.road });

const open = () => user.openOrders().map(String);

test('a cancelled order leaves the lists before its cancel is over, whatever the backend says', async () => {
  const c = `0x${'ab'.repeat(16)}`;
  const oid = await place({ c });
  const order = { symbol: 'BTC', venueOrderId: Number(oid), clientOrderId: c };
  await user.trader.ask('post', '/v1/orders/record-venue', order);
  const rows = await user.trader.ask('get', '/v1/orders');
  expect(rows).toMatchObject([{ venueOrderId: oid }]);
  desk.app.queryClient.setQueryData(desk.app.queryKeys.orders, rows);

  expect(await cancel(oid)).toEqual({ status: 'cancelled', venueOrderId: Number(oid) });
  expect(desk.app.tombstonedOids()).toEqual(new Set([oid]));
  expect(open()).toEqual([]);
  expect(desk.app.queryClient.getQueryData(desk.app.queryKeys.orders)).toEqual([]);
  expect(desk.app.mergeOrdersWithOverlay(rows, user.trader.address)).toEqual([]);
  await expect
    .poll(() => desk.requestsTo('/v1/orders/record-cancel'))
    .toMatchObject([{ body: { symbol: 'BTC', venueOrderId: Number(oid) } }]);
});

test('an order that had ended is no failure of its cancel, a refusal is', async () => {
  const oid = await place({});
  await cancel(oid);
  expect(await cancel(oid)).toMatchObject({ status: 'already_terminal' });
  const statuses = [{ error: 'Cannot cancel now' }];
  const body = { status: 'ok', response: { type: 'cancel', data: { statuses } } };
  desk.spoil({ match: 'cancel', execute: false, reply: { body } });
  await expect(cancel(oid)).rejects.toThrow('Cannot cancel now');
  await expect(cancel('')).rejects.toThrow(
    "This order has no venue id yet — it can't be cancelled.",
  );
});

test.each<[string, Fault['reply']]>([
  ['has no answer', 'close'],
  // A browser has sent it once more by itself.
  [
    'is answered as a repetition',
    { body: { status: 'err', response: 'Invalid nonce: duplicate nonce 5' } },
  ],
])('a cancel that %s may have been carried out', async (_, reply) => {
  const oid = await place({});
  desk.spoil({ match: 'cancel', reply });
  await expect(cancel(oid)).rejects.toMatchObject({ name: 'VenueTimeoutError' });
  expect(open()).toEqual([]);
});

test('orders are cancelled while the backend never answers, from a start without it', async () => {
  const oids = [await place({}), await place({})];
  await user.session.ensureAgent(() => {});
  desk.app.queryClient.clear();
  desk.spoil({ on: 'backend', execute: false, reply: 'hang', times: 0 });
  expect(await cancel(oids[0]!)).toMatchObject({ status: 'cancelled' });
  expect(await cancelAll({ scope: { kind: 'basic' } })).toMatchObject({ cancelled: 1 });
  expect(open()).toEqual([]);
});

describe('of all that is open', () => {
  let btc: string;
  let eth: string;
  let tsla: string;
  let stop: string;
  beforeEach(async () => {
    btc = await place({});
    eth = await place({ a: ETH, p: '1000', s: '0.5' });
    tsla = await place({ a: TSLA, p: '200', s: '1' });
    stop = await placeStop('sl', '60000');
  });

  test('only the basic orders of one market are cancelled', async () => {
    const outcome = await cancelAll({ scope: { kind: 'basic', symbol: 'BTC' } });
    expect(outcome).toMatchObject({ cancelled: 1, failed: 0, attempted: 1, cancelledOids: [btc] });
    expect(outcome.snapshot).toHaveLength(4);
    expect(open()).toEqual([eth, tsla, stop]);
  });

  test.each([
    ['trigger', () => [btc, eth, tsla]],
    ['protective', () => [btc, eth, tsla]],
    ['opening', () => [stop]],
    ['basic', () => [stop]],
  ] as const)('all %s orders are cancelled', async (kind, rest) => {
    await cancelAll({ scope: { kind } });
    expect(open()).toEqual(rest());
  });

  test.each<[string, () => void]>([
    [
      'a dex that cannot be read',
      () => {
        const match = { type: 'frontendOpenOrders', dex: 'xyz' };
        desk.spoil({ match, execute: false, reply: { status: 500 }, times: 0 });
      },
    ],
    ['no list of markets', () => desk.forgetMarkets()],
  ])('nothing is cancelled with %s', async (_, spoil) => {
    spoil();
    await expect(cancelAll({ scope: { kind: 'basic' } })).rejects.toThrow(
      "Couldn't read your open orders from the venue just now — nothing was cancelled. Please try again in a moment.",
    );
    expect(open()).toHaveLength(4);
  });

  test('only those of a market that nobody can sign for stay', async () => {
    const { queryClient, queryKeys } = desk.app;
    queryClient.setQueryData<MarketList>(queryKeys.hlMarkets, (list) => {
      return list && { ...list, assets: list.assets.filter(({ symbol }) => symbol !== 'ETH') };
    });
    const outcome = await cancelAll({ scope: { kind: 'basic' } });
    expect(outcome).toMatchObject({ cancelledOids: [btc, tsla], failed: 1, attempted: 3 });
    expect(open()).toEqual([eth, stop]);
    await expect(cancelAll({ scope: { kind: 'basic' } })).rejects.toThrow(
      'Market metadata not loaded for ETH.',
    );
  });

  test('those of an earlier snapshot are cancelled where the user has no position', async () => {
    const { snapshot = [] } = await cancelAll({ scope: { kind: 'basic', symbol: 'SOL' } });
    const match = { type: 'clearinghouseState', dex: 'xyz' };
    desk.spoil({ match, execute: false, reply: { status: 500 } });
    await cancel(stop);
    expect(await cancelAll({ snapshot, flatOnly: true })).toMatchObject({
      cancelledOids: [eth],
      droppedOids: [stop],
      openCoins: ['BTC'],
      unverifiedCoins: ['xyz:TSLA'],
      unverifiedLanes: ['xyz'],
    });
    expect(await cancelAll({ snapshot })).toMatchObject({ cancelledOids: [btc, tsla] });
  });
});

test('an order that is filled before it can be cancelled is not told as still open', async () => {
  const oids = [await place({ p: '90000' }), await place({})];
  const post: typeof desk.road.post = (...request) => {
    desk.setMarket('BTC', { mid: '89000' });
    return desk.road.post(...request);
  };
  const scope = { kind: 'basic' } as const;
  const outcome = await desk.app.cancelAll({ scope }, user.session, {
    road: { ...desk.road, post },
  });
  expect(outcome).toMatchObject({ cancelledOids: [oids[1]], failed: 0, attempted: 2 });
});

test('a take profit stays while there is another that the user did not see', async () => {
  const takeProfit = await placeStop('tp', '150000');
  await placeStop('sl', '60000');
  const removed = { oids: [{ symbol: 'BTC', venueOrderId: takeProfit }] };
  const other = await placeStop('tp', '160000');
  await expect(cancelAll(removed)).rejects.toThrow(
    "This market's stops changed at the venue — nothing was changed. Reopen TP/SL to review them and try again.",
  );
  expect(open()).toHaveLength(3);
  await cancel(other);
  expect(await cancelAll(removed)).toMatchObject({ cancelledOids: [takeProfit] });
});

test('nothing is cancelled for whoever signed in meanwhile', async () => {
  await place({});
  await user.session.ensureAgent(() => {});
  const cancelling = cancelAll({ scope: { kind: 'basic' } });
  user.signOut();
  await expect(cancelling).rejects.toMatchObject({ name: 'IntentSessionChangedError' });
  expect(open()).toHaveLength(1);
});

import type { OrderAction } from '@contract/venue';
import { beforeEach, describe, expect, test } from 'vitest';
import type { MarketList } from '@/signing/markets/marketList';
import { openExitDesk, type ExitDesk } from './exitDesk';

let desk: ExitDesk;
let user: Awaited<ReturnType<ExitDesk['signIn']>>;

beforeEach(async () => {
  desk = await openExitDesk();
  user = await desk.signIn();
  user.setAccount({ perp: { '': '50000', xyz: '50000' } });
});

const closeBtc = (closeSize = '0.05', road = desk.road) => {
  const params = {
    symbol: 'BTC',
    side: 'long',
    reviewedExitPrice: '97000',
    quoteAgeMs: 0,
  } as const;
  return desk.app.submitSignedClose({ ...params, closeSize }, user.session, road);
};

const orders = () => desk.posts('order').map(({ action }) => action as OrderAction);

/** The user believes that the fee is approved; the venue knows better, and the backend is silent. */
const takeBackFee = () => {
  const { queryClient, queryKeys } = desk.app;
  const { builder: orderBuilder } = desk.world.options;
  queryClient.setQueryData(queryKeys.builderFee, { status: 'approved', orderBuilder });
  user.setAccount({ dropBuilderFees: true });
  desk.spoil({ on: 'backend', execute: false, reply: 'hang', times: 0 });
};

const EARLIER_FILLED =
  'Your earlier close was already executed at the venue — nothing new was placed. Check Positions, then tap again if you still want to close more.';

describe('half of a long', () => {
  beforeEach(() => user.hold('BTC', '0.1', { entryPx: '96000' }));

  test('is closed by one order, with what it brought', async () => {
    const never = new Promise<void>(() => {});
    const outcome = await closeBtc('0.05', { ...desk.road, wait: () => never });
    expect(outcome).toMatchObject({
      status: 'filled',
      totalSz: '0.05',
      remainingSize: '0.05',
      positionStatus: 'open',
    });
    expect(Number(outcome.realizedPnl)).toBeGreaterThan(0);
    expect(orders()).toMatchObject([{ orders: [{ b: false, r: true, s: '0.05', p: '92150' }] }]);
    expect(await user.positions()).toEqual({ BTC: 0.05 });
  });

  test('is closed once when the answer is lost', async () => {
    desk.spoil({ match: 'order', reply: 'close' });
    expect(await closeBtc()).toMatchObject({ status: 'filled', totalSz: '0.05' });
    expect(await user.positions()).toEqual({ BTC: 0.05 });
  });

  test('is closed once when nobody can tell what became of it', async () => {
    desk.spoil({ match: 'order', reply: 'close' });
    const silence = desk.spoil({ match: 'orderStatus', reply: { status: 502 }, times: 0 });
    await expect(closeBtc()).rejects.toMatchObject({ name: 'OrderUnverifiedError' });
    await expect(closeBtc()).rejects.toMatchObject({ name: 'OrderUnverifiedError' });
    desk.world.faults.end(silence);
    await expect(closeBtc()).rejects.toThrow(EARLIER_FILLED);
    expect(await user.positions()).toEqual({ BTC: 0.05 });
    expect(await closeBtc()).toMatchObject({ status: 'filled' });
    expect(await user.positions()).toEqual({});
  });

  test('is closed while the backend never answers, from a start without it', async () => {
    await user.session.ensureAgent(() => {});
    desk.app.queryClient.clear();
    desk.spoil({ on: 'backend', execute: false, reply: 'hang', times: 0 });
    expect(await closeBtc()).toMatchObject({ status: 'filled', totalSz: '0.05' });
    expect(await user.positions()).toEqual({ BTC: 0.05 });
  });

  test('is closed with a new key when the venue has forgotten the old one', async () => {
    await user.session.ensureAgent(() => {});
    user.setAccount({ dropAgents: true });
    expect(await closeBtc()).toMatchObject({ status: 'filled' });
    const approvals = desk.requestsTo('/v1/hyperliquid/approve-agent/submit');
    expect(approvals).toHaveLength(3); // the first is the trader's own
    expect(orders()).toHaveLength(2);
    expect(await user.positions()).toEqual({ BTC: 0.05 });
  });

  test('is not closed while no key can be approved, and its user knows', async () => {
    desk.spoil({ on: 'backend', reply: 'close', times: 0 });
    await expect(closeBtc()).rejects.toThrow('nothing was traded');
    expect(orders()).toEqual([]);
  });

  test('and another position are closed with one new key for a forgotten one', async () => {
    user.hold('ETH', '1', { entryPx: '3000' });
    await user.session.ensureAgent(() => {});
    user.setAccount({ dropAgents: true });
    const eth = {
      symbol: 'ETH',
      side: 'long',
      closeSize: '1',
      reviewedExitPrice: '3500',
      quoteAgeMs: 0,
    } as const;
    const approvals = () => desk.requestsTo('/v1/hyperliquid/approve-agent/submit').length;
    const before = approvals();
    await Promise.all([closeBtc('0.1'), desk.app.submitSignedClose(eth, user.session, desk.road)]);
    expect(await user.positions()).toEqual({});
    expect(approvals()).toBe(before + 1);
  });

  test.each([
    ['approved', 1],
    ['required', 0],
  ])('names the builder of a fee that is %s', async (status, count) => {
    const { builderFee } = desk.app.queryKeys;
    const { builder: orderBuilder } = desk.world.options;
    desk.app.queryClient.setQueryData(builderFee, { status, orderBuilder }, { updatedAt: 1 });
    desk.spoil({ on: 'backend', match: '/v1/hyperliquid/builder-fee', reply: 'hang' });
    await closeBtc();
    expect(orders().filter(({ builder }) => builder)).toHaveLength(count);
  });

  test('is closed by the first tap after the fee was taken back, under an id of its own', async () => {
    await user.session.ensureAgent(() => {});
    takeBackFee();
    expect(await closeBtc()).toMatchObject({ status: 'filled' });
    expect(await closeBtc()).toMatchObject({ status: 'filled' });
    expect(orders().map(({ builder }) => builder !== undefined)).toEqual([true, false, false]);
    const ids = orders().map(({ orders: [leg] }) => leg!.c);
    expect(new Set(ids).size).toBe(3);
    expect(await user.positions()).toEqual({});
  });

  test('is not closed again when the answer to the try without the fee is lost', async () => {
    await user.session.ensureAgent(() => {});
    takeBackFee();
    const post: typeof desk.road.post = async (action, ...signed) => {
      const answer = await desk.road.post(action, ...signed);
      if (!action.builder) throw new desk.app.VenueTimeoutError();
      return answer;
    };
    expect(await closeBtc('0.05', { ...desk.road, post })).toMatchObject({ status: 'filled' });
    expect(await user.positions()).toEqual({ BTC: 0.05 });
  });

  test.each([-5, 77])(
    'is closed with %i size decimals in the list of markets',
    async (decimals) => {
      const { fetchHyperliquidMarkets, queryClient, queryKeys } = desk.app;
      const { env, assets } = await fetchHyperliquidMarkets();
      const body = { env, assets: assets.map((market) => ({ ...market, szDecimals: decimals })) };
      desk.spoil({ on: 'backend', match: '/v1/hyperliquid/markets', reply: { body } });
      queryClient.setQueryData(queryKeys.hlMarkets, await fetchHyperliquidMarkets());
      expect(await closeBtc()).toMatchObject({ status: 'filled', totalSz: '0.05' });
    },
  );

  test('that was stopped out a moment ago reads as closed', async () => {
    user.hold('BTC', '0');
    await expect(closeBtc()).rejects.toMatchObject({
      code: 'positionClosed',
      message: 'This position is already closed.',
    });
  });

  test('is no concern of whoever signs in before the order is sent', async () => {
    const signAction: typeof desk.road.signAction = async (...action) => {
      const signature = await desk.road.signAction(...action);
      user.signOut();
      return signature;
    };
    await expect(closeBtc('0.05', { ...desk.road, signAction })).rejects.toMatchObject({
      name: 'IntentSessionChangedError',
    });
    expect(orders()).toEqual([]);
  });

  test('is no concern of whoever signs in before the answer', async () => {
    const rows = [{ symbol: 'BTC', status: 'open', side: 'long', size: '1', entryPrice: '1' }];
    desk.app.queryClient.setQueryData(desk.app.queryKeys.positions, rows);
    const post: typeof desk.road.post = async (...request) => {
      const answer = await desk.road.post(...request);
      user.signOut();
      return answer;
    };
    expect(await closeBtc('0.05', { ...desk.road, post })).toMatchObject({ status: 'filled' });
    expect(desk.app.queryClient.getQueryData(desk.app.queryKeys.positions)).toBe(rows);
    expect([...desk.device.keys()]).toContain(
      `vorlo.pendingIntent.v1.${user.trader.address}.order.close:BTC`,
    );
  });
});

describe('all positions', () => {
  beforeEach(() => {
    user.hold('BTC', '0.1', { entryPx: '96000' });
    user.hold('ETH', '-2', { entryPx: '3400' });
    user.hold('xyz:TSLA', '30', { entryPx: '340' });
  });

  const closeAll = (symbol?: string) =>
    desk.app.closeAll({ scope: { symbol } }, user.session, desk.road);

  test('are closed as far as the books go', async () => {
    desk.setMarket('xyz:TSLA', { depth: 0.001 });
    const outcome = await closeAll();
    expect(outcome).toMatchObject({ closed: 2, partial: 1, failed: 0, attempted: 3 });
    expect(outcome.legs.map((leg) => leg.outcome)).toEqual(['closed', 'closed', 'partial']);
    const { 'xyz:TSLA': left, ...others } = await user.positions();
    expect(others).toEqual({});
    expect(Number(outcome.legs[2]!.filledSize)).toBeCloseTo(30 - left!);
    expect(orders()).toHaveLength(1);
  });

  test('are closed by the first tap after the fee was taken back', async () => {
    await user.session.ensureAgent(() => {});
    takeBackFee();
    expect(await closeAll()).toMatchObject({ closed: 3, failed: 0 });
    expect(await user.positions()).toEqual({});
  });

  test('count as closed where something else was quicker', async () => {
    const signAction: typeof desk.road.signAction = (...action) => {
      user.hold('ETH', '0');
      return desk.road.signAction(...action);
    };
    const road = { ...desk.road, signAction };
    const outcome = await desk.app.closeAll({ scope: {} }, user.session, road);
    expect(outcome).toMatchObject({ closed: 3, failed: 0 });
    expect(outcome).not.toHaveProperty('firstError');
  });

  test('of one market are closed alone', async () => {
    expect(await closeAll('ETH')).toMatchObject({ closed: 1, attempted: 1 });
    expect(await user.positions()).toEqual({ BTC: 0.1, 'xyz:TSLA': 30 });
    expect(await closeAll('ETH')).toMatchObject({ attempted: 0, legs: [] });
  });

  test('are closed from the list on the device', async () => {
    desk.app.queryClient.clear();
    desk.spoil({ on: 'backend', match: '/v1/hyperliquid/markets', reply: 'hang', times: 0 });
    expect(await closeAll()).toMatchObject({ closed: 3 });
  });

  test('are closed also where the backend leaves a gap in place of their market', async () => {
    const { assets: listed } = await desk.app.fetchHyperliquidMarketsNow(desk.app.queryClient);
    const assets = listed.map((market) => (market.symbol === 'BTC' ? null : market));
    const reply = { patch: { assets } };
    desk.spoil({ on: 'backend', match: '/v1/hyperliquid/markets', reply });
    desk.app.queryClient.clear();
    await desk.app.fetchHyperliquidMarketsNow(desk.app.queryClient);
    expect(await closeAll()).toMatchObject({ closed: 3, failed: 0 });
  });

  test('go at the first tap though the venue fails now and then', async () => {
    desk.spoil({ match: 'clearinghouseState', execute: false, reply: { status: 502 }, times: 2 });
    expect(await closeAll()).toMatchObject({ closed: 3, failed: 0 });
  });

  const READ_FAILED =
    "Couldn't read your positions from the venue just now — nothing was closed. Please try again in a moment.";

  test.each<[string, () => void, string]>([
    [
      'a dex that cannot be read',
      () =>
        desk.spoil({
          match: { type: 'clearinghouseState', dex: 'xyz' },
          reply: { status: 500 },
          times: 0,
        }),
      READ_FAILED,
    ],
    ['no list of markets', () => desk.forgetMarkets(), READ_FAILED],
  ])('stay open with %s', async (_, spoil, message) => {
    spoil();
    await expect(closeAll()).rejects.toThrow(message);
    expect(orders()).toEqual([]);
  });

  test.each<[string, (markets: MarketList['assets']) => MarketList['assets'], string]>([
    [
      'is not known',
      (markets) => markets.filter(({ symbol }) => symbol !== 'ETH'),
      'Market metadata not loaded for ETH.',
    ],
    [
      'has another id',
      (markets) =>
        markets.map((market) => (market.symbol === 'ETH' ? { ...market, assetId: 99 } : market)),
      'Market list mismatch for ETH',
    ],
  ])('are closed but for the one whose market %s', async (_, change, message) => {
    await closeAll('ETH'); // pins its asset id
    user.hold('ETH', '-2', { entryPx: '3400' });
    changeMarkets(change);
    const outcome = await closeAll();
    expect(outcome).toMatchObject({ closed: 2, failed: 1, attempted: 3 });
    expect(outcome.legs.at(-1)).toMatchObject({ symbol: 'ETH', outcome: 'failed' });
    expect(await user.positions()).toEqual({ ETH: -2 });
    await expect(closeAll()).rejects.toThrow(message);
  });

  test('are closed once when the answer is lost, and the loss is told', async () => {
    desk.spoil({ match: 'order', reply: 'close' });
    await expect(closeAll()).rejects.toMatchObject({ name: 'VenueTimeoutError' });
    expect(orders()).toHaveLength(1);
    expect(await user.positions()).toEqual({});
    expect(await closeAll()).toMatchObject({ attempted: 0 });
  });
});

function changeMarkets(change: (markets: MarketList['assets']) => MarketList['assets']) {
  desk.app.queryClient.setQueryData<MarketList>(
    desk.app.queryKeys.hlMarkets,
    (list) => list && { ...list, assets: change(list.assets) },
  );
}

/*
 * Checks a running sandbox from outside, as an app would meet it: over HTTP, over web sockets and
 * through the control port. One sandbox serves the whole run; before each test it is started anew
 * and a fresh trader signs in, so the tests share a server but not an account's state. Time is
 * moved by hand through clock.now and wait, which lets a test step over a delay without sitting it
 * out. Most tests bring about a situation with a control call or a signed order, then compare what
 * the venue and the backend say of it.
 */
import type { SignedStops } from '@contract/backend';
import type { ExchangeRequest, OrderAction, OrderLeg, OrderLegStatus } from '@contract/venue';
import { once } from 'node:events';
import { connect } from 'node:net';
import { afterAll, beforeEach, describe, expect, test } from 'vitest';
import { WebSocket } from 'ws';
import type { Fault } from './server/faults';
import { startSandbox } from './start';
import { openTestSandbox } from './testSandbox';
import type { Trader } from './trader';

const { sandbox, clock, printed, control, openTrader, wait, startAnew } = await openTestSandbox();
let trader: Trader;

afterAll(() => sandbox.close());

// The order matters: a trader opened before startAnew would belong to the state that is thrown
// away. Helpers read the trader variable when they are called, so they get the one of the current
// test.
beforeEach(async () => {
  await startAnew();
  trader = await openTrader('ann@example.org');
  // The backend has read the venue up to the sign-in: what follows is news to it.
  clock.now += 1;
});

const order = (fault: Omit<Fault, 'on'>) => control('/control/fault', { on: 'venue', ...fault });

/**
 * As it stands this order fills at once and leaves a BTC position of 0.001. The changes are spread
 * last and replace whole fields: a new t takes the place of the old one and is not merged with it.
 */
const leg = (changes: Partial<OrderLeg> = {}): OrderLeg => ({
  a: 0,
  b: true,
  p: '98000',
  s: '0.001',
  r: false,
  t: { limit: { tif: 'Ioc' } },
  ...changes,
});
/**
 * Spread into leg, this gives an order that stays open, for the tests that need one to look up, to
 * cancel or to be hindered by.
 */
const resting = { t: { limit: { tif: 'Gtc' } }, p: '90000' } as const;
/**
 * The digit has to be a single hex character: 32 of them make the 16 bytes of a client order id.
 */
const cloid = (digit: string) => `0x${digit.repeat(32)}`;

/**
 * A status that is a bare word, such as waitingForTrigger, carries no id, and neither does an
 * error. Both throw with the status as text, so a failed test shows what the venue said.
 */
function oidOf(status: OrderLegStatus | undefined): number {
  if (typeof status !== 'object' || 'error' in status) throw new Error(JSON.stringify(status));
  return 'resting' in status ? status.resting.oid : status.filled.oid;
}

/**
 * Null means that the account holds nothing in this coin, which is how the tests ask whether an
 * order had no effect.
 */
async function positionIn(coin: string) {
  const { assetPositions } = await trader.read('clearinghouseState', { user: trader.address });
  return assetPositions.find(({ position }) => position.coin === coin)?.position ?? null;
}

/**
 * The tests pass a client order id here. It is known before the order is sent, so an order can be
 * looked up even when its answer was lost.
 */
const statusOf = (oid: string) => trader.read('orderStatus', { user: trader.address, oid });

describe('a signed action', () => {
  test('with one character changed belongs to a stranger', async () => {
    const request = trader.sign({ type: 'order', orders: [leg()], grouping: 'na' });
    // The change is made after signing, so the signature no longer fits the action and leads to
    // some other address. That is why the refusal speaks of an unknown user and not of a bad
    // signature.
    request.action.orders[0]!.s = '0.002';
    expect(await trader.post(request)).toEqual({
      status: 'err',
      response: expect.stringMatching(/^User or API Wallet 0x[0-9a-f]{40} does not exist/),
    });
    expect(await positionIn('BTC')).toBeNull();
  });

  test('is executed once, however often the same bytes arrive', async () => {
    const request = trader.sign({ type: 'order', orders: [leg()], grouping: 'na' });
    expect(await trader.post(request)).toMatchObject({ status: 'ok' });
    // The same object is posted again, nonce and signature included, and the used nonce is what
    // gives it away.
    expect(await trader.post(request)).toMatchObject({ status: 'err', response: /nonce/i });
    // A second execution would have made this 0.002.
    expect((await positionIn('BTC'))?.szi).toBe('0.001');
  });

  test('is refused once it has expired', async () => {
    const action = { type: 'order', orders: [leg()], grouping: 'na' } as const;
    // The expiry lies one millisecond before the sandbox's present, the nearest moment that is
    // already over.
    const request = trader.sign({ ...action, orders: [leg()] }, clock.now - 1);
    expect(await trader.post(request)).toMatchObject({ status: 'err' });
    expect(await positionIn('BTC')).toBeNull();
  });
});

test('a stop loss fires when the price is jumped through it, and the other leg goes', async () => {
  const trigger = (tpsl: 'tp' | 'sl', triggerPx: string, c: string) =>
    leg({ b: false, r: true, p: '80000', t: { trigger: { isMarket: true, triggerPx, tpsl } }, c });
  // Without a position to begin with, the null that is expected at the end would prove nothing.
  await trader.order([leg()]);
  const legs = [trigger('sl', '95000', cloid('a')), trigger('tp', '105000', cloid('b'))];
  expect(await trader.order(legs, 'positionTpsl')).toEqual([
    'waitingForTrigger',
    'waitingForTrigger',
  ]);

  // The price lands 1000 below the stop at 95000 without ever standing on it, so a stop that
  // waited for an exact match would stay silent.
  await control('/control/market', { coin: 'BTC', mid: '94000' });
  wait(500);

  expect(await positionIn('BTC')).toBeNull();
  expect(await statusOf(cloid('a'))).toMatchObject({ order: { status: 'filled' } });
  // The take profit at 105000 was never near its price. It ends because the stop loss closed the
  // position that both were guarding.
  expect(await statusOf(cloid('b'))).toMatchObject({ order: { status: 'siblingFilledCanceled' } });
});

describe('an answer that never came', () => {
  // The fixed client order id is what the tests ask for afterwards, since the connection closes
  // before any order id comes back.
  const post = () => {
    const orders = [leg({ ...resting, c: cloid('c') })];
    return trader.post(trader.sign({ type: 'order', orders, grouping: 'na' }));
  };

  test('after the order was executed: it exists', async () => {
    // Only the reply is spoiled here. The venue still executes the order, so the client sees a
    // failure although the order stands.
    await order({ match: 'order', reply: 'close' });
    await expect(post()).rejects.toThrow('fetch failed');
    expect(await statusOf(cloid('c'))).toMatchObject({
      status: 'order',
      order: { status: 'open' },
    });
  });

  test('before it was executed: it does not, and the same bytes are still good', async () => {
    // With execute set to false the action is dropped before it does anything, yet the client sees
    // the same broken connection as in the test above. Only a look at the order's status tells the
    // two apart.
    await order({ match: 'order', execute: false, reply: 'close' });
    await expect(post()).rejects.toThrow('fetch failed');
    expect(await statusOf(cloid('c'))).toEqual({ status: 'unknownOid' });
    // The fault was good for one request, so this one goes through.
    expect(await post()).toMatchObject({ status: 'ok' });
  });
});

test('a page of another origin reads the clock, which the control port moves', async () => {
  const offsetMs = 3_600_000;
  await control('/control/clock', { offsetMs });
  const { headers } = await fetch(`${sandbox.origin}/health`, {
    headers: { Origin: 'http://localhost:8081' },
  });
  expect(headers.get('Access-Control-Allow-Origin')).toBe('*');
  // A browser hides the Date header from a page of another origin unless it is named here.
  expect(headers.get('Access-Control-Expose-Headers')).toContain('Date');
  // The Date header knows whole seconds only, so the milliseconds are cut off before comparing:
  // 5999 becomes 5, and then 5000.
  const seconds = Math.floor((clock.now + offsetMs) / 1000);
  expect(Date.parse(headers.get('Date')!)).toBe(seconds * 1000);
});

describe('the backend', () => {
  /** What a client sends after the venue has acknowledged an order. */
  function record(signed: ExchangeRequest<OrderAction>, venueOrderId: number, by = trader) {
    // The signed request is spread in last and brings its action, nonce and signature. The client
    // order id has to be the one that place puts into the order, or the two would not belong
    // together.
    return by.ask('post', '/v1/orders/record-signed', {
      symbol: 'BTC',
      side: 'long',
      collateral: '10.00',
      leverage: '10',
      reduceOnly: false,
      reviewedEntryPrice: '97000',
      quoteAgeMs: 100,
      clientOrderId: cloid('d'),
      venueOrderId,
      ...signed,
    });
  }

  // Trades at the venue only and tells the backend nothing. What it returns is what record needs,
  // so a test decides for itself whether and when the backend hears of the order.
  async function place(changes: Partial<OrderLeg> = {}) {
    const orders = [leg({ c: cloid('d'), ...changes })];
    const signed = trader.sign<OrderAction>({ type: 'order', orders, grouping: 'na' });
    const answer = await trader.post(signed);
    // Besides stopping the test on a refusal, this narrows the answer to the kind that has
    // statuses.
    if (answer.status === 'err' || answer.response.type !== 'order') throw new Error('refused');
    return { signed, oid: oidOf(answer.response.data.statuses[0]) };
  }

  test('lists an order once it was booked, and by itself after ten seconds', async () => {
    const { signed, oid } = await place();
    // The venue has filled the order by now, but the backend has neither been told nor looked for
    // itself.
    expect(await trader.ask('get', '/v1/positions')).toEqual([]);
    expect(await record(signed, oid)).toMatchObject({ status: 'filled' });
    expect(await trader.ask('get', '/v1/positions')).toMatchObject([
      { symbol: 'BTC', side: 'long' },
    ]);
    expect(await trader.ask('get', '/v1/orders')).toMatchObject([{ venueOrderId: `${oid}` }]);

    clock.now += 1000;
    // This order is never recorded. It is missing from the list at first and has to turn up
    // through the passing of time alone.
    const later = await place(resting);
    expect(await trader.ask('get', '/v1/orders')).toHaveLength(1);
    clock.now += 10_000;
    expect(await trader.ask('get', '/v1/orders')).toContainEqual(
      expect.objectContaining({ venueOrderId: `${later.oid}`, state: 'resting' }),
    );
  });

  test('books nothing that was not signed for the account', async () => {
    const { signed, oid } = await place();
    // The signature was made over the old nonce, so raising it by one breaks the tie between the
    // two.
    await expect(record({ ...signed, nonce: signed.nonce + 1 }, oid)).rejects.toThrow('INVALID');
    const stranger = await openTrader('bob@example.org');
    // Here the bytes are untouched and the signature is good, but it is the first trader's and not
    // that of the one who sends it.
    await expect(record(signed, oid, stranger)).rejects.toThrow('NOT_FOUND');
    const own = { symbol: 'BTC', venueOrderId: oid, clientOrderId: cloid('d') };
    // Naming the order by its ids, without a signature, gets a stranger no further.
    await expect(stranger.ask('post', '/v1/orders/record-venue', own)).rejects.toThrow('NOT_FOUND');
  });

  test('a booking that comes late is pending until then', async () => {
    await control('/control/fault', { on: 'effect', match: 'booking', delayMs: 2000 });
    const { signed, oid } = await place(resting);
    expect(await record(signed, oid)).toEqual({ status: 'pending' });
    // Exactly the delay and not a millisecond more: a booking is due at 2000, not after it.
    // Sending the same record again is how a client asks how far it has come.
    clock.now += 2000;
    expect(await record(signed, oid)).toEqual({ status: 'resting' });
  });

  describe('stops', () => {
    // The raw fetch below sends the braces as they stand. That does no harm, because the router
    // turns {id} into a parameter that takes any text.
    const PATH = '/v1/positions/{id}/stops-signed';

    // Runs after the outer beforeEach, so the trader is already the new one. At leverage 20 the
    // margin is a twentieth of the entry, 97000 / 20 = 4850, and a fall to about 92150 would use
    // it up. A stop at 95000 therefore lies before liquidation and one at 50000 far beyond it.
    beforeEach(() =>
      control('/control/account', {
        email: trader.email,
        position: { coin: 'BTC', szi: '0.01', entryPx: '97000', leverage: 20, isolated: true },
      }),
    );

    // Builds the venue's legs and the backend's description of them in one pass, so that prices
    // and client order ids agree on both sides.
    function signed(prices: { stopLoss?: string; takeProfit?: string }): SignedStops {
      const orders: OrderLeg[] = [];
      const stops: Pick<SignedStops, 'stopLoss' | 'takeProfit'> = {};
      for (const [name, tpsl, c] of [
        ['stopLoss', 'sl', cloid('a')],
        ['takeProfit', 'tp', cloid('b')],
      ] as const) {
        const triggerPx = prices[name];
        // A price that was not given leaves out the leg and its description alike.
        if (!triggerPx) continue;
        const trigger = { isMarket: true, triggerPx, tpsl };
        orders.push(leg({ b: false, s: '0', r: true, p: triggerPx, t: { trigger }, c }));
        stops[name] = { triggerPx, isMarket: true, clientOrderId: c };
      }
      const action: OrderAction = { type: 'order', orders, grouping: 'positionTpsl' };
      return { symbol: 'BTC', ...stops, ...trader.sign(action) };
    }

    test('are armed at the venue, after a question when one lies beyond liquidation', async () => {
      const beyond = signed({ stopLoss: '50000' });
      expect(await trader.ask('post', PATH, beyond)).toMatchObject({ status: 'confirm_required' });
      // The question came before anything was sent on, so the venue knows nothing of the order.
      // That also leaves the nonce unused, and the same signed bytes can go out with the
      // confirmation below.
      expect(await statusOf(cloid('a'))).toEqual({ status: 'unknownOid' });
      expect(await trader.ask('post', PATH, { ...beyond, confirmBeyondLiq: true })).toEqual({
        status: 'armed',
        stopLossOrderId: expect.any(Number),
      });
      expect(await trader.ask('get', '/v1/positions')).toMatchObject([{ stopLoss: '50000' }]);
    });

    test('are told apart when the venue refuses one', async () => {
      // The position is long, so a take profit belongs above the market and a stop loss below it.
      // At 96000 the take profit is on the wrong side and is refused, while the stop at 95000 is
      // armed.
      const stops = signed({ stopLoss: '95000', takeProfit: '96000' });
      expect(await trader.ask('post', PATH, stops)).toEqual({
        status: 'partial',
        takeProfitError: 'Invalid TP/SL price.',
      });
      // When the only stop is refused nothing is left to be partial about, and the call fails as a
      // whole.
      const wrong = trader.ask('post', PATH, signed({ stopLoss: '99000' }));
      await expect(wrong).rejects.toThrow('Invalid TP/SL price');
    });

    test('of nobody who is signed in never reach the venue', async () => {
      const body = JSON.stringify(signed({ takeProfit: '105000' }));
      // The body is signed as it should be; all that is missing is the Authorization header. The
      // signature alone does not stand in for a session.
      const answer = await fetch(sandbox.origin + PATH, { method: 'POST', body });
      expect(answer.status).toBe(401);
      expect(await statusOf(cloid('b'))).toEqual({ status: 'unknownOid' });
    });
  });

  test('keeps with a closed position the leverage that it was opened with', async () => {
    await trader.order([leg()]);
    // The leverage is lowered while the position is open. A history that took the account's
    // setting at closing time would say 5 and not 20.
    const lower = { type: 'updateLeverage', asset: 0, isCross: true, leverage: 5 } as const;
    expect(await trader.post(trader.sign(lower))).toMatchObject({ status: 'ok' });
    await trader.order([leg({ b: false, p: '90000', r: true })]);
    // Nobody records these orders, so the backend is given the ten seconds after which it finds
    // them by itself.
    clock.now += 10_000;
    const { positions } = await trader.ask('get', '/v1/positions/history');
    expect(positions).toMatchObject([{ symbol: 'BTC', leverage: '20' }]);
  });

  test('approves no key a second time that was dropped', async () => {
    await control('/control/account', { email: trader.email, dropAgents: true });
    // The trader offers the key it already has. Dropping the approval does not make that key new
    // again.
    await expect(trader.approveAgent()).rejects.toThrow('AGENT_KEY_REUSED');
  });

  test('asks for the fee again once its approval was taken back', async () => {
    // Asks afresh on each call, so the second expectation sees the account as it is after the
    // control call.
    const status = async () => (await trader.ask('get', '/v1/hyperliquid/builder-fee')).status;
    expect(await status()).toBe('approved');
    await control('/control/account', { email: trader.email, dropBuilderFees: true });
    expect(await status()).toBe('none');
  });

  test('tells of filled and ended orders', async () => {
    const { oid } = await place(resting);
    await trader.post(trader.sign({ type: 'cancel', cancels: [{ a: 0, o: oid }] }));
    await trader.order([leg()]);
    clock.now += 1000; // the venue tells of these in whole seconds
    const twap = { a: 0, b: true, s: '0.01', r: false, m: 5, t: false };
    await trader.post(trader.sign({ type: 'twapOrder', twap }));
    await trader.post(trader.sign({ type: 'twapCancel', a: 0, t: 1 }));
    const rows = await trader.ask('get', '/v1/notifications');
    // The newest comes first, so this is the reverse of what was done above: cancel, fill, then
    // the end of the TWAP.
    const types = ['trade.twap_done', 'trade.filled', 'trade.canceled'];
    expect(rows.map(({ type }) => type)).toEqual(types);
    expect(rows[0]?.data).toMatchObject({ coin: 'BTC', status: 'terminated', side: 'buy' });
    await trader.ask('post', '/v1/notifications/read-all');
    // every would also hold for an empty list, but the rows compared above show that there are
    // three.
    expect((await trader.ask('get', '/v1/notifications')).every(({ read }) => read)).toBe(true);
  });

  test('relays what the wallet signed, and the reason when the venue refuses', async () => {
    // Goes the way of a real client in three steps: the backend prepares the document, the wallet
    // signs it, and the other prepared fields go back unchanged with the signature.
    const move = async (amount: string) => {
      const path = '/v1/hyperliquid/transfer-to-spot';
      const { typedData, ...prepared } = await trader.ask('post', `${path}/prepare`, { amount });
      const signature = await trader.signDocument(typedData);
      return trader.ask('post', `${path}/submit`, { ...prepared, signature });
    };
    // The amount comes back in its shortest form, without the trailing zero.
    expect(await move('7.50')).toEqual({ amount: '7.5' });
    const { balances } = await trader.read('spotClearinghouseState', { user: trader.address });
    expect(balances).toMatchObject([{ coin: 'USDC', total: '7.5' }]);
    await expect(move('5000')).rejects.toMatchObject({ status: 422 });
  });

  // Each hindrance is cleared before the next can show, since the backend names one at a time:
  // positions first, then open orders, then money. The balance is there from the start and is only
  // named once the first two are gone.
  test('forgets a user only when nothing of theirs is left at the venue', async () => {
    const leave = () => trader.ask('delete', '/v1/account');
    // Sets the perp money to zero each time, so that what is left comes from the spot balance or
    // the loan under test.
    const own = (money: object) =>
      control('/control/account', { email: trader.email, perp: { '': '0' }, ...money });
    const lend = (operation: 'supply' | 'withdraw') =>
      trader.post(trader.sign({ type: 'borrowLend', operation, token: 0, amount: '100' }));
    await trader.order([leg()]);
    await expect(leave()).rejects.toThrow('ACCOUNT_HAS_POSITIONS');
    await trader.order([leg({ b: false, p: '96000', r: true })]);
    const { oid } = await place(resting);
    await expect(leave()).rejects.toThrow('ACCOUNT_HAS_OPEN_ORDERS');
    await trader.post(trader.sign({ type: 'cancel', cancels: [{ a: 0, o: oid }] }));
    await expect(leave()).rejects.toThrow('ACCOUNT_HAS_BALANCE');
    await own({ spot: { USDC: '100' } });
    await lend('supply');
    // The 100 is lent out at this point and still counts as the user's own.
    await expect(leave()).rejects.toThrow('ACCOUNT_HAS_BALANCE');
    await lend('withdraw');
    // The loan has to be withdrawn first, for this sets only the spot balance and not what is
    // lent.
    await own({ spot: { USDC: '0' } });
    expect(await leave()).toEqual({});
  });

  test('trades on paper for the mock sign-in, out of sight of the venue', async () => {
    const headers = { Authorization: 'Bearer mock:somebody' };
    const call = async (path: string, body?: object) => {
      // The presence of a body chooses the method, because fetch does not allow one on a GET. An
      // empty object counts as a body, which the last close below relies on.
      const method = body ? 'POST' : 'GET';
      const request = { method, headers, body: body && JSON.stringify(body) };
      return (await fetch(sandbox.origin + path, request)).json();
    };
    const paper = { symbol: 'ETH', side: 'short', collateral: '100.00', leverage: '5' };
    const { order } = await call('/v1/orders/submit', paper);
    expect(order).toMatchObject({ state: 'filled', side: 'sell', isPaper: true });
    const [{ id, size }] = await call('/v1/positions');
    await call(`/v1/positions/${id}/close`, { fraction: '0.5' });
    const [half] = await call('/v1/positions');
    // Sizes are decimal text, and halving them as floating-point numbers may be off in the last
    // digits; eight places are compared.
    expect(Number(half.size)).toBeCloseTo(Number(size) / 2, 8);
    // Without a fraction the whole remainder is closed.
    await call(`/v1/positions/${id}/close`, {});
    expect(await call('/v1/positions')).toEqual([]);
  });

  test('keeps nothing of one person for another', async () => {
    const other = await openTrader('bob@example.org');
    await trader.ask('post', '/v1/me/handle/claim', { handle: 'ann_trades' });
    // The same handle in other letter case counts as taken.
    const taken = other.ask('post', '/v1/me/handle/claim', { handle: 'Ann_Trades' });
    await expect(taken).rejects.toThrow('CONFLICT');
    await trader.ask('post', '/v1/positions/converge');
    await trader.order([leg()]);
    // The first trader's fill must show neither in what the venue tells the other nor in the
    // other's notifications.
    expect(await other.read('userFills', { user: other.address })).toEqual([]);
    expect(await other.ask('get', '/v1/notifications')).toEqual([]);
  });
});

test('six zeros let nobody in, and a session ends with its sign-out', async () => {
  const login = { email: 'cleo@example.org', code: '000000' };
  await expect(trader.ask('post', '/login/session', login)).rejects.toThrow('INVALID_CODE');
  // The trader is of no use after this, which hurts no other test because each gets a new one.
  await trader.ask('delete', '/login/session');
  await expect(trader.ask('get', '/v1/me')).rejects.toMatchObject({ status: 401 });
});

describe('faults', () => {
  const headers = { Authorization: 'Bearer mock:somebody' };
  const ask = (path: string, signal?: AbortSignal) =>
    fetch(sandbox.origin + path, { headers, signal });

  test.each<[string, Partial<Fault>, number, string]>([
    ['a gateway without a body', { reply: { status: 502 } }, 502, ''],
    ['a success without a body', { reply: { status: 204 } }, 204, ''],
    ['a page in place of JSON', { reply: { status: 200, body: '<html>' } }, 200, '<html>'],
    ['an answer with other fields', { reply: { patch: { env: 'x' } } }, 200, '"env":"x"'],
  ])('%s, once', async (_, fault, status, text) => {
    await control('/control/fault', { on: 'backend', ...fault });
    // The fault strikes the first request and is then used up, so the same call right after it has
    // to come back whole.
    const spoiled = await ask('/v1/hyperliquid/markets');
    expect([spoiled.status, await spoiled.text()]).toEqual([status, expect.stringContaining(text)]);
    expect(await (await ask('/v1/hyperliquid/markets')).json()).toMatchObject({ env: 'testnet' });
  });

  test('a backend that is down takes its health with it, until the fault is ended', async () => {
    // With times at 0 the fault does not wear off. Two failures in a row show that, where a single
    // one would also fit a fault that strikes once.
    const down = { on: 'backend', reply: 'close', times: 0 };
    const { id } = await control('/control/fault', down);
    await expect(ask('/health')).rejects.toThrow();
    await expect(ask('/health')).rejects.toThrow();
    await fetch(`${sandbox.controlOrigin}/control/fault/${id}`, { method: 'DELETE' });
    expect((await ask('/health')).status).toBe(200);
  });

  test('an answer that is held back goes out as soon as the fault is ended', async () => {
    const { id } = await control('/control/fault', { on: 'backend', delayMs: 600_000 });
    // Not awaited yet, since the answer is held back for ten minutes unless the fault is ended.
    const answer = ask('/health');
    // The fault may only be ended once the request has arrived. Ended sooner, it would have held
    // nothing back and the test would pass without testing anything.
    await expect.poll(() => sandbox.world.log.since(0).at(-1)?.path).toBe('/health');
    await fetch(`${sandbox.controlOrigin}/control/fault/${id}`, { method: 'DELETE' });
    expect((await answer).status).toBe(200);
  });

  test('a body that stops in the middle', async () => {
    await control('/control/fault', { on: 'backend', reply: 'stall' });
    const giveUp = new AbortController();
    const answer = await ask('/v1/markets', giveUp.signal);
    const reader = answer.body!.getReader();
    // Status and headers have come through, and so has a first piece of the body; the fault sets
    // in after that.
    expect((await reader.read()).value?.length).toBeGreaterThan(100);
    // The rest never arrives, so the second read would wait for good without this.
    giveUp.abort();
    await expect(reader.read()).rejects.toThrow('abort');
  });

  test('a minute has its weight', async () => {
    await control('/control/fault', { on: 'venue', match: 'weight', times: 0 });
    const role = () => trader.read('userRole', { user: trader.address });
    // Each call weighs 60, so 1200 / 60 = 20 calls use up the minute, and the next one is refused.
    for (let spent = 0; spent < 1200; spent += 60) await role();
    await expect(role()).rejects.toMatchObject({ status: 429 });
    // A full minute later the early calls no longer count.
    clock.now += 60_000;
    expect(await role()).toEqual({ role: 'user' });
  });
});

describe('streams', () => {
  interface Frame {
    channel: string;
    data?: unknown;
  }

  async function openSocket() {
    const socket = new WebSocket(`${sandbox.origin.replace('http', 'ws')}/ws`);
    const frames: Frame[] = [];
    // The listener is in place before the socket opens, so not even the first frame is missed.
    socket.on('message', (data) => frames.push(JSON.parse(`${data}`) as Frame));
    await once(socket, 'open');
    // Text goes out untouched, which lets a test send what is not JSON.
    const send = (frame: object | string) =>
      socket.send(typeof frame === 'string' ? frame : JSON.stringify(frame));
    /** Whatever was sent before a ping is answered before its pong. */
    const settled = async () => {
      send({ method: 'ping' });
      while (frames.at(-1)?.channel !== 'pong') await once(socket, 'message');
      // Empties the list for the next call and drops the pong: with two frames and a pong waiting,
      // the caller gets the two and nothing stays behind.
      return frames.splice(0).slice(0, -1);
    };
    return { socket, send, frames, settled };
  }
  const subscribe = (subscription: object) => ({ method: 'subscribe', subscription });

  test('say what a read says at the same moment', async () => {
    const { send, settled } = await openSocket();
    send(subscribe({ type: 'l2Book', coin: 'BTC' }));
    // Takes away what the subscription brought at once, so that the next frames are those sent
    // after the wait.
    await settled();
    wait(500);
    const [{ data } = { data: null }] = await settled();
    // The clock stands still between the frame and this read, so both must describe the same book.
    expect(data).toEqual({ coin: 'BTC', ...(await trader.read('l2Book', { coin: 'BTC' })) });
  });

  test('answer an unreadable frame and an unknown stream with an error, and go on', async () => {
    const { send, settled } = await openSocket();
    // This is valid JSON, but 100,000 brackets deep, which is enough to exhaust the stack of code
    // that walks it by recursion.
    const deep = `{"method":"subscribe","subscription":${'['.repeat(1e5)}${']'.repeat(1e5)}}`;
    const frames = ['{', '[]', 'null', deep, subscribe({ type: 'nothing' }), subscribe([])];
    frames.forEach(send);
    // One error for each frame, and since settled needs a pong to return, the socket has outlived
    // them all.
    expect((await settled()).map(({ channel }) => channel)).toEqual(frames.map(() => 'error'));
  });

  test('a dead socket is open and silent; the next one lives', async () => {
    const dead = await openSocket();
    await control('/control/fault', { on: 'stream', reply: 'hang' });
    dead.send({ method: 'ping' });
    const { settled } = await openSocket();
    // That settled returns at all is the proof of life, for it waits until the pong is there.
    expect(await settled()).toEqual([]);
    expect(dead.frames).toEqual([]);
    // The state of the socket gives nothing away; a client can notice the silence only by the pong
    // that is missing.
    expect(dead.socket.readyState).toBe(WebSocket.OPEN);
  });

  test('one stream may fall silent, another bring what nobody can read', async () => {
    await control('/control/fault', { on: 'stream', match: { coin: 'ETH' }, reply: 'hang' });
    // It is readable as JSON, which the listener in openSocket needs, but its fields are not those
    // of a book.
    const garbled = '{"channel":"l2","data":{"c":"?"}}';
    await control('/control/fault', { on: 'stream', match: 'l2', reply: { body: garbled } });
    const { send, settled } = await openSocket();
    send(subscribe({ type: 'bbo', coin: 'ETH' }));
    send(subscribe({ type: 'bbo', coin: 'BTC' }));
    send(subscribe({ type: 'l2', c: 'BTC' }));
    // Nothing came for ETH, while BTC on the same kind of stream is untouched: the match looks at
    // the coin and not only at the type.
    expect(await settled()).toEqual([
      expect.objectContaining({ channel: 'bbo', data: expect.objectContaining({ coin: 'BTC' }) }),
      JSON.parse(garbled),
    ]);
  });
});

describe('whatever arrives', () => {
  test.each([
    ['POST', '/info', 'nonsense', 422],
    ['POST', '/info', '{"type":"everything"}', 422],
    ['POST', '/exchange', '{"action":{"type":"order"}}', 422],
    ['POST', '/exchange', 'null', 422],
    ['GET', '/info', undefined, 405],
    ['POST', '/login/session', '{"email":1}', 400],
    ['POST', '/login/wallet', '{}', 400],
    ['POST', '/v1/auth/session', '[]', 400],
    ['GET', '/v1/markets/%', undefined, 400],
    ['GET', '/v1/markets/NOPE', undefined, 404],
    ['GET', '/v1/wallet', undefined, 404],
    ['GET', '/favicon.ico', undefined, 404],
  ])('%s %s %s is answered, and told of once', async (method, path, body, status) => {
    // Emptied in place, because the sandbox goes on writing to this same array.
    printed.length = 0;
    const post = () => fetch(sandbox.origin + path, { method, body });
    expect((await post()).status).toBe(status);
    await post();
    // Two equal requests may leave one line at most; some refusals print nothing, so none is fine
    // too.
    expect(printed.length).toBeLessThanOrEqual(1);
    // Lines of a stack trace begin like this. Bad input is expected, and must not be reported like
    // a fault of the sandbox.
    expect(printed.join()).not.toContain('    at ');
  });
});

test('whoever hangs up on a refused stream ends it for nobody else', async () => {
  // A bare socket is used because a web socket client would not break off in the middle of the
  // handshake.
  const socket = connect(sandbox.port, '127.0.0.1');
  await once(socket, 'connect');
  socket.write('GET / HTTP/1.1\r\nHost: _\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n');
  // Sends a reset in place of an orderly close, so the server may find the connection gone while
  // it is still writing its refusal.
  socket.resetAndDestroy();
  await once(socket, 'close');
  // An error on that socket which nobody handled would have ended the whole process, and this
  // request with it.
  expect((await fetch(`${sandbox.origin}/health`)).status).toBe(200);
});

test.each<[string, string, object]>([
  ['a number for an amount', 'account', { perp: { '': 5 } }],
  ['a field that nobody knows', 'account', { perp: { '': '5' }, mood: 'good' }],
  ['an exponent', 'account', { spot: { USDC: '1e5' } }],
  ['a dex that there is not', 'account', { perp: { '': '5', nope: '5' } }],
  ['no leverage', 'account', { position: { coin: 'BTC', szi: '1', entryPx: '9', leverage: 0 } }],
  ['a price of nothing', 'market', { coin: 'BTC', mid: '0' }],
  ['a book without end', 'market', { coin: 'BTC', depth: 1e300 }],
  ['a status that there is not', 'fault', { on: 'venue', reply: { status: 42 } }],
])('the control port refuses %s, and changes nothing', async (_, path, body) => {
  const state = () => trader.read('clearinghouseState', { user: trader.address });
  const before = await state();
  const request = { method: 'POST', body: JSON.stringify({ email: trader.email, ...body }) };
  expect((await fetch(`${sandbox.controlOrigin}/control/${path}`, request)).status).toBe(400);
  // Gives a change that was taken in but not yet carried out the chance to show before the states
  // are compared.
  sandbox.tick();
  expect(await state()).toEqual(before);
});

test('a taken port names the setting that changes it', async () => {
  // The shared sandbox is listening on this port, so it is certain to be taken. It is asked for as
  // the control port, and the message has to name that setting and not the main one.
  const start = startSandbox({ controlPort: sandbox.port });
  await expect(start).rejects.toThrow(
    `Port ${sandbox.port} is taken. Set SANDBOX_CONTROL_PORT, or end what uses it.`,
  );
});

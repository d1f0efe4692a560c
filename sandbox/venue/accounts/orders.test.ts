/*
 * Sends orders to a simulated venue and checks what a client can read afterwards: answers,
 * statuses, fills and open orders. A test opens its own desk and trader, so no orders carry over
 * from one to the next. It acts through `order` or `act`, sets a scene with `venue`, moves the
 * price with `jump`, and reads the outcome with `read`. A plain `leg()` buys 0.01 BTC at once for
 * 97001, and tests pass just the terms that differ. Fills and past orders come newest first, which
 * many expectations rely on.
 */
import type { OrderLeg } from '@contract/venue';
import { describe, expect, test } from 'vitest';
import { BUILDER, CHAIN, leg, openDesk, trigger } from '../testDesk';

const GTC = { limit: { tif: 'Gtc' } } as const;
const ALO = { limit: { tif: 'Alo' } } as const;
/**
 * Lets a test look up an order that was refused and so has no oid in its answer.
 */
const CLOID = `0x${'7'.repeat(32)}`;

/** BTC opens at 97000, with the book from 96999 and 97001. */
describe('refusals', () => {
  // A row holds the test's name, a part of the error, the status on record and the terms that
  // spoil a good order. By the numbers: 0.0001 BTC is worth about 9.70 USDC, under the least of
  // 10; 0.3 BTC is worth about 29,100 and asks for some 1,455 of margin at 20 times, with 1000
  // there.
  test.each<[string, string, string, Partial<OrderLeg>]>([
    [
      'a price off the tick',
      'Price must be divisible by tick size',
      'tickRejected',
      { p: '97000.5' },
    ],
    ['a size off the lot', 'Order has invalid size', 'rejected', { s: '0.000001' }],
    ['the size of a float', 'Order has invalid size', 'rejected', { s: '0.010000000000000002' }],
    ['the price of a float', 'divisible by tick size', 'tickRejected', { p: '97100.00000000001' }],
    ['less than no size', 'Order has invalid size', 'rejected', { s: '-0.01' }],
    ['no size', 'Order has zero size', 'rejected', { s: '0' }],
    ['a price far off', 'away from the reference price', 'oracleRejected', { p: '180000' }],
    ['less than 10 USDC', 'minimum value of $10', 'minTradeNtlRejected', { s: '0.0001' }],
    ['more than the margin', 'Insufficient margin', 'perpMarginRejected', { s: '0.3' }],
    [
      'a post-only order that would match',
      'Post only order would have immediately matched, bbo was 96999@97001',
      'badAloPxRejected',
      { p: '97001', t: ALO },
    ],
    [
      'reducing nothing',
      'Reduce only order would increase position',
      'reduceOnlyRejected',
      { r: true },
    ],
    [
      'nothing to match',
      'could not immediately match against any resting orders',
      'iocCancelRejected',
      { p: '96000' },
    ],
    [
      'a stop on the wrong side of the mark',
      'Invalid TP/SL price',
      'badTriggerPxRejected',
      trigger('sl', '98000', { r: false }),
    ],
  ])('%s', (_, text, status, terms) => {
    const { openTrader, read } = openDesk();
    const { order, address } = openTrader('ann');
    expect(order([leg({ ...terms, c: CLOID })])).toEqual([
      { error: expect.stringContaining(text) },
    ]);
    // A refused order is still on record, with a status that is finer than the error text.
    expect(read('orderStatus', { user: address, oid: CLOID })).toMatchObject({ order: { status } });
    // Nothing of the deposit may stay held for an order that never came to be.
    expect(read('clearinghouseState', { user: address }).withdrawable).toBe('1000');
  });

  test('a builder whose fee was not approved, or only a lower one', () => {
    const { openTrader, clock } = openDesk();
    const { act } = openTrader('ann');
    // The fee counts in tenths of a basis point, so the 0.05% approved below is 50.
    const order = (f: number) =>
      act({ type: 'order', orders: [leg()], grouping: 'na', builder: { b: BUILDER, f } });
    const refused = {
      response: { data: { statuses: [{ error: expect.stringContaining('Builder') }] } },
    };
    expect(order(10)).toMatchObject(refused);
    const maxFeeRate = '0.05%';
    act({
      type: 'approveBuilderFee',
      ...CHAIN,
      maxFeeRate,
      builder: BUILDER,
      nonce: clock.now + 1,
    });
    // The approved rate itself still passes; one step more does not.
    expect(order(50)).toMatchObject({ response: { data: { statuses: [{ filled: {} }] } } });
    expect(order(51)).toMatchObject(refused);
  });

  test('a spot order beyond the balance that other orders do not hold', () => {
    const { openTrader, venue, clock, read } = openDesk();
    const { order, address } = openTrader('ann');
    venue.setAccount(address, { spot: { USDC: '100' } }, clock.now);
    // At a price of 20 the first buy holds 60 of the 100 USDC. The next asks for 50 and fails,
    // without holding anything; the last asks for exactly the 40 left.
    const buy = (s: string) => order([leg({ a: 10_107, p: '20', s, t: GTC })])[0];
    expect(buy('3')).toHaveProperty('resting');
    expect(buy('2.5')).toEqual({ error: expect.stringContaining('Insufficient spot balance') });
    expect(buy('2')).toHaveProperty('resting');
    expect(read('spotClearinghouseState', { user: address }).balances).toMatchObject([
      { coin: 'USDC', total: '100', hold: '100' },
    ]);
  });
});

test('an order takes the book level by level, and pays for each', () => {
  const { openTrader, read } = openDesk();
  const { order, address } = openTrader('ann');
  const book = read('l2Book', { coin: 'BTC' }).levels[1];
  // All of the best ask and 0.001 of the next. Rounding to five decimals takes out the float
  // error, and going through Number drops trailing zeros so that the text equals totalSz.
  const size = String(Number((Number(book[0]!.sz) + 0.001).toFixed(5)));
  const [status] = order([leg({ s: size })]);
  const fills = read('userFills', { user: address });
  // The deeper level was taken last and therefore stands first.
  expect(fills.map(({ px, sz }) => [px, Number(sz)])).toEqual([
    [book[1]!.px, 0.001],
    [book[0]!.px, Number(book[0]!.sz)],
  ]);
  expect(status).toMatchObject({ filled: { totalSz: size } });
});

test('fees go by taker, maker and market; a builder earns on all but a spot buy', () => {
  const { openTrader, venue, read, jump, clock } = openDesk();
  const { act, address } = openTrader('ann');
  venue.setAccount(address, { spot: { USDC: '500' } }, clock.now);
  const approval = { maxFeeRate: '0.05%', builder: BUILDER, nonce: clock.now + 1 };
  act({ type: 'approveBuilderFee', ...CHAIN, ...approval });
  const builder = { b: BUILDER, f: 50 };
  const trade = (terms: Partial<OrderLeg>, mid = '97000') => {
    act({ type: 'order', orders: [leg(terms)], grouping: 'na', builder });
    // Comes after the order, so that one left resting can fill before the newest fill is read. The
    // default brings BTC back to 97000 for the trades that follow.
    jump('BTC', mid);
    const { px, sz, fee, builderFee, feeToken } = read('userFills', { user: address })[0]!;
    // A fee in the coin is measured against the size, one in USDC against the value, so both come
    // out as the same kind of share.
    const value = feeToken === 'USDC' ? Number(px) * Number(sz) : Number(sz);
    const inMillionths = (part = '0') => Math.round((Number(part) / value) * 1e6);
    return [feeToken, inMillionths(fee), inMillionths(builderFee)];
  };
  // The fee on a fill includes the builder's part: 450 millionths for the taker and 500 for the
  // builder.
  expect(trade({})).toEqual(['USDC', 450 + 500, 500]);
  // Too low to match at 97001, the buy rests until the jump to 95000 and pays the maker's 150.
  expect(trade({ p: '96000', t: GTC }, '95000')).toEqual(['USDC', 150 + 500, 500]);
  expect(trade({ a: 10_107, p: '26', s: '4' })).toEqual(['HYPE', 700, 0]);
  // Sells from the HYPE bought one line above, so these two cannot change places.
  expect(trade({ a: 10_107, p: '24', s: '3', b: false })).toEqual(['USDC', 700 + 500, 500]);
});

test('margin is asked for what an order opens, and once more when it trades', () => {
  const { openTrader, read, jump } = openDesk();
  const { order, address } = openTrader('ann');
  // Would need 48 USDC at 20 times: 960 of value over 20.
  const bid = leg({ p: '96000', s: '0.01', t: GTC, c: CLOID });
  expect(order([bid])[0]).toHaveProperty('resting');
  const t = { trigger: { isMarket: true, triggerPx: '96500', tpsl: 'tp' } } as const;
  // A buy that waits for the price to fall to 96500. No margin is asked for yet.
  const waiting = leg({ t, c: `0x${'8'.repeat(32)}` });
  expect(order([waiting])).toEqual(['waitingForTrigger']);
  // Nearly all of the 1000 USDC are in use, and turning round frees them first.
  expect(order([leg({ s: '0.19' })])[0]).toHaveProperty('filled');
  // Half of it closes the long of 0.19 and half opens a short of the same size. Asking margin for
  // the whole 0.38, about 1,843 USDC, would refuse it.
  expect(order([leg({ b: false, p: '96000', s: '0.38' })])[0]).toHaveProperty('filled');
  expect(order([leg({ s: '0.38' })])[0]).toHaveProperty('filled');
  // Reaches both the trigger and the bid, but the long of 0.19 has lost about 209 USDC by now and
  // uses some 911 of margin. Nothing is free for either: the resting bid is cancelled, the fired
  // order rejected.
  jump('BTC', '95900');
  const statusOf = (oid = '') => read('orderStatus', { user: address, oid });
  expect(statusOf(bid.c)).toMatchObject({ order: { status: 'marginCanceled' } });
  expect(statusOf(waiting.c)).toMatchObject({ order: { status: 'perpMarginRejected' } });
});

test('a thin book fills an order partly: the rest of an Ioc is cancelled, that of a Gtc rests', () => {
  const { openTrader, venue, clock, read, wait } = openDesk();
  const { order, address } = openTrader('ann');
  // Little size at each level, so the limit of 97010 runs out of offers before 0.05 is filled.
  venue.setMarket('BTC', { depth: 0.001 }, ++clock.now);
  const [taken] = order([leg({ c: CLOID, p: '97010', s: '0.05' })]);
  expect(taken).toHaveProperty('filled');
  const { order: ended } = read('orderStatus', { user: address, oid: CLOID }) as {
    order: { status: string; order: { sz: string } };
  };
  // The part that traded does not make it "filled": the status tells how the rest ended, and `sz`
  // is that rest.
  expect(ended.status).toBe('canceled');
  expect(Number(ended.order.sz)).toBeGreaterThan(0);

  expect(order([leg({ p: '97010', s: '0.05', t: GTC })])[0]).toHaveProperty('resting');
  const left = () => Number(read('openOrders', { user: address })[0]!.sz);
  const before = left();
  expect(before).toBeLessThan(0.05);
  wait(0);
  expect(left()).toBe(before); // it has had what the book offers at these prices
});

test('a resting order fills at its own price, as a maker, when the price comes to it', () => {
  const { openTrader, read, jump } = openDesk();
  const { order, address } = openTrader('ann');
  order([leg({ p: '95000', t: ALO })]);
  // One dollar short of the bid, which must stay untouched.
  jump('BTC', '95001');
  expect(read('openOrders', { user: address })).toHaveLength(1);
  // Fills at 95000 though the price went lower. The fee is the maker's 0.015% of 950 USDC, which
  // is 0.1425.
  jump('BTC', '94990');
  expect(read('openOrders', { user: address })).toEqual([]);
  expect(read('userFills', { user: address })).toMatchObject([
    { px: '95000', crossed: false, fee: '0.1425', dir: 'Open Long' },
  ]);
});

test('a reduce-only order is cut to the position, and goes when the position is gone', () => {
  const { openTrader, read } = openDesk();
  const { order, address } = openTrader('ann');
  order([leg()]);
  order([leg({ b: false, p: '99000', s: '0.05', r: true, t: GTC, c: CLOID })]);
  // Asked for 0.05, but the position it may reduce is 0.01.
  expect(read('openOrders', { user: address })).toMatchObject([{ sz: '0.01' }]);
  // A size far beyond the position is cut, not refused, and closes it whole. That leaves the
  // resting order above with nothing to reduce.
  expect(order([leg({ b: false, p: '96000', s: '5', r: true })])).toMatchObject([
    { filled: { totalSz: '0.01' } },
  ]);
  expect(read('orderStatus', { user: address, oid: CLOID })).toMatchObject({
    order: { status: 'reduceOnlyCanceled' },
  });
});

test('less than 10 USDC may be closed when it is all there is', () => {
  const { openTrader, jump } = openDesk();
  const { order } = openTrader('ann');
  // Worth about 11.64 USDC when bought, and 6 after the jump.
  order([leg({ s: '0.00012' })]);
  jump('BTC', '50000');
  const close = (s: string) => order([leg({ b: false, p: '48000', s, r: true })])[0];
  // Would leave 0.00002 BTC behind, so the least value of 10 USDC applies. Closing all of it is
  // let through at 6 USDC.
  expect(close('0.0001')).toHaveProperty('error');
  expect(close('0.00012')).toHaveProperty('filled');
});

describe('take profit and stop loss', () => {
  // For a long entry: each stop fires at its first price and sells no lower than its `p`.
  const bracket = (entry: OrderLeg) => [
    entry,
    trigger('tp', '99000', { p: '98000' }),
    trigger('sl', '95000', { p: '92000' }),
  ];

  test('a jump through the stop closes the position, and the other leg goes', () => {
    const { openTrader, read, jump } = openDesk();
    const { order, address } = openTrader('ann');
    expect(order(bracket(leg()), 'normalTpsl')).toEqual([
      { filled: { oid: 5_000_000_000, avgPx: '97001', totalSz: '0.01' } },
      'waitingForTrigger',
      'waitingForTrigger',
    ]);
    // Below the trigger at 95000 but above the 92000 that the stop accepts, so it can sell.
    jump('BTC', '94000');
    expect(read('clearinghouseState', { user: address }).assetPositions).toEqual([]);
    expect(read('frontendOpenOrders', { user: address })).toEqual([]);
    const ends = read('historicalOrders', { user: address }).map(
      ({ order, status }) => `${order.orderType} ${status}`,
    );
    expect(ends).toContain('Stop Market triggered');
    expect(ends).toContain('Take Profit Market siblingFilledCanceled');
  });

  test('a stop whose own price is passed too does not close at any price', () => {
    const { openTrader, read, jump } = openDesk();
    const { order, address } = openTrader('ann');
    order(bracket(leg()), 'normalTpsl');
    // Falls past both prices of the stop. It fires, finds no buyer at 92000 or better, and the
    // position stays open.
    jump('BTC', '91000');
    expect(read('clearinghouseState', { user: address }).assetPositions).toHaveLength(1);
    expect(read('historicalOrders', { user: address })[0]!.status).toBe(
      'marketOrderNoLiquidityRejected',
    );
  });

  test('they wait as children of a resting entry, and are armed when it fills', () => {
    const { openTrader, read, jump } = openDesk();
    const { order, address } = openTrader('ann');
    const entry = leg({ p: '96000', t: GTC });
    expect(order(bracket(entry), 'normalTpsl')).toMatchObject([
      { resting: {} },
      'waitingForFill',
      'waitingForFill',
    ]);
    const rows = () => read('frontendOpenOrders', { user: address });
    // One row for the entry with both stops inside it, not three rows.
    expect(rows()).toMatchObject([{ children: [{ isTrigger: true }, { isTrigger: true }] }]);
    // Low enough to fill the entry at 96000, yet above 95000 so that the new stop does not fire at
    // once.
    jump('BTC', '95900');
    expect(rows()).toMatchObject([
      { orderType: 'Take Profit Market', triggerCondition: 'Price above 99000', children: [] },
      { orderType: 'Stop Market', triggerCondition: 'Price below 95000', children: [] },
    ]);
  });

  test('nothing else can follow an entry', () => {
    const { order } = openDesk().openTrader('ann');
    // The second leg is a plain order, not a trigger. It alone is refused; the entry before it
    // still trades.
    const [entry, other] = order([leg(), leg({ s: '1' })], 'normalTpsl');
    expect(entry).toHaveProperty('filled');
    expect(other).toHaveProperty('error');
  });

  test('they go with their entry', () => {
    const { openTrader, read } = openDesk();
    const { order, act, address } = openTrader('ann');
    const [entry] = order(bracket(leg({ p: '96000', t: GTC })), 'normalTpsl');
    const o = (entry as { resting: { oid: number } }).resting.oid;
    // Names the same order twice: the cancels run one after the other, so the second finds it
    // already gone.
    const cancel = {
      type: 'cancel',
      cancels: [
        { a: 0, o },
        { a: 0, o },
      ],
    } as const;
    expect(act({ ...cancel, cancels: [...cancel.cancels] })).toMatchObject({
      response: { data: { statuses: ['success', { error: expect.stringContaining('already') }] } },
    });
    // Three orders opened and three cancelled by the one cancel of the entry.
    expect(read('historicalOrders', { user: address }).map(({ status }) => status)).toEqual([
      'canceled',
      'canceled',
      'canceled',
      'open',
      'open',
      'open',
    ]);
  });

  test('those of a position follow its whole size', () => {
    const { openTrader, read, jump } = openDesk();
    const { order, address } = openTrader('ann');
    // A size of 0 stands for the whole position, so without a position there is nothing to reduce.
    const stops = [trigger('tp', '99000', { s: '0', p: '98000' })];
    expect(order(stops, 'positionTpsl')).toEqual([
      { error: expect.stringContaining('Reduce only') },
    ]);
    order([leg()]);
    expect(order(stops, 'positionTpsl')).toEqual(['waitingForTrigger']);
    // Placed after the take profit, which must close all 0.03 and not the 0.01 held when it was
    // set.
    order([leg({ s: '0.02' })]);
    jump('BTC', '99500');
    expect(read('clearinghouseState', { user: address }).assetPositions).toEqual([]);
  });

  test('a position that a tester takes away takes them along', () => {
    const { openTrader, venue, clock, read } = openDesk();
    const { order, address } = openTrader('ann');
    order([leg()]);
    order([trigger('sl', '95000', { s: '0', p: '92000' })], 'positionTpsl');
    const position = { coin: 'BTC', szi: '0', entryPx: '1', leverage: 20 };
    // Sets the size to 0 without a trade, so the stop has to go although no fill closed the
    // position.
    venue.setAccount(address, { position }, clock.now);
    expect(read('openOrders', { user: address })).toEqual([]);
  });

  test('a fired limit leg rests under its own id', () => {
    const { openTrader, read, jump } = openDesk();
    const { order, address } = openTrader('ann');
    const t = { trigger: { isMarket: false, triggerPx: '98000', tpsl: 'sl' } } as const;
    // A buy that fires when the price rises to 98000 but pays no more than 97500. At 98100 it
    // cannot match and has to rest.
    order([leg({ p: '97500', t, c: CLOID })]);
    const status = () => read('orderStatus', { user: address, oid: CLOID });
    expect(status()).toMatchObject({ order: { status: 'open', order: { isTrigger: true } } });
    jump('BTC', '98100');
    // Found under the same client id as before, no longer a trigger but an ordinary open order.
    expect(status()).toMatchObject({
      order: { status: 'triggered', order: { isTrigger: false, triggerCondition: 'Triggered' } },
    });
    expect(read('openOrders', { user: address })).toHaveLength(1);
    jump('BTC', '97400');
    expect(status()).toMatchObject({ order: { status: 'filled' } });
  });
});

/*
 * Pins down how an order intent becomes signed order parameters, comparing exact decimal texts.
 * Cases start from a shared set of terms and change only what matters to them; the helper adds a
 * fixed quote and clock, so nothing depends on the real time. The table on least sizes calls the
 * builder directly, as it needs its own quotes and finer size steps.
 */
import { expect, test } from 'vitest';
import type { ConditionalTrigger, OneTapIntent, OrderSide } from '../ticket/intent';
import { buildOneTapSignedParams } from './buildOneTapSignedParams';

const NOW = 1_000_000;
/**
 * A value of 1000 at the helper's leverage of 5 costs 200, so these amounts agree with each other.
 */
const terms = { limitPx: 0, notionalUsdc: 1000, costUsdc: 200, reduceOnly: false };
const market: OneTapIntent = { ...terms, type: 'Market' };
const limit: OneTapIntent = { ...terms, type: 'Limit', limitPx: 3 };
/**
 * The trigger lies above the mark, so by default a long waits for a rise. An explicit undefined in
 * the argument overrides the default, which is how the refusal table takes the mark away.
 */
const stop = (trigger: Partial<ConditionalTrigger>): OneTapIntent => ({
  ...terms,
  type: 'Conditional',
  trigger: { triggerPx: '50000', exec: 'market', markPx: 49_000, markAt: NOW, ...trigger },
});

/**
 * The size 10.019 lies between two steps of 0.01 on purpose, so that rounding down to 10.01 shows.
 */
const build = (intent: OneTapIntent, side: OrderSide = 'long', szDecimals = 2, tappedPx?: number) =>
  buildOneTapSignedParams({
    symbol: 'BTC',
    side,
    leverage: 5,
    intent,
    quote: { entryPrice: '100', size: '10.019' },
    tappedPx,
    quotedAt: NOW - 40,
    now: NOW,
    szDecimals,
  });

test('a market order executes at once, at the worst price that the user takes', () => {
  expect(build(market)).toEqual({
    symbol: 'BTC',
    side: 'long',
    leverage: '5',
    collateral: '200.00',
    reduceOnly: false,
    reviewedEntryPrice: '100',
    quoteAgeMs: 40,
    price: '105',
    size: '10.01',
  });
  expect(build(market, 'short').price).toBe('95');
  expect(build({ ...market, slippageFrac: 0.01 }).price).toBe('101');
});

// The stricter of quote and tap counts. A long tapped at 91 pays at most 91 * 1.05 = 95.55, while
// one tapped at 109 stays bound to the quote of 100 and gets 105. The size comes from the quote
// either way.
test.each([
  ['long', 91, '95.55'],
  ['long', 109, '105'],
  ['short', 109, '103.55'],
  ['short', 91, '95'],
] as const)('a market %s tapped at %i takes no price beyond', (side, tappedPx, price) => {
  expect(build(market, side, 2, tappedPx)).toMatchObject({ price, size: '10.01' });
});

test('a limit order rests, or executes at its price when that was chosen', () => {
  expect(build(limit)).toMatchObject({ price: '3', size: '333.33', tif: 'Alo' });
  // The id is generated on each call, so only its form can be checked, and two builds of one
  // intent must differ.
  expect(build(limit).clientOrderId).toMatch(/^0x[0-9a-f]{32}$/);
  expect(build(limit).clientOrderId).not.toBe(build(limit).clientOrderId);
  expect(build({ ...limit, ioc: true }).tif).toBe('Ioc');
  expect(build({ ...limit, sizeCoin: 7.5 }).size).toBe('7.5');
});

test.each<[string, OrderSide, OneTapIntent, string]>([
  ['a sale now, far below the market', 'short', { ...limit, limitPx: 20, ioc: true }, '10.02'],
  ['a sale now, at the best price', 'short', { ...limit, limitPx: 99.9, ioc: true }, '10.01'],
  ['a sale that rests', 'short', { ...limit, limitPx: 200 }, '5'],
  ['a purchase now', 'long', { ...limit, limitPx: 200, ioc: true }, '5'],
  ['a stop that sells', 'short', stop({ exec: 'limit', limitPx: '10000' }), '0.02'],
  ['a stop that buys', 'long', stop({ exec: 'limit', limitPx: '25000' }), '0.04'],
])('a low limit sells no more than was typed: %s', (_, side, intent, size) => {
  expect(build(intent, side).size).toBe(size);
});

// The short with limit 20 states a cost of 40, but 10 coins sold near 99.8 at leverage 5 need
// 199.60, and the larger amount wins. In the other two rows both figures are 400.
test.each<[OrderSide, number, string]>([
  ['short', 20, '199.60'],
  ['short', 200, '400.00'],
  ['long', 200, '400.00'],
])('coins that go at once bring the margin of a %s with a limit of %i', (side, limitPx, margin) => {
  const coins = { sizeCoin: 10, notionalUsdc: 10 * limitPx, costUsdc: 2 * limitPx };
  const order = build({ ...limit, limitPx, ioc: true, ...coins }, side);
  expect(order).toMatchObject({ size: '10', collateral: margin });
});

test.each([
  ['what a share of the balance comes to', 2.345, false, '2.34'],
  ['half of a position', 1.505, true, '1.5'],
  ['a whole position', 81234.57, true, '81234.57'],
])('no more coins than asked for: %s', (_, sizeCoin, reduceOnly, size) => {
  expect(build({ ...market, sizeCoin, reduceOnly }).size).toBe(size);
});

test('an order is not made much larger, though the venue may refuse it', () => {
  expect(build({ ...limit, limitPx: 900, notionalUsdc: 12 }).size).toBe('0.01');
  expect(build({ ...limit, limitPx: 5000, notionalUsdc: 20 }).size).toBe('0');
});

// At 92000 ten buys 0.0001 coins after rounding, worth only 9.2, so one step is added. The last
// four digits matter at 100, where the spread allowance lifts the least size to 0.10021. Reducing
// orders and amounts typed in coins are left alone.
test.each<[string, number, Partial<OneTapIntent>, string]>([
  ['ten at market', 92_000, {}, '0.00011'],
  ['where the steps are small, a hair more than ten', 100, {}, '0.10021'],
  ['less than ten stays less', 92_000, { notionalUsdc: 9.9 }, '0.0001'],
  ['what closes a position is not made larger', 92_000, { reduceOnly: true }, '0.0001'],
  ['an amount in coins stays as it was typed', 92_000, { sizeCoin: 0.0001 }, '0.0001'],
  ['ten at a limit', 0, { type: 'Limit', limitPx: 92_000 }, '0.00011'],
])('the least order is not rounded out of reach: %s', (_, price, changes, size) => {
  const intent = { ...market, notionalUsdc: 10, ...changes } as OneTapIntent;
  // The limit row has a price of 0 and so an infinite quote size, which goes unused: a limit order
  // is sized from its own limit.
  const quote = { entryPrice: String(price), size: String(Math.floor(1e6 / price) / 1e5) };
  const order = { symbol: 'BTC', side: 'long', leverage: 5, intent, quote } as const;
  const params = buildOneTapSignedParams({ ...order, quotedAt: NOW, now: NOW, szDecimals: 5 });
  expect(params.size).toBe(size);
});

test('a limit order without a price never becomes a market order', () => {
  expect(build({ ...limit, limitPx: 0 })).toMatchObject({ price: '0', tif: 'Alo' });
});

// A long is closed by selling, so its limits lie below the triggers: 110 * 0.95 = 104.5. A short
// buys back, at 110 * 1.05 = 115.5.
test.each<[OrderSide, string, string]>([
  ['long', '104.5', '85.5'],
  ['short', '115.5', '94.5'],
])('what protects a %s trades the other way, 5 %% past its trigger', (side, tpLimit, slLimit) => {
  const [tpPx, slPx] = [110, 90];
  expect(build({ ...market, tpPx, slPx }, side).tpsl).toEqual({
    tp: { triggerPx: '110', limitPx: tpLimit },
    sl: { triggerPx: '90', limitPx: slLimit },
  });
});

test('a conditional order names its trigger and has no time in force', () => {
  const order = build(stop({}));
  expect(order).toMatchObject({
    price: '52500',
    size: '0.02',
    trigger: { isMarket: true, triggerPx: '50000', tpsl: 'sl' },
    clientOrderId: expect.any(String),
  });
  expect(order).not.toHaveProperty('tif');
  expect(build(stop({ exec: 'limit', limitPx: '40000' }))).toMatchObject({
    price: '40000',
    size: '0.02',
    trigger: { isMarket: false },
  });
});

// The side and the direction decide together: a long above the mark and a short below it are
// stops, the other two take profit.
test.each<[OrderSide, string, string]>([
  ['long', '105', 'sl'],
  ['long', '95', 'tp'],
  ['short', '105', 'tp'],
  ['short', '95', 'sl'],
])('with the mark at 100 a %s at %s is a "%s"', (side, triggerPx, kind) => {
  expect(build(stop({ triggerPx, markPx: 100 }), side).trigger?.tpsl).toBe(kind);
});

// Three size decimals here, since the price tick depends on them. The mark is refused when 5001 ms
// off in either direction, past as well as future.
test.each<[string, OneTapIntent]>([
  ['priceOffTick', { ...limit, limitPx: 2000.55 }],
  ['priceOffTick', { ...market, tpPx: 1.23456 }],
  ['priceOffTick', stop({ triggerPx: '1.23456' })],
  ['priceOffTick', stop({ exec: 'limit', limitPx: '1.23456' })],
  ['triggerAtMark', stop({ markPx: 50_000 })],
  ['markStale', stop({ markAt: NOW - 5001 })],
  ['markStale', stop({ markAt: NOW + 5001 })],
  ['noReferencePrice', stop({ markAt: undefined })],
  ['noReferencePrice', stop({ markPx: undefined })],
  ['tpsl.invalidPrice', stop({ triggerPx: '0' })],
  ['orderForm.condLimitEmpty', stop({ exec: 'limit' })],
])('refuses: %s', (code, intent) => {
  expect(() => build(intent, 'long', 3)).toThrow(expect.objectContaining({ code }));
});

// The age limit is inclusive, so exactly 5000 ms passes where 5001 is refused.
test('a mark of five seconds is still good, and a price on the tick passes', () => {
  expect(build(stop({ markAt: NOW - 5000 })).trigger).toBeDefined();
  expect(build({ ...limit, limitPx: 2000.5 }, 'long', 3).price).toBe('2000.5');
});

import { expect, test } from 'vitest';
import {
  buildOrderFormIntent,
  buildTwapIntent,
  type OrderFormFields,
} from './buildOrderFormIntent';

const market: OrderFormFields = {
  type: 'Market',
  price: '',
  amount: '100',
  unit: 'usdc',
  pct: 0,
  reduceOnly: false,
  leverage: 5,
  lastPrice: 50,
  position: null,
  slippageOn: false,
  slipPct: '',
  tpslOn: false,
  tp: 'what',
  sl: 'ever',
  markPx: 100,
  markAt: 7,
  szDecimals: 2,
};
const conditional: OrderFormFields = { ...market, type: 'Conditional', stopPx: '120' };

test('a market order has no price, and no tolerance unless one is set', () => {
  const order = { type: 'Market', limitPx: 0, notionalUsdc: 100, costUsdc: 20, reduceOnly: false };
  expect(buildOrderFormIntent(market)).toEqual(order);
  expect(buildOrderFormIntent({ ...market, slippageOn: true, slipPct: '9' })).toEqual({
    ...order,
    slippageFrac: 0.05,
  });
});

test('an amount in coins is worth what the order itself would pay', () => {
  const coins = { unit: 'coin', amount: '2' } as const;
  const valueOf = (fields: Partial<OrderFormFields>) =>
    buildOrderFormIntent({ ...market, ...coins, ...fields }).notionalUsdc;
  expect(valueOf({})).toBe(100);
  expect(valueOf({ type: 'Limit', price: '40,5' })).toBe(81);
  expect(valueOf({ type: 'Limit', price: '' })).toBe(100);
  expect(valueOf({ ...conditional, ...coins, condExec: 'market' })).toBe(240);
  expect(valueOf({ ...conditional, ...coins, condLimitPx: '130' })).toBe(260);
});

const position = { size: 2.5, side: 'long' } as const;
const limit = { type: 'Limit', price: '10', unit: 'coin', amount: '3' } as const;
test.each<[string, Partial<OrderFormFields>, number | undefined]>([
  ['the whole position', { reduceOnly: true, position, pct: 100 }, 2.5],
  ['a share of it', { reduceOnly: true, position, pct: 40 }, 1],
  ['a typed value leaves it open', { reduceOnly: true, position }, undefined],
  ['an amount in coins', { reduceOnly: true, position, unit: 'coin', amount: '3' }, 3],
  ['a share of the money leaves it open', { pct: 50 }, undefined],
  ['at a limit also in coins', { ...limit, pct: 50 }, undefined],
  ['unlike an amount that was typed', limit, 3],
])('the size in coins: %s', (_, fields, sizeCoin) => {
  expect(buildOrderFormIntent({ ...market, ...fields }).sizeCoin).toBe(sizeCoin);
});

test('a conditional order carries its prices as they were typed, and the mark that it was judged by', () => {
  const intent = buildOrderFormIntent({ ...conditional, stopPx: '1,5', condLimitPx: '.6' });
  expect(intent).toMatchObject({
    limitPx: 0.6,
    trigger: { triggerPx: '1.5', exec: 'limit', limitPx: '0.6', markPx: 100, markAt: 7 },
  });
  const unmarked = buildOrderFormIntent({ ...conditional, condExec: 'market', markPx: 0 });
  expect(unmarked).toMatchObject({ trigger: { triggerPx: '120', exec: 'market' } });
  expect(unmarked).not.toHaveProperty('trigger.markAt');
});

test.each<[string, Partial<OrderFormFields>]>([
  ['orderForm.tpInvalid', { tpslOn: true, tp: '0', sl: 'x' }],
  ['orderForm.slInvalid', { tpslOn: true, tp: '' }],
  ['orderForm.slippageInvalid', { slippageOn: true }],
  ['orderForm.stopEmpty', { type: 'Conditional' }],
  ['orderForm.stopInvalid', { type: 'Conditional', stopPx: '0' }],
  ['orderForm.stopOffTick', { type: 'Conditional', stopPx: '1.23456' }],
  ['orderForm.stopEqualsMark', { type: 'Conditional', stopPx: '100.0' }],
  ['orderForm.condLimitEmpty', conditional],
  ['orderForm.condLimitInvalid', { ...conditional, condLimitPx: '.' }],
  ['orderForm.condLimitOffTick', { ...conditional, condLimitPx: '1.23456' }],
])('refuses: %s', (code, fields) => {
  expect(() => buildOrderFormIntent({ ...market, ...fields })).toThrow(
    expect.objectContaining({ code }),
  );
});

test.each([
  [4, false],
  [5, true],
  [7.5, false],
  [10_080, true],
  [10_081, false],
])('a TWAP of %d minutes: %s', (twapMinutes, passes) => {
  const build = () => buildTwapIntent({ ...market, twapMinutes });
  if (passes) expect(build()).toMatchObject({ type: 'TWAP', notionalUsdc: 100, twapMinutes });
  else expect(build).toThrow(expect.objectContaining({ code: 'twapTimeBand' }));
});

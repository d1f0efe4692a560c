import { describe, expect, test } from 'vitest';
import { readTicket, type TicketMarket } from './readTicket';
import { ticketIntent } from './ticketIntent';
import { newTicket, type TicketState } from './ticketState';

const market: TicketMarket = {
  coinName: 'BTC',
  szDecimals: 3,
  leverage: 10,
  avbl: 100,
  position: null,
  unit: 'usdc',
  lastPrice: 100,
  markPx: 100,
  markAt: 5,
  bboPrices: null,
  isRestricted: false,
};
const ticket = newTicket({ coin: 'BTC', unit: 'usdc' });
const long = { size: 0.05, side: 'long' } as const;

const read = (entered: Partial<TicketState>, around: Partial<TicketMarket> = {}) => {
  const reading = readTicket({ ...ticket, ...entered }, { ...market, ...around });
  const { long: buy, short: sell } = reading.sides;
  return { ...reading, buy, sell, blocked: [buy.isBlocked, sell.isBlocked] };
};

describe('the figures', () => {
  test('half of 100 USDC at 10x is a value of 500', () => {
    const { buy, pct } = read({ amount: '50%' });
    expect(pct).toBe(50);
    expect(buy).toMatchObject({ max: '1000 USDC', cost: '50.00 USDC', approx: '≈ 500.00 USDC' });
  });

  test('in coins', () => {
    const { sell } = read({ amount: '2' }, { unit: 'coin' });
    expect(sell).toMatchObject({ max: '10.00 BTC', cost: '20.00 USDC', approx: undefined });
  });

  test('an initial margin tells what it moves, typed or as a share', () => {
    const margin = { unit: 'margin', position: long } as const;
    const { buy } = read({ amount: '30' }, margin);
    expect(buy).toMatchObject({ max: '100.0 USDC', cost: '30.00 USDC', approx: '≈ 300.00 USDC' });
    expect(read({ amount: '50%' }, margin).buy.approx).toBe('≈ 500.00 USDC');
    const out = read({ amount: '0.4', reduceOnly: true }, margin);
    expect([out.buy.approx, out.sell.approx]).toEqual([undefined, '≈ 4.00 USDC']);
  });

  test.each([
    ['usdc', '≈ 999.00 USDC', {}],
    ['margin', '≈ 999.00 USDC', {}],
    ['coin', '≈ 9.990 BTC', { sizeCoin: 9.99 }],
  ] as const)('of all in %s, the button names what a tap orders', (unit, approx, size) => {
    const around = { ...market, unit, reserve: 0.1 };
    const all = { ...ticket, amount: '100%' };
    expect(read(all, around).buy).toMatchObject({ cost: '100.00 USDC', approx });
    expect(ticketIntent(all, around, 'long')).toMatchObject({ notionalUsdc: 999, ...size });
  });

  test('nothing is claimed before the balances are known', () => {
    expect(read({}, { avbl: null }).buy).toMatchObject({ max: '—', cost: '0 USDC' });
  });

  test('nothing is reckoned with a leverage that nobody knows, but the way out needs none', () => {
    const unread = { isLeverageUnread: true, position: long };
    expect(read({ amount: '50%' }, unread).buy).toMatchObject({ max: '—', cost: '—', approx: '—' });
    const out = read({ reduceOnly: true, amount: '100%' }, unread).sell;
    expect(out).toMatchObject({ max: '5.00 USDC', cost: '0 USDC', approx: '≈ 5.00 USDC' });
  });

  test('a reduce-only ticket reduces, and costs nothing', () => {
    const { buy, sell, blocked } = read({ reduceOnly: true, amount: '100%' }, { position: long });
    expect(buy).toMatchObject({ max: '0.00 USDC', cost: '0 USDC', approx: undefined });
    expect(sell).toMatchObject({ max: '5.00 USDC', approx: '≈ 5.00 USDC' });
    expect(blocked).toEqual([false, false]);
  });

  test('each side is reckoned at its own price of the book', () => {
    const bboPrices = { long: 50, short: 200 };
    const { buy, sell } = read({ type: 'Limit', bboOn: true }, { unit: 'coin', bboPrices });
    expect([buy.max, sell.max]).toEqual(['20.00 BTC', '5.000 BTC']);
  });
});

describe('what blocks both sides, and where it says why', () => {
  test.each<[string, Partial<TicketState>, Partial<TicketMarket>, Record<string, string>]>([
    ['a value too small', { amount: '9' }, {}, { amount: 'orderForm.minOrderValue' }],
    [
      'all there is, less the reserve',
      { amount: '100%' },
      { avbl: 1, reserve: 0.1 },
      { amount: 'orderForm.minOrderValue' },
    ],
    [
      'less than the reserve',
      { amount: '100%' },
      { avbl: 1, reserve: 1 },
      { amount: 'orderForm.minOrderValue' },
    ],
    ['no number', { amount: '1.2.3' }, {}, { amount: 'orderForm.invalidNumber' }],
    [
      'a part of a position that is too small',
      { reduceOnly: true, amount: '50%' },
      { position: long },
      { amount: 'orderForm.minOrderValue' },
    ],
    ['a price', { type: 'Limit', price: '.' }, {}, { price: 'orderForm.invalidNumber' }],
    [
      'a price between the steps',
      { type: 'Limit', price: '100.001' },
      {},
      { price: 'quickOrder.priceOffTick' },
    ],
    ['an unread tolerance', { slippageOn: true }, {}, { slippage: 'orderForm.slippageInvalid' }],
    ['a take profit', { tpslOn: true, tp: '0' }, {}, { tp: 'orderForm.tpInvalid' }],
    [
      'a stop loss with thousands',
      { tpslOn: true, sl: '90,000' },
      {},
      { sl: 'orderForm.invalidNumber' },
    ],
    [
      'a wrong limit, also while the stop is missing',
      { type: 'Conditional', condLimit: '1.2.3' },
      {},
      { condLimit: 'orderForm.condLimitInvalid' },
    ],
    ['a missing stop', { type: 'Conditional' }, {}, {}],
    [
      'a stop at the mark',
      { type: 'Conditional', exec: 'market', stop: '100' },
      {},
      { stop: 'orderForm.stopEqualsMark' },
    ],
    ['the region', {}, { isRestricted: true }, {}],
  ])('%s', (_, entered, around, expected) => {
    const { blocked, problems } = read(entered, around);
    expect(blocked).toEqual([true, true]);
    const codes = Object.entries(problems).map(([box, { code }]) => [box, code]);
    expect(Object.fromEntries(codes)).toEqual(expected);
  });
});

test.each<[string, Partial<TicketState>, Partial<TicketMarket>, number | undefined]>([
  ['a value to reduce by', { reduceOnly: true, amount: '10.5' }, {}, 10.67],
  ['coins that are cut to a step too few', { amount: '0.000105' }, { unit: 'coin' }, 10.67],
  ['the value that was named', { reduceOnly: true, amount: '10.67' }, {}, undefined],
  ['a value to open with, which is raised to the next step', { amount: '10.5' }, {}, undefined],
])('%s is judged as it will be signed', (_, entered, around, least) => {
  const position = { size: 0.05, side: 'long' } as const;
  const { problems } = read(entered, { szDecimals: 5, lastPrice: 96_990, position, ...around });
  expect(problems.amount?.params?.min).toBe(least);
});

test('what does not block: no amount yet, and boxes that are not shown', () => {
  expect(read({}).blocked).toEqual([false, false]);
  const hidden = { tpslOn: true, tp: '0', slippageOn: true, price: '.' };
  const stop = { type: 'Conditional', exec: 'market', stop: '120' } as const;
  expect(read({ ...hidden, ...stop }).blocked).toEqual([false, false]);
});

test('a side without a price in the book is blocked alone', () => {
  const bboPrices = { long: null, short: 99 };
  expect(read({ type: 'Limit', bboOn: true }, { bboPrices }).blocked).toEqual([true, false]);
});

describe('the order of a tap', () => {
  const intent = (entered: Partial<TicketState>, around: Partial<TicketMarket> = {}) =>
    ticketIntent({ ...ticket, amount: '100', ...entered }, { ...market, ...around }, 'long');

  test('a blocked side gives none', () => {
    expect(intent({ amount: '9' })).toBeNull();
  });

  test.each([
    ['the default option asks first', 'counterparty1', false, false],
    ['a chosen one takes what is there', 'counterparty1', true, true],
    ['a queue waits', 'queue1', true, false],
  ] as const)('at a price of the book: %s', (_, bboOption, isBboPicked, takes) => {
    const bbo = { type: 'Limit', bboOn: true, bboOption, isBboPicked, price: '1' } as const;
    const order = intent(bbo, { bboPrices: { long: 101, short: 99 } });
    expect(order).toMatchObject({ type: 'Limit', limitPx: 101, notionalUsdc: 100 });
    expect(order && 'ioc' in order).toBe(takes);
  });

  test('take profit and stop loss stay with the types that show them', () => {
    const tpsl = { tpslOn: true, tp: '120' };
    expect(intent(tpsl)).toMatchObject({ tpPx: 120 });
    const conditional = { type: 'Conditional', exec: 'market', stop: '90' } as const;
    expect(intent({ ...tpsl, ...conditional })).not.toHaveProperty('tpPx');
  });

  test('a share of a position is sized in coins', () => {
    const all = { reduceOnly: true, amount: '100%' };
    expect(intent(all, { position: long })).toMatchObject({ sizeCoin: 0.05, reduceOnly: true });
  });
});

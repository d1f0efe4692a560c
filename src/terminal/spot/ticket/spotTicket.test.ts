import { expect, test } from 'vitest';
import { deriveSpotTicket, type SpotEntry, type SpotTicketInput } from './spotTicket';

const INPUT: SpotTicketInput = {
  side: 'buy',
  type: 'Limit',
  szDecimals: 2,
  priceText: '1.2345',
  entry: { by: 'none' },
  referencePx: 1.2345,
  balancesKnown: true,
  quoteAvailable: '1000',
  baseAvailable: '3.999',
};
const derive = (changes: Partial<SpotTicketInput>) => deriveSpotTicket({ ...INPUT, ...changes });
const amount = (text: string): SpotEntry => ({ by: 'amount', text });
const total = (text: string): SpotEntry => ({ by: 'total', text });

test.each<[string, Partial<SpotTicketInput>, object | null]>([
  ['balances unread, before all else', { balancesKnown: false, priceText: '' }, 'balanceUnread'],
  ['no price', { priceText: '  ' }, 'priceEmpty'],
  ['a negative price', { priceText: '-1' }, 'priceInvalid'],
  ['letters', { priceText: 'abc' }, 'priceInvalid'],
  ['a price off the tick', { priceText: '1.23456' }, { reason: 'priceOffTick', tick: '0.0001' }],
  ['a comma', { priceText: '1,2346' }, null],
  ['no price in the book', { bboPx: null }, 'bboUnavailable'],
  ['no market price', { type: 'Market', referencePx: 0 }, 'noReference'],
  ['an amount of letters', { entry: amount('x') }, 'amountInvalid'],
  ['a total of letters', { entry: total('x') }, 'totalInvalid'],
  ['nothing entered', { entry: amount('') }, null],
  ['less than one lot', { entry: total('0.01') }, { reason: 'belowMinimum', minimum: '10.011795' }],
  [
    'more than the balance, by a hair',
    { quoteAvailable: '24.99', entry: amount('20.257') },
    { reason: 'insufficient', asset: 'quote' },
  ],
  [
    'more coins than there are',
    { side: 'sell', priceText: '4', entry: amount('5') },
    { reason: 'insufficient', asset: 'base' },
  ],
] as [string, Partial<SpotTicketInput>, object | null][])('%s', (_, changes, block) => {
  expect(derive(changes).block).toEqual(typeof block === 'string' ? { reason: block } : block);
});

test('what is sold too much of is cut to the balance, and shown so', () => {
  const ticket = derive({ side: 'sell', priceText: '4', entry: amount('5') });
  expect(ticket).toMatchObject({ size: '3.99', quote: '15.96', maxSell: '3.99' });
  expect(ticket.impliedPct).toBeCloseTo(99.77, 2);
});

test('an amount is cut to whole lots, and its worth is exact', () => {
  expect(derive({ entry: amount('20.257') })).toMatchObject({ size: '20.25', quote: '24.998625' });
});

test('at market a purchase has a highest price, and a sale a lowest one', () => {
  const market = { type: 'Market', entry: total('100') } as const;
  expect(derive(market)).toMatchObject({ price: '1.2962', size: '77.14' });
  expect(derive({ ...market, slippageFrac: NaN }).price).toBe('1.2962');
  // The coins come from the plain price, the worst one is what is signed.
  const sale = derive({ ...market, side: 'sell', baseAvailable: '500', slippageFrac: 0.01 });
  expect(sale).toMatchObject({ price: '1.2222', size: '81', quote: '98.9982', block: null });
});

test('a purchase at market has to be worth enough at the price of the market', () => {
  const market = { type: 'Market', szDecimals: 5, referencePx: 25 } as const;
  expect(derive({ ...market, entry: total('10.3') }).block).toEqual({
    reason: 'belowMinimum',
    minimum: '10.5212625',
  });
  const { size, block } = derive({ ...market, entry: total('10.53') });
  expect(block).toBeNull();
  expect(Number(size) * 25).toBeGreaterThan(10);
});

test('a sale names the total that will do, and takes it', () => {
  const market = { side: 'sell', type: 'Market', baseAvailable: '500' } as const;
  const refused = derive({ ...market, entry: total('10.21') }).block;
  expect(refused).toEqual({ reason: 'belowMinimum', minimum: '10.530285' });
  expect(derive({ ...market, entry: total('10.54') }).block).toBeNull();
});

test('all that is worth enough at the market can be sold there, and nothing that is not', () => {
  const all: SpotEntry = { by: 'slider', percent: 100 };
  const market = { side: 'sell', type: 'Market', entry: all } as const;
  for (const [referencePx, szDecimals, baseAvailable] of [
    [25, 2, '0.417'],
    [0.00000821, 0, '1275208.7'],
    [97080, 5, '0.00011'],
  ] as const) {
    const { price, size, block } = derive({ ...market, referencePx, szDecimals, baseAvailable });
    expect(block).toBeNull();
    expect(Number(size) * Number(price)).toBeGreaterThanOrEqual(10);
    expect(Number(price)).toBeLessThanOrEqual(referencePx);
  }
  const sale = { ...market, referencePx: 25 };
  expect(derive({ ...sale, baseAvailable: '0.399' }).block).toMatchObject({ minimum: '10.2125' });
  expect(derive({ ...sale, baseAvailable: '0' }).block).toMatchObject({ reason: 'belowMinimum' });
  // A part of more can be made larger.
  expect(derive({ ...sale, baseAvailable: '9', entry: amount('0.41') }).block).not.toBeNull();
});

test('the whole slider spends what there is, and waits for a balance that is not known', () => {
  const all: SpotEntry = { by: 'slider', percent: 100 };
  expect(derive({ entry: all })).toMatchObject({ size: '810.04', block: null });
  expect(derive({ entry: all }).maxBuy).toBe('810.04');
  expect(derive({ entry: all, side: 'sell', priceText: '4' }).size).toBe('3.99');
  expect(derive({ entry: all, quoteAvailable: null })).toMatchObject({ size: null, block: null });
});

import { expect, test } from 'vitest';
import type { TicketMarket } from '../ticket/readTicket';
import { withSeed, type HostInputs, type TicketState } from '../ticket/ticketState';
import { parseQuickOrderPrefs } from './quickOrderPrefs';
import {
  newQuickTicket,
  withQuickHost,
  withTypeSwitched,
  type QuickOrderSeed,
  type QuickTicket,
} from './quickTicket';
import { readQuickTicket } from './readQuickTicket';

const HOST: HostInputs = { coin: 'ETH', unit: 'usdc' };
const MARKET: TicketMarket = {
  coinName: 'ETH',
  szDecimals: 4,
  leverage: 5,
  avbl: 200,
  position: null,
  unit: 'usdc',
  lastPrice: 2000,
  markPx: 0,
  bboPrices: null,
  isRestricted: false,
};

const open = (seed: Omit<QuickOrderSeed, 'nonce'>, type: 'Market' | 'Limit' = 'Market') =>
  newQuickTicket({ nonce: 1, ...seed }, HOST, { type, szDecimals: 4 });
const typed = (quick: QuickTicket, boxes: Partial<TicketState>): QuickTicket => ({
  ...quick,
  ticket: { ...quick.ticket, ...boxes },
});
const live = (ticket: TicketState, lastPrice: number) =>
  withSeed(ticket, { lastPrice, isFresh: true, szDecimals: 4 });

test('a price from the chart makes a limit order at that price, whatever was chosen last', () => {
  const seed = { nonce: 1, px: 1995.5 };
  const { side, ticket } = open(seed);
  expect([side, ticket.type, ticket.price]).toEqual(['long', 'Limit', '1995.5']);
  expect(live(ticket, 2000)).toBe(ticket);
  const market = withTypeSwitched(ticket, seed, 4);
  expect(withTypeSwitched({ ...market, price: '1' }, seed, 4).price).toBe('1995.5');
});

test('a limit that a side was tapped for takes the price of the market, once', () => {
  const { side, ticket } = open({ side: 'short' }, 'Limit');
  expect([side, ticket.price]).toEqual(['short', '']);
  const filled = live(ticket, 2000);
  expect(Number(filled.price)).toBe(2000);
  expect(live(filled, 2100).price).toBe(filled.price);
  const again = withTypeSwitched(withTypeSwitched(filled, { nonce: 1 }), { nonce: 1 });
  expect(Number(live(again, 2100).price)).toBe(2100);
});

test('what was entered for one market is nothing to the next, nor to the first again', () => {
  const entered = typed(open({ px: 2000 }), { amount: '100', tpslOn: true, tp: '2100' });
  const moved = withQuickHost(entered, { ...HOST, coin: 'BTC' });
  expect(moved.ticket).toMatchObject({ price: '', amount: '', tp: '', tpslOn: false });
  expect(live(moved.ticket, 90_000).price).toBe('');
  const back = withQuickHost(moved, HOST);
  expect(readQuickTicket(back, MARKET, false).blocked?.code).toBe('quickOrder.marketChanged');
  expect(withQuickHost(entered, { ...HOST, unit: 'coin' }).ticket.amount).toBe('');
});

test.each<[string, Partial<TicketState>, Partial<TicketMarket>, string | undefined]>([
  ['an order', { amount: '100' }, {}, undefined],
  ['a share of what there is', { amount: '25%' }, {}, undefined],
  ['no amount', {}, {}, 'quickOrder.enterAmount'],
  ['a share of nothing', { amount: '25%' }, { avbl: 0 }, 'terminal.depositFirst'],
  ['a share of what nobody knows', { amount: '25%' }, { avbl: null }, 'quickOrder.enterAmount'],
  [
    'a share in coins, and no price',
    { amount: '25%' },
    { unit: 'coin', lastPrice: 0 },
    'terminal.settingsSyncToast',
  ],
  ['too small an amount', { amount: '9' }, {}, 'orderForm.minOrderValue'],
  ['no price of the market', { amount: '100' }, { lastPrice: 0 }, 'terminal.settingsSyncToast'],
  ['a region without trading', { amount: '100' }, { isRestricted: true }, 'region.notAvailable'],
  ['no limit price', { type: 'Limit', amount: '100' }, {}, 'quickOrder.enterPrice'],
  ['no number', { type: 'Limit', price: '1.2.3' }, {}, 'orderForm.invalidNumber'],
  ['a price off the tick', { type: 'Limit', price: '1999.999' }, {}, 'quickOrder.priceOffTick'],
  [
    'a take profit under the market',
    { amount: '100', tpslOn: true, tp: '1900' },
    {},
    'tpAboveEntryLong',
  ],
  [
    'a stop loss above the limit',
    { type: 'Limit', price: '1900', amount: '100', tpslOn: true, sl: '1950' },
    {},
    'slBelowEntryLong',
  ],
  ['an unreadable stop', { amount: '100', tpslOn: true, sl: 'x' }, {}, 'orderForm.slInvalid'],
])('%s: what stands in the way', (_, boxes, market, code) => {
  const reading = readQuickTicket(typed(open({}), boxes), { ...MARKET, ...market }, false);
  expect(reading.blocked?.code).toBe(code);
});

test('a market that is held says so before anything else about the order', () => {
  expect(readQuickTicket(open({}), MARKET, true).blocked?.message).toBe('One moment…');
});

test('a share is reckoned with leverage, and costs its part of the balance', () => {
  expect(readQuickTicket(typed(open({}), { amount: '25%' }), MARKET, false)).toMatchObject({
    amount: '250.0',
    max: '1000 USDC',
    cost: '50.00 USDC',
  });
});

test.each([
  ['{"type":"Limit"}', 'Limit'],
  ['{"type":"Twap"}', null],
  ['"Limit"', null],
  ['{', null],
  [null, null],
])('the type stored as %s is %s', (text, type) => {
  expect(parseQuickOrderPrefs(text)).toBe(type);
});

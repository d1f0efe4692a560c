import { expect, test } from 'vitest';
import type { TicketMarket } from '../readTicket';
import { newTicket, type TicketState } from '../ticketState';
import { readTwapTicket, twapAtTap } from './twapTicket';
import { wheelIndexForOffset } from './wheel';

const market: TicketMarket = {
  coinName: 'ETH',
  szDecimals: 4,
  leverage: 10,
  avbl: 100,
  position: null,
  unit: 'usdc',
  lastPrice: 3000,
  markPx: 3000,
  bboPrices: null,
  isRestricted: false,
};
const ticket = {
  ...newTicket({ coin: 'ETH', unit: 'usdc' }),
  type: 'TWAP',
  twapMinutes: 30,
} as const;

const read = (entered: Partial<TicketState<'TWAP'>>, around: Partial<TicketMarket> = {}) => {
  const reading = readTwapTicket({ ...ticket, ...entered }, { ...market, ...around });
  const { long, short } = reading.sides;
  expect(long.isBlocked).toBe(short.isBlocked);
  return { ...reading, isBlocked: long.isBlocked };
};

test('a value too small is told what would do', () => {
  expect(read({ amount: '99' })).toMatchObject({
    least: { usdc: 100, size: '0.0334' },
    isBlocked: true,
  });
  expect(read({ amount: '100' })).toMatchObject({ least: null, isBlocked: false });
});

test.each<[string, Partial<TicketState<'TWAP'>>, boolean]>([
  ['no amount yet', { amount: '' }, false],
  ['no number', { amount: '1.2.3' }, true],
  ['no time', { amount: '500', twapMinutes: null }, true],
  ['a time out of the band', { amount: '500', twapMinutes: 10_081 }, true],
])('%s', (_, entered, isBlocked) => expect(read(entered).isBlocked).toBe(isBlocked));

test.each([
  ['usdc', '500', '≈ 0.1667 ETH'],
  ['coin', '0.5', '≈ 1500.00 USDC'],
  ['margin', '50', '≈ 0.1667 ETH'],
] as const)('in %s, %s come to %s', (unit, amount, approx) => {
  expect(read({ amount }, { unit }).approx).toBe(approx);
});

test('what is reviewed is what is signed', () => {
  const atTap = (amount: string) => twapAtTap({ ...ticket, amount }, market, 'ETH');
  expect(atTap('500')).toMatchObject({
    size: '0.1667',
    intent: { type: 'TWAP', sizeCoin: 0.1667, symbol: 'ETH', twapMinutes: 30, costUsdc: 50 },
  });
  expect(() => atTap('')).toThrow('Enter an amount.');
});

test('all that is available, less reserve and fees, is the same order everywhere', () => {
  const all = { ...ticket, amount: '100%' };
  const around = { ...market, reserve: 1 };
  const { approx, sides } = readTwapTicket(all, around);
  expect(approx).toBe('≈ 0.3234 ETH');
  expect(sides.long).toMatchObject({ cost: '100.00 USDC', approx: '≈ 970.00 USDC' });
  expect(twapAtTap(all, around, 'ETH').size).toBe('0.3234');
});

test.each([
  [1215, 60, 30],
  [-40, 60, 0],
  [9999, 8, 7],
  [NaN, 8, 0],
])('a wheel at offset %d of %d rows rests on row %d', (offset, count, row) => {
  expect(wheelIndexForOffset(offset, count)).toBe(row);
});

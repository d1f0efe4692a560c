import { expect, test } from 'vitest';
import type { TicketMarket } from '../readTicket';
import { readScaledTicket } from './readScaledTicket';
import { clampSizeText, NEW_SCALED, type ScaledEntries } from './scaledEntries';

const market: TicketMarket = {
  coinName: 'BTC',
  szDecimals: 5,
  leverage: 20,
  avbl: 1000,
  position: null,
  unit: 'usdc',
  lastPrice: 97_000,
  markPx: 97_000,
  bboPrices: null,
  isRestricted: false,
};
const filled = { ...NEW_SCALED, lower: '90000', upper: '95000', size: '0.01', count: '5' };
const read = (entries: Partial<ScaledEntries>, changes: Partial<TicketMarket> = {}) =>
  readScaledTicket({ ...filled, ...entries }, { ...market, ...changes }, 'BTC');

test.each<[string[], Partial<ScaledEntries>]>([
  [['lower'], { lower: '9x' }],
  [['lower'], { lower: '90000.5' }],
  [['upper'], { upper: '90000' }],
  [['size'], { size: '0' }],
  [['size'], { size: '0.0004' }],
  [['count'], { count: '1' }],
  [['count'], { upper: '90001' }],
  [['general'], { size: '1' }],
  [['lower', 'count'], { lower: '0', count: '51' }],
])('the red line stands at %j for %o, and nothing can be previewed', (places, entries) => {
  const { problems, isBlocked, intent } = read(entries);
  expect(Object.keys(problems)).toEqual(places);
  expect([isBlocked, intent]).toEqual([true, null]);
});

test('an empty box blocks without a word', () => {
  expect(read({ size: '' })).toEqual({ problems: {}, isBlocked: true, intent: null });
});

test('a ladder above the market is left to the tap, and so is a market that still loads', () => {
  expect(read({ upper: '99000' })).toMatchObject({ problems: {}, isBlocked: false });
  expect(read({}, { szDecimals: undefined })).toEqual({
    problems: {},
    isBlocked: false,
    intent: null,
  });
});

test.each([
  ['0.123456', 5, '0.12345'],
  ['1,5', 0, '1'],
  ['1.5', undefined, '1.5'],
])('a size of %s with %s decimals becomes %s', (typed, szDecimals, text) => {
  expect(clampSizeText(typed, szDecimals)).toBe(text);
});

import type { PriceAlert } from '@contract/backend';
import { expect, test } from 'vitest';
import { t } from '@/i18n/translator';
import { clampNote, noteCounterText } from './priceAlertNote';
import { alertBasePxText, alertValueText, sleepingUntil } from './priceAlertRow';
import {
  alreadyNoteFor,
  approxUsdText,
  decimalsHint,
  prefillValue,
  validateAlertValue,
  valueHint,
} from './priceAlertValue';

test.each([
  ['65,5', 1, '65.5'],
  ['.5', 0, '0.5'],
  ['12.', 0, '12'],
  ['0.50', 0, '0.5'],
  ['007.50', 0, '007.5'],
  ['100', 6, '100'],
  ['65000.20', 5, '65000.2'],
  ['0.000001', undefined, '0.000001'],
])('a price of %j with %s size decimals is sent as %s', (typed, szDecimals, value) => {
  expect(validateAlertValue(typed, 'price_reaches', szDecimals)).toEqual({
    ok: true,
    value,
    amount: Number(value),
  });
});

const PERCENT_HINT = 'Enter a percent between 0 and 1000 with at most 2 decimals.';

test.each([
  ['  ', 'price_reaches', 'empty', null],
  ['65,000', 'price_reaches', 'invalid', 'Enter a valid number.'],
  ['-5', 'price_reaches', 'invalid', 'Enter a valid number.'],
  ['1e3', 'price_reaches', 'invalid', 'Enter a valid number.'],
  [',', 'price_reaches', 'invalid', 'Enter a valid number.'],
  ['9'.repeat(400), 'price_reaches', 'invalid', 'Enter a valid number.'],
  ['0.000', 'price_reaches', 'notPositive', null],
  ['65000.25', 'price_reaches', 'decimals', 'Use at most 1 decimal for this market.'],
  ['1000.01', 'change_over', 'range', PERCENT_HINT],
  ['1000.001', 'change_over', 'range', PERCENT_HINT],
  ['12.345', 'change_24h_over', 'decimals', PERCENT_HINT],
] as const)('%j of %s is refused as %s', (typed, type, reason, hint) => {
  expect(validateAlertValue(typed, type, 5)).toEqual({ ok: false, reason });
  expect(valueHint(reason, type, 5, t)).toBe(hint);
});

test('a percent takes two decimals, whatever the market takes', () => {
  expect(validateAlertValue('999.99', 'change_under', 6).ok).toBe(true);
  expect(validateAlertValue('1000', 'change_under', 6).ok).toBe(true);
});

test.each([
  [undefined, 'Too many decimals for this market.'],
  [8, "This market's price takes whole numbers only."],
  [5, 'Use at most 1 decimal for this market.'],
  [2, 'Use at most 4 decimals for this market.'],
])('with %s size decimals: %s', (szDecimals, hint) => {
  expect(decimalsHint(szDecimals, t)).toBe(hint);
});

const prices = { last: 1.2, mark: 0, index: 97_000 };

test.each([
  ['price_reaches', 'last', 2, '1.2'],
  ['price_reaches', 'mark', 2, ''],
  ['price_reaches', 'index', 6, '97000'],
  ['price_reaches', 'last', undefined, ''],
  ['change_over', 'last', 2, ''],
] as const)('%s of the %s price, %s size decimals, begins with %j', (type, price, sz, text) => {
  expect(prefillValue(type, price, prices, sz)).toBe(text);
});

test.each([
  ['price_rises_above', 100, 100, 'above'],
  ['price_rises_above', 101, 100, null],
  ['price_drops_to', 100, 100, 'below'],
  ['price_drops_to', 99, 100, null],
  ['price_reaches', 100, 100, null],
  ['price_rises_above', 100, 0, null],
  ['price_rises_above', null, 100, null],
] as const)('%s %s at a price of %s: %s', (type, amount, price, note) => {
  expect(alreadyNoteFor(type, amount, price)).toBe(note);
});

test('the value in dollars has two decimals at least', () => {
  expect(approxUsdText(65_000, 5)).toBe('≈ $65,000.00');
  expect(approxUsdText(0.000123, 0)).toBe('≈ $0.000123');
  expect(approxUsdText(0)).toBe('');
});

test('a note is cut by characters, an emoji being one', () => {
  expect(clampNote(`${'a'.repeat(29)}🚀🚀`)).toBe(`${'a'.repeat(29)}🚀`);
  expect(noteCounterText('to the 🚀')).toBe('8/30');
});

const alert = (changes: Partial<PriceAlert>): PriceAlert => ({
  id: '1',
  symbol: 'BTC',
  alertType: 'price_reaches',
  priceType: 'last',
  value: '5',
  frequency: 'daily',
  status: 'active',
  ...changes,
});

test.each([
  [{ value: '65000.50' }, '65,000.50', null],
  [{ value: '0.0001' }, '0.0001', null],
  [{ value: 'soon' }, 'soon', null],
  [{ alertType: 'change_over', basePx: '65000.5' }, '5.00%', '65,000.5'],
  [{ alertType: 'change_under', basePx: ' ' }, '5.00%', null],
  [{ alertType: 'change_24h_over', basePx: '65000' }, '5.00%', null],
] as [Partial<PriceAlert>, string, string | null][])(
  'a row of %o reads %s, counted from %s',
  (changes, value, base) => {
    expect(alertValueText(alert(changes))).toBe(value);
    expect(alertBasePxText(alert(changes))).toBe(base);
  },
);

test('only an active alert sleeps, and only until its time has come', () => {
  const nextEligibleAt = '2026-09-01T12:00:00Z';
  const time = Date.parse(nextEligibleAt);
  expect(sleepingUntil(alert({ nextEligibleAt }), time - 1)).toBe(time);
  expect(sleepingUntil(alert({ nextEligibleAt }), time)).toBeNull();
  expect(sleepingUntil(alert({ nextEligibleAt, status: 'disabled' }), time - 1)).toBeNull();
  expect(sleepingUntil(alert({ nextEligibleAt: 'later' }), 0)).toBeNull();
});

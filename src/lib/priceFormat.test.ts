import { describe, expect, test } from 'vitest';
import * as format from './priceFormat';

test.each([
  ['BTC', { dex: null, base: 'BTC' }, 'BTCUSDC'],
  ['xyz:SKHX', { dex: 'xyz', base: 'SKHX' }, 'SKHXUSDC'],
  [':ABC', { dex: null, base: ':ABC' }, ':ABCUSDC'],
  ['a:b:c', { dex: 'a', base: 'b:c' }, 'b:cUSDC'],
])('%s', (symbol, parts, pair) => {
  expect(format.splitSymbol(symbol)).toEqual(parts);
  expect(format.pairLabel(symbol)).toBe(pair);
});

describe('prices carry the decimals that the venue accepts', () => {
  test.each([
    [65432.1, 5, 'perp', 0, '65,432', '1'],
    [1.2345, 2, 'perp', 4, '1.2345', '0.0001'],
    [0.001234, 0, 'perp', 6, '0.001234', '0.000001'],
    [0.00001234, 2, 'spot', 6, '0.000012', '0.000001'],
    [123456, 1, 'perp', 0, '123,456', '1'],
    [100, 0, 'perp', 2, '100.00', '0.01'],
    [1000, 0, 'perp', 1, '1,000.0', '0.1'],
    [0.01, 0, 'perp', 6, '0.010000', '0.000001'],
    [12.3456, 7, 'perp', 0, '12', '1'],
    [12.3456, undefined, 'perp', 3, '12.346', '0.001'],
    [0, 3, 'perp', 2, '0.00', '0.01'],
    [-5, 3, 'perp', 2, '-5.00', '0.01'],
  ] as const)('%s with %s size decimals, %s', (price, sz, kind, decimals, text, tick) => {
    expect(format.venueDecimals(price, sz, kind)).toBe(decimals);
    expect(format.fmtPriceFor(price, sz, kind)).toBe(text);
    expect(format.tickTextFor(price, sz, kind)).toBe(tick);
  });

  test('without a price there is no figure', () => {
    const text = '12' as unknown as number;
    expect([NaN, Infinity, text].map((price) => format.fmtPrice(price))).toEqual(['—', '—', '—']);
    expect(format.fmtPriceUsd(NaN)).toBe('$—');
  });
});

test('nothing of this fails, whatever an answer or a link has brought', () => {
  const formats = Object.values(format) as ((value: unknown) => unknown)[];
  for (const value of [undefined, null, true, 12, '12', NaN, 12n, [], {}]) {
    for (const fmt of formats) expect(() => fmt(value), fmt.name).not.toThrow();
  }
  format.setDecimalSign('.');
});

test.each([
  ['1.234567', 2, '1.2345'],
  ['0,1234567', 2, '0,1234'],
  ['65432.9', 5, '65432'],
  ['1.99999', 2, '1.9999'],
  ['0.0', 2, '0.0'],
  ['.', 2, '.'],
  ['12', 2, '12'],
  ['-1.234567', 2, '-1.234567'],
])('typing %s with %s size decimals leaves %s', (typed, szDecimals, left) => {
  expect(format.clampPriceText(typed, szDecimals)).toBe(left);
});

test.each([
  [2500, '2.50K', '2.50K'],
  [3_000_000, '3.00M', '3.00M'],
  [12.5, '12.50', '12.500'],
  [0.5, '0.50', '0.500'],
  [0.001234, '0.00', '0.00123'],
  [0, '0.00', '0.00'],
  [1.23e-7, '0.00', '1.23e-7'],
  [NaN, '—', '—'],
  ['12' as unknown as number, '—', '—'],
  [null as unknown as number, '—', '—'],
])('%s is an amount of %s and a quantity of %s', (value, amount, quantity) => {
  expect(format.fmtUsdcAmt(value)).toBe(amount);
  expect(format.fmtQty(value)).toBe(quantity);
});

describe('what is typed as a number', () => {
  test.each([
    [' 12,5 ', '12.5'],
    ['.5', '0.5'],
    ['5.', '5'],
    ['007.50', '007.50'],
    ['', null],
    ['.', null],
    ['1.2.3', null],
    ['1,234.5', null],
    ['1e5', null],
    ['-3', null],
  ])('%s is %s', (typed, text) => {
    expect(format.normalizeDecimalInput(typed)).toBe(text);
  });

  test.each([
    ['90,000', null, '90.000'],
    ['45123,500', null, '45123.500'],
    ['0,123', '0.123', '0.123'],
    [',123', '0.123', '0.123'],
    ['12,3456', '12.3456', '12.3456'],
    ['90.000', '90.000', '90.000'],
  ])('%s is %s on a phone that writes 1.5, and %s on one that writes 1,5', (typed, ...texts) => {
    const read = ['.', ','].map((sign) => {
      format.setDecimalSign(sign);
      return format.normalizeDecimalInput(typed);
    });
    format.setDecimalSign('.');
    expect(read).toEqual(texts);
  });

  test('90,000 is no 90 on a phone with an Arabic decimal sign either', () => {
    format.setDecimalSign('٫');
    const read = format.normalizeDecimalInput('90,000');
    format.setDecimalSign('.');
    expect(read).toBeNull();
  });

  test('grows to its thousands behind a comma, and is not cut on the way', () => {
    const type = (keys: string) =>
      [...keys].reduce((typed, key) => format.clampPriceText(typed + key, 5), '');
    expect([type('90,000'), type('90.000'), type('0,1234567')]).toEqual(['90,000', '90.0', '0,1']);
  });

  test('has a sign only where one may stand', () => {
    const signed = (typed: string) => format.normalizeDecimalInput(typed, { signed: true });
    expect([signed('-3'), signed('+2'), signed('-')]).toEqual(['-3', '2', null]);
  });

  test('is no number beyond what a float holds', () => {
    expect(format.parseDecimalInput('007.50')).toBe(7.5);
    expect(format.parseDecimalInput('9'.repeat(400))).toBeNull();
  });
});

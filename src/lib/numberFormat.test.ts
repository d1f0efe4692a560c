import { describe, expect, test } from 'vitest';
import * as format from './numberFormat';

const { fmtUsd, fmtNum, fmtPct, fmtCompact, fmtCompactUsd, fmtUsdAuto, fmtSignedUsd } = format;

describe('money and numbers', () => {
  test.each([
    [fmtUsd(1234.5), '$1,234.50'],
    [fmtUsd(-1234.5), '−$1,234.50'],
    [fmtUsd(1234.6, 0), '$1,235'],
    [fmtUsd(1.5, 4), '$1.50'],
    [fmtUsd(1.23456, 4), '$1.2346'],
    [fmtUsd(999_999.999), '$1,000,000.00'],
    [fmtUsd(-2e21), '−$2,000,000,000,000,000,000,000.00'],
    [fmtUsd(' 12.5 '), '$12.50'],
    [fmtUsd(''), '$0.00'],
    [fmtUsd(null), '$0.00'],
    [fmtNum(1234567.891), '1,234,567.89'],
    [fmtNum(2.5), '2.5'],
    [fmtNum(100), '100'],
    [fmtNum(-3), '−3'],
    [fmtPct(1.234), '+1.23%'],
    [fmtPct(0), '0.00%'],
    [fmtPct(-2.5), '−2.50%'],
    [fmtPct(-0.001), '−0.00%'],
    [fmtPct(1234.5, 0), '+1235%'],
    [fmtSignedUsd(12.5), '+$12.50'],
    [fmtSignedUsd(-3), '−$3.00'],
    [fmtSignedUsd(0), '$0.00'],
  ])('%s', (text, expected) => {
    expect(text).toBe(expected);
  });
});

describe('short forms take their unit before they round', () => {
  test.each([
    [fmtCompact(1234567), '1.23M'],
    [fmtCompact(2500), '2.5k'],
    [fmtCompact(-2500), '−2.5k'],
    [fmtCompact(999), '999'],
    [fmtCompact(999_999), '1000k'],
    [fmtCompact(3e12), '3T'],
    [fmtCompactUsd(-2500), '−$2.5k'],
    [fmtUsdAuto(99_999), '$99,999.00'],
    [fmtUsdAuto(100_000), '$100k'],
    [fmtUsdAuto(-250_000), '−$250k'],
  ])('%s', (text, expected) => {
    expect(text).toBe(expected);
  });
});

test.each([
  [0.0001, '+0.01%'],
  [-0.0005, '−0.05%'],
  [0.03, '+3%'],
  [0, '0%'],
  [-1e-9, '0%'],
])('a funding rate of %s reads %s', (rate, text) => {
  expect(format.fmtFunding(rate)).toBe(text);
});

test.each([
  [1234.56, '$1,235'],
  [999.5, '$999.50'],
  [0, '—'],
  [-1, '—'],
])('a liquidation price of %s reads %s', (price, text) => {
  expect(format.fmtLiq(price)).toBe(text);
});

test('no figure where there is none, and never an exception', () => {
  const formats = [
    ...[fmtUsd, fmtNum, fmtPct, fmtCompact, fmtCompactUsd, fmtUsdAuto, fmtSignedUsd],
    ...[format.fmtFunding, format.fmtLiq],
  ] as ((value: unknown) => string)[];
  const none = [undefined, NaN, Infinity, -Infinity, 'abc', {}, [], true, 10n, Symbol('x')];
  for (const fmt of formats) {
    for (const value of none) expect(fmt(value), fmt.name).toBe('—');
  }
  expect([fmtSignedUsd(null), format.fmtFunding(''), format.fmtLiq(null)]).toEqual(['—', '—', '—']);
  expect(() => [fmtUsd(1, -1), fmtNum(1, 1000), fmtPct(1, NaN)]).not.toThrow();
});

test('zero counts as up, an unknown figure does not', () => {
  expect([0, '0', '-1', undefined].map(format.isPositive)).toEqual([true, true, false, false]);
});

test.each([
  [59, 'now'],
  [60, '1m ago'],
  [3 * 3600 + 59 * 60, '3h ago'],
  [25 * 3600, '1d ago'],
  [-600, 'now'],
])('%s seconds ago reads %s', (seconds, text) => {
  const now = Date.parse('2026-03-01T12:00:00Z');
  const then = new Date(now - seconds * 1000).toISOString();
  expect(format.fmtRelativeTime(then, now)).toBe(text);
});

test('a time that cannot be read has no age', () => {
  expect(format.fmtRelativeTime('soon')).toBe('—');
});

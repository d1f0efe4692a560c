import { expect, test } from 'vitest';
import {
  dAdd,
  dCmp,
  dDiv,
  dec,
  decToString,
  dMul,
  dNum,
  dStr,
  dSub,
  num,
  parseDec,
  pctOf,
  rescale,
  splitDec,
  supportedPct,
} from './exactDecimal';

test.each([
  [' -0.500 ', '-0.5'],
  ['+1.25E1', '12.5'],
  ['5e-3', '0.005'],
  ['1e3', '1000'],
  ['.5', '0.5'],
  ['5.', '5'],
  ['-0.00', '0'],
  ['100', '100'],
  ['007.010', '7.01'],
  [1e21, '1000000000000000000000'],
  [1e-7, '0.0000001'],
  [-0, '0'],
])('%s is written %s', (value, text) => {
  expect(dStr(dec(value))).toBe(text);
});

test.each([
  ['', '""'],
  ['.', '"."'],
  ['1,5', '"1,5"'],
  ['1e', '"1e"'],
  ['+-5', '"+-5"'],
  ['0x10', '"0x10"'],
  ['Infinity', '"Infinity"'],
  [NaN, 'null'],
])('%s stops a computation', (value, shown) => {
  expect(() => dec(value)).toThrow(`pnlTruth: not a decimal: ${shown}`);
});

test('sizes and prices are unsigned and end somewhere', () => {
  expect(parseDec(' 12.50 ')).toEqual({ m: 1250n, s: 2 });
  expect(parseDec(-0)).toEqual({ m: 0n, s: 0 });
  expect(parseDec('1e400')?.m).toBe(10n ** 400n);
  for (const refused of ['1e401', '1e-401', '-1', '+1', '', 'abc', -1, NaN, Infinity]) {
    expect(parseDec(refused)).toBeNull();
  }
});

test('typed text takes a comma, but no sign and no exponent', () => {
  expect(splitDec(' ,5 ')).toEqual({ m: 5n, s: 1 });
  expect(splitDec('1e3')).toBeNull();
  expect(splitDec('-1')).toBeNull();
});

test('sums, differences and products keep every digit', () => {
  expect(dStr(dAdd(dec('0.1'), dec('0.2')))).toBe('0.3');
  expect(dStr(dSub(dec('1'), dec('1.000000000000000001')))).toBe('-0.000000000000000001');
  expect(dMul(dec('0.10'), dec('0.20'))).toEqual({ m: 200n, s: 4 });
  expect(dCmp(dec('12.00'), dec('12'))).toBe(0);
  expect(dCmp(dec('-1.5'), dec('-1.49'))).toBe(-1);
  expect(decToString(-5n, 3)).toBe('-0.005');
});

test.each([
  [1, 3, 6, '0.333333'],
  [2, 3, 6, '0.666667'],
  [1, 8, 2, '0.13'],
  [-1, 8, 2, '-0.13'],
  [1, -8, 2, '-0.13'],
  [-5, -2, 0, '3'],
  [-5, 2, 0, '-3'],
  ['0.003', '0.1', 1, '0'],
])('%s / %s at %i places is %s', (a, b, places, text) => {
  expect(dStr(dDiv(dec(a), dec(b), places))).toBe(text);
});

test('nothing is divided by zero', () => {
  expect(() => dDiv(dec(1), dec('0.00'), 2)).toThrow('pnlTruth: division by zero');
});

test.each([
  ['1.25', 1, 12n, 13n, 13n],
  ['1.24', 1, 12n, 13n, 12n],
  ['1.20', 1, 12n, 12n, 12n],
  ['1.2', 3, 1200n, 1200n, 1200n],
])('%s at scale %i: down %s, up %s, nearest %s', (text, scale, floor, ceil, round) => {
  const x = dec(text);
  expect(['floor', 'ceil', 'round'].map((mode) => rescale(x, scale, mode as 'floor'))).toEqual([
    floor,
    ceil,
    round,
  ]);
});

test('a percentage needs a base, and a loss no larger than it', () => {
  expect(pctOf(dec(1), dec(3))).toBe(33.333333);
  expect(pctOf(dec(1), dec(0))).toBeNull();
  expect(pctOf(dec(1), dec(-5))).toBeNull();
  expect(pctOf(dec(-150), dec(100))).toBe(-150);
  expect(supportedPct(dec(-150), dec(100))).toBeNull();
  expect(supportedPct(dec(-100), dec(100))).toBe(-100);
});

test('an absent figure is no zero on a chart', () => {
  expect(num(null)).toBeNaN();
  expect(num('12.50')).toBe(12.5);
  expect(dNum(dec('0.1'))).toBe(0.1);
});

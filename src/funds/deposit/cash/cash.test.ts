import { afterEach, expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { pollDepositCredited } from './cashDeposit';
import {
  depositCashCanonical,
  depositCashPreset,
  depositCashReduce,
  depositCashValue,
  formatDepositCashUsd,
} from './depositCashAmount';

afterEach(() => vi.restoreAllMocks());

test.each([
  ['', ['0', '0', '5'], '5'],
  ['', ['.', '5'], '0.5'],
  ['', ['1', '.', '2', '3', '4'], '1.23'],
  ['12.5', ['.'], '12.5'],
  ['0.', ['backspace'], '0'],
  ['12', ['e', '12'], '12'],
  ['12.5', ['clear'], ''],
])('after %j the keys %j make %j', (text, keys, typed) => {
  expect(keys.reduce(depositCashReduce, text)).toBe(typed);
});

test.each([
  ['007.50', '7.5'],
  ['.5', '0.5'],
  ['0.00', '0'],
  ['12.', '12'],
  ['1.2.3', '1.2'],
  [' ', '0'],
])('an order writes %j as %j', (text, canonical) => {
  expect(depositCashCanonical(text)).toBe(canonical);
});

test.each([
  [20, '$20'],
  [1.005, '$1.01'],
  ['0.5', '$0.50'],
  ['12.345', '$12.34'],
  ['abc', '–'],
  ['', '–'],
  [-3, '–'],
  [NaN, '–'],
  [1e21, '–'],
])('%j dollars read %s', (value, text) => {
  expect(formatDepositCashUsd(value)).toBe(text);
});

test('a preset takes the place of what was typed, unless it is no amount', () => {
  expect(depositCashPreset('7.5', 100)).toBe('100');
  expect(depositCashPreset('7.5', -1)).toBe('7.5');
  expect(depositCashValue('12.')).toBe(12);
  expect(depositCashValue('0.')).toBe(0);
});

test('a deposit is followed for three minutes, and no longer than until it fails', async () => {
  const answer = (status: string) => ({ data: { status }, response: new Response() });
  const read = vi.spyOn(api, 'GET').mockResolvedValue(answer('sweeping'));
  let waitedMs = 0;
  const sleep = async (ms: number) => void (waitedMs += ms);
  expect(await pollDepositCredited('deposit-1', undefined, sleep)).toBe(false);
  expect([read.mock.calls.length, waitedMs]).toEqual([29, 204_000]);

  read.mockClear();
  read.mockResolvedValueOnce(answer('sweeping')).mockResolvedValueOnce(answer('failed'));
  expect(await pollDepositCredited('deposit-1', undefined, sleep)).toBe(false);
  expect(read).toHaveBeenCalledTimes(2);
});

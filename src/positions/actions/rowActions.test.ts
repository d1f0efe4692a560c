import { expect, test } from 'vitest';
import { markRowAction, rowActionBusy } from './rowActions';

test('a row is busy until each of its runs has ended', () => {
  const first = markRowAction('close', 'BTC');
  const second = markRowAction('close', 'BTC');
  first();
  first();
  expect(rowActionBusy('close', [null, '', 'BTC'])).toBe(true);
  expect(rowActionBusy('tpsl', ['BTC'])).toBe(false);
  second();
  expect(rowActionBusy('close', ['BTC'])).toBe(false);
});

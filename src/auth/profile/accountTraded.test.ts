import { beforeEach, expect, test } from 'vitest';
import {
  accountTradedFor,
  publishAccountTraded,
  resetAccountTradedView,
  useAccountTradedView,
} from './accountTraded';

const read = (address: string) => accountTradedFor(useAccountTradedView.getState(), address);

beforeEach(resetAccountTradedView);

test('an account that has traded never turns into one that has not', () => {
  publishAccountTraded('0xAb', false);
  publishAccountTraded('0xAb', true);
  publishAccountTraded('0xAb', false);
  expect(read(' 0XAB ')).toBe(true);
});

test('the view answers for the account that it was told about, and for no other', () => {
  publishAccountTraded('0xab', true);
  publishAccountTraded('  ', false);
  expect(read('0xab')).toBe(true);
  expect(read('0xcd')).toBeNull();
  publishAccountTraded('0xcd', false);
  expect(read('0xcd')).toBe(false);
  expect(read('0xab')).toBeNull();
});

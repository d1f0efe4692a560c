import { expect, test } from 'vitest';
import { ratePct, vorloFeePct } from './feePercent';

test.each([
  [0.00045, '0.045%'],
  [0.0001, '0.01%'],
  [0, '0%'],
  [-0.0002, '-0.02%'],
  [-0.0000001, '0%'],
  [0.2, '20%'],
  [NaN, '—'],
  [undefined, '—'],
  ['0.2', '—'],
])('a rate of %s reads %s', (rate, text) => {
  expect(ratePct(rate)).toBe(text);
});

test.each([
  [{ feeTenthsBps: 60 }, '0.06%'],
  [{ feeTenthsBps: '60' as never }, undefined],
  [undefined, undefined],
])('the fee of %o reads %s', (schedule, text) => {
  expect(vorloFeePct(schedule)).toBe(text);
});
